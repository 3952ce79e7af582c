import { mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { expect } from 'vitest'
import { CENAS_COMPARACAO, MODELOS_COMPARACAO, PACK_COMPARACAO } from '@/comum/imagens/comparacao'
import { criarProjetoComCenas, irParaAvancado, test } from './estrada'

test('the preferred model is changed from the list, which needs no call and says when it is old', async ({
  pagina,
  simulador,
}) => {
  const listas = () => simulador.pedidos().filter(({ caminho }) => caminho.startsWith('/api/v1/models'))
  await irParaAvancado(pagina)
  await pagina.getByRole('button', { name: 'OpenRouter' }).click()
  const modelos = pagina.getByLabel('Modelos openrouter text')
  await modelos.getByText('GRÁTIS').waitFor()
  expect(await modelos.getByRole('listitem').last().textContent()).toContain('Gemini 2.5 Flash')

  await pagina.reload()
  await pagina.getByRole('button', { name: 'Criar documentário' }).click()
  await modelos.getByRole('button', { name: 'Trocar modelo' }).click()
  await pagina.keyboard.type('LLAMA')
  await pagina.getByRole('dialog').getByRole('button', { name: 'Llama 3.3 70B' }).click()
  await modelos.getByRole('listitem').last().getByText('Llama 3.3 70B').waitFor()
  expect(listas()).toHaveLength(1)

  simulador.falhar({ tipo: 'status', status: 502, servico: 'OPENROUTER' })
  await modelos.getByRole('button', { name: 'Atualizar catálogo' }).click()
  await modelos.getByText('Catálogo offline: OpenRouter catálogo: HTTP 502').waitFor()
  expect(await modelos.getByRole('listitem').count()).toBe(4)
})

test('ready pictures of all models are compared; what is not installed is not shown', async ({
  pagina,
  pasta,
  servidor,
  simulador,
}) => {
  await criarProjetoComCenas(servidor, 'Sono', 'O sono chega devagar. Depois, o corpo para.', true)
  simulador.limpar()
  const comparar = async () => {
    await pagina.goto('/')
    await pagina.getByRole('button', { name: 'Sono' }).last().click()
    await pagina.getByRole('button', { name: 'Comparar modelos' }).click()
  }
  await comparar()
  expect(await pagina.getByText('Imagem não instalada').count()).toBe(18)

  const pack = path.join(pasta, 'storage/model-comparison', PACK_COMPARACAO)
  await mkdir(path.join(pack, 'cena 1'), { recursive: true })
  const foto = { create: { width: 64, height: 36, channels: 3, background: 'teal' } } as const
  await sharp(foto).jpeg().toFile(path.join(pack, 'cena 1/ação.jpg'))
  const items = MODELOS_COMPARACAO.map((modelId) => ({
    ...{ key: modelId, promptId: CENAS_COMPARACAO[0].id, modelId, resolutionId: '720p', prompt: 'A dark room' },
    ...{ relativePath: 'cena 1/ação.jpg', estimatedCostUsd: 0.003, generatedAt: '2026-08-11T10:00:00.000Z' },
  }))
  await writeFile(path.join(pack, 'manifest.json'), JSON.stringify({ items }))
  await comparar()
  const primeira = pagina.getByAltText('Cena 1 — Hook, juggernaut-lightning-flux')
  await expect.poll(() => primeira.evaluate((imagem: HTMLImageElement) => imagem.naturalWidth)).toBe(64)
  await primeira.click()
  await pagina.getByRole('button', { name: '← Modelo anterior' }).click()
  await pagina.getByAltText('flux-2-pro 720p').waitFor()
  await pagina.getByText('US$ 0.0030').waitFor()
  expect(simulador.pedidos().filter(({ pago }) => pago)).toEqual([])
})

test('the support report is handed over as a file', async ({ pagina }) => {
  await irParaAvancado(pagina)
  await pagina.getByRole('button', { name: 'Configurações de APIs' }).click()
  const baixado = pagina.waitForEvent('download')
  await pagina.getByRole('link', { name: 'Gerar relatório de suporte' }).click()
  expect((await baixado).suggestedFilename()).toMatch(/^relatorio-suporte-.+Z\.zip$/)
  expect(await (await baixado).failure()).toBeNull()
})
