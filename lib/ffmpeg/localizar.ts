import { stat } from 'node:fs/promises'
import path from 'node:path'
import type { CandidatoRejeitado, ExecutavelLocalizado } from '@/comum/contratos/ffmpeg'
import { mensagemDe } from '@/lib/base/erro-app'
import { executar } from '@/lib/base/executar'
import { escreverJsonAtomico } from '@/lib/base/json'
import { registroGlobal } from '@/lib/base/processo-global'
import { noWindows } from '@/lib/base/sistema'
import { arquivoConfigFfmpeg, FONTES, type FonteFfmpeg, type Par } from './candidatos'

export interface FfmpegLocalizado {
  ok: true
  fonte: FonteFfmpeg
  ffmpeg: ExecutavelLocalizado
  ffprobe: ExecutavelLocalizado
  candidatosRejeitados: CandidatoRejeitado[]
}

export type ResultadoLocalizacaoFfmpeg = FfmpegLocalizado | { ok: false; candidatosRejeitados: CandidatoRejeitado[] }

const ROTULOS = {
  empacotado: 'incluído no aplicativo',
  'configurado-usuario': 'pasta configurada manualmente',
  'variavel-ambiente': 'configuração de ambiente (FFMPEG_PATH)',
  cache: 'já resolvido nesta sessão',
  'path-sistema': 'encontrado no PATH do sistema',
  'local-conhecido': 'encontrado em uma instalação conhecida (WinGet/Scoop/Chocolatey)',
}

export const descreverFonte = (fonte: keyof typeof ROTULOS): string => ROTULOS[fonte]

/** What was tried and why it was refused, a line each. */
export const descreverRejeitados = ({ candidatosRejeitados }: ResultadoLocalizacaoFfmpeg): string =>
  candidatosRejeitados.map(({ caminho, motivo }) => `${caminho} — ${motivo}`).join('\n')

/** The first line that a program says of its version; fails with the reason for refusing it. */
export async function lerVersaoExecutavel(caminho: string): Promise<string> {
  if (/[\\/]AppData[\\/]Local[\\/]Microsoft[\\/]WindowsApps[\\/]/i.test(caminho)) {
    throw new Error('alias do WindowsApps (Microsoft Store) — nunca é um binário real, rejeitado automaticamente')
  }
  if (/\.(bat|cmd)$/i.test(caminho)) {
    throw new Error('arquivo .bat/.cmd — nunca aceito por segurança (FFmpeg/ffprobe reais nunca são scripts)')
  }
  const estado = await stat(caminho).catch(() => null)
  if (!estado) throw new Error('arquivo não existe')
  if (!estado.isFile()) throw new Error('não é um arquivo')
  const { ok, stdout, stderr, erro, interrupcao, codigo } = await executar(caminho, ['-version'], { limiteMs: 8000 })
  if (!ok) {
    const motivo =
      erro?.message ?? (interrupcao === 'tempo' ? 'sem resposta em 8 s' : stderr.trim() || `código ${codigo}`)
    throw new Error(`falhou ao executar -version: ${motivo}`)
  }
  const versao = stdout.toString().split('\n')[0]?.trim()
  if (!versao) throw new Error('-version não retornou nenhuma saída reconhecível')
  return versao
}

async function validar(caminho: string, rejeitados: CandidatoRejeitado[]): Promise<ExecutavelLocalizado | null> {
  if (!caminho.trim()) return null
  try {
    return { caminho, versao: await lerVersaoExecutavel(caminho) }
  } catch (erro) {
    rejeitados.push({ caminho, motivo: mensagemDe(erro) })
    return null
  }
}

/** The ffprobe that lies beside an FFmpeg. */
export function ffprobeAoLado(ffmpeg: string): string {
  const { dir, base, ext } = path.parse(ffmpeg)
  return path.join(dir, /ffmpeg/i.test(base) ? base.replace(/ffmpeg/i, 'ffprobe') : `ffprobe${ext}`)
}

