import { writeFile } from 'node:fs/promises'
import path from 'node:path'
import { ErroApp } from '@/lib/base/erro-app'
import { trocarArquivo } from '@/lib/base/pastas'
import { diretorioRoteiros } from '@/lib/storage/paths'

/** Keeps a script as a text file among the others, and says where. One of the same name is replaced. */
export async function salvarRoteiro({ nome, titulo, texto }: Record<string, unknown>): Promise<string> {
  if (typeof texto !== 'string' || !texto) throw new ErroApp(400, 'Texto ausente.')
  const arquivo = path.join(diretorioRoteiros(), `${String(nome || 'roteiro').replace(/[^a-zA-Z0-9_-]/g, '-')}.txt`)
  const cabecalho = titulo ? `${titulo}\n${'='.repeat(String(titulo).length)}\n\n` : ''
  await trocarArquivo(arquivo, (temporario) => writeFile(temporario, cabecalho + texto))
  return arquivo
}
