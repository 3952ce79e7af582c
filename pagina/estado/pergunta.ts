import { create } from 'zustand'

/**
 * A kind of question to the user: the function that asks it and gives the answer, and the hook by which a dialog draws
 * the open one, or null. A new question takes the place of an open one, which then gets `semResposta`.
 */
export function criarPergunta<Assunto extends object, Resposta>(semResposta: Resposta) {
  type Aberta = Assunto & { responder: (resposta: Resposta) => void }
  const loja = create<Aberta | null>(() => null)

  const perguntar = (assunto: Assunto): Promise<Resposta> => {
    loja.getState()?.responder(semResposta)
    return new Promise((resolver) => {
      const responder = (resposta: Resposta) => {
        loja.setState(null, true)
        resolver(resposta)
      }
      loja.setState({ ...assunto, responder }, true)
    })
  }
  return [perguntar, loja] as const
}
