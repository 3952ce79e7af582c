import { mkdir } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { raizDosProjetos } from './pasta-projeto'
import { salvarPedido } from './salvar-projeto'

const cenas = ['lago', 'mar'].map((prompt, i) => ({ numero: i + 1, tomadas: [{ prompt, descricao: '' }] }))
const episodio = { titulo: 'E', feitoDe: 'scenes', cenas } as unknown as Episodio
const PROMPT = ['episodio', 'cenas', '0', 'tomadas', '0', 'prompt']

test('what one window has changed stays when an older one changes something else', async () => {
  const { slug } = await salvarPedido({ nome: 'Duas', roteiro: 'velho', episodio, projetoAberto: null })
  const mudar = (onde: string[], de: unknown, para: unknown) =>
    salvarPedido({ projetoAberto: slug, mudancas: [{ onde, de, para }] })
  await mudar(['roteiro'], 'velho', 'novo')
  await mudar(PROMPT, 'lago', 'rio')
  await mudar(['nome'], 'Duas', 'Outro nome')
  const guardado = await mudar(['episodio', 'aprovadoParaImagens'], undefined, true)
  expect(guardado).toMatchObject({ nome: 'Outro nome', roteiro: 'novo', episodio: { aprovadoParaImagens: true } })
  expect(guardado.episodio?.cenas.map(({ tomadas }) => tomadas[0]?.prompt)).toEqual(['rio', 'mar'])

  await expect(mudar(PROMPT, 'lago', 'serra')).rejects.toMatchObject({ status: 409 })
  await expect(mudar(['roteiro'], 'velho', 'meu')).rejects.toMatchObject({ status: 409 })
  await expect(mudar(['roteiro'], 'velho', 'velho')).rejects.toMatchObject({ status: 409 }) // about to narrate it
  await expect(mudar(['imagensFeitas'], undefined, {})).rejects.toMatchObject({ status: 400 })
  await expect(mudar(['nome'], 'Outro nome', ' ')).rejects.toMatchObject({ status: 400 })
})

test('a folder that a killed server left empty keeps no name, and two new projects never share one', async () => {
  await mkdir(path.join(raizDosProjetos(), 'o-farol'), { recursive: true })
  const novo = () => salvarPedido({ nome: 'O farol', projetoAberto: null })
  const slugs = (await Promise.all([novo(), novo()])).map(({ slug }) => slug)
  expect(slugs.sort()).toEqual(['o-farol', 'o-farol-2'])
})
