import { formatarDataHora } from '@/comum/formatos'
import { abrirProjeto } from '@/pagina/acoes/abrir-projeto'
import { confirmarExclusaoProjeto, renomearProjetoSalvo } from '@/pagina/acoes/projetos-salvos'
import { useProjetosDoCanal } from '@/pagina/estado/projetos-do-canal'
import { trabalhoEmCurso } from '@/pagina/estado/tarefas'
import { NomeEditavel } from './NomeEditavel'

/** The saved projects beside the one in hand: those of its channel. */
export function ProjetosDoCanal() {
  const projetos = useProjetosDoCanal()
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
              <NomeEditavel
                nome={projeto.nome}
                dica="Clique para renomear"
                aoMudar={(novo) => renomearProjetoSalvo(projeto.slug, novo)}
              />
              <span className="block text-fraco text-sm">
                {[trabalhoEmCurso(projeto), `${projeto.totalCenas} cenas`, formatarDataHora(projeto.atualizadoEm)]
                  .filter(Boolean)
                  .join(' · ')}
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
