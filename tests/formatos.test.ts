import { expect } from 'vitest'
import { contarPalavras } from '@/comum/texto'
import { criarNarrador } from '@/simulador/texto/narrador'
import { criarProjetoComCenas, pedir, serPedido, test } from './estrada'

const ROTEIRO = criarNarrador('Por que o dinheiro some?')(1_450)
const textoDe = ({ cenas }: { cenas: { narracao: string }[] }) => cenas.map(({ narracao }) => narracao).join(' ')

test('ten minutes of finance get through a free plan, and into their project though the page is gone', async ({
  servidor,
  simulador,
}) => {
  const { projeto } = await pedir(`${servidor}/api/projetos`, { nome: 'Juros', roteiro: ROTEIRO, projetoAberto: null })
  const doProjeto = () => pedir(`${servidor}/api/projetos/${projeto.slug}`)
  const limite = { servico: 'GROQ', tipo: 'status', status: 429, esperarSeg: 1, vezes: 2 } as const
  simulador.falhar({ ...limite, contendo: 'ROTEIRO (2/4)' })
  simulador.falhar({ tipo: 'segurar', contendo: 'ROTEIRO (3/4)' })

  const pagina = new AbortController()
  const pedido = { roteiro: ROTEIRO, slug: projeto.slug, jobId: 'juros' }
  const resposta = pedir(`${servidor}/api/gerar-financas`, pedido, { signal: pagina.signal })
  resposta.catch(() => {})
  await serPedido(simulador, 'ROTEIRO (3/4)')
  pagina.abort()
  expect((await doProjeto()).tarefas).toMatchObject([{ tipo: 'cenas', jobId: 'juros' }])
  simulador.soltar()

  await expect.poll(async () => (await doProjeto()).tarefas).toEqual([])
  const { episodio } = (await doProjeto()).projeto
  expect(textoDe(episodio)).toBe(ROTEIRO)
  expect(episodio).toMatchObject({ estiloPrompt: 'financas', feitoDe: null })
  expect(await pedir(`${servidor}/api/progresso/juros`)).toMatchObject({ status: 'concluido' })
})

test('scenes about Bitcoin take the place of narrated ones', async ({ servidor }) => {
  const { slug } = await criarProjetoComCenas(servidor, 'Moeda', 'O ouro saiu do cofre. Ninguém o viu partir.')
  const { status, episodio } = await pedir(`${servidor}/api/gerar-yrvana`, { roteiro: ROTEIRO, slug, jobId: 'moeda' })
  expect([status, textoDe(episodio)]).toEqual([200, ROTEIRO])
  const { projeto } = await pedir(`${servidor}/api/projetos/${slug}`)
  expect(projeto.episodio.cenas).toEqual(episodio.cenas)
})

test.for([
  ['roteiro', 'ideia'],
  ['pergunta', 'pergunta'],
  ['noticias', 'tema'],
  ['viral', 'palavra'],
] as const)('/api/gerar-%s tells one theme in its own way', async ([rota, campo], { servidor }) => {
  const url = `${servidor}/api/gerar-${rota}`
  const { status, episodio } = await pedir(url, { [campo]: 'Rios', numCenas: 16, jobId: rota })
  expect(status).toBe(200)
  expect(contarPalavras(textoDe(episodio))).toBeGreaterThan(500)
  expect(await pedir(`${servidor}/api/progresso/${rota}`)).toMatchObject({ status: 'concluido' })
  expect(await pedir(url, { [campo]: ' ' })).toMatchObject({ status: 400, erro: expect.any(String) })
})

test('without news no newscast is written, nor paid for', async ({ servidor, simulador }) => {
  simulador.falhar({ servico: 'NOTICIAS', tipo: 'html' })
  const { status, erro } = await pedir(`${servidor}/api/gerar-noticias`, { tema: 'Rios' })
  expect([status, erro]).toEqual([500, expect.stringContaining('Não encontrei notícias')])
  expect(simulador.pedidos().filter(({ pago }) => pago)).toEqual([])
})
