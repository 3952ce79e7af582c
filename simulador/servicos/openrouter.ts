import { desenhar, desenhoPara } from '../imagem'
import { corpoJson, type Pedido, type Resposta, type ServicoSimulado } from '../servico'
import { completarConversa } from './modelos'

const modelo = (id: string, name: string, saida: 'text' | 'image', pricing: Record<string, string>) => ({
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

async function gerarImagem(pedido: Pedido): Promise<Resposta> {
  const { prompt, width: largura, height: altura } = corpoJson(pedido)
  const bytes = await desenhar(desenhoPara(prompt, { largura, altura }), 'png')
  return { corpo: { created: 0, data: [{ b64_json: bytes.toString('base64') }] } }
}

export const openrouter: ServicoSimulado = {
  nome: 'OPENROUTER',
  ambiente: { OPENROUTER_API_KEY: 'sk-or-simulador' },
  rotas: [
    { metodo: 'GET', caminho: /^\/api\/v1\/models$/, responder: () => ({ corpo: { data: MODELOS } }) },
    { metodo: 'POST', caminho: /^\/api\/v1\/chat\/completions$/, pago: true, responder: completarConversa },
    { metodo: 'POST', caminho: /^\/api\/v1\/images\/generations$/, pago: true, responder: gerarImagem },
  ],
}
