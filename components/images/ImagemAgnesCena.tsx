import type { ResumoOperacaoImagemAgnes } from '@/comum/imagens/operacao-agnes'
import { tentarNovamente } from '@/pagina/acoes/imagens/gerar-imagem'

/**
 * What Agnes says of a picture that it has not brought, and the ways out: to look for the result once more, or to pay
 * for another try. It only shows; nothing is asked of Agnes before a click.
 */
export function ImagemAgnesCena({ operacao }: { operacao: ResumoOperacaoImagemAgnes }) {
  const { chave, status, mensagem, podeVerificar, podeNovaTentativa, avisoNovaTentativa } = operacao
  return (
    <div className="grid grid-cols-1 justify-items-start gap-2 text-sm">
      <p className={`text-pretty ${status === 'falhou' ? 'text-erro' : 'text-aviso'}`}>{mensagem}</p>
      {podeVerificar && (
        <button type="button" className="botao botao-pequeno" onClick={() => tentarNovamente(chave)}>
          Verificar resultado
        </button>
      )}
      {podeNovaTentativa && (
        <>
          <p className="text-fraco text-xs">{avisoNovaTentativa}</p>
          <button type="button" className="botao botao-pequeno" onClick={() => tentarNovamente(chave)}>
            Tentar uma nova geração
          </button>
        </>
      )}
    </div>
  )
}
