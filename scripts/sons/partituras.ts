export interface Musica {
  /** Mood and name of the file. Its words are what a film's text is compared with. */
  arquivo: string
  /** Beats in a minute, four to a bar. */
  andamento: number
  /** Bass and notes of each chord, which lasts two bars. */
  acordes: [baixo: number, ...notas: number[]][]
  /** What is plucked over a chord, in eighths: which of its notes, or a dot for none. */
  toques: string
  /** How loud the plucked notes are beside the chords. */
  forcaDosToques: number
  /** Octaves by which they are higher than the chord. */
  oitava: number
  /** The bass beats in eighths instead of lying. */
  pulsa?: boolean
  /** Waves that come and go. */
  ondas?: boolean
}

export const MUSICAS: Musica[] = [
  {
    arquivo: 'inspirador/descoberta-epica',
    andamento: 80,
    acordes: [
      [38, 57, 62, 66, 76],
      [37, 57, 61, 64, 76],
      [35, 57, 62, 66, 74],
      [31, 59, 62, 67, 69],
      [42, 57, 62, 66, 74],
      [43, 59, 62, 67, 74],
      [40, 59, 64, 67, 74],
      [33, 57, 62, 64, 69],
    ],
    toques: '0123212301232123',
    forcaDosToques: 0.5,
    oitava: 1,
  },
  {
    arquivo: 'tenso/suspense-sombrio',
    andamento: 92,
    acordes: [
      [36, 55, 60, 63, 67],
      [36, 56, 60, 63, 68],
      [36, 53, 60, 65, 68],
      [36, 55, 59, 62, 68],
    ],
    toques: '2.1.2..12.1.3.2.',
    forcaDosToques: 0.35,
    oitava: 0,
    pulsa: true,
  },
  {
    arquivo: 'melancolico/memoria-triste',
    andamento: 62,
    acordes: [
      [33, 57, 60, 64, 71],
      [41, 57, 60, 64, 67],
      [36, 55, 60, 64, 74],
      [43, 55, 59, 62, 69],
    ],
    toques: '3..2..1.2...1.0.',
    forcaDosToques: 0.8,
    oitava: 1,
  },
  {
    arquivo: 'neutro/natureza-minimalista',
    andamento: 84,
    acordes: [
      [36, 55, 62, 64, 67],
      [41, 57, 60, 67, 69],
      [45, 55, 60, 64, 71],
      [43, 55, 60, 62, 69],
    ],
    toques: '0.2.3.1.0.2.3.2.',
    forcaDosToques: 0.6,
    oitava: 1,
  },
  {
    arquivo: 'neutro/oceano-calmo',
    andamento: 56,
    acordes: [
      [39, 55, 58, 62, 70],
      [36, 55, 58, 63, 74],
      [44, 56, 60, 63, 67],
      [46, 53, 60, 63, 70],
    ],
    toques: '3.......2...1...',
    forcaDosToques: 0.4,
    oitava: 1,
    ondas: true,
  },
]
