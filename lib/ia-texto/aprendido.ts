import { registroGlobal } from '@/lib/base/processo-global'

/**
 * What the process has learned about its text services. It decides whom to ask first, how much to ask for and what is
 * worth a wait, but never keeps a service that the user chose from being asked.
 */
const aprendido = () =>
  registroGlobal('__lumoraServicosDeTexto', () => ({
    /** Models at their limit: until when, and how often in a row they were found there. */
    limites: new Map<string, { ate: number; vezes: number }>(),
    /** How many tokens a model takes at once, and how many a letter of a prompt needs. */
    espacos: new Map<string, { total: number; porLetra: number; ate: number }>(),
    /** The model that last answered for a preferred one that is gone, by service. */
    trocas: new Map<string, Troca>(),
    /** Questions in a row that brought nothing of use, and those among them that nobody answered in time. */
    falhas: 0,
    silencios: 0,
    ultimaFalha: 0,
  }))

interface Troca {
  pedido: string
  usado: string
}

const MINUTO_MS = 60_000
const MAIOR_DESCANSO_MS = 10 * MINUTO_MS
/** By then the user may have another plan. */
const VALIDADE_DO_ESPACO_MS = 60 * MINUTO_MS

/** Requests are counted by the minute or by the day: whoever does not say how long is left alone longer each time. */
export function anotarLimite(modelo: string, esperaSeg: number | null): void {
  const { limites } = aprendido()
  const vezes = (limites.get(modelo)?.vezes ?? 0) + 1
  const descanso = esperaSeg === null ? Math.min(MINUTO_MS * 2 ** (vezes - 1), MAIOR_DESCANSO_MS) : esperaSeg * 1_000
  limites.set(modelo, { ate: Date.now() + descanso, vezes })
}

export const esquecerLimite = (modelo: string): boolean => aprendido().limites.delete(modelo)

export const estaNoLimite = (modelo: string): boolean => Date.now() < (aprendido().limites.get(modelo)?.ate ?? 0)

/** Those at their limit are asked last. */
export const livresPrimeiro = (modelos: readonly string[], nomeDe: (modelo: string) => string): string[] => [
  ...modelos.filter((modelo) => !estaNoLimite(nomeDe(modelo))),
  ...modelos.filter((modelo) => estaNoLimite(nomeDe(modelo))),
]

/** `total` is what the model takes at once, `doPrompt` what the refused prompt took of it. */
export function anotarEspaco(modelo: string, total: number, prompt: string, doPrompt: number): void {
  const ate = Date.now() + VALIDADE_DO_ESPACO_MS
  aprendido().espacos.set(modelo, { total, porLetra: doPrompt / prompt.length, ate })
}

/** The room that a model has for its answer to a prompt; Infinity while it never refused one for its size. */
export function espacoPara(modelo: string, prompt: string): number {
  const espaco = aprendido().espacos.get(modelo)
  if (!espaco || Date.now() > espaco.ate) return Number.POSITIVE_INFINITY
  return Math.floor(espaco.total - espaco.porLetra * prompt.length) - 1
}

export function anotarTroca(servico: string, troca: Troca | undefined): void {
  const { trocas } = aprendido()
  if (troca) trocas.set(servico, troca)
  else trocas.delete(servico)
}

export const trocaDeModelo = (servico: string): Troca | undefined => aprendido().trocas.get(servico)

/** Nobody answers without a key, or with a refused one: asking again at once changes nothing. */
export const semChaveUtil = (mensagem: string): boolean =>
  /ausente|não está configurado|respondeu 40[13]|API.key not valid/i.test(mensagem)

export const anotarResposta = (): void => void Object.assign(aprendido(), { falhas: 0, silencios: 0 })

export function anotarFalha(mensagem: string, silencio: boolean): void {
  const estado = aprendido()
  estado.falhas = semChaveUtil(mensagem) ? 2 : estado.falhas + 1
  estado.silencios = silencio ? estado.silencios + 1 : 0
  estado.ultimaFalha = Date.now()
}

/** Pauses and repeated attempts only help a model that answers now and then. */
export const valeEsperar = (): boolean => aprendido().falhas < 2

const MAIS_SILENCIOS = 4

/** A model that let several questions in a row run out of time would cost hours for a long film. */
export const valePerguntar = (): boolean => aprendido().silencios < MAIS_SILENCIOS

/** Whoever begins a long work asks at least once, and what was learned long ago no longer counts. */
export function darNovaChance(): void {
  const estado = aprendido()
  if (Date.now() - estado.ultimaFalha > MAIOR_DESCANSO_MS) anotarResposta()
  estado.silencios = Math.min(estado.silencios, MAIS_SILENCIOS - 1)
}
