import path from 'node:path'
import { z } from 'zod'
import type { ComOrigem, MetaEpisodioBRV, SaudeEpisodio } from '@/comum/bravelo'
import type { RespostaDe } from '@/comum/contratos/rotas'
import type { DetalheItemFila, EstatisticasFila } from '@/comum/fila'
import { lerJsonSeguro } from '@/lib/base/json'
import { ultimoComponente } from '@/lib/base/pastas'
import { lerPedido, textoExigido } from '@/lib/base/pedido'
import type { RevisaoGuardada } from '@/lib/bravelo/episodio-guardado'
import { agregarCustoPorCanalEMes, ORCAMENTO_PADRAO_USD } from '@/lib/storage/custo'
import { pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { calcularEstatisticasAgregadas } from '@/lib/storage/telemetria'
import { duvidasContadas } from './duvidas'
import { adicionarNaFila, listarFila, removerDaFila, retomarItem } from './store'
import { garantirProcessadorRodando } from './worker'

const SEM_DURACAO = 'Informe a duração em minutos (mínimo 1).'

const PEDIDO = z.object({
  tema: textoExigido('Informe o tema/título do episódio.').transform((tema) => tema.trim()),
  duracaoMinutos: z.number({ error: SEM_DURACAO }).min(1, { error: SEM_DURACAO }),
  genero: z.string().min(1).catch('random'),
  tom: z.string().min(1).catch('equilibrado'),
  modo: z.string().min(1).catch('economico'),
  canal: z.string().trim().min(1).catch('fila'),
  autoApprove: z.boolean().catch(true),
})

export async function responderFila(): Promise<RespostaDe<'GET /api/fila'>> {
  garantirProcessadorRodando()
  return { itens: await listarFila(), limiteUsd: ORCAMENTO_PADRAO_USD }
}

export async function responderAdicao(corpo: unknown): Promise<RespostaDe<'POST /api/fila'>> {
  const pedido = lerPedido(PEDIDO, corpo)
  const item = await adicionarNaFila({ ...pedido, duvidasVistas: await duvidasContadas(pedido.tema) })
  garantirProcessadorRodando()
  return { ok: true, item }
}

export async function responderRetomada(id: string): Promise<{ ok: true }> {
  const item = (await listarFila()).find((um) => um.id === id)
  if (item) await retomarItem(id, await duvidasContadas(item.tema))
  garantirProcessadorRodando()
  return { ok: true }
}

export async function responderRemocao(id: string): Promise<{ ok: true }> {
  await removerDaFila(id)
  return { ok: true }
}

/** What a finished episode's reviews say; null for each that was never written. */
export async function lerDetalhe(slug: string): Promise<DetalheItemFila> {
  if (/^[.\s]*$/.test(ultimoComponente(slug))) return { qcRoteiro: null, saudeEpisodio: null, meta: null }
  const pasta = pastaDoEpisodio(slug)
  const ler = <T>(nome: string) => lerJsonSeguro<T | null>(path.join(pasta, nome), null)
  const [roteiro, revisao, saudeEpisodio, meta] = await Promise.all([
    ler<ComOrigem>('script.json'),
    ler<RevisaoGuardada>('qc_roteiro.json'),
    ler<SaudeEpisodio>('saude_episodio.json'),
    ler<MetaEpisodioBRV>('meta.json'),
  ])
  const qcRoteiro = revisao?.feitoDe === roteiro?.feitoDe ? revisao : null // an earlier script's may lie there still
  return { qcRoteiro, saudeEpisodio, meta }
}

export async function lerEstatisticas(): Promise<EstatisticasFila> {
  const [telemetria, custoPorCanalEMes] = await Promise.all([
    calcularEstatisticasAgregadas(),
    agregarCustoPorCanalEMes(),
  ])
  return { telemetria, custoPorCanalEMes }
}
