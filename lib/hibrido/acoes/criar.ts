import { escolherCenasParaHibrido } from '@/comum/animacao'
import { MODELO_EM_QUADROS } from '@/comum/clipes-agnes'
import type { RespostaHibrida } from '@/comum/contratos/hibrido'
import { impressaoDosPlanos, type PlanoEconomicoHibrido } from '@/comum/hibrido'
import { comoTexto } from '@/comum/registro'
import { consumoEstimado, obterResumoCota } from '@/lib/agnes/cota'
import { modeloAgnes } from '@/lib/agnes/modelos'
import { custosDasCenas } from '../custo'
import { criarOuReutilizarLote } from '../lote'
import { comPlanosParados, planoAplicado, planoDoOrcamento } from '../planos'
import { agendarWorkerHibrido, exigirSemOutraAnimacao } from '../worker'
import { comLote, type PedidoHibrido, recusa } from './pedido'

const FOLGA_SEG = 0.5

/** Refuses a plan that was reckoned with other seconds, or for other clips, than there are now. */
function exigirAtual({ saldoUsadoNoCalculo, modelo = MODELO_EM_QUADROS }: PlanoEconomicoHibrido, hoje: Hoje): void {
  const dados = { planoDesatualizado: true, saldoUsadoNoCalculo, saldoAtual: hoje.disponiveis }
  if (saldoUsadoNoCalculo > hoje.disponiveis + FOLGA_SEG) {
    const mensagem = 'O saldo diário mudou desde o último cálculo do orçamento. Recalcule antes de confirmar.'
    throw recusa(409, mensagem, undefined, dados)
  }
  if (modelo !== hoje.modelo) {
    const mensagem = 'A Agnes faz agora clipes de outras durações. Recalcule o orçamento antes de confirmar.'
    throw recusa(409, mensagem, undefined, dados)
  }
}

interface Hoje {
  disponiveis: number
  modelo: string
}

/**
 * Begins the batch that the user has agreed to. One that the day can't pay is kept, but nothing runs until they have
 * decided what becomes of it.
 */
async function criarPeloPlano({ slug, episodio, campos }: PedidoHibrido, modelo: string): Promise<RespostaHibrida> {
  const idempotencyKey = comoTexto(campos.idempotencyKey).trim()
  const planoEconomico = await planoDoOrcamento(slug, episodio)
  const aplicado = await planoAplicado(slug, episodio)
  if (campos.visto !== undefined && campos.visto !== impressaoDosPlanos({ plano: aplicado, planoEconomico })) {
    const mensagem = 'O plano mudou em outra janela. Confira o plano atual e confirme de novo.'
    throw recusa(409, mensagem, undefined, { planoDesatualizado: true })
  }
  const { disponiveis } = (await obterResumoCota()).resumo
  if (planoEconomico) exigirAtual(planoEconomico, { disponiveis, modelo })
  const indicesAgnes = new Set(aplicado?.indicesAgnes ?? escolherCenasParaHibrido(episodio.cenas.length))
  const escolha = planoEconomico ? { planoEconomico } : { indicesAgnes, preset: aplicado?.preset }
  const { lote, reutilizado } = await criarOuReutilizarLote(slug, episodio, { idempotencyKey, ...escolha })

  const custos = custosDasCenas(episodio, modelo).filter((_, indice) => indicesAgnes.has(indice))
  const necessarios = planoEconomico?.segundosGerados ?? consumoEstimado(custos)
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

export async function criar(pedido: PedidoHibrido): Promise<RespostaHibrida> {
  if (!comoTexto(pedido.campos.idempotencyKey).trim()) throw recusa(400, 'Identificador idempotente ausente.')
  exigirSemOutraAnimacao(pedido.slug)
  const modelo = await modeloAgnes('video')
  return comPlanosParados(pedido.slug, () => criarPeloPlano(pedido, modelo))
}
