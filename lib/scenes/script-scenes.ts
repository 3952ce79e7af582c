import { z } from 'zod'
import type { RespostaEpisodio } from '@/comum/contratos/formatos'
import type { Episodio } from '@/comum/episodio'
import { ateCancelar } from '@/lib/base/com-limite'
import { ErroApp } from '@/lib/base/erro-app'
import { lerPedido, textoExigido } from '@/lib/base/pedido'
import { cenasDeFinancas, gerarCenasFinancas } from '@/lib/roteiro/gerarRoteiro/financas'
import { CAMPOS_DO_ROTEIRO } from '@/lib/roteiro/gerarRoteiro/pedido'
import { gerarEpisodioYrvana } from '@/lib/roteiro/yrvana'
import { comJob, executarComProgresso } from '@/lib/storage/com-job'
import { carregarProjeto } from '@/lib/storage/projetos'
import { switchScenes } from './switch-scenes'

const { jobId, segPorImagem } = CAMPOS_DO_ROTEIRO
const slug = z.string().min(1).optional().catch(undefined)

const FINANCAS = z.object({
  roteiro: textoExigido('Cole o roteiro de finanças.').trim(),
  motorRoteiro: z.enum(['groq', 'github']).catch('groq'),
  ...{ segPorImagem, jobId, slug },
})

const YRVANA = z.object({
  roteiro: textoExigido('Envie o roteiro completo do Yrvana.'),
  totalSeg: z.number().nonnegative().optional().catch(undefined),
  ...{ jobId, slug },
})

/**
 * Keeps the scenes of a finished script in its project, whoever listens by then. They follow no narration: beside one they
 * count as old. What was there is set aside, since it shows other scenes.
 */
async function keepScenes(slug: string, titleBefore: string | undefined, episode: Episodio): Promise<Episodio> {
  if (!episode.cenas.length) return episode
  return switchScenes({ slug, recriar: true, inWork: false, titleBefore }, { ...episode, feitoDe: null })
}

interface Script {
  jobId?: string | undefined
  slug?: string | undefined
  cenasAlvo: number
  inicio?: [percentual: number, mensagem: string]
}

function makeScenes(script: Script, identity: unknown, write: () => Promise<Episodio>): Promise<RespostaEpisodio> {
  const { slug, ...job } = script
  const contarCenas = ({ episodio }: RespostaEpisodio) => episodio.cenas.length
  return comJob({ ...job, contarCenas }, async ({ sinal, noProjeto }) => {
    if (!slug) return { episodio: await ateCancelar(write(), sinal) }
    const before = await carregarProjeto(slug)
    if (!before) throw new ErroApp(404, 'Projeto não encontrado.')
    return noProjeto(slug, identity, async () => {
      const episode = await ateCancelar(write(), sinal)
      return { episodio: await keepScenes(slug, before.episodio?.titulo, episode) }
    })
  })
}

/** Turns a pasted finance script into scenes with captions and charts. */
export async function financeScenes(body: unknown): Promise<RespostaEpisodio> {
  const { jobId, slug, ...request } = lerPedido(FINANCAS, body)
  const { roteiro, ...options } = request
  const cenasAlvo = cenasDeFinancas(roteiro, 4)
  return makeScenes({ jobId, slug, cenasAlvo }, ['financas', request], () =>
    gerarCenasFinancas(roteiro, { ...options, jobId }),
  )
}

/** How long a script about Bitcoin is taken to be when the page does not say. */
const YRVANA_SECONDS = 900

/** Turns a pasted script about Bitcoin into the scenes of its channel. */
export async function yrvanaScenes(body: unknown): Promise<RespostaEpisodio> {
  const { jobId, slug, ...request } = lerPedido(YRVANA, body)
  const cenasAlvo = Math.max(5, Math.round((request.totalSeg ?? YRVANA_SECONDS) / 18))
  const inicio: Script['inicio'] = [3, 'Iniciando Yrvana...']
  return makeScenes({ jobId, slug, cenasAlvo, inicio }, ['yrvana', request], () =>
    executarComProgresso(jobId, 5, 55, () => gerarEpisodioYrvana({ ...request, jobId }), {
      passo: 1,
      cadaMs: 4_000,
      mensagem: 'Gerando cenas Yrvana...',
    }),
  )
}
