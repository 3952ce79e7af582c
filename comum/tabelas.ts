import type { ProvedorTestavel } from './chaves'
import type { MotorRoteiro } from './roteiro'
import type { PerfilNarracao } from './vozes'

/** The text services that write scripts, in the order in which they are offered. */
export const MOTORES_ROTEIRO: readonly { id: MotorRoteiro; icone: string; rotulo: string; dica: string }[] = [
  { id: 'groq', icone: '⚡', rotulo: 'Groq', dica: 'Llama 3.3 70B · rápido' },
  { id: 'github', icone: '🐙', rotulo: 'GitHub', dica: 'GPT-4o mini · confiável' },
  { id: 'gemini', icone: '✨', rotulo: 'Gemini', dica: '2.5 Flash · 20 req/dia' },
  { id: 'agnes', icone: '🆓', rotulo: 'Agnes AI', dica: 'Agnes 2.0 Flash · BYOK' },
  { id: 'openrouter', icone: '🧭', rotulo: 'OpenRouter', dica: 'Modelo configurável · BYOK' },
]

/** The keys that the settings list, in this order. Azure's stands with the narration, those of the storage with the uploads. */
export const PROVEDORES_CHAVE_API = [
  { id: 'together', nome: 'Together AI', icone: '🖼️' },
  { id: 'gemini', nome: 'Gemini', icone: '✨' },
  { id: 'doreravizov', nome: 'DoreRavizov', icone: '🎙️' },
  { id: 'hf', nome: 'Hugging Face', icone: '🤗' },
  { id: 'groq', nome: 'Groq', icone: '⚡' },
  { id: 'openrouter', nome: 'OpenRouter', icone: '🧭' },
  { id: 'agnes', nome: 'Agnes AI', icone: '🆓' },
] as const satisfies { id: ProvedorTestavel; nome: string; icone: string }[]

/** Where a key is made, and what it is good for; the page itself stands in the service catalogue. */
export const LINKS_CHAVE_API = {
  groq: { rotulo: 'Criar / gerenciar chave Groq', explicacao: 'Usada para gerar roteiros com os modelos Groq.' },
  openrouter: {
    rotulo: 'Criar / gerenciar chave OpenRouter',
    explicacao: 'Usada para os modelos OpenRouter de roteiro e imagem.',
  },
  gemini: { rotulo: 'Criar chave no Google AI Studio', explicacao: 'Usada para gerar o roteiro.' },
  together: { rotulo: 'Criar conta / Obter chave', explicacao: 'Usada para gerar as imagens.' },
} as const

/** What each way of animating a documentary is good for. */
export const ROTULOS_POLITICA_ANIMACAO = {
  ffmpeg: 'Movimento local rápido, sem fila externa. Ideal para velocidade e estabilidade.',
  agnes: 'Animação por IA mais avançada e cinematográfica, com fila e tempo maior.',
  hybrid: 'Usa Agnes nas cenas mais importantes e FFmpeg nas demais para equilibrar qualidade e tempo.',
} as const

export type PoliticaAnimacao = keyof typeof ROTULOS_POLITICA_ANIMACAO

/** What an Agnes account may ask for in a minute. */
const TAXAS_AGNES = {
  gratuito: {
    textoPorMin: 20,
    imagem1kPorMin: 20,
    imagem2kPorMin: 10,
    imagem3kPorMin: 1,
    imagem4kPorMin: 1,
    videoPorMin: 1,
  },
  'token-plan': {
    textoPorMin: 1000,
    imagem1kPorMin: 100,
    imagem2kPorMin: 80,
    imagem3kPorMin: 1,
    imagem4kPorMin: 1,
    videoPorMin: 5,
  },
}

export const taxasPlanoAgnes = (conta?: string) => TAXAS_AGNES[conta === 'token-plan' ? conta : 'gratuito']

const ROTULOS_TIPO_CONTEUDO: Record<string, string> = {
  documentario: 'Documentário',
  bravelo: 'Bravelo',
  financas: 'Finanças',
  quorvel: 'Documentário (Quorvel)',
  roteiro: 'Roteiro pronto',
  whiteboard: 'Lunedra',
}

export const rotuloDoTipoConteudo = (tipo: string): string => ROTULOS_TIPO_CONTEUDO[tipo] ?? tipo

/** How the Azure voice reads a documentary. */
export const ROTULOS_PERFIS_NARRACAO: Record<PerfilNarracao, string> = {
  'documental-natural': 'Documental natural',
  'documental-grave': 'Documental grave',
  'documental-dinamico': 'Documental dinâmico',
}

/** How a narration is cut into scenes, with what each way asks of the server. */
export const MODOS_GERACAO_CENAS = {
  quality: {
    rotulo: '🎯 Qualidade',
    dica: '200–240 imagens, roles cinemáticos, batch de 20',
    explicacao:
      'Narrative Storyboard: cada frase vira 1–4 micro-shots cinematográficos (3–7s) · plano aberto → médio → close-up → revelação · prompts em sequência contínua por bloco.',
    botao: '🎯 GERAR CENAS — QUALIDADE MÁXIMA',
    pedido: { storyboardMode: true, qualityMode: true, fastMode: false, emergencyMode: false },
  },
  normal: {
    rotulo: '⚡ Normal',
    dica: 'IA em batch (10 shots/chamada)',
    explicacao: 'Gemini gera 10 shots por chamada — rápido e coerente.',
    botao: '🎬 GERAR CENAS A PARTIR DA DUBLAGEM',
    pedido: { storyboardMode: false, qualityMode: false, fastMode: false, emergencyMode: false },
  },
  fast: {
    rotulo: '🚀 Rápido',
    dica: 'Lotes maiores, prompts curtos',
    explicacao: 'Lotes de 12, prompts mais curtos. Para terminar logo.',
    botao: '🚀 GERAR CENAS — MODO RÁPIDO',
    pedido: { storyboardMode: false, qualityMode: false, fastMode: true, emergencyMode: false },
  },
  emergency: {
    rotulo: '🆘 Emergency',
    dica: 'Zero IA — 100% fallback local',
    explicacao: 'Sem chamadas IA — preenche todos os blocos com fallback narrativo contextual imediatamente.',
    botao: '🆘 PREENCHER SHOTS (FALLBACK LOCAL)',
    pedido: { storyboardMode: true, qualityMode: false, fastMode: false, emergencyMode: true },
  },
} as const

export type ModoGeracaoCenas = keyof typeof MODOS_GERACAO_CENAS
