import { registroGlobal } from '@/lib/base/processo-global'

interface EmCurso {
  resultado: Promise<unknown>
  /** Of everyone who waits for it. */
  sinais: AbortSignal[]
}

const emCurso = () => registroGlobal('__lumoraImagensPedidas', () => new Map<string, EmCurso>())

/** How long an image that nobody was told of waits for the reloaded page. */
const GUARDAR_MS = 600_000

/**
 * Runs a request for one image. An identical one that arrives meanwhile gets the same result, and so does the first
 * one after it when whoever asked was gone by then: a page that was reloaded asks again for what it has paid.
 */
export function umaSoVez<T>(
  pedido: unknown[],
  sinal: AbortSignal,
  gerar: (alguemOuve: () => boolean) => Promise<T>,
  deuCerto: (resultado: T) => boolean = () => true,
): Promise<T> {
  const nome = JSON.stringify(pedido)
  const esquecer = () => emCurso().delete(nome)
  const correndo = emCurso().get(nome)
  if (correndo) {
    correndo.sinais.push(sinal)
    return (correndo.resultado as Promise<T>).finally(() => sinal.aborted || esquecer())
  }
  const sinais = [sinal]
  const alguemOuve = () => sinais.some(({ aborted }) => !aborted)
  const resultado = gerar(alguemOuve)
  emCurso().set(nome, { resultado, sinais })
  resultado.then((feito) => {
    if (!deuCerto(feito) || alguemOuve()) esquecer()
    else setTimeout(esquecer, GUARDAR_MS).unref()
  }, esquecer)
  return resultado
}
