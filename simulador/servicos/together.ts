import { IMAGE_MODELS } from '@/comum/imagens/modelos'
import { enderecoDoDesenho, rotaDosArquivos } from '../arquivos'
import { desenhoPara } from '../imagem'
import { corpoJson, erroDoServico, type Pedido, type Resposta, recusaDoServico, type ServicoSimulado } from '../servico'

const modelo = (id: string, display_name: string, amountUsd: number, unit = 'megapixel') => ({
  id,
  display_name,
  type: 'image',
  pricing: { amountUsd, unit },
})

const MODELOS = [
  modelo('Rundiffusion/Juggernaut-Lightning-Flux', 'Juggernaut Lightning Flux', 0.0017),
  modelo('black-forest-labs/FLUX.1-schnell', 'FLUX.1 Schnell', 0.0027),
  modelo('Qwen/Qwen-Image', 'Qwen Image', 0.0058),
  modelo('black-forest-labs/FLUX.2-pro', 'FLUX.2 Pro', 0.03, 'image'),
  { id: 'meta-llama/Llama-3.3-70B-Instruct-Turbo', display_name: 'Llama 3.3 70B', type: 'chat' },
]

/** Today's list names prices by the token, and none for images. */
const SEM_PRECO = { hourly: 0, input: 0, output: 0, base: 0, finetune: 0 }

const listar = ({ epoca }: Pedido): Resposta => ({
  corpo: epoca === 'antes' ? MODELOS : MODELOS.map((modelo) => ({ ...modelo, pricing: SEM_PRECO })),
})

function gerar(pedido: Pedido): Resposta {
  const { model, prompt, seed, width, height } = corpoJson(pedido)
  if (!model || !prompt) return erroDoServico(400, 'model and prompt are required')
  if (pedido.epoca === 'hoje' && !IMAGE_MODELS.some(({ apiModel }) => apiModel === model)) {
    return recusaDoServico(400, 'model_not_available', `Unable to access model ${model}.`)
  }
  if (Number(width) % 8 || Number(height) % 8) return erroDoServico(400, 'width and height must be multiples of 8')
  const desenho = desenhoPara(prompt, { semente: seed, largura: width, altura: height })
  return {
    corpo: {
      id: 'sim',
      model,
      object: 'list',
      data: [{ index: 0, url: enderecoDoDesenho(pedido.endereco, 'TOGETHER', desenho) }],
    },
  }
}

export const together: ServicoSimulado = {
  nome: 'TOGETHER',
  ambiente: { TOGETHER_API_KEY: 'simulador-together' },
  recusas: {
    errada: recusaDoServico(401, 'invalid_api_key', 'Invalid API key provided.'),
    'sem-saldo': recusaDoServico(402, 'credit_limit_exceeded', 'Credit limit exceeded.'),
    'conta-nova': recusaDoServico(
      403,
      'third_party_data_sharing_blocked',
      'This model requires third-party data sharing to be enabled for your organization.',
    ),
  },
  rotas: [
    { metodo: 'GET', caminho: /^\/v1\/models$/, responder: listar },
    { metodo: 'POST', caminho: /^\/v1\/images\/generations$/, pago: true, responder: gerar },
    rotaDosArquivos('TOGETHER'),
  ],
}
