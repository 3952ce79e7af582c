import { queryOptions } from '@tanstack/react-query'
import { api } from './cliente'

/** Which keys are stored; never the keys themselves. */
export const consultaChaves = queryOptions({
  queryKey: ['chaves'],
  queryFn: async ({ signal }) => (await api('GET /api/config/chaves', { sinal: signal })).chaves,
})

/** Whether any service that writes texts has a key. */
export const consultaTemChaveTexto = queryOptions({
  ...consultaChaves,
  select: ({ groq, gemini, openrouter, agnes }) => [groq, gemini, openrouter, agnes].some(({ definida }) => definida),
})

/** Which services that write scripts have a key. */
export const consultaMotoresRoteiro = queryOptions({
  queryKey: ['motores-roteiro'],
  queryFn: async ({ signal }) => (await api('GET /api/config/motores-roteiro', { sinal: signal })).motores,
})
