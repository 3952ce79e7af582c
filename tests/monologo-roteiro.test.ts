import { readdir, readFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import type { RespostaRoteiroBRV } from '@/comum/contratos/bravelo'
import { pedir, serPedido, test } from './estrada'

const escrever = (servidor: string, pedido: object = {}): Promise<RespostaRoteiroBRV & { status: number }> =>
  pedir(`${servidor}/api/bravelo/gerar-roteiro-video`, {
    titulo_episodio: 'A vida de uma faroleira',
    duracao_minutos: 10,
    ...pedido,
  })

const lerDoEpisodio = async (pasta: string, slug: string, nome: string) =>
  JSON.parse(await readFile(path.join(pasta, 'projetos/bravelo', slug, 'audio-first', nome), 'utf8'))

test('a title becomes a script, paid for once however often it is asked for meanwhile', async ({
  servidor,
  simulador,
  pasta,
}) => {
  const flag = `${servidor}/api/bravelo/edicao-profissional/Brv-Vídeo-A-vida-de-uma-faroleira`
  expect(await pedir(flag)).toEqual({
    status: 200,
    ok: true,
    professionalEditingEnabled: false,
    updatedAt: null,
    definidaExplicitamente: false,
  })

  const [um, outro] = await Promise.all([escrever(servidor), escrever(servidor)])
  expect(outro).toEqual(um)
  expect(um).toMatchObject({ status: 200, ok: true, slug: 'brv-video-a-vida-de-uma-faroleira', tom: 'equilibrado' })
  expect(um.episodio).toMatchObject({ genero: um.genero, duracao_estimada_min: 10 })
  expect(um.episodio.estagios).toHaveLength(7)
  expect(um.roteiroCompleto.split(/\s+/).length).toBeGreaterThan(1400)
  expect(simulador.pedidos()).toHaveLength(3)

  const ler = (nome: string) => lerDoEpisodio(pasta, um.slug, nome)
  expect(await ler('script.json')).toEqual(um.episodio)
  expect(await ler('qc_roteiro.json')).toMatchObject({ tom: 'equilibrado', ...um.qc })
  expect((await ler('research.json')).fatos_reais).not.toHaveLength(0)
  expect((await ler('custo.json')).eventos).toHaveLength(3)
  expect((await ler('telemetria.json')).duracaoEtapasMs).toHaveProperty('roteiro')
  expect(await pedir(flag)).toMatchObject({ professionalEditingEnabled: true, definidaExplicitamente: true })
})

test('a plain script is neither researched nor reviewed', async ({ servidor, simulador, pasta }) => {
  const plano = await escrever(servidor, { titulo_episodio: '?!', duracao_minutos: 1, genero: 'male', tom: 'neutro' })
  expect(plano).toMatchObject({ status: 200, slug: 'brv-video', genero: 'male', tom: 'neutro', qc: null })
  expect(plano.episodio.estagios).toHaveLength(5)
  expect(simulador.pedidos()).toHaveLength(1)
  const arquivos = await readdir(path.join(pasta, 'projetos/bravelo/brv-video/audio-first'))
  expect(arquivos.sort()).toEqual(['custo.json', 'script.json', 'telemetria.json'])
})

test('an episode that is deleted while its script is written stays away', async ({ servidor, simulador, pasta }) => {
  simulador.falhar({ contendo: 'roteirista-chefe', tipo: 'segurar' })
  const escrito = escrever(servidor, { titulo_episodio: 'Ser vigia' })
  await serPedido(simulador, 'roteirista-chefe')
  const historico = `${servidor}/api/bravelo/historico?slug=brv-video-ser-vigia`
  expect(await pedir(historico, undefined, { method: 'DELETE' })).toMatchObject({ ok: true })
  simulador.soltar()
  expect((await escrito).status).toBe(409)
  expect(simulador.pedidos()).toHaveLength(2)
  expect(await readdir(path.join(pasta, 'projetos/bravelo'))).not.toContain('brv-video-ser-vigia')
})

test('what cannot be written is refused, and a failing service is told in its own words', async ({
  servidor,
  simulador,
}) => {
  const semDuracao = { status: 400, erro: 'Informe a duração em minutos (mínimo 1).' }
  expect(await escrever(servidor, { titulo_episodio: ' ' })).toEqual({
    status: 400,
    erro: 'Informe o título do episódio.',
  })
  for (const duracao_minutos of [0.5, '10', null]) {
    expect(await escrever(servidor, { duracao_minutos })).toEqual(semDuracao)
  }
  expect(simulador.pedidos()).toEqual([])
  simulador.falhar({ contendo: 'fatos_reais', tipo: 'resposta', resposta: {} })
  expect(await escrever(servidor, { titulo_episodio: 'Ser padeiro' })).toEqual({
    status: 500,
    erro: 'LLM não retornou research.json válido (papel_identificado/fatos_reais ausentes)',
  })

  const flag = (slug: string, corpo?: object) => pedir(`${servidor}/api/bravelo/edicao-profissional/${slug}`, corpo)
  expect(await flag('!!!')).toEqual({ status: 400, ok: false, erro: 'slug inválido' })
  expect(await flag('a', { professionalEditingEnabled: 'true' })).toEqual({
    status: 400,
    ok: false,
    erro: 'corpo inválido — envie { professionalEditingEnabled: boolean }',
  })
  expect(await flag('a', { professionalEditingEnabled: false })).toMatchObject({ definidaExplicitamente: true })
  expect(await flag('a')).toMatchObject({ professionalEditingEnabled: false, definidaExplicitamente: true })
})
