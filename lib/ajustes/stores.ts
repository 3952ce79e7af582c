import path from 'node:path'
import { isDeepStrictEqual } from 'node:util'
import {
  ABERTURA_ANO_MANUAL_MAX_CHARS,
  type AssinaturaLogoConfig,
  FAIXAS_ABERTURA,
  FAIXAS_ASSINATURA,
  type MusicaConfig,
  type PatchEdicao,
  type SecaoEdicao,
  type SecoesEdicao,
} from '@/comum/edicao'
import { numerosNaFaixa } from '@/comum/numeros'
import type { Registro } from '@/comum/registro'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { remover } from '@/lib/base/pastas'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { TRANSICOES_CONFIG_PADRAO } from './transicoes'

const ARQUIVOS: Record<SecaoEdicao, string> = {
  abertura: 'abertura-config.json',
  assinatura: 'assinatura-logo-config.json',
  legenda: 'legenda-config.json',
  marcaDagua: 'marca-dagua-config.json',
  musica: 'musica-config.json',
  preMix: 'pre-mix-config.json',
  sfx: 'sfx-config.json',
  transicoes: 'transicoes-config.json',
}

/** Where a project keeps what it sets of a section. Every key in that file beats the channel and the user's defaults. */
export const caminhoConfig = (slug: string, secao: SecaoEdicao): string =>
  path.join(pastaProjeto(slug), ARQUIVOS[secao])

/** What the project itself sets of a section, and nothing else. The settings that hold are made of this. */
export const lerConfigCrua = <S extends SecaoEdicao>(slug: string, secao: S): Promise<Partial<SecoesEdicao[S]>> =>
  lerJsonSeguro(caminhoConfig(slug, secao), {})

/** Changes what the project itself sets of a section. Changes of one section wait for each other. */
export const alterarConfigCrua = <S extends SecaoEdicao, Novo extends Partial<SecoesEdicao[S]>>(
  slug: string,
  secao: S,
  fn: (atual: Partial<SecoesEdicao[S]>) => Novo | Promise<Novo>,
): Promise<Novo> => atualizarJson<Partial<SecoesEdicao[S]>, Novo>(caminhoConfig(slug, secao), {}, fn)

/**
 * Until the project sets them, the opening's title is the episode's and the watermark the channel's. Both may yet get
 * another.
 */
export const HERDADOS = ['titulo', 'arquivo']

/** What projects hold without their user having set it, section by section. */
const arquivoDosFixados = (slug: string) => path.join(pastaProjeto(slug), 'ajustes-fixados.json')

/**
 * Notes which fields of a section were only written down as they held at that time. What the user sets is from then on
 * the project's own.
 */
export async function notarFixados(slug: string, secao: SecaoEdicao, fixados: object, doUsuario: object = {}) {
  await atualizarJson<Record<string, object>>(arquivoDosFixados(slug), {}, (antes) => {
    const outros = Object.entries(antes[secao] ?? {}).filter(([campo]) => !(campo in doUsuario))
    return { ...antes, [secao]: { ...Object.fromEntries(outros), ...fixados } }
  })
}

/**
 * Keeps the settings that a film is made with in its project, whatever becomes of the layers below. What the project
 * sets itself stays, also what the user has changed since these were read.
 */
export async function fixarSecoes(slug: string, secoes: PatchEdicao): Promise<void> {
  for (const [secao, config] of Object.entries(secoes) as [SecaoEdicao, object | undefined][]) {
    if (!config) continue
    const fixos = Object.entries(config).filter(([campo]) => !HERDADOS.includes(campo))
    await alterarConfigCrua(slug, secao, async (atual) => {
      const novos = Object.fromEntries(fixos.filter(([campo]) => !(campo in atual)))
      await notarFixados(slug, secao, novos)
      return { ...novos, ...atual }
    })
  }
}

/**
 * Lets go of what the user has not set, so that the layers below hold again: the project is given other ones. What has
 * been changed since it was noted is the user's own and stays.
 */
export async function soltarSecoes(slug: string): Promise<void> {
  const fixados = await lerJsonSeguro<PatchEdicao>(arquivoDosFixados(slug), {})
  for (const [secao, valores] of Object.entries(fixados) as [SecaoEdicao, Registro][]) {
    await alterarConfigCrua(slug, secao, (atual) =>
      Object.fromEntries(
        Object.entries(atual).filter(
          ([campo, valor]) => !(campo in valores && isDeepStrictEqual(valor, valores[campo])),
        ),
      ),
    )
  }
  await remover(arquivoDosFixados(slug))
}

