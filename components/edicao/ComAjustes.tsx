import type { ReactNode } from 'react'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import { useResumoEdicao } from '@/pagina/api/edicao'

/** Whatever shows or changes the open project's settings stands in here: it waits until they are known. */
export function ComAjustes({ children }: { children: ReactNode }) {
  const { resumo, falhou, reler } = useResumoEdicao()
  if (resumo) return children
  if (falhou) {
    return (
      <div className="pb-3">
        <NotaComBotao tom="erro" role="alert" rotulo="Tentar novamente" onClick={reler}>
          Não foi possível carregar os ajustes deste projeto.
        </NotaComBotao>
      </div>
    )
  }
  return (
    <p className="flex items-center gap-3 py-3 text-suave" role="status">
      <span className="giro" /> Carregando os ajustes…
    </p>
  )
}
