import { access, readFile, stat } from 'node:fs/promises'
import path from 'node:path'
import { servirArquivo } from '@/lib/base/servir-arquivo'
import { caminhoDoHost, getStoragePaths, validateProjectSlug } from '@/lib/storage/paths'

/** The folder of a comparison pack: the user's own, or else the one that came with the program. */
export async function resolveComparisonPackRoot(slug: string): Promise<string> {
  const nome = validateProjectSlug(slug)
  const propria = path.join(caminhoDoHost(getStoragePaths().comparisonAssets), nome)
  const temManifesto = await access(path.join(propria, 'manifest.json')).then(
    () => true,
    () => false,
  )
  return temManifesto ? propria : path.join(process.cwd(), 'assets', 'model-comparison', nome)
}

/** The path of a file in a pack; fails for whatever lies elsewhere. */
export function safeComparisonAsset(pasta: string, partes: string[]): string {
  const raiz = path.resolve(pasta)
  const caminho = path.resolve(raiz, ...partes)
  const relativo = path.relative(raiz, caminho)
  if (relativo && !relativo.startsWith('..') && !path.isAbsolute(relativo)) return caminho
  throw new Error('Caminho de asset comparativo inválido.')
}

/** A pack's manifest as it is stored; fails when that is no JSON. */
export async function lerManifestoComparativo(slug: string): Promise<unknown> {
  return JSON.parse(await readFile(path.join(await resolveComparisonPackRoot(slug), 'manifest.json'), 'utf8'))
}

export async function servirImagemComparativa(pedido: Request, slug: string, partes: string[]): Promise<Response> {
  const arquivo = safeComparisonAsset(await resolveComparisonPackRoot(slug), partes)
  const { size, mtime } = await stat(arquivo)
  return servirArquivo(pedido, arquivo, {
    tipo: /\.png$/i.test(arquivo) ? 'image/png' : 'image/jpeg',
    cabecalhos: { 'Cache-Control': 'public, max-age=31536000, immutable', ETag: `"${size}-${mtime.getTime()}"` },
  })
}
