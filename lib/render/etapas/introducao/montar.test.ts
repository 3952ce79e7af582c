import { copyFileSync, mkdirSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { beforeAll, expect, test, vi } from 'vitest'
import type { AberturaConfig } from '@/comum/edicao'
import { ASSINATURA_LOGO_CONFIG_PADRAO } from '@/lib/ajustes/stores'
import { contarFramesVideo } from '@/lib/ffmpeg/clipe'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { ARGS_PEDACO } from '@/lib/ffmpeg/filtros'
import { diretorioDocumentos } from '@/lib/storage/paths'
import { construirAudioComIntro } from './audio-com-intro'
import { construirIntroEPrependar, criarDirTempAbertura } from './montar'
import { acharTeclado } from './sons'

const em = (nome: string) => path.join(tmpdir(), nome)
const criar = (fonte: string, ...args: string[]) => executarFfmpeg(['-y', '-f', 'lavfi', '-i', fonte, ...args])

/** The first sample that is heard. */
async function primeiroSom(arquivo: string): Promise<number> {
  const { stdout } = await executarFfmpeg(['-i', arquivo, '-f', 's16le', '-ac', '1', '-'])
  const amostras = new Int16Array(stdout.buffer, stdout.byteOffset, stdout.length / 2)
  return amostras.findIndex((valor) => Math.abs(valor) > 3000)
}

const [filme, voz] = [em('filme.mp4'), em('voz.wav')]
const abertura: AberturaConfig = {
  ...{ ativada: true, titulo: 'Água', subtitulo: '', anoModo: 'automatico', anoManual: null },
  ...{ duracaoSeg: 3, holdTituloMs: 250 },
}

beforeAll(async () => {
  const imagem = ['-frames:v', '100', '-pix_fmt', 'yuv420p', ...ARGS_PEDACO, '-g', '40']
  await criar('testsrc2=s=1280x720:r=30', ...imagem, filme)
  await criar("aevalsrc='if(gte(n,12345),0.8,0)':s=48000:d=3.3333", '-c:a', 'pcm_s16le', voz)
  await criar("aevalsrc='0.9*sin(880*t)*exp(-9*t)':s=44100:d=0.617", em('teclas.wav'))
  const logo = await criar('color=red:s=60x40,format=rgba', '-frames:v', '1', '-c:v', 'png', '-f', 'image2pipe', '-')
  writeFileSync(em('logo.png'), logo.stdout)
})

test.each([
  { caso: 'title card', arquivoLogo: null, quadros: 90, offsetMs: 3000 },
  { caso: 'title card and logo', arquivoLogo: em('logo.png'), quadros: 112, offsetMs: 3733 },
])('behind $caso the whole film follows, and its sound moves by exactly as much', async (esperado) => {
  const { arquivoLogo, quadros, offsetMs } = esperado
  const pastaTrabalho = await criarDirTempAbertura()
  const intro = await construirIntroEPrependar({
    ...{ slug: 'a', videoPrincipal: filme, pastaTrabalho, arquivoLogo, arquivoTeclado: em('teclas.wav') },
    ...{ abertura, assinatura: ASSINATURA_LOGO_CONFIG_PADRAO },
  })
  expect([await contarFramesVideo(intro.videoPath), intro.offsetMs]).toEqual([quadros + 100, offsetMs])
  expect(intro.assinaturaInfo.aplicada).toBe(arquivoLogo !== null)
  expect(intro.aberturaRender.cliquesReais).toBe(4)

  // Behind the fade, the film is the one that was given.
  const alinhar = `[0]trim=start_frame=${quadros + 15},setpts=N[a];[1]trim=start_frame=15,setpts=N[b];[a][b]ssim`
  const { stderr } = await executarFfmpeg(['-i', intro.videoPath, '-i', filme, '-lavfi', alinhar, '-f', 'null', '-'])
  expect(Number(/All:([\d.]+)/.exec(stderr)?.[1])).toBeGreaterThan(0.99)

  const mudos = intro.segmentosAudioIntro.map((segmento) => ({ ...segmento, audioPath: null }))
  await construirAudioComIntro(voz, mudos, em('com-intro.wav'))
  expect(await primeiroSom(em('com-intro.wav'))).toBe(12_345 + quadros * 1600)
  await construirAudioComIntro(voz, intro.segmentosAudioIntro, em('com-sons.wav'))
  expect(await primeiroSom(em('com-sons.wav'))).toBeLessThan(48_000)
})

test('a film that can’t be measured is not lost behind its introduction', async () => {
  const [filmeCego, vozCega] = [em('cego.mp4'), em('cego.wav')]
  copyFileSync(filme, filmeCego)
  copyFileSync(voz, vozCega)
  writeFileSync(em('ffprobe'), '#!/bin/sh\ncase "$*" in *cego*) exit 1;; esac\nexec ffprobe "$@"\n', { mode: 0o755 })
  vi.stubEnv('FFPROBE_PATH', em('ffprobe'))
  const pedido = { slug: 'a', abertura, assinatura: ASSINATURA_LOGO_CONFIG_PADRAO, arquivoLogo: null }
  const pastaTrabalho = await criarDirTempAbertura()
  await expect(construirIntroEPrependar({ ...pedido, videoPrincipal: filmeCego, pastaTrabalho })).rejects.toThrow()
  await expect(construirAudioComIntro(vozCega, [{ audioPath: null, duracaoSeg: 1 }], em('a.wav'))).rejects.toThrow()
  vi.unstubAllEnvs()
})

test('typing is heard from the library where the channel’s own sound is gone, and without any the boom stays', async () => {
  const pasta = path.join(diretorioDocumentos(), 'Lumora/SFX')
  mkdirSync(path.join(pasta, 'teclado'), { recursive: true })
  expect(await acharTeclado(em('sumiu.wav'))).toBeNull()
  writeFileSync(path.join(pasta, 'teclado/ruim.wav'), 'no sound')
  expect(await acharTeclado()).toBeNull()
  copyFileSync(em('teclas.wav'), path.join(pasta, 'teclado/boa.wav'))
  expect(await acharTeclado(em('sumiu.wav'))).toBe(path.join(pasta, 'teclado/boa.wav'))
  expect(await acharTeclado(em('teclas.wav'))).toBe(em('teclas.wav'))
})
