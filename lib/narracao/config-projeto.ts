import path from 'node:path'
import type { ConfigNarracaoProjeto } from '@/comum/config-narracao'
import { type Faixa, naFaixa } from '@/comum/numeros'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { PROSODIA } from './plano-emocional-regras'

const PADRAO: ConfigNarracaoProjeto = {
  selectedVoiceId: null,
  provider: null,
  model: null,
  rate: null,
  pitch: null,
  style: null,
  useChannelDefault: true,
  generatedAudioVoiceId: null,
  generatedAudioHash: null,
  generatedAudioProvider: null,
  generatedAudioVoiceName: null,
  generatedAudioModel: null,
  generatedAudioDurationMs: null,
  generatedAudioCreatedAt: null,
  generatedAudioSource: null,
  emotionalDirectionEnabled: true,
  narrationProfile: 'automatica',
}

/** A scope that is no project yet gets its folder with the first save. */
const arquivo = (slug: string) => path.join(pastaProjeto(slug), 'narracao-config.json')

export const carregarProjectNarrationSettings = async (slug: string): Promise<ConfigNarracaoProjeto> => ({
  ...PADRAO,
  ...(await lerJsonSeguro<Partial<ConfigNarracaoProjeto>>(arquivo(slug), {})),
})

/** Exactly the known fields: the change's where it names them, null included, else the current ones. */
export function aplicarPatchSettings(
  atual: ConfigNarracaoProjeto,
  mudanca: Partial<ConfigNarracaoProjeto>,
): ConfigNarracaoProjeto {
  const campos = Object.keys(PADRAO) as (keyof ConfigNarracaoProjeto)[]
  return Object.fromEntries(
    campos.map((campo) => [campo, campo in mudanca ? mudanca[campo] : atual[campo]]),
  ) as unknown as ConfigNarracaoProjeto
}

/** A number brought into its range; null for what is none. */
function limitar(valor: unknown, faixa: Faixa): number | null {
  const numero = typeof valor === 'string' && valor.trim() ? Number(valor) : valor
  return Number.isFinite(numero) ? naFaixa(numero, faixa) : null
}

/** Applies a request's change to the stored settings; changes of one project wait for each other. */
export function mudarConfigDoProjeto(slug: string, mudanca: Record<string, unknown>): Promise<ConfigNarracaoProjeto> {
  const limitada: Record<string, unknown> = {
    ...mudanca,
    ...('rate' in mudanca && { rate: limitar(mudanca.rate, PROSODIA.velocidadeRelativa) }),
    ...('pitch' in mudanca && { pitch: limitar(mudanca.pitch, PROSODIA.pitchRelativo) }),
  }
  return atualizarJson(arquivo(slug), PADRAO, (atual) =>
    aplicarPatchSettings({ ...PADRAO, ...atual }, limitada as Partial<ConfigNarracaoProjeto>),
  )
}
