import { existsSync } from 'node:fs'
import { mkdir, readdir, rename } from 'node:fs/promises'
import path from 'node:path'
import { esquecerOrigensDasCenas } from '@/lib/agnes/imagens-origem'
import { atualizarJson } from '@/lib/base/json'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { anotarTrocaDeCenas } from '@/lib/storage/vigiar-cenas'

/**
 * What belongs to the scenes by their numbers; settings lie in the same folders and stay. The engine plan tells what
 * became of each picture, and the user has confirmed it for these.
 */
const FILES_OF_SCENES = {
  imagens: /^((img-\d+-\d+|cena\d+_\w+)\.jpg|plano-motor\.json)$/i,
  animacoes: /^cena\d+_\w+\.mp4$/i,
}

/**
 * Moves the pictures and clips of discarded scenes out of the way: the new scenes take the same numbers and must not
 * show them. Nothing is deleted.
 */
export async function setScenesAside(slug: string): Promise<void> {
  anotarTrocaDeCenas(slug)
  const project = pastaProjeto(slug)
  const archive = path.join(project, '_versoes_anteriores', String(Date.now()))
  for (const [folder, belongs] of Object.entries(FILES_OF_SCENES)) {
    const names = await readdir(path.join(project, folder)).catch(() => [])
    const files = names.filter((name) => belongs.test(name))
    if (files.length) await mkdir(path.join(archive, folder), { recursive: true })
    for (const name of files) await rename(path.join(project, folder, name), path.join(archive, folder, name))
  }
  await esquecerOrigensDasCenas(slug)
  const operations = path.join(project, 'agnes', 'imagem-operacoes.json')
  if (existsSync(operations)) {
    await atualizarJson<object>(operations, {}, (record) => ({ ...record, atualPorChave: {} }))
  }
}
