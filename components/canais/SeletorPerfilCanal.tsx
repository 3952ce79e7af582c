import { useEffect, useRef, useState } from 'react'
import { criarPerfilDeCanalLegado } from '@/pagina/acoes/canal'
import { lerCanaisCustom, lerEstadoCanais, obterCanal, useCanais } from '@/pagina/estado/canais'
import { abrirSobreposicao } from '@/pagina/estado/tela'

function Opcao({ marcada, children, onClick }: { marcada: boolean; children: React.ReactNode; onClick: () => void }) {
  return (
    <button
      type="button"
      role="menuitemradio"
      aria-checked={marcada}
      className="flex w-full min-w-0 items-center gap-2 rounded-md px-3 py-2 text-left hover:bg-realce aria-checked:font-semibold"
      onClick={onClick}
    >
      <span className="min-w-0 flex-1 truncate">{children}</span>
      {marcada && '✓'}
    </button>
  )
}

/** What leads from the menu to the channels themselves. */
const Porta = ({ children, onClick }: { children: React.ReactNode; onClick: () => void }) => (
  <button type="button" role="menuitem" className="rounded-md px-3 py-2 text-left hover:bg-realce" onClick={onClick}>
    {children}
  </button>
)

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

  const ativos = useCanais(lerCanaisCustom).filter(({ status }) => status === 'active')
  const escolhido = ativos.find(({ id }) => id === channelId)
  const legado = escolhido ? null : obterCanal(channelId)
  const recente = channelId ? null : ativos.find(({ id }) => id === lerEstadoCanais().recentIds[0])
  const escolher = (id: string | null) => {
    setAberto(false)
    botao.current?.focus()
    aoEscolher(id)
  }
  const abrirCanais = () => {
    setAberto(false)
    botao.current?.focus()
    abrirSobreposicao('meus-canais')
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
            <>
              <p className="px-3 py-2 text-sm text-suave">
                Este projeto usa um canal legado ({legado.name}) sem perfil operacional próprio ainda.
              </p>
              <Porta
                onClick={() => {
                  setAberto(false)
                  criarPerfilDeCanalLegado(legado.id, legado.name)
                }}
              >
                ✨ Criar perfil a partir deste projeto
              </Porta>
              <hr className="my-1" />
            </>
          )}
          <Opcao marcada={!channelId} onClick={() => escolher(null)}>
            🚫 Sem canal
          </Opcao>
          {recente && (
            <p className="px-3 pb-1 text-fraco text-xs">
              Usado recentemente: {recente.icon} {recente.name}
            </p>
          )}
          {ativos.length > 0 && <hr className="my-1" />}
          <div className="grid max-h-72 grid-cols-1 overflow-y-auto">
            {ativos.map(({ id, icon, name }) => (
              <div key={id} className="flex min-w-0 items-center" title={name}>
                <Opcao marcada={id === channelId} onClick={() => escolher(id)}>
                  {icon} {name}
                </Opcao>
                <button
                  type="button"
                  role="menuitem"
                  className="shrink-0 rounded-md px-2.5 py-2 text-suave hover:bg-realce"
                  title="Editar perfil do canal"
                  aria-label={`Editar perfil do canal ${name}`}
                  onClick={abrirCanais}
                >
                  ✎
                </button>
              </div>
            ))}
          </div>
          <hr className="my-1" />
          <Porta onClick={abrirCanais}>+ Criar perfil de canal</Porta>
        </div>
      )}
    </div>
  )
}
