/*
 * Runs the index, the semantic choice and the transition choice against real files that FFmpeg
 * draws. The tests share one library folder and the JSON files stored about it, so their order
 * matters. Empty choices are stored before the folder is filled, the first test indexes it, the
 * next two check what is chosen from that index, and the last one redraws a file, moves the folder
 * away and deletes it.
 */
import { mkdir, rename, rm } from 'node:fs/promises'
import path from 'node:path'
import { beforeAll, expect, test, vi } from 'vitest'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { diretorioDocumentos } from '@/lib/storage/paths'
import {
  analisarBibliotecaSemantica,
  carregarMotorSemanticoIdentidade,
  recalcularMotorSemanticoIdentidade,
  renovarIdentidadeSemantica,
} from './identidade-semantica'
import {
  analisarTransicoesPack,
  carregarTransicoesIdentidade,
  recalcularTransicoesIdentidade,
} from './identidade-transicoes'
import { carregarIndiceBibliotecaEdicao, indexarBibliotecaEdicao, obterIndiceBibliotecaEdicao } from './indice-edicao'

/**
 * This is the folder that the configuration falls back on when none was chosen, so the tests need
 * not set one.
 */
const biblioteca = path.join(diretorioDocumentos(), 'Lumora', 'Biblioteca de Edição')

async function desenhar(nome: string, fonte: string, ...args: string[]) {
  const destino = path.join(biblioteca, nome)
  await mkdir(path.dirname(destino), { recursive: true })
  // The source is a filter graph, so no input files are needed. `-y` allows a name to be drawn
  // again, as the last test does with a-mapa.png.
  await executarFfmpeg(['-y', '-f', 'lavfi', '-i', fonte, ...args, destino])
}

/**
 * `format=rgba` gives each picture an alpha channel: "red@0" is fully transparent, while "red" has
 * the channel but is opaque. `-update 1` makes FFmpeg take the name literally; otherwise the %d in
 * "b-mapa 50%d.png" would be read as a frame number.
 */
const imagem = (nome: string, cor: string, tamanho = '1000x600', ...args: string[]) =>
  desenhar(nome, `color=${cor}:s=${tamanho},format=rgba`, '-frames:v', '1', '-update', '1', ...args)

/** A clip that shows one colour after another. */
const clipe = (nome: string, partes: [cor: string, segundos: number][], tamanho = '960x540') => {
  // Each part gets its own label. For cortina.mp4 the graph is a white source [c0], a black source
  // [c1], then [c0][c1]concat=n=2.
  const cores = partes.map(([cor, segundos], i) => `color=${cor}:s=${tamanho}:r=30:d=${segundos}[c${i}]`)
  const entradas = partes.map((_, i) => `[c${i}]`).join('')
  // yuv420p needs even sizes, so a width just under the limit of 960 can be 958 but not 959.
  return desenhar(nome, `${cores.join(';')};${entradas}concat=n=${partes.length}`, '-pix_fmt', 'yuv420p')
}

