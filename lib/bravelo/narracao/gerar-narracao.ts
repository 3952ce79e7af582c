/*
 * Turns an episode's script into one MP3, or hands back the one already there when nothing that
 * shapes the sound has changed. The voice and direction are settled first, then the script is
 * normalised, and both are hashed into a key that is held against the record beside the audio.
 * Only on a miss does Azure or the premium service speak, and either one gets the same `guardar`
 * callback, which swaps in the sound, writes its record and books the cost. Failures while
 * speaking reach the caller as an error that says whether the default premium voice may be
 * offered.
 */
import path from 'node:path'
import type { GeneroBRV } from '@/comum/bravelo'
import type { VozNarracaoResolvida } from '@/comum/config-narracao'
import type { ColetorCusto } from '@/comum/custo'
import { type DirecaoEmocional, direcaoEmocional } from '@/comum/rotulos-voz'
import { VOZES_DORERAVIZOV, vozPadraoDe } from '@/comum/vozes'
import { ErroApp, ehErroApp, mensagemDe } from '@/lib/base/erro-app'
import { sha256 } from '@/lib/base/sha'
import { resolverVoz } from '@/lib/narracao/audio-vozes'
import { carregarProjectNarrationSettings } from '@/lib/narracao/config-projeto'
import { carregarDicionarioPronuncia } from '@/lib/narracao/dicionario-pronuncia'
import { normalizarTextoParaFala } from '@/lib/narracao/normalizacao'
import { gerarPlanoEmocional } from '@/lib/narracao/plano-emocional'
import { resolverVozNarracao, SEM_AJUSTES } from '@/lib/narracao/resolver-voz'
import { falarComAzure, type ModoDaFala } from './narracao-azure'
import {
  anotarCustoDaNarracao,
  lerNarracaoGuardada,
  type RegistroDaNarracao,
  trocarNarracao,
} from './narracao-guardada'
import { falarComPremium } from './narracao-premium'

/** Raise it when plans made by new rules sound different: older narrations then count as made in another way. */
const VERSAO_DO_PLANO = 2

interface Direcao {
  emotionalDirectionEnabled: boolean
  narrationProfile: DirecaoEmocional
}

/**
 * Written as JSON beside the MP3 and read back on a later request, so a renamed field is not found
 * in records that already exist.
 */
interface MetaNarracaoBRV extends RegistroDaNarracao, ModoDaFala, Direcao {
  generatedAudioProvider: string
  generatedAudioVoiceId: string
  generatedAudioModel: string | null
  generatedAudioHash: string
  generatedAudioCreatedAt: string
  generatedAudioSource: 'fallback_confirmado' | 'projeto' | 'canal' | 'padrão_geral' | 'fallback'
  emotionalPlanVersion: number
}

/**
 * The key is left out under its own name, but `generatedAudioHash` still carries the same value.
 */
export interface NarracaoGeradaBRV extends Omit<MetaNarracaoBRV, 'cacheKey'> {
  audioPath: string
  /** An earlier narration says the same in the same way. */
  cache: boolean
}

/**
 * The words shift by one step: the resolver's `perfil` is reported as `canal`, and its `canal` as
 * `padrão_geral`.
 */
const ORIGENS = { projeto: 'projeto', perfil: 'canal', canal: 'padrão_geral', fallback: 'fallback' } as const

const hashCurtoSha256 = (texto: string) => sha256(texto).slice(0, 16)

/** Changes with everything that can be heard. */
export function chaveCacheNarracao(
  { provider, voiceId, model, rate, pitch, style }: VozNarracaoResolvida,
  texto: string,
  opcoes: Direcao & { dicionarioPronunciaHash?: string },
): string {
  // Premium voices speak a text in one way only: no other setting may have the same speech bought again.
  if (provider === 'doreRavizov') return sha256([provider, voiceId, hashCurtoSha256(texto)].join('|'))
  // An empty dictionary arrives here as undefined and takes the fixed word, so its place in the
  // key is never blank.
  const { emotionalDirectionEnabled, narrationProfile, dicionarioPronunciaHash = 'sem-dicionario' } = opcoes
  // A function, so that the plan is worked out only when emotional direction is on.
  const blocos = () =>
    gerarPlanoEmocional(texto).blocos.map((bloco) =>
      [bloco.texto, bloco.velocidadeRelativa, bloco.pitchRelativo].join('|'),
    )
  const plano = emotionalDirectionEnabled ? hashCurtoSha256(JSON.stringify(blocos())) : 'sem-plano'
  // Order and number of the parts are a contract with the stored records: moving or adding one
  // changes every key built here, and those narrations would be spoken again.
  const voz = [provider, voiceId, model, hashCurtoSha256(texto), rate, pitch, style]
  // The plan version counts even with direction off, so raising it renews those narrations too;
  // premium keys have returned above and stay as they are.
  const direcao = [plano, VERSAO_DO_PLANO, emotionalDirectionEnabled, narrationProfile, dicionarioPronunciaHash]
  return sha256([...voz, ...direcao].join('|'))
}

