import { Falha } from './Falha'
import { ComandosMidia, useMidia } from './midia'

interface Props {
  endereco: string
  rotulo?: string
  /** What stands here when the sound can't be loaded. */
  falha?: string
  /** It was asked for by a click, and begins by itself. */
  tocando?: boolean
}

/** Plays a sound of the project. A new address is a new sound: give it as `key` too. */
export function Tocador({
  endereco,
  rotulo = 'Narração',
  falha = 'Não foi possível tocar este áudio.',
  tocando,
}: Props) {
  const midia = useMidia<HTMLAudioElement>()
  if (midia.falhou) return <Falha className="text-sm">{falha}</Falha>
  return (
    <div className="flex items-center gap-3 rounded-md bg-fundo p-2 pr-4">
      <audio {...midia.elemento} src={endereco} autoPlay={tocando} />
      <ComandosMidia midia={midia} rotulo={rotulo} />
    </div>
  )
}
