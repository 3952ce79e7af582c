import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { mudarProjeto } from '@/pagina/estado/projeto'
import { trocarDeProjeto } from '@/pagina/estado/projeto-aberto'
import { useTela } from '@/pagina/estado/tela'
import { regenerarShotsComFalha } from './reparar-cenas'

const tomadas = [{ prompt: '', descricao: '' }]
const episodio = { titulo: 'Lago', cenas: [{ numero: 1, tomadas }] } as unknown as Episodio

let salvos: object[]
/** What happens while the server writes the prompts. */
let enquanto = () => {}
let salvar = () => Response.json({ projeto: { slug: 'lago', nome: 'Lago' } })

beforeEach(() => {
  salvos = []
  vi.stubGlobal('fetch', async (url: string, { method, body }: RequestInit) => {
    if (url.startsWith('/api/quorvel/pipeline?')) {
      return Response.json({ timeline: { shots: [{ globalIndex: 1, imagePrompt: 'A lake under the ice' }] } })
    }
    if (url === '/api/quorvel/pipeline') {
      enquanto()
      return Response.json({ shotsRegenerados: 1, shotsComErro: 0 })
    }
    if (method !== 'POST') return Response.json({ projeto: { nome: 'Lago', episodio }, projetos: [] })
    salvos.push(JSON.parse(String(body)))
    return salvar()
  })
  trocarDeProjeto()
  mudarProjeto({ slugSalvo: 'lago', nomeProjeto: 'Lago', roteiro: 'O lago.', roteiroSalvo: 'O lago.', episodio })
})
afterEach(() => vi.unstubAllGlobals())

test('prompts that came while another project was opened are stored in their own', async () => {
  enquanto = () => {
    trocarDeProjeto()
    mudarProjeto({ slugSalvo: 'deserto', episodio: { ...episodio, titulo: 'Deserto' } })
  }
  await regenerarShotsComFalha()
  const onde = ['episodio', 'cenas', '0', 'tomadas', '0', 'prompt']
  const mudancas = [{ onde: ['episodio', 'feitoDe'] }, { onde, de: '', para: 'A lake under the ice' }]
  expect(salvos).toEqual([{ projetoAberto: 'lago', mudancas }])
})

test('prompts that could not be stored are no success', async () => {
  enquanto = () => {}
  salvar = () => Response.json({ erro: 'Disco cheio.' }, { status: 500 })
  await regenerarShotsComFalha()
  expect(useTela.getState()).toMatchObject({ mensagemErro: 'Disco cheio.', mensagemSucesso: null })
})
