import type { ProvedorNarracao } from './narracao'
import type { PerfilNarracao } from './vozes'

/** How a narration is directed, in the order in which it is offered. */
export const ROTULOS_DIRECAO_EMOCIONAL = {
  automatica: { rotulo: 'Automática', descricao: 'Plano emocional padrão, sem viés adicional.' },
  neutro: { rotulo: 'Neutra', descricao: 'Clareza e ritmo natural — mínima dramatização.' },
  documentario: {
    rotulo: 'Documentário',
    descricao: 'Sério, curioso, claro — emoção controlada, grandioso só quando necessário.',
  },
  bravelo: {
    rotulo: 'Conversacional',
    descricao: 'Conversacional e envolvente — humor natural, emoção um pouco mais dinâmica.',
  },
  'historia-para-dormir': {
    rotulo: 'Calma',
    descricao: 'Ritmo lento, pausas confortáveis — sem urgência excessiva.',
  },
} as const

export type DirecaoEmocional = keyof typeof ROTULOS_DIRECAO_EMOCIONAL

export const direcaoEmocional = (valor: string | null): DirecaoEmocional =>
  valor && Object.hasOwn(ROTULOS_DIRECAO_EMOCIONAL, valor) ? (valor as DirecaoEmocional) : 'automatica'

/** What a voice suits best. */
const ROTULOS_PERFIL_VOZ: Record<string, string> = {
  'documentario-natural': 'Documentário natural',
  'documentario-grave': 'Documentário grave',
  misterio: 'Mistério',
  historia: 'História',
  explicacao: 'Explicação',
  'narracao-leve': 'Narração leve',
  versatil: 'Versátil',
}

export const rotuloDoPerfilDeVoz = (perfil: string): string => ROTULOS_PERFIL_VOZ[perfil] ?? perfil

/** What a voice costs, with the tone in which it is said. */
export const ROTULOS_CATEGORIA_CUSTO: Record<string, { rotulo: string; tom?: 'ok' | 'aviso' }> = {
  'disponivel-provedor-atual': { rotulo: 'Disponível no provedor atual' },
  'franquia-configurada': { rotulo: 'Incluída na franquia configurada', tom: 'ok' },
  'motor-local': { rotulo: 'Motor local — sem custo por geração', tom: 'ok' },
  'provedor-pago': { rotulo: 'Provedor pago', tom: 'aviso' },
}

const ROTULOS_GENERO: Record<string, string> = { male: 'masculina', female: 'feminina' }

export const rotuloDoGenero = (genero: string): string => ROTULOS_GENERO[genero] ?? 'não informado'

export const NOMES_PROVEDORES_NARRACAO: Record<ProvedorNarracao, string> = {
  doreravizov: 'DoreRavizov',
  azureSpeech: 'Microsoft Azure Speech',
}

/** How the Azure voice reads a documentary. */
export const ROTULOS_PERFIS_NARRACAO: Record<PerfilNarracao, string> = {
  'documental-natural': 'Documental natural',
  'documental-grave': 'Documental grave',
  'documental-dinamico': 'Documental dinâmico',
}
