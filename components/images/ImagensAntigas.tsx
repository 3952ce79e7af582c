import { useFaltam } from '@/pagina/estado/imagens-do-projeto'

/** Where every picture is there: how many of them are still to be made anew. */
export function ImagensAntigas() {
  const antigas = useFaltam()
  return (
    <p className="text-aviso">
      ⚠ {antigas} ainda {antigas === 1 ? 'é a antiga' : 'são as antigas'}.
    </p>
  )
}
