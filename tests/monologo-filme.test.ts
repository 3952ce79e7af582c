import { readdir, stat } from 'node:fs/promises'
import path from 'node:path'
import { expect, onTestFinished } from 'vitest'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { criarEpisodio } from '@/scripts/bench/episodio'
import { iniciarServidor, pedir, serPedido, test } from './estrada'

const ESTAGIOS = [
  ['Eu tinha dezenove anos quando entrei pela primeira vez numa cozinha.', 'Ninguém me perguntou o nome.'],
  ['Hoje existe uma fila na porta e um jornal com a minha fotografia.', 'Eu ainda lavo a última panela da noite.'],
]
const slug = 'brv-video-cozinheiro'

/** By what a clip is known whatever its name becomes: made anew, it would be another file. */
const identificar = async (pasta: string) => {
  const clipes = (await readdir(pasta)).filter((nome) => /^(_tmp_)?cena_.*mp4$/.test(nome))
  return Promise.all(clipes.map(async (nome) => (await stat(path.join(pasta, nome))).ino))
}

test('a monologue becomes a film by each edit; the server is killed meanwhile, and no clip is paid twice', async ({
  pasta,
  simulador,
}) => {
  let servidor = await iniciarServidor(pasta, simulador.env)
  onTestFinished(() => void servidor.processo.kill())
  const episodio = await criarEpisodio(path.join(pasta, 'projetos'), slug, { estagios: ESTAGIOS })
  const rota = (nome: string) => `${servidor.url}/api/bravelo/${nome}`
  const motor = (campos: object) => pedir(rota('animacao-motor'), { slug, ...campos })
  const animar = (jobId: string) =>
    pedir(rota('animar-cenas-video'), { slug, jobId, gerarPreviewComTransicoes: true, legendas: true })
  const consultar = async () => (await pedir(rota(`animar-cenas-video?slug=${slug}`))).job
  const terminar = async () => {
    await expect.poll(async () => (await consultar()).status, { interval: 500 }).not.toBe('executando')
    return consultar()
  }
  const pagas = () => simulador.pedidos().filter(({ caminho, pago }) => caminho === '/v1/videos' && pago).length

  expect(await consultar()).toBeNull()
  expect(await motor({ action: 'planejar', modo: 'todos' })).toMatchObject({ status: 400 })
  const { plano } = await motor({ action: 'planejar', modo: 'hibrido' })
  const filmadas = plano.economico.agnes
  expect(filmadas).toBeGreaterThan(0)
  expect(await motor({ action: 'confirmar' })).toMatchObject({ status: 200, config: { modo: 'hibrido' } })

  // What is made here is there by the time that Agnes is asked whether her first clip is.
  simulador.falhar({ tipo: 'segurar', contendo: '/agnesapi' })
  expect(await animar('brv-animar-1')).toMatchObject({ status: 'executando', jobId: 'brv-animar-1' })
  expect(await animar('brv-animar-2')).toMatchObject({ jobId: 'brv-animar-1', reaproveitado: true })
  await serPedido(simulador, '/agnesapi')
  expect((await consultar()).mensagemAoVivo).toMatch(/^Animando cena/)
  servidor.processo.kill('SIGKILL')
  simulador.soltar()
  const feitos = await identificar(path.join(episodio, '_clipes_tmp'))
  expect(feitos.length).toBeGreaterThan(1)
  servidor = await iniciarServidor(pasta, simulador.env)
  expect(await consultar()).toMatchObject({ status: 'falhou', erro: expect.stringContaining('foi interrompida') })

  expect(await animar('brv-animar-3')).toMatchObject({ jobId: 'brv-animar-3' })
  const { resultado: simples } = await terminar()
  expect(simples).toMatchObject({
    ...{ motorEdicao: 'legado', motorAnimacao: 'hibrido', totalCenas: 4, totalClipesExportados: 4 },
    mixagemAplicada: { trilha: true, whoosh: true, impact: true },
    previewComTransicoesPath: path.join(episodio, 'export', 'video_final.mp4'),
  })
  expect(await identificar(simples.pastaClipes)).toEqual(expect.arrayContaining(feitos))
  const duracaoSeg = simples.audioDurationMs / 1000
  const conferirFilme = async (filme: string) => {
    const { duracaoSeg: feita = 0, temAudio } = (await probarClipeAnimacao(filme)) ?? {}
    expect([Math.abs(feita - duracaoSeg) < 0.05, temAudio]).toEqual([true, true])
  }
  await conferirFilme(simples.previewComTransicoesPath)
  expect(pagas()).toBe(filmadas)

  await pedir(rota(`edicao-profissional/${slug}`), { professionalEditingEnabled: true })
  await animar('brv-animar-4')
  const { resultado: profissional } = await terminar()
  expect(profissional).toMatchObject({ motorEdicao: 'script-edit-1', totalCenas: 4 })
  expect(profissional.etapasAplicadas[0]).toBe(
    `clipes-mistos:${filmadas}-pre-produzidos+${4 - filmadas}-ken-burns-protegido`,
  )
  await conferirFilme(profissional.videoFinalPath)
  expect(pagas()).toBe(filmadas)
  const { resumo } = await pedir(`${servidor.url}/api/config/agnes-cota`)
  expect(resumo.confirmados).toBeCloseTo(plano.economico.segundosGerados)
  expect(await pedir(rota(`retomar/${slug}`))).toMatchObject({ fase: 'animado', tarefas: [] })
})
