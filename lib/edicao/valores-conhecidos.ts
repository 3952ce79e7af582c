import type { SecaoEdicao, SecoesEdicao } from '@/comum/edicao'
import { comoRegistro, type Registro } from '@/comum/registro'
import { PADROES_DOS_STORES } from '@/lib/ajustes/stores'
import { ESCOLHAS } from './entrada'

/** Where the default is null, a text may stand instead, but for these. Earlier versions stored the year as a number. */
const NO_LUGAR_DE_NULL: Record<string, string[]> = { anoManual: ['string', 'number'], duracaoSeg: ['number'] }

function cabe(secao: SecaoEdicao, campo: string, valor: unknown): boolean {
  const escolhas = comoRegistro((ESCOLHAS as Registro)[secao])[campo]
  if (escolhas) return (escolhas as unknown[]).includes(valor)
  const padroes: Registro = { ...PADROES_DOS_STORES[secao] }
  if (!(campo in padroes)) return true
  if (padroes[campo] !== null) return valor !== null && typeof valor === typeof padroes[campo]
  return valor === null || (NO_LUGAR_DE_NULL[campo] ?? ['string']).includes(typeof valor)
}

/** One layer of a section as it was stored. What a field cannot hold counts as not set, so that the layer below shows. */
export const soConhecidos = <S extends SecaoEdicao>(secao: S, camada: unknown): Partial<SecoesEdicao[S]> =>
  Object.fromEntries(
    Object.entries(comoRegistro(camada)).filter(([campo, valor]) => cabe(secao, campo, valor)),
  ) as Partial<SecoesEdicao[S]>
