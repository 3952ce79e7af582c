import { expect, test, vi } from 'vitest'
import { MOTORES } from '@/lib/ia-texto/motores'
import { cancelarJob } from '@/lib/storage/jobs'
import { responderDocumentario } from './documentario'

const POUCO = { titulo: 'O rio', cenas: [{ narracao: 'O rio nasce na serra.' }] }

test.each([1, 2, 3])('a script that is cancelled during its call %i orders no further one', async (durante) => {
  let pedidos = 0
  vi.spyOn(MOTORES.groq, 'configurado').mockReturnValue(true)
  vi.spyOn(MOTORES.groq, 'escrever').mockImplementation(async () => {
    if (++pedidos === durante) cancelarJob('cancelado')
    return structuredClone(POUCO)
  })
  const pedido = { tema: 'O rio', numCenas: 30, motorRoteiro: 'groq', jobId: 'cancelado' }
  await expect(responderDocumentario(pedido)).rejects.toThrow()
  await new Promise((pronto) => setTimeout(pronto, 20)) // whatever would still be asked for
  expect(pedidos).toBe(durante)
})
