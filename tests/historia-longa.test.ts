import { mkdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { expect, onTestFinished } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { lerCuesSrt } from '@/comum/srt'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { duracaoOuvidaMs } from '@/lib/narracao/duracao-do-som'
import { pastasEm } from '@/scripts/servidor-simulado'
import type { Simulador } from '@/simulador/iniciar'
import { iniciarServidor, pedir, test } from './estrada'

const ROTEIRO = `A cozinheira acordou antes do sol, desceu a escada de pedra e acendeu a grande lareira do castelo. Depois amassou o pão devagar, como a sua avó fazia, e cantou baixinho para não acordar ninguém.

Lá fora, a neve cobria o telhado do estábulo, e os cavalos dormiam em silêncio sobre a palha seca. Um menino passou com uma lanterna, contou os animais um por um e fechou a porta contra o vento.

Um viajante bateu três vezes no portão. Ninguém sabia de onde ele vinha, nem por que sorria. Deram a ele um banco perto do fogo, um pedaço de pão quente e uma manta de lã, e ele começou a contar uma história.`

const somar = (duracoes: number[]) => duracoes.reduce((soma, ms) => soma + ms, 0)

const falasPagas = (simulador: Simulador) =>
  simulador.pedidos().filter(({ caminho }) => caminho === '/api/v1/audio/generate').length

/** A long story in a project of its own, with a picture for each scene. */
async function criarHistoria(url: string, pasta: string, nome: string) {
  const { episodio } = await pedir(`${url}/api/decupar`, { roteiro: ROTEIRO, tipoConteudo: 'whiteboard' })
  const { projeto } = await pedir(`${url}/api/projetos`, { nome, roteiro: ROTEIRO, episodio, projetoAberto: null })
  const em = (...nomes: string[]) => path.join(pastasEm(pasta).LUMORA_PROJECTS_DIR, projeto.slug, ...nomes)
  await mkdir(em('imagens'), { recursive: true })
  for (const { numero } of (episodio as Episodio).cenas) {
    const imagem = sharp({ create: { width: 320, height: 180, channels: 3, background: 'teal' } })
    await writeFile(em('imagens', `img-${numero}-0.jpg`), await imagem.jpeg().toBuffer())
  }
  return { slug: projeto.slug as string, episodio: episodio as Episodio, em }
}

test('each scene of a long story lasts as long as its sound, also after a new narration', async ({
  servidor,
  pasta,
}) => {
  const { slug, episodio, em } = await criarHistoria(servidor, pasta, 'Neve')
  const api = `${servidor}/api/projetos/${slug}`
  const narrar = (quem: object) => pedir(`${servidor}/api/roteiro-pipeline/dublar`, { slug, roteiro: ROTEIRO, ...quem })
  const medir = async () => {
    const sons: number[] = []
    const clipes: number[] = []
    for (const { numero } of episodio.cenas) {
      sons.push((await duracaoOuvidaMs(em('audios', `scene_00${numero}.mp3`))) ?? 0)
      clipes.push(await medirDuracaoAudioMs(em('animacoes', `scene_00${numero}_final.mp4`)))
      // Joined, each clip begins within a frame of its sound.
      expect(Math.abs(somar(sons) - somar(clipes))).toBeLessThan(35)
    }
    return sons
  }
  const animar = async () => {
    for (const { numero } of episodio.cenas) {
      expect(await pedir(`${api}/animacoes-locais`, { numeroCena: numero })).toMatchObject({ status: 200 })
    }
  }

  await narrar({ provedorNarracao: 'azureSpeech', azureVozShortName: 'pt-BR-AntonioNeural' })
  await animar()
  /** The pauses between the scenes stay in their sounds. */
  const conferirPausas = async (narracao: string) => {
    const sons = await medir()
    const inteira = await medirDuracaoAudioMs(em(narracao))
    expect(Math.abs(somar(sons) - inteira)).toBeLessThan(60)
    return sons
  }
  const antes = await conferirPausas('narracao.wav')

  const primeiroSom = () => readFile(em('audios', 'scene_001.mp3'))
  const deAntonio = await primeiroSom()
  await narrar({ provedorNarracao: 'doreravizov', vozId: 'ilsa-doran' })
  await animar()
  expect(deAntonio.equals(await primeiroSom())).toBe(false)
  await conferirPausas('narracao.mp3')

  // The user's own recording, told more slowly.
  await executarFfmpeg(['-i', em('narracao.wav'), '-af', 'atempo=0.97', em('lenta.wav')])
  const pedido = { slug, cenas: episodio.cenas, audioArquivo: 'lenta.wav' }
  expect(await pedir(`${servidor}/api/ln/alinhar`, pedido)).toMatchObject({ valido: true, audioUsado: 'lenta.wav' })
  await animar()
  const lentas = await medir()
  expect(lentas.every((ms, i) => ms > 1.01 * (antes[i] ?? 0))).toBe(true)

  expect(await pedir(`${servidor}/api/exportar/finalizar`, { slug, episodio })).toMatchObject({ status: 200, slug })
  expect(await medir()).toEqual(lentas)
  const legendas = lerCuesSrt(await readFile(em('legenda.srt'), 'utf8'))
  expect(legendas.length).toBeGreaterThan(2 * lentas.length)
  expect(legendas.at(-1)?.endMs).toBeCloseTo(somar(lentas), -1)
  expect(await readFile(em('sync_report.txt'), 'utf8')).toContain('✅ Todas as cenas sincronizadas')
})

test('a scene that is spoken alone is paid once, whatever is killed', async ({ pasta, simulador }) => {
  const primeiro = await iniciarServidor(pasta, simulador.env)
  const { slug, episodio } = await criarHistoria(primeiro.url, pasta, 'Viajante')
  const [um, dois] = episodio.cenas.map(({ numero, narracao }) => ({ slug, numeroCena: numero, narracao }))
  expect(await pedir(`${primeiro.url}/api/ln/audio-cena`, um)).toMatchObject({ nomeArquivo: 'scene_001.mp3' })
  simulador.falhar({ tipo: 'silencio', contendo: '/api/v1/audio/status' })
  const caiu = pedir(`${primeiro.url}/api/ln/audio-cena`, dois).catch(() => 'caiu')
  await expect.poll(() => simulador.pedidos().filter((p) => p.caminho.includes('/audio/status')).length).toBe(2)
  primeiro.processo.kill('SIGKILL')
  expect(await caiu).toBe('caiu')

  const { url, processo } = await iniciarServidor(pasta, simulador.env)
  onTestFinished(() => void processo.kill())
  for (const cena of [um, dois]) expect(await pedir(`${url}/api/ln/audio-cena`, cena)).toMatchObject({ status: 200 })
  expect(falasPagas(simulador)).toBe(2)
})

test('an intro has its pictures and its voice, and no paid engine draws before its price is agreed to', async ({
  servidor,
  pasta,
  simulador,
}) => {
  const { slug, episodio, em } = await criarHistoria(servidor, pasta, 'Abertura')
  const { intro } = await pedir(`${servidor}/api/gerar-intro`, { slug, episodio })
  expect(intro).toMatchObject({ status: 'APPROVED', linkedScript: episodio.titulo })
  expect(intro.imagePrompts).toHaveLength(6)

  const desenhar = (corpo: object) => pedir(`${servidor}/api/intro/${slug}/imagens`, corpo)
  const compras = () => simulador.pedidos().filter(({ caminho }) => caminho === '/v1/images/generations').length
  expect(await desenhar({ motor: 'together' })).toMatchObject({ status: 500 })
  expect(compras()).toBe(0)
  expect((await desenhar({ motor: 'together', custoConfirmado: true })).imagens).toHaveLength(6)
  expect(compras()).toBe(6)
  expect((await pedir(`${servidor}/api/intro/${slug}/imagens`)).imagens).toHaveLength(6)

  const api = `${servidor}/api/intro/${slug}/audio`
  expect(await pedir(api, {})).toMatchObject({ status: 200, audioPath: em(`intro-${slug}.mp3`) })
  expect((await fetch(api, { method: 'HEAD' })).headers.get('x-audio-path')).toBe(em(`intro-${slug}.mp3`))
  expect(await medirDuracaoAudioMs(em(`intro-${slug}.mp3`))).toBeGreaterThan(15_000)

  const marcar = () => pedir(`${servidor}/api/intro/${slug}`, {})
  expect((await marcar()).intro).toMatchObject({ status: 'NEEDS_UPDATE', hook: intro.hook })
  expect((await marcar()).intro).toMatchObject({ status: 'DRAFT', hook: '' })
  expect(await pedir(`${servidor}/api/gerar-intro`, { slug: 'nenhum', episodio })).toMatchObject({ status: 500 })
  expect(await pedir(`${servidor}/api/projetos/nenhum`)).toMatchObject({ status: 404 })
})
