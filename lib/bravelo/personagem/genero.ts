import { ehGeneroBRV, type GeneroBRV } from '@/comum/bravelo'

/** The narrator that is asked for, else one of the two by chance. */
export function sortearGeneroBRV(genero?: string): GeneroBRV {
  if (ehGeneroBRV(genero)) return genero
  return Math.random() < 0.5 ? 'male' : 'female'
}
