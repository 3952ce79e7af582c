import type { ItemAnaliseTransicao } from '@/comum/biblioteca-edicao'
import { executarFfmpeg, seIlegivel } from '@/lib/ffmpeg/executar'
import { lerPretos, medir, PRETO_ATE_O_FIM } from '@/lib/ffmpeg/medicoes'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'

const LIMITE_MS = 20_000

/** The part of a clip that is black, from 0 to 1; null when it can't be measured. */
async function medirPreto(caminho: string, duracaoSeg: number): Promise<number | null> {
  const filtro = `${PRETO_ATE_O_FIM},blackdetect=d=0:pic_th=0.94`
  const { log, terminou } = await medir([...SEM_LISTAS, '-i', caminho, '-vf', filtro, '-an'], LIMITE_MS)
  if (!terminou || duracaoSeg <= 0) return null
  const preto = lerPretos(log).reduce((soma, { duracao }) => soma + duracao, 0)
  return Math.min(preto / duracaoSeg, 1)
}

type Cor = readonly [vermelho: number, verde: number, azul: number]

/** The average colour of each frame. */
export async function medirCores(caminho: string): Promise<Cor[]> {
  const saida = ['-an', '-vf', 'scale=1:1:flags=area', '-f', 'rawvideo', '-pix_fmt', 'rgb24', 'pipe:1']
  const { stdout } = await executarFfmpeg([...SEM_LISTAS, '-i', caminho, ...saida], { limiteMs: LIMITE_MS })
  return Array.from({ length: Math.floor(stdout.length / 3) }, (_, i) => {
    const [vermelho = 0, verde = 0, azul = 0] = stdout.subarray(3 * i)
    return [vermelho, verde, azul]
  })
}

const ehVerde = ([vermelho, verde, azul]: Cor) => verde > 1.35 * vermelho && verde > 1.35 * azul && verde > 90
const ehPreta = (cor: Cor | undefined) => cor?.every((parte) => parte < 18) ?? false
const ehBranca = (cor: Cor | undefined) => cor?.every((parte) => parte > 235) ?? false

/** How a clip can be laid over a film, by what its frames look like. */
export async function detectarTecnica(
  caminho: string,
  duracaoSeg: number,
  fps: number | null,
): Promise<Pick<ItemAnaliseTransicao, 'tecnica' | 'taxaPretoPct'>> {
  const [taxaPretoPct, cores] = await Promise.all([
    medirPreto(caminho, duracaoSeg),
    medirCores(caminho).catch(seIlegivel([])),
  ])
  // The very first frame of a clip is often left over from what stood before it.
  const primeira = cores[Math.ceil(0.02 * (fps ?? 30))] ?? cores[0]
  // Of the picture, which may end before the sound does.
  const ultima = cores.at(-1)
  const meio = cores[Math.floor(cores.length / 2)]

  const tecnica = () => {
    if ([primeira, meio, ultima].some((cor) => cor && ehVerde(cor))) return 'chromakey'
    if (taxaPretoPct === null) return 'indefinida'
    if (ehPreta(primeira) && ehPreta(ultima) && taxaPretoPct < 0.9) return 'flash-tela-preta'
    const misto = taxaPretoPct > 0.1 && taxaPretoPct < 0.92
    return misto && (ehBranca(primeira) || ehBranca(ultima)) ? 'matte-luma' : 'indefinida'
  }
  return { tecnica: tecnica(), taxaPretoPct }
}
