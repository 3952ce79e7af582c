import path from 'node:path'
import { escolherCenasParaHibrido } from '@/comum/animacao'
import type { ResumoCotaAgnes } from '@/comum/cota-agnes'
import { duracaoDaCena, type ItemPlanoEconomico, type PlanoEconomicoHibrido } from '@/comum/hibrido'
import { modeloAgnesConhecido } from '@/lib/agnes/modelos'
import type { EpisodioComClipes } from '@/lib/animacao/clipes-locais'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { clipesDasCenas, filmarClipes } from './custo'

const APROVEITAMENTO_MINIMO = 0.95
const MENOR_CENA_SEG = 1
const SOBRA_QUE_SE_DIZ_SEG = 0.5

interface Opcoes {
  /** By whose clip lengths it is reckoned. */
  modelo?: string
  aproveitamentoMinimo?: number
  indicesCandidatos?: Iterable<number>
  /** The film cuts where its narration does: what a clip has beyond its scene is left out, and counts as such. */
  cortesFixos?: boolean
  /** No scene is filmed beside the candidates. */
  soCandidatas?: boolean
  /** Filmed whatever is wasted, as long as the day pays for it. */
  indicesOverrideManual?: number[]
}

const somar = (valores: number[]) => valores.reduce((soma, valor) => soma + valor, 0)

interface Candidata {
  indice: number
  clipes: number[]
  modelo: string
  cortesFixos: boolean
  /** Of the next scene, which may give up some of its length; none where that one is a candidate itself. */
  duracaoDaVizinha?: number
  livres: number
  minimo: number
  forcada: boolean
}

/** What a scene's clips would be, and whether they are worth their seconds. */
function julgar(
  duracao: number,
  { indice, clipes, modelo, cortesFixos, duracaoDaVizinha, livres, minimo, forcada }: Candidata,
) {
  const { numFrames, frameRate, duracaoTecnicaSeg: tecnica } = filmarClipes(clipes, modelo)
  const uso = {
    duracaoAproveitavelSeg: duracao,
    sobraSeg: Math.max(0, tecnica - duracao),
    percentualAproveitamento: Math.min(1, duracao / tecnica),
  }
  const local = { motor: 'ffmpeg', redistribuicaoAplicada: false, ...uso } as const
  const filmada = {
    ...local,
    motor: 'agnes',
    ...(numFrames && { numFrames, frameRate }),
    duracaoTecnicaSolicitadaSeg: tecnica,
  } as const
  if (livres < tecnica) return { ...local, motivo: 'saldo_diario_insuficiente' } as const
  if (uso.percentualAproveitamento >= minimo) return { ...filmada, motivo: 'aproveitamento_suficiente' } as const
  const restariaDaVizinha = (duracaoDaVizinha ?? 0) - (tecnica - duracao)
  if (restariaDaVizinha >= MENOR_CENA_SEG && tecnica >= MENOR_CENA_SEG) {
    const motivo = 'redistribuicao_aplicada' as const
    const emprestada = { ...filmada, motivo, redistribuicaoAplicada: true, vizinhaIndice: indice + 1 }
    if (cortesFixos) return emprestada
    const inteira = { duracaoAproveitavelSeg: tecnica, sobraSeg: 0, percentualAproveitamento: 1 }
    return { ...emprestada, ...inteira, duracaoFfmpegVizinhaNovaSeg: restariaDaVizinha }
  }
  return forcada
    ? ({ ...filmada, motivo: 'override_manual' } as const)
    : ({ ...local, motivo: 'aproveitamento_insuficiente' } as const)
}

const emUmaCasa = (segundos: number) => segundos.toFixed(1)

