import { writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { describe, expect } from 'vitest'
import { executar } from '@/lib/base/executar'
import type { OrdemDeFalha } from '@/simulador/falhas'
import { serPedido, test } from './estrada'

const conversar = (env: Record<string, string>, content = 'Reply only with OK.', signal?: AbortSignal) =>
  fetch(`${env.LUMORA_URL_GROQ}/openai/v1/chat/completions`, {
    method: 'POST',
    body: JSON.stringify({ model: 'llama-3.1-8b-instant', messages: [{ role: 'user', content }] }),
    signal,
  })

test('speech can be heard, and a slower voice takes longer', async ({ simulador, pasta }) => {
  const falar = async (rate: string) => {
    const resposta = await fetch(`${simulador.env.LUMORA_URL_AZURE_SPEECH}/cognitiveservices/v1`, {
      method: 'POST',
      headers: { 'Ocp-Apim-Subscription-Key': 'chave', 'X-Microsoft-OutputFormat': 'riff-48khz-16bit-mono-pcm' },
      body: `<speak version="1.0" xml:lang="pt-BR"><voice name="pt-BR-FranciscaNeural"><prosody rate="${rate}">No fundo do oceano, a luz desaparece.<break time="500ms"/>Ali vivem criaturas que poucos já viram.</prosody></voice></speak>`,
    })
    const arquivo = path.join(pasta, 'fala.wav')
    await writeFile(arquivo, new Uint8Array(await resposta.arrayBuffer()))
    const { stderr } = await executar('ffmpeg', ['-i', arquivo, '-af', 'volumedetect', '-f', 'null', '-'])
    const [, minutos, segundos] = /Duration: 00:(\d+):([\d.]+)/.exec(stderr) ?? []
    return { segundos: Number(minutos) * 60 + Number(segundos), volume: Number(/mean_volume: (\S+)/.exec(stderr)?.[1]) }
  }
  const normal = await falar('+0%')
  expect(normal.segundos).toBeGreaterThan(4)
  expect(normal.segundos).toBeLessThan(8)
  expect(normal.volume).toBeGreaterThan(-30)
  expect((await falar('-30%')).segundos).toBeGreaterThan(normal.segundos * 1.15)
})

describe('a picture that decodes, in the asked size, comes from', () => {
  type Corpo = Record<string, unknown>
  const pedir = async (url: string, corpo?: Corpo) => {
    const pedido = corpo && {
      method: 'POST',
      body: JSON.stringify({ model: 'Qwen/Qwen-Image', prompt: 'wide ocean', ...corpo }),
    }
    const resposta = await fetch(url.replace('https:', 'http:'), pedido)
    return resposta.headers.get('content-type') === 'application/json' ? resposta.json() : resposta.arrayBuffer()
  }
  const tamanho = { width: 1280, height: 720 }
  const nano = { contents: [{ parts: [{ text: 'wide ocean' }] }], generationConfig: { responseModalities: ['IMAGE'] } }
  const motores: [string, number, (url: string) => Promise<ArrayBuffer | Buffer>][] = [
    ['together', 1280, async (u) => pedir((await pedir(`${u}/v1/images/generations`, tamanho)).data[0].url)],
    [
      'agnes',
      1312,
      async (u) => pedir((await pedir(`${u}/v1/images/generations`, { model: 'agnes-image-2.1-flash' })).data[0].url),
    ],
    [
      'hf',
      1280,
      (u) => pedir(`${u}/hf-inference/models/stabilityai/stable-diffusion-3-medium-diffusers`, { parameters: tamanho }),
    ],
    ['pollinations', 1280, (u) => pedir(`${u}/prompt/100%25%20green%3F?width=1280&height=720&seed=1010`)],
    [
      'cloudflare',
      1024,
      async (u) => {
        const { result } = await pedir(`${u}/client/v4/accounts/conta/ai/run/@cf/black-forest-labs/flux-1-schnell`, {})
        return Buffer.from(result.image, 'base64')
      },
    ],
    [
      'openrouter',
      1344,
      async (u) => {
        const pedido = { model: 'google/gemini-2.5-flash-image', aspect_ratio: '16:9' }
        return Buffer.from((await pedir(`${u}/api/v1/images`, pedido)).data[0].b64_json, 'base64')
      },
    ],
    [
      'nano',
      1344,
      async (u) =>
        Buffer.from(
          (await pedir(`${u}/v1beta/models/gemini-3.1-flash-image:generateContent`, nano)).candidates[0].content
            .parts[0].inlineData.data,
          'base64',
        ),
    ],
  ]
  for (const [motor, largura, gerar] of motores) {
    test(motor, async ({ simulador }) => {
      const imagem = await gerar(`http://127.0.0.1:${simulador.porta}`)
      expect((await sharp(imagem).stats()).entropy).toBeGreaterThan(2)
      expect((await sharp(imagem).metadata()).width).toBe(largura)
    })
  }
})

test('an uploaded picture becomes a clip of the asked length', async ({ simulador, pasta }) => {
  const { AGNES_API_BASE_URL: base = '', AGNES_TEMP_UPLOAD_ENDPOINT: upload = '' } = simulador.env
  const formulario = new FormData()
  const imagem = await sharp({ create: { width: 1280, height: 720, channels: 3, background: '#a33' } })
    .png()
    .toBuffer()
  formulario.append('file', new Blob([new Uint8Array(imagem)], { type: 'image/png' }), 'imagem')
  const { url } = await (await fetch(upload, { method: 'POST', body: formulario })).json()
  const forma = { mode: 'keyframe', size: '720P', aspect_ratio: '16:9', seconds: '4' }
  const pedido = JSON.stringify({ model: 'agnes-video-2.5-flash', prompt: 'slow push-in', first_frame: url, ...forma })
  const { video_id } = await (await fetch(`${base}/videos`, { method: 'POST', body: pedido })).json()
  const estado = await (
    await fetch(`${new URL(base).origin}/agnesapi?video_id=${video_id}&model_name=agnes-video-2.5-flash`)
  ).json()
  expect(estado).toMatchObject({ status: 'completed', seconds: '4' })

  const arquivo = path.join(pasta, 'clipe.mp4')
  await writeFile(arquivo, new Uint8Array(await (await fetch(estado.url)).arrayBuffer()))
  const quadros = [
    '-v',
    'error',
    '-select_streams',
    'v',
    '-count_frames',
    '-show_entries',
    'stream=nb_read_frames',
    '-of',
    'csv=p=0',
    arquivo,
  ]
  expect((await executar('ffprobe', quadros)).stdout.toString().trim()).toBe('96')
})

describe('a failure that was ordered', () => {
  const corpoDe = async (resposta: Response) => (await resposta.json()).choices[0].message.content
  const casos: [OrdemDeFalha, (resposta: Promise<Response>) => Promise<unknown>, unknown][] = [
    [
      { tipo: 'status', status: 429, esperarSeg: 7 },
      async (r) => [(await r).status, (await r).headers.get('retry-after')],
      [429, '7'],
    ],
    [{ tipo: 'cortar' }, (r) => r.catch((erro) => erro.message), 'fetch failed'],
    [{ tipo: 'bytes-cortados' }, async (r) => (await r).json().catch((erro) => erro.name), 'SyntaxError'],
    [{ tipo: 'bytes-errados' }, async (r) => (await r).json().catch((erro) => erro.name), 'SyntaxError'],
    [{ tipo: 'html' }, async (r) => (await r).headers.get('content-type'), 'text/html; charset=utf-8'],
    [{ tipo: 'texto-vazio' }, async (r) => corpoDe(await r), ''],
    [{ tipo: 'resposta', resposta: { a: 1 } }, async (r) => corpoDe(await r), '{"a":1}'],
  ]
  for (const [falha, ler, esperado] of casos) {
    test(`${falha.tipo} reaches one request, and the next one succeeds`, async ({ simulador }) => {
      simulador.falhar({ servico: 'GROQ', contendo: 'OK', ...falha })
      expect(await ler(conversar(simulador.env))).toEqual(esperado)
      expect(await corpoDe(await conversar(simulador.env))).toBe('OK')
    })
  }
})

test.for(['segurar', 'demorar', 'silencio'] as const)(
  'an answer that is to %s comes after a later one, or never',
  async (tipo, { simulador }) => {
    const chegadas: string[] = []
    const pagina = new AbortController()
    const perguntar = (nome: string, sinal?: AbortSignal) =>
      conversar(simulador.env, nome, sinal).then(
        () => chegadas.push(nome),
        () => chegadas.push('gone'),
      )
    simulador.falhar({ tipo, contendo: 'first' })
    const primeira = perguntar('first', pagina.signal)
    await serPedido(simulador, 'first')
    await perguntar('second')
    if (tipo === 'segurar') simulador.soltar()
    if (tipo === 'silencio') pagina.abort()
    await primeira
    expect(chegadas).toEqual(['second', tipo === 'silencio' ? 'gone' : 'first'])
  },
)

test('a cut answer was paid, a refused request was not', async ({ simulador }) => {
  const ordem = (tipo: string) =>
    fetch(`http://127.0.0.1:${simulador.porta}/_simulador/falhas`, { method: 'POST', body: JSON.stringify({ tipo }) })
  for (const tipo of ['cortar', 'status']) {
    expect((await ordem(tipo)).status).toBe(200)
    await conversar(simulador.env).catch(() => {})
  }
  expect(simulador.pedidos().map(({ servico, pago }) => [servico, pago])).toEqual([
    ['GROQ', true],
    ['GROQ', false],
  ])
  expect((await ordem('outra')).status).toBe(400)
})
