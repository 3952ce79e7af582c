import { readFile } from 'node:fs/promises'
import { hashRoteiro } from '@/comum/hash'
import type { MetadadosNarracao } from '@/comum/narracao'
import { origemDaNarracao } from '@/comum/situacao'
import { atualizarJson } from '@/lib/base/json'
import { arquivoQV } from '@/lib/storage/arquivos-do-projeto'
import { carregarProjeto } from '@/lib/storage/projetos'
import { arquivoDosMetadados } from '@/lib/storage/registro-da-narracao'
import { lerMetadataExistente } from './qv-audio-pipeline'

/** The script that the project's scenes were made from, as text; null before that. */
export const lerRoteiroDasCenas = (slug: string): Promise<string | null> =>
  readFile(arquivoQV(slug, 'roteiro.txt'), 'utf8').catch(() => null)

/** What a narration of an earlier version was made of, as far as its old mark can tell; undefined without any script. */
async function origemPelaMarca(slug: string, { scriptHash }: MetadadosNarracao, roteiro?: string) {
  if (roteiro?.trim()) return !scriptHash || scriptHash === hashRoteiro(roteiro) ? origemDaNarracao(roteiro) : null
  const copia = await lerRoteiroDasCenas(slug) // which the page then shows, its blanks tidied
  return copia?.trim() ? origemDaNarracao(copia) : undefined
}

/** The project's narration; one of an earlier version is described once, when its project is first opened. */
export async function narracaoDoProjeto(slug: string): Promise<MetadadosNarracao | null> {
  const narracao = await lerMetadataExistente(slug)
  if (!narracao || narracao.feitoDe !== undefined) return narracao
  const projeto = await carregarProjeto(slug)
  if (!projeto) return narracao
  const descricao = {
    feitoDe: await origemPelaMarca(slug, narracao, projeto.roteiro),
    duracaoPlanejadaSeg: projeto.episodio?.duracaoSolicitadaSeg || null,
  }
  // A new narration may have come meanwhile: it has its own record.
  const descrever = (atual: MetadadosNarracao) => ({ ...descricao, ...atual })
  await atualizarJson(arquivoDosMetadados(slug), narracao, descrever).catch(() => {}) // a full disk keeps nobody out
  return { ...narracao, ...descricao }
}
