import type { ServicoSimulado } from '../servico'
import { completarConversa } from './modelos'

export const githubModels: ServicoSimulado = {
  nome: 'GITHUB_MODELS',
  ambiente: { GITHUB_TOKEN: 'ghp_simulador' },
  rotas: [{ metodo: 'POST', caminho: /^\/chat\/completions$/, pago: true, responder: completarConversa }],
}
