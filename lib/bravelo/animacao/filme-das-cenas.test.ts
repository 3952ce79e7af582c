/*
 * Makes a small episode of three still pictures and a synthetic voice with real FFmpeg, then
 * measures the resulting films frame by frame and by loudness. The clips are made once and shared.
 * The tests depend on their order: the first expects an export folder that holds nothing but its
 * own film, and the last one fills that folder and moves the clips.
 */
import { mkdirSync } from 'node:fs'
import { readdir, readFile, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { beforeAll, expect, test } from 'vitest'
import type { CenaComImagemBRV } from '@/comum/bravelo'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { medir } from '@/lib/ffmpeg/medicoes'
import { CORES, imagem, lerImagens } from '@/tests/ver-filme'
import { animarCenas, type ClipeCenaBRV } from './clipes'
import { exportarClipesETimeline } from './exportar-clipes'
import { misturarAudioBRV } from './mixagem'
import { gerarPreviewComTransicoes } from './previa-transicoes'

const pasta = path.join(tmpdir(), 'episodio')
const em = (nome: string) => path.join(pasta, nome)
const exportada = em('export')
/** In seconds: no scene is a whole number of frames. */
const INICIOS = [0, 1.51, 3.02, 4.53]
let clipes: ClipeCenaBRV[]

beforeAll(async () => {
  mkdirSync(exportada, { recursive: true })
  const cenas = INICIOS.slice(0, 3).map(async (inicio, i): Promise<CenaComImagemBRV> => {
    await writeFile(em(`${i}.jpg`), await imagem(i))
    // The fourth entry of `INICIOS` starts no scene; it is only the end of the third.
    const fim = INICIOS[i + 1] as number
    return {
      ...{ inicio, fim, duracao: fim - inicio, texto: `Frase ${i + 1}.`, imagemPath: em(`${i}.jpg`) },
      ...{ promptFinal: '', negativo: '', seed: 0, qcStatus: 'verified' },
    }
  })
  // The tone sounds only from second 1 to 3 of 4.53. The silence after it lets the music be
  // measured without the voice.
  const voz = "aevalsrc='0.3*sin(2000*t)*gte(t,1)*lt(t,3)':s=48000:d=4.53"
  await executarFfmpeg(['-y', '-f', 'lavfi', '-i', voz, em('voz.wav')])
  // The same move is wanted three times, so the second scene has to give way: 0, 1, 0. The
  // timeline below shows this as zoom-in, zoom-out, zoom-in.
  clipes = await animarCenas(await Promise.all(cenas), em('_clipes_tmp'), undefined, { cameraMovePorCena: [0, 0, 0] })
})

test('each scene passes into the next where the voice does, and an impact cuts', async () => {
  const filme = await gerarPreviewComTransicoes(clipes, em('voz.wav'), exportada, {
    impactCutPorCena: [false, false, true],
  })
  const vistas = await lerImagens(filme)
  // 4.53 s × 30 = 135.9, rounded to 136 frames.
  expect(vistas).toHaveLength(136)
  const mudancas = vistas.flatMap((cor, i) => (i && cor !== vistas[i - 1] ? [[i, cor]] : []))
  // The first change leads to -1, where the frame matches neither picture because two are mixed,
  // and then to picture 1. Picture 2 follows with no -1 before it: that is the cut.
  expect(mudancas.map(([, cor]) => cor)).toEqual([-1, 1, 2])
  const [comeca = [], termina = [], corte = []] = mudancas
  expect(Math.abs((comeca[0] ?? 0) - 46)).toBeLessThan(2)
  expect(Math.abs((termina[0] ?? 0) - 57)).toBeLessThan(2)
  // The third scene begins at 3.02 s × 30 = 90.6, so at frame 91 exactly; the soft transition
  // before it is allowed a frame either way.
  expect(corte[0]).toBe(91)
  expect(CORES).toHaveLength(6)
  expect(await readdir(exportada)).toEqual(['preview_com_transicoes.mp4'])
})

test('music lies under the voice and effects begin on time; without any of them the film stays as it is', async () => {
  const filme = em('filme.mp4')
  const args = ['-i', em('voz.wav'), '-c:a', 'aac', '-shortest', filme]
  await executarFfmpeg(['-y', '-f', 'lavfi', '-i', 'color=black:s=320x180:r=30:d=4.53', ...args])
  await executarFfmpeg(['-y', '-f', 'lavfi', '-i', 'sine=f=9000:d=1', em('musica.wav')])
  await executarFfmpeg(['-y', '-f', 'lavfi', '-i', 'sine=f=5000:d=0.3', em('efeito.wav')])
  const nivel = async (video: string, inicio: number, frequencia: number) => {
    // Voice, effect and music lie far apart in pitch, so a band 200 Hz wide around one of them
    // measures it alone, over a quarter of a second.
    const trecho = `atrim=start=${inicio}:duration=0.25,bandpass=f=${frequencia}:width_type=h:w=200,volumedetect`
    const { log } = await medir(['-i', video, '-vn', '-af', trecho], 20_000)
    return Number(/mean_volume: (\S+) dB/.exec(log)?.[1])
  }
  // There is a file for the whoosh but no time for it, which must count as no effect. The film
  // then has to come out byte for byte the same.
  const nada = { faixaMusica: null, caminhoWhoosh: em('efeito.wav'), caminhoImpact: null }
  expect(Object.values(await misturarAudioBRV(filme, em('igual.mp4'), nada))).toEqual([false, false, false])
  expect(await readFile(em('igual.mp4'))).toEqual(await readFile(filme))

  const camadas = { ...nada, faixaMusica: em('musica.wav'), whooshEmSeg: 0, impactEmSeg: 3.5 }
  const feito = await misturarAudioBRV(filme, em('misturado.mp4'), { ...camadas, caminhoImpact: em('efeito.wav') })
  expect(feito).toEqual({ aplicouTrilha: true, aplicouSfxWhoosh: true, aplicouSfxImpact: true })
  // The effect lasts 0.3 s and is due at 0 and 3.5. The window from 3.2 to 3.45 ends just before
  // the second one, so an early start would be heard there.
  const efeitos = await Promise.all([0, 1.5, 3.2, 3.5].map((inicio) => nivel(em('misturado.mp4'), inicio, 5000)))
  expect(efeitos.map((volume) => volume > -40)).toEqual([true, false, false, true])
  // One window lies within the voice and one after its end at 3 s, where the music must be more
  // than 4 dB louder. As the music file lasts one second, this also needs it to be repeated.
  const [sobAVoz = 0, sozinha = 0] = await Promise.all([2.5, 3.2].map((t) => nivel(em('misturado.mp4'), t, 9000)))
  expect(sozinha - sobAVoz).toBeGreaterThan(4)
})

test('new clips send the films of earlier ones away, with the record that calls them finished', async () => {
  // Remains of an earlier run: its record, its film and the clip of a ninth scene that no longer
  // exists.
  for (const nome of ['meta.json', 'export/video_final.mp4', 'export/cena_009_00-00-00_00-00-05.mp4']) {
    await writeFile(em(nome), 'antes')
  }
  const { clipes: exportados } = await exportarClipesETimeline(clipes, em('voz.wav'), exportada)
  // The scenes end at frames 45.3, 90.6 and 135.9. Rounding these ends to 45, 91 and 136 gives the
  // second scene 46 frames, though all three last 1.51 s.
  expect(await Promise.all(exportados.map(probarClipeAnimacao))).toMatchObject([{ quadros: 45 }, { quadros: 46 }, {}])
  expect(await readdir(pasta)).not.toContain('meta.json')
  const videos = (await readdir(exportada)).filter((nome) => nome.endsWith('.mp4'))
  // The preview made by the first test must be gone from here as well.
  expect(videos).toEqual(exportados.map((arquivo) => path.basename(arquivo)))
  expect(JSON.parse(await readFile(em('export/timeline.json'), 'utf8'))).toMatchObject([
    { cena: 1, arquivo: 'cena_001_00-00-00_00-00-01.mp4', movimentoKenBurns: 'zoom-in', texto: 'Frase 1.' },
    { movimentoKenBurns: 'zoom-out' },
    { movimentoKenBurns: 'zoom-in', fim: 4.53 },
  ])

  // The same clips once more: nothing moves.
  const denovo = clipes.map((clipe, i) => ({ ...clipe, clipePath: exportados[i] ?? '' }))
  await writeFile(em('export/video_final.mp4'), 'novo')
  // Every clip already lies at its destination, so the new `video_final.mp4` must not be put away.
  await exportarClipesETimeline(denovo, em('voz.wav'), exportada)
  expect(await readdir(exportada)).toContain('video_final.mp4')

  // Without the first scene the clips add up to 2 × 1510 = 3020 ms against 4530 ms of voice, far
  // beyond the tolerance of 50.
  const semUma = exportarClipesETimeline(denovo.slice(1), em('voz.wav'), exportada)
  await expect(semUma).rejects.toThrow('Cobertura incompleta: soma dos clipes exportados (3020ms) difere')
})
