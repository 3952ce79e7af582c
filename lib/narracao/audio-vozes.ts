import {
  type ChaveVozDoreRavizov,
  ehChaveVozDoreRavizov,
  VOZ_PADRAO,
  VOZES_DORERAVIZOV,
  type VozDoreRavizov,
} from '@/comum/vozes'

/** The premium voice of a catalogue key or of the service's own id; anything else means the default voice. */
export function resolverVoz(nome: unknown): { chave: ChaveVozDoreRavizov; voz: VozDoreRavizov } {
  const chaves = Object.keys(VOZES_DORERAVIZOV) as ChaveVozDoreRavizov[]
  const chave = ehChaveVozDoreRavizov(nome) ? nome : chaves.find((chave) => VOZES_DORERAVIZOV[chave].id === nome)
  return { chave: chave ?? VOZ_PADRAO, voz: VOZES_DORERAVIZOV[chave ?? VOZ_PADRAO] }
}
