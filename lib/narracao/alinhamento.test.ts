import { mkdir, readdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { raizDosProjetos } from '@/lib/storage/pasta-projeto'
import { alinhamentoProporcional, alinharNarracaoQV, arquivoDoAlinhamento } from './alinhamento'
import { faltaDosTempos, lerAlinhamentoFalado, obterWordTimings } from './word-timings'

const projetos = raizDosProjetos()

test('an estimate gives each sentence its share of the letters, and chains on rounded ends', () => {
  const { words, sentences, totalDurationMs } = alinhamentoProporcional('Um dois. Três.', 3)
  expect(words).toEqual([
    { word: 'Um', startSec: 0, endSec: 0.923 },
    { word: 'dois.', startSec: 0.923, endSec: 1.846 },
    { word: 'Três.', startSec: 1.846, endSec: 3 },
  ])
  expect(sentences.map(({ timelineStartMs, timelineEndMs }) => [timelineStartMs, timelineEndMs])).toEqual([
    [0, 1846],
    [1846, 3000],
  ])
  expect(totalDurationMs).toBe(3000)

  const frases = alinhamentoProporcional('A vida é bela! Será? Sim… talvez.', 10).sentences
  expect(frases[1]).toMatchObject({ text: 'Será?', startSec: 4.667, endSec: 6.334 })
  expect(frases.at(-1)?.endSec).toBe(10)
  expect(alinhamentoProporcional(' ', 10)).toEqual({
    words: [],
    sentences: [],
    totalDurationSec: 10,
    method: 'proportional',
  })
})

test('a transcript without full stops is told in pieces that a subtitle can show', () => {
  const fala = (palavras: number) => 'e '.repeat(palavras).trim()
  const pedacos = alinhamentoProporcional(fala(61), 61).sentences
  expect(pedacos.map(({ wordCount, startSec, endSec }) => [wordCount, startSec, endSec])).toEqual([
    [16, 0, 16],
    [16, 16, 32],
    [16, 32, 48],
    [13, 48, 61],
  ])
  expect(alinhamentoProporcional(fala(60), 60).sentences).toHaveLength(1)
})

/** Aligns with a program in the place of Python that does what this shell script says. */
async function alinharCom(script: string, slug: string) {
  const pasta = path.join(projetos, slug)
  const python = path.join(pasta, 'python')
  await mkdir(pasta, { recursive: true })
  await writeFile(python, `#!/bin/sh\n${script}`, { mode: 0o755 })
  vi.stubEnv('PYTHON_PATH', python)
  const linhas: string[] = []
  const som = path.join(pasta, 'narracao.wav')
  await writeFile(som, 'som')
  const alinhamento = await alinharNarracaoQV('Olá, você. Tchau!', som, 2, slug, 'base', (linha) => linhas.push(linha))
  return { alinhamento, linhas }
}

test('what the script hears becomes the clock, and the text lies beside the sound while it listens', async () => {
  const { alinhamento, linhas } = await alinharCom(
    `echo 'ouvindo você' >&2
     grep -q 'Olá, você' "$3.txt" && echo '{"words": [{"word": "Olá", "startSec": 0.2, "endSec": 0.5, "startMs": 201}],
       "sentences": [{"text": "a", "startSec": 0.2, "endSec": 0.5}, {"text": "b", "startSec": 1, "endSec": 1.5}]}'`,
    'ouvido',
  )
  expect(alinhamento).toMatchObject({ method: 'whisper', totalDurationMs: 2000 })
  expect(alinhamento.sentences.map((frase) => [frase.timelineStartMs, frase.timelineEndMs])).toEqual([
    [0, 1000],
    [1000, 2000],
  ])
  expect(linhas).toEqual([
    'Chamando faster-whisper para timestamps por palavra...',
    'ouvindo você',
    'Alinhamento Whisper: 1 palavras, 2 frases.',
  ])
  expect(await readdir(path.join(projetos, 'ouvido'))).not.toContain('narracao.wav.txt')

  const tempos = await obterWordTimings('ouvido')
  expect(tempos).toMatchObject({ disponivel: true, words: [{ word: 'Olá', startMs: 201, endMs: 500 }] })
  expect(await obterWordTimings('ouvido')).toEqual(tempos)
  await writeFile(path.join(projetos, 'ouvido/legenda.srt'), '1')
  expect(await obterWordTimings('ouvido')).not.toMatchObject({
    sourceHash: 'sourceHash' in tempos && tempos.sourceHash,
  })
})

test.each([
  ['echo \'{"erro": "sem modelo"}\'', 'sem modelo'],
  ['echo quebrou >&2; exit 3', 'qv_align.py encerrou com código 3.\nquebrou\n'],
  ['echo nada', 'Saída do qv_align.py não é JSON válido.\nnada'],
])('a script that fails (%s) leaves the estimate, and says why', async (script, motivo) => {
  const { alinhamento, linhas } = await alinharCom(script, 'falho')
  expect(alinhamento.method).toBe('proportional')
  expect(linhas.at(-1)).toBe(`Whisper falhou (${motivo.slice(0, 80)}). Usando alinhamento proporcional.`)
  expect(await obterWordTimings('falho')).toEqual({ disponivel: false, motivo: 'sem-whisper-real' })
  expect(await faltaDosTempos('falho')).toBe('sem-whisper-real')
  expect(await obterWordTimings('nenhum')).toEqual({ disponivel: false, motivo: 'sem-alinhamento' })
})

test('an estimate from a machine that could not hear gives way to the sound, but not in the record of the scenes', async () => {
  await alinharCom('exit 1', 'antigo')
  const estimativa = await readFile(arquivoDoAlinhamento('antigo'), 'utf8')
  expect(await faltaDosTempos('antigo')).toBeNull()

  const ouvidas = ['Olá,', 'você.', 'Tchau!'].map((word, i) => ({ word, startSec: i / 2 + 0.1, endSec: i / 2 + 0.4 }))
  const python = process.env.PYTHON_PATH ?? ''
  await writeFile(
    python,
    `#!/bin/sh\ngrep -qx 'Olá, você. Tchau!' "$3.txt" && echo '${JSON.stringify({ words: ouvidas })}'`,
  )
  const tempos = await obterWordTimings('antigo')
  expect(tempos).toMatchObject({ disponivel: true, method: 'whisper', words: [{}, { startMs: 600 }, { endMs: 1400 }] })
  expect((await lerAlinhamentoFalado('antigo')).sentences).toEqual([
    { text: 'Olá, você.', startMs: 100, endMs: 900 },
    { text: 'Tchau!', startMs: 1100, endMs: 1400 },
  ])
  await writeFile(python, '') // it is not asked again
  expect(await obterWordTimings('antigo')).toEqual(tempos)
  expect(await readFile(arquivoDoAlinhamento('antigo'), 'utf8')).toBe(estimativa)
})
