import { CanalDoProjeto } from '@/components/canais/CanalDoProjeto'
import { EstadoSalvo } from '@/components/projetos/EstadoSalvo'
import { NomeEditavel } from '@/components/projetos/NomeEditavel'
import { voltarParaHome } from '@/pagina/acoes/abrir-projeto'
import { salvarProjetoAtual } from '@/pagina/acoes/projeto'
import { mudarPreferencias } from '@/pagina/estado/preferencias'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { abrirSobreposicao } from '@/pagina/estado/tela'

const renomear = (nomeProjeto: string) => {
  if (useProjeto.getState().slugSalvo) salvarProjetoAtual(nomeProjeto)
  else mudarProjeto({ nomeProjeto })
}

export function ProjectHeader({ onAbrirProjetosSalvos }: { onAbrirProjetosSalvos: () => void }) {
  const nome = useProjeto((projeto) => projeto.nomeProjeto)
  return (
    <header className="flex h-16 items-center gap-2 border-linha border-b pr-4 pl-2.5">
      <button
        type="button"
        className="botao botao-quieto whitespace-nowrap"
        title="Voltar para a Home"
        onClick={voltarParaHome}
      >
        ← Home
      </button>
      <span className="grid size-9 shrink-0 place-items-center rounded-full bg-elevado text-lg">🎬</span>
      <div className="min-w-0 max-w-md px-1">
        <h1>
          <NomeEditavel nome={nome} semNome="Novo projeto" dica="Renomear projeto" aoMudar={renomear} />
        </h1>
        <p className="text-fraco text-xs">Lumora</p>
      </div>
      <CanalDoProjeto />
      <span className="ml-auto hidden whitespace-nowrap text-fraco text-sm lg:block">
        <EstadoSalvo />
      </span>
      <button
        type="button"
        className="botao botao-quieto whitespace-nowrap max-lg:ml-auto"
        title="Ver projetos salvos"
        onClick={onAbrirProjetosSalvos}
      >
        📁 Projetos
      </button>
      <button
        type="button"
        className="botao botao-quieto whitespace-nowrap"
        title="Modo avançado mostra todas as ferramentas técnicas"
        onClick={() => mudarPreferencias({ modoSimples: false })}
      >
        Modo avançado
      </button>
      <button
        type="button"
        className="botao botao-quieto botao-icone shrink-0"
        title="Configurações"
        aria-label="Configurações"
        onClick={() => abrirSobreposicao('configuracoes')}
      >
        ⚙️
      </button>
    </header>
  )
}
