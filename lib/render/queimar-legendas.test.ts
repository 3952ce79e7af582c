import { writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { lerArquivoSrt } from './queimar-legendas'

const em = (nome: string) => path.join(tmpdir(), nome)
const FALA = '1\n00:00:00,000 --> 00:00:01,000\nÀ noite, a pressão esmagaria "um submarino"\n'

test.each([
  ['utf8', ''],
  ['latin1', ''],
  ['utf16le', '\uFEFF'],
] as const)('the accents of a file in %s are read', async (codificacao, marca) => {
  await writeFile(em('falas.srt'), marca + FALA, codificacao)
  expect(await lerArquivoSrt(em('falas.srt'))).toBe(FALA)
})
