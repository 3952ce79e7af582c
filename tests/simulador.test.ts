import { writeFile } from 'node:fs/promises'
import path from 'node:path'
import { describe, expect } from 'vitest'
import { executar } from '@/lib/base/executar'
import type { OrdemDeFalha } from '@/simulador/falhas'
import { test } from './estrada'

const conversar = (env: Record<string, string>, content = 'Reply only with OK.') =>
  fetch(`${env.LUMORA_URL_GROQ}/openai/v1/chat/completions`, {
    method: 'POST',
    body: JSON.stringify({ model: 'llama', messages: [{ role: 'user', content }] }),
    signal: AbortSignal.timeout(1000),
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

describe('a failure that was ordered', () => {
  const corpoDe = async (resposta: Response) => (await resposta.json()).choices[0].message.content
  const casos: [OrdemDeFalha, (resposta: Promise<Response>) => Promise<unknown>, unknown][] = [
    [
      { tipo: 'status', status: 429, esperarSeg: 7 },
      async (r) => [(await r).status, (await r).headers.get('retry-after')],
      [429, '7'],
    ],
    [{ tipo: 'cortar' }, (r) => r.catch((erro) => erro.message), 'fetch failed'],
    [{ tipo: 'silencio' }, (r) => r.catch((erro) => erro.name), 'TimeoutError'],
    [{ tipo: 'demorar', ms: 5000 }, (r) => r.catch((erro) => erro.name), 'TimeoutError'],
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

test('a cut answer was paid, a refused request was not', async ({ simulador }) => {
  simulador.limpar()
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
