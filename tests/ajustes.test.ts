import { copyFile, mkdir, readdir, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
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
  expect(await chamar('GET', `musica/config?slug=${slug}`)).toMatchObject({ arquivoManualDisponivel: false })
  expect(await chamar('GET', `edicao-profissional/resumo?slug=${slug}`)).toMatchObject({
    musica: { nomeFaixa: 'falsa.mp3', aviso: expect.stringContaining('só com a narração') },
    legenda: { ativado: true, aviso: 'Este projeto ainda não possui legenda sincronizada.' },
  })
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

const imagem = (lado: number, background = 'red', channels: 3 | 4 = 4) =>
  sharp({ create: { width: lado, height: 16, channels, background } })

const formulario = (nome: string, bytes: Uint8Array, campo = 'arquivo') => {
  const dados = new FormData()
  dados.append(campo, new File([new Uint8Array(bytes)], nome))
  return dados
}

const ruido = { type: 'gaussian', mean: 120, sigma: 60 } as const
const chuvisco = await sharp({ create: { width: 200, height: 200, channels: 4, background: 'red', noise: ruido } })
  .png()
  .toBuffer()

/** What no image upload takes in, with what is said of it. */
const RECUSAS: [object, string][] = [
  [{}, 'Requisição inválida (esperado multipart/form-data).'],
  [formulario('logo.png', await imagem(16).png().toBuffer(), 'foto'), "Campo 'arquivo' obrigatório."],
  [formulario('logo.png', new Uint8Array(11 * 2 ** 20)), 'Arquivo maior que o limite de 10 MB.'],
  [formulario('logo.png', new Uint8Array()), 'Arquivo enviado está vazio.'],
  [formulario('logo.png', await imagem(16).jpeg().toBuffer()), 'assinatura real'],
  [formulario('logo.png', await imagem(15).png().toBuffer()), 'muito pequena (15x16px)'],
  [formulario('logo.png', await imagem(4097).png().toBuffer()), 'muito grande (4097x16px)'],
  [formulario('logo.png', chuvisco.subarray(0, chuvisco.length / 2)), 'Falha ao processar a imagem'],
]

test('a project keeps its own logo, also as a copy whose original is gone', async ({ chamar, servidor, pasta }) => {
  await chamar('POST', 'projetos', { nome: 'Meu Projeto' })
  const logo = 'projetos/Meu%20Projeto/assinatura-logo'
  const ver = async (slug = 'meu-projeto') => {
    const resposta = await fetch(`${servidor}/api/projetos/${slug}/assinatura-logo/preview`)
    return [resposta.status, resposta.headers.get('content-type')]
  }
  expect(await chamar('GET', `${logo}/preview`)).toEqual({
    status: 404,
    ok: false,
    erro: 'Nenhuma logo resolvida para este projeto.',
  })
  for (const [corpo, erro] of RECUSAS) {
    expect(await chamar('POST', `${logo}/upload`, corpo)).toEqual({ status: 400, erro: expect.stringContaining(erro) })
  }

  const bytes = await imagem(16).webp({ lossless: true }).toBuffer()
  const enviada = await chamar('POST', `${logo}/upload`, formulario('logo.png', bytes))
  expect(await chamar('POST', `${logo}/upload`, formulario('outra.webp', bytes))).toEqual(enviada)
  expect(enviada.caminho).toMatch(/meu-projeto.assinatura-logo.logo-[0-9a-f]{12}\.webp$/)
  expect(await readdir(path.dirname(enviada.caminho))).toHaveLength(1)
  const opaca = formulario('o.png', await imagem(16, 'blue', 3).png().toBuffer())
  expect(await chamar('POST', `${logo}/upload`, opaca)).toMatchObject({ aviso: expect.stringContaining('canal alfa') })

  const config = { ativada: true, arquivo: enviada.caminho }
  await chamar('POST', 'assinatura/config', { slug: 'meu-projeto', config })
  expect(await chamar('GET', 'assinatura/config?slug=meu-projeto')).toMatchObject({ config, origem: 'projeto' })
  expect(await ver()).toEqual([200, 'image/webp'])

  const { slug } = await chamar('POST', 'projetos/meu-projeto/duplicar')
  await chamar('DELETE', 'projetos/meu-projeto')
  expect(await ver(slug)).toEqual([200, 'image/webp'])

  // The settings may name any file of the disk.
  const segredo = path.join(pasta, 'segredo.txt')
  await writeFile(segredo, 'x')
  await chamar('POST', 'assinatura/config', { slug, config: { arquivo: segredo } })
  expect(await chamar('GET', `projetos/${slug}/assinatura-logo/preview`)).toMatchObject({
    status: 404,
    erro: 'Arquivo da logo não encontrado em disco.',
  })
})

test('the library of watermarks takes in images, shows them and removes them', async ({ chamar, servidor, pasta }) => {
  const api = 'marca-dagua/imagens'
  const biblioteca = path.join(pasta, 'documentos', 'Lumora', "Marca-d'água")
  expect(await chamar('GET', api)).toEqual({ status: 200, pasta: biblioteca, itens: [] })
  for (const [corpo, erro] of RECUSAS) {
    expect(await chamar('POST', `${api}/upload`, corpo)).toEqual({ status: 400, erro: expect.stringContaining(erro) })
  }
  const bytes = await imagem(20).png().toBuffer()
  expect(await chamar('POST', `${api}/upload`, formulario('logo.jpg', bytes))).toEqual({
    status: 400,
    erro: 'Formato não suportado (.jpg). Use PNG ou WEBP.',
  })
  expect(await readdir(biblioteca)).toEqual([])
  const duas = await Promise.all([1, 2].map(() => chamar('POST', `${api}/upload`, formulario('logo.png', bytes))))
  expect(duas.map(({ caminhoFinal }) => path.basename(caminhoFinal)).sort()).toEqual(['logo (1).png', 'logo.png'])

  const fora = path.join(pasta, 'marca 50%d.PNG')
  await writeFile(fora, bytes)
  const { caminhoFinal: dentro } = await chamar('POST', api, { caminho: ` ${fora} ` })
  expect((await chamar('POST', api, { caminho: dentro })).caminhoFinal).toBe(dentro)
  await writeFile(path.join(biblioteca, 'quebrada.webp'), 'nada')
  await mkdir(path.join(biblioteca, 'antigas'))
  await copyFile(fora, path.join(biblioteca, 'antigas', 'a.png'))
  expect((await chamar('GET', api)).itens).toMatchObject([
    { nome: 'logo (1).png', largura: 20, altura: 16, erro: null },
    { nome: 'logo.png', tamanhoBytes: bytes.length },
    { nome: 'marca 50%d.PNG', largura: 20 },
    { nome: 'quebrada.webp', largura: null, altura: null, erro: expect.any(String) },
  ])

  const ver = async (consulta: Record<string, string>) => {
    const resposta = await fetch(`${servidor}/api/${api}/preview?${new URLSearchParams(consulta)}`)
    return resposta.ok ? resposta.headers.get('content-type') : resposta.text()
  }
  expect(await ver({ caminho: dentro })).toBe('image/png')
  expect(await ver({ caminho: fora })).toBe("Caminho fora da pasta gerenciada de Marca-d'água")
  expect(await ver({ caminho: path.join(biblioteca, 'nenhuma.png') })).toBe('Imagem não encontrada')
  await chamar('POST', 'marca-dagua/config', { slug: 'ilha', config: { ativado: true, arquivo: fora } })
  expect(await ver({ slug: 'ilha' })).toBe('image/png')

  expect(await chamar('DELETE', api, { caminho: fora })).toMatchObject({ status: 400 })
  expect((await chamar('DELETE', api, { caminho: dentro })).itens).toHaveLength(3)
  await rm(fora)
  expect(await chamar('GET', 'marca-dagua/config?slug=ilha')).toMatchObject({ arquivoDisponivel: false })
})

test('a preset, a channel and a setting of its own: the summary says what the next film takes', async ({ chamar }) => {
  const resumo = () => chamar('GET', 'edicao-profissional/resumo?slug=serra')
  const escolha = async () => (await chamar('GET', 'edicao-profissional/config?slug=serra')).config
  await chamar('POST', 'canais-operacionais', { channelId: 'c', editing: { sfxIntensidade: 'leve' } })
  await chamar('POST', 'projetos', { nome: 'Serra' })
  await chamar('POST', 'projetos/serra/canal', { channelId: 'c' })
  expect((await resumo()).secoes.sfx.intensidade).toBe('leve')
  expect(await escolha()).toEqual({ preset: 'script-edit-1', perfilEdicaoId: null })
  await chamar('POST', 'edicao-profissional/padrao-global', { preset: 'nenhum' })
  expect(await escolha()).toEqual({ preset: 'desligada', perfilEdicaoId: null })

  await chamar('POST', 'edicao-profissional/aplicar-preset', { slug: 'serra', preset: 'script-edit-1' })
  const { config } = await chamar('GET', 'musica/config?slug=serra')
  await chamar('POST', 'musica/config', { slug: 'serra', config: { ...config, volume: 44 } })
  expect(await resumo()).toMatchObject({
    canal: { id: 'c', origemPerfil: 'snapshot' },
    overridesAtivos: ['Introdução', 'Legenda', 'Música', 'SFX', 'Transições'],
    secoes: {
      abertura: { ativada: true, titulo: 'Serra' },
      sfx: { intensidade: 'forte' },
      musica: { modo: 'desligada', volume: 44 },
      marcaDagua: { ativado: false },
    },
  })

  const { perfil } = await chamar('POST', 'perfis-edicao', { perfil: { id: 'calmo', nome: 'Calmo' } })
  expect(await chamar('POST', 'perfis-edicao/aplicar', { slug: 'serra', perfilId: perfil.id })).toMatchObject({
    ok: true,
  })
  expect(await escolha()).toEqual({ preset: 'script-edit-1', perfilEdicaoId: 'calmo' })
  expect((await resumo()).secoes.musica).toMatchObject({ volume: 14 })
  expect(await chamar('DELETE', 'perfis-edicao', { id: 'calmo' })).toMatchObject({ ok: true, itens: [] })
  expect(await chamar('POST', 'perfis-edicao/inferir', { caminhos: ['/nada.mp4'] })).toMatchObject({
    status: 400,
    erro: 'Nenhum dos vídeos pôde ser analisado.',
    erros: [{ caminho: '/nada.mp4' }],
  })
})
