import path from 'node:path'
import { trocarArquivo } from '@/lib/base/pastas'
import { archivePreviousVersion } from '@/lib/base/versoes'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'

export const COM_AUDIO = 'visual_master_with_audio.mp4'

/** The film with its narration: what stands there is whole, whatever became of later runs. */
export const filmeComAudio = (slug: string): string => path.join(pastaProjeto(slug), 'export', COM_AUDIO)

/** Makes a master beside the one that stands there, which goes to the earlier versions once the new one is good. */
export const substituirMaster = (destino: string, criar: (temporario: string) => Promise<void>): Promise<void> =>
  trocarArquivo(destino, async (temporario) => {
    await criar(temporario)
    await archivePreviousVersion(destino)
  })
