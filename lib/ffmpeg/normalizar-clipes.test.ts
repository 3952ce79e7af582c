import { readFile, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { clipeDanificado, contarFramesVideo, probarClipeAnimacao } from './clipe'
import { executarFfmpeg } from './executar'
import { argsClipe } from './filtros'
import { normalizeClipToExactFrames } from './normalizar-clipes'

test('a clip gets exactly the asked frames, and one that was cut off or damaged is no clip', async () => {
  const em = (nome: string) => path.join(tmpdir(), nome)
  const clipe = em('clipe.mp4')
  const fonte = ['-f', 'lavfi', '-i', 'testsrc2=s=1280x720:r=30', '-frames:v', '20']
  await executarFfmpeg(['-y', ...fonte, ...argsClipe(20), clipe])

  for (const [quadros, method] of [
    [17, 'trim'],
    [20, 'unchanged'],
    [23, 'extend'],
  ] as const) {
    const resultado = await normalizeClipToExactFrames(clipe, quadros, em(`${quadros}.mp4`))
    expect(resultado).toMatchObject({ method, isValid: true, actualFramesBefore: 20, actualFramesAfter: quadros })
    expect(await contarFramesVideo(resultado.outPath)).toBe(quadros)
  }
  expect((await normalizeClipToExactFrames(clipe, 20)).outPath).toBe(clipe)

  await writeFile(em('cortado.mp4'), (await readFile(clipe)).subarray(0, -50_000))
  expect(await probarClipeAnimacao(em('cortado.mp4'))).toBeNull()

  // As a power cut leaves it: the whole length, but nothing in the last part.
  const bytes = await readFile(clipe)
  bytes.subarray(-50_000).fill(0)
  await writeFile(em('vazio.mp4'), bytes)
  expect(await probarClipeAnimacao(em('vazio.mp4'))).not.toBeNull()
  expect([await clipeDanificado(clipe), await clipeDanificado(em('vazio.mp4'))]).toEqual([false, true])
  expect(await probarClipeAnimacao(em('vazio.mp4'))).toBeNull()
}, 60_000)

test('a clip is as long as its picture, whatever its sound does', async () => {
  const clipe = path.join(tmpdir(), 'com-som.mp4')
  const fontes = ['-f', 'lavfi', '-i', 'testsrc2=s=1280x720:r=30:d=0.5', '-f', 'lavfi', '-i', 'sine=d=4']
  await executarFfmpeg(['-y', ...fontes, clipe])
  expect(await probarClipeAnimacao(clipe)).toMatchObject({ duracaoSeg: 0.5, quadros: 15, temAudio: true })
})
