import type { Faixa } from '@/comum/numeros'

/** What a block does in the story. */
export type FuncaoNarrativa =
  | 'pergunta'
  | 'revelacao'
  | 'descoberta'
  | 'perigo'
  | 'contraste'
  | 'grandiosidade'
  | 'misterio'
  | 'explicacao'
  | 'conclusao'
  | 'chamada_acao'
  | 'reflexao'
  | 'tensao'
  | 'humor'
  | 'preparacao'
  | 'contextualizacao'
  | 'gancho'

export type EmocaoNarracao =
  | 'surpresa'
  | 'admiracao'
  | 'urgencia'
  | 'tranquilidade'
  | 'esperanca'
  | 'tensao'
  | 'curiosidade'
  | 'melancolia'
  | 'humor_discreto'
  | 'seriedade'

// How far a block may depart from the voice's usual way of speaking; offsets are fractions.
export const RATE_MIN = -0.08
export const RATE_MAX = 0.08
export const PITCH_MIN = -0.03
export const PITCH_MAX = 0.03
export const VOLUME_MIN = -0.15
export const VOLUME_MAX = 0.15
export const PAUSA_MIN_MS = 120
export const PAUSA_MAX_MS = 900

export interface Prosodia {
  velocidadeRelativa: number
  pitchRelativo: number
  volumeRelativo: number
  intensidade: number
  pausaAnteriorMs: number
  pausaPosteriorMs: number
}

/** Tried in this order. They may match inside a word, and \b knows no accents: both are meant. */
export const SINAIS_DE_FUNCAO: [FuncaoNarrativa, RegExp][] = [
  ['revelacao', /segredo|na verdade|a verdade é|finalmente revelad/i],
  ['descoberta', /descobri|encontraram|encontrou|achado|pesquisadores identificaram/i],
  ['perigo', /perigo|risco|fatal|mortal|amea[çc]a|letal/i],
  ['contraste', /\bmas\b|por[ée]m|no entanto|ao contr[áa]rio|todavia/i],
  ['grandiosidade', /gigantesc|imens[oa]|um dos maiores|extraordin[áa]rio|magn[íi]fic|monumental/i],
  ['misterio', /mist[ée]rio|intrigante|inexplic[áa]vel|estranho/i],
  ['explicacao', /por que|como (é|foi)|o que (leva|causa)|a raz[ãa]o (é|para)|isso acontece porque/i],
  ['conclusao', /no fim|afinal|conclui-se|essa[ ]?[ée] a hist[óo]ria|essa hist[óo]ria (nos|mostra)/i],
  [
    'chamada_acao',
    /inscreva-se|deixe seu coment[áa]rio|compartilhe (esse|este) v[íi]deo|ative o sininho|clique no link/i,
  ],
  ['reflexao', /pense nisso|vale (a pena )?refletir|isso nos faz pensar|fica a reflex[ãa]o/i],
  [
    'tensao',
    /a tens[ãa]o (aumentava|crescia|era palp[áa]vel)|prendendo a respira[çc][ãa]o|o suspense (tomava conta|aumentava)/i,
  ],
  ['humor', /engra[çc]ado|hil[áa]ri[oa]|que piada|imposs[íi]vel n[ãa]o rir|para rir/i],
  ['preparacao', /prepare-se|a seguir voc[êe] vai ver|o que vem a seguir|antes de continuar/i],
  [
    'contextualizacao',
    /atualmente|hoje em dia|nos dias de hoje|para entender isso|antes de mais nada|[ée] importante saber que/i,
  ],
]

export const SINAIS_DE_EMOCAO: [EmocaoNarracao, RegExp][] = [
  ['surpresa', /surpreendentemente|ningu[ée]m esperava|para a surpresa/i],
  ['admiracao', /incr[íi]vel|impressionante|magn[íi]fic|de tirar o f[ôo]lego/i],
  ['urgencia', /urgente|rapidamente|n[ãa]o h[áa] tempo|imediatamente/i],
  ['tranquilidade', /calm|suave|silêncio pac[íi]fico|tranquil/i],
  ['esperanca', /esperan[çc]a|futuro melhor|renova[çc][ãa]o/i],
  ['tensao', /de repente|sil[êe]ncio|tens[ãa]o/i],
  ['curiosidade', /intrigante|curios[oa]|ser[áa] que/i],
  ['melancolia', /triste[za]?|nostalgia|saudade|perda irrepar[áa]vel|solid[ãa]o profunda/i],
  ['humor_discreto', /sorriso discreto|um toque de humor|com humor leve|n[ãa]o d[áa] pra n[ãa]o sorrir/i],
]

