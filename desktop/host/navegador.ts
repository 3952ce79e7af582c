import { existsSync } from 'node:fs'
import { homedir } from 'node:os'
import path from 'node:path'
import { gravarJson } from '../json'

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

/** The window is drawn where nobody looks, for tests and servers. */
export const semTela = () => process.env.LUMORA_HEADLESS === '1'

/** Without a screen nothing could be seen to fail: this says it where the start was typed. */
export function exigirTela(): void {
  const { DISPLAY, WAYLAND_DISPLAY } = process.env
  if (process.platform !== 'linux' || DISPLAY || WAYLAND_DISPLAY || semTela()) return
  console.error(
    'A Lumora abre uma janela, e aqui não há tela. Inicie numa sessão gráfica ou, para usar sem janela: LUMORA_HEADLESS=1 npm start',
  )
  process.exit(1)
}

/** A window without tabs or address bar, on a profile of its own. */
export function argumentosDaJanela(porta: number, perfil: string): string[] {
  const args = [
    `--user-data-dir=${perfil}`,
    `--app=http://127.0.0.1:${porta}/abrindo.html`, // of the page's own origin: any other start gives a window with tabs
    '--window-size=1400,900',
    '--no-first-run',
    '--no-default-browser-check',
    '--disable-background-mode',
    '--disable-sync',
    '--hide-crash-restore-bubble',
    '--password-store=basic', // the browser keeps no passwords here; without this it may ask for the system's key ring
  ]
  // The browser's sandbox can't be had as root, and its warning about that would cover the page.
  if (process.getuid?.() === 0) args.push('--no-sandbox', '--test-type')
  // The free port stands in the profile's file DevToolsActivePort: tests drive the page through it.
  if (semTela()) args.push('--headless=new', '--remote-debugging-port=0')
  return args
}

/** A program's window: its keys are no passwords to remember, and it may save more than one file. */
const PREFERENCIAS = {
  credentials_enable_service: false,
  profile: { default_content_setting_values: { automatic_downloads: 1 } },
}

export async function prepararPerfil(perfil: string): Promise<void> {
  const preferencias = path.join(perfil, 'Default', 'Preferences')
  if (!existsSync(preferencias)) await gravarJson(preferencias, PREFERENCIAS)
}
