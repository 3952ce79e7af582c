import path from 'node:path'
import { FPS } from '@/comum/constantes'
import { mensagemDe } from '@/lib/base/erro-app'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { descartar, pastaTemporaria } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { contarFramesVideo, lerQuadrosChave } from './clipe'
import { executarFfmpeg, limiteDoFilmeMs } from './executar'
import { ARGS_PEDACO, comGrafo } from './filtros'
import { codificarTrecho, juntarPedacos, type Pedaco, podeSerCopiado } from './pedacos'
import { comVaga, PEDACOS_DE_UMA_VEZ } from './vaga'

/** Something drawn on a film from frame `de` up to `ate` (not included). */
export interface Retoque {
  de: number
  ate: number
  /** What FFmpeg reads besides the film, each with its "-i"; these inputs count from 1. */
  entradas: string[]
  /** The bytes of an input that is read from "pipe:0". */
  bytes?: Uint8Array | undefined
  /**
   * Filters that lead from [filme], whose frame 0 is the film's frame `de`, to [pronto]. More frames follow than
   * are asked for, up to where the film can be copied again: those must pass as they are.
   */
  grafo: string
}

async function desenhar(filme: string, { de, ate, entradas, bytes, grafo }: Retoque, saida: string): Promise<Pedaco> {
  const inicio = de ? ['-ss', ((de - 0.5) / FPS).toFixed(6)] : []
  const completo = `[0:v]settb=1/${FPS},setpts=N,fps=${FPS}[filme];${grafo}`
  await comGrafo(completo, (args) =>
    comVaga(() =>
      executarFfmpeg(
        [
          ...['-y', '-threads', '1', ...inicio, '-i', filme, ...entradas, '-filter_complex_threads', '1', ...args],
          ...['-map', '[pronto]', '-frames:v', `${ate - de}`, ...ARGS_PEDACO, '-threads', '1', saida],
        ],
        { limiteMs: limiteDoFilmeMs((ate - de) / FPS), ...(bytes && { entrada: bytes }) },
      ),
    ),
  )
  const quadros = await contarFramesVideo(saida)
  if (quadros !== ate - de) throw new Error(`Um trecho do filme saiu com ${quadros} quadros em vez de ${ate - de}.`)
  return { arquivo: saida, de: 0, ate: quadros }
}

/**
 * Draws on a film, and encodes only the stretches concerned: the rest of the picture is copied, without sound. Retouches
 * come in order and don't overlap. Where one fails the film stays as it was: the answer tells why, or null, for each.
 */
export async function retocarFilme(filme: string, retoques: Retoque[], saida: string): Promise<(string | null)[]> {
  const [total, chaves, copiavel] = await Promise.all([
    contarFramesVideo(filme),
    lerQuadrosChave(filme),
    podeSerCopiado(filme),
  ])
  const fora = retoques.find(({ de, ate }, i) => de < (retoques[i - 1]?.ate ?? 0) || ate <= de || ate > total)
  if (fora) throw new Error(`O trecho de ${fora.de} a ${fora.ate} não cabe no filme.`)

  await criarPasta(path.dirname(saida))
  // Beside the film: a long one needs more room than a folder for temporary files may have.
  const pasta = await pastaTemporaria(path.dirname(saida), 'retoques')
  try {
    const feitos = await mapearComLimite(retoques, PEDACOS_DE_UMA_VEZ, async (retoque, i) => {
      const { de, ate } = retoque
      const proximo = retoques[i + 1]?.de ?? total
      const fim = Math.min(chaves.find((quadro) => quadro >= ate) ?? total, proximo)
      const arquivo = path.join(pasta, `${i}.mp4`)
      try {
        return { de, fim, pedaco: await desenhar(filme, { ...retoque, ate: fim }, arquivo), falha: null }
      } catch (erro) {
        const pedaco = await codificarTrecho({ clipe: filme, de, ate: fim }, arquivo)
        return { de, fim, pedaco, falha: mensagemDe(erro) }
      }
    })
    const pedacos: Pedaco[] = []
    let quadro = 0
    for (const { de, fim, pedaco } of [...feitos, { de: total, fim: total, pedaco: null }]) {
      const trecho = { de: quadro, ate: de }
      if (quadro < de && copiavel) pedacos.push({ arquivo: filme, ...trecho })
      else if (quadro < de) {
        pedacos.push(await codificarTrecho({ clipe: filme, ...trecho }, path.join(pasta, `de-${quadro}.mp4`)))
      }
      if (pedaco) pedacos.push(pedaco)
      quadro = fim
    }
    await juntarPedacos(pedacos, saida)
    return feitos.map(({ falha }) => falha)
  } finally {
    await descartar(pasta)
  }
}
