import { chmod, mkdir, readdir, readFile, rm, stat, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { expect } from 'vitest'
import type { ResumoAnimacoesLocais } from '@/comum/animacao'
import type { PatchEdicao } from '@/comum/edicao'
import { gerarSRTGenerico } from '@/comum/srt'
import type { RelatorioVideoFinal } from '@/comum/video-final'
import { executar } from '@/lib/base/executar'
import { timedSpan } from '@/lib/storyboard/clock/timed-span'
import { ajustarProjeto, criarProjetoNarrado } from '@/scripts/bench/projeto'
import { iniciarServidor, pedir, test } from './estrada'
import { CORES, decodificar, imagem, lerImagens, lerTons } from './ver-filme'

test.override('ambiente', {})

const criar = (pasta: string, slug: string, blocos: number[], ajustes?: PatchEdicao) =>
  criarProjetoNarrado(path.join(pasta, 'projetos'), { slug, blocos, segundosPorShot: 1.2, imagem, ajustes })

const montarFilme = (
  servidor: string,
  slug: string,
): Promise<RelatorioVideoFinal & { status: number; erro?: string }> =>
  pedir(`${servidor}/api/quorvel/rebuild-timeline`, { slug })

async function animar(servidor: string, slug: string, cenas: number[]) {
  const url = `${servidor}/api/projetos/${slug}/animacoes-locais`
  let resumo: ResumoAnimacoesLocais | undefined
  for (const numeroCena of cenas) {
    const resposta = await pedir(url, { numeroCena })
    resumo = resposta.resumo
  }
  return resumo
}

test('images become the final video: every shot in its order and colour, each block with its words', async ({
  servidor,
  pasta,
}) => {
  const { blocks, shots, totalMs } = await criar(pasta, 'filme', [3, 1, 2])
  const resumo = await animar(servidor, 'filme', [1, 2, 3, 4, 5, 6])
  expect(resumo).toMatchObject({ total: 6, concluidas: 6, completo: true })

  const montar = () => montarFilme(servidor, 'filme')
  const [primeira, segunda] = await Promise.all([montar(), montar()])
  const [relatorio, recusada] = primeira.status === 200 ? [primeira, segunda] : [segunda, primeira]
  expect([recusada.status, recusada.erro]).toEqual([409, 'Já existe uma montagem deste projeto em andamento.'])
  expect(relatorio).toMatchObject({
    status: 200,
    isValid: true,
    clipsNormalized: 6,
    transicoesUsadas: 'cinematograficas',
  })

  const filme = relatorio.visualMasterFinal ?? ''
  const imagens = await lerImagens(filme)
  expect(imagens).toHaveLength(Math.round((totalMs * 30) / 1000))
  expect(imagens.filter((n, i) => n >= 0 && n !== imagens[i - 1] && !imagens.slice(0, i).includes(n))).toEqual([
    0, 1, 2, 3, 4, 5,
  ])
  // The last frame of a block is the last that shows it alone; from the next on its successor fades in, with its words.
  const tons = await lerTons(filme)
  expect(tons).toHaveLength(blocks.length)
  const ultimas = [2, 3].map((n) => (imagens.lastIndexOf(n) + 1) / 30)
  for (const [i, fim] of ultimas.entries()) expect(Math.abs(fim - (tons[i + 1] ?? 0))).toBeLessThan(2 / 30)
  const segundosDeSom = (await decodificar(filme, '-ac 1 -ar 48000 -f s16le')).length / 96_000
  expect(Math.abs(segundosDeSom - imagens.length / 30)).toBeLessThan(0.034)

  // With clean cuts every frame is certain, also where a clip is missing or comes from elsewhere.
  const clipe = (n: number) => path.join(pasta, `projetos/filme/animacoes/cena0${n}_a.mp4`)
  await rm(clipe(3))
  const estranho = ['-f', 'lavfi', '-i', `color=${CORES[4]}:s=640x480:r=25:d=0.7`, '-c:v', 'mpeg4', '-q:v', '2']
  await executar('ffmpeg', ['-y', ...estranho, clipe(5)])
  await pedir(`${servidor}/api/transicoes/config`, { slug: 'filme', config: { modo: 'desligadas' } })
  // Earlier versions stored their shots evened out; each picture still comes with the words that it was timed by.
  const registro = path.join(pasta, 'projetos/filme/qv/metadata/professional-storyboard.json')
  const storyboard = JSON.parse(await readFile(registro, 'utf8'))
  for (const { startMs, durationMs, shots } of storyboard.blocks) {
    for (const [i, shot] of shots.entries())
      Object.assign(
        shot,
        timedSpan(...([i, i + 1].map((n) => startMs + (n * durationMs) / shots.length) as [number, number])),
      )
  }
  await writeFile(registro, JSON.stringify(storyboard))
  const cortes = await montar()
  expect(cortes).toMatchObject({ isValid: true, clipsSkipped: 1, transicoesUsadas: 'desligadas' })
  const fins = shots.map(({ endMs }) => Math.round(endMs * 0.03))
  const esperadas = fins.flatMap((fim, i) => Array(fim - (fins[i - 1] ?? 0)).fill(i === 2 ? -1 : i))
  expect(await lerImagens(cortes.visualMasterFinal ?? '')).toEqual(esperadas)
  const cenas = await readdir(cortes.cenasCortadasDir ?? '')
  expect(cenas).toEqual([1, 2, 4, 5, 6].map((n) => `cena_00${n}.mp4`))
})

test('with everything on, the film is whole at every stage, and one that fails tells its own reason', async ({
  servidor,
  pasta,
}) => {
  const logo = path.join(pasta, 'logo.png')
  await sharp({ create: { width: 64, height: 64, channels: 4, background: 'red' } }).toFile(logo)
  const { blocks, totalMs, ...projeto } = await criar(pasta, 'completo', [2, 2], {
    abertura: { duracaoSeg: 3 },
    assinatura: { arquivo: logo },
    legenda: { modo: 'normal', exportarSrtSeparado: true },
    marcaDagua: { arquivo: logo },
    preMix: { exportarStems: true },
  })
  await animar(servidor, 'completo', [1, 2, 3, 4])
  const falas = blocks.map(({ startTime }) => ({ startSec: startTime, endSec: startTime + 0.5, text: 'Água' }))
  await writeFile(
    path.join(projeto.pasta, 'qv/metadata/narration_alignment.json'),
    JSON.stringify({ words: falas, sentences: falas, method: 'whisper' }),
  )
  const srt = path.join(projeto.pasta, 'legenda.srt')
  await writeFile(
    srt,
    gerarSRTGenerico(falas.map(({ startSec, endSec, text }) => ({ inicioSeg: startSec, fimSeg: endSec, texto: text }))),
  )
  const sons: [nome: string, fonte: string][] = [
    ['Músicas/tema.wav', 'sine=f=200:d=1.5'],
    ...['whoosh', 'impacto', 'teclado'].map((tipo): [string, string] => [`SFX/${tipo}/a.wav`, 'sine=f=6000:d=0.3']),
  ]
  for (const [nome, fonte] of sons) {
    const arquivo = path.join(pasta, 'documentos/Lumora', nome)
    await mkdir(path.dirname(arquivo), { recursive: true })
    await executar('ffmpeg', ['-y', '-f', 'lavfi', '-i', fonte, arquivo])
  }

  const relatorio = await montarFilme(servidor, 'completo')
  expect(relatorio).toMatchObject({
    ...{ isValid: true, aberturaAplicada: true, assinaturaAplicada: true, musicaFaixaUsada: 'tema.wav' },
    ...{ sfxAplicado: true, marcaDaguaAplicada: true, visualMasterFinal: expect.stringMatching('watermark') },
    ...{ aberturaAviso: null, assinaturaAviso: null, musicaAviso: null, sfxAviso: null, legendaErro: null },
  })
  const filme = relatorio.visualMasterFinal ?? ''
  const introSeg = relatorio.offsetMsIntro / 1000
  const tons = await lerTons(filme)
  expect(tons).toHaveLength(blocks.length)
  for (const [i, { startTime }] of blocks.entries()) {
    expect(Math.abs((tons[i] ?? 0) - startTime - introSeg)).toBeLessThan(0.005)
  }
  const quadros = (await lerImagens(filme)).length
  expect(quadros).toBe(Math.round((totalMs + relatorio.offsetMsIntro) * 0.03))
  for (const som of [filme, relatorio.stemsExportados?.masterFinal ?? '']) {
    const segundos = (await decodificar(som, '-ac 1 -ar 48000 -f s16le')).length / 96_000
    expect(Math.abs(segundos - quadros / 30)).toBeLessThan(0.034)
  }

  await rm(srt)
  await writeFile(logo, 'no picture')
  const semClipes = { ativado: true, ganchos: [{ texto: 'O mar sumiu.', clipesVisual: [] }], textosTransicao: [null] }
  await writeFile(path.join(projeto.pasta, 'ganchos-coldopen-conteudo.json'), JSON.stringify(semClipes))
  await ajustarProjeto(projeto.pasta, { musica: { modo: 'manual' }, sfx: { escolhaManual: { whoosh: logo } } })
  const falhas = await montarFilme(servidor, 'completo')
  expect(falhas).toMatchObject({
    ...{ isValid: true, aberturaAplicada: true, assinaturaAplicada: false },
    aberturaAviso: expect.stringMatching('O Gancho 1 não tem animações'),
    assinaturaAviso: expect.stringMatching('A imagem "logo.png" está danificada'),
    ...{ visualMasterFinal: expect.stringMatching('with_audio') },
    musicaAviso: 'Nenhum arquivo de música selecionado no modo Manual.',
    sfxAviso: expect.stringMatching(/^Falha ao mixar SFX/),
    legendaErro: 'Este projeto ainda não possui legenda sincronizada.',
    log: expect.arrayContaining([
      'Aviso: falha ao exportar SRT separado: Este projeto ainda não possui legenda sincronizada.',
    ]),
    marcaDaguaAviso: expect.stringMatching('Não foi possível ler o arquivo de imagem'),
  })
})

test('a full disk, a dying FFmpeg or a killed server leave the last video, and the next run makes the new one', async ({
  pasta,
}) => {
  // Stands before the real FFmpeg and ends, while told to, in another way.
  const falha = path.join(pasta, 'falha')
  const ffmpeg = path.join(pasta, 'ffmpeg')
  await writeFile(ffmpeg, `#!/bin/bash\n[ -f ${falha} ] && . ${falha}\nexec ffmpeg "$@"\n`)
  await chmod(ffmpeg, 0o755)
  const { stdout } = await executar('which', ['ffprobe'])
  const ambiente = { FFMPEG_PATH: ffmpeg, FFPROBE_PATH: stdout.toString().trim() }

  await criar(pasta, 'teimoso', [2])
  let { url, processo } = await iniciarServidor(pasta, ambiente)
  await animar(url, 'teimoso', [1, 2])
  const montar = () => montarFilme(url, 'teimoso')
  // The scenes that are written beside a film can't cost it.
  await writeFile(falha, '[[ "$*" == *"-f segment"* ]] && exit 1\n')
  const semCenas = await montar()
  expect(semCenas).toMatchObject({ isValid: true, compilacaoPulada: null, cenasCortadasDir: null })
  const filme = semCenas.visualMasterFinal ?? ''
  const bom = await readFile(filme)

  for (const [quando, fim, motivo] of [
    ['*visual_master*', 'echo "write: No space left on device" >&2; exit 0', 'O disco está cheio.'],
    ['*xfade*', 'kill -9 $$', 'FFmpeg foi encerrado'],
  ]) {
    await writeFile(falha, `[[ "$*" == ${quando} ]] && { ${fim}; }\n`)
    const relatorio = await montar()
    expect(relatorio).toMatchObject({
      visualMasterFinal: null,
      compilacaoPulada: expect.stringContaining(motivo ?? ''),
    })
    expect(bom.equals(await readFile(filme))).toBe(true)
  }

  const parar = `touch ${falha}-chegou "\${@: -1}"; while [ -f ${falha} ]; do sleep 0.1; done; exit 1`
  await writeFile(falha, `[[ "$*" == *visual_master* ]] && { ${parar}; }\n`)
  const cortada = montar().catch(() => 'cortada')
  await expect.poll(() => stat(`${falha}-chegou`).catch(() => null)).not.toBeNull()
  processo.kill('SIGKILL')
  expect(await cortada).toBe('cortada')
  expect(bom.equals(await readFile(filme))).toBe(true)

  await rm(falha)
  ;({ url, processo } = await iniciarServidor(pasta, ambiente))
  const situacao = () => pedir(`${url}/api/projetos/teimoso/video-final`)
  const parou = 'A montagem parou antes do fim. Gere o vídeo final de novo.'
  expect(await situacao()).toMatchObject({ emAndamento: false, falha: parou, filme: { mudancas: [] } })
  expect(await montar()).toMatchObject({ isValid: true, visualMasterFinal: filme })
  expect(await situacao()).toMatchObject({ falha: null, relatorio: { isValid: true }, filme: { mudancas: [] } })
  processo.kill()
  const exportados = await readdir(path.dirname(filme))
  expect(exportados.sort()).toEqual([
    ...['_versoes_anteriores', 'cenas_cortadas', 'visual_master.mp4', 'visual_master_with_audio.mp4'],
  ])
})
