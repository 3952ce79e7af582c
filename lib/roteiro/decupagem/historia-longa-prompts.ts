import type { VisualBrief } from './medieval/brief'
import { localConhecido } from './medieval/locais'

/** The look of every picture of a long story. */
export const ESTILO_MEDIEVAL =
  'medieval illuminated-manuscript illustration, naive proportions, thick black outlines, flat even lighting, aged parchment background #E8D9B0, earthy palette of ochre red #A8362A, grey-blue #5A7A8C, olive green #5C7048 and mustard gold #C9A227, hand-painted flat illustration in the manner of an illustrated book, no photorealism, no photography, no 3D render, no realistic rendering, no depth of field, no lens flare, no bokeh, no HDR, no cinematic lighting, figures with two arms, natural pose, head facing forward or in profile consistently with the body, single figure'

/** Asks a text model to cut a short story into beats and to describe the picture of each. */
export const promptDosBeats = (
  roteiro: string,
): string => `You are an art director who writes the image prompts for the video of a medieval bedtime story, told by a calm narrator.

CRITICAL GOAL
Every image is a complete, readable scene that shows WHERE the story happens. Without any text on screen, the viewer understands at once:
- who is there;
- where it is: the exact location of the script;
- what is happening.

LOCATION RULE (THE MOST IMPORTANT ONE)
Find the location that the script names or implies, and use it. Never fall back to a generic castle interior.
- Interior: kitchen, corridor, scriptorium, chapel, sleeping quarters, great hall, tavern, monastery, peasant house.
- Exterior: forest, road, farmland, river bank, stone bridge, village square, castle gate, battlements, night landscape.
- Mixed: inner courtyard, castle garden.
Exterior scenes are wide shots with sky or horizon and natural light.

VISUAL STYLE (the same for every location)
Refined medieval 2D flat illustration in a warm parchment palette: aged cream background #E8D9B0 with earthy ochre red, grey-blue, olive green and mustard gold. Clean thick black outlines, simple expressive shapes, flat lighting. A full storytelling composition: environment, characters and action are all visible. No photorealism, no 3D, no photography.

FORBIDDEN
- Any text, letters, words, numbers or handwriting in the image.
- Isolated objects on empty backgrounds.
- Abstract concept art.

ABSTRACT NARRATION BECOMES A CONCRETE SCENE
- "O sal era precioso" → a cook measuring salt from a small clay pot in the castle kitchen.
- "Fazia muito frio" → inhabitants warming themselves by an enormous fireplace.
- "A viagem começou" → travellers setting out on a winding dirt road.
- "Os pescadores trabalhavam no rio" → nets cast from the river bank at dawn.

YOUR TASK
Divide the script into beats of about 38 to 50 words each, in its order. The beats together hold the whole script: leave nothing out, repeat nothing, change no word. For each beat give:
- "visual_brief": the structured analysis of its scene;
- "imagem_a": a complete English image prompt of 50 to 70 words;
- "animation_prompt": a very slow camera movement, in 10 to 15 words.

Answer with JSON only, in this form:
{
  "titulo": "título da história, em português",
  "personagem": { "nome": "nome do protagonista", "descricaoVisual": "" },
  "beats": [
    {
      "numero_beat": 1,
      "trecho_roteiro": "the exact Portuguese excerpt of the script",
      "visual_brief": {
        "who": "who is in the picture, in English",
        "location": "the medieval location, in English",
        "interior_or_exterior": "interior, exterior or mixed",
        "action": "what they are doing, in English",
        "key_objects": ["object 1", "object 2", "object 3", "object 4"],
        "mood": "calm, cozy, tense, festive, melancholic or adventurous",
        "lighting": "the light of this place and hour",
        "readability_goal": "viewer immediately understands: [what]"
      },
      "imagem_a": "Complete medieval illustrated scene, [wide shot or medium-wide shot], [who] in [location], [action], [key objects] clearly visible, [mood] mood, [lighting], [open landscape composition or complete interior composition], refined medieval 2D flat illustration, warm aged parchment palette, clean thick black outlines, no text",
      "animation_prompt": "very slow camera [movement], [a motion that belongs to this environment], calm sleep-story pace"
    }
  ]
}

SCRIPT (in Portuguese):
"""
${roteiro}
"""`

