import { desenhar, desenhoPara } from '../imagem'
import { corpoJson, type Epoca, type Pedido, type Resposta, type ServicoSimulado } from '../servico'

const MODELO: Record<Epoca, string> = {
  antes: 'black-forest-labs/FLUX.1-schnell',
  hoje: 'stabilityai/stable-diffusion-3-medium-diffusers',
}

const recusar = (status: number, error: string): Resposta => ({ status, corpo: { error } })

async function gerar(pedido: Pedido): Promise<Resposta> {
  const { modelo } = pedido.partes
  if (modelo !== MODELO[pedido.epoca]) return recusar(410, `The requested model ${modelo} is deprecated.`)
  const { inputs, parameters = {} } = corpoJson(pedido) as { inputs?: string; parameters?: Record<string, unknown> }
  const { seed: semente, width: largura, height: altura } = parameters
  return { tipo: 'image/png', corpo: await desenhar(desenhoPara(inputs, { semente, largura, altura }), 'png') }
}

export const huggingface: ServicoSimulado = {
  nome: 'HUGGINGFACE',
  ambiente: { HF_TOKEN: 'hf_simulador' },
  recusas: {
    errada: recusar(401, 'Invalid credentials in Authorization header'),
    'sem-saldo': recusar(402, 'You have exceeded your monthly included credits for Inference Providers.'),
  },
  rotas: [
    { metodo: 'GET', caminho: /^\/api\/whoami-v2$/, responder: () => ({ corpo: { type: 'user', name: 'simulador' } }) },
    { metodo: 'POST', caminho: /^\/hf-inference\/models\/(?<modelo>.+)$/, pago: true, responder: gerar },
  ],
}
