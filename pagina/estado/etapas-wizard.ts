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
  temRoteiro: boolean
  /** Narrated, and cut into the scenes of this narration. */
  temNarracao: boolean
  estadoImagensProjeto: EstadoImagensProjeto
  totalAnimacoesEsperadas: number
  totalAnimacoesProntas: number
  edicaoAprovadaOuExportacaoExistente: boolean
}

export interface ResultadoEtapasWizard {
  /** The step that the wizard opens on. */
  etapaPadrao: EtapaWizard
  /** Why a step can't be opened yet; none for those that can. */
  motivoBloqueio: Partial<Record<EtapaWizard, string>>
  concluidas: Record<EtapaWizard, boolean>
}

export function calcularEtapas(artefatos: ArtefatosWizard): ResultadoEtapasWizard {
  const { temRoteiro, temNarracao, estadoImagensProjeto: imagens, edicaoAprovadaOuExportacaoExistente } = artefatos
  const { totalAnimacoesEsperadas: clipes, totalAnimacoesProntas: prontos } = artefatos
  const narrado = temRoteiro && temNarracao
  const ilustrado = narrado && imagens.podeContinuarParaEdicao
  const animacoesCompletas = clipes > 0 && prontos >= clipes
  const animado = ilustrado && animacoesCompletas

  const motivoEdicao = ilustrado
    ? `Anime todas as cenas antes de continuar (${prontos} de ${clipes} prontas).`
    : 'Gere as imagens antes de continuar.'
  const motivoAnimacao = imagens.podeContinuarParaEdicao
    ? 'Termine as etapas anteriores antes de continuar.'
    : `Gere todas as imagens antes de continuar (${imagens.totalImagensValidas} de ${imagens.totalCenasEsperadas} prontas).`

  return {
    etapaPadrao: !temRoteiro
      ? 'roteiro'
      : !temNarracao
        ? 'narracao'
        : !imagens.podeContinuarParaEdicao
          ? 'imagens'
          : !animacoesCompletas
            ? 'animacao'
            : edicaoAprovadaOuExportacaoExistente
              ? 'exportacao'
              : 'edicao',
    motivoBloqueio: {
      ...(!temRoteiro && { narracao: 'Salve um roteiro com cenas antes de continuar.' }),
      ...(!narrado && { imagens: 'Gere a narração antes de continuar.' }),
      ...(!ilustrado && { animacao: motivoAnimacao }),
      ...(!animado && { edicao: motivoEdicao, exportacao: motivoEdicao }),
    },
    concluidas: {
      roteiro: temRoteiro,
      narracao: temNarracao,
      imagens: imagens.podeContinuarParaEdicao,
      animacao: animacoesCompletas,
      edicao: animado && edicaoAprovadaOuExportacaoExistente,
      exportacao: false,
    },
  }
}

/** The neighbour of a step, or the step itself at either end. */
export function etapaVizinha(etapa: EtapaWizard, passo: 1 | -1): EtapaWizard {
  const indice = ETAPAS.findIndex(({ id }) => id === etapa)
  return ETAPAS[indice + passo]?.id ?? etapa
}
