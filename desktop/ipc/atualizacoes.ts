import { estado } from '../estado'
import { reiniciarEAtualizar, verificarAtualizacoes, versaoAtual } from '../updater'
import { responder } from './canais'

export function registrarIpcAtualizacoes(): void {
  responder('atualizacoes', 'verificar', verificarAtualizacoes)
  responder('atualizacoes', 'reiniciarEAtualizar', () => reiniciarEAtualizar(estado.geracaoAtiva))
  responder('atualizacoes', 'versaoAtual', async () => versaoAtual())
  responder('atualizacoes', 'definirGeracaoAtiva', (ativo) => {
    estado.geracaoAtiva = Boolean(ativo)
  })
}
