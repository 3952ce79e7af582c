import { vozDoPerfil } from '@/comum/canais/voz-do-perfil'
import type { VozNarracaoResolvida } from '@/comum/config-narracao'
import type { ProvedorNarracao } from '@/comum/narracao'
import {
  type ChaveVozDoreRavizov,
  ehChaveVozDoreRavizov,
  ehPerfilNarracao,
  escolherVozAzurePadrao,
  type PerfilNarracao,
  VOZ_PADRAO,
  VOZES_DORERAVIZOV,
  type VozAzure,
} from '@/comum/vozes'
import { consultaChaves } from '@/pagina/api/chaves'
import { api, chamarApiConfig } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { registrarEventoRenderer } from '@/pagina/api/eventos'
import { consultaCatalogoDeVozes, consultaVozDoProjeto } from '@/pagina/api/voz-projeto'
import {
  atualizarVozesAzure,
  consultaConfigAzure,
  consultaNarracaoStatus,
  consultaVozesAzure,
} from '@/pagina/api/vozes'
import { guardar, lerGuardado } from '@/pagina/estado/guardado'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { numeroDoProjeto } from '@/pagina/estado/projeto-aberto'
import { perguntar } from '@/pagina/estado/tela'

const CHAVE_VOZ_AZURE = 'qv-voz-azure-padrao'
const CHAVE_PERFIL_AZURE = 'qv-perfil-azure-padrao'
const CHAVE_VOZ_PREMIUM = 'qv-voz-padrao'

/** Whether another voice would leave an existing narration behind. */
const temNarracao = () => useProjeto.getState().duracaoAudioSeg !== null

/** The voices that the user last chose. */
export function narradorGuardado() {
  const premium = lerGuardado(CHAVE_VOZ_PREMIUM)
  const perfil = lerGuardado(CHAVE_PERFIL_AZURE)
  return {
    vozAzure: lerGuardado(CHAVE_VOZ_AZURE) ?? '',
    ...(ehPerfilNarracao(perfil) && { perfilAzure: perfil }),
    vozDoreRavizov: ehChaveVozDoreRavizov(premium) ? premium : VOZ_PADRAO,
  }
}

/** The voices that Azure last listed. With a new key there is no list yet: then Azure itself is asked. */
async function vozesConhecidas(): Promise<VozAzure[]> {
  const lista = await consultas.fetchQuery(consultaVozesAzure).catch(() => null)
  if (lista?.vozes.length) return lista.vozes
  const chaves = await consultas.fetchQuery(consultaChaves).catch(() => null)
  const nova = chaves?.azureSpeech.definida && (await atualizarVozesAzure().catch(() => null))
  return nova ? nova.vozes : []
}

/** Keeps a voice that Azure still lists, else takes a plain one. */
export async function completarVozAzure(): Promise<void> {
  const projeto = numeroDoProjeto()
  const vozes = await vozesConhecidas()
  if (projeto !== numeroDoProjeto()) return
  const voz = escolherVozAzurePadrao(vozes, useProjeto.getState().vozAzure || lerGuardado(CHAVE_VOZ_AZURE))
  registrarEventoRenderer({
    acao: 'carregar_vozes',
    endpoint: '/api/azure-speech/vozes',
    depois: { provider: 'azureSpeech', total: vozes.length, temVoz: voz !== null },
  })
  if (voz && voz.shortName !== useProjeto.getState().vozAzure) definirVozAzure(voz.shortName)
}

/** Asks Azure itself for its voices, and chooses one when none is chosen. */
export async function atualizarVozesDoAzure(): Promise<void> {
  await atualizarVozesAzure()
  await completarVozAzure()
}

const azureFunciona = async () =>
  (await api('POST /api/config/chaves/testar', { corpo: { provedor: 'azureSpeech' } }).catch(() => null))?.resultado
    .status === 'ok'

/** The service that narrates a new project: the saved one while it works, else one that does. */
async function escolherProvedor(): Promise<ProvedorNarracao> {
  const [config, chaves, status] = await Promise.all([
    consultas.fetchQuery(consultaConfigAzure).catch(() => null),
    consultas.fetchQuery(consultaChaves).catch(() => null),
    consultas.fetchQuery(consultaNarracaoStatus).catch(() => null),
  ])
  const premium = chaves?.doreravizov.definida && !status?.doreravizovAssinaturaInativa
  if (premium && config?.provedorNarracao === 'doreravizov') return 'doreravizov'
  const azure = chaves?.azureSpeech.definida && (await azureFunciona())
  return premium && !azure ? 'doreravizov' : 'azureSpeech'
}

type Voz = Pick<VozNarracaoResolvida, 'provider' | 'voiceId'>

/** The next narration speaks with this voice. */
function narrarCom({ provider, voiceId }: Voz): void {
  if (provider === 'azureSpeech') mudarProjeto({ provedorNarracao: 'azureSpeech', vozAzure: voiceId })
  else if (ehChaveVozDoreRavizov(voiceId)) mudarProjeto({ provedorNarracao: 'doreravizov', vozDoreRavizov: voiceId })
}

/** The same with the voice that a project's settings lead to; a stopgap voice changes nothing. */
export function narrarComVozEfetiva(efetiva: VozNarracaoResolvida): void {
  if (efetiva.origem !== 'fallback') narrarCom(efetiva)
}

/** The voice of the channel that a project without a folder will be linked to. */
async function vozDoCanalEscolhido(): Promise<Voz | null> {
  const { channelId } = usePreferencias.getState()
  if (!channelId) return null
  const { perfil } = await api('GET /api/canais-operacionais/<channelId>', { channelId })
  return vozDoPerfil(perfil?.narration)
}

