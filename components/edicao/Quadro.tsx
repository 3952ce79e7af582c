import { useQuery } from '@tanstack/react-query'
import type { ReactNode } from 'react'
import { consultaManifesto } from '@/pagina/api/imagens'
import { useProjeto } from '@/pagina/estado/projeto'

interface Props {
  rotulo: string
  /** It stands on black, not on a picture of the project. */
  preto?: boolean
  children: ReactNode
}

/**
 * A small picture of the film, for what a setting lays over it. In it `cqw` and `cqh` are hundredths of the film's width
 * and height, so that everything keeps its proportions.
 */
export function Quadro({ rotulo, preto, children }: Props) {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const { data: manifesto } = useQuery({ ...consultaManifesto(slug), enabled: !preto && slug !== '' })
  const imagem = Object.values(manifesto?.imagens ?? {})[0]
  return (
    <figure
      className="relative aspect-video overflow-hidden rounded-sm bg-poco [container-type:size]"
      role="img"
      aria-label={rotulo}
    >
      {imagem && !preto && (
        // biome-ignore lint/performance/noImgElement: the local server's pictures need no optimiser
        <img src={`${imagem.endereco}&previa=1`} alt="" className="size-full object-cover" />
      )}
      {children}
    </figure>
  )
}
