import { readFile, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { exportarSRTSeparado, lerArquivoSrt, queimarLegendasSRT } from './queimar-legendas'

const em = (nome: string) => path.join(tmpdir(), nome)
const FALA = '1\n00:00:00,000 --> 00:00:01,000\nÀ noite, a pressão esmagaria "um submarino"\n'

test.each([
  ['utf8', ''],
  ['latin1', ''],
  ['utf16le', '\uFEFF'],
] as const)('the accents of a file in %s are read', async (codificacao, marca) => {
  await writeFile(em('falas.srt'), marca + FALA, codificacao)
  expect(await lerArquivoSrt(em('falas.srt'))).toBe(FALA)
})

test('subtitles beside a film are as late as its narration, and nonsense does not take their place', async () => {
  await writeFile(em('falas.srt'), FALA)
  const exportadas = await exportarSRTSeparado(em('falas.srt'), em('export'), 1500)
  expect(await readFile(exportadas, 'utf8')).toContain('00:00:01,500 --> 00:00:02,500')
  await writeFile(em('falas.srt'), 'lorem ipsum')
  await expect(exportarSRTSeparado(em('falas.srt'), em('export'))).rejects.toThrow('nenhuma legenda válida')
  expect(await readFile(exportadas, 'utf8')).toContain('00:00:01,500')
})

test('on a white picture the outlines of white letters are as thick as the letters are large', async () => {
  await writeFile(em('falas.srt'), FALA)
  const medirContornos = async (tamanho: string) => {
    const [branco, saida] = [em(`${tamanho}.mp4`), em(`${tamanho} d'água.mp4`)]
    const fonte = ['-f', 'lavfi', '-i', `color=white:s=${tamanho}:r=2:d=1`]
    await executarFfmpeg(['-y', ...fonte, '-pix_fmt', 'yuv420p', branco])
    await queimarLegendasSRT({ videoPath: branco, srtPath: em('falas.srt'), saida, estilo: 'minimalista' })
    const quadro = ['-frames:v', '1', '-vf', 'format=gray', '-f', 'rawvideo', '-']
    const { stdout } = await executarFfmpeg(['-i', saida, ...quadro])
    return stdout.filter((claridade) => claridade < 128).length / stdout.length
  }
  const normal = await medirContornos('1280x720')
  expect(normal).toBeGreaterThan(0.002)
  expect((await medirContornos('2560x1440')) / normal).toBeGreaterThan(0.9)
})
