import { writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import { test as base, pedir } from './estrada'

const test = base.extend(
  'chamar',
  ({ servidor }) =>
    (method: string, rota: string, corpo?: object) =>
      pedir(`${servidor}/api/${rota}`, corpo, { method }),
)

test('every section is read, completed, stored, and shown as the next film takes it', async ({ chamar, pasta }) => {
  expect(await chamar('POST', 'sfx/config', { config: {} })).toEqual({
    status: 400,
    erro: "Parâmetro 'slug' obrigatório.",
  })
  await chamar('POST', 'projetos', { nome: 'Mar Alto' })
  const slug = 'mar-alto'
  for (const [rota, secao, config] of [
    ['abertura', 'abertura', { ativada: true, titulo: 'Mar', duracaoSeg: 5 }],
    ['assinatura', 'assinatura', { ativada: false, tamanho: 40 }],
    ['legendas', 'legenda', { ativado: true, cor: 'verde' }],
    ['marca-dagua', 'marcaDagua', { ativado: true, margem: 7 }],
    ['musica', 'musica', { modo: 'manual', volume: 33 }],
    ['pre-mix', 'preMix', { exportarStems: true }],
    ['sfx', 'sfx', { ativado: false, volume: 20 }],
    ['transicoes', 'transicoes', { modo: 'discretas' }],
  ] as const) {
    const gravada = await chamar('POST', `${rota}/config`, { slug: 'Mar Alto', config })
    expect(gravada).toMatchObject({ status: 200, ok: true, slug, config })
    expect(await chamar('GET', `${rota}/config?slug=${slug}`)).toMatchObject({ slug, config: gravada.config })
    expect((await chamar('GET', `edicao-profissional/resumo?slug=${slug}`)).secoes[secao]).toEqual(gravada.config)
  }

  const falso = path.join(pasta, 'falsa.mp3')
  await writeFile(falso, 'nada')
  const musica = { modo: 'manual', arquivoManual: falso }
  expect(await chamar('POST', 'musica/config', { slug, config: musica })).toMatchObject({
    config: musica,
    avisoArquivo: expect.stringContaining('corrompido'),
  })
  expect(await chamar('GET', `musica/config?slug=${slug}`)).toMatchObject({ arquivoManualDisponivel: true })
  expect(await chamar('POST', 'musica/escolher-automatica', { slug })).toMatchObject({ status: 200 })
  expect(await chamar('GET', `legendas/config?slug=${slug}`)).toMatchObject({
    srtDisponivel: false,
    speedDisponivel: false,
    speedIndisponivelMotivo: 'sem-alinhamento',
  })
})

test('the user’s defaults reach each project that says nothing else', async ({ chamar }) => {
  await chamar('POST', 'projetos', { nome: 'Rio' })
  const padrao = (corpo: object) => chamar('POST', 'meus-padroes', { action: 'definir', ...corpo })
  const secoes = async () => (await chamar('GET', 'edicao-profissional/resumo?slug=rio')).secoes
  // At once: none of them may undo another.
  await Promise.all([
    padrao({ categoria: 'legenda', estilo: 'minimalista' }),
    padrao({ categoria: 'musica', modo: 'desligada' }),
    padrao({ categoria: 'sfx', intensidade: 'leve' }),
  ])
  await chamar('POST', 'marca-dagua/config', {
    slug: 'outro',
    config: { ativado: true, arquivo: '/some.png', margem: 9 },
    salvarComoPadrao: true,
  })
  expect(await secoes()).toMatchObject({
    legenda: { estilo: 'minimalista', cor: 'amarelo' },
    musica: { modo: 'desligada' },
    sfx: { intensidade: 'leve' },
    marcaDagua: { arquivo: '/some.png', margem: 9 },
  })

  for (const categoria of ['marcaDagua', 'sfx', 'voz']) {
    const removido = await chamar('POST', 'meus-padroes', { categoria, action: 'remover' })
    expect(removido).toEqual({ status: 200, ok: true, categoria })
  }
  expect(await chamar('GET', 'meus-padroes')).toMatchObject({
    marcaDagua: { definida: false, ativado: false, arquivo: null, margem: 9 },
    sfx: { definida: true, intensidade: 'media' },
    voz: { definida: false, voiceId: null },
  })
  expect(await padrao({ categoria: 'voz' })).toMatchObject({
    status: 400,
    ok: false,
    erro: expect.stringContaining('padrao-geral'),
  })
  expect(await padrao({ categoria: 'toString' })).toMatchObject({ status: 400, erro: 'Parâmetros inválidos.' })
})
