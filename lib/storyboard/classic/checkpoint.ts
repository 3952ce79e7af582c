import { readFile, rm } from 'node:fs/promises'
import path from 'node:path'
import type { Personagem } from '@/comum/episodio'
import { hashRoteiro } from '@/comum/hash'
import { mensagemDe } from '@/lib/base/erro-app'
import { escreverJsonAtomico } from '@/lib/base/json'
import { registroGlobal } from '@/lib/base/processo-global'
import { sha256 } from '@/lib/base/sha'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import type { VisualPlan } from '@/lib/storyboard/context/visual-plan'

/** Everything that a generation scene by scene has reached, so that it can go on after any interruption. */
export interface CheckpointGeracao {
  versao: '2.0'
  /** Without it the record stays in memory. */
  slug?: string
  canal: string
  /** `hashRoteiro` of the script. */
  roteiroHash: string
  /** SHA-256 of the whole trimmed script; absent in older records. */
  scriptSha256?: string
  /** The length asked for, in seconds. */
  totalSeg: number
  status: 'analyzing_script' | 'plan_ready' | 'generating_batches' | 'recoverable_error' | 'completed'
  plano: CenaPlanoGeracao[]
  /** These four come from an older way of working and keep their first values. */
  lotesConcluidos: unknown[]
  totalLotes: number
  loteAtual: number
  tentativas: number
  criadoEm: string
  atualizadoEm: string
  titulo?: string
  personagem?: Personagem
  totalCenas?: number
  /** By scene number. */
  sceneResults?: Record<string, ResultadoCenaGeracao>
  heartbeat?: string
  cemasProcessadas?: number
  visualPlan?: VisualPlan
  visualBible?: DocumentaryContext
  cenasComErro?: number[]
}

export interface CenaPlanoGeracao {
  numero: number
  narracao: string
  duracao_segundos: number
  objetivo_visual: string
  visual_mode: string
  continuity_id: string
  motion_suggestion: string
  human_required: boolean
  human_reason: string
  shots_planejados: number
}

export interface ResultadoCenaGeracao {
  /** The first three prompts; `imagens` holds all of them. */
  imagem_a: string
  imagem_b: string
  imagem_c: string
  imagens?: string[]
  duracoes_shots?: number[]
  motion_suggestion: string
  negative_prompt: string
  status: 'prompt_completed' | 'prompt_error' | 'prompt_cancelled'
  tentativas: number
  erro?: string
  savedAt: string
}

/** What could not be written, by slug or, without one, by script hash. */
const inMemory = () => registroGlobal('__lumoraMemCheckpoints', () => new Map<string, CheckpointGeracao>())

const fileOf = (slug: string): string => path.join(pastaProjeto(slug), 'geracao-checkpoint.json')

/** A new record; nothing is stored yet. */
export function criarCheckpointInicial(
  slug: string | undefined,
  canal: string,
  roteiro: string,
  totalSeg: number,
): CheckpointGeracao {
  const now = new Date().toISOString()
  return {
    versao: '2.0',
    slug,
    canal,
    roteiroHash: hashRoteiro(roteiro),
    scriptSha256: sha256(roteiro.trim()),
    totalSeg,
    status: 'analyzing_script',
    plano: [],
    lotesConcluidos: [],
    totalLotes: 0,
    loteAtual: 0,
    tentativas: 0,
    criadoEm: now,
    atualizadoEm: now,
  }
}

/** Whether a record tells of this very script. Older ones know only its beginning. */
export const ehDoRoteiro = ({ roteiroHash, scriptSha256 }: CheckpointGeracao, roteiro: string): boolean =>
  roteiroHash === hashRoteiro(roteiro) && (!scriptSha256 || scriptSha256 === sha256(roteiro.trim()))

/** Stores the record. Never fails: what the disk refuses is kept in memory. */
export async function salvarCheckpoint(checkpoint: CheckpointGeracao): Promise<void> {
  const copy = { ...checkpoint, atualizadoEm: new Date().toISOString() }
  if (!copy.slug) {
    inMemory().set(copy.roteiroHash, copy)
    return
  }
  try {
    await escreverJsonAtomico(fileOf(copy.slug), copy)
  } catch (error) {
    console.warn('[Checkpoint] Erro ao salvar no disco, usando memória:', mensagemDe(error))
    inMemory().set(copy.slug, copy)
  }
}

/** The project's record, or null. The copy in memory serves only where the file cannot be read. */
export async function carregarCheckpoint(slug: string): Promise<CheckpointGeracao | null> {
  try {
    const stored: CheckpointGeracao | null = JSON.parse(await readFile(fileOf(slug), 'utf8'))
    return stored?.versao === '2.0' ? stored : null
  } catch {
    return inMemory().get(slug) ?? null
  }
}

export async function limparCheckpoint(slug: string): Promise<void> {
  try {
    await rm(fileOf(slug))
  } catch {
    // There was none.
  }
  inMemory().delete(slug)
}
