import { DetalhesTecnicos } from '@/components/ui/DetalhesTecnicos'
import { Falha } from '@/components/ui/Falha'
import { explicarFalha } from '@/comum/erro-amigavel'
import type { ItemFila, StatusItemFila } from '@/comum/fila'
import { abrirItemFila, removerItemFila, retomarItemFila } from '@/pagina/acoes/fila'
import { alternarDetalheFila, useFila } from '@/pagina/estado/fila'
import { DetalheDoItem } from './DetalheDoItem'

function Situacao({ status, etapaAtual }: ItemFila) {
  const situacoes: Partial<Record<StatusItemFila, [texto: string, tom: string]>> = {
    concluido: ['✅ Concluído', 'ok'],
    erro: ['❌ Erro', 'erro'],
    rodando: [`⏳ Rodando (${etapaAtual ?? '...'})`, 'aviso'],
  }
  const [texto, tom] = situacoes[status] ?? ['🕓 Pendente']
  return (
    <span className="selo" data-tom={tom}>
      {texto}
    </span>
  )
}

/** An entry of the queue, how far it is, and what can be done about it. */
export function CartaoItemFila({ item }: { item: ItemFila }) {
  const aberto = useFila((fila) => fila.aberto === item.id)
  const { id, tema, duracaoMinutos, genero, tom, modo, canal, status, erro, slug } = item
  const motivo = status === 'erro' && erro ? explicarFalha(erro).mensagem : erro
  return (
    <li className="cartao grid grid-cols-1 gap-3 py-4">
      <div className="flex items-start gap-3">
        <div className="min-w-0 flex-1">
          <h3 className="wrap-anywhere font-medium">{tema}</h3>
          <p className="wrap-anywhere text-fraco text-sm">
            {duracaoMinutos}min · {genero} · {tom} · {modo} · canal: {canal}
          </p>
        </div>
        <Situacao {...item} />
      </div>
      <Falha className="wrap-anywhere text-sm">{motivo}</Falha>
      <div className="flex flex-wrap gap-2 empty:hidden">
        {status === 'erro' && (
          <button type="button" className="botao botao-pequeno" onClick={() => retomarItemFila(id)}>
            ↻ Tentar de novo
          </button>
        )}
        {slug && (
          <button type="button" className="botao botao-pequeno" onClick={() => abrirItemFila(slug)}>
            👤 Abrir no Bravelo
          </button>
        )}
        {status === 'concluido' && slug && (
          <button
            type="button"
            className="botao botao-pequeno"
            title="Notas do roteiro e como ficaram as imagens"
            aria-expanded={aberto}
            onClick={() => alternarDetalheFila(id)}
          >
            {aberto ? '▲ Fechar detalhes' : '📋 Ver roteiro/QC'}
          </button>
        )}
        {status !== 'rodando' && (
          <button type="button" className="botao botao-quieto botao-pequeno" onClick={() => removerItemFila(id)}>
            🗑 Remover
          </button>
        )}
        {erro && motivo !== erro && <DetalhesTecnicos texto={erro} />}
      </div>
      {aberto && <DetalheDoItem item={item} />}
    </li>
  )
}
