import { registroGlobal } from '@/lib/base/processo-global'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'
import { marcaDoSom } from '@/lib/storage/registro-da-narracao'

const medidos = () => registroGlobal('__lumoraSonsMedidos', () => new Map<string, { marca: string; ms: number }>())

/** How long a sound is, measured once as long as it stays the same; undefined where there is none that can be played. */
export async function duracaoDoSomMs(arquivo: string): Promise<number | undefined> {
  const marca = await marcaDoSom(arquivo)
  if (!marca) return undefined
  const medido = medidos().get(arquivo)
  if (medido?.marca === marca) return medido.ms
  const ms = await medirDuracaoAudioMs(arquivo).catch(() => undefined)
  if (ms !== undefined) medidos().set(arquivo, { marca, ms })
  return ms
}
