import { mkdtemp, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import { descartar, trocarArquivo } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { registroGlobal } from '@/lib/base/processo-global'
import { contarFramesVideo, lerQuadrosChave, probarClipeAnimacao } from './clipe'
import { caminhoFfmpeg, executarFfmpeg, limiteDoFilmeMs } from './executar'
import { ARGS_PEDACO, argsClipe, linhaConcat, manterCores } from './filtros'
import { comVaga } from './vaga'

/** Frames `de` up to `ate` (not included) of a clip. Beyond its end the last picture stays; without a clip all is black. */
interface Trecho {
  clipe: string | null
  de: number
  ate: number
}

/** A crossfade into a stretch, from what is still seen of the shot before. */
interface Passagem {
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

/** What FFmpeg reads of a stretch, and the filters that bring it to the film's format and cut it out, exact to the frame. */
async function recortar({ clipe, de, ate }: Trecho): Promise<{ entrada: string[]; filtros: string }> {
  const sondagem = clipe ? await probarClipeAnimacao(clipe) : null
  // A clip of our own rate is read from the first frame that counts, or from its last one, which then stays.
  const pulo = sondagem?.fps === FPS ? Math.max(0, Math.min(de, sondagem.quadros - 1)) : 0
  const inicio = pulo ? ['-ss', ((pulo - 0.5) / FPS).toFixed(6)] : []
  const encher = ['force_original_aspect_ratio=increase', ...(sondagem ? [manterCores(sondagem)] : [])].join(':')
  return {
    entrada: clipe ? ['-threads', '1', ...inicio, '-i', clipe] : PRETO,
    filtros: [
      `scale=${LARGURA}:${ALTURA}:${encher},crop=${LARGURA}:${ALTURA},setsar=1,format=yuv420p`,
      `setpts=PTS-STARTPTS,settb=1/${FPS},fps=${FPS},tpad=stop=${ate - pulo}:stop_mode=clone`,
      `trim=start_frame=${de - pulo}:end_frame=${ate - pulo},setpts=N`,
    ].join(),
  }
}

/** Makes a piece of its own of a stretch, for what cannot be copied from a clip. */
export async function codificarTrecho(trecho: Trecho, saida: string, passagem?: Passagem): Promise<Pedaco> {
  const quadros = trecho.ate - trecho.de
  const trechos = passagem ? [passagem.anterior, trecho] : [trecho]
  // A crossfade wants to see one frame more than it is long.
  const folga = passagem ? 1 : 0
  const recortes = await Promise.all(trechos.map(({ ate, ...resto }) => recortar({ ...resto, ate: ate + folga })))
  const grafo = recortes.map(({ filtros }, i) => `[${i}:v]${filtros}[t${i}]`)
  if (passagem) grafo.push(`[t0][t1]xfade=transition=${passagem.tipo}:duration=${quadros / FPS}:offset=0,setpts=N[v]`)
  const codificar = passagem || trecho.de ? ARGS_PEDACO : argsClipe(quadros)
  const args = [
    ...['-y', ...recortes.flatMap(({ entrada }) => entrada), '-filter_complex_threads', '1'],
    ...['-filter_complex', grafo.join(';'), '-map', passagem ? '[v]' : '[t0]', '-frames:v', `${quadros}`],
    ...[...codificar, '-threads', '1', saida],
  ]
  await comVaga(() => executarFfmpeg(args, { limiteMs: limiteDoFilmeMs(quadros / FPS) }))
  return { arquivo: saida, de: 0, ate: quadros }
}

async function lerNossoCabecalho(): Promise<string> {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-cabecalho-'))
  try {
    const { arquivo } = await codificarTrecho({ clipe: null, de: 0, ate: 1 }, path.join(pasta, 'preto.mp4'))
    return (await probarClipeAnimacao(arquivo))?.cabecalho ?? ''
  } finally {
    await descartar(pasta)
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

/** Whether stretches of a file can be copied beside pieces that are encoded here. */
export async function podeSerCopiado(arquivo: string): Promise<boolean> {
  const sondagem = await probarClipeAnimacao(arquivo)
  return sondagem !== null && sondagem.cabecalho === (await nossoCabecalho())
}

/** The first frame from `de` on at which a stretch can be copied from its clip, and the one where the clip ends. */
async function acharCopiavel({ clipe, de, ate }: Trecho): Promise<[number, number]> {
  const sondagem = clipe ? await probarClipeAnimacao(clipe) : null
  const fim = Math.min(ate, sondagem?.quadros ?? 0)
  if (!clipe || !sondagem || de >= fim || !(await podeSerCopiado(clipe))) return [ate, ate]
  if (sondagem.quadrosChave.includes(de)) return [de, fim]
  const chave = (await lerQuadrosChave(clipe)).find((quadro) => quadro >= de) ?? fim
  return chave < fim ? [chave, fim] : [ate, ate]
}

/** A stretch as pieces of a film: copied where its clip allows it, the rest encoded into files that begin with `saida`. */
export async function prepararTrecho(trecho: Trecho, saida: string): Promise<Pedaco[]> {
  const { clipe, de, ate } = trecho
  const [chave, fim] = await acharCopiavel(trecho)
  const pedacos: Pedaco[] = []
  if (de < chave) pedacos.push(await codificarTrecho({ clipe, de, ate: chave }, `${saida}-inicio.mp4`))
  if (clipe && chave < fim) pedacos.push({ arquivo: clipe, de: chave, ate: fim })
  if (fim < ate) pedacos.push(await codificarTrecho({ clipe, de: fim, ate }, `${saida}-resto.mp4`))
  return pedacos
}

const quadrosDe = (pedacos: Pedaco[]) => pedacos.reduce((soma, { de, ate }) => soma + ate - de, 0)

/** The pieces one after the other as FFmpeg's concat reader wants them. */
function listar(pedacos: Pedaco[]): string {
  const instante = (quadro: number) => Math.round((quadro * 1e6) / FPS)
  const segundos = (microssegundos: number) => (microssegundos / 1e6).toFixed(6)
  let relogio = 0
  return pedacos
    .flatMap(({ arquivo, de, ate }) => {
      const inicio = instante(relogio)
      relogio += ate - de
      return [
        linhaConcat(path.resolve(arquivo)),
        // Rounded up, since the reader goes to the last key frame that is not later.
        ...(de ? [`inpoint ${segundos(Math.ceil((de * 1e6) / FPS))}`] : []),
        // Between two frames, so that rounding never adds or drops one.
        `outpoint ${segundos(instante(ate - 0.5))}`,
        // Taken from the film's clock: rounding does not add up.
        `duration ${segundos(instante(relogio) - inicio)}`,
      ]
    })
    .join('\n')
}

/** Runs FFmpeg on the joined pieces, which are copied; `saida` says where they go. */
async function copiar(pedacos: Pedaco[], saida: string[]): Promise<void> {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-lista-'))
  try {
    const lista = path.join(pasta, 'lista.txt')
    await writeFile(lista, listar(pedacos))
    const args = ['-y', '-f', 'concat', '-safe', '0', '-i', lista, '-map', '0:v', '-c', 'copy', ...saida]
    await executarFfmpeg(args, { limiteMs: limiteDoFilmeMs(quadrosDe(pedacos) / FPS) })
  } finally {
    await descartar(pasta)
  }
}

/** Joins pieces without encoding them. The result takes its name only when it has exactly their frames. */
export const juntarPedacos = (pedacos: Pedaco[], saida: string): Promise<void> =>
  trocarArquivo(saida, async (temporario) => {
    // A sound beside the picture begins a little earlier, and would move the picture's clock.
    await copiar(pedacos, ['-copyts', '-video_track_timescale', '15360', '-movflags', '+faststart', temporario])
    const [feitos, esperados] = [await contarFramesVideo(temporario), quadrosDe(pedacos)]
    if (feitos !== esperados) throw new Error(`A junção dos clipes saiu com ${feitos} quadros em vez de ${esperados}.`)
  })

/** The pieces without their first frames, or null where the rest does not begin with a key frame and cannot be copied. */
export async function semInicio([primeiro, ...resto]: Pedaco[], quadros: number): Promise<Pedaco[] | null> {
  if (!primeiro) return null
  const de = primeiro.de + quadros
  const chaves = (await probarClipeAnimacao(primeiro.arquivo))?.quadrosChave
  return de < primeiro.ate && chaves?.includes(de) ? [{ ...primeiro, de }, ...resto] : null
}

/** What one command can hold on every system. */
const ARQUIVOS_POR_VEZ = 1000

/** Writes each of these groups of pieces into the file of its number, "<prefixo>001.mp4" and on, many in one go. */
export async function separarPedacos(grupos: Pedaco[][], pasta: string, prefixo: string): Promise<void> {
  await criarPasta(pasta)
  for (let inicio = 0; inicio < grupos.length; inicio += ARQUIVOS_POR_VEZ) {
    const lote = grupos.slice(inicio, inicio + ARQUIVOS_POR_VEZ)
    let quadro = 0
    const fins = lote.map((grupo) => {
      quadro += quadrosDe(grupo)
      return quadro
    })
    await copiar(lote.flat(), [
      ...['-f', 'segment', '-segment_frames', fins.join(), '-segment_start_number', `${inicio + 1}`],
      ...['-reset_timestamps', '1', '-segment_format', 'mp4'],
      ...['-segment_format_options', 'movflags=+faststart:video_track_timescale=15360'],
      path.join(pasta.replaceAll('%', '%%'), `${prefixo}%03d.mp4`),
    ])
  }
}
