import type { Episodio } from '@/comum/episodio'
import { impressao } from '@/comum/hash'
import { duracaoDaCena } from '@/comum/hibrido'
import { type ItemLoteHibrido, type LoteHibrido, segundosDoDia } from '@/comum/lote-hibrido'
import type { DuracoesDasCenas } from '@/lib/animacao/clipes-locais'

const TOLERANCIA_SEG = 0.01

const somar = (valores: number[]) => valores.reduce((soma, valor) => soma + valor, 0)

type Cenas = Pick<Episodio, 'cenas' | 'feitoDe'>

/** Whose scenes a plan or batch is for. */
export const origemDoPlano = (slug: string, { feitoDe }: Cenas): string => impressao(slug, feitoDe)

interface Conhecidas {
  feitoDe?: string
  total: number
  /** Of all scenes together. */
  segundos?: number
}

/** Whether a plan or batch is of these scenes, by all that it tells of its own. */
export const ehDestasCenas = (slug: string, episodio: Cenas, { feitoDe, total, segundos }: Conhecidas): boolean =>
  (feitoDe === undefined || feitoDe === origemDoPlano(slug, episodio)) &&
  episodio.cenas.length === total &&
  (segundos === undefined || Math.abs(somar(episodio.cenas.map(duracaoDaCena)) - segundos) <= TOLERANCIA_SEG)

/** How long the clips of these scenes are to last. */
export const duracoesPlanejadas = (itens: ItemLoteHibrido[]): DuracoesDasCenas =>
  new Map(itens.map(({ numeroCena, duracaoPlanejadaSeg }) => [numeroCena, duracaoPlanejadaSeg]))

export interface ValidacaoConsistenciaHibrida {
  ok: boolean
  duracaoSomaItensSeg: number
  duracaoTotalTimelineSeg: number
  diferencaSeg: number
  segundosAgnesGerados: number
  segundosAgnesUtilizados: number
  segundosDesperdicados: number
  erros: string[]
}

/** Whether a batch's clips fill the film, and Agnes films no less than it shows. */
export function validarConsistenciaTimelineHibrida(
  { itens }: Pick<LoteHibrido, 'itens'>,
  totalSeg: number,
): ValidacaoConsistenciaHibrida {
  const soma = somar(itens.map(({ duracaoPlanejadaSeg }) => duracaoPlanejadaSeg))
  const filmados = itens.filter(({ providerPlanejado }) => providerPlanejado === 'agnes')
  const gerados = somar(filmados.map(segundosDoDia))
  const utilizados = somar(filmados.map(({ duracaoPlanejadaSeg }) => duracaoPlanejadaSeg))
  const erros = [
    Math.abs(soma - totalSeg) > TOLERANCIA_SEG &&
      `Soma das durações dos itens do lote (${soma.toFixed(3)}s) diverge da duração total da timeline (${totalSeg.toFixed(3)}s).`,
    gerados - utilizados < -0.001 && 'Segundos Agnes utilizados excedem os gerados — inconsistência no plano.',
  ].filter((erro) => erro !== false)
  return {
    ok: !erros.length,
    duracaoSomaItensSeg: soma,
    duracaoTotalTimelineSeg: totalSeg,
    diferencaSeg: soma - totalSeg,
    segundosAgnesGerados: gerados,
    segundosAgnesUtilizados: utilizados,
    segundosDesperdicados: Math.max(0, gerados - utilizados),
    erros,
  }
}
