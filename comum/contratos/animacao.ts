import type { EstadoProducao, ModoAnimacao, ResumoAnimacoesLocais } from '../animacao'

export interface RotasAnimacao {
  'GET /api/projetos/<slug>/agnes-producao': { resposta: { ok: true; estado: EstadoProducao } }
  'PATCH /api/projetos/<slug>/agnes-producao': {
    corpo: { modoAnimacao: ModoAnimacao }
    resposta: { ok: true; estado: EstadoProducao }
  }
  'GET /api/projetos/<slug>/animacoes-locais': { resposta: { ok: true; resumo: ResumoAnimacoesLocais } }
  /** Makes the clips that one scene lacks; `ignorada` when it lacked none. */
  'POST /api/projetos/<slug>/animacoes-locais': {
    corpo: { numeroCena: number }
    resposta: { ok: true; ignorada: boolean; resumo: ResumoAnimacoesLocais }
  }
}
