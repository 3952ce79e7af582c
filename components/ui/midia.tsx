import { Pause, Play } from 'lucide-react'
import { useRef, useState } from 'react'
import { formatarRelogio } from '@/comum/formatos'

/** What a player knows of its sound or film. `elemento` belongs to the `audio` or `video` that plays it. */
export function useMidia<Elemento extends HTMLMediaElement>() {
  const ref = useRef<Elemento>(null)
  const [tocando, setTocando] = useState(false)
  const [posicao, setPosicao] = useState(0)
  const [duracao, setDuracao] = useState(0)
  const [falhou, setFalhou] = useState(false)
  return {
    elemento: {
      ref,
      preload: 'metadata',
      onPlay: () => setTocando(true),
      onPause: () => setTocando(false),
      onTimeUpdate: ({ currentTarget }: React.SyntheticEvent<Elemento>) => setPosicao(currentTarget.currentTime),
      onDurationChange: ({ currentTarget }: React.SyntheticEvent<Elemento>) => setDuracao(currentTarget.duration || 0),
      onError: () => setFalhou(true),
    },
    tocando,
    posicao,
    duracao,
    falhou,
    // What can't be loaded tells it above. Here a pause before the first sound would count as a failure too.
    alternar: () => (tocando ? ref.current?.pause() : ref.current?.play().catch(() => {})),
    irPara: (segundos: number) => {
      if (ref.current) ref.current.currentTime = segundos
    },
  }
}

interface Props {
  midia: Omit<ReturnType<typeof useMidia>, 'elemento'>
  rotulo: string
  /** Of the button that plays. */
  className?: string
}

/** Plays, pauses, and goes to any moment. */
export function ComandosMidia({ midia, rotulo, className = '' }: Props) {
  const { tocando, posicao, duracao, alternar, irPara } = midia
  return (
    <>
      <button
        type="button"
        className={`botao botao-icone ${className}`}
        aria-label={`${tocando ? 'Pausar' : 'Reproduzir'} ${rotulo}`}
        onClick={alternar}
      >
        {tocando ? <Pause size={16} strokeWidth={1.75} /> : <Play size={16} strokeWidth={1.75} />}
      </button>
      <span className="text-sm text-suave">{formatarRelogio(posicao)}</span>
      <input
        type="range"
        className="min-w-0 flex-1"
        aria-label={`Posição de ${rotulo}`}
        max={duracao}
        step={0.1}
        value={posicao}
        onChange={({ target }) => irPara(Number(target.value))}
      />
      <span className="text-sm text-suave">{formatarRelogio(duracao)}</span>
    </>
  )
}
