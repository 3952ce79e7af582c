import { access, writeFile } from 'node:fs/promises'
import path from 'node:path'
import type { AlinhamentoNarracao, FraseFalada } from '@/comum/narracao'
import { remover } from '@/lib/base/pastas'
import { executarScript } from '@/lib/base/script-python'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'

const LIMITE_MS = 180_000

const caminhoScript = () => path.join(process.cwd(), 'scripts', 'qv_align.py')

export const scriptExiste = (): Promise<boolean> =>
  access(caminhoScript()).then(
    () => true,
    () => false,
  )

/** Long narrations take their time; a sound that cannot be measured gets the usual limit. */
const limiteParaOuvir = (audioPath: string): Promise<number> =>
  medirDuracaoAudioMs(audioPath).then(
    (duracaoMs) => Math.max(LIMITE_MS, duracaoMs / 4),
    () => LIMITE_MS,
  )

/** What the alignment script prints: the words it heard, or why it could not. */
interface Saida extends Partial<Pick<AlinhamentoNarracao, 'words' | 'modelUsed'>> {
  sentences?: FraseFalada[]
  erro?: string
}

function lerSaida(texto: string): Saida {
  try {
    const saida = JSON.parse(texto)
    if (saida && typeof saida === 'object') return saida
  } catch {
    // told below
  }
  throw new Error(`Saída do qv_align.py não é JSON válido.\n${texto.slice(-300)}`)
}

/**
 * Asks the alignment script when each word of a sound is heard. Give it the text that is spoken: it is laid over the
 * sound, while words without a text need a speech model. The caller fills in the duration.
 */
export async function chamarWhisperQV(
  audioPath: string,
  modelo = 'base',
  log?: (linha: string) => void,
  texto?: string,
): Promise<Omit<AlinhamentoNarracao, 'sentences'> & { sentences: FraseFalada[] }> {
  log?.('Chamando faster-whisper para timestamps por palavra...')
  const args = ['--audio', audioPath, '--model', modelo, '--device', 'cpu']
  const textoAoLado = `${audioPath}.txt`
  if (texto !== undefined) await writeFile(textoAoLado, texto)
  const { interrupcao, erro, codigo, stdout, stderr } = await executarScript(
    'qv_align.py',
    'alinhador/index.mjs',
    args,
    {
      limiteMs: await limiteParaOuvir(audioPath),
      aoAvisar: (aviso) => log?.(aviso.trim()),
    },
  )
  if (texto !== undefined) await remover(textoAoLado) // the next sound of this name may say something else
  if (erro?.code === 'ENOENT') {
    throw new Error('Python não encontrado. Defina PYTHON_PATH no .env.local ou instale Python.', { cause: erro })
  }
  if (erro) throw erro
  if (codigo !== 0 || interrupcao) {
    throw new Error(`qv_align.py encerrou com código ${codigo}.\n${stderr.slice(-600)}`)
  }
  const saida = lerSaida(stdout.toString().trim())
  if (saida.erro) throw new Error(saida.erro)
  const { words = [], sentences = [], modelUsed } = saida
  return { words, sentences, totalDurationSec: 0, method: 'whisper', ...(modelUsed && { modelUsed }) }
}
