import type { RespostaDe } from '@/comum/contratos/rotas'
import { acompanhar } from '@/pagina/acoes/acompanhar'
import type { Contexto } from '@/pagina/acoes/executar-tarefa'
import { api, SEM_CONEXAO, textoDoErro } from '@/pagina/api/cliente'
import { obterCanal } from '@/pagina/estado/canais'
import {
  donoDoEpisodio,
  type MudancaMonologo,
  mudarEscolha,
  mudarMonologo,
  useMonologo,
} from '@/pagina/estado/monologo'
import { mudarTarefa } from '@/pagina/estado/tarefas'
import { animacaoConfirmada } from './motores'
import { darPasso, gerarIdBRV } from './passo'

export async function gerarPreviaEconomicaBRV(): Promise<void> {
  const { slug } = useMonologo.getState()
  if (!slug) return
  mudarMonologo({ erroPrevia: null, previa: null })
  const aoFalhar = (erro: unknown) => mudarMonologo({ erroPrevia: textoDoErro(erro, 'Erro ao gerar a prévia.') })
  await darPasso({ tipo: 'previa', slug, aoFalhar }, async ({ sinal }) => ({
    previa: await api('POST /api/bravelo/previa-economica/<slug>', { slug, sinal }),
  }))
}

type EstadoDoLote = RespostaDe<'GET /api/bravelo/animar-cenas-video'>

const FALHA = 'Erro ao animar cenas.'

const lerLote = (slug: string, sinal?: AbortSignal) =>
  api('GET /api/bravelo/animar-cenas-video', { consulta: { slug }, sinal })

const andamentoDe = ({ mensagemAoVivo, mensagem = '' }: NonNullable<EstadoDoLote['job']>) => mensagemAoVivo || mensagem

/** Waits for the film, which the server makes whether or not anybody looks on. */
async function esperarFilme(slug: string, { sinal, relatar }: Contexto): Promise<MudancaMonologo> {
  const lerFim = ({ job }: EstadoDoLote) => {
    if (job?.status === 'falhou') throw new Error(job.erro || FALHA)
    if (job?.status === 'concluido') return { resultado: job.resultado ?? null }
    if (job) relatar(andamentoDe(job), job.percentual)
    return undefined
  }
  const ritmo = { intervaloMs: 2500, maximoDeFalhas: 21 }
  const fim = await acompanhar(() => lerLote(slug, sinal), lerFim, sinal, ritmo)
  if (!fim) throw new Error(SEM_CONEXAO)
  return { ...fim, fase: 'animado', mensagem: 'Seu vídeo está pronto!' }
}

/** Follows the making of a film that an earlier page has begun. */
export const acompanharAnimacaoBRV = (slug: string) =>
  darPasso(
    { tipo: 'animacao', slug, mensagem: 'Retomando acompanhamento da animação...', retomada: true, falha: FALHA },
    (contexto) => esperarFilme(slug, contexto),
  )

/** Looks at once how far the film is. */
export async function atualizarAnimacaoBRV(slug: string): Promise<void> {
  const { job } = await lerLote(slug).catch(() => ({ job: null }))
  if (job?.status !== 'executando') return
  const { percentual = null } = job
  mudarTarefa({ dono: donoDoEpisodio(slug), tipo: 'animacao' }, { mensagem: andamentoDe(job), percentual })
}

export async function animarCenasBRV(): Promise<void> {
  const { slug, gerarPreviewComTransicoes, legendas, channelId } = useMonologo.getState()
  if (!slug) return
  if (!animacaoConfirmada(slug)) {
    const erro = 'Escolha e confirme o motor de animação (FFmpeg, Agnes ou Híbrido) antes de continuar.'
    mudarEscolha('motorAnimacao', { erro, trocando: true })
    return
  }
  const canal = obterCanal(channelId)?.name
  const corpo = { slug, jobId: gerarIdBRV('animar'), gerarPreviewComTransicoes, legendas, canal }
  const mensagem = 'Dando movimento às imagens...'
  const falha = 'Erro ao iniciar a animação.'
  await darPasso({ tipo: 'animacao', slug, mensagem, falha }, async (contexto) => {
    contexto.aplicar(() => mudarMonologo({ resultado: null }))
    await api('POST /api/bravelo/animar-cenas-video', { corpo, sinal: contexto.sinal })
    return esperarFilme(slug, contexto)
  })
}
