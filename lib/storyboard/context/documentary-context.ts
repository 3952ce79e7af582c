import { ehRegistro, type Registro } from '@/comum/registro'
import { comLimite } from '@/lib/base/com-limite'
import { mensagemDe } from '@/lib/base/erro-app'
import { anotarFalha, anotarResposta } from '@/lib/ia-texto/aprendido'
import { geminiJSON } from '@/lib/ia-texto/gemini'
import { textOr } from '@/lib/storyboard/model-answer'
import { contextRequest } from './context-request'

/** What a documentary is about, where, when and in which surroundings. Every image prompt is held to it. */
export interface DocumentaryContext {
  title: string
  centralTheme: string
  centralQuestion: string
  primarySubject: string
  primaryLocations: string[]
  secondaryLocations: string[]
  timePeriods: string[]
  predominantClimate: string[]
  geography: string[]
  cultures: string[]
  importantCharacters: string[]
  importantObjects: string[]
  /** The materials that the script names; pictures use no others. */
  concreteVisualVocabulary: string[]
  recurringVisualElements: string[]
  visualStyle: string
  documentaryTone: string
  colorLanguage: string[]
  realismLevel: string
  requiredContextualAnchors: string[]
  /** "phrase → correct visual: …": what a literal reading would turn into a foreign place. */
  likelyVisualConfusions: string[]
  forbiddenOutOfContextElements: string[]
  historicallySensitiveElements: string[]
  dominantBiome: string
  forbiddenBiomes: string[]
  /** What to show where the narration is abstract. */
  abstractFallbackVisual: string
  /** False for a context made without the text model. */
  _fromLLM: boolean
}

const ATTEMPTS = 3
const CALL_LIMIT_MS = 60_000
const SILENCE = 'timeout na análise do roteiro'

function normalizeDocumentaryContext(answer: Registro, title: string): DocumentaryContext {
  const list = (field: string, ...fallback: string[]): string[] => {
    const value = answer[field]
    const texts = Array.isArray(value) ? value.filter((item) => typeof item === 'string') : []
    return texts.length > 0 ? texts : fallback
  }
  const text = (field: string, fallback = '') => textOr(answer[field], fallback)
  const place = list('geography')[0] || list('primaryLocations')[0]
  const climate = list('predominantClimate')[0] || 'natural'
  const anchor = list('requiredContextualAnchors')[0] || "the documentary's main subject"
  return {
    title: text('title', title),
    centralTheme: text('centralTheme', 'Documentary subject'),
    centralQuestion: text('centralQuestion'),
    primarySubject: text('primarySubject', title),
    primaryLocations: list('primaryLocations', 'as described in the script'),
    secondaryLocations: list('secondaryLocations'),
    timePeriods: list('timePeriods', 'present day'),
    predominantClimate: list('predominantClimate', 'as described in the script'),
    geography: list('geography'),
    cultures: list('cultures'),
    importantCharacters: list('importantCharacters'),
    importantObjects: list('importantObjects'),
    concreteVisualVocabulary: list('concreteVisualVocabulary'),
    recurringVisualElements: list('recurringVisualElements'),
    visualStyle: text('visualStyle', 'premium cinematic documentary realism'),
    documentaryTone: text('documentaryTone', 'scientific documentary'),
    colorLanguage: list('colorLanguage', 'natural'),
    realismLevel: text('realismLevel', 'photorealistic'),
    requiredContextualAnchors: list('requiredContextualAnchors', "element related to the documentary's main subject"),
    likelyVisualConfusions: list('likelyVisualConfusions'),
    forbiddenOutOfContextElements: list(
      'forbiddenOutOfContextElements',
      "environments completely unrelated to the documentary's actual setting",
    ),
    historicallySensitiveElements: list('historicallySensitiveElements'),
    dominantBiome: text('dominantBiome', place || 'primary documentary environment'),
    // Models like to repeat the instructions of the template as if they were entries.
    forbiddenBiomes: list('forbiddenBiomes').filter((biome) => biome.length > 2 && !/e\.g\.|word or/.test(biome)),
    abstractFallbackVisual: text(
      'abstractFallbackVisual',
      `wide establishing documentary shot: ${place || 'environment as described in the script'}, ${climate} conditions, featuring ${anchor}, atmospheric depth, cinematic lighting`,
    ),
    _fromLLM: true,
  }
}

