import { existsSync } from 'node:fs'
import { copyFile, readdir, stat } from 'node:fs/promises'
import path from 'node:path'
import {
  type PatchPerfilCanal,
  type PerfilOperacionalCanal,
  type ReferenciasCanal,
  SECOES_PERFIL,
} from '@/comum/canais/perfil-operacional'
import { ehRegistro } from '@/comum/registro'
import { limparChannelId } from '@/comum/texto'
import { ErroApp } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro, naFilaDoArquivo } from '@/lib/base/json'
import { remover } from '@/lib/base/pastas'
import { noMac, noWindows } from '@/lib/base/sistema'
import { listarProjetos } from '@/lib/storage/listar-projetos'
import { diretorioDadosApp } from '@/lib/storage/paths'

const CHANNEL_OPERATIONAL_PROFILE_DEFAULTS: Omit<PerfilOperacionalCanal, 'channelId' | 'criadoEm' | 'atualizadoEm'> = {
  schemaVersion: 1,
  ativo: true,
  branding: {
    watermarkEnabled: false,
    watermarkRequired: false,
    watermarkPosition: 'inferior-direita',
    watermarkOpacity: 30,
    watermarkScale: 4,
    openingLogoEnabled: false,
    openingLogoDurationMs: 500,
    keyboardSfxEnabled: false,
  },
  narration: { provider: null, voiceId: null, profile: null, emotionalDirection: null },
  editing: {
    preset: 'script-edit-1',
    legendaEstilo: 'cinema',
    transicoesModo: 'cinematograficas',
    aberturaAtivada: true,
    sfxAtivado: true,
    sfxIntensidade: 'media',
    atmosphereEnabled: true,
    colorGradeTargets: null,
  },
  music: {
    mode: 'automatica',
    libraryPaths: [],
    preferredMoods: [],
    volume: 9,
    duckingEnabled: true,
    duckingIntensidade: 45,
    attackMs: 110,
    releaseMs: 600,
    loopEnabled: true,
    avoidRecentTracks: true,
  },
}

/** What a channel without a stored profile gives its videos. */
export const perfilPadrao = (channelId: string, criadoEm: string): PerfilOperacionalCanal => ({
  ...structuredClone(CHANNEL_OPERATIONAL_PROFILE_DEFAULTS),
  channelId,
  criadoEm,
  atualizadoEm: criadoEm,
})

const pastaDosPerfis = () => path.join(diretorioDadosApp(), 'channel-operational-profiles')
const arquivoDoPerfil = (channelId: string) => path.join(pastaDosPerfis(), `${limparChannelId(channelId)}.json`)

/** A record of an earlier version is kept beside before the next save replaces it. */
async function migrar(perfil: PerfilOperacionalCanal | null, arquivo: string): Promise<PerfilOperacionalCanal | null> {
  if (!perfil || perfil.schemaVersion >= 1) return perfil
  await copyFile(arquivo, `${arquivo}.v${Number(perfil.schemaVersion) || 0}.bak`).catch(() => {})
  return { ...perfil, schemaVersion: 1 }
}

/** A channel's profile as it is now; null when it has none. */
export async function carregarPerfilOperacional(channelId: string): Promise<PerfilOperacionalCanal | null> {
  const arquivo = arquivoDoPerfil(channelId)
  return migrar(await lerJsonSeguro(arquivo, null), arquivo)
}

/** The same for whoever edits it: a profile that can't be read must not pass for none, and be replaced by the defaults. */
export async function lerPerfilParaEditar(channelId: string): Promise<PerfilOperacionalCanal | null> {
  const perfil = await carregarPerfilOperacional(channelId)
  if (perfil || !existsSync(arquivoDoPerfil(channelId))) return perfil
  throw new ErroApp(500, 'O perfil deste canal está salvo, mas não pôde ser lido.')
}

