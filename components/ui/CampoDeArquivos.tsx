import type { RefObject } from 'react'

interface Props {
  /** By which a button opens it: `campo.current?.click()`. */
  campo: RefObject<HTMLInputElement | null>
  rotulo: string
  /** Types and extensions. */
  aceita: string
  varios?: boolean
  aoEscolher: (arquivos: [File, ...File[]]) => void
}

/** Takes files from the disk. It shows nothing itself. */
export function CampoDeArquivos({ campo, rotulo, aceita, varios, aoEscolher }: Props) {
  return (
    <input
      ref={campo}
      type="file"
      hidden
      accept={aceita}
      multiple={varios}
      aria-label={rotulo}
      onChange={({ target }) => {
        const [primeiro, ...outros] = target.files ?? []
        target.value = '' // the same file can be chosen again
        if (primeiro) aoEscolher([primeiro, ...outros])
      }}
    />
  )
}
