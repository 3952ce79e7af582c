import { existsSync } from 'node:fs'
import { copyFile } from 'node:fs/promises'
import path from 'node:path'
import type { ArquivoMudado, PerfilOperacionalCanal, SnapshotPerfilCanal } from '@/comum/canais/perfil-operacional'
import type { Projeto } from '@/comum/projeto'
import { soltarSecoes } from '@/lib/ajustes/stores'
import { ErroApp } from '@/lib/base/erro-app'
import { trocarArquivo, ultimoComponente } from '@/lib/base/pastas'
import { emFila } from '@/lib/base/processo-global'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { alterarProjeto, carregarProjeto } from '@/lib/storage/projetos'
import { naFilaDoCanal } from './arquivos-do-canal'
import { carregarChannelWatermarkProfile } from './marca-dagua'
import { carregarPerfilOperacional, perfilPadrao } from './perfil-operacional'
import { carregarChannelKeyboardSfxProfile } from './sfx-teclado'

const noProjeto = (slug: string, arquivo: string) =>
  path.join(pastaProjeto(slug), 'channel-snapshot-assets', ultimoComponente(arquivo))

/** The project's own copy of a channel's file; null when there is nothing to copy. */
async function copiarParaOProjeto(slug: string, origem: string | null): Promise<string | null> {
  if (!origem || !existsSync(origem)) return null
  const destino = noProjeto(slug, origem)
  return trocarArquivo(destino, (temporario) => copyFile(origem, temporario)).then(
    () => destino,
    (erro) => {
      console.warn(`[canais] "${origem}" não foi copiado para o projeto:`, erro)
      return null
    },
  )
}

/** The files that a channel gives its projects: those that its profile switches on. */
async function arquivosLigados(channelId: string, { branding }: PerfilOperacionalCanal) {
  const { watermarkEnabled, openingLogoEnabled, keyboardSfxEnabled } = branding ?? {}
  const imagem = await carregarChannelWatermarkProfile(channelId)
  const som = await carregarChannelKeyboardSfxProfile(channelId)
  return {
    imagem: watermarkEnabled || openingLogoEnabled ? imagem.assetPath : null,
    som: keyboardSfxEnabled ? som.assetPath : null,
  }
}

/** Freezes what the channel is now: its profile, and copies of the files that the profile switches on. */
const congelar = (slug: string, channelId: string): Promise<SnapshotPerfilCanal> =>
  naFilaDoCanal(channelId, async () => {
    const snapshotCriadoEm = new Date().toISOString()
    const profile = (await carregarPerfilOperacional(channelId)) ?? perfilPadrao(channelId, snapshotCriadoEm)
    const { imagem, som } = await arquivosLigados(channelId, profile)
    return {
      profile,
      resolvedWatermarkAsset: await copiarParaOProjeto(slug, imagem),
      resolvedKeyboardSfxAsset: await copiarParaOProjeto(slug, som),
      snapshotCriadoEm,
    }
  })

/**
 * Links a project to a channel, or to none. It gets a frozen copy of the channel's profile; one that it already has of
 * this channel stays, unless a new one is asked for.
 */
export const selecionarCanalDoProjeto = (
  slug: string,
  channelId: string | null,
  { forcarNovoSnapshot = false } = {},
): Promise<Projeto> =>
  emFila(`canal-do-projeto:${slug}`, async () => {
    const { channelId: anterior, channelProfileSnapshot: congelado } = await exigirProjeto(slug)
    const manter = congelado && anterior === channelId && !forcarNovoSnapshot
    const snapshot = channelId && !manter ? await congelar(slug, channelId) : congelado
    if (channelId ? !manter : anterior) await soltarSecoes(slug)
    return alterarProjeto(slug, ({ channelId: _, channelProfileSnapshot: __, semCanal: ___, ...projeto }) => ({
      ...projeto,
      ...(channelId ? { channelId, channelProfileSnapshot: snapshot } : { semCanal: true }),
      atualizadoEm: new Date().toISOString(),
    }))
  })

