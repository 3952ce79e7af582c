import { useQuery } from '@tanstack/react-query'
import { Campo } from '@/components/ui/Campo'
import { CampoDeEscolha } from '@/components/ui/CampoDeEscolha'
import { CampoSalvo } from '@/components/ui/CampoSalvo'
import { formatarUsd } from '@/comum/formatos'
import { adicionarEpisodioFila } from '@/pagina/acoes/fila'
import { consultaFila } from '@/pagina/api/fila'
import { escolherMinutos, mudarFila, useFila } from '@/pagina/estado/fila'

const GENEROS = [
  { id: 'random' as const, rotulo: '🎲 Aleatório' },
  { id: 'male' as const, rotulo: 'Homem' },
  { id: 'female' as const, rotulo: 'Mulher' },
]
const TONS = [
  { id: 'equilibrado' as const, rotulo: 'Equilibrado' },
  { id: 'mais_humor' as const, rotulo: 'Mais humor' },
  { id: 'mais_dramatico' as const, rotulo: 'Mais dramático' },
  { id: 'neutro' as const, rotulo: 'Neutro (sistema antigo)' },
]
const MODOS = [
  { id: 'economico' as const, rotulo: 'Econômico (só clipes numerados)' },
  { id: 'premium' as const, rotulo: 'Premium (vídeo com trilha + legendas)' },
]

/** What a click may cost, before it. */
function Custo() {
  const { data: fila } = useQuery(consultaFila)
  if (!fila) return null
  return (
    <p className="nota text-sm" data-tom="aviso">
      💰 Ao adicionar, você autoriza comprar as imagens do episódio na Together, por até{' '}
      <b className="whitespace-nowrap">{formatarUsd(fila.limiteUsd)}</b>. Roteiro e narração usam as suas contas Gemini
      e DoreRavizov, fora desse limite.
    </p>
  )
}

/** What the next entry is asked for. */
export function NovoEpisodio() {
  const { tema, minutos, canal, genero, tom, modo, adicionando } = useFila()
  return (
    <form
      className="cartao grid grid-cols-1 gap-4"
      onSubmit={(evento) => {
        evento.preventDefault()
        adicionarEpisodioFila()
      }}
    >
      <h2 className="font-semibold text-lg">Adicionar episódio à fila</h2>
      <input
        className="campo"
        aria-label="Tema do episódio"
        placeholder="Ex: Sua vida como um padeiro"
        value={tema}
        onChange={({ target }) => mudarFila({ tema: target.value })}
      />
      <div className="grid grid-cols-2 gap-3">
        <CampoSalvo
          rotulo="Duração (min)"
          type="number"
          min={1}
          step="any"
          valor={`${minutos}`}
          aoMudar={escolherMinutos}
        />
        <Campo
          rotulo="Canal (tag livre)"
          placeholder="fila"
          value={canal}
          onChange={({ target }) => mudarFila({ canal: target.value })}
        />
        <p className="col-span-2 -mt-1 text-fraco text-xs">Cada episódio dura 1 minuto ou mais.</p>
        <CampoDeEscolha rotulo="Gênero" valor={genero} opcoes={GENEROS} aoMudar={(genero) => mudarFila({ genero })} />
        <CampoDeEscolha rotulo="Tom" valor={tom} opcoes={TONS} aoMudar={(tom) => mudarFila({ tom })} />
      </div>
      <CampoDeEscolha rotulo="Modo" valor={modo} opcoes={MODOS} aoMudar={(modo) => mudarFila({ modo })} />
      <Custo />
      <button
        type="submit"
        className="botao botao-principal"
        disabled={!tema.trim() || adicionando}
        aria-busy={adicionando}
      >
        {adicionando ? 'Adicionando...' : '+ Adicionar à fila'}
      </button>
      <p className="text-fraco text-xs">
        A fila roda sozinha, 1 episódio de cada vez, com aprovação automática do personagem (sem sheet de imagem pra
        aprovar hoje — só traits sorteados). Erro em 1 episódio não trava os outros.
      </p>
    </form>
  )
}
