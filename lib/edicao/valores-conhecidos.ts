import {
  MARCA_DAGUA_POSICOES,
  MUSICA_MODOS,
  MUSICA_MODOS_MIXAGEM,
  type SecaoEdicao,
  type SecoesEdicao,
  SFX_INTENSIDADES,
} from '@/comum/edicao'
import { LEGENDA_CORES_VALIDAS, LEGENDA_ESTILOS_VALIDOS, LEGENDA_MODOS_VALIDOS } from '@/comum/legendas'
import { comoRegistro, type Registro } from '@/comum/registro'
import { TRANSICAO_MODOS } from '@/comum/transicoes'
import { PADROES_DOS_STORES } from '@/lib/ajustes/stores'

/** What these fields choose from. Every other one shows by its default what it holds. */
const ESCOLHAS: { [S in SecaoEdicao]?: { [C in keyof SecoesEdicao[S]]?: readonly SecoesEdicao[S][C][] } } = {
  abertura: { anoModo: ['automatico', 'manual'] },
  legenda: { estilo: LEGENDA_ESTILOS_VALIDOS, modo: LEGENDA_MODOS_VALIDOS, cor: LEGENDA_CORES_VALIDAS },
  marcaDagua: { posicao: MARCA_DAGUA_POSICOES },
  musica: { modo: MUSICA_MODOS, modoMixagem: MUSICA_MODOS_MIXAGEM },
  sfx: { intensidade: SFX_INTENSIDADES },
  transicoes: { modo: TRANSICAO_MODOS },
}

/** Where the default is null, a text may stand instead; in these something else. Earlier versions stored the year as a number. */
const NO_LUGAR_DE_NULL: Record<string, string[]> = { anoManual: ['string', 'number'], duracaoSeg: ['number'] }

function cabe(secao: SecaoEdicao, campo: string, valor: unknown): boolean {
  const escolhas: Registro = ESCOLHAS[secao] ?? {}
  if (campo in escolhas) return (escolhas[campo] as unknown[]).includes(valor)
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
