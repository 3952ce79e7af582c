import { expect, test } from 'vitest'
import type { BlocoStoryboard } from '@/comum/storyboard'
import { withPromptsOfSameLines } from './same-lines'

const block = (...shots: [text: string, prompt?: string][]) =>
  ({
    shots: shots.map(([text, prompt]) => ({ sourceTextSpan: { text }, prompt, status: prompt ? 'done' : 'pending' })),
  }) as unknown as BlocoStoryboard

test('each line keeps its prompt wherever it stands, and each prompt has one line', () => {
  const stored = [
    block(['O farol guia os navios.', 'lighthouse'], ['A onda bate', 'wave']),
    block(['na pedra escura da costa.', 'rock'], ['Até logo.', 'first'], ['Até logo.', 'second'], ['Sem imagem.']),
  ]
  const today = [
    block(['Uma frase a mais.'], ['O farol guia os navios.']),
    block(['A onda bate'], ['pedra escura da costa.'], ['Até logo.'], ['Até logo.'], ['Até logo.'], ['Sem imagem.']),
  ]
  const blocks = withPromptsOfSameLines(today, stored)
  const prompts = blocks.flatMap(({ shots }) => shots.map(({ prompt }) => prompt))
  expect(prompts).toEqual([undefined, 'lighthouse', 'wave', 'rock', 'first', 'second', undefined, undefined])
  expect(blocks.map(({ status }) => status)).toEqual(['pending', 'pending'])
})
