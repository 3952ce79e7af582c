import { expect, test } from 'vitest'
import { prepararOcultacao } from './ocultar-segredos'

const vezes = (n: number, texto = 'a') => texto.repeat(n)

test.for<[texto: string, limpo: string]>([
  [`sk-${vezes(15, 'a')}`, `sk-${vezes(15, 'a')}`],
  [`x sk-${vezes(14)}_- y`, 'x [REDACTED] y'],
  [`AIza${vezes(19)}`, `AIza${vezes(19)}`],
  [`AIza${vezes(18)}_-.`, '[REDACTED].'],
  [`bearer ${vezes(15)}`, `bearer ${vezes(15)}`],
  [`BEARER \n${vezes(8, 'a.')} ok`, 'Bearer [REDACTED] ok'],
  [vezes(31), vezes(31)],
  [`pasta-${vezes(40)}-x`, 'pasta-[REDACTED]-x'],
])('%s', async ([texto, limpo]) => {
  expect((await prepararOcultacao())(texto)).toBe(limpo)
})
