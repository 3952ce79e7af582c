import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Campo } from '@/components/ui/Campo'
import { CampoDeEscolha } from '@/components/ui/CampoDeEscolha'
import { vozDoPerfil } from '@/comum/canais/voz-do-perfil'
import { consultaCatalogoDeVozes } from '@/pagina/api/voz-projeto'
import type { Passo } from './passo'

const PROVEDORES = [
  { id: '', rotulo: 'Padrão geral' },
  { id: 'doreravizov', rotulo: 'DoreRavizov' },
  { id: 'azureSpeech', rotulo: 'Azure Speech' },
] as const

/** The known voices that the field offers while it is typed into. */
function useVozes({ form }: Passo) {
  const { data = [] } = useQuery(consultaCatalogoDeVozes)
  return data.filter(
    ({ locale, provider }) =>
      locale === 'pt-BR' && (!form.vozProvider || provider.toLowerCase() === form.vozProvider.toLowerCase()),
  )
}

export function Voz(passo: Passo) {
  const { form, mudar } = passo
  const vozes = useVozes(passo)
  const [escrevendo, setEscrevendo] = useState(false)
  const vozId = form.vozId.trim()
  const desconhecida = !escrevendo && vozId !== '' && !vozDoPerfil({ provider: form.vozProvider, voiceId: vozId })
  /** Users know voices by their names, the services by their ids. */
  const terminar = () => {
    setEscrevendo(false)
    const voz = vozes.find(({ nomeAmigavel }) => nomeAmigavel.toLowerCase() === vozId.toLowerCase())
    if (voz) mudar({ vozId: voz.voiceId })
  }
  return (
    <>
      <p className="text-pretty text-sm text-suave">
        Todos os campos aqui são opcionais — sem preencher, o vídeo usa o padrão geral de narração.
      </p>
      <CampoDeEscolha
        rotulo="Provedor"
        valor={form.vozProvider}
        opcoes={[...PROVEDORES]}
        aoMudar={(vozProvider) => mudar({ vozProvider })}
      />
      <Campo
        rotulo="Voz preferida"
        placeholder="Ex: pt-BR-AntonioNeural"
        list="vozes-do-canal"
        value={form.vozId}
        onChange={({ target }) => mudar({ vozId: target.value })}
        onFocus={() => setEscrevendo(true)}
        onBlur={terminar}
      />
      <datalist id="vozes-do-canal">
        {vozes.map(({ provider, voiceId, nomeAmigavel }) => (
          <option key={`${provider} ${voiceId}`} value={voiceId}>
            {nomeAmigavel}
          </option>
        ))}
      </datalist>
      {desconhecida && (
        <p className="-mt-2 text-aviso text-sm">
          O DoreRavizov não tem a voz "{vozId}" — os vídeos do canal usariam o padrão geral.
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
