import { execFile } from 'node:child_process'
import { existsSync } from 'node:fs'
import { mkdtemp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { promisify } from 'node:util'
import { expect, test, vi } from 'vitest'
import { instanciaUnica } from './instancia'

test('of many starts at once over the remains of a killed one, a single one goes on and hears of the next', async () => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-instancia-'))
  const soquete = path.join(pasta, 'instancia.sock')
  const morrer = `require('node:net').createServer().listen(${JSON.stringify(soquete)}, () => process.kill(process.pid, 'SIGKILL'))`
  await promisify(execFile)(process.execPath, ['-e', morrer]).catch(() => {})
  expect(existsSync(soquete)).toBe(true)

  const aoChamar = vi.fn()
  const travas = await Promise.all(Array.from({ length: 5 }, () => instanciaUnica(pasta, aoChamar)))
  const [trava, ...outras] = travas.filter(Boolean)
  expect(outras).toEqual([])
  aoChamar.mockClear()
  expect(await instanciaUnica(pasta, () => {})).toBeNull()
  expect(aoChamar).toHaveBeenCalledOnce()
  await trava?.soltar()
  expect(await instanciaUnica(pasta, () => {})).not.toBeNull()
})
