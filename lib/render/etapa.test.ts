import { writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { type Etapa, type Filme, type Obra, percorrer } from './etapa'

test('a stage that fails or gives no film tells why, and the next one gets the last good film', async () => {
  const em = (nome: string) => path.join(tmpdir(), nome)
  const [video, som] = [em('filme.mp4'), em('som.wav')]
  await executarFfmpeg(['-y', '-f', 'lavfi', '-i', 'testsrc2=s=320x180:r=30:d=0.2', video])
  await executarFfmpeg(['-y', '-f', 'lavfi', '-i', 'sine=d=0.2', som])
  await writeFile(em('quebrado.mp4'), 'half a film')

  const log: string[] = []
  const recebidos: Filme[] = []
  const inicial: Filme = { video, som, inicioMs: 0, mixagens: {} }
  const etapa = (campoDoAviso: Etapa['campoDoAviso'], mudar: (filme: Filme) => Filme): Etapa => ({
    campoDoAviso,
    avisar: (motivo) => `falha: ${motivo}`,
    aplicar: async (filme) => {
      recebidos.push(filme)
      return { filme: mudar(filme), relato: { musicaAproximada: true } }
    },
  })
  const etapas = [
    etapa('aberturaAviso', (filme) => ({ ...filme, inicioMs: 4200 })),
    etapa('sfxAviso', () => {
      throw new Error('sem efeitos')
    }),
    etapa('legendaErro', (filme) => ({ ...filme, video: em('quebrado.mp4') })),
    etapa('musicaAviso', (filme) => ({ ...filme, som: em('nenhum.wav') })),
  ]
  const obra = { registrar: (linha) => log.push(linha) } as Partial<Obra> as Obra
  const { filme, relato } = await percorrer(etapas, inicial, obra)

  expect(recebidos.map(({ inicioMs }) => inicioMs)).toEqual([0, 4200, 4200, 4200])
  expect(filme).toEqual({ ...inicial, inicioMs: 4200 })
  expect(relato).toEqual({
    musicaAproximada: true,
    sfxAviso: 'sem efeitos',
    legendaErro: expect.stringContaining('não é um vídeo'),
    musicaAviso: expect.any(String),
  })
  expect(log).toHaveLength(3)
})
