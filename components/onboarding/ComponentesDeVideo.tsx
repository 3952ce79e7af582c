import { type FormEvent, useState } from 'react'
import { type Acao, Desfecho, falhou, useAcao } from '@/components/ui/Desfecho'
import { RepararVideo } from '@/components/ui/RepararVideo'
import type { ItemVerificacaoAmbiente } from '@/comum/ambiente'
import { escolherFfmpeg, procurarFfmpeg } from '@/pagina/api/ambiente'
import { ErroApi } from '@/pagina/api/cliente'
import { lumora } from '@/pagina/desktop'
import { ItemVerificacao } from './ItemVerificacao'

const FALHAS = {
  falha: 'Não foi possível usar essa pasta.',
  semConexao: 'Sem conexão — não foi possível salvar a pasta escolhida.',
}

interface Props {
  item: ItemVerificacaoAmbiente
  reparo: Acao
}

/** FFmpeg: found, or one of three ways to get it. */
export function ComponentesDeVideo({ item, reparo }: Props) {
  const { agir, ocupada, desfecho } = useAcao()
  /** The path that the user pastes where no folder dialog can open; null while none is asked for. */
  const [colado, setColado] = useState<string | null>(null)
  const oferece = (acao: (typeof item.acoes & {})[number]) => item.acoes?.includes(acao)

  const usar = async (caminho: string) => {
    try {
      await escolherFfmpeg(caminho)
      setColado(null)
    } catch (erro) {
      if (!(erro instanceof ErroApi)) throw erro
      return falhou(`Não foi possível usar essa pasta: ${erro.message}`)
    }
  }
  const selecionar = () => {
    const desktop = lumora()
    if (!desktop) return setColado(colado ?? '')
    const fazer = async () => {
      const escolha = await desktop.ffmpeg.escolherPasta()
      if (escolha.ok) return usar(escolha.pasta)
      if ('erro' in escolha) return falhou(escolha.erro)
    }
    agir({ fazer, ...FALHAS })
  }
  const salvar = (evento: FormEvent) => {
    evento.preventDefault()
    if (colado?.trim()) agir({ fazer: () => usar(colado), ...FALHAS })
  }
  const botoes = (
    <>
      {oferece('corrigir-automaticamente') && (
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={ocupada}
          onClick={() => agir({ fazer: procurarFfmpeg, falha: 'Não foi possível procurar de novo.' })}
        >
          {ocupada ? 'Corrigindo...' : 'Corrigir automaticamente'}
        </button>
      )}
      {oferece('reparar-automaticamente') && (
        <RepararVideo acao={reparo} rotulo="Reparar automaticamente" className="botao botao-pequeno botao-principal" />
      )}
      {oferece('selecionar-pasta') && (
        <button type="button" className="botao botao-pequeno" disabled={ocupada} onClick={selecionar}>
          Selecionar pasta
        </button>
      )}
    </>
  )
  return (
    <ItemVerificacao item={item} botoes={botoes}>
      <Desfecho de={reparo.desfecho} />
      <Desfecho de={desfecho} />
      {colado !== null && (
        <form className="flex gap-2" onSubmit={salvar}>
          <input
            className="campo"
            placeholder="Cole aqui a pasta ou o caminho do ffmpeg.exe"
            aria-label="Pasta ou caminho do FFmpeg"
            // biome-ignore lint/a11y/noAutofocus: the user has just asked to type here
            autoFocus
            value={colado}
            onChange={({ target }) => setColado(target.value)}
          />
          <button type="submit" className="botao" disabled={!colado.trim() || ocupada}>
            Salvar
          </button>
        </form>
      )}
    </ItemVerificacao>
  )
}
