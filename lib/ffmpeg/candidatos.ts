import { existsSync } from 'node:fs'
import { readdir } from 'node:fs/promises'
import { homedir } from 'node:os'
import path from 'node:path'
import { comoTexto } from '@/comum/registro'
import { lerJsonSeguro } from '@/lib/base/json'
import { noWindows } from '@/lib/base/sistema'
import { diretorioDadosApp } from '@/lib/storage/paths'

export type FonteFfmpeg =
  'empacotado' | 'configurado-usuario' | 'variavel-ambiente' | 'path-sistema' | 'local-conhecido'

/** An FFmpeg and the ffprobe that goes with it; without one, it is looked for beside FFmpeg. */
export type Par = [ffmpeg: string, ffprobe?: string]

/** A program's file name on this system. */
export const nomeExecutavel = (nome: 'ffmpeg' | 'ffprobe') => `${nome}${noWindows ? '.exe' : ''}`

export const arquivoConfigFfmpeg = () => path.join(diretorioDadosApp(), 'config-ffmpeg.json')

/** The resources folder of the installed application; the shell names it. */
export const pastaDeRecursos = () => process.env.LUMORA_RESOURCES_DIR?.trim()

function empacotado(): Par[] {
  const recursos = pastaDeRecursos()
  if (!recursos) return []
  return [[path.join(recursos, 'bin', nomeExecutavel('ffmpeg')), path.join(recursos, 'bin', nomeExecutavel('ffprobe'))]]
}

async function configurado(): Promise<Par[]> {
  const config = await lerJsonSeguro<{ ffmpegPath?: unknown; ffprobePath?: unknown } | null>(
    arquivoConfigFfmpeg(),
    null,
  )
  const ffmpeg = comoTexto(config?.ffmpegPath)
  return ffmpeg ? [[ffmpeg, comoTexto(config?.ffprobePath) || undefined]] : []
}

function variavelDeAmbiente(): Par[] {
  const ffmpeg = process.env.FFMPEG_PATH?.trim()
  return ffmpeg ? [[ffmpeg, process.env.FFPROBE_PATH?.trim() || undefined]] : []
}

/** Read here, not asked of the system's own search: on Windows that one garbles folders with accents, as in "João". */
const pathDoSistema = (): Par[] =>
  (process.env.PATH ?? '')
    .split(path.delimiter)
    .map((pasta) => path.join(pasta.replaceAll('"', ''), nomeExecutavel('ffmpeg')))
    .filter((caminho) => path.isAbsolute(caminho) && existsSync(caminho))
    .map((caminho) => [caminho])

/** Where WinGet unpacks FFmpeg: a folder of the package, a folder of the version, then bin. */
async function instaladosPeloWinget(): Promise<string[]> {
  const pacotes = path.join(homedir(), 'AppData/Local/Microsoft/WinGet/Packages')
  const listar = (pasta: string) => readdir(pasta).catch(() => [])
  const achados: string[] = []
  for (const pacote of (await listar(pacotes)).filter((nome) => /ffmpeg/i.test(nome))) {
    for (const versao of await listar(path.join(pacotes, pacote))) {
      achados.push(path.join(pacotes, pacote, versao, 'bin/ffmpeg.exe'))
    }
  }
  return achados
}

async function locaisConhecidos(): Promise<Par[]> {
  if (!noWindows) return []
  const programas = process.env.ProgramFiles || 'C:\\Program Files'
  const programas86 = process.env['ProgramFiles(x86)'] || 'C:\\Program Files (x86)'
  const caminhos = [
    'C:\\ffmpeg\\bin\\ffmpeg.exe',
    path.join(programas, 'ffmpeg/bin/ffmpeg.exe'),
    path.join(programas86, 'ffmpeg/bin/ffmpeg.exe'),
    path.join(homedir(), 'scoop/shims/ffmpeg.exe'),
    'C:\\ProgramData\\chocolatey\\bin\\ffmpeg.exe',
    ...(await instaladosPeloWinget()),
  ]
  return caminhos.map((caminho) => [caminho])
}

/** Where FFmpeg is looked for, in this order. */
export const FONTES: [FonteFfmpeg, () => Par[] | Promise<Par[]>][] = [
  ['empacotado', empacotado],
  ['configurado-usuario', configurado],
  ['variavel-ambiente', variavelDeAmbiente],
  ['path-sistema', pathDoSistema],
  ['local-conhecido', locaisConhecidos],
]
