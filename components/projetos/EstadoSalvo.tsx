import { useSalvamento } from '@/pagina/acoes/salvar'
import { temEdicaoPorSalvar, useProjeto } from '@/pagina/estado/projeto'

/** Whether the disk holds what the page shows. */
export function EstadoSalvo() {
  const salvando = useSalvamento((salvamento) => salvamento.emAndamento > 0)
  const salvo = useProjeto((projeto) => projeto.slugSalvo !== '' && !temEdicaoPorSalvar(projeto))
  return (
    <span role="status">{salvando ? '⏳ Salvando...' : salvo ? '✓ Salvo automaticamente' : 'Ainda não salvo'}</span>
  )
}
