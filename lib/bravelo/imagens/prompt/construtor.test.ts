/*
 * Checks the prompt builder from outside, through the texts it returns for small made-up episodes.
 * `promptsDe` builds the prompts of an episode in scene order, and `enquadramentosDe` reads back
 * from them which framing each scene got. The tests cover the turns of framings, stages and
 * environments, the negative prompt, the trimming to a token limit and the rewriting of repeated
 * prompts. Many expectations are exact pieces of text, so a change in the wording or order of a
 * prompt's parts shows up here.
 */
import { expect, test, vi } from 'vitest'
import type { CenaBRV, EstagioBRV, PersonagemBRV } from '@/comum/bravelo'
import { construirConstrutorPromptBRV } from './construtor'
import { ENQUADRAMENTOS, type Enquadramento } from './enquadramento'
import { estimarTokens } from './orcamento'
import { evitarRepeticoes } from './prompts-das-cenas'

// Keeps whatever the tested code logs out of the test output.
for (const nivel of ['log', 'warn', 'error'] as const) vi.spyOn(console, nivel).mockImplementation(() => {})

/**
 * `identityBlock` repeats the single traits in one sentence. A test that overrides only one of the
 * two makes them disagree, which shows which one the builder goes by.
 */
const PERSONAGEM: PersonagemBRV = {
  gender: 'male',
  age: '40 year old',
  skinTone: 'dark brown skin',
  hair: 'very short black buzz cut hair',
  facialHair: 'full thick dark beard',
  face: 'friendly round face',
  accessory: 'thin rectangular glasses',
  workOutfit: 'white shirt and plain navy blue apron',
  casualOutfit: 'olive green sweater',
  identityBlock:
    'a 40 year old man with dark brown skin, very short black buzz cut hair, full thick dark beard, friendly round face, thin rectangular glasses',
  paletaAcento: 'soft teal accent lighting',
  seedBase: 7,
}

const estagio = (campos: Partial<EstagioBRV> = {}): EstagioBRV => ({
  id: 'e01',
  nome_estagio: 'Começo',
  texto_narracao: 'O padeiro abre a porta da padaria antes do amanhecer.',
  cenario_padrao: 'a small bakery with a brick oven',
  iluminacao_padrao: 'warm lamp light',
  elementos_concretos: ['wooden paddle', 'flour sack', 'bread basket', 'iron kettle'],
  ...campos,
})

/**
 * `papeis` and `keyMoments` are keyed by scene number, counted from 1: `{ 5: 'punchline' }`
 * reaches the scene with index 4.
 */
interface Episodio {
  cenas?: number
  estagios?: EstagioBRV[]
  elementos?: string[]
  personagem?: Partial<PersonagemBRV> | null
  papeis?: Record<number, CenaBRV['humorRole']>
  keyMoments?: Record<number, boolean>
  casual?: boolean
  gag?: string
}

/** Asks for the prompts of an episode's scenes in their order. */
function promptsDe({ cenas = 1, estagios = [estagio()], personagem = {}, ...episodio }: Episodio) {
  // One builder serves the whole episode and is called in scene order. An omitted character
  // becomes `PERSONAGEM`, a partial one overrides some of its traits, and null passes through as
  // no character at all.
  const construir = construirConstrutorPromptBRV(
    { papel_identificado: 'padeiro', estagios },
    cenas,
    personagem && { ...PERSONAGEM, ...personagem },
  )
  return Array.from({ length: cenas }, (_, i) =>
    construir(
      {
        texto: 'O padeiro abre a porta.',
        elementosConcretos: episodio.elementos ?? ['kneading dough on a floured table'],
        wardrobeContext: episodio.casual ? 'casual' : 'work',
        humorRole: episodio.papeis?.[i + 1],
        visualGag: episodio.gag,
        keyMoment: episodio.keyMoments?.[i + 1],
      },
      i,
    ),
  )
}

/**
 * Finds a framing by its fixed text in the prompt, and gives undefined if none is there. The plain
 * "warm bread" stands in for the default action, because the words of an action can rule framings
 * out; an episode's own elements still win.
 */
const enquadramentosDe = (episodio: Episodio) =>
  promptsDe({ elementos: ['warm bread'], ...episodio }).map(({ promptFinal }) =>
    (Object.keys(ENQUADRAMENTOS) as Enquadramento[]).find((nome) => promptFinal.includes(ENQUADRAMENTOS[nome])),
  )

/**
 * The framings of ten scenes when no role, key moment or action interferes.
 */
