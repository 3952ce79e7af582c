import { type Passo, proximoPasso } from '@/comum/situacao'
import type { EstadoImagensProjeto } from './derivados'

/** The steps of a documentary, in order. */
export const ETAPAS = [
  { id: 'roteiro', rotulo: '📝 Roteiro' },
  { id: 'narracao', rotulo: '🎙️ Narração' },
  { id: 'imagens', rotulo: '🖼️ Imagens' },
  { id: 'animacao', rotulo: '🎬 Animação' },
  { id: 'edicao', rotulo: '🎨 Edição' },
  { id: 'exportacao', rotulo: '📦 Exportação' },
] as const

export type EtapaWizard = (typeof ETAPAS)[number]['id']

/** What the project already has. */
export interface ArtefatosWizard {
  /** Which steps of the road to the film are done, each judged by itself. */
  feitos: Record<Passo, boolean>
  /** Narrated and cut into scenes, however old: what is old can still be worked on. */
  temNarracao: boolean
  estadoImagensProjeto: EstadoImagensProjeto
  totalAnimacoesEsperadas: number
  totalAnimacoesProntas: number
  /** A film exists, or is being made. */
  temVideo: boolean
}

export interface ResultadoEtapasWizard {
  /** The step that the wizard opens on: where the next thing is to be done. */
  etapaPadrao: EtapaWizard
  /** Why a step can't be opened yet; none for those that can. */
  motivoBloqueio: Partial<Record<EtapaWizard, string>>
  concluidas: Record<EtapaWizard, boolean>
}

/** Where each step is taken. A film is made where its settings have been seen, and made anew where it is shown. */
const ETAPA_DO_PASSO: Record<Passo, EtapaWizard> = {
  roteiro: 'roteiro',
  narracao: 'narracao',
  cenas: 'narracao',
  revisao: 'imagens',
  imagens: 'imagens',
  clipes: 'animacao',
  filme: 'edicao',
}

export function calcularEtapas(artefatos: ArtefatosWizard): ResultadoEtapasWizard {
  const { feitos, temNarracao, estadoImagensProjeto: imagens, temVideo } = artefatos
  const { totalAnimacoesEsperadas: clipes, totalAnimacoesProntas: prontos } = artefatos
  const narrado = feitos.roteiro && temNarracao
  const ilustrado = narrado && imagens.podeContinuarParaEdicao
  const animado = ilustrado && clipes > 0 && prontos >= clipes

  const motivoEdicao = ilustrado
    ? `Anime todas as cenas antes de continuar (${prontos} de ${clipes} prontas).`
    : 'Gere as imagens antes de continuar.'
  const motivoAnimacao = imagens.podeContinuarParaEdicao
    ? 'Termine as etapas anteriores antes de continuar.'
    : `Gere todas as imagens antes de continuar (${imagens.totalImagensValidas} de ${imagens.totalCenasEsperadas} prontas).`

  const proximo = proximoPasso(feitos)
  const noFilme = proximo === null || (proximo === 'filme' && temVideo)
  return {
    etapaPadrao: noFilme ? 'exportacao' : ETAPA_DO_PASSO[proximo],
    motivoBloqueio: {
      ...(!feitos.roteiro && { narracao: 'Salve um roteiro com cenas antes de continuar.' }),
      ...(!narrado && { imagens: 'Gere a narração antes de continuar.' }),
      ...(!ilustrado && { animacao: motivoAnimacao }),
      ...(!animado && { edicao: motivoEdicao }),
      ...(!animado && !temVideo && { exportacao: motivoEdicao }), // a film can be seen whatever has changed since
    },
    concluidas: {
      roteiro: feitos.roteiro,
      narracao: feitos.narracao && feitos.cenas,
      imagens: feitos.revisao && feitos.imagens,
      animacao: feitos.clipes,
      edicao: animado && feitos.filme,
      exportacao: false,
    },
  }
}

export const rotuloDaEtapa = (etapa: EtapaWizard): string => ETAPAS.find(({ id }) => id === etapa)?.rotulo ?? ''

/** The neighbour of a step, or the step itself at either end. */
export function etapaVizinha(etapa: EtapaWizard, passo: 1 | -1): EtapaWizard {
  const indice = ETAPAS.findIndex(({ id }) => id === etapa)
  return ETAPAS[indice + passo]?.id ?? etapa
}
