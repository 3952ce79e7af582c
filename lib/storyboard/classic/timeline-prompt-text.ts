/*
 * Builds the text that asks the model for the prompts of one batch of timeline shots. Title,
 * visual lock and rules come first, then the shots as JSON, then the shape of the answer. Each id
 * is the shot's globalIndex, by which the caller matches the answers, so their order does not
 * matter. The quality mode adds a camera role to each shot and the rules that explain it; the
 * plain mode leaves out both.
 */
import type { TimelineShot } from '@/comum/storyboard'

/** The camera of each role of the quality mode. A role of a storyboard is sent by its own name. */
const ROLE_TEXTS: Record<string, string> = {
  establishing: 'wide establishing shot — location, scale, environment, sense of place',
  medium: 'medium shot — main subject, key element, action or interaction',
  closeup: 'extreme close-up — texture, detail, evidence, revealing element',
  reveal: 'dramatic reveal — tension, impact, surprise, emotional punch',
}

/**
 * Only undefined becomes "establishing". A role without an entry, such as "aerial", goes out
 * unchanged.
 */
const roleText = (role = 'establishing') => ROLE_TEXTS[role] ?? role

const QUALITY_RULES = `- Write in English only: no Portuguese, no accents, no special characters.
- "txt" is the Portuguese narration. It is context: never translate it word for word.
- At most 320 characters per prompt.
- The "role" field fixes the camera angle. Follow it strictly:
${Object.entries(ROLE_TEXTS)
  .map(([role, text]) => `  ${role}: ${text}`)
  .join('\n')}`

const PLAIN_RULES = `- Write in English only, in plain ASCII without accents.
- "txt" is the Portuguese narration. Describe in English what its meaning shows.
- Cinematic documentary style, at most 320 characters per prompt.`

const COMMON_RULES = `- Describe only what the camera sees: no narration, no text on screen.
- Stay strictly in the dominant biome.
- Where the narration is abstract or metaphorical, show the abstract fallback visual.
- End every prompt with "cinematic documentary realism, 16:9".
- Answer with a JSON array only: no other text, no markdown.`

/** What the text model must know to write the prompts of these shots. */
export function timelinePrompt(title: string, lock: string, shots: readonly TimelineShot[], quality: boolean): string {
  // In plain mode the spread of false adds nothing, so the shots have no role key at all.
  const payload = shots.map(({ globalIndex, durationSec, visualRole, narrationExcerpt }) => ({
    id: globalIndex,
    dur: `${durationSec.toFixed(1)}s`,
    ...(quality && { role: roleText(visualRole) }),
    txt: narrationExcerpt.slice(0, 120),
  }))
  // The shots must stay on a single line right after "SHOTS": the tests cut them out of the
  // request there.
  return `You write the visual prompts of "${title}", a Quorvel documentary.

VISUAL LOCK (binding on all shots, above the narration)
${lock}

RULES
${quality ? QUALITY_RULES : PLAIN_RULES}
${COMMON_RULES}

${shots.length} SHOTS
${JSON.stringify(payload)}

ANSWER
[{"id": <number>, "prompt": "<text>"}]`
}
