import { existsSync } from 'node:fs'
import { copyFile, link } from 'node:fs/promises'
import path from 'node:path'
import { trocarArquivo } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'

export const COM_AUDIO = 'visual_master_with_audio.mp4'

/** The film with its narration: what stands there is whole, whatever became of later runs. */
export const filmeComAudio = (slug: string): string => path.join(pastaProjeto(slug), 'export', COM_AUDIO)

/** Keeps what bears this name now among the earlier versions. The file itself stays until its successor is ready. */
export async function archivePreviousVersion(arquivo: string): Promise<void> {
  if (!existsSync(arquivo)) return
  const { dir, name, ext } = path.parse(arquivo)
  const pasta = path.join(dir, '_versoes_anteriores')
  await criarPasta(pasta)
  const guardado = path.join(pasta, `${name}.${Date.now()}${ext}`)
  await link(arquivo, guardado).catch(() => copyFile(arquivo, guardado))
}

/** Makes a master beside the one that stands there, which goes to the earlier versions once the new one is good. */
export const substituirMaster = (destino: string, criar: (temporario: string) => Promise<void>): Promise<void> =>
  trocarArquivo(destino, async (temporario) => {
    await criar(temporario)
    await archivePreviousVersion(destino)
  })
