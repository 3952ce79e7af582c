import { PALAVRAS_POR_MINUTO_NARRADOR } from '@/comum/constantes'
import type { PedidoDeFormato } from '@/comum/contratos/formatos'
import type { EstiloPrompt } from '@/comum/episodio'
import type { Continuacao } from '../expansao-prompt'
import { distribuirDuracaoCenas, divisaoSugerida } from '../medidas'
import { PAINEIS_CINEMA, PAINEIS_QUADRINHOS } from './paineis'
import { titulo } from './titulo'
import { montarPaineisWhiteboard } from './whiteboard'

/** How a character is described once, so that every picture shows the same one. */
export const TOKEN =
  '[name] (this protagonist must stay visually identical in every scene): [age], [skin tone], [face shape], [hair], [eye colour], [marks], [outfit], [build]'

function escolherPaineis(tipo: string, estiloPrompt: EstiloPrompt): string {
  if (tipo === 'whiteboard') return montarPaineisWhiteboard()
  return estiloPrompt === 'sticks' ? PAINEIS_QUADRINHOS : PAINEIS_CINEMA
}

/** The three pictures of a scene in an answer. */
export const PAINEIS = {
  imagem_a: 'prompt em inglês do painel 1',
  imagem_b: 'prompt em inglês do painel 2',
  imagem_c: 'prompt em inglês do painel 3',
}

const ANIMACAO_NO_QUADRO = 'como o desenho se forma no quadro'

/** How scenes are drawn that are added to a script with three panels. */
export const continuarEmPaineis = (
  { tipoConteudo = 'documentario', estiloPrompt = 'padrao' }: PedidoDeFormato,
  contexto = '',
): Continuacao => ({
  contexto,
  imagens: escolherPaineis(tipoConteudo, estiloPrompt),
  chaves: { ...PAINEIS, ...(tipoConteudo === 'whiteboard' && { prompt_animacao: ANIMACAO_NO_QUADRO }) },
})

/** How many scenes there are, and how long: the second and the third of a format's technical rules. */
export const regrasDoTempo = (duracaoSeg: number, numCenas: number | null | undefined, faixa: string): string =>
  `2. O vídeo tem ${numCenas ? `EXATAMENTE ${numCenas}` : faixa} cenas e ${duracaoSeg} segundos no total. Divisão sugerida: [${divisaoSugerida(duracaoSeg, numCenas)}]. ${
    numCenas
      ? 'Onde a distribuição das palavras pede outra duração para uma cena, ela vale mais.'
      : 'Este número de cenas vale mais do que o da meta, e a última cena é a última que você escrever.'
  }
3. Cada cena tem "duracao_segundos"; a soma deve dar exatamente ${duracaoSeg}.`

/** How scenes are timed, spoken and drawn, and the JSON that is answered. `extra` adds keys after its scenes. */
export function montarRegrasTecnicas(
  duracaoSeg: number,
  numCenas?: number | null,
  faixa = 'entre 4 e 8',
  extra = '',
  estiloPrompt: EstiloPrompt = 'padrao',
  tipo: 'documentario' | 'whiteboard' = 'documentario',
): string {
  const animacao = tipo === 'whiteboard' ? `,\n      "prompt_animacao": "${ANIMACAO_NO_QUADRO}"` : ''

  return `${titulo('Regras técnicas inegociáveis')}
1. Um personagem principal. Em "descricaoVisual", em inglês, escreva o token de identidade: "${TOKEN}".
${regrasDoTempo(duracaoSeg, numCenas, faixa)}
4. "narracao": português falado, calibrado para a duração da cena, a cerca de ${PALAVRAS_POR_MINUTO_NARRADOR} palavras por minuto. Cada narração traz pelo menos um fato visual concreto: o nome de uma criatura, fenômeno ou estrutura com seu traço mais marcante, um número preciso, uma cor ou um comportamento específico. Esses detalhes guiam as imagens. Exemplo no mar profundo: em vez de "criaturas estranhas vivem lá embaixo", escreva "a 2.000 metros, o peixe-diabo-negro acende uma isca azul diante de dentes transparentes".
5. A última cena é obrigatoriamente uma despedida com chamada final, como faz um criador de vídeos profissional: pede sempre o like e a inscrição juntos, pede um comentário sobre o tema e se despede com calor e naturalidade.

${escolherPaineis(tipo, estiloPrompt)}

Responda SOMENTE com JSON válido, neste formato:
{
  "titulo": "título do vídeo",
  "personagem": { "nome": "nome", "descricaoVisual": "token de identidade em inglês" },
  "duracao_total": ${duracaoSeg},
  "cenas": [
    {
      "numero": 1,
      "duracao_segundos": ${distribuirDuracaoCenas(duracaoSeg, numCenas || 6)[0]},
      "narracao": "texto falado",
      "imagem_a": "${PAINEIS.imagem_a}",
      "imagem_b": "${PAINEIS.imagem_b}",
      "imagem_c": "${PAINEIS.imagem_c}"${animacao}
    }
  ]${extra}
}`
}
