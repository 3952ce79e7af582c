import { existsSync } from 'node:fs'
import { readdir } from 'node:fs/promises'
import path from 'node:path'
import { darNome } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { archivePreviousVersion } from '@/lib/base/versoes'
import { lerEpisodioBRV } from '../episodio-guardado'

/** What an editing program gets beside the clips. */
const ACOMPANHA_OS_CLIPES = /^(?:timeline\.json|legenda\.srt|legendas\.ass|narracao-.+\.mp3)$/

/**
 * The films of earlier clips go to the earlier versions, and so do the clips, but for those that are used again, and what
 * lies there for them. The record that calls the episode finished speaks of those films and goes with them.
 */
export async function guardarAnteriores(exportados: string, ficam: string[] = []): Promise<void> {
  const usados = new Set(ficam.map((clipe) => path.resolve(clipe)))
  const ehAntigo = (nome: string) => /^[^.].*\.mp4$/.test(nome) && !usados.has(path.resolve(exportados, nome))
  const nomes = await readdir(exportados)
  const videos = nomes.filter(ehAntigo)
  if (!videos.length) return
  const destino = path.join(exportados, '_versoes_anteriores', String(Date.now()))
  await criarPasta(destino)
  await darNome(path.join(exportados, '..', 'meta.json'), path.join(destino, 'meta.json')).catch((erro) => {
    if (erro.code !== 'ENOENT') throw erro
  })
  const outros = nomes.filter((nome) => ACOMPANHA_OS_CLIPES.test(nome))
  for (const nome of [...videos, ...outros]) await darNome(path.join(exportados, nome), path.join(destino, nome))
}

/**
 * Keeps the film whose name a new one is about to take. Where it told another narration, as when the same title is written
 * anew, or showed other pictures, its clips go with it: nobody should take them for the new film's.
 */
export async function guardarFilmeAnterior(pasta: string, filme: string): Promise<void> {
  const { meta, filmeAntigo } = await lerEpisodioBRV(pasta)
  const deOutraNarracao = !meta && existsSync(path.join(pasta, 'meta.json'))
  if (deOutraNarracao || filmeAntigo) await guardarAnteriores(path.dirname(filme))
  else await archivePreviousVersion(filme)
}
