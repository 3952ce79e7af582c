import { mkdirSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { beforeAll, expect, test } from 'vitest'
import type { SfxConfig } from '@/comum/edicao'
import { carregarBibliotecaConfig } from '@/lib/bibliotecas/sfx'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { arquivoDoAlinhamento } from '@/lib/narracao/alinhamento'
import type { Filme, Obra } from '@/lib/render/etapa'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { sfx } from './etapa'

const em = (nome: string) => path.join(tmpdir(), nome)
const criar = (fonte: string, ...saida: string[]) => executarFfmpeg(['-y', '-f', 'lavfi', '-i', fonte, ...saida])

/** Sentences of one word each, in seconds of the narration, and the cuts of the picture. */
const FRASES = [
  [0.5, 1.5],
  [2.5, 4],
  [6, 7],
  [7.4, 8],
] as const
const CORTES = [2.5, 4.6, 7.4]
const INTRO = 1

/** When something is heard through a filter: from and to, in milliseconds. Gaps of a few milliseconds count as sound. */
async function ouvir(arquivo: string, filtro: string): Promise<[number, number][]> {
  const { stdout } = await executarFfmpeg(['-i', arquivo, '-af', `${filtro},pan=mono|c0=c0`, '-f', 's16le', '-'])
  const som = new Int16Array(stdout.buffer, stdout.byteOffset, stdout.length / 2)
  const trechos: [number, number][] = []
  for (const [i, valor] of som.entries()) {
    if (Math.abs(valor) < 150) continue
    const ultimo = trechos.at(-1)
    if (ultimo && i / 48 - ultimo[1] < 20) ultimo[1] = i / 48
    else trechos.push([i / 48, i / 48])
  }
  return trechos
}

const filme: Filme = { video: em('filme.mp4'), som: em('voz.wav'), inicioMs: 1000 * INTRO, mixagens: {} }
const obra = (slug: string, config: Partial<SfxConfig> = {}) => {
  const sfx = { ativado: true, intensidade: 'media', volume: 60, escolhaManual: {}, ...config }
  const pastas = { pastaExport: em('export'), pastaDeTrabalho: em('trabalho') }
  return { slug, opcoes: { sfx }, ...pastas, registrar: () => {} } as Partial<Obra> as Obra
}

beforeAll(async () => {
  for (const pasta of ['export', 'trabalho']) mkdirSync(em(pasta), { recursive: true })
  const fala = FRASES.map(([de, ate]) => `between(t,${de + INTRO},${ate + INTRO})`).join('+')
  await criar(`aevalsrc='(${fala})*0.4*sin(2*PI*300*t)':s=48000:d=${8 + INTRO}`, em('voz.wav'))
  await criar("aevalsrc='if(gte(t,0.1),0.5*sin(2*PI*9000*t),0)':s=44100:d=0.7", em('efeito.wav'))
  await criar(`testsrc2=s=320x180:r=30:d=${8 + INTRO}`, '-pix_fmt', 'yuv420p', em('filme.mp4'))

  const limites = [0, ...CORTES, 8]
  const cenas = CORTES.concat(8).map((fimSeg, i) => ({ numero: i + 1, inicioSeg: limites[i], fimSeg, tomadas: [{}] }))
  const falas = FRASES.map(([startSec, endSec]) => ({ startSec, endSec }))
  mkdirSync(path.dirname(arquivoDoAlinhamento('falado')), { recursive: true })
  writeFileSync(arquivoDoAlinhamento('falado'), JSON.stringify({ words: falas, sentences: falas }))
  writeFileSync(path.join(pastaProjeto('falado'), 'projeto.json'), JSON.stringify({ episodio: { cenas } }))
})

test('effects sit in the pauses where the picture cuts, and none touches a word', async () => {
  const escolhaManual = { whoosh: em('efeito.wav'), impacto: em('efeito.wav') }
  const { filme: pronto, relato } = await sfx.aplicar(filme, obra('falado', { escolhaManual }))
  // The third pause is too short for any.
  expect(relato).toMatchObject({
    sfxAplicado: true,
    sfxEventos: [
      { tipo: 'whoosh', atMs: 2750, duracaoRecortadaSeg: 0.67, margemAntesProximaPalavraMs: 80 },
      { tipo: 'impacto', atMs: 5600, duracaoRecortadaSeg: null },
    ],
  })
  const mixagem = pronto?.mixagens.sfx ?? ''
  const [palavras, efeitos] = await Promise.all([
    ouvir(em('voz.wav'), 'anull'),
    ouvir(mixagem, 'highpass=f=6000:p=2,highpass=f=6000:p=2,highpass=f=6000:p=2'),
  ])
  expect([palavras.length, efeitos.length]).toEqual([4, 2])
  for (const [inicio, fim] of efeitos) {
    expect(fim - inicio).toBeGreaterThan(500)
    for (const [de, ate] of palavras) expect(Math.max(de - fim, inicio - ate)).toBeGreaterThan(75)
  }
  const depois = await ouvir(mixagem, 'lowpass=f=1000:p=2,lowpass=f=1000:p=2')
  for (const [i, [de]] of depois.entries()) expect(Math.abs(de - (palavras[i]?.[0] ?? 0))).toBeLessThan(2)
})

test.each([
  // The library only has a damaged one.
  ['falado', 'Nenhum SFX disponível na biblioteca pros tipos necessários (Whoosh, Impacto) — compilando sem efeitos.'],
  ['mudo', 'Nenhuma pausa real com corte visual seguro o suficiente pra posicionar SFX — compilando sem efeitos.'],
])('without effects or pauses the film stays as it is, and its report says why: %s', async (slug, sfxAviso) => {
  writeFileSync(path.join((await carregarBibliotecaConfig()).pasta, 'whoosh', 'quebrado.ogg'), 'no sound')
  expect(await sfx.aplicar(filme, obra(slug))).toEqual({ relato: { sfxAviso } })
})
