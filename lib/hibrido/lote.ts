import path from 'node:path'
import { escolherCenasParaHibrido } from '@/comum/animacao'
import type { Episodio } from '@/comum/episodio'
import type { PlanoEconomicoHibrido, PresetHibrido } from '@/comum/hibrido'
import { type ItemLoteHibrido, itemAFazer, itemNaoEnviado, type LoteHibrido } from '@/comum/lote-hibrido'
import { consumoEstimado } from '@/lib/agnes/cota'
import { ErroApp } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { ehDestasCenas } from './consistencia'
import { montarLote } from './criar-lote'
import { planoAplicado } from './planos'
import { comStatus, SEM_BLOQUEIO, semConsumo, statusEmCurso } from './regras-lote'
import { liberarReserva, reservar } from './reservas'

/** Episodes that have a folder of their own give it as `pasta`. */
const arquivoDe = (slug: string, pasta = pastaProjeto(slug)) => path.join(pasta, 'agnes', 'producao-hibrida.json')

export const carregarLoteHibrido = (slug: string, pasta?: string): Promise<LoteHibrido | null> =>
  lerJsonSeguro<LoteHibrido | null>(arquivoDe(slug, pasta), null)

const semLote = () => new ErroApp(404, 'Lote híbrido não encontrado.')

export async function exigirLote(slug: string): Promise<LoteHibrido> {
  const lote = await carregarLoteHibrido(slug)
  if (!lote) throw semLote()
  return lote
}

/**
 * The one way to change a batch. Worker and user change it at the same time, so nobody writes back what they have read
 * before: `fn` gets the batch as it stands.
 */
export const alterarLote = (
  slug: string,
  fn: (lote: LoteHibrido, agora: string) => LoteHibrido,
  pasta?: string,
): Promise<LoteHibrido> =>
  atualizarJson<LoteHibrido | null, LoteHibrido>(arquivoDe(slug, pasta), null, (lote) => {
    if (!lote) throw semLote()
    return fn(lote, new Date().toISOString())
  })

type MudancaDoItem = Partial<ItemLoteHibrido>

/** Changes one scene of a batch. A function may see how it stands first, and give null to leave it. */
export const atualizarItemLote = (
  slug: string,
  itemId: string,
  mudanca: MudancaDoItem | ((item: ItemLoteHibrido, lote: LoteHibrido) => MudancaDoItem | null),
  pasta?: string,
): Promise<LoteHibrido> =>
  alterarLote(
    slug,
    (lote, agora) => {
      const posicao = lote.itens.findIndex((item) => item.itemId === itemId)
      const item = lote.itens[posicao]
      if (!item) throw new ErroApp(404, 'Item do lote não encontrado.')
      const campos = typeof mudanca === 'function' ? mudanca(item, lote) : mudanca
      if (!campos) return lote
      return comStatus({ ...lote, itens: lote.itens.with(posicao, { ...item, ...campos, updatedAt: agora }) }, agora)
    },
    pasta,
  )

const ehDoEpisodio = (lote: LoteHibrido, episodio: Pick<Episodio, 'cenas'>): boolean =>
  ehDestasCenas(episodio, lote.itens.length, consumoEstimado(lote.itens.map((item) => item.duracaoPlanejadaSeg)))

/** What was never sent takes nothing of the day any more. */
async function liberarNaoEnviados(lote: LoteHibrido, motivo: string): Promise<void> {
  for (const item of lote.itens.filter(itemNaoEnviado)) await liberarReserva(lote, item, motivo)
}

/** The batch of these scenes. One that was begun for earlier ones ends here. */
export async function loteDoEpisodio(
  slug: string,
  episodio: Pick<Episodio, 'cenas'>,
  pasta?: string,
): Promise<LoteHibrido | null> {
  const lote = await carregarLoteHibrido(slug, pasta)
  if (!lote || ehDoEpisodio(lote, episodio)) return lote
  if (lote.lock.ativo) {
    const encerrar = (atual: LoteHibrido): LoteHibrido =>
      atual.batchId === lote.batchId ? { ...atual, status: 'failed', lock: { ...atual.lock, ativo: false } } : atual
    const encerrado = await alterarLote(slug, encerrar, pasta)
    if (encerrado.batchId === lote.batchId) await liberarNaoEnviados(encerrado, 'As cenas do projeto mudaram')
  }
  return null
}

export const loteAtivo = (lote: LoteHibrido | null): lote is LoteHibrido =>
  Boolean(lote?.lock.ativo) && lote?.status !== 'completed'

interface OpcoesDoLote {
  idempotencyKey: string
  planoEconomico?: PlanoEconomicoHibrido | null
  indicesAgnes?: ReadonlySet<number>
  preset?: PresetHibrido
  baseDir?: string
}

