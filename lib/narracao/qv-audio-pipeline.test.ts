import { cp, mkdir, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import { hashRoteiro } from '@/comum/hash'
import { escreverJsonAtomico } from '@/lib/base/json'
import { dirQV } from '@/lib/storage/arquivos-do-projeto'
import { raizDosProjetos } from '@/lib/storage/pasta-projeto'
import { audioAtualizado, resolverAudioPath } from './qv-audio-pipeline'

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
