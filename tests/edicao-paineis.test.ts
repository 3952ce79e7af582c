import { copyFile, mkdir, readFile, stat, writeFile } from 'node:fs/promises'
import path from 'node:path'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { tomadasDoEpisodio } from '@/comum/imagens/chave'
import type { StoryboardProfissional } from '@/comum/storyboard'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { ajustarProjeto, SEM_ACABAMENTO } from '@/scripts/bench/projeto'
import { criarProjetoAnimado, irParaAvancado, pedir, segurarRota, test } from './estrada'

/** Opens a new project in the editing room; its scenes have their pictures and clips. */
async function abrirSala(pagina: Page, servidor: string, nome: string, roteiro: string) {
  const { slug } = await criarProjetoAnimado(servidor, nome, roteiro)
  await pagina.addInitScript(() => localStorage.setItem('lumora-modo-dev', '1'))
  await irParaAvancado(pagina)
  await pagina.goto('/')
  await pagina.getByRole('button', { name: new RegExp(`^${nome}`) }).click()
  await pagina.getByRole('button', { name: 'Continuar para edição' }).click()
  await pagina.getByText('✓ SCRIPT EDIT 1 — ativo').waitFor()
  return slug
}

test('a preset, then a style taken from a film, change many settings: every row says what is stored', async ({
  pagina,
  servidor,
  pasta,
}) => {
  const lidas: string[] = []
  pagina.on('request', (pedido) => lidas.push(new URL(pedido.url()).pathname))
  const slug = await abrirSala(pagina, servidor, 'Mergulho', 'No fundo do oceano, a luz desaparece.')
  expect(lidas.filter((rota) => /^.api.(sfx|musica|marca-dagua|biblioteca-edicao|perfis-edicao)/.test(rota))).toEqual(
    [],
  )
  const linha = (nome: string) => pagina.locator('summary').filter({ hasText: nome })
  const botao = (name: string | RegExp) => pagina.getByRole('button', { name })
  const secoes = async () => (await pedir(`${servidor}/api/edicao-profissional/resumo?slug=${slug}`)).secoes

  // As if another window had changed them: what this page still shows must not come back.
  await pedir(`${servidor}/api/transicoes/config`, { slug, config: { modo: 'discretas' } })
  await linha('Preset').click()
  await pagina.route('**/aplicar-preset', (pedido) => pedido.abort(), { times: 1 })
  await botao('↺ Restaurar padrão SCRIPT EDIT 1').click()
  await pagina.getByRole('alert').getByRole('button', { name: 'Tentar novamente' }).click()
  await pagina.getByText('✓ Resumo — "SCRIPT EDIT 1" aplicado').waitFor()
  await pagina.getByText('Música: Desativada').waitFor()
  await pagina.getByText('SFX: ativo (forte)').waitFor()
  expect(await secoes()).toMatchObject({ sfx: { intensidade: 'forte' }, transicoes: { modo: 'cinematograficas' } })

  const filme = path.join(pasta, 'lento.mp4')
  const entradas = ['-f', 'lavfi', '-i', 'testsrc2=s=320x180:r=30:d=2', '-f', 'lavfi', '-i', 'sine=d=2']
  await executarFfmpeg([...entradas, '-pix_fmt', 'yuv420p', filme])
  await linha('Vídeos de referência').click()
  await pagina.locator('input[type=file][multiple]').setInputFiles(filme)
  await botao('🔍 Analisar').click()
  await pagina.getByRole('group', { name: 'Transições' }).getByRole('button', { name: 'Discretas' }).click()
  await pagina.getByRole('group', { name: "Marca-d'água" }).getByRole('button', { name: 'Sup. dir.' }).click()
  await pagina.getByPlaceholder('Nome do preset').fill('Mergulho lento')
  await botao('💾 Salvar como preset').click()
  await botao('Selecionar Mergulho lento').click()
  await pagina.getByText('✓ Resumo — perfil "Mergulho lento" aplicado').waitFor()
  await pagina.getByText('Transições: Discretas · Música').waitFor()
  expect(await secoes()).toMatchObject({
    transicoes: { modo: 'discretas' },
    marcaDagua: { posicao: 'superior-direita', tamanho: 12, opacidade: 30 },
  })
  await linha('Biblioteca de Edição').click()
  await pagina.getByText('1 vídeo · perfil "Mergulho lento"').waitFor()

  // What was begun in a panel goes on when it is closed, and is told when it is opened again.
  const atualizacao = segurarRota(pagina, '**/api/biblioteca-edicao')
  await botao('🔄 Atualizar biblioteca').click()
  const pedida = await atualizacao
  await linha('Preset').click()
  await linha('Biblioteca de Edição').click()
  await botao('Atualizando (pode levar').waitFor()
  await linha('Preset').click()
  await pedida.fulfill({ status: 500, json: { erro: 'O disco está cheio.' } })
  await linha('Biblioteca de Edição').click()
  await pagina.getByText('O disco está cheio.').waitFor()
})

