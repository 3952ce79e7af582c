// How long clips, films and sound libraries take beside FFmpeg alone, measured by turns on the same files. It prints a table.

import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { availableParallelism, tmpdir } from 'node:os'
import path from 'node:path'
import { parseArgs } from 'node:util'
import pLimit from 'p-limit'
import type { Projeto } from '@/comum/projeto'
import type { TransicaoModo } from '@/comum/transicoes'
import { filtrosDoClipe } from '@/lib/animacao/ken-burns'
import { escolherNivelKenBurns } from '@/lib/exportar/animar-clipe'
import { contarFramesVideo } from '@/lib/ffmpeg/clipe'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { ARGS_MASTER, argsClipe } from '@/lib/ffmpeg/filtros'
import { nomeDaTomada } from '@/lib/storage/arquivos-do-projeto'
import { encerrar, iniciarServidor, pastasEm, pedir } from '../servidor-simulado'
import { medirEfeitos } from './efeitos'
import { foto } from './foto'
import { type Medida, medirProgramas, medirServidor } from './medir'
import { editarMonologo } from './monologo'
import { darPalavras } from './palavras'
import { criarProjetoNarrado } from './projeto'
import { encherMusicas, medirSala } from './sala'
import { ligarTudo } from './tudo-ligado'

const { values } = parseArgs({
  options: {
    clipes: { type: 'string', default: '48' },
    minutos: { type: 'string', default: '3' },
    efeitos: { type: 'string', default: '1000' },
    completo: { type: 'string', default: '10' },
    previa: { type: 'string', default: '60' },
    monologo: { type: 'string', default: '10' },
  },
})
const SEGUNDOS_POR_SHOT = 3.5
const SHOTS_POR_BLOCO = 4
const nucleos = availableParallelism()
const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-bench-'))
const projetos = path.join(pasta, 'projetos')
Object.assign(process.env, pastasEm(pasta)) // for what is measured without the server

const linhas: string[] = []
function relatar(nome: string, nosso: Medida, sozinho?: Medida) {
  const vezes = (campo: 'segundos' | 'cpu') => (sozinho ? (nosso[campo] / sozinho[campo]).toFixed(2) : '')
  const tempos = [nosso, sozinho].map((medida) => (medida ? `${medida.segundos.toFixed(1)} s` : ''))
  const memoria = nosso.mb ? `${Math.round(nosso.mb)} MB` : ''
  linhas.push(`| ${[nome, ...tempos, vezes('segundos'), vezes('cpu'), memoria].join(' | ')} |`)
  console.log(linhas.at(-1))
}

const juntar = (a: Medida, b: Medida): Medida => ({
  segundos: a.segundos + b.segundos,
  cpu: a.cpu + b.cpu,
  mb: Math.max(a.mb, b.mb),
})

const fotos = await Promise.all(Array.from({ length: 8 }, (_, i) => foto(i)))
const criar = (slug: string, shots: number, imagem = (i: number) => fotos[i % fotos.length] as Buffer) => {
  const blocos = Array.from({ length: Math.ceil(shots / SHOTS_POR_BLOCO) }, (_, i) =>
    Math.min(SHOTS_POR_BLOCO, shots - i * SHOTS_POR_BLOCO),
  )
  return criarProjetoNarrado(projetos, {
    slug,
    blocos,
    segundosPorShot: SEGUNDOS_POR_SHOT,
    imagem,
  })
}

/** As the page does it: one scene after the other. */
async function animar(url: string, slug: string, cenas: number) {
  for (let numeroCena = 1; numeroCena <= cenas; numeroCena++) {
    await pedir(url, 'POST /api/projetos/<slug>/animacoes-locais', { slug, corpo: { numeroCena } })
  }
}

