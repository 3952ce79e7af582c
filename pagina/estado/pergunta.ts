import { create } from 'zustand'
import { aoTrocarDeProjeto } from './projeto-aberto'

/**
 * A kind of question to the user: the function that asks it and gives the answer, and the hook by which a dialog draws
 * the open one, or null. A new question takes the place of an open one, which then gets `semResposta`. So does one that
 * still stands when another project is opened: its answer was not meant for that.
 */
export function criarPergunta<Assunto extends object, Resposta>(semResposta: Resposta) {
  type Aberta = Assunto & { responder: (resposta: Resposta) => void }
  const loja = create<Aberta | null>(() => null)
  const desistir = () => loja.getState()?.responder(semResposta)
  aoTrocarDeProjeto(desistir)

  const perguntar = (assunto: Assunto): Promise<Resposta> => {
    desistir()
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
