import { readFile } from 'node:fs/promises'
import { caminhoSRT } from '@/lib/storage/pasta-projeto'

/** Whether the project has subtitles with any text. */
export const srtDisponivel = (slug: string): Promise<boolean> =>
  readFile(caminhoSRT(slug), 'utf8').then(
    (texto) => texto.trim() !== '',
    () => false,
  )
