import { contemRadical } from '@/comum/texto'

const EXPRESSOES: [radicais: string[], expressao: string][] = [
  [
    ['frustrad', 'cansad', 'dificil', 'pior', 'erro', 'falh', 'desanim', 'odio', 'raiva'],
    'frustrated expression, slight frown',
  ],
  [
    ['sorrindo', 'feliz', 'conquist', 'orgulh', 'melhor', 'subind', 'vitoria', 'finalmente', 'consegui'],
    'confident smile, proud expression',
  ],
  [['surpreso', 'inacredit', 'caramba', 'meu deus', 'nossa', 'uau'], 'surprised wide eyes, raised eyebrows'],
  [['pensand', 'refletind', 'analisand', 'perceb', 'entend'], 'thoughtful look, hand on chin'],
  [['trabalh', 'produz', 'constru', 'fazend', 'criand', 'montand'], 'focused determined expression'],
]

/** The face that goes with what is said. */
export const expressaoPorTexto = (texto: string): string =>
  EXPRESSOES.find(([radicais]) => contemRadical(texto, radicais))?.[1] ?? 'neutral attentive expression'

export const LUZES = {
  comeco: 'neutral morning light',
  meio: 'dramatic side lighting',
  fim: 'warm golden light',
}

const HORA =
  /\b(?:dawn|sunrise|first light|morning|noon|midday|afternoon|golden hour|sunset|dusk|evening|(?:mid)?night|moonli(?:t|ght)|street ?lamps?|closing time)\b/i

/** The light goes from morning to golden hour as the story advances. What is shown may have its own time of day. */
export function luzPorPosicao(indice: number, total: number, mostrado: string): string {
  const parte = total > 1 ? indice / (total - 1) : 1
  if (parte >= 0.2 && parte < 0.85) return LUZES.meio
  if (HORA.test(mostrado)) return ''
  return parte < 0.2 ? LUZES.comeco : LUZES.fim
}
