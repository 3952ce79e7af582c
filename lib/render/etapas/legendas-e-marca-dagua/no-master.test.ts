import { copyFileSync, mkdirSync, statSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { beforeAll, beforeEach, expect, test } from 'vitest'
import type { MarcaDaguaConfig } from '@/comum/edicao'
import type { LegendaConfig } from '@/comum/legendas'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { ARGS_PEDACO } from '@/lib/ffmpeg/filtros'
import { caminhoSRT, pastaProjeto } from '@/lib/storage/pasta-projeto'
import { finalizarImagem } from './no-master'

const slug = 'filme-d-agua'
const em = (nome: string) => path.join(pastaProjeto(slug), nome)
const legendas: LegendaConfig = {
  ...{ ativado: true, estilo: 'documentario', modo: 'normal', cor: 'branco', exportarSrtSeparado: false },
}
let marcaDagua: MarcaDaguaConfig

/** The colour in the middle of the watermark, and how light the lightest letter is, at a second of the film. */
async function olhar(video: string, segundo: number) {
  const ler = async (recorte: string) => {
    const cor = `crop=${recorte},scale=in_color_matrix=bt709:in_range=tv,format=rgb24`
    const args = ['-ss', `${segundo}`, '-i', video, '-vf', cor, '-frames:v', '1', '-f', 'rawvideo', '-']
    return [...(await executarFfmpeg(args)).stdout]
  }
  return { marca: await ler('2:2:40:40'), letras: Math.max(...(await ler('400:80:120:270'))) }
}

const pedir = (mudanca = {}) =>
  finalizarImagem({
    ...{ slug, video: em('filme.mp4'), legendas, marcaDagua, offsetMs: 1000 },
    ...{ comLegendas: em('legendas.mp4'), comMarcaDagua: em('marca.mp4'), ...mudanca },
  })

beforeAll(async () => {
  mkdirSync(pastaProjeto(slug), { recursive: true })
  const entradas = ['-f', 'lavfi', '-i', 'color=0x102030:s=640x360:r=30', '-f', 'lavfi', '-i', 'sine=r=48000']
  await executarFfmpeg(['-y', ...entradas, '-t', '2', ...ARGS_PEDACO, '-c:a', 'aac', em('filme.mp4')])
  const logo = ['-f', 'lavfi', '-i', 'color=0xE61E28:s=64x64,format=rgba', '-frames:v', '1', '-f', 'image2pipe']
  writeFileSync(em('logo.png'), (await executarFfmpeg([...logo, '-c:v', 'png', '-'])).stdout)
  marcaDagua = {
    ...{ ativado: true, arquivo: em('logo.png'), posicao: 'superior-esquerda', tamanho: 10, opacidade: 100 },
    ...{ margem: 3, fadeIn: false, duracaoSeg: null },
  }
})

beforeEach(() => writeFileSync(caminhoSRT(slug), '1\n00:00:00,000 --> 00:00:01,000\nÁgua {viva}\n'))

function conferirCor([r = 0, g = 0, b = 0]: number[]) {
  expect([Math.abs(r - 0xe6) < 4, Math.abs(g - 0x1e) < 4, Math.abs(b - 0x28) < 4]).toEqual([true, true, true])
}

test('subtitles, moved by the introduction, and the watermark in its own colours come with one encode', async () => {
  const feito = await pedir()
  expect(feito).toMatchObject({ video: em('marca.mp4'), legendaErro: null, marcaDagua: { aplicou: true } })
  expect(statSync(em('marca.mp4')).ino).toBe(statSync(em('legendas.mp4')).ino)
  const [antes, durante] = [await olhar(feito.video, 0.9), await olhar(feito.video, 1.1)]
  expect([antes.letras < 100, durante.letras > 200]).toEqual([true, true])
  conferirCor(durante.marca)
})

test('the stage that fails is told, and the other one still applies', async () => {
  copyFileSync(em('legenda.srt'), em('quebrada.png'))
  const semMarca = await pedir({ marcaDagua: { ...marcaDagua, arquivo: em('quebrada.png') } })
  expect(semMarca).toMatchObject({ video: em('legendas.mp4'), legendaErro: null })
  expect(semMarca.marcaDagua.aviso).toMatch('Não foi possível ler o arquivo de imagem')
  expect((await olhar(semMarca.video, 1.1)).letras).toBeGreaterThan(200)

  writeFileSync(caminhoSRT(slug), 'nada')
  const semLegenda = await pedir()
  expect(semLegenda).toMatchObject({ video: em('marca.mp4'), marcaDagua: { aplicou: true } })
  expect(semLegenda.legendaErro).toMatch('não contém nenhuma legenda válida')
  const visto = await olhar(semLegenda.video, 1.1)
  expect(visto.letras).toBeLessThan(100)
  conferirCor(visto.marca)
})