interface Pedido {
  /** Under which the episode's narration settings are kept. */
  slug: string
  /** Whose default voice speaks where the episode has none of its own. */
  channel: string
  narrador?: GeneroBRV
  roteiroCompleto: string
  pastaDestino: string
  onStatus?: (mensagem: string) => void
  coletorCusto?: ColetorCusto
  /** The user has agreed to the default premium voice after another one failed. */
  forcarFallback?: boolean
}

/**
 * With `forcarFallback` neither the episode's settings nor the channel's voice are read: the
 * default premium voice for the narrator's gender is taken, without adjustments.
 */
async function escolherVoz({ slug, channel, narrador, forcarFallback }: Pedido) {
  if (forcarFallback) {
    const premium = { voiceId: vozPadraoDe(narrador), provider: 'doreRavizov' }
    const voz: VozNarracaoResolvida = { ...premium, ...SEM_AJUSTES, origem: 'fallback' }
    const direcao: Direcao = { emotionalDirectionEnabled: true, narrationProfile: 'automatica' }
    // Kept apart from plain `fallback`, which is what the resolver reports when it ends up there
    // without the user being asked.
    return { voz, origem: 'fallback_confirmado' as const, direcao }
  }
  const voz = await resolverVozNarracao(slug, channel)
  const { emotionalDirectionEnabled, narrationProfile } = await carregarProjectNarrationSettings(slug)
  // Only an explicit false turns direction off; a setting that was never saved counts as on.
  const direcao: Direcao = {
    emotionalDirectionEnabled: emotionalDirectionEnabled !== false,
    narrationProfile: direcaoEmocional(narrationProfile),
  }
  return { voz, origem: ORIGENS[voz.origem], direcao }
}

/** A failed narration, with the voice that the page may offer instead. */
function erroGeracaoNarracao(erro: unknown, provedor: string, narrador?: GeneroBRV): Error {
  // Passed on untouched, so such an error keeps its own status and data and gains no fallback
  // offer here.
  if (ehErroApp(erro)) return erro
  // The fallback is itself a premium voice, so a premium failure has nothing else to offer.
  const podeTentarFallback = provedor !== 'doreRavizov'
  const voiceId = vozPadraoDe(narrador)
  const { nome: nomeAmigavel } = VOZES_DORERAVIZOV[voiceId]
  const fallbackSugerido = podeTentarFallback ? { provider: 'doreRavizov', voiceId, nomeAmigavel } : null
  const mensagem = mensagemDe(erro) || 'Falha desconhecida ao gerar a narração.'
  return new ErroApp(502, mensagem, { cause: erro, dados: { podeTentarFallback, fallbackSugerido } })
}

