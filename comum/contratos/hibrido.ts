import type { JobAnimacaoAgnes } from '../animacao-agnes'
import type { ConfiguracaoCotaAgnes, RegistroConsumoAgnes, ResumoCotaAgnes } from '../cota-agnes'
import type { TempUploadConfig, TempUploadPublico } from '../upload-temporario'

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

  'GET /api/config/agnes-upload': { resposta: { ok: true; config: TempUploadPublico } }
  /** `action: 'test'` tries the stored settings. Blank keys leave the stored ones. */
  'POST /api/config/agnes-upload': {
    corpo: { action: 'test' } | (Partial<TempUploadConfig> & { accessKeyId?: string; secretAccessKey?: string })
    resposta: { ok: true; mensagem?: string; config?: TempUploadPublico }
  }
  'DELETE /api/config/agnes-upload': { resposta: { ok: true } }

  /** The clips that a project has ordered from Agnes. */
  'GET /api/projetos/<slug>/agnes-jobs': {
    resposta: {
      ok: true
      jobs: JobAnimacaoAgnes[]
      resumo: { total: number; concluidos: number; falharam: number; emAndamento: number }
    }
  }
}
