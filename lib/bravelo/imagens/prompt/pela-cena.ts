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

/** The light goes from morning to golden hour as the story advances. */
export function luzPorPosicao(indice: number, total: number): string {
  const parte = total > 1 ? indice / (total - 1) : 1
  if (parte < 0.2) return 'neutral morning light'
  return parte < 0.85 ? 'dramatic side lighting' : 'warm golden light'
}
