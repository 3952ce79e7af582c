import path from 'node:path'
import type { GeneroBRV } from '@/comum/bravelo'
import type { ItemFila } from '@/comum/fila'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'

/** `checkpoint_fila.json`: how the queue came to an episode as it lies there. */
interface CheckpointFila {
  versao: 1
  /** When the user last asked for it. What a restart interrupts goes on under the same limit of cost. */
  pedidoEm?: string
  /** Who narrates the script. */
  generoResolvido?: GeneroBRV
  ultimaExecucao?: { em: string; etapasReutilizadas: string[]; etapasRefeitas: string[] }
}

const arquivoDe = (pasta: string) => path.join(pasta, 'checkpoint_fila.json')

const comoCheckpoint = (lido: Partial<CheckpointFila>): CheckpointFila =>
  lido.versao === 1 ? { ...lido, versao: 1 } : { versao: 1 }

export const lerCheckpoint = async (pasta: string): Promise<CheckpointFila> =>
  comoCheckpoint(await lerJsonSeguro<Partial<CheckpointFila>>(arquivoDe(pasta), {}))

export async function anotarCheckpoint(pasta: string, mudanca: Omit<CheckpointFila, 'versao'>): Promise<void> {
  await atualizarJson<Partial<CheckpointFila>>(arquivoDe(pasta), {}, (lido) => ({
    ...comoCheckpoint(lido),
    ...mudanca,
  }))
}

/** What is told of a stage; of one whose scenes are partly kept, both. */
interface Nota {
  reutilizada?: string
  refeita?: string
}

/** Tells in the log what of an episode is kept and what is made anew, and remembers it. */
export function abrirDiario({ id, tema }: Pick<ItemFila, 'id' | 'tema'>) {
  const notas: Nota[] = []
  return {
    anotar: (mensagem: string, nota: Nota) => {
      notas.push(nota)
      console.log(`[fila][checkpoint] "${tema}" (${id}): ${mensagem}`)
    },
    resumir: () => ({
      em: new Date().toISOString(),
      etapasReutilizadas: notas.flatMap(({ reutilizada }) => reutilizada ?? []),
      etapasRefeitas: notas.flatMap(({ refeita }) => refeita ?? []),
    }),
  }
}
