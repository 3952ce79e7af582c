import { afterEach, expect, test, vi } from 'vitest'
import { consultas } from '@/pagina/api/consultas'
import { mudarPreferencias } from '@/pagina/estado/preferencias'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { trocarDeProjeto } from '@/pagina/estado/projeto-aberto'
import { sairDoInicio } from './abrir-projeto'
import { mudarCanalProjeto } from './canal'
import { narradorPreparado, podeTrocarProvedor, prepararNarrador } from './narrador'

afterEach(() => {
  vi.unstubAllGlobals()
  consultas.clear()
  trocarDeProjeto()
  mudarPreferencias({ channelId: null })
})

const ANTONIO = { shortName: 'pt-BR-AntonioNeural', locale: 'pt-BR', tipo: 'Neural', avancada: false }
const BRENDA = { ...ANTONIO, shortName: 'pt-BR-BrendaNeural' }
const CHAVES = { azureSpeech: { definida: true }, doreravizov: { definida: true } }

const INATIVA = { '/api/config/narracao-status': { status: { doreravizovAssinaturaInativa: true } } }
const padrao = (provider: string, voiceId: string) => ({
  '/api/narracao/vozes': { vozes: [{ provider, voiceId, isPadraoDoCanal: true }] },
})
const doProjeto = (origem: string) => ({
  '/api/narracao/projeto/mar': { effective: { origem, provider: 'azureSpeech', voiceId: BRENDA.shortName } },
})

const servir = (respostas: Record<string, object>) => {
  const servidor: Record<string, object> = {
    '/api/narracao/vozes': { vozes: [] },
    '/api/azure-speech/vozes': { vozes: [ANTONIO, BRENDA] },
    '/api/azure-speech/config': { config: { provedorNarracao: 'azureSpeech' } },
    '/api/config/chaves': { chaves: CHAVES },
    '/api/config/chaves/testar': { resultado: { status: 'ok' } },
    '/api/config/narracao-status': { status: { doreravizovAssinaturaInativa: false } },
    ...respostas,
  }
  vi.stubGlobal('fetch', async (endereco: string) => Response.json(servidor[endereco.split('?')[0] ?? ''] ?? {}))
}

const vozDaPagina = () => {
  const { provedorNarracao, vozAzure, vozDoreRavizov } = useProjeto.getState()
  return provedorNarracao === 'azureSpeech' ? vozAzure : vozDoreRavizov
}

test.each([
  ['a new project', '', true, {}, ANTONIO.shortName],
  ['a new one with a default voice', '', true, padrao('azureSpeech', BRENDA.shortName), BRENDA.shortName],
  ['a new one with a premium default', '', true, padrao('doreRavizov', 'ilsa-doran'), 'ilsa-doran'],
  ['the same without a subscription', '', true, { ...padrao('doreRavizov', 'ravel'), ...INATIVA }, ANTONIO.shortName],
  ['a saved one with a default voice', 'mar', true, doProjeto('canal'), BRENDA.shortName],
  ['a saved one whose channel has a voice', 'mar', true, doProjeto('perfil'), BRENDA.shortName],
  ['a narrated one with another default voice', 'mar', false, doProjeto('canal'), ANTONIO.shortName],
  ['a narrated one with another voice of its own', 'mar', false, doProjeto('projeto'), BRENDA.shortName],
])('%s is narrated by the voice that the user has set', async (_, slugSalvo, novo, respostas, esperada) => {
  servir(respostas)
  mudarProjeto({ slugSalvo })
  await prepararNarrador(novo)
  expect(vozDaPagina()).toBe(esperada)
})

test('a click on the narrator that is shown before the usual one is known keeps it', async () => {
  servir({ '/api/azure-speech/config': { config: { provedorNarracao: 'doreravizov' } } })
  const preparado = prepararNarrador(true)
  await podeTrocarProvedor('azureSpeech')
  await preparado
  expect(vozDaPagina()).toBe(ANTONIO.shortName)
})

test('whoever leaves the home screen with nothing in hand has a narrator too; a draft keeps its own', async () => {
  servir(padrao('azureSpeech', BRENDA.shortName))
  await sairDoInicio()
  await narradorPreparado()
  expect(vozDaPagina()).toBe(BRENDA.shortName)
  mudarProjeto({ roteiro: 'A luz volta.', vozAzure: ANTONIO.shortName })
  await sairDoInicio()
  await narradorPreparado()
  expect(vozDaPagina()).toBe(ANTONIO.shortName)
})

test('a channel brings its voice before the first save, takes it along, and leaves a narration alone', async () => {
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: () => {} })
  servir({
    '/api/canais-operacionais/mar': { perfil: { narration: { provider: null, voiceId: 'ilsa-doran' } } },
    '/api/canais-operacionais/ceu': { perfil: { narration: { provider: 'azureSpeech', voiceId: BRENDA.shortName } } },
  })
  const ouvidas: string[] = []
  const escolher = async (canal: string | null) => {
    await mudarCanalProjeto(canal)
    await narradorPreparado()
    ouvidas.push(vozDaPagina())
  }
  await escolher('mar')
  await escolher('ceu')
  await escolher(null)
  mudarProjeto({ duracaoAudioSeg: 60 })
  await escolher('mar')
  expect(ouvidas).toEqual(['ilsa-doran', BRENDA.shortName, ANTONIO.shortName, ANTONIO.shortName])
})
