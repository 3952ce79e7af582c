import { expect } from 'vitest'
import { criarProjetoAnimado, pedir, test } from './estrada'

test.override('epoca', 'antes')

test('servers that still speak as the services once did get what they expect, and nothing else', async ({
  servidor,
  simulador,
}) => {
  for (const motorRoteiro of ['agnes', 'github', 'gemini', 'groq', 'openrouter']) {
    const { episodio } = await pedir(`${servidor}/api/gerar-documentario`, { tema: 'Mar', numCenas: 4, motorRoteiro })
    expect(episodio.cenas).toHaveLength(4)
  }
  for (const engine of ['nano', 'hf', 'cloudflare', 'leonardo', 'pollinations']) {
    const resposta = await fetch(`${servidor}/api/imagem?prompt=mar&engine=${engine}`)
    expect(resposta.headers.get('content-type')).toMatch(/^image\/(png|jpeg)/)
  }
  const { slug, episodio } = await criarProjetoAnimado(servidor, 'Mar', 'No fundo do oceano, a luz desaparece.')
  const lote = { engine: 'openrouter', custoConfirmado: true, chave: '1-0' }
  expect(await pedir(`${servidor}/api/projetos/${slug}/imagens/gerar-lote`, lote)).toMatchObject({ sucesso: ['1-0'] })
  const cena = { slugAtual: slug, episodio, numeroCena: 1, animado: true, motorAnimacao: 'veo' }
  expect((await pedir(`${servidor}/api/exportar/cena`, cena)).aviso).toBeUndefined()
  // Another picture: what was paid for this one would be fitted anew.
  await pedir(`${servidor}/api/projetos/${slug}/imagens/gerar-lote`, { ...lote, engine: 'together' })
  await pedir(`${servidor}/api/exportar/cena`, { ...cena, motorAnimacao: 'agnes' })
  expect(simulador.pedidos().find(({ caminho }) => caminho === '/v1/videos')?.conteudo).toContain('"num_frames"')
  expect(simulador.pedidos().filter(({ status }) => status >= 400)).toEqual([])
})
