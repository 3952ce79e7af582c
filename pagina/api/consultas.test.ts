import { QueryObserver } from '@tanstack/react-query'
import { expect, test } from 'vitest'
import { consultas } from './consultas'

test('what an action waits for still comes when the screen that shows it goes away', async () => {
  let responder = (_: string) => {}
  const consulta = {
    queryKey: ['narrador'],
    queryFn: ({ signal }: { signal: AbortSignal }) =>
      new Promise<string>((resolver, recusar) => {
        signal.addEventListener('abort', recusar)
        responder = resolver
      }),
  }
  const sairDaTela = new QueryObserver(consultas, consulta).subscribe(() => {})
  const daAcao = consultas.fetchQuery(consulta)
  sairDaTela()
  responder('premium')
  expect(await daAcao).toBe('premium')
})
