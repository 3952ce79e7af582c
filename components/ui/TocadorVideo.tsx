import { Maximize } from 'lucide-react'
import { Falha } from './Falha'
import { ComandosMidia, useMidia } from './midia'

/** Over the whole screen the browser's own commands serve: they leave with the mouse. */
function encherTela(video: HTMLVideoElement): void {
  video.onfullscreenchange = () => {
    video.controls = document.fullscreenElement === video
  }
  video.requestFullscreen()
}

interface Props {
  endereco: string
  rotulo: string
  /** Told once the film is loaded: its length in seconds. */
  aoMedir?: (segundos: number) => void
  /** It was asked for by a click, and begins by itself. */
  tocando?: boolean
}

/** Shows a film of the project, in a window or over the whole screen. A new address is a new film: give it as `key` too. */
export function TocadorVideo({ endereco, rotulo, aoMedir, tocando }: Props) {
  const midia = useMidia<HTMLVideoElement>()
  const { ref } = midia.elemento
  if (midia.falhou) {
    return (
      <Falha className="grid aspect-video place-items-center rounded-md bg-poco p-6 text-center">
        Não foi possível tocar este vídeo. Abra a pasta para ver o arquivo.
      </Falha>
    )
  }
  return (
    <figure className="group relative overflow-hidden rounded-md bg-poco">
      <video
        {...midia.elemento}
        src={endereco}
        autoPlay={tocando}
        className="filme block"
        onClick={midia.alternar}
        onLoadedMetadata={({ currentTarget }) => aoMedir?.(currentTarget.duration)}
      />
      <figcaption
        className="absolute inset-x-0 bottom-0 flex items-center gap-3 bg-linear-to-t from-poco to-transparent px-3 pt-12 pb-2 transition-opacity data-tocando:opacity-0 data-tocando:has-focus-visible:opacity-100 data-tocando:group-hover:opacity-100"
        data-tocando={midia.tocando || undefined}
      >
        <ComandosMidia midia={midia} rotulo={rotulo} className="bg-texto text-tinta hover:bg-acento-vivo" />
        <button
          type="button"
          className="botao botao-quieto botao-icone"
          aria-label="Tela cheia"
          onClick={() => ref.current && encherTela(ref.current)}
        >
          <Maximize size={16} strokeWidth={1.75} />
        </button>
      </figcaption>
    </figure>
  )
}
