import { useQuery } from '@tanstack/react-query'
import { ComAjustes } from '@/components/edicao/ComAjustes'
import { AvisosDaPrevia, BotaoPrevia, TelaDaPrevia } from '@/components/edicao/Previa60s'
import { BannerVideoNoForno } from '@/components/ui/BannerVideoNoForno'
import { Carregando } from '@/components/ui/Carregando'
import { consultaDaSecao } from '@/pagina/api/edicao'
import { useCanalAtivo, useVideoFinal } from '@/pagina/estado/documentario'
import { mudarPreferencias, usePreferencias } from '@/pagina/estado/preferencias'
import { useProjeto } from '@/pagina/estado/projeto'
import { useTarefa } from '@/pagina/estado/tarefas'
import { ChannelIdentityCard } from './ChannelIdentityCard'
import { ChavesDoVideo } from './ChavesDoVideo'
import { BotaoContinuar, type Navegacao, PainelEtapa } from './PainelEtapa'

export function EditingStep({ onContinuar, onVoltar }: Navegacao) {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const canal = useCanalAtivo()
  const channelId = usePreferencias((preferencias) => preferencias.channelId) ?? ''
  const { previa } = useVideoFinal()
  const primeiraPrevia = useTarefa('previa') !== undefined && !previa
  const avisoLogo = previa?.resultado.avisos.find((aviso) => /logo/i.test(aviso))
  // The logo stands above all switches, and what there is to say of it: they come together.
  const { isFetched } = useQuery(consultaDaSecao('assinatura', slug))
  return (
    <PainelEtapa
      onVoltar={onVoltar}
      acoes={
        <BotaoContinuar falta={previa ? undefined : 'Gere antes a prévia de 60 segundos'} onClick={onContinuar}>
          Aprovar edição e continuar →
        </BotaoContinuar>
      }
    >
      {/* The first preview's own place tells of its making. */}
      {!primeiraPrevia && <BannerVideoNoForno />}
      <div className="grid grid-cols-1 items-start gap-6 md:grid-cols-2">
        <section className="cartao grid grid-cols-1 gap-4" aria-label="Acabamento do vídeo">
          {isFetched ? (
            <>
              <ChannelIdentityCard slug={slug} channelId={channelId} channelName={canal?.name ?? ''} />
              {avisoLogo && (
                <p className="nota" data-tom="aviso">
                  ⚠ {avisoLogo}
                </p>
              )}
              <ComAjustes>
                <ChavesDoVideo />
              </ComAjustes>
            </>
          ) : (
            <Carregando>Carregando os ajustes…</Carregando>
          )}
        </section>
        <section className="cartao grid grid-cols-1 gap-4 md:sticky md:top-6" aria-label="Prévia">
          <TelaDaPrevia />
          <div className="flex flex-wrap items-center justify-between gap-3">
            <BotaoPrevia>▶ Gerar prévia de 60 segundos</BotaoPrevia>
            {previa && (
              <button
                type="button"
                className="elo text-suave"
                onClick={() => mudarPreferencias({ modoSimples: false })}
              >
                Ver detalhes técnicos
              </button>
            )}
          </div>
          <AvisosDaPrevia />
        </section>
      </div>
    </PainelEtapa>
  )
}
