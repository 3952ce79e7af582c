import type { ColetorCusto, EventoCusto } from '@/comum/custo'
import { comoRegistro, type Registro } from '@/comum/registro'
import { geminiJSON } from '@/lib/ia-texto/gemini'
import { registrarCusto } from '@/lib/storage/custo'

const MODELO = process.env.GEMINI_MODEL || 'gemini-2.5-pro'

/** A whole script is long, and takes its time. */
export const ROTEIRO_INTEIRO = { maxTokens: 32_768, limiteMs: 280_000 }

interface Pedido {
  prompt: string
  temperatura: number
  maxTokens: number
  limiteMs?: number
  /** Under which step its cost is recorded. */
  etapa?: EventoCusto['etapa']
  coletor?: ColetorCusto
}

/** Asks the text service. `ler` refuses an answer that is not what was asked for; only one that it accepts has a cost. */
export async function pedirTextoBRV<T>(pedido: Pedido, ler: (resposta: Registro) => T): Promise<T> {
  const { prompt, temperatura, maxTokens, limiteMs, etapa = 'roteiro', coletor } = pedido
  const lida = ler(comoRegistro(await geminiJSON(prompt, temperatura, maxTokens, limiteMs)))
  if (coletor) await registrarCusto(coletor, etapa, MODELO, 'chamada', 1)
  return lida
}
