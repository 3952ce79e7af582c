import { queryOptions } from '@tanstack/react-query'
import type { TempUploadPublico } from '@/comum/upload-temporario'
import { api } from './cliente'
import { consultas } from './consultas'

/** Where pictures are published for Agnes to film. */
export const consultaUpload = queryOptions({
  queryKey: ['upload-temporario'],
  queryFn: async ({ signal }) => (await api('GET /api/config/agnes-upload', { sinal: signal })).config,
})

export const guardarUpload = (config: TempUploadPublico) => consultas.setQueryData(consultaUpload.queryKey, config)
