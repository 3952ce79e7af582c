import { queryOptions } from '@tanstack/react-query'
import type { OfertaDeModelos, PreferenciaDeModelo } from '@/comum/contratos/roteiro'
import { imagensDoPack, PACK_COMPARACAO } from '@/comum/imagens/comparacao'
import { api, enderecoDe } from './cliente'
import { consultas } from './consultas'
import { consultaModelosPreferidos } from './imagens'

/** What a service offers for texts or images. The server asks it once a day. */
export const consultaCatalogo = ({ provider, modality }: OfertaDeModelos) =>
  queryOptions({
    queryKey: ['catalogo-modelos', provider, modality],
    queryFn: ({ signal }) =>
      api('GET /api/model-catalog/<provider>', { provider, consulta: { modality }, sinal: signal }),
  })

/** Has the server ask the service now. */
export async function atualizarCatalogo(oferta: OfertaDeModelos): Promise<void> {
  const { provider, modality } = oferta
  const [catalogo] = await Promise.all([
    api('GET /api/model-catalog/<provider>', { provider, consulta: { modality, refresh: '1' } }),
    consultas.invalidateQueries(consultaModelosPreferidos),
  ])
  consultas.setQueryData(consultaCatalogo(oferta).queryKey, catalogo)
}

/** From now on the service works with this model. What was agreed to before keeps its own. */
export async function preferirModelo(preferencia: PreferenciaDeModelo): Promise<void> {
  const preferidos = await api('PUT /api/model-preferences', { corpo: preferencia })
  consultas.setQueryData(consultaModelosPreferidos.queryKey, preferidos)
}

const PACK = { slug: PACK_COMPARACAO }

/** The pictures of the comparison; none where the pack is not installed. */
export const consultaComparacao = queryOptions({
  queryKey: ['comparacao-de-modelos'],
  queryFn: async ({ signal }) =>
    imagensDoPack(await api('GET /api/model-comparison/packs/<slug>', { ...PACK, sinal: signal }).catch(() => null)),
})

export const enderecoDaComparacao = (relativePath: string): string =>
  `${enderecoDe('GET /api/model-comparison/packs/<slug>', PACK)}/images/${relativePath.split('/').map(encodeURIComponent).join('/')}`
