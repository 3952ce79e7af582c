import { mkdirSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { beforeAll, expect, test } from 'vitest'
import type { MusicaConfig } from '@/comum/edicao'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { medir } from '@/lib/ffmpeg/medicoes'
import type { Filme, Obra } from '@/lib/render/etapa'
import { misturarMusicaDeFundo, musica } from './musica'

const em = (nome: string) => path.join(tmpdir(), nome)
const criar = (fonte: string, ...saida: string[]) => executarFfmpeg(['-y', '-f', 'lavfi', '-i', fonte, ...saida])

/** How loud half a second of a sound is, as it is heard through a filter. */
async function nivel(arquivo: string, inicio: number, filtro = 'anull'): Promise<number> {
  const trecho = `atrim=start=${inicio}:duration=0.5,${filtro},volumedetect`
  const { log } = await medir(['-i', arquivo, '-af', trecho], 20_000)
  return Number(/mean_volume: (\S+) dB/.exec(log)?.[1])
}

async function amostras(arquivo: string): Promise<Int16Array> {
  const { stdout } = await executarFfmpeg(['-i', arquivo, '-af', 'pan=mono|c0=c0', '-f', 's16le', '-'])
  return new Int16Array(stdout.buffer, stdout.byteOffset, stdout.length / 2)
}

const SO_MUSICA = 'highpass=f=4000:p=2,highpass=f=4000:p=2'
const config: MusicaConfig = {
  ...{ modo: 'manual', modoMixagem: 'ducking', arquivoManual: em('faixa.wav'), volume: 25, duckingIntensidade: 70 },
  ...{ fadeIn: false, fadeOut: false, ignorarSilencioInicial: true, ultimaFaixaAutomatica: null },
}
const filme: Filme = { video: em('filme.mp4'), som: em('voz.wav'), inicioMs: 1000, mixagens: {} }
const obra = (musica: Partial<MusicaConfig> = {}) => {
  const opcoes = { musica: { ...config, ...musica } }
  const pastas = { pastaExport: em('export'), pastaDeTrabalho: em('trabalho') }
  return { slug: 'a', opcoes, ...pastas, registrar: () => {} } as Partial<Obra> as Obra
}

beforeAll(async () => {
  for (const pasta of ['export', 'trabalho']) mkdirSync(em(pasta), { recursive: true })
  // A voice at -18 LUFS, with peaks as loud as a narration has them: from 2 s to 5 s and from 7 s to 9 s.
  const fala = 'gte(t,2)*lt(t,5)+gte(t,7)*lt(t,9)'
  const voz = `(${fala})*(0.17*sin(2500*t)+0.67*sin(2500*t)*lt(mod(t,0.5),0.01))`
  await criar(`aevalsrc='${voz}':s=48000:d=10`, em('voz.wav'))
  await criar("aevalsrc='if(gte(t,0.5),0.6*sin(2*PI*8000*t),0)':s=44100:d=2", em('faixa.wav'))
  await criar('testsrc2=s=320x180:r=30:d=10', '-pix_fmt', 'yuv420p', em('filme.mp4'))
})

test('music comes after the introduction, again and again, makes room for the voice and leaves it where it was', async () => {
  const { filme: pronto, relato } = await musica.aplicar(filme, obra())
  expect(relato).toMatchObject({ musicaFaixaUsada: 'faixa.wav', musicaAviso: null })
  const mixagem = pronto?.mixagens.musica ?? ''
  const [antes, depois] = await Promise.all([em('voz.wav'), mixagem].map(amostras))
  expect(depois).toHaveLength(480_000)
  const inicio = (som?: Int16Array) => (som ?? new Int16Array()).findIndex((valor) => Math.abs(valor) > 15_000)
  expect(Math.abs(inicio(depois) - inicio(antes))).toBeLessThan(4)

  const [naIntroducao = 0, sozinha = 0, sobAVoz = 0, denovo = 0, noFim = 0] = await Promise.all(
    [0.4, 1.4, 4, 6.2, 9.5].map((segundo) => nivel(mixagem, segundo, SO_MUSICA)),
  )
  expect(naIntroducao).toBeLessThan(-80)
  expect(sozinha - sobAVoz).toBeGreaterThan(6)
  for (const som of [denovo, noFim]) expect(Math.abs(som - sozinha)).toBeLessThan(3)

  const { log } = await medir(['-i', pronto?.video ?? '', '-af', 'ebur128=peak=true'], 20_000)
  const resumo = log.slice(log.lastIndexOf('Integrated loudness'))
  const ler = (campo: string) => Number(new RegExp(`${campo}:\\s+(-[\\d.]+)`).exec(resumo)?.[1])
  expect(ler('I')).toBeGreaterThan(-16)
  expect(ler('I')).toBeLessThan(-14)
  expect(ler('Peak')).toBeLessThan(-1)
})

test.each([
  [{ arquivoManual: em('sumiu.mp3') }, 'A faixa de música salva não existe mais no caminho indicado'],
  [{ arquivoManual: null }, 'Nenhum arquivo de música selecionado no modo Manual.'],
  [{ modo: 'automatica' }, 'A biblioteca de músicas está vazia ou não foi configurada.'],
  [{ modo: 'desligada' }, null],
] as const)('without a track the film stays as it is, and its report says why: %o', async (mudanca, aviso) => {
  const { filme: pronto, relato } = await musica.aplicar(filme, obra(mudanca))
  expect(pronto).toBeUndefined()
  expect(relato?.musicaAviso ?? null).toEqual(aviso && expect.stringContaining(aviso))
})

test('a video from elsewhere has its own sound mixed, and keeps all of its picture', async () => {
  const som = ['-f', 'lavfi', '-i', 'sine=f=300:r=44100:d=1', '-ac', '2', '-c:a', 'mp3']
  await executarFfmpeg(['-y', '-f', 'lavfi', '-i', 'testsrc2=s=320x180:r=25:d=2', ...som, '-c:v', 'mpeg4', em('a.mkv')])
  await misturarMusicaDeFundo(em('a.mkv'), em('a.mp4'), {
    ...{ faixaPath: em('faixa.wav'), volumePercent: 10, modoMixagem: 'constante' },
  })
  const { log } = await medir(['-i', em('a.mp4')], 20_000)
  expect(log).toMatch(/Duration: 00:00:02.*h264.*yuv420p.*aac.*48000 Hz, stereo/s)
})
