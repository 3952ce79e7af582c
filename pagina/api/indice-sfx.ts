import { queryOptions, useQuery } from '@tanstack/react-query'
import { useMemo } from 'react'
import type { SfxClassificado } from '@/comum/bibliotecas'
import type { TipoSfx } from '@/comum/edicao'
import { api } from './cliente'
import { consultas } from './consultas'
import { criarPorSalvar, type PorSalvar } from './por-salvar'
import { salvarConfigSerializada } from './salvar-config'

/** What each effect of the library sounds like. */
const consultaIndiceSfx = queryOptions({
  queryKey: ['biblioteca', 'indice-sfx'],
  queryFn: async ({ signal }) => (await api('GET /api/sfx/indice', { sinal: signal })).itens,
})

/** Listens to what is new or has changed. */
export async function reclassificarBibliotecaSfx(): Promise<void> {
  const { itens } = await api('POST /api/sfx/indice')
  consultas.setQueryData(consultaIndiceSfx.queryKey, itens)
}

const [useCorrecoes, mostrarEnquanto] = criarPorSalvar<TipoSfx | null>()

const corrigir = (itens: SfxClassificado[], correcoes: PorSalvar<TipoSfx | null>): SfxClassificado[] =>
  itens.map((item) => {
    const correcao = correcoes[item.caminho]
    if (!correcao) return item
    const { valor } = correcao
    return { ...item, categoriaManual: valor, categoriaEfetiva: valor ?? item.categoriaSugerida }
  })

/** The user knows better what a file sounds like; null goes back to the suggestion. */
export const corrigirCategoriaSfx = (caminho: string, categoria: TipoSfx | null): Promise<void> =>
  mostrarEnquanto(caminho, categoria, () =>
    salvarConfigSerializada('POST /api/sfx/categoria', { caminho, categoria }, () => {
      const correcao = { [caminho]: { valor: categoria } }
      consultas.setQueryData(consultaIndiceSfx.queryKey, (itens) => itens && corrigir(itens, correcao))
    }),
  )

/** The effects with what they sound like, the latest corrections among them. */
export function useIndiceSfx() {
  const { data, error, isFetching, refetch } = useQuery(consultaIndiceSfx)
  const correcoes = useCorrecoes()
  const itens = useMemo(() => data && corrigir(data, correcoes), [data, correcoes])
  return { itens, erro: isFetching ? null : error, reler: () => void refetch() }
}
