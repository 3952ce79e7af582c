/** A long job as the page sees it. */
export interface ProgressoJob {
  status: 'processando' | 'concluido' | 'cancelado'
  etapa_atual: string
  percentual: number
  cenas_geradas: number
  cenas_alvo: number
  ciclo_expansao: number
  total_ciclos: number
  tempo_decorrido_segundos: number
  tempo_estimado_restante_segundos: number | null
  mensagem: string
}

export interface RotasProgresso {
  'GET /api/progresso/<id>': { resposta: ProgressoJob }
  'DELETE /api/progresso/<id>': { resposta: { ok: true } }
}
