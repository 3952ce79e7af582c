import { readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { setTimeout as esperar } from 'node:timers/promises'
import { expect, onTestFinished } from 'vitest'
import type { ProgressoNarracaoLonga } from '@/comum/contratos/narracao'
import type { AlinhamentoNarracao } from '@/comum/narracao'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { iniciarServidor, pedir, test } from './estrada'

const TRECHO =
  'No fundo do oceano, a luz desaparece por completo. Ali vivem criaturas que poucos já viram, e que brilham na escuridão como pequenas estrelas. Um grupo de cientistas desceu a dois mil metros e encontrou chaminés de água fervente cercadas de vida. Ninguém esperava por isso!'

/** Paragraphs of which no two are alike. */
const roteiroDe = (paragrafos: number) =>
  Array.from({ length: paragrafos }, (_, n) => `Trecho ${String.fromCharCode(97 + n)}: ${TRECHO}`).join('\n\n')

const acabou = ({ status }: ProgressoNarracaoLonga) => status !== 'processando'

/** Starts the long narration and follows it until `basta`. */
async function narrarAte(servidor: string, corpo: object, basta: (job: ProgressoNarracaoLonga) => boolean) {
  const { jobId } = await pedir(`${servidor}/api/azure-speech/narracao-longa/iniciar`, corpo)
  const endereco = `${servidor}/api/azure-speech/narracao-longa/progresso/${jobId}`
  for (;;) {
    const job: ProgressoNarracaoLonga = await (await fetch(endereco)).json()
    if (basta(job)) return { job, endereco }
    if (acabou(job)) throw new Error(`The narration has ended: ${job.mensagem}`)
    await esperar(20)
  }
}

test('a long narration goes on after a failure, a cancel and a killed server, and no block is paid twice', async ({
  pasta,
  simulador,
}) => {
  const corpo = {
    slug: 'oceano',
    roteiro: roteiroDe(18),
    vozShortName: 'pt-BR-FranciscaNeural',
    perfil: 'documental-natural',
  }
  const indisponivel = (trecho: string, esperarSeg: number, vezes = 1) =>
    simulador.falhar({ tipo: 'status', servico: 'AZURE_SPEECH', contendo: `Trecho ${trecho}:`, esperarSeg, vezes })
  const recusado = () => simulador.pedidos().at(-1)?.status === 503
  const primeiro = await iniciarServidor(pasta, simulador.env)

  indisponivel('j', 0, 3)
  const falho = await narrarAte(primeiro.url, corpo, acabou)
  expect(falho.job).toMatchObject({ status: 'erro', blocosConcluidos: 1, mensagem: 'Erro no bloco 2 de 3' })
  expect(falho.job.erro).toContain('temporariamente indisponível (HTTP 503)')

  indisponivel('j', 60)
  const cancelado = await narrarAte(primeiro.url, corpo, ({ blocoAtual }) => blocoAtual === 2 && recusado())
  await fetch(cancelado.endereco, { method: 'DELETE' })
  await expect
    .poll(async () => (await fetch(cancelado.endereco)).json())
    .toMatchObject({ status: 'cancelado', mensagem: 'Geração cancelada pelo usuário.' })

  indisponivel('p', 60)
  await narrarAte(primeiro.url, corpo, ({ blocoAtual }) => blocoAtual === 3 && recusado())
  primeiro.processo.kill('SIGKILL')

  const segundo = await iniciarServidor(pasta, simulador.env)
  onTestFinished(() => void segundo.processo.kill())
  const { job } = await narrarAte(segundo.url, corpo, acabou)
  expect(job).toMatchObject({ status: 'concluido', blocosConcluidos: 3, percentual: 100 })
  const pagos = simulador.pedidos().filter(({ pago }) => pago)
  expect(pagos).toHaveLength(3)
  expect(new Set(pagos.map(({ conteudo }) => conteudo)).size).toBe(3)

  const outraVez = await pedir(`${segundo.url}/api/azure-speech/narracao-longa/iniciar`, corpo)
  expect(outraVez).toMatchObject({ reaproveitado: true, totalDurationSec: job.totalDurationSec })
  const uso = await (await fetch(`${segundo.url}/api/azure-speech/uso`)).json()
  expect(uso.estimativa.caracteresNoMes).toBeGreaterThan(corpo.roteiro.length * 0.95)
})

test('a paid narration of which nobody heard the end is told with its project, as long as that is about its script', async ({
  servidor,
  simulador,
}) => {
  const roteiro = 'Era uma vez um recife.'
  const { projeto } = await pedir(`${servidor}/api/projetos`, { nome: 'Recife', roteiro, projetoAberto: null })
  const { slug } = projeto
  const tarefas = async () => (await pedir(`${servidor}/api/projetos/${slug}`)).tarefas
  simulador.falhar({ tipo: 'cortar', contendo: '/generate' })
  expect(await pedir(`${servidor}/api/roteiro-pipeline/dublar`, { slug, roteiro, vozId: 'ravel' })).toMatchObject({
    status: 500,
  })
  const falha = expect.stringContaining('pode ter sido cobrada')
  const quem = { provedor: 'doreravizov', voz: 'ravel', perfil: null }
  expect(await tarefas()).toEqual([{ tipo: 'narracao', quem, falha }])
  await pedir(`${servidor}/api/projetos`, { nome: 'Recife', roteiro: 'Outro texto.', projetoAberto: slug })
  expect(await tarefas()).toEqual([])
})

test('a premium voice is heard before it is chosen', async ({ servidor }) => {
  const previa = await fetch(`${servidor}/api/voz/preview`, {
    method: 'POST',
    body: JSON.stringify({ vozId: 'ravel' }),
  })
  const { byteLength } = await previa.arrayBuffer()
  expect(byteLength).toBeGreaterThan(1000)
  expect(previa.headers.get('content-length')).toBe(String(byteLength))
})

test.for([
  ['exportar/audio', { slug: 'recife', srt: '1\n00:00:00,000 --> 00:00:03,000\nEra uma vez um recife.\n' }],
  ['voz/preview', { vozId: 'ilsa-doran' }],
  ['narracao/previa', { voiceId: 'pt-BR-AntonioNeural' }],
  ['azure-speech/amostra', { vozShortName: 'pt-BR-AntonioNeural', perfil: 'documental-natural' }],
  ['roteiro-pipeline/dublar', { roteiro: TRECHO }],
  [
    'azure-speech/narracao-longa/iniciar',
    { roteiro: TRECHO, vozShortName: 'pt-BR-AntonioNeural', perfil: 'documental-grave' },
  ],
] as const)('two equal requests to %s buy one speech', async ([rota, corpo], { servidor, simulador }) => {
  const falar = async () => {
    const resposta = await fetch(`${servidor}/api/${rota}`, { method: 'POST', body: JSON.stringify(corpo) })
    return [resposta.status, Buffer.from(await resposta.arrayBuffer()).toString('latin1')]
  }
  const [primeira, segunda] = await Promise.all([falar(), falar()])
  expect(primeira[0]).toBe(200)
  expect(segunda).toEqual(primeira)
  await expect.poll(() => simulador.pedidos().filter(({ pago }) => pago)).toHaveLength(1)
})

/** How loud a sound is, in each hundredth of a second. */
async function volumes(arquivo: string): Promise<number[]> {
  const { stdout } = await executarFfmpeg(['-i', arquivo, '-ac', '1', '-ar', '16000', '-f', 's16le', '-'])
  return Array.from({ length: Math.floor(stdout.length / 320) }, (_, i) => {
    let soma = 0
    for (let n = 0; n < 160; n++) soma += Math.abs(stdout.readInt16LE(i * 320 + n * 2))
    return soma / 160
  })
}

test.for([
  ['premium', 'DORERAVIZOV', { vozId: 'ilsa-doran' }],
  ['azure', 'AZURE_SPEECH', { provedorNarracao: 'azureSpeech', azureVozShortName: 'pt-BR-AntonioNeural' }],
] as const)(
  'a script spoken by the %s service has the time of every word',
  async ([slug, servico, voz], { servidor, pasta, simulador }) => {
    const corpo = { slug, roteiro: roteiroDe(2), ...voz }
    const dublar = () => pedir(`${servidor}/api/roteiro-pipeline/dublar`, corpo)
    const [narracao, aoMesmoTempo] = await Promise.all([dublar(), dublar()])
    expect(narracao).toMatchObject({ status: 200, reutilizado: false })
    expect(aoMesmoTempo).toEqual(narracao)
    expect(await dublar()).toEqual({ ...narracao, reutilizado: true })
    expect(simulador.pedidos().filter((pedido) => pedido.pago && pedido.servico === servico)).toHaveLength(1)

    const cenas = { slug, roteiro: corpo.roteiro, emergencyMode: true }
    expect(await pedir(`${servidor}/api/roteiro-pipeline/cenas`, cenas)).toMatchObject({ alignmentMethod: 'whisper' })
    const projeto = path.join(pasta, 'projetos', slug)
    const { words, sentences }: AlinhamentoNarracao = JSON.parse(
      await readFile(path.join(projeto, 'qv/metadata/narration_alignment.json'), 'utf8'),
    )
    expect(words.map(({ word }) => word)).toEqual(corpo.roteiro.split(/\s+/))
    expect(words.every(({ startSec }, i) => startSec > (words[i - 1]?.startSec ?? -1))).toBe(true)

    // Heard in the sound: each sentence begins where a silence ends.
    const som = await fetch(servidor + narracao.audioServePath)
    const arquivo = path.join(pasta, slug)
    await writeFile(arquivo, new Uint8Array(await som.arrayBuffer()))
    const volume = await volumes(arquivo)
    const media = (inicio: number, fim: number) =>
      volume.slice(inicio, fim).reduce((soma, valor) => soma + valor, 0) / (fim - inicio)
    for (const { startSec } of sentences.slice(1)) {
      const inicio = Math.round(startSec * 100)
      expect(media(inicio - 15, inicio - 5)).toBeLessThan(media(inicio + 2, inicio + 12) / 5)
    }
  },
)
