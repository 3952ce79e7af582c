import path from 'node:path'
import type { TarefaDoProjeto } from '@/comum/projeto'
import { type ChaveVozDoreRavizov, VOZES_DORERAVIZOV } from '@/comum/vozes'
import { estaEncomendado, falhaDaEncomenda, lerEncomendas } from '@/lib/base/encomenda'
import { sha256 } from '@/lib/base/sha'
import { dirQV } from './arquivos-do-projeto'
import { carregarProjeto } from './projetos'
import { lerRegistroDaNarracao } from './registro-da-narracao'
import { tarefasDe } from './tarefas'

/** Where the paid narrations of a project are on record until they are stored. */
export const arquivoDasFalas = (slug: string): string => path.join(dirQV(slug), '_encomendas.json')

/** By which the order of a text is found again; `voiceId` is the service's own. */
export const nomeDaFala = (texto: string, voiceId: string): string => sha256(JSON.stringify([texto, voiceId]))

/** The narration of the project's script that was ordered and never came. */
async function falaQueFalta(slug: string): Promise<TarefaDoProjeto | undefined> {
  const arquivo = arquivoDasFalas(slug)
  const encomendas = await lerEncomendas(arquivo)
  if (!Object.keys(encomendas).length) return undefined
  const narracao = await lerRegistroDaNarracao(slug)
  const texto = (await carregarProjeto(slug))?.roteiro?.trim() ?? ''
  for (const voz of Object.keys(VOZES_DORERAVIZOV) as ChaveVozDoreRavizov[]) {
    const nome = nomeDaFala(texto, VOZES_DORERAVIZOV[voz].id)
    const encomenda = encomendas[nome]
    if (!encomenda || estaEncomendado(arquivo, nome)) continue
    // A server that was killed after it came could not forget its order.
    if (narracao?.voiceId === voz && narracao.generatedAt > encomenda.feitaEm) continue
    const quem = { provedor: 'doreravizov', voz, perfil: null } as const
    return { tipo: 'narracao', quem, falha: falhaDaEncomenda('narração', encomenda) }
  }
}

/** What runs for a project and how the last of each kind failed, also where the server has been restarted since. */
export async function situacaoDasTarefas(slug: string): Promise<TarefaDoProjeto[]> {
  const tarefas = tarefasDe(slug)
  if (tarefas.some(({ tipo }) => tipo === 'narracao')) return tarefas
  const falta = await falaQueFalta(slug)
  return falta ? [...tarefas, falta] : tarefas
}
