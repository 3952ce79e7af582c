import type { Projeto } from '@/comum/projeto'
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
 * The page gets what the server has stored of a project by now, unless another one is open. What was typed into name and
 * script and is not stored yet stays. Gives what was read.
 */
export async function relerProjeto(slug: string): Promise<Projeto | undefined> {
  const aberto = () => slug === useProjeto.getState().slugSalvo
  const lido = aberto() && (await lerProjeto(slug))
  if (!lido || !aberto()) return undefined
  const { projeto, narracao } = lido
  const atual = useProjeto.getState()
  mudarProjeto({
    ...narracao,
    episodio: projeto.episodio,
    duracaoPedidaSeg: projeto.duracaoPedidaSeg ?? null,
    ...(!temEdicaoPorSalvar(atual) && { roteiro: projeto.roteiro, roteiroSalvo: projeto.roteiro }),
    ...(atual.nomeProjeto.trim() === atual.nomeSalvo && { nomeProjeto: projeto.nome }),
    nomeSalvo: projeto.nome,
  })
  return projeto
}
