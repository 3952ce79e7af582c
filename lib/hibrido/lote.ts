import path from 'node:path'
import { escolherCenasParaHibrido } from '@/comum/animacao'
import type { Episodio } from '@/comum/episodio'
import type { PlanoEconomicoHibrido, PresetHibrido } from '@/comum/hibrido'
import { type ItemLoteHibrido, itemAFazer, itemNaoEnviado, type LoteHibrido, segundosDoDia } from '@/comum/lote-hibrido'
import { consumoEstimado } from '@/lib/agnes/cota'
import { ErroApp } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { excluirProjeto } from '@/lib/storage/projetos'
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

function ehDoEpisodio(slug: string, { feitoDe, itens }: LoteHibrido, episodio: Episodio): boolean {
  const segundos = consumoEstimado(itens.map((item) => item.duracaoPlanejadaSeg))
  return ehDestasCenas(slug, episodio, { feitoDe, total: itens.length, segundos })
}

/** What was never sent takes nothing of the day any more. That of a copied batch belongs to its original. */
async function liberarNaoEnviados(slug: string, lote: LoteHibrido, motivo: string): Promise<void> {
  if (lote.slug !== slug) return
  for (const item of lote.itens.filter(itemNaoEnviado)) await liberarReserva(lote, item, motivo)
}

/** Ends a batch in its middle, and gives back the seconds of what Agnes was not asked for. */
async function encerrarLote(slug: string, { batchId }: LoteHibrido, motivo: string, pasta?: string): Promise<void> {
  const encerrar = (atual: LoteHibrido): LoteHibrido =>
    atual.batchId === batchId ? { ...atual, status: 'failed', lock: { ...atual.lock, ativo: false } } : atual
  const encerrado = await alterarLote(slug, encerrar, pasta)
  if (encerrado.batchId === batchId) await liberarNaoEnviados(slug, encerrado, motivo)
}

/** The batch of these scenes. One that was begun for earlier ones ends here. */
export async function loteDoEpisodio(slug: string, episodio: Episodio, pasta?: string): Promise<LoteHibrido | null> {
  const lote = await carregarLoteHibrido(slug, pasta)
  if (!lote || ehDoEpisodio(slug, lote, episodio)) return lote
  if (lote.lock.ativo) await encerrarLote(slug, lote, 'As cenas do projeto mudaram', pasta)
  return null
}

/** Deletes a project together with what its batch had reserved of the day. */
export async function excluirProjetoComLote(slug: string): Promise<void> {
  const lote = await carregarLoteHibrido(slug)
  // A batch that can't be written any more must not keep its project.
  if (lote?.lock.ativo) await encerrarLote(slug, lote, 'O projeto foi excluído').catch(() => {})
  await excluirProjeto(slug)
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
  if (antes) await liberarNaoEnviados(slug, antes, CANCELADO)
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
                espera: undefined,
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
        segundosAgnes: consumoEstimado(filmados.map(segundosDoDia)),
      }
      return { ...atual, itens, plano, atualizadoEm: agora }
    },
    baseDir,
  )
  for (const item of convertidos) await liberarReserva(lote, item, motivo)
  return { lote, convertidos: convertidos.length }
}
