import { randomUUID } from 'node:crypto'
import { get } from 'node:https'
import { buffer } from 'node:stream/consumers'
import { guardarArquivo } from '../arquivos'
import {
  corpoJson,
  type Epoca,
  erroDoServico,
  type Pedido,
  type Resposta,
  type Rota,
  recusaDoServico,
} from '../servico'
import { filmar } from '../video'
import { recusarModelo } from './agnes-modelos'

const TAMANHOS: Record<Epoca, { largura: number; altura: number }> = {
  antes: { largura: 1152, altura: 648 },
  hoje: { largura: 1280, altura: 704 },
}

interface Filmagem {
  endereco: string
  segundos: number
  clipe: Promise<Buffer>
}

const filmagens = new Map<string, Filmagem>()

/** Reads a picture at its address, as anyone on the internet would. Simulated hosts vouch for themselves. */
const baixar = (endereco: string) =>
  new Promise<Buffer>((resolver, recusar) => {
    get(endereco, { rejectUnauthorized: false }, async (resposta) => {
      if (resposta.statusCode !== 200) recusar(new Error(`HTTP ${resposta.statusCode}`))
      else resolver(buffer(resposta))
    }).on('error', recusar)
  })

interface Encomenda {
  imagem: unknown
  quadros: number
  quadrosPorSegundo: number
}

type Corpo = Record<string, unknown>

/** What an order asks for, or why it is refused. */
const LER: Record<Epoca, (corpo: Corpo) => Encomenda | string> = {
  antes: ({ image, num_frames, frame_rate }) => {
    const quadros = Number(num_frames)
    if (quadros % 8 !== 1 || quadros > 441) return 'num_frames must be 8n + 1 and at most 441'
    return { imagem: image, quadros, quadrosPorSegundo: Number(frame_rate) }
  },
  hoje: ({ model, prompt, mode, first_frame, seconds, size, aspect_ratio, ...outros }) => {
    const [desconhecido] = Object.keys(outros)
    if (desconhecido) return `unknown field: ${desconhecido}`
    if (!prompt || mode !== 'keyframe' || size !== '720P' || aspect_ratio !== '16:9') return 'invalid parameters'
    if (typeof seconds !== 'string' || !/^([4-9]|1[0-2])$/.test(seconds)) return 'seconds must be "4" to "12"'
    return { imagem: first_frame, quadros: 24 * Number(seconds), quadrosPorSegundo: 24 }
  },
}

async function iniciarVideo(pedido: Pedido): Promise<Resposta> {
  const semModelo = recusarModelo(pedido)
  if (semModelo) return semModelo
  const { epoca, endereco: origem } = pedido
  const corpo = corpoJson(pedido)
  const encomenda = LER[epoca](corpo)
  if (typeof encomenda === 'string') return erroDoServico(400, encomenda)
  const { imagem: endereco, quadros, quadrosPorSegundo } = encomenda
  if (!/^https:\/\//i.test(String(endereco))) return erroDoServico(400, 'the picture must be a public https address')
  const imagem = await baixar(String(endereco)).catch(() => null)
  if (!imagem) return erroDoServico(400, 'the picture could not be downloaded')

  const id = `video_${randomUUID()}`
  const clipe = filmar({ imagem, quadros, quadrosPorSegundo, ...TAMANHOS[epoca], comSom: epoca === 'hoje' })
  const arquivo = guardarArquivo(origem, 'AGNES', { tipo: 'video/mp4', bytes: clipe })
  filmagens.set(id, { endereco: arquivo, segundos: quadros / quadrosPorSegundo, clipe })
  return { corpo: { id, video_id: id, object: 'video', model: corpo.model, status: 'queued' } }
}

/** Answers when the clip is ready, so that nobody waits for a second question. */
async function consultarVideo({ consulta, epoca }: Pedido): Promise<Resposta> {
  const id = consulta.get('video_id') ?? ''
  const filmagem = filmagens.get(id)
  if (!filmagem || !consulta.get('model_name')) return erroDoServico(404, 'video not found')
  const { endereco: url, segundos } = filmagem
  try {
    await filmagem.clipe
  } catch (erro) {
    const falha =
      epoca === 'hoje' ? recusaDoServico(200, 'generation_failed', String(erro)).corpo : { error: `${erro}` }
    return { corpo: { id, status: 'failed', ...(falha as object) } }
  }
  const pronto = { id, status: 'completed', size: Object.values(TAMANHOS[epoca]).join('x') }
  return epoca === 'hoje'
    ? { corpo: { ...pronto, seconds: String(segundos), url } }
    : { corpo: { ...pronto, seconds: segundos, metadata: { url } } }
}

async function baixarVideo({ partes, epoca }: Pedido): Promise<Resposta> {
  const filmagem = epoca === 'antes' ? filmagens.get(partes.id ?? '') : undefined
  return filmagem ? { tipo: 'video/mp4', corpo: await filmagem.clipe } : erroDoServico(404, 'video not found')
}

export const rotasDoFilme: Rota[] = [
  { metodo: 'POST', caminho: /^\/v1\/videos$/, pago: true, responder: iniciarVideo },
  { metodo: 'GET', caminho: /^\/agnesapi$/, responder: consultarVideo },
  { metodo: 'GET', caminho: /^\/v1\/videos\/(?<id>[\w-]+)\/content$/, responder: baixarVideo },
]
