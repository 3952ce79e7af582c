import type { DiagnosticoFfmpeg, ExecutavelLocalizado, ParLocalizado } from '@/comum/contratos/ffmpeg'
import type { RespostaDe } from '@/comum/contratos/rotas'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { diretorioDadosApp, diretorioProjetos, rodandoDentroDoElectron } from '@/lib/storage/paths'
import { descreverFonte, type FfmpegLocalizado, localizarFfmpeg, salvarFfmpegManual } from './localizar'

const descreverPar = ({ fonte, ffmpeg, ffprobe }: FfmpegLocalizado): ParLocalizado => ({
  ok: true,
  fonte,
  fonteDescricao: descreverFonte(fonte),
  ffmpeg,
  ffprobe,
})

/** The pair in use, or what was tried and why it was refused. */
export async function lerFfmpegEmUso(forcarNovaChecagem: boolean): Promise<RespostaDe<'GET /api/config/ffmpeg'>> {
  const resultado = await localizarFfmpeg({ forcarNovaChecagem })
  return resultado.ok ? descreverPar(resultado) : { ok: false, candidatosRejeitados: resultado.candidatosRejeitados }
}

/** Uses the folder or file that the user has chosen. */
export async function escolherFfmpeg(corpo: unknown): Promise<ParLocalizado> {
  const { pasta } = (corpo ?? {}) as { pasta?: unknown }
  if (typeof pasta !== 'string' || !pasta.trim()) throw new ErroApp(400, 'Informe uma pasta ou arquivo válido.')
  try {
    return descreverPar(await salvarFfmpegManual(pasta.trim()))
  } catch (erro) {
    throw new ErroApp(400, mensagemDe(erro), { cause: erro })
  }
}

/** Where the application keeps its files, and whether it has found what it makes videos with. */
export async function diagnosticar(): Promise<DiagnosticoFfmpeg> {
  const resultado = await localizarFfmpeg()
  const erro = resultado.candidatosRejeitados.at(-1)?.motivo ?? 'Nenhum candidato encontrado no sistema.'
  const descrever = (achado: ExecutavelLocalizado | false) =>
    achado
      ? { caminhoResolvido: achado.caminho, encontrado: true as const, versao: achado.versao }
      : { caminhoResolvido: '' as const, encontrado: false as const, erro }
  return {
    ok: true,
    ambiente: rodandoDentroDoElectron() ? 'electron' : 'web',
    pastas: { dadosApp: diretorioDadosApp(), projetos: diretorioProjetos() },
    ffmpeg: {
      ffmpeg: descrever(resultado.ok && resultado.ffmpeg),
      ffprobe: descrever(resultado.ok && resultado.ffprobe),
    },
  }
}
