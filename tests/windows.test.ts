import { readdirSync, readFileSync } from 'node:fs'
import path from 'node:path'
import { expect, test } from 'vitest'

/** All code below a folder, tests left out. */
const codigoDe = (pasta: string) =>
  readdirSync(pasta, { recursive: true, encoding: 'utf8' })
    .filter((arquivo) => /(?<!\.test)\.(ts|js)$/.test(arquivo))
    .map((arquivo) => ({ arquivo, texto: readFileSync(path.join(pasta, arquivo), 'utf8') }))

test('the server built here still knows its way on Windows', () => {
  const construido = codigoDe(`${process.env.LUMORA_DIST_DIR}/server`).map(({ texto }) => texto)
  const doWindows = ['taskkill', 'explorer.exe', 'powershell.exe', 'chocolatey']
  expect(doWindows.filter((nome) => !construido.some((texto) => texto.includes(nome)))).toEqual([])
  // The next question that the build would answer for itself.
  const perguntam = codigoDe('lib').filter(({ texto }) => texto.includes('process.platform'))
  expect(perguntam.map(({ arquivo }) => arquivo)).toEqual([])
})

test('no film is lost to a virus scanner that still looks at what was cleared away', () => {
  const semPaciencia = codigoDe('lib').filter(({ texto }) => texto.includes('{ recursive: true, force: true }'))
  expect(semPaciencia.map(({ arquivo }) => arquivo)).toEqual([])
})
