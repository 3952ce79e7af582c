import { existsSync } from 'node:fs'
import { mkdtemp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { ErroApp } from '@/lib/base/erro-app'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { executarAcaoMotor } from './acoes-motor'
import { carregarPlanoMotor } from './plano-motor'

test('an episode in a folder of its own has its engines planned, chosen and confirmed there', async () => {
  vi.stubEnv('TOGETHER_API_KEY', 't')
  const slug = 'brv-video-mar'
  const pasta = await mkdtemp(path.join(tmpdir(), 'episodio-'))
  let cenas = 0
  const chaves = () => {
    if (!cenas) throw new ErroApp(409, 'Nenhuma cena encontrada ainda')
    return Array.from({ length: cenas }, (_, i) => ({ chave: `${i}`, numero: i + 1, indiceTomada: 0 }))
  }
  const agir = (action: string, campos = {}) => executarAcaoMotor({ slug, pasta, chaves }, { action, ...campos })

  await expect(agir('planejar', { modo: 'openrouter' })).rejects.toThrow('OpenRouter não está configurado.')
  await expect(agir('planejar', { modo: 'together' })).rejects.toThrow('Nenhuma cena encontrada ainda')
  cenas = 3
  await agir('planejar', { modo: 'together' })
  await agir('override', { chave: '1', provider: 'together' })
  await agir('marcar-resultado', { chave: '0', status: 'concluida', providerExecutado: 'together' })
  await agir('confirmar')
  const plano = await carregarPlanoMotor(slug, pasta)
  expect(plano?.config.confirmadoEm).toBeDefined()
  expect(plano?.itens.map(({ chave, status, overrideManual }) => [chave, status, overrideManual])).toEqual([
    ['0', 'concluida', undefined],
    ['1', 'pendente', 'together'],
    ['2', 'pendente', undefined],
  ])
  const { plano: novo } = await agir('reatribuir', { escopo: 'todas', modo: 'together', confirmarTodas: true })
  expect(novo?.itens.map(({ status }) => status)).toEqual(Array(3).fill('pendente'))
  expect(existsSync(pastaProjeto(slug))).toBe(false)
})
