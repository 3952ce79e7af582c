import { useQuery } from '@tanstack/react-query'
import { Desfecho, useAcao } from '@/components/ui/Desfecho'
import { Falha } from '@/components/ui/Falha'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import type { PerfilEdicao } from '@/comum/perfis-edicao'
import { aplicarPerfilEdicao, useAplicacao } from '@/pagina/acoes/aplicar-edicao'
import { useInferencia } from '@/pagina/acoes/inferir-perfil'
import { useResumoEdicao } from '@/pagina/api/edicao'
import { consultaEdicaoProfissional, consultaPerfisEdicao, excluirPerfilEdicao } from '@/pagina/api/perfis-edicao'
import { PerfilInferido } from './PerfilInferido'
import { ResumoDoPerfil } from './ResumoAplicado'

/** The profile that the open project was last given. */
export function usePerfilEscolhido(): PerfilEdicao | undefined {
  const { slug } = useResumoEdicao()
  const { data: config } = useQuery(consultaEdicaoProfissional(slug))
  const { data: perfis } = useQuery({ ...consultaPerfisEdicao, enabled: !!config?.perfilEdicaoId })
  return perfis?.find(({ id }) => id === config?.perfilEdicaoId)
}

interface PropsPerfil {
  perfil: PerfilEdicao
  escolhido: boolean
  aoExcluir: () => void
}

function Perfil({ perfil, escolhido, aoExcluir }: PropsPerfil) {
  const { slug } = useResumoEdicao()
  const aplicando = useAplicacao((aplicacao) => aplicacao.aplicando)
  const { nome, origem, baseadoEmVideos } = perfil
  return (
    <li className={`flex items-center gap-2 rounded-md py-1 pr-1 pl-3 ${escolhido ? 'bg-elevado' : 'bg-fundo'}`}>
      <span className="min-w-0 flex-1">
        <span className="block truncate" title={nome}>
          {nome}
        </span>
        <span className="block text-fraco text-xs">
          ({origem === 'inferido' ? `${baseadoEmVideos.length} vídeo(s)` : 'manual'})
        </span>
      </span>
      <button
        type="button"
        className="botao botao-pequeno"
        aria-pressed={escolhido}
        aria-label={`Selecionar ${nome}`}
        disabled={aplicando !== null}
        onClick={() => aplicarPerfilEdicao(slug, perfil)}
      >
        {escolhido ? '✓ Selecionado' : 'Selecionar'}
      </button>
      <button
        type="button"
        className="botao botao-quieto botao-pequeno"
        title="Excluir preset"
        aria-label={`Excluir ${nome}`}
        onClick={aoExcluir}
      >
        ✕
      </button>
    </li>
  )
}

/** The styles that the user has taken from films, to review, to keep and to give to a project. */
export function PerfisEdicao() {
  const { erro, falhas } = useInferencia()
  const { data: perfis = [], isError, refetch } = useQuery(consultaPerfisEdicao)
  const escolhido = usePerfilEscolhido()
  const { agir, desfecho } = useAcao()
  return (
    <>
      <Falha className="text-sm">{erro}</Falha>
      {falhas.length > 0 && (
        <p className="wrap-anywhere text-aviso text-sm" title={falhas.map((falha) => falha.erro).join('\n')}>
          ⚠ {falhas.length} vídeo(s) não puderam ser analisados: {falhas.map(({ nome }) => nome).join(', ')}
        </p>
      )}
      <PerfilInferido />
      {isError && (
        <NotaComBotao tom="erro" role="alert" rotulo="Tentar novamente" onClick={refetch}>
          Não foi possível ler os perfis salvos.
        </NotaComBotao>
      )}
      {perfis.length > 0 && (
        <section className="grid grid-cols-1 gap-2">
          <h3 className="font-semibold">Perfis salvos</h3>
          <ul className="grid max-h-80 grid-cols-1 gap-1 overflow-y-auto">
            {perfis.map((perfil) => (
              <Perfil
                key={perfil.id}
                perfil={perfil}
                escolhido={perfil.id === escolhido?.id}
                aoExcluir={() =>
                  agir({
                    fazer: async () => void (await excluirPerfilEdicao(perfil.id)),
                    falha: 'Erro ao excluir o perfil.',
                  })
                }
              />
            ))}
          </ul>
          <Desfecho de={desfecho} />
        </section>
      )}
      <ResumoDoPerfil />
    </>
  )
}