const DO_FAROL =
  'O farol continua na ilha. A lâmpada ainda acende sozinha. O radar do porto encontrou os cascos. A superfície do mar esconde tudo.'

test('a repaired project gets its film, and the page shows the scenes that the server has by then', async ({
  pagina,
  servidor,
}) => {
  const slug = await abrirSala(pagina, servidor, 'O farol', DO_FAROL)
  const cenas = async () => (await pedir(`${servidor}/api/projetos/${slug}`)).projeto.episodio.cenas.length
  await pagina.getByText('🛠️ Diagnóstico e reparo').click()
  await pagina.getByRole('button', { name: '🧠 REPARAR' }).click()
  await pagina.getByText(/SINCRONIZAÇÃO (SEMÂNTICA OK|PARCIAL)/).waitFor()
  await pagina.getByText('MASTER SINCRONIZADO').waitFor()
  await pagina.getByRole('button', { name: '📈 AUMENTAR' }).click()
  await pagina.getByText(/✓ DENSIDADE EXPANDIDA/).waitFor()
  await pagina.getByText(`Cena ${await cenas()}`, { exact: true }).waitFor()
})

test('the tools show a minute of their work, and have only those prompts written anew that nothing justifies', async ({
  pagina,
  servidor,
  pasta,
}) => {
  const slug = await abrirSala(pagina, servidor, 'O porto', DO_FAROL)
  const prompts = async (): Promise<string[]> => {
    const { projeto } = await pedir(`${servidor}/api/projetos/${slug}`)
    return tomadasDoEpisodio(projeto.episodio).map(({ tomada }) => tomada.prompt)
  }
  const botao = (name: string) => pagina.getByRole('button', { name })
  await pagina.getByText('🛠️ Diagnóstico e reparo').click()
  for (const [ferramenta, feita] of [
    ['GERAR PREVIEW DE SINCRONIZAÇÃO', 'Preview gerado: '],
    ['PRÉ-VISUALIZAR DENSIDADE', 'Preview de densidade gerado: '],
  ] as const) {
    await botao(ferramenta).click()
    const recado = await pagina.getByRole('status').getByText(feita).textContent()
    expect((await stat(recado?.slice(feita.length) ?? '')).size).toBeGreaterThan(10_000)
  }

  const arquivo = path.join(pasta, 'projetos', slug, 'qv/metadata/professional-storyboard.json')
  const storyboard: StoryboardProfissional = JSON.parse(await readFile(arquivo, 'utf8'))
  const armado = 'soldier aiming a rifle at the camera, battle, explosion'
  Object.assign(storyboard.blocks[0]?.shots[1] ?? {}, { promptFinalEn: armado, prompt: armado })
  await writeFile(arquivo, JSON.stringify(storyboard))
  const antes = await prompts()
  await botao('Reprocessar cenas incoerentes').click()
  await pagina.getByText('⚠ 1 cenas resetadas').waitFor()
  await botao('Gerar Cenas (Qualidade Máxima)').click()
  await botao('Aprovar e gerar imagens').waitFor()
  const depois = await prompts()
  expect(depois).toHaveLength(antes.length)
  expect(depois.filter((prompt) => prompt.length < 11 || prompt.includes('rifle'))).toEqual([])
  expect(depois.filter((prompt, i) => prompt !== antes[i]).length).toBeLessThan(2)
})

test('a missing effect is found once it is there; what one sounds like is corrected by hand, if it is stored', async ({
  pagina,
  servidor,
  pasta,
}) => {
  const sons = path.join(pasta, 'sons')
  await mkdir(sons)
  for (const som of ['impact', 'riser']) await copyFile(`assets/sfx/${som}.ogg`, path.join(sons, `${som}.ogg`))
  await pedir(`${servidor}/api/sfx/biblioteca`, { pasta: sons })
  await abrirSala(pagina, servidor, 'Sons', 'No fundo do oceano, a luz desaparece.')
  await pagina.locator('summary').filter({ hasText: 'introdução, SFX' }).click()
  await pagina.getByRole('tab', { name: 'SFX' }).click()
  await pagina
    .locator('summary')
    .filter({ hasText: /^Biblioteca de SFX/ })
    .click()
  const falta = pagina.getByText('⚠ Não encontramos o som de digitação configurado.')
  await falta.waitFor()
  await copyFile('assets/sfx/typing.ogg', path.join(sons, 'teclado', 'typing.ogg'))
  await pagina.getByRole('button', { name: '🔄 Atualizar biblioteca' }).click()
  await falta.waitFor({ state: 'hidden' })
  await pagina.getByRole('button', { name: '🗂 Organizar biblioteca de SFX' }).click()
  const janela = pagina.getByRole('dialog')
  await janela.getByRole('button', { name: '🔄 (Re)classificar biblioteca' }).click()
  const efeito = janela.getByRole('article', { name: 'impact.ogg' })
  await efeito.getByText('Sugerida: Impacto').waitFor()
  await janela.evaluate((tela) => {
    const contar = () => tela.setAttribute('data-ouvidos', `${Number(tela.getAttribute('data-ouvidos')) + 1}`)
    tela.addEventListener('ended', contar, true)
  })
  for (const vezes of ['1', '2']) {
    await efeito.getByRole('button', { name: '▶ Ouvir' }).click()
    await expect.poll(() => janela.getAttribute('data-ouvidos')).toBe(vezes)
  }

  await pagina.route('**/api/sfx/categoria', (pedido) => pedido.abort(), { times: 1 })
  await efeito.getByRole('combobox').selectOption('glitch')
  await janela.getByRole('alert').waitFor()
  expect(await efeito.getByRole('combobox').inputValue()).toBe('')
  await janela.getByRole('button', { name: 'Tentar novamente' }).click()
  await efeito.getByText('· Corrigido: Glitch').waitFor()
  await janela.getByRole('button', { name: 'Impacto' }).click()
  await janela.getByText('Nenhum item nesse filtro.').waitFor()
  const { itens } = await pedir(`${servidor}/api/sfx/indice`)
  expect(itens).toContainEqual(expect.objectContaining({ nome: 'impact.ogg', categoriaEfetiva: 'glitch' }))
})

