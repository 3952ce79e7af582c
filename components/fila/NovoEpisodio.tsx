import { Campo } from '@/components/ui/Campo'
import { CampoDeEscolha } from '@/components/ui/CampoDeEscolha'
import { adicionarEpisodioFila } from '@/pagina/acoes/fila'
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
        <Campo
          rotulo="Duração (min)"
          type="number"
          min={1}
          step="any"
          defaultValue={minutos}
          onChange={({ target }) => escolherMinutos(target.value)}
          onBlur={({ target }) => {
            target.value = String(minutos)
          }}
        />
        <Campo
          rotulo="Canal (tag livre)"
          placeholder="fila"
          value={canal}
          onChange={({ target }) => mudarFila({ canal: target.value })}
        />
        <CampoDeEscolha rotulo="Gênero" valor={genero} opcoes={GENEROS} aoMudar={(genero) => mudarFila({ genero })} />
        <CampoDeEscolha rotulo="Tom" valor={tom} opcoes={TONS} aoMudar={(tom) => mudarFila({ tom })} />
      </div>
      <CampoDeEscolha rotulo="Modo" valor={modo} opcoes={MODOS} aoMudar={(modo) => mudarFila({ modo })} />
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
