/*
 * Speaks a script with Azure Speech. `planejar` turns the normalised text into a plan of blocks
 * and lists which settings went into it; `falarComAzure` has that plan synthesised and, once the
 * sound can be made, passes a creator function and the finished lists to the caller's `guardar`.
 * What `guardar` returns is carried out through a variable, because the synthesiser itself answers
 * only with a status and a character count.
 */
import path from 'node:path'
import type { VozNarracaoResolvida } from '@/comum/config-narracao'
import type { DirecaoEmocional } from '@/comum/rotulos-voz'
import { credenciaisAzure, registrarUsoAzureSpeech } from '@/lib/narracao/azure-speech-config'
import { sintetizarPlanoEmLongoFormato } from '@/lib/narracao/longo-formato'
import type { ResultadoNormalizacaoFala } from '@/lib/narracao/normalizacao'
import { aplicarAjustesDaVoz, aplicarPerfilNarrativo, semDirecao } from '@/lib/narracao/perfil-narrativo'
import { gerarPlanoEmocional } from '@/lib/narracao/plano-emocional'
import { AzureNarrationProvider } from '@/lib/narracao/provedor'

/** How a narration was spoken, as its record tells. */
export interface ModoDaFala {
  generatedAudioVoiceName: string
  /**
   * Blocks of the emotional plan, not requests to the service; 0 when no direction was applied.
   */
  blocks: number
  settingsApplied: string[]
  settingsIgnored: string[]
}

interface Fala extends Pick<ResultadoNormalizacaoFala, 'textoNormalizado' | 'substituicoesPronuncia'> {
  voz: VozNarracaoResolvida
  emotionalDirectionEnabled: boolean
  narrationProfile: DirecaoEmocional
  destino: string
  cacheKey: string
}

/** The text block by block, and what of the user's settings went into it. */
function planejar(fala: Fala) {
  const { voz, textoNormalizado, substituicoesPronuncia, emotionalDirectionEnabled, narrationProfile } = fala
  // Three substitutions give `dicionario-pronuncia:3`; with none, the entry is left out
  // altogether.
  const trocas = substituicoesPronuncia.length
  const settingsApplied = ['normalizacao-texto', ...(trocas ? [`dicionario-pronuncia:${trocas}`] : [])]
  const plano = gerarPlanoEmocional(textoNormalizado, { substituicoesPronuncia })
  if (!emotionalDirectionEnabled) {
    const settingsIgnored = ['plano-emocional (desativado explicitamente pelo projeto)']
    // Switching direction off removes only the plan's direction: the voice's own adjustments still
    // apply, and `blocks` is 0 although the plan keeps its text.
    return { plano: aplicarAjustesDaVoz(semDirecao(plano), voz), blocks: 0, settingsApplied, settingsIgnored }
  }
  if (narrationProfile !== 'automatica') settingsApplied.push(`perfil-narrativo:${narrationProfile}`)
  settingsApplied.push('plano-emocional')
  // The profile is applied to the plan first and the voice's adjustments to its result; swapping
  // them may change what is heard.
  const dirigido = aplicarAjustesDaVoz(aplicarPerfilNarrativo(plano, narrationProfile), voz)
  return { plano: dirigido, blocks: plano.blocos.length, settingsApplied, settingsIgnored: [] }
}

/**
 * Has Azure speak a whole script. Its blocks lie in a folder named by the narration until `guardar` has brought them,
 * joined, to their place: a failed or killed try is gone on with.
 */
export async function falarComAzure<T>(
  fala: Fala,
  guardar: (criar: (temporario: string) => Promise<void>, modo: ModoDaFala) => Promise<T>,
): Promise<T> {
  const { voz, destino, cacheKey } = fala
  const azure = await credenciaisAzure()
  if (!azure) throw new Error('Configure a chave e a região do Azure Speech antes de gerar com essa voz.')
  const provider = new AzureNarrationProvider(azure.chave, azure.regiao)
  // The list serves only to find a readable name, so a failure here does not stop the narration:
  // the voice id stands in.
  const vozes = await provider.listVoices().catch(() => [])
  const generatedAudioVoiceName = vozes.find(({ id }) => id === voz.voiceId)?.displayName ?? voz.voiceId

  const { plano, ...planejada } = planejar(fala)
  let guardada: T | undefined
  const { ok, mensagemErro, caracteresEnviados } = await sintetizarPlanoEmLongoFormato({
    provider,
    capacidades: await provider.getCapabilities(voz.voiceId),
    plano,
    voiceId: voz.voiceId,
    locale: 'pt-BR',
    destino,
    dirTemp: path.join(path.dirname(destino), `.tmp-blocos-${cacheKey.slice(0, 16)}`),
    // Runs inside the synthesis, when the number of groups is known: 4 groups add
    // `sintese-em-blocos:4`, a single one adds nothing. Features the synthesiser had to skip join
    // the ignored settings.
    trocar: async (criar, { grupos, recursosIgnorados }) => {
      const emBlocos = grupos > 1 ? [`sintese-em-blocos:${grupos}`] : []
      guardada = await guardar(criar, {
        generatedAudioVoiceName,
        blocks: planejada.blocks,
        settingsApplied: [...planejada.settingsApplied, ...emBlocos],
        settingsIgnored: [...planejada.settingsIgnored, ...recursosIgnorados],
      })
    },
  })
  // A failed synthesis is reported through `ok`, so it must be checked before the result is used.
  if (!ok) throw new Error(mensagemErro || 'A voz Azure selecionada não pôde ser gerada.')
  await registrarUsoAzureSpeech(caracteresEnviados)
  // The cast relies on `trocar` having run whenever `ok` is true.
  return guardada as T
}
