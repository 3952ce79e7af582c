import { contarPalavras } from '@/comum/texto'
import { promptsDeImagem } from '../imagens'
import { maiuscula, mundoDe } from '../narrador'
import { cortar, type Formato, numeroEm, palavrasEmSegundos, roteiroDe } from '../pedido'

// Scripts that the user wrote: cut, never rewritten.

const MODOS = ['LITERAL_DOCUMENTARY', 'MACRO_DETAIL', 'SCALE_REVEAL', 'CONCEPTUAL_GROUNDED', 'ORBITAL_OR_AERIAL']
const MOVIMENTOS = [
  'slow push-in',
  'slow pull-back',
  'subtle left-to-right pan',
  'gentle parallax',
  'slow tilt downward',
]
/** The sentences with which the channel ends each of its image prompts. */
const fechoDe = (prompt: string) =>
  [...prompt.matchAll(/"((?:Premium|No visible) [^"]+\.)"/g)].map(([, frase]) => frase).join(' ')

const FINANCAS =
  'Premium financial infographic illustration, sophisticated flat vector design, deep petrol green #0B3D2E, mustard gold #D4A017, off-white #F4F1E8, dark gray, soft warm orange accent, financial data visualization, professional fintech aesthetic, ultra HD 4K, no photorealism, no people, no CGI, 16:9'

/** The first words of a script, up to its first pause. */
const tituloDe = (roteiro: string) =>
  maiuscula((roteiro.split(/[.,;:!?\n]/)[0] ?? '').split(/\s+/).slice(0, 8).join(' '))

const tresImagens = (narracao: string, roteiro: string, acabamento?: string) => {
  const pedido = { narracao, mundo: mundoDe(roteiro), quantas: 3, acabamento }
  const [imagem_a, imagem_b, imagem_c] = promptsDeImagem({ ...pedido, tamanho: 'longo' })
  return { imagem_a, imagem_b, imagem_c }
}

/** Scenes with their own record of mode, continuity and scores. */
const canalDocumental: Formato = {
  chaves: ['"scene_id"', '"quality_scores"'],
  escrever: (prompt) => {
    const roteiro = roteiroDe(prompt)
    const sigla = /"scene_id"\s*:\s*"([A-Z]+)/.exec(prompt)?.[1] ?? 'QV'
    const cenas = numeroEm(prompt, /(\d+)\s+cenas/i) ?? 8
    const fecho = fechoDe(prompt)
    const notas = {
      semantic_alignment: 9,
      visual_interest: 9,
      generation_stability: 9,
      continuity: 9,
      documentary_credibility: 9,
    }
    return {
      titulo: tituloDe(roteiro),
      personagem: { nome: '', descricaoVisual: '' },
      cenas: cortar(roteiro, contarPalavras(roteiro) / cenas).map((narracao, i) => ({
        numero: i + 1,
        scene_id: `${sigla}${`${i + 1}`.padStart(3, '0')}`,
        continuity_id: `SEQ_${'ABCDEFGH'[Math.floor(i / 4) % 8]}`,
        narracao,
        duracao_segundos: palavrasEmSegundos(narracao),
        visual_mode: MODOS[i % MODOS.length],
        human_required: false,
        human_reason: '',
        ...tresImagens(narracao, roteiro, fecho),
        motion_suggestion: MOVIMENTOS[i % MOVIMENTOS.length],
        negative_prompt: 'people, text, logo, watermark',
        quality_scores: notas,
      })),
    }
  },
}

/** The amounts that a passage states, as the bars of a chart. */
function graficoDe(narracao: string) {
  const valores = [...narracao.matchAll(/(\d+(?:[.,]\d+)?)\s*(%|reais|mil|milhões|anos)/g)]
  if (valores.length < 2) return null
  return {
    tipo: 'barra',
    rotulo_y: 'Valores citados',
    unidade: valores[0]?.[2] ?? '',
    pontos: valores.map(([, valor = '0'], i) => ({ label: `${i + 1}`, valor: Number(valor.replace(',', '.')) })),
  }
}

