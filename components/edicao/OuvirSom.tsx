import { Tocador } from '@/components/ui/Tocador'
import { enderecoDe } from '@/pagina/api/cliente'

/** Plays a sound of a library, from the click that chose it; another one takes its place. */
export function OuvirSom({ som }: { som: { nome: string; caminho: string } | null }) {
  if (!som) return null
  const endereco = enderecoDe('GET /api/musica/preview', { consulta: { caminho: som.caminho } })
  return (
    <div className="grid grid-cols-1 gap-1">
      <p className="truncate text-fraco text-xs" title={som.caminho}>
        {som.nome}
      </p>
      <Tocador key={endereco} endereco={endereco} rotulo={som.nome} tocando />
    </div>
  )
}
