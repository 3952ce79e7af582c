/** A channel as its author thinks of it: what it publishes, how it sounds and looks. */
export interface CanalEditorial {
  id: string
  /** Always the id. */
  slug: string
  /** Two or three capital letters. */
  shortLabel: string
  name: string
  icon: string
  /** Tints the channel's rows, badges and buttons: "#RRGGBB". */
  color: string
  category: string
  shortDescription: string
  fullDescription: string
  status: 'active' | 'archived'
  isFavorite: boolean
  isBuiltIn: boolean
  createdAt: string
  updatedAt: string
  editorialProfile: {
    niche: string
    audience: string
    promise: string
    scriptStyle: string
    durationMinMin: number
    durationMinMax: number
    durationSuggestedMin: number
    tone: string
    themes: string[]
    forbiddenTopics: string[]
    ctaStyle: string
    hookType: string
    format: string
    retentionMethod: string
    narrativeStructure: string
    endingStyle: string
  }
  visualProfile: {
    aesthetic: string
    palette: string | Record<string, Record<string, string>>
    allowHumans: boolean
    composition: string
    negativePrompt: string
    /** For images that must show people. */
    negativePromptHumanRequired?: string
    continuityMode: boolean
    promptLanguage: 'en'
    estiloPrompt: 'quorvel' | 'sticks'
    modo: 'quorvel' | '2d'
    pipeline: 'quorvel' | 'yrvana' | 'lunedra' | 'investigacao' | 'standard'
    requiresFullScript: boolean
  }
  voiceProfile: {
    speedWPM: number
    pauseStyle: string
    intensity: string
    voiceType: string
    emotion: string
    dubbingRules: string
  }
  sceneProfile: {
    avgSceneDurationSec: number
    imagesPerScene: number
    secPerImage: number
    rhythmByPhase: Record<'hook' | 'development' | 'climax' | 'conclusion', { minSec: number; maxSec: number }>
    transitionStyle: string
    animationStyle: string
  }
  thumbnailProfile: {
    composition: string
    colors: string
    textStyle: string
    symbols: string[]
    visualStyle: string
    forbidden: string[]
  }
  publishingProfile: {
    frequency: string
    preferredTime: string
    playlist: string
    descriptionTemplate: string
    hashtags: string[]
    cta: string
    endScreen: string
  }
  planningProfile: { firstTenVideos: VideoPlanejado[] }
  preferredTopics: string[]
  customSettings: Record<string, unknown>
}

export interface VideoPlanejado {
  /** 1 to 10. */
  position: number
  title: string
  theme: string
  angle: string
  promise: string
  relatedToPrevious: string
  relatedToNext: string
  status: 'idea' | 'script' | 'scenes' | 'images' | 'editing' | 'scheduled' | 'published'
  notes: string
  plannedDate?: string
}

type Ideia = [
  title: string,
  theme: string,
  angle: string,
  promise: string,
  ligacao?: { anterior?: string; proximo?: string },
]

/** Ten ideas in their order, none begun. */
export const planejar = (ideias: Ideia[]): VideoPlanejado[] =>
  ideias.map(([title, theme, angle, promise, { anterior = '', proximo = '' } = {}], i) => ({
    position: i + 1,
    title,
    theme,
    angle,
    promise,
    relatedToPrevious: anterior,
    relatedToNext: proximo,
    status: 'idea',
    notes: '',
  }))
