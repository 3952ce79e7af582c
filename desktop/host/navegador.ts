import { existsSync } from 'node:fs'
import { homedir } from 'node:os'
import path from 'node:path'

const { env } = process

const noCaminho = (...nomes: string[]) =>
  nomes.flatMap((nome) => (env.PATH ?? '').split(path.delimiter).map((pasta) => path.join(pasta, nome)))

const nosAplicativos = (nome: string) =>
  ['/Applications', path.join(homedir(), 'Applications')].map((pasta) => `${pasta}/${nome}.app/Contents/MacOS/${nome}`)

const nosProgramas = (programa: string) =>
  [env['ProgramFiles(x86)'], env.ProgramFiles, env.LOCALAPPDATA].flatMap((pasta) =>
    pasta ? path.join(pasta, programa) : [],
  )

/** Where each system keeps Edge, Chrome and Chromium, in this order. */
const LUGARES: Partial<Record<NodeJS.Platform, () => string[]>> = {
  win32: () => [
    ...nosProgramas('Microsoft/Edge/Application/msedge.exe'),
    ...nosProgramas('Google/Chrome/Application/chrome.exe'),
    ...nosProgramas('Chromium/Application/chrome.exe'),
  ],
  darwin: () => ['Microsoft Edge', 'Google Chrome', 'Chromium'].flatMap(nosAplicativos),
  linux: () =>
    noCaminho(
      'microsoft-edge',
      'microsoft-edge-stable',
      'google-chrome',
      'google-chrome-stable',
      'chromium',
      'chromium-browser',
    ),
}

/** The browser that draws the window. */
export function localizarNavegador(): string {
  const achado = LUGARES[process.platform]?.().find(existsSync)
  if (achado) return achado
  throw new Error(
    'A Lumora precisa do Microsoft Edge, do Google Chrome ou do Chromium. Instale um deles e abra de novo.',
  )
}
