import type { GeneroBRV } from '@/comum/bravelo'
import { vozDoPerfil } from '@/comum/canais/voz-do-perfil'
import {
  type CapacidadesVoz,
  PERFIL_QUORVEL,
  type VozNarracaoResolvida,
  type VozParaSelecao,
} from '@/comum/config-narracao'
import { ehRegistro } from '@/comum/registro'
import { VOZES_DORERAVIZOV } from '@/comum/vozes'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { resolverPerfilCanalCruDoProjeto } from '@/lib/canais/canal-do-projeto'
import { obterDoreravizovApiKey } from '@/lib/secrets/config-usuario'
import { narradorDoEscopo } from '@/lib/storage/pasta-episodio'
import { limparSlug } from '@/lib/storage/pasta-projeto'
import { credenciaisAzure } from './azure-speech-config'
import { carregarProjectNarrationSettings, mudarConfigDoProjeto } from './config-projeto'
import { carregarChannelNarrationProfile, carregarTagsSugeridasVozes } from './perfis-canal'
import { AzureNarrationProvider, categoriaCustoDoProvedor, type NarrationProvider } from './provedor'

/** As a voice speaks by itself. */
export const SEM_AJUSTES = { model: null, rate: 0, pitch: 0, style: null, emotionalIntensity: 0.5 }

/** Speaks where nothing was chosen. A woman tells a woman's life. */
const VOZES_DE_SEGURANCA: Record<GeneroBRV, string> = {
  male: 'pt-BR-MacerioMultilingualNeural',
  female: 'pt-BR-FranciscaNeural',
}

/** The voice that narrates a project: its own choice, else its channel's, else the default of `canal`, else the safety voice. */
export async function resolverVozNarracao(slug: string, canal = PERFIL_QUORVEL): Promise<VozNarracaoResolvida> {
  const projeto = await carregarProjectNarrationSettings(slug)
  if (!projeto.useChannelDefault && projeto.selectedVoiceId) {
    return {
      voiceId: projeto.selectedVoiceId,
      provider: projeto.provider ?? 'azureSpeech',
      model: projeto.model,
      rate: projeto.rate ?? 0,
      pitch: projeto.pitch ?? 0,
      style: projeto.style,
      emotionalIntensity: 0.5,
      origem: 'projeto',
    }
  }
  const doCanal = vozDoPerfil((await resolverPerfilCanalCruDoProjeto(slug))?.narration)
  if (doCanal) return { ...doCanal, ...SEM_AJUSTES, origem: 'perfil' }
  const perfil = await carregarChannelNarrationProfile(canal)
  if (!perfil) {
    const voiceId = VOZES_DE_SEGURANCA[(await narradorDoEscopo(slug)) ?? 'male']
    return { voiceId, provider: 'azureSpeech', ...SEM_AJUSTES, origem: 'fallback' }
  }
  return {
    voiceId: perfil.defaultVoiceId,
    provider: perfil.provider,
    model: perfil.defaultModel,
    rate: perfil.defaultRate,
    pitch: perfil.defaultPitch,
    style: perfil.defaultStyle,
    emotionalIntensity: perfil.emotionalIntensity,
    origem: 'canal',
  }
}

/** The voices of a provider as the user chooses among them. */
export async function listarVozesParaSelecao(
  provedor: NarrationProvider,
  canal = PERFIL_QUORVEL,
): Promise<VozParaSelecao[]> {
  const [vozes, perfil, tags] = await Promise.all([
    provedor.listVoices(),
    carregarChannelNarrationProfile(canal),
    carregarTagsSugeridasVozes(),
  ])
  return vozes.map(({ id, displayName, gender, locale, provider }) => ({
    voiceId: id,
    nomeAmigavel: displayName,
    genero: gender,
    locale,
    perfilSugerido: tags[id] ?? null,
    isPadraoDoCanal: perfil?.defaultVoiceId === id && perfil.provider === provider,
    custoCategoria: categoriaCustoDoProvedor(provider),
    provider,
  }))
}

async function vozesPremium(canal: string): Promise<VozParaSelecao[]> {
  if (!(await obterDoreravizovApiKey())) return []
  const perfil = await carregarChannelNarrationProfile(canal)
  return Object.entries(VOZES_DORERAVIZOV).map(([chave, { nome, genero }]) => ({
    voiceId: chave,
    nomeAmigavel: nome,
    genero: genero === 'masculino' ? 'male' : 'female',
    locale: 'pt-BR',
    perfilSugerido: null,
    isPadraoDoCanal: perfil?.defaultVoiceId === chave && perfil.provider === 'doreRavizov',
    custoCategoria: categoriaCustoDoProvedor('doreRavizov'),
    provider: 'doreRavizov',
  }))
}

/** Every voice that the user's keys allow. Without an answer of Azure the others are listed, with its message. */
export async function vozesDisponiveis(canal: string) {
  const azure = await credenciaisAzure()
  let avisoAzure: string | null = null
  const vozesAzure = azure
    ? await listarVozesParaSelecao(new AzureNarrationProvider(azure.chave, azure.regiao), canal).catch((erro) => {
        avisoAzure = mensagemDe(erro) || 'Falha ao carregar o catálogo do Azure Speech.'
        return []
      })
    : []
  const vozes = [...vozesAzure, ...(await vozesPremium(canal))]
  if (!vozes.length) {
    const falta =
      'Nenhum provedor de narração configurado — configure o Azure Speech ou o DoreRavizov em Configurações.'
    throw new ErroApp(400, avisoAzure ?? falta)
  }
  return { ok: true as const, vozes, total: vozes.length, avisoAzure }
}

async function capacidadesDe({ provider, voiceId }: VozNarracaoResolvida): Promise<CapacidadesVoz | null> {
  if (provider !== 'azureSpeech') return null
  const azure = await credenciaisAzure().catch(() => null)
  return azure && new AzureNarrationProvider(azure.chave, azure.regiao).getCapabilities(voiceId).catch(() => null)
}

/** A project's narration settings and the voice that they lead to. */
export async function narracaoDoProjeto(slugPedido: string, canal: string) {
  const slug = limparSlug(slugPedido)
  const [settings, effective, perfil] = await Promise.all([
    carregarProjectNarrationSettings(slug),
    resolverVozNarracao(slug, canal),
    carregarChannelNarrationProfile(canal),
  ])
  return {
    ok: true as const,
    settings,
    effective,
    channelDefaultVoiceId: perfil?.defaultVoiceId ?? null,
    capacidades: await capacidadesDe(effective),
  }
}

export async function mudarNarracaoDoProjeto(slug: string, canal: string, corpo: unknown) {
  const limpo = limparSlug(slug)
  if (!ehRegistro(corpo)) throw new ErroApp(400, 'corpo inválido')
  await mudarConfigDoProjeto(limpo, corpo)
  return narracaoDoProjeto(limpo, canal)
}
