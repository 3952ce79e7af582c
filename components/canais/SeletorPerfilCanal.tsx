import { useEffect, useRef, useState } from 'react'
import { lerCanaisCustom, lerEstadoCanais, obterCanal } from '@/pagina/estado/canais'

function Opcao({ marcada, children, onClick }: { marcada: boolean; children: React.ReactNode; onClick: () => void }) {
  return (
    <button
      type="button"
      role="menuitemradio"
      aria-checked={marcada}
      className="flex w-full items-center gap-2 rounded-md px-3 py-2 text-left hover:bg-realce aria-checked:font-semibold"
      onClick={onClick}
    >
      <span className="min-w-0 flex-1 truncate">{children}</span>
      {marcada && '✓'}
    </button>
  )
}

interface Props {
  channelId: string | null
  aoEscolher: (channelId: string | null) => void
}

/** The channel of a video: one of the user's own, or none. */
export function SeletorPerfilCanal({ channelId, aoEscolher }: Props) {
  const [aberto, setAberto] = useState(false)
  const raiz = useRef<HTMLDivElement>(null)
  const botao = useRef<HTMLButtonElement>(null)
  // It closes with a press or the focus elsewhere, and with Escape, which leads back to the button.
  useEffect(() => {
    if (!aberto) return
    const menu = new AbortController()
    const fora = ({ target }: Event) => raiz.current?.contains(target as Node) || setAberto(false)
    const escapar = ({ key }: KeyboardEvent) => {
      if (key !== 'Escape') return
      setAberto(false)
      botao.current?.focus()
    }
    document.addEventListener('pointerdown', fora, menu)
    document.addEventListener('focusin', fora, menu)
    document.addEventListener('keydown', escapar, menu)
    return () => menu.abort()
  }, [aberto])

  const ativos = lerCanaisCustom().filter(({ status }) => status === 'active')
  const escolhido = ativos.find(({ id }) => id === channelId)
  const legado = escolhido ? null : obterCanal(channelId)
  const recente = channelId ? null : ativos.find(({ id }) => id === lerEstadoCanais().recentIds[0])
  const escolher = (id: string | null) => {
    setAberto(false)
    botao.current?.focus()
    aoEscolher(id)
  }
  return (
    <div ref={raiz} className="relative min-w-36 max-w-64 shrink">
      <button
        ref={botao}
        type="button"
        className="botao botao-quieto max-w-full"
        aria-haspopup="menu"
        aria-expanded={aberto}
        title="Perfil do canal — identidade, marca-d'água, voz, edição e música deste vídeo (opcional)"
        onClick={() => setAberto(!aberto)}
      >
        {escolhido ? (
          <span className="truncate" style={{ color: escolhido.color }}>
            {escolhido.icon} {escolhido.name}
          </span>
        ) : legado ? (
          <span className="truncate text-aviso">⚠️ Canal legado: {legado.name}</span>
        ) : (
          <span className="truncate">🏷️ Sem canal</span>
        )}{' '}
        ▾
      </button>
      {aberto && (
        <div role="menu" className="recado absolute top-full left-0 z-20 mt-1 grid w-72 grid-cols-1 gap-0.5 p-2">
          {legado && (
            <p className="px-3 py-2 text-sm text-suave">
              Este projeto usa um canal legado ({legado.name}) sem perfil operacional próprio ainda.
            </p>
          )}
          <Opcao marcada={!channelId} onClick={() => escolher(null)}>
            🚫 Sem canal
          </Opcao>
          {recente && (
            <p className="px-3 pb-1 text-fraco text-xs">
              Usado recentemente: {recente.icon} {recente.name}
            </p>
          )}
          {ativos.map(({ id, icon, name }) => (
            <Opcao key={id} marcada={id === channelId} onClick={() => escolher(id)}>
              {icon} {name}
            </Opcao>
          ))}
        </div>
      )}
    </div>
  )
}
