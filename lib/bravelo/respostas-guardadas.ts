import { dirname } from 'node:path'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { exigirPastaDoPedido } from '@/lib/base/pastas-do-pedido'

/** What the calls of a step that is still under way have answered. */
export interface EmAndamento {
  /** What the step works on: for anything else its answers are no good. */
  feitoDe?: string
  respostas: Record<string, unknown>
}

export const lerEmAndamento = (arquivo: string): Promise<EmAndamento> =>
  lerJsonSeguro<EmAndamento>(arquivo, { respostas: {} })

/** Makes a call, unless an earlier run of the same step has its answer already. */
export type Chamar = <T>(nome: string, pedir: () => Promise<T>) => Promise<T>

/** Keeps each answer in `arquivo` as it comes. Once the episode is deleted, nothing more is asked. */
export function chamarUmaVez(arquivo: string, { feitoDe, respostas }: EmAndamento): Chamar {
  return async (nome, pedir) => {
    if (!(nome in respostas)) {
      exigirPastaDoPedido(dirname(arquivo))
      respostas[nome] = await pedir()
      await escreverJsonAtomico(arquivo, { feitoDe, respostas } satisfies EmAndamento)
    }
    return respostas[nome] as Awaited<ReturnType<typeof pedir>>
  }
}
