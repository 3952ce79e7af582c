/** Faces that a model may choose: when they fit, as it is told, and how the image prompt says them. */
export type Expressoes = Record<string, { quando: string; frase: string }>

export const EXPRESSOES_COMICAS: Expressoes = {
  deadpan: { quando: 'punchline seca, humor cansado', frase: 'deadpan tired expression, half-closed eyes' },
  exhausted: { quando: 'exaustão cômica', frase: 'exhausted expression with dark circles under eyes' },
  forced_polite: {
    quando: 'atendendo alguém insuportável, situação forçada',
    frase: 'forced polite strained smile',
  },
  panicked: { quando: 'desastre, imprevisto', frase: 'wide-eyed panicked expression' },
  proud_smug: { quando: 'conquista, orgulho irônico', frase: 'proud smug smile' },
  skeptical: { quando: 'ceticismo, mito contra realidade', frase: 'skeptical expression with one raised eyebrow' },
}

export const EXPRESSOES_DRAMATICAS: Expressoes = {
  exhausted_heavy: { quando: 'exaustão pesada, nada cômica', frase: 'exhausted expression with heavy eyes' },
  tense_focused: { quando: 'tensão, foco', frase: 'tense jaw and focused stare' },
  devastated: { quando: 'devastado, olhando para baixo', frase: 'devastated expression looking down' },
  tearful: { quando: 'olhos marejados', frase: 'tearful eyes' },
  determined_resolve: { quando: 'determinação silenciosa', frase: 'quiet determined resolve' },
  melancholic_gaze: { quando: 'olhar distante e melancólico', frase: 'distant melancholic gaze' },
}

export const EXPRESSAO_EMOCIONAL_PADRAO = 'soft melancholic expression'

/** The phrase of a category that a model has named; nothing for one that is not in the list. */
export const fraseDaExpressao = (expressoes: Expressoes, categoria: unknown): string | undefined =>
  typeof categoria === 'string' && Object.hasOwn(expressoes, categoria) ? expressoes[categoria]?.frase : undefined
