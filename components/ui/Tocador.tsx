import { Pause, Play } from 'lucide-react'
import { useRef, useState } from 'react'

const relogio = (segundos: number) =>
  `${Math.floor(segundos / 60)}:${String(Math.floor(segundos % 60)).padStart(2, '0')}`

interface Props {
  endereco: string
  rotulo?: string
  /** What stands here when the sound can't be loaded. */
  falha?: string
}

/** Plays a sound of the project. A new address is a new sound: give it as `key` too. */
export function Tocador({ endereco, rotulo = 'Narração', falha = 'Não foi possível tocar este áudio.' }: Props) {
  const audio = useRef<HTMLAudioElement>(null)
  const [tocando, setTocando] = useState(false)
  const [posicao, setPosicao] = useState(0)
  const [duracao, setDuracao] = useState(0)
  const [falhou, setFalhou] = useState(false)

  const alternar = () => (tocando ? audio.current?.pause() : audio.current?.play().catch(() => setFalhou(true)))
  if (falhou) {
    return (
      <p className="text-erro text-sm" role="alert">
        {falha}
      </p>
    )
  }
  return (
    <div className="flex items-center gap-3 rounded-md bg-fundo p-2 pr-4">
      {/* biome-ignore lint/a11y/useMediaCaption: the text stands beside the player */}
      <audio
        ref={audio}
        src={endereco}
        preload="metadata"
        onPlay={() => setTocando(true)}
        onPause={() => setTocando(false)}
        onTimeUpdate={({ currentTarget }) => setPosicao(currentTarget.currentTime)}
        onDurationChange={({ currentTarget }) => setDuracao(currentTarget.duration || 0)}
        onError={() => setFalhou(true)}
      />
      <button
        type="button"
        className="botao botao-icone"
        aria-label={`${tocando ? 'Pausar' : 'Reproduzir'} ${rotulo}`}
        onClick={alternar}
      >
        {tocando ? <Pause size={16} strokeWidth={1.75} /> : <Play size={16} strokeWidth={1.75} />}
      </button>
      <span className="text-sm text-suave">{relogio(posicao)}</span>
      <input
        type="range"
        className="min-w-0 flex-1"
        aria-label={`Posição de ${rotulo}`}
        max={duracao}
        step={0.1}
        value={posicao}
        onChange={({ target }) => {
          if (audio.current) audio.current.currentTime = Number(target.value)
        }}
      />
      <span className="text-sm text-suave">{relogio(duracao)}</span>
    </div>
  )
}
