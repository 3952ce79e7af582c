import { enderecoDoServico } from '@/lib/base/servicos'
import { AGNES_MODELOS } from './cliente'

/** Of every clip that Agnes makes. */
export const AGNES_VIDEO_FRAME_RATE = 24

/** One of the clip lengths that are asked of her. */
interface PresetVideoAgnes {
  numFrames: number
  /** The clip's real length. */
  duracaoTecnicaSeg: number
  /** The whole seconds that a batch counts for it. */
  duracaoSolicitadaSeg: number
}

/** She takes no lengths but numbers of frames, and of these only 8n + 1 up to 441. */
export const PRESETS_AGNES_VIDEO: PresetVideoAgnes[] = [81, 121, 241, 441].map((numFrames) => {
  const duracaoTecnicaSeg = numFrames / AGNES_VIDEO_FRAME_RATE
  return { numFrames, duracaoTecnicaSeg, duracaoSolicitadaSeg: Math.floor(duracaoTecnicaSeg) }
})

const recusar = (motivo: string): never => {
  throw new Error(`Pré-flight Agnes bloqueado: ${motivo}; nenhuma requisição foi enviada.`)
}

/** The shortest clip that covers a scene; a longer scene gets the longest one. */
export function parametrosAgnesVideoPorDuracao(segundos: number) {
  if (!Number.isFinite(segundos) || segundos <= 0) recusar('duração da timeline inválida')
  const preset = PRESETS_AGNES_VIDEO.find(({ duracaoTecnicaSeg }) => duracaoTecnicaSeg >= segundos)
  const { numFrames, duracaoSolicitadaSeg } = preset ?? (PRESETS_AGNES_VIDEO.at(-1) as PresetVideoAgnes)
  return { numFrames, duracaoSolicitadaSeg, frameRate: AGNES_VIDEO_FRAME_RATE }
}

/** The body of a request for a clip. */
export function montarPayloadAgnesVideo(imagem: string, prompt: string, segundos: number) {
  if (!/^https:\/\//i.test(imagem)) recusar('image precisa ser URL HTTPS temporária')
  const { numFrames, frameRate } = parametrosAgnesVideoPorDuracao(segundos)
  return {
    model: AGNES_MODELOS.video,
    prompt,
    negative_prompt: 'low quality, blurry, distorted, artifacts, text, watermark',
    image: imagem,
    num_frames: numFrames,
    frame_rate: frameRate,
  }
}

/** A server of the user's own answers both kinds of requests. */
function origemDasConsultas(): string {
  const propria = process.env.AGNES_API_BASE_URL?.trim()
  return process.env.LUMORA_URL_AGNES || !propria ? enderecoDoServico('AGNES', '') : propria
}

/** Where the state of a clip is asked for. */
export function montarUrlConsultaAgnesVideo(videoId: string, origem = origemDasConsultas()): string {
  const endereco = new URL('/agnesapi', origem)
  endereco.searchParams.set('video_id', videoId)
  endereco.searchParams.set('model_name', AGNES_MODELOS.video)
  return endereco.href
}

const SEGREDOS: [RegExp, string][] = [
  [/https?:\/\/[^\s"']+/gi, '[URL ocultada]'],
  [/Bearer\s+[\w.~-]+/gi, 'Bearer [oculto]'],
  // A key of JSON stands in quotes, and so may what belongs to it.
  [/(authorization|token|secret|key)["']?\s*[:=]\s*("[^"]*"|'[^']*'|[^,}\s]+)/gi, '$1=[oculto]'],
]

const MAIOR_RESPOSTA = 500

/** What a provider has answered, without anything that gives access, for records and messages. */
export function sanitizarRespostaProvedor(texto: string): string {
  if (!texto.trim()) return 'Resposta sem corpo.'
  return SEGREDOS.reduce((limpo, [forma, marca]) => limpo.replace(forma, marca), texto).slice(0, MAIOR_RESPOSTA)
}
