import type { Passo } from '@/comum/situacao'
import { terminaNaExportacao } from '@/pagina/estado/derivados'
import { useProximoPasso } from '@/pagina/estado/passos'
import { useProjeto } from '@/pagina/estado/projeto'

type Situacao = 'feita' | 'ativa' | 'bloqueada'

const COR: Record<Situacao, string> = {
  feita: 'text-suave',
  ativa: 'font-semibold text-texto',
  bloqueada: 'text-fraco',
}

const ETAPAS = ['Roteiro', 'Narração', 'Imagens', 'Edição', 'Exportar']

/** In which of them each step is taken. */
const ETAPA_DO_PASSO: Record<Passo, number> = {
  roteiro: 0,
  narracao: 0,
  cenas: 1,
  revisao: 2,
  imagens: 2,
  clipes: 3,
  filme: 3,
}

/** Where the documentary stands on its way from the script to the exported film. */
export function BarraEtapasAvancada() {
  const proximo = useProximoPasso()
  const narrado = useProjeto((projeto) => projeto.duracaoAudioSeg !== null)
  // A script is at work until it is first narrated, or has its scenes; after that its changes are the narration's.
  const noRoteiro = proximo === 'narracao' || proximo === 'cenas'
  const passo = noRoteiro ? (narrado ? 'cenas' : 'roteiro') : proximo
  const semFilme = useProjeto(terminaNaExportacao)
  const etapa = semFilme && passo === 'filme' ? ETAPAS.indexOf('Exportar') : ETAPA_DO_PASSO[passo ?? 'roteiro']
  const atual = passo === null ? ETAPAS.length : etapa
  return (
    <ol className="flex items-center gap-3 whitespace-nowrap py-4 text-sm" aria-label="Etapas">
      {ETAPAS.map((nome, indice) => {
        const pulada = nome === 'Narração' && !narrado && indice < atual
        const situacao = pulada || indice > atual ? 'bloqueada' : indice === atual ? 'ativa' : 'feita'
        return (
          <li
            key={nome}
            title={pulada ? 'Este vídeo não é narrado aqui.' : undefined}
            className={`flex gap-3 ${COR[situacao]}`}
            aria-current={situacao === 'ativa' ? 'step' : undefined}
          >
            {indice > 0 && (
              <span className="font-normal text-fraco" aria-hidden>
                →
              </span>
            )}
            <span>
              {situacao === 'feita' && <span className="text-ok">✓ </span>}
              {indice + 1}. {nome}
            </span>
          </li>
        )
      })}
    </ol>
  )
}
