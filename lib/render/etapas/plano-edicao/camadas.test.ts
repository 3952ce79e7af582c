import { mkdtemp, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import sharp from 'sharp'
import { beforeAll, expect, test } from 'vitest'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { ARGS_PEDACO } from '@/lib/ffmpeg/filtros'
import { aplicarEventosMotorSemantico } from './motor-semantico'
import { aplicarTransicoesIdentidade } from './transicoes-identidade'

let pasta = ''
const em = (nome: string) => path.join(pasta, nome)

const VERMELHO = '#c81e1e'
const AZUL = '#1428b4'
const VERDE = '#20c040'
/** Half of the green over each of the others, and a grey light added to the red. */
const [VERDE_NO_VERMELHO, VERDE_NO_AZUL, VERMELHO_CLARO] = ['#746f2f', '#1a747a', '#e48f8f']
const CORES = [VERMELHO, AZUL, VERDE, VERDE_NO_VERMELHO, VERDE_NO_AZUL, VERMELHO_CLARO]

/** A source of one colour. */
const cor = (hex: string, tamanho = '1280x720', segundos = 0.6) =>
  `color=0x${hex.slice(1)}:s=${tamanho}:r=30:d=${segundos}`

const desenhar = (grafo: string, arquivo: string, ...args: string[]) =>
  executarFfmpeg(['-y', '-f', 'lavfi', '-i', grafo, ...args, em(arquivo)])

/** A film that is red for a second and then blue. */
beforeAll(async () => {
  pasta = await mkdtemp(path.join(tmpdir(), 'camadas-'))
  const emBt709 = 'format=gbrp,scale=out_color_matrix=bt709:out_range=tv,format=yuv420p'
  const duas = `${cor(VERMELHO, '1280x720', 1)}[a];${cor(AZUL, '1280x720', 1)}[b];[a][b]concat,${emBt709}`
  await desenhar(duas, 'filme.mp4', ...ARGS_PEDACO, '-g', '15')
})

/** Of each frame the colour at a place, whose sides count from 0 to 64 and to 36: runs of the same become one. */
async function lerCores(filme: string, x: number, y: number): Promise<[cor: string, ate: number][]> {
  const filtro = 'scale=64:36:flags=neighbor:in_color_matrix=bt709:in_range=tv,format=rgb24'
  const ponto = `${filtro},crop=1:1:${x}:${y}`
  const { stdout } = await executarFfmpeg(['-i', em(filme), '-vf', ponto, '-f', 'rawvideo', '-'])
  const trechos: [string, number][] = []
  for (let i = 0; i < stdout.length / 3; i++) {
    const vista = [...stdout.subarray(i * 3, i * 3 + 3)]
    const ultimo = trechos.at(-1)
    const longe = (hex: string) =>
      Math.max(...Buffer.from(hex.slice(1), 'hex').map((parte, k) => Math.abs(parte - (vista[k] ?? 0))))
    const conhecida = CORES.find((hex) => longe(hex) < 8)
    const hex = conhecida ?? `#${Buffer.from(vista).toString('hex')}`
    if (ultimo?.[0] === hex) ultimo[1] = i + 1
    else trechos.push([hex, i + 1])
  }
  return trechos
}

test('overlays are seen in their colours, at their place, from their first frame to their last', async () => {
  await sharp({ create: { width: 400, height: 200, channels: 4, background: VERDE } }).toFile(em('100%d.png'))
  await writeFile(em('quebrada.png'), 'no image')
  const vazada = `${cor(VERDE, '400x200', 0.3)},format=rgba,pad=500:200:100:0:color=black@0`
  await desenhar(vazada, 'seta.mov', '-c:v', 'qtrle')
  const evento = (atMs: number, arquivo: string, tecnica: string, duracaoSeg: number) => ({
    ...{ atMs, duracaoSeg, caminho: em(arquivo), tecnica },
    ...{ opacidade: tecnica === 'alfa' ? 1 : 0.5, padrao: '', categoria: '', motivo: '', confianca: 0 },
  })
  const { aplicados, falhas } = await aplicarEventosMotorSemantico(em('filme.mp4'), em('camadas.mp4'), [
    evento(1500, 'seta.mov', 'blend-suave', 0.4),
    evento(300, '100%d.png', 'blend-suave', 0.2),
    evento(700, 'seta.mov', 'alfa', 0.5),
    evento(100, 'seta.mov', 'chromakey', 0.1),
    evento(1250, 'quebrada.png', 'alfa', 0.1),
    evento(1800, 'seta.mov', 'alfa', 0.3),
  ])
  expect(aplicados.map(({ atMs }) => atMs)).toEqual([300, 700, 1500])
  expect(falhas.map(({ erro }) => erro)).toEqual([
    'Técnica desconhecida: chromakey',
    'Fora dos limites do vídeo (janela menor que o ponto do evento).',
    expect.stringMatching(/^O arquivo "quebrada.png" não pôde ser mostrado: FFmpeg falhou/),
  ])
  // Beside the small element, in it, and where it can be seen through.
  expect(await lerCores('camadas.mp4', 40, 30)).toEqual([
    ...[
      [VERMELHO, 9],
      [VERDE_NO_VERMELHO, 15],
      [VERMELHO, 30],
    ],
    // It is over sooner than its event.
    ...[
      [AZUL, 45],
      [VERDE_NO_AZUL, 54],
      [AZUL, 60],
    ],
  ])
  const noCanto = await lerCores('camadas.mp4', 8, 3)
  expect(noCanto.filter(([hex]) => hex === VERDE)).toEqual([[VERDE, 33]])
  expect(noCanto.filter(([, ate]) => ate > 15 && ate < 45).map(([, ate]) => ate)).toEqual([
    22, 23, 24, 25, 33, 34, 35, 36,
  ])
  expect((await lerCores('camadas.mp4', 2, 3)).slice(2)).toEqual([
    [VERMELHO, 30],
    [AZUL, 60],
  ])
})

test('transitions add their light, or wipe what was seen last away, and leave all else alone', async () => {
  await desenhar(
    `${cor('#000000', '960x720')},drawbox=h=360:color=0x808080:t=fill:enable='between(n,5,9)'`,
    'flash.mp4',
  )
  const pano = (de: string, para: string) => `${cor(de)}[a];${cor(para)}[b];[a][b]overlay=x='-1280+n*80'`
  await desenhar(pano('#000000', '#ffffff'), 'clareia.mp4')
  await desenhar(pano('#ffffff', '#000000'), 'escurece.mp4')
  const evento = (atMs: number, arquivo: string, tecnica: string) => ({
    ...{ atMs, duracaoSeg: 0.6, caminho: em(arquivo), tecnica },
    ...{ categoria: 'revelacao' as const, motivo: '', reposicionadoMs: null },
  })
  for (const arquivo of ['clareia.mp4', 'escurece.mp4']) {
    const eventos = [evento(200, 'flash.mp4', 'flash-tela-preta'), evento(1000, arquivo, 'matte-luma')]
    const { falhas } = await aplicarTransicoesIdentidade(em('filme.mp4'), em('transicoes.mp4'), eventos)
    expect(falhas).toEqual([])
    // The left side is uncovered first.
    expect(await lerCores('transicoes.mp4', 32, 3)).toEqual([
      [VERMELHO, 11],
      [VERMELHO_CLARO, 16],
      [VERMELHO, 38],
      [AZUL, 60],
    ])
    expect(await lerCores('transicoes.mp4', 62, 30)).toEqual([
      [VERMELHO, 45],
      [AZUL, 60],
    ])
  }
})
