import path from 'node:path'
import type { CenaComImagemBRV } from '@/comum/bravelo'
import { FPS } from '@/comum/constantes'
import { gerarClipe } from '@/lib/animacao/ken-burns'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { animarClipeCena, type ClipeDaCena } from '@/lib/exportar/animar-clipe'
import { duplicarClipe } from '@/lib/ffmpeg/normalizar-clipes'
import { PEDACOS_DE_UMA_VEZ } from '@/lib/ffmpeg/vaga'
import { quadrosDasCenas } from './quadros'

/** The camera moves by their number, which `gerarClipe` draws. */
export const MOVIMENTOS_KEN_BURNS = [
  'zoom-in',
  'zoom-out',
  'pan-esquerda-direita',
  'pan-direita-esquerda',
  'pan-baixo-cima+zoom',
  'zoom-diagonal',
] as const
const QUANTOS = MOVIMENTOS_KEN_BURNS.length

export interface ClipeCenaBRV extends CenaComImagemBRV {
  clipePath: string
  movimentoKenBurns: number
}

export type MotorDaCenaBRV = 'agnes' | 'ffmpeg'

/** All lists go by scene. */
export interface OpcoesAnimarCenas {
  cameraMovePorCena?: (number | undefined)[]
  vinheta?: boolean
  /** Clips that still fit; they are not made again. */
  clipesExistentes?: ({ path: string } | null | undefined)[]
  motorPorCena?: MotorDaCenaBRV[]
  /** Agnes films only for an episode that is named. */
  slug?: string
  /** The episode's folder, which holds what is known of her clips. */
  baseDir?: string
}

/** Any move but the one before. */
function sortearMovimentoDiferente(anterior: number | undefined): number {
  if (anterior === undefined) return Math.floor(Math.random() * QUANTOS)
  return (anterior + 1 + Math.floor(Math.random() * (QUANTOS - 1))) % QUANTOS
}

/** The move of each scene: the wanted one, unless the scene before moves in the same way. */
export function escolherMovimentos(
  total: number,
  { cameraMovePorCena = [], clipesExistentes = [] }: Pick<OpcoesAnimarCenas, 'cameraMovePorCena' | 'clipesExistentes'>,
): number[] {
  let anterior: number | undefined
  return Array.from({ length: total }, (_, i) => {
    const desejado = cameraMovePorCena[i]
    // Nobody knows how a clip moves that was drawn by lot. A wanted move led to the same one then as now.
    if (clipesExistentes[i] && desejado === undefined) return anterior ?? 0
    if (desejado === undefined) anterior = sortearMovimentoDiferente(anterior)
    else anterior = desejado === anterior ? (desejado + 1) % QUANTOS : desejado
    return anterior
  })
}

export const numeroDaCena = (indice: number): string => String(indice + 1).padStart(3, '0')

/** Where a clip lies until it is exported. */
export const clipeTemporario = (pasta: string, indice: number): string =>
  path.join(pasta, `_tmp_cena_${numeroDaCena(indice)}.mp4`)

/** The scene's name in the records of Agnes' work. */
export const cenaAgnes = (indice: number): string => `qv-cena-${indice + 1}`

/**
 * What Agnes is asked for, and where her clip stays. Both edits ask in the same way, so that changing from one to the
 * other buys nothing. The scene's exact length decides which of her lengths is bought: a frame more may double it.
 */
export const pedidoAgnes = (
  slug: string,
  baseDir: string,
  { imagemPath: imagem, promptFinal: prompt = '', duracao: segundos }: CenaComImagemBRV,
  indice: number,
): ClipeDaCena => {
  const cenaId = cenaAgnes(indice)
  const saida = path.join(baseDir, 'agnes', 'clipes-script-edit-1', `${cenaId}.mp4`)
  return { slug, pasta: baseDir, cenaId, imagem, saida, prompt, movimento: 0, segundos, estilo: 'suave' }
}

/** Makes every scene's picture a clip as long as the scene. */
export async function animarCenas(
  cenas: CenaComImagemBRV[],
  pasta: string,
  aoProgresso: (mensagem: string) => void = () => {},
  opcoes: OpcoesAnimarCenas = {},
): Promise<ClipeCenaBRV[]> {
  const { clipesExistentes = [], cameraMovePorCena = [], motorPorCena = [], vinheta = false, slug, baseDir } = opcoes
  const movimentos = escolherMovimentos(cenas.length, opcoes)
  const quadros = quadrosDasCenas(cenas)
  const anotar = (i: number, feito: string) =>
    console.log(`[audio-first] ETAPA 6 — cena ${i + 1}/${cenas.length}: ${feito}.`)
  const anotarMovimento = (i: number) => {
    const nomeDe = (movimento: number | undefined) => MOVIMENTOS_KEN_BURNS[movimento ?? -1]
    const pedido = nomeDe(cameraMovePorCena[i])
    const duracao = cenas[i]?.duracao.toFixed(2)
    anotar(i, `${duracao}s, ${nomeDe(movimentos[i])}${pedido ? `, pedido: ${pedido}` : ''}`)
  }
  const comecar = (i: number) => {
    aoProgresso(`Animando cena ${i + 1}/${cenas.length}...`)
    return { cena: cenas[i] as CenaComImagemBRV, movimento: movimentos[i] as number, saida: clipeTemporario(pasta, i) }
  }

  const mover = async (i: number) => {
    const { cena, movimento, saida } = comecar(i)
    await gerarClipe(cena.imagemPath, saida, movimento, (quadros[i] as number) / FPS, vinheta)
    anotarMovimento(i)
  }
  const filmar = async (i: number, episodio: string) => {
    const { cena, movimento, saida } = comecar(i)
    const pedido = pedidoAgnes(episodio, baseDir ?? pasta, cena, i)
    const filmada = await animarClipeCena('agnes', { ...pedido, movimento, vinheta })
    await duplicarClipe(pedido.saida, saida)
    if (filmada) anotar(i, `animada via Agnes Video (${pedido.cenaId})`)
    else anotarMovimento(i)
  }

  const [daqui, daAgnes]: [number[], number[]] = [[], []]
  for (const i of cenas.keys()) {
    const pronto = clipesExistentes[i]?.path
    if (!pronto) (slug && motorPorCena[i] === 'agnes' ? daAgnes : daqui).push(i)
    else anotar(i, `clipe REUTILIZADO do checkpoint (${path.basename(pronto)}) — ffmpeg não chamado`)
  }
  await mapearComLimite(daqui, PEDACOS_DE_UMA_VEZ, mover)
  // Paid work comes last, when nothing here can fail any more, and one after the other.
  if (slug) for (const i of daAgnes) await filmar(i, slug)

  return cenas.map((cena, i) => ({
    ...cena,
    clipePath: clipesExistentes[i]?.path ?? clipeTemporario(pasta, i),
    movimentoKenBurns: movimentos[i] as number,
  }))
}
