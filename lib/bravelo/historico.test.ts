import path from 'node:path'
import { expect, test } from 'vitest'
import { type AudioMetaBRV, origemNaNarracao, origemNoRoteiro, type RoteiroBRV } from '@/comum/bravelo'
import { escreverJsonAtomico } from '@/lib/base/json'
import { pastaBaseBRV, pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { tarefaDoProjeto } from '@/lib/storage/tarefas'
import { excluirEpisodioBRV, listarHistoricoBRV } from './historico'
import { retomarEpisodioBRV } from './retomar'

const estagio = {
  id: 'e01',
  nome_estagio: 'Início',
  texto_narracao: 'Eu começo.',
  cenario_padrao: '',
  iluminacao_padrao: '',
}
const ROTEIRO: RoteiroBRV = {
  titulo_episodio: 'Padeiro',
  papel_identificado: 'padeiro',
  duracao_estimada_min: 1,
  genero: 'female',
  estagios: [estagio],
}
const AUDIO: AudioMetaBRV = { audioPath: '/x.mp3', durationMs: 9000, roteiroCompleto: 'Eu começo.' }
const CENA = { inicio: 0, fim: 9, duracao: 9, texto: 'Eu começo.' }
const IMAGEM = { ...CENA, imagemPath: '/antes/cena_002.jpg', promptFinal: 'a baker', negativo: 'blur', seed: 1 }
const META = { slug: 'outro-nome', titulo: 'Padeiro', total_cenas: 1, duracao_real_segundos: 9, criadoEm: '2026-01-02' }
const daNarracao = { feitoDe: origemNaNarracao(AUDIO) }
const deOutra = { feitoDe: 'outra' }

const jobs = (status: string) => ({ versao: 1, jobs: { '1': { status } } })

test.for([
  ['só o roteiro', {}, 'roteiro', 'Em andamento'],
  ['cenas sem narração', { 'cenas.json': [CENA] }, 'cenas', 'Aguardando imagens'],
  [
    'narração de outro roteiro',
    { 'audio_meta.json': { ...AUDIO, ...deOutra }, 'cenas.json': [{ ...CENA, ...daNarracao }] },
    'roteiro',
    'Em andamento',
  ],
  [
    'uma imagem de duas',
    { 'cenas.json': [CENA, CENA], 'cenas_com_imagem.json': [null, IMAGEM] },
    'imagens',
    'Gerando imagens',
  ],
  [
    'clipe que falhou',
    { 'cenas.json': [CENA], 'cenas_com_imagem.json': [IMAGEM], 'agnes/animacao-jobs.json': jobs('failed') },
    'imagens',
    'Erro recuperável',
  ],
  [
    'filme de outra narração',
    { 'audio_meta.json': { ...AUDIO, feitoDe: origemNoRoteiro(ROTEIRO) }, 'meta.json': { ...META, ...deOutra } },
    'audio',
    'Em andamento',
  ],
  ['filme', { 'audio_meta.json': AUDIO, 'meta.json': { ...META, ...daNarracao } }, 'animado', 'Finalizado'],
  ['filme antigo', { 'audio_meta.json': AUDIO, 'meta.json': META }, 'animado', 'Finalizado'],
] as const)('%s: an episode goes on where its records still belong together', async ([nome, arquivos, fase, badge]) => {
  const slug = nome.normalize('NFD').replace(/[^a-z]+/g, '-')
  for (const [arquivo, valor] of Object.entries({ 'script.json': ROTEIRO, ...arquivos })) {
    await escreverJsonAtomico(path.join(pastaDoEpisodio(slug), arquivo), valor)
  }
  const retomado = await retomarEpisodioBRV(slug)
  expect(retomado).toMatchObject({ fase, roteiroCompleto: 'Eu começo.' })
  expect(retomado.pedido).toEqual({ titulo: 'Padeiro', minutos: 1, genero: 'female', tom: 'neutro' })
  if (nome === 'uma imagem de duas') {
    const imagemUrl = `/api/bravelo/imagem/${slug}/cena_002.jpg`
    expect(retomado.cenas).toMatchObject([{ indice: 1, prompt: 'a baker', imagemUrl }])
  }
  expect(await listarHistoricoBRV()).toMatchObject([{ slug, badge, tipo: 'video' }])
  await excluirEpisodioBRV(slug)
  expect(await listarHistoricoBRV()).toEqual([])
})

test('an episode whose film is being made says so, a finished one too', async () => {
  const slug = 'animando'
  const pasta = pastaDoEpisodio(slug)
  for (const [arquivo, valor] of Object.entries({
    'script.json': ROTEIRO,
    'audio_meta.json': AUDIO,
    'meta.json': META,
  })) {
    await escreverJsonAtomico(path.join(pasta, arquivo), valor)
  }
  await tarefaDoProjeto({ pasta }, { tipo: 'animacao' }, undefined, async ({ responder }) => {
    const [linha] = await listarHistoricoBRV()
    expect(linha).toMatchObject({ slug, status: 'em_andamento', badge: 'Gerando animações' })
    responder(null)
  })
  await excluirEpisodioBRV(slug)
})

test('what an earlier version packed is listed after what has a date', async () => {
  await escreverJsonAtomico(path.join(pastaBaseBRV('antigo'), 'bravelo', 'meta.json'), { titulo: 'Antigo' })
  await escreverJsonAtomico(path.join(pastaDoEpisodio('novo'), 'meta.json'), META)
  await escreverJsonAtomico(path.join(pastaBaseBRV('nada'), 'bravelo', 'outro.json'), {})
  const [novo, antigo, ...outros] = await listarHistoricoBRV()
  expect(novo).toMatchObject({ slug: 'novo', tipo: 'video' })
  expect(antigo).toMatchObject({ slug: 'antigo', tipo: 'zip', status: 'finalizado' })
  expect(antigo).not.toHaveProperty('pastaClipes')
  expect(outros).toEqual([])
})
