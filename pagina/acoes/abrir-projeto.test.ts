import { expect, test, vi } from 'vitest'
import { useProjeto } from '@/pagina/estado/projeto'
import { useTela } from '@/pagina/estado/tela'
import { retomarDocumentario, sairDoInicio } from './abrir-projeto'

const GUARDADO: Record<string, object> = {
  '/api/projetos/mar': { projeto: { nome: 'Mar', episodio: null }, tarefas: [] },
  '/api/projetos/mar/qv-state': { totalDurationSec: 60 },
}

test('whoever leaves the home screen after a restart finds what was last in hand, however slowly it is read', async () => {
  let ler = () => {}
  const disco = new Promise<void>((pronto) => {
    ler = pronto
  })
  vi.stubGlobal('localStorage', {
    getItem: (chave: string) => (chave === 'qv-wizard-slug' ? 'mar' : null),
    setItem() {},
  })
  vi.stubGlobal('fetch', async (url: string) => {
    await disco
    return Response.json(GUARDADO[url] ?? {}, { status: GUARDADO[url] ? 200 : 500 })
  })
  retomarDocumentario()
  const saida = sairDoInicio()
  await new Promise(setImmediate)
  expect(useTela.getState().noInicio).toBe(true)
  ler()
  await saida
  expect(useTela.getState().noInicio).toBe(false)
  expect(useProjeto.getState()).toMatchObject({ slugSalvo: 'mar', nomeProjeto: 'Mar' })
})
