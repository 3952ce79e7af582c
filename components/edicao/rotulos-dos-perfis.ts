import type { MusicaConfig } from '@/comum/edicao'
import type { NivelSfx, PerfilEdicao } from '@/comum/perfis-edicao'

// What the user reads for the values of an editing profile.

export const NIVEIS: Record<NivelSfx, string> = { discreto: 'Discreto', moderado: 'Moderado', intenso: 'Intenso' }

export const RITMOS: Record<PerfilEdicao['ritmoInicial'], string> = {
  calmo: 'Calmo',
  moderado: 'Moderado',
  intenso: 'Intenso',
}

export const MIXAGENS: Record<MusicaConfig['modoMixagem'], string> = { constante: 'Constante', ducking: 'Ducking' }

export const INTENSIDADES: Record<PerfilEdicao['musicaIntensidade'], string> = {
  baixa: 'Baixa',
  media: 'Média',
  alta: 'Alta',
}
