import { useMutation } from '@tanstack/react-query'
import { Falha } from '@/components/ui/Falha'
import { formatarDuracao } from '@/comum/formatos'
import { aceitarDuracaoReal } from '@/pagina/acoes/decisao-duracao'
import { textoDoErro } from '@/pagina/api/cliente'
import { useProjeto } from '@/pagina/estado/projeto'
import { LUGARES } from './lugares'

const textoDaFalha = (erro: Error) =>
  textoDoErro(
    erro,
    'Não foi possível salvar a decisão de duração — tente novamente.',
    'Sem conexão — não foi possível salvar a decisão de duração.',
  )

interface Props {
  /** The narration stays as it is. */
  onAceita?: () => void
  /** The script is to be changed and narrated anew. */
  onAjustar: () => void
}

/** The narration is clearly longer or shorter than planned: until the user decides, nothing else is offered. */
export function PainelDecisaoDuracao({ onAceita, onAjustar }: Props) {
  const real = useProjeto((projeto) => projeto.duracaoAudioSeg ?? 0)
  const planejada = useProjeto((projeto) => projeto.duracaoPlanejadaSeg ?? 0)
  const aceitar = useMutation({ mutationFn: aceitarDuracaoReal, onSuccess: (aberto) => aberto && onAceita?.() })
  const diferenca = formatarDuracao(Math.abs(real - planejada))
  const direcao = real > planejada ? 'acima' : 'abaixo'
  return (
    <section id={LUGARES.decisaoDuracao} className="nota grid grid-cols-1 gap-3" data-tom="aviso">
      <h2 className="font-semibold text-lg">⚠️ Decisão necessária</h2>
      <p className="text-pretty text-suave">
        A narração ficou com {formatarDuracao(real)}, cerca de {diferenca} {direcao} do planejado (
        {formatarDuracao(planejada)}). Você pode continuar ou ajustar o roteiro.
      </p>
      <Falha>{aceitar.error && textoDaFalha(aceitar.error)}</Falha>
      <div className="flex flex-wrap gap-2">
        <button
          type="button"
          className="botao botao-principal"
          disabled={aceitar.isPending}
          onClick={() => aceitar.mutate()}
        >
          {aceitar.isPending ? 'Salvando decisão...' : '✅ Aceitar duração real e continuar'}
        </button>
        <button type="button" className="botao botao-quieto" onClick={onAjustar}>
          ✏️ Ajustar roteiro e redublar
        </button>
      </div>
    </section>
  )
}
