import { cp, mkdir, readdir, rm, utimes, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import { hashRoteiro } from '@/comum/hash'
import type { MetadadosNarracao } from '@/comum/narracao'
import { escreverJsonAtomico } from '@/lib/base/json'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { dirQV } from '@/lib/storage/arquivos-do-projeto'
import { raizDosProjetos } from '@/lib/storage/pasta-projeto'
import { arquivoDoSucessor, marcaDoSom } from '@/lib/storage/registro-da-narracao'
import { guardarNarracao } from './guardar-narracao'
import { audioAtualizado, lerMetadataExistente, resolverAudioPath } from './qv-audio-pipeline'

const projetos = raizDosProjetos()

async function narrado(slug: string, registro = {}) {
  const wav = path.join(projetos, slug, 'narracao.wav')
  await mkdir(path.dirname(wav), { recursive: true })
  await writeFile(wav, 'som')
  await escreverJsonAtomico(path.join(dirQV(slug), 'metadata/narration_metadata.json'), {
    audioPath: 'narracao.wav',
    audioAbsPath: wav,
    voiceId: 'ravel',
    scriptHash: hashRoteiro('Era uma vez.'),
    ...registro,
  })
  return wav
}

test('a narration is reused for its own script, service and voice', async () => {
  await narrado('reuso')
  const ravel = { provedor: 'doreravizov', vozId: 'ravel' } as const
  expect(await audioAtualizado('reuso', 'Era uma vez.', ravel)).toMatchObject({ voiceId: 'ravel' })
  expect(await audioAtualizado('reuso', 'Era uma vez.', { ...ravel, vozId: 'outra' })).toBeNull()
  expect(await audioAtualizado('reuso', 'Era uma vez.', { ...ravel, provedor: 'azureSpeech' })).toBeNull()
  expect(await audioAtualizado('reuso', 'Era outra vez.')).toBeNull()
  expect(await audioAtualizado('..', 'Era uma vez.')).toBeNull()
})

test('a copied project has its own sound, whatever happens to the first one', async () => {
  await narrado('original')
  await cp(path.join(projetos, 'original'), path.join(projetos, 'copia'), { recursive: true })
  await rm(path.join(projetos, 'original'), { recursive: true })
  const som = path.join(projetos, 'copia/narracao.wav')
  expect(await audioAtualizado('copia', 'Era uma vez.')).toMatchObject({ audioAbsPath: som })
  expect(await resolverAudioPath('copia')).toBe(som)
})

test('a deleted sound is looked for under its other names, and a failure tells them', async () => {
  const wav = await narrado('apagado')
  await rm(wav)
  expect(await audioAtualizado('apagado', 'Era uma vez.')).toBeNull()
  await expect(resolverAudioPath('apagado')).rejects.toThrow(
    'Áudio não encontrado para o projeto "apagado". Procurado em: /apagado/narracao.mp3, /apagado/narracao.wav, ' +
      '/apagado/narracao-arno-belkis.mp3, /apagado/narracao_completa.mp3, /apagado/qv/audio/narracao_completa.mp3',
  )
  const antigo = path.join(projetos, 'apagado/narracao_completa.mp3')
  await writeFile(antigo, 'som')
  expect(await resolverAudioPath('apagado')).toBe(antigo)
})

test('a narration whose record was still on its way is found in a copy of its project too', async () => {
  const slug = 'cortado'
  const som = path.join(projetos, slug, 'narracao.wav')
  await mkdir(path.dirname(som), { recursive: true })
  await writeFile(som, 'som')
  await utimes(som, 1_700_000_000.1234567, 1_700_000_000.1234567)
  const metadados = { audioPath: 'narracao.wav', voiceId: 'ravel' } as MetadadosNarracao
  await escreverJsonAtomico(arquivoDoSucessor(slug), { som: await marcaDoSom(som), metadados })
  await cp(path.join(projetos, slug), path.join(projetos, 'da-copia'), { recursive: true, preserveTimestamps: true })
  expect(await lerMetadataExistente(slug)).toMatchObject(metadados)
  expect(await lerMetadataExistente('da-copia')).toMatchObject(metadados)
})

const silencio = (arquivo: string, segundos: number) =>
  executarFfmpeg(['-y', '-f', 'lavfi', '-i', 'anullsrc=r=8000:cl=mono', '-t', String(segundos), arquivo])

test("a sound that the user has put in the narration's place counts as made anew, and is kept by the next one", async () => {
  const generatedAt = '2026-01-01T00:00:00.000Z'
  const wav = await narrado('trocado', { totalDurationSec: 2, generatedAt })
  await silencio(wav, 2)
  expect(await lerMetadataExistente('trocado')).toMatchObject({ totalDurationSec: 2, generatedAt })
  await silencio(wav, 3)
  const trocada = await lerMetadataExistente('trocado')
  expect(trocada).toMatchObject({ totalDurationSec: 3, generatedAt: expect.not.stringContaining('2026-01-01') })
  await utimes(wav, 1, 1) // as it comes from another computer
  expect(await lerMetadataExistente('trocado')).toEqual(trocada)

  const nova = { roteiro: 'Era uma vez.', audioPath: 'narracao.wav', voiceId: 'ravel' } as const
  for (const segundos of [4, 5]) await guardarNarracao('trocado', nova, (arquivo) => silencio(arquivo, segundos))
  const guardadas = await readdir(path.join(projetos, 'trocado/_versoes_anteriores'))
  expect(guardadas).toHaveLength(1)
  const guardada = path.join(projetos, 'trocado/_versoes_anteriores', guardadas[0] as string)
  expect(await medirDuracaoAudioMs(guardada)).toBe(3000)
})
