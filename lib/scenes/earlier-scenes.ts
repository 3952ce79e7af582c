import type { StoryboardProfissional } from '@/comum/storyboard'
import { createProfessionalStoryboard, loadProfessionalStoryboard, loadStoryboardInWork } from '@/lib/storyboard/record'
import { lerTimelineExistente, timelineToBlocks } from '@/lib/storyboard/timeline-store'
import type { ScenesRun } from './scenes-run'

async function readScenes(slug: string, inWork: boolean): Promise<StoryboardProfissional | null> {
  const storyboard = await (inWork ? loadStoryboardInWork : loadProfessionalStoryboard)(slug)
  const timeline = await lerTimelineExistente(slug, inWork)
  if (!timeline?.shots) return storyboard
  // A run that cuts a flat timeline has its finished prompts there alone until it ends.
  if (!storyboard?.blocks.length) {
    return createProfessionalStoryboard(slug, '', timelineToBlocks(timeline), timeline.totalDurationSec, '')
  }
  // Of a picture that was put on its words the storyboard only knows their whole phrase.
  const shots = storyboard.blocks.flatMap((block) => block.shots)
  for (const [i, { sourceTextSpan }] of shots.length === timeline.shots.length ? shots.entries() : []) {
    if (sourceTextSpan) sourceTextSpan.text = timeline.shots[i]?.narrationExcerpt || sourceTextSpan.text
  }
  return storyboard
}

/**
 * The scenes from which new ones take over what still fits: those that the project lives by, since its user may have had
 * their prompts written anew, before those of an interrupted run.
 */
export async function earlierScenes({ slug, recriar, inWork }: ScenesRun): Promise<StoryboardProfissional[]> {
  const found = [!recriar && (await readScenes(slug, false)), inWork && (await readScenes(slug, true))]
  return found.filter((scenes) => !!scenes)
}
