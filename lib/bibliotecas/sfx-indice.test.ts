import { copyFile, mkdir } from 'node:fs/promises'
import path from 'node:path'
import { afterEach, expect, test, vi } from 'vitest'
import { carregarBibliotecaConfig, listarTodosOsArquivos } from './sfx'
import { classificarBiblioteca, escolherFaixaClassificadaSemPasta } from './sfx-indice'

afterEach(() => vi.unstubAllEnvs())

const semProgramas = () => {
  for (const nome of ['FFMPEG_PATH', 'FFPROBE_PATH']) vi.stubEnv(nome, '/nenhum/programa')
}

test('a known library needs no program; without one, nothing is said of a new effect', async () => {
  const { pasta } = await carregarBibliotecaConfig()
  const por = (efeito: string, lugar: string) => copyFile(`assets/sfx/${efeito}.ogg`, path.join(pasta, lugar))
  await por('riser', 'solto.ogg')
  await por('impact', 'whoosh/outro.ogg')
  const primeira = await classificarBiblioteca()
  expect(primeira.map(({ categoriaEfetiva }) => categoriaEfetiva)).toEqual(['impacto', 'riser'])

  semProgramas()
  expect(await classificarBiblioteca()).toEqual(primeira)
  expect(await escolherFaixaClassificadaSemPasta('riser')).toMatchObject({ nome: 'solto.ogg', duracaoSeg: 3 })

  await mkdir(path.join(pasta, 'novos'))
  await por('whoosh', 'novos/zunido.ogg')
  expect((await listarTodosOsArquivos())[2]).toMatchObject({ duracaoSeg: null, erro: /ffprobe não pôde ser iniciado/ })
  await expect(classificarBiblioteca()).rejects.toThrow('não pôde ser iniciado')
  vi.unstubAllEnvs()
  expect((await classificarBiblioteca())[2]).toMatchObject({ duracaoSeg: 0.9, categoriaEfetiva: 'whoosh' })
})
