import { readdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import { criarProjetoNarrado } from '@/scripts/bench/projeto'
import { pedir, test } from './estrada'
import { animarFora, imagem, lerImagens, lerTons } from './ver-filme'

test.override('ambiente', {})

test('clips from elsewhere become the film, and none that they replace is lost', async ({ servidor, pasta }) => {
  const projeto = await criarProjetoNarrado(path.join(pasta, 'projetos'), {
    ...{ slug: 'fora', blocos: [2, 1], segundosPorShot: 1.2, imagem },
    ajustes: {
      ...{ abertura: { ativada: false }, legenda: { ativado: false }, marcaDagua: { ativado: false } },
      ...{ musica: { modo: 'desligada' }, sfx: { ativado: false }, transicoes: { modo: 'desligadas' } },
    },
  })
  const rota = `${servidor}/api/finalizar-video/compilar-animacoes`
  const chamar = (acao: string, pastaAnimacoes: string, opcoes = {}) =>
    pedir(`${rota}/${acao}`, { slug: 'fora', pastaAnimacoes, ...opcoes })
  const animacoes = path.join(projeto.pasta, 'animacoes')
  const fins = projeto.shots.map(({ endMs }) => Math.round(endMs * 0.03))
  const quadros = fins.map((fim, i) => fim - (fins[i - 1] ?? 0))
  const repetir = (cores: number[]) => cores.flatMap((cor, i) => Array(quadros[i]).fill(cor))

  const numerada = path.join(pasta, "clipes d'água")
  await animarFora(numerada, 'take_1.mp4', 3, 0.4)
  await animarFora(numerada, 'take_2.mov', 4, 2)
  await animarFora(numerada, 'take_9.mp4', 5, 0.2)
  await writeFile(path.join(numerada, 'take_3.mp4'), 'no video')
  const validacao = await chamar('validar', numerada)
  expect(validacao).toMatchObject({
    ...{ status: 200, ok: true, totalCenasEsperadas: 3, totalArquivosEncontrados: 4 },
    ...{ arquivosExtras: ['take_9.mp4'], arquivosCorrompidos: ['take_3.mp4'] },
    cenas: [
      { status: 'duracao-diverge', duracaoRealMs: 400, largura: 640, fps: 25 },
      { status: 'duracao-diverge', arquivoEncontrado: 'take_2.mov' },
      { status: 'invalido', motivo: expect.stringMatching('^Arquivo corrompido ou formato incompatível') },
    ],
  })

  const [primeira, recusada] = await Promise.all([
    chamar('compilar', numerada, { comportamentoCurto: 'imagem-original' }),
    expect
      .poll(() => pedir(`${servidor}/api/projetos/fora/video-final`))
      .toMatchObject({ emAndamento: true })
      .then(() => pedir(`${servidor}/api/quorvel/rebuild-timeline`, { slug: 'fora' })),
  ])
  expect(recusada.status).toBe(409)
  expect(primeira).toMatchObject({ status: 200, cenasComClipeExterno: 2, cenasComImagemOriginal: 1 })
  expect(primeira.avisos).toEqual([expect.stringMatching('^Cena 3: sem vídeo externo válido .* com Ken Burns.$')])
  expect(await lerImagens(primeira.videoPath)).toEqual(repetir([0, 4, 2]).fill(3, 0, 12))
  expect(await lerTons(primeira.videoPath)).toHaveLength(projeto.blocks.length)
  const locais = await pedir(`${servidor}/api/projetos/fora/animacoes-locais`)
  expect(locais.resumo).toMatchObject({ concluidas: 3, completo: true })

  const nomes = ['cena01_a.mp4', 'cena02_a.mp4', 'cena03_a.mp4']
  const substituidos = await Promise.all(nomes.map((nome) => readFile(path.join(animacoes, nome))))
  const semNumeros = path.join(pasta, 'outros')
  for (const [i, nome] of ['a.mp4', 'b.mp4'].entries()) await animarFora(semNumeros, nome, 5 - i, 0.4)
  const segunda = await chamar('compilar', semNumeros)
  expect(await lerImagens(segunda.videoPath)).toEqual(repetir([5, 4, 2]))
  const guardados = (await readdir(animacoes)).filter((nome) => nome.includes('.backup-')).sort()
  expect(guardados.map((nome) => nome.replace(/\.backup-\d+\.mp4$/, ''))).toEqual(nomes)
  for (const [i, nome] of guardados.entries()) {
    expect(substituidos[i]?.equals(await readFile(path.join(animacoes, nome)))).toBe(true)
  }
  expect(await pedir(`${servidor}/api/projetos/fora/video-final`)).toMatchObject({ filme: { mudancas: [] } })

  // The project's own clips, beside which the replaced ones lie.
  expect(await chamar('validar', animacoes)).toMatchObject({
    totalArquivosEncontrados: 3,
    cenas: nomes.map((arquivoEncontrado) => ({ arquivoEncontrado, status: 'ok' })),
  })

  await writeFile(path.join(projeto.pasta, 'narracao.wav'), 'no sound')
  const semSom = await chamar('compilar', semNumeros)
  expect([semSom.status, semSom.erro]).toEqual([500, expect.stringMatching('^A narração está danificada')])
  expect((await readdir(animacoes)).filter((nome) => nome.includes('.backup-'))).toEqual(guardados)
  expect(await chamar('validar', ' ')).toMatchObject({ status: 400, ok: false })
  const semCenas = await chamar('compilar', semNumeros, { slug: 'sem-cenas' })
  expect([semCenas.status, semCenas.erro]).toEqual([500, expect.stringMatching('^Este projeto não tem os dados')])
})
