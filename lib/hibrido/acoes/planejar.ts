import type { RespostaHibrida } from '@/comum/contratos/hibrido'
import { ehPresetHibrido, type PlanoHibrido } from '@/comum/hibrido'
import { carregarLedger, obterResumoCota, resumirConsumoPorOrigem } from '@/lib/agnes/cota'
import { loteAtivo, loteDoEpisodio } from '../lote'
import { planejarOrcamentoEconomicoHibrido, salvarPlanoEconomicoHibrido } from '../plano-economico'
import { compararPreset, guardarPlanoHibrido } from '../plano-preset'
import { planoAplicado } from '../planos'
import { exigirConfirmacao, type PedidoHibrido, recusa } from './pedido'

/** Plans which scenes are worth their seconds, without asking Agnes anything. */
export async function planejarOrcamento({ slug, episodio, campos }: PedidoHibrido): Promise<RespostaHibrida> {
  const { resumo } = await obterResumoCota()
  const { indicesOverrideManual: forcadas } = campos
  const indicesOverrideManual = Array.isArray(forcadas)
    ? forcadas.filter((indice): indice is number => episodio.cenas[indice] !== undefined)
    : []
  const plano = planejarOrcamentoEconomicoHibrido(episodio, resumo, { indicesOverrideManual })
  await salvarPlanoEconomicoHibrido(slug, plano)
  const { registros } = await carregarLedger()
  return {
    ok: true,
    plano,
    cota: resumo,
    porOrigem: resumirConsumoPorOrigem(registros),
    operacaoIncertaNaoReconciliada: registros.some(({ estado }) => estado === 'incerto'),
  }
}

/** Has exactly the scenes of a preset filmed, as far as the day reaches. */
async function aplicarPlanoHibrido(pedido: PedidoHibrido, escolhido: PlanoHibrido, disponiveis: number) {
  const { slug, episodio } = pedido
  if (loteAtivo(await loteDoEpisodio(slug, episodio))) {
    throw recusa(409, 'Não é possível alterar o plano durante um lote ativo.')
  }
  const { indicesAgnes } = escolhido
  const opcoes = { indicesCandidatos: indicesAgnes, indicesOverrideManual: indicesAgnes, soCandidatas: true }
  const planoEconomico = planejarOrcamentoEconomicoHibrido(episodio, { disponiveis }, opcoes)
  const plano = await guardarPlanoHibrido(slug, escolhido)
  await salvarPlanoEconomicoHibrido(slug, planoEconomico)
  return { plano, planoEconomico }
}

/** Compares a preset with the plan that holds, or lets it take its place. */
export async function escolherPreset(pedido: PedidoHibrido): Promise<RespostaHibrida> {
  const { slug, episodio, campos } = pedido
  const { action, preset } = campos
  if (!ehPresetHibrido(preset)) throw recusa(400, 'Preset inválido.')
  const { config, resumo } = await obterResumoCota()
  const plano = compararPreset(episodio, preset, config.limiteDiarioSeg, resumo.disponiveis)
  if (action === 'preview-preset') return { ok: true, plano, atual: await planoAplicado(slug, episodio) }
  exigirConfirmacao(campos)
  return { ok: true, ...(await aplicarPlanoHibrido(pedido, plano, resumo.disponiveis)) }
}
