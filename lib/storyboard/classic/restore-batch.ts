/*
 * Gets three new image prompts for each scene of a batch from Gemini and keeps asking until every
 * scene has an entry in the map. Each round asks for the scenes still missing, at most porVez of
 * them, so a failed round loses nothing that came before. A failure is either thrown on, retried
 * after a growing pause, or answered by asking for fewer scenes at once, down to one.
 */
import type { Cena } from '@/comum/episodio'
import { comoNumero, comoRegistro, comoTexto } from '@/comum/registro'
import { esperar } from '@/lib/base/com-limite'
import { geminiJSON } from '@/lib/ia-texto/gemini'
import { QV_ESTILO } from './quorvel-padroes'
import { pedidoDeRestauracao } from './restore-request'

type CenaARestaurar = Pick<Cena, 'numero' | 'narracao'>

/** The new prompts of one scene: context, detail and revelation. */
export interface PromptsRestaurados {
  prompts: [string, string, string]
  comPessoas: boolean
}

interface Lote {
  indice: number
  total: number
  /** Begins each line in the log. */
  prefixo: string
  sinal?: AbortSignal
}

const GEMINI_TIMEOUT_LOTE = 120_000
const TENTATIVAS = 3
const MAIOR_PROMPT = 400

/** Any other failure would only repeat itself. */
const PASSAGEIRA = /timeout|network|429|500|502|503|504|json|vazia/i

/**
 * Doubles from two seconds and adds up to half a second at random. The first failure waits 2000 to
 * 2500 ms and the second 4000 to 4500; after a halving the count is back at 0, so the wait starts
 * from 2000 again.
 */
const recuoMs = (passo: number): number => Math.min(2000 * 2 ** passo + Math.random() * 500, 10_000)

/** Of a scene that the model gave no whole answer for. */
function completar([a, b, c]: string[], narracao: string): PromptsRestaurados['prompts'] {
  const tema = narracao.slice(0, 60).replaceAll('"', '')
  const geral = `Scientific documentary scene related to: ${tema}. ${QV_ESTILO}`.slice(0, MAIOR_PROMPT)
  // Fills only the gaps: if just the second prompt came back empty, the first and third stay as
  // the model wrote them.
  return [a || geral, b || `${geral}, detail view`, c || `${geral}, scientific cutaway`]
}

/**
 * Built once and handed out as the same array to each scene that needs it, so changing one scene's
 * prompts in place would change them all.
 */
const SEM_MODELO = [
  'Premium scientific documentary scene. ',
  'Scientific detail shot, premium documentary style. ',
  'Scientific revelation perspective, documentary cutaway. ',
].map((abertura) => (abertura + QV_ESTILO).slice(0, MAIOR_PROMPT)) as PromptsRestaurados['prompts']

async function pedirPrompts(cenas: CenaARestaurar[]): Promise<Map<number, PromptsRestaurados>> {
  const resposta = comoRegistro(await geminiJSON(pedidoDeRestauracao(cenas), 0.65, 16_384, GEMINI_TIMEOUT_LOTE))
  if (!Array.isArray(resposta.cenas) || !resposta.cenas.length) throw new Error('Resposta sem cenas')
  const escritas = new Map(
    resposta.cenas.map(comoRegistro).map((cena) => [comoNumero(cena.numero) ?? 0, cena] as const),
  )
  return new Map(
    cenas.map(({ numero, narracao }) => {
      // A scene that the model left out reads as an empty record and still gets an entry, so it is
      // not asked for again.
      const { imagem_a, imagem_b, imagem_c, human_required } = escritas.get(numero) ?? {}
      const prompts = [imagem_a, imagem_b, imagem_c].map((prompt) => comoTexto(prompt).trim())
      // One missing prompt is enough to make this false, whatever human_required says, because
      // completar then fills in a general prompt.
      const comPessoas = prompts.every(Boolean) && Boolean(human_required)
      return [numero, { prompts: completar(prompts, narracao), comPessoas }]
    }),
  )
}

/**
 * New prompts for the scenes of one batch. A model that fails three times is asked for half as many at once; a single
 * scene that it still does not answer gets a general prompt.
 */
export async function regenerarLotePrompts(
  cenas: CenaARestaurar[],
  { indice, total, prefixo, sinal }: Lote,
): Promise<Map<number, PromptsRestaurados>> {
  const prontas = new Map<number, PromptsRestaurados>()
  let porVez = cenas.length
  let falhas = 0
  for (;;) {
    const faltam = cenas.filter(({ numero }) => !prontas.has(numero))
    if (!faltam.length) return prontas
    try {
      for (const [numero, prompts] of await pedirPrompts(faltam.slice(0, porVez))) prontas.set(numero, prompts)
    } catch (falha) {
      // An aborted run must leave before the failure is counted, or it would go on retrying.
      sinal?.throwIfAborted()
      const mensagem = falha instanceof Error ? falha.message : String(falha)
      falhas++
      console.warn(`${prefixo} lote ${indice + 1}/${total} tentativa ${falhas} falhou: ${mensagem}`)
      if (falhas < TENTATIVAS && !PASSAGEIRA.test(mensagem)) throw falha
      if (falhas === TENTATIVAS && porVez === 1) {
        for (const { numero } of faltam) prontas.set(numero, { prompts: SEM_MODELO, comPessoas: false })
        return prontas
      }
      if (falhas === TENTATIVAS) {
        // Seven scenes become 3, then 1. It cannot reach 0, because a portion of 1 has already
        // returned above.
        porVez = Math.floor(porVez / 2)
        falhas = 0
      }
      await esperar(recuoMs(Math.max(falhas - 1, 0)), sinal)
    }
  }
}
