import type { CapacidadesVoz, CategoriaCusto, ProvedorVoz } from '@/comum/config-narracao'
import type { PerfilNarracao, VozAzure } from '@/comum/vozes'
import { MAX_CARACTERES_POR_BLOCO } from './azure-blocos'
import {
  listarVozesAzure,
  type ResultadoBlocoAzure,
  sintetizarAmostraParaArquivo,
  sintetizarParaArquivo,
  testarConexaoAzureSpeech,
} from './azure-speech'
import { CAPACIDADES_VOZ_NEURAL_PADRAO, type CapacidadesAzure, construirSsmlDoPlanoEmocional } from './azure-ssml'
import type { PlanoEmocional } from './plano-emocional'

/** A voice as its provider offers it. */
export interface VozNarracao {
  id: string
  displayName: string
  locale: string
  gender: 'male' | 'female' | 'other'
  provider: ProvedorVoz
  raw: VozAzure
}

export interface PedidoSintese {
  texto: string
  voiceId: string
  locale: string
  /** The WAV file to write. */
  destino: string
  /** Spoken in place of `texto` when it has blocks; its `textoOriginal` is what they say. */
  plano?: PlanoEmocional
  /** How `texto` is spoken. */
  perfilFallback?: PerfilNarracao
  timeoutMs?: number
}

export interface ResultadoSintese {
  ok: boolean
  audioPath?: string
  caracteresEnviados: number
  mensagemErro?: string
  /** Features of SSML that the voice lacks; told of plans only. */
  recursosIgnorados?: string[]
}

interface EstimativaCustoNarracao {
  caracteres: number
  custoEstimadoUsd: number | null
  observacao: string
}

/** Whoever speaks texts into files. */
export interface NarrationProvider {
  id: ProvedorVoz
  nome: string
  listVoices(): Promise<VozNarracao[]>
  getCapabilities(voiceId: string): Promise<CapacidadesVoz>
  synthesize(pedido: PedidoSintese): Promise<ResultadoSintese>
  estimateCost(caracteres: number): EstimativaCustoNarracao
  validateCredentials(): Promise<{ ok: boolean; mensagem: string }>
  supportsSSML(): boolean
  supportsStyles(): boolean
  supportsVoiceCloning(): boolean
}

const GENEROS = { Male: 'male', Female: 'female', Outro: 'other' } as const

const CAPACIDADES: Omit<CapacidadesVoz, 'locale'> = {
  supportsSSML: CAPACIDADES_VOZ_NEURAL_PADRAO.suportaSsml,
  supportsPitch: CAPACIDADES_VOZ_NEURAL_PADRAO.suportaPitch,
  supportsRate: CAPACIDADES_VOZ_NEURAL_PADRAO.suportaRate,
  supportsVolume: CAPACIDADES_VOZ_NEURAL_PADRAO.suportaVolume,
  supportsStyles: false,
  supportsVoiceCloning: false,
  maxCharactersPerRequest: MAX_CARACTERES_POR_BLOCO,
  maxAudioDurationSec: 600,
  audioFormat: 'riff-48khz-16bit-mono-pcm',
}

/** Azure Speech as a narrator. It remembers nothing: each question about its voices asks the service. */
export class AzureNarrationProvider implements NarrationProvider {
  readonly id = 'azureSpeech'
  readonly nome = 'Azure Speech'

  constructor(
    private readonly chave: string,
    private readonly regiao: string,
  ) {}

  async listVoices(): Promise<VozNarracao[]> {
    const lista = await listarVozesAzure(this.chave, this.regiao)
    if (!lista.ok) throw new Error(lista.mensagemErro || 'Falha ao listar vozes do Azure Speech.')
    return lista.vozes.map((voz) => ({
      id: voz.shortName,
      displayName: voz.nomeAmigavel,
      locale: voz.locale,
      gender: GENEROS[voz.genero],
      provider: this.id,
      raw: voz,
    }))
  }

  async getCapabilities(voiceId: string): Promise<CapacidadesVoz> {
    const vozes = await this.listVoices().catch(() => [])
    return { ...CAPACIDADES, locale: vozes.find(({ id }) => id === voiceId)?.locale ?? null }
  }

  paraCapacidadesAzure(capacidades: Omit<CapacidadesVoz, 'locale'>): CapacidadesAzure {
    return {
      suportaSsml: capacidades.supportsSSML,
      suportaPitch: capacidades.supportsPitch,
      suportaRate: capacidades.supportsRate,
      suportaVolume: capacidades.supportsVolume,
      suportaEnfase: capacidades.supportsSSML,
    }
  }

  async synthesize(pedido: PedidoSintese): Promise<ResultadoSintese> {
    const { texto, voiceId, locale, destino, plano, perfilFallback = 'documental-natural', timeoutMs } = pedido
    const { chave, regiao } = this
    if (!plano?.blocos.length) {
      return resultadoDe(
        destino,
        await sintetizarAmostraParaArquivo(texto, voiceId, locale, perfilFallback, chave, regiao, destino, timeoutMs),
      )
    }
    const capacidades = this.paraCapacidadesAzure(CAPACIDADES)
    const { ssml, recursosIgnorados } = construirSsmlDoPlanoEmocional(plano, voiceId, locale, capacidades)
    const bloco = await sintetizarParaArquivo(destino, ssml, plano.textoOriginal.length, chave, regiao, timeoutMs)
    return { ...resultadoDe(destino, bloco), recursosIgnorados }
  }

  estimateCost(caracteres: number): EstimativaCustoNarracao {
    const observacao =
      'Azure não expõe preço por API — consulte o painel oficial de custos do recurso pra um valor real. Uso local estimado em lib/azure-speech-config::obterEstimativaUsoAzureSpeech.'
    return { caracteres, custoEstimadoUsd: null, observacao }
  }

  async validateCredentials() {
    const { status, mensagem } = await testarConexaoAzureSpeech(this.chave, this.regiao)
    return { ok: status === 'ok', mensagem }
  }

  supportsSSML = () => CAPACIDADES.supportsSSML
  supportsStyles = () => CAPACIDADES.supportsStyles
  supportsVoiceCloning = () => CAPACIDADES.supportsVoiceCloning
}

const resultadoDe = (audioPath: string, bloco: ResultadoBlocoAzure): ResultadoSintese => {
  const { caracteresEnviados } = bloco
  return bloco.ok
    ? { ok: true, audioPath, caracteresEnviados }
    : { ok: false, caracteresEnviados, mensagemErro: bloco.mensagemErro }
}

const CATEGORIAS: Record<string, CategoriaCusto> = {
  azureSpeech: 'franquia-configurada',
  chatterboxLocal: 'motor-local',
  kokoroLocal: 'motor-local',
  elevenLabs: 'provedor-pago',
  doreRavizov: 'provedor-pago',
}

export const categoriaCustoDoProvedor = (provedor: string): CategoriaCusto =>
  Object.hasOwn(CATEGORIAS, provedor) ? (CATEGORIAS[provedor] as CategoriaCusto) : 'disponivel-provedor-atual'
