import { existsSync } from 'node:fs'
import { statfs } from 'node:fs/promises'
import path from 'node:path'
import { executar, motivoDaFalha } from '@/lib/base/executar'
import { noWindows } from '@/lib/base/sistema'

/** The folder itself, or the nearest one above it that exists. */
export function pastaExistente(pasta: string): string {
  const absoluta = path.resolve(pasta)
  const acima = path.dirname(absoluta)
  return existsSync(absoluta) || acima === absoluta ? absoluta : pastaExistente(acima)
}

/** What the script for Windows says: the free bytes, or a reason why there is no answer. */
export function lerRespostaDoScript(resposta: string, pasta: string): number {
  const texto = resposta.trim()
  if (texto === 'SEM_PSDRIVE') {
    throw new Error(
      `Não foi possível medir espaço livre em "${pasta}" — parece ser um caminho de rede (UNC) sem uma unidade mapeada; medição automática não é suportada nesse caso.`,
    )
  }
  if (texto.startsWith('ERRO:')) throw new Error(texto.slice('ERRO:'.length).trim())
  const bytes = Number(texto || Number.NaN) // an answer that is empty is none
  if (!Number.isFinite(bytes)) throw new Error(`Resposta inesperada ao medir espaço livre: "${texto}"`)
  return bytes
}

async function medirNoWindows(pasta: string): Promise<number> {
  const script = path.join(process.cwd(), 'scripts', 'medir-espaco-disco.ps1')
  const opcoes = ['-NoProfile', '-NonInteractive', '-ExecutionPolicy', 'Bypass']
  const args = [...opcoes, '-File', script, '-Caminho', pasta]
  const execucao = await executar('powershell.exe', args, { limiteMs: 10_000 })
  if (!execucao.ok) throw new Error(motivoDaFalha('PowerShell', execucao))
  return lerRespostaDoScript(execucao.stdout.toString(), pasta)
}

/** The bytes that can still be written where this existing folder lies. */
export async function medirEspacoLivre(pasta: string): Promise<number> {
  if (noWindows) return medirNoWindows(pasta)
  const { bavail, bsize } = await statfs(pasta)
  return bavail * bsize
}
