import type { ServicoSimulado } from '../servico'

export const internet: ServicoSimulado = {
  nome: 'INTERNET',
  rotas: [{ metodo: 'GET', caminho: /^\/generate_204$/, responder: () => ({ status: 204, corpo: '' }) }],
}
