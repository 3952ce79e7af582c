import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Dialogo } from '@/components/ui/Dialogo'
import { Falha } from '@/components/ui/Falha'
import { formatarData } from '@/comum/formatos'
import type { ResumoProjeto } from '@/comum/projeto'
import { abrirProjeto, voltarParaHome } from '@/pagina/acoes/abrir-projeto'
import { confirmarExclusaoProjeto, duplicarProjeto } from '@/pagina/acoes/projetos-salvos'
import { textoDoErro } from '@/pagina/api/cliente'
import { consultaProjetos } from '@/pagina/api/projetos'
import { trabalhoEmCurso } from '@/pagina/estado/tarefas'
import { cabeNoWizard } from '@/pagina/estado/tela-ativa'

function resumo(projeto: ResumoProjeto): string {
  const { channelId, totalCenas, atualizadoEm } = projeto
  const cenas = totalCenas ? `${totalCenas} cenas` : 'Roteiro ainda não pronto'
  return [trabalhoEmCurso(projeto), channelId || 'Sem canal', cenas, formatarData(atualizadoEm)]
    .filter(Boolean)
    .join(' · ')
}

/** The saved documentaries, over the screen. */
export function ProjetosSalvos({ onFechar }: { onFechar: () => void }) {
  const { data: projetos, error } = useQuery(consultaProjetos)
  const [duplicando, setDuplicando] = useState<string | null>(null)
  const [erro, setErro] = useState('')

  const abrir = (slug: string) => {
    onFechar()
    abrirProjeto(slug)
  }
  const duplicar = async (slug: string) => {
    setDuplicando(slug)
    setErro('')
    try {
      abrir(await duplicarProjeto(slug))
    } catch (falha) {
      setErro(textoDoErro(falha, 'Falha ao duplicar o projeto.'))
    }
    setDuplicando(null)
  }
  const aviso = erro || (error && `Não foi possível ler os projetos salvos: ${textoDoErro(error)}`)
  const documentarios = projetos?.filter(({ tipoConteudo }) => cabeNoWizard(tipoConteudo))

  return (
    <Dialogo titulo="Projetos salvos" fechar="Fechar ✕" largura="46rem" aoFechar={onFechar}>
      <button type="button" className="elo justify-self-start text-suave" onClick={voltarParaHome}>
        Ver tela inicial completa
      </button>
      <Falha>{aviso && `⚠ ${aviso}`}</Falha>
      {documentarios?.length === 0 && <p className="text-suave">Nenhum projeto salvo ainda.</p>}
      <ul className="divide-y divide-linha">
        {documentarios?.map((projeto) => {
          const { slug, nome } = projeto
          return (
            <li key={slug} className="flex items-center gap-2 py-3">
              <div className="min-w-0 flex-1">
                <b className="block truncate font-semibold" title={nome}>
                  {nome}
                </b>
                <span className="block truncate text-fraco text-sm">{resumo(projeto)}</span>
              </div>
              <button type="button" className="botao botao-pequeno" onClick={() => abrir(slug)}>
                Continuar
              </button>
              <button
                type="button"
                className="botao botao-quieto botao-pequeno"
                disabled={duplicando === slug}
                onClick={() => duplicar(slug)}
              >
                {duplicando === slug ? 'Duplicando…' : 'Duplicar'}
              </button>
              <button
                type="button"
                className="botao botao-quieto botao-pequeno"
                onClick={() => confirmarExclusaoProjeto(slug, nome)}
              >
                Excluir
              </button>
            </li>
          )
        })}
      </ul>
    </Dialogo>
  )
}