const RODIZIO: Enquadramento[] = [
  'close_up_reaction',
  'wide_full_body',
  'close_up_reaction',
  'back_view_walking',
  'medium_seated',
  'over_the_shoulder',
  'three_quarter_profile',
  'wide_full_body',
  'close_up_reaction',
  'medium_seated',
]

test('framings take turns; punchlines come close and turning points show all', () => {
  expect(enquadramentosDe({ cenas: 10 })).toEqual(RODIZIO)
  // Scene 5 would be `medium_seated`. The punchline takes its place, and the seated shot moves on
  // to scene 6 instead of being lost.
  expect(enquadramentosDe({ cenas: 10, papeis: { 5: 'punchline' } }).slice(3, 6)).toEqual([
    'back_view_walking',
    'close_up_reaction',
    'medium_seated',
  ])
  expect(enquadramentosDe({ cenas: 10, keyMoments: { 5: true } }).slice(4, 6)).toEqual([
    'wide_full_body',
    'medium_seated',
  ])
  const longo = enquadramentosDe({ cenas: 90 })
  // `i + 1` turns indexes into scene numbers: over 90 scenes the view from behind comes only in
  // scenes 4 and 15.
  expect(longo.flatMap((nome, i) => (nome === 'back_view_walking' ? i + 1 : []))).toEqual([4, 15])
  // No framing may equal the one before it; the first scene is compared with undefined and so
  // never matches.
  expect(longo.filter((nome, i) => nome === longo[i - 1])).toEqual([])
  expect(enquadramentosDe({ cenas: 10, elementos: ['climbing a ladder'] })).not.toContain('medium_seated')
  // Stacking boxes rules out the view from behind, while carrying a crate, two lines below, does
  // not.
  expect(enquadramentosDe({ cenas: 10, elementos: ['stacking boxes'] })).not.toContain('back_view_walking')
  expect(enquadramentosDe({ cenas: 10, elementos: ['carrying a crate'] })).toContain('back_view_walking')
})

test('stages bring their own age, hair and clothes to the same face', () => {
  const jovem = estagio({ idade_estagio: '22 year old man', cabelo_estagio: 'short brown hair' })
  const [prompt] = promptsDe({ estagios: [jovem], casual: true })
  // The stage brings age and hair but no clothes, so the casual outfit applies. The beard of
  // `PERSONAGEM` is expected as "facial hair": the wording changes on its way into the prompt.
  expect(prompt?.promptFinal).toContain(
    'soft teal accent lighting, a 22 year old man with dark brown skin, short brown hair, full thick dark facial hair, friendly round face, thin rectangular glasses, neutral attentive expression, wearing olive green sweater, kneading dough',
  )
  const crianca = estagio({ idade_estagio: '9 year old boy', wardrobe_estagio: 'red school shirt' })
  const [infancia] = promptsDe({ estagios: [crianca] })
  // Hair is followed directly by the face: a child's age removes the facial hair that the
  // character has as an adult.
  expect(infancia?.promptFinal).toContain(
    '9 year old boy with dark brown skin, very short black buzz cut hair, friendly',
  )
  expect(infancia?.promptFinal).toContain('wearing red school shirt')
  // Without a face the description cannot be put together from traits, so the whole
  // `identityBlock` is used and the stage's age of 22 gives way to 40.
  const [semTracos] = promptsDe({ estagios: [jovem], personagem: { face: undefined } })
  expect(semTracos?.promptFinal).toContain('a 40 year old man')
})

test('the negative prompt forbids nothing that the prompt asks for', () => {
  const termos = (personagem: Episodio['personagem']) => promptsDe({ personagem })[0]?.negativo.split(', ') ?? []
  const proibidos = ['no facial hair', 'no full head of hair', 'no glasses', 'no gray hair']
  // Compares whole terms, since the negative prompt is split at its commas; the result keeps the
  // order of `proibidos`.
  const quais = (personagem: Episodio['personagem']) => proibidos.filter((um) => termos(personagem).includes(um))
  expect(quais({})).toEqual(['no gray hair'])
  expect(quais(null)).toEqual(proibidos)
  // Only the sentence changes; the traits still name a buzz cut and glasses. That "no glasses" is
  // expected shows that the negative prompt follows `identityBlock`.
  const careca = {
    identityBlock: 'a 40 year old man with light skin, completely bald shaved head, full thick dark beard',
  }
  expect(quais(careca)).toEqual(['no full head of hair', 'no glasses', 'no gray hair'])
  expect(quais({ identityBlock: 'a 40 year old woman with light skin, graying hair in a tight low bun' })).toEqual([
    'no facial hair',
    'no glasses',
  ])
  // Pins the full length of the list without a character, so adding or removing a term means
  // changing this number.
  expect(termos(null)).toHaveLength(114)
})

