import { mkdir, rm, stat, utimes, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { inspecionarAnimacoesLocais } from '@/lib/animacao/clipes-locais'
import { gravarImagemDaTomada } from '@/lib/imagens/gravar'
import { caminhoDaChave } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { exportarCena } from './cena'

const imagem = (cor: string) =>
  sharp({ create: { width: 320, height: 180, channels: 3, background: cor } })
    .jpeg()
    .toBuffer()

test('clips are judged by their files: only what is missing, damaged or older than its image is made again', async () => {
  const tomadas = Array.from({ length: 5 }, () => ({ prompt: '', descricao: '', durationSec: 0.2 }))
  const episodio = { segPorImagem: 5, cenas: [{ numero: 3, inicioSeg: 0, fimSeg: 1, tomadas }] } as unknown as Episodio
  const em = (arquivo: string) => path.join(pastaProjeto('filme'), arquivo)
  await mkdir(em('imagens'), { recursive: true })
  for (const i of tomadas.keys()) await writeFile(em(`imagens/img-3-${i}.jpg`), await imagem('teal'))
  const exportar = () => exportarCena('filme', episodio, 3, { animar: true, reaproveitar: true })
  const nomes = ['a', 'b', 'c', 'd', '4'].map((letra) => `cena03_${letra}`)
  const arquivos = () => Promise.all(nomes.map(async (nome) => (await stat(em(`animacoes/${nome}.mp4`))).ino))
  const prontos = async () => (await inspecionarAnimacoesLocais('filme', episodio)).concluidas

  // Two at once: the second waits for the clips of the first.
  const [feitos] = await Promise.all([exportar(), exportar()])
  expect(feitos).toEqual(nomes.flatMap((nome) => [`imagens/${nome}.jpg`, `animacoes/${nome}.mp4`]))
  const antes = await arquivos()
  expect(await prontos()).toBe(5)

  await rm(em('animacoes/cena03_a.mp4'))
  await writeFile(em('animacoes/cena03_b.mp4'), 'no clip')
  await writeFile(em('imagens/img-3-4.jpg'), await imagem('orange'))
  expect(await prontos()).toBe(2)
  await exportar()
  expect(await prontos()).toBe(5)
  const depois = await arquivos()
  expect(depois.map((ino, i) => ino === antes[i])).toEqual([false, false, true, true, false])

  // The clock is set back by a year, so that everything bears a time that lies ahead.
  for (const [i, nome] of nomes.entries()) {
    for (const arquivo of [`imagens/img-3-${i}.jpg`, `animacoes/${nome}.mp4`]) {
      const emUmAno = new Date((await stat(em(arquivo))).mtimeMs + 365 * 86_400_000)
      await utimes(em(arquivo), emUmAno, emUmAno)
    }
  }
  expect(await prontos()).toBe(5)
  await gravarImagemDaTomada('filme', '3-1', await imagem('navy'))
  expect(await prontos()).toBe(4)
  await exportar()
  expect(await prontos()).toBe(5)
  expect((await arquivos()).map((ino, i) => ino === depois[i])).toEqual([true, false, true, true, true])
})

test('a still never counts as an animation, nor takes the place of one', async () => {
  const tomadas = [{ prompt: '', descricao: '', durationSec: 0.2 }]
  const episodio = {
    segPorImagem: 5,
    cenas: [{ numero: 1, inicioSeg: 0, fimSeg: 0.2, tomadas }],
  } as unknown as Episodio
  const em = (arquivo: string) => path.join(pastaProjeto('parado'), arquivo)
  await mkdir(em('imagens'), { recursive: true })
  await writeFile(em('imagens/img-1-0.jpg'), await imagem('teal'))
  const exportar = (animar: boolean) => exportarCena('parado', episodio, 1, { animar, reaproveitar: animar })
  const prontos = async () => (await inspecionarAnimacoesLocais('parado', episodio)).concluidas
  const clipe = async () => (await stat(em('animacoes/cena01_a.mp4'))).ino

  await exportar(false)
  expect(await prontos()).toBe(0)
  const parado = await clipe()
  await exportarCena('parado', episodio, 1, { reaproveitar: true })
  expect(await clipe()).toBe(parado)
  await exportar(true)
  expect(await prontos()).toBe(1)
  const animado = await clipe()
  await exportar(false)
  expect(await clipe()).toBe(animado)
})

test('a scene says which of its images is missing or broken', async () => {
  const cenas = [{ numero: 1, inicioSeg: 0, fimSeg: 1, tomadas: [{ prompt: '', descricao: '' }] }]
  const exportar = () => exportarCena('vazio', { cenas } as unknown as Episodio, 1, { animar: true })
  await expect(exportar()).rejects.toThrow(
    'Imagem da cena 1 tomada 1 não encontrada. Gere as imagens na tela antes de exportar.',
  )
  await writeFile(path.join(pastaProjeto('vazio'), 'imagens/img-1-0.jpg'), 'half a picture')
  await expect(exportar()).rejects.toThrow('O arquivo da imagem 1 da cena 1 não pôde ser aberto.')
})

test('a scene number in a project from someone else leads to no file outside it', async () => {
  const numero = '/../../../fora' as unknown as number
  const cenas = [{ numero, inicioSeg: 0, fimSeg: 1, tomadas: [{ prompt: '', descricao: '' }] }]
  await expect(exportarCena('alheio', { cenas } as unknown as Episodio, numero)).rejects.toThrow(/^Nome de arquivo inv/)
  expect(() => caminhoDaChave('alheio', `${numero}-0`)).toThrow(/^Nome de arquivo inv/)
})
