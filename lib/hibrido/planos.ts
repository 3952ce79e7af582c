import type { Episodio } from '@/comum/episodio'
import type { PlanoEconomicoHibrido, PlanoHibrido } from '@/comum/hibrido'
import { emFila } from '@/lib/base/processo-global'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { ehDestasCenas } from './consistencia'
import { carregarPlanoEconomicoHibrido } from './plano-economico'
import { carregarPlanoHibrido } from './plano-preset'

/** While a batch is begun by the plans, nobody changes them: what was agreed to is what is ordered. */
export const comPlanosParados = <T>(slug: string, fn: () => Promise<T>): Promise<T> =>
  emFila(`planos-hibridos:${pastaProjeto(slug)}`, fn)

// A plan that was made for other scenes counts as none.

export async function planoAplicado(slug: string, episodio: Episodio, pasta?: string): Promise<PlanoHibrido | null> {
  const plano = await carregarPlanoHibrido(slug, pasta)
  return plano && ehDestasCenas(slug, episodio, { ...plano, segundos: plano.duracaoTotalSeg }) ? plano : null
}

export async function planoDoOrcamento(slug: string, episodio: Episodio): Promise<PlanoEconomicoHibrido | null> {
  const plano = await carregarPlanoEconomicoHibrido(slug)
  return plano && ehDestasCenas(slug, episodio, { ...plano, segundos: plano.duracaoTotalAntesSeg }) ? plano : null
}