/** The emotion of a function whose block shows no other, and how the function is spoken. */
export const FUNCOES: Record<FuncaoNarrativa, { emocao: EmocaoNarracao; prosodia: Partial<Prosodia> }> = {
  pergunta: { emocao: 'curiosidade', prosodia: { pausaPosteriorMs: 220, intensidade: 0.55 } },
  revelacao: {
    emocao: 'tensao',
    prosodia: { velocidadeRelativa: -0.06, pausaAnteriorMs: 650, intensidade: 0.75 },
  },
  descoberta: {
    emocao: 'surpresa',
    prosodia: { velocidadeRelativa: -0.06, pausaAnteriorMs: 650, intensidade: 0.75 },
  },
  perigo: { emocao: 'urgencia', prosodia: { velocidadeRelativa: 0.05, volumeRelativo: 0.08, intensidade: 0.8 } },
  contraste: { emocao: 'seriedade', prosodia: { pausaAnteriorMs: 450 } },
  grandiosidade: {
    emocao: 'admiracao',
    prosodia: { pitchRelativo: 0.015, pausaAnteriorMs: 500, intensidade: 0.7 },
  },
  misterio: { emocao: 'curiosidade', prosodia: {} },
  explicacao: { emocao: 'seriedade', prosodia: { intensidade: 0.4 } },
  conclusao: {
    emocao: 'esperanca',
    prosodia: { velocidadeRelativa: -0.03, volumeRelativo: -0.05, intensidade: 0.5 },
  },
  chamada_acao: { emocao: 'esperanca', prosodia: { velocidadeRelativa: 0.02, intensidade: 0.6 } },
  reflexao: {
    emocao: 'tranquilidade',
    prosodia: { velocidadeRelativa: -0.04, pausaAnteriorMs: 500, intensidade: 0.45 },
  },
  tensao: { emocao: 'tensao', prosodia: { pausaAnteriorMs: 600, volumeRelativo: -0.02, intensidade: 0.7 } },
  humor: { emocao: 'humor_discreto', prosodia: { pitchRelativo: 0.01, intensidade: 0.55 } },
  preparacao: { emocao: 'curiosidade', prosodia: { intensidade: 0.4 } },
  contextualizacao: { emocao: 'seriedade', prosodia: { intensidade: 0.4 } },
  gancho: { emocao: 'curiosidade', prosodia: { intensidade: 0.65 } },
}

/** How a block is spoken unless its function or emotion says otherwise, and how far they may go. */
export const PROSODIA: Record<keyof Prosodia, Faixa> = {
  velocidadeRelativa: { min: RATE_MIN, max: RATE_MAX, padrao: 0 },
  pitchRelativo: { min: PITCH_MIN, max: PITCH_MAX, padrao: 0 },
  volumeRelativo: { min: VOLUME_MIN, max: VOLUME_MAX, padrao: 0 },
  intensidade: { min: 0, max: 1, padrao: 0.5 },
  pausaAnteriorMs: { min: PAUSA_MIN_MS, max: PAUSA_MAX_MS, padrao: 180 },
  pausaPosteriorMs: { min: PAUSA_MIN_MS, max: PAUSA_MAX_MS, padrao: 180 },
}

/** What an emotion adds to the way its function is spoken. */
export const AJUSTES_DA_EMOCAO: Partial<Record<EmocaoNarracao, (prosodia: Prosodia) => Partial<Prosodia>>> = {
  urgencia: ({ velocidadeRelativa, intensidade }) => ({
    velocidadeRelativa: velocidadeRelativa + 0.03,
    intensidade: Math.max(intensidade, 0.75),
  }),
  tranquilidade: ({ velocidadeRelativa, intensidade }) => ({
    velocidadeRelativa: velocidadeRelativa - 0.02,
    intensidade: Math.min(intensidade, 0.4),
  }),
  surpresa: ({ pitchRelativo, pausaAnteriorMs }) => ({
    pitchRelativo: pitchRelativo + 0.01,
    pausaAnteriorMs: Math.max(pausaAnteriorMs, 500),
  }),
  tensao: ({ volumeRelativo }) => ({ volumeRelativo: volumeRelativo - 0.03 }),
}

/** A block that opens like this breaks with what came before. */
export const INICIO_DE_QUEBRA =
  /^(mas|por[ée]m|no entanto|todavia|enquanto isso|j[áa] naquele momento|em outro lugar)\b/i
