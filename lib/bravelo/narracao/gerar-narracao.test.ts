/*
 * Checks that narration is paid for once and survives failures, with the speech services replaced
 * by a local simulator. Each test sets up its own episode folder, narrates through the real code,
 * and then compares pagos(), the number of paid requests the simulator saw, with what should have
 * been paid. The simulator's record is cleared before each test, so the counts start at zero,
 * while the folders stay; that is why each test uses a slug of its own. Failures and held requests
 * are ordered from the simulator before the call they are meant for.
 */
import { existsSync } from 'node:fs'
import { mkdir, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import type { GeneroBRV } from '@/comum/bravelo'
import { ESCOPO_VOZ_PADRAO_GERAL } from '@/comum/config-narracao'
import { lembrarPastas } from '@/lib/base/pastas-do-pedido'
import { executarFfprobe } from '@/lib/ffmpeg/executar'
import { mudarConfigDoProjeto } from '@/lib/narracao/config-projeto'
import { resolverVozNarracao, vozesDisponiveis } from '@/lib/narracao/resolver-voz'
import { comFlushDeCusto, criarColetorCusto } from '@/lib/storage/custo'
import { pastaBaseBRV, pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { iniciarSimulador } from '@/simulador/iniciar'
import { excluirEpisodioBRV } from '../historico'
import { gerarNarracaoBRV } from './gerar-narracao'
import { gerarDublagemCompleta } from './narracao-premium'

// Only esperar is replaced, so pauses made through it take no time; the module's other exports
// stay real.
vi.mock('@/lib/base/com-limite', async (original) => ({ ...(await original<object>()), esperar: async () => {} }))

const { env, falhar, soltar, pedidos, limpar, parar } = await iniciarSimulador()
// Points the code at the simulator; this has to happen before the first test narrates.
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
vi.spyOn(console, 'log').mockImplementation(() => {})
beforeEach(limpar)
afterAll(parar)

const pagos = () => pedidos().filter(({ pago }) => pago).length

const TEXTO = 'Eu acordo às quatro. A cidade ainda dorme.\n\nFinalmente, o café. Saio com a chuva fina.'
/**
 * useChannelDefault is false throughout, so the chosen voice counts. The provider of "outro" has
 * no synthesis, which the tests use to reach the fallback.
 */
const VOZES = {
  doreRavizov: { selectedVoiceId: 'ravel', provider: 'doreRavizov', useChannelDefault: false },
  azureSpeech: { selectedVoiceId: 'pt-BR-AntonioNeural', provider: 'azureSpeech', useChannelDefault: false },
  outro: { selectedVoiceId: 'x', provider: 'kokoroLocal', useChannelDefault: false },
}

/** An episode whose voice is chosen, and what narrates it. */
async function episodioCom(slug: string, voz: keyof typeof VOZES) {
  const pasta = pastaDoEpisodio(slug)
  await mkdir(pasta, { recursive: true })
  // The settings go under the prefixed scope, the files into the folder of the bare slug. A voice
  // saved under the bare slug would not be found by the narration.
  const escopo = `brv-${slug}`
  await mudarConfigDoProjeto(escopo, VOZES[voz])
  const coletorCusto = criarColetorCusto()
  const pedido = { slug: escopo, channel: ESCOPO_VOZ_PADRAO_GERAL, pastaDestino: pasta, coletorCusto }
  const narrar = (mudanca: { roteiroCompleto?: string; narrador?: GeneroBRV; forcarFallback?: boolean } = {}) =>
    gerarNarracaoBRV({ ...pedido, roteiroCompleto: TEXTO, ...mudanca })
  // custos is the collector's own list, not a copy. It is taken before anything is narrated and
  // fills up as the calls run.
  return { pasta, escopo, narrar, coletorCusto, custos: coletorCusto.eventos }
}

// Each row holds a provider, a change that leaves its sound as it was, and one that alters it. The
// same rate is silent for the first provider and audible for the second, so the cache must weigh
// settings by provider.
test.for([
  ['doreRavizov', { rate: -0.05, narrationProfile: 'neutro' }, { selectedVoiceId: 'ilsa-doran' }],
  ['azureSpeech', { model: null }, { rate: -0.05 }],
] as const)(
  'what %s has spoken is paid once, until something changes that can be heard',
  async ([provedor, calado, ouvido]) => {
    const { pasta, escopo, narrar, custos } = await episodioCom(`unica-${provedor.toLowerCase()}`, provedor)
    const primeira = await narrar()
    expect(primeira).toMatchObject({ cache: false, generatedAudioProvider: provedor, generatedAudioSource: 'projeto' })
    await mudarConfigDoProjeto(escopo, calado)
    // Everything but the cache flag has to be equal, the creation time included: the stored
    // narration is returned, not a new one described alike.
    expect(await narrar()).toEqual({ ...primeira, cache: true })
    expect(pagos()).toBe(1)

    await mudarConfigDoProjeto(escopo, ouvido)
    expect(await narrar()).toMatchObject({ cache: false })
    expect(pagos()).toBe(2)
    // Three calls but two events, as the cached one adds no cost.
    expect(custos.map(({ etapa, unidade }) => `${etapa} ${unidade}`)).toEqual(['tts segundo', 'tts segundo'])
    // The earlier sound stays beside the new one as a backup.
    expect((await readdir(pasta)).sort()).toEqual([
      'narracao-real.mp3',
      'narracao-real.mp3.backup-anterior.mp3',
      'narracao-real.mp3.narracao-meta.json',
    ])
  },
)

test('a narration whose cost a killed server could not write down gets it with the next try, once', async () => {
  const { pasta, narrar, coletorCusto } = await episodioCom('sem-custo', 'doreRavizov')
  const livro = path.join(pasta, 'custo.json')
  // Runs the narration inside the cost wrapper, as the real step does, and returns the events that
  // reached the disk.
  const narrarComLivro = async () => {
    await comFlushDeCusto(pasta, coletorCusto, narrar)
    return JSON.parse(await readFile(livro, 'utf8')).eventos
  }
  const pago = await narrarComLivro()
  expect(pago).toMatchObject([{ etapa: 'tts', modelo: 'doreravizov' }])
  // Without the cost file the folder looks as if the server had died between the synthesis and the
  // writing of its cost.
  await rm(livro)
  // The time is left out of the comparison, since the event may be written at another moment.
  const { timestamp: _, ...custo } = pago[0]
  expect(await narrarComLivro()).toMatchObject([custo])
  // toMatchObject also compares the length of a list, so a second entry for the same narration
  // would fail here.
  expect(await narrarComLivro()).toMatchObject([custo])
  expect(pagos()).toBe(1)
})

test('a long narration is one sound, and goes on from the blocks that were paid', async () => {
  const { narrar } = await episodioCom('longa', 'azureSpeech')
  // Long enough to be split into blocks, with a marker in each part so that a failure can be aimed
  // at one of them.
  const roteiroCompleto = ['a', 'b', 'c'].map((letra) => `Trecho ${letra}: ${TEXTO.repeat(20)}`).join('\n\n')
  // Only requests with the last part's marker fail, so the blocks before it are already paid when
  // the narration breaks off.
  falhar({ tipo: 'status', status: 503, servico: 'AZURE_SPEECH', contendo: 'Trecho c:' })
  await expect(narrar({ roteiroCompleto })).rejects.toMatchObject({
    status: 502,
    dados: { podeTentarFallback: true, fallbackSugerido: { voiceId: 'arno-belkis', nomeAmigavel: 'Arno Belkis' } },
  })
  const { audioPath, settingsApplied } = await narrar({ roteiroCompleto })
  const blocos = settingsApplied.find((dito) => dito.startsWith('sintese-em-blocos:'))
  // pagos() spans both runs. It equals the number of blocks only if the second run paid for
  // nothing that the first had finished; one block paid twice would make it larger.
  expect(`sintese-em-blocos:${pagos()}`).toBe(blocos)
  const formato = ['-v', 'error', '-show_entries', 'format=format_name,nb_streams', '-of', 'csv=p=0']
  // ffprobe prints the fields in its own order: one stream, then the wav format.
  expect(await executarFfprobe([...formato, audioPath])).toBe('1,wav')
})

test('a premium narration that found no place is not paid again', async () => {
  const { pasta, narrar } = await episodioCom('sem-lugar', 'doreRavizov')
  const lugar = path.join(pasta, 'narracao-real.mp3')
  // A folder with something in it takes the place of the audio file, so the sound is paid for but
  // can not be put there.
  await mkdir(path.join(lugar, 'ocupado'), { recursive: true })
  // No other voice is offered, as the voice is not what failed.
  await expect(narrar()).rejects.toMatchObject({ status: 502, dados: { podeTentarFallback: false } })
  await rm(lugar, { recursive: true })
  // Reported as new, not as cached, although the count below shows that the sound was not bought
  // again.
  expect(await narrar()).toMatchObject({ cache: false })
  expect(pagos()).toBe(1)
})

test('another voice is offered for one that can not speak, and speaks once the user agrees', async () => {
  const { narrar } = await episodioCom('outra-voz', 'outro')
  // Without consent the call fails instead of quietly changing the voice.
  await expect(narrar()).rejects.toThrow('Provedor "kokoroLocal" ainda não tem síntese real conectada neste lote.')
  expect(await narrar({ forcarFallback: true })).toMatchObject({
    generatedAudioVoiceName: 'Arno Belkis',
    generatedAudioSource: 'fallback_confirmado',
  })
})

test("a woman tells a woman's life where the user has chosen no voice", async () => {
  const { pasta, escopo, narrar } = await episodioCom('dela', 'outro')
  // The narrator's gender steers the fallback: the same call without it, in the test above, gets
  // the other voice.
  const confirmada = await narrar({ narrador: 'female', forcarFallback: true })
  expect(confirmada.generatedAudioVoiceName).toBe('Ilsa Doran')

  // resolverVozNarracao receives only the scope and the channel, so the gender has to come from
  // the episode's script on disk.
  await writeFile(path.join(pasta, 'script.json'), JSON.stringify({ genero: 'female' }))
  await mudarConfigDoProjeto(escopo, { useChannelDefault: true })
  const { vozes } = await vozesDisponiveis(ESCOPO_VOZ_PADRAO_GERAL)
  // Gives the gender of the voice chosen for a scope, looked up in the list of available voices.
  const quemFala = async (qual: string) => {
    const { voiceId } = await resolverVozNarracao(qual, ESCOPO_VOZ_PADRAO_GERAL)
    return vozes.find((voz) => voz.voiceId === voiceId)?.genero
  }
  // The second scope has no such script and shows that the default stays male elsewhere.
  expect([await quemFala(escopo), await quemFala('um-documentario')]).toEqual(['female', 'male'])
})

test('the narration of the queue is paid once, too', async () => {
  const pasta = pastaDoEpisodio('fila')
  const coletor = criarColetorCusto()
  // Passes no voice, so the default one speaks; its name is part of the file name checked below.
  const narrar = (texto = TEXTO) => gerarDublagemCompleta(texto, pasta, undefined, undefined, coletor)
  const primeira = await narrar()
  expect(primeira.audioPath).toBe(path.join(pasta, 'narracao-arno-belkis.mp3'))
  expect(await narrar()).toEqual(primeira)
  expect(pagos()).toBe(1)
  await narrar('Agora outro texto.')
  expect(pagos()).toBe(2)
  // The repeated call adds no event, so two texts leave two costs.
  expect(coletor.eventos).toHaveLength(2)
})

test('an episode that is deleted while it is narrated stays away', async () => {
  const { pasta, narrar } = await episodioCom('apagada', 'doreRavizov')
  // Holds the synthesis request open, so that the deletion falls in the middle of the narration.
  falhar({ tipo: 'segurar', contendo: '/generate' })
  const corrida = lembrarPastas(async () => {
    pastaBaseBRV('apagada')
    return narrar()
  })
  // Waits until the request has reached the simulator. Deleting sooner would test an episode whose
  // narration had not begun.
  await expect.poll(() => existsSync(pasta) && pedidos().length > 0).toBe(true)
  await excluirEpisodioBRV('apagada')
  // Released only after the deletion, so the sound arrives for an episode that is gone.
  soltar()
  await expect(corrida).rejects.toThrow()
  // The late result must neither succeed nor bring the folder back by writing into it.
  expect(existsSync(pastaBaseBRV('apagada'))).toBe(false)
})
