/*
 * Checks the sound matching end to end with real FFmpeg output. Eight synthetic effects are
 * written as WAV files, each is then mixed into a quiet made-up track, and the moment heard in
 * that mix must score highest against the effect it was made from.
 */
import { mkdir } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { compararSons, ouvirEfeito, ouvirMomento } from './som-parecido'

const decaindo = (k: number) => `volume='exp(-${k}*t)':eval=frame`

/** Effects of which several rise and fall alike. */
const EFEITOS = {
  'baque curto': `sine=f=50:d=1,${decaindo(12)}`,
  'baque grave': `sine=f=45:d=1,${decaindo(5)}`,
  baque: `sine=f=60:d=1,${decaindo(5)}`,
  pancada: `anoisesrc=d=1:seed=1,${decaindo(6)}`,
  'outra pancada': `anoisesrc=d=1:seed=2,${decaindo(6)}`,
  clique: `anoisesrc=d=0.2:seed=3,highpass=f=5000,${decaindo(40)}`,
  sopro: "anoisesrc=d=0.6:seed=4,volume='sin(PI*t/0.6)':eval=frame",
  'outro sopro': "anoisesrc=d=0.6:seed=5,volume='sin(PI*t/0.6)':eval=frame",
}
const MUSICA = "aevalsrc='0.05*sin(2*PI*220*t)+0.04*sin(2*PI*330*t)+0.02*(2*random(0)-1)':d=3"

test('the effect that a film plays is found among others like it, also under music', async () => {
  const pasta = path.join(tmpdir(), 'efeitos')
  await mkdir(pasta)
  const nomes = Object.keys(EFEITOS)
  const arquivo = (nome: string) => path.join(pasta, `${nome}.wav`)
  // Every WAV is finished before any is listened to or mixed.
  for (const [nome, fonte] of Object.entries(EFEITOS)) {
    await executarFfmpeg(['-f', 'lavfi', '-i', fonte, '-ar', '48000', arquivo(nome)])
  }
  const efeitos = await Promise.all(nomes.map((nome) => ouvirEfeito(arquivo(nome))))

  const achados = await Promise.all(
    nomes.map(async (nome, i) => {
      const filme = path.join(pasta, `${nome}.m4a`)
      // Each effect starts a little later than the one before, from 1000 ms for the first to 1049
      // ms for the eighth. The test still asks for second 1, so a match has to cope with an
      // offset, here within the 0.1 s that ouvirMomento adds on either side.
      const grafo = `[0]volume=0.6,adelay=${1000 + 7 * i}[efeito];[efeito][1]amix=normalize=0`
      await executarFfmpeg(['-i', arquivo(nome), '-f', 'lavfi', '-i', MUSICA, '-filter_complex', grafo, filme])
      const momento = await ouvirMomento(filme, 1)
      const notas = efeitos.map((efeito) => compararSons(momento, efeito))
      return nomes[notas.indexOf(Math.max(...notas))]
    }),
  )
  expect(achados).toEqual(nomes)
})
