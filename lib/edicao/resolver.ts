import { existsSync } from 'node:fs'
import path from 'node:path'
import type { ConfigEdicaoResolvida, PatchEdicao, SecaoEdicao, SecoesEdicao } from '@/comum/edicao'
import type { Projeto } from '@/comum/projeto'
import { aparar } from '@/comum/texto'
import { lerConfigCrua } from '@/lib/ajustes/stores'
import { ultimoComponente } from '@/lib/base/pastas'
import { arquivoDoSnapshot, type OpcoesCanal } from '@/lib/canais/canal-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { carregarProjeto } from '@/lib/storage/projetos'
import { resolverCamadaCanal } from './camada-canal'
import { carregarScriptEdit1PadraoGlobal, SCRIPT_EDIT_1_DEFAULTS } from './padrao-global'
import { soConhecidos } from './valores-conhecidos'

const SECOES = Object.keys(SCRIPT_EDIT_1_DEFAULTS) as SecaoEdicao[]

/** What the project sets itself, read without the defaults of its stores, which would hide the other layers. */
async function lerSecoesDoProjeto(slug: string): Promise<PatchEdicao> {
  const secoes = await Promise.all(SECOES.map(async (secao) => [secao, await lerConfigCrua(slug, secao)]))
  const doProjeto: PatchEdicao = Object.fromEntries(secoes)
  // Without a logo of its own the project shows its channel's.
  if (doProjeto.assinatura?.arquivo === null) delete doProjeto.assinatura.arquivo
  return doProjeto
}

function anoComoTexto(ano: unknown): string | null {
  if (typeof ano === 'string') return ano
  return Number.isFinite(ano) ? String(ano) : null
}

/** An opening without a title of its own takes the episode's, then the project's. */
const completarAbertura = (
  abertura: SecoesEdicao['abertura'],
  doProjeto: PatchEdicao['abertura'],
  projeto: Projeto | null,
): SecoesEdicao['abertura'] => ({
  ...abertura,
  anoManual: anoComoTexto(abertura.anoManual),
  titulo:
    aparar(doProjeto?.titulo) || aparar(projeto?.episodio?.titulo) || aparar(projeto?.nome) || aparar(abertura.titulo),
})

/** Where a project keeps the logos that it has been given for itself. */
export const pastaDasLogos = (slug: string): string => path.join(pastaProjeto(slug), 'assinatura-logo')

/** A copied or moved project names its images as the original did; it has them in its own folder. */
function comImagemPropria<T extends { arquivo: string | null }>(slug: string, secao: T): T {
  if (!secao.arquivo) return secao
  const logo = path.join(pastaDasLogos(slug), ultimoComponente(secao.arquivo))
  return { ...secao, arquivo: existsSync(logo) ? logo : arquivoDoSnapshot(slug, secao.arquivo) }
}

/**
 * The settings that a project's video is made with. Each layer lays its keys over the one before: what the program
 * gives, the user's defaults, the channel, the project itself. The slug may name no project at all.
 */
export async function resolvedEditingConfig(slug: string, opcoes: OpcoesCanal = {}): Promise<ConfigEdicaoResolvida> {
  const projeto = await carregarProjeto(slug)
  const channelId = 'channelIdOverride' in opcoes ? opcoes.channelIdOverride : projeto?.channelId
  const [doUsuario, canal, doProjeto] = await Promise.all([
    carregarScriptEdit1PadraoGlobal(),
    resolverCamadaCanal(slug, projeto?.channelProfileSnapshot, channelId),
    lerSecoesDoProjeto(slug),
  ])
  const { secoes: doCanal, ...resto } = canal
  const camadas = [structuredClone(SCRIPT_EDIT_1_DEFAULTS), doUsuario, doCanal, doProjeto]
  const secoes = Object.fromEntries(
    SECOES.map((secao) => [secao, Object.assign({}, ...camadas.map((camada) => soConhecidos(secao, camada[secao])))]),
  ) as unknown as SecoesEdicao
  return {
    ...secoes,
    abertura: completarAbertura(secoes.abertura, doProjeto.abertura, projeto),
    assinatura: comImagemPropria(slug, secoes.assinatura),
    marcaDagua: comImagemPropria(slug, secoes.marcaDagua),
    ...resto,
  }
}
