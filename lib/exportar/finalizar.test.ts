import { mkdir, readdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { finalizarExport } from './finalizar'

test('an export ends with a list of its clips in their order, and with their first ones for an editor', async () => {
  const tomadas = [{ prompt: 'a ship' }, { prompt: 'a map', durationSec: 2.5 }]
  const cenas = ['O navio;\no mar', 'Fim'].map((narracao, i) => ({
    ...{ numero: i + 1, narracao, inicioSeg: i * 10, fimSeg: i * 10 + 10, tomadas, duracaoSegundos: [undefined, 8][i] },
  }))
  const base = { titulo: 'Mar', personagem: {}, srt: 'legendas', segPorImagem: 5, estiloPrompt: 'quorvel', cenas }
  const em = (...nomes: string[]) => path.join(pastaProjeto('mar'), ...nomes)
  await mkdir(em('animacoes'), { recursive: true })
  await writeFile(em('animacoes/cena02_a.mp4'), 'clip')
  // Left over from an earlier export, and the user's own.
  await mkdir(em('capcut_import'))
  for (const nome of ['0001_scene_001_shot_001.mp4', 'meu projeto.txt']) await writeFile(em('capcut_import', nome), '')

  expect(await finalizarExport('mar', { ...base, audioFirstPipeline: true } as unknown as Episodio)).toBe(em())
  expect(await readFile(em('manifesto.csv'), 'utf8')).toBe(
    [
      'ordem;arquivo_clipe;inicio_seg;fim_seg;narracao',
      '1;animacoes/cena01_a.mp4;0;5;O navio, o mar',
      '2;animacoes/cena01_b.mp4;5;7.5;',
      '3;animacoes/cena02_a.mp4;7.5;11.5;Fim',
      '4;animacoes/cena02_b.mp4;11.5;14;',
    ].join('\n'),
  )
  expect(await readFile(em('legenda.srt'), 'utf8')).toBe('legendas')
  const [primeira] = JSON.parse(await readFile(em('visual_timeline.json'), 'utf8'))
  expect(primeira.shots[0]).toEqual({ idx: 0, arquivo: 'animacoes/cena01_a.mp4', durationSec: 5, prompt: 'a ship' })
  // The first scene has no clip yet.
  expect(await readdir(em('capcut_import'))).toEqual(['0002_scene_002_shot_001.mp4', 'meu projeto.txt'])
})
