import { ErroApp } from '@/lib/base/erro-app'
import { registroGlobal } from '@/lib/base/processo-global'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'

interface Narracao {
  identidade: string
  resposta: Promise<unknown>
}

/**
 * Runs the only narration of a project. Whoever asks for the same one meanwhile gets its answer, and any other is
 * refused. `narrar` may answer before its work ends.
 */
export function narrarSozinho<T>(
  slug: string,
  identidade: unknown[],
  narrar: (responder: (resposta: T) => void) => Promise<void>,
): Promise<T> {
  const emAndamento = registroGlobal('__lumoraNarracoesEmAndamento', () => new Map<string, Narracao>())
  const pasta = pastaProjeto(slug)
  const chave = JSON.stringify(identidade)
  const atual = emAndamento.get(pasta)
  if (atual?.identidade === chave) return atual.resposta as Promise<T>
  if (atual) {
    throw new ErroApp(
      409,
      'Já existe uma narração em andamento neste projeto. Aguarde ou cancele antes de iniciar outra.',
    )
  }
  const resposta = new Promise<T>((responder, recusar) => {
    narrar(responder)
      .catch(recusar)
      .finally(() => emAndamento.delete(pasta))
  })
  emAndamento.set(pasta, { identidade: chave, resposta })
  return resposta
}
