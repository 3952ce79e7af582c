import type { ReactNode } from 'react'
import { mostrarLugar } from '@/components/documentario/lugares'
import { useDecisaoDuracaoPendente } from '@/pagina/acoes/decisao-duracao'
import { manterAntigas } from '@/pagina/acoes/imagens/manter-imagens'
import { useProximoPasso } from '@/pagina/estado/passos'
import { useProjeto } from '@/pagina/estado/projeto'
import { useTarefa } from '@/pagina/estado/tarefas'
import { recusar } from '@/pagina/estado/tela'

interface Props {
  principal: boolean
  disabled?: boolean
  /** Why it is disabled. */
  dica?: string
  animar: () => Promise<unknown>
  children: ReactNode
}

/** Makes the scenes move, by whatever engine, once nothing else is to be decided before. */
export function BotaoAnimar({ principal, disabled, dica, animar, children }: Props) {
  const editando = useProjeto((projeto) => projeto.etapaSolicitada === 4)
  const proximo = useProximoPasso()
  const naVez = proximo === 'clipes' || (proximo === 'filme' && !editando)
  const animando = useTarefa('animacao')
  const decisaoPendente = useDecisaoDuracaoPendente()
  const clicar = async () => {
    // Until then there is no editing to go on to.
    if (decisaoPendente) {
      mostrarLugar('decisaoDuracao', 'center')
      recusar('Decida primeiro se a duração da narração fica como está.')
    } else if (await manterAntigas()) await animar()
  }
  return (
    <button
      type="button"
      className={`botao ${principal && naVez ? 'botao-principal' : 'min-h-11'}`}
      disabled={!!animando || disabled}
      title={dica}
      onClick={clicar}
    >
      {animando ? `⏳ ${animando.mensagem || 'Preparando animações...'}` : children}
    </button>
  )
}
