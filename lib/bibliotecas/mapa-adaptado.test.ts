/*
 * Checks how the events of a reference film are moved onto the pauses of a narration. narrar
 * writes an alignment file whose gaps between sentences are the pauses, and mapaDe builds a map
 * with events of one type. The adaptation finds the narration by its slug, so the file has to be
 * written first.
 */
import { mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import type { EventoTemporal, MapaEventosTemporais } from '@/comum/referencias'
import { arquivoDoAlinhamento } from '@/lib/narracao/alinhamento'
import { adaptarMapaParaProjeto } from './mapa-adaptado'

/** Stores a narration that pauses around these moments. */
async function narrar(slug: string, pausas: number[]) {
  // Pauses at 4 and 8 give sentences from 0 to 3.8, 4.2 to 7.8 and 8.2 to 30, so each gap is 0.4 s
  // wide around its moment.
  const limites = [0, ...pausas.flatMap((t) => [t - 0.2, t + 0.2]), 30]
  const sentences = Array.from({ length: pausas.length + 1 }, (_, i) => ({
    text: 'Uma frase.',
    startSec: limites[2 * i],
    endSec: limites[2 * i + 1],
  }))
  await mkdir(path.dirname(arquivoDoAlinhamento(slug)), { recursive: true })
  await writeFile(arquivoDoAlinhamento(slug), JSON.stringify({ sentences }))
}

const mapaDe = (tipo: EventoTemporal['tipo'], tempos: number[]): MapaEventosTemporais => ({
  ...{ caminho: '/filme.mp4', nome: 'filme.mp4', janelaSeg: 20, ritmoPorFaixa: [] },
  eventos: tempos.map((tSeg) => ({ tSeg, tipo, detalhe: '' })),
  resumo: {
    ...{ totalCortes: 0, totalTelasPretas: 0, totalPausas: 0, totalPicosAudio: 0 },
    inicioMusicaProvavelSeg: null,
  },
})

// Each row holds event times, pauses and expected times. In the first, 2.2 would share the pause
// at 1.5 and moves on to 1.6. In the second, 20 s shrink to the last pause at 8, so 5 becomes 2.
test.for([
  ['pauses go to the pause of the same rank, and share none', 'pausa', [2, 2.2, 10], [1.5, 4, 9], [1.5, 1.6, 9]],
  ['without pauses the film is stretched to the last one', 'sfx-provavel', [5, 20], [4, 8], [2, 8]],
  ['cuts stay with their film', 'corte', [5], [4, 8], []],
  ['pauses after the window do not count', 'tela-preta', [1, 5], [4, 70], [4, 4.1]],
] as const)('%s', async ([, tipo, tempos, pausas, novos]) => {
  await narrar('filme', [...pausas])
  const { eventos, aviso } = await adaptarMapaParaProjeto(mapaDe(tipo, [...tempos]), 'filme')
  expect(eventos.map(({ tSeg }) => tSeg)).toEqual(novos)
  expect(aviso).toBeNull()
})

test('a narration without pauses says why nothing is adapted', async () => {
  await narrar('sem-pausas', [])
  // The third argument is the window in seconds, which the warning repeats.
  const { eventos, aviso } = await adaptarMapaParaProjeto(mapaDe('pausa', [2]), 'sem-pausas', 45)
  expect([eventos, aviso]).toEqual([[], expect.stringContaining('nos primeiros 45s')])
})
