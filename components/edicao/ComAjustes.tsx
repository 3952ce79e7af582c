import type { ReactNode } from 'react'
import { Carregando } from '@/components/ui/Carregando'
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
  return <Carregando className="py-3">Carregando os ajustes…</Carregando>
}
