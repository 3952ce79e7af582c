import { mkdir, mkdtemp, symlink, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { listarPasta } from './pastas'

/** As Windows lists a folder that OneDrive keeps. */
vi.mock('node:fs/promises', async (original) => {
  const fs = await original<typeof import('node:fs/promises')>()
  const comoLink = (name: string) => ({
    name,
    isSymbolicLink: () => true,
    isDirectory: () => false,
    isFile: () => false,
  })
  return { ...fs, readdir: async (pasta: string) => (await fs.readdir(pasta)).map(comoLink) }
})

test('folders and files that OneDrive keeps are what they are, and a link is a link', async () => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-nuvem-'))
  await mkdir(path.join(pasta, 'projeto'))
  await writeFile(path.join(pasta, 'musica.mp3'), '')
  await symlink(path.join(pasta, 'projeto'), path.join(pasta, 'atalho'))
  const tipos = Object.fromEntries((await listarPasta(pasta)).map(({ nome, tipo }) => [nome, tipo]))
  expect(tipos).toEqual({ projeto: 'pasta', 'musica.mp3': 'arquivo', atalho: 'outro' })
})
