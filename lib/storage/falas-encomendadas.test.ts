import { expect, test } from 'vitest'
import { VOZES_DORERAVIZOV } from '@/comum/vozes'
import { escreverJsonAtomico } from '@/lib/base/json'
import { arquivoDasFalas, nomeDaFala, situacaoDasTarefas } from './falas-encomendadas'
import { salvarProjeto } from './projetos'
import { arquivoDosMetadados } from './registro-da-narracao'

test('an order whose narration has come counts as interrupted only until then', async () => {
  const roteiro = 'Era uma vez um rio.'
  const { slug } = await salvarProjeto({ nome: 'Rio', roteiro, episodio: null, tipoConteudo: 'quorvel' })
  const encomenda = { feitaEm: '2026-01-02T10:00:00.000Z', lugar: 'https://x/1' }
  await escreverJsonAtomico(arquivoDasFalas(slug), { [nomeDaFala(roteiro, VOZES_DORERAVIZOV.ravel.id)]: encomenda })
  const narrada = (generatedAt: string) =>
    escreverJsonAtomico(arquivoDosMetadados(slug), { audioPath: 'narracao.mp3', voiceId: 'ravel', generatedAt })

  await narrada('2026-01-01T10:00:00.000Z') // the one that was to be replaced
  expect(await situacaoDasTarefas(slug)).toMatchObject([{ tipo: 'narracao', falha: expect.stringContaining('paga') }])
  await narrada('2026-01-02T10:01:00.000Z')
  expect(await situacaoDasTarefas(slug)).toEqual([])
})
