import type { EstadoProducaoHibrida, RespostaHibrida } from '@/comum/contratos/hibrido'
import { itemAFazer } from '@/comum/lote-hibrido'
import type { Registro } from '@/comum/registro'
import { slugify } from '@/comum/slug'
import { obterResumoCota } from '@/lib/agnes/cota'
import { modeloAgnesConhecido } from '@/lib/agnes/modelos'
import { projetoPedido } from '@/lib/storage/pasta-projeto'
import { carregarProjeto } from '@/lib/storage/projetos'
import {
  iniciarCanario,
  iniciarCanarioCorrigido,
  iniciarFallbackLocal,
  iniciarSegundoCanario,
  proporCanarioCorrigido,
  proporSegundoCanario,
} from './acoes/canarios'
import { converterPendentes, cotaDoLote } from './acoes/converter'
import { criar } from './acoes/criar'
import { aceitarFallback, reconciliar } from './acoes/decidir'
import { comLote, exigirConfirmacao, type PedidoNoLote, recusa } from './acoes/pedido'
import { escolherPreset, planejarOrcamento } from './acoes/planejar'
import { processarProximo } from './acoes/proximo-item'
import { retomar } from './acoes/retomar'
import { esperasDoLote } from './esperas'
import { cancelarLoteNaoIniciado, definirPausaLote, loteAtivo, loteDoEpisodio } from './lote'
import { planoAplicado, planoDoOrcamento } from './planos'
import { loteEmDiagnostico, resumirLote } from './regras-lote'
import { workerAtivo } from './worker'

const EM_DIAGNOSTICO = 'Dois testes Agnes não foram aprovados. Diagnóstico necessário antes de nova tentativa.'
const PARADAS_NO_DIAGNOSTICO = ['canary-start', 'second-canary-start', 'start', 'resume', 'process-next']

/** Everything that is known of a project's hybrid animation. */
export async function verProducaoHibrida(slugPedido: string): Promise<EstadoProducaoHibrida> {
  const slug = projetoPedido(slugPedido, slugify)
  const episodio = (await carregarProjeto(slug))?.episodio
  const lote = episodio ? await loteDoEpisodio(slug, episodio) : null
  const emDiagnostico = lote !== null && loteEmDiagnostico(lote)
  return {
    ok: true,
    lote,
    plano: episodio ? await planoAplicado(slug, episodio) : null,
    planoEconomico: episodio ? await planoDoOrcamento(slug, episodio) : null,
    progresso: lote && resumirLote(lote),
    workerAtivo: Boolean(episodio) && workerAtivo(slug),
    esperas: lote && workerAtivo(slug) ? await esperasDoLote(slug, lote) : [],
    modeloDeFilme: modeloAgnesConhecido('video'),
    cota: await obterResumoCota(),
    cotaDoLote: loteAtivo(lote) ? await cotaDoLote(lote) : null,
    segundoCanario: lote && (await proporSegundoCanario(slug, lote)),
    canarioCorrigido: lote && proporCanarioCorrigido(lote),
    diagnosticoCanarios: emDiagnostico
      ? { estado: 'diagnostic_required', mensagem: EM_DIAGNOSTICO }
      : lote?.diagnosticoCanarios,
  }
}

async function agirNoItem(pedido: PedidoNoLote): Promise<RespostaHibrida> {
  const { lote, campos } = pedido
  const { action, itemId } = campos
  const item = lote.itens.find((um) => (itemId ? um.itemId === itemId : itemAFazer(um)))
  if (!item) return comLote(lote)
  if (action === 'reconcile') return reconciliar(pedido, item)
  if (action === 'fallback') return aceitarFallback(pedido, item)
  if (action === 'process-next') return processarProximo(pedido)
  throw recusa(400, 'Ação inválida.')
}

/** One action on a project's hybrid animation. The order of the checks decides what a request is told. */
export async function agirNaProducaoHibrida(slugPedido: string, campos: Registro): Promise<RespostaHibrida> {
  const slug = projetoPedido(slugPedido, slugify)
  const { action } = campos
  const episodio = (await carregarProjeto(slug))?.episodio
  if (!episodio) throw recusa(404, 'Projeto não encontrado.')
  const semLote = { slug, episodio, campos }
  if (action === 'orcamento-economico') return planejarOrcamento(semLote)
  if (action === 'preview-preset' || action === 'apply-preset') return escolherPreset(semLote)
  if (action === 'create') return criar(semLote)

  const lote = await loteDoEpisodio(slug, episodio)
  if (!lote) throw recusa(404, 'Lote não encontrado.')
  const pedido = { ...semLote, lote }
  if (action === 'corrected-canary-start') return iniciarCanarioCorrigido(pedido)
  if (action === 'local-fallback-start') return iniciarFallbackLocal(pedido)
  if (loteEmDiagnostico(lote) && PARADAS_NO_DIAGNOSTICO.includes(`${action}`)) {
    throw recusa(423, EM_DIAGNOSTICO, undefined, { diagnostic_required: true })
  }
  switch (action) {
    case 'pause':
      return comLote(await definirPausaLote(slug, true), { workerAtivo: workerAtivo(slug) })
    case 'canary-start':
      return iniciarCanario(pedido)
    case 'second-canary-start':
      return iniciarSegundoCanario(pedido)
    case 'start':
    case 'resume':
      return retomar(pedido)
    case 'refresh':
      return comLote(lote, { workerAtivo: workerAtivo(slug) })
    case 'cancel-unstarted':
      exigirConfirmacao(campos)
      return comLote(await cancelarLoteNaoIniciado(slug))
    case 'convert-pending':
      return converterPendentes(pedido)
    default:
      return agirNoItem(pedido)
  }
}
