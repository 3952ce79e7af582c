import { writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import type { RegistroConsumoAgnes } from '@/comum/cota-agnes'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { obterResumoCota, registrarConsumo, resumirCota, salvarConfiguracaoCota } from './cota'

const DIA = '2026-12-25'
let numero = 0
const registro = (mudanca: Partial<RegistroConsumoAgnes>): RegistroConsumoAgnes => ({
  idempotencyKey: `op-${++numero}`,
  operationId: 'op',
  projectId: 'p',
  itemId: 'cena-1',
  duracaoSolicitadaSeg: 5,
  estado: 'concluido',
  horario: '',
  updatedAt: '',
  dataCota: DIA,
  ...mudanca,
})

test('a day counts what was made, what is held and what is in doubt, each operation once', () => {
  const feito = registro({ segundosConfirmados: 120 })
  const registros = [
    feito,
    { ...feito, segundosConfirmados: 300 },
    registro({ estado: 'reservado', segundosReservados: 20.25, duracaoSolicitadaSeg: 18 }),
    registro({ estado: 'falhou_sem_consumo', duracaoSolicitadaSeg: 10 }),
    registro({ segundosConfirmados: 0 }),
    registro({ dataCota: '2026-12-24' }),
  ]
  expect(resumirCota(registros, DIA)).toMatchObject({ confirmados: 120, reservados: 20.25, disponiveis: 359.75 })
  expect(resumirCota(registros, DIA, 100).disponiveis).toBe(0)
})

test('a clip that is reserved one day and made the next counts on the next, and writes never lose each other', async () => {
  const reservas = Array.from({ length: 8 }, () => registro({ estado: 'reservado', segundosReservados: 3 }))
  await Promise.all(reservas.map(registrarConsumo))
  const primeira = reservas[0] as RegistroConsumoAgnes
  await registrarConsumo({ ...primeira, estado: 'concluido', segundosConfirmados: 4, dataCota: '2026-12-26' })
  expect((await obterResumoCota(DIA)).resumo.reservados).toBe(21)
  expect((await obterResumoCota('2026-12-26')).resumo.confirmados).toBe(4)
})

test.each([
  [12.5, false, 'inteiro maior que zero'],
  ['500', false, 'inteiro maior que zero'],
  [86_401, true, 'não pode ultrapassar'],
  [10_001, false, 'Confirme explicitamente'],
])('a limit of %s is refused', async (limite, confirmado, motivo) => {
  await expect(salvarConfiguracaoCota(limite, 2, confirmado)).rejects.toThrow(motivo)
})

test('planned videos stay within a day, and a limit that can not be gives the defaults', async () => {
  const videos = async (valor: number) => (await salvarConfiguracaoCota(20_000, valor, true)).videosPlanejados
  expect([await videos(0), await videos(25), await videos(3.9), await videos(Number.NaN)]).toEqual([1, 20, 3, 2])
  expect((await obterResumoCota()).config.limiteDiarioSeg).toBe(20_000)
  await writeFile(path.join(diretorioDadosApp(), 'agnes-cota-config.json'), '{"limiteDiarioSeg":90000}')
  expect((await obterResumoCota()).config).toMatchObject({ limiteDiarioSeg: 500, atualizadoEm: '' })
})
