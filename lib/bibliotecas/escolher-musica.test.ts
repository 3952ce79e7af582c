import { mkdir, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { lerConfigCrua } from '@/lib/ajustes/stores'
import { salvarPerfilOperacional } from '@/lib/canais/perfil-operacional'
import { salvarProjeto } from '@/lib/storage/projetos'
import { escolherFaixaAutomaticaParaProjeto, escolherFaixaPorTema } from './escolher-musica'
import { carregarBibliotecaConfig } from './musica'

const faixas = (...nomes: string[]) => nomes.map((nome) => ({ nome, caminho: `/musicas/${nome}`, duracaoSeg: 60 }))
const MAR = faixas('Deep Ocean Mystery.mp3', 'Underwater.wav', 'Calm Piano.mp3')
const APROXIMADA = 'Escolha aproximada — nenhuma correspondência forte encontrada.'

test.for([
  ['most themes', 'Os mistérios do oceano PROFUNDO', MAR, MAR[0], 'Selecionada por combinar com: mistério e oceano.'],
  // "mar" is found in any word that holds it.
  ['part of a word', 'O mar', faixas('Piano.mp3', 'Marcha.mp3'), { nome: 'Marcha.mp3' }, /: oceano\.$/],
  [
    'the only one that fits, again',
    'alegria',
    faixas('Triste.mp3', 'Happy_Day.mp3'),
    { nome: 'Happy_Day.mp3' },
    /feliz/,
  ],
  ['nothing fits', 'Receita de bolo', faixas('Um.mp3'), { nome: 'Um.mp3' }, APROXIMADA],
] as const)('%s', ([, texto, lista, esperada, motivo]) => {
  const escolha = escolherFaixaPorTema(texto, lista, `/musicas/${esperada?.nome}`)
  expect(escolha).toMatchObject({ nome: esperada?.nome, aviso: null, aproximada: motivo === APROXIMADA })
  expect(escolha.motivo).toMatch(motivo)
})

test('the last track is not taken again while another fits as well', () => {
  const duas = faixas('Ocean 1.mp3', 'Ocean 2.mp3', 'Piano.mp3')
  const escolhidas = (evitar: boolean) =>
    new Set(Array.from({ length: 60 }, () => escolherFaixaPorTema('oceano', duas, '/musicas/Ocean 1.mp3', evitar).nome))
  expect(escolhidas(true)).toEqual(new Set(['Ocean 2.mp3']))
  expect(escolhidas(false)).toEqual(new Set(['Ocean 1.mp3', 'Ocean 2.mp3']))
  expect(escolherFaixaPorTema('oceano', [], null)).toMatchObject({ caminho: null, aviso: /vazia/ })
})

test("a channel's folders come before the user's library, its moods join the text, and the pick is remembered", async () => {
  const doCanal = path.join(tmpdir(), 'do canal')
  await mkdir(doCanal)
  const { pasta } = await carregarBibliotecaConfig()
  // What cannot be read is still a track: whoever mixes it in checks it.
  for (const nome of ['Oceano.mp3', 'Triste.mp3']) await writeFile(path.join(pasta, nome), nome)
  for (const nome of ['Alegre.mp3', 'Epic.mp3', 'Epico 2.mp3']) await writeFile(path.join(doCanal, nome), nome)
  const { slug } = await salvarProjeto({ nome: 'O oceano', roteiro: '', episodio: null, tipoConteudo: 'quorvel' })
  const music = { libraryPaths: [doCanal], preferredMoods: ['épico'] }
  await salvarPerfilOperacional('canal', { music })
  const escolher = () => escolherFaixaAutomaticaParaProjeto(slug, { channelIdOverride: 'canal' })

  const duas = [await escolher(), await escolher()]
  expect(duas.map(({ nome }) => nome).sort()).toEqual(['Epic.mp3', 'Epico 2.mp3'])
  expect(await lerConfigCrua(slug, 'musica')).toEqual({
    ultimaFaixaAutomatica: duas[1]?.caminho,
    ultimaFaixaAutomaticaOrigem: 'biblioteca-canal',
    ultimaFaixaAutomaticaMotivo: 'Selecionada por combinar com: épico.',
  })

  await rm(doCanal, { recursive: true })
  expect(await escolher()).toMatchObject({ nome: 'Oceano.mp3', origem: 'biblioteca-global', aproximada: false })
})
