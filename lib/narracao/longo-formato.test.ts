import { existsSync } from 'node:fs'
import { mkdir } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { executarFfmpeg, executarFfprobe } from '@/lib/ffmpeg/executar'
import { agruparBlocosParaSintese, sintetizarPlanoEmLongoFormato } from './longo-formato'
import { gerarPlanoEmocional } from './plano-emocional'
import type { NarrationProvider, PedidoSintese } from './provedor'

/** A sentence of 40 s that is `letras` long. */
const frase = (letras: number) => `${'a '.repeat(99)}${'b'.repeat(letras - 199)}.`

const capacidades = { maxCharactersPerRequest: 2000 } as Parameters<
  typeof sintetizarPlanoEmLongoFormato
>[0]['capacidades']

test('blocks are packed into requests, never cut and never reordered', () => {
  const caracteres = (...letras: number[]) =>
    agruparBlocosParaSintese(gerarPlanoEmocional(letras.map(frase).join(' ')), 2000).map((grupo) => grupo.caracteres)
  expect(caracteres(900, 900, 300)).toEqual([1800, 300])
  expect(caracteres(2500, 300)).toEqual([2500, 300])
})

test('after a failure only the missing and the changed groups are spoken, and the joined sound has an even loudness', async () => {
  const pedidos: string[] = []
  let indisponivel = true
  const provider = {
    id: 'azureSpeech',
    async synthesize({ destino, texto }: PedidoSintese) {
      pedidos.push(path.basename(destino))
      if (pedidos.length === 2 && indisponivel) return { ok: false, caracteresEnviados: 0, mensagemErro: 'HTTP 503' }
      const volume = pedidos.length * 0.1 // each group louder than the one before
      await mkdir(path.dirname(destino), { recursive: true })
      const tom = ['-f', 'lavfi', '-i', `sine=300,volume=${volume}`, '-t', '4', '-ar', '48000', '-ac', '1', destino]
      await executarFfmpeg(tom)
      return { ok: true, audioPath: destino, caracteresEnviados: texto.length }
    },
  } as unknown as NarrationProvider
  const destino = path.join(tmpdir(), 'narracao.wav')
  const dirTemp = path.join(tmpdir(), 'tmp')
  const narrar = (...letras: number[]) => {
    const plano = gerarPlanoEmocional(letras.map(frase).join(' '))
    const pedido = { provider, capacidades, plano, voiceId: 'v', locale: 'pt-BR', destino, dirTemp }
    return sintetizarPlanoEmLongoFormato(pedido)
  }

  expect(await narrar(1500, 1500, 1500)).toMatchObject({
    ok: false,
    mensagemErro: 'HTTP 503',
    grupos: 3,
    caracteresEnviados: 1500,
  })
  expect(existsSync(destino)).toBe(false)
  indisponivel = false
  expect(await narrar(1500, 1500, 1400)).toMatchObject({ ok: true, caracteresEnviados: 4400, avisosQualidade: [] })
  expect(pedidos).toEqual(['bloco_001.wav', 'bloco_002.wav', 'bloco_002.wav', 'bloco_003.wav'])
  expect(existsSync(dirTemp)).toBe(false)

  const formato = ['-v', 'error', '-show_entries', 'stream=codec_name,sample_rate,channels,duration', '-of', 'csv=p=0']
  expect(await executarFfprobe([...formato, destino])).toBe('pcm_s16le,48000,1,12.000000')
  const { stderr } = await executarFfmpeg(['-i', destino, '-af', 'ebur128', '-f', 'null', '-'])
  expect(Number(/I:\s+(-[\d.]+) LUFS\s+Threshold/.exec(stderr)?.[1])).toBeCloseTo(-18, -1)
})
