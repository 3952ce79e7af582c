import { parametrosAgnesVideoPorDuracao, pedeQuadros } from '@/comum/clipes-agnes'
import { enderecoDoServico } from '@/lib/base/servicos'
import { AGNES_MODELOS } from './cliente'

const INDESEJADO = 'low quality, blurry, distorted, artifacts, text, watermark'

/** The body of a request for a clip, in the form that the model understands. */
export function montarPayloadAgnesVideo(
  imagem: string,
  prompt: string,
  segundos: number,
  modelo: string = AGNES_MODELOS.video,
) {
  if (!/^https:\/\//i.test(imagem)) {
    throw new Error(
      'Pré-flight Agnes bloqueado: image precisa ser URL HTTPS temporária; nenhuma requisição foi enviada.',
    )
  }
  const { duracaoSolicitadaSeg, numFrames, frameRate } = parametrosAgnesVideoPorDuracao(segundos, modelo)
  if (!pedeQuadros(modelo)) {
    return {
      model: modelo,
      prompt: `${prompt}\nAvoid: ${INDESEJADO}.`,
      mode: 'keyframe',
      first_frame: imagem,
      seconds: String(duracaoSolicitadaSeg),
      size: '720P',
      aspect_ratio: '16:9',
    }
  }
  return {
    model: modelo,
    prompt,
    negative_prompt: INDESEJADO,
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
export function montarUrlConsultaAgnesVideo(
  videoId: string,
  modelo: string = AGNES_MODELOS.video,
  origem = origemDasConsultas(),
): string {
  const endereco = new URL('/agnesapi', origem)
  endereco.searchParams.set('video_id', videoId)
  endereco.searchParams.set('model_name', modelo)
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
