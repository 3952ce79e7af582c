import { copyFile } from 'node:fs/promises'
import path from 'node:path'
import type { RespostaCheckpoint, RespostaRestaurarDeCheckpoint } from '@/comum/contratos/storyboard'
import { comEdicoes } from '@/comum/edicoes-de-prompt'
import { comoTexto } from '@/comum/registro'
import { ErroApp } from '@/lib/base/erro-app'
import { ultimoComponente } from '@/lib/base/pastas'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { alterarProjeto, carregarProjeto } from '@/lib/storage/projetos'
import { carregarCheckpoint, limparCheckpoint } from './classic/checkpoint'
import { reconstruirEpisodioDeCheckpoint } from './classic/quorvel-episode'

function exigirSlug(slug: string | null): string {
  if (slug) return slug
  throw new ErroApp(400, 'Parâmetro slug obrigatório')
}

/** How far a project's generation scene by scene has come. */
export async function situacaoDoCheckpoint(slug: string | null): Promise<RespostaCheckpoint> {
  const checkpoint = await carregarCheckpoint(exigirSlug(slug))
  if (!checkpoint) return { existe: false }
  const { status, canal, lotesConcluidos, totalLotes, titulo, criadoEm, atualizadoEm } = checkpoint
  const lotes = lotesConcluidos?.length
  return { existe: true, status, canal, lotesConcluidos: lotes, totalLotes, titulo, criadoEm, atualizadoEm }
}

export async function apagarCheckpoint(slug: string | null): Promise<{ ok: true }> {
  await limparCheckpoint(exigirSlug(slug))
  return { ok: true }
}

/**
 * Gives a project the episode that its generation had reached, without the text model. Prompts that the user wrote stay,
 * and the record as it was lies beside the new one.
 */
export async function restaurarDeCheckpoint(pedido: Record<string, unknown>): Promise<RespostaRestaurarDeCheckpoint> {
  const slug = ultimoComponente(exigirSlug(comoTexto(pedido.slug).trim()))
  if (!(await carregarProjeto(slug))) throw new ErroApp(404, 'Projeto não encontrado')
  const reconstruido = await reconstruirEpisodioDeCheckpoint(slug)
  if (!reconstruido) throw new ErroApp(422, 'Checkpoint não encontrado ou incompleto. Gere os prompts primeiro.')

  const registro = path.join(pastaProjeto(slug), 'projeto.json')
  await copyFile(registro, `${registro}.bak`).catch(() => {}) // a full disk is told by what follows
  const agora = new Date().toISOString()
  let episodio = reconstruido
  await alterarProjeto(slug, (projeto) => {
    const antes = projeto.episodio
    // A generation scene by scene knows no title.
    if (antes) episodio = { ...comEdicoes(reconstruido, antes), titulo: antes.titulo || reconstruido.titulo }
    return { ...projeto, episodio, atualizadoEm: agora, reconstruidoDeCheckpointEm: agora }
  })
  const { cenas, cenasComErro = [] } = episodio
  const totalCenas = cenas.length
  return { ok: true, episodio, totalCenas, cenasConcluidas: totalCenas - cenasComErro.length, cenasComErro, slug }
}
