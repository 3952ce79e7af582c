import { readFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { argsClipe } from '@/lib/ffmpeg/filtros'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { renderVisualMasterComTransicoes } from './visual-master'

const pasta = pastaProjeto('passagens')
const em = (arquivo: string) => path.join(pasta, arquivo)

async function filmar(arquivo: string, ...cores: [string, number][]) {
  const fontes = cores.map(([cor, quadros], i) => `color=${cor}:s=1280x720:r=30:d=${quadros / 30}[c${i}]`)
  const grafo = `${fontes.join(';')};${cores.map((_, i) => `[c${i}]`).join('')}concat=n=${cores.length},format=yuv420p`
  await executarFfmpeg(['-y', '-filter_complex', grafo, ...argsClipe(), em(arquivo)])
}

/** Which of red, green and blue each frame of a film holds. */
async function lerCores(filme: string) {
  const args = ['-vf', 'scale=1:1,format=rgb24', '-f', 'rawvideo', em('cores.raw')]
  await executarFfmpeg(['-y', '-i', em(filme), ...args])
  const cores = await readFile(em('cores.raw'))
  return Array.from({ length: cores.length / 3 }, (_, quadro) =>
    ['r', 'g', 'b'].filter((_, i) => (cores[3 * quadro + i] ?? 0) > 60).join(''),
  )
}

test('a film fades where its caller says, through what clips have beyond their shots, and is no longer for it', async () => {
  await criarPasta(pasta)
  await filmar('longo.mp4', ['red', 30], ['lime', 12])
  await filmar('azul.mp4', ['blue', 30])
  const shots = [
    { shotId: 'a', durationFrames: 30 },
    { shotId: 'b', durationFrames: 30 },
    { shotId: 'impacto', durationFrames: 30 },
    { shotId: 'curto', durationFrames: 5 },
  ]
  const clipes = new Map(shots.map(({ shotId }, i) => [shotId, em(i % 2 ? 'azul.mp4' : 'longo.mp4')]))
  await renderVisualMasterComTransicoes({ fps: 30, totalFrames: 95, shots }, clipes, em('filme.mp4'), (vistos) =>
    vistos.slice(1).map(({ shotId }) => ({ tipo: 'fade', frames: shotId === 'impacto' ? 0 : 12 })),
  )
  const cores = await lerCores('filme.mp4')
  expect(cores).toHaveLength(95)
  expect([29, 36, 59, 60, 89, 92].map((quadro) => cores[quadro])).toEqual(['r', 'gb', 'b', 'r', 'r', 'gb'])
})
