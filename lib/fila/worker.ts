import type { ItemFila } from '@/comum/fila'
import { slugEpisodioBRV } from '@/comum/slug'
import { esperar } from '@/lib/base/com-limite'
import { mensagemDe } from '@/lib/base/erro-app'
import { anotarExclusao, lembrarPastas } from '@/lib/base/pastas-do-pedido'
import { seLivre } from '@/lib/base/processo-global'
import { pastaBaseBRV } from '@/lib/storage/pasta-episodio'
import { produzirEpisodioFila } from './produzir-episodio'
import { atualizarItemFila, concluirItem, listarFila, recuperarInterrompidos } from './store'
import { adquirirTravaWorker, SEM_PULSO_MS, type Trava } from './trava'

const acharPendente = async () => (await listarFila()).find(({ status }) => status === 'pendente')

/** Also where it was cut off, or is another server's by now. */
const temTrabalho = async () => (await listarFila()).some(({ status }) => status === 'pendente' || status === 'rodando')

/** Makes the episode of an entry, and writes down what has become of it. */
async function processarItem(item: ItemFila, trava: Trava): Promise<void> {
  const { id, tema } = item
  const nome = `"${tema}" (${id})`
  console.log(`[fila] iniciando episódio ${nome}`)
  await atualizarItemFila(id, { status: 'rodando', etapaAtual: 'iniciando', erro: undefined })
  try {
    // The work outlives the request that has started it, and must know only this episode's folder.
    const { slug, pausadoPorOrcamento, falta } = await lembrarPastas(() => produzirEpisodioFila(item))
    if (!(await trava.conferir())) return
    const fim = pausadoPorOrcamento ? 'pausado_por_limite_de_custo' : 'concluido'
    await concluirItem(id, slug, fim, falta)
    console.log(`[fila] episódio ${nome} ${fim} — slug="${slug}"`)
  } catch (erro) {
    if (!(await trava.conferir())) return
    const motivo = mensagemDe(erro)
    console.error(`[fila] episódio ${nome} FALHOU: ${motivo} — seguindo pro próximo item da fila.`)
    await atualizarItemFila(id, { status: 'erro', erro: motivo })
  }
}

/** Works until no entry waits. False where that is another server's work. */
async function processarFila(): Promise<boolean> {
  let atual: ItemFila | undefined
  const trava = await adquirirTravaWorker(() => {
    // What is still under way here would be paid twice: it must neither order nor store anything more.
    if (atual) anotarExclusao(pastaBaseBRV(slugEpisodioBRV(atual.tema)))
  })
  if (!trava) {
    console.warn(
      '[fila] outro processo já está processando a fila (lock em disco ativo) — este processo não vai duplicar o trabalho.',
    )
    return false
  }
  try {
    await recuperarInterrompidos()
    while (await trava.conferir()) {
      atual = await acharPendente()
      if (!atual) return true
      await processarItem(atual, trava)
    }
    return false
  } finally {
    await trava.liberar()
  }
}

function relatarFim(erro: unknown): false {
  console.error('[fila] loop principal encerrou com erro inesperado:', erro)
  return false
}

/** Sees to it that waiting entries are worked on, by one worker at a time, and answers at once. */
export function garantirProcessadorRodando(): void {
  seLivre('fila', () => processarFila().catch(relatarFim))
    ?.then(async (terminou) => {
      if (!(await temTrabalho())) return
      if (terminou) return garantirProcessadorRodando() // added while the worker was ending
      // Nobody may look at the list again tonight. By then the lock of a killed server is free, or the disk has room.
      seLivre('fila-mais-tarde', () => esperar(SEM_PULSO_MS))?.then(garantirProcessadorRodando)
    })
    .catch(relatarFim)
}
