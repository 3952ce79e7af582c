import { copyFile, mkdtemp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import type { AlinhamentoCenaLN } from '@/comum/contratos/historia-longa'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { gerarRelatorioAlinhamento, validarAlinhamento } from './ln-relatorio'
import { sincronizarClipeLN } from './ln-sync'
import { type CenaTimelineLN, gerarRelatorioSyncLN, gerarTimelineLN, timelineParaSRT } from './ln-timeline'

const alinhada = (sceneNumber: number, audioStartMs: number, audioEndMs: number, outros = {}): AlinhamentoCenaLN => ({
  ...{ sceneNumber, audioStartMs, audioEndMs, actualNarrationDurationMs: audioEndMs - audioStartMs },
  ...{
    targetAnimationDurationMs: 0,
    alignmentConfidence: 0.6,
    syncStatus: 'ready',
    audioPath: `/a/${sceneNumber}.mp3`,
  },
  ...outros,
})

test('scenes that overlap, and those that are unsure or failed, are told', () => {
  const cenas = [
    alinhada(3, 0, 10_500, { alignmentConfidence: 0.59, syncStatus: 'low_confidence' }),
    alinhada(4, 10_250, 12_000),
    alinhada(5, 11_800, 13_000, { syncStatus: 'error' }),
  ]
  expect(validarAlinhamento(cenas)).toEqual({
    valido: false,
    erros: [
      'Cenas 3 e 4: sobreposição de áudio (fim 10500ms > início 10250ms + 200ms de margem).',
      'Cena 5: erro sem detalhe.',
    ],
    avisos: ['Cena 3: confiança baixa (59%) — verificar manualmente.'],
  })
  const linhas = gerarRelatorioAlinhamento(cenas).split('\n')
  expect(linhas[5]).toBe('3      0.00s      10.50s     10.50s     59%      3.mp3              ⚠️  Baixa confiança')
  expect(linhas).toContain('Resultado: 1 prontas / 1 baixa confiança / 1 erros')
})

test('scenes follow each other by their sounds', () => {
  const cenas = [3000, 4500, 2500].map((ms, i) => ({
    ...{ sceneNumber: i + 1, narrationText: ` fala ${i}\n\nfim `, estimatedDurationMs: 5000 },
    ...{ actualNarrationDurationMs: ms, targetAnimationDurationMs: ms, syncDifferenceMs: 3, syncMethod: 'original' },
    syncStatus: i ? 'synced' : 'pending',
  })) as CenaTimelineLN[]
  const timeline = gerarTimelineLN(cenas)
  expect(timeline.cenas.map(({ sceneStartMs }) => sceneStartMs)).toEqual([0, 3000, 7500])
  expect(timelineParaSRT(timeline)).toContain('\n\n3\n00:00:07,500 --> 00:00:10,000\n fala 2\nfim \n')
  expect(gerarRelatorioSyncLN(timeline)).toContain('Resultado: 2/3 cenas sincronizadas\n⚠️  1 cena(s)')
})

test('a foreign clip becomes as long as its sound, also in its own place', async () => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-ln-'))
  const em = (nome: string) => path.join(pasta, nome)
  await executarFfmpeg([
    '-f',
    'lavfi',
    '-i',
    'testsrc=size=320x180:rate=24:duration=1',
    '-pix_fmt',
    'yuv420p',
    em('c.mp4'),
  ])
  const ajustar = async (segundos: number) => {
    const som = em(`${segundos}.wav`)
    await executarFfmpeg(['-f', 'lavfi', '-i', `sine=duration=${segundos}`, som])
    const clipe = em(`clipe-${segundos}.mp4`)
    await copyFile(em('c.mp4'), clipe)
    return sincronizarClipeLN(clipe, som, clipe)
  }
  expect(await ajustar(0.95)).toMatchObject({ method: 'original', diffMs: 50, syncStatus: 'synced' })
  expect(await ajustar(0.5)).toMatchObject({ method: 'cut', duracaoFinalMs: 500, syncStatus: 'synced' })
  expect(await ajustar(2.3)).toMatchObject({ method: 'cut_after_loop', duracaoFinalMs: 2300, syncStatus: 'synced' })
})
