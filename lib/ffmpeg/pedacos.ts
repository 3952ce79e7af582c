import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import { trocarArquivo } from '@/lib/base/pastas'
import { registroGlobal } from '@/lib/base/processo-global'
import { contarFramesVideo, probarClipeAnimacao } from './clipe'
import { caminhoFfmpeg, executarFfmpeg, limiteDoFilmeMs } from './executar'
import { ARGS_PEDACO, linhaConcat, manterCores } from './filtros'
import { comVaga } from './vaga'

/** Frames `de` up to `ate` (not included) of a clip. Beyond its end the last picture stays; without a clip all is black. */
export interface Trecho {
  clipe: string | null
  de: number
  ate: number
}

/** A crossfade into a stretch, from what is still seen of the shot before. */
export interface Passagem {
  tipo: string
  anterior: Trecho
}

/** A stretch of a file that a film takes over as it is. */
export interface Pedaco {
  arquivo: string
  de: number
  ate: number
}

const PRETO = ['-f', 'lavfi', '-i', `color=black:s=${LARGURA}x${ALTURA}:r=${FPS}`]

/** The filters that bring whatever clip to the film's format and cut the stretch out of it, exact to the frame. */
async function recortar({ clipe, de, ate }: Trecho): Promise<string> {
  const sondagem = clipe ? await probarClipeAnimacao(clipe) : null
  const encher = ['force_original_aspect_ratio=increase', ...(sondagem ? [manterCores(sondagem)] : [])].join(':')
  return [
    `scale=${LARGURA}:${ALTURA}:${encher},crop=${LARGURA}:${ALTURA},setsar=1,format=yuv420p`,
    `setpts=PTS-STARTPTS,settb=1/${FPS},fps=${FPS},tpad=stop=${ate}:stop_mode=clone`,
    `trim=start_frame=${de}:end_frame=${ate},setpts=N`,
  ].join()
}

/** Makes a piece of its own of a stretch, for what cannot be copied from a clip. */
export async function codificarTrecho(trecho: Trecho, saida: string, passagem?: Passagem): Promise<Pedaco> {
  const quadros = trecho.ate - trecho.de
  const trechos = passagem ? [passagem.anterior, trecho] : [trecho]
  // A crossfade wants to see one frame more than it is long.
  const folga = passagem ? 1 : 0
  const filtros = await Promise.all(trechos.map(({ ate, ...resto }) => recortar({ ...resto, ate: ate + folga })))
  const grafo = filtros.map((filtro, i) => `[${i}:v]${filtro}[t${i}]`)
  if (passagem) grafo.push(`[t0][t1]xfade=transition=${passagem.tipo}:duration=${quadros / FPS}:offset=0,setpts=N[v]`)
  const entradas = trechos.flatMap(({ clipe }) => (clipe ? ['-threads', '1', '-i', clipe] : PRETO))
  await comVaga(() =>
    executarFfmpeg([
      ...['-y', ...entradas, '-filter_complex_threads', '1', '-filter_complex', grafo.join(';')],
      ...['-map', passagem ? '[v]' : '[t0]', '-frames:v', `${quadros}`, ...ARGS_PEDACO, '-threads', '1', saida],
    ]),
  )
  return { arquivo: saida, de: 0, ate: quadros }
}

async function lerNossoCabecalho(): Promise<string> {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-cabecalho-'))
  try {
    const { arquivo } = await codificarTrecho({ clipe: null, de: 0, ate: 1 }, path.join(pasta, 'preto.mp4'))
    return (await probarClipeAnimacao(arquivo))?.cabecalho ?? ''
  } finally {
    await rm(pasta, { recursive: true, force: true })
  }
}

/** The header that this computer's FFmpeg writes; only clips with the same one can be joined to its pieces. */
function nossoCabecalho(): Promise<string> {
  const conhecidos = registroGlobal('__lumoraCabecalhos', () => new Map<string, Promise<string>>())
  const ffmpeg = caminhoFfmpeg()
  const conhecido = conhecidos.get(ffmpeg) ?? lerNossoCabecalho()
  conhecidos.set(ffmpeg, conhecido)
  conhecido.catch(() => conhecidos.delete(ffmpeg))
  return conhecido
}

/** How many frames of a stretch can be copied from its clip, counted from the stretch's beginning. */
async function copiaveis({ clipe, de, ate }: Trecho): Promise<number> {
  const sondagem = clipe ? await probarClipeAnimacao(clipe) : null
  if (!sondagem?.quadrosChave.includes(de) || sondagem.cabecalho !== (await nossoCabecalho())) return 0
  return Math.max(0, Math.min(ate, sondagem.quadros) - de)
}

/** A stretch as pieces of a film: copied where its clip allows it, the rest encoded into files that begin with `saida`. */
export async function prepararTrecho(trecho: Trecho, saida: string): Promise<Pedaco[]> {
  const meio = trecho.de + (await copiaveis(trecho))
  const pedacos: Pedaco[] = []
  if (trecho.clipe && meio > trecho.de) pedacos.push({ arquivo: trecho.clipe, de: trecho.de, ate: meio })
  if (meio < trecho.ate) pedacos.push(await codificarTrecho({ ...trecho, de: meio }, `${saida}-resto.mp4`))
  return pedacos
}

/** Half a frame early, so that rounding never takes a frame in or leaves one out. */
const instante = (quadro: number) => ((quadro - 0.5) / FPS).toFixed(6)

/** Joins pieces without encoding them. The result takes its name only when it has exactly their frames. */
export async function juntarPedacos(pedacos: Pedaco[], saida: string): Promise<void> {
  const lista = pedacos.flatMap(({ arquivo, de, ate }) => [
    linhaConcat(path.resolve(arquivo)),
    // A seek goes back to the key frame before it.
    ...(de ? [`inpoint ${instante(de + 1)}`] : []),
    `outpoint ${instante(ate)}`,
  ])
  const total = pedacos.reduce((soma, { de, ate }) => soma + ate - de, 0)
  const limiteMs = limiteDoFilmeMs(total / FPS)
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-lista-'))
  try {
    const arquivoLista = path.join(pasta, 'lista.txt')
    await writeFile(arquivoLista, lista.join('\n'))
    await trocarArquivo(saida, async (temporario) => {
      const args = [
        ...['-y', '-f', 'concat', '-safe', '0', '-i', arquivoLista, '-map', '0:v', '-c', 'copy'],
        ...['-bsf:v', `setts=ts=round(N/(${FPS}*TB))`, '-video_track_timescale', '15360'],
        ...['-movflags', '+faststart', temporario],
      ]
      await executarFfmpeg(args, { limiteMs })
      const quadros = await contarFramesVideo(temporario)
      if (quadros !== total) throw new Error(`A junção dos clipes saiu com ${quadros} quadros em vez de ${total}.`)
    })
  } finally {
    await rm(pasta, { recursive: true, force: true })
  }
}
