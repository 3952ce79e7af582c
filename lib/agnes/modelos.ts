import { registroGlobal } from '@/lib/base/processo-global'
import { anotarFim, osQueRestam, pedirAoQueResta } from '@/lib/base/sucessores'
import { AGNES_MODELOS, agnesFetch, semModelo } from './cliente'

type TipoDeModelo = keyof typeof AGNES_MODELOS

/** Asked where Agnes no longer has the first one. */
const SUCESSORES: Record<TipoDeModelo, string[]> = {
  texto: ['agnes-3.0-flash', 'agnes-2.5-flash'],
  imagem: [],
  video: ['agnes-video-2.5-flash'],
}

const modelosPara = (tipo: TipoDeModelo) => [AGNES_MODELOS[tipo], ...SUCESSORES[tipo]]

const lista = () => registroGlobal('__lumoraListaAgnes', () => ({ lida: undefined as Promise<void> | undefined }))

/** Her list costs nothing. A server of the user's own may have none, or other names: then the first order will tell. */
async function lerLista(): Promise<void> {
  const resposta = await agnesFetch('/models', { retries: 0, timeoutMs: 10_000 })
  const corpo = (await resposta.json().catch(() => null)) as { data?: { id?: string }[] } | null
  const ids = Array.isArray(corpo?.data) ? corpo.data.map((modelo) => modelo?.id) : []
  for (const tipo of Object.keys(SUCESSORES) as TipoDeModelo[]) {
    const modelos = modelosPara(tipo)
    if (!modelos.some((modelo) => ids.includes(modelo))) continue
    for (const modelo of modelos) if (!ids.includes(modelo)) anotarFim('AGNES', modelo)
  }
}

/** Without an answer the next one asks again. */
const conhecerLista = (): Promise<void> => {
  const estado = lista()
  estado.lida ??= lerLista().catch(() => {
    estado.lida = undefined
  })
  return estado.lida
}

/** The model that does this kind of work, as far as that is known without asking anybody. */
export const modeloAgnesConhecido = (tipo: TipoDeModelo): string => osQueRestam('AGNES', modelosPara(tipo))[0] as string

/** The model that does this kind of work now. */
export async function modeloAgnes(tipo: TipoDeModelo): Promise<string> {
  if (SUCESSORES[tipo].length) await conhecerLista()
  return modeloAgnesConhecido(tipo)
}

/** Orders from the model that does this kind of work now; one that turns out to be gone has ordered nothing. */
export async function pedirAoModeloAgnes(
  tipo: TipoDeModelo,
  pedir: (modelo: string) => Promise<Response>,
): Promise<Response> {
  await modeloAgnes(tipo)
  return pedirAoQueResta('AGNES', modelosPara(tipo), pedir, semModelo)
}
