import { mkdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { expect } from 'vitest'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { criarProjetoNarrado, SEM_ACABAMENTO } from '@/scripts/bench/projeto'
import { pedir, test } from './estrada'

test.override('ambiente', {})

const criar = async (fonte: string, destino: string) => {
  await mkdir(path.dirname(destino), { recursive: true })
  await executarFfmpeg(['-y', '-f', 'lavfi', '-i', fonte, '-pix_fmt', 'yuv420p', destino])
  return destino
}

/** From which frame to which a place of a film is bright. */
async function acharClaros(filme: string, lugar: string): Promise<[number, number][]> {
  const args = ['-vf', `crop=2:2:${lugar},scale=1:1,format=gray`, '-f', 'rawvideo', '-']
  const trechos: [number, number][] = []
  for (const [i, claridade] of (await executarFfmpeg(['-i', filme, ...args])).stdout.entries()) {
    if (claridade < 110) continue
    const ultimo = trechos.at(-1)
    if (ultimo?.[1] === i) ultimo[1]++
    else trechos.push([i, i + 1])
  }
  return trechos
}

test('the editing library is seen in the final video, at the moments that are its own', async ({ servidor, pasta }) => {
  const biblioteca = path.join(pasta, 'biblioteca')
  const clarao = "color=black:s=1280x720:r=30:d=0.5,drawbox=color=white:t=fill:enable='between(n,4,9)'"
  await criar(clarao, path.join(biblioteca, 'Transições', 'luz.mp4'))
  const cartao = sharp({ create: { width: 600, height: 400, channels: 4, background: '#e0a000' } })
  await mkdir(path.join(biblioteca, 'Elementos visuais'))
  const transparente = { top: 20, bottom: 20, left: 20, right: 20, background: '#00000000' }
  await cartao.extend(transparente).toFile(path.join(biblioteca, 'Elementos visuais', 'Mapa antigo.png'))
  await pedir(`${servidor}/api/biblioteca-edicao`, { pasta: biblioteca })

  const imagem = () =>
    sharp({ create: { width: 1280, height: 720, channels: 3, background: '#204060' } })
      .jpeg()
      .toBuffer()
  const ajustes = { ...SEM_ACABAMENTO, abertura: { ativada: true } }
  const opcoes = { slug: 'filme', blocos: [1, 2], segundosPorShot: 2.5, imagem, ajustes }
  const projeto = await criarProjetoNarrado(path.join(pasta, 'projetos'), opcoes)
  const em = (nome: string) => path.join(projeto.pasta, 'qv/metadata', nome)
  const storyboard = JSON.parse(await readFile(em('professional-storyboard.json'), 'utf8'))
  storyboard.blocks[0].shots[0].role = 'strategic_map'
  storyboard.blocks[1].shots[1].role = 'secret_reveal'
  await writeFile(em('professional-storyboard.json'), JSON.stringify(storyboard))
  for (const numeroCena of [1, 2, 3]) await pedir(`${servidor}/api/projetos/filme/animacoes-locais`, { numeroCena })

  const resposta = await pedir(`${servidor}/api/quorvel/rebuild-timeline`, { slug: 'filme' })
  expect(resposta).toMatchObject({ status: 200, isValid: true })
  expect(resposta).not.toHaveProperty('editingPlanAviso')
  const relatorio = JSON.parse(await readFile(em('sync_report.json'), 'utf8'))
  // Behind the intro of four seconds.
  expect(relatorio).toMatchObject({
    ...{ offsetMsIntro: 4000, editingPlanAviso: null },
    motorSemanticoAplicados: [{ atMs: 4400, tecnica: 'alfa' }],
    transicoesIdentidadeAplicadas: [{ atMs: 8357, tecnica: 'flash-tela-preta' }],
  })
  const filme = relatorio.visualMasterFinalPath
  // The map lasts as long as its shot, and comes and goes softly.
  expect(await acharClaros(filme, '100:80')).toEqual([
    [137, 179],
    [255, 261],
  ])
  expect(await acharClaros(filme, '1000:80')).toEqual([[255, 261]])
})

test('a video from elsewhere is finished, and an export gets its lists', async ({ servidor, pasta }) => {
  const compilar = `${servidor}/api/finalizar-video/editar-video-pronto/compilar`
  const erro = "Parâmetro 'videoPath' é obrigatório."
  expect(await pedir(compilar, { videoPath: ' ' })).toEqual({ status: 400, ok: false, avisos: [], erro })
  const videoPath = await criar('testsrc2=s=180x320:r=30:d=0.5', path.join(pasta, 'em pé.mp4'))
  expect(await pedir(compilar, { videoPath, srtPath: videoPath })).toMatchObject({ status: 500, ok: false, avisos: [] })
  const pronto = await pedir(compilar, { videoPath, aplicarMarcaDagua: true })
  expect(pronto).toMatchObject({
    status: 200,
    ok: true,
    avisos: [/mudo/, /logo/].map((aviso) => expect.stringMatching(aviso)),
  })
  expect(await readFile(pronto.videoPath)).toEqual(await readFile(videoPath))

  const finalizar = `${servidor}/api/exportar/finalizar`
  expect(await pedir(finalizar, { nome: 'Mar' })).toEqual({ status: 400, erro: 'Dados incompletos.' })
  const cenas = [{ numero: 1, narracao: 'Oi', tomadas: [{}], inicioSeg: 0, fimSeg: 5 }]
  const episodio = { titulo: 'Mar', personagem: {}, srt: '', cenas }
  const projeto = path.join(pasta, 'projetos', 'mar-azul')
  expect(await pedir(finalizar, { nome: 'Mar Azul', episodio })).toEqual({
    status: 200,
    pasta: projeto,
    slug: 'mar-azul',
  })
  expect(await readFile(path.join(projeto, 'manifesto.csv'), 'utf8')).toContain('1;animacoes/cena01_a.mp4;0;5;Oi')
})