/** Begins a batch and reserves its seconds, or gives the one that is not finished yet. */
export async function criarOuReutilizarLote(
  slug: string,
  episodio: Episodio,
  { idempotencyKey, planoEconomico, preset, baseDir, ...opcoes }: OpcoesDoLote,
): Promise<{ lote: LoteHibrido; reutilizado: boolean }> {
  await loteDoEpisodio(slug, episodio, baseDir)
  const aplicado = await planoAplicado(slug, episodio, baseDir)
  const indicesAgnes =
    opcoes.indicesAgnes ?? new Set(aplicado?.indicesAgnes ?? escolherCenasParaHibrido(episodio.cenas.length))
  let reutilizado = false
  const lote = await atualizarJson<LoteHibrido | null, LoteHibrido>(arquivoDe(slug, baseDir), null, (atual) => {
    reutilizado = loteAtivo(atual)
    if (loteAtivo(atual)) return atual
    return montarLote(slug, episodio, idempotencyKey, planoEconomico ? { planoEconomico } : { indicesAgnes, preset })
  })
  if (!reutilizado) for (const item of lote.itens.filter(itemNaoEnviado)) await reservar(lote, item)
  return { lote, reutilizado }
}

/** A pause lets what is running come to its end. */
export const definirPausaLote = (slug: string, pausar: boolean, pasta?: string): Promise<LoteHibrido> =>
  alterarLote(
    slug,
    (lote, agora) =>
      lote.status === 'completed'
        ? lote
        : {
            ...lote,
            status: pausar ? 'paused' : statusEmCurso(lote),
            atualizadoEm: agora,
            lock: { ...lote.lock, heartbeatEm: agora },
          },
    pasta,
  )

const CANCELADO = 'Lote cancelado antes da submissão'

export async function cancelarLoteNaoIniciado(slug: string, pasta?: string): Promise<LoteHibrido> {
  let antes: LoteHibrido | undefined
  const cancelado = await alterarLote(
    slug,
    (lote, agora) => {
      if (!lote.itens.every((item) => itemAFazer(item))) {
        throw new ErroApp(409, 'O lote já iniciou e não pode ser cancelado por esta ação.')
      }
      antes = lote
      const cancelar = (item: ItemLoteHibrido): ItemLoteHibrido =>
        item.providerPlanejado === 'agnes'
          ? { ...item, ...SEM_BLOQUEIO, status: 'failed', erro: CANCELADO, consumo: semConsumo(), updatedAt: agora }
          : item
      const lock = { ativo: false, heartbeatEm: agora }
      return { ...lote, status: 'failed', atualizadoEm: agora, lock, itens: lote.itens.map(cancelar) }
    },
    pasta,
  )
  if (antes) await liberarNaoEnviados(antes, CANCELADO)
  return cancelado
}

interface Conversao {
  maximo?: number
  /** How many of those that could be converted stay, from the first on. */
  pular?: number
  /** Which of them stay. */
  manter?: ReadonlySet<string>
  baseDir?: string
}

/** Has scenes moved here that Agnes was not asked for yet. */
export async function converterPendentesParaFfmpeg(
  slug: string,
  motivo: string,
  { maximo = Number.POSITIVE_INFINITY, pular = 0, manter, baseDir }: Conversao = {},
): Promise<{ lote: LoteHibrido; convertidos: number }> {
  let convertidos: ItemLoteHibrido[] = []
  const lote = await alterarLote(
    slug,
    (atual, agora) => {
      convertidos = atual.itens
        .filter(itemNaoEnviado)
        .slice(pular)
        .filter(({ itemId }) => !manter?.has(itemId))
        .slice(0, maximo)
      const itens = atual.itens.map(
        (item): ItemLoteHibrido =>
          convertidos.includes(item)
            ? {
                ...item,
                ...SEM_BLOQUEIO,
                providerPlanejado: 'ffmpeg',
                status: 'pending',
                fallback: { motivo },
                consumo: semConsumo(),
                updatedAt: agora,
              }
            : item,
      )
      const filmados = itens.filter(({ providerPlanejado }) => providerPlanejado === 'agnes')
      const plano = {
        ...atual.plano,
        agnes: filmados.length,
        ffmpeg: itens.length - filmados.length,
        segundosAgnes: consumoEstimado(filmados.map((item) => item.duracaoPlanejadaSeg)),
      }
      return { ...atual, itens, plano, atualizadoEm: agora }
    },
    baseDir,
  )
  for (const item of convertidos) await liberarReserva(lote, item, motivo)
  return { lote, convertidos: convertidos.length }
}
