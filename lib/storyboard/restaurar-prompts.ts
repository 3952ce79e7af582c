import type { RespostaPromptsCorrompidos, RespostaRestaurarPrompts } from '@/comum/contratos/storyboard'
import type { Episodio } from '@/comum/episodio'
import { tomadasDoEpisodio } from '@/comum/imagens/chave'
import type { Projeto } from '@/comum/projeto'
import { comoNumero, comoTexto, type Registro } from '@/comum/registro'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { ultimoComponente } from '@/lib/base/pastas'
import { comJob } from '@/lib/storage/com-job'
import { atualizarJob } from '@/lib/storage/jobs'
import { alterarProjeto, carregarProjeto } from '@/lib/storage/projetos'
import { relatorioPromptsCorrompidos } from './classic/prompt-classifier'
import { aplicarPrompts, type PromptsPorCena, restaurarPromptsEpisodio } from './classic/prompt-restore'
import { QV_ESTILO } from './classic/quorvel-padroes'

const CENAS_POR_LOTE = 5
const EXEMPLOS = 5

async function lerEpisodio(pedido: unknown): Promise<{ slug: string; episodio: Episodio }> {
  if (!pedido) throw new ErroApp(400, 'Parâmetro slug obrigatório')
  const slug = ultimoComponente(comoTexto(pedido))
  const episodio = (await carregarProjeto(slug))?.episodio
  if (!episodio) throw new ErroApp(404, 'Projeto não encontrado')
  return { slug, episodio }
}

/** Which shots of a project have a prompt that no picture can be made of. */
export async function contarPromptsCorrompidos(pedido: string | null): Promise<RespostaPromptsCorrompidos> {
  const { slug, episodio } = await lerEpisodio(pedido)
  const { detalhes, ...relatorio } = relatorioPromptsCorrompidos(episodio.cenas)
  const { tomadasCorrompidas, totalTomadas } = relatorio
  return {
    slug,
    titulo: episodio.titulo,
    ...relatorio,
    percentualCorrompido: totalTomadas ? Math.round((tomadasCorrompidas / totalTomadas) * 100) : 0,
    precisaRestauracao: tomadasCorrompidas > 0,
    exemplos: detalhes.slice(0, EXEMPLOS),
  }
}

/** How many shots have a prompt of this restoration by now: neither the one from before, nor one of the user's. */
function contarRestauradas(antes: Episodio, restaurado: Episodio, agora: Episodio): number {
  const promptsDe = (episodio: Episodio) =>
    new Map(tomadasDoEpisodio(episodio).map(({ chave, tomada }) => [chave, tomada.prompt]))
  const [velhos, atuais] = [promptsDe(antes), promptsDe(agora)]
  return [...promptsDe(restaurado)].filter(([chave, p]) => p !== velhos.get(chave) && p === atuais.get(chave)).length
}

async function restaurar(slug: string, jobId: string, porLote: number, sinal: AbortSignal) {
  const { episodio: achado } = await lerEpisodio(slug)
  // All prompts so far each time: a page that is open meanwhile may have stored the damaged ones again.
  const guardar = (prompts: PromptsPorCena, mudar = (projeto: Projeto): Projeto => projeto) =>
    alterarProjeto(slug, (projeto) =>
      projeto.episodio ? mudar({ ...projeto, episodio: aplicarPrompts(projeto.episodio, achado, prompts) }) : projeto,
    )
  const { prompts, relatorio } = await restaurarPromptsEpisodio(achado, {
    slug,
    jobId,
    porLote,
    sinal,
    aoConcluirLote: async (prontos) => void (await guardar(prontos)),
  })
  const { episodio } = await guardar(prompts, (projeto) => ({
    ...projeto,
    episodio: projeto.episodio && { ...projeto.episodio, estiloPrompt: 'quorvel', estilo: QV_ESTILO },
    projeto: {
      ...projeto.projeto,
      visualPromptSchemaVersion: '2.0',
      ultimaRestauracaoQV: new Date().toISOString(),
    },
  }))
  const restauradas = contarRestauradas(achado, aplicarPrompts(achado, achado, prompts), episodio ?? achado)
  if (jobId) {
    atualizarJob(jobId, { percentual: 65, mensagem: `Restauração concluída: ${restauradas} prompts atualizados.` })
  }
  const { totalTomadas, tomadasCorrompidas, cenasAfetadas } = relatorio
  return {
    sucesso: true as const,
    slug,
    tomadasRestauradas: restauradas,
    tomadasPreservadas: totalTomadas - restauradas,
    cenasAfetadas,
    relatorioOriginal: { tomadasCorrompidas, totalTomadas },
  }
}

/** Has the text model write a project's damaged prompts anew. Each batch is stored at once: a later run does the rest. */
export async function restaurarPrompts(corpo: Registro, pagina: AbortSignal): Promise<RespostaRestaurarPrompts> {
  const { slug, episodio } = await lerEpisodio(corpo.slug)
  const { tomadasCorrompidas, cenasAfetadas } = relatorioPromptsCorrompidos(episodio.cenas)
  if (!tomadasCorrompidas) {
    return { mensagem: 'Nenhum prompt corrompido encontrado. Projeto já está íntegro.', tomadasRestauradas: 0 }
  }
  const jobId = comoTexto(corpo.jobId)
  const pedidas = Math.floor(comoNumero(corpo.cenesPorlote) ?? 0)
  const porLote = pedidas >= 1 ? pedidas : CENAS_POR_LOTE
  return comJob(
    {
      jobId,
      cenasAlvo: cenasAfetadas,
      contarCenas: ({ tomadasRestauradas }: RespostaRestaurarPrompts) => tomadasRestauradas,
      pagina,
      inicio: [2, `Iniciando restauração: ${tomadasCorrompidas} prompts corrompidos...`],
    },
    ({ sinal, noProjeto }) => noProjeto(slug, ['restaurar prompts'], () => restaurar(slug, jobId, porLote, sinal)),
  ).catch((erro) => {
    throw mensagemDe(erro) ? erro : new ErroApp(500, 'Erro na restauração', { cause: erro })
  })
}
