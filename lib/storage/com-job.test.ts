import { expect, test } from 'vitest'
import { comJob } from './com-job'
import { cancelarJob, obterJob, progressoDoJob } from './jobs'

test('a job that a request leaves open goes on with the next one', async () => {
  const pedir = (percentual: number, cenas?: number) =>
    comJob({ jobId: 'a', cenasAlvo: 5, contarCenas: () => cenas, inicio: [2, 'Lendo...'] }, async ({ relatar }) => {
      const antes = progressoDoJob('a')
      relatar(percentual, 'Escrevendo...')
      return antes?.percentual
    })
  expect(await pedir(30)).toBe(2)
  expect(await pedir(50, 7)).toBe(30)
  expect(progressoDoJob('a')).toMatchObject({ status: 'concluido', cenas_geradas: 7 })
  expect(await pedir(10)).toBe(2)
})

test('whoever ends the job ends its work, and work that fails ends its job', async () => {
  const parado = comJob({ jobId: 'b', cenasAlvo: 1, contarCenas: () => 1 }, async ({ sinal }) => {
    cancelarJob('b')
    sinal.throwIfAborted()
  })
  await expect(parado).rejects.toThrow()
  const falhar = () => Promise.reject(new Error('sem resposta'))
  await expect(comJob({ jobId: 'c', cenasAlvo: 1, contarCenas: () => 1 }, falhar)).rejects.toThrow('sem resposta')
  expect(obterJob('c')?.status).toBe('cancelado')
})
