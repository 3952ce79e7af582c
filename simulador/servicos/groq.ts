import type { ServicoSimulado } from '../servico'
import { completarConversa } from './modelos'

export const groq: ServicoSimulado = {
  nome: 'GROQ',
  ambiente: { GROQ_API_KEY: 'gsk_simulador' },
  rotas: [
    { metodo: 'GET', caminho: /^\/openai\/v1\/models$/, responder: () => ({ corpo: { object: 'list', data: [] } }) },
    { metodo: 'POST', caminho: /^\/openai\/v1\/chat\/completions$/, pago: true, responder: completarConversa },
  ],
}
