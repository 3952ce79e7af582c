import { resolverProviderEfetivo } from '@/comum/imagens/plano-motor'
import type { SituacaoImagem } from '@/pagina/estado/imagens'
import { useItemDoPlano } from '@/pagina/estado/imagens-do-projeto'
import { ImagemAgnesCena } from './ImagemAgnesCena'
import { TentarNovamente } from './TentarNovamente'

/** Why a shot has no picture, or not the new one, with what can be done about it; nothing while all is well. */
export function FalhaDaImagem({ chave, situacao }: { chave: string; situacao: SituacaoImagem }) {
  const { estado, texto, operacao } = situacao
  const item = useItemDoPlano(chave)
  if (estado === 'gerando' && texto && !operacao) return <p className="text-pretty text-sm text-suave">{texto}</p>
  if (estado !== 'falhou' && estado !== 'duvida') return null
  // Given to another engine since, the next try has another price.
  const pelaAgnes = !item || resolverProviderEfetivo(item) === 'agnes'
  if (operacao && pelaAgnes) return <ImagemAgnesCena operacao={operacao} />
  return (
    <div className="grid grid-cols-1 gap-2">
      <p className={`text-pretty text-sm ${estado === 'duvida' ? 'text-aviso' : 'text-erro'}`}>{texto}</p>
      <TentarNovamente chave={chave} rotulo={estado === 'duvida' ? 'Pedir de novo mesmo assim' : undefined} />
    </div>
  )
}
