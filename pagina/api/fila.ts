import { queryOptions } from '@tanstack/react-query'
import type { ItemFila } from '@/comum/fila'
import { api } from './cliente'
import { consultas } from './consultas'

const ACOMPANHAR_MS = 4000

/** What was known stays on the screen; why there is nothing newer is for whoever looks for a fault. */
const avisar = (oQue: string) => (erro: unknown) => {
  console.error(`[fila] falha ao carregar ${oQue}:`, erro)
  throw erro
}

/** Every entry, the oldest first, and what each may cost. To ask for them also keeps the server at work on them. */
export const consultaFila = queryOptions({
  queryKey: ['fila'],
  queryFn: () => api('GET /api/fila').catch(avisar('itens')),
  refetchInterval: ACOMPANHAR_MS,
})

export const carregarItensFila = () => consultas.invalidateQueries(consultaFila)

export const consultaEstatisticasFila = queryOptions({
  queryKey: ['estatisticas-fila'],
  queryFn: () => api('GET /api/fila/estatisticas').catch(avisar('estatísticas')),
  refetchInterval: ACOMPANHAR_MS,
})

/** What is known of a finished entry is read once. */
export const consultaDetalheFila = ({ id, slug = '' }: ItemFila) =>
  queryOptions({
    queryKey: ['detalhe-fila', id],
    queryFn: () => api('GET /api/fila/detalhe/<slug>', { slug }).catch(avisar('detalhe')),
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: Number.POSITIVE_INFINITY,
  })
