import { parametrosAgnesVideoPorDuracao } from '@/comum/clipes-agnes'
import type { CanarioCorrigido, RespostaHibrida, SegundoCanario } from '@/comum/contratos/hibrido'
import { type ItemLoteHibrido, itemNaoEnviado, type LoteHibrido } from '@/comum/lote-hibrido'
import { comoTexto } from '@/comum/registro'
import { modeloAgnesConhecido } from '@/lib/agnes/modelos'
import { carregarJobsAnimacao } from '@/lib/animacao/agnes-jobs'
import { podePublicar } from '@/lib/animacao/submissao'
import { executarItem } from '../executar-item'
import { alterarLote } from '../lote'
import { agnesTerminou, loteEmDiagnostico, resumirLote, SEM_BLOQUEIO } from '../regras-lote'
import { garantirWorkerHibrido } from '../worker'
import { type PedidoNoLote, recusa } from './pedido'

// One clip is tried before the others follow: after a refusal, and on batches that somebody examines by hand.

/** What a scene is reckoned to take, in whole seconds. */
const segundosEstimados = (segundos: number) => Math.min(10, Math.max(3, Math.round(segundos)))

const podeTestar = (item: ItemLoteHibrido) => itemNaoEnviado(item) && item.status === 'pending'

/** Tries one scene behind the answer; how it went stands in the batch. */
function testar(slug: string, itemId: string): void {
  executarItem(slug, itemId, { pode: podeTestar, mudanca: SEM_BLOQUEIO }).catch((erro) =>
    console.error(`O teste da ${itemId} de ${slug} parou:`, erro),
  )
}

export async function iniciarCanario({ slug, lote, campos }: PedidoNoLote): Promise<RespostaHibrida> {
  const itemId = comoTexto(campos.itemId)
  if (campos.confirmar !== true || !itemId) throw recusa(409, 'Confirmação explícita e itemId são obrigatórios.')
  const item = lote.itens.find((um) => um.itemId === itemId)
  if (!item || !podeTestar(item)) throw recusa(409, 'Item não elegível para canário.')
  if (!(await podePublicar())) {
    throw recusa(409, 'Configure AGNES_TEMP_UPLOAD_ENDPOINT e reinicie o servidor antes do canário.')
  }
  testar(slug, itemId)
  return { ok: true, aceito: true, itemId, duracaoSolicitadaAgnesSeg: segundosEstimados(item.duracaoPlanejadaSeg) }
}

const COOLDOWN_MS = 600_000
const CENA_INCERTA = 'cena-233'

export async function proporSegundoCanario(slug: string, lote: LoteHibrido): Promise<SegundoCanario | null> {
  if (loteEmDiagnostico(lote)) return null
  const distancia = ({ duracaoPlanejadaSeg }: ItemLoteHibrido) => Math.abs(duracaoPlanejadaSeg - 3)
  const [item] = lote.itens
    .filter((um) => podeTestar(um) && um.itemId !== CENA_INCERTA)
    .sort((a, b) => distancia(a) - distancia(b) || a.numeroCena - b.numeroCena)
  if (!item) return null
  const { jobs } = await carregarJobsAnimacao(slug)
  const anterior = Date.parse((jobs.cena233_a ?? jobs.scene_233)?.updatedAt ?? '') || Date.now()
  return {
    itemId: item.itemId,
    numeroCena: item.numeroCena,
    duracaoSeg: item.duracaoPlanejadaSeg,
    consumoEstimadoSeg: segundosEstimados(item.duracaoPlanejadaSeg),
    idempotencyKey: item.idempotencyKey,
    cena233PermaneceIncerta: lote.itens.some(({ itemId, status }) => itemId === CENA_INCERTA && status === 'uncertain'),
    tentativasMaximas: 1,
    repeticaoAutomatica: false,
    cooldownAte: new Date(anterior + COOLDOWN_MS).toISOString(),
  }
}

