import { mkdir, readdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { setTimeout as esperar } from 'node:timers/promises'
import sharp from 'sharp'
import { expect } from 'vitest'
import type { ResultadoLoteImagens } from '@/comum/contratos/imagens'
import type { ManifestoImagens } from '@/comum/imagens/chave'
import { type ItemPlanoMotor, resolverProviderEfetivo } from '@/comum/imagens/plano-motor'
import { iniciarServidor, pedir, serPedido, test } from './estrada'
import { criarLugares, pagamentos } from './lugares'

async function gerarPorAgnes(projeto: string, { chave, numero }: ItemPlanoMotor): Promise<boolean> {
  let { operacao } = await pedir(`${projeto}/agnes-imagens`, { chave, prompt: `place ${numero}.` })
  while (['aguardando', 'enviando', 'processando'].includes(operacao.status)) {
    await esperar(100)
    operacao = (await pedir(`${projeto}/agnes-imagens?id=${operacao.id}`)).operacao
  }
  return operacao.status === 'concluida'
}

const pagar = (projeto: string, chave: string, mais = {}): Promise<ResultadoLoteImagens> =>
  pedir(`${projeto}/imagens/gerar-lote`, { engine: 'together', custoConfirmado: true, chave, ...mais })

/** One run over the missing images, each by its planned engine; gives the keys that failed. */
async function correr(projeto: string): Promise<string[]> {
  const { plano, manifesto } = await pedir(`${projeto}/imagens/motor`)
  const falharam: string[] = []
  for (const [i, item] of (plano.itens as ItemPlanoMotor[]).entries()) {
    if ((manifesto as ManifestoImagens).itens[i]?.existe) continue
    const motor = resolverProviderEfetivo(item)
    const feita =
      motor === 'agnes' ? await gerarPorAgnes(projeto, item) : !(await pagar(projeto, item.chave)).falhas.length
    if (!feita) falharam.push(item.chave)
    const status = feita ? 'concluida' : 'falhou'
    await pedir(`${projeto}/imagens/motor`, {
      action: 'marcar-resultado',
      chave: item.chave,
      status,
      providerExecutado: motor,
    })
  }
  return falharam
}

test('two engines, one image refused, one slow, two that arrive broken: nothing is lost and nothing paid twice', async ({
  servidor,
  simulador,
  pasta,
}) => {
  const projeto = await criarLugares(servidor, 'Seis lugares', 6)
  const { plano } = await pedir(`${projeto}/imagens/motor`, { action: 'planejar', modo: 'hibrido' })
  expect(plano.itens.map(resolverProviderEfetivo).join()).toBe('agnes,together,agnes,together,agnes,together')
  await pedir(`${projeto}/imagens/motor`, { action: 'confirmar' })

  simulador.falhar({ tipo: 'bytes-cortados', servico: 'AGNES', contendo: '/arquivos/' })
  simulador.falhar({ tipo: 'demorar', ms: 1500, contendo: 'place 2.' })
  simulador.falhar({ tipo: 'status', status: 429, contendo: 'place 3.' })
  simulador.falhar({ tipo: 'bytes-cortados', servico: 'TOGETHER', contendo: '/arquivos/' })
  expect(await correr(projeto)).toEqual(['1-0', '3-0'])
  expect(pagamentos(simulador, 6)).toEqual([1, 1, 0, 1, 1, 1])

  // The first was made and only its download broke: it arrives by itself.
  await expect.poll(async () => (await pedir(`${projeto}/imagens/manifesto`)).carregadas).toBe(5)
  const pastaImagens = path.join(pasta, 'projetos/seis-lugares/imagens')
  const feitas = (await readdir(pastaImagens)).filter((nome) => nome.endsWith('.jpg'))
  expect(feitas.sort()).toEqual([1, 2, 4, 5, 6].map((numero) => `img-${numero}-0.jpg`))
  for (const nome of feitas) {
    const { format, width } = await sharp(await readFile(path.join(pastaImagens, nome))).metadata()
    expect([format, (width ?? 0) >= 1280]).toEqual(['jpeg', true])
  }

  expect(await correr(projeto)).toEqual([])
  expect(pagamentos(simulador, 6)).toEqual([1, 1, 1, 1, 1, 1])
})

test('a request without an agreement means its shot: joined while it runs, only told of after a crash', async ({
  pasta,
  simulador,
}) => {
  const ambiente = simulador.env
  const primeiro = await iniciarServidor(pasta, ambiente)
  const projeto = await criarLugares(primeiro.url, 'Queda', 2)
  const [uma, outra] = await Promise.all([pagar(projeto, '1-0'), pagar(projeto, '1-0')])
  expect([uma.sucesso, outra.sucesso, pagamentos(simulador, 1)]).toEqual([['1-0'], ['1-0'], [1]])
  await pagar(projeto, '1-0')
  expect(pagamentos(simulador, 1)).toEqual([2])

  simulador.falhar({ tipo: 'cortar', contendo: 'place 2.' })
  expect((await pagar(projeto, '2-0')).falhas[0]?.motivo).toContain('pode ter sido cobrada')
  simulador.falhar({ tipo: 'silencio', contendo: 'place 2.' })
  const interrompida = pagar(projeto, '2-0').catch(() => null)
  await expect.poll(() => simulador.pedidos().filter(({ conteudo }) => conteudo.includes('place 2.')).length).toBe(2)
  primeiro.processo.kill('SIGKILL')
  await interrompida

  const segundo = await iniciarServidor(pasta, ambiente)
  const depois = projeto.replace(primeiro.url, segundo.url)
  expect((await pagar(depois, '2-0')).falhas[0]?.motivo).toContain('pode ter sido cobrada')
  expect(pagamentos(simulador, 2)[1]).toBe(2)
  expect((await pagar(depois, '2-0')).sucesso).toEqual(['2-0'])
  segundo.processo.kill()
})

test('a paid batch ends with its caller, and what was refused is not asked for again by itself', async ({
  servidor,
  simulador,
}) => {
  const projeto = await criarLugares(servidor, 'Saida', 3)
  const pedidos = () => simulador.pedidos().filter(({ metodo }) => metodo === 'POST').length
  simulador.falhar({ tipo: 'segurar', contendo: 'place 1.' })
  const pagina = new AbortController()
  const lote = { engine: 'together', custoConfirmado: true }
  const aberto = pedir(`${projeto}/imagens/gerar-lote`, lote, { signal: pagina.signal }).catch(() => null)
  await expect.poll(pedidos).toBe(1)
  pagina.abort()
  await aberto
  const carregadas = async () => (await pedir(`${projeto}/imagens/manifesto`)).carregadas
  expect(await carregadas()).toBe(0) // whoever answers this has heard that the page is gone
  simulador.soltar()
  await expect.poll(carregadas).toBe(1)
  expect(pagamentos(simulador, 3)).toEqual([1, 0, 0])

  simulador.falhar({ tipo: 'status', status: 400, contendo: 'place 2.' })
  expect((await pagar(projeto, '2-0')).falhas).toMatchObject([{ tentativas: 1 }])
  expect(pedidos()).toBe(2)
})

test('Agnes is asked once for each picture, also when the batch is killed; what she refuses says why until it comes', async ({
  pasta,
  simulador,
}) => {
  const primeiro = await iniciarServidor(pasta, simulador.env)
  const caminho = (await criarLugares(primeiro.url, 'Lote', 3)).slice(primeiro.url.length)
  const gerar = (servidor: string, corpo = {}) => pedir(`${servidor + caminho}/imagens/gerar-lote`, corpo)
  expect(await gerar(primeiro.url, { tamanhoLote: 1 })).toMatchObject({ sucesso: ['1-0'], restantes: 2 })

  simulador.falhar({ tipo: 'silencio', servico: 'AGNES', contendo: '/arquivos/' })
  const interrompido = gerar(primeiro.url).catch(() => null)
  const baixadas = () => simulador.pedidos().filter(({ caminho }) => caminho.startsWith('/arquivos/')).length
  await expect.poll(baixadas).toBe(2)
  const { operacoes } = await pedir(`${primeiro.url + caminho}/agnes-imagens`)
  expect(operacoes.at(-1)).toMatchObject({ chave: '2-0', status: 'processando' })
  primeiro.processo.kill('SIGKILL')
  await interrompido

  const { url, processo } = await iniciarServidor(pasta, simulador.env)
  expect(await gerar(url)).toMatchObject({ sucesso: ['2-0', '3-0'], restantes: 0 })
  expect(pagamentos(simulador, 3)).toEqual([1, 1, 1])

  const { projeto } = await pedir(url + caminho)
  projeto.episodio.cenas[1].tomadas[0].prompt = 'place 4.'
  await pedir(`${url}/api/projetos`, { nome: 'Lote', projetoAberto: projeto.slug, episodio: projeto.episodio })
  const falhas = async () => (await pedir(`${url + caminho}/imagens/motor`)).falhas
  simulador.falhar({ tipo: 'status', status: 400, servico: 'AGNES', contendo: 'place 4.' })
  expect(await gerar(url)).toMatchObject({ pausado: true, restantes: 1 })
  expect(await falhas()).toMatchObject([{ chave: '2-0', motivo: expect.stringContaining('A Agnes recusou') }])
  expect(await gerar(url)).toMatchObject({ sucesso: ['2-0'], restantes: 0 })
  expect(await falhas()).toEqual([])
  expect(pagamentos(simulador, 4)).toEqual([1, 1, 1, 1])

  // The same holds for what the page makes itself.
  const falha = { chave: '1-0', motivo: 'O motor recusou.' }
  await pedir(`${url + caminho}/imagens/motor`, { action: 'marcar-resultado', status: 'falhou', ...falha })
  expect(await falhas()).toMatchObject([falha])
  const imagem = await readFile(path.join(pasta, 'projetos/lote/imagens/img-2-0.jpg'), 'base64')
  await pedir(`${url + caminho}/imagens`, { imagens: { '1-0': imagem } })
  expect(await falhas()).toEqual([])
  processo.kill()
})

test('a shot is made anew for the confirmed price, once, and its old image is kept', async ({
  servidor,
  simulador,
  pasta,
}) => {
  const projeto = await criarLugares(servidor, 'Nova', 1)
  await pagar(projeto, '1-0', { tamanho: '1080p', modelo: 'qwen-image' })
  simulador.limpar()
  const pedido = { numero: 1, indice: 0, modelId: 'flux-2-pro', resolutionId: '1080p' }
  const estimar = () => pedir(`${projeto}/imagens/regenerar`, { ...pedido, action: 'estimate' })
  const { token, estimatedCostUsd } = await estimar()
  expect(estimatedCostUsd).toBe(0.03)
  const { token: deOutraJanela } = await estimar()

  const executar = (confirmacao = token) =>
    pedir(`${projeto}/imagens/regenerar`, { ...pedido, action: 'execute', token: confirmacao })
  simulador.falhar({ tipo: 'segurar', contendo: 'place 1.' })
  const duas = [executar(), executar()]
  await serPedido(simulador, 'place 1.')
  expect((await executar(deOutraJanela)).erro).toContain('já está sendo refeita')
  simulador.soltar()
  const respostas = await Promise.all(duas)
  const feita = respostas.find(({ ok }) => ok)
  expect(feita.job).toMatchObject({ status: 'completed', actualCostUsd: 0.03, width: 1920 })
  expect(respostas.find(({ ok }) => !ok).erro).toBe('Esta confirmação de geração já foi utilizada.')
  expect(pagamentos(simulador, 1)).toEqual([1])
  expect(await readdir(path.join(pasta, 'projetos/nova/history'))).toHaveLength(1)

  const imagem = await fetch(servidor + feita.imageUrl)
  const { width, height } = await sharp(await imagem.arrayBuffer()).metadata()
  expect([width, height]).toEqual([1920, 1080])
  const etag = imagem.headers.get('etag') ?? ''
  expect((await fetch(servidor + feita.imageUrl, { headers: { 'if-none-match': etag } })).status).toBe(304)
})

test.skipIf(process.platform !== 'linux')('a thousand images are listed at once', async ({ pasta }) => {
  const { url, processo } = await iniciarServidor(pasta)
  const projeto = await criarLugares(url, 'Mil', 1000)
  const imagens = path.join(pasta, 'projetos/mil/imagens')
  await mkdir(imagens, { recursive: true })
  await Promise.all(Array.from({ length: 1000 }, (_, i) => writeFile(path.join(imagens, `img-${i + 1}-0.jpg`), 'x')))
  /** For how many milliseconds the server has had a processor: a busy machine makes it wait, not work more. */
  const calculado = async () => {
    const campos = (await readFile(`/proc/${processo.pid}/stat`, 'utf8')).split(') ')[1]?.split(' ') ?? []
    return 10 * (Number(campos[11]) + Number(campos[12]))
  }
  for (const rota of ['imagens', 'imagens/manifesto']) {
    const antes = await calculado()
    for (let vez = 0; vez < 40; vez++) await pedir(`${projeto}/${rota}`)
    expect((await calculado()) - antes).toBeLessThan(40 * 100)
  }
  processo.kill()
})

test('image elements get a picture or the reason for its absence', async ({ servidor, simulador }) => {
  const foto = await fetch(`${servidor}/api/imagem-foto?prompt=a+street&descricao=sentado`)
  expect([foto.headers.get('content-type'), (await sharp(await foto.arrayBuffer()).metadata()).width]).toEqual([
    'image/png',
    1280,
  ])
  simulador.falhar({ tipo: 'status', status: 429, servico: 'GEMINI' })
  expect(await (await fetch(`${servidor}/api/imagem?engine=nano`)).text()).toContain('Nano sem cota hoje')
  simulador.falhar({ tipo: 'status', status: 400, servico: 'HUGGINGFACE' })
  const outra = await fetch(`${servidor}/api/imagem?prompt=x`, { redirect: 'manual' })
  expect([outra.status, outra.headers.get('location')]).toEqual([302, expect.stringContaining('/prompt/x?width=1280')])
  expect((await fetch(`${servidor}/api/imagem?engine=together`)).status).toBe(409)
})
