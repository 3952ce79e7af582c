import { copyFile, mkdir, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { beforeAll, expect, test, vi } from 'vitest'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { arquivoDoAlinhamento } from '@/lib/narracao/alinhamento'
import { diretorioDocumentos } from '@/lib/storage/paths'
import { analisarVideo } from './referencia-analise'
import { mapearEventosTemporais } from './referencia-mapa'
import { arquivoEfetivoDoEvento, atualizarEventoTimelineSfx, obterOuCriarTimelineSfxReferencia } from './timeline-sfx'

const filme = path.join(tmpdir(), 'referência 50%d.mp4')
const efeitos = path.join(diretorioDocumentos(), 'Lumora', 'SFX')

const SONS = {
  baque: "aevalsrc='0.9*sin(2*PI*50*t)*exp(-9*t)':d=1:s=48000",
  clique: "aevalsrc='0.9*(2*random(0)-1)*exp(-60*t)':d=0.2:s=48000",
  sopro: "aevalsrc='0.7*(2*random(0)-1)*sin(PI*t/0.6)':d=0.6:s=48000,highpass=f=2000",
  subida: "aevalsrc='0.8*t*sin(2*PI*(300+900*t)*t)':d=1:s=48000",
  tom: 'sine=f=1000:d=1:r=48000',
} as const

/** When a picture begins, and which. */
const PLANOS: [inicio: number, fonte: string][] = [
  [0, 'smptebars'],
  [3.5, 'rgbtestsrc'],
  [7.2, 'color=black'],
  [8, 'yuvtestsrc'],
  [13.1, 'smptebars'],
  [17, 'color=black'],
  [17.6, 'rgbtestsrc'],
]
const FIM = 20

/** A film that is edited to the frame, over a quiet hum. */
beforeAll(async () => {
  await mkdir(efeitos, { recursive: true })
  for (const [nome, fonte] of Object.entries(SONS)) {
    await executarFfmpeg(['-f', 'lavfi', '-i', fonte, path.join(efeitos, `${nome}.wav`)])
  }
  const planos = PLANOS.map(([inicio, fonte], i) => {
    const duracao = (PLANOS[i + 1]?.[0] ?? FIM) - inicio
    return `${fonte}${fonte.includes('=') ? ':' : '='}s=640x360:r=30:d=${duracao},format=yuv420p,setsar=1[v${i}]`
  })
  const grafo = [
    ...planos,
    `${PLANOS.map((_, i) => `[v${i}]`).join('')}concat=n=${PLANOS.length}[v]`,
    `sine=f=220:d=${FIM}:r=48000,volume=-8dB,volume=0:enable='between(t,5,5.6)+between(t,15,15.8)'[fundo]`,
    `${SONS.baque},adelay=7200[a]`,
    `${SONS.clique},adelay=11000[b]`,
    `${SONS.sopro},adelay=17000[c]`,
    '[fundo][a][b][c]amix=inputs=4:duration=first:normalize=0[s]',
  ]
  await executarFfmpeg(['-filter_complex', grafo.join(';'), '-map', '[v]', '-map', '[s]', '-ac', '2', filme])
})

test('a map names every cut, black screen, pause and sound where it is', async () => {
  const { eventos, resumo } = await mapearEventosTemporais(filme)
  const de = (tipo: string) => eventos.filter((evento) => evento.tipo === tipo)
  expect(de('corte').map(({ tSeg }) => tSeg)).toEqual(PLANOS.slice(1).map(([inicio]) => inicio))
  expect(de('tela-preta')).toMatchObject([
    { tSeg: 7.2, duracaoSeg: 0.8, detalhe: 'Tela preta/quadro muito escuro por ~0.80s.' },
    { tSeg: 17, duracaoSeg: 0.6 },
  ])
  expect(de('pausa').map(({ tSeg }) => tSeg)).toEqual([5, 15])
  const sons = de('sfx-provavel')
  expect(sons.map(({ tipoSfxSugerido }) => tipoSfxSugerido)).toEqual(['impacto', 'riser', 'impacto'])
  const ouvidos = [7.2, 11, 17.3] // the last is loudest in its middle
  for (const [i, { tSeg }] of sons.entries()) expect(Math.abs(tSeg - (ouvidos[i] ?? 0))).toBeLessThan(0.2)
  expect(sons[0]?.tSeg).toBe(7.2) // the start of the measured frame; its middle would be 7.3
  expect(resumo).toMatchObject({ totalCortes: 6, totalTelasPretas: 2, totalPausas: 2, totalPicosAudio: 3 })

  vi.stubEnv('FFMPEG_PATH', '/nada/aqui') // known by now
  await expect(mapearEventosTemporais(filme)).resolves.toMatchObject({ eventos })
  vi.unstubAllEnvs()
})

test('an analysis tells how a film is edited', async () => {
  expect(await analisarVideo(filme)).toMatchObject({
    ...{ duracaoSeg: FIM, telaPretaDetectada: false, cartaoInicialDetectado: true, aberturaDuracaoSegEstimada: 3.5 },
    ...{ cortesPorMinuto: 18, ritmoInicial: 'moderado', pausasDramaticas: 1, transicaoDominante: 'discretas' },
    ...{ sfxEventosEstimados: 3, sfxFrequenciaTransicoes: 'moderada' },
  })

  const comMarca = path.join(tmpdir(), 'com marca.mov')
  const cores = ['black', 'red', 'blue'].map((cor, i) => `color=${cor}:s=320x180:r=30:d=${i ? 5 : 1.2}[c${i}]`)
  const marca = 'drawbox=x=iw*0.82:y=ih*0.82:w=iw:h=ih:color=white:t=fill:enable=gte(t\\,1.2)'
  await executarFfmpeg(['-filter_complex', `${cores.join(';')};[c0][c1][c2]concat=n=3,${marca}`, comMarca])
  expect(await analisarVideo(comMarca)).toMatchObject({
    ...{ telaPretaDetectada: true, telaPretaDuracaoSeg: 1.2, aberturaDuracaoSegEstimada: 1.2 },
    ...{ estiloEntradaTitulo: 'cartao-estatico', sfxEventosEstimados: 0, musicaIntensidade: 'media' },
    marcaDagua: { posicao: 'inferior-direita', confianca: 70 },
  })

  const texto = path.join(tmpdir(), 'texto.mp4')
  await writeFile(texto, 'não é um vídeo')
  await expect(analisarVideo(texto)).rejects.toThrow('Não foi possível ler o vídeo')
})

test('the black screens of a project get the effects that the reference has there', async () => {
  const slug = 'meu-filme'
  const sentences = [0, 5, 11, 18].map((startSec) => ({ text: 'Uma frase.', startSec, endSec: startSec + 3 }))
  await mkdir(path.dirname(arquivoDoAlinhamento(slug)), { recursive: true })
  await writeFile(arquivoDoAlinhamento(slug), JSON.stringify({ sentences }))

  const { eventos } = await obterOuCriarTimelineSfxReferencia(slug, filme)
  expect(eventos.map(({ tSegAdaptado, tSegReferencia }) => [tSegReferencia, tSegAdaptado])).toEqual([
    [7.2, 9.5],
    [17, 16],
  ])
  expect(eventos.map(({ candidatos }) => candidatos[0]?.nome)).toEqual(['baque.wav', 'sopro.wav'])

  const [{ id = '' } = {}] = eventos
  const escolhido = await atualizarEventoTimelineSfx(slug, id, { arquivoEscolhido: '/meu/som.wav' })
  expect(escolhido?.eventos.map(arquivoEfetivoDoEvento)).toEqual(['/meu/som.wav', path.join(efeitos, 'sopro.wav')])
  expect(await obterOuCriarTimelineSfxReferencia(slug, filme)).toEqual(escolhido)

  const oficial = path.join(efeitos, 'impacto', 'Sonavrel-Impact-Cinematic-Boom-352465 (1).wav')
  await mkdir(path.dirname(oficial), { recursive: true })
  await copyFile(path.join(efeitos, 'tom.wav'), oficial)
  const refeita = await obterOuCriarTimelineSfxReferencia(slug, filme, 60, true)
  expect(refeita.eventos).toMatchObject([{ regraFixa: oficial, candidatos: [] }, { regraFixa: oficial }])
})