export async function iniciarSegundoCanario({ slug, lote, campos }: PedidoNoLote): Promise<RespostaHibrida> {
  const proposta = await proporSegundoCanario(slug, lote)
  if (campos.confirmar !== true || !proposta || proposta.itemId !== campos.itemId) {
    throw recusa(409, 'Confirmação explícita do segundo canário preparado é obrigatória.')
  }
  if (Date.parse(proposta.cooldownAte) > Date.now()) {
    throw recusa(429, 'Aguarde o cooldown recomendado após o HTTP 503.')
  }
  testar(slug, proposta.itemId)
  return { ok: true, aceito: true, ...proposta }
}

const CENA_CORRIGIDA = 'cena-205'

export function proporCanarioCorrigido(lote: LoteHibrido): CanarioCorrigido | null {
  const { canarioCorrigido: preparado } = lote
  if (preparado?.estado !== 'ready' || preparado.itemId !== CENA_CORRIGIDA || !loteEmDiagnostico(lote)) return null
  const item = lote.itens.find(({ itemId }) => itemId === CENA_CORRIGIDA)
  if (!item || !podeTestar(item)) return null
  const { duracaoSolicitadaSeg, numFrames, frameRate } = parametrosAgnesVideoPorDuracao(
    item.duracaoPlanejadaSeg,
    modeloAgnesConhecido('video'),
  )
  return {
    itemId: item.itemId,
    numeroCena: item.numeroCena,
    duracaoTimelineSeg: item.duracaoPlanejadaSeg,
    duracaoSolicitadaAgnesSeg: duracaoSolicitadaSeg,
    ...(numFrames && { numFrames, frameRate }),
    consumoEstimadoSeg: duracaoSolicitadaSeg,
    idempotencyKey: preparado.idempotencyKey,
    tentativaUnica: true,
    cenasNaoReenviadas: [CENA_INCERTA, 'cena-53'],
    liberaLoteAutomaticamente: false,
  }
}

/** Unset, a phrase opens nothing. */
const fraseConfere = (variavel: string, frase: unknown): boolean =>
  process.env.LUMORA_DEV_ADMIN_CANARY_UNLOCK === '1' &&
  Boolean(process.env[variavel]) &&
  process.env[variavel] === frase

const marcarCanario = (slug: string, campos: Partial<NonNullable<LoteHibrido['canarioCorrigido']>>) =>
  alterarLote(slug, (lote, agora) => ({
    ...lote,
    atualizadoEm: agora,
    ...(lote.canarioCorrigido && { canarioCorrigido: { ...lote.canarioCorrigido, ...campos } }),
  }))

export async function iniciarCanarioCorrigido({ slug, lote, campos }: PedidoNoLote): Promise<RespostaHibrida> {
  if (!fraseConfere('LUMORA_FRASE_CANARIO_CORRIGIDO', campos.confirmacaoAdmin)) {
    throw recusa(403, 'Confirmação administrativa explícita do canário corrigido é obrigatória.')
  }
  const proposta = proporCanarioCorrigido(lote)
  if (!proposta || proposta.itemId !== campos.itemId) {
    throw recusa(409, 'Canário corrigido indisponível, divergente ou já utilizado.')
  }
  await marcarCanario(slug, { estado: 'authorized', autorizadoEm: new Date().toISOString() })
  await marcarCanario(slug, { estado: 'used', usadoEm: new Date().toISOString() })
  testar(slug, proposta.itemId)
  return { ok: true, aceito: true, ...proposta }
}

/** Finishes on this machine a batch that is under diagnosis. */
export async function iniciarFallbackLocal({ slug, lote, campos }: PedidoNoLote): Promise<RespostaHibrida> {
  if (!fraseConfere('LUMORA_FRASE_FALLBACK_LOCAL', campos.confirmacaoAdmin)) {
    throw recusa(403, 'Confirmação administrativa explícita do fallback local é obrigatória.')
  }
  if (!agnesTerminou(lote)) {
    throw recusa(409, 'Fallback local bloqueado: ainda existe item executável planejado para Agnes.')
  }
  const aceito = { ok: true, aceito: true, modo: 'ffmpeg_local' } as const
  if (campos.aguardarConclusao !== true) {
    garantirWorkerHibrido(slug).catch((erro) => console.error(`A animação local de ${slug} parou:`, erro))
    return { ...aceito, workerAtivo: true }
  }
  const terminado = await garantirWorkerHibrido(slug)
  return { ...aceito, workerAtivo: false, progresso: terminado && resumirLote(terminado) }
}
