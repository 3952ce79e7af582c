import { dirname } from 'node:path'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { exigirEspaco } from '@/lib/base/pastas'

/** What the calls of a step that is still under way have answered. */
interface EmAndamento {
  /** What the step works on: for anything else its answers are no good. */
  feitoDe?: string
  respostas: Record<string, unknown>
}

export const lerEmAndamento = (arquivo: string): Promise<EmAndamento> =>
  lerJsonSeguro<EmAndamento>(arquivo, { respostas: {} })

/**
 * Makes a call, unless an earlier run of the same step has its answer already. One of no use (`serve` tells) is not kept:
 * the next run asks again.
 */
export type Chamar = <T>(nome: string, pedir: () => Promise<T>, serve?: (resposta: T) => boolean) => Promise<T>

const ESPACO_DAS_RESPOSTAS = 1_000_000

/** Keeps each answer in `arquivo` as it comes. What can't be stored, on a full disk or for a deleted episode, is not paid for. */
export function chamarUmaVez(arquivo: string, { feitoDe, respostas }: EmAndamento): Chamar {
  return async (nome, pedir, serve = () => true) => {
    if (nome in respostas) return respostas[nome] as Awaited<ReturnType<typeof pedir>>
    await exigirEspaco(dirname(arquivo), ESPACO_DAS_RESPOSTAS)
    const resposta = await pedir()
    if (serve(resposta)) {
      respostas[nome] = resposta
      await escreverJsonAtomico(arquivo, { feitoDe, respostas } satisfies EmAndamento)
    }
    return resposta
  }
}
