import path from 'node:path'
import {
  ABERTURA_ANO_MANUAL_MAX_CHARS,
  type AssinaturaLogoConfig,
  FAIXAS_ABERTURA,
  FAIXAS_ASSINATURA,
  type MusicaConfig,
  type SecaoEdicao,
  type SecoesEdicao,
} from '@/comum/edicao'
import { numerosNaFaixa } from '@/comum/numeros'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'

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
  fn: (atual: Partial<SecoesEdicao[S]>) => Novo,
): Promise<Novo> => atualizarJson<Partial<SecoesEdicao[S]>, Novo>(caminhoConfig(slug, secao), {}, fn)

/** Keeps whole sections in a project; those that are absent stay as they are. */
export async function salvarSecoes(slug: string, secoes: Partial<SecoesEdicao>): Promise<void> {
  for (const [secao, config] of Object.entries(secoes)) {
    if (config) await alterarConfigCrua(slug, secao as SecaoEdicao, () => config)
  }
}

/**
 * Reading and writing one section for whoever edits it. The defaults fill what the project does not set; they are
 * not the ones a video is made with. A save replaces the file.
 */
export function criarStore<S extends SecaoEdicao>(
  secao: S,
  padrao: SecoesEdicao[S],
  corrigir = (config: SecoesEdicao[S]) => config,
) {
  const completar = (crua: Partial<SecoesEdicao[S]>): SecoesEdicao[S] =>
    corrigir({ ...structuredClone(padrao), ...crua })
  return {
    carregar: async (slug: string): Promise<SecoesEdicao[S]> => completar(await lerConfigCrua(slug, secao)),
    salvar: (slug: string, config: SecoesEdicao[S]): Promise<void> => salvarSecoes(slug, { [secao]: config }),
    /** Reads the section, lays these fields over it and writes it whole. */
    ajustar: (slug: string, campos: Partial<SecoesEdicao[S]>): Promise<SecoesEdicao[S]> =>
      alterarConfigCrua(slug, secao, (atual) => ({ ...completar(atual), ...campos })),
  }
}

export const { carregar: carregarAberturaConfig, salvar: salvarAberturaConfig } = criarStore(
  'abertura',
  {
    ativada: false,
    titulo: '',
    subtitulo: '',
    anoModo: 'automatico',
    anoManual: null,
    duracaoSeg: 4,
    holdTituloMs: 250,
  },
  (config) => {
    // Earlier versions stored the year as a number.
    const ano = String(config.anoManual ?? '').trim()
    return {
      ...config,
      ...numerosNaFaixa(config, FAIXAS_ABERTURA),
      anoManual: ano.slice(0, ABERTURA_ANO_MANUAL_MAX_CHARS) || null,
    }
  },
)

export const { carregar: carregarSfxConfig, salvar: salvarSfxConfig } = criarStore('sfx', {
  ativado: false,
  intensidade: 'media',
  volume: 100,
  escolhaManual: {},
})

export const { carregar: carregarMusicaConfig, salvar: salvarMusicaConfig } = criarStore('musica', {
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
})

type UltimaFaixa = Pick<
  MusicaConfig,
  'ultimaFaixaAutomatica' | 'ultimaFaixaAutomaticaOrigem' | 'ultimaFaixaAutomaticaMotivo'
>

/** Remembers what the automatic pick chose, and sets nothing else for the project. */
export async function patchUltimaFaixaAutomatica(slug: string, patch: Partial<UltimaFaixa>): Promise<void> {
  await alterarConfigCrua(slug, 'musica', (atual) => ({ ...atual, ...patch }))
}

export const { carregar: carregarPreMixConfig, salvar: salvarPreMixConfig } = criarStore('preMix', {
  limiterAtivado: true,
  exportarStems: false,
})

export const { carregar: carregarMarcaDaguaConfig, salvar: salvarMarcaDaguaConfig } = criarStore('marcaDagua', {
  ativado: false,
  arquivo: null,
  posicao: 'inferior-direita',
  tamanho: 4,
  opacidade: 30,
  margem: 2,
  fadeIn: false,
  duracaoSeg: null,
})

export const ASSINATURA_LOGO_CONFIG_PADRAO: AssinaturaLogoConfig = {
  ativada: true,
  arquivo: null,
  duracaoPretoAntesMs: 150,
  duracaoLogoMs: 500,
  duracaoPretoDepoisMs: 80,
  tamanho: 28,
  sincronizadoComSfx: true,
}

export const { carregar: carregarAssinaturaLogoConfig, salvar: salvarAssinaturaLogoConfig } = criarStore(
  'assinatura',
  ASSINATURA_LOGO_CONFIG_PADRAO,
  (config) => ({ ...config, ...numerosNaFaixa(config, FAIXAS_ASSINATURA) }),
)