// What was chosen while there was nothing to choose from.
beforeAll(async () => {
  // These calls must come before the drawing: they store choices without files, older than the
  // index of the filled library. The later tests then show that such choices are replaced without
  // a request.
  expect((await carregarMotorSemanticoIdentidade()).padroes.localizacao.caminho).toBeNull()
  expect((await carregarTransicoesIdentidade()).transicaoRevelacaoOficial.caminho).toBeNull()

  // solta-mapa.png lies directly in the library, outside a category folder, so it gets no place in
  // the index. The folder TRANSICOES is recognised all the same, since folder names are compared
  // without accents or case.
  await Promise.all([
    imagem('Elementos visuais/b-mapa 50%d.png', 'red@0'),
    imagem('Elementos visuais/a-mapa.png', 'red'), // room for transparency, but none
    imagem('Elementos visuais/Pedaço de papel.webp', 'white@0', '1000x600', '-lossless', '1'),
    imagem('Elementos visuais/like-button.png', 'red@0'),
    imagem('Elementos visuais/seta fina.png', 'red@0', '3000x1000'),
    imagem('Overlays/film damage.png', 'gray', '470x300'),
    imagem('Backgrounds/azul.png', 'blue'),
    imagem('solta-mapa.png', 'red@0'),
    clipe('Overlays/noise tv 1.mp4', [['gray', 0.8]]),
    clipe('Overlays/noise tv 2.mov', [['gray', 0.5]]),
    clipe('TRANSICOES/flash longo.mp4', [
      ['black', 0.5],
      ['white', 0.2],
      ['black', 0.3],
    ]),
    clipe('TRANSICOES/flash.mp4', [
      ['black', 0.2],
      ['white', 0.2],
      ['black', 0.2],
    ]),
    clipe('TRANSICOES/cortina.mp4', [
      ['white', 0.4],
      ['black', 0.4],
    ]),
    clipe('TRANSICOES/verde.mp4', [
      ['black', 0.2],
      ['green', 0.4],
      ['black', 0.2],
    ]),
    clipe('TRANSICOES/preto.mp4', [['black', 0.2]]),
    clipe('TRANSICOES/pequena.mp4', [['black', 0.4]], '958x540'),
    clipe('TRANSICOES/longa.mp4', [['black', 3]]),
  ])
  // Its sound goes on after the last picture.
  const video = [
    '-f',
    'lavfi',
    '-i',
    'color=white:s=960x540:r=30:d=0.2',
    '-f',
    'lavfi',
    '-i',
    'color=black:s=960x540:r=30:d=0.6',
  ]
  // The joined picture has no label, so FFmpeg adds it to the output by itself, and `-map 2:a`
  // adds the sound. The pictures end after 0.2 + 0.6 = 0.8 s while the sound runs to 1.5 s.
  const som = ['-f', 'lavfi', '-i', 'sine=d=1.5', '-filter_complex', '[0][1]concat=n=2', '-map', '2:a']
  await executarFfmpeg([...video, ...som, path.join(biblioteca, 'TRANSICOES/som longo.mp4')])
})

test('an index tells what each file is, and a second one measures nothing again', async () => {
  const indice = await obterIndiceBibliotecaEdicao() // the one before was empty
  // The eight transitions are the seven clips drawn together plus "som longo.mp4". Categories
  // without files are listed with 0.
  expect(indice.contagemPorCategoria).toEqual({
    ...{ backgrounds: 1, 'efeitos-sonoros': 0, 'elementos-visuais': 5 },
    ...{ overlays: 3, texturas: 0, transicoes: 8 },
  })
  expect(indice.itens.find(({ nome }) => nome === 'b-mapa 50%d.png')).toMatchObject({
    ...{ categoria: 'elementos-visuais', proporcao: '5:3', largura: 1000, altura: 600, duracaoSeg: null, fps: null },
    ...{ temAlfa: true, compativelFFmpeg: true, tags: ['mapa'] },
  })
  // The name holds no word for the tag "overlay"; it comes from the category, which tagsDe
  // searches together with the name.
  expect(indice.itens.find(({ nome }) => nome === 'noise tv 2.mov')).toMatchObject({
    ...{ duracaoSeg: 0.5, fps: 30, proporcao: '16:9', temAlfa: false, tags: ['overlay'] },
  })

  // With a probe that doesn't exist, measuring a file would fail. The second index can therefore
  // succeed only on stored measures.
  vi.stubEnv('FFPROBE_PATH', '/nada/aqui')
  const segundo = await indexarBibliotecaEdicao()
  // A new file has to be measured, so this time the whole pass fails instead of listing the
  // picture as unreadable.
  await imagem('Texturas/nova.png', 'red')
  await expect(indexarBibliotecaEdicao()).rejects.toThrow('não pôde ser iniciado')
  vi.unstubAllEnvs()
  // Only the items are compared, because each pass has its own time. The next line shows that the
  // failed pass left the stored index alone.
  expect(segundo.itens).toEqual(indice.itens)
  expect(await carregarIndiceBibliotecaEdicao()).toEqual(segundo)
})

