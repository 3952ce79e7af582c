import { readFile, stat } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import { ajustarProjeto, SEM_ACABAMENTO } from '@/scripts/bench/projeto'
import { criarNarrador } from '@/simulador/texto/narrador'
import { confirmarMotor, criarProjetoAnimado, irParaAvancado, pedir, test, trocarPara } from './estrada'

test('a finance script goes from the paste box to a ZIP of moving scenes', async ({ pagina, servidor }) => {
  const botao = (name: string | RegExp) => pagina.getByRole('button', { name })
  const roteiro = criarNarrador('Por que o dinheiro some?')(90)
  await pagina.setViewportSize({ width: 1360, height: 900 })
  await irParaAvancado(pagina)
  await pagina.getByText('🎭 Documentário').click()
  await botao('💰 Finanças').click()
  await pagina.getByPlaceholder('Cole aqui o roteiro de finanças').fill(roteiro)
  await botao('💰 Gerar Cenas + Imagens').click()
  await pagina.getByText("Cenas prontas — clique em 'Gerar imagens' para continuar.").waitFor()

  await botao('Together Gerar todas').click()
  await confirmarMotor(pagina)
  await botao(/^🎨 Gerar imagens \(/)
    .last()
    .click()
  await botao('Confirmar e gerar').click()
  await pagina.getByText('✅ Imagens prontas').waitFor()
  await botao(/^🎬 Gerar \d+ animações locais e continuar para exportação/).click()
  await pagina.getByText('Animações locais prontas. Agora você pode exportar as cenas. ✅').waitFor()

  const [{ slug }] = (await pedir(`${servidor}/api/projetos`)).projetos
  await botao('✨ Exportar Animado').click()
  await pagina.getByText('Pronto! Clipes, imagens e legenda gerados. ✅').waitFor()
  const baixado = pagina.waitForEvent('download')
  await pagina.getByRole('link', { name: '📥 Baixar ZIP' }).click()
  expect((await baixado).suggestedFilename()).toBe(`${slug}.zip`)
  const zip = await readFile(await (await baixado).path())
  for (const nome of ['animacoes/cena01_a.mp4', 'legenda.srt', 'manifesto.csv']) expect(zip.includes(nome)).toBe(true)
  for (const nome of ['projeto.json', 'history/', '_checkpoint.json']) expect(zip.includes(nome)).toBe(false)
})

test('scenes are exported from both screens, and the film that was made of them stays as it was', async ({
  pagina,
  servidor,
  pasta,
}) => {
  const roteiro = 'No fundo do oceano, a luz desaparece. Ali vivem criaturas que poucos viram.'
  const { slug } = await criarProjetoAnimado(servidor, 'Abismo', roteiro)
  await ajustarProjeto(path.join(pasta, 'projetos', slug), SEM_ACABAMENTO)
  await pedir(`${servidor}/api/quorvel/rebuild-timeline`, { slug })
  const filme = () => pedir(`${servidor}/api/projetos/${slug}/video-final`).then((video) => video.filme)
  const clipe = async () => (await stat(path.join(pasta, 'projetos', slug, 'animacoes/cena01_a.mp4'))).ino
  const antes = { filme: await filme(), clipe: await clipe() }
  expect(antes.filme.mudancas).toEqual([])
  const botao = (name: string) => pagina.getByRole('button', { name })
  const pronta = pagina.getByText('Pronto! Clipes, imagens e legenda gerados. ✅')

  await pagina.goto('/')
  await pagina.getByRole('button', { name: /^Abismo/ }).click()
  await botao('📤 Exportar para CapCut').click()
  await pronta.waitFor()
  await pagina.getByText('✓ Exportação concluída').waitFor()

  await irParaAvancado(pagina)
  await trocarPara(pagina, 'Abismo')
  await pagina.getByText('⋯ Mais opções (Exportar CapCut').click()
  await botao('✨ Exportar Animado').click()
  await pronta.waitFor()
  expect({ filme: await filme(), clipe: await clipe() }).toEqual(antes)
})
