import type { PatchPerfilCanal, PerfilOperacionalCanal } from '@/comum/canais/perfil-operacional'
import { type Faixa, naFaixa } from '@/comum/numeros'

type Branding = PerfilOperacionalCanal['branding']
type Editing = PerfilOperacionalCanal['editing']
type Music = PerfilOperacionalCanal['music']

/** A channel while its user edits it: its identity, its profile and its files. */
export interface FormularioPerfilCanal {
  /** Null until the channel is stored for the first time. */
  channelId: string | null
  nome: string
  icone: string
  cor: string
  watermarkAtivo: boolean
  watermarkObrigatorio: boolean
  watermarkPosicao: Branding['watermarkPosition']
  watermarkOpacidade: number
  watermarkTamanho: number
  /** Chosen here and not sent yet. */
  watermarkArquivo: File | null
  /** The server holds one. */
  watermarkArquivoExistente: boolean
  watermarkNomeExistente: string | null
  watermarkRemover: boolean
  logoAtivo: boolean
  logoDuracaoMs: number
  sfxTecladoAtivo: boolean
  sfxTecladoArquivo: File | null
  sfxTecladoArquivoExistente: boolean
  sfxTecladoNomeExistente: string | null
  sfxTecladoRemover: boolean
  /** Empty: the user's general default. */
  vozProvider: '' | 'doreravizov' | 'azureSpeech'
  vozId: string
  vozPerfil: string
  vozDirecaoEmocional: string
  edicaoLegendaEstilo: Editing['legendaEstilo']
  edicaoTransicoesModo: Editing['transicoesModo']
  edicaoAberturaAtiva: boolean
  edicaoSfxAtivo: boolean
  edicaoSfxIntensidade: Editing['sfxIntensidade']
  musicaModo: Music['mode']
  musicaVolume: number
  musicaDuckingAtivo: boolean
  musicaDuckingIntensidade: number
  musicaEvitarRepeticao: boolean
  musicaLoop: boolean
}

/** How far the numbers of the form reach, and what they begin with. */
export const FAIXAS_DO_CANAL = {
  watermarkOpacidade: { min: 0, max: 100, padrao: 30 },
  watermarkTamanho: { min: 1, max: 50, padrao: 4 },
  logoDuracaoMs: { min: 100, max: 5000, padrao: 500 },
  musicaVolume: { min: 0, max: 100, padrao: 9 },
  musicaDuckingIntensidade: { min: 0, max: 100, padrao: 45 },
} satisfies Partial<Record<keyof FormularioPerfilCanal, Faixa>>

export const novoFormularioPerfilCanal = (): FormularioPerfilCanal => ({
  channelId: null,
  nome: '',
  icone: '📺',
  cor: '#7C3AED',
  watermarkAtivo: false,
  watermarkObrigatorio: false,
  watermarkPosicao: 'inferior-direita',
  watermarkOpacidade: FAIXAS_DO_CANAL.watermarkOpacidade.padrao,
  watermarkTamanho: FAIXAS_DO_CANAL.watermarkTamanho.padrao,
  watermarkArquivo: null,
  watermarkArquivoExistente: false,
  watermarkNomeExistente: null,
  watermarkRemover: false,
  logoAtivo: false,
  logoDuracaoMs: FAIXAS_DO_CANAL.logoDuracaoMs.padrao,
  sfxTecladoAtivo: false,
  sfxTecladoArquivo: null,
  sfxTecladoArquivoExistente: false,
  sfxTecladoNomeExistente: null,
  sfxTecladoRemover: false,
  vozProvider: '',
  vozId: '',
  vozPerfil: '',
  vozDirecaoEmocional: '',
  edicaoLegendaEstilo: 'cinema',
  edicaoTransicoesModo: 'cinematograficas',
  edicaoAberturaAtiva: true,
  edicaoSfxAtivo: true,
  edicaoSfxIntensidade: 'media',
  musicaModo: 'automatica',
  musicaVolume: FAIXAS_DO_CANAL.musicaVolume.padrao,
  musicaDuckingAtivo: true,
  musicaDuckingIntensidade: FAIXAS_DO_CANAL.musicaDuckingIntensidade.padrao,
  musicaEvitarRepeticao: true,
  musicaLoop: true,
})

/** What the channel has of a file: its name, or null without one. */
const nomeDoArquivo = (arquivo: File | null, existente: boolean, nome: string | null, remover: boolean) =>
  arquivo?.name ?? (existente && !remover ? nome || 'arquivo salvo' : null)

export const nomeDaImagem = (form: FormularioPerfilCanal): string | null =>
  nomeDoArquivo(
    form.watermarkArquivo,
    form.watermarkArquivoExistente,
    form.watermarkNomeExistente,
    form.watermarkRemover,
  )

