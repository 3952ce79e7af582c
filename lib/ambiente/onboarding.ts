import os from 'node:os'
import path from 'node:path'
import type { EstadoOnboarding, MotivoNovaVerificacao } from '@/comum/ambiente'
import { ErroApp } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { sha256 } from '@/lib/base/sha'
import { lerVersaoPacote } from '@/lib/base/versao'
import { localizarFfmpeg } from '@/lib/ffmpeg/localizar'
import { diretorioDadosApp, diretorioProjetos } from '@/lib/storage/paths'

const CAMPOS: readonly (keyof EstadoOnboarding)[] = [
  'completed',
  'completedAt',
  'appVersion',
  'environmentFingerprint',
  'ffmpegVersion',
  'ffprobeVersion',
  'projectsFolder',
  'localTestPassed',
  'localTestPassedAt',
  'servicesCheckedAt',
]

const arquivoDoEstado = () => path.join(diretorioDadosApp(), 'onboarding-estado.json')

const completar = (salvo: unknown): EstadoOnboarding => ({
  completed: false,
  ...(typeof salvo === 'object' && (salvo as Partial<EstadoOnboarding>)),
})

const gravar = (patch: Partial<EstadoOnboarding>): Promise<EstadoOnboarding> =>
  atualizarJson<EstadoOnboarding>(arquivoDoEstado(), { completed: false }, (salvo) => ({
    ...completar(salvo),
    ...patch,
  }))

/** Changes when the system, the processor's kind or the memory does. */
function impressaoDigital(): string {
  const memoriaGib = Math.round(os.totalmem() / 2 ** 30)
  const texto = [os.platform(), os.arch(), os.release(), memoriaGib].join('|')
  return sha256(texto).slice(0, 16)
}

/** This installation as it is now. A version that cannot be told is absent. */
async function situacaoAtual() {
  const [versao, achado] = await Promise.all([lerVersaoPacote(), localizarFfmpeg()])
  return {
    appVersion: versao || '0.0.0-dev',
    environmentFingerprint: impressaoDigital(),
    projectsFolder: diretorioProjetos(),
    ffmpegVersion: achado.ok ? achado.ffmpeg.versao : undefined,
    ffprobeVersion: achado.ok ? achado.ffprobe.versao : undefined,
  }
}

type Situacao = Awaited<ReturnType<typeof situacaoAtual>>

/** The first thing that has changed since the assistant verified it. A new version of the program alone is none. */
export function motivoDeNovaVerificacao(estado: EstadoOnboarding, atual: Situacao): MotivoNovaVerificacao | null {
  const mudou = (campo: keyof Situacao) => estado[campo] && atual[campo] && estado[campo] !== atual[campo]
  const deQuePara = (campo: keyof Situacao) => `mudou de "${estado[campo]}" para "${atual[campo]}".`

  if (!estado.completed) {
    return { motivo: 'nunca-concluido', detalhe: 'Onboarding ainda não foi concluído nesta instalação.' }
  }
  if (mudou('ffmpegVersion')) {
    return { motivo: 'componentes-de-video-mudaram', detalhe: `FFmpeg ${deQuePara('ffmpegVersion')}` }
  }
  if (mudou('ffprobeVersion')) {
    return { motivo: 'componentes-de-video-mudaram', detalhe: `ffprobe ${deQuePara('ffprobeVersion')}` }
  }
  if (mudou('projectsFolder')) {
    return { motivo: 'pasta-de-projetos-mudou', detalhe: `Pasta de projetos ${deQuePara('projectsFolder')}` }
  }
  if (estado.localTestPassed === false) {
    return { motivo: 'teste-anterior-falhou', detalhe: 'O teste local de vídeo não passou da última vez.' }
  }
  if (mudou('environmentFingerprint')) {
    const detalhe = 'O ambiente técnico local (sistema/arquitetura/memória) mudou desde a última verificação.'
    return { motivo: 'ambiente-mudou', detalhe }
  }
  return null
}

/** Where the first-run assistant stands, and why it has to run again. */
export async function lerOnboarding() {
  const estado = completar(await lerJsonSeguro<unknown>(arquivoDoEstado(), null))
  const atual = await situacaoAtual()
  return {
    motivoNovaVerificacao: motivoDeNovaVerificacao(estado, atual),
    estado: estado.appVersion === atual.appVersion ? estado : await gravar({ appVersion: atual.appVersion }),
  }
}

/** Takes what the assistant reports. At its end the present situation is kept, to notice later changes. */
export async function registrarOnboarding(corpo: unknown): Promise<EstadoOnboarding> {
  if (!corpo || typeof corpo !== 'object') throw new ErroApp(400, 'Corpo inválido.')
  const patch: Partial<EstadoOnboarding> = Object.fromEntries(
    Object.entries(corpo).filter(([campo]) => CAMPOS.includes(campo as keyof EstadoOnboarding)),
  )
  if (patch.completed === true) Object.assign(patch, await situacaoAtual(), { completedAt: new Date().toISOString() })
  if (typeof patch.localTestPassed === 'boolean') patch.localTestPassedAt = new Date().toISOString()
  return gravar(patch)
}
