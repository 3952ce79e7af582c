import { chmod, mkdir, mkdtemp, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { limparCacheFfmpeg, localizarFfmpeg, salvarFfmpegManual } from './localizar'

let pasta = ''
beforeEach(async () => {
  pasta = await mkdtemp(path.join(tmpdir(), 'lumora-ffmpeg-'))
  vi.stubEnv('LUMORA_APP_DATA_DIR', path.join(pasta, 'dados'))
  vi.stubEnv('LUMORA_RESOURCES_DIR', '')
  vi.stubEnv('FFMPEG_PATH', '')
  vi.stubEnv('FFPROBE_PATH', '')
  limparCacheFfmpeg()
})
afterEach(() => vi.unstubAllEnvs())

async function programa(...partes: string[]) {
  const arquivo = path.join(pasta, ...partes)
  await mkdir(path.dirname(arquivo), { recursive: true })
  await writeFile(arquivo, `#!/bin/sh\necho "${partes.at(-1)} version 7"\n`)
  await chmod(arquivo, 0o755)
  return arquivo
}

test('of two installations on the search path, the complete one wins', async () => {
  const sozinho = await programa('a', 'ffmpeg')
  const completo = await programa('b', 'ffmpeg')
  await programa('b', 'ffprobe')
  vi.stubEnv('PATH', `${path.dirname(sozinho)}:${path.dirname(completo)}:${process.env.PATH}`)
  expect(await localizarFfmpeg()).toEqual({
    ok: true,
    fonte: 'path-sistema',
    ffmpeg: { caminho: completo, versao: 'ffmpeg version 7' },
    ffprobe: { caminho: path.join(pasta, 'b', 'ffprobe'), versao: 'ffprobe version 7' },
    candidatosRejeitados: [
      { caminho: path.join(pasta, 'a', 'ffprobe'), motivo: 'arquivo não existe' },
      { caminho: sozinho, motivo: expect.stringContaining('par rejeitado') },
    ],
  })
})

test('a choice of the user goes before the environment and survives a restart; a bad one changes nothing', async () => {
  const escolhido = await programa('meu', 'my-FFmpeg-6')
  await programa('meu', 'my-ffprobe-6')
  await salvarFfmpegManual(escolhido)
  expect(process.env.FFMPEG_PATH).toBe(escolhido)
  await expect(salvarFfmpegManual(path.join(pasta, 'nada'))).rejects.toThrow('O caminho selecionado não existe.')
  await expect(salvarFfmpegManual(await programa('x', 'ffmpeg.cmd'))).rejects.toThrow('arquivo .bat/.cmd')
  limparCacheFfmpeg()
  expect(await localizarFfmpeg()).toMatchObject({ fonte: 'configurado-usuario', ffmpeg: { caminho: escolhido } })
})
