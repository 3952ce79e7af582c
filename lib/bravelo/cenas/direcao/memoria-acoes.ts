const ULTIMO_RECURSO = 'standing with a relaxed, upright posture'

/** What the protagonist does where a model's action can't be drawn or has just been seen. */
const ACOES_FALLBACK = [
  'standing thoughtfully with arms crossed',
  'sitting calmly, hands resting on the table',
  'leaning against a wall, looking straight ahead',
  'walking slowly through the space',
  'looking down in quiet thought',
  ULTIMO_RECURSO,
]

/** Poses that models fall back on; an episode has each at most twice. */
const FRASES_GENERICAS = ['arms crossed']
const MAXIMO_POR_FRASE = 2
const RECENTES = 5

/** Phrases that differ only in case and signs have one key. */
export const normalizarChave = (frase: string): string =>
  frase
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, ' ')
    .trim()

export type MemoriaAcoes = ReturnType<typeof criarMemoriaAcoes>

/** Remembers an episode's last actions, so that no picture repeats one. */
export function criarMemoriaAcoes() {
  const recentes: string[] = []
  const vezes = new Map<string, number>()
  const genericasEm = (acao: string) => FRASES_GENERICAS.filter((frase) => normalizarChave(acao).includes(frase))

  const repeteRecente = (acao: string) => recentes.includes(normalizarChave(acao))
  const excedeuFraseGenerica = (acao: string) =>
    genericasEm(acao).some((frase) => (vezes.get(frase) ?? 0) >= MAXIMO_POR_FRASE)
  return {
    repeteRecente,
    excedeuFraseGenerica,
    escolherFallback: (): string =>
      ACOES_FALLBACK.find((acao) => !repeteRecente(acao) && !excedeuFraseGenerica(acao)) ?? ULTIMO_RECURSO,
    registrar(acao: string) {
      recentes.push(normalizarChave(acao))
      if (recentes.length > RECENTES) recentes.shift()
      for (const frase of genericasEm(acao)) vezes.set(frase, (vezes.get(frase) ?? 0) + 1)
    },
  }
}
