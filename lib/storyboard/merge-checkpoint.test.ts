import { expect, test } from 'vitest'
import type { BlocoStoryboard } from '@/comum/storyboard'
import { timedSpan } from './clock/timed-span'
import { mergeStoryboardCheckpoint } from './merge-checkpoint'

const block = (...shots: [text: string, prompt?: string][]) =>
  ({
    shots: shots.map(([text, prompt]) => ({ sourceTextSpan: { text }, prompt, status: prompt ? 'done' : 'pending' })),
  }) as unknown as BlocoStoryboard

test('each line keeps its prompt wherever it stands, and each prompt has one line', () => {
  const stored = [
    block(['O farol guia os navios.', 'lighthouse'], ['A onda bate', 'wave']),
    block(['na pedra escura da costa.', 'rock'], ['Até logo.', 'first'], ['Até logo.', 'second'], ['Sem imagem.']),
  ]
  const interrupted = [block(['Sem imagem.', 'sea'], ['Até logo.', 'first'])]
  const today = [
    block(['Uma frase a mais.'], ['O farol guia os navios.']),
    block(['A onda bate'], ['pedra escura da costa.'], ['Até logo.'], ['Até logo.'], ['Até logo.'], ['Sem imagem.']),
  ]
  const blocks = mergeStoryboardCheckpoint(today, [...stored, ...interrupted], [], [])
  const prompts = blocks.flatMap(({ shots }) => shots.map(({ prompt }) => prompt))
  expect(prompts).toEqual([undefined, 'lighthouse', 'wave', 'rock', 'first', 'second', undefined, 'sea'])
  expect(blocks.map(({ status }) => status)).toEqual(['pending', 'pending'])
})

test('a passage keeps all its pictures in their old proportions, beside words too few for one of their own', () => {
  const shot = (shotId: string, startMs: number, endMs: number) => ({
    ...{ shotId, ...timedSpan(startMs, endMs), prompt: shotId, status: 'done' },
  })
  const passage = {
    ...{ blockId: 'block_001', ...timedSpan(0, 4000) },
    shots: [shot('block_001_shot_01', 0, 1000), shot('block_001_exp_001', 1000, 4000)],
  } as BlocoStoryboard
  const today = { blockId: 'block_002', ...timedSpan(1000, 11_000), shots: [{}] } as BlocoStoryboard
  // One word before the passage, and one after it.
  const words = [1, 2, 5, 10].map((second) => ({ word: 'sim', startSec: second, endSec: second + 1 }))
  const [merged] = mergeStoryboardCheckpoint([today], [passage], [{ passage, from: 1, to: 3 }], words)
  expect(merged).toMatchObject({ status: 'done', shotCount: 2 })
  expect(merged?.shots.map(({ shotId, startMs, endMs }) => [shotId, startMs, endMs])).toEqual([
    ['block_002_shot_01', 1000, 4000],
    ['block_002_exp_001', 4000, 11_000],
  ])
})