export const nomeDoSom = (form: FormularioPerfilCanal): string | null =>
  nomeDoArquivo(
    form.sfxTecladoArquivo,
    form.sfxTecladoArquivoExistente,
    form.sfxTecladoNomeExistente,
    form.sfxTecladoRemover,
  )

/** Something is switched on that has no file to show or play. */
export const faltaArquivo = (form: FormularioPerfilCanal): boolean =>
  ((form.watermarkAtivo || form.logoAtivo) && !nomeDaImagem(form)) || (form.sfxTecladoAtivo && !nomeDoSom(form))

function lerProvider(provider: string | null | undefined): FormularioPerfilCanal['vozProvider'] {
  if (provider?.toLowerCase() === 'doreravizov') return 'doreravizov'
  return provider === 'azureSpeech' ? provider : ''
}

/** The fields that a stored profile fills; what an old one lacks keeps its default. */
export function camposDoPerfil(perfil: PatchPerfilCanal): Partial<FormularioPerfilCanal> {
  const { branding = {}, narration = {}, editing = {}, music = {} } = perfil
  const campos: { [Campo in keyof FormularioPerfilCanal]?: FormularioPerfilCanal[Campo] | undefined } = {
    watermarkAtivo: branding.watermarkEnabled,
    watermarkObrigatorio: branding.watermarkRequired,
    watermarkPosicao: branding.watermarkPosition,
    watermarkOpacidade: branding.watermarkOpacity,
    watermarkTamanho: branding.watermarkScale,
    logoAtivo: branding.openingLogoEnabled,
    logoDuracaoMs: branding.openingLogoDurationMs,
    sfxTecladoAtivo: branding.keyboardSfxEnabled,
    vozProvider: lerProvider(narration.provider),
    vozId: narration.voiceId ?? '',
    vozPerfil: narration.profile ?? '',
    vozDirecaoEmocional: narration.emotionalDirection ?? '',
    edicaoLegendaEstilo: editing.legendaEstilo,
    edicaoTransicoesModo: editing.transicoesModo,
    edicaoAberturaAtiva: editing.aberturaAtivada,
    edicaoSfxAtivo: editing.sfxAtivado,
    edicaoSfxIntensidade: editing.sfxIntensidade,
    musicaModo: music.mode,
    musicaVolume: music.volume,
    musicaDuckingAtivo: music.duckingEnabled,
    musicaDuckingIntensidade: music.duckingIntensidade,
    musicaEvitarRepeticao: music.avoidRecentTracks,
    musicaLoop: music.loopEnabled,
  }
  return Object.fromEntries(Object.entries(campos).filter(([, valor]) => valor !== undefined))
}

/** The profile that the form describes. What has no file is off. */
export function perfilDoFormulario(form: FormularioPerfilCanal) {
  const numero = (campo: keyof typeof FAIXAS_DO_CANAL) => naFaixa(form[campo], FAIXAS_DO_CANAL[campo])
  const texto = (valor: string) => valor.trim() || null
  const watermarkEnabled = form.watermarkAtivo && nomeDaImagem(form) !== null
  return {
    branding: {
      watermarkEnabled,
      watermarkRequired: form.watermarkObrigatorio && watermarkEnabled,
      watermarkPosition: form.watermarkPosicao,
      watermarkOpacity: numero('watermarkOpacidade'),
      watermarkScale: numero('watermarkTamanho'),
      openingLogoEnabled: form.logoAtivo && nomeDaImagem(form) !== null,
      openingLogoDurationMs: numero('logoDuracaoMs'),
      keyboardSfxEnabled: form.sfxTecladoAtivo && nomeDoSom(form) !== null,
    },
    narration: {
      provider: form.vozProvider || null,
      voiceId: texto(form.vozId),
      profile: texto(form.vozPerfil),
      emotionalDirection: texto(form.vozDirecaoEmocional),
    },
    editing: {
      legendaEstilo: form.edicaoLegendaEstilo,
      transicoesModo: form.edicaoTransicoesModo,
      aberturaAtivada: form.edicaoAberturaAtiva,
      sfxAtivado: form.edicaoSfxAtivo,
      sfxIntensidade: form.edicaoSfxIntensidade,
    },
    music: {
      mode: form.musicaModo,
      volume: numero('musicaVolume'),
      duckingEnabled: form.musicaDuckingAtivo,
      duckingIntensidade: numero('musicaDuckingIntensidade'),
      avoidRecentTracks: form.musicaEvitarRepeticao,
      loopEnabled: form.musicaLoop,
    },
  } satisfies PatchPerfilCanal
}
