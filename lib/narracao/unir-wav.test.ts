import { mkdir, readdir, readFile, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { unirBlocosWav } from './unir-wav'

const pasta = path.join(tmpdir(), "d'água")
await mkdir(pasta)

/** A tone in the format of the blocks, or in another one. */
async function tom(nome: string, frequencia: number, formato = ['-ar', '48000']) {
  const arquivo = path.join(pasta, nome)
  await executarFfmpeg(['-f', 'lavfi', '-i', `sine=${frequencia}`, '-t', '0.5', '-ac', '1', ...formato, arquivo])
  return arquivo
}

/** The samples alone. */
const amostras = async (arquivo: string) => (await executarFfmpeg(['-i', arquivo, '-f', 's16le', '-'])).stdout

test('joined blocks hold every sample of each, with exactly 0.35 s of silence between them', async () => {
  const blocos = [await tom('a.wav', 300), await tom('b.wav', 500), await tom('c.wav', 700)]
  const destino = path.join(pasta, 'junto.wav')
  await unirBlocosWav(blocos, destino, pasta)
  const [a, b, c] = await Promise.all(blocos.map(amostras))
  const silencio = Buffer.alloc(0.35 * 48_000 * 2)
  expect((await amostras(destino)).equals(Buffer.concat([a, silencio, b, silencio, c] as Buffer[]))).toBe(true)
  expect((await readdir(pasta)).sort()).toEqual(['a.wav', 'b.wav', 'c.wav', 'junto.wav'])
})

test('a single block is copied, a missing or foreign one refused', async () => {
  const destino = path.join(pasta, 'um.wav')
  const um = path.join(pasta, 'um-bloco')
  await writeFile(um, 'som')
  await unirBlocosWav([um], destino, pasta)
  expect(await readFile(destino, 'utf8')).toBe('som')
  await expect(unirBlocosWav([um, undefined], destino, pasta)).rejects.toThrow('Bloco de áudio ausente')
  const outro = await tom('outro.wav', 300, ['-ar', '44100'])
  await expect(unirBlocosWav([outro, outro], destino, pasta)).rejects.toThrow(
    'Formato de áudio inesperado em outro.wav: codec_name=pcm_s16le sample_rate=44100 channels=1',
  )
})