/** The voice that the user has set for the open project or, before its first narration, for its channel or all new ones. */
async function vozConfigurada(novo: boolean): Promise<Voz | undefined> {
  const { slugSalvo } = useProjeto.getState()
  if (slugSalvo) {
    const { effective } = await consultas.fetchQuery(consultaVozDoProjeto(slugSalvo))
    return effective.origem === 'projeto' || (novo && effective.origem !== 'fallback') ? effective : undefined
  }
  const doCanal = await vozDoCanalEscolhido()
  const padrao = doCanal ?? (await consultas.fetchQuery(consultaCatalogoDeVozes)).find((voz) => voz.isPadraoDoCanal)
  if (padrao?.provider !== 'doreRavizov') return padrao
  const { doreravizovAssinaturaInativa } = await consultas.fetchQuery(consultaNarracaoStatus)
  return doreravizovAssinaturaInativa ? undefined : padrao
}

let preparo = Promise.resolve()

/** How often the user has said who narrates, be it by a click on the one that is shown already. */
let escolhas = 0

/** Whoever narrates a project that was just opened waits until it is known with whose voice. */
export const narradorPreparado = (): Promise<void> => preparo

/** Prepares the narrator of the project that was just begun or opened; `novo`: it has no narration yet. */
export function prepararNarrador(novo: boolean): Promise<void> {
  preparo = preparar(novo).catch(() => {})
  return preparo
}

/** The same once its channel, the channel's voice or the user's default has changed. A narrated project keeps its own. */
export function reverNarrador(mudanca?: Promise<unknown>): void {
  if (!temNarracao()) preparo = preparar(true, mudanca).catch(() => {})
}

async function preparar(novo: boolean, depoisDe?: Promise<unknown>): Promise<void> {
  const [projeto, escolhasAntes] = [numeroDoProjeto(), escolhas]
  const { provedorNarracao: antes } = useProjeto.getState()
  await depoisDe
  const voz = await vozConfigurada(novo).catch(() => undefined)
  const provedorNarracao = novo && !voz ? await escolherProvedor() : antes
  if (projeto !== numeroDoProjeto()) return
  // Whom the user has chosen meanwhile stays.
  if (escolhasAntes === escolhas && antes === useProjeto.getState().provedorNarracao) {
    if (voz) narrarCom(voz)
    else mudarProjeto({ ...(novo && narradorGuardado()), provedorNarracao }) // not the voice of a channel that is gone
  }
  const completada = completarVozAzure()
  if (useProjeto.getState().provedorNarracao === 'azureSpeech') await completada
}

export function definirVozAzure(vozAzure: string): void {
  const antes = { provider: 'azureSpeech', temVoz: useProjeto.getState().vozAzure !== '' }
  registrarEventoRenderer({
    acao: 'selecionar_voz',
    antes,
    depois: { provider: 'azureSpeech', voz: vozAzure, temVoz: vozAzure !== '' },
  })
  mudarProjeto({ vozAzure })
  guardar(CHAVE_VOZ_AZURE, vozAzure)
}

export function definirPerfilAzure(perfilAzure: PerfilNarracao): void {
  mudarProjeto({ perfilAzure })
  guardar(CHAVE_PERFIL_AZURE, perfilAzure)
}

/** The question before a change that leaves the existing narration behind. */
export const confirmarDesatualizar = (mensagem: string): Promise<boolean> =>
  perguntar({ titulo: 'Isso vai desatualizar a dublagem', mensagem, confirmar: 'Confirmar mesmo assim' })

export async function trocarVoz(vozDoreRavizov: ChaveVozDoreRavizov): Promise<void> {
  const { vozDoreRavizov: atual, vozNarrada } = useProjeto.getState()
  if (vozDoreRavizov === atual) return
  const { nome } = VOZES_DORERAVIZOV[vozDoreRavizov]
  const aviso = `Já existe uma dublagem gerada com outra voz. Trocar para "${nome}" não apaga o áudio atual, mas ele ficará desatualizado até você redublar.`
  if (temNarracao() && vozNarrada !== vozDoreRavizov && !(await confirmarDesatualizar(aviso))) return
  mudarProjeto({ vozDoreRavizov })
  guardar(CHAVE_VOZ_PREMIUM, vozDoreRavizov)
}

/** Whether another service may narrate from now on: the user is asked where a narration would be left behind. */
export async function podeTrocarProvedor(provedorNarracao: ProvedorNarracao): Promise<boolean> {
  escolhas++
  const { provedorNarracao: atual, provedorNarrado } = useProjeto.getState()
  if (provedorNarracao === atual) return false
  const aviso = 'Trocar o provedor ou a voz invalidará a narração atual e exigirá uma nova geração. Deseja continuar?'
  return !temNarracao() || provedorNarrado === provedorNarracao || confirmarDesatualizar(aviso)
}

/** Makes a service the narrator of this project and of new ones. Says what came of it. */
export async function salvarProvedorNarracao(provedorNarracao: ProvedorNarracao) {
  const { provedorNarracao: atual } = useProjeto.getState()
  const resultado = await chamarApiConfig('POST /api/azure-speech/config', { corpo: { provedorNarracao } })
  registrarEventoRenderer({
    acao: 'salvar_configuracao',
    endpoint: '/api/azure-speech/config',
    statusHttp: resultado.ok ? 200 : (resultado.status ?? undefined),
    antes: { provider: atual },
    depois: { provider: provedorNarracao },
    erro: resultado.ok ? undefined : resultado.erro,
  })
  if (!resultado.ok) return { tipo: 'erro' as const, texto: resultado.erro }
  mudarProjeto({ provedorNarracao })
  consultas.setQueryData(consultaConfigAzure.queryKey, resultado.dados.config)
  if (provedorNarracao === 'azureSpeech') completarVozAzure()
  return 'Salvo'
}
