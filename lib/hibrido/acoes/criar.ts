import { escolherCenasParaHibrido } from '@/comum/animacao'
import type { RespostaHibrida } from '@/comum/contratos/hibrido'
import { duracaoDaCena } from '@/comum/hibrido'
import { comoTexto } from '@/comum/registro'
import { consumoEstimado, obterResumoCota } from '@/lib/agnes/cota'
import { criarOuReutilizarLote } from '../lote'
import { planoAplicado, planoDoOrcamento } from '../planos'
import { agendarWorkerHibrido } from '../worker'
import { comLote, type PedidoHibrido, recusa } from './pedido'

const FOLGA_SEG = 0.5

/**
 * Begins the batch that the user has agreed to. One that the day can't pay is kept, but nothing runs until they have
 * decided what becomes of it.
 */
export async function criar({ slug, episodio, campos }: PedidoHibrido): Promise<RespostaHibrida> {
  const idempotencyKey = comoTexto(campos.idempotencyKey).trim()
  if (!idempotencyKey) throw recusa(400, 'Identificador idempotente ausente.')
  const planoEconomico = await planoDoOrcamento(slug, episodio)
  const aplicado = await planoAplicado(slug, episodio)
  const { disponiveis } = (await obterResumoCota()).resumo
  if (planoEconomico && planoEconomico.saldoUsadoNoCalculo > disponiveis + FOLGA_SEG) {
    const mensagem = 'O saldo diário mudou desde o último cálculo do orçamento. Recalcule antes de confirmar.'
    const { saldoUsadoNoCalculo } = planoEconomico
    throw recusa(409, mensagem, undefined, { planoDesatualizado: true, saldoUsadoNoCalculo, saldoAtual: disponiveis })
  }
  const indicesAgnes = new Set(aplicado?.indicesAgnes ?? escolherCenasParaHibrido(episodio.cenas.length))
  const escolha = planoEconomico ? { planoEconomico } : { indicesAgnes, preset: aplicado?.preset }
  const { lote, reutilizado } = await criarOuReutilizarLote(slug, episodio, { idempotencyKey, ...escolha })

  const escolhidas = episodio.cenas.filter((_, indice) => indicesAgnes.has(indice))
  const necessarios = planoEconomico?.segundosGerados ?? consumoEstimado(escolhidas.map(duracaoDaCena))
  if (necessarios > disponiveis) {
    throw recusa(409, 'Não há cota suficiente para concluir todas as animações Agnes.', lote, {
      quotaInsuficiente: true,
      reutilizado,
      cota: { disponiveis, necessarios },
    })
  }
  if (!reutilizado) agendarWorkerHibrido(slug)
  return comLote(lote, { reutilizado, workerAtivo: !reutilizado, ...(planoEconomico && { planoEconomico }) })
}