export const ASSINATURA_LOGO_CONFIG_PADRAO: AssinaturaLogoConfig = {
  ativada: true,
  arquivo: null,
  duracaoPretoAntesMs: 150,
  duracaoLogoMs: 500,
  duracaoPretoDepoisMs: 80,
  tamanho: 28,
  sincronizadoComSfx: true,
}

/** What fills a section for whoever edits it. A video is made with other defaults, those of the layers below. */
export const PADROES_DOS_STORES: SecoesEdicao = {
  abertura: {
    ativada: false,
    titulo: '',
    subtitulo: '',
    anoModo: 'automatico',
    anoManual: null,
    duracaoSeg: 4,
    holdTituloMs: 250,
  },
  assinatura: ASSINATURA_LOGO_CONFIG_PADRAO,
  legenda: { ativado: true, estilo: 'documentario', modo: 'normal', cor: 'branco', exportarSrtSeparado: false },
  marcaDagua: {
    ativado: false,
    arquivo: null,
    posicao: 'inferior-direita',
    tamanho: 4,
    opacidade: 30,
    margem: 2,
    fadeIn: false,
    duracaoSeg: null,
  },
  musica: {
    modo: 'desligada',
    modoMixagem: 'constante',
    arquivoManual: null,
    volume: 12,
    duckingIntensidade: 70,
    duckingAttackMs: 110,
    duckingReleaseMs: 600,
    fadeIn: true,
    fadeOut: true,
    ignorarSilencioInicial: false,
    loopEnabled: true,
    ultimaFaixaAutomatica: null,
    ultimaFaixaAutomaticaOrigem: null,
    ultimaFaixaAutomaticaMotivo: null,
  },
  preMix: { limiterAtivado: true, exportarStems: false },
  sfx: { ativado: false, intensidade: 'media', volume: 100, escolhaManual: {} },
  transicoes: TRANSICOES_CONFIG_PADRAO,
}

/** Brings what a project has stored into range. */
const CORRECOES: { [S in SecaoEdicao]?: (config: SecoesEdicao[S]) => Partial<SecoesEdicao[S]> } = {
  abertura: (config) => ({
    ...numerosNaFaixa(config, FAIXAS_ABERTURA),
    // Earlier versions stored the year as a number.
    anoManual:
      String(config.anoManual ?? '')
        .trim()
        .slice(0, ABERTURA_ANO_MANUAL_MAX_CHARS) || null,
  }),
  assinatura: (config) => numerosNaFaixa(config, FAIXAS_ASSINATURA),
}

function completar<S extends SecaoEdicao>(secao: S, crua: Partial<SecoesEdicao[S]>): SecoesEdicao[S] {
  const inteira = { ...structuredClone(PADROES_DOS_STORES[secao]), ...crua }
  return { ...inteira, ...CORRECOES[secao]?.(inteira) }
}

/** What the project has stored of a section, completed for whoever edits it. */
export const carregarConfig = async <S extends SecaoEdicao>(slug: string, secao: S): Promise<SecoesEdicao[S]> =>
  completar(secao, await lerConfigCrua(slug, secao))

/** Lays some fields over the stored sections, and gives these as they are then; each is stored whole. */
export async function ajustarSecoes<P extends PatchEdicao>(
  slug: string,
  patch: P,
): Promise<Pick<SecoesEdicao, keyof P & SecaoEdicao>> {
  const ajustar = async <S extends SecaoEdicao>(secao: S) =>
    alterarConfigCrua(slug, secao, (atual) => ({ ...completar(secao, atual), ...patch[secao] }))
  const secoes = Object.keys(patch) as (keyof P & SecaoEdicao)[]
  const ajustadas = await Promise.all(secoes.map(async (secao) => [secao, await ajustar(secao)]))
  return Object.fromEntries(ajustadas)
}

type UltimaFaixa = Pick<
  MusicaConfig,
  'ultimaFaixaAutomatica' | 'ultimaFaixaAutomaticaOrigem' | 'ultimaFaixaAutomaticaMotivo'
>

/** Remembers what the automatic pick chose, and sets nothing else for the project. */
export async function patchUltimaFaixaAutomatica(slug: string, patch: Partial<UltimaFaixa>): Promise<void> {
  await alterarConfigCrua(slug, 'musica', (atual) => ({ ...atual, ...patch }))
}
