import type { AlinhamentoNarracao } from '@/comum/narracao'
import { comoNumero, comoRegistro, comoTexto } from '@/comum/registro'
import { lerJsonSeguro } from '@/lib/base/json'
import { arquivoDoAlinhamento, paraMs } from './alinhamento'

/** When something is heard in the narration: in seconds, and exactly in milliseconds. */
export interface TempoFalado {
  startSec: number
  endSec: number
  startMs: number
  endMs: number
}

/** Words and sentences of earlier versions know only seconds. What has no time at all is left out. */
export function lerFalados<Texto extends string>(
  falados: unknown,
  texto: Texto,
): (TempoFalado & Record<Texto, string>)[] {
  return (Array.isArray(falados) ? falados : []).flatMap((falado) => {
    const registro = comoRegistro(falado)
    const ms = (exato: unknown, segundos: unknown) => comoNumero(exato) ?? paraMs(comoNumero(segundos) ?? Number.NaN)
    const [startMs, endMs] = [ms(registro.startMs, registro.startSec), ms(registro.endMs, registro.endSec)]
    if (Number.isNaN(startMs + endMs)) return []
    const startSec = comoNumero(registro.startSec) ?? startMs / 1000
    const endSec = comoNumero(registro.endSec) ?? endMs / 1000
    const dito = { [texto]: comoTexto(registro[texto]) } as Record<Texto, string>
    return [{ ...dito, startSec, endSec, startMs, endMs }]
  })
}

/** The stored alignment of a project's narration. Without one, or with one that can't be read, nothing is spoken. */
export async function lerAlinhamento(slug: string) {
  const guardado = comoRegistro(await lerJsonSeguro<unknown>(arquivoDoAlinhamento(slug), null))
  const { method, totalDurationMs, totalDurationSec } = guardado
  return {
    words: lerFalados(guardado.words, 'word'),
    sentences: lerFalados(guardado.sentences, 'text'),
    totalDurationMs: comoNumero(totalDurationMs) ?? paraMs(comoNumero(totalDurationSec) ?? 0),
    /** Not every old record says how its times were found. */
    method: (comoTexto(method) || undefined) as AlinhamentoNarracao['method'] | undefined,
  }
}
