import { expect, test, vi } from 'vitest'
import { mudarFila, useFila } from '@/pagina/estado/fila'
import { adicionarEpisodioFila } from './fila'

test('the theme that is typed while the last one is being added stays', async () => {
  vi.stubGlobal('fetch', async () => {
    mudarFila({ tema: 'Sua vida como um padeiro' })
    return Response.json({ itens: [] })
  })
  mudarFila({ tema: 'Sua vida como um faroleiro' })
  await adicionarEpisodioFila()
  expect(useFila.getState().tema).toBe('Sua vida como um padeiro')
})
