import { readdir, readFile, stat } from 'node:fs/promises'
import path from 'node:path'
import { expect, onTestFinished } from 'vitest'
import type { CenaComImagemBRV } from '@/comum/bravelo'
import type { ItemFila } from '@/comum/fila'
import { escreverJsonAtomico } from '@/lib/base/json'
import { sha256 } from '@/lib/base/sha'
import { abrirNavegador } from '@/scripts/navegador'
import { pastasEm } from '@/scripts/servidor-simulado'
import { iniciarServidor, irParaAvancado, pedir, test } from './estrada'

const PADEIRO = 'Sua vida como padeiro'
const TERMINADO = /^(concluido|erro)$/
/** A whole episode takes its time on a busy machine. */
const PACIENCIA = { interval: 300, timeout: 800_000 }

test('the queue works while nobody looks, is killed twice, pays nothing twice and mixes no two films', async ({
  pasta,
  simulador,
}) => {
  const { LUMORA_APP_DATA_DIR, LUMORA_PROJECTS_DIR } = pastasEm(pasta)
  let servidor = await iniciarServidor(pasta, simulador.env)
  onTestFinished(() => void servidor.processo.kill())
  const listar = async (): Promise<ItemFila[]> => (await pedir(`${servidor.url}/api/fila`)).itens
  const terminar = async (n: number) => {
    await expect.poll(async () => (await listar())[n]?.status, PACIENCIA).toMatch(TERMINADO)
    return (await listar())[n] as ItemFila
  }
  const adicionar = (escolhas: object) =>
    pedir(`${servidor.url}/api/fila`, { tema: PADEIRO, duracaoMinutos: 1, ...escolhas })
  const reiniciar = async () => {
    servidor.processo.kill('SIGKILL')
    const trava = path.join(LUMORA_APP_DATA_DIR, 'fila.worker.lock')
    await escreverJsonAtomico(trava, { ...JSON.parse(await readFile(trava, 'utf8')), heartbeat: '2026-01-01' })
    simulador.soltar()
    servidor = await iniciarServidor(pasta, simulador.env)
  }
  const pagas = () => simulador.pedidos().filter(({ servico, pago }) => servico === 'TOGETHER' && pago).length
  const episodio = path.join(LUMORA_PROJECTS_DIR, 'bravelo', 'brv-video-sua-vida-como-padeiro', 'audio-first')
  const lerImagens = async () => {
    const cenas: CenaComImagemBRV[] = JSON.parse(await readFile(path.join(episodio, 'cenas_com_imagem.json'), 'utf8'))
    return Promise.all(cenas.map(async ({ imagemPath }) => sha256(await readFile(imagemPath))))
  }
  const identificarClipes = async () => {
    const nomes = (await readdir(path.join(episodio, 'export'))).filter((nome) => nome.startsWith('cena_'))
    return Promise.all(nomes.map(async (nome) => (await stat(path.join(episodio, 'export', nome))).ino))
  }

  expect(await adicionar({ duracaoMinutos: 0.5 })).toMatchObject({ status: 400 })
  simulador.falhar({ tipo: 'status', status: 403, contendo: 'carvoeiro', vezes: 'sempre' })
  const { navegador, pagina } = await abrirNavegador(servidor.url)
  await irParaAvancado(pagina)
  await pagina.getByRole('button', { name: '🗂️ Fila' }).click()
  await pagina.getByLabel('Duração (min)').fill('1')
  await pagina.getByLabel('Tom').selectOption('neutro')
  for (const [i, tema] of ['Sua vida como carvoeiro', PADEIRO, PADEIRO].entries()) {
    await pagina.getByPlaceholder('Ex: Sua vida como um padeiro').fill(tema)
    await pagina.getByRole('button', { name: '+ Adicionar à fila' }).click()
    await pagina.getByText(`Itens (${i + 1})`).waitFor()
  }
  await pagina.getByText('❌ Erro').waitFor()
  await pagina.getByText('⏳ Rodando').waitFor()
  await navegador.close()

  await expect.poll(pagas, { interval: 20 }).toBeGreaterThan(3)
  const antes = simulador.pedidos().length
  const encomendadas = () =>
    simulador
      .pedidos()
      .slice(antes)
      .filter(({ caminho }) => caminho.endsWith('/generations'))
  simulador.falhar({ tipo: 'segurar', contendo: '/images/generations', vezes: 'sempre' })
  await expect.poll(() => encomendadas().length, { interval: 20 }).toBeGreaterThan(0)
  await reiniciar()
  // What may have been charged is told first. Only an entry that is added then orders it again.
  const { erro = '' } = await terminar(1)
  const duvidas = Number(/ sem (\d+) de/.exec(erro)?.[1])
  await terminar(2)
  expect(pagas()).toBeLessThanOrEqual((await identificarClipes()).length)
  await adicionar({ tom: 'neutro' })
  const padeiro = await terminar(3)
  expect(padeiro).toMatchObject({ status: 'concluido', slug: 'brv-video-sua-vida-como-padeiro' })
  expect(padeiro.erro).toBeUndefined()
  const imagens = await lerImagens()
  expect(pagas()).toBeLessThanOrEqual(imagens.length + duvidas)

  const [clipes, pedidos] = [await identificarClipes(), simulador.pedidos().length]
  expect(clipes).toHaveLength(imagens.length)
  await adicionar({ tom: 'neutro' })
  await terminar(4)
  expect(await identificarClipes()).toEqual(clipes)
  expect(simulador.pedidos()).toHaveLength(pedidos)

  simulador.falhar({ tipo: 'segurar', servico: 'TOGETHER', vezes: 'sempre' })
  const { item } = await adicionar({ tom: 'mais_humor' })
  const noOutroTom = async () => (await listar()).find(({ id }) => id === item.id)
  await expect.poll(async () => (await noOutroTom())?.etapaAtual).toBe('imagens')
  await reiniciar()
  await expect.poll(async () => (await noOutroTom())?.status, PACIENCIA).toMatch(TERMINADO)
  expect(await noOutroTom()).toMatchObject({ status: 'concluido' })
  const novas = await lerImagens()
  expect(novas.filter((imagem) => imagens.includes(imagem))).toEqual([])
  expect((await identificarClipes()).filter((clipe) => clipes.includes(clipe))).toEqual([])
  expect(await readdir(path.join(episodio, 'export', '_versoes_anteriores'))).not.toEqual([])
})
