import type { ResumoEdicao } from '../edicao'

export interface RotasEdicao {
  'GET /api/edicao-profissional/resumo': { consulta: { slug: string }; resposta: ResumoEdicao }
}
