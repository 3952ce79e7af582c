import { readdir, readFile, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import sharp from 'sharp'
import { beforeAll, expect, test, vi } from 'vitest'
import type { PedidoEdicaoVideoPronto } from '@/comum/contratos/render'
import { alterarConfigCrua } from '@/lib/ajustes/stores'
import { carregarBibliotecaConfig } from '@/lib/bibliotecas/musica'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { finalizarVideoPronto, lugarDoResultado } from './video-pronto'

const em = (nome: string) => path.join(tmpdir(), nome)
const criar = (fonte: string, ...saida: string[]) => executarFfmpeg(['-y', '-f', 'lavfi', '-i', fonte, ...saida])
const TUDO = { aplicarMusica: true, aplicarLegendas: true, aplicarMarcaDagua: true }

async function finalizar(pedido: PedidoEdicaoVideoPronto): Promise<{ video: string; avisos: string[] }> {
  const resultado = await finalizarVideoPronto(pedido)
  if (!resultado.ok) throw new Error(resultado.erro)
  return { video: resultado.videoPath, avisos: resultado.avisos }
}

beforeAll(async () => {
  const emPe = 'color=0x204060:s=360x640:r=25:d=1.5'
  await criar(emPe, '-pix_fmt', 'yuv420p', em('mudo.mp4'))
  // As editing programs write it: with an odd width, and a voice that begins later, on "the left side".
  const voz = ['-itsoffset', '0.5', '-f', 'lavfi', '-i', 'sine=f=300:d=1,aformat=channel_layouts=FL']
  const comSom = [...voz, '-c:v', 'mjpeg', '-c:a', 'pcm_s16le']
  await criar(`${emPe.replace('360', '361')},format=yuvj444p`, ...comSom, em("do editor's.MOV"))
  await criar('sine=f=2000:d=1', em('voz.wav'))
  await writeFile(em('falas.srt'), '1\n00:00:00,000 --> 00:00:01,500\nÀ noite, "o {mar}" não dorme nunca mais\n')
})

/** How much of a stretch of the picture is no longer its own blue, from 0 to 1. */
async function medirDesenho(video: string, corte: string): Promise<number> {
  const filtro = `crop=${corte},format=gray`
  const { stdout } = await executarFfmpeg([
    '-ss',
    '0.5',
    '-i',
    video,
    '-vf',
    filtro,
    '-frames:v',
    '1',
    '-f',
    'rawvideo',
    '-',
  ])
  return stdout.filter((valor) => Math.abs(valor - (stdout[0] ?? 0)) > 20).length / stdout.length
}

test('a video from elsewhere gets music, subtitles and a watermark, also upright and with plain samples', async () => {
  const { pasta } = await carregarBibliotecaConfig()
  await criar('sine=f=5000:d=3', path.join(pasta, 'mar.wav'))
  await sharp({ create: { width: 80, height: 80, channels: 4, background: 'white' } }).toFile(em('logo.png'))
  await alterarConfigCrua('vinculado', 'marcaDagua', () => ({
    ...{ ativado: true, arquivo: em('logo.png'), tamanho: 20, opacidade: 100 },
    ...{ posicao: 'superior-esquerda' as const, margem: 0, fadeIn: true, duracaoSeg: 1 },
  }))
  const { video, avisos } = await finalizar({
    ...{ videoPath: em("do editor's.MOV"), srtPath: em('falas.srt'), projetoVinculado: 'vinculado', ...TUDO },
  })
  expect(avisos).toEqual([])
  expect(path.basename(video)).toMatch(/^do editor's-editado-\d+\.mp4$/)
  expect(await probarClipeAnimacao(video)).toMatchObject({ largura: 360, altura: 640, codecAudio: 'aac' })
  expect(await medirDesenho(video, '120:120:0:0')).toBeGreaterThan(0.1)
  expect(await medirDesenho(video, '360:200:0:440')).toBeGreaterThan(0.01)
  // Nothing runs off the edges.
  expect(await medirDesenho(video, '10:200:0:440')).toBe(0)
  const ouvir = async (f: number, trecho = 'start=0.6', lado = 'c0') => {
    const filtro = `atrim=${trecho},pan=mono|c0=${lado},bandpass=f=${f}:width_type=h:w=100,volumedetect`
    const { stderr } = await executarFfmpeg(['-i', video, '-af', filtro, '-f', 'null', '-'])
    return Number(/mean_volume: (-?[\d.]+)/.exec(stderr)?.[1])
  }
  expect(await ouvir(300)).toBeGreaterThan(-30)
  expect(await ouvir(300, 'start=0.6', 'c1')).toBeGreaterThan(-30)
  expect(await ouvir(300, 'end=0.4')).toBeLessThan(-50)
  expect(await ouvir(5000)).toBeGreaterThan(-60)
  expect(await ouvir(9000)).toBeLessThan(-70)
})

test('what has nothing to be made from is left out and told', async () => {
  const parado = await finalizar({ videoPath: em('mudo.mp4') })
  expect(parado.avisos).toEqual([expect.stringContaining('o resultado final sai mudo')])
  expect(await readFile(parado.video)).toEqual(await readFile(em('mudo.mp4')))

  const { video, avisos } = await finalizar({ videoPath: em('mudo.mp4'), ...TUDO })
  expect(avisos.map((aviso) => aviso.split(' ')[0])).toEqual(['O', 'Legendas', "Marca-d'água/logo:"])
  expect((await probarClipeAnimacao(video))?.temAudio).toBe(false)

  const narrado = await finalizar({ videoPath: em('mudo.mp4'), narracaoPath: em('voz.wav') })
  expect(narrado.avisos).toEqual([])
  expect(await probarClipeAnimacao(narrado.video)).toMatchObject({ temAudio: true, duracaoSeg: expect.closeTo(1, 0.6) })
  expect((await readdir(tmpdir())).filter((nome) => nome.startsWith('lumora-editar'))).toEqual([])
})

test.each([
  [{ videoPath: 'falta.mp4' }, 'Arquivo não encontrado.'],
  [{ videoPath: 'voz.wav' }, 'Formato ".wav" não suportado — use .mp4 ou .mov.'],
  [{ videoPath: 'texto.mp4' }, /^Arquivo corrompido ou ilegível: /],
  [{ videoPath: 'mudo.mp4', srtPath: 'falta.srt' }, 'SRT inválido: Arquivo não encontrado.'],
  [{ videoPath: 'mudo.mp4', srtPath: 'voz.wav' }, 'SRT inválido: Formato ".wav" não suportado — use .srt.'],
  [{ videoPath: 'mudo.mp4', narracaoPath: 'falta.mp3' }, 'Arquivo de narração não encontrado.'],
])('%j is refused', async (pedido, erro) => {
  await writeFile(em('texto.mp4'), 'no video')
  const arquivos = Object.fromEntries(Object.entries(pedido).map(([campo, nome]) => [campo, em(nome)]))
  const resultado = await finalizarVideoPronto(arquivos as unknown as PedidoEdicaoVideoPronto)
  expect(resultado).toEqual({
    ok: false,
    avisos: [],
    erro: typeof erro === 'string' ? erro : expect.stringMatching(erro),
  })
})

test('two videos that end in the same moment have a name each', () => {
  const relogio = vi.spyOn(Date, 'now').mockReturnValue(1000)
  expect(lugarDoResultado('/a.mp4')).not.toBe(lugarDoResultado('/a.mp4'))
  relogio.mockRestore()
})
