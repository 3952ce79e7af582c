import { useId } from 'react'
import type { ResultadoDialogo } from '@/comum/objeto-lumora'

interface Props {
  rotulo: string
  placeholder: string
  valor: string
  aoMudar: (caminho: string) => void
  /** Opens the system's own picker; without one, the path is typed. */
  selecionar?: () => Promise<ResultadoDialogo<{ pasta: string } | { arquivo: string }>>
  aoFalhar?: (erro: string) => void
}

/** A file or folder anywhere on the disk. */
export function CampoDeCaminho({ rotulo, placeholder, valor, aoMudar, selecionar, aoFalhar }: Props) {
  const id = useId()
  const escolher = async () => {
    const escolha = await selecionar?.()
    if (escolha?.ok) aoMudar('pasta' in escolha ? escolha.pasta : escolha.arquivo)
    else if (escolha && 'erro' in escolha) aoFalhar?.(escolha.erro)
  }
  return (
    <div className="grid grid-cols-1 content-start gap-1">
      <label className="text-sm text-suave" htmlFor={id}>
        {rotulo}
      </label>
      <div className="flex gap-2">
        <input
          id={id}
          className="campo min-w-0 flex-1"
          placeholder={placeholder}
          title={valor}
          value={valor}
          onChange={({ target }) => aoMudar(target.value)}
        />
        {selecionar && (
          <button type="button" className="botao" onClick={escolher}>
            Selecionar
          </button>
        )}
      </div>
    </div>
  )
}
