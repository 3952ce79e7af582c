import { settingOf } from '@/comum/glossary/setting-of'
import { dividirFrases } from '@/comum/texto'
import { narradoAqui, promptsDeImagem, visiveis } from '../imagens'
import type { Mundo } from '../mundos'
import { mundoDe } from '../narrador'
import { type Formato, listaCom, mundoDoPedido, numeroEm, roteiroDe, temaDe } from '../pedido'

const FECHO = 'Premium scientific documentary realism, 16:9, cinematic depth.'
const MOVIMENTOS = [
  'slow push-in',
  'slow pull-back',
  'gentle parallax',
  'slow tilt downward',
  'subtle left-to-right pan',
]
const PLANOS = ['establishing', 'close-up', 'aerial', 'detail', 'reveal', 'macro']

/** Places that no documentary of the simulator ever shows. */
const FORA_DE_LUGAR = [
  'shopping mall',
  'sports stadium',
  'amusement park',
  'airport terminal',
  'suburban kitchen',
  'highway traffic',
  'nightclub',
  'office cubicles',
  'fast food restaurant',
  'swimming pool',
]

/** The world of a script; one that others wrote happens where its words say. */
function mundoDoRoteiro(titulo: string, roteiro: string): Mundo {
  const mundo = mundoDe(titulo, roteiro)
  const contadoAqui = narradoAqui(roteiro).length > 2 // fewer are a coincidence
  const lugar = contadoAqui ? null : settingOf(dividirFrases(roteiro), titulo)
  if (!lugar) return mundo
  const { setting, place, geography } = lugar
  return {
    ...mundo,
    ambiente: place ?? setting,
    geografia: geography.slice(0, 3),
    clima: 'changing light',
    lugares: [['', `the ${setting}`]],
  }
}

/** What a whole script is about, and where it happens. */
const contexto: Formato = {
  chaves: ['"centralTheme"', '"abstractFallbackVisual"'],
  escrever: (prompt) => {
    const roteiro = roteiroDe(prompt)
    const title = temaDe(prompt)
    const { ambiente, geografia, clima, referencias, lugares } = mundoDoRoteiro(title, roteiro)
    const objetos = referencias.map((referencia) => referencia.split(',')[0] as string)
    return {
      title,
      centralTheme: `How the ${ambiente} keeps a truth that few people have seen`,
      centralQuestion: `What does the ${ambiente} still hide?`,
      primarySubject: ambiente,
      primaryLocations: geografia.slice(0, 2),
      secondaryLocations: geografia.slice(2),
      timePeriods: ['present day'],
      predominantClimate: [clima],
      geography: geografia,
      cultures: [],
      importantCharacters: [],
      importantObjects: objetos.slice(0, 3),
      concreteVisualVocabulary: ['stone', 'glass', 'metal', 'dust'],
      recurringVisualElements: [ambiente, ...objetos.slice(0, 2)],
      visualStyle: 'premium cinematic documentary realism',
      documentaryTone: 'investigative',
      colorLanguage: ['deep blue', 'warm gold'],
      realismLevel: 'photorealistic',
      requiredContextualAnchors: [ambiente, ...geografia.slice(0, 2)],
      likelyVisualConfusions: [`"a porta" → correct visual: a narrow natural opening in the ${geografia[0]}`],
      forbiddenOutOfContextElements: FORA_DE_LUGAR.slice(0, 5),
      dominantBiome: ambiente,
      forbiddenBiomes: FORA_DE_LUGAR,
      abstractFallbackVisual: `wide view of ${lugares[0]?.[1]}, ${ambiente}, the ${geografia[0]} fading into the distance under layered light, slow drifting particles, seen from a low camera with empty space around the main shape`,
      historicallySensitiveElements: [],
    }
  },
}

interface CenaSemPlano {
  sceneId: string
  narrationText: string
}

/** What the camera shows in each scene, before any prompt is written. */
const planoVisual: Formato = {
  chaves: ['"visualDescription"', '"narrationText"'],
  escrever: (prompt) => {
    const mundo = mundoDoPedido(prompt)
    return listaCom<CenaSemPlano>(prompt, 'narrationText')
      .filter(({ narrationText }) => narrationText)
      .map(({ sceneId, narrationText }, i) => ({
        sceneId,
        narrationText,
        visualDescription: promptsDeImagem({
          narracao: narrationText,
          mundo,
          quantas: 1,
          tamanho: 'longo',
          acabamento: FECHO,
        })[0],
        environment: mundo.ambiente,
        location: mundo.geografia[i % mundo.geografia.length],
        timePeriod: 'present day',
        shotType: PLANOS[i % PLANOS.length],
        connectionToNarration: 'Shows the thing that the sentence names, in the place where it happens',
        continuityFromPrevious: i > 0 ? 'Same light, closer to the subject' : '',
        transitionToNext: 'The camera leaves the frame on the right',
        hasContextTransition: false,
        contextTransitionType: null,
        contextTransitionReason: null,
      }))
  },
}

