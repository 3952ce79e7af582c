/*
 * Decides whether a shot's prompt is usable for making a picture, and sums up the unusable ones
 * over a list of scenes. A prompt passes through checks in a fixed order, and the first that
 * applies gives the reason, so a prompt with several faults reports only one. Comparisons with the
 * narration use normalised text, while the language check needs the accents and works on the
 * original. The report runs the same checks on every shot and keeps just their positions and
 * reasons.
 */
import type { Cena } from '@/comum/episodio'
import { contarPalavras, semAcentos } from '@/comum/texto'

type MotivoPrompt =
  'prompt_vazio' | 'igual_narracao' | 'similar_narracao' | 'em_portugues' | 'muito_curto' | 'generico_demais' | 'valido'

export interface ClassificacaoPrompt {
  corrompido: boolean
  motivo: MotivoPrompt
  descricao: string
}

/**
 * Matched against lower-case words with their accents, so "não" counts but "nao" does not.
 */
const PALAVRAS_FUNCIONAIS_PT = new Set(
  `
  que uma para com não por mais como mas foi ele ela seu sua dos das nos nas num numa isso esse essa este esta está são
  tem ser ter pode quando onde aqui ali ainda já mesmo pelo pela aquele aquela nesse nessa desse dessa sobre entre após
  antes depois apenas toda todo muito pouco então assim agora sempre nunca algo nada tudo cada outro outra novo nova
  grande pequeno primeiro segundo terceiro existem existe nosso nossa nossos nossas debaixo dentro fora abaixo acima
  enquanto embora porque porém entretanto contudo enfim afinal sendo tendo sem até pois lhe lhes deu era vai vem vão faz
  dar ver vim vir eis vez dia mes mês ano nós vós vou
  `
    .trim()
    .split(/\s+/),
)

const ABERTURAS_GENERICAS = [
  'a scene showing',
  'an image of',
  'documentary scene',
  'cinematic shot',
  'visual representation',
  '[prompt visual',
  'prompt visual pendente',
  'prompt visual ausente',
  'sem prompt',
]

const SEMELHANTE = 0.75
/**
 * Reached by 4 function words in 50 (0.08), but not by 3 in 50 (0.06).
 */
const PARTE_EM_PORTUGUES = 0.08
const MINIMO_DE_PALAVRAS = 35

/**
 * Accents go first, because the next step deletes whatever is not a plain letter, digit or space:
 * "Água" would otherwise become "gua". Punctuation leaves no space behind.
 */
const normalizar = (texto: string): string =>
  semAcentos(texto.toLowerCase())
    .replace(/[^a-z0-9\s]/g, '')
    .replace(/\s+/g, ' ')
    .trim()

/**
 * "abc" gives "ab" and "bc". Repeated pairs count once, pairs with a space count too, and a text
 * of fewer than two characters gives none.
 */
const pares = (texto: string): Set<string> => new Set(Array.from(texto.slice(1), (letra, i) => texto[i] + letra))

/** How much two normalised texts share of their pairs of letters, 0 to 1. */
function semelhanca(a: string, b: string): number {
  if (a === b) return 1
  // Twice the shared pairs over the pairs of both: "abcd" and "bcde" share 2 of 3 each, so 4 / 6
  // is about 0.67. Sharing none returns 0 before the division, which also covers two empty sets.
  const [deA, deB] = [pares(a), pares(b)]
  const emAmbos = [...deA].filter((par) => deB.has(par)).length
  return emAmbos ? (2 * emAmbos) / (deA.size + deB.size) : 0
}

function pareceEmPortugues(prompt: string): boolean {
  // Words of one or two letters are left out of both the count and the total.
  const palavras = prompt
    .toLowerCase()
    .replace(/[^a-záéíóúâêôãõçü\s]/g, ' ')
    .split(/\s+/)
    .filter((palavra) => palavra.length > 2)
  const funcionais = palavras.filter((palavra) => PALAVRAS_FUNCIONAIS_PT.has(palavra)).length
  return palavras.length > 0 && funcionais / palavras.length >= PARTE_EM_PORTUGUES
}

/**
 * The space added to both sides makes the opening end at a whole word: "a scene showings" does not
 * match, yet a prompt that consists of the opening alone does.
 */
const ehGenerico = (prompt: string): boolean =>
  ABERTURAS_GENERICAS.some((abertura) => `${prompt.toLowerCase()} `.startsWith(`${abertura} `))

const corrompido = (motivo: MotivoPrompt, descricao: string): ClassificacaoPrompt => ({
  corrompido: true,
  motivo,
  descricao,
})

/** Whether a picture can be made of a shot's prompt; the first fault that applies names it. */
export function classificarPromptTomada(prompt = '', narracao = ''): ClassificacaoPrompt {
  const texto = prompt.trim()
  if (!texto) return corrompido('prompt_vazio', 'Prompt visual vazio — ainda não gerado.')
  const [escrito, falado] = [normalizar(texto), normalizar(narracao)]
  if (texto === narracao.trim() || escrito === falado) {
    return corrompido('igual_narracao', 'Prompt é idêntico à narração (similaridade 1.0).')
  }
  // With no narration this is 0, and the remaining checks decide.
  const parte = semelhanca(escrito, falado)
  if (parte >= SEMELHANTE) {
    return corrompido('similar_narracao', `Prompt muito similar à narração (similaridade ${parte.toFixed(2)}).`)
  }
  // Comes before the length check, so a short Portuguese prompt is reported for its language.
  if (pareceEmPortugues(texto)) {
    return corrompido('em_portugues', 'Prompt parece estar em português. O Quorvel requer prompts em inglês.')
  }
  const palavras = contarPalavras(texto)
  if (palavras < MINIMO_DE_PALAVRAS) {
    const minimo = `Mínimo recomendado: ${MINIMO_DE_PALAVRAS} palavras para o QV.`
    return corrompido('muito_curto', `Prompt muito curto (${palavras} palavras). ${minimo}`)
  }
  if (ehGenerico(texto)) {
    const nenhuma = 'Não representa uma cena específica do documentário.'
    return corrompido('generico_demais', `Prompt é genérico demais. ${nenhuma}`)
  }
  return { corrompido: false, motivo: 'valido', descricao: 'Prompt válido.' }
}

export interface RelatorioPromptsCorrompidos {
  totalCenas: number
  totalTomadas: number
  tomadasCorrompidas: number
  cenasAfetadas: number
  /** `tomada` is the shot's position in its scene, from 1. */
  detalhes: { cena: number; tomada: number; motivo: MotivoPrompt }[]
}

export function relatorioPromptsCorrompidos(cenas: Cena[]): RelatorioPromptsCorrompidos {
  // Positions are assigned before filtering, so they still point to the shot's place in the scene.
  const detalhes = cenas.flatMap(({ numero, narracao, tomadas }) =>
    tomadas
      .map(({ prompt }, i) => ({ cena: numero, tomada: i + 1, ...classificarPromptTomada(prompt, narracao) }))
      .filter((tomada) => tomada.corrompido)
      .map(({ cena, tomada, motivo }) => ({ cena, tomada, motivo })),
  )
  // Affected scenes are counted by distinct number: two bad shots in scene 3 make two shots but
  // one scene.
  return {
    totalCenas: cenas.length,
    totalTomadas: cenas.reduce((soma, { tomadas }) => soma + tomadas.length, 0),
    tomadasCorrompidas: detalhes.length,
    cenasAfetadas: new Set(detalhes.map(({ cena }) => cena)).size,
    detalhes,
  }
}
