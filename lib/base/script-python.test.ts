import { chmod, mkdtemp, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { executarScript } from './script-python'

const ouvir = () => executarScript('qv_align.py', 'alinhador/index.mjs', ['--audio', 'nada.wav'])
const respostaPropria = '{"erro":"O texto da narração não foi informado."}'

test('our own program takes over from a missing or failing python, never from the one that the user has named', async () => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-python-'))
  vi.stubEnv('PYTHON_PATH', '')
  vi.stubEnv('PATH', pasta)
  expect((await ouvir()).stdout.toString()).toBe(respostaPropria)

  const python = path.join(pasta, 'python')
  await writeFile(python, '#!/bin/sh\necho "$1"; exit 9009')
  await chmod(python, 0o755)
  expect((await ouvir()).stdout.toString()).toBe(respostaPropria)

  vi.stubEnv('PYTHON_PATH', python)
  expect(await ouvir()).toMatchObject({ ok: false, codigo: 9009 & 255 })
})
