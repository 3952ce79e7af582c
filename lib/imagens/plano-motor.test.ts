import { mkdtemp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import {
  carregarPlanoMotor,
  confirmarPlanoMotor,
  definirOverrideImagem,
  planejarMotorImagens,
  reatribuirMotorImagens,
  registrarResultadoImagem,
} from './plano-motor'

const chaves = (n: number) => Array.from({ length: n }, (_, i) => ({ chave: `${i}`, numero: i, indiceTomada: 0 }))
const novaBase = () => mkdtemp(path.join(tmpdir(), 'lumora-plano-'))

test('results that arrive together all reach the plan, and a new plan keeps them', async () => {
  const base = await novaBase()
  await planejarMotorImagens('v', chaves(20), { modo: 'hibrido' }, base)
  await Promise.all(chaves(20).map(({ chave }) => registrarResultadoImagem('v', chave, 'concluida', 'agnes', base)))
  const plano = await planejarMotorImagens('v', chaves(21), { modo: 'together' }, base)
  expect(plano.itens.filter(({ status }) => status === 'concluida')).toHaveLength(20)
  expect(plano.itens[20]).toMatchObject({ status: 'pendente', providerPlanejado: 'together' })
})

test('a confirmation holds until the engines change', async () => {
  const base = await novaBase()
  await expect(confirmarPlanoMotor('v', base)).rejects.toThrow('Nenhum plano de motor')
  expect(await registrarResultadoImagem('v', '0', 'falhou', undefined, base)).toBeNull()
  await planejarMotorImagens('v', chaves(2), { modo: 'hibrido', percentualAgnes: 75 }, base)
  await confirmarPlanoMotor('v', base)
  await expect(definirOverrideImagem('v', '9', 'agnes', base)).rejects.toThrow('Imagem "9" não encontrada no plano.')
  await definirOverrideImagem('v', '1', 'openrouter', base)
  await registrarResultadoImagem('v', '9', 'falhou', undefined, base)
  expect((await carregarPlanoMotor('v', base))?.config.confirmadoEm).toBeDefined()

  const { config } = await reatribuirMotorImagens('v', 'pendentes', { modo: 'agnes' }, false, base)
  expect(config).toEqual({ modo: 'agnes', versaoPlano: 2 })
  await expect(reatribuirMotorImagens('v', 'todas', { modo: 'agnes' }, false, base)).rejects.toThrow('confirmarTodas')
})
