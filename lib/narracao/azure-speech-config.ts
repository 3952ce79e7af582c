import path from 'node:path'
import type { ConfigAzureSpeech, EstimativaUsoAzure } from '@/comum/config-narracao'
import type { ProvedorNarracao } from '@/comum/narracao'
import type { VozAzure } from '@/comum/vozes'
import { atualizarJson, escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { obterAzureSpeechKey } from '@/lib/secrets/config-usuario'
import { diretorioDadosApp } from '@/lib/storage/paths'

const naPastaDeDados = (nome: string) => path.join(diretorioDadosApp(), nome)
const arquivoConfig = () => naPastaDeDados('azure-speech-config.json')
const arquivoVozes = () => naPastaDeDados('azure-speech-vozes-cache.json')
const arquivoUso = () => naPastaDeDados('azure-speech-uso.json')

const CONFIG_PADRAO: ConfigAzureSpeech = { regiao: '', modoF0: true, provedorNarracao: 'doreravizov' }

export const carregarAzureSpeechConfig = async (): Promise<ConfigAzureSpeech> => ({
  ...CONFIG_PADRAO,
  ...(await lerJsonSeguro<Partial<ConfigAzureSpeech>>(arquivoConfig(), {})),
})

/** Lays the fields of a change over the saved settings. */
export function salvarAzureSpeechConfig(mudanca: Partial<ConfigAzureSpeech>): Promise<ConfigAzureSpeech> {
  const { regiao } = mudanca
  const limpa = typeof regiao === 'string' ? { ...mudanca, regiao: regiao.trim().toLowerCase() } : mudanca
  return atualizarJson(arquivoConfig(), CONFIG_PADRAO, (atual) => ({ ...CONFIG_PADRAO, ...atual, ...limpa }))
}

const PROVEDORES: unknown[] = ['doreravizov', 'azureSpeech'] satisfies ProvedorNarracao[]

/** What of a request's body can be a setting; all else is left out. */
export function lerMudancaAzure({ regiao, modoF0, provedorNarracao }: Record<string, unknown>) {
  return {
    ...(typeof regiao === 'string' && { regiao }),
    ...(typeof modoF0 === 'boolean' && { modoF0 }),
    ...(PROVEDORES.includes(provedorNarracao) && { provedorNarracao: provedorNarracao as ProvedorNarracao }),
  }
}

/** The saved region, else that of the environment. */
export async function obterAzureSpeechRegiao(): Promise<string | undefined> {
  const { regiao } = await carregarAzureSpeechConfig()
  return String(regiao ?? '').trim() || process.env.AZURE_SPEECH_REGION || undefined
}

/** Key and region, or null unless both are there. */
export async function credenciaisAzure(): Promise<{ chave: string; regiao: string } | null> {
  const [chave, regiao] = await Promise.all([obterAzureSpeechKey(), obterAzureSpeechRegiao()])
  return chave && regiao ? { chave, regiao } : null
}

interface CacheVozesAzure {
  regiao: string
  atualizadoEm: string
  vozes: VozAzure[]
}

export const carregarVozesCacheAzure = (): Promise<CacheVozesAzure | null> => lerJsonSeguro(arquivoVozes(), null)

export const salvarVozesCacheAzure = (regiao: string, vozes: VozAzure[]): Promise<void> =>
  escreverJsonAtomico(arquivoVozes(), { regiao, atualizadoEm: new Date().toISOString(), vozes })

/** Characters that Azure has counted in each month: its markup costs as much as the text. */
interface UsoAzureSpeech {
  porMes: Record<string, number>
}

const LIMIAR_AVISO = 450_000

function mesAtual(): string {
  const hoje = new Date()
  return `${hoje.getFullYear()}-${String(hoje.getMonth() + 1).padStart(2, '0')}`
}

const contagens = (uso: Partial<UsoAzureSpeech> | null): Record<string, number> =>
  uso?.porMes && typeof uso.porMes === 'object' ? uso.porMes : {}

/** Adds what was sent to the month's count. A ledger that cannot be written never stops a narration. */
export async function registrarUsoAzureSpeech(caracteres: number): Promise<void> {
  if (!(Number.isFinite(caracteres) && caracteres > 0)) return
  await atualizarJson<UsoAzureSpeech>(arquivoUso(), { porMes: {} }, (uso) => {
    const porMes = contagens(uso)
    const mes = mesAtual()
    return { ...uso, porMes: { ...porMes, [mes]: (porMes[mes] ?? 0) + Math.round(caracteres) } }
  }).catch((erro) => console.warn('[azure-speech] uso não registrado:', erro))
}

export async function obterEstimativaUsoAzureSpeech(): Promise<EstimativaUsoAzure> {
  const mes = mesAtual()
  const caracteresNoMes = contagens(await lerJsonSeguro<UsoAzureSpeech | null>(arquivoUso(), null))[mes] ?? 0
  return {
    mes,
    caracteresNoMes,
    limiarAviso: LIMIAR_AVISO,
    proximoDoLimite: caracteresNoMes >= LIMIAR_AVISO,
    aviso:
      'Estimativa LOCAL baseada só no que este app enviou — não substitui o painel oficial do Azure nem reflete uso feito fora daqui.',
  }
}
