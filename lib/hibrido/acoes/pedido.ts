import type { RespostaHibrida } from '@/comum/contratos/hibrido'
import type { Episodio } from '@/comum/episodio'
import type { LoteHibrido } from '@/comum/lote-hibrido'
import type { Registro } from '@/comum/registro'
import { ErroApp } from '@/lib/base/erro-app'
import { resumirLote } from '../regras-lote'

/** What an action on a project's batch gets to see. */
export interface PedidoHibrido {
  slug: string
  episodio: Episodio
  campos: Registro
}

export interface PedidoNoLote extends PedidoHibrido {
  lote: LoteHibrido
}

export const comLote = (lote: LoteHibrido | null, mais: Partial<RespostaHibrida> = {}): RespostaHibrida => ({
  ok: true,
  lote,
  progresso: lote && resumirLote(lote),
  ...mais,
})

/** A refusal that shows how the batch stands. */
export const recusa = (status: number, mensagem: string, lote?: LoteHibrido, dados: Registro = {}): ErroApp =>
  new ErroApp(status, mensagem, { dados: { ...(lote && { lote, progresso: resumirLote(lote) }), ...dados } })

export function exigirConfirmacao({ confirmar }: Registro): void {
  if (confirmar !== true) throw recusa(409, 'Confirmação explícita necessária.')
}
