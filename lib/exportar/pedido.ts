import type { Episodio } from '@/comum/episodio'
import { comoTexto } from '@/comum/registro'
import { ErroApp } from '@/lib/base/erro-app'
import { comNumerosFixos } from '@/lib/storage/numeros-das-cenas'
import { slugify } from '@/lib/storage/slug'
import { exportarCena } from './cena'

/** The page sends the whole episode: it may hold changes that are not saved yet. */
export async function exportarCenaDoPedido(
  corpo: Record<string, unknown> | null,
): Promise<{ slug: string; arquivos: string[] }> {
  const { nome, numeroCena, animado, slugAtual, motorAnimacao } = corpo ?? {}
  const episodio = corpo?.episodio as Episodio | undefined
  if (!Array.isArray(episodio?.cenas) || typeof numeroCena !== 'number') throw new ErroApp(400, 'Dados incompletos.')
  const slug = comoTexto(slugAtual) || slugify(comoTexto(nome) || comoTexto(episodio.titulo) || 'episodio')
  const motor = motorAnimacao === 'veo' ? 'veo' : 'kenburns'
  const opcoes = { animar: animado === true, motor } as const
  const arquivos = await comNumerosFixos(slug, () => exportarCena(slug, episodio, numeroCena, opcoes))
  return { slug, arquivos }
}
