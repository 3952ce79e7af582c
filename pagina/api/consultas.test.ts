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

test('an answer from before a change does not take its place', async () => {
  const respostas: ((resposta: string) => void)[] = []
  const queryFn = () => new Promise<string>((resolver) => respostas.push(resolver))
  const consulta = { queryKey: ['decisao'], queryFn }
  const sairDaTela = new QueryObserver(consultas, consulta).subscribe(() => {})
  const daAcao = consultas.fetchQuery(consulta)
  consultas.setQueryData(consulta.queryKey, 'accepted')
  for (const [i, resposta] of ['open', 'accepted, read again'].entries()) respostas[i]?.(resposta)
  expect(await daAcao).toBe('accepted, read again')
  expect(consultas.getQueryData(consulta.queryKey)).toBe('accepted, read again')
  sairDaTela()
})
