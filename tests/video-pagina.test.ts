import { chmod, readFile, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import { criarProjetoComCenas, pedir, test } from './estrada'

const ROTEIRO = 'No fundo do oceano, a luz desaparece. Ali vivem criaturas que poucos viram.'

// In the place of the file manager: it notes what it was to show.
test.override('ambiente', async ({ pasta, simulador }) => {
  const explorador = path.join(pasta, 'xdg-open')
  await writeFile(explorador, `#!/bin/sh\necho "$1" >> ${path.join(pasta, 'aberto')}\n`)
  await chmod(explorador, 0o755)
  return { ...simulador.env, PATH: `${pasta}:${process.env.PATH}` }
})

test('images become a film that plays: only what failed is made again, and a failure says why', async ({
  pagina,
  servidor,
  pasta,
}) => {
  const { slug } = await criarProjetoComCenas(servidor, 'A fossa', ROTEIRO, true)
  const lote = { engine: 'together', custoConfirmado: true, tamanhoLote: 10 }
  expect(await pedir(`${servidor}/api/projetos/${slug}/imagens/gerar-lote`, lote)).toMatchObject({ restantes: 0 })
  const projeto = path.join(pasta, 'projetos', slug)
  const botao = (name: string) => pagina.getByRole('button', { name })
  const abrir = () => pagina.getByRole('button', { name: /^A fossa/ }).click()
  const animadas: number[] = []
  pagina.on('request', (pedido) => {
    if (pedido.url().endsWith('/animacoes-locais') && pedido.method() === 'POST')
      animadas.push(pedido.postDataJSON().numeroCena)
  })
  const imagem = path.join(projeto, 'imagens/img-2-0.jpg')
  const boa = await readFile(imagem)
  await writeFile(imagem, 'broken')
  await pagina.goto('/')
  await abrir()
  await botao('Animar imagens').click()
  await pagina.getByText('1 animação ainda precisa ser concluída.').waitFor()
  await pagina.getByText('⚠ 1 cena(s) com erro').waitFor()
  await writeFile(imagem, boa)
  await pagina.reload()
  await abrir()
  await pagina.getByText('1 de 2 cenas animadas').waitFor()
  await botao('Animar imagens').click()
  await botao('Continuar para edição').click()
  expect(animadas).toEqual([1, 2, 2])
  await botao('Aprovar edição e continuar').click()

  const gerar = async () => {
    await botao('Gerar vídeo final').click()
    await pagina.getByRole('dialog').getByRole('button', { name: 'Gerar vídeo final' }).click()
  }
  await gerar()
  await botao('Montando o vídeo final').waitFor()
  await pagina.reload() // the film is made all the same, and found again
  await abrir()
  await pagina.getByText('✓ Vídeo final gerado').waitFor()
  await pagina.getByText(/^Duração: [4-7]s$/).waitFor()
  await botao('Reproduzir Vídeo final').click()
  await expect
    .poll(() => pagina.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime))
    .toBeGreaterThan(0.5)
  await botao('Abrir arquivo').click()
  await expect.poll(() => readFile(path.join(pasta, 'aberto'), 'utf8').catch(() => '')).toBe(`${projeto}/export\n`)

  await rm(path.join(projeto, 'narracao.wav'))
  await gerar()
  await pagina.getByRole('alert').getByText('Áudio não encontrado').waitFor()
  expect(await pagina.getByText('✓ Vídeo final gerado').isVisible()).toBe(false)

  // As if the server had died: the film that stands is still there to be seen.
  await pagina.route(/rebuild-timeline|video-final$/, (pedido) => pedido.abort())
  await gerar()
  await pagina.getByRole('alert').getByText('Sem conexão com o servidor local.').waitFor()
  await botao('Reproduzir Vídeo final').waitFor()
})
