import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { lerQuadrosChave } from './clipe'
import { executarFfmpeg } from './executar'
import { ARGS_PEDACO } from './filtros'
import { retocarFilme } from './retoques'

const em = (nome: string) => path.join(tmpdir(), nome)

/** How much each frame of a film is like that of another. */
async function semelhancas(a: string, b: string): Promise<number[]> {
  const { stdout } = await executarFfmpeg(['-i', a, '-i', b, '-lavfi', 'ssim=stats_file=-', '-f', 'null', '-'])
  return [...stdout.toString().matchAll(/All:([\d.]+)/g)].map(([, valor]) => Number(valor))
}

test('a film is encoded anew only where something is drawn, and a retouch that fails leaves it as it was', async () => {
  const filme = em('filme.mp4')
  const fonte = ['-y', '-f', 'lavfi', '-i', 'testsrc2=s=1280x720:r=30', '-frames:v', '100']
  await executarFfmpeg([...fonte, '-pix_fmt', 'yuv420p', ...ARGS_PEDACO, '-g', '20', filme])
  const cor = ['-f', 'lavfi', '-i', 'color=red:s=640x360:r=30']
  const caixa = '[1:v]scale=out_color_matrix=bt709:out_range=tv,format=yuva420p[c];[filme][c]overlay=enable='
  const falhas = await retocarFilme(
    filme,
    [
      { de: 5, ate: 12, entradas: cor, grafo: `${caixa}'lt(n,7)'[pronto]` },
      { de: 14, ate: 30, entradas: [], grafo: '[filme]naoexiste[pronto]' },
      { de: 33, ate: 41, entradas: cor, grafo: `${caixa}'lt(n,8)'[pronto]` },
    ],
    em('novo.mp4'),
  )
  expect(falhas.map(Boolean)).toEqual([false, true, false])

  const iguais = await semelhancas(filme, em('novo.mp4'))
  expect(iguais).toHaveLength(100)
  const desenhado = (i: number) => (i >= 5 && i < 12) || (i >= 33 && i < 41)
  expect(iguais.flatMap((valor, i) => (valor > 0.97 === desenhado(i) ? [[i, valor]] : []))).toEqual([])
  // Copied again from the next key frame on.
  expect(iguais.slice(60)).toEqual(Array(40).fill(1))
  expect(await lerQuadrosChave(em('novo.mp4'))).toEqual([0, 5, 14, 33, 60, 80])

  const pixel = 'select=eq(n\\,35),crop=2:2:100:100,scale=in_color_matrix=bt709:in_range=tv,format=rgb24'
  const { stdout } = await executarFfmpeg(['-i', em('novo.mp4'), '-vf', pixel, '-frames:v', '1', '-f', 'rawvideo', '-'])
  const [r = 0, g = 255, b = 255] = stdout
  expect(r > 250 && g < 5 && b < 5).toBe(true)
})