test('the overlays of a film are chosen by what their frames show', async () => {
  const { padroes } = await carregarMotorSemanticoIdentidade() // the library was filled since the first time
  const nomes = Object.values(padroes).map(({ padrao, nome, tecnica }) => [padrao, nome, tecnica])
  // a-mapa.png comes earlier by name and holds the same word, but it is opaque, so b-mapa is
  // taken. Once redrawn as transparent in the last test, it wins.
  expect(nomes).toEqual([
    ['localizacao', 'b-mapa 50%d.png', 'alfa'],
    ['dataEpoca', 'Pedaço de papel.webp', 'alfa'],
    ['destaqueNumero', null, null],
    ['explicacaoTecnica', null, null],
    ['atmosferaTensao', null, null],
    ['revelacao', 'noise tv 2.mov', 'blend-suave'],
    ['mudancaBloco', null, null],
  ])
  expect(padroes.revelacao).toMatchObject({
    duracaoSeg: 0.5,
    motivo: 'Sem alfa — composição por mistura de opacidade baixa (30%), nunca substitui o quadro (960x540).',
  })
  const { rejeitados } = await analisarBibliotecaSemantica()
  // The comparison is exact: the opaque a-mapa.png is not among the rejected, it is merely not
  // chosen.
  expect(Object.fromEntries(rejeitados.map(({ nome, motivoRejeicao }) => [nome, motivoRejeicao]))).toEqual({
    'azul.png': expect.stringContaining("Categoria 'Backgrounds'"),
    'film damage.png': 'Resolução baixa (470px).',
    'like-button.png': 'Nome contém termo bloqueado ("like") — provável UI de terceiro/marca, não documental.',
    'seta fina.png': 'Proporção incompatível (3000x1000) — tira longa/fina demais pra um elemento de tela.',
  })
})

test('the transitions of a film are chosen by what their frames show', async () => {
  const { transicaoRevelacaoOficial, transicaoMudancaBlocoOficial } = await carregarTransicoesIdentidade()
  // flash.mp4 lasts 0.6 s and beats "flash longo.mp4" with 1.0 s. Black fills 0.4 s of the 0.6 s,
  // hence 67%.
  expect(transicaoRevelacaoOficial).toMatchObject({
    ...{ nome: 'flash.mp4', tecnica: 'flash-tela-preta', duracaoSeg: 0.6 },
    motivo:
      'Começa e termina em preto (67% da duração em preto) — composição por soma aditiva (blend screen) sem artefato, 960x540@30fps.',
  })
  expect(transicaoMudancaBlocoOficial).toMatchObject({ nome: 'cortina.mp4', tecnica: 'matte-luma' })
  const { aprovadas, rejeitadas } = await analisarTransicoesPack()
  // "som longo.mp4" is approved, so sound that outlasts the pictures doesn't spoil the detection.
  expect(aprovadas.map(({ nome }) => nome)).toEqual(['cortina.mp4', 'flash longo.mp4', 'flash.mp4', 'som longo.mp4'])
  // preto.mp4 passes the rules on its data but is black throughout, which fits no technique.
  // verde.mp4 begins and ends in black like a flash, yet its green middle decides.
  expect(Object.fromEntries(rejeitadas.map(({ nome, motivoRejeicao }) => [nome, motivoRejeicao]))).toEqual({
    'longa.mp4': 'Duração de 3.00s — esconderia a tela por tempo demais (máx. 2.5s).',
    'pequena.mp4': 'Resolução baixa (958px de largura).',
    'preto.mp4': expect.stringContaining('Não foi possível confirmar'),
    'verde.mp4': expect.stringContaining('Fundo verde'),
  })
})

test('a choice changes only on request, and outlasts a disk that is away', async () => {
  // Now transparent, this picture would win a new choice. Neither the new index nor a renewal with
  // `false` may bring it in; only the recalculation does.
  await imagem('Elementos visuais/a-mapa.png', 'red@0')
  await indexarBibliotecaEdicao()
  const localizacao = async () => (await carregarMotorSemanticoIdentidade()).padroes.localizacao.nome
  expect(await localizacao()).toBe('b-mapa 50%d.png')
  await renovarIdentidadeSemantica(false)
  expect(await localizacao()).toBe('b-mapa 50%d.png')
  await recalcularMotorSemanticoIdentidade()
  expect(await localizacao()).toBe('a-mapa.png')

  const antes = [await carregarIndiceBibliotecaEdicao(), await carregarMotorSemanticoIdentidade()]
  const longe = `${biblioteca} longe`
  // Renaming the folder stands in for a disk that is away. The three calls must fail before they
  // write, which the comparison with `antes` confirms for the index and the semantic choice.
  await rename(biblioteca, longe)
  const semPasta = `Pasta não encontrada ou não é um diretório: ${biblioteca}`
  await expect(indexarBibliotecaEdicao()).rejects.toThrow(semPasta)
  await expect(recalcularMotorSemanticoIdentidade()).rejects.toThrow(semPasta)
  await expect(recalcularTransicoesIdentidade()).rejects.toThrow(semPasta)
  expect([await carregarIndiceBibliotecaEdicao(), await carregarMotorSemanticoIdentidade()]).toEqual(antes)
  await rm(longe, { recursive: true })
})
