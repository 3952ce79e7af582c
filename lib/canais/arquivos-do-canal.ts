import { copyFile, rm } from 'node:fs/promises'
import path from 'node:path'
import { limparChannelId } from '@/comum/texto'
import { ErroApp } from '@/lib/base/erro-app'
import { dentroDaPasta, trocarArquivo } from '@/lib/base/pastas'
import { emFila } from '@/lib/base/processo-global'
import { sha256DoArquivo } from '@/lib/base/sha'
import { diretorioDocumentos } from '@/lib/storage/paths'

/** The channel's id in a request, as files carry it. */
export function exigirChannelId(valor: unknown, mensagem = 'channelId inválido'): string {
  const id = typeof valor === 'string' ? limparChannelId(valor) : ''
  if (!id) throw new ErroApp(400, mensagem)
  return id
}

/** Where a channel keeps its image and, one folder deeper, its typing sound. */
export const pastaBrandingCanal = (channelId: string): string =>
  path.join(diretorioDocumentos(), 'Lumora', 'Branding', limparChannelId(channelId))

/** Whoever changes or copies a channel's files waits for the others. */
export const naFilaDoCanal = <T>(channelId: string, fn: () => Promise<T>): Promise<T> =>
  emFila(`arquivos-do-canal:${limparChannelId(channelId)}`, fn)

/** Copies a file into a folder, under a name made of its content: the same file twice is one file. */
export async function guardarPeloConteudo(
  origem: string,
  pasta: string,
  prefixo: string,
  extensao: string,
): Promise<{ caminho: string; hash: string }> {
  const hash = await sha256DoArquivo(origem)
  const caminho = path.join(pasta, `${prefixo}-${hash.slice(0, 12)}${extensao}`)
  await trocarArquivo(caminho, (temporario) => copyFile(origem, temporario))
  return { caminho, hash }
}

/** A stored path, or null when it points out of its folder: such a file is neither served nor deleted. */
export const caminhoSeguro = (pasta: string, caminho: string | null): string | null =>
  caminho && dentroDaPasta(pasta, caminho) ? caminho : null

/** Deletes what a record named before; a file that resists stays. */
export async function removerAntigo(pasta: string, antigo: string | null, atual: string | null = null): Promise<void> {
  const caminho = caminhoSeguro(pasta, antigo)
  if (caminho && caminho !== atual) await rm(caminho, { force: true }).catch(() => {})
}
