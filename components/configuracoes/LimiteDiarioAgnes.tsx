import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Desfecho, useAcao } from '@/components/ui/Desfecho'
import { api } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaCotaAgnes } from '@/pagina/api/hibrido'

/** How many seconds of film a day Agnes is asked for. She does not tell how many she would make. */
export function LimiteDiarioAgnes() {
  const guardado = useQuery(consultaCotaAgnes).data?.config.limiteDiarioSeg
  const [digitado, setDigitado] = useState<string | null>(null)
  const { agir, ocupada, desfecho } = useAcao()

  const mudar = (pedir: () => Promise<unknown>, feito: string) => {
    const fazer = async () => {
      await pedir()
      await consultas.invalidateQueries(consultaCotaAgnes)
      consultas.invalidateQueries({ queryKey: ['hibrido'] }) // every plan reckons with it
      setDigitado(null)
      return feito
    }
    agir({ fazer, falha: 'Valor inválido.' })
  }
  const valor = digitado ?? String(guardado ?? 500)
  const salvar = () => {
    const corpo = { limiteDiarioSeg: Number(valor), videosPlanejados: 2 }
    mudar(() => api('PUT /api/config/agnes-cota', { corpo }), 'Limite salvo localmente.')
  }
  const restaurar = () => mudar(() => api('DELETE /api/config/agnes-cota'), 'Limite restaurado para 500 segundos.')
  return (
    <div className="grid grid-cols-1 gap-2 text-sm">
      <label className="grid grid-cols-1 gap-1" htmlFor="limite-agnes">
        Limite diário de vídeo (segundos)
        <span className="text-fraco text-xs">
          Limite configurado localmente pelo usuário. O saldo é estimado localmente, não consultado na Agnes.
        </span>
      </label>
      <div className="flex flex-wrap gap-2">
        <input
          id="limite-agnes"
          className="campo w-32"
          type="number"
          min={1}
          max={86400}
          step={1}
          value={valor}
          onChange={({ target }) => setDigitado(target.value)}
        />
        <button type="button" className="botao botao-pequeno" disabled={ocupada} onClick={salvar}>
          Salvar
        </button>
        <button type="button" className="botao botao-quieto botao-pequeno" disabled={ocupada} onClick={restaurar}>
          Restaurar 500
        </button>
      </div>
      <Desfecho de={desfecho} />
    </div>
  )
}
