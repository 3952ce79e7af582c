import { useEffect, useState } from 'react'
import { formatarDuracao } from '@/comum/formatos'
import { useTarefas } from '@/pagina/estado/tarefas'

/** How long the open project has been busy, or other work that began at `inicio`. */
export function TempoDecorrido({ inicio }: { inicio?: number }) {
  const ocupadoDesde = useTarefas((tarefas) => tarefas.ocupadoDesde)
  const desde = inicio ?? ocupadoDesde
  const [agora, setAgora] = useState(Date.now)
  useEffect(() => {
    const relogio = setInterval(() => setAgora(Date.now()), 1000)
    return () => clearInterval(relogio)
  }, [])
  const segundos = desde ? Math.round((agora - desde) / 1000) : 0
  return segundos > 0 && <span className="whitespace-nowrap font-semibold">⏱ {formatarDuracao(segundos)}</span>
}
