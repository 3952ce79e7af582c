import { useQuery } from '@tanstack/react-query'
import { ComAjustes } from '@/components/edicao/ComAjustes'
import { ConfiguracaoDoVideo } from '@/components/edicao/ConfiguracaoDoVideo'
import { BannerVideoNoForno } from '@/components/ui/BannerVideoNoForno'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import { consultaResumoEdicao } from '@/pagina/api/edicao'
import { useCanalAtivo } from '@/pagina/estado/documentario'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { useProjeto } from '@/pagina/estado/projeto'
import { ChannelIdentityCard } from './ChannelIdentityCard'
import { ChavesDoVideo } from './ChavesDoVideo'
import { BotaoContinuar, type Navegacao, PainelEtapa } from './PainelEtapa'

export function EditingStep({ onContinuar, onVoltar }: Navegacao) {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const canal = useCanalAtivo()
  const channelId = usePreferencias((preferencias) => preferencias.channelId) ?? ''
  const { data: resumo, isError, refetch } = useQuery(consultaResumoEdicao(slug))
  return (
    <PainelEtapa
      onVoltar={onVoltar}
      acoes={<BotaoContinuar onClick={onContinuar}>Aprovar edição e continuar →</BotaoContinuar>}
    >
      <BannerVideoNoForno />
      <div className="grid grid-cols-1 items-start gap-6 md:grid-cols-2">
        <section className="cartao grid grid-cols-1 gap-4" aria-label="Acabamento do vídeo">
          <ChannelIdentityCard slug={slug} channelId={channelId} channelName={canal?.name ?? ''} />
          <ComAjustes>
            <ChavesDoVideo />
          </ComAjustes>
        </section>
        <section className="cartao grid min-h-96 grid-cols-1 content-start gap-4 md:sticky md:top-6">
          <h2 className="font-semibold text-lg">🎨 Configuração deste vídeo</h2>
          {resumo && <ConfiguracaoDoVideo resumo={resumo} />}
          {isError && !resumo && (
            <NotaComBotao tom="erro" role="alert" rotulo="Tentar novamente" onClick={() => refetch()}>
              Não foi possível carregar a configuração — tente novamente.
            </NotaComBotao>
          )}
        </section>
      </div>
    </PainelEtapa>
  )
}