/** Plans the filmed scenes so that little of what the day pays is thrown away. */
export function planejarOrcamentoEconomicoHibrido(
  episodio: EpisodioComClipes,
  { disponiveis }: Pick<ResumoCotaAgnes, 'disponiveis'>,
  {
    modelo = modeloAgnesConhecido('video'),
    cortesFixos = false,
    aproveitamentoMinimo = APROVEITAMENTO_MINIMO,
    indicesCandidatos,
    soCandidatas,
    indicesOverrideManual = [],
  }: Opcoes = {},
): PlanoEconomicoHibrido {
  const { cenas } = episodio
  const duracoes = cenas.map(duracaoDaCena)
  const clipesDe = clipesDasCenas(episodio)
  const candidatas = new Set([
    ...(indicesCandidatos ?? escolherCenasParaHibrido(cenas.length)),
    ...indicesOverrideManual,
  ])
  const consideradas = soCandidatas
    ? candidatas
    : escolherCenasParaHibrido(cenas.length, { indicesPrioritarios: [...candidatas] })
  let livres = disponiveis
  const itens = cenas.map(({ numero }, indice): ItemPlanoEconomico => {
    const duracao = duracoes[indice] as number
    const clipes = clipesDe[indice] as number[]
    const cena = { indice, numeroCena: numero, duracaoOriginalSeg: duracao, clipes: clipes.length }
    if (!consideradas.has(indice)) {
      return {
        ...cena,
        motor: 'ffmpeg',
        motivo: 'nao_selecionada_por_importancia_visual',
        redistribuicaoAplicada: false,
      }
    }
    const item = julgar(duracao, {
      indice,
      clipes,
      modelo,
      cortesFixos,
      duracaoDaVizinha: candidatas.has(indice + 1) ? undefined : duracoes[indice + 1],
      livres,
      minimo: aproveitamentoMinimo,
      forcada: indicesOverrideManual.includes(indice),
    })
    if (item.motor === 'agnes') livres -= item.duracaoTecnicaSolicitadaSeg
    return { ...cena, ...item }
  })

  const filmadas = itens.filter(({ motor }) => motor === 'agnes')
  const somarCampo = (campo: 'duracaoTecnicaSolicitadaSeg' | 'duracaoAproveitavelSeg' | 'sobraSeg') =>
    somar(filmadas.map((item) => item[campo] ?? 0))
  const gerados = somarCampo('duracaoTecnicaSolicitadaSeg')
  const aproveitaveis = somarCampo('duracaoAproveitavelSeg')
  const sobra = somarCampo('sobraSeg')
  const comMotivo = (motivo: ItemPlanoEconomico['motivo']) =>
    itens.filter((item) => item.motivo === motivo).map(({ indice }) => indice)
  const antes = somar(duracoes)
  const mudancas = filmadas.map(
    ({ indice, duracaoAproveitavelSeg = 0, duracaoOriginalSeg, duracaoFfmpegVizinhaNovaSeg: daVizinha }) =>
      daVizinha === undefined
        ? 0
        : duracaoAproveitavelSeg - duracaoOriginalSeg + daVizinha - (duracoes[indice + 1] ?? 0),
  )
  return {
    modelo,
    versaoPlanejador: 'planejamento-duracao@1',
    planejadoEm: new Date().toISOString(),
    saldoUsadoNoCalculo: disponiveis,
    aproveitamentoMinimo,
    total: cenas.length,
    agnes: filmadas.length,
    ffmpeg: cenas.length - filmadas.length,
    cenasRejeitadas: comMotivo('aproveitamento_insuficiente'),
    cenasRedistribuidas: comMotivo('redistribuicao_aplicada'),
    segundosGerados: gerados,
    segundosAproveitaveis: aproveitaveis,
    sobraTecnica: sobra,
    percentualAproveitamento: gerados ? aproveitaveis / gerados : 1,
    saldoAntes: disponiveis,
    saldoEstimadoDepois: Math.max(0, disponiveis - gerados),
    ...(sobra > SOBRA_QUE_SE_DIZ_SEG && {
      avisoSobra: `Esta seleção gerará ${emUmaCasa(gerados)} segundos na Agnes, mas utilizará somente ${emUmaCasa(aproveitaveis)} segundos. ${emUmaCasa(sobra)} segundos seriam descartados.`,
    }),
    duracaoTotalAntesSeg: antes,
    duracaoTotalDepoisSeg: antes + somar(mudancas),
    itens,
  }
}

const arquivoDe = (slug: string, pasta = pastaProjeto(slug)) => path.join(pasta, 'agnes', 'plano-economico.json')

export const carregarPlanoEconomicoHibrido = (slug: string, pasta?: string): Promise<PlanoEconomicoHibrido | null> =>
  lerJsonSeguro<PlanoEconomicoHibrido | null>(arquivoDe(slug, pasta), null)

export async function salvarPlanoEconomicoHibrido(
  slug: string,
  plano: PlanoEconomicoHibrido,
  pasta?: string,
): Promise<PlanoEconomicoHibrido> {
  await escreverJsonAtomico(arquivoDe(slug, pasta), plano)
  return plano
}
