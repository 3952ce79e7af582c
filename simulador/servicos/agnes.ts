import { randomUUID } from 'node:crypto'
import { get } from 'node:https'
import { buffer } from 'node:stream/consumers'
import { enderecoDoDesenho, guardarArquivo, rotaDosArquivos } from '../arquivos'
import { desenhoPara } from '../imagem'
import { corpoJson, erroDoServico, type Pedido, type Resposta, type ServicoSimulado } from '../servico'
import { filmar } from '../video'
import { completarConversa } from './modelos'

const TAMANHO = { largura: 1152, altura: 648 }

interface Filmagem {
  endereco: string
  segundos: number
  clipe: Promise<Buffer>
}

const filmagens = new Map<string, Filmagem>()

function gerarImagem(pedido: Pedido): Resposta {
  const { prompt, size } = corpoJson(pedido)
  const [largura, altura] = String(size ?? '1792x1024').split('x')
  const url = enderecoDoDesenho(pedido.enderecoSeguro, 'AGNES', desenhoPara(prompt, { largura, altura }))
  return { corpo: { created: 0, data: [{ url }] } }
}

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

export const agnes: ServicoSimulado = {
  nome: 'AGNES',
  ambiente: { AGNES_API_KEY: 'simulador-agnes', AGNES_API_BASE_URL: 'http://{endereco}/v1' },
  rotas: [
    { metodo: 'POST', caminho: /^\/v1\/chat\/completions$/, pago: true, responder: completarConversa },
    {
      metodo: 'POST',
      caminho: /^\/v1\/images\/generations$/,
      pago: true,
      quando: (pedido) => String(corpoJson(pedido).model).startsWith('agnes-'), // Together has the same path
      responder: gerarImagem,
    },
    { metodo: 'POST', caminho: /^\/v1\/videos$/, pago: true, responder: iniciarVideo },
    { metodo: 'GET', caminho: /^\/agnesapi$/, responder: consultarVideo },
    { metodo: 'GET', caminho: /^\/v1\/videos\/(?<id>[\w-]+)\/content$/, responder: baixarVideo },
    rotaDosArquivos('AGNES'),
  ],
}
