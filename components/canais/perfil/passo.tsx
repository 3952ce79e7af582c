import { useEffect, useState } from 'react'
import { Campo } from '@/components/ui/Campo'
import { naFaixa } from '@/comum/numeros'
import { FAIXAS_DO_CANAL, type FormularioPerfilCanal } from '@/pagina/acoes/perfil-canal-formulario'

/** What every step of the channel form is given. */
export interface Passo {
  form: FormularioPerfilCanal
  mudar: (campos: Partial<FormularioPerfilCanal>) => void
}

interface PropsNumero extends Passo {
  rotulo: string
  campo: keyof typeof FAIXAS_DO_CANAL
}

/** A number of the form. Once the field is left, it lies within its range. */
export function Numero({ rotulo, campo, form, mudar }: PropsNumero) {
  const faixa = FAIXAS_DO_CANAL[campo]
  return (
    <Campo
      rotulo={rotulo}
      type="number"
      min={faixa.min}
      max={faixa.max}
      value={form[campo]}
      onChange={({ target }) => mudar({ [campo]: Number(target.value) })}
      onBlur={() => mudar({ [campo]: naFaixa(form[campo], faixa) })}
    />
  )
}

/** The address under which the page shows or plays a file that was just chosen. */
export function useEnderecoLocal(arquivo: File | null): string | null {
  const [endereco, setEndereco] = useState<string | null>(null)
  useEffect(() => {
    const novo = arquivo && URL.createObjectURL(arquivo)
    setEndereco(novo)
    return () => {
      if (novo) URL.revokeObjectURL(novo)
    }
  }, [arquivo])
  return endereco
}
