import { availableParallelism } from 'node:os'
import type { MotorDaCena } from '@/comum/animacao'
import { type ItemLoteHibrido, itemAFazer, type LoteHibrido, SEM_OPERACAO } from '@/comum/lote-hibrido'
import { esperar } from '@/lib/base/com-limite'
import { registroGlobal } from '@/lib/base/processo-global'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { carregarProjeto } from '@/lib/storage/projetos'
import { exigirLivre, tarefaDoProjeto } from '@/lib/storage/tarefas'
import { executarItem, reconciliarItemLote, repararInterrompidos } from './executar-item'
import { loteDoEpisodio } from './lote'
import { agnesTerminou, loteEmDiagnostico } from './regras-lote'

/** Between two looks at the batch; short, so that what the user decides meanwhile goes on soon. */
const PAUSA_MS = { minima: 1_000, maxima: 5_000 }

/** Agnes takes minutes for a film: the next ones are ordered meanwhile, but never many that a pause could not stop. */
const AO_MESMO_TEMPO: Record<MotorDaCena, number> = { agnes: 4, ffmpeg: availableParallelism() }

const ler = async (slug: string): Promise<LoteHibrido | null> => {
  const episodio = (await carregarProjeto(slug))?.episodio
  return episodio ? loteDoEpisodio(slug, episodio) : null
}

const parado = (lote: LoteHibrido) =>
  ['completed', 'paused', 'failed'].includes(lote.status) || (loteEmDiagnostico(lote) && !agnesTerminou(lote))

const bloqueado = ({ itens }: LoteHibrido) => itens.some(({ bloqueioAgnes }) => bloqueioAgnes)

/** When Agnes takes the next order. */
const proximaVez = ({ itens }: LoteHibrido): number =>
  Math.max(0, ...itens.filter(itemAFazer).map(({ espera }) => Date.parse(espera?.ate ?? '') || 0))

/** Whether a scene may be begun: a pause and a refusal by Agnes count from the moment they are written. */
const pode = (item: ItemLoteHibrido, lote: LoteHibrido): boolean =>
  !parado(lote) && (item.providerPlanejado === 'ffmpeg' || (!bloqueado(lote) && proximaVez(lote) <= Date.now()))

/** When a scene in doubt is to be looked up next; those without a number can't be. */
const proximaVista = ({ reconciliacao }: ItemLoteHibrido): number =>
  Date.parse(reconciliacao?.proximaVerificacaoEm ?? '') || 0

const podeSerVista = ({ status, operationId, reconciliacao }: ItemLoteHibrido): boolean =>
  status === 'uncertain' && (operationId !== SEM_OPERACAO || !reconciliacao)

/** How long nothing happens by itself; null when only the user can go on. */
function pausaAte(lote: LoteHibrido): number | null {
  const horas = lote.itens.filter(podeSerVista).map(proximaVista)
  if (!bloqueado(lote) && lote.itens.some(itemAFazer)) horas.push(proximaVez(lote))
  if (!horas.length) return null
  return Math.min(PAUSA_MS.maxima, Math.max(PAUSA_MS.minima, Math.min(...horas) - Date.now()))
}

/** Under this name an order is on its way: the next one waits for its answer, which may be a refusal. */
const PEDIDO = 'pedido'

/** What may begin now beside that which runs already. */
function naVez(lote: LoteHibrido, correndo: ReadonlyMap<string, unknown>): ItemLoteHibrido[] {
  const doMotor = (motor: MotorDaCena, quantas: number) => {
    const itens = lote.itens.filter(({ providerPlanejado }) => providerPlanejado === motor)
    const livres = AO_MESMO_TEMPO[motor] - itens.filter(({ itemId }) => correndo.has(itemId)).length
    const prontas = itens.filter((item) => itemAFazer(item) && !correndo.has(item.itemId) && pode(item, lote))
    return prontas.slice(0, Math.max(0, Math.min(quantas, livres)))
  }
  const vistas = lote.itens.filter(
    (item) => podeSerVista(item) && proximaVista(item) <= Date.now() && !correndo.has(item.itemId),
  )
  return [...vistas, ...doMotor('agnes', correndo.has(PEDIDO) ? 0 : 1), ...doMotor('ffmpeg', Number.POSITIVE_INFINITY)]
}

/** Begins whatever can begin, and looks again as soon as something has ended or its time has come. */
async function executarWorkerHibrido(slug: string): Promise<LoteHibrido | null> {
  const correndo = new Map<string, Promise<void>>()
  const falhas: unknown[] = []
  const correr = (nome: string, trabalho: Promise<unknown>) => {
    const anotar = (erro: unknown) => void falhas.push(erro)
    correndo.set(
      nome,
      trabalho.catch(anotar).then(() => void correndo.delete(nome)),
    )
  }
  const animar = async (itemId: string, aoPedir?: () => void) => {
    const { resultado } = await executarItem(slug, itemId, { pode, aoPedir })
    if (!resultado) await esperar(PAUSA_MS.minima) // somebody else is at it
  }
  const comecar = (item: ItemLoteHibrido) => {
    const { itemId, status, providerPlanejado } = item
    if (status === 'uncertain') correr(itemId, reconciliarItemLote(slug, item) ?? esperar(PAUSA_MS.minima))
    else if (providerPlanejado === 'ffmpeg') correr(itemId, animar(itemId))
    else correr(PEDIDO, new Promise<void>((aceito) => correr(itemId, animar(itemId, aceito).finally(aceito))))
  }

  const inicial = await ler(slug)
  if (inicial && !parado(inicial)) await repararInterrompidos(slug)
  for (;;) {
    const lote = await ler(slug)
    const vivo = lote && !parado(lote) && !falhas.length ? lote : null
    for (const item of vivo ? naVez(vivo, correndo) : []) comecar(item)
    const pausa = vivo && pausaAte(vivo)
    if (!correndo.size && pausa === null) {
      if (falhas.length) throw falhas[0]
      return lote
    }
    await Promise.race([...correndo.values(), esperar(pausa ?? PAUSA_MS.maxima)])
  }
}

const workers = () => registroGlobal('__lumoraWorkersHibridos', () => new Map<string, Promise<LoteHibrido | null>>())

export const workerAtivo = (slug: string): boolean => workers().has(pastaProjeto(slug))

/** Refuses a batch where the project's scenes are moved in another way just now. */
export function exigirSemOutraAnimacao(slug: string): void {
  if (!workerAtivo(slug)) exigirLivre(slug, 'animacao')
}

/** The worker that drives a project's batch: the one that runs, or a new one. */
export function garantirWorkerHibrido(slug: string): Promise<LoteHibrido | null> {
  const chave = pastaProjeto(slug)
  const atual = workers().get(chave)
  if (atual) return atual
  const trabalho = tarefaDoProjeto<LoteHibrido | null>(
    slug,
    { tipo: 'animacao', jobId: 'producao-hibrida' },
    undefined,
    async ({ responder }) => responder(await executarWorkerHibrido(slug)),
  )
  const novo = trabalho.finally(async () => {
    await esperar(0) // until then the project still counts as busy
    workers().delete(chave)
  })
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
