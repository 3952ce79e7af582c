import { mkdir, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { expect } from 'vitest'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { test as base, pedir } from './estrada'

const png = (background: string, lado = 32, channels: 3 | 4 = 4) =>
  sharp({ create: { width: lado, height: lado, channels, background } })
    .png()
    .toBuffer()
const vermelha = await png('red')
const branca = await png('white', 16, 3)
const som = (await executarFfmpeg(['-f', 'lavfi', '-i', 'sine=d=0.3', '-f', 'wav', '-'])).stdout

const test = base.extend(
  'chamar',
  ({ servidor }) =>
    (method: string, rota: string, corpo?: object) =>
      pedir(servidor + rota, corpo, { method }),
)

function formulario(bytes: Buffer, nome: string, campo = 'arquivo') {
  const dados = new FormData()
  dados.append(campo, new File([new Uint8Array(bytes)], nome))
  return dados
}

test('a project keeps the logo and the typing sound of its channel, even after the channel is gone', async ({
  chamar,
  pasta,
}) => {
  const canal = '/api/canais-operacionais/Meu%20Canal!'
  const marca = '/api/channel-branding/MeuCanal/marca-dagua'
  const { perfil: criado } = await chamar('POST', '/api/canais-operacionais', { channelId: 'Meu Canal!' })
  expect(criado).toMatchObject({ channelId: 'MeuCanal', criadoEm: criado.atualizadoEm, music: { volume: 9 } })
  await chamar('PATCH', canal, {
    branding: { watermarkEnabled: true, openingLogoEnabled: true, keyboardSfxEnabled: true, watermarkRequired: true },
    editing: { legendaEstilo: 'minimalista' },
  })
  expect(await chamar('POST', `${marca}/upload`, formulario(vermelha, 'logo.webp'))).toMatchObject({
    status: 200,
    perfil: { enabled: true, assetPath: expect.stringMatching(/MeuCanal.marca-dagua-\w{12}\.png$/) },
  })
  expect(await chamar('POST', `${canal}/sfx-teclado/upload`, formulario(som, 'Tecla.WAV'))).toMatchObject({
    perfil: { originalFilename: 'Tecla.WAV' },
  })

  await chamar('POST', '/api/projetos', { nome: 'Filme' })
  const escolha = await chamar('POST', '/api/projetos/filme/canal', { channelId: 'MeuCanal' })
  expect(escolha).toMatchObject({ status: 200, channelId: 'MeuCanal', temSnapshot: true })

  // The channel changes: the project does not, until it is asked to.
  await chamar('PATCH', canal, { branding: { openingLogoDurationMs: 700 }, editing: { legendaEstilo: 'cinema' } })
  await chamar('POST', `${marca}/upload`, formulario(await png('blue'), 'logo.png'))
  const repetida = await chamar('POST', '/api/projetos/filme/canal', { channelId: 'MeuCanal' })
  expect(repetida.snapshotCriadoEm).toBe(escolha.snapshotCriadoEm)
  const { snapshotProfile, arquivosMudados } = await chamar('GET', '/api/projetos/filme/canal')
  expect(snapshotProfile.editing.legendaEstilo).toBe('minimalista')
  expect(arquivosMudados).toMatchObject([{ qual: 'imagem' }])

  // A copy of the project must not lean on the first one's files.
  await chamar('POST', '/api/projetos/filme/duplicar')
  await chamar('DELETE', '/api/projetos/filme')

  expect(await chamar('POST', `${canal}/excluir-com-seguranca`)).toMatchObject({
    status: 200,
    referencias: { comSnapshot: 1, semSnapshot: 0 },
  })
  expect(await chamar('GET', canal)).toMatchObject({ status: 200, perfil: null })
  expect(await readdir(path.join(pasta, 'documentos/Lumora/Branding/MeuCanal'))).toEqual(['teclado'])

  const resumo = await chamar('GET', '/api/edicao-profissional/resumo?slug=filme-copia')
  expect(resumo).toMatchObject({
    canal: { id: 'MeuCanal', origemPerfil: 'snapshot' },
    marcaDagua: { ativado: true, arquivoEncontrado: true, obrigatoria: true, aviso: null },
    logo: { arquivoEncontrado: true, aviso: null },
    sfxTeclado: { encontrado: true, origem: 'canal' },
    bloqueadoPorBrandingObrigatorio: false,
  })
  expect(resumo.marcaDagua.caminho).toContain('filme-copia')
  expect(await readFile(resumo.marcaDagua.caminho)).toEqual(vermelha)

  await rm(resumo.marcaDagua.caminho)
  expect(await chamar('GET', '/api/edicao-profissional/resumo?slug=filme-copia')).toMatchObject({
    marcaDagua: { arquivoEncontrado: false, aviso: expect.stringContaining('nenhum arquivo configurado') },
    bloqueadoPorBrandingObrigatorio: true,
  })
})

test('a channel is not deleted while a project reads it, and no upload that cannot be used replaces its files', async ({
  chamar,
  servidor,
  pasta,
}) => {
  const marca = '/api/channel-branding/Canal-A/marca-dagua'
  await chamar('POST', '/api/canais-operacionais', { channelId: 'Canal-A', ativo: false })
  await chamar('POST', `${marca}/upload`, formulario(branca, 'a.png'))
  const refusas = {
    'texto.png': [Buffer.from('não é imagem'), 'assinatura real do arquivo'],
    'pequena.png': [await png('red', 15), 'Imagem muito pequena (15x15px)'],
    'cortada.png': [vermelha.subarray(0, 40), 'corrompido'],
    'grande.png': [Buffer.alloc(10 * 2 ** 20 + 1), 'Arquivo maior que o limite de 10 MB.'],
    'vazia.png': [Buffer.alloc(0), 'vazio'],
  } as const
  for (const [nome, [bytes, motivo]] of Object.entries(refusas)) {
    const resposta = await chamar('POST', `${marca}/upload`, formulario(bytes, nome))
    expect(resposta, nome).toEqual({ status: 400, ok: false, erro: expect.stringContaining(motivo) })
  }
  expect(await chamar('POST', `${marca}/upload`, { arquivo: 1 })).toMatchObject({
    status: 400,
    erro: "Corpo inválido — envie multipart/form-data com o campo 'arquivo'.",
  })
  expect(await chamar('POST', `${marca}/upload`, formulario(som, 'x', 'outro'))).toMatchObject({
    erro: "Nenhum arquivo enviado no campo 'arquivo'.",
  })
  const imagem = await fetch(`${servidor}${marca}/asset`)
  expect([imagem.headers.get('content-type'), (await imagem.arrayBuffer()).byteLength]).toEqual([
    'image/png',
    branca.length,
  ])

  expect(
    await chamar('POST', marca, { enabled: true, widthPercent: 80, opacity: -5, position: 'centro' }),
  ).toMatchObject({
    perfil: { enabled: true, widthPercent: 50, opacity: 0, position: 'inferior-direita' },
  })
  expect(await chamar('POST', marca, { action: 'remover' })).toMatchObject({
    perfil: { enabled: false, assetPath: null },
  })
  expect(await chamar('POST', marca, { enabled: true })).toMatchObject({ perfil: { enabled: false } })

  const teclado = '/api/canais-operacionais/Canal-A/sfx-teclado'
  expect(await chamar('POST', `${teclado}/upload`, formulario(som, 'ruido.FLAC'))).toMatchObject({
    erro: 'Formato não suportado (.flac). Use MP3, WAV, M4A, AAC ou OGG.',
  })

  await chamar('POST', '/api/projetos', { nome: 'Ao vivo', channelId: 'Canal-A' })
  expect(await chamar('POST', '/api/canais-operacionais/Canal-A/excluir-com-seguranca')).toMatchObject({
    status: 409,
    bloqueado: true,
    referencias: { comSnapshot: 0, semSnapshot: 1 },
    erro: expect.stringMatching(/^1 projeto/),
  })
  expect(await chamar('POST', '/api/canais-operacionais/Canal-A/duplicar', { destino: 'Canal-A!' })).toMatchObject({
    status: 400,
  })
  expect(await chamar('POST', '/api/canais-operacionais/Canal-A/duplicar', { destino: 'canal-b' })).toMatchObject({
    perfil: { channelId: 'canal-b', ativo: false },
  })
  expect(await chamar('GET', '/api/finalizar-video/canais')).toMatchObject({ canais: [] })

  // A record that cannot be read is kept aside, never overwritten.
  const perfis = path.join(pasta, 'data/channel-operational-profiles')
  await mkdir(perfis, { recursive: true })
  await writeFile(path.join(perfis, 'quebrado.json'), '{"branding": {')
  await chamar('PATCH', '/api/canais-operacionais/quebrado', { ativo: true })
  expect((await readdir(perfis)).filter((nome) => nome.includes('quebrado-'))).toHaveLength(1)
})

test('a project that is begun with a channel freezes its settings with the first save', async ({ pagina, chamar }) => {
  await chamar('POST', '/api/canais-operacionais', { channelId: 'oceano' })
  await pagina.addInitScript(() => {
    const canal = { id: 'oceano', name: 'Oceano Vivo', icon: '🌊', color: '#22AAEE', status: 'active' }
    localStorage.setItem('lumora-channels-custom', JSON.stringify([canal]))
  })
  await pagina.goto('/')
  await pagina.getByText('Criar documentário').click()
  await pagina.getByText('Sem canal').click()
  await pagina.getByText('Oceano Vivo').click()
  await pagina.getByText('Colar roteiro pronto').click()
  await pagina.getByLabel('Roteiro', { exact: true }).fill('No fundo do oceano, a luz desaparece.')
  await pagina.getByText('Salvar roteiro e continuar').click()
  await pagina.getByText('Gerar narração').waitFor()
  expect(await chamar('GET', '/api/projetos/novo-projeto-01/canal')).toMatchObject({
    channelId: 'oceano',
    temSnapshot: true,
  })
})
