import path from 'node:path'
import { type EventoRenderer, limparEvento } from '@/comum/evento-renderer'
import { comoRegistro } from '@/comum/registro'
import { ErroApp } from '@/lib/base/erro-app'
import { escreverJsonAtomico, lerJsonSeguro, naFilaDoArquivo } from '@/lib/base/json'
import { lerVersaoPacote } from '@/lib/base/versao'
import { diretorioDadosApp } from '@/lib/storage/paths'

const MAXIMO_DE_EVENTOS = 200

const arquivoDeEventos = () => path.join(diretorioDadosApp(), 'renderer-events.json')

/** The log of what the user did, oldest first; empty when it cannot be read. */
export async function lerEventosRenderer(): Promise<EventoRenderer[]> {
  const eventos = await lerJsonSeguro<unknown>(arquivoDeEventos(), [])
  return Array.isArray(eventos) ? eventos.slice(-MAXIMO_DE_EVENTOS) : []
}

/** Appends an event of the page, cleaned once more. A log that cannot be read begins anew: it is no user's work. */
export async function salvarEventoRenderer(evento: unknown): Promise<void> {
  const campos = comoRegistro(evento)
  if (typeof campos.acao !== 'string') throw new ErroApp(400, 'Evento inválido.')
  const limpo = { ...limparEvento(campos), versao: (await lerVersaoPacote()) ?? 'desconhecida' }
  const arquivo = arquivoDeEventos()
  await naFilaDoArquivo(arquivo, async () => {
    await escreverJsonAtomico(arquivo, [...(await lerEventosRenderer()), limpo].slice(-MAXIMO_DE_EVENTOS))
  })
}
