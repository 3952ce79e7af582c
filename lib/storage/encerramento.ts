import { esperar } from '@/lib/base/com-limite'
import { terminarEncomendas } from '@/lib/base/encomenda'
import { haTarefa } from './tarefas'

/**
 * The program is about to end, and waits some seconds for this: it holds as soon as nothing is under way that the user
 * would pay for a second time. Texts and voices have their price too.
 */
export async function terminarOQuePagou(): Promise<void> {
  await terminarEncomendas()
  while (haTarefa('roteiro', 'narracao')) await esperar(100)
}
