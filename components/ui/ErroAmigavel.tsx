import { type AcaoErroAmigavel, type DadosErroAmigavel, ROTULOS_ACAO_ERRO } from '@/comum/erro-amigavel'
import { DetalhesTecnicos } from './DetalhesTecnicos'

interface Props {
  erro: DadosErroAmigavel
  onAcao?: (acao: AcaoErroAmigavel) => void
}

export function ErroAmigavel({ erro, onAcao }: Props) {
  return (
    <div className="nota grid grid-cols-1 gap-2" data-tom="erro" role="alert">
      <b className="font-semibold">⚠️ {erro.titulo}</b>
      <p className="text-pretty text-suave">{erro.mensagem}</p>
      <div className="flex flex-wrap gap-2">
        {erro.acoes
          .filter((acao) => acao !== 'ver-detalhes')
          .map((acao) => (
            <button key={acao} type="button" className="botao botao-pequeno" onClick={() => onAcao?.(acao)}>
              {ROTULOS_ACAO_ERRO[acao]}
            </button>
          ))}
        {erro.acoes.includes('ver-detalhes') && <DetalhesTecnicos texto={erro.detalheTecnico} />}
      </div>
    </div>
  )
}
