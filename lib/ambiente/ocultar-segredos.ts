import { ehRegistro } from '@/comum/registro'
import { chavesGuardadas } from '@/lib/secrets/config-usuario'

const OCULTO = '[REDACTED]'

/** What a key looks like that this computer no longer knows. */
const FORMAS: [RegExp, string][] = [
  [/sk-[\w-]{16,}/g, OCULTO],
  [/AIza[\w-]{20,}/g, OCULTO],
  [/bearer\s+[\w.-]{16,}/gi, `Bearer ${OCULTO}`],
  [/[A-Za-z0-9]{32,}/g, OCULTO],
]

/** Shorter ones are no keys, and would take ordinary words with them. */
const MENOR_CHAVE = 8

/** Every key that is set, also as addresses write it; the longest first, or one could leave the end of another. */
async function chavesDefinidas(): Promise<string[]> {
  const doAmbiente = Object.entries(process.env).filter(([nome]) => /KEY|TOKEN|SECRET/i.test(nome))
  const chaves = [...(await chavesGuardadas().catch(() => [])), ...doAmbiente.map(([, valor = '']) => valor)]
    .map((chave) => chave.trim())
    .filter((chave) => chave.length >= MENOR_CHAVE)
  return [...new Set(chaves.flatMap((chave) => [chave, encodeURIComponent(chave)]))].sort((a, b) => b.length - a.length)
}

/** Texts are stored cut, and the cut may go through a key. */
function ocultarInicioNoFim(texto: string, chave: string): string {
  const inicio = texto.lastIndexOf(chave.slice(0, MENOR_CHAVE))
  return inicio >= 0 && chave.startsWith(texto.slice(inicio)) ? texto.slice(0, inicio) + OCULTO : texto
}

/** Takes every key out of a text: those that are set by their value, all others by their form. */
export async function prepararOcultacao(): Promise<(texto: string) => string> {
  const chaves = await chavesDefinidas()
  return (texto) => {
    const semAsDefinidas = chaves.reduce(
      (limpo, chave) => ocultarInicioNoFim(limpo.replaceAll(chave, OCULTO), chave),
      texto,
    )
    return FORMAS.reduce((limpo, [forma, marca]) => limpo.replace(forma, marca), semAsDefinidas)
  }
}

/** JSON whose names and texts are hidden one by one: in the finished text, a mark could break what surrounds it. */
export const jsonOculto = (valor: unknown, ocultar: (texto: string) => string): string =>
  JSON.stringify(
    valor,
    (_, parte) => {
      if (typeof parte === 'string') return ocultar(parte)
      if (!ehRegistro(parte)) return parte
      return Object.fromEntries(Object.entries(parte).map(([nome, campo]) => [ocultar(nome), campo]))
    },
    2,
  )