test('environments of a stage take turns, and the light follows the day', () => {
  const estagios = [estagio({ ambientes_estagio: ['a dark oven room', 'a wide counter', 'a quiet yard'] })]
  const prompts = promptsDe({ cenas: 11, estagios }).map(({ promptFinal }) => promptFinal)
  // The first word of each environment is enough to tell them apart. With three of them, the
  // fourth scene is back at "dark".
  const ambientes = prompts.map((prompt) => /padeiro context: a (\w+)/.exec(prompt)?.[1])
  expect(ambientes.slice(0, 5)).toEqual(['dark', 'wide', 'quiet', 'dark', 'wide'])
  const luzes = ['neutral morning light', 'dramatic side lighting', 'warm golden light']
  // Each number is a place in `luzes`, and -1 would mean none of them. Of eleven scenes the first
  // two get morning light, the next seven side light and the last two golden light.
  expect(prompts.map((prompt) => luzes.findIndex((luz) => prompt.includes(luz)))).toEqual([
    0, 0, 1, 1, 1, 1, 1, 1, 1, 2, 2,
  ])
  expect(promptsDe({ cenas: 1 })[0]?.promptFinal).toContain('warm golden light')
  // A lone scene would get the golden light, as just shown; the street lamps in its action keep it
  // out.
  const [noturna] = promptsDe({ elementos: ['walking home under pale street lamps'] })
  expect(noturna?.promptFinal).not.toContain('warm golden light')
})

test('a wordy scene is cut to what the text encoder reads, never the person nor the closing rules', () => {
  const longo = Array.from({ length: 80 }, (_, i) => `word${i}`).join(' ')
  // The same 80 words fill the setting, the action and the gag, so 240 words compete for room
  // before the person is even described.
  const [prompt] = promptsDe({ estagios: [estagio({ cenario_padrao: longo })], elementos: [longo], gag: longo })
  expect(estimarTokens(prompt?.promptFinal ?? '')).toBeLessThanOrEqual(256)
  expect(prompt?.promptFinal).toContain(PERSONAGEM.workOutfit)
  // Anchored at the end: the closing rules have to survive the cut, in this order and as the last
  // words.
  expect(prompt?.promptFinal).toMatch(/only one man in the scene.*detailed background$/)
})

test('the widest real scene still says all it has to say', () => {
  const elementos = [
    'leaning close to the heavy oven door to watch the first golden loaves rise in the quiet before dawn',
    'long wooden paddle with handle',
    'basket full of warm bread',
  ]
  const cenario =
    'a narrow neighborhood bakery before dawn with a smoking brick oven, flour sacks and a long wooden counter'
  const [prompt] = promptsDe({
    estagios: [estagio({ cenario_padrao: cenario })],
    elementos,
    gag: 'a cat asleep on the warmest flour sack',
  })
  // The counterpart of the test before: nothing of a long but realistic scene may be cut.
  for (const parte of [...elementos, cenario, 'warmest flour sack in the background']) {
    expect(prompt?.promptFinal).toContain(parte)
  }
})

test('only a prompt that repeats the one before is written anew, however much all of them share', () => {
  // The second and third actions are equal, while text, stage and character are the same in all
  // three scenes. Only the third prompt may be rewritten, so what they share must not count as
  // repetition.
  const acoes = [
    'tying worn boots beside the front door',
    'hanging tools on a tidy wall',
    'hanging tools on a tidy wall',
  ]
  const cenas = acoes.map((acao): CenaBRV => {
    return { texto: 'O padeiro abre a porta.', inicio: 0, fim: 5, duracao: 5, elementosConcretos: [acao] }
  })
  const roteiro = { papel_identificado: 'padeiro', estagios: [estagio()] }
  const prompts = cenas.map((cena, i) => ({
    texto: cena.texto,
    ...construirConstrutorPromptBRV(roteiro, 3, PERSONAGEM)(cena, i),
  }))
  const finais = evitarRepeticoes(cenas, prompts, [], construirConstrutorPromptBRV(roteiro, 3, PERSONAGEM))
  expect(finais.map(({ promptFinal }) => promptFinal.endsWith('unique visual moment'))).toEqual([false, false, true])
})

test('without elements a scene shows its stage, and without a character the channel has its own', () => {
  // An empty list is not replaced by the default action, as `??` only steps in for null and
  // undefined. The first three of the stage's four elements are shown; "iron kettle" is left out.
  const [prompt] = promptsDe({ personagem: null, elementos: [] })
  expect(prompt?.promptFinal).toContain(
    'olive green button-up shirt, neutral attentive expression, wooden paddle, flour sack, bread basket, close-up',
  )
})
