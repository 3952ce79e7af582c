import { useQuery } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { formatarDataHora } from '@/comum/formatos'
import type { ResumoProjeto } from '@/comum/projeto'
import { abrirProjeto } from '@/pagina/acoes/abrir-projeto'
import { confirmarExclusaoProjeto, renomearProjetoSalvo } from '@/pagina/acoes/projeto'
import { consultaProjetos } from '@/pagina/api/projetos'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { projetosDoCanal } from '@/pagina/estado/projetos-do-canal'

/** A project's name; a click makes it a field. Enter and leaving it store the new name, Escape the old one. */
function Nome({ slug, nome }: ResumoProjeto) {
  const [editando, setEditando] = useState(false)
  const desistiu = useRef(false)
  if (!editando) {
    return (
      <button
        type="button"
        className="block max-w-full truncate rounded-sm text-left font-semibold hover:text-acento"
        title="Clique para renomear"
        onClick={() => setEditando(true)}
      >
        {nome}
      </button>
    )
  }
  return (
    <input
      className="campo"
      aria-label="Nome do projeto"
      defaultValue={nome}
      // biome-ignore lint/a11y/noAutofocus: the user has just asked to type here
      autoFocus
      onKeyDown={({ key, currentTarget }) => {
        desistiu.current = key === 'Escape'
        if (key === 'Enter' || key === 'Escape') currentTarget.blur()
      }}
      onBlur={({ target }) => {
        setEditando(false)
        if (!desistiu.current && target.value.trim() !== nome) renomearProjetoSalvo(slug, target.value)
      }}
    />
  )
}

/** The saved projects beside the one in hand: those of its channel. */
export function ProjetosDoCanal() {
  const channelId = usePreferencias((preferencias) => preferencias.channelId)
  const tipoConteudo = usePreferencias((preferencias) => preferencias.tipoConteudo)
  const { data = [] } = useQuery(consultaProjetos)
  const projetos = projetosDoCanal(data, { channelId, tipoConteudo })
  if (!projetos.length) return null
  return (
    <details className="cartao secao py-1">
      <summary className="font-semibold">
        📁 Projetos Salvos <span className="font-normal text-fraco">{projetos.length}</span>
      </summary>
      <ul className="max-h-96 divide-y divide-linha overflow-y-auto">
        {projetos.map((projeto) => (
          <li key={projeto.slug} className="flex items-center gap-2 py-3">
            <div className="min-w-0 flex-1">
              <Nome {...projeto} />
              <span className="block text-fraco text-sm">
                {projeto.totalCenas} cenas · {formatarDataHora(projeto.atualizadoEm)}
              </span>
            </div>
            <button type="button" className="botao botao-pequeno" onClick={() => abrirProjeto(projeto.slug)}>
              Abrir
            </button>
            <button
              type="button"
              className="botao botao-quieto botao-pequeno"
              onClick={() => confirmarExclusaoProjeto(projeto.slug, projeto.nome)}
            >
              Excluir
            </button>
          </li>
        ))}
      </ul>
    </details>
  )
}
