import { formatarUsd } from '@/comum/formatos'
import { tentarNovamente } from '@/pagina/acoes/imagens/gerar-imagem'
import { useJaPaga, usePrecoDaImagem } from '@/pagina/estado/imagens-do-projeto'

/** What one more picture costs; nothing is said of free ones. */
export function PrecoDaImagem({ chave }: { chave: string }) {
  const preco = usePrecoDaImagem(chave)
  if (preco === 0) return null
  return (
    <span className="text-fraco text-xs">
      {preco === null ? '1 imagem · preço conforme modelo' : `1 imagem · ~${formatarUsd(preco)}`}
    </span>
  )
}

/** Past a failure: the button, and before it is pressed its price. */
export function TentarNovamente({ chave, rotulo = 'Tentar novamente' }: { chave: string; rotulo?: string }) {
  return (
    <div className="flex flex-wrap items-center gap-2">
      <button type="button" className="botao botao-pequeno" onClick={() => tentarNovamente(chave)}>
        ↺ {rotulo}
      </button>
      {!useJaPaga(chave) && <PrecoDaImagem chave={chave} />}
    </div>
  )
}