/** Narrates an episode with the voice that the user has chosen, unless this very narration is there already. */
export async function gerarNarracaoBRV(pedido: Pedido): Promise<NarracaoGeradaBRV> {
  const { roteiroCompleto, pastaDestino, onStatus = () => {}, coletorCusto } = pedido
  const { voz, origem, direcao } = await escolherVoz(pedido)
  const dicionario = await carregarDicionarioPronuncia()
  // The key is built from the normalised text, not the raw script: an edit that normalises to the
  // same words reuses the audio.
  const { textoNormalizado, substituicoesPronuncia } = normalizarTextoParaFala(roteiroCompleto, dicionario)
  const dicionarioPronunciaHash = dicionario.length ? hashCurtoSha256(JSON.stringify(dicionario)) : undefined
  const cacheKey = chaveCacheNarracao(voz, textoNormalizado, { ...direcao, dicionarioPronunciaHash })

  // The name is the same for every voice, so a folder holds one current narration and a change of
  // voice replaces it.
  const audioPath = path.join(pastaDestino, 'narracao-real.mp3')
  const { provider, voiceId, model } = voz
  // A template: the zero duration, the zero blocks and the empty lists are overwritten by the
  // stored record on a hit, or by `guardar` after speaking.
  const atual: MetaNarracaoBRV = {
    cacheKey,
    generatedAudioProvider: provider,
    generatedAudioVoiceId: voiceId,
    generatedAudioVoiceName: voiceId,
    generatedAudioModel: model,
    generatedAudioHash: cacheKey,
    generatedAudioDurationMs: 0,
    generatedAudioCreatedAt: new Date().toISOString(),
    generatedAudioSource: origem,
    ...direcao,
    emotionalPlanVersion: VERSAO_DO_PLANO,
    blocks: 0,
    settingsApplied: [],
    settingsIgnored: [],
  }
  const responder = ({ cacheKey: _, ...meta }: MetaNarracaoBRV, cache: boolean) => ({ ...meta, audioPath, cache })

  const modelo = provider === 'azureSpeech' ? 'azure-speech' : 'doreravizov'
  const guardada = await lerNarracaoGuardada<MetaNarracaoBRV>(audioPath, cacheKey)
  if (guardada) {
    // The false marks a reused narration: its cost is booked only if the ledger does not have it
    // yet.
    await anotarCustoDaNarracao(coletorCusto, modelo, guardada, false)
    onStatus('Narração já gerada com esta voz/texto/configuração — reaproveitando (nenhuma chamada nova ao provedor).')
    // The stored record is spread last so that its duration, voice name and date win; `atual`
    // merely fills in what it lacks.
    return responder({ ...atual, ...guardada }, true)
  }

  // Handed to whichever service speaks. `criar` writes the sound to a temporary path, and the
  // record gets the length measured there; the date is taken afresh, since `atual` was made before
  // the speaking began.
  const guardar = async (criar: (temporario: string) => Promise<void>, modo: ModoDaFala) => {
    const nova = await trocarNarracao(audioPath, criar, (generatedAudioDurationMs) => ({
      ...atual,
      ...modo,
      generatedAudioDurationMs,
      generatedAudioCreatedAt: new Date().toISOString(),
    }))
    await anotarCustoDaNarracao(coletorCusto, modelo, nova, true)
    return nova
  }
  const falar = async () => {
    if (provider === 'doreRavizov') {
      const generatedAudioVoiceName = resolverVoz(voiceId).voz.nome
      onStatus(`Gerando com DoreRavizov — ${generatedAudioVoiceName}...`)
      // Tells the user that this voice got the normalised text but no emotional plan, which fits
      // its key ignoring direction as well.
      const modo = { blocks: 0, settingsApplied: ['normalizacao-texto'], settingsIgnored: ['plano-emocional'] }
      const fala = { texto: textoNormalizado, voz: voiceId, titulo: 'narracao-real', pasta: pastaDestino, cacheKey }
      return falarComPremium(fala, (criar) => guardar(criar, { generatedAudioVoiceName, ...modo }))
    }
    if (provider === 'azureSpeech') {
      onStatus('Gerando com Azure — resolvendo voz...')
      const texto = { textoNormalizado, substituicoesPronuncia }
      return falarComAzure({ ...texto, ...direcao, voz, destino: audioPath, cacheKey }, guardar)
    }
    // Thrown inside the async function, so it is a rejection like the others and is caught below,
    // where the premium voice is offered instead.
    throw new Error(`Provedor "${provider}" ainda não tem síntese real conectada neste lote.`)
  }
  // Wraps only what fails while speaking or storing; errors from choosing the voice or loading the
  // dictionary have already left unwrapped.
  const nova = await falar().catch((erro) => {
    throw erroGeracaoNarracao(erro, provider, pedido.narrador)
  })
  const servico = provider === 'azureSpeech' ? 'Azure' : 'DoreRavizov'
  onStatus(`Narração criada com sucesso usando ${servico} — ${nova.generatedAudioVoiceName}.`)
  return responder(nova, false)
}
