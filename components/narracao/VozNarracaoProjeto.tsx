import { useMutation, useQuery } from '@tanstack/react-query'
import { useShallow } from 'zustand/react/shallow'
import { Falha } from '@/components/ui/Falha'
import type { ConfigNarracaoProjeto, VozNarracaoResolvida, VozParaSelecao } from '@/comum/config-narracao'
import { NOMES_PROVEDORES_NARRACAO } from '@/comum/rotulos-voz'
import { nomeDaVoz } from '@/comum/vozes'
import { narrarComVozEfetiva } from '@/pagina/acoes/narrador'
import { ErroApi, textoDoErro } from '@/pagina/api/cliente'
import {
  consultaCatalogoDeVozes,
  consultaVozDoProjeto,
  salvarVozDoProjeto,
  tornarVozPadrao,
} from '@/pagina/api/voz-projeto'
import { useNomeDaVozNarrada } from '@/pagina/estado/documentario'
import { type EstadoProjeto, useProjeto } from '@/pagina/estado/projeto'
import { configurarChave } from '@/pagina/estado/tela'
import { CatalogoDeVozes } from './CatalogoDeVozes'
import { DirecaoNarracao } from './DirecaoNarracao'
import { VozAvancada } from './VozAvancada'

const ORIGENS = {
  projeto: 'escolha deste projeto',
  perfil: 'voz do canal',
  canal: 'padrão geral (Meus padrões)',
  fallback: 'voz de segurança — nenhum padrão definido ainda',
}

const PROVEDORES: Record<string, string> = {
  ...NOMES_PROVEDORES_NARRACAO,
  doreRavizov: NOMES_PROVEDORES_NARRACAO.doreravizov,
}

const textoDe = (erro: Error, oQue: string, falha = `Não foi possível ${oQue}.`) =>
  textoDoErro(erro, falha, `Sem conexão — não foi possível ${oQue}.`)

/** Whom the page will have narrate, as the server names it. */
const proximaVoz = ({ provedorNarracao, vozAzure, vozDoreRavizov }: EstadoProjeto) =>
  provedorNarracao === 'azureSpeech'
    ? { provider: 'azureSpeech', voiceId: vozAzure }
    : { provider: 'doreRavizov', voiceId: vozDoreRavizov }

/** What the settings lead to, unless the user has chosen another voice for the open project where it is narrated. */
function comVozDaPagina(efetiva: VozNarracaoResolvida, proxima: ReturnType<typeof proximaVoz>): VozNarracaoResolvida {
  if (!proxima.voiceId || proxima.voiceId === efetiva.voiceId) return efetiva
  const origem = efetiva.origem === 'fallback' ? 'fallback' : 'projeto'
  return { ...efetiva, ...proxima, model: null, style: null, origem }
}

/**
 * The voice of one project: which one speaks now, which one will, and the choice among all. Nothing is narrated by it.
 * What is still being read keeps its place: the next step stands below, and would move under the pointer.
 */
