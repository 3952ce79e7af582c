import { readFile } from 'node:fs/promises'
import path from 'node:path'
import { describe, expect } from 'vitest'
import type { RespostaDocumentario } from '@/comum/contratos/roteiro'
import { type MotorRoteiro, ROTULOS_MOTOR_ROTEIRO } from '@/comum/roteiro'
import type { Servico } from '@/lib/base/servicos'
import { pedir, test } from './estrada'

/** Asks for four and a half minutes on a theme. */
const pedirDocumentario = (servidor: string, pedido: object = {}) =>
  pedir(`${servidor}/api/gerar-documentario`, { tema: 'Criaturas do abismo', numCenas: 18, ...pedido })

function exigirRoteiroInteiro({ episodio, qualidade }: RespostaDocumentario) {
  const despedidas = episodio.cenas
    .filter(({ narracao }) => /até a próxima/i.test(narracao))
    .map(({ numero }) => numero)
  expect(despedidas).toEqual([episodio.cenas.length])
  expect(episodio.cenas.every(({ tomadas }) => tomadas.every(({ prompt }) => prompt))).toBe(true)
  expect(episodio).toMatchObject({ duracaoSolicitadaSeg: 270, personagem: { nome: 'Narrador' } })
  expect(qualidade?.avisos.filter(({ tipo }) => tipo === 'duracao')).toEqual([])
}

/** GitHub Models is closed. */
const SERVICO_DO_MOTOR: Partial<Record<MotorRoteiro, Servico>> = {
  groq: 'GROQ',
  gemini: 'GEMINI',
  agnes: 'AGNES',
  openrouter: 'OPENROUTER',
}
const MOTORES = Object.keys(ROTULOS_MOTOR_ROTEIRO) as MotorRoteiro[]

test('the page learns which services have a key', async ({ servidor }) => {
  const { motores } = await pedir(`${servidor}/api/config/motores-roteiro`)
  expect(Object.entries(motores)).toEqual(MOTORES.map((motor) => [motor, true]))
})

describe('a theme becomes an episode of the asked length', () => {
  for (const [motorRoteiro, servicoDoMotor] of Object.entries(SERVICO_DO_MOTOR)) {
    test(`by ${motorRoteiro} alone`, async ({ servidor, simulador }) => {
      exigirRoteiroInteiro(await pedirDocumentario(servidor, { motorRoteiro, jobId: motorRoteiro }))
      const perguntados = simulador.pedidos().map(({ servico }) => servico)
      expect(new Set(perguntados)).toEqual(new Set([servicoDoMotor]))
      const { status, percentual } = await pedir(`${servidor}/api/progresso/${motorRoteiro}`)
      expect([status, percentual]).toEqual(['concluido', 65])
    })
  }

  for (const tipo of ['roteiro-curto', 'roteiro-longo'] as const) {
    test(`also when the first answer is a ${tipo}`, async ({ servidor, simulador }) => {
      simulador.falhar({ tipo })
      exigirRoteiroInteiro(await pedirDocumentario(servidor))
    })
  }

  test('by the last service when the first is at its limit, the second closed and the third breaks off', async ({
    servidor,
    simulador,
  }) => {
    simulador.falhar({ servico: 'GROQ', tipo: 'status', status: 429, esperarSeg: 40, vezes: 'sempre' })
    simulador.falhar({ servico: 'GEMINI', tipo: 'texto-cortado', vezes: 'sempre' })
    exigirRoteiroInteiro(await pedirDocumentario(servidor))
    const perguntados = simulador.pedidos().map(({ servico }) => servico)
    expect([...new Set(perguntados)]).toEqual(['GROQ', 'GITHUB_MODELS', 'GEMINI', 'AGNES'])
  })
})

test('a free plan that is at its limit in the middle of a script is waited for', async ({ servidor, simulador }) => {
  const limite = { contendo: 'cenas NOVAS', tipo: 'status', status: 429, esperarSeg: 1, vezes: 2 } as const
  simulador.falhar(limite) // once for each of its models
  exigirRoteiroInteiro(await pedirDocumentario(servidor, { motorRoteiro: 'groq' }))
})

test('when no more scenes come, the script stays as it is, and its review says that it is short', async ({
  servidor,
  simulador,
}) => {
  simulador.falhar({ contendo: 'cenas NOVAS', tipo: 'texto-em-prosa', vezes: 'sempre' })
  const { episodio, qualidade }: RespostaDocumentario = await pedirDocumentario(servidor, { motorRoteiro: 'groq' })
  expect(episodio.cenas).toHaveLength(14)
  expect(qualidade?.avisos.map(({ tipo }) => tipo)).toEqual(['duracao'])
})

test('a chosen service that fails is named, with how long to wait, and its job ends', async ({
  servidor,
  simulador,
}) => {
  simulador.falhar({ servico: 'GROQ', tipo: 'status', status: 429, esperarSeg: 40, vezes: 'sempre' })
  const resposta = await pedirDocumentario(servidor, { motorRoteiro: 'groq', jobId: 'limite' })
  expect(resposta).toEqual({
    status: 500,
    erro: 'Groq: todos os modelos atingiram o limite de rate',
    provider: 'groq',
    statusHttp: 429,
    retryAfterSeconds: 40,
  })
  expect(await pedir(`${servidor}/api/progresso/limite`)).toMatchObject({ status: 'cancelado' })
})

