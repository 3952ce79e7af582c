import { mkdir, readdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import type { DensidadeAmpliada, SincroniaReparada } from '@/comum/contratos/linha-do-tempo'
import type { Episodio } from '@/comum/episodio'
import type { AlinhamentoNarracao } from '@/comum/narracao'
import { probeContainerDurationMs } from '@/lib/ffmpeg/duracao'
import { criarProjetoComCenas, pedir, test } from './estrada'

const ROTEIRO = `O farol da ilha foi construído em 1887 para guiar os navios que vinham do norte carregados de carvão, de madeira e de cartas, mas ninguém na costa sabia que as pedras abaixo da água continuavam por mais de dois quilômetros. Quando a primeira tempestade chegou, o faroleiro acendeu a lâmpada cedo, subiu a escada com as mãos geladas e esperou a noite inteira por um sinal que nunca veio.

Depois disso, os documentos do porto registraram três naufrágios no mesmo lugar, todos em noites claras, e a pesquisa dos engenheiros revelou que o mapa usado pelos capitães estava errado.

O farol continua na ilha. A lâmpada ainda acende sozinha. O radar do porto encontrou os cascos. A superfície do mar esconde tudo. Os barcos passam bem longe. Nenhum guarda quer morar ali. A porta fica sempre trancada.`

test('pictures begin with their words, and stay with them when further ones come between', async ({
  servidor,
  pasta,
  simulador,
}) => {
  const { slug, episodio } = await criarProjetoComCenas(servidor, 'O farol', ROTEIRO, true)
  const projeto = path.join(pasta, 'projetos', slug)
  const quorvel = (rota: string, corpo = {}) => pedir(`${servidor}/api/quorvel/${rota}`, { slug, ...corpo })
  const cenasDeHoje = async (): Promise<Episodio> => (await pedir(`${servidor}/api/projetos/${slug}`)).projeto.episodio
  const prompts = ({ cenas }: Episodio) => cenas.map(({ tomadas }) => tomadas[0]?.prompt)

  const reparada: SincroniaReparada & { status: number } = await quorvel('repair-semantic-sync')
  expect(reparada).toMatchObject({ status: 200, mode: 'repair', ok: true, differenceMs: 0 })
  const noTempo = await cenasDeHoje()
  expect(prompts(noTempo)).toEqual(prompts(episodio))
  const alinhamento: AlinhamentoNarracao = JSON.parse(
    await readFile(path.join(projeto, 'qv/metadata/narration_alignment.json'), 'utf8'),
  )
  // Each beat's first picture is cut in within the lead that it has before its first word, or in the pause before that.
  const inicios = noTempo.cenas.map(({ inicioSeg }) => inicioSeg)
  const juntos = inicios.filter((inicio) =>
    alinhamento.words.some(({ startSec }) => startSec >= inicio - 0.001 && startSec - inicio < 0.5),
  )
  expect(juntos.length / inicios.length).toBeGreaterThan(0.8)

  // A picture that tells its scene by its bytes.
  const marca = (i: number) => `imagem de ${noTempo.cenas[i]?.tomadas[0]?.prompt}`
  await mkdir(path.join(projeto, 'imagens'), { recursive: true })
  for (const [i] of noTempo.cenas.entries()) await writeFile(path.join(projeto, `imagens/img-${i + 1}-0.jpg`), marca(i))

  const ampliada: DensidadeAmpliada & { status: number } = await quorvel('expand-visual-density')
  expect(ampliada).toMatchObject({ status: 200, mode: 'expand', shotsPreserved: noTempo.cenas.length })
  expect(ampliada.newShotsCreated).toBeGreaterThan(0)
  const densas = await cenasDeHoje()
  expect(densas.cenas).toHaveLength(noTempo.cenas.length + ampliada.newShotsCreated)
  for (const nome of (await readdir(path.join(projeto, 'imagens'))).filter((arquivo) => arquivo.startsWith('img-'))) {
    const cena = densas.cenas[Number.parseInt(nome.slice(4), 10) - 1]
    expect(await readFile(path.join(projeto, 'imagens', nome), 'utf8')).toBe(`imagem de ${cena?.tomadas[0]?.prompt}`)
  }
  const manifesto = await pedir(`${servidor}/api/projetos/${slug}/imagens/manifesto`)
  expect(manifesto.carregadas).toBe(noTempo.cenas.length)
  const estados = manifesto.itens.map(({ estado }: { estado: string }) => estado)
  expect(estados.filter((estado: string) => estado === 'antiga')).toEqual([])

  // A page that still shows the earlier scenes must not bring them back.
  const velha = await pedir(`${servidor}/api/projetos`, { nome: 'O farol', episodio: noTempo, projetoAberto: slug })
  expect(velha.status).toBe(409)

  // The film cuts where the scenes begin, and the next run of the scenes step changes nothing of it.
  const filme = await quorvel('rebuild-timeline', { dryRun: true })
  const cortes = filme.shotSampleRanges.map(({ startSample }: { startSample: number }) => startSample / 48_000)
  for (const [i, corte] of cortes.entries()) expect(corte).toBeCloseTo(densas.cenas[i]?.inicioSeg ?? -1, 1)
  simulador.limpar()
  const refeitas = await pedir(`${servidor}/api/roteiro-pipeline/cenas`, { slug, roteiro: ROTEIRO, titulo: 'O farol' })
  expect(prompts(refeitas.episodio)).toEqual(prompts(densas))
  expect(refeitas.episodio.cenas.map(({ inicioSeg }: { inicioSeg: number }) => inicioSeg)).toEqual(
    densas.cenas.map(({ inicioSeg }) => inicioSeg),
  )
  expect(simulador.pedidos().length).toBeLessThan(2) // the profile of the whole, and no prompt

  const previa = await quorvel('expand-visual-density', { previewOnly: true, previewSeconds: 2 })
  expect(previa).toMatchObject({ status: 200, mode: 'preview', previewSeconds: 2 })
  expect(await probeContainerDurationMs(previa.previewPath)).toBeCloseTo(2000, -2)
  const semClipes = await quorvel('repair-semantic-sync', { previewOnly: true })
  expect(semClipes.erro).toBe('Nenhum clip animado encontrado. Exporte os clips antes de gerar o preview.')
})
