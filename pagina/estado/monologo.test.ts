import { expect, test } from 'vitest'
import type { EstadoRetomadaBRV } from '@/comum/contratos/bravelo'
import { comoGuardado } from './monologo'

const GUARDADO: EstadoRetomadaBRV = {
  ok: true,
  slug: 'brv-video-padeiro',
  fase: 'imagens',
  pedido: { titulo: 'Sua vida como padeiro', minutos: 3, genero: 'female', tom: 'neutro' },
  episodio: { papel_identificado: 'Padeiro', estagios: [] },
  roteiroCompleto: '',
  audioDurationMs: 61_000,
  totalCenas: 12,
  totalImagens: 12,
  cenas: null,
  resultado: null,
  tarefas: [],
}

test.each([
  ['imagens', 12, 'imagens'],
  ['imagens', 3, 'cenas'], // the step that makes the missing ones
  ['animado', 3, 'animado'],
] as const)('an episode in "%s" with %d of 12 pictures goes on in "%s"', (fase, totalImagens, esperada) => {
  expect(comoGuardado({ ...GUARDADO, fase, totalImagens }).fase).toBe(esperada)
})

test.each([
  [false, 12, 'animado'],
  [true, 12, 'imagens'], // the step that makes the film anew
  [true, 3, 'cenas'],
] as const)('a film that is older than its pictures (%s), of which there are %d, leads to "%s"', (...caso) => {
  const [desatualizado, totalImagens, esperada] = caso
  const filme = { slug: 'a', papel_identificado: 'Padeiro', totalCenas: 12, audioDurationMs: 61_000, pastaClipes: '/a' }
  const resultado = { ...filme, totalClipesExportados: 0, previewComTransicoesPath: null, desatualizado }
  expect(comoGuardado({ ...GUARDADO, fase: 'animado', totalImagens, resultado }).fase).toBe(esperada)
})
