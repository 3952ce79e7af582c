import { useMutation, useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Segmentos } from '@/components/ui/Segmentos'
import { priorizarGratuitas, VOZ_AZURE_PADRAO, type VozAzure } from '@/comum/vozes'
import { atualizarVozesDoAzure, definirPerfilAzure, definirVozAzure } from '@/pagina/acoes/narrador'
import { textoDoErro } from '@/pagina/api/cliente'
import { consultaConfigAzure, consultaVozesAzure } from '@/pagina/api/vozes'
import { useProjeto } from '@/pagina/estado/projeto'
import { configurarChave } from '@/pagina/estado/tela'
import { AmostraAzure } from './AmostraAzure'
import { PERFIS, ROTULO_GENERO } from './opcoes-azure'

type Genero = 'todos' | 'Female' | 'Male'

const GENEROS = [
  { valor: 'todos', rotulo: 'Todos' },
  { valor: 'Female', rotulo: 'Feminino' },
  { valor: 'Male', rotulo: 'Masculino' },
] as const

const RECOMENDADAS = 6

/** The chosen voice first, then the next ones of the list. */
function recomendar(vozes: VozAzure[], escolhida: VozAzure | undefined): VozAzure[] {
  const outras = vozes.filter((voz) => voz !== escolhida)
  return escolhida ? [escolhida, ...outras.slice(0, RECOMENDADAS - 1)] : outras.slice(0, RECOMENDADAS)
}

function SemVozes() {
  const atualizar = useMutation({ mutationFn: atualizarVozesDoAzure })
  return (
    <div className="nota grid gap-3" data-tom="aviso">
      <p>
        {atualizar.isSuccess
          ? 'Nenhuma voz Neural normal em pt-BR compatível com F0 foi encontrada.'
          : atualizar.error
            ? textoDoErro(atualizar.error, 'Não foi possível atualizar as vozes do Azure.')
            : 'Nenhuma voz compatível do Azure está disponível. Atualize o catálogo para continuar.'}
      </p>
      <p className="flex flex-wrap gap-2">
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={atualizar.isPending}
          onClick={() => atualizar.mutate()}
        >
          {atualizar.isPending ? 'Atualizando vozes…' : 'Atualizar vozes'}
        </button>
        <button type="button" className="botao botao-pequeno" onClick={() => configurarChave('azureSpeech')}>
          Abrir Configurações
        </button>
      </p>
    </div>
  )
}

/** Azure's Brazilian voices: a few at first, all on request. */
export function VozesAzure({ disabled }: { disabled: boolean }) {
  const { data, isFetched } = useQuery(consultaVozesAzure)
  const vozes = data?.vozes ?? []
  const vozAzure = useProjeto((projeto) => projeto.vozAzure)
  const perfilAzure = useProjeto((projeto) => projeto.perfilAzure)
  const soGratuitas = useQuery(consultaConfigAzure).data?.modoF0 ?? true
  const [busca, setBusca] = useState('')
  const [genero, setGenero] = useState<Genero>('todos')
  const [todas, setTodas] = useState(false)
  if (!isFetched) return <div className="h-75 xl:h-67" /> // as high as the voices with their sample
  if (!vozes.length) return <SemVozes />

  const escolhida = vozes.find(({ shortName }) => shortName === vozAzure)
  const elegiveis = priorizarGratuitas(
    vozes.filter(({ locale }) => locale === 'pt-BR'),
    { avancada: (voz) => voz.avancada, escolhida: (voz) => voz === escolhida, soGratuitas },
  )
  const procurado = busca.trim().toLowerCase()
  const expandida = todas || procurado !== '' || genero !== 'todos'
  const mostradas = expandida
    ? elegiveis.filter(
        (voz) => (genero === 'todos' || voz.genero === genero) && voz.nomeAmigavel.toLowerCase().includes(procurado),
      )
    : recomendar(elegiveis, escolhida)

  const recolher = () => {
    setTodas(false)
    setBusca('')
    setGenero('todos')
  }
  return (
    <div className="grid grid-cols-1 gap-3">
      <div className="flex flex-wrap items-center gap-3">
        <input
          type="search"
          className="campo w-56"
          placeholder="Buscar voz..."
          aria-label="Buscar voz"
          value={busca}
          onChange={({ target }) => setBusca(target.value)}
        />
        <Segmentos rotulo="Gênero da voz" opcoes={GENEROS} valor={genero} aoEscolher={setGenero} />
        {expandida ? (
          <button type="button" className="elo text-sm" onClick={recolher}>
            Mostrar recomendadas
          </button>
        ) : (
          elegiveis.length > mostradas.length && (
            <button type="button" className="elo text-sm" onClick={() => setTodas(true)}>
              Mostrar todas as vozes ({elegiveis.length})
            </button>
          )
        )}
      </div>
      {!mostradas.length && <p className="text-suave">Nenhuma voz encontrada com esse filtro/busca.</p>}
      <fieldset className="grid grid-cols-2 gap-2 lg:grid-cols-3" aria-label="Voz" disabled={disabled}>
        {mostradas.map((voz) => (
          <button
            key={voz.shortName}
            type="button"
            className="opcao"
            aria-pressed={voz === escolhida}
            onClick={() => definirVozAzure(voz.shortName)}
          >
            <b className="block font-semibold text-texto">
              {voz === escolhida && '✓ '}
              {voz.nomeAmigavel}
            </b>
            <span className="block text-xs">
              {ROTULO_GENERO[voz.genero] ?? voz.genero}
              {voz.shortName === VOZ_AZURE_PADRAO && ' · ★ Recomendada para documentários'}
            </span>
          </button>
        ))}
      </fieldset>
      {escolhida ? (
        <details className="secao -my-2 text-sm">
          <summary>Voz selecionada: {escolhida.nomeAmigavel} — Detalhes</summary>
          <p className="pb-2 pl-6 text-suave">
            ShortName técnico: {escolhida.shortName} · Locale: {escolhida.locale}
          </p>
        </details>
      ) : (
        <p className="text-aviso text-sm">Nenhuma voz selecionada ainda — clique num card acima.</p>
      )}
      <div className="flex flex-wrap items-center gap-3">
        <Segmentos
          rotulo="Perfil de narração"
          opcoes={PERFIS}
          valor={perfilAzure}
          disabled={disabled}
          aoEscolher={definirPerfilAzure}
        />
        <AmostraAzure voz={escolhida} disabled={disabled} />
      </div>
    </div>
  )
}
