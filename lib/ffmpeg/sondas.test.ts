import { writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { executarFfmpeg } from './executar'
import { validarArquivoAudio } from './sondas'

test('a sound is one, a playlist that leads to it is none', async () => {
  const [som, lista] = [path.join(tmpdir(), 'som.aac'), path.join(tmpdir(), 'lista.m4a')]
  await executarFfmpeg(['-f', 'lavfi', '-i', 'sine=duration=2', som])
  await writeFile(lista, `#EXTM3U\n#EXT-X-TARGETDURATION:2\n#EXTINF:2,\n${som}\n#EXT-X-ENDLIST\n`)
  expect(await validarArquivoAudio(som)).toMatchObject({ valido: true })
  expect(await validarArquivoAudio(lista)).toMatchObject({ valido: false })
})
