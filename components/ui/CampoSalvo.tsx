import { type ComponentProps, useState } from 'react'
import { Campo } from './Campo'

interface Props extends Omit<ComponentProps<typeof Campo>, 'value' | 'onChange' | 'onBlur'> {
  valor: string
  /** Told while it is typed, for a picture that follows. */
  aoDigitar?: (texto: string) => void
  /** Told when the field is left, or at Enter. */
  aoMudar: (texto: string) => void
}

/** A text that counts once its field is left. */
export function CampoSalvo({ valor, aoDigitar, aoMudar, ...campo }: Props) {
  const [digitado, setDigitado] = useState<string | null>(null)
  const sair = () => {
    if (digitado === null) return
    setDigitado(null)
    aoMudar(digitado)
  }
  return (
    <Campo
      {...campo}
      value={digitado ?? valor}
      onChange={({ target }) => {
        setDigitado(target.value)
        aoDigitar?.(target.value)
      }}
      onBlur={sair}
      onKeyDown={({ key }) => key === 'Enter' && sair()}
    />
  )
}
