import { useTela } from '@/pagina/estado/tela'
import { Dialogo } from './Dialogo'

/** Draws the question that some action waits for. */
export function Pergunta() {
  const pergunta = useTela((tela) => tela.pergunta)
  if (!pergunta) return null
  const { titulo, mensagem, confirmar, cancelar = 'Cancelar', perigo, responder } = pergunta
  return (
    <Dialogo titulo={titulo}>
      <div className="text-pretty text-suave">{mensagem}</div>
      <div className="flex flex-wrap justify-end gap-2">
        <button type="button" className="botao min-h-11" onClick={() => responder(false)}>
          {cancelar}
        </button>
        <button
          type="button"
          className={`botao min-h-11 ${perigo ? 'botao-perigo' : 'botao-principal'}`}
          onClick={() => responder(true)}
        >
          {confirmar}
        </button>
      </div>
    </Dialogo>
  )
}
