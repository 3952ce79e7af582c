import { writeFile } from 'node:fs/promises'
import path from 'node:path'
import { escaparAss, QUEBRA_ASS } from '@/comum/ass'
import { ALTURA, FPS } from '@/comum/constantes'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { type Cartao, desenharNoPreto } from './cartao-preto'
import { quebrarMaiusculas, roteiroDeCartao } from './letreiro'
import { aparar, type SomMedido } from './sons'

const FADE_MS = 160
const TEXTO_SEG = 0.87
const SEM_TEXTO_SEG = 0.35
const TAMANHO = Math.round(0.09 * ALTURA)

/** The sound without cracks at its ends. */
async function suavizar({ arquivo, duracaoSeg }: SomMedido, saida: string): Promise<string | null> {
  const fade = Math.min(0.02, duracaoSeg / 4)
  const fim = `afade=t=out:st=${(duracaoSeg - fade).toFixed(3)}:d=${fade.toFixed(3)}`
  const args = ['-y', '-i', arquivo, '-af', `afade=t=in:d=0.008,${fim}`, saida]
  return executarFfmpeg(args, { limiteMs: 180_000 }).then(
    () => saida,
    () => null,
  )
}

/** The black card after a hook: a short text, or none, under a deep sound. */
export async function renderizarTransicaoGancho(
  texto: string | null,
  ordem: number,
  pasta: string,
  boom: string | null,
): Promise<Cartao> {
  const som = await aparar(boom, path.join(pasta, `sfx_lider_removida_${ordem}.wav`))
  const duracao = Math.max(texto ? TEXTO_SEG : 0, som ? som.duracaoSeg + 0.15 : SEM_TEXTO_SEG)
  const quadros = Math.round(duracao * FPS)
  const videoPath = path.join(pasta, `transicao${ordem}_video.mp4`)
  const roteiro = `transicao${ordem}.ass`
  if (texto) {
    const linhas = quebrarMaiusculas(texto, TAMANHO).map(escaparAss).join(QUEBRA_ASS)
    const fala = { de: 0, ate: TEXTO_SEG, texto: `{\\fad(${FADE_MS},${FADE_MS})\\fs${TAMANHO}}${linhas}` }
    await writeFile(path.join(pasta, roteiro), roteiroDeCartao('Transicao Gancho', TAMANHO, [fala]))
  }
  const grafo = `[0:v]${texto ? `ass=${roteiro}` : 'null'}[pronto]`
  await desenharNoPreto({ quadros, grafo, saida: videoPath, pasta })
  const audioPath = som && (await suavizar(som, path.join(pasta, `transicao${ordem}_audio.wav`)))
  return { videoPath, audioPath, duracaoSeg: quadros / FPS }
}
