import { queryOptions } from '@tanstack/react-query'
import type { OfertaDeModelos, PreferenciaDeModelo } from '@/comum/contratos/roteiro'
import { api } from './cliente'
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