async function validarPar([caminho, sonda]: Par, rejeitados: CandidatoRejeitado[]) {
  const ffmpeg = await validar(caminho, rejeitados)
  if (!ffmpeg) return null
  const ffprobe = await validar(sonda ?? ffprobeAoLado(caminho), rejeitados)
  if (ffprobe) return { ffmpeg, ffprobe }
  const motivo = 'ffmpeg válido, mas o ffprobe correspondente não foi encontrado/validado — par rejeitado'
  rejeitados.push({ caminho, motivo })
  return null
}

async function procurar(): Promise<ResultadoLocalizacaoFfmpeg> {
  const candidatosRejeitados: CandidatoRejeitado[] = []
  for (const [fonte, candidatos] of FONTES) {
    for (const par of await candidatos()) {
      const valido = await validarPar(par, candidatosRejeitados)
      if (valido) return { ok: true, fonte, ...valido, candidatosRejeitados }
    }
  }
  return { ok: false, candidatosRejeitados }
}

const memoria = () =>
  registroGlobal('__lumoraFfmpegLocalizado', () => ({ resultado: null as ResultadoLocalizacaoFfmpeg | null }))

/** A working pair of FFmpeg and ffprobe, which all later work uses; a success is remembered for the life of the process. */
export async function localizarFfmpeg({ forcarNovaChecagem = false } = {}): Promise<ResultadoLocalizacaoFfmpeg> {
  const conhecido = memoria().resultado
  if (conhecido?.ok && !forcarNovaChecagem) return conhecido
  const resultado = await procurar()
  memoria().resultado = resultado
  if (resultado.ok) publicar(resultado)
  return resultado
}

export function limparCacheFfmpeg(): void {
  memoria().resultado = null
}

function publicar({ ffmpeg, ffprobe }: Pick<FfmpegLocalizado, 'ffmpeg' | 'ffprobe'>): void {
  process.env.FFMPEG_PATH = ffmpeg.caminho
  process.env.FFPROBE_PATH = ffprobe.caminho
}

/** What a chosen path means: the FFmpeg in a folder, or the file itself. */
async function executavelEscolhido(escolha: string): Promise<string> {
  const estado = await stat(escolha).catch(() => null)
  if (!estado) throw new Error('O caminho selecionado não existe.')
  if (!estado.isDirectory()) return escolha
  const doWindows = path.join(escolha, 'ffmpeg.exe')
  const existe = noWindows || (await stat(doWindows).catch(() => null))
  return existe ? doWindows : path.join(escolha, 'ffmpeg')
}

/** Takes the user's own choice of a folder or file; a bad one changes nothing. */
export async function salvarFfmpegManual(escolha: string): Promise<FfmpegLocalizado> {
  const rejeitados: CandidatoRejeitado[] = []
  const par = await validarPar([await executavelEscolhido(escolha)], rejeitados)
  if (!par) throw new Error(rejeitados.at(-1)?.motivo)
  await escreverJsonAtomico(arquivoConfigFfmpeg(), { ffmpegPath: par.ffmpeg.caminho, ffprobePath: par.ffprobe.caminho })
  const resultado: FfmpegLocalizado = {
    ok: true,
    fonte: 'configurado-usuario',
    ...par,
    candidatosRejeitados: [],
  }
  memoria().resultado = resultado
  publicar(par)
  return resultado
}

/** Once, when the server starts: every later call of FFmpeg uses the pair found here. It never stops the start. */
export async function bootstrapFfmpegEnv(): Promise<void> {
  try {
    const resultado = await procurar()
    if (resultado.ok) {
      publicar(resultado)
      console.log(`[ffmpeg] resolvido via ${descreverFonte(resultado.fonte)}: ${resultado.ffmpeg.caminho}`)
    } else {
      console.warn(
        '[ffmpeg] não foi possível localizar FFmpeg/ffprobe automaticamente no boot — onboarding/Configurações vão mostrar a opção de seleção manual.',
      )
    }
  } catch (erro) {
    console.warn(`[ffmpeg] bootstrap de localização falhou (nunca bloqueia o servidor): ${mensagemDe(erro)}`)
  }
}
