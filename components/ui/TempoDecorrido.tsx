import { useEffect, useState } from 'react'
import { formatarDuracao } from '@/comum/formatos'
import { useTarefas } from '@/pagina/estado/tarefas'

/** How long the page has been busy. */
export function TempoDecorrido() {
  const desde = useTarefas((tarefas) => tarefas.ocupadoDesde)
  const [agora, setAgora] = useState(Date.now)
  useEffect(() => {
    const relogio = setInterval(() => setAgora(Date.now()), 1000)
    return () => clearInterval(relogio)
  }, [])
  const segundos = desde ? Math.round((agora - desde) / 1000) : 0
  return segundos > 0 && <span className="whitespace-nowrap font-semibold">⏱ {formatarDuracao(segundos)}</span>
}