/** The four long words that a script uses most. */
function keywordsOf(script: string): string[] {
  const counts = new Map<string, number>()
  for (const token of script.toLowerCase().split(/\s+/)) {
    if (token.length > 5) counts.set(token, (counts.get(token) ?? 0) + 1)
  }
  return [...counts]
    .sort(([, a], [, b]) => b - a)
    .slice(0, 4)
    .map(([token]) => token)
}

/** What can be said of a documentary without the text model. */
export function minimalContext(script: string, title: string): DocumentaryContext {
  const keywords = keywordsOf(script)
  return {
    title,
    centralTheme: `Documentary about ${keywords.join(', ')} as described in the script`,
    centralQuestion: '',
    primarySubject: keywords[0] ?? 'the documentary subject',
    primaryLocations: ['location as described in the script'],
    secondaryLocations: [],
    timePeriods: ['period as described in the script'],
    predominantClimate: ['climate as described in the script'],
    geography: [],
    cultures: [],
    importantCharacters: [],
    importantObjects: [],
    concreteVisualVocabulary: [],
    recurringVisualElements: ["elements central to the documentary's main subject"],
    visualStyle: 'premium cinematic documentary realism',
    documentaryTone: 'scientific documentary',
    colorLanguage: ['natural documentary palette'],
    realismLevel: 'photorealistic',
    requiredContextualAnchors: [
      "visual elements clearly related to the documentary's main subject",
      "environment consistent with the script's setting",
    ],
    likelyVisualConfusions: [],
    forbiddenOutOfContextElements: [
      "environments completely unrelated to the documentary's stated subject and setting",
      "geographic or cultural elements incompatible with the documentary's script",
    ],
    historicallySensitiveElements: [],
    dominantBiome: 'the primary environment and setting described in the narration',
    forbiddenBiomes: ["environments incompatible with this documentary's setting and subject"],
    abstractFallbackVisual:
      'wide establishing documentary shot of the environment described in the narration, atmospheric cinematic lighting, documentary depth, natural tones',
    _fromLLM: false,
  }
}

/**
 * Has the text model read the script once for the whole documentary. Only an abort makes it fail: after three
 * attempts, or when their time is over, a minimal context takes its place.
 */
export async function createDocumentaryContext(
  script: string,
  title: string,
  signal?: AbortSignal,
): Promise<DocumentaryContext> {
  const prompt = contextRequest(script, title)
  const deadline = Date.now() + ATTEMPTS * CALL_LIMIT_MS
  let lastError = ''
  for (let attempt = 1; attempt <= ATTEMPTS && Date.now() < deadline; attempt++) {
    try {
      // One call may ask several models in turn, each with the limit of a call.
      const ask = (listener: AbortSignal) => geminiJSON(prompt, 0.2, 3072, CALL_LIMIT_MS, listener)
      const answer = await comLimite(ask, deadline - Date.now(), SILENCE, signal)
      if (ehRegistro(answer) && typeof answer.centralTheme === 'string' && typeof answer.primarySubject === 'string') {
        anotarResposta()
        return normalizeDocumentaryContext(answer, title)
      }
      throw new Error('incomplete context response')
    } catch (error) {
      signal?.throwIfAborted()
      lastError = mensagemDe(error)
      console.warn(`[documentary-context] Análise de contexto falhou (tentativa ${attempt}/3): ${lastError}`)
    }
  }
  anotarFalha(lastError, lastError === SILENCE)
  console.error(
    `🚨 [documentary-context] "${title}": análise de contexto do roteiro falhou 3x seguidas — usando fallback mínimo sem tema/bioma reais. Último erro: ${lastError}`,
  )
  return minimalContext(script, title)
}
