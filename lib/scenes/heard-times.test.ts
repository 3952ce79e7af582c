import { mkdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { lerSRT } from '@/comum/srt'
import { construirManifestoImagens } from '@/lib/imagens/arquivos'
import { alinhamentoProporcional, arquivoDoAlinhamento } from '@/lib/narracao/alinhamento'
import { caminhoSRT, pastaProjeto } from '@/lib/storage/pasta-projeto'
import { exigirProjeto, salvarProjeto } from '@/lib/storage/projetos'
import { extractTimedNarrativeBlocks } from '@/lib/storyboard/clock/blocks'
import { createProfessionalStoryboard, requireStoryboard, saveProfessionalStoryboard } from '@/lib/storyboard/record'
import { storyboardToTimeline } from '@/lib/storyboard/timeline-store'
import { episodioDaTimeline } from './episode'
import { moveToHeardWords } from './heard-times'

/** The sound has its words later than the estimate, after a long silence. */
const SILENCE_MS = 4000
const words = vi.hoisted(() => ({ heard: [] as object[] }))
vi.mock('@/lib/narracao/word-timings', () => ({
  faltaDosTempos: async () => null,
  obterWordTimings: async () => ({ disponivel: true, words: words.heard }),
}))

test('pictures and subtitles that were timed by an estimate go to their words, and nothing is due again', async () => {
  const text = 'O farol guia os navios pela costa. A baleia desce sem pressa até o abismo. O barco volta ao porto.'
  const estimated = alinhamentoProporcional(text, 20)
  const late = (seconds: number) => SILENCE_MS + seconds * 800
  words.heard = estimated.words.map(({ word, startSec, endSec }) => ({
    word,
    startMs: late(startSec),
    endMs: late(endSec),
  }))
  const storyboard = createProfessionalStoryboard('farol', text, extractTimedNarrativeBlocks(estimated), 20, '')
  const timeline = storyboardToTimeline(storyboard, estimated)
  const episodio = episodioDaTimeline('Farol', timeline, 20)
  const { slug } = await salvarProjeto({ nome: 'Farol', roteiro: text, episodio, tipoConteudo: 'documentario' })
  await mkdir(path.dirname(arquivoDoAlinhamento(slug)), { recursive: true })
  await writeFile(arquivoDoAlinhamento(slug), JSON.stringify(estimated))
  await saveProfessionalStoryboard(slug, storyboard)
  for (const { numero } of episodio.cenas) {
    await writeFile(path.join(pastaProjeto(slug), `imagens/img-${numero}-0.jpg`), 'picture')
  }

  expect(await moveToHeardWords(slug)).toBe(true)
  const project = await exigirProjeto(slug)
  const cues = lerSRT(await readFile(caminhoSRT(slug), 'utf8'))
  for (const [i, { inicioSeg }] of episodio.cenas.entries()) {
    const heardSec = inicioSeg && late(inicioSeg) / 1000
    expect(project.episodio?.cenas[i]?.inicioSeg).toBeCloseTo(heardSec, 2)
    expect(cues[i]?.inicioSeg).toBeCloseTo(heardSec, 2)
  }
  expect((await requireStoryboard(slug)).blocks.at(-1)?.endMs).toBe(20_000)
  const { itens } = await construirManifestoImagens(slug, project)
  expect(new Set(itens.map(({ estado }) => estado))).toEqual(new Set(['atual']))
  expect(await moveToHeardWords(slug)).toBe(false)
})
