import { useQuery } from '@tanstack/react-query'
import type { PreviaDoProjeto } from '@/comum/previa'
import type { VideoReferencia } from '@/comum/referencias'
import { api, ErroApi, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { ajustesProntos } from '@/pagina/api/edicao'
import { consultaSfxDaReferencia } from '@/pagina/api/previa'
import { consultaReferencias } from '@/pagina/api/referencias'
import { consultaVideoFinal } from '@/pagina/api/video-final'
import { useVideoFinal } from '@/pagina/estado/documentario'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { abrirSobreposicao } from '@/pagina/estado/tela'
import { executarTarefa, type Relatar } from './executar-tarefa'

const INTERVALO_MS = 1200

/** Asks for a preview: the user confirms how it is made, with every change made so far. */
export async function abrirConfirmacaoPrevia(): Promise<void> {
  if (await ajustesProntos()) abrirSobreposicao('previa')
}

async function lerJob(jobId: string) {
  try {
    return await api('GET /api/quorvel/preview-60s/progresso/<jobId>', { jobId })
  } catch (erro) {
    if (!(erro instanceof ErroApi)) throw erro
    const sumiu = erro.dados.status === 'nao_encontrado'
    throw new Error(sumiu ? 'Job da prévia não encontrado (pode ter expirado).' : 'Perdeu contato com o job da prévia.')
  }
}

async function esperarPrevia(jobId: string, relatar: Relatar): Promise<void> {
  for (;;) {
    await new Promise((passar) => setTimeout(passar, INTERVALO_MS))
    const { status, mensagem, erro } = await lerJob(jobId)
    relatar(mensagem ?? '')
    if (status === 'erro') throw new Error(erro || 'Erro ao gerar a prévia.')
    if (status === 'concluido') return
  }
}

/** Follows a preview to its end. What came of it is read from the server, where it stays. */
function fazer(slug: string, comecar: () => Promise<string>): Promise<unknown> {
  mudarProjeto({ erroPrevia: '' })
  return executarTarefa(
    {
      tipo: 'previa',
      slug,
      cancelar: false,
      mensagem: 'Preparando cenas',
      aoFalhar: (erro, aplicar) => aplicar(() => mudarProjeto({ erroPrevia: textoDoErro(erro) })),
    },
    async ({ relatar }) => {
      await esperarPrevia(await comecar(), relatar)
      consultas.invalidateQueries(consultaSfxDaReferencia(slug))
    },
  )
}

/** The page was loaded anew, or another window has begun the preview. */
export const acompanharPrevia = (slug: string, jobId: string) => fazer(slug, async () => jobId)

/** The film that the next preview takes its effects from: the user's choice, else that of the last preview. */
const referenciaPedida = (escolhida: string | null, previa: PreviaDoProjeto | null | undefined): string =>
  escolhida ?? previa?.resultado.timelineSfxReferenciaId ?? ''

const seExistir = (pedida: string, videos: VideoReferencia[] = []): string =>
  videos.some(({ caminho }) => caminho === pedida) ? pedida : ''

export function useReferenciaDaPrevia() {
  const escolhida = useProjeto((projeto) => projeto.referenciaPrevia)
  const { previa } = useVideoFinal()
  const videos = useQuery(consultaReferencias).data?.itens
  return { videos, referencia: seExistir(referenciaPedida(escolhida, previa), videos) }
}

async function lerReferencia(slug: string): Promise<string> {
  const previa = consultas.getQueryData(consultaVideoFinal(slug).queryKey)?.previa
  const pedida = referenciaPedida(useProjeto.getState().referenciaPrevia, previa)
  return pedida && seExistir(pedida, (await consultas.ensureQueryData(consultaReferencias)).itens)
}

/** Makes the first minute of the film. The last preview stays until this one is ready. */
export async function gerarPrevia60s(): Promise<void> {
  const { slugSalvo: slug } = useProjeto.getState()
  if (!slug) {
    mudarProjeto({ erroPrevia: 'Nenhum projeto ativo.' })
    return
  }
  await fazer(slug, async () => {
    try {
      const referenciaCaminho = await lerReferencia(slug)
      const corpo = { slug, janelaSeg: 60, ...(referenciaCaminho && { referenciaCaminho }) }
      return (await api('POST /api/quorvel/preview-60s', { corpo })).jobId
    } catch (erro) {
      throw erro instanceof ErroApi ? new Error(textoDoErro(erro, 'Erro ao iniciar a prévia.')) : erro
    }
  })
}
