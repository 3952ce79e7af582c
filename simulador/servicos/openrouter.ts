import type { ServicoSimulado } from '../servico'
import { completarConversa } from './modelos'

export const openrouter: ServicoSimulado = {
  nome: 'OPENROUTER',
  ambiente: { OPENROUTER_API_KEY: 'sk-or-simulador' },
  rotas: [{ metodo: 'POST', caminho: /^\/api\/v1\/chat\/completions$/, pago: true, responder: completarConversa }],
}
