import path from 'node:path'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { registroGlobal } from '@/lib/base/processo-global'
import { diretorioDadosApp } from '@/lib/storage/paths'

const NO_MAXIMO = 10_000
const PAUSA_MS = 3000

/**
 * What `pergunta` has told of each video, by a mark that tells one file from another. It outlives the program: the clips
 * of a long film take many seconds to read, while its page waits.
 */
function abrir<T>(pergunta: string) {
  const arquivo = path.join(diretorioDadosApp(), 'videos-conhecidos.json')
  const guardados = lerJsonSeguro<{ pergunta?: string; videos?: [string, T][] }>(arquivo, {})
  const videos = guardados.then((lidos) => new Map(lidos.pergunta === pergunta ? lidos.videos : []))
  let relogio: NodeJS.Timeout | undefined

  const guardar = async () => {
    const valor = { pergunta, videos: [...(await videos)] }
    await escreverJsonAtomico(arquivo, valor).catch(() => {}) // they are read again next time
  }
  return {
    ler: async (marca: string): Promise<T | undefined> => (await videos).get(marca),
    anotar: async (marca: string, valor: T): Promise<void> => {
      const todos = await videos
      if (todos.size >= NO_MAXIMO) todos.clear()
      todos.set(marca, valor)
      clearTimeout(relogio)
      relogio = setTimeout(guardar, PAUSA_MS).unref()
    },
  }
}

export const videosConhecidos = <T>(pergunta: string) =>
  registroGlobal('__lumoraVideosConhecidos', () => abrir<T>(pergunta))
