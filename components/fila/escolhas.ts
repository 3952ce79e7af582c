// What can be chosen for an entry, as the form offers it and its card repeats it.

export const GENEROS = [
  { id: 'random' as const, rotulo: '🎲 Aleatório' },
  { id: 'male' as const, rotulo: 'Homem' },
  { id: 'female' as const, rotulo: 'Mulher' },
]

export const TONS = [
  { id: 'equilibrado' as const, rotulo: 'Equilibrado' },
  { id: 'mais_humor' as const, rotulo: 'Mais humor' },
  { id: 'mais_dramatico' as const, rotulo: 'Mais dramático' },
  { id: 'neutro' as const, rotulo: 'Neutro (sistema antigo)' },
]

export const MODOS = [
  { id: 'economico' as const, rotulo: 'Econômico (só clipes numerados)' },
  { id: 'premium' as const, rotulo: 'Premium (vídeo com trilha + legendas)' },
]

/** What the form calls a choice; one that it doesn't offer speaks for itself. */
export const rotuloDe = (opcoes: { id: string; rotulo: string }[], escolhida: string): string =>
  opcoes.find(({ id }) => id === escolhida)?.rotulo ?? escolhida
