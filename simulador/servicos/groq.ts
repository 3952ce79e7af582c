import { corpoJson, type Pedido, type Resposta, recusaDoServico, type ServicoSimulado } from '../servico'
import { completarConversa } from './modelos'

const MODELOS = ['llama-3.3-70b-versatile', 'llama-3.1-8b-instant', 'openai/gpt-oss-120b', 'openai/gpt-oss-20b']

function conversar(pedido: Pedido): Resposta {
  const { model } = corpoJson(pedido)
  return MODELOS.includes(String(model))
    ? completarConversa(pedido)
    : recusaDoServico(404, 'model_not_found', `The model \`${model}\` does not exist or you do not have access to it.`)
}

const listar = (): Resposta => ({ corpo: { object: 'list', data: MODELOS.map((id) => ({ id, object: 'model' })) } })

export const groq: ServicoSimulado = {
  nome: 'GROQ',
  ambiente: { GROQ_API_KEY: 'gsk_simulador' },
  recusas: {
    errada: recusaDoServico(401, 'invalid_api_key', 'Invalid API Key'),
    'sem-saldo': recusaDoServico(429, 'rate_limit_exceeded', 'Rate limit reached for tokens per day (TPD).'),
  },
  rotas: [
    { metodo: 'GET', caminho: /^\/openai\/v1\/models$/, responder: listar },
    { metodo: 'POST', caminho: /^\/openai\/v1\/chat\/completions$/, pago: true, responder: conversar },
  ],
}
