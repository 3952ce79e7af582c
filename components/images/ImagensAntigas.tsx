import { useAntigas } from '@/pagina/estado/imagens-do-projeto'

/** Beside the button that leads on from the pictures: how many belong to other words, and that they stay with its click. */
export function ImagensAntigas() {
  const { length: antigas } = useAntigas()
  if (!antigas) return null
  return (
    <p className="text-aviso text-sm">
      ⚠ {antigas === 1 ? '1 imagem é antiga e será mantida' : `${antigas} imagens são antigas e serão mantidas`} ao
      continuar.
    </p>
  )
}