async function exigirProjeto(slug: string): Promise<Projeto> {
  const projeto = await carregarProjeto(slug)
  if (!projeto) throw new ErroApp(404, 'Projeto não encontrado.')
  return projeto
}

const descrever = ({ channelId, channelProfileSnapshot: snapshot }: Projeto) => ({
  ok: true as const,
  channelId: channelId ?? null,
  temSnapshot: !!snapshot,
  snapshotCriadoEm: snapshot?.snapshotCriadoEm ?? null,
})

/** Which files a new copy of the channel would exchange. Their names are made of their content. */
async function arquivosMudados({ channelId, channelProfileSnapshot: congelado }: Projeto): Promise<ArquivoMudado[]> {
  const perfil = channelId && congelado ? await carregarPerfilOperacional(channelId) : null
  if (!channelId || !congelado || !perfil) return []
  const { imagem, som } = await arquivosLigados(channelId, perfil)
  const nome = (arquivo: string | null) => arquivo && ultimoComponente(arquivo)
  const atual = (arquivo: string | null) => (arquivo && existsSync(arquivo) ? nome(arquivo) : null)
  const arquivos: ArquivoMudado[] = [
    { qual: 'imagem', antes: nome(congelado.resolvedWatermarkAsset), depois: atual(imagem) },
    { qual: 'som', antes: nome(congelado.resolvedKeyboardSfxAsset), depois: atual(som) },
  ]
  return arquivos.filter(({ antes, depois }) => antes !== depois)
}

/** The project's channel, the profile that it froze, and the files that the channel has exchanged since. */
export async function lerCanalDoProjeto(slug: string) {
  const projeto = await exigirProjeto(slug)
  return {
    ...descrever(projeto),
    snapshotProfile: projeto.channelProfileSnapshot?.profile ?? null,
    arquivosMudados: await arquivosMudados(projeto),
  }
}

export async function mudarCanalDoProjeto(slug: string, pedido: Record<string, unknown>) {
  await exigirProjeto(slug)
  const { channelId, forcarNovoSnapshot } = pedido
  if (channelId !== null && typeof channelId !== 'string') {
    throw new ErroApp(400, "Campo 'channelId' obrigatório (string ou null para 'Sem canal').")
  }
  const opcoes = { forcarNovoSnapshot: forcarNovoSnapshot === true }
  return descrever(await selecionarCanalDoProjeto(slug, channelId || null, opcoes))
}

export interface OpcoesCanal {
  /** With this key, even empty, the project's own channel is not asked. */
  channelIdOverride?: string | null
}

/** The profile that holds for a project, as it is stored: its frozen copy, else the channel's present one. */
export async function resolverPerfilCanalCruDoProjeto(
  slug: string,
  opcoes: OpcoesCanal = {},
): Promise<PerfilOperacionalCanal | null> {
  const projeto = 'channelIdOverride' in opcoes ? null : await carregarProjeto(slug)
  if (projeto?.channelProfileSnapshot) return projeto.channelProfileSnapshot.profile
  const channelId = projeto ? projeto.channelId : opcoes.channelIdOverride
  return channelId ? carregarPerfilOperacional(channelId) : null
}

export const resolverPerfilMusicaCanalDoProjeto = async (
  slug: string,
  opcoes?: OpcoesCanal,
): Promise<PerfilOperacionalCanal['music'] | null> =>
  (await resolverPerfilCanalCruDoProjeto(slug, opcoes))?.music ?? null

/** A frozen file as the project holds it: a copied or moved project has its copies in its own folder. */
export function arquivoDoSnapshot(slug: string, arquivo: string | null): string | null {
  if (!arquivo) return null
  const copia = noProjeto(slug, arquivo)
  return existsSync(copia) ? copia : arquivo
}
