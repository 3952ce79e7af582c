import { execFileSync } from 'node:child_process'
import { mkdtemp, readdir } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { receberMultipart } from './multipart'

test.skipIf(process.getuid?.() !== 0)('a disk that fills up ends the upload and keeps none of it', async () => {
  const disco = await mkdtemp(path.join(tmpdir(), 'lumora-disco-'))
  execFileSync('mount', ['-t', 'tmpfs', '-o', 'size=300k', 'tmpfs', disco])
  try {
    const corpo = new FormData()
    corpo.set('arquivo', new Blob([new Uint8Array(3e6)]), 'logo.png')
    const pedido = new Request('http://127.0.0.1/', { method: 'POST', body: corpo })
    await expect(receberMultipart(pedido, disco)).rejects.toMatchObject({ code: 'ENOSPC' })
    expect(await readdir(disco)).toEqual([])
  } finally {
    execFileSync('umount', ['--lazy', disco])
  }
})
