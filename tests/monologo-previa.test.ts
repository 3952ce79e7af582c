import { readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import type { AudioMetaBRV, CenaComImagemBRV } from '@/comum/bravelo'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { criarEpisodio } from '@/scripts/bench/episodio'
import { pedir, test } from './estrada'

const slug = 'brv-video-pescador'

/** Makes an episode of a minute and a half of one that is short: between its sentences nothing is said for long. */
async function esticar(episodio: string): Promise<void> {
  const mudar = async <T>(nome: string, fn: (registro: T) => T) => {
    const arquivo = path.join(episodio, nome)
    await writeFile(arquivo, JSON.stringify(fn(JSON.parse(await readFile(arquivo, 'utf8')))))
  }
  const narracao = path.join(episodio, 'narracao-longa.wav')
  await executarFfmpeg(['-y', '-i', path.join(episodio, 'narracao-real.mp3'), '-af', 'apad', '-t', '90', narracao])
  await mudar<AudioMetaBRV>('audio_meta.json', (audio) => ({ ...audio, audioPath: narracao, durationMs: 90_000 }))
  await mudar<CenaComImagemBRV[]>('cenas_com_imagem.json', (cenas) =>
    cenas.map((cena, i) => ({ ...cena, inicio: 44 * i, fim: 44 * i + 2, duracao: 2 })),
  )
}

test('a long monologue is first seen in a few moments; a short one needs no preview', async ({ servidor, pasta }) => {
  const api = `${servidor}/api/bravelo`
  const estagios = [['O mar me chamou.', 'Eu fui.', 'E fiquei.']]
  const episodio = await criarEpisodio(path.join(pasta, 'projetos'), slug, { estagios })
  expect(await pedir(`${api}/previa-economica/${slug}`, {})).toMatchObject({ status: 200, dispensada: true })
  const video = `${api}/previa-economica-video/${slug}`
  const ausente = await fetch(video)
  expect([ausente.status, await ausente.text()]).toEqual([404, 'Prévia não encontrada'])

  await esticar(episodio)
  const previas = await Promise.all([1, 2].map(() => pedir(`${api}/previa-economica/${slug}`, {})))
  expect(previas[1]).toEqual(previas[0])
  expect(previas[0]).toMatchObject({ dispensada: false, totalCenasNaPrevia: 3, totalCenasNoProjeto: 3 })
  expect(await probarClipeAnimacao(previas[0]?.previaPath)).toMatchObject({ quadros: 180, temAudio: true })
  const trecho = await fetch(video, { headers: { range: 'bytes=100-' } })
  expect([trecho.status, trecho.headers.get('content-type')]).toEqual([206, 'video/mp4'])
  expect((await trecho.arrayBuffer()).byteLength).toBe(Number(trecho.headers.get('content-length')))

  expect(await pedir(`${api}/previa-economica/%21`, {})).toEqual({ status: 400, ok: false, erro: 'slug inválido' })
})
