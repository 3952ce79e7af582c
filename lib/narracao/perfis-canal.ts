import { rm } from 'node:fs/promises'
import path from 'node:path'
import { ESCOPO_VOZ_PADRAO_GERAL, PERFIL_QUORVEL, type PerfilNarracaoCanal } from '@/comum/config-narracao'
import { semAcentos } from '@/comum/texto'
import { ErroApp } from '@/lib/base/erro-app'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { diretorioDadosApp } from '@/lib/storage/paths'

/** The channel that a request names with `canal`. */
export const canalDoPedido = (pedido: Request): string =>
  new URL(pedido.url).searchParams.get('canal')?.trim() || PERFIL_QUORVEL

const chaveDoCanal = (canal: string) =>
  semAcentos(canal.toLowerCase())
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '')

const arquivoDoPerfil = (canal: string) =>
  path.join(diretorioDadosApp(), `channel-narration-profile-${chaveDoCanal(canal)}.json`)

/** The default voice of a channel, or null when it has none. */
export const carregarChannelNarrationProfile = (canal: string): Promise<PerfilNarracaoCanal | null> =>
  lerJsonSeguro(arquivoDoPerfil(canal), null)

export async function salvarChannelNarrationProfile(
  perfil: Omit<PerfilNarracaoCanal, 'updatedAt'>,
): Promise<PerfilNarracaoCanal> {
  const salvo = { ...perfil, updatedAt: new Date().toISOString() }
  await escreverJsonAtomico(arquivoDoPerfil(perfil.channel), salvo)
  return salvo
}

export const removerChannelNarrationProfile = (canal: string): Promise<void> =>
  rm(arquivoDoPerfil(canal), { force: true }).catch(() => {})

// The user's general default voice is the profile of a channel that does not exist.
export const carregarVozPadraoGeral = () => carregarChannelNarrationProfile(ESCOPO_VOZ_PADRAO_GERAL)
export const removerVozPadraoGeral = () => removerChannelNarrationProfile(ESCOPO_VOZ_PADRAO_GERAL)
export const salvarVozPadraoGeral = (perfil: Omit<PerfilNarracaoCanal, 'updatedAt' | 'channel'>) =>
  salvarChannelNarrationProfile({ ...perfil, channel: ESCOPO_VOZ_PADRAO_GERAL })

const numeroOu = (valor: unknown, padrao: number) => (typeof valor === 'number' ? valor : padrao)
const textoOuNulo = (valor: unknown) => (typeof valor === 'string' && valor ? valor : null)

/** Saves the general default voice that a request describes. */
export function salvarVozPadraoDoPedido(campos: Record<string, unknown>): Promise<PerfilNarracaoCanal> {
  const { voiceId, provider } = campos
  if (typeof voiceId !== 'string' || !voiceId.trim() || typeof provider !== 'string' || !provider) {
    throw new ErroApp(400, 'voiceId e provider são obrigatórios.')
  }
  return salvarVozPadraoGeral({
    provider,
    defaultVoiceId: voiceId.trim(),
    defaultModel: textoOuNulo(campos.model),
    defaultRate: numeroOu(campos.rate, 0),
    defaultPitch: numeroOu(campos.pitch, 0),
    defaultStyle: textoOuNulo(campos.style),
    emotionalIntensity: numeroOu(campos.emotionalIntensity, 0.5),
  })
}

/** Narration profiles that suit certain voices; the file comes from outside and may be missing. */
export async function carregarTagsSugeridasVozes(): Promise<Record<string, string>> {
  const arquivo = path.join(diretorioDadosApp(), 'voz-tags-sugeridas.json')
  const sugestoes = await lerJsonSeguro<{ tags?: Record<string, string> } | null>(arquivo, null)
  return sugestoes?.tags ?? {}
}