export function VozNarracaoProjeto({ slug }: { slug: string }) {
  const aberto = useProjeto(({ slugSalvo }) => slugSalvo === slug)
  const provedorNarrado = useProjeto((projeto) => projeto.provedorNarrado)
  const proxima = useProjeto(useShallow(proximaVoz))
  const vozNarrada = useNomeDaVozNarrada()
  const catalogo = useQuery(consultaCatalogoDeVozes)
  const projeto = useQuery(consultaVozDoProjeto(slug))
  const salvar = useMutation({
    mutationFn: async (mudanca: Partial<ConfigNarracaoProjeto>) => {
      const { effective } = await salvarVozDoProjeto(slug, mudanca)
      if (slug === useProjeto.getState().slugSalvo) narrarComVozEfetiva(effective)
    },
  })
  const { settings, effective, channelDefaultVoiceId, capacidades = null } = projeto.data ?? {}
  const efetiva = effective && (aberto ? comVozDaPagina(effective, proxima) : effective)
  const tornarPadrao = useMutation({ mutationFn: tornarVozPadrao })

  const carregando = catalogo.isPending || projeto.isPending
  const vozes = catalogo.data ?? []
  const brasileiras = vozes.filter(({ locale }) => locale === 'pt-BR')
  const nomeDe = (id?: string | null) =>
    vozes.find(({ voiceId }) => voiceId === id)?.nomeAmigavel ?? (id ? nomeDaVoz(id) : '—')
  const usaPadrao = settings?.useChannelDefault ?? false
  // What the page knows of its open project goes before the server's record of the last narration.
  const daPagina = aberto && vozNarrada
  const vozAtual = daPagina || settings?.generatedAudioVoiceName
  const provedorAtual = (daPagina ? provedorNarrado : settings?.generatedAudioProvider) ?? ''
  const escolher = ({ voiceId, provider }: VozParaSelecao) =>
    salvar.mutate({ selectedVoiceId: voiceId, provider, useChannelDefault: false })

  return (
    <section className="cartao grid grid-cols-1 gap-5">
      <div className="flex flex-wrap items-baseline gap-x-6 gap-y-1">
        <h2 className="font-semibold text-lg">🎤 Voz da narração</h2>
        {vozAtual && (
          <p className="text-sm text-suave">
            Narração atual:{' '}
            <span className="text-texto">
              {PROVEDORES[provedorAtual] || provedorAtual || '—'} — {vozAtual}
            </span>
          </p>
        )}
        {carregando && <span className="basis-full text-fraco text-sm">Carregando...</span>}
        {efetiva && !carregando && (
          <p className="text-sm text-suave">
            Voz efetiva (próxima geração): <span className="text-texto">{nomeDe(efetiva.voiceId)}</span> (
            {ORIGENS[efetiva.origem]})
          </p>
        )}
      </div>
      {(catalogo.error || projeto.error) && (
        <div className="nota grid gap-1" data-tom="erro" role="alert">
          {catalogo.error && <p>{textoDe(catalogo.error, 'carregar o catálogo de vozes')}</p>}
          {projeto.error && <p>{textoDe(projeto.error, 'carregar a voz deste projeto')}</p>}
          <div className="flex flex-wrap gap-2">
            {catalogo.error instanceof ErroApi && (
              <button type="button" className="botao botao-pequeno" onClick={() => configurarChave('doreravizov')}>
                Abrir configurações
              </button>
            )}
            <button
              type="button"
              className="botao botao-pequeno"
              onClick={() => Promise.all([catalogo.refetch(), projeto.refetch()])}
            >
              Tentar novamente
            </button>
          </div>
        </div>
      )}
      {!projeto.isError && <DirecaoNarracao settings={settings} disabled={salvar.isPending} onSalvar={salvar.mutate} />}
      {vozAtual && efetiva && efetiva.origem !== 'fallback' && (
        <p className="text-aviso text-sm">A nova voz será usada somente quando você regenerar a narração.</p>
      )}
      {settings?.generatedAudioVoiceId && efetiva && efetiva.voiceId !== settings.generatedAudioVoiceId && (
        <p className="text-aviso text-sm">
          A narração atual foi gerada com outra voz ({nomeDe(settings.generatedAudioVoiceId)}). A nova escolha só será
          aplicada quando você gerar a narração de novo — selecionar aqui nunca regenera nada sozinho.
        </p>
      )}
      <div className="flex flex-wrap items-center justify-between gap-3 border-linha border-t pt-4">
        <label className="flex gap-3">
          <input
            type="checkbox"
            checked={usaPadrao}
            disabled={salvar.isPending || carregando}
            onChange={({ target }) => salvar.mutate({ useChannelDefault: target.checked })}
          />
          <span>
            Usar voz padrão geral (Meus padrões)
            {(settings || projeto.isPending) && (channelDefaultVoiceId || efetiva?.origem !== 'perfil') && (
              <span
                className={`block text-sm ${channelDefaultVoiceId ? 'text-fraco' : 'text-aviso'} ${settings ? '' : 'invisible'}`}
              >
                {channelDefaultVoiceId
                  ? `Padrão geral: ${nomeDe(channelDefaultVoiceId)}`
                  : 'Voz padrão ainda não definida — usando fallback seguro temporário'}
              </span>
            )}
          </span>
        </label>
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={!efetiva || tornarPadrao.isPending}
          onClick={() => efetiva && tornarPadrao.mutate(efetiva)}
        >
          {tornarPadrao.isPending ? 'Salvando...' : '💾 Salvar esta voz como padrão para novos projetos'}
        </button>
      </div>
      <Falha className="text-sm">
        {salvar.error && textoDe(salvar.error, 'salvar a escolha de voz', 'Falha ao salvar a escolha de voz.')}
      </Falha>
      <Falha className="text-sm">
        {tornarPadrao.error && textoDe(tornarPadrao.error, 'salvar como padrão', 'Falha ao salvar como padrão.')}
      </Falha>
      {tornarPadrao.isSuccess && (
        <p className="text-ok text-sm" role="status">
          Voz padrão geral atualizada.
        </p>
      )}
      {catalogo.isSuccess && !brasileiras.length && (
        <p className="text-suave">Nenhuma voz em português brasileiro disponível no provedor configurado.</p>
      )}
      {catalogo.isPending && <div className="h-120.5" />}
      {brasileiras.length > 0 && (
        <CatalogoDeVozes
          vozes={brasileiras}
          escolhida={usaPadrao ? null : (settings?.selectedVoiceId ?? null)}
          disabled={salvar.isPending || carregando}
          onEscolher={escolher}
        />
      )}
      {projeto.isPending && <div className="-my-2 h-11" />}
      {settings && efetiva && (
        <details className="secao -my-2">
          <summary>Configurações avançadas da voz</summary>
          <VozAvancada
            key={JSON.stringify([settings.model, settings.style, settings.rate, settings.pitch])}
            settings={settings}
            efetiva={efetiva}
            capacidades={capacidades}
            disabled={salvar.isPending}
            onSalvar={salvar.mutate}
          />
        </details>
      )}
    </section>
  )
}
