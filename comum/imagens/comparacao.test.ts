import { expect, test } from 'vitest'
import { imagensDoPack, mesmaCena, vizinha } from './comparacao'

test('the pictures of one scene and size are gone through in a circle', () => {
  const item = (key: string, resto: object = {}) => ({ key, promptId: 'c1', resolutionId: '720p', ...resto })
  const imagens = imagensDoPack({
    items: [item('a'), item('b', { promptId: 'c2' }), item('c'), null, item('d', { resolutionId: '1080p' }), item('e')],
  })
  const [primeira] = imagens
  if (!primeira) throw new Error('no picture')
  const lista = mesmaCena(imagens, primeira)
  expect(lista.map(({ key }) => key)).toEqual(['a', 'c', 'e'])
  const dar = (passo: 1 | -1) => lista.map((imagem) => vizinha(lista, imagem, passo)?.key)
  expect(dar(1)).toEqual(['c', 'e', 'a'])
  expect(dar(-1)).toEqual(['e', 'a', 'c'])
  expect(imagensDoPack('nada')).toEqual([])
})
