import { mkdir, rename, rm, stat, utimes } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { contarFramesVideo, probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { iniciarSimulador } from '@/simulador/iniciar'
import { atualizarJobCena, obterJobCena } from './agnes-jobs'
import type { EventoAnimacaoAgnes } from './animar-cena'

vi.mock('@/lib/base/com-limite', async (original) => ({ ...(await original<object>()), esperar: async () => {} }))

const { env, falhar, pedidos, limpar, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
const { animarCenaComAgnes } = await import('./animar-cena') // the client reads its address once
beforeEach(limpar)
afterAll(parar)

const pedidosDeVideo = () => pedidos().filter(({ metodo, caminho }) => metodo === 'POST' && caminho === '/v1/videos')

/** A project with one picture, and a call that has it filmed. */
async function novaCena(slug: string) {
  const pasta = pastaProjeto(slug)
  const imagem = path.join(pasta, 'imagens/cena01_a.jpg')
  await mkdir(path.dirname(imagem), { recursive: true })
  await sharp({ create: { width: 640, height: 360, channels: 3, background: 'teal' } }).toFile(imagem)
  const eventos: EventoAnimacaoAgnes[] = []
  const animar = (mudanca = {}, em = pasta) =>
    animarCenaComAgnes(
      path.basename(em),
      {
        sceneId: 'cena01_a',
        imagemPath: path.join(em, 'imagens/cena01_a.jpg'),
        prompt: 'waves',
        duracaoCenaMs: 4400,
        caminhoSaida: path.join(em, 'animacoes/cena01_a.mp4'),
        ...mudanca,
      },
      { onEvento: (evento) => eventos.push(evento) },
    )
  return { pasta, clipe: path.join(pasta, 'animacoes/cena01_a.mp4'), animar, eventos }
}

test('a picture is filmed once, also when its project moves, its clip is lost, or its scene changes', async () => {
  const { pasta, clipe, animar, eventos } = await novaCena('filmada')
  expect(await animar()).toMatchObject({
    status: 'completed',
    tentativas: 1,
    requestContract: { model: 'agnes-video-2.5-flash', durationEstimatedSeconds: 5 },
  })
  expect(eventos.map(({ status }) => status)).toEqual([
    'submitted',
    'submitted',
    'processing',
    'downloading',
    'completed',
  ])
  expect(await contarFramesVideo(clipe)).toBe(132)
  expect(await probarClipeAnimacao(clipe)).toMatchObject({ largura: 1280, altura: 720, temAudio: false })
  await animar()
  expect(pedidosDeVideo()).toHaveLength(1)

  const mudada = path.join(path.dirname(pasta), 'mudada')
  await rename(pasta, mudada)
  await animar({}, mudada)
  await rm(path.join(mudada, 'animacoes/cena01_a.mp4'))
  expect(await animar({}, mudada)).toMatchObject({ status: 'completed', tentativas: 1 })
  expect(pedidosDeVideo()).toHaveLength(1)

  const comOutraVoz = { prompt: 'storm', duracaoCenaMs: 4800 }
  expect(await animar(comOutraVoz, mudada)).toMatchObject({ status: 'completed', tentativas: 1 })
  expect(await contarFramesVideo(path.join(mudada, 'animacoes/cena01_a.mp4'))).toBe(144)
  expect(pedidosDeVideo()).toHaveLength(1)
})

test('a clip that is paid is fetched again, whatever went wrong on its way', async () => {
  const { animar, clipe } = await novaCena('paga')
  falhar({ tipo: 'html', contendo: '/arquivos/AGNES' })
  expect(await animar()).toMatchObject({ status: 'failed', ultimoErro: expect.stringContaining('não é um vídeo') })
  falhar({ tipo: 'status', status: 401, contendo: '/agnesapi' })
  expect(await animar()).toMatchObject({ status: 'failed', ultimoErro: expect.stringContaining('chave Agnes') })
  falhar({ tipo: 'status', status: 404, contendo: '/agnesapi' }) // a new order is not known everywhere at once
  expect((await animar()).status).toBe('completed')
  // As after a kill, and with another voice by then.
  for (const arquivo of [clipe, `${clipe}.agnes-original.mp4`]) await rm(arquivo)
  await atualizarJobCena('paga', 'cena01_a', { status: 'processing' })
  expect((await animar({ duracaoCenaMs: 4800 })).status).toBe('completed')
  expect(pedidosDeVideo()).toHaveLength(1)
})

test('an order that was cut off is told once before the next one, and a busy service is never asked again', async () => {
  const { animar, pasta } = await novaCena('cortada')
  falhar({ tipo: 'cortar', contendo: 'waves' })
  expect(await animar()).toMatchObject({ status: 'submitted', emDuvida: true, ultimoErro: expect.any(String) })
  // As a server leaves it that is killed before the answer has come.
  await atualizarJobCena('cortada', 'cena01_a', { ultimoErro: undefined })
  expect(await animar()).toMatchObject({ ultimoErro: expect.stringContaining('pode ter sido cobrado') })
  expect(pedidosDeVideo()).toHaveLength(1)
  falhar({ tipo: 'status', status: 503, contendo: 'waves' })
  expect((await animar()).status).toBe('uncertain_provider_response')
  expect(await animar()).toEqual(await obterJobCena('cortada', 'cena01_a', pasta))
  expect(pedidosDeVideo()).toHaveLength(2)
})

test.each([
  [402, 'pending', 'A cota da Agnes'],
  [400, 'failed', 'rejeitou o payload'],
  [422, 'failed', 'respondeu 422'],
])('an answer %d leaves the scene %s, and no doubt', async (status, estado, motivo) => {
  const { animar } = await novaCena(`recusada-${status}`)
  falhar({ tipo: 'status', status, contendo: 'waves' })
  const job = await animar()
  expect(job).toMatchObject({ status: estado, ultimoErro: expect.stringContaining(motivo) })
  expect(job.emDuvida).toBeUndefined()
})

test('without a way to show the picture nothing is sent, and after three orders no fourth one', async () => {
  const { animar } = await novaCena('sem-upload')
  vi.stubEnv('AGNES_TEMP_UPLOAD_ENDPOINT', '')
  expect(await animar()).toMatchObject({ status: 'pending', tentativas: 0 })
  vi.stubEnv('AGNES_TEMP_UPLOAD_ENDPOINT', env.AGNES_TEMP_UPLOAD_ENDPOINT)
  await atualizarJobCena('sem-upload', 'cena01_a', { tentativas: 3 })
  expect(await animar()).toMatchObject({ status: 'failed', tentativas: 3 })
  expect(pedidosDeVideo()).toHaveLength(0)
})

test('the clip of an earlier picture is never fetched for the one that took its place', async () => {
  const { pasta, animar } = await novaCena('trocada')
  await animar()
  const imagem = path.join(pasta, 'imagens/cena01_a.jpg')
  await sharp({ create: { width: 640, height: 360, channels: 3, background: 'red' } }).toFile(imagem)
  vi.stubEnv('AGNES_TEMP_UPLOAD_ENDPOINT', '')
  expect((await animar()).status).toBe('pending')
  vi.stubEnv('AGNES_TEMP_UPLOAD_ENDPOINT', env.AGNES_TEMP_UPLOAD_ENDPOINT)
  expect((await animar()).status).toBe('completed')
  expect(pedidosDeVideo()).toHaveLength(2)
})

test('the clip bears the time of its picture, by which it is known to show it', async () => {
  const { pasta, clipe, animar } = await novaCena('relogio')
  const antes = new Date('2020-01-01')
  await utimes(path.join(pasta, 'imagens/cena01_a.jpg'), antes, antes)
  await animar()
  expect((await stat(clipe)).mtime).toEqual(antes)
})
