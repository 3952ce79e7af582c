import { formatarData } from '@/comum/formatos'
import type { ResumoProjeto } from '@/comum/projeto'
import { abrirProjeto } from '@/pagina/acoes/abrir-projeto'
import { trabalhoEmCurso } from '@/pagina/estado/tarefas'

const RECENTES = 5

export function ProjetosRecentes({ projetos }: { projetos: ResumoProjeto[] }) {
  return (
    <section className="min-w-0">
      <h2 className="px-5 pb-1 font-medium text-fraco text-sm">Projetos recentes</h2>
      <ul>
        {projetos.slice(0, RECENTES).map((projeto) => {
          const { slug, nome, atualizadoEm } = projeto
          const trabalho = trabalhoEmCurso(projeto)
          return (
            <li key={slug} className="border-linha border-b last:border-0">
              <button
                type="button"
                className="flex w-full items-center gap-4 rounded-md px-5 py-2.5 text-left hover:bg-painel"
                onClick={() => abrirProjeto(slug)}
              >
                <span className="min-w-0 flex-1 truncate" title={nome}>
                  {nome}
                </span>
                {trabalho && (
                  <span className="flex items-center gap-2 text-sm text-suave">
                    <span className="giro text-acento" />
                    {trabalho}
                  </span>
                )}
                <time className="text-fraco text-sm" dateTime={atualizadoEm}>
                  {formatarData(atualizadoEm)}
                </time>
              </button>
            </li>
          )
        })}
      </ul>
    </section>
  )
}
