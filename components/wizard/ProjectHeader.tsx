import { useRef, useState } from 'react'
import { SeletorPerfilCanal } from '@/components/canais/SeletorPerfilCanal'
import { EstadoSalvo } from '@/components/projetos/EstadoSalvo'
import { voltarParaHome } from '@/pagina/acoes/abrir-projeto'
import { salvarProjetoAtual } from '@/pagina/acoes/projeto'
import { mudarPreferencias } from '@/pagina/estado/preferencias'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { abrirSobreposicao } from '@/pagina/estado/tela'

/** The project's name; a click makes it a field. Enter and leaving the field both end the editing, once. */
function NomeDoProjeto() {
  const nomeProjeto = useProjeto((projeto) => projeto.nomeProjeto)
  const [editando, setEditando] = useState(false)
  const campo = useRef<HTMLInputElement>(null)

  const terminar = () => {
    const novo = campo.current?.value.trim()
    setEditando(false)
    if (!novo || novo === nomeProjeto) return
    if (useProjeto.getState().slugSalvo) salvarProjetoAtual(novo)
    else mudarProjeto({ nomeProjeto: novo })
  }
  if (editando) {
    return (
      <input
        ref={campo}
        className="campo"
        aria-label="Nome do projeto"
        defaultValue={nomeProjeto}
        // biome-ignore lint/a11y/noAutofocus: the user has just asked to type here
        autoFocus
        onBlur={terminar}
        onKeyDown={({ key, currentTarget }) => key === 'Enter' && currentTarget.blur()}
      />
    )
  }
  return (
    <button
      type="button"
      className="block max-w-full truncate rounded-sm text-left font-semibold hover:text-acento"
      title="Renomear projeto"
      onClick={() => setEditando(true)}
    >
      {nomeProjeto || 'Novo projeto'}
    </button>
  )
}

export function ProjectHeader({ onAbrirProjetosSalvos }: { onAbrirProjetosSalvos: () => void }) {
  return (
    <header className="flex h-16 items-center gap-2 border-linha border-b pr-4 pl-2.5">
      <button
        type="button"
        className="botao botao-quieto whitespace-nowrap"
        title="Voltar para a Home"
        onClick={voltarParaHome}
      >
        ← Home
      </button>
      <span className="grid size-9 shrink-0 place-items-center rounded-full bg-elevado text-lg">🎬</span>
      <div className="min-w-0 max-w-md px-1">
        <NomeDoProjeto />
        <p className="text-fraco text-xs">Lumora</p>
      </div>
      <SeletorPerfilCanal />
      <span className="ml-auto hidden whitespace-nowrap text-fraco text-sm lg:block">
        <EstadoSalvo />
      </span>
      <button
        type="button"
        className="botao botao-quieto whitespace-nowrap"
        title="Ver projetos salvos"
        onClick={onAbrirProjetosSalvos}
      >
        📁 Projetos
      </button>
      <button
        type="button"
        className="botao botao-quieto whitespace-nowrap"
        title="Modo avançado mostra todas as ferramentas técnicas"
        onClick={() => mudarPreferencias({ modoSimples: false })}
      >
        Modo avançado
      </button>
      <button
        type="button"
        className="botao botao-quieto botao-icone shrink-0"
        title="Configurações"
        onClick={() => abrirSobreposicao('configuracoes')}
      >
        ⚙️
      </button>
    </header>
  )
}
