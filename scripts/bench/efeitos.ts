import { cpSync, readdirSync } from 'node:fs'
import path from 'node:path'
import pLimit from 'p-limit'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { pastasEm, pedir } from '../servidor-simulado'
import { type Medida, medirProgramas, medirServidor } from './medir'

const PROPRIOS = 'assets/sfx'

/** Has a library of so many effects listened to, twice; beside it FFmpeg alone decodes each of them once. */
export async function medirEfeitos(url: string, pasta: string, quantos: number, nucleos: number) {
  const sons = readdirSync(PROPRIOS)
  const biblioteca = path.join(pastasEm(pasta).LUMORA_DOCUMENTS_DIR, 'Lumora', 'SFX')
  const copias = Array.from({ length: quantos }, (_, i) => {
    const copia = path.join(biblioteca, `${i}.ogg`)
    cpSync(path.join(PROPRIOS, sons[i % sons.length] as string), copia)
    return copia
  })
  const ouvir = (): Promise<Medida> => medirServidor(() => pedir(url, 'POST /api/sfx/indice', {}))
  const primeira = await ouvir()
  const segunda = await ouvir()
  const sozinho = await medirProgramas(() =>
    pLimit(nucleos).map(copias, (copia) => executarFfmpeg(['-threads', '1', '-i', copia, '-f', 'null', '-'])),
  )
  return { primeira, segunda, sozinho }
}
