import { desenhar, desenhoPara } from '../imagem'
import { corpoJson, type Epoca, erroDoServico, type Pedido, type Resposta, type ServicoSimulado } from '../servico'
import { completarConversa } from './modelos'

const modelo = (id: string, name: string, saida: string, pricing: Record<string, string>) => ({
  id,
  name,
  description: `${name}, played by the simulator.`,
  context_length: 131_072,
  architecture: { input_modalities: ['text'], output_modalities: [saida] },
  pricing,
  supported_parameters: ['temperature', 'max_tokens'],
})

const MODELOS = [
  modelo('google/gemini-2.5-flash', 'Gemini 2.5 Flash', 'text', { prompt: '0.0000003', completion: '0.0000025' }),
  modelo('meta-llama/llama-3.3-70b-instruct:free', 'Llama 3.3 70B', 'text', { prompt: '0', completion: '0' }),
  modelo('black-forest-labs/flux-schnell:free', 'FLUX Schnell', 'image', { prompt: '0', image: '0' }),
  modelo('google/gemini-2.5-flash-image', 'Gemini 2.5 Flash Image', 'image', { prompt: '0.0000003', image: '0.039' }),
]

const semModelo = (modelo: unknown) => erroDoServico(404, `No endpoints found for ${modelo}.`)

/** Today only those that write are listed, unless others are asked for. */
function listar({ epoca, consulta }: Pedido): Resposta {
  const saida = consulta.get('output_modalities') ?? 'text'
  const data = MODELOS.filter(({ architecture }) => epoca === 'antes' || architecture.output_modalities.includes(saida))
  return { corpo: { data } }
}

function conversar(pedido: Pedido): Resposta {
  const { model } = corpoJson(pedido)
  const existe = pedido.epoca === 'antes' || [...MODELOS.map(({ id }) => id), 'openrouter/free'].includes(String(model))
  return existe ? completarConversa(pedido) : semModelo(model)
}

/** The old address asks for width and height, today's for proportions. */
const gerarImagem = (daEpoca: Epoca) => (pedido: Pedido) =>
  pedido.epoca === daEpoca ? desenharPedido(pedido) : erroDoServico(404, 'Not Found')

async function desenharPedido(pedido: Pedido): Promise<Resposta> {
  const { model, prompt, width, height, aspect_ratio: proporcao } = corpoJson(pedido)
  let [largura, altura] = [width, height]
  if (pedido.epoca === 'hoje') {
    if (width || height) return erroDoServico(400, 'Unrecognized keys: "width", "height"')
    if (!MODELOS.some(({ id }) => id === model)) return semModelo(model)
    ;[largura, altura] = proporcao === '16:9' ? [1344, 768] : [1024, 1024]
  }
  const bytes = await desenhar(desenhoPara(prompt, { largura, altura }), 'png')
  return { corpo: { created: 0, data: [{ b64_json: bytes.toString('base64') }] } }
}

function lerChave({ cabecalhos }: Pedido): Resposta {
  const semSaldo = cabecalhos.authorization?.includes('sem-saldo')
  const limites = semSaldo ? { limit: 5, limit_remaining: 0 } : { limit: null, limit_remaining: null }
  return { corpo: { data: { label: 'sk-or-…', usage: 5, is_free_tier: false, ...limites } } }
}

export const openrouter: ServicoSimulado = {
  nome: 'OPENROUTER',
  ambiente: { OPENROUTER_API_KEY: 'sk-or-simulador' },
  recusas: {
    errada: erroDoServico(401, 'User not found.'),
    'sem-saldo': erroDoServico(402, 'Insufficient credits.'),
  },
  rotas: [
    { metodo: 'GET', caminho: /^\/api\/v1\/models$/, publica: true, responder: listar },
    { metodo: 'POST', caminho: /^\/api\/v1\/chat\/completions$/, pago: true, responder: conversar },
    { metodo: 'POST', caminho: /^\/api\/v1\/images\/generations$/, pago: true, responder: gerarImagem('antes') },
    { metodo: 'POST', caminho: /^\/api\/v1\/images$/, pago: true, responder: gerarImagem('hoje') },
    { metodo: 'GET', caminho: /^\/api\/v1\/key$/, responder: lerChave },
  ],
}