/** It goes black every three seconds, with a boom. */
const FILME_DE_REFERENCIA = [
  ...['-f', 'lavfi', '-i', 'testsrc2=s=320x180:r=30:d=12'],
  ...['-f', 'lavfi', '-i', "aevalsrc='0.3*sin(880*t)*lt(mod(t,3),2.5)+0.8*sin(300*t)*gt(mod(t,3),2.7)':d=12"],
  ...['-vf', "drawbox=color=black:t=fill:enable='gte(mod(t,3),2.6)'", '-pix_fmt', 'yuv420p'],
]

test('a preview has the effects of its reference: they are heard, corrected, and still there after a reload', async ({
  pagina,
  servidor,
  pasta,
}) => {
  const [sons, referencias] = [path.join(pasta, 'efeitos'), path.join(pasta, 'documentos/Lumora/Referências')]
  await Promise.all([sons, referencias].map((nova) => mkdir(nova, { recursive: true })))
  for (const som of ['impact', 'riser', 'whoosh'])
    await copyFile(`assets/sfx/${som}.ogg`, path.join(sons, `${som}.ogg`))
  await pedir(`${servidor}/api/sfx/biblioteca`, { pasta: sons })
  await executarFfmpeg([...FILME_DE_REFERENCIA, path.join(referencias, 'escuro.mp4')])
  const slug = await abrirSala(pagina, servidor, 'O cabo', DO_FAROL)
  await ajustarProjeto(path.join(pasta, 'projetos', slug), SEM_ACABAMENTO)

  const sala = pagina.getByRole('region', { name: 'Edição' })
  const referencia = sala.getByRole('combobox', { name: 'Vídeo de referência' })
  const gerar = async () => {
    const pedida = pagina.waitForResponse('**/api/quorvel/preview-60s')
    await sala.getByRole('button', { name: 'Gerar prévia de 60s' }).click()
    await pagina.getByRole('dialog').getByRole('button', { name: 'Gerar prévia' }).click()
    await pedida
    await sala.getByRole('button', { name: 'Gerar prévia de 60s' }).waitFor()
  }
  await referencia.selectOption({ label: 'escuro.mp4' })
  await gerar()
  await sala.getByText('SFX de tela preta/corte').waitFor()

  const eventos = async () =>
    (await pedir(`${servidor}/api/quorvel/timeline-sfx-referencia?slug=${slug}`)).timeline.eventos
  const [{ candidatos }] = await eventos()
  await sala.getByText('Corrigir manualmente').click()
  const escolha = sala.getByRole('combobox', { name: 'tela-preta' }).first()
  await pagina.route('**/timeline-sfx-referencia', (pedido) => pedido.abort(), { times: 1 })
  await escolha.selectOption(candidatos[1].caminho)
  await pagina.getByRole('alert').getByText('Sem conexão com o servidor local.').waitFor()
  expect(await escolha.inputValue()).toBe('')
  await pagina.getByRole('alert').getByRole('button', { name: 'Tentar novamente' }).click()
  await sala.getByText('Os SFX da referência mudaram.').waitFor()
  expect(await escolha.inputValue()).toBe(candidatos[1].caminho)

  await pagina.goto('/')
  await pagina.getByRole('button', { name: /^O cabo/ }).click()
  await expect.poll(() => referencia.inputValue()).toBe(path.join(referencias, 'escuro.mp4'))
  await gerar()
  await expect.poll(() => sala.getByText('Os SFX da referência mudaram.').count()).toBe(0)
  const { previa } = await pedir(`${servidor}/api/projetos/${slug}/video-final`)
  expect(previa.resultado.sfxReferenciaEventos[0]).toMatchObject({ caminho: candidatos[1].caminho })
})
