import { expect, test } from 'vitest'
import { ehProvedorPublicoValido, ehTipoPaginaValido } from './links-publicos'

test('the page can only name what the catalogue holds', () => {
  expect(['huggingface', 'hf', 'agnes', 'toString', 7, '', null].filter(ehProvedorPublicoValido)).toEqual([
    'huggingface',
  ])
  expect(['precos', 'status', 'Homepage', 'toString', ['precos']].filter(ehTipoPaginaValido)).toEqual(['precos'])
})
