import { api, textoDoErro } from '@/pagina/api/cliente'
import { mostrarErro } from '@/pagina/estado/tela'

const abrir = (corpo: { slug: string } | { caminho: string }): void => {
  api('POST /api/abrir-pasta', { corpo }).catch((erro) => mostrarErro(textoDoErro(erro)))
}

/** Shows a file or folder of a project in the system's file manager. */
export const abrirPastaLocal = (caminho: string) => abrir({ caminho })

export const abrirPastaDoProjeto = (slug: string) => abrir({ slug })

/** Shows any folder of the disk. */
export const abrirCaminhoExterno = (caminho: string): void => {
  api('POST /api/abrir-caminho-externo', { corpo: { caminho } }).catch((erro) => mostrarErro(textoDoErro(erro)))
}