test('a refused key is told as one, also where the service calls it a bad request', async ({ servidor, simulador }) => {
  const resposta = { error: { code: 400, message: 'API key not valid. Please pass a valid API key.' } }
  simulador.falhar({ servico: 'GEMINI', tipo: 'status', status: 400, resposta, vezes: 'sempre' })
  expect(await pedirDocumentario(servidor, { motorRoteiro: 'gemini' })).toMatchObject({
    provider: 'gemini',
    statusHttp: 401,
  })
})

test('a chosen model that is gone is told beside the script that another one wrote', async ({
  servidor,
  simulador,
}) => {
  const modelo = 'google/gemini-2.5-flash'
  simulador.falhar({ servico: 'OPENROUTER', contendo: modelo, tipo: 'status', status: 404, vezes: 'sempre' })
  const { aviso } = await pedirDocumentario(servidor, { motorRoteiro: 'openrouter' })
  expect(aviso).toBe(`O modelo ${modelo} não existe mais no OpenRouter; openrouter/free escreveu em seu lugar.`)
})

// What the server learns here of the plan's room holds for all that follows.
test('a free plan without room for fourteen scenes writes them by halves', async ({ servidor, simulador }) => {
  const resposta = {
    error: { message: 'Request too large: Limit 8000, Requested 12000, please reduce your message size' },
  }
  simulador.falhar({ contendo: 'EXATAMENTE 14 cenas', tipo: 'status', status: 413, resposta, vezes: 'sempre' })
  exigirRoteiroInteiro(await pedirDocumentario(servidor, { motorRoteiro: 'groq' }))
})

test('a script for a project is stored there, unless it was cancelled or the text changed meanwhile', async ({
  servidor,
  simulador,
}) => {
  const { projeto } = await pedir(`${servidor}/api/projetos`, {
    nome: 'Abismo',
    roteiro: 'Antes.',
    projetoAberto: null,
  })
  const { slug } = projeto
  const guardado = () => pedir(`${servidor}/api/projetos/${slug}`)
  const escrever = (jobId: string, pagina?: AbortSignal) => {
    const corpo = JSON.stringify({ tema: 'Criaturas do abismo', numCenas: 4, slug, jobId, duracaoPedidaSeg: 50 })
    return fetch(`${servidor}/api/gerar-documentario`, { method: 'POST', body: corpo, signal: pagina })
  }
  const comecou = () => expect.poll(() => simulador.pedidos().length).toBeGreaterThan(0)

  simulador.falhar({ tipo: 'segurar' })
  const cancelado = escrever('cancelado')
  await comecou()
  expect((await guardado()).tarefas).toEqual([{ tipo: 'roteiro', jobId: 'cancelado' }])
  await fetch(`${servidor}/api/progresso/cancelado`, { method: 'DELETE' })
  expect((await cancelado).status).toBe(500)
  expect(await guardado()).toMatchObject({ projeto: { roteiro: 'Antes.' }, tarefas: [] })

  simulador.limpar()
  simulador.falhar({ tipo: 'segurar' })
  const tarde = escrever('tarde')
  await comecou()
  await pedir(`${servidor}/api/projetos`, { nome: 'Abismo', roteiro: 'Meu texto.', projetoAberto: slug })
  simulador.soltar()
  expect(await (await tarde).json()).toMatchObject({ guardado: false })
  expect((await guardado()).projeto.roteiro).toBe('Meu texto.')

  simulador.limpar()
  simulador.falhar({ tipo: 'segurar' })
  const pagina = new AbortController()
  const perdida = escrever('perdida', pagina.signal).catch(() => null)
  await comecou()
  pagina.abort()
  await perdida
  simulador.soltar()
  await expect.poll(async () => (await guardado()).projeto.roteiro).toMatch(/\n\n/)
  expect((await guardado()).projeto.duracaoPedidaSeg).toBe(50)
})

test('no theme, no job', async ({ servidor }) => {
  const resposta = await pedirDocumentario(servidor, { tema: '  ', jobId: 'vazio' })
  expect(resposta).toEqual({ status: 400, erro: 'Digite o tema do documentário.' })
  expect((await fetch(`${servidor}/api/progresso/vazio`)).status).toBe(404)
})

test('a script is kept as a text file, always inside its folder', async ({ servidor, pasta }) => {
  const salvar = (corpo: object) => pedir(`${servidor}/api/salvar-roteiro`, corpo)
  const caminho = path.join(pasta, 'roteiros/---x.txt')
  expect(await salvar({ nome: '../x', titulo: 'Lua', texto: 'Era uma vez.' })).toMatchObject({ ok: true, caminho })
  expect(await readFile(caminho, 'utf8')).toBe('Lua\n===\n\nEra uma vez.')
  expect(await salvar({ nome: 'x', texto: '' })).toMatchObject({ erro: 'Texto ausente.' })
})

test('preferred models are kept one by one', async ({ servidor }) => {
  const preferir = (corpo: object) => pedir(`${servidor}/api/model-preferences`, corpo, { method: 'PUT' })
  const together = { provider: 'together', modality: 'image' }
  expect(await preferir({ ...together, modelId: ' abc ' })).toMatchObject({
    openrouterText: 'google/gemini-2.5-flash',
    openrouterImage: 'black-forest-labs/flux-schnell:free',
    togetherImage: 'abc',
  })
  expect(await preferir({ ...together, modality: 'text', modelId: 'x' })).toMatchObject({
    error: 'Preferência inválida',
  })
  expect(await preferir({ ...together, modelId: `${'x'.repeat(240)} ` })).toMatchObject({ error: 'Model ID inválido' })
})
