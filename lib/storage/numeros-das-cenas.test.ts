import { expect, test } from 'vitest'
import { comNumerosFixos, trocarNumeros } from './numeros-das-cenas'

test('numbers change only once the picture under way has arrived, and the next one waits for them', async () => {
  const ordem: string[] = []
  const anotar = (oQue: string) => async () => ordem.push(oQue)
  let chegar = () => {}
  const desenhada = new Promise<void>((pronta) => {
    chegar = pronta
  })
  // A part of it begins only when the change waits already.
  const imagem = comNumerosFixos('filme', () => desenhada.then(() => comNumerosFixos('filme', anotar('imagem'))))
  const troca = trocarNumeros('filme', anotar('números'))
  const proxima = comNumerosFixos('filme', anotar('próxima'))
  await comNumerosFixos('outro', anotar('outro filme'))
  chegar()
  await Promise.all([imagem, troca, proxima])
  expect(ordem).toEqual(['outro filme', 'imagem', 'números', 'próxima'])
})