const financas: Formato = {
  chaves: ['"legenda"', '"imagem_a_tipo"'],
  escrever: (prompt) => {
    const roteiro = roteiroDe(prompt)
    const primeira = numeroEm(prompt, /"numero"\s*:\s*(\d+)/) ?? 1
    return {
      titulo: tituloDe(roteiro),
      personagem: { nome: 'Narrador', descricaoVisual: '' },
      cenas: cortar(roteiro, 34).map((narracao, i) => {
        const { imagem_a, imagem_b, imagem_c } = tresImagens(narracao, roteiro)
        const grafico = graficoDe(narracao)
        return {
          numero: primeira + i,
          duracao_segundos: Math.round(contarPalavras(narracao) / 2.5),
          narracao,
          legenda: narracao
            .split(/\s+/)
            .slice(0, 7)
            .join(' ')
            .replace(/[.,;:!?]+$/, ''),
          imagem_a: `${FINANCAS}, scene, ${imagem_a}`,
          imagem_a_tipo: 'CENA',
          imagem_a_dados: null,
          imagem_b: `${FINANCAS}, ${grafico ? 'chart' : 'scene'}, ${imagem_b}`,
          imagem_b_tipo: grafico ? 'GRAFICO' : 'CENA',
          imagem_b_dados: grafico,
          imagem_c: `${FINANCAS}, icon, ${imagem_c}`,
          imagem_c_tipo: 'CENA',
          imagem_c_dados: null,
        }
      }),
    }
  },
}

const LUGARES_MEDIEVAIS = [
  ['medieval castle kitchen', 'interior', 'a cook in a linen apron', 'stirs a copper pot beside the great fireplace'],
  ['winding forest road', 'exterior', 'two travelers in wool cloaks', 'lead a loaded mule between old oaks'],
  ['castle inner courtyard', 'mixed', 'a stable boy with a lantern', 'carries water past sleeping hens'],
  ['monastery scriptorium', 'interior', 'an old monk in a brown robe', 'grinds blue pigment at a tilted desk'],
  ['river bank at dawn', 'exterior', 'a fisherman in a straw hat', 'casts a wide net into calm water'],
] as const

/** A bedtime story in long, calm scenes. */
const historiaLonga: Formato = {
  chaves: ['"beats"', '"trecho_roteiro"'],
  escrever: (prompt) => {
    const roteiro = roteiroDe(prompt)
    const beats = cortar(roteiro, 44).map((trecho_roteiro, i) => {
      const [location, interior_or_exterior, who, action] =
        LUGARES_MEDIEVAIS[i % LUGARES_MEDIEVAIS.length] ?? LUGARES_MEDIEVAIS[0]
      const lighting =
        interior_or_exterior === 'interior' ? 'warm candlelight and glowing embers' : 'soft golden morning light'
      return {
        numero_beat: i + 1,
        trecho_roteiro,
        visual_brief: {
          who,
          location,
          interior_or_exterior,
          action,
          key_objects: ['clay jug', 'wooden bench', 'woven basket', 'iron lantern'],
          mood: 'calm',
          lighting,
          readability_goal: `viewer immediately understands: ${who} ${action}`,
        },
        imagem_a: `Complete medieval illustrated scene, wide shot, ${who} in a ${location}, ${action}, clay jug, wooden bench, woven basket and iron lantern clearly visible, calm mood, ${lighting}, full storytelling composition, refined medieval 2D flat illustration, warm aged parchment palette, clean thick black outlines, no text`,
        animation_prompt: 'very slow camera push forward, soft light shifting gently, calm sleep-story pace',
      }
    })
    return { titulo: tituloDe(roteiro), personagem: { nome: 'Protagonista', descricaoVisual: '' }, beats }
  },
}

const diretorDeArte: Formato = {
  chaves: ['"imagem_a"', '"imagem_c"', '"""'],
  escrever: (prompt) => {
    const roteiro = roteiroDe(prompt)
    return {
      titulo: tituloDe(roteiro),
      personagem: { nome: 'Narrador', descricaoVisual: '' },
      cenas: cortar(roteiro, 24).map((narracao, i) => ({
        numero: i + 1,
        duracao_segundos: Math.round(palavrasEmSegundos(narracao)),
        narracao,
        ...tresImagens(narracao, roteiro),
      })),
    }
  },
}

export const CORTES: Formato[] = [canalDocumental, financas, historiaLonga, diretorDeArte]
