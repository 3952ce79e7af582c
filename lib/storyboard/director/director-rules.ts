/*
 * Holds the fixed wording of the director's instructions to the text model, plus the style suffix
 * that prompts composed without the model also carry. Most sections are plain constants;
 * languageRule and directionRules are functions because they weave in phrases and materials of the
 * documentary at hand, and both leave their extra clause out when the list is empty. batchPrompt
 * sets the sections in order. Their quoted field names tie them to the JSON sent and to the JSON
 * expected back.
 */
import { QV_NEGATIVE } from '@/lib/storyboard/classic/quorvel-padroes'

/** Ends every prompt, the model's and those composed here. */
export const STYLE_SUFFIX =
  'realistic documentary cinematography, natural textures, cinematic composition, historically accurate, no text, no watermark, no logo'
/** The same without a claim about history, for a picture of the environment alone. */
export const SHORT_STYLE_SUFFIX = STYLE_SUFFIX.replace(' historically accurate,', '')

/**
 * "humanAllowed", "suggestedVisualType", "visualTypeGuide" and "negativeHint" are fields that
 * shotForModel writes for each shot. Under another name there, these sentences would point the
 * model at nothing. The ban on weapons is worded without exception, whereas people depend on the
 * flag of the single shot.
 */
export const DOCUMENTARY_POLICY = `DOCUMENTARY POLICY
- This is a documentary, not a war film. It is about its own subject and shows that subject.
- People appear only in shots whose "humanAllowed" is true, and there too without weapons, tactical gear or combat poses. This holds over the plan and the priorities above: where they ask for people and the shot does not allow them, show what people built, used or left behind.
- Weapons, armed soldiers and battlefields never appear. Words such as military, base, city or conflict do not allow them.
- A missile network is shown as a diagram.
- In their place show maps, blueprints, cross-sections, archival documents with redactions, scientific instruments and scans, and wide, exterior or interior views of the documentary's real setting.
- Every shot's "suggestedVisualType" and "visualTypeGuide" are your starting point; its "negativeHint" says what to leave out.`

/** `misleading` are phrases of the script, each with the picture that it really asks for. */
export function languageRule(misleading: readonly string[]): string {
  // Each phrase brings its own leading line break, so an empty list joins to an empty string,
  // which the && below relies on.
  const phrases = misleading.map((phrase) => `\n- ${phrase}`).join('')
  // With no phrases the && yields the empty string and the heading disappears as well; otherwise
  // the model would read an introduction to a list that never comes. "textPt" is the block's
  // narration as blockForModel sends it.
  return `LANGUAGE
Write every prompt in English only, in plain ASCII, without accents and without a single Portuguese word. "textPt" is the Portuguese narration: understand what it means; never translate it word for word.${phrases && `\nPhrases of this script that mislead when taken literally:${phrases}`}`
}

/**
 * Takes the first eight entries of a list separated by a comma and a space, or all of them if
 * there are fewer. They are joined again to open rule 6, so the order of the entries in
 * QV_NEGATIVE decides which ones the model reads.
 */
const NEVER_SHOWN = QV_NEGATIVE.split(', ').slice(0, 8).join(', ')

/** `materials` are the only ones that the documentary shows by itself. */
export const directionRules = (materials: readonly string[]): string => `DIRECTION RULES
1. VERB FIRST. Each shot shows the main action of its narration, guided by "beatVerb" and "beatAction".
   - "o navio bateu no recife" → the hull of a wooden ship splitting on a reef, planks breaking loose in white water
   - "a água subiu durante a noite" → black floodwater creeping over a stone doorstep under a single lantern
   - "ninguém voltou a abrir a porta" → a sealed iron door, rust running down its hinges, untouched dust on the threshold
2. STORY FIRST. The images alone must tell what happens during the shot's window of about three seconds, the way a documentary would explain that sentence.
3. CONTINUITY. The shots of one block are one sequence: the same place, climate, period and palette.
4. CAMERA PROGRESSION. Move from wide to medium to close, or from exterior to interior to detail. Never the same angle, framing or subject twice in a row.
5. SPECIFICITY. Show the real objects, documents and places of this documentary, never a generic stand-in or a landscape that could belong to any film.
   - "a carta de 1755 descreve o tremor" → an ink-stained letter dated 1755 on a worn desk, a cracked plaster wall behind it
   - "três quilômetros abaixo da superfície" → a drill shaft in cross-section, layer under layer, its bit a tiny point at the bottom
6. NEVER: ${NEVER_SHOWN}; no text, watermark or logo; no modern technology in historical scenes; no three similar aerial shots in a row while the narration describes different actions; no armed soldiers, combat, action poses or war imagery.
7. MATERIAL FIDELITY. Never swap a material that the narration names or implies for a more iconic one, and bring in no material from outside the project's visual vocabulary${materials.length ? ` (${materials.join(', ')})` : ''} unless the shot's own text names it.`

/**
 * The two fields named here belong to the reply, one pair per shot, and must match the keys in
 * REPLY_SHAPE. "narrativePurpose" also occurs in the payload, but there it describes a whole
 * block. The last sentence asks for the technique inside the prompt itself, not just in its own
 * field.
 */
export const CINEMATOGRAPHER_RULE = `CINEMATOGRAPHER RULE
For every line, find the feeling or question that it should plant in the viewer: mystery, scale, urgency, revelation, contrast in time, unexpected beauty, danger, isolation, discovery and the like. Write it in "narrativePurpose".
Then choose one concrete, photographable technique that carries it, and write it in "visualTechnique": a composition, a light, an angle or an element. Examples, to be adapted to this documentary's own subject; the list is not closed:
- scale: one small known object beside the vast one
- mystery: the subject half hidden, its outline only in backlight
- urgency: a low sun and long shadows closing in on the subject
- revelation: a foreground that opens like a curtain onto the subject
- contrast in time: the old trace and today's place in one frame
- isolation: a single lit point in a large dark frame
- danger: a crack, an edge or a leaning line that leads the eye to the subject
Purely informative or transitional lines get a plain purpose and a direct technique.
"promptFinalEn" opens with the technique as its dominant idea.`

/**
 * The ids are the link back to the storyboard: askForMissing compares the shotIds of an answer
 * with those of the batch, and whatever is not found is asked for again. The array on the outside
 * matters too, since an answer that is a bare object counts as a failed attempt. The sample ids
 * show the form in which blocks and shots are numbered, so that the model copies the real ones
 * rather than making up its own.
 */
export const REPLY_SHAPE = `REPLY
Answer with valid JSON and nothing else: an array with one element per block, each of its shots answered under its own id.
[
  {
    "blockId": "block_001",
    "shots": [
      {
        "shotId": "block_001_shot_01",
        "narrativePurpose": "what the viewer should feel or ask",
        "visualTechnique": "the technique that carries it",
        "promptFinalEn": "the English image prompt, opening with the technique",
        "motionHint": "slow push-in"
      }
    ]
  }
]`
