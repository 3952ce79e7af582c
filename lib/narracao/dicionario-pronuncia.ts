import path from 'node:path'
import { comoRegistro } from '@/comum/registro'
import { lerJsonSeguro } from '@/lib/base/json'
import { diretorioDadosApp } from '@/lib/storage/paths'

export interface EntradaDicionarioPronuncia {
  /** As scripts write it. */
  termoOriginal: string
  /** What the speech engine is given instead. */
  pronunciaAplicada: string
}

const ehEntrada = (valor: unknown): valor is EntradaDicionarioPronuncia => {
  const { termoOriginal, pronunciaAplicada } = comoRegistro(valor)
  return typeof termoOriginal === 'string' && typeof pronunciaAplicada === 'string'
}

/** The user's own pronunciations; the file is written by hand and may be missing. */
export async function carregarDicionarioPronuncia(): Promise<EntradaDicionarioPronuncia[]> {
  const arquivo = path.join(diretorioDadosApp(), 'pronunciation-dictionary.json')
  const dicionario = await lerJsonSeguro<{ entradas?: unknown } | null>(arquivo, null)
  return Array.isArray(dicionario?.entradas) ? dicionario.entradas.filter(ehEntrada) : []
}

const comoPalavra = (termo: string) =>
  new RegExp(`(?<![\\p{L}\\p{N}_])${termo.replace(/[.*+?^${}()|[\]\\/]/g, '\\$&')}(?![\\p{L}\\p{N}_])`, 'giu')

/** Each entry works on the text as the earlier ones left it. */
export function aplicarDicionarioPronuncia(texto: string, entradas: EntradaDicionarioPronuncia[]) {
  const substituicoes: EntradaDicionarioPronuncia[] = []
  let textoComPronuncia = texto
  for (const { termoOriginal, pronunciaAplicada } of entradas) {
    const palavra = comoPalavra(termoOriginal)
    if (!termoOriginal.trim() || textoComPronuncia.search(palavra) < 0) continue
    textoComPronuncia = textoComPronuncia.replace(palavra, () => pronunciaAplicada) // as it stands, "$&" included
    substituicoes.push({ termoOriginal, pronunciaAplicada })
  }
  return { textoComPronuncia, substituicoes }
}
