import type { IntroEpisodio } from '@/comum/contratos/intro'

const SUFIXO =
  'ultra-realistic documentary photography, 16:9 cinematic, sharp focus, professionally lit, no text, no watermark'

function contexto({ hook, mystery, tension, openLoop, scenes }: IntroEpisodio): string {
  const linhas = {
    Hook: hook,
    'Planted mystery': mystery,
    Tension: tension,
    'Open loop': openLoop,
    Narration: (scenes ?? []).join(' ').slice(0, 300),
  }
  return Object.entries(linhas)
    .filter(([, valor]) => valor)
    .map(([rotulo, valor]) => `${rotulo}: "${valor}"`)
    .join('\n')
}

/** Asks a text model to rewrite the prompts of an intro so that nobody scrolls on. */
export const promptDeImpacto = (intro: IntroEpisodio): string => {
  const { length: quantos } = intro.imagePrompts
  return `You are a cinematic visual director of documentary intros for YouTube. Your pictures keep viewers watching through the first 30 seconds.

CONTEXT OF THE INTRO
${contexto(intro)}

CURRENT IMAGE PROMPTS (${quantos}; this number must not change)
${intro.imagePrompts.map((prompt, i) => `${i + 1}. ${prompt.replace(/\s+/g, ' ')}`).join('\n')}

TASK
Rewrite each prompt for visual impact and retention.

RULES
- Exactly ${quantos} prompts, in the same order.
- Every image is a teaser: visually provocative, and it does not reveal the answer.
- Vary the camera angles: aerial, close-up, medium, ground level, dramatic reveal.
- Photorealistic, cinematic 16:9 documentary look, in the manner of the great nature and science broadcasters.
- The first prompt is an extremely dramatic hook that stops the viewer scrolling.
- The last prompt is a visual open question that makes the viewer stay.
- Use specific cinematic vocabulary: golden hour, cold blue tones, dramatic shadows.
- No text, watermarks, logos, fantasy, CGI or stock-photo look.
- End every prompt with: "${SUFIXO}".

Answer with JSON only: a list of ${quantos} texts, the improved prompts.`
}
