import { erroDoServico, type ServicoSimulado } from '../servico'
import { completarConversa } from './modelos'

export const githubModels: ServicoSimulado = {
  nome: 'GITHUB_MODELS',
  ambiente: { GITHUB_TOKEN: 'ghp_simulador' },
  rotas: [
    {
      metodo: 'POST',
      caminho: /^\/chat\/completions$/,
      pago: true,
      responder: (pedido) =>
        pedido.epoca === 'hoje' ? erroDoServico(410, 'GitHub Models has been retired.') : completarConversa(pedido),
    },
  ],
}
