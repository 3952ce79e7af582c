import { tmpdir } from 'node:os'
import path from 'node:path'
import { beforeAll, expect, test } from 'vitest'
import { probarClipeAnimacao } from './clipe'
import { executarFfmpeg } from './executar'
import { argsClipe } from './filtros'
import { codificarTrecho, juntarPedacos, type Pedaco, prepararTrecho, separarPedacos } from './pedacos'

let nosso = ''
/** How light each frame of a clip is; every one is lighter than the one before. */
let luz: number[] = []

const em = (nome: string) => path.join(tmpdir(), nome)

async function clipe(nome: string, quadros: number, args: string[], formato = 's=1280x720:r=30') {
  const fonte = `color=white:${formato},format=yuv420p,fade=in:0:50`
  await executarFfmpeg(['-y', '-f', 'lavfi', '-i', fonte, '-frames:v', `${quadros}`, ...args, em(nome)])
  return em(nome)
}

async function lerLuz(arquivo: string): Promise<number[]> {
  const filtro = 'crop=2:2:iw/2:ih/2,format=gray,crop=1:1'
  const { stdout } = await executarFfmpeg(['-i', arquivo, '-vf', filtro, '-f', 'rawvideo', '-'])
  return [...stdout]
}

async function conferir(arquivo: string, esperada: number[]) {
  const achada = await lerLuz(arquivo)
  expect(achada).toHaveLength(esperada.length)
  const erradas = esperada.flatMap((valor, i) => (Math.abs((achada[i] ?? -9) - valor) > 2 ? [{ i, valor }] : []))
  expect(erradas).toEqual([])
}

beforeAll(async () => {
  nosso = await clipe('nosso.mp4', 40, argsClipe(40))
  luz = await lerLuz(nosso)
})

test('clips of whatever length and format give exactly the asked frames, and the last picture stays', async () => {
  const x264 = ['-c:v', 'libx264', '-pix_fmt', 'yuv420p']
  const trechos = [
    { clipe: nosso, de: 0, ate: 17 },
    { clipe: nosso, de: 12, ate: 44 },
    { clipe: null, de: 0, ate: 3 },
    { clipe: await clipe('outro.mp4', 40, x264), de: 0, ate: 13 },
    { clipe: await clipe('lento.mov', 20, x264, 's=640x480:r=15'), de: 0, ate: 42 },
  ]
  const pedacos: Pedaco[] = []
  for (const [i, trecho] of trechos.entries()) pedacos.push(...(await prepararTrecho(trecho, em(`t${i}`))))
  expect(pedacos.filter(({ arquivo }) => arquivo === nosso)).toHaveLength(2)
  await juntarPedacos(pedacos, em('filme.mp4'))
  expect((await probarClipeAnimacao(em('filme.mp4')))?.fps).toBe(30)

  const parado = Array(4).fill(luz[39])
  const lento = Array.from({ length: 42 }, (_, i) => luz[Math.min(19, Math.floor(i / 2))] ?? 0)
  await conferir(em('filme.mp4'), [
    ...[...luz.slice(0, 17), ...luz.slice(12), ...parado],
    ...[0, 0, 0, ...luz.slice(0, 13), ...lento],
  ])
})

test('a crossfade begins with the shot before, still in motion, and leads into the next', async () => {
  const passagem = { tipo: 'fade', anterior: { clipe: nosso, de: 30, ate: 42 } }
  const { arquivo } = await codificarTrecho({ clipe: null, de: 0, ate: 12 }, em('passagem.mp4'), passagem)
  const deCadaQuadro = (_: unknown, i: number) => (luz[Math.min(30 + i, 39)] ?? 0) * (1 - i / 12)
  await conferir(arquivo, Array.from({ length: 12 }, deCadaQuadro))
})

test('each group of pieces becomes a file of its own', async () => {
  const inteiro = { arquivo: nosso, de: 0, ate: 40 }
  await separarPedacos([[inteiro], [inteiro, inteiro]], em('cenas'), 'cena_')
  await conferir(em('cenas/cena_001.mp4'), luz)
  await conferir(em('cenas/cena_002.mp4'), [...luz, ...luz])
})
