import { readFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import type { ManifestoImagens } from '@/comum/imagens/chave'
import { type Condicoes, ofertasPara, vistoDe } from '@/comum/imagens/oferta'
import type { ItemPlanoMotor, PlanoMotorImagens } from '@/comum/imagens/plano-motor'
import { iniciarServidor, pedir, serPedido, test } from './estrada'
import { criarLugares, pagamentos } from './lugares'

const CHAVE = '1-0'

/** What a window shows of a project. */
async function olhar(projeto: string) {
  const [{ plano }, preferidos, manifesto] = await Promise.all([
    pedir(`${projeto}/imagens/motor`),
    pedir(new URL('/api/model-preferences', projeto).href),
    pedir(`${projeto}/imagens/manifesto`),
  ])
  const { itens } = manifesto as unknown as ManifestoImagens
  const duvidas = itens.flatMap(({ chave, pedido }) => (pedido === 'duvida' ? [chave] : []))
  const ofertas = (nova = false): Record<string, Condicoes> =>
    ofertasPara({ plano: plano as PlanoMotorImagens, tomadas: [], chaves: [CHAVE], preferidos, duvidas, nova })
  return { imagem: itens[0], ofertas }
}

/** Agrees to what a window shows; gives the name of the offer. */
async function combinar(projeto: string, { ofertas }: Awaited<ReturnType<typeof olhar>>, nova = false) {
  const acordo = { action: 'confirmar', chaves: [CHAVE], visto: vistoDe(ofertas(nova)), nova }
  const { status, plano } = await pedir(`${projeto}/imagens/motor`, acordo)
  return { status, oferta: (plano?.itens as ItemPlanoMotor[] | undefined)?.[0]?.oferta?.id }
}

const encomendar = (projeto: string, oferta?: string) =>
  pedir(`${projeto}/imagens/gerar-lote`, { chave: CHAVE, oferta })

const planejar = (projeto: string, modo: string) => pedir(`${projeto}/imagens/motor`, { action: 'planejar', modo })

test('two windows, two engines: what is bought is what was agreed last, once, and as it was shown', async ({
  servidor,
  simulador,
}) => {
  const projeto = await criarLugares(servidor, 'Janelas', 1)
  await planejar(projeto, 'together')
  const primeira = await olhar(projeto)
  const { oferta: antiga } = await combinar(projeto, primeira)

  await planejar(projeto, 'openrouter')
  expect((await encomendar(projeto, antiga)).status).toBe(409)
  expect((await combinar(projeto, primeira)).status).toBe(409)
  expect(pagamentos(simulador, 1)).toEqual([0])

  const preferir = (modelId: string) =>
    fetch(`${servidor}/api/model-preferences`, {
      method: 'PUT',
      body: JSON.stringify({ provider: 'openrouter', modality: 'image', modelId }),
    })
  await preferir('google/gemini-2.5-flash-image')
  const { oferta } = await combinar(projeto, await olhar(projeto))
  await preferir('black-forest-labs/flux-schnell:free')
  simulador.falhar({ tipo: 'demorar', ms: 500, contendo: 'place 1.' })
  const juntas = await Promise.all([encomendar(projeto, oferta), encomendar(projeto, oferta)])
  expect(juntas.map(({ sucesso }) => sucesso)).toEqual([[CHAVE], [CHAVE]])
  // Its answer may be lost: asked again, also by a newer agreement, the picture that has come is enough.
  expect((await encomendar(projeto, oferta)).sucesso).toEqual([CHAVE])
  expect((await encomendar(projeto, (await combinar(projeto, await olhar(projeto))).oferta)).sucesso).toEqual([CHAVE])
  expect(simulador.pedidos().filter(({ pago }) => pago)).toEqual([
    expect.objectContaining({
      servico: 'OPENROUTER',
      conteudo: expect.stringContaining('google/gemini-2.5-flash-image'),
    }),
  ])

  await encomendar(projeto, (await combinar(projeto, await olhar(projeto), true)).oferta)
  expect(pagamentos(simulador, 1)).toEqual([2])
})

test('a server that is killed at any write of an order never pays more than was agreed to', async ({
  pasta,
  simulador,
}) => {
  const momentos = [
    { estado: 'duvida', escrito: /feitaEm/, semResposta: 'place 1.', pagos: 2 },
    { estado: 'falhou', escrito: /lugar/, semResposta: '/arquivos/TOGETHER/', pagos: 1 },
    { estado: undefined, escrito: /^\{\}/, semResposta: '', pagos: 1 },
  ] as const
  for (const [i, { estado, escrito, semResposta, pagos }] of momentos.entries()) {
    simulador.limpar()
    const antes = await iniciarServidor(pasta, simulador.env)
    const projeto = await criarLugares(antes.url, `Morte ${i}`, 1)
    await planejar(projeto, 'together')
    if (semResposta) simulador.falhar({ tipo: 'silencio', contendo: semResposta })
    const pedido = encomendar(projeto, (await combinar(projeto, await olhar(projeto))).oferta).catch(() => null)
    const arquivo = path.join(pasta, 'projetos', `morte-${i}`, 'imagens/encomendas.json')
    await expect.poll(() => readFile(arquivo, 'utf8').catch(() => '')).toMatch(escrito)
    await serPedido(simulador, semResposta)
    antes.processo.kill('SIGKILL')
    await pedido

    const depois = await iniciarServidor(pasta, simulador.env)
    const mesmo = projeto.replace(antes.url, depois.url)
    const tela = await olhar(mesmo)
    expect(tela.imagem?.pedido).toBe(estado)
    const { oferta } = await combinar(mesmo, tela)
    expect((await encomendar(mesmo, oferta)).sucesso).toEqual([CHAVE])
    expect([(await olhar(mesmo)).imagem?.estado, pagamentos(simulador, 1)]).toEqual(['atual', [pagos]])
    depois.processo.kill()
  }
})
