import { readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import type { PalavraAlinhada } from '@/comum/narracao'
import type { StoryboardProfissional } from '@/comum/storyboard'
import { registroQV } from '@/lib/storage/arquivos-do-projeto'

const IDEIAS = [
  'O radar revelou três túneis.',
  'A porta estava sempre trancada.',
  'O mapa escondia uma base.',
  'Ninguém soube explicar aquele sinal.',
  'Os documentos sumiram do arquivo.',
  'A superfície continuava quase intacta.',
]

/** Gives every block of a project something to say, in words that follow each other without a pause. */
export async function darPalavras(pasta: string): Promise<void> {
  const arquivo = path.join(pasta, registroQV('professional-storyboard.json'))
  const storyboard: StoryboardProfissional = JSON.parse(await readFile(arquivo, 'utf8'))
  const words = storyboard.blocks.flatMap((bloco, i): PalavraAlinhada[] => {
    bloco.text = IDEIAS.map((_, k) => IDEIAS[(i + k) % IDEIAS.length]).join(' ')
    const palavras = bloco.text.split(' ')
    const seg = bloco.duration / palavras.length
    return palavras.map((word, k) => ({
      word,
      startSec: bloco.startTime + k * seg,
      endSec: bloco.startTime + (k + 1) * seg,
    }))
  })
  await writeFile(arquivo, JSON.stringify(storyboard))
  const alinhamento = path.join(pasta, registroQV('narration_alignment.json'))
  await writeFile(alinhamento, JSON.stringify({ words, method: 'whisper' }))
}
