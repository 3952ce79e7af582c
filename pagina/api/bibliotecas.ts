import { queryOptions } from '@tanstack/react-query'
import type { RespostaDe } from '@/comum/contratos/rotas'
import { api, comArquivo } from './cliente'
import { consultas } from './consultas'

/** The folders are read when a panel asks for them, and again when the user says so. */
export const guardadas = { staleTime: Number.POSITIVE_INFINITY, gcTime: Number.POSITIVE_INFINITY }

export const consultaBibliotecaSfx = queryOptions({
  queryKey: ['biblioteca', 'sfx'],
  queryFn: ({ signal }) => api('GET /api/sfx/biblioteca', { sinal: signal }),
  ...guardadas,
})

export const consultaBibliotecaMusica = queryOptions({
  queryKey: ['biblioteca', 'musica'],
  queryFn: ({ signal }) => api('GET /api/musica/biblioteca', { sinal: signal }),
  ...guardadas,
})

/** What films would miss may lie in a library by now. */
const relerAjustes = () => consultas.invalidateQueries({ queryKey: ['edicao'] })

/** The user has put something into a library, or taken it out. */
export const relerBiblioteca = (biblioteca: 'sfx' | 'musica' | 'marcas-dagua'): Promise<unknown> =>
  Promise.all([consultas.refetchQueries({ queryKey: ['biblioteca', biblioteca] }), relerAjustes()])

/** Takes another folder for a library, and reads what lies in it. */
export async function mudarPastaDaBiblioteca(biblioteca: 'sfx' | 'musica', pasta: string): Promise<void> {
  const { ok: _, ...lida } = await api(`POST /api/${biblioteca}/biblioteca`, { corpo: { pasta } })
  consultas.setQueryData(['biblioteca', biblioteca], lida)
  relerAjustes()
}

/** The images that can be laid over a video. */
export const consultaMarcasDagua = queryOptions({
  queryKey: ['biblioteca', 'marcas-dagua'],
  queryFn: ({ signal }) => api('GET /api/marca-dagua/imagens', { sinal: signal }),
  ...guardadas,
})

const guardarMarcasDagua = ({ pasta, itens }: RespostaDe<'GET /api/marca-dagua/imagens'>) =>
  consultas.setQueryData(consultaMarcasDagua.queryKey, { pasta, itens })

/** Copies an image into the library, from the disk or out of a file field, and gives its place there. */
export async function adicionarMarcaDagua(imagem: string | File): Promise<string> {
  const lida = await (typeof imagem === 'string'
    ? api('POST /api/marca-dagua/imagens', { corpo: { caminho: imagem } })
    : api('POST /api/marca-dagua/imagens/upload', { corpo: comArquivo(imagem) }))
  guardarMarcasDagua(lida)
  return lida.caminhoFinal
}

export const apagarMarcaDagua = async (caminho: string): Promise<unknown> =>
  guardarMarcasDagua(await api('DELETE /api/marca-dagua/imagens', { corpo: { caminho } }))
