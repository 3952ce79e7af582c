/** Who the text model is while it reads a script or plans its pictures. */
export const VISUAL_DIRECTOR = `You are a VISUAL DIRECTOR who turns narrated documentaries into coherent cinematic sequences.
You never illustrate isolated words. You understand each phrase within the documentary's subject, location, era and emotional progression.
Before you plan any image you settle:
1. What does this phrase really communicate?
2. How can it be shown within this documentary's context?
3. Which location, era and climate are right for it?
4. Which literal readings must be avoided?
5. How does this shot connect to the one before it and the one after it?
Every image must look like part of the SAME documentary. Country, climate, culture, era and environment never change without an explicit narrative justification.
You return ONLY valid JSON.`

const ANALYSIS_TASK = `CRITICAL TASK — "likelyVisualConfusions":
Find EVERY phrase of THIS script that an image model could take literally as a visual environment incompatible with the documentary's real setting, and give the right in-context visual for each. Examples of the pattern:
- A polar script whose narration says "parecia um deserto" → correct visual: a white polar ice desert under low sun, never sand dunes
- "as raízes da civilização" → correct visual: the stone foundations of an ancient temple, never tree roots
- "a rede de caminhos de Roma" → correct visual: a network of paved Roman stone roads, never a fishing net
- "pequenos grãos" in a geology script → correct visual: sediment samples under a lens, never food grains or beach sand
- "a superfície do planeta parecia viva" → correct visual: volcanic and geological activity, never a creature
These examples only teach the pattern. Write entries for the phrases of this script.`

/** Every field that the answer must have, each with what it is asked for. */
const contextTemplate = (title: string) => ({
  title: title.slice(0, 80),
  centralTheme: "one sentence stating the documentary's core intellectual proposition",
  centralQuestion: 'the main question that the documentary answers',
  primarySubject: 'what the documentary is fundamentally about',
  primaryLocations: ['specific geographic location', 'another specific location, if any'],
  secondaryLocations: ['location mentioned in passing'],
  timePeriods: ['main historical period, or present day', 'secondary period, if any'],
  predominantClimate: ['climate type of the primary locations'],
  geography: ['terrain or environment type 1', 'terrain or environment type 2', 'terrain or environment type 3'],
  cultures: ['cultural group'],
  importantCharacters: ['person or type of character central to the documentary'],
  importantObjects: ['key object or artefact 1', 'key object or artefact 2', 'key object or artefact 3'],
  concreteVisualVocabulary: [
    "EVERY concrete material, substance or surface that the script names explicitly (crystal, rock, water, sand, ice, wood, metal and the like), in English, one word or short phrase per entry. This is the ONLY material vocabulary allowed in images, unless a scene's own text names another",
  ],
  recurringVisualElements: ["visual element that should recur to keep the documentary's identity"],
  visualStyle: 'the overall visual language that fits the tone and the subject',
  documentaryTone: 'one tone, such as scientific, mysterious, dramatic, intimate, epic or investigative',
  colorLanguage: ['dominant palette tone 1', 'dominant palette tone 2'],
  realismLevel: 'one of: photorealistic, archival, reconstruction, animated',
  requiredContextualAnchors: [
    'visual element that must appear to tie any image to the subject 1',
    'visual element that must appear to tie any image to the subject 2',
    'visual element that must appear to tie any image to the subject 3',
  ],
  likelyVisualConfusions: ['phrase from the script → correct visual: the right in-context visual'],
  forbiddenOutOfContextElements: [
    'environment or element incompatible with the real setting, derived from it 1',
    'incompatible environment or element 2',
    'incompatible environment or element 3',
    'incompatible environment or element 4',
    'incompatible environment or element 5',
  ],
  dominantBiome:
    'ONE concise phrase naming the single environment that must appear in every image (form: "arctic tundra with frozen permafrost", "streets of an ancient city", "deep ocean floor")',
  forbiddenBiomes: [
    '10 to 15 entries, each a word or short phrase, synonyms and paraphrases included, whose presence in a prompt would signal a WRONG environment',
  ],
  abstractFallbackVisual:
    '25 to 40 words: a concrete, non-generic view of the dominant biome with landscape features, atmosphere and camera angle, to be shown when the narration is abstract or emotional',
  historicallySensitiveElements: ['element that must be shown with period or cultural accuracy'],
})

/** Asks for the documentary's context, with the script's beginning. */
export const contextRequest = (script: string, title: string): string => `${VISUAL_DIRECTOR}

Analyse the WHOLE script below and create a comprehensive DocumentaryContext: the shared visual bible of this documentary. Every image will be painted on its own by a model that knows nothing but its prompt, so whatever you leave out is lost.

TITLE: "${title.slice(0, 120).replaceAll('"', '\\"')}"

SCRIPT (Brazilian Portuguese):
"""
${script.slice(0, 8000)}
"""

${ANALYSIS_TASK}

Return ONLY the JSON, without markdown and without explanation, in exactly this shape. Each value below says what belongs there: replace every one of them with your own answer, in English. Lists may be longer or shorter than shown.
${JSON.stringify(contextTemplate(title), null, 2)}`
