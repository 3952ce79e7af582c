import { existsSync } from 'node:fs'
import { mkdtemp, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { trocarSom } from './mixagem'

test('half a mix does not keep the disk full for the stages that follow', async () => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'mixagem-'))
  const em = (nome: string) => path.join(pasta, nome)
  const encher = async (_: string, mixagem: string) => {
    await writeFile(mixagem, 'half')
    throw new Error('cheio')
  }
  const sons = { som: em('voz.wav'), mixagem: em('musica.wav') }
  await expect(trocarSom(em('filme.mp4'), em('novo.mp4'), encher, sons)).rejects.toThrow('cheio')
  expect([sons.mixagem, em('novo.mp4')].filter(existsSync)).toEqual([])
})
