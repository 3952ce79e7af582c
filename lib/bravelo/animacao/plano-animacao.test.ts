/*
 * Plans, confirms and reloads engine plans in a temporary folder, and checks what the readers make
 * of them before and after the confirmation. The lengths add up to 28.6 s, which the film has to
 * keep even when single scenes change.
 */
import { mkdtemp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import { salvarConfiguracaoCota } from '@/lib/agnes/cota'
import {
  carregarPlanoAnimacaoBRV,
  confirmarAnimacaoBRV,
  duracoesEfetivasBRV,
  motorPorCenaBRV,
  planejarAnimacaoBRV,
  planoServeAsCenas,
} from './plano-animacao'

let pasta: string
beforeEach(async () => {
  pasta = await mkdtemp(path.join(tmpdir(), 'plano-'))
  await salvarConfiguracaoCota(500)
})
const duracoes = [4.6, 7, 6, 6, 5]
const carregar = () => carregarPlanoAnimacaoBRV('a', pasta)
const somar = (valores: number[]) => valores.reduce((soma, valor) => soma + valor)

test('only a confirmed plan changes engines and lengths, and the film stays as long as its voice', async () => {
  await planejarAnimacaoBRV('a', pasta, duracoes, 'hibrido')
  expect(motorPorCenaBRV(await carregar(), 5)).not.toContain('agnes')
  expect(duracoesEfetivasBRV(await carregar(), duracoes)).toEqual(duracoes)

  await confirmarAnimacaoBRV(pasta)
  const plano = await carregar()
  // Six scenes are asked for but five were planned: the last one has no item and falls back to
  // ffmpeg.
  expect(motorPorCenaBRV(plano, 6)).toEqual(['agnes', 'ffmpeg', 'ffmpeg', 'ffmpeg', 'agnes', 'ffmpeg'])
  const efetivas = duracoesEfetivasBRV(plano, duracoes)
  // 121 / 24 is about 5.04 s, so the scene of 4.6 s grows by 0.44 s, which must be taken off
  // elsewhere.
  expect(efetivas[0]).toBeCloseTo(121 / 24)
  expect(somar(efetivas)).toBeCloseTo(somar(duracoes))
  expect([duracoes, duracoes.with(1, 8), duracoes.slice(1)].map((outras) => planoServeAsCenas(plano, outras))).toEqual([
    true,
    false,
    false,
  ])
})

test('a new plan takes back the confirmation of the one before', async () => {
  await planejarAnimacaoBRV('a', pasta, duracoes, 'agnes')
  await confirmarAnimacaoBRV(pasta)
  await planejarAnimacaoBRV('a', pasta, duracoes, 'ffmpeg')
  // The config is compared as a whole, so a confirmadoEm left over from the first plan would fail
  // here.
  expect(await carregar()).toEqual({ config: { modo: 'ffmpeg', planejadoEm: expect.any(String) }, economico: null })
})

test('nothing can be confirmed that was never planned', async () => {
  await expect(confirmarAnimacaoBRV(pasta)).rejects.toThrow('Nenhum plano de motor de animação calculado ainda')
  expect(await carregar()).toBeNull()
})
