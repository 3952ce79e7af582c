import { ehPerfilNarracao } from '@/comum/vozes'
import { api, ErroApi } from '@/pagina/api/cliente'
import { type EstadoProjeto, mudarProjeto, temEdicaoPorSalvar, useProjeto } from '@/pagina/estado/projeto'

/** The narration as the server's own record has it: that a project is narrated never depends on its episode. */
async function lerNarracao(slug: string): Promise<{ narracao: Partial<EstadoProjeto>; copiaDoRoteiro: string }> {
  const estado = await api('GET /api/projetos/<slug>/qv-state', { slug }).catch((erro) => {
    if (erro instanceof ErroApi && erro.status === 404) return null
    throw erro // not knowing is no answer: the user would be asked to pay again
  })
  if (!estado) return { narracao: {}, copiaDoRoteiro: '' }
  const { totalDurationSec, duracaoPlanejadaSeg, feitoDe, voiceId, ttsProvider, perfilNarracaoAzure } = estado
  const narracao = {
    duracaoAudioSeg: totalDurationSec || null,
    duracaoPlanejadaSeg,
    narracaoFeitaDe: feitoDe,
    vozNarrada: voiceId || null,
    provedorNarrado: ttsProvider === 'azureSpeech' ? ('azureSpeech' as const) : ('doreravizov' as const),
    perfilNarrado: ehPerfilNarracao(perfilNarracaoAzure) ? perfilNarracaoAzure : null,
    cenasDe: estado.cenasDe,
  }
  return { narracao, copiaDoRoteiro: estado.roteiro ?? '' }
}

/** All that the server has stored of a project. */
export async function lerProjeto(slug: string) {
  const [guardado, narrado] = await Promise.all([api('GET /api/projetos/<slug>', { slug }), lerNarracao(slug)])
  return { ...guardado, ...narrado }
}

/**
 * Work for a project has ended: the page gets what the server has stored by now, unless another one is open. `nome` is
 * the project's name from before; one that was typed meanwhile stays.
 */
export async function relerProjeto(slug: string, nome?: string): Promise<void> {
  const aberto = () => slug === useProjeto.getState().slugSalvo
  const lido = aberto() && (await lerProjeto(slug))
  if (!lido || !aberto()) return
  const { projeto, narracao } = lido
  const atual = useProjeto.getState()
  mudarProjeto({
    ...narracao,
    episodio: projeto.episodio,
    duracaoPedidaSeg: projeto.duracaoPedidaSeg ?? null,
    ...(!temEdicaoPorSalvar(atual) && { roteiro: projeto.roteiro, roteiroSalvo: projeto.roteiro }),
    ...(nome === atual.nomeProjeto && { nomeProjeto: projeto.nome }),
  })
}
