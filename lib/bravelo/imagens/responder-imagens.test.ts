/*
 * Runs the illustration of whole episodes against simulated image and vision services, with real
 * files in the episode's folder. A test writes an episode, tells the simulator which requests are
 * to fail, runs the illustration, and then compares three records: the requests that were sent,
 * the pictures saved and the costs booked. The simulator is shared by all tests, so its record is
 * cleared before each one, and again within a test where just the next run is to be counted.
 */
import { mkdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import type { CenaBRV, CenaComImagemBRV, PersonagemBRV, RoteiroBRV } from '@/comum/bravelo'
import type { ArquivoCusto } from '@/comum/custo'
import { slugEpisodioBRV } from '@/comum/slug'
import { pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { iniciarSimulador } from '@/simulador/iniciar'
import { escreverMeta } from '../meta'
import { retomarEpisodioBRV } from '../retomar'

// Waits made through `esperar` end at once, so pauses cost the tests no time; the rest of the
// module stays real.
vi.mock('@/lib/base/com-limite', async (original) => ({ ...(await original<object>()), esperar: async () => {} }))

const { env, falhar, pedidos, limpar, parar } = await iniciarSimulador()
// The variables have to be set before the imports below. A static import would be evaluated ahead
// of this loop, and its clients would miss the simulator's addresses.
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
const { responderImagensBRV } = await import('./responder-imagens') // its clients read their addresses once
const { avaliarImagemCena } = await import('./verificar-imagem')
const { refazerImagemBRV } = await import('./refazer-imagem')
const { mudarMotorImagens } = await import('./motor-imagens')
await avaliarImagemCena(new Uint8Array(1), 'image/jpeg') // whoever looks knows from now on which model is left
beforeEach(() => {
  limpar()
  // What stands on globalThis outlives a test, so the state left by one with a failing vision
  // service would reach the next.
  Reflect.deleteProperty(globalThis, '__lumoraCircuitoQCVisao')
})
afterAll(parar)

/**
 * The raincoat is neither of the character's own outfits, so finding it in an order proves that
 * the stage's clothing was used.
 */
const roteiro = {
  papel_identificado: 'faroleiro',
  estagios: [
    {
      id: 'e01',
      texto_narracao: 'Subi a escada com uma lanterna.',
      cenario_padrao: 'a lighthouse on a cliff',
      iluminacao_padrao: 'soft light',
      wardrobe_estagio: 'yellow raincoat',
    },
  ],
} as RoteiroBRV

const personagem: PersonagemBRV = {
  gender: 'male',
  age: '40 year old',
  skinTone: 'light skin',
  hair: 'very short gray buzz cut hair',
  facialHair: 'full thick dark beard',
  face: 'friendly oval face',
  accessory: '',
  workOutfit: 'navy blue overalls',
  casualOutfit: 'olive green sweater',
  identityBlock: 'a 40 year old man with light skin',
  paletaAcento: 'warm amber accent lighting',
  seedBase: 1,
}

/**
 * Each action has words of its own, so a failure can be aimed at one scene by its text:
 * "staircase" hits scene 0 alone. An episode can have four scenes at most, as there are four
 * actions.
 */
const ACOES = ['climbing a narrow staircase', 'painting a wooden door', 'reading beside an iron stove', 'rowing a boat']

const cena = (acao: string, i: number): CenaBRV => ({
  inicio: i * 5,
  fim: i * 5 + 5,
  duracao: 5,
  texto: `Cena ${i}`,
  elementosConcretos: [acao],
  humorRole: 'punchline',
})

/**
 * Writes script, scenes and character, but empties nothing: pictures, plan and costs of an earlier
 * episode with the same slug stay. Tests therefore use a slug each, unless they want that. The
 * readers open the files anew at each call, so they show the state after the latest run.
 */
async function criarEpisodio(slug: string, cenas = 2) {
  const pasta = pastaDoEpisodio(slug)
  const em = (nome: string) => path.join(pasta, nome)
  await mkdir(pasta, { recursive: true })
  await writeFile(em('script.json'), JSON.stringify(roteiro))
  await writeFile(em('cenas.json'), JSON.stringify(ACOES.slice(0, cenas).map(cena)))
  await writeFile(em('character.json'), JSON.stringify(personagem))
  const ler = async <T>(nome: string): Promise<T> => JSON.parse(await readFile(em(nome), 'utf8'))
  return {
    em,
    ilustrar: () => responderImagensBRV({ slug }),
    imagens: () => ler<(CenaComImagemBRV | null)[]>('cenas_com_imagem.json'),
    telemetria: () => ler<{ duracaoEtapasMs: object; taxaFallbackPro: number }>('telemetria.json'),
    custos: async () =>
      (await ler<ArquivoCusto>('custo.json')).eventos.filter(({ etapa }) => etapa === 'imagens').map((e) => e.modelo),
  }
}

/**
 * Counts orders that cost money, not attempts. A refusal with status 402 is not among them, but an
 * order whose connection was cut is. Orders to the other image service do not show up here.
 */
const compradas = () =>
  pedidos().flatMap(({ servico, pago, conteudo }) => (servico === 'TOGETHER' && pago ? [conteudo] : []))
const olhadas = () => pedidos().filter(({ servico }) => servico === 'GEMINI').length

const TUDO_BEM = {
  duplicado: false,
  character_diferente: false,
  barba_diferente: false,
  wardrobe_diferente: false,
  tem_texto_legivel: false,
  anatomia_ruim: false,
  emocao_incorreta: false,
}

// The last two cases are near misses: 'false' is a text and not a boolean, and a field set to
// undefined is dropped from JSON. Neither may pass for a verdict.
test.each([
  ['fails', { tipo: 'status', status: 503 }],
  ['refuses the key', { tipo: 'status', status: 403 }],
  ['gives an error page', { tipo: 'html' }],
  ['talks of something else', { tipo: 'resposta', resposta: 'Que belo farol!' }],
  ['answers in words', { tipo: 'resposta', resposta: { ...TUDO_BEM, duplicado: 'false' } }],
  ['forgets a question', { tipo: 'resposta', resposta: { ...TUDO_BEM, emocao_incorreta: undefined } }],
] as const)('a vision service that %s buys nothing', async (como, falha) => {
  const { ilustrar, imagens } = await criarEpisodio(slugEpisodioBRV(como))
  falhar({ ...falha, servico: 'GEMINI', vezes: 'sempre' })
  await ilustrar()
  // One order for each of the two scenes: without a verdict no picture is made again.
  expect(compradas()).toHaveLength(2)
  // Up to three looks are allowed for each picture, six in all.
  expect(olhadas()).toBeLessThanOrEqual(2 * 3)
  for (const imagem of await imagens()) {
    expect(imagem).toMatchObject({ qcStatus: 'unverified', qcReason: 'qc_provider_unavailable' })
  }
})

test('a picture that stays bad is made three times, the last one simpler, and waits for its user', async () => {
  const { ilustrar, imagens, custos, telemetria } = await criarEpisodio('brv-video-duplicado', 1)
  const resposta = { ...TUDO_BEM, duplicado: true, wardrobe_diferente: true }
  falhar({ tipo: 'resposta', servico: 'GEMINI', vezes: 'sempre', resposta })
  await ilustrar()
  const pro = expect.stringContaining('-pro')
  // The cheaper model has the first try, and both repeats go to a pro model, which also draws
  // wider.
  expect(await custos()).toEqual(['Rundiffusion/Juggernaut-Lightning-Flux', pro, pro])
  expect(compradas().map((pedido) => JSON.parse(pedido).width)).toEqual([1024, 1408, 1408])
  // The repeat names the outfit that was found wrong.
  expect(compradas()[1]).toContain('wearing exactly yellow raincoat')
  expect(compradas()[2]).toContain('waist-up')
  expect(await imagens()).toMatchObject([
    {
      qcStatus: 'requer_revisao',
      qcWarning: { wardrobe: true },
      simplificada: true,
      telemetriaQC: { tentativas: 3, duplicadoDetectado: 3, usouFallbackPro: true },
    },
  ])
  // The only picture needed the pro model, so the share is 1 of 1.
  expect((await telemetria()).taxaFallbackPro).toBe(1)
})

test('a rejected picture is replaced by whatever model the account has; while it has none it stays, being paid for', async () => {
  const { ilustrar, imagens, custos } = await criarEpisodio('brv-video-sem-pro', 1)
  // Without `vezes` the bad verdict is given once, so the look at the replacement passes.
  const reprovar = () =>
    falhar({ tipo: 'resposta', servico: 'GEMINI', resposta: { ...TUDO_BEM, tem_texto_legivel: true } })
  reprovar()
  // The closing quotation mark ties the match to a value that ends in "-pro", so a prompt with a
  // word like "profile" is not refused.
  falhar({ tipo: 'status', status: 403, servico: 'TOGETHER', contendo: '-pro"', vezes: 'sempre' })
  await ilustrar()
  const economico = 'Rundiffusion/Juggernaut-Lightning-Flux'
  expect(await custos()).toEqual([economico, economico])
  expect(await imagens()).toMatchObject([{ qcStatus: 'verified', telemetriaQC: { tentativas: 2, textoFalhou: 1 } }])

  limpar()
  reprovar()
  // The first order lacks this word and goes through; the correction contains it and is refused.
  // The rejected picture is then kept with its warning.
  falhar({ tipo: 'status', status: 402, servico: 'TOGETHER', contendo: 'unmarked', vezes: 'sempre' })
  await ilustrar()
  expect(compradas()).toHaveLength(1)
  expect(await imagens()).toMatchObject([{ qcStatus: 'verified', qcWarning: { texto: true } }])
})

test('a run that was cut off goes on with what is missing; a finished one is made anew', async () => {
  const { em, ilustrar, imagens } = await criarEpisodio('brv-video-cortado', 4)
  await ilustrar()
  const antes = await imagens()
  // null marks a missing picture. Scenes 1 and 3 are to be bought again, while 0 and 2 must come
  // through unchanged.
  await writeFile(em('cenas_com_imagem.json'), JSON.stringify(antes.with(1, null).with(3, null)))
  limpar()
  const [uma, outra] = await Promise.all([ilustrar(), ilustrar()]) // a reloaded page asks again
  expect(outra).toEqual(uma)
  expect(compradas()).toHaveLength(2)
  const depois = await imagens()
  expect([depois[0], depois[2]]).toEqual([antes[0], antes[2]])
  expect(depois.every(Boolean)).toBe(true)
  // Now nothing is missing, so the same call starts over and orders all four.
  limpar()
  await ilustrar()
  expect(compradas()).toHaveLength(4)
})

test('a picture that its user has made after all is there for every later run', async () => {
  const slug = 'brv-video-a-mao'
  const { ilustrar, imagens } = await criarEpisodio(slug, 4)
  // Each cut happens once: scenes 0 and 1 both fail in the first run, and the order by hand for
  // scene 0 then succeeds.
  falhar({ tipo: 'cortar', servico: 'TOGETHER', contendo: 'staircase' })
  falhar({ tipo: 'cortar', servico: 'TOGETHER', contendo: ACOES[1] })
  await ilustrar()
  await refazerImagemBRV({ slug, indice: 0 })
  const seed = (await imagens())[0]?.seed
  limpar()
  await ilustrar()
  // Just scene 1 is still missing. A remade picture gets a newly drawn seed, so an unchanged seed
  // shows that scene 0 was left alone.
  expect(compradas()).toHaveLength(1)
  expect((await imagens())[0]?.seed).toBe(seed)
})

test('an order that was cut off is on the books, is told, and only the next run orders again', async () => {
  const { ilustrar, imagens, custos } = await criarEpisodio('brv-video-duvida')
  falhar({ tipo: 'cortar', servico: 'TOGETHER', contendo: 'staircase' })
  const { cenas } = await ilustrar()
  expect(cenas[0]).toMatchObject({ falhouGeracao: true, motivo: expect.stringContaining('pode ter sido cobrada') })
  // Two scenes, two orders: the one that was cut may have been charged, so it is not repeated
  // within the run.
  expect(compradas()).toHaveLength(2)
  expect(await custos()).toHaveLength(2)
  await ilustrar()
  expect(compradas()).toHaveLength(3)
  expect(await custos()).toHaveLength(3)
  expect((await imagens()).some((imagem) => imagem?.falhouGeracao)).toBe(false)
})

test('where no picture can be made, the reason is told, earlier ones stay, and the time is on record', async () => {
  const { ilustrar, imagens, custos, telemetria } = await criarEpisodio('brv-video-recusado')
  await ilustrar()
  const antes = await imagens()
  falhar({ tipo: 'status', status: 402, servico: 'TOGETHER', vezes: 'sempre' })
  await expect(ilustrar()).rejects.toThrow('Verifique os créditos da conta')
  expect(await imagens()).toEqual(antes)
  expect(await custos()).toHaveLength(2)
  expect(await telemetria()).toMatchObject({ duracaoEtapasMs: { imagens: expect.any(Number) } })
})

test('another picture of one scene follows the plan, and two clicks buy one', async () => {
  const slug = 'brv-video-refeita'
  const { ilustrar, imagens } = await criarEpisodio(slug)
  await mudarMotorImagens({ slug, action: 'planejar', modo: 'openrouter' })
  await ilustrar() // nobody has confirmed the plan
  expect(compradas()).toHaveLength(2)
  await mudarMotorImagens({ slug, action: 'confirmar' })
  limpar()
  const refazer = (indice: number) => refazerImagemBRV({ slug, indice, prompt: 'a red boat' })
  // Both calls have the same folder and scene as their key, so the second joins the first and one
  // order is paid.
  const [uma] = await Promise.all([refazer(1), refazer(1)])
  expect(uma).toMatchObject({ indice: 1, prompt: 'a red boat' })
  expect(pedidos().flatMap(({ servico, pago }) => (pago ? [servico] : []))).toEqual(['OPENROUTER'])
  expect((await imagens()).map((imagem) => imagem?.promptFinal === 'a red boat')).toEqual([false, true])
  // Scene 2 has a valid number but no record, while -1 is turned down by the check of the request
  // itself.
  await expect(refazer(2)).rejects.toThrow('Cena 2 não encontrada.')
  await expect(refazer(-1)).rejects.toThrow('índice de cena inválido.')
})

test('a film is older than its pictures as soon as one of them is made anew, also one by an earlier version', async () => {
  const slug = 'brv-video-depois-do-filme'
  const { em, ilustrar, imagens } = await criarEpisodio(slug)
  await ilustrar()
  const audio = { audioPath: 'a.mp3', durationMs: 10_000, roteiroCompleto: '' }
  await writeFile(em('audio_meta.json'), JSON.stringify(audio))
  const cenas = (await imagens()) as CenaComImagemBRV[]
  // `cenas` was read once, above, so a later call writes the film's data with the list from before
  // the change.
  const terminar = () => escreverMeta(em('.'), { slug, roteiro, audio, cenas, canal: '' })
  const estaAntigo = async () => (await retomarEpisodioBRV(slug)).resultado?.desatualizado

  await terminar()
  expect(await estaAntigo()).toBe(false)
  await refazerImagemBRV({ slug, indice: 0 })
  expect(await estaAntigo()).toBe(true)
  await terminar() // its pictures were read before the change
  expect(await estaAntigo()).toBe(true)

  // Data without the `imagens` field counts as up to date until a picture is remade after it.
  const { imagens: _, ...antigo } = JSON.parse(await readFile(em('meta.json'), 'utf8'))
  await writeFile(em('meta.json'), JSON.stringify(antigo))
  expect(await estaAntigo()).toBe(false)
  await refazerImagemBRV({ slug, indice: 1 })
  expect(await estaAntigo()).toBe(true)
})

test('scenes that came after the engines were agreed to are ordered from none, until they are in the plan', async () => {
  const slug = 'brv-video-maior'
  const combinar = async () => {
    await mudarMotorImagens({ slug, action: 'planejar', modo: 'openrouter' })
    await mudarMotorImagens({ slug, action: 'confirmar' })
  }
  const { ilustrar, imagens } = await criarEpisodio(slug, 1)
  await combinar()
  await ilustrar()
  // The confirmed plan is still in the folder and covers scene 0 alone, so the new scene 1 has no
  // agreed engine.
  const { em } = await criarEpisodio(slug, 2) // the same title, written anew
  limpar()
  await expect(ilustrar()).rejects.toThrow('confirme o motor outra vez')
  const [imagem] = await imagens()
  // Scene 1 needs a record here, or the request would end with "não encontrada" before it reaches
  // the plan.
  await writeFile(em('cenas_com_imagem.json'), JSON.stringify([imagem, imagem]))
  await expect(refazerImagemBRV({ slug, indice: 1 })).rejects.toThrow('confirme o motor outra vez')
  expect(pedidos().filter(({ pago }) => pago)).toEqual([])
  await combinar()
  await ilustrar()
  expect(await imagens()).toHaveLength(2)
  // With the plan renewed, the orders go to the other service and none to this one.
  expect(compradas()).toEqual([])
})
