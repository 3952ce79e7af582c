import { mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { afterAll, expect, test, vi } from 'vitest'
import { contarFramesVideo } from '@/lib/ffmpeg/clipe'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { ARGS_PEDACO } from '@/lib/ffmpeg/filtros'
import { lerVolumes, medir } from '@/lib/ffmpeg/medicoes'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { iniciarSimulador } from '@/simulador/iniciar'
import { coldOpenDoProjeto } from './cold-open'

const { env, pedidos, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
afterAll(parar)

const slug = 'mar'
const em = (...nomes: string[]) => path.join(pastaProjeto(slug), ...nomes)

async function picoDe(nome: string): Promise<number> {
  const { log } = await medir(['-i', em('coldopen', nome), '-af', 'volumedetect'], 20_000)
  return lerVolumes(log).picoDb ?? Number.NaN
}

test('hooks are spoken over their clips, paid once, and kept', async () => {
  mkdirSync(em('animacoes'), { recursive: true })
  const conteudo = {
    ...{ ativado: true, vozId: 'pt-BR-AntonioNeural', locale: 'pt-BR', perfil: 'documental-natural' },
    ganchos: [
      { texto: 'O mar sumiu.', clipesVisual: ['a.mp4'] },
      { texto: 'Ninguém viu.', clipesVisual: ['a.mp4', 'b.mp4'] },
    ],
    textosTransicao: ['{Por quê?}', null],
  }
  writeFileSync(em('ganchos-coldopen-conteudo.json'), JSON.stringify(conteudo))
  const criarClipe = (nome: string, fonte: string) =>
    executarFfmpeg([
      ...['-y', '-f', 'lavfi', '-i', `${fonte}:s=1280x720:r=60`, '-frames:v', '12', '-pix_fmt', 'yuv420p'],
      ...[...ARGS_PEDACO, em('animacoes', nome)],
    ])
  await criarClipe('a.mp4', 'color=blue')
  await expect(coldOpenDoProjeto(slug)).rejects.toThrow('A animação "b.mp4" não pode ser lida.')
  await criarClipe('b.mp4', 'color=red')

  const feito = await coldOpenDoProjeto(slug)
  expect(pedidos().filter(({ pago }) => pago)).toHaveLength(2)
  const quadros = await contarFramesVideo(em('coldopen', 'ganchos_coldopen.mp4'))
  expect(quadros / 30).toBeCloseTo(feito?.duracaoSeg ?? 0, 3)
  expect(await medirDuracaoAudioMs(em('coldopen', 'ganchos_coldopen_audio.wav'))).toBe(Math.round((quadros / 3) * 100))
  expect(feito?.transicoes.map(({ duracaoSeg }) => Math.round(duracaoSeg * 30))).toEqual([26, 11])
  // Of the second hook's clips the first lasts 0.2 s.
  const inicioSeg = (feito?.ganchos[0]?.duracaoSeg ?? 0) + (feito?.transicoes[0]?.duracaoSeg ?? 0)
  const ver = ['-ss', `${inicioSeg + 0.3}`, '-i', em('coldopen', 'ganchos_coldopen.mp4'), '-vf', 'crop=2:2:0:0']
  const { stdout } = await executarFfmpeg([...ver, '-frames:v', '1', '-f', 'rawvideo', '-pix_fmt', 'rgb24', '-'])
  expect([(stdout[0] ?? 0) > 200, (stdout[1] ?? 255) < 50]).toEqual([true, true])
  // The speaker is as loud as in the narration.
  const falas = readdirSync(em('coldopen')).filter((nome) => nome.startsWith('fala-'))
  const picos = await Promise.all(falas.map(picoDe))
  expect(await picoDe('ganchos_coldopen_audio.wav')).toBeCloseTo(Math.max(...picos), 0)

  rmSync(em('animacoes'), { recursive: true })
  expect(await coldOpenDoProjeto(slug)).toEqual(feito)
})
