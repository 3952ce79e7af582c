import { useState } from 'react'
import { Dialogo } from '@/components/ui/Dialogo'
import { useRascunho } from '@/pagina/acoes/rascunho'
import { irParaArea } from '@/pagina/estado/tela'

/** Stands over any screen that is about to leave a draft behind. */
export function DialogoRascunhoNaoSalvo() {
  const rascunho = useRascunho()
  const [salvando, setSalvando] = useState(false)
  if (!rascunho) return null
  const { salvar, responder } = rascunho

  const continuar = () => {
    responder('ficar')
    irParaArea('documentario') // the home screen has no other way back to the draft
  }
  const salvarRascunho = async () => {
    setSalvando(true)
    const salvo = await salvar()
    setSalvando(false)
    responder(salvo ? 'salvo' : 'ficar')
  }
  return (
    <Dialogo titulo="Você ainda não salvou este projeto." largura="28rem" fechar={null} aoFechar={continuar}>
      <p className="text-pretty text-suave">
        Este rascunho ainda não virou um projeto salvo. Se você sair agora sem salvar, o que foi digitado aqui se perde.
      </p>
      <div className="grid gap-2">
        <button type="button" className="botao min-h-11" onClick={continuar}>
          Continuar editando
        </button>
        <button
          type="button"
          className="botao botao-principal"
          disabled={salvando}
          aria-busy={salvando}
          onClick={salvarRascunho}
        >
          {salvando ? 'Salvando...' : 'Salvar rascunho'}
        </button>
        <button type="button" className="botao botao-perigo min-h-11" onClick={() => responder('descartar')}>
          Descartar rascunho
        </button>
      </div>
    </Dialogo>
  )
}
