/*
 * Leads an episode from its prepared material to a finished edit and its record. The stored flag
 * picks one of two functions with the same signature, and their results share enough fields for
 * the rest to be common. The record is written only after the edit has succeeded.
 */
import type { PedidoAnimacaoBRV, ResultadoAnimacaoBRV } from '@/comum/bravelo-animacao'
import { registrarDuracaoEtapa } from '@/lib/storage/telemetria'
import { carregarProfessionalEditingFlag } from '../escolha-da-edicao'
import { escreverMeta } from '../meta'
import { animarLegado } from './animar-legado'
import { animarProfissional } from './animar-profissional'
import { prepararAnimacao } from './preparar-animacao'

export type Relatar = (percentual: number, mensagem: string) => void

/** Makes the film of an episode whose pictures are there, by the edit that was chosen for it. */
export async function executarAnimacaoBRV(
  slug: string,
  pasta: string,
  pedido: PedidoAnimacaoBRV,
  relatar: Relatar,
): Promise<ResultadoAnimacaoBRV> {
  const inicio = Date.now()
  const material = await prepararAnimacao(slug, pasta)
  const { roteiro, audio, cenas, motorAnimacao } = material
  const { professionalEditingEnabled } = await carregarProfessionalEditingFlag(slug)
  const animar = professionalEditingEnabled ? animarProfissional : animarLegado
  const feito = await animar(material, pedido, relatar)

  // `||` and not `??`: a channel of mere spaces trims to an empty string, which must become
  // 'manual' too.
  const canal = pedido.canal?.trim() || 'manual'
  await escreverMeta(pasta, { slug, roteiro, audio, cenas, canal, motorEdicao: feito.motorEdicao, motorAnimacao })
  await registrarDuracaoEtapa(pasta, 'animar', Date.now() - inicio)
  const { papel_identificado } = roteiro
  return { ok: true, slug, papel_identificado, audioDurationMs: audio.durationMs, motorAnimacao, ...feito }
}
