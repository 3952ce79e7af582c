import { rota } from '@/lib/base/rota'
import { preverEpisodioDoEndereco } from '@/lib/bravelo/edicao/previa-economica'

export const maxDuration = 300

export const POST = rota<'POST /api/bravelo/previa-economica/<slug>'>((_, { slug }) => preverEpisodioDoEndereco(slug), {
  falha: 500,
  dados: { ok: false },
})