/** Lays a change over the stored profile, or over the defaults of a new one. */
export async function salvarPerfilOperacional(
  channelId: string,
  patch: PatchPerfilCanal,
): Promise<PerfilOperacionalCanal> {
  const arquivo = arquivoDoPerfil(channelId)
  return atualizarJson<PerfilOperacionalCanal | null, PerfilOperacionalCanal>(arquivo, null, async (atual) => {
    const atualizadoEm = new Date().toISOString()
    const base = (await migrar(atual, arquivo)) ?? perfilPadrao(channelId, atualizadoEm)
    const secoes = SECOES_PERFIL.filter((secao) => ehRegistro(patch[secao]))
    return {
      ...base,
      ...Object.fromEntries(secoes.map((secao) => [secao, { ...base[secao], ...patch[secao] }])),
      channelId,
      ativo: patch.ativo ?? base.ativo,
      atualizadoEm,
    }
  })
}

/** Every stored profile, by file name. */
export async function listarPerfisOperacionais(): Promise<PerfilOperacionalCanal[]> {
  const nomes = await readdir(pastaDosPerfis()).catch(() => [])
  const ids = nomes.filter((nome) => nome.endsWith('.json') && !nome.includes('.bak')).map((nome) => nome.slice(0, -5))
  const perfis = await Promise.all(ids.sort().map(carregarPerfilOperacional))
  return perfis.filter((perfil) => perfil !== null)
}

/** The channels that a finished video can be given; a profile has no other name than its id. */
export async function listarCanaisAtivos(): Promise<{ id: string; nome: string }[]> {
  const ativos = (await listarPerfisOperacionais()).filter(({ ativo }) => ativo)
  return ativos.map(({ channelId }) => ({ id: channelId, nome: channelId }))
}

/** On a disk that ignores case, two ids can name one file. */
async function mesmoArquivo(a: string, b: string): Promise<boolean> {
  const [primeiro, segundo] = await Promise.all([a, b].map((arquivo) => stat(arquivo).catch(() => null)))
  return a === b || (!!primeiro && primeiro.ino === segundo?.ino && primeiro.dev === segundo.dev)
}

/** Copies a channel's profile to another channel, in the place of any that it has. Images and sounds stay with the first. */
export async function duplicarPerfilOperacional(origem: string, destino: string): Promise<PerfilOperacionalCanal> {
  const arquivo = arquivoDoPerfil(destino)
  if (await mesmoArquivo(arquivoDoPerfil(origem), arquivo)) {
    throw new ErroApp(400, 'O destino precisa ser um channelId diferente do de origem.')
  }
  const perfil = await carregarPerfilOperacional(origem)
  if (!perfil) throw new ErroApp(404, 'O canal de origem não tem perfil operacional pra duplicar.')
  const criadoEm = new Date().toISOString()
  return atualizarJson(arquivo, perfil, () => ({ ...perfil, channelId: destino, criadoEm, atualizadoEm: criadoEm }))
}

export function excluirPerfilOperacionalFisicamente(channelId: string): Promise<void> {
  const arquivo = arquivoDoPerfil(channelId)
  return naFilaDoArquivo(arquivo, () => remover(arquivo))
}

const ignoraMaiusculas = noWindows || noMac

/** The id by which two channels share their files. Projects keep theirs as it was chosen. */
const chaveDoCanal = (channelId: string) =>
  ignoraMaiusculas ? limparChannelId(channelId).toLowerCase() : limparChannelId(channelId)

/** How many projects use a channel, with and without a copy of their own. */
export async function contarReferenciasCanal(channelId: string): Promise<ReferenciasCanal> {
  const projetos = (await listarProjetos()).filter(
    (projeto) => projeto.channelId && chaveDoCanal(projeto.channelId) === chaveDoCanal(channelId),
  )
  const comSnapshot = projetos.filter((projeto) => projeto.temChannelSnapshot).length
  return { comSnapshot, semSnapshot: projetos.length - comSnapshot }
}
