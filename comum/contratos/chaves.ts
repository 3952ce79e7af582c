import type { CampoChave, ProvedorTestavel, ResultadoTeste, StatusChaves } from '../chaves'

interface RespostaChaves {
  ok: true
  chaves: StatusChaves
}

export interface RotasChaves {
  'GET /api/config/chaves': { resposta: RespostaChaves }
  'POST /api/config/chaves': { corpo: Partial<Record<CampoChave, string>>; resposta: RespostaChaves }
  'DELETE /api/config/chaves': { corpo: { campo: CampoChave }; resposta: RespostaChaves }
  /** A key that fails is a 200 as well: read `status`. */
  'POST /api/config/chaves/testar': {
    corpo: { provedor: ProvedorTestavel }
    resposta: { ok: true; resultado: ResultadoTeste }
  }
}
