import { mkdtemp, readdir, readFile, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { normalizarClipeParaProducao } from './clipe-producao'

test('a foreign clip comes into the production format without its sound; a bad one replaces nothing', async () => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-producao-'))
  const [origem, destino] = [path.join(pasta, 'origem.mp4'), path.join(pasta, 'cena01_a.mp4')]
  // A red square with a blue band at its top, which only the whole picture shows.
  const imagem = 'color=red:s=500x500:r=24:d=0.5,drawbox=h=60:c=blue:t=fill'
  await executarFfmpeg([
    '-y',
    '-f',
    'lavfi',
    '-i',
    imagem,
    '-f',
    'lavfi',
    '-i',
    'sine=d=0.5',
    '-pix_fmt',
    'yuv420p',
    origem,
  ])
  const corNoTopo = async () => {
    const cor = ['-frames:v', '1', '-vf', 'crop=16:16:632:20,scale=1:1,format=rgb24', '-f', 'rawvideo', '-']
    const [r = 0, , b = 0] = (await executarFfmpeg(['-i', destino, ...cor])).stdout
    return r > b ? 'red' : 'blue'
  }

  for (const [modo, topo] of [
    ['preservar', 'blue'],
    ['preencher', 'red'],
  ] as const) {
    const sondagem = await normalizarClipeParaProducao(origem, destino, modo)
    expect(sondagem).toMatchObject({ largura: 1280, altura: 720, fps: 30, codecVideo: 'h264', temAudio: false })
    expect(await corNoTopo()).toBe(topo)
  }

  const antes = await readFile(destino)
  await writeFile(origem, 'no clip')
  await expect(normalizarClipeParaProducao(origem, destino)).rejects.toThrow(
    'Falha ao normalizar clipe Agnes pra 16:9: ',
  )
  expect(antes.equals(await readFile(destino))).toBe(true)
  expect((await readdir(pasta)).sort()).toEqual(['cena01_a.mp4', 'origem.mp4'])
  expect(await probarClipeAnimacao(pasta)).toBeNull()
}, 60_000)
