import { existsSync } from 'node:fs'
import { stat } from 'node:fs/promises'
import path from 'node:path'
import { ErroApp } from '@/lib/base/erro-app'
import { iniciarSolto } from '@/lib/base/executar'
import { noMac, noWindows } from '@/lib/base/sistema'
import { estaDentroDeProjetos, pastaProjeto } from '@/lib/storage/pasta-projeto'

const MIDIAS = ['.mp4', '.mov', '.png', '.mp3', '.wav', '.m4a', '.aac', '.ogg']

/** Explorer wants the quotes around the path alone: with the whole argument between them, it opens the documents. */
const chamarExplorador = (pedido: '' | '/select,', caminho: string) =>
  iniciarSolto('explorer.exe', [`${pedido}"${path.resolve(caminho)}"`])

// Nothing is opened with its own program, and nobody waits for the window: whether it appeared cannot be told.
function abrir(pasta: string): void {
  if (noWindows) chamarExplorador('', pasta)
  else iniciarSolto(noMac ? 'open' : 'xdg-open', [path.resolve(pasta)])
}

/** Only Windows can also select the item in its folder. */
function mostrar(item: string): void {
  if (noWindows) chamarExplorador('/select,', item)
  else abrir(path.dirname(path.resolve(item)))
}

/** Shows an item of the projects folder, or opens the folder of a project. */
export function abrirPasta({ slug, caminho }: { slug?: string; caminho?: string }) {
  if (caminho) {
    if (!estaDentroDeProjetos(caminho)) throw new ErroApp(400, 'Caminho fora da pasta de projetos.')
    if (!existsSync(caminho)) throw new ErroApp(404, `Caminho não encontrado: ${caminho}`)
    mostrar(caminho)
    return { ok: true as const, caminho }
  }
  if (!slug) throw new ErroApp(400, 'slug ou caminho obrigatório')
  const pasta = pastaProjeto(slug)
  if (!existsSync(pasta)) throw new ErroApp(404, `Pasta não encontrada: ${pasta}`)
  abrir(pasta)
  return { ok: true as const, pasta }
}

/** Opens a folder wherever it lies, such as a media library, or shows a media file in its folder. */
export async function abrirCaminhoExterno(pedido: unknown) {
  const caminho = String(pedido ?? '').trim()
  if (!caminho) throw new ErroApp(400, "Parâmetro 'caminho' obrigatório.")
  const estado = await stat(caminho).catch(() => null)
  if (!estado) throw new ErroApp(404, `Caminho não encontrado: ${caminho}`)
  if (estado.isDirectory()) {
    abrir(caminho)
  } else if (MIDIAS.includes(path.extname(caminho).toLowerCase())) {
    mostrar(caminho)
  } else {
    throw new ErroApp(400, 'Tipo de arquivo não permitido.')
  }
  return { ok: true as const, caminho }
}
