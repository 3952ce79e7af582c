import { availableParallelism } from 'node:os'
import type { MotorDaCena } from '@/comum/animacao'
import { type ItemLoteHibrido, itemAFazer, type LoteHibrido, SEM_OPERACAO } from '@/comum/lote-hibrido'
import { esperar } from '@/lib/base/com-limite'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { registroGlobal } from '@/lib/base/processo-global'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { carregarProjeto } from '@/lib/storage/projetos'
import { executarItem, reconciliarItemLote, repararInterrompidos } from './executar-item'
import { loteDoEpisodio } from './lote'
import { agnesTerminou, loteEmDiagnostico } from './regras-lote'

/** Between two looks at what is in doubt; short, so that what the user decides meanwhile goes on soon. */
const PAUSA_MS = { minima: 1_000, maxima: 5_000 }

const ler = async (slug: string): Promise<LoteHibrido | null> => {
  const episodio = (await carregarProjeto(slug))?.episodio
  return episodio ? loteDoEpisodio(slug, episodio) : null
}

const bloqueado = ({ itens }: LoteHibrido) => itens.some(({ bloqueioAgnes }) => bloqueioAgnes)

const parado = (lote: LoteHibrido) =>
  ['completed', 'paused', 'failed'].includes(lote.status) || (loteEmDiagnostico(lote) && !agnesTerminou(lote))

/** Whether a scene may be begun by this engine: a pause and a refusal by Agnes count from the moment they are written. */
const vezDe = (motor: MotorDaCena) => (item: ItemLoteHibrido, lote: LoteHibrido) =>
  item.providerPlanejado === motor &&
  lote.status !== 'paused' &&
  lote.status !== 'failed' &&
  (motor === 'ffmpeg' || !bloqueado(lote))

/** Agnes films one scene after the other and takes her time; meanwhile this machine moves the others. */
async function processarItensLote(slug: string, { itens }: LoteHibrido): Promise<void> {
  const fila = (motor: MotorDaCena) => itens.filter((item) => itemAFazer(item) && item.providerPlanejado === motor)
  const executar = (motor: MotorDaCena, aoMesmoTempo: number) =>
    mapearComLimite(fila(motor), aoMesmoTempo, async ({ itemId }) => {
      // Nobody has agreed to film other scenes, which may have come meanwhile.
      if (await ler(slug)) await executarItem(slug, itemId, vezDe(motor))
    })
  const filas = [executar('agnes', 1), executar('ffmpeg', availableParallelism())]
  await Promise.allSettled(filas)
  await Promise.all(filas)
}

/** When a scene in doubt is to be looked up next. */
const proximaVista = ({ reconciliacao }: ItemLoteHibrido): number =>
  Date.parse(reconciliacao?.proximaVerificacaoEm ?? '') || 0

const deveSerVista = (item: ItemLoteHibrido): boolean => item.status === 'uncertain' && proximaVista(item) <= Date.now()

/** How long to wait before the next look; null when only the user can go on. */
function pausaAte(lote: LoteHibrido): number | null {
  const parados = bloqueado(lote)
  if (lote.itens.some((item) => itemAFazer(item) && (item.providerPlanejado === 'ffmpeg' || !parados))) return 0
  // Also while others wait for the user: a clip that was paid is fetched as soon as it is ready.
  const proximas = lote.itens
    .filter(({ status, operationId }) => status === 'uncertain' && operationId !== SEM_OPERACAO)
    .map(proximaVista)
  if (!proximas.length) return null
  return Math.min(PAUSA_MS.maxima, Math.max(PAUSA_MS.minima, Math.min(...proximas) - Date.now()))
}

async function executarWorkerHibrido(slug: string): Promise<LoteHibrido | null> {
  let lote = await ler(slug)
  if (lote && !parado(lote)) lote = (await repararInterrompidos(slug)).lote
  while (lote && !parado(lote)) {
    await processarItensLote(slug, lote)
    lote = await ler(slug)
    for (const item of lote?.itens.filter(deveSerVista) ?? []) await reconciliarItemLote(slug, item)
    lote = await ler(slug)
    const pausa = lote && !parado(lote) ? pausaAte(lote) : null
    if (pausa === null) break
    if (pausa) {
      await esperar(pausa)
      lote = await ler(slug)
    }
  }
  return lote
}

const workers = () => registroGlobal('__lumoraWorkersHibridos', () => new Map<string, Promise<LoteHibrido | null>>())

export const workerAtivo = (slug: string): boolean => workers().has(pastaProjeto(slug))

/** The worker that drives a project's batch: the one that runs, or a new one. */
export function garantirWorkerHibrido(slug: string): Promise<LoteHibrido | null> {
  const chave = pastaProjeto(slug)
  const atual = workers().get(chave)
  if (atual) return atual
  const novo = executarWorkerHibrido(slug).finally(() => workers().delete(chave))
  workers().set(chave, novo)
  return novo
}

/**
 * Begins it behind the answer. One that runs may just have found nothing more to do, so it gets a successor. What stops
 * a worker is told by the batch, which stays as it was last written.
 */
export function agendarWorkerHibrido(slug: string): void {
  if (process.env.LUMORA_TEST_MODE === '1') return
  const atual = workers().get(pastaProjeto(slug))
  const comecar = () => garantirWorkerHibrido(slug)
  const relatar = (erro: unknown) => console.error(`A animação híbrida de ${slug} parou:`, erro)
  ;(atual ? atual.then(comecar, comecar) : comecar()).catch(relatar)
}
