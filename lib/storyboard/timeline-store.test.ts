import { expect, test } from 'vitest'
import type { TimelineVisual } from '@/comum/storyboard'
import { atualizarShotsTimeline, lerTimelineExistente, salvarTimeline } from './timeline-store'

test('changes of the same shot at once are all kept, and none makes a shot or a timeline', async () => {
  await salvarTimeline('filme', { shots: [{ globalIndex: 1 }, { globalIndex: 2 }] } as TimelineVisual)
  const change = (slug: string, shot: number, patch: object) => atualizarShotsTimeline(slug, new Map([[shot, patch]]))
  await Promise.all([change('filme', 2, { imagePrompt: 'a lighthouse' }), change('filme', 2, { motionPrompt: 'pan' })])
  await change('filme', 9, { motionPrompt: 'pan' })
  await change('nenhum', 1, { motionPrompt: 'pan' })
  const shots = [{ globalIndex: 1 }, { globalIndex: 2, imagePrompt: 'a lighthouse', motionPrompt: 'pan' }]
  expect(await lerTimelineExistente('filme')).toEqual({ shots })
  expect(await lerTimelineExistente('nenhum')).toBeNull()
})
