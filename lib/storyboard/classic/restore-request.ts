/*
 * Writes the request for three replacement prompts per scene, which restore-batch.ts sends as one
 * text. Each scene becomes a small JSON object with its number and the start of its narration, and
 * the answer has to bring the number back, because prompts are matched to scenes by it. The field
 * names in the last line of the request are the ones restore-batch.ts reads, so both must change
 * together.
 */
import type { Cena } from '@/comum/episodio'
import { QV_ESTILO } from './quorvel-padroes'

const FECHO =
  'Premium scientific cinematic documentary realism, restrained professional color grading, realistic textures, strong depth and scale, clean composition, 16:9.'

/**
 * Stringifying escapes quotes and line breaks in the narration, so each excerpt stays on one line
 * and cannot break the list around it. Only the first 300 characters reach the model.
 */
const trecho = ({ numero, narracao }: Pick<Cena, 'numero' | 'narracao'>): string =>
  JSON.stringify({ numero, narracao: narracao.slice(0, 300) })

/** Asks for three new image prompts for each of these scenes. */
export const pedidoDeRestauracao = (cenas: Pick<Cena, 'numero' | 'narracao'>[]): string =>
  `You are the chief visual director of the premium scientific documentary channel "QUORVEL".

DOCUMENTARY PROFILE:
${QV_ESTILO}

TASK: for each narration excerpt below, write three distinct FLUX1 image prompts in English, for a documentary about science and exploration.

EXCERPTS:
[
${cenas.map(trecho).join(',\n')}
]

VISUAL IDENTITY:
- Premium scientific documentary realism, naturalistic.
- Dramatic but physically plausible lighting.
- Clean composition, strong depth and scale, 16:9.
- Never a plastic look, artificial sheen, anime, video game or CGI.

STRUCTURE OF EACH PROMPT, 70 to 130 words in English, in this order:
1. The main subject, named precisely.
2. Its physical state.
3. The environment and the spatial relations in it.
4. Shot type and camera angle.
5. Plausible lighting.
6. Materials, textures and atmosphere.
7. The sentence "${FECHO}"
8. The sentence "No visible people, no faces, no hands, no text, no logos, no watermark." (without "people" when a human presence is essential for scale; human_required is then true)

PROGRESSION WITHIN A SCENE:
- imagem_a, context: the location in a wide shot that shows its scale.
- imagem_b, detail: an inner process or structure, in close-up.
- imagem_c, revelation: the most intriguing information of the excerpt, as a scientific cutaway or from a new perspective.

RULES:
- Never copy or translate the narration: describe a visual scene.
- Never write in Portuguese.
- The three prompts of a scene must differ in angle, scale or subject.

Return ONLY this JSON, with one entry for each excerpt:
{"cenas": [{"numero": 1, "imagem_a": "...", "imagem_b": "...", "imagem_c": "...", "human_required": false}]}`
