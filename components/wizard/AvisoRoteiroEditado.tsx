import { estadoDaNarracao, useProjeto } from '@/pagina/estado/projeto'
import { useTarefa } from '@/pagina/estado/tarefas'

/** Said before pictures are paid for as well: they would show what is no longer told. */
export function AvisoRoteiroEditado() {
  const antiga = useProjeto(estadoDaNarracao) === 'antiga'
  const narrando = useTarefa('narracao') !== undefined
  if (!antiga || narrando) return null
  return (
    <p className="nota text-pretty" data-tom="aviso">
      ⚠️ O roteiro foi editado depois desta narração. Gere a narração de novo para que o vídeo siga o texto atual.
    </p>
  )
}