/** Encodes the finished frames of a project's clips, with the same settings and as many processes. */
async function soCodificar(projeto: string, shots: { startTime: number }[]): Promise<Medida> {
  const emTodos = pLimit(nucleos)
  const crus = await emTodos.map(shots, async ({ startTime }, i) => {
    const nome = nomeDaTomada(i + 1, 0)
    const quadros = await contarFramesVideo(path.join(projeto, 'animacoes', `${nome}.mp4`))
    const filtros = filtrosDoClipe(i + 1, quadros, escolherNivelKenBurns(startTime, 2 * (i + 1)))
    const arquivo = path.join(projeto, `${nome}.yuv`)
    const imagem = path.join(projeto, 'imagens', `${nome}.jpg`)
    await executarFfmpeg(['-y', '-i', imagem, '-vf', filtros, '-frames:v', `${quadros}`, '-f', 'rawvideo', arquivo])
    return { arquivo, quadros }
  })
  const medida = await medirProgramas(() =>
    emTodos.map(crus, ({ arquivo, quadros }) => {
      const entrada = ['-f', 'rawvideo', '-s', '1280x720', '-r', '30', '-i', arquivo]
      return executarFfmpeg(['-y', ...entrada, ...argsClipe(quadros), '-threads', '1', `${arquivo}.mp4`])
    }),
  )
  await Promise.all(crus.map(({ arquivo }) => rm(arquivo)))
  return medida
}

async function medirClipes(url: string) {
  const porVez = 2 * nucleos
  let nosso: Medida = { segundos: 0, cpu: 0, mb: 0 }
  let sozinho = nosso
  let feitos = 0
  for (; feitos < Number(values.clipes); feitos += porVez) {
    const slug = `clipes-${feitos}`
    const { pasta: projeto, shots } = await criar(slug, porVez)
    nosso = juntar(nosso, await medirServidor(() => animar(url, slug, shots.length)))
    sozinho = juntar(sozinho, await soCodificar(projeto, shots))
  }
  relatar(`${feitos} clips of ${SEGUNDOS_POR_SHOT} s`, nosso, sozinho)
}

const codificarDeNovo = (filme: string): Promise<Medida> => {
  const args = ['-y', '-i', filme, '-an', ...ARGS_MASTER, path.join(pasta, 'de-novo.mp4')]
  return medirProgramas(() => executarFfmpeg(args, { limiteMs: 3_600_000 }))
}

async function filmar(url: string, slug: string) {
  let filme: string | null = null
  const medida = await medirServidor(async () => {
    const relatorio = await pedir(url, 'POST /api/quorvel/rebuild-timeline', { corpo: { slug } })
    if ('visualMasterFinal' in relatorio) filme = relatorio.visualMasterFinal
  })
  if (!filme) throw new Error('Nenhum vídeo foi gerado.')
  return { medida, filme }
}

async function medirFilmes(url: string) {
  const minutos = Number(values.minutos)
  const slug = 'filme'
  const { shots } = await criar(slug, Math.round((minutos * 60) / SEGUNDOS_POR_SHOT))
  await animar(url, slug, shots.length)
  for (const [modo, nome] of [
    ['desligadas', 'clean cuts'],
    ['cinematograficas', 'crossfades'],
  ] satisfies [TransicaoModo, string][]) {
    await pedir(url, 'POST /api/transicoes/config', { corpo: { slug, config: { modo } } })
    const { medida, filme } = await filmar(url, slug)
    relatar(`final video of ${minutos} min, ${shots.length} shots, ${nome}`, medida, await codificarDeNovo(filme))
  }
}

/** A film with all that it can have, from its opening to its watermark, and the room in which it is edited. */
async function medirFilmeCompleto(url: string) {
  const minutos = Number(values.completo)
  const slug = 'completo'
  const { blocks, shots } = await criar(slug, Math.round((minutos * 60) / SEGUNDOS_POR_SHOT))
  await ligarTudo(url, pasta, slug, blocks)
  await animar(url, slug, shots.length)
  const { medida, filme } = await filmar(url, slug)
  relatar(`final video of ${minutos} min with everything on`, medida, await codificarDeNovo(filme))

  encherMusicas(pasta, Number(values.efeitos))
  const { segundos, paradas } = await medirSala(url, slug)
  const lento = paradas.length ? `these took over 50 ms: ${paradas.join('; ')}` : 'nothing in it took over 50 ms'
  console.log(`The editing room of this film stood after ${segundos.toFixed(1)} s (at most 1 s); ${lento}`)
}

