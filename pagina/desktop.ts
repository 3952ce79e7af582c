import { AMBIENTE_DESKTOP, type ObjetoLumora } from '@/comum/objeto-lumora'

/** The desktop shell; undefined in an ordinary browser, where what needs it is hidden or asked in another way. */
export function lumora(): ObjetoLumora | undefined {
  const objeto = (globalThis as { lumora?: ObjetoLumora }).lumora
  return objeto?.ambiente === AMBIENTE_DESKTOP ? objeto : undefined
}
