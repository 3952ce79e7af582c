import { resolverProviderEfetivo } from '@/comum/imagens/plano-motor'
import { type SituacaoImagem, useImagens } from '@/pagina/estado/imagens'
import { useItemDoPlano } from '@/pagina/estado/imagens-do-projeto'
import { ImagemAgnesCena } from './ImagemAgnesCena'
import { TentarNovamente } from './TentarNovamente'

interface Props {
  chave: string
  situacao: SituacaoImagem
  /** What the picture was asked with; a chart has none. */
  prompt?: string
}

/** Why a shot has no picture, or not the new one, with what can be done about it; nothing while all is well. */
export function FalhaDaImagem({ chave, situacao, prompt }: Props) {
  const { estado, texto, operacao } = situacao
  const item = useItemDoPlano(chave)
  if (estado === 'gerando' && texto && !operacao) return <p className="text-pretty text-sm text-suave">{texto}</p>
  if (estado !== 'falhou' && estado !== 'duvida') return null
  // Given to another engine since, the next try has another price.
  const pelaAgnes = !item || resolverProviderEfetivo(item) === 'agnes'
  return (
    <div className="grid grid-cols-1 justify-items-start gap-2">
      {operacao && pelaAgnes ? (
        <ImagemAgnesCena operacao={operacao} />
      ) : (
        <>
          <p className={`text-pretty text-sm ${estado === 'duvida' ? 'text-aviso' : 'text-erro'}`}>{texto}</p>
          <TentarNovamente chave={chave} rotulo={estado === 'duvida' ? 'Pedir de novo mesmo assim' : undefined} />
        </>
      )}
      {/* Other words are the only way past a refusal of these. */}
      {estado === 'falhou' && prompt && (
        <button
          type="button"
          className="botao botao-quieto botao-pequeno"
          onClick={() => useImagens.setState({ edicao: { chave, texto: prompt } })}
        >
          ✏️ Editar prompt
        </button>
      )}
    </div>
  )
}
