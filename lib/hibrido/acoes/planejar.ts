import type { RespostaHibrida } from '@/comum/contratos/hibrido'
import { ehPresetHibrido } from '@/comum/hibrido'
import { carregarLedger, obterResumoCota, resumirConsumoPorOrigem } from '@/lib/agnes/cota'
import { modeloAgnes } from '@/lib/agnes/modelos'
import { origemDoPlano } from '../consistencia'
import { loteAtivo, loteDoEpisodio } from '../lote'
import { planejarOrcamentoEconomicoHibrido, salvarPlanoEconomicoHibrido } from '../plano-economico'
import { aplicarPlanoHibrido, compararPreset } from '../plano-preset'
import { comPlanosParados, planoAplicado } from '../planos'
import { exigirConfirmacao, type PedidoHibrido, recusa } from './pedido'

/** Plans which scenes are worth their seconds, without asking Agnes anything. */
export async function planejarOrcamento({ slug, episodio, campos }: PedidoHibrido): Promise<RespostaHibrida> {
  const { resumo } = await obterResumoCota()
  const { indicesOverrideManual: forcadas } = campos
  const indicesOverrideManual = Array.isArray(forcadas)
    ? forcadas.filter((indice): indice is number => episodio.cenas[indice] !== undefined)
    : []
  const modelo = await modeloAgnes('video')
  const plano = {
    ...planejarOrcamentoEconomicoHibrido(episodio, resumo, { modelo, cortesFixos: true, indicesOverrideManual }),
    feitoDe: origemDoPlano(slug, episodio),
  }
  await comPlanosParados(slug, () => salvarPlanoEconomicoHibrido(slug, plano))
  const { registros } = await carregarLedger()
  return {
    ok: true,
    plano,
    cota: resumo,
    porOrigem: resumirConsumoPorOrigem(registros),
    operacaoIncertaNaoReconciliada: registros.some(({ estado }) => estado === 'incerto'),
  }
}

/** Compares a preset with the plan that holds, or has exactly its scenes filmed, as far as the day reaches. */
export async function escolherPreset({ slug, episodio, campos }: PedidoHibrido): Promise<RespostaHibrida> {
  const { action, preset } = campos
  if (!ehPresetHibrido(preset)) throw recusa(400, 'Preset inválido.')
  const { config, resumo } = await obterResumoCota()
  const modelo = await modeloAgnes('video')
  const feitoDe = origemDoPlano(slug, episodio)
  const plano = {
    ...compararPreset(episodio, preset, config.limiteDiarioSeg, resumo.disponiveis, modelo),
    feitoDe,
  }
  const economico = planejarOrcamentoEconomicoHibrido(episodio, resumo, {
    modelo,
    cortesFixos: true,
    indicesCandidatos: plano.indicesAgnes,
    indicesOverrideManual: plano.indicesAgnes,
    soCandidatas: true,
  })
  const planoEconomico = { ...economico, feitoDe }
  if (action === 'preview-preset')
    return { ok: true, plano, planoEconomico, atual: await planoAplicado(slug, episodio) }
  exigirConfirmacao(campos)
  return comPlanosParados(slug, async () => {
    if (loteAtivo(await loteDoEpisodio(slug, episodio))) {
      throw recusa(409, 'Não é possível alterar o plano durante um lote ativo.')
    }
    await salvarPlanoEconomicoHibrido(slug, planoEconomico)
    return { ok: true, plano: await aplicarPlanoHibrido(slug, plano), planoEconomico }
  })
}
