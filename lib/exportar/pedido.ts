import type { Episodio } from '@/comum/episodio'
import { episodioLegivel } from '@/comum/episodio-legivel'
import { comoRegistro, comoTexto } from '@/comum/registro'
import { slugify } from '@/comum/slug'
import { encerrouVeo } from '@/lib/animacao/veo'
import { ErroApp } from '@/lib/base/erro-app'
import { tentarSonsDeNovo } from '@/lib/narracao/som-das-cenas'
import { comNumerosFixos } from '@/lib/storage/numeros-das-cenas'
import { exigirLivre } from '@/lib/storage/tarefas'
import { adiantar } from './adiantar'
import { exportarCena } from './cena'
import { finalizarExport } from './finalizar'

/** The episode of a request, and its project: named, or found as when it was first saved. */
function lerPedido(corpo: Record<string, unknown> | null, pedido: unknown): { slug: string; episodio: Episodio } {
  const episodio = episodioLegivel(corpo?.episodio)
  if (!episodio || !Array.isArray(comoRegistro(corpo?.episodio).cenas)) throw new ErroApp(400, 'Dados incompletos.')
  const slug = comoTexto(pedido) || slugify(comoTexto(corpo?.nome) || episodio.titulo || 'episodio')
  return { slug, episodio }
}

const SEM_VEO = 'A Google desligou o modelo de vídeo Veo. A cena foi animada neste computador.'

/** The page sends the whole episode: it may hold changes that are not saved yet. */
export async function exportarCenaDoPedido(
  corpo: Record<string, unknown> | null,
): Promise<{ slug: string; arquivos: string[]; aviso?: string }> {
  const { numeroCena, proximas, animado, slugAtual, motorAnimacao } = corpo ?? {}
  const { slug, episodio } = lerPedido(corpo, slugAtual)
  if (typeof numeroCena !== 'number') throw new ErroApp(400, 'Dados incompletos.')
  const motor = motorAnimacao === 'veo' || motorAnimacao === 'agnes' ? motorAnimacao : 'kenburns'
  const reaproveitar = corpo?.reaproveitar === true
  const opcoes = { animar: animado === true, motor, reaproveitar, manterFilmados: reaproveitar } as const
  if (opcoes.animar) exigirLivre(slug, 'animacao')
  if (numeroCena === episodio.cenas[0]?.numero) tentarSonsDeNovo(slug)
  const exportar = (numero: number) => comNumerosFixos(slug, () => exportarCena(slug, episodio, numero, opcoes))
  const exportada = exportar(numeroCena)
  const feitaAqui = !opcoes.animar || motor === 'kenburns'
  if (feitaAqui && reaproveitar && Array.isArray(proximas)) adiantar(slug, proximas.filter(Number.isInteger), exportar)
  const arquivos = await exportada
  const semVeo = opcoes.animar && motor === 'veo' && encerrouVeo()
  return { slug, arquivos, ...(semVeo && { aviso: SEM_VEO }) }
}

export async function finalizarExportDoPedido(
  corpo: Record<string, unknown> | null,
): Promise<{ pasta: string; slug: string }> {
  const { slug, episodio } = lerPedido(corpo, corpo?.slug)
  return { pasta: await finalizarExport(slug, episodio), slug }
}
