import { mkdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { afterAll, expect, test, vi } from 'vitest'
import * as json from '@/lib/base/json'
import { dirQV } from '@/lib/storage/arquivos-do-projeto'
import { arquivoDosMetadados } from '@/lib/storage/registro-da-narracao'
import { iniciarSimulador } from '@/simulador/iniciar'
import { progressoDaNarracao, sinalizarCancelamento } from './azure-narracao-job'
import { gerarAudioQV } from './gerar-audio-qv'
import { iniciarNarracaoLonga } from './iniciar-narracao-longa'
import { audioAtualizado } from './qv-audio-pipeline'

vi.mock('@/lib/base/json', { spy: true })

const { env, falhar, soltar, pedidos, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
vi.spyOn(console, 'log').mockImplementation(() => {})
afterAll(parar)

test('a narration that is asked for again while its cancel waits for a block goes on', async () => {
  const roteiro = `${'Era uma vez um rio. '.repeat(90)}\n\n${'Era uma vez um mar. '.repeat(90)}`
  const iniciar = async () => {
    const inicio = await iniciarNarracaoLonga({
      slug: 'rio',
      roteiro,
      vozShortName: 'pt-BR-AntonioNeural',
      perfil: 'documental-natural',
    })
    return 'jobId' in inicio ? inicio.jobId : ''
  }
  falhar({ tipo: 'segurar' })
  const id = await iniciar()
  await vi.waitUntil(() => pedidos().length > 0, { timeout: 100_000 })
  sinalizarCancelamento(id)
  expect(progressoDaNarracao(id)?.mensagem).toBe('Cancelando...')
  expect(await iniciar()).toBe(id)
  soltar()
  await vi.waitUntil(() => progressoDaNarracao(id)?.status !== 'processando', { timeout: 100_000 })
  expect(progressoDaNarracao(id)).toMatchObject({ status: 'concluido', blocosConcluidos: 2 })
})

const ROTEIRO = `${'Era uma vez um lago. '.repeat(80)}\n\n${'Era uma vez um monte. '.repeat(80)}`
const VOZ = 'pt-BR-AntonioNeural'

async function narrar(slug: string, roteiro: string) {
  const inicio = await iniciarNarracaoLonga({ slug, roteiro, vozShortName: VOZ, perfil: 'documental-natural' })
  const id = 'jobId' in inicio ? inicio.jobId : ''
  await vi.waitUntil(() => progressoDaNarracao(id)?.status !== 'processando', { timeout: 100_000 })
  return progressoDaNarracao(id)
}
const pagos = () => pedidos().filter(({ pago }) => pago).length

test('a block that nobody can read is spoken again, now or when it lies there from before', async () => {
  const [antes, checkpoint] = [pagos(), path.join(dirQV('lago'), '_azure_checkpoint.json')]
  await mkdir(dirQV('lago'), { recursive: true })
  await writeFile(checkpoint, JSON.stringify({ vozShortName: VOZ, perfil: 'documental-natural' }))
  falhar({ tipo: 'status', status: 400, contendo: 'monte' })
  expect(await narrar('lago', ROTEIRO)).toMatchObject({ status: 'erro', blocosConcluidos: 1 })

  const bloco = path.join(dirQV('lago'), '_azure_blocos', 'bloco_001.wav')
  const som = await readFile(bloco)
  som.fill(0, 12, 40) // still a RIFF file, but none that says what it holds
  await writeFile(bloco, som)
  expect(await narrar('lago', ROTEIRO)).toMatchObject({ status: 'concluido', blocosConcluidos: 2 })
  expect(pagos() - antes).toBe(3)
})

test('what one way of narrating has paid serves the other', async () => {
  const antes = pagos()
  falhar({ tipo: 'status', status: 400, contendo: 'monte' })
  await narrar('monte', ROTEIRO)
  await gerarAudioQV(ROTEIRO, 'monte', undefined, undefined, { vozShortName: VOZ })
  expect(pagos() - antes).toBe(2)
})

test('a server that is killed between a new sound and its record leaves them together', async () => {
  const azure = { vozShortName: VOZ }
  await gerarAudioQV('Era uma vez um vale.', 'vale', undefined, undefined, azure)
  const registro = arquivoDosMetadados('vale')
  const antigo = await readFile(registro)
  // The record's folder can't be written any more once the sound has its place.
  const trocar = vi.spyOn(json, 'atualizarJson').mockRejectedValue(new Error('killed'))
  await expect(gerarAudioQV('Era uma vez uma serra.', 'vale', undefined, undefined, azure)).rejects.toThrow('killed')
  trocar.mockRestore()
  expect(antigo.equals(await readFile(registro))).toBe(true)
  expect(await audioAtualizado('vale', 'Era uma vez um vale.')).toBeNull()
  expect(await audioAtualizado('vale', 'Era uma vez uma serra.')).toMatchObject({ voiceId: VOZ })
})

test('a name that no folder can have is refused before anything is spoken', async () => {
  const antes = pagos()
  await expect(narrar('n'.repeat(300), ROTEIRO)).rejects.toMatchObject({ status: 400 })
  expect(pagos()).toBe(antes)
})
