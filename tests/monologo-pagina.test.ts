import path from 'node:path'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { criarEpisodio } from '@/scripts/bench/episodio'
import { pastasEm } from '@/scripts/servidor-simulado'
import { pedir, test } from './estrada'

const clicar = (pagina: Page, nome: string | RegExp) => pagina.getByRole('button', { name: nome }).click()

/** Each step offers the next one only once it is done. */
const darPassos = async (pagina: Page, ...nomes: (string | RegExp)[]) => {
  for (const nome of nomes) await clicar(pagina, nome)
}

const animar = async (pagina: Page) => {
  await darPassos(pagina, '🎬 FFmpeg', '✓ Confirmar motor de animação')
  await pagina.getByText('Motor de animação confirmado: FFmpeg').waitFor()
  await clicar(pagina, '🎬 6. Dar movimento às imagens e exportar')
}

test('whoever makes only monologues takes the last one up at home; its film is made anew after another picture', async ({
  pagina,
  pasta,
}) => {
  const estagios = [['Eu tinha dezenove anos quando entrei numa cozinha.', 'Ninguém me perguntou o nome.']]
  await criarEpisodio(pastasEm(pasta).LUMORA_PROJECTS_DIR, 'brv-video-cozinheiro', { estagios })
  const continuar = async () => {
    await pagina.goto('/')
    await clicar(pagina, /^📂 Continuar projeto/)
  }
  await continuar()
  await pagina.getByText('Desativada — usa o exportador clássico').waitFor()
  expect(await pagina.getByLabel('Título do Episódio').inputValue()).toBe('Sua vida como cozinheiro')
  expect(await pagina.getByLabel('Duração do episódio').inputValue()).toBe('2')
  await animar(pagina)
  await pagina.getByText('Montando o vídeo final', { exact: true }).waitFor()
  await continuar()
  const pronto = pagina.getByText('Projeto finalizado — vídeo pronto pro CapCut')
  await pronto.waitFor()
  await pagina.getByText('2 clipes animados').waitFor()

  await clicar(pagina, 'Tentar novamente a cena 1')
  await pagina.getByText('O vídeo é mais antigo que as imagens').waitFor()
  await clicar(pagina, '🎬 6. Dar movimento às imagens e exportar')
  await pronto.waitFor()
  await clicar(pagina, '🔄 Gerar outro vídeo')
  await pagina.getByRole('button', { name: /^📝 1\. Gerar Roteiro/ }).waitFor()
})

test('a title becomes a finished monologue on the page, which is loaded anew among the pictures', async ({
  pagina,
  pasta,
  servidor,
  simulador,
}) => {
  const { projeto } = await pedir(`${servidor}/api/projetos`, {
    ...{ nome: 'Lousa', roteiro: 'Um quadro branco.', projetoAberto: null, tipoConteudo: 'whiteboard' },
  })
  await pagina.goto('/')
  await clicar(pagina, /^Lousa/)
  await clicar(pagina, '👤 Bravelo')
  await pagina.getByLabel('Título do Episódio').fill('Sua vida como um faroleiro')
  await pagina.getByLabel('Duração do episódio').fill('1')
  await darPassos(pagina, '📄 Neutro (antigo)', '📝 1. Gerar Roteiro — 1min')
  await darPassos(pagina, /^🎭 2\./, '🎲 Sortear outro', '✅ Usar este personagem', /^🎙️ 3\./, /^✂️ 4\./)

  await clicar(pagina, /^👁️ Ver e Editar Prompts/)
  await pagina.getByRole('textbox', { name: 'Cena 1' }).first().fill('my own words, a lighthouse in a storm')
  await clicar(pagina, /^🎨 5\./)
  await pagina.getByText('Escolha e confirme o motor de geração de imagens').waitFor()
  await darPassos(pagina, '⚡ Together', '✓ Confirmar motor de imagens')
  await pagina.getByText('Motor de imagens confirmado: Together').waitFor()
  const pagas = () => simulador.pedidos().filter(({ servico, pago }) => servico === 'TOGETHER' && pago).length
  simulador.falhar({ tipo: 'segurar', servico: 'TOGETHER' })
  await clicar(pagina, /^🎨 5\./)
  await expect.poll(pagas).toBeGreaterThan(1)

  await pagina.reload()
  await darPassos(pagina, /^🎙️ Criar Bravelo/, '▶️ Continuar')
  await pagina.getByText('Criando as imagens').waitFor()
  simulador.soltar()
  await pagina.getByText('🎬 MOTOR DE ANIMAÇÃO').waitFor()
  const { cenas } = await pedir(`${servidor}/api/bravelo/retomar/brv-video-sua-vida-como-um-faroleiro`)
  expect(cenas[0].prompt).toBe('my own words, a lighthouse in a storm')
  expect(pagas()).toBe(cenas.length)

  await animar(pagina)
  await pagina.getByText('Projeto finalizado — vídeo pronto pro CapCut').waitFor()

  // What was open beside it is as it was.
  const { projetos } = await pedir(`${servidor}/api/projetos`)
  expect(projetos).toMatchObject([{ slug: projeto.slug, nome: 'Lousa', tipoConteudo: 'whiteboard' }])
  const filme = path.join(pastasEm(pasta).LUMORA_PROJECTS_DIR, 'bravelo', 'brv-video-sua-vida-como-um-faroleiro')
  expect(await probarClipeAnimacao(path.join(filme, 'audio-first', 'export', 'video_final.mp4'))).toMatchObject({
    temAudio: true,
  })
})
