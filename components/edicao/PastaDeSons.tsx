import type { UseQueryResult } from '@tanstack/react-query'
import { useState } from 'react'
import { Desfecho, falhou, useAcao } from '@/components/ui/Desfecho'
import { Falha } from '@/components/ui/Falha'
import { abrirCaminhoExterno } from '@/pagina/acoes/abrir-pasta'
import { mudarPastaDaBiblioteca, relerBiblioteca } from '@/pagina/api/bibliotecas'
import { textoDoErro } from '@/pagina/api/cliente'
import { lumora } from '@/pagina/desktop'

const TEXTOS = {
  sfx: {
    rotulo: 'Pasta de SFX',
    exemplo: 'C:\\Users\\você\\Documents\\Lumora\\SFX',
    abrir: '📂 Abrir pasta de SFX',
    falhaAoSalvar: 'Erro ao salvar a pasta de SFX.',
    falhaAoLer: 'Erro ao consultar a biblioteca de SFX.',
  },
  musica: {
    rotulo: 'Pasta de músicas',
    exemplo: 'C:\\Users\\você\\Documents\\Lumora\\Músicas',
    abrir: '📂 Abrir pasta de músicas',
    falhaAoSalvar: 'Erro ao salvar a pasta da biblioteca.',
    falhaAoLer: 'Erro ao consultar a biblioteca de músicas.',
  },
}

interface Props {
  biblioteca: keyof typeof TEXTOS
  /** What is known of it so far. */
  lida: Pick<UseQueryResult<{ pasta: string }>, 'data' | 'error' | 'isFetching'>
}

/** Where a library of sounds lies, for every project. */
export function PastaDeSons({ biblioteca, lida: { data, error, isFetching } }: Props) {
  const { rotulo, exemplo, abrir, falhaAoSalvar, falhaAoLer } = TEXTOS[biblioteca]
  const pasta = data?.pasta ?? ''
  const [digitada, setDigitada] = useState<string | null>(null)
  const [escolhendo, setEscolhendo] = useState(false)
  const { agir, ocupada, desfecho } = useAcao()
  const seletor = lumora()?.[biblioteca]

  const guardar = async (nova: string) => {
    await mudarPastaDaBiblioteca(biblioteca, nova)
    setDigitada(null)
  }
  const salvar = () => {
    const nova = (digitada ?? pasta).trim()
    setEscolhendo(false)
    if (nova) agir({ fazer: () => guardar(nova), falha: falhaAoSalvar })
  }
  const escolher = (): void => {
    const fazer = async () => {
      const escolha = await seletor?.escolherPastaBiblioteca()
      if (escolha?.ok) await guardar(escolha.pasta)
      else if (escolha && 'erro' in escolha) return falhou(escolha.erro)
    }
    setEscolhendo(true)
    agir({ fazer, falha: falhaAoSalvar })
  }
  return (
    <div className="grid grid-cols-1 gap-3">
      <div className="flex items-end gap-2">
        <label className="grid min-w-0 flex-1 grid-cols-1 gap-1 text-sm text-suave">
          {rotulo}
          <input
            className="campo text-base text-texto"
            placeholder={exemplo}
            value={digitada ?? pasta}
            onChange={({ target }) => setDigitada(target.value)}
          />
        </label>
        <button type="button" className="botao" disabled={ocupada} onClick={salvar}>
          {ocupada && !escolhendo ? '...' : 'Salvar'}
        </button>
      </div>
      <div className="flex flex-wrap gap-2">
        {seletor && (
          <button type="button" className="botao botao-pequeno" disabled={ocupada} onClick={escolher}>
            {ocupada && escolhendo ? '...' : '📁 Selecionar outra pasta'}
          </button>
        )}
        {pasta && (
          <button type="button" className="botao botao-pequeno" onClick={() => abrirCaminhoExterno(pasta)}>
            {abrir}
          </button>
        )}
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={isFetching}
          onClick={() => relerBiblioteca(biblioteca)}
        >
          {isFetching ? 'Atualizando...' : '🔄 Atualizar biblioteca'}
        </button>
      </div>
      <Desfecho de={desfecho} />
      <Falha className="text-sm">{error && !isFetching && textoDoErro(error, falhaAoLer)}</Falha>
    </div>
  )
}
