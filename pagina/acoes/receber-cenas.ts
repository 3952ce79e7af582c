import type { Episodio } from '@/comum/episodio'
import type { Projeto } from '@/comum/projeto'
import { relerEdicao } from '@/pagina/api/edicao'
import { recarregarImagens } from '@/pagina/api/imagens'
import { limparEstadoImagens } from '@/pagina/estado/imagens'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { levarRevisao, limparRevisao } from '@/pagina/estado/revisao-storyboard'
import type { Contexto } from './executar-tarefa'
import { relerProjeto } from './ler-projeto'

/** The server has given a project new scenes: the page shows them as they are stored. Tells whether it did. */
export async function receberCenas(
  slug: string,
  episodio: Episodio,
  { sinal, aplicar }: Pick<Contexto, 'sinal' | 'aplicar'>,
): Promise<boolean> {
  recarregarImagens(slug)
  relerEdicao(slug) // a new narration may bring the subtitles that were missing
  const naPagina = aplicar(() => {
    limparEstadoImagens()
    limparRevisao()
    mudarProjeto({ episodio, cenasDe: episodio.feitoDe ?? null, segmentacaoFalhou: false, pastaFinal: '' })
  })
  if (!naPagina && !sinal.aborted) await relerProjeto(slug)
  return naPagina
}

/** A project has changed behind the page, which gets it as it is by now; new scenes come with their pictures. */
export async function trazerCenasNovas(slug: string): Promise<Projeto | undefined> {
  const antes = useProjeto.getState().episodio
  const guardado = await relerProjeto(slug)
  const { episodio, slugSalvo } = useProjeto.getState()
  if (slug !== slugSalvo || episodio?.feitoDe === antes?.feitoDe) return guardado
  levarRevisao(antes, episodio)
  limparEstadoImagens()
  recarregarImagens(slug)
  return guardado
}
