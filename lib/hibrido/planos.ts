import type { Episodio } from '@/comum/episodio'
import type { PlanoEconomicoHibrido, PlanoHibrido } from '@/comum/hibrido'
import { ehDestasCenas } from './consistencia'
import { carregarPlanoEconomicoHibrido } from './plano-economico'
import { carregarPlanoHibrido } from './plano-preset'

// A plan that was made for other scenes counts as none.

export async function planoAplicado(slug: string, episodio: Episodio, pasta?: string): Promise<PlanoHibrido | null> {
  const plano = await carregarPlanoHibrido(slug, pasta)
  return plano && ehDestasCenas(episodio, plano.total, plano.duracaoTotalSeg) ? plano : null
}

export async function planoDoOrcamento(
  slug: string,
  episodio: Episodio,
  pasta?: string,
): Promise<PlanoEconomicoHibrido | null> {
  const plano = await carregarPlanoEconomicoHibrido(slug, pasta)
  return plano && ehDestasCenas(episodio, plano.total, plano.duracaoTotalAntesSeg) ? plano : null
}