/** The first seconds of a film with all that it can have, once its clips are made. */
async function medirPrevia(url: string) {
  const slug = 'previa'
  const janelaSeg = Number(values.previa)
  const { blocks, shots } = await criar(slug, Math.ceil((1.2 * janelaSeg) / SEGUNDOS_POR_SHOT))
  await ligarTudo(url, pasta, slug, blocks)
  await animar(url, slug, shots.length)
  let previa: string | undefined
  const nosso = await medirServidor(async () => {
    const { jobId } = await pedir(url, 'POST /api/quorvel/preview-60s', { corpo: { slug, janelaSeg } })
    while (!previa) {
      await new Promise((passar) => setTimeout(passar, 200))
      const job = await pedir(url, 'GET /api/quorvel/preview-60s/progresso/<jobId>', { jobId })
      if (job.status === 'erro') throw new Error(job.erro)
      if (job.resultado?.avisos.length) console.warn(job.resultado.avisos.join('\n'))
      previa = job.resultado?.previewPath
    }
  })
  relatar(`preview of ${janelaSeg} s with everything on`, nosso, await codificarDeNovo(previa as string))
}

/** The professional edit of a monologue, from its pictures to the film. */
async function medirMonologo() {
  const minutos = Number(values.monologo)
  const { medida, filme } = await editarMonologo(pasta, minutos, (i) => fotos[i % fotos.length] as Buffer)
  relatar(`monologue of ${minutos} min, from pictures to film`, medida, await codificarDeNovo(filme))
}

async function medirBiblioteca(url: string) {
  const { primeira, segunda, sozinho } = await medirEfeitos(url, pasta, Number(values.efeitos), nucleos)
  relatar(`${values.efeitos} effects heard for the first time`, primeira, sozinho)
  relatar('the same library again', segunda)
  console.log(`The first time ${(primeira.cpu / primeira.segundos).toFixed(1)} of ${nucleos} cores were busy.`)
}

/** How long the pictures of an hour take to be put on their words, and to be joined by those that are missing. */
async function medirLinhaDoTempo(url: string) {
  const slug = 'hora'
  const { pasta: projeto, shots } = await criar(slug, Math.round(3600 / SEGUNDOS_POR_SHOT), () => Buffer.from('imagem'))
  await darPalavras(projeto)
  const { segundos } = await medirServidor(async () => {
    await pedir(url, 'POST /api/quorvel/repair-semantic-sync', { corpo: { slug } })
    await pedir(url, 'POST /api/quorvel/expand-visual-density', { corpo: { slug } })
  })
  const { episodio }: Projeto = JSON.parse(await readFile(path.join(projeto, 'projeto.json'), 'utf8'))
  console.log(
    `An hour of narration: ${shots.length} pictures timed anew and joined by ${(episodio?.cenas.length ?? 0) - shots.length} in ${segundos.toFixed(1)} s (at most 5 s)`,
  )
}

try {
  const url = await iniciarServidor(pasta)
  if (Number(values.efeitos)) await medirBiblioteca(url)
  await medirLinhaDoTempo(url)
  if (Number(values.clipes)) await medirClipes(url)
  if (Number(values.minutos)) await medirFilmes(url)
  if (Number(values.completo)) await medirFilmeCompleto(url)
  if (Number(values.previa)) await medirPrevia(url)
  if (Number(values.monologo)) await medirMonologo()
  const cabecalho = ['| | Lumora | FFmpeg alone | time | computing | memory |', '|---|---|---|---|---|---|']
  console.log(
    `\n${[...cabecalho, ...linhas].join('\n')}\n\n${nucleos} cores. FFmpeg alone encodes the same finished frames, and decodes each effect once.`,
  )
} finally {
  encerrar()
  await rm(pasta, { recursive: true, force: true })
}
