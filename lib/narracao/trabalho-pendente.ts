import { rm } from 'node:fs/promises'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { sha256 } from '@/lib/base/sha'

interface Registro {
  conteudo: string
  /** Empty until the service has answered with it: whether there is a job is unknown then. */
  jobId: string
  iniciadoEm: number
}

/** A paid job of an outside service whose result has not been stored yet. */
export interface TrabalhoPendente {
  /** The job that was paid for this very content. */
  ler(): Promise<Pick<Registro, 'jobId' | 'iniciadoEm'> | null>
  /** Once before the order leaves, and again with the job that it became. */
  guardar(jobId?: string): Promise<void>
  esquecer(): Promise<void>
}

/** Remembers in a file which job was paid for a content, so that no crash or lost answer makes the user pay again. */
export function trabalhoPendente(arquivo: string, ...partes: string[]): TrabalhoPendente {
  const conteudo = sha256(JSON.stringify(partes))
  return {
    async ler() {
      const registro = await lerJsonSeguro<Registro | null>(arquivo, null)
      return registro?.conteudo === conteudo ? registro : null
    },
    guardar: (jobId = '') =>
      escreverJsonAtomico(arquivo, { conteudo, jobId, iniciadoEm: Date.now() } satisfies Registro),
    esquecer: () => rm(arquivo, { force: true }),
  }
}
