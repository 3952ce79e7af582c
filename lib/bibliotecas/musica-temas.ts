/** Moods and subjects that connect a text with the file names of music. Any part of a word counts. */
export const MUSICA_TEMAS = [
  { id: 'misterio', label: 'mistério', termos: ['misterio', 'mystery', 'mysterious', 'enigma', 'enigmatic'] },
  { id: 'tensao', label: 'tensão', termos: ['tensao', 'tension', 'tense'] },
  { id: 'suspense', label: 'suspense', termos: ['suspense', 'suspenseful'] },
  { id: 'natureza', label: 'natureza', termos: ['natureza', 'nature', 'natural'] },
  {
    id: 'oceano',
    label: 'oceano',
    termos: [
      ...['oceano', 'ocean', 'mar', 'sea', 'underwater', 'aquatico', 'aquatic'],
      ...['deep', 'profundo', 'profundidade', 'abissal', 'abyss'],
    ],
  },
  {
    id: 'espaco',
    label: 'espaço',
    termos: ['espaco', 'space', 'cosmico', 'cosmic', 'universo', 'universe', 'galaxia', 'galaxy'],
  },
  { id: 'historia', label: 'história', termos: ['historia', 'history', 'historico', 'historic'] },
  {
    id: 'descoberta',
    label: 'descoberta',
    termos: ['descoberta', 'discovery', 'discover', 'achado', 'revelacao', 'revelation'],
  },
  { id: 'epico', label: 'épico', termos: ['epico', 'epic', 'grandioso', 'grandiose'] },
  { id: 'emocional', label: 'emocional', termos: ['emocional', 'emotional', 'emocao', 'emotion'] },
  {
    id: 'triste',
    label: 'triste',
    termos: ['triste', 'sad', 'sadness', 'melancolico', 'melancholy', 'melancolia'],
  },
  { id: 'feliz', label: 'feliz', termos: ['feliz', 'happy', 'alegre', 'joy', 'joyful', 'alegria'] },
  {
    id: 'calmo',
    label: 'calmo',
    termos: [...['calmo', 'calm', 'tranquilo', 'tranquil', 'peaceful'], ...['relax', 'relaxante', 'sereno', 'serene']],
  },
  {
    id: 'sombrio',
    label: 'sombrio',
    termos: ['sombrio', 'dark', 'sombra', 'shadow', 'obscuro', 'gloomy', 'escuro'],
  },
  { id: 'minimalista', label: 'minimalista', termos: ['minimalista', 'minimalist', 'minimal'] },
] as const
