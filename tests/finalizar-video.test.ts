import { readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import { criarProjetoNarrado } from '@/scripts/bench/projeto'
import { imitarExplorador, test } from './estrada'
import { animarFora, imagem } from './ver-filme'

test.override('ambiente', ({ pasta }) => imitarExplorador(pasta))

test('clips and a video from elsewhere become films on the page, which says what does not fit', async ({
  pagina,
  pasta,
}) => {
  const projetos = path.join(pasta, 'projetos')
  const { pasta: projeto } = await criarProjetoNarrado(projetos, {
    ...{ slug: 'fora', blocos: [2, 2], segundosPorShot: 1.2, imagem },
  })
  const clipes = path.join(pasta, 'clipes')
  await animarFora(clipes, 'take_1.mp4', 3, 2.45)
  await animarFora(clipes, 'take_2.mov', 4, 1.2)
  await animarFora(clipes, 'take_9.mp4', 5, 0.2)
  await animarFora(clipes, 'final.mp4', 5, 0.2)
  for (const nome of ['take_3.mp4', 'take_4.webm']) await writeFile(path.join(clipes, nome), 'no video')
  const clicar = (name: string | RegExp) => pagina.getByRole('button', { name }).click()
  const ver = (texto: string | RegExp) => pagina.getByText(texto).first().waitFor()
  const abertos = () => readFile(path.join(pasta, 'aberto'), 'utf8').catch(() => '')

  await pagina.goto('/')
  await ver('fora')
  await clicar(/Editar ou finalizar vídeo/)
  await ver('Finalizar vídeo')
  await clicar(/Compilar animações/)
  await pagina.getByLabel('1. Selecione um projeto').selectOption('fora (4 cenas)')
  const campo = pagina.getByLabel('2. Pasta com os vídeos animados')
  await campo.fill(path.join(pasta, 'nenhuma'))
  await clicar('Validar associação')
  await ver('Pasta não encontrada ou sem permissão de leitura.')
  await campo.fill(` ${clipes} `)
  await clicar('Validar associação')
  await ver('Com problema: 3')
  await ver('⚠️ 1 arquivo(s) extra sem cena correspondente: take_9.mp4')
  await ver('o nome não tem o número de uma cena: final.mp4')
  await ver('só vídeos MP4 e MOV são aceitos: take_4.webm')
  const linhas = await pagina.getByRole('listitem').allInnerTexts()
  expect(linhas.map((linha) => linha.replace(/\s+/g, ' '))).toEqual([
    expect.stringMatching(/^Cena 1: take_1.mp4 ⚠️ duração diverge \(1\.\ds\) Duração do clipe diverge/),
    'Cena 2: take_2.mov ✅',
    expect.stringMatching(/^Cena 3: take_3.mp4 ❌ inválido Arquivo corrompido/),
    expect.stringMatching(/^Cena 4: sem vídeo ❌ ausente /),
  ])
  await clicar('Compilar com o padrão profissional')
  await ver('Preparando arquivos...')
  await ver('✅ Vídeo compilado com sucesso.')
  await ver(/^⚠️ Cena 3: sem vídeo externo válido/)
  await clicar('📁 Abrir pasta do vídeo')
  await expect.poll(abertos).toBe(`${projeto}/export\n`)
  await clicar('Compilar outro projeto')
  expect(await campo.inputValue()).toBe(` ${clipes} `)

  await clicar('← Voltar')
  await clicar(/Editar vídeo pronto/)
  const video = pagina.getByLabel('Vídeo (MP4/MOV)')
  await video.fill(path.join(clipes, 'take_3.mp4'))
  await clicar('Compilar versão final')
  await ver(/^❌ Arquivo corrompido ou ilegível/)
  await clicar('Editar outro vídeo')
  await video.fill(path.join(clipes, 'take_2.mov'))
  await pagina.getByLabel('Aplicar legendas').check()
  await clicar('Compilar versão final')
  await ver('✅ Vídeo compilado com sucesso.')
  await ver(/^⚠️ Legendas pedidas, mas nenhum SRT foi importado/)
  await clicar('📁 Abrir pasta do vídeo')
  await expect.poll(abertos).toContain(`${projetos}/_finalizar-video/editar-video-pronto\n`)
  await clicar('← Voltar')
  await clicar('← Voltar para a Home')
  await ver('O que você quer criar hoje?')
})
