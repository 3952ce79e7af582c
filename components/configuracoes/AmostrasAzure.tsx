import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { PERFIS, ROTULO_GENERO } from '@/components/narracao/opcoes-azure'
import { Desfecho, useAcao } from '@/components/ui/Desfecho'
import { Segmentos } from '@/components/ui/Segmentos'
import { Tocador } from '@/components/ui/Tocador'
import { formatarDataHora } from '@/comum/formatos'
import {
  type FiltroVozesAzure,
  filtrarVozesAzure,
  PERFIS_NARRACAO,
  type PerfilNarracao,
  type VozAzure,
} from '@/comum/vozes'
import { api } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaUsoAzure, consultaVozesAzure, enderecoDaAmostra } from '@/pagina/api/vozes'
import { perguntar } from '@/pagina/estado/tela'

const GENEROS = [
  { valor: 'todos', rotulo: 'Todos os gêneros' },
  { valor: 'Male', rotulo: 'Masculino' },
  { valor: 'Female', rotulo: 'Feminino' },
] as const

const SEM_FILTRO: FiltroVozesAzure = { busca: '', genero: 'todos', todosOsIdiomas: false, avancadas: false }

const milhares = new Intl.NumberFormat('pt-BR')

const detalhesDaVoz = ({ locale, genero, tipo, estilos }: VozAzure): string =>
  [locale, ROTULO_GENERO[genero] ?? genero, tipo, estilos.length > 0 && `estilos: ${estilos.join(', ')}`]
    .filter(Boolean)
    .join(' · ')

function Uso() {
  const uso = useQuery(consultaUsoAzure).data
  if (!uso) return null
  return (
    <p className="text-sm text-suave">
      Uso estimado em {uso.mes}:{' '}
      <b className={`font-semibold ${uso.proximoDoLimite ? 'text-aviso' : 'text-texto'}`}>
        {milhares.format(uso.caracteresNoMes)} caracteres
      </b>
      {uso.proximoDoLimite && ' — próximo do limite do plano gratuito.'}
      <span className="block text-fraco text-xs">{uso.aviso}</span>
    </p>
  )
}

/** Azure's voices to listen to, in each of the ways in which they narrate. */
export function AmostrasAzure() {
  const { vozes = [], atualizadoEm } = useQuery(consultaVozesAzure).data ?? {}
  const [filtro, setFiltro] = useState(SEM_FILTRO)
  const [perfil, setPerfil] = useState<PerfilNarracao>(PERFIS_NARRACAO[0])
  const [emAmostra, setEmAmostra] = useState('')
  const [caminho, setCaminho] = useState('')
  const { agir, ocupada, desfecho } = useAcao()
  const mostradas = filtrarVozesAzure(vozes, filtro)
  const filtrar = (mudanca: Partial<FiltroVozesAzure>) => setFiltro({ ...filtro, ...mudanca })

  const ouvir = async ({ shortName, nomeAmigavel, locale, avancada, motivoClassificacao }: VozAzure) => {
    const mensagem = `"${nomeAmigavel}" (${shortName}) é uma voz avançada — ${motivoClassificacao} Ela pode estar fora da franquia gratuita F0. Gerar a amostra mesmo assim?`
    if (avancada && !(await perguntar({ titulo: 'Voz avançada', mensagem, confirmar: 'Gerar amostra' }))) return
    setEmAmostra(shortName)
    setCaminho('')
    const fazer = async () => {
      const amostra = await api('POST /api/azure-speech/amostra', {
        corpo: { vozShortName: shortName, locale, perfil },
      })
      setCaminho(amostra.caminho)
      consultas.invalidateQueries(consultaUsoAzure)
      return undefined
    }
    agir({ fazer, falha: 'Falha ao gerar a amostra.' })
  }
  return (
    <div className="grid grid-cols-1 gap-3">
      <div className="flex flex-wrap items-center gap-3">
        <input
          type="search"
          className="campo w-56"
          placeholder="Buscar por nome..."
          aria-label="Buscar por nome"
          value={filtro.busca}
          onChange={({ target }) => filtrar({ busca: target.value })}
        />
        <Segmentos
          rotulo="Gênero da voz"
          opcoes={GENEROS}
          valor={filtro.genero}
          aoEscolher={(genero) => filtrar({ genero })}
        />
      </div>
      <div className="flex flex-wrap gap-x-6 gap-y-2 text-sm text-suave">
        <label className="flex items-center gap-2">
          <input
            type="checkbox"
            checked={filtro.todosOsIdiomas}
            onChange={({ target }) => filtrar({ todosOsIdiomas: target.checked })}
          />
          Mostrar todos os idiomas (padrão: só pt-BR)
        </label>
        <label className="flex items-center gap-2">
          <input
            type="checkbox"
            checked={filtro.avancadas}
            onChange={({ target }) => filtrar({ avancadas: target.checked })}
          />
          Mostrar vozes avançadas (HD/Custom/Preview)
        </label>
      </div>
      <div className="flex flex-wrap items-center gap-3">
        <span className="text-sm text-suave">Perfil de narração (SSML)</span>
        <Segmentos rotulo="Perfil de narração (SSML)" opcoes={PERFIS} valor={perfil} aoEscolher={setPerfil} />
      </div>
      <p className="flex flex-wrap items-baseline justify-between gap-x-4">
        <b className="font-semibold">
          Vozes ({mostradas.length}
          {vozes.length > 0 && ` de ${vozes.length}`})
        </b>
        {atualizadoEm && <span className="text-fraco text-xs">atualizado {formatarDataHora(atualizadoEm)}</span>}
      </p>
      {vozes.length === 0 && (
        <p className="text-suave">
          Nenhuma voz carregada ainda — configure a chave/região e clique em "Atualizar vozes".
        </p>
      )}
      <ul className="max-h-80 divide-y divide-linha overflow-y-auto rounded-md bg-fundo px-3 empty:hidden">
        {mostradas.map((voz) => (
          <li key={voz.shortName} className="flex items-center gap-3 py-2">
            <span className="min-w-0 flex-1">
              {voz.nomeAmigavel} <span className="text-fraco text-xs">{voz.shortName}</span>{' '}
              {voz.avancada && (
                <span className="selo" data-tom="aviso" title={voz.motivoClassificacao}>
                  avançada
                </span>
              )}
              <span className="block text-suave text-xs">{detalhesDaVoz(voz)}</span>
            </span>
            <button type="button" className="botao botao-pequeno" disabled={ocupada} onClick={() => ouvir(voz)}>
              {ocupada && emAmostra === voz.shortName ? 'Gerando...' : '🔊 Ouvir amostra'}
            </button>
          </li>
        ))}
      </ul>
      <Desfecho de={desfecho} />
      {caminho && (
        <div className="grid grid-cols-1 gap-1">
          <Tocador key={caminho} rotulo="Amostra" endereco={enderecoDaAmostra(caminho)} />
          <p className="break-all text-fraco text-xs">{caminho}</p>
        </div>
      )}
      <Uso />
    </div>
  )
}
