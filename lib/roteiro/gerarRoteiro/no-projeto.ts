import type { PedidoDocumentario, RespostaDocumentario } from '@/comum/contratos/roteiro'
import type { Episodio } from '@/comum/episodio'
import { ErroApp } from '@/lib/base/erro-app'
import { alterarProjeto, carregarProjeto } from '@/lib/storage/projetos'
import { tarefaDoProjeto } from '@/lib/storage/tarefas'

/** What is told, a paragraph for each scene. */
const textoDe = ({ cenas }: Episodio): string =>
  cenas
    .map(({ narracao }) => narracao.trim())
    .filter(Boolean)
    .join('\n\n')

/** Has a project's script written and stores it there, whoever listens by then. A text that changed meanwhile stays. */
export async function escreverNoProjeto(
  slug: string,
  { jobId, ...pedido }: PedidoDocumentario,
  escrever: () => Promise<RespostaDocumentario>,
): Promise<RespostaDocumentario> {
  const antes = await carregarProjeto(slug)
  if (!antes) throw new ErroApp(404, 'Projeto não encontrado.')
  return tarefaDoProjeto<RespostaDocumentario>(slug, { tipo: 'roteiro', jobId }, pedido, async ({ responder }) => {
    const resposta = await escrever()
    const { episodio } = resposta
    const roteiro = textoDe(episodio)
    if (!roteiro) throw new ErroApp(500, 'O roteiro gerado ficou vazio — tente novamente.')
    let guardado = false
    await alterarProjeto(slug, (atual) => {
      guardado = atual.roteiro === antes.roteiro
      if (!guardado) return atual
      // Without a name of its own the project bears that of its theme until then.
      const nome = atual.nome === pedido.tema.trim() ? episodio.titulo : atual.nome
      const { duracaoPedidaSeg } = pedido
      return { ...atual, nome, roteiro, duracaoPedidaSeg, atualizadoEm: new Date().toISOString() }
    })
    responder({ ...resposta, guardado })
  })
}