const reparo: Formato = {
  chaves: ['"repairedPrompt"'],
  escrever: (prompt) => {
    const narracao = /NARRATION[^"\n]*"([^"]+)"/i.exec(prompt)?.[1] ?? prompt
    const pedido = { narracao, mundo: mundoDoPedido(prompt), quantas: 1, acabamento: FECHO }
    return { repairedPrompt: promptsDeImagem({ ...pedido, tamanho: 'longo' })[0] }
  },
}

interface BlocoADirigir {
  blockId: string
  textPt: string
  shots: { shotId: string; sourceText?: string }[]
}

/** Shots of some three seconds, block by block. */
const tomadas: Formato = {
  chaves: ['"promptFinalEn"', '"visualTechnique"'],
  escrever: (prompt) => {
    const mundo = mundoDoPedido(prompt)
    return listaCom<BlocoADirigir>(prompt, 'textPt').map(({ blockId, textPt, shots }) => {
      // No two shots of a block show the same thing, though they may accompany the same sentence. One whose words name
      // nothing shows what no other speaks of, so that no picture comes before its words.
      const narrados = shots.map(({ sourceText = '' }) => visiveis(sourceText))
      const livres = visiveis(textPt).filter((visivel) => !narrados.flat().includes(visivel))
      const mostrados = new Set<string>()
      const assuntos = narrados.map((proprios) => {
        const assunto = [...proprios, ...livres].find((visivel) => !mostrados.has(visivel)) ?? proprios[0]
        if (assunto) mostrados.add(assunto)
        return assunto
      })
      const prompts = promptsDeImagem({ narracao: textPt, assuntos, mundo, quantas: shots.length })
      return {
        blockId,
        shots: shots.map(({ shotId }, i) => ({
          shotId,
          narrativePurpose: 'plants a concrete question that the next shot answers',
          visualTechnique: prompts[i]?.split(', ')[0],
          promptFinalEn: prompts[i],
          motionHint: MOVIMENTOS[i % MOVIMENTOS.length],
        })),
      }
    })
  },
}

/** The shots of a timeline, each with the words that it accompanies. */
const linhaDoTempo: Formato = {
  chaves: ['"txt"', '"dur"'],
  escrever: (prompt) => {
    const mundo = mundoDoPedido(prompt)
    const acabamento = 'cinematic documentary realism, 16:9'
    return listaCom<{ id: number; txt: string }>(prompt, 'txt').map(({ id, txt }) => ({
      id,
      prompt: promptsDeImagem({ narracao: `${txt} ${id}`, mundo, quantas: 1, acabamento })[0],
    }))
  },
}

/** All images of one scene. */
const imagensDaCena: Formato = {
  chaves: ['"fluxPrompt"', '"imageNumber"'],
  escrever: (prompt) => {
    const quantas = prompt.match(/"imageNumber"/g)?.length ?? 3
    const durationSec = numeroEm(prompt, /"durationSec"\s*:\s*([\d.]+)/) ?? 4
    const [, sceneId = 'QV001', narracao = prompt] = /SCENE (\w+)[^\n]*\n+([^\n]+)/.exec(prompt) ?? []
    const pedido = { narracao, mundo: mundoDoPedido(prompt, narracao), quantas, acabamento: FECHO }
    return {
      sceneId,
      images: promptsDeImagem({ ...pedido, tamanho: 'longo' }).map((fluxPrompt, i) => ({
        imageNumber: i + 1,
        visualPurpose: PLANOS[i % PLANOS.length],
        fluxPrompt,
        negativePrompt: 'people, text, logo, watermark',
        motionSuggestion: MOVIMENTOS[i % MOVIMENTOS.length],
        durationSec,
      })),
    }
  },
}

/** New prompts for scenes whose old ones were damaged. */
const restauracao: Formato = {
  chaves: ['"imagem_a"', '"human_required"', '"numero"', '"narracao"'],
  escrever: (prompt) => ({
    cenas: listaCom<{ numero: number; narracao: string }>(prompt, 'narracao').map(({ numero, narracao }) => {
      const pedido = { narracao, mundo: mundoDoPedido(prompt, narracao), quantas: 3, acabamento: FECHO }
      const [imagem_a, imagem_b, imagem_c] = promptsDeImagem({ ...pedido, tamanho: 'longo' })
      return { numero, imagem_a, imagem_b, imagem_c, human_required: false }
    }),
  }),
}

export const STORYBOARD: Formato[] = [contexto, planoVisual, reparo, tomadas, linhaDoTempo, imagensDaCena, restauracao]
