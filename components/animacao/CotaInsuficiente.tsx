import type { CotaDoLote } from '@/comum/contratos/hibrido'
import { cancelarLoteHibrido, converterPendentesHibrido } from '@/pagina/acoes/lote-hibrido'
import { mostrarSucesso } from '@/pagina/estado/tela'

interface Props {
  slug: string
  cota: CotaDoLote
  /** A batch that has begun can't be taken back whole. */
  iniciado: boolean
  aoAdiar: () => void
}

/** The day can't pay what is still to be filmed: the user decides what becomes of it. */
export function CotaInsuficiente({ slug, cota: { disponiveis, necessarios }, iniciado, aoAdiar }: Props) {
  const adiar = () => {
    aoAdiar()
    mostrarSucesso('Pendentes preservadas para o próximo reset.')
  }
  const escolhas: [string, () => void][] = [
    ['Converter pendentes não submetidas para FFmpeg', () => converterPendentesHibrido(slug, 'todas')],
    ['Reduzir Agnes até o saldo', () => converterPendentesHibrido(slug, 'ate_saldo')],
    ['Manter pendentes e aguardar reset', adiar],
  ]
  if (!iniciado) escolhas.push(['Cancelar e não alterar nada', () => cancelarLoteHibrido(slug)])
  return (
    <section className="nota grid grid-cols-1 gap-3" data-tom="aviso">
      <h3 className="font-semibold">Não há cota suficiente para concluir todas as animações Agnes.</h3>
      <p className="text-sm">
        Disponíveis: {disponiveis.toFixed(1)} s · necessários: {necessarios.toFixed(1)} s. Operações submetidas ou
        incertas não serão convertidas.
      </p>
      <div className="flex flex-wrap gap-2">
        {escolhas.map(([rotulo, escolher]) => (
          <button key={rotulo} type="button" className="botao botao-pequeno" onClick={escolher}>
            {rotulo}
          </button>
        ))}
      </div>
    </section>
  )
}
