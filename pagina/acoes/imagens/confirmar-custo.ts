import { contar, formatarUsd } from '@/comum/formatos'
import type { EstimativaImagens } from '@/comum/imagens/modelos'
import type { MotorImagem } from '@/comum/imagens/motores'
import type { OrcamentoImagens } from '@/pagina/estado/motor-imagens'
import { criarPergunta } from '@/pagina/estado/pergunta'

/** What the user reads before pictures are paid for. */
export interface ResumoDeCusto {
  linhas: [rotulo: string, valor: string][]
  nota: string
  /** What the button says that agrees. */
  confirmar: string
}

/** Shows what pictures cost and gives the answer. */
export const [confirmarCusto, useCusto] = criarPergunta<ResumoDeCusto, boolean>(false)

/** Pictures of a model that was chosen from the catalogue. */
export function resumoDoModelo({ model, resolution, quantity, totalUsd }: EstimativaImagens): ResumoDeCusto {
  const total = formatarUsd(totalUsd)
  return {
    linhas: [
      ['Modelo', model.name],
      ['Resolução', resolution.id],
      ['Imagens', String(quantity)],
      ['Custo estimado', total],
    ],
    nota: 'Valor estimado. Regenerações manuais posteriores não estão incluídas.',
    confirmar: `Confirmar geração — ${total}`,
  }
}

const emDolares = (valor: number) => `$${valor.toFixed(3)} USD`

/** The pictures that a run over the engine plan still has to make. */
export function resumoDoPlano(motor: MotorImagem | undefined, { total, usd }: OrcamentoImagens): ResumoDeCusto {
  const custo: ResumoDeCusto['linhas'] =
    usd === null
      ? []
      : [
          ['Custo por imagem', emDolares(usd / total)],
          ['Custo estimado', `~${emDolares(usd)}`],
        ]
  return {
    linhas: [
      ['Motor', motor ? `${motor.icone} ${motor.rotulo}` : 'Automático'],
      ['Imagens a gerar', contar(total, 'imagem', 'imagens')],
      ...custo,
    ],
    nota:
      usd === null
        ? 'O custo depende do modelo escolhido no catálogo OpenRouter. Se o preço estiver indisponível, nenhuma estimativa é inventada.'
        : 'Valor estimado. Regenerações manuais posteriores não estão incluídas.',
    confirmar: 'Confirmar e gerar',
  }
}

/** Pictures that use up more than Leonardo gives for free. */
export const resumoDoLeonardo = (imagens: number, tokensFree: number, precisa: number): ResumoDeCusto => ({
  linhas: [
    ['Imagens a gerar', contar(imagens, 'imagem', 'imagens')],
    ['Tokens grátis', String(tokensFree)],
    ['Custo estimado', `~${precisa} tokens`],
  ],
  nota: '⚠️ Os tokens grátis não são suficientes. Serão usados tokens pagos.',
  confirmar: 'Confirmar e gerar',
})
