import { mkdir, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { beforeAll, expect, test, vi } from 'vitest'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { ARGS_PEDACO } from '@/lib/ffmpeg/filtros'
import { type Filme, type Obra, percorrer } from '@/lib/render/etapa'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { diretorioDadosApp, diretorioProjetos } from '@/lib/storage/paths'
import { loadProfessionalStoryboard, saveProfessionalStoryboard } from '@/lib/storyboard/record'
import { criarProjetoNarrado } from '@/scripts/bench/projeto'
import { planoDeEdicao } from './etapa'

const em = (nome: string) => path.join(pastaProjeto('filme'), nome)
const INTRO_MS = 500
const AMARELO = { create: { width: 200, height: 200, channels: 4, background: '#e0a000' } } as const
let totalMs = 0

const filme = (): Filme => ({ video: em('filme.mp4'), som: em('narracao.wav'), inicioMs: INTRO_MS, mixagens: {} })
const passar = () =>
  percorrer([planoDeEdicao], filme(), {
    slug: 'filme',
    pastaExport: em('export'),
    narracao: { audioDurationMs: totalMs } as Obra['narracao'],
    registrar: () => {},
  } as Partial<Obra> as Obra)

/** From which frame to which a film differs from the one before, at a place: sides count to 64 and to 36. */
async function acharMudancas(video: string, x: number, y: number): Promise<[number, number][]> {
  const ver = async (arquivo: string) => {
    const ponto = `scale=64:36:flags=neighbor,format=rgb24,crop=1:1:${x}:${y}`
    return (await executarFfmpeg(['-i', arquivo, '-vf', ponto, '-f', 'rawvideo', '-'])).stdout
  }
  const [antes, depois] = await Promise.all([ver(em('filme.mp4')), ver(video)])
  expect(depois.length).toBe(antes.length)
  const trechos: [number, number][] = []
  for (let i = 0; i < antes.length / 3; i++) {
    if ([0, 1, 2].every((k) => Math.abs((antes[i * 3 + k] ?? 0) - (depois[i * 3 + k] ?? 0)) < 6)) continue
    const ultimo = trechos.at(-1)
    if (ultimo?.[1] === i) ultimo[1]++
    else trechos.push([i, i + 1])
  }
  return trechos
}

const criar = (fonte: string, ...saida: string[]) => executarFfmpeg(['-y', '-f', 'lavfi', '-i', fonte, ...saida])

beforeAll(async () => {
  const projeto = await criarProjetoNarrado(diretorioProjetos(), {
    ...{ slug: 'filme', blocos: [1, 1], segundosPorShot: 2.5 },
    imagem: () => Buffer.alloc(0),
  })
  totalMs = projeto.totalMs
  const storyboard = await loadProfessionalStoryboard('filme')
  const [shot] = storyboard?.blocks[0]?.shots ?? []
  if (!storyboard || !shot) throw new Error('The project has no shots.')
  shot.role = 'geographic_location'
  await saveProfessionalStoryboard('filme', storyboard)

  const segundos = (totalMs + INTRO_MS) / 1000
  const som = ['-f', 'lavfi', '-i', `sine=d=${segundos}`]
  await criar(
    `color=0x204060:s=1280x720:r=30:d=${segundos}`,
    ...som,
    '-pix_fmt',
    'yuv420p',
    ...ARGS_PEDACO,
    em('filme.mp4'),
  )
})

test('with an empty library the film stays as it is', async () => {
  const { filme: pronto, relato } = await passar()
  expect([pronto, relato]).toEqual([filme(), {}])
})

test('the plan is seen in the film, later by its intro, and what fails costs the film nothing', async () => {
  await criar("color=black:s=1280x720:r=30:d=0.3,drawbox=color=white:t=fill:enable='between(n,2,5)'", em('luz.mp4'))
  await sharp(AMARELO).toFile(em('mapa.png'))

  const guardar = (nome: string, escolha: object) =>
    writeFile(path.join(diretorioDadosApp(), nome), JSON.stringify(escolha))
  await mkdir(diretorioDadosApp(), { recursive: true })
  const mapa = { caminho: em('mapa.png'), nome: 'mapa.png', tecnica: 'alfa', duracaoSeg: 1, opacidade: 0.85 }
  await guardar('motor-semantico-identidade.json', { padroes: { localizacao: mapa } })
  const luz = { caminho: em('luz.mp4'), tecnica: 'flash-tela-preta', duracaoSeg: 0.3 }
  await guardar('transicoes-identidade.json', { transicaoRevelacaoOficial: {}, transicaoMudancaBlocoOficial: luz })
  await rm(em('qv/metadata/editing_plan.json')) // the one of the empty library

  const { filme: pronto, relato } = await passar()
  expect(relato).toMatchObject({
    transicoesIdentidadeAplicadas: [{ atMs: 2675, categoria: 'mudancaBloco' }],
    motorSemanticoAplicados: [{ atMs: 900, opacidade: 0.85 }],
    editingPlanAviso: null,
  })
  // The first frame of the map is not yet to be seen. The light comes with the third frame of its clip.
  expect(await acharMudancas(pronto.video, 4, 3)).toEqual([
    [28, 57],
    [82, 86],
  ])
  expect(await acharMudancas(pronto.video, 40, 30)).toEqual([[82, 86]])
  const { stderr } = await executarFfmpeg(['-i', pronto.video, '-map', '0:a', '-f', 'null', '-'])
  expect(stderr).toContain('Audio: aac')

  // Its last step fails: all transitions are lost, and nothing else.
  const falhar = '*concat*transicoes_identidade*) echo "Conversion failed!" >&2; exit 1;;'
  await writeFile(em('ffmpeg'), `#!/bin/sh\ncase "$*" in ${falhar} esac\nexec ffmpeg "$@"\n`, { mode: 0o755 })
  vi.stubEnv('FFMPEG_PATH', em('ffmpeg'))
  vi.stubEnv('FFPROBE_PATH', 'ffprobe')
  const semTransicoes = await passar()
  vi.unstubAllEnvs()
  expect(semTransicoes.relato).toMatchObject({
    transicoesIdentidadeAplicadas: [],
    motorSemanticoAplicados: [{ atMs: 900 }],
    editingPlanAviso: expect.stringContaining('Conversion failed!'),
  })
  expect(await acharMudancas(semTransicoes.filme.video, 40, 30)).toEqual([])

  await rm(em('luz.mp4'))
  const semLuz = await passar()
  expect(semLuz.relato).toMatchObject({ transicoesIdentidadeAplicadas: [], motorSemanticoAplicados: [{ atMs: 900 }] })
  expect(semLuz.relato.editingPlanAviso).toBe('O arquivo "luz.mp4" não está mais na Biblioteca de Edição.')
  expect(await acharMudancas(semLuz.filme.video, 40, 30)).toEqual([])

  await rm(em('mapa.png'))
  expect((await passar()).filme).toMatchObject(filme())

  // The library lies elsewhere now.
  await sharp(AMARELO).toFile(em('outro.png'))
  await guardar('motor-semantico-identidade.json', { padroes: { localizacao: { ...mapa, caminho: em('outro.png') } } })
  expect((await passar()).relato).toMatchObject({ motorSemanticoAplicados: [{ caminho: em('outro.png') }] })
})
