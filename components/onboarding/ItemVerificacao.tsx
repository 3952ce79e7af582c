import type { ReactNode } from 'react'
import { DetalhesTecnicos } from '@/components/ui/DetalhesTecnicos'
import type { ItemVerificacaoAmbiente } from '@/comum/ambiente'

const MARCAS = {
  ok: { icone: '✅', cor: 'text-ok' },
  aviso: { icone: '⚠️', cor: 'text-aviso' },
  falha: { icone: '❌', cor: 'text-erro' },
}

interface Props {
  item: ItemVerificacaoAmbiente
  /** What can be done about it. */
  botoes?: ReactNode
  children?: ReactNode
}

/** One thing that was verified, and what came of it. */
export function ItemVerificacao({ item, botoes, children }: Props) {
  const { icone, cor } = MARCAS[item.status]
  return (
    <li className="flex gap-3 py-3">
      <span>{icone}</span>
      <div className="grid min-w-0 flex-1 grid-cols-1 gap-2">
        <div>
          <h3 className={`font-medium ${cor}`}>{item.titulo}</h3>
          <p className="text-sm text-suave">{item.detalhe}</p>
        </div>
        <div className="flex flex-wrap items-center gap-2 empty:hidden">
          {botoes}
          {item.acoes?.includes('ver-detalhes-tecnicos') && item.detalheTecnico && (
            <DetalhesTecnicos texto={item.detalheTecnico} />
          )}
        </div>
        {children}
      </div>
    </li>
  )
}
