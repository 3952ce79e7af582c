import { create } from 'zustand'
import type { ModoAnimacao } from '@/comum/animacao'
import { interpretarDuracao, MINUTOS_DOCUMENTARIO, type UnidadeDuracao } from '@/comum/duracao'
import type { EstiloPrompt } from '@/comum/episodio'
import { ehTipoConteudo, type TipoConteudo } from '@/comum/projeto'
import type { MotorRoteiro } from '@/comum/roteiro'
import { guardar, lerGuardado, lerGuardadoJson } from './guardado'

/** Where the script comes from: a theme, or the user's own text. */
export type Aba = 'documentario' | 'roteiro'

/** A kind of documentary. A monologue is none: nothing that belongs to the one changes the other. */
export type TipoDocumentario = Exclude<TipoConteudo, 'bravelo'>

export const comoTipoDocumentario = (tipo: unknown): TipoDocumentario =>
  ehTipoConteudo(tipo) && tipo !== 'bravelo' ? tipo : 'documentario'

/** The choices that outlive the project and the page. */
export interface Preferencias {
  aba: Aba
  /** The engine of pictures without a plan. */
  motor: string
  motorRoteiro: MotorRoteiro
  tipoConteudo: TipoDocumentario
  unidade: UnidadeDuracao
  duracaoRaw: string
  channelId: string | null
  /** Counts while no project is saved; then the project's own animation mode does. */
  politicaAnimacao: ModoAnimacao
  modoSimples: boolean
  modoDesenvolvedor: boolean
  /** A written script is narrated at once. */
  dublagemAutomatica: boolean
}

const CHAVE = 'lumora-prefs'

const PADRAO: Preferencias = {
  aba: 'documentario',
  motor: 'agnes',
  motorRoteiro: 'groq',
  tipoConteudo: 'documentario',
  unidade: 'min',
  duracaoRaw: '7',
  channelId: null,
  politicaAnimacao: 'ffmpeg',
  modoSimples: true,
  modoDesenvolvedor: false,
  dublagemAutomatica: false,
}

const estiloPromptDe = (tipoConteudo: string): EstiloPrompt =>
  (({ whiteboard: 'sticks', financas: 'financas', quorvel: 'quorvel' }) as const)[tipoConteudo] ?? 'padrao'

const TEXTOS = [
  'motor',
  'motorRoteiro',
  'tipoConteudo',
  'unidade',
  'duracaoRaw',
  'channelId',
  'politicaAnimacao',
] as const

function restaurar(): Preferencias {
  const guardadas = (lerGuardadoJson(CHAVE) ?? {}) as Record<string, unknown>
  const textos = TEXTOS.filter((nome) => typeof guardadas[nome] === 'string' && guardadas[nome])
  return {
    ...PADRAO,
    ...Object.fromEntries(textos.map((nome) => [nome, guardadas[nome]])),
    // What is no documentary's type was a tab once, and so was "quorvel".
    tipoConteudo: comoTipoDocumentario(guardadas.tipoConteudo),
    aba: ['roteiro', 'quorvel'].includes(guardadas.aba as string) ? 'roteiro' : 'documentario',
    modoSimples: typeof guardadas.modoSimples === 'boolean' ? guardadas.modoSimples : PADRAO.modoSimples,
    modoDesenvolvedor: lerGuardado('lumora-modo-dev') === '1',
    dublagemAutomatica: lerGuardado('lumora-auto-dublar') === '1',
  }
}

// Read with the module, so that no first write can ever come before it.
export const usePreferencias = create<Preferencias>()(restaurar)

function guardarEscolhas(prefs: Preferencias): void {
  const { aba, motor, motorRoteiro, modoDesenvolvedor: _, dublagemAutomatica: __, ...resto } = prefs
  const estilos = { estiloRoteiro: 'viral', estiloPrompt: estiloPromptDe(prefs.tipoConteudo) }
  guardar(CHAVE, JSON.stringify({ aba, modo: '2d', motor, motorRoteiro, ...estilos, ...resto }))
}

// What an earlier version wrote in another way ends here.
guardarEscolhas(usePreferencias.getState())
usePreferencias.subscribe((prefs, antes) => {
  guardarEscolhas(prefs)
  const { modoDesenvolvedor } = prefs
  if (modoDesenvolvedor !== antes.modoDesenvolvedor) guardar('lumora-modo-dev', modoDesenvolvedor ? '1' : '0')
})

export const mudarPreferencias = (mudanca: Partial<Preferencias>) => usePreferencias.setState(mudanca)

/** Changes where the script comes from. What a theme makes lasts whole minutes within its limits. */
export function escolherAba(aba: Aba): void {
  const { duracaoRaw, unidade } = usePreferencias.getState()
  const { min, max, padrao } = MINUTOS_DOCUMENTARIO
  const minutos = Math.round(interpretarDuracao(duracaoRaw, unidade) / 60)
  const cabe = aba === 'roteiro' || (unidade === 'min' && minutos >= min && minutos <= max)
  mudarPreferencias({ aba, ...(!cabe && { unidade: 'min', duracaoRaw: padrao }) })
}
