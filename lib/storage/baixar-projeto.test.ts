import { mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { setTimeout } from 'node:timers/promises'
import { expect, test, vi } from 'vitest'
import { baixarProjeto } from './baixar-projeto'
import { pastaProjeto } from './pasta-projeto'

vi.mock('node:fs/promises', async (original) => {
  const fs = await original<typeof import('node:fs/promises')>()
  const rm: typeof fs.rm = async (nome, opcoes) => {
    if (`${nome}`.endsWith('.zip')) throw Object.assign(new Error('preso'), { code: 'EBUSY' })
    return fs.rm(nome, opcoes)
  }
  return { ...fs, rm }
})

test('a download that Windows holds when it is through harms nobody', async () => {
  const perdidas = vi.fn()
  process.on('unhandledRejection', perdidas)
  await mkdir(pastaProjeto('mar'), { recursive: true })
  await writeFile(path.join(pastaProjeto('mar'), 'projeto.json'), '{"slug": "mar"}')
  const resposta = await baixarProjeto(new Request('http://localhost/api/projetos/mar/baixar'), 'mar')
  expect(Buffer.from(await resposta.arrayBuffer()).toString('latin1')).toContain('projeto.json')
  await setTimeout(100)
  expect(perdidas).not.toHaveBeenCalled()
})
