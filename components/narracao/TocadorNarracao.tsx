import { Tocador } from '@/components/ui/Tocador'
import { enderecoDe } from '@/pagina/api/cliente'

interface Props {
  slug: string
  /** Its length: another narration has another one. */
  segundos: number
  falha?: string
}

/** Plays the narration that a project has now. */
export function TocadorNarracao({ slug, segundos, falha }: Props) {
  const endereco = enderecoDe('GET /api/projetos/<slug>/qv-audio', { slug, consulta: { v: segundos } })
  return <Tocador key={endereco} endereco={endereco} falha={falha} />
}
