import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Campo } from '@/components/ui/Campo'
import { CampoDeEscolha } from '@/components/ui/CampoDeEscolha'
import { reconhecerVoz } from '@/comum/canais/voz-do-perfil'
import type { FormularioPerfilCanal } from '@/pagina/acoes/perfil-canal-formulario'
import { consultaCatalogoDeVozes } from '@/pagina/api/voz-projeto'
import type { Passo } from './passo'

const PROVEDORES = [
  { id: '', rotulo: 'Padrão geral' },
  { id: 'doreravizov', rotulo: 'DoreRavizov' },
  { id: 'azureSpeech', rotulo: 'Azure Speech' },
] as const

/** No service that is set up has the voice that was written. */
export function useVozDesconhecida({ vozProvider, vozId }: FormularioPerfilCanal): boolean {
  const { data = [], isPending } = useQuery(consultaCatalogoDeVozes)
  return vozId.trim() !== '' && !isPending && !reconhecerVoz({ provider: vozProvider, voiceId: vozId }, data)
}

export function Voz({ form, mudar }: Passo) {
  const { vozProvider, vozId } = form
  const { data = [] } = useQuery(consultaCatalogoDeVozes)
  const [escrevendo, setEscrevendo] = useState(false)
  const desconhecida = useVozDesconhecida(form)
  const vozes = data.filter(
    ({ locale, provider }) =>
      locale === 'pt-BR' && (!vozProvider || provider.toLowerCase() === vozProvider.toLowerCase()),
  )
  return (
    <>
      <p className="text-pretty text-sm text-suave">
        Todos os campos aqui são opcionais — sem preencher, o vídeo usa o padrão geral de narração.
      </p>
      <CampoDeEscolha
        rotulo="Provedor"
        valor={vozProvider}
        opcoes={[...PROVEDORES]}
        aoMudar={(escolhido) => mudar({ vozProvider: escolhido })}
      />
      <Campo
        rotulo="Voz preferida"
        placeholder="Ex: pt-BR-AntonioNeural"
        list="vozes-do-canal"
        value={vozId}
        onChange={({ target }) => mudar({ vozId: target.value })}
        onFocus={() => setEscrevendo(true)}
        onBlur={() => setEscrevendo(false)}
      />
      <datalist id="vozes-do-canal">
        {vozes.map(({ provider, voiceId, nomeAmigavel }) => (
          <option key={`${provider} ${voiceId}`} value={voiceId}>
            {nomeAmigavel}
          </option>
        ))}
      </datalist>
      {desconhecida && !escrevendo && (
        <p className="-mt-2 text-aviso text-sm">
          Nenhuma voz conhecida se chama "{vozId.trim()}" — os vídeos do canal usariam outra.
        </p>
      )}
      <Campo
        rotulo="Perfil de narração"
        placeholder="Ex: documentário"
        value={form.vozPerfil}
        onChange={({ target }) => mudar({ vozPerfil: target.value })}
      />
      <Campo
        rotulo="Direção emocional"
        placeholder="Ex: caloroso, ritmo pausado"
        value={form.vozDirecaoEmocional}
        onChange={({ target }) => mudar({ vozDirecaoEmocional: target.value })}
      />
    </>
  )
}
