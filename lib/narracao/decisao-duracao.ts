import path from 'node:path'
import type { DecisaoDuracao } from '@/comum/narracao'
import { comoTexto, ehRegistro } from '@/comum/registro'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { sha256, sha256DoArquivo } from '@/lib/base/sha'
import { limparSlug, pastaProjeto } from '@/lib/storage/pasta-projeto'
import { resolverAudioPath } from './qv-audio-pipeline'

const arquivo = (slug: string) => path.join(pastaProjeto(slug), 'duration-decision.json')

const hashDaNarracao = async (slug: string) => sha256DoArquivo(await resolverAudioPath(slug))

interface Contexto {
  slug: string
  roteiro: string
  plannedDurationMs: number
}

async function aceitar({ slug, roteiro, plannedDurationMs }: Contexto, duracaoMs: number): Promise<DecisaoDuracao> {
  const decisao: DecisaoDuracao = {
    status: 'accepted_real_duration',
    narrationHash: await hashDaNarracao(slug),
    narrationDurationMs: Number.isFinite(duracaoMs) ? duracaoMs : 0,
    plannedDurationMs,
    scriptHash: sha256(roteiro),
    acceptedAt: new Date().toISOString(),
    version: 1,
  }
  await escreverJsonAtomico(arquivo(slug), decisao)
  return decisao
}

/** Whether the acceptance was given for this very script, sound and planned length. */
async function conferir({ slug, roteiro, plannedDurationMs }: Contexto) {
  const [decisao, narrationHash] = await Promise.all([
    lerJsonSeguro<DecisaoDuracao | null>(arquivo(slug), null),
    hashDaNarracao(slug).catch(() => null),
  ])
  const valido =
    narrationHash !== null &&
    decisao?.status === 'accepted_real_duration' &&
    decisao.version === 1 &&
    decisao.narrationHash === narrationHash &&
    decisao.scriptHash === sha256(roteiro) &&
    Number(decisao.plannedDurationMs) === plannedDurationMs
  return { decisao, valido }
}

/** Accepts the real length of a project's narration, or tells whether an acceptance still holds. */
export async function decidirDuracao(slugPedido: string, corpo: unknown) {
  const slug = limparSlug(slugPedido)
  if (!ehRegistro(corpo)) throw new ErroApp(400, 'corpo inválido')
  const { action, scriptTexto, plannedDurationMs, narrationDurationMs } = corpo
  const planejada = plannedDurationMs === undefined ? Number.NaN : Number(plannedDurationMs)
  if (!Number.isFinite(planejada)) throw new ErroApp(400, 'plannedDurationMs obrigatório')
  const contexto = { slug, roteiro: comoTexto(scriptTexto), plannedDurationMs: planejada }
  try {
    if (action === 'accept') {
      return { ok: true as const, decisao: await aceitar(contexto, Number(narrationDurationMs)), valido: true }
    }
    if (action === 'check') return { ok: true as const, ...(await conferir(contexto)) }
  } catch (erro) {
    throw new ErroApp(500, mensagemDe(erro) || 'Falha ao processar a decisão de duração.', { cause: erro })
  }
  throw new ErroApp(400, "action inválida — esperado 'accept' ou 'check'.")
}
