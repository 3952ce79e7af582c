import { expect, test } from 'vitest'
import {
  CAMPO_DA_PAGINA,
  dominiosOficiaisDoCatalogo,
  LISTA_SERVICOS,
  resolverUrlProvedor,
  urlEhDominioOficial,
} from './service-catalog'

test.for([
  ['https://GROQ.com:8443/x', true],
  ['http://groq.com/', false],
  ['https://groq.com.exemplo.net/', false],
  ['https://fora.groq.com/', false],
  ['groq.com', false],
] as const)('%s may be opened: %s', ([endereco, pode]) => {
  expect(urlEhDominioOficial(endereco)).toBe(pode)
})

test('every page of the catalogue can be opened; a service without an address has none', () => {
  for (const servico of LISTA_SERVICOS) {
    for (const [tipo, campo] of Object.entries(CAMPO_DA_PAGINA)) {
      expect(resolverUrlProvedor(servico.id, tipo as keyof typeof CAMPO_DA_PAGINA)).toBe(servico[campo] || null)
    }
  }
  const dominios = dominiosOficiaisDoCatalogo()
  expect(new Set(dominios).size).toBe(dominios.length)
})
