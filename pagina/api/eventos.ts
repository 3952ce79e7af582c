import { limparEvento } from '@/comum/evento-renderer'
import { api } from './cliente'

interface Evento {
  acao: string
  antes?: Record<string, unknown>
  depois?: Record<string, unknown>
  endpoint?: string
  statusHttp?: number
  erro?: unknown
}

/** Notes what the user did, for a support report. Nobody waits for it, and a lost note harms nothing. */
export function registrarEventoRenderer(evento: Evento): void {
  api('POST /api/renderer-events', { corpo: { ...limparEvento({ ...evento }) }, manterVivo: true }).catch(() => {})
}
