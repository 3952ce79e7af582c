import { type ChildProcess, execFile } from 'node:child_process'
import { homedir } from 'node:os'

export interface Selecao {
  tipo: 'pasta' | 'arquivo' | 'arquivos'
  titulo: string
  filtro?: { nome: string; extensoes: string[] }
}

type Comando = [programa: string, args: string[], env?: Record<string, string>]

const abertos = new Set<ChildProcess>()

/** How macOS names a cancel. */
const CANCELADO = '(-128)'

/** Whether a dialog without a result could not open. On Linux that can't be told: a cancelled one complains as well. */
const falhou = (queixa: string) => process.platform !== 'linux' && queixa.trim() !== '' && !queixa.includes(CANCELADO)

/** Runs a native dialog and gives what it prints: nothing when the user cancels. */
function mostrar([programa, args, env]: Comando): Promise<string> {
  return new Promise((resolver, recusar) => {
    const opcoes = { maxBuffer: 2 ** 24, env: { ...process.env, ...env }, windowsHide: true }
    const dialogo = execFile(programa, args, opcoes, (erro, saida, queixa) => {
      abertos.delete(dialogo)
      if (erro?.code === 'ENOENT') recusar(new Error(`Falta o programa "${programa}", que mostra esta janela.`))
      else if (erro && falhou(queixa)) recusar(new Error(queixa.trim()))
      else resolver(erro ? '' : saida)
    })
    abertos.add(dialogo)
  })
}

/** No dialog stays on the screen without the window that it belongs to. */
export function fecharDialogos(): void {
  for (const dialogo of abertos) dialogo.kill()
}

// Titles, filters and texts reach PowerShell through the environment, never as part of a script.
const powershell = (script: string, env: Record<string, string>): Comando => {
  const preparo = `[Console]::OutputEncoding = New-Object Text.UTF8Encoding $false
Add-Type -AssemblyName System.Windows.Forms
$dono = New-Object Windows.Forms.Form -Property @{ TopMost = $true }
`
  return ['powershell.exe', ['-NoProfile', '-NonInteractive', '-STA', '-Command', preparo + script], env]
}

const SELETOR_WINDOWS = `if ($env:LUMORA_TIPO -eq 'pasta') {
  $d = New-Object Windows.Forms.FolderBrowserDialog -Property @{ Description = $env:LUMORA_TITULO }
  if ($d.ShowDialog($dono) -eq 'OK') { $d.SelectedPath }
} else {
  $d = New-Object Windows.Forms.OpenFileDialog -Property @{
    Title = $env:LUMORA_TITULO; Filter = $env:LUMORA_FILTRO; Multiselect = $env:LUMORA_TIPO -eq 'arquivos'
  }
  if ($d.ShowDialog($dono) -eq 'OK') { $d.FileNames }
}`

const SELETOR_MAC = `function run([tipo, withPrompt, extensoes]) {
  const app = Application.currentApplication()
  app.includeStandardAdditions = true
  if (tipo === 'pasta') return String(app.chooseFolder({ withPrompt }))
  const multipleSelectionsAllowed = tipo === 'arquivos'
  const escolha = app.chooseFile({ withPrompt, ofType: extensoes.split(','), multipleSelectionsAllowed })
  return [].concat(escolha).map(String).join('\\n')
}`

const SELETORES: Partial<Record<NodeJS.Platform, (selecao: Selecao) => Comando>> = {
  win32: ({ tipo, titulo, filtro }) => {
    const padroes = filtro?.extensoes.map((extensao) => `*.${extensao}`).join(';')
    return powershell(SELETOR_WINDOWS, {
      LUMORA_TIPO: tipo,
      LUMORA_TITULO: titulo,
      LUMORA_FILTRO: filtro ? `${filtro.nome}|${padroes}` : '',
    })
  },
  darwin: ({ tipo, titulo, filtro }) => [
    'osascript',
    ['-l', 'JavaScript', '-e', SELETOR_MAC, tipo, titulo, filtro?.extensoes.join(',') ?? ''],
  ],
  linux: ({ tipo, titulo, filtro }) => {
    const args = ['--file-selection', `--title=${titulo}`, '--separator=\n']
    args.push(`--filename=${homedir()}/`) // else it opens on the files used last
    if (tipo === 'pasta') args.push('--directory')
    if (tipo === 'arquivos') args.push('--multiple')
    // Here a pattern tells letters apart, and cameras write theirs large.
    const padroes = filtro?.extensoes.flatMap((extensao) => [`*.${extensao}`, `*.${extensao.toUpperCase()}`])
    if (filtro) args.push(`--file-filter=${filtro.nome} | ${padroes?.join(' ')}`)
    return ['zenity', args]
  },
}

/** Lets the user pick with the system's own dialog. Gives no path when they cancel. */
export async function selecionar(selecao: Selecao): Promise<string[]> {
  const comando = SELETORES[process.platform]?.(selecao)
  if (!comando) throw new Error('Este sistema não tem um seletor de arquivos que a Lumora conheça.')
  return (await mostrar(comando)).split(/\r?\n/).filter(Boolean)
}

const CAIXA_WINDOWS = `[Windows.Forms.MessageBox]::Show($dono, $env:LUMORA_TEXTO, $env:LUMORA_TITULO, 'OK', 'Error')`

const CAIXA_MAC = `function run([titulo, message]) {
  const app = Application.currentApplication()
  app.includeStandardAdditions = true
  app.displayAlert(titulo, { message, as: 'critical' })
}`

const CAIXAS: Partial<Record<NodeJS.Platform, (titulo: string, texto: string) => Comando>> = {
  win32: (titulo, texto) => powershell(CAIXA_WINDOWS, { LUMORA_TITULO: titulo, LUMORA_TEXTO: texto }),
  darwin: (titulo, texto) => ['osascript', ['-l', 'JavaScript', '-e', CAIXA_MAC, titulo, texto]],
  linux: (titulo, texto) => ['zenity', ['--error', '--no-markup', `--title=${titulo}`, `--text=${texto}`]],
}

/** Tells of an error without any window of ours, and waits until the user has read it. */
export async function mostrarErro(titulo: string, texto: string): Promise<void> {
  const comando = CAIXAS[process.platform]?.(titulo, texto)
  if (comando) await mostrar(comando).catch(() => {}) // the error also stands in the log
}
