import { queryOptions, useQuery } from '@tanstack/react-query'
import { useMemo } from 'react'
import { create } from 'zustand'
import type { SfxClassificado } from '@/comum/bibliotecas'
import type { TipoSfx } from '@/comum/edicao'
import { api } from './cliente'
import { consultas } from './consultas'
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

type Correcoes = Record<string, { categoria: TipoSfx | null } | undefined>

/** What the user has said of single files and the server has not stored yet. It lies over what was read. */
const useCorrecoes = create<Correcoes>(() => ({}))

const corrigir = (itens: SfxClassificado[], correcoes: Correcoes): SfxClassificado[] =>
  itens.map((item) => {
    const correcao = correcoes[item.caminho]
    if (!correcao) return item
    const { categoria } = correcao
    return { ...item, categoriaManual: categoria, categoriaEfetiva: categoria ?? item.categoriaSugerida }
  })

/** The user knows better what a file sounds like; null goes back to the suggestion. */
export async function corrigirCategoriaSfx(caminho: string, categoria: TipoSfx | null): Promise<void> {
  const correcao = { categoria }
  useCorrecoes.setState({ [caminho]: correcao })
  await salvarConfigSerializada(
    'POST /api/sfx/categoria',
    () => ({ caminho, categoria }),
    () =>
      consultas.setQueryData(consultaIndiceSfx.queryKey, (itens) => itens && corrigir(itens, { [caminho]: correcao })),
  )
  if (useCorrecoes.getState()[caminho] === correcao) useCorrecoes.setState({ [caminho]: undefined })
}

/** The effects with what they sound like, the latest corrections among them. */
export function useIndiceSfx() {
  const { data, error, isFetching, refetch } = useQuery(consultaIndiceSfx)
  const correcoes = useCorrecoes()
  const itens = useMemo(() => data && corrigir(data, correcoes), [data, correcoes])
  return { itens, erro: isFetching ? null : error, reler: () => void refetch() }
}
