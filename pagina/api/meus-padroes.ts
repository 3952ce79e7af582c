import { queryOptions } from '@tanstack/react-query'
import type { CorpoDe } from '@/comum/contratos/rotas'
import { api } from './cliente'
import { consultas } from './consultas'
import { consultaCatalogoDeVozes } from './voz-projeto'

/** What the user has set for all new projects. */
export const consultaMeusPadroes = queryOptions({
  queryKey: ['meus-padroes'],
  queryFn: ({ signal }) => api('GET /api/meus-padroes', { sinal: signal }),
})

type Mudanca = CorpoDe<'POST /api/meus-padroes'>

/** Sets or removes a default. Projects that say nothing else take the new one. */
export async function mudarMeusPadroes(corpo: Mudanca): Promise<void> {
  const { categoria } = await api('POST /api/meus-padroes', { corpo })
  if (categoria === 'voz') {
    consultas.invalidateQueries({ queryKey: ['voz-do-projeto'] })
    consultas.invalidateQueries(consultaCatalogoDeVozes)
  } else consultas.invalidateQueries({ queryKey: ['edicao'] })
  await consultas.invalidateQueries(consultaMeusPadroes)
}

export type CategoriaPadrao = Mudanca['categoria']
