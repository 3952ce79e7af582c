import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { lerPastaDoRegistro } from './host/pastas'
import { obterPastaProjetosConfigurada, pastaProjetosEfetiva, salvarPastaProjetos } from './preferencias-store'

test('the chosen projects folder holds while it exists; else it is the one among the documents', async () => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-preferencias-'))
  vi.stubEnv('XDG_CONFIG_HOME', pasta)
  await writeFile(path.join(pasta, 'user-dirs.dirs'), 'XDG_DOCUMENTS_DIR="/casa/Documentos"\n')
  const padrao = '/casa/Documentos/Lumora/Projetos'
  await writeFile(path.join(pasta, 'preferencias.json'), '{"pastaProjetos":')
  expect(await obterPastaProjetosConfigurada(pasta)).toBeNull()
  expect(await pastaProjetosEfetiva(pasta)).toBe(padrao)

  const escolhida = path.join(pasta, 'meus vídeos')
  await expect(salvarPastaProjetos(pasta, escolhida)).rejects.toThrow('não existe ou não é uma pasta.')
  await mkdir(escolhida)
  await salvarPastaProjetos(pasta, escolhida)
  expect(await pastaProjetosEfetiva(pasta)).toBe(escolhida)
  await rm(escolhida, { recursive: true })
  expect(await pastaProjetosEfetiva(pasta)).toBe(padrao)
  vi.unstubAllEnvs()
})

test('documents that Windows keeps elsewhere are found, accents included', () => {
  vi.stubEnv('USERPROFILE', 'C:\\Users\\José')
  const bytes = [...Buffer.from('%USERPROFILE%\\OneDrive\\Área\0', 'utf16le')].map((b) =>
    b.toString(16).padStart(2, '0'),
  )
  const hex = `${bytes.slice(0, 20)},\\\r\n  ${bytes.slice(20)}`
  const exportado = (valor: string) => `[HKEY]\r\n"My Music"="M"\r\n"Personal"=${valor}\r\n"Startup"="S"\r\n`
  expect(lerPastaDoRegistro(exportado(`hex(2):${hex}`))).toBe('C:\\Users\\José\\OneDrive\\Área')
  expect(lerPastaDoRegistro(exportado('"D:\\\\Documentos"'))).toBe('D:\\Documentos')
  vi.unstubAllEnvs()
})
