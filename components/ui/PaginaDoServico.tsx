import type { ReactNode } from 'react'
import type { TipoPaginaProvedor } from '@/comum/objeto-lumora'
import { resolverUrlProvedor, type ServiceId } from '@/comum/service-catalog'
import { lumora } from '@/pagina/desktop'
import { type Acao, falhou } from './Desfecho'

interface Props {
  servico: ServiceId
  tipo: TipoPaginaProvedor
  className: string
  /** Tells of a page that did not open. */
  agir: Acao['agir']
  children: ReactNode
}

/**
 * Opens an official page of a service: a window that can't reach back, or on the desktop the system's browser, which is
 * told the page's kind and never an address. Nothing is drawn for a page that the service doesn't have.
 */
export function PaginaDoServico({ servico, tipo, className, agir, children }: Props) {
  const endereco = resolverUrlProvedor(servico, tipo)
  const desktop = lumora()
  if (!endereco) return null
  if (!desktop) {
    return (
      <a className={className} href={endereco} target="_blank" rel="noopener noreferrer">
        {children}
      </a>
    )
  }
  const falha = 'Não foi possível abrir o link.'
  const fazer = async () => ((await desktop.provedores.abrirPagina(servico, tipo)).ok ? undefined : falhou(falha))
  return (
    <button type="button" className={className} onClick={() => agir({ fazer, falha })}>
      {children}
    </button>
  )
}
