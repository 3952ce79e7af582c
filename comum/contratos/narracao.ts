/** Routes of this subject, each with what it takes and answers. */
export type RotasNarracao = Record<never, never>
