import { afterEach, expect, test, vi } from 'vitest'
import { consultas } from '@/pagina/api/consultas'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { trocarDeProjeto } from '@/pagina/estado/projeto-aberto'
import { prepararNarrador } from './narrador'

afterEach(() => {
  vi.unstubAllGlobals()
  consultas.clear()
  trocarDeProjeto()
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

test.each([
  ['a new project', '', true, {}, ANTONIO.shortName],
  ['a new one with a default voice', '', true, padrao('azureSpeech', BRENDA.shortName), BRENDA.shortName],
  ['a new one with a premium default', '', true, padrao('doreRavizov', 'ilsa-doran'), 'ilsa-doran'],
  ['the same without a subscription', '', true, { ...padrao('doreRavizov', 'ravel'), ...INATIVA }, ANTONIO.shortName],
  ['a saved one with a default voice', 'mar', true, doProjeto('canal'), BRENDA.shortName],
  ['a narrated one with another default voice', 'mar', false, doProjeto('canal'), ANTONIO.shortName],
  ['a narrated one with another voice of its own', 'mar', false, doProjeto('projeto'), BRENDA.shortName],
])('%s is narrated by the voice that the user has set', async (_, slugSalvo, novo, respostas, esperada) => {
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
  mudarProjeto({ slugSalvo })
  await prepararNarrador(novo)
  const { provedorNarracao, vozAzure, vozDoreRavizov } = useProjeto.getState()
  expect(provedorNarracao === 'azureSpeech' ? vozAzure : vozDoreRavizov).toBe(esperada)
})
