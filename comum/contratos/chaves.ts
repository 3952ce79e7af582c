import type { CampoChave, StatusChaves } from '../chaves'

interface RespostaChaves {
  ok: true
  chaves: StatusChaves
}

export interface RotasChaves {
  'GET /api/config/chaves': { resposta: RespostaChaves }
  'POST /api/config/chaves': { corpo: Partial<Record<CampoChave, string>>; resposta: RespostaChaves }
  'DELETE /api/config/chaves': { corpo: { campo: CampoChave }; resposta: RespostaChaves }
}
