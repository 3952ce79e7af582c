import type { ConfiguracaoCotaAgnes, RegistroConsumoAgnes, ResumoCotaAgnes } from '../cota-agnes'

export interface RotasHibrido {
  'GET /api/config/agnes-cota': {
    resposta: { ok: true; config: ConfiguracaoCotaAgnes; resumo: ResumoCotaAgnes; registros: RegistroConsumoAgnes[] }
  }
  /** Limits over 10,000 s want `confirmarValorAlto`. */
  'PUT /api/config/agnes-cota': {
    corpo: { limiteDiarioSeg: number; videosPlanejados?: number; confirmarValorAlto?: boolean }
    resposta: { ok: true; config: ConfiguracaoCotaAgnes }
  }
  'DELETE /api/config/agnes-cota': { resposta: { ok: true; config: ConfiguracaoCotaAgnes } }
}
