import { queryOptions } from '@tanstack/react-query'
import type { PerfilEdicao } from '@/comum/perfis-edicao'
import { api } from './cliente'
import { consultas } from './consultas'

/** Which preset or profile a project was last given. */
export const consultaEdicaoProfissional = (slug: string) =>
  queryOptions({
    queryKey: ['edicao', slug, 'profissional'],
    queryFn: async ({ signal }) =>
      (await api('GET /api/edicao-profissional/config', { consulta: { slug }, sinal: signal })).config,
    enabled: slug !== '',
  })

/** The styles that the user has named. */
export const consultaPerfisEdicao = queryOptions({
  queryKey: ['perfis-edicao'],
  queryFn: async ({ signal }) => (await api('GET /api/perfis-edicao', { sinal: signal })).itens,
  staleTime: Number.POSITIVE_INFINITY,
})

const guardar = ({ itens }: { itens: PerfilEdicao[] }) => consultas.setQueryData(consultaPerfisEdicao.queryKey, itens)

export const salvarPerfil = async (perfil: PerfilEdicao): Promise<unknown> =>
  guardar(await api('POST /api/perfis-edicao', { corpo: { perfil } }))

/** Projects keep what the profile has set in them. */
export const excluirPerfilEdicao = async (id: string): Promise<unknown> =>
  guardar(await api('DELETE /api/perfis-edicao', { corpo: { id } }))
