import { useQuery } from '@tanstack/react-query'
import { Carregando } from '@/components/ui/Carregando'
import type { DetalheItemFila, ItemFila } from '@/comum/fila'
import { consultaDetalheFila } from '@/pagina/api/fila'

const sinal = (sim: boolean) => (sim ? '✅' : '❌')

function Roteiro({ qc }: { qc: NonNullable<DetalheItemFila['qcRoteiro']> }) {
  return (
    <div className="grid grid-cols-1 gap-1">
      <h4 className="font-medium">QC do roteiro (tom: {qc.tom || '—'})</h4>
      <p className="flex flex-wrap gap-x-4">
        <span>Hook: {qc.notaHook}/10</span>
        <span>Humor: {qc.notaHumor}/10</span>
        <span>Carisma: {qc.notaCarisma}/10</span>
      </p>
      <p className="text-suave">
        Loops: {sinal(qc.temLoopsAbertosEFechados)} · Callback: {sinal(qc.temCallback)} · Fatos usados: {qc.fatosUsados}
      </p>
    </div>
  )
}

function Saude({ saude }: { saude: NonNullable<DetalheItemFila['saudeEpisodio']> }) {
  const { totalCenas, taxaAprovacaoPrimeiraTentativa, regeneraram, simplificadas, unverified } = saude
  return (
    <div className="grid grid-cols-1 gap-1">
      <h4 className="font-medium">Saúde do episódio (imagens)</h4>
      <p className="text-suave">
        {totalCenas} cenas · {(100 * taxaAprovacaoPrimeiraTentativa).toFixed(0)}% aprovadas de primeira · {regeneraram}{' '}
        regeneraram · {simplificadas} simplificadas ·{' '}
        <b className={`font-semibold ${unverified > 0 ? 'text-aviso' : ''}`}>{unverified} não verificadas</b>
      </p>
    </div>
  )
}

/** How good script and pictures of a finished entry are. */
export function DetalheDoItem({ item }: { item: ItemFila }) {
  const { data: detalhe } = useQuery(consultaDetalheFila(item))
  if (!detalhe) return <Carregando>Carregando...</Carregando>
  const { qcRoteiro, saudeEpisodio } = detalhe
  return (
    <div className="grid grid-cols-1 gap-3 border-linha border-t pt-3 text-sm">
      {qcRoteiro ? (
        <Roteiro qc={qcRoteiro} />
      ) : (
        <p className="text-suave">Sem QC de roteiro (tom "Neutro" ou episódio antigo).</p>
      )}
      {saudeEpisodio && <Saude saude={saudeEpisodio} />}
    </div>
  )
}
