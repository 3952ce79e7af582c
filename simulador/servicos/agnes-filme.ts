import { randomUUID } from 'node:crypto'
import { get } from 'node:https'
import { buffer } from 'node:stream/consumers'
import { guardarArquivo } from '../arquivos'
import { corpoJson, erroDoServico, type Pedido, type Resposta, type Rota } from '../servico'
import { filmar } from '../video'

const TAMANHO = { largura: 1152, altura: 648 }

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

async function iniciarVideo(pedido: Pedido): Promise<Resposta> {
  const { image, num_frames, frame_rate } = corpoJson(pedido)
  const quadros = Number(num_frames)
  const quadrosPorSegundo = Number(frame_rate)
  if (!/^https:\/\//i.test(String(image))) return erroDoServico(400, 'image must be a public https address')
  if (quadros % 8 !== 1 || quadros > 441) return erroDoServico(400, 'num_frames must be 8n + 1 and at most 441')

  const imagem = await baixar(String(image)).catch(() => null)
  if (!imagem) return erroDoServico(400, 'image could not be downloaded')

  const id = `video_${randomUUID()}`
  const clipe = filmar({ imagem, quadros, quadrosPorSegundo, ...TAMANHO })
  const endereco = guardarArquivo(pedido.enderecoSeguro, 'AGNES', { tipo: 'video/mp4', bytes: clipe })
  filmagens.set(id, { endereco, segundos: quadros / quadrosPorSegundo, clipe })
  return { corpo: { id, video_id: id, object: 'video', model: 'agnes-video-v2.0', status: 'queued' } }
}

/** Answers when the clip is ready, so that nobody waits for a second question. */
async function consultarVideo({ consulta }: Pedido): Promise<Resposta> {
  const id = consulta.get('video_id') ?? ''
  const filmagem = filmagens.get(id)
  if (!filmagem) return erroDoServico(404, 'video not found')
  try {
    await filmagem.clipe
  } catch (erro) {
    return { corpo: { id, status: 'failed', error: String(erro) } }
  }
  const size = `${TAMANHO.largura}x${TAMANHO.altura}`
  return { corpo: { id, status: 'completed', seconds: filmagem.segundos, size, metadata: { url: filmagem.endereco } } }
}

async function baixarVideo({ partes }: Pedido): Promise<Resposta> {
  const filmagem = filmagens.get(partes.id ?? '')
  return filmagem ? { tipo: 'video/mp4', corpo: await filmagem.clipe } : erroDoServico(404, 'video not found')
}

export const rotasDoFilme: Rota[] = [
  { metodo: 'POST', caminho: /^\/v1\/videos$/, pago: true, responder: iniciarVideo },
  { metodo: 'GET', caminho: /^\/agnesapi$/, responder: consultarVideo },
  { metodo: 'GET', caminho: /^\/v1\/videos\/(?<id>[\w-]+)\/content$/, responder: baixarVideo },
]
