import { existsSync, renameSync } from 'node:fs'
import { readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { beforeAll, expect, test } from 'vitest'
import { contarFramesVideo } from '@/lib/ffmpeg/clipe'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { raizDosProjetos } from '@/lib/storage/pasta-projeto'
import { criarEpisodio } from '@/scripts/bench/episodio'
import { adaptarBraveloParaCanonical } from './adaptador'
import { construirPlanoEdicao } from './plano'
import { renderizarEdicaoProfissional } from './render'

const slug = 'brv-video-o-mar'
const CORES = ['#c02020', '#20a040', '#2030c0']
let pasta: string

beforeAll(async () => {
  const estagios = [['O mar me chamou.', 'Eu fui.', 'E fiquei.']]
  const imagem = (i: number) =>
    sharp({ create: { width: 1280, height: 720, channels: 3, background: CORES[i] as string } })
      .jpeg()
      .toBuffer()
  // As if the folder of all projects had been moved since.
  const antiga = path.join(raizDosProjetos(), 'antiga')
  await criarEpisodio(antiga, slug, { titulo: 'Meu ofício', estagios, imagem })
  renameSync(path.join(antiga, 'bravelo'), path.join(raizDosProjetos(), 'bravelo'))
  pasta = path.join(raizDosProjetos(), 'bravelo', slug, 'audio-first')
})

const editar = async (mudar: (projeto: Awaited<ReturnType<typeof adaptar>>) => void = () => {}) => {
  const projeto = await adaptar()
  mudar(projeto)
  const opcoes = { destino: path.join(pasta, 'export/video_final.mp4'), dirTemp: path.join(pasta, '_tmp') }
  return renderizarEdicaoProfissional(projeto, construirPlanoEdicao(projeto), opcoes)
}
const adaptar = async () => (await adaptarBraveloParaCanonical(slug)).project

/** The colour above the captions, and whether white letters are seen. */
async function olhar(video: string, segundo: number) {
  const ler = async (recorte: string) => {
    const filtro = `crop=${recorte},scale=in_color_matrix=bt709:in_range=tv,format=rgb24`
    const args = ['-ss', segundo.toFixed(3), '-i', video, '-vf', filtro, '-frames:v', '1', '-f', 'rawvideo', '-']
    return [...(await executarFfmpeg(args)).stdout]
  }
  return { cor: await ler('2:2:640:100'), letras: (await ler('600:120:340:560')).some((luz) => luz > 240) }
}

test('each scene is seen, and each word read, while it is spoken', async () => {
  const { scenes, narrationAlignment, durationMs } = await adaptar()
  // The second scene has been filmed before, at another rate and not to its end.
  const clipe = path.join(pasta, 'filmada.mp4')
  await executarFfmpeg(['-y', '-f', 'lavfi', '-i', `color=${CORES[1]}:s=1280x720:r=24:d=0.4`, clipe])
  const feito = await editar((projeto) => {
    projeto.captions.ativado = true
    projeto.assets.totalClips = 1
    Object.assign(projeto.scenes[1] as object, { animatedClipPath: clipe })
  })
  const video = feito.videoPath as string
  expect(feito.etapasAplicadas).toEqual([
    ...['clipes-mistos:1-pre-produzidos+2-ken-burns-protegido', 'transicoes:discretas', 'color-grading:agua'],
    ...['narracao', 'legendas:speed:8-palavras'],
  ])
  expect(await contarFramesVideo(video)).toBe(Math.round((durationMs * 30) / 1000))
  expect(existsSync(path.join(pasta, '_tmp'))).toBe(false)

  for (const [i, { narrationStartMs, narrationEndMs }] of scenes.entries()) {
    const { cor } = await olhar(video, ((narrationStartMs ?? 0) + (narrationEndMs ?? 0)) / 2000)
    // Red, then green, then blue.
    expect(cor.indexOf(Math.max(...cor.slice(0, 3)))).toBe(i)
  }
  const [palavra] = narrationAlignment
  expect((await olhar(video, (palavra?.startMs ?? 0) / 1000 + 0.1)).letras).toBe(true)
})

test('an episode that lacks a picture, or has a clip of another size, is refused before anything is written', async () => {
  const clipe = path.join(pasta, 'pequeno.mp4')
  await executarFfmpeg(['-y', '-f', 'lavfi', '-i', 'color=s=640x360:d=0.2', clipe])
  const pequeno = await editar(({ scenes }) => {
    Object.assign(scenes[1] as object, { animatedClipPath: clipe })
  })
  expect(pequeno.mensagemErro).toBe(
    'Cena 2: animatedClipPath incompatível com o contrato de mídia canônico (esperado 1280x720, recebido 640x360).',
  )
  const arquivo = path.join(pasta, 'cenas_com_imagem.json')
  const cenas = JSON.parse(await readFile(arquivo, 'utf8'))
  await writeFile(arquivo, JSON.stringify([null, ...cenas.slice(1)]))
  expect(await editar()).toMatchObject({
    ok: false,
    etapasAplicadas: [],
    mensagemErro: '1 cena(s) sem imagem — corrija antes de renderizar.',
  })
})
