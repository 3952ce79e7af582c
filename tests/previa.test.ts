import { mkdir, readdir, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { expect } from 'vitest'
import type { JobPrevia60s } from '@/comum/previa'
import { executar } from '@/lib/base/executar'
import { criarProjetoNarrado } from '@/scripts/bench/projeto'
import { irParaAvancado, pedir, test } from './estrada'

test.override('ambiente', {})

const CORES = ['#c01818', '#18a030', '#2038d0', '#d0b020', '#a028b0', '#20b0b0']

const criar = (pasta: string, slug: string) =>
  criarProjetoNarrado(path.join(pasta, 'projetos'), {
    slug,
    blocos: [2, 1, 3],
    segundosPorShot: 1.2,
    imagem: (i) =>
      sharp({ create: { width: 1280, height: 720, channels: 3, background: CORES[i] ?? '' } })
        .jpeg()
        .toBuffer(),
  })

async function esperarPrevia(servidor: string, jobId: string): Promise<JobPrevia60s> {
  for (;;) {
    const job = await pedir(`${servidor}/api/quorvel/preview-60s/progresso/${jobId}`)
    if (job.status !== 'processando') return job
    await new Promise((passar) => setTimeout(passar, 200))
  }
}

const decodificar = async (arquivo: string, args: string) =>
  (await executar('ffmpeg', ['-v', 'error', '-i', arquivo, ...args.split(' '), '-'])).stdout

/** Small pictures of all frames of a film: 3 × 3 points, three bytes each. */
const lerQuadros = (filme: string) => decodificar(filme, '-vf scale=3:3:flags=area,format=rgb24 -f rawvideo')
const BYTES = 27

const lerSom = async (filme: string) => {
  const bytes = await decodificar(filme, '-ac 1 -ar 8000 -f s16le')
  return Array.from({ length: Math.floor(bytes.length / 2) }, (_, i) => bytes.readInt16LE(2 * i))
}

const maiorDiferenca = (a: ArrayLike<number>, b: ArrayLike<number>, ate: number) => {
  let maior = 0
  for (let i = 0; i < ate; i++) maior = Math.max(maior, Math.abs((a[i] ?? 0) - (b[i] ?? 0)))
  return maior
}

test('a preview begins as the film does: introduction, cuts, subtitles and sound, frame by frame', async ({
  servidor,
  pasta,
}) => {
  const { shots, pasta: projeto } = await criar(pasta, 'previa')
  await writeFile(path.join(projeto, 'legenda.srt'), '1\n00:00:00,500 --> 00:00:02,000\nUma legenda\n')
  for (const [rota, config] of [
    ['abertura', { ativada: true, titulo: 'Um título', duracaoSeg: 3 }],
    ['assinatura', { ativada: false }],
    ['legendas', { ativado: true, modo: 'normal' }],
    ['transicoes', { modo: 'cinematograficas' }],
  ] as const) {
    await pedir(`${servidor}/api/${rota}/config`, { slug: 'previa', config })
  }
  const pedido = { slug: 'previa', janelaSeg: 3 }
  const [um, outro] = await Promise.all([1, 2].map(() => pedir(`${servidor}/api/quorvel/preview-60s`, pedido)))
  expect(um.jobId).toBe(outro.jobId)
  const outra = await pedir(`${servidor}/api/quorvel/preview-60s`, { ...pedido, janelaSeg: 9 })
  expect([outra.status, outra.erro]).toEqual([409, 'Já existe uma prévia em andamento para este projeto.'])
  const { resultado, erro } = await esperarPrevia(servidor, um.jobId)
  expect(erro).toBeUndefined()
  expect(resultado).toMatchObject({ legendaAplicada: true, avisos: [] })
  const previa = resultado?.previewPath ?? ''

  for (let cena = 1; cena <= shots.length; cena++) {
    await pedir(`${servidor}/api/projetos/previa/animacoes-locais`, { numeroCena: cena })
  }
  const filme = await pedir(`${servidor}/api/quorvel/rebuild-timeline`, { slug: 'previa' })
  expect(filme.offsetMsIntro).toBe(resultado?.offsetMs)
  const [quadros, doFilme] = [await lerQuadros(previa), await lerQuadros(filme.visualMasterFinal)]
  const fimMs = shots.find(({ endMs }) => endMs >= 3000)?.endMs ?? 0
  expect(quadros.length / BYTES).toBe(Math.round(((resultado?.offsetMs ?? 0) + fimMs) * 0.03))
  expect(maiorDiferenca(quadros, doFilme, quadros.length)).toBeLessThan(12)
  const [som, somDoFilme] = [await lerSom(previa), await lerSom(filme.visualMasterFinal)]
  expect(Math.max(...som)).toBeGreaterThan(3000)
  expect(maiorDiferenca(som, somDoFilme, som.length - 800)).toBeLessThan(1500)

  const situacao = () => pedir(`${servidor}/api/projetos/previa/video-final`)
  expect((await situacao()).previa).toMatchObject({ resultado: { previewPath: previa }, mudancas: [] })
  await pedir(`${servidor}/api/transicoes/config`, { slug: 'previa', config: { modo: 'desligadas' } })
  expect((await situacao()).previa.mudancas).toEqual(['Os ajustes de edição mudaram.'])

  const arquivo = `${servidor}/api/projetos/previa/preview-60s?arquivo=${path.basename(previa)}`
  const trecho = await fetch(arquivo, { headers: { range: 'bytes=100-199' } })
  expect([trecho.status, (await trecho.arrayBuffer()).byteLength]).toEqual([206, 100])
  for (const [nome, status] of [
    ['previa_60s_.mp4', 400],
    ['../previa_60s_1.mp4', 400],
    ['previa_60s_1.mp4', 404],
  ]) {
    const resposta = await fetch(`${servidor}/api/projetos/previa/preview-60s?arquivo=${nome}`)
    expect([nome, resposta.status]).toEqual([nome, status])
  }
})

test('a preview that fails says why and leaves nothing behind', async ({ servidor, pasta }) => {
  const { pasta: projeto } = await criar(pasta, 'falha')
  await rm(path.join(projeto, 'imagens/img-2-0.jpg'))
  const fazer = async () => {
    const { jobId } = await pedir(`${servidor}/api/quorvel/preview-60s`, { slug: 'falha', janelaSeg: 3 })
    return esperarPrevia(servidor, jobId)
  }
  expect(await fazer()).toMatchObject({
    status: 'erro',
    etapa: 'preparando-cenas',
    erro: 'Não é possível montar a prévia — imagem ausente em: cena 2 (arquivo esperado: imagens/img-2-0.jpg). Gere essas imagens antes (nenhuma foi gerada automaticamente).',
  })
  expect(await readdir(projeto)).not.toContain('export')
  expect(await readdir(projeto)).not.toContain('animacoes')

  // The place of the finished preview is taken: everything is made, and then can't be kept.
  await writeFile(
    path.join(projeto, 'imagens/img-2-0.jpg'),
    await sharp({ create: { width: 1280, height: 720, channels: 3, background: '#fff' } })
      .jpeg()
      .toBuffer(),
  )
  await mkdir(path.join(projeto, 'export'))
  await writeFile(path.join(projeto, 'export/preview-60s'), '')
  expect(await fazer()).toMatchObject({ status: 'erro', etapa: 'renderizando' })
  expect(await readdir(path.join(projeto, 'export'))).toEqual(['preview-60s'])
})

test('the editing room asks for a preview, plays it, and finds it again after a reload', async ({
  pagina,
  servidor,
  pasta,
}) => {
  const { shots } = await criar(pasta, 'sala')
  for (let cena = 1; cena <= shots.length; cena++) {
    await pedir(`${servidor}/api/projetos/sala/animacoes-locais`, { numeroCena: cena })
  }
  const { jobId } = await pedir(`${servidor}/api/quorvel/preview-60s`, { slug: 'sala', janelaSeg: 1 })
  await esperarPrevia(servidor, jobId)
  const abrir = async () => {
    await pagina.goto('/')
    await pagina.getByRole('button', { name: /^sala/ }).click()
  }
  await irParaAvancado(pagina)
  await abrir()

  const sala = pagina.getByRole('region', { name: 'Edição' })
  const antes = await sala.locator('video').getAttribute('src')
  await pedir(`${servidor}/api/transicoes/config`, { slug: 'sala', config: { modo: 'desligadas' } })
  await pedir(`${servidor}/api/musica/config`, { slug: 'sala', config: { modo: 'automatica' } })
  const pedida = pagina.waitForResponse('**/api/quorvel/preview-60s')
  await sala.getByRole('button', { name: 'Gerar prévia de 60s' }).click()
  await pagina.getByRole('dialog').getByRole('button', { name: 'Gerar prévia' }).click()
  await pedida
  await abrir() // it is made all the same, and found again
  await expect.poll(() => sala.locator('video').getAttribute('src')).not.toBe(antes)
  await sala.getByRole('button', { name: 'Reproduzir Prévia' }).click()
  await expect
    .poll(() => sala.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime))
    .toBeGreaterThan(0.3)
  await sala.getByText('Música não aplicada: A biblioteca de músicas está vazia').waitFor()
})
