import { desenhar, desenhoPara } from '../imagem'
import { corpoJson, type Pedido, type Resposta, type ServicoSimulado } from '../servico'

async function gerar(pedido: Pedido): Promise<Resposta> {
  const { inputs, parameters = {} } = corpoJson(pedido) as { inputs?: string; parameters?: Record<string, unknown> }
  const { seed: semente, width: largura, height: altura } = parameters
  return { tipo: 'image/png', corpo: await desenhar(desenhoPara(inputs, { semente, largura, altura }), 'png') }
}

export const huggingface: ServicoSimulado = {
  nome: 'HUGGINGFACE',
  ambiente: { HF_TOKEN: 'hf_simulador' },
  rotas: [
    { metodo: 'GET', caminho: /^\/api\/whoami-v2$/, responder: () => ({ corpo: { type: 'user', name: 'simulador' } }) },
    { metodo: 'POST', caminho: /^\/hf-inference\/models\/.+$/, pago: true, responder: gerar },
  ],
}
