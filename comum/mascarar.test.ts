import { expect, test } from 'vitest'
import { mascarar, ocultarChavesTexto } from './mascarar'

test.each([
  ['', '****'],
  ['abcd', '****'],
  ['abcde', '*bcde'],
  ['0123456789', '******6789'],
  [`${'x'.repeat(36)}fim!`, '************fim!'],
])('%o is previewed as %s', (valor, esperado) => {
  expect(mascarar(valor)).toBe(esperado)
})

const letras = (quantas: number) => 'a'.repeat(quantas)
const hex = '0123456789abcdef'

test.each([
  ['an unfamiliar run of 39 characters stays', letras(39), letras(39)],
  ['a run of 40 goes', letras(40), '[REDACTED]'],
  ['its outer hyphens stay', `--${letras(40)}--`, '--[REDACTED]--'],
  ['a bearer token goes, in any spelling', `bearer   ${letras(16)}`, 'Bearer [REDACTED]'],
  ['a word after "Bearer" stays', `Bearer ${letras(15)}`, `Bearer ${letras(15)}`],
  ['a secret key goes, inside a word too', `risk-${letras(16)} fim`, 'ri[REDACTED] fim'],
  ['a short secret key stays', `sk-${letras(15)}`, `sk-${letras(15)}`],
  ['a Gemini key goes', `chave AIza${letras(35)}.`, 'chave [REDACTED].'],
  ['a Hugging Face token goes', `hf_${letras(30)}`, '[REDACTED]'],
  ['an Azure key goes', `(${hex}${hex})`, '([REDACTED])'],
  ['32 digits are no key', '1'.repeat(32), '1'.repeat(32)],
  ['33 hexadecimal digits are no key', `${hex}${hex}a`, `${hex}${hex}a`],
])('%s', (_, texto, esperado) => {
  expect(ocultarChavesTexto(texto, 180)).toBe(esperado)
})

test('the text is cut after the keys are gone', () => {
  expect(ocultarChavesTexto(`${letras(60)} fim`, 12)).toBe('[REDACTED] f')
})
