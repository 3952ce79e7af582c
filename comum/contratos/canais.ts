/** Routes of this subject, each with what it takes and answers. */
export type RotasCanais = Record<never, never>
