import { usePergunta } from '@/pagina/estado/tela'
import { Dialogo } from './Dialogo'

/** Draws the question that some action waits for. */
export function Pergunta() {
  const pergunta = usePergunta()
  if (!pergunta) return null
  const { titulo, mensagem, confirmar, perigo, responder } = pergunta
  return (
    <Dialogo
      titulo={titulo}
      fechar={null}
      aoFechar={() => responder(false)}
      acoes={
        <>
          <button type="button" className="botao min-h-11" onClick={() => responder(false)}>
            Cancelar
          </button>
          <button
            type="button"
            className={`botao min-h-11 ${perigo ? 'botao-perigo' : 'botao-principal'}`}
            onClick={() => responder(true)}
          >
            {confirmar}
          </button>
        </>
      }
    >
      <p className="whitespace-pre-line text-pretty text-suave">{mensagem}</p>
    </Dialogo>
  )
}
