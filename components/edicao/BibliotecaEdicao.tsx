import { useQuery } from '@tanstack/react-query'
import { Desfecho, useAcaoLonga } from '@/components/ui/Desfecho'
import { Falha } from '@/components/ui/Falha'
import {
  CATEGORIAS_EDICAO,
  type CategoriaBibliotecaEdicao,
  type IndiceBibliotecaEdicao,
} from '@/comum/biblioteca-edicao'
import { contar, formatarDataHora } from '@/comum/formatos'
import { abrirCaminhoExterno } from '@/pagina/acoes/abrir-pasta'
import { atualizarBibliotecaEdicao, consultaBibliotecaEdicao } from '@/pagina/api/biblioteca-edicao'
import { textoDoErro } from '@/pagina/api/cliente'

const totalDe = ({ contagemPorCategoria }: IndiceBibliotecaEdicao): number =>
  Object.values(contagemPorCategoria).reduce((soma, quantos) => soma + quantos, 0)

/** For the closed row: how much lies in it is known once it was open. */
export function FraseBiblioteca() {
  const { data } = useQuery({ ...consultaBibliotecaEdicao, enabled: false })
  return data?.indice ? contar(totalDe(data.indice), 'arquivo', 'arquivos') : 'Reforço para a sua biblioteca de SFX'
}

function Conteudo({ contagemPorCategoria, invalidos, ultimaAtualizacao }: IndiceBibliotecaEdicao) {
  const categorias = Object.entries(contagemPorCategoria) as [CategoriaBibliotecaEdicao, number][]
  return (
    <div className="grid grid-cols-1 gap-1 text-sm text-suave">
      {categorias.length > 0 && (
        <p>{categorias.map(([categoria, total]) => `${CATEGORIAS_EDICAO[categoria]}: ${total}`).join(' · ')}</p>
      )}
      {invalidos.length > 0 && (
        <p className="text-aviso" title={invalidos.map(({ nome, erro }) => `${nome}: ${erro}`).join('\n')}>
          ⚠ {invalidos.length} arquivo(s) inválido(s)
        </p>
      )}
      {ultimaAtualizacao && <p>Última atualização: {formatarDataHora(ultimaAtualizacao)}</p>}
    </div>
  )
}

/** The user's own material for editing, as it was last indexed. */
export function BibliotecaEdicao() {
  const { data, error } = useQuery(consultaBibliotecaEdicao)
  const { agir, ocupada, desfecho } = useAcaoLonga('indexar-biblioteca-edicao')
  return (
    <>
      <p className="wrap-anywhere text-sm">
        Pasta: {data?.pasta || 'Documentos\\Lumora\\Biblioteca de Edição (padrão)'}
      </p>
      <div className="flex flex-wrap gap-2">
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={ocupada}
          aria-busy={ocupada}
          onClick={() => agir({ fazer: atualizarBibliotecaEdicao, falha: 'Erro ao atualizar a biblioteca.' })}
        >
          {ocupada ? 'Atualizando (pode levar 1-2 min)...' : '🔄 Atualizar biblioteca'}
        </button>
        {data?.pasta && (
          <button type="button" className="botao botao-pequeno" onClick={() => abrirCaminhoExterno(data.pasta)}>
            📂 Abrir pasta
          </button>
        )}
      </div>
      <Desfecho de={desfecho} />
      <Falha className="text-sm">{error && textoDoErro(error, 'Erro ao consultar a biblioteca.')}</Falha>
      {data?.indice && <Conteudo {...data.indice} />}
      <p className="text-pretty text-fraco text-xs">
        Usada automaticamente como reforço quando sua própria biblioteca de SFX não tem um tipo (whoosh/riser/etc.) —
        nunca substitui a regra fixa de tela preta nem o teclado.
      </p>
    </>
  )
}