const COMPOSICOES: Record<string, string> = {
  exterior: 'open landscape composition, visible sky and horizon, natural light,',
  mixed: 'partially open courtyard composition, natural light through archways,',
}

export const montarPromptImagemMedieval = (brief: VisualBrief): string =>
  [
    'Complete medieval illustrated scene,',
    `${brief.framing}:`,
    `${brief.who} in ${brief.location},`,
    `${brief.action}.`,
    `Scene clearly includes: ${brief.keyObjects.slice(0, 4).join(', ')}.`,
    `${brief.mood} atmosphere, ${brief.lighting}.`,
    COMPOSICOES[brief.interiorOrExterior] ?? 'complete interior composition, warm indoor lighting,',
    'Refined medieval 2D flat illustration, warm aged parchment palette, clean thick black outlines, simple expressive shapes, full storytelling composition, all scene elements visible and readable, calm historical bedtime story, animation-friendly stable framing,',
    `subtle motion: ${brief.motionCues.slice(0, 2).join(', ')}.`,
    'No text, no letters, no words, no handwriting, no writing anywhere in the image.',
    `Viewer understands: ${brief.readabilityGoal}.`,
  ].join(' ')

const MOVIMENTOS_DE_CAMERA = [
  'very slow push forward',
  'gentle parallax drift left',
  'extremely slow zoom out',
  'slow panoramic drift right',
  'gentle zoom in very slowly',
  'almost static with subtle depth shift',
]

export function montarPromptAnimacaoMedieval(brief: VisualBrief, numero: number): string {
  const fora = brief.interiorOrExterior === 'exterior'
  const camera = MOVIMENTOS_DE_CAMERA[numero % MOVIMENTOS_DE_CAMERA.length]
  const movimento = brief.motionCues[0] ?? (fora ? 'gentle breeze stirring elements' : 'soft light shifting')
  const lugar = brief.location.split(/\s+/).slice(-2).join(' ')
  const ambiente = fora ? 'open landscape' : 'warm indoor'
  return `${camera}, ${movimento}, ${ambiente} ${lugar} mood, calm sleep story pace, no cuts, continuous smooth loop`
}

const FOTOGRAFICOS =
  /\b(?:photorealistic|photorealism|realistic rendering|cgi|hyperrealistic|3d render|cinematic lighting|cinematic photography|depth of field|lens flare|bokeh)\b/gi

/** Models write of photographs however plainly they are told not to. */
export function limparPromptMedieval(texto: string): string {
  const limpo = texto.trim().replace(FOTOGRAFICOS, 'flat 2D illustration')
  return /no text/i.test(limpo) ? limpo : `${limpo}, no text, no letters, no words, no handwriting`
}

/** How well a picture tells its scene, from 0 to 100. */
export function pontuarClarezaCena({ who, location, action, keyObjects, lighting }: VisualBrief): number {
  const lugar = location === 'medieval castle interior' ? 8 : 20
  const acao = action.length > 50 ? 20 : action.length > 25 ? 12 : 0
  const alguem = !who ? 0 : who.startsWith('medieval inhabitants') ? 8 : 15
  const luz = lighting.length > 30 ? 5 : 0
  return Math.min(100, 25 + lugar + acao + alguem + Math.min(15, 3 * keyObjects.length) + luz)
}

export const montarNotasVisuais = (segundos: number, loop: boolean): string =>
  [
    `Cena de ${Math.round(segundos)}s — composição de cena completa, quem/onde/o quê visíveis imediatamente.`,
    ...(loop ? ['Loop contemplativo recomendado.'] : []),
    'Ritmo de história para dormir medieval. Framing estável, sem texto.',
  ].join(' ')

/** How much of a place the picture shows. */
export const enquadramentoDe = (local: string): string =>
  localConhecido(local)?.classe === 'exterior' ? 'wide shot' : 'medium-wide shot'
