import { SeletorPerfilCanal } from '@/components/canais/SeletorPerfilCanal'
import { VozNarracaoProjeto } from '@/components/narracao/VozNarracaoProjeto'
import { Segmentos } from '@/components/ui/Segmentos'
import { escopoDoEpisodio } from '@/comum/bravelo'
import { comecarEpisodioBRV } from '@/pagina/acoes/monologo/episodio'
import { gerarRoteiroBRV } from '@/pagina/acoes/monologo/historia'
import { mudarMonologo, useMonologo, useTrabalhoBRV } from '@/pagina/estado/monologo'

const GENEROS = [
  { valor: 'male', rotulo: '👨 Homem' },
  { valor: 'female', rotulo: '👩 Mulher' },
  { valor: 'random', rotulo: '🎲 Aleatório' },
] as const

const TONS = [
  { valor: 'equilibrado', rotulo: '⚖️ Equilibrado' },
  { valor: 'mais_humor', rotulo: '😄 Mais humor' },
  { valor: 'mais_dramatico', rotulo: '🎭 Mais dramático' },
  { valor: 'neutro', rotulo: '📄 Neutro (antigo)' },
] as const

const ESTAGIOS = [
  [8, '5-6 estágios'],
  [15, '7-9 estágios'],
  [25, '10-13 estágios'],
  [Number.POSITIVE_INFINITY, '14+ estágios'],
] as const

const tamanhoPrevisto = (minutos: number): string =>
  `${ESTAGIOS.find(([ate]) => minutos <= ate)?.[1]} · ~${Math.round(60 * minutos * 2.5)} palavras`

const limitarMinutos = (texto: string): number => Math.min(60, Math.max(1, Number(texto) || 1))

function Titulo({ travado }: { travado: boolean }) {
  const titulo = useMonologo((monologo) => monologo.titulo)
  return (
    <label className="grid grid-cols-1 gap-1">
      <span className="font-semibold">Título do Episódio</span>
      <span className="text-sm text-suave">
        Descreva a identidade central. Pode ser profissão, hobby ou estilo de vida.
      </span>
      <input
        className="campo mt-1 min-h-11 text-lg"
        value={titulo}
        disabled={travado}
        placeholder="Sua vida como um rockstar · como um padeiro · como um piloto de avião..."
        onChange={({ target }) => mudarMonologo({ titulo: target.value })}
        onKeyDown={({ key }) => key === 'Enter' && gerarRoteiroBRV()}
      />
    </label>
  )
}

function Duracao({ travado }: { travado: boolean }) {
  const minutos = useMonologo((monologo) => monologo.minutos)
  const slug = useMonologo((monologo) => monologo.slug)
  return (
    <div className="grid grid-cols-1 gap-2">
      <label className="font-semibold" htmlFor="minutos-do-monologo">
        Duração do episódio
      </label>
      <p className="flex flex-wrap items-center gap-3">
        <input
          id="minutos-do-monologo"
          type="number"
          className="campo w-20"
          min={1}
          max={60}
          key={slug}
          defaultValue={minutos}
          disabled={travado}
          onChange={({ target }) => mudarMonologo({ minutos: limitarMinutos(target.value) })}
          // While typing it may be empty for a moment.
          onBlur={({ target }) => {
            target.value = String(minutos)
          }}
        />
        minutos
        <span className="text-fraco text-sm">{tamanhoPrevisto(minutos)}</span>
      </p>
    </div>
  )
}

function Dublador() {
  const slug = useMonologo((monologo) => monologo.slug)
  if (!slug) {
    return (
      <p className="text-sm text-suave">
        <b className="font-semibold text-base text-texto">Dublador</b>
        <br />
        Gere o roteiro primeiro — a escolha de voz aparece em seguida.
      </p>
    )
  }
  return (
    <details className="secao -my-2" key={slug}>
      <summary>Dublador</summary>
      <div className="-mx-5">
        <VozNarracaoProjeto slug={escopoDoEpisodio(slug)} />
      </div>
    </details>
  )
}

/** Who tells which life, for how long, in which tone and voice. */
export function CartaoEpisodio() {
  const { fase, genero, tom, channelId } = useMonologo()
  const { ocupado } = useTrabalhoBRV()
  const travado = ocupado || fase !== 'input'
  return (
    <section className="cartao grid grid-cols-1 gap-5">
      <header className="flex flex-wrap items-center gap-3">
        <span className="text-xl">👤</span>
        <div className="min-w-48 flex-1">
          <h2 className="font-semibold text-lg">Bravelo</h2>
          <p className="text-sm text-suave">Sua vida como... · personagem fixo · pipeline automático</p>
        </div>
        {fase !== 'input' && (
          <button type="button" className="botao" onClick={comecarEpisodioBRV}>
            🔄 Novo episódio
          </button>
        )}
        <SeletorPerfilCanal channelId={channelId} aoEscolher={(id) => mudarMonologo({ channelId: id })} />
      </header>
      <Titulo travado={travado} />
      <div className="grid grid-cols-[repeat(auto-fit,minmax(300px,1fr))] gap-5">
        <Duracao travado={travado} />
        <div className="grid grid-cols-1 gap-2">
          <p className="font-semibold">Gênero do personagem</p>
          <Segmentos
            rotulo="Gênero do personagem"
            opcoes={GENEROS}
            valor={genero}
            disabled={travado}
            aoEscolher={(valor) => mudarMonologo({ genero: valor })}
          />
        </div>
      </div>
      <div className="grid grid-cols-1 gap-2">
        <p className="font-semibold">Tom do episódio</p>
        <p className="text-pretty text-sm text-suave">
          O tom define quanto humor o roteiro tem (com pesquisa, humor e retenção). O neutro usa o sistema de roteiro
          antigo, sem pesquisa nem humor.
        </p>
        <Segmentos
          rotulo="Tom do episódio"
          opcoes={TONS}
          valor={tom}
          disabled={travado}
          aoEscolher={(valor) => mudarMonologo({ tom: valor })}
        />
      </div>
      <Dublador />
    </section>
  )
}
