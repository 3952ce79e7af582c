import { rota } from '@/lib/base/rota'
import { ouvirMusica } from '@/lib/bibliotecas/ouvir-musica'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/musica/preview'>(ouvirMusica)
