import { rota } from '@/lib/base/rota'
import { settleScenes } from '@/lib/scenes/switch-scenes'
import { estadoDoPipeline } from '@/lib/storyboard/pipeline-state'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>/qv-state'>(async (_, { slug }) => {
  await settleScenes(slug)
  return (await estadoDoPipeline(slug)) ?? Response.json({ existe: false }, { status: 404 })
})
