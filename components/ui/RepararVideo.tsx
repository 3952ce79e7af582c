import { repararFfmpeg } from '@/pagina/api/ambiente'
import type { Acao } from './Desfecho'

interface Props {
  rotulo: string
  /** One repair at a time, wherever its buttons stand. */
  acao: Acao
  className: string
}

const REPARO = {
  fazer: async () => {
    await repararFfmpeg()
    return 'Componentes de vídeo reparados.'
  },
  falha: 'Não foi possível reparar automaticamente. Selecione uma pasta manualmente.',
  semConexao: 'Sem conexão — não foi possível reparar automaticamente.',
}

/** Puts working video components in the place of missing or broken ones. */
export function RepararVideo({ rotulo, acao, className }: Props) {
  return (
    <button
      type="button"
      className={className}
      disabled={acao.ocupada}
      aria-busy={acao.ocupada}
      onClick={() => acao.agir(REPARO)}
    >
      {acao.ocupada ? 'Reparando...' : rotulo}
    </button>
  )
}
