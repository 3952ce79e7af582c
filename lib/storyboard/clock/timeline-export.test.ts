import { readFile } from 'node:fs/promises'
import { expect, test } from 'vitest'
import type { StoryboardProfissional } from '@/comum/storyboard'
import { storyboardToTimeline } from '@/lib/storyboard/timeline-store'
import { exportTimelineCsv, exportTimelineJson } from './timeline-export'

const span = { startMs: 0, endMs: 1234, durationMs: 1234 }
const storyboard = {
  totalDurationMs: 2468,
  blocks: [
    {
      ...span,
      blockId: 'b1',
      text: 'Era uma vez',
      shots: [
        {
          ...span,
          shotId: 's1',
          role: 'transition',
          status: 'done',
          prompt: 'old',
          promptFinalEn: `a "red" ${'x'.repeat(300)}`,
        },
        { ...span, shotId: 's2', role: 'cliffhanger', status: 'done', sourceTextSpan: { text: 'uma, vez' } },
      ],
    },
  ],
} as unknown as StoryboardProfissional

test('the files for other programs hold every shot, whatever quotes and commas its texts have', async () => {
  const csv = await readFile(await exportTimelineCsv(storyboard, 'filme'), 'utf8')
  expect(csv.split('\n')).toEqual([
    'shotId,blockId,startMs,endMs,durationMs,role,sourceText,prompt,imagePath',
    `"s1","b1",0,1234,1234,"transition","Era uma vez","a 'red' ${'x'.repeat(192)}",""`,
    '"s2","b1",0,1234,1234,"cliffhanger","uma, vez","",""',
  ])
  const json = JSON.parse(await readFile(await exportTimelineJson(storyboard, '/n.mp3', 2468, 'filme'), 'utf8'))
  expect(json).toMatchObject({ version: 'audio-master-clock-v2', audioDurationSec: 2.468, fps: 30 })
  expect(json.blocks[0].shots[1]).toMatchObject({
    sourceText: 'uma, vez',
    motionHint: '',
    imagePath: null,
    clipPath: null,
  })
})

test('the flat timeline counts a shot as ready only with its prompt', () => {
  expect(storyboardToTimeline(storyboard, { method: 'proportional' })).toMatchObject({
    totalDurationSec: 2.468,
    totalShots: 2,
    shots: [
      { globalIndex: 1, endSec: 1.234, narrationExcerpt: 'Era uma vez', status: 'prompt_ready' },
      { globalIndex: 2, narrationExcerpt: 'uma, vez', status: 'pending' },
    ],
  })
})
