import { comoRegistro } from '@/comum/registro'
import { comLimite } from '@/lib/base/com-limite'
import { mensagemDe } from '@/lib/base/erro-app'
import { anotarFalha, anotarResposta, valePerguntar } from '@/lib/ia-texto/aprendido'
import { geminiJSON } from '@/lib/ia-texto/gemini'
import { textOr } from '@/lib/storyboard/model-answer'
import type { DocumentaryContext } from './documentary-context'
import { planRequest, type SceneToPlan } from './plan-request'

const TRANSITIONS = ['location', 'time', 'reconstruction', 'comparison', 'metaphor'] as const

/** What the camera shows for one scene or shot. */
export interface CenaPlanejada {
  sceneId: string
  narrationText: string
  visualDescription: string
  environment: string
  location: string
  timePeriod: string
  /** establishing, close-up, aerial, detail, reveal, transition or macro. */
  shotType: string
  connectionToNarration: string
  continuityFromPrevious: string
  transitionToNext: string
  /** True where the narration itself moves to another place or time. */
  hasContextTransition: boolean
  contextTransitionType?: (typeof TRANSITIONS)[number]
  contextTransitionReason?: string
}

export interface VisualPlan {
  documentaryContext: DocumentaryContext
  scenes: CenaPlanejada[]
  _totalScenes: number
  _createdAt: string
}

const CHUNK_SIZE = 20
const SILENCE = 'timeout'
const CHUNK_LIMIT_MS = 55_000
/** With less time left, a request would only be thrown away. */
const LEAST_TIME_MS = 5_000

function normalizePlannedScene(item: unknown): CenaPlanejada {
  if (item === null) throw new Error('VisualPlan response holds an empty entry')
  const answer = comoRegistro(item)
  const transition = TRANSITIONS.find((type) => type === answer.contextTransitionType)
  const reason = answer.contextTransitionReason
  return {
    sceneId: textOr(answer.sceneId, 'unknown'),
    narrationText: textOr(answer.narrationText, ''),
    visualDescription: textOr(answer.visualDescription, 'Documentary establishing shot'),
    environment: textOr(answer.environment, ''),
    location: textOr(answer.location, ''),
    timePeriod: textOr(answer.timePeriod, 'present day'),
    shotType: textOr(answer.shotType, 'establishing'),
    connectionToNarration: textOr(answer.connectionToNarration, ''),
    continuityFromPrevious: textOr(answer.continuityFromPrevious, ''),
    transitionToNext: textOr(answer.transitionToNext, ''),
    hasContextTransition: Boolean(answer.hasContextTransition),
    ...(transition && { contextTransitionType: transition }),
    ...(typeof reason === 'string' && reason && { contextTransitionReason: reason }),
  }
}

/** A scene planned from the context alone. */
function fallbackPlannedScene({ sceneId, narrationText }: SceneToPlan, context: DocumentaryContext): CenaPlanejada {
  const anchor = context.requiredContextualAnchors[0] || context.primarySubject
  const location = context.primaryLocations[0] || context.primarySubject
  const environment = context.geography[0] || location
  return {
    sceneId,
    narrationText,
    visualDescription: `Establishing shot of ${environment}, showing ${anchor} within the documentary context of ${context.centralTheme}. Natural documentary lighting, physically accurate environment.`,
    environment,
    location,
    timePeriod: context.timePeriods[0] || 'present day',
    shotType: 'establishing',
    connectionToNarration: 'Maintains documentary context while representing the narrated concept',
    continuityFromPrevious: '',
    transitionToNext: '',
    hasContextTransition: false,
  }
}

async function planVisualChunk(request: string, limitMs: number): Promise<CenaPlanejada[]> {
  const ask = (listener: AbortSignal) => geminiJSON(request, 0.4, 4096, 45_000, listener)
  const answer = await comLimite(ask, limitMs, SILENCE)
  if (!Array.isArray(answer)) throw new Error('VisualPlan response is not an array')
  return answer.map(normalizePlannedScene)
}

/**
 * Plans the pictures of all scenes, twenty at a time. Never fails and returns within the budget: scenes that the model
 * did not plan by then are planned from the context.
 */
export async function createVisualPlan(
  context: DocumentaryContext,
  scenes: SceneToPlan[],
  budgetMs = 90_000,
): Promise<VisualPlan> {
  const deadline = Date.now() + budgetMs
  const longestWait = scenes.length > CHUNK_SIZE ? CHUNK_LIMIT_MS : budgetMs
  const planned: CenaPlanejada[] = []
  for (let start = 0; start < scenes.length; start += CHUNK_SIZE) {
    const remaining = deadline - Date.now()
    if (remaining < LEAST_TIME_MS || !valePerguntar()) break
    const chunk = scenes.slice(start, start + CHUNK_SIZE)
    const next = scenes[start + CHUNK_SIZE]?.narrationText
    try {
      const request = planRequest(context, chunk, planned.at(-1), next)
      planned.push(...(await planVisualChunk(request, Math.min(remaining, longestWait))))
      anotarResposta()
    } catch (failure) {
      anotarFalha(mensagemDe(failure), mensagemDe(failure) === SILENCE)
      planned.push(...chunk.map((scene) => fallbackPlannedScene(scene, context)))
    }
  }
  const done = new Set(planned.map(({ sceneId }) => sceneId))
  const missing = scenes.filter(({ sceneId }) => !done.has(sceneId))
  return {
    documentaryContext: context,
    scenes: [...planned, ...missing.map((scene) => fallbackPlannedScene(scene, context))],
    _totalScenes: scenes.length,
    _createdAt: new Date().toISOString(),
  }
}

export const findPlannedScene = ({ scenes }: VisualPlan, sceneId: string): CenaPlanejada | undefined =>
  scenes.find((scene) => scene.sceneId === sceneId)
