import { expect, test, vi } from 'vitest'
import type { MotorRoteiro } from '@/comum/roteiro'
import { emCadeia } from './cadeia'
import { MOTORES } from './motores'

const SERVICOS = ['groq', 'github', 'gemini'] as const

test.each<[string, MotorRoteiro | undefined, Partial<Record<MotorRoteiro, string>>, string]>([
  ['the first one answers', undefined, {}, 'groq'],
  ['the preferred one is asked first', 'gemini', {}, 'gemini'],
  ['one that is none of them changes nothing', 'agnes', {}, 'groq'],
  ['limits and broken answers pass on', undefined, { groq: 'status 429', github: 'sem JSON válido' }, 'gemini'],
  ['one without a key is passed over', undefined, { groq: 'sem chave' }, 'github'],
  ['what another would share ends it', undefined, { groq: 'timeout de 90s' }, 'timeout de 90s'],
  [
    'nobody is left',
    'github',
    { groq: 'status 503', github: 'status 502', gemini: 'sem chave' },
    'Nenhuma IA: github: status 502 | groq: status 503',
  ],
])('%s', async (_, preferido, falhas, esperado) => {
  const pedidos = SERVICOS.map((motor) => {
    vi.spyOn(MOTORES[motor], 'configurado').mockReturnValue(falhas[motor] !== 'sem chave')
    const pedir = async () => {
      if (falhas[motor]) throw new Error(falhas[motor])
      return motor
    }
    return [motor, pedir] as const
  })
  const ninguem = (motivos: string[]) => `Nenhuma IA: ${motivos.join(' | ')}`
  expect(await emCadeia(pedidos, { preferido, ninguem }).catch((erro) => erro.message)).toBe(esperado)
})
