import { frasesFaladas } from '@/comum/texto'
import type { PerfilNarracao } from '@/comum/vozes'
import type { PlanoEmocional } from './plano-emocional'

/** What of SSML a voice understands. */
export interface CapacidadesAzure {
  suportaSsml: boolean
  suportaPitch: boolean
  suportaRate: boolean
  suportaVolume: boolean
  suportaEnfase: boolean
}

/** Holds for every neural voice of Azure. */
export const CAPACIDADES_VOZ_NEURAL_PADRAO: CapacidadesAzure = {
  suportaSsml: true,
  suportaPitch: true,
  suportaRate: true,
  suportaVolume: true,
  suportaEnfase: true,
}

const PERFIS: Record<PerfilNarracao, { rate: string; pitch: string; pausaFraseMs: number; pausaVirgulaMs: number }> = {
  'documental-natural': { rate: '+0%', pitch: '+0%', pausaFraseMs: 450, pausaVirgulaMs: 180 },
  'documental-grave': { rate: '-6%', pitch: '-4%', pausaFraseMs: 480, pausaVirgulaMs: 190 },
  'documental-dinamico': { rate: '+8%', pitch: '+0%', pausaFraseMs: 300, pausaVirgulaMs: 120 },
}

const ENTIDADES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&apos;' }
/** Line breaks of office programs and halves of characters: one of them, and the whole document is refused. */
const FORA_DO_XML = /[^\t\n\r\u{20}-\u{D7FF}\u{E000}-\u{FFFD}\u{10000}-\u{10FFFF}]/gu
const escapar = (texto: string) =>
  texto.replace(FORA_DO_XML, ' ').replace(/[&<>"']/g, (sinal) => ENTIDADES[sinal] as string)

const pausa = (ms: number) => `<break time="${ms}ms"/>`

const documento = (voz: string, locale: string, fala: string) =>
  `<speak version="1.0" xmlns="http://www.w3.org/2001/10/synthesis" xmlns:mstts="https://www.w3.org/2001/mstts" xml:lang="${escapar(locale)}"><voice name="${escapar(voz)}">${fala}</voice></speak>`

/** Azure counts everything that the voice is given, pauses and stresses included. */
export const caracteresCobrados = (ssml: string): number =>
  /<voice[^>]*>(.*)<\/voice>/s.exec(ssml)?.[1]?.length ?? ssml.length

/** A plain text with the pauses, pace and pitch of a narration profile. */
export function construirSsmlDoPerfil(texto: string, voz: string, locale: string, perfil: PerfilNarracao): string {
  const maneira = PERFIS[perfil]
  if (!maneira) throw new Error(`Perfil de narração inválido: "${perfil}".`)
  const fala = frasesFaladas(texto)
    .map((frase) => escapar(frase).replace(/,(?=\s)/g, `,${pausa(maneira.pausaVirgulaMs)}`))
    .join(pausa(maneira.pausaFraseMs))
  return documento(voz, locale, `<prosody rate="${maneira.rate}" pitch="${maneira.pitch}">${fala}</prosody>`)
}

/** 0.015 is written "+1.5%". */
function porcento(valor: number): string {
  const p = Math.round(valor * 1000) / 10
  return `${p >= 0 ? '+' : ''}${p}%`
}

/** Stresses the first occurrence of each word. Words with accents at their edges are not found, and stay as they are. */
const enfatizar = (texto: string, palavras: string[]) =>
  [...new Set(palavras)].reduce((atual, palavra) => {
    const literal = escapar(palavra).replace(/[.*+?^${}()|[\]\\]/g, '\\$&')
    return atual.replace(new RegExp(`\\b${literal}\\b`), (achada) => `<emphasis level="moderate">${achada}</emphasis>`)
  }, texto)

/** The document that speaks a plan, and the features of SSML that the voice lacks for it. */
export function construirSsmlDoPlanoEmocional(
  plano: PlanoEmocional,
  voz: string,
  locale: string,
  capacidades: CapacidadesAzure,
): { ssml: string; recursosIgnorados: string[] } {
  const { suportaSsml, suportaPitch, suportaRate, suportaVolume, suportaEnfase } = capacidades
  if (!suportaSsml) {
    const recursosIgnorados = ['ssml', 'pitch', 'rate', 'volume', 'pausas', 'enfase']
    return { ssml: documento(voz, locale, escapar(plano.textoOriginal)), recursosIgnorados }
  }

  const fala = plano.blocos.map((bloco, i) => {
    const pausaMs = Math.round(Math.max(plano.blocos[i - 1]?.pausaPosteriorMs ?? 0, bloco.pausaAnteriorMs))
    const texto = escapar(bloco.texto)
    const enfatizado = suportaEnfase ? enfatizar(texto, bloco.palavrasEnfase) : texto
    const atributos = [
      suportaRate && bloco.velocidadeRelativa !== 0 && ` rate="${porcento(bloco.velocidadeRelativa)}"`,
      suportaPitch && bloco.pitchRelativo !== 0 && ` pitch="${porcento(bloco.pitchRelativo)}"`,
      suportaVolume && bloco.volumeRelativo !== 0 && ` volume="${porcento(bloco.volumeRelativo)}"`,
    ].filter(Boolean)
    const falado = atributos.length ? `<prosody${atributos.join('')}>${enfatizado}</prosody>` : enfatizado
    return i > 0 && pausaMs > 0 ? pausa(pausaMs) + falado : falado
  })

  const recursosIgnorados = [
    !suportaPitch && 'pitch',
    !suportaRate && 'rate',
    !suportaVolume && 'volume',
    !suportaEnfase && 'enfase',
  ].filter((recurso) => recurso !== false)
  const inteira = fala.join('')
  const comEstilo = plano.estilo
    ? `<mstts:express-as style="${escapar(plano.estilo)}">${inteira}</mstts:express-as>`
    : inteira
  return { ssml: documento(voz, locale, comEstilo), recursosIgnorados }
}
