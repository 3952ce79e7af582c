import { existsSync } from 'node:fs'
import { mkdir, mkdtemp, readFile, stat, utimes, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import sharp from 'sharp'
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { obterJobCena } from '@/lib/animacao/agnes-jobs'
import { inspecionarAnimacoesLocais } from '@/lib/animacao/clipes-locais'
import { carregarEstadoProducao } from '@/lib/animacao/estado-producao'
import { gerarClipe } from '@/lib/animacao/ken-burns'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { iniciarSimulador } from '@/simulador/iniciar'

vi.mock('@/lib/base/com-limite', async (original) => ({ ...(await original<object>()), esperar: async () => {} }))

const { env, falhar, pedidos, limpar, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
const { exportarCena } = await import('./cena') // its client reads the address once
const { animarClipeCena } = await import('./animar-clipe')
const { exportarCenaDoPedido } = await import('./pedido')
beforeEach(limpar)
afterAll(parar)

const filmagens = () => pedidos().filter(({ caminho }) => caminho === '/v1/videos').length

const pintar = (cor: string, arquivo: string) =>
  sharp({ create: { width: 320, height: 180, channels: 3, background: cor } }).toFile(arquivo)

async function novoProjeto(slug: string, tomadas: number) {
  const em = (arquivo: string) => path.join(pastaProjeto(slug), arquivo)
  const cena = { numero: 1, inicioSeg: 0, fimSeg: 9 }
  const shots = Array.from({ length: tomadas }, (_, i) => ({ prompt: `tomada ${i}`, descricao: '', durationSec: 0.3 }))
  for (const pasta of ['imagens', 'animacoes']) await mkdir(em(pasta), { recursive: true })
  for (const i of shots.keys()) await pintar('teal', em(`imagens/img-1-${i}.jpg`))
  return { em, episodio: { segPorImagem: 5, cenas: [{ ...cena, tomadas: shots }] } as unknown as Episodio }
}

test('after a refusal Agnes is asked for no further shot, and all of them move here', async () => {
  const { episodio } = await novoProjeto('recusada', 2)
  falhar({ tipo: 'status', status: 402, contendo: '/v1/videos' })
  await exportarCena('recusada', episodio, 1, { animar: true, motor: 'agnes' })
  expect(filmagens()).toBe(1)
  expect((await inspecionarAnimacoesLocais('recusada', episodio)).completo).toBe(true)
})

test('an order that may be paid is not sent again', async () => {
  const { episodio } = await novoProjeto('duvida', 1)
  const filmar = () => exportarCena('duvida', episodio, 1, { animar: true, motor: 'agnes', fallbackLocal: false })
  falhar({ tipo: 'cortar', contendo: 'tomada 0' })
  for (const _ of [1, 2, 3]) await expect(filmar()).rejects.toThrow()
  expect(filmagens()).toBe(1)
})

test('an export has Agnes film what was moved here, once, and leaves every other clip whatever is asked for', async () => {
  const { em, episodio } = await novoProjeto('reaproveitada', 2)
  const clipes = () => Promise.all(['a', 'b'].map(async (i) => (await stat(em(`animacoes/cena01_${i}.mp4`))).ino))
  const exportar = async (motorAnimacao: string, animado = true) => {
    const pedido = { episodio, numeroCena: 1, slugAtual: 'reaproveitada', reaproveitar: true }
    await exportarCenaDoPedido({ ...pedido, animado, motorAnimacao })
    return clipes()
  }
  const [, movido] = await exportar('kenburns')
  const deFora = em('animacoes/cena01_a.mp4')
  const depois = new Date(Date.now() + 5000)
  await utimes(deFora, depois, depois)

  const filmados = await exportar('agnes')
  expect(filmados).toEqual([(await stat(deFora)).ino, expect.not.toBeOneOf([movido])])
  expect(filmagens()).toBe(1)
  for (const { tomadas } of episodio.cenas) for (const tomada of tomadas) tomada.prompt += ', at night'
  expect(await exportar('agnes')).toEqual(filmados)
  expect(await exportar('kenburns')).toEqual(filmados)
  expect(await exportar('kenburns', false)).toEqual(filmados)
  expect(filmagens()).toBe(1)
})

test('what was paid for a picture is fitted to its new length, and moved here only when it shows another', async () => {
  const { em, episodio } = await novoProjeto('veo', 1)
  await pintar('orange', em('laranja.jpg'))
  const original = em('animacoes/cena01_a.mp4.veo-original.mp4')
  await gerarClipe(em('laranja.jpg'), original, 0, 0.8, false, 'suave')
  const vermelho = async () => {
    await exportarCena('veo', episodio, 1, { animar: true, reaproveitar: true })
    await executarFfmpeg(['-y', '-i', em('animacoes/cena01_a.mp4'), '-frames:v', '1', '-update', '1', em('quadro.png')])
    return (await sharp(await readFile(em('quadro.png'))).stats()).channels[0]?.mean ?? 0
  }
  expect(await vermelho()).toBeGreaterThan(200)
  expect((await probarClipeAnimacao(em('animacoes/cena01_a.mp4')))?.quadros).toBe(9)

  await writeFile(em('imagens/img-1-0.jpg'), await sharp(em('imagens/img-1-0.jpg')).toBuffer())
  const depois = new Date(Date.now() + 5000)
  await utimes(em('imagens/img-1-0.jpg'), depois, depois)
  expect(await vermelho()).toBeLessThan(50)
})

test('what becomes of an episode’s clip stands in the episode’s own folder', async () => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'episodio-'))
  const [imagem, saida] = [path.join(pasta, 'cena_001.jpg'), path.join(pasta, 'clipe.mp4')]
  await pintar('teal', imagem)
  falhar({ tipo: 'status', status: 402, contendo: '/v1/videos' })
  const clipe = { slug: 'brv-video-mar', pasta, cenaId: 'qv-cena-1', imagem, saida, prompt: 'mar', movimento: 0 }
  expect(await animarClipeCena('agnes', { ...clipe, segundos: 3, estilo: 'suave', vinheta: true })).toBe(false)
  expect((await obterJobCena(clipe.slug, clipe.cenaId, pasta))?.ultimoErro).toContain('concluído com segurança')
  expect((await carregarEstadoProducao(clipe.slug, pasta)).motorPorCena).toEqual({ 'qv-cena-1': 'ffmpeg' })
  expect(existsSync(pastaProjeto(clipe.slug))).toBe(false)
  const quadro = path.join(pasta, 'quadro.png')
  await executarFfmpeg(['-y', '-i', saida, '-frames:v', '1', '-update', '1', quadro])
  const verde = async (left: number, top: number) =>
    (await sharp(quadro).extract({ left, top, width: 1, height: 1 }).raw().toBuffer())[1] ?? 0
  expect(await verde(0, 0)).toBeLessThan(0.8 * (await verde(640, 360)))
})
