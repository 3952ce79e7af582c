import { api, ErroApi, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { ajustesProntos } from '@/pagina/api/edicao'
import { consultaSfxDaReferencia } from '@/pagina/api/previa'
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

/** Makes the first minute of the film. The last preview stays until this one is ready. */
export async function gerarPrevia60s(): Promise<void> {
  const { slugSalvo: slug, referenciaPrevia } = useProjeto.getState()
  if (!slug) {
    mudarProjeto({ erroPrevia: 'Nenhum projeto ativo.' })
    return
  }
  await fazer(slug, async () => {
    const corpo = { slug, janelaSeg: 60, ...(referenciaPrevia && { referenciaCaminho: referenciaPrevia }) }
    try {
      return (await api('POST /api/quorvel/preview-60s', { corpo })).jobId
    } catch (erro) {
      throw erro instanceof ErroApi ? new Error(textoDoErro(erro, 'Erro ao iniciar a prévia.')) : erro
    }
  })
}
