import { mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import { caminhoDoHost, getStoragePaths } from '@/lib/storage/paths'
import { resolveComparisonPackRoot, safeComparisonAsset, servirImagemComparativa } from './model-comparison'

const pack = path.join(caminhoDoHost(getStoragePaths().comparisonAssets), 'meu-pack')

test('a folder of the user counts once it has a manifest, and serves nothing but its own files', async () => {
  await mkdir(path.join(pack, 'a'), { recursive: true })
  await writeFile(path.join(pack, 'b.PNG'), 'png')
  expect(await resolveComparisonPackRoot('meu-pack')).toBe(path.resolve('assets/model-comparison/meu-pack'))
  await writeFile(path.join(pack, 'manifest.json'), '{}')
  expect(await resolveComparisonPackRoot('meu-pack')).toBe(pack)
  for (const slug of ['../x', 'Maiuscula', 'con']) await expect(resolveComparisonPackRoot(slug)).rejects.toThrow()

  const pedir = (...partes: string[]) => servirImagemComparativa(new Request('http://localhost'), 'meu-pack', partes)
  const imagem = await pedir('a', '..', 'b.PNG')
  expect(await imagem.text()).toBe('png')
  expect(imagem.headers.get('content-type')).toBe('image/png')
  expect(imagem.headers.get('etag')).toMatch(/^"3-\d{13}"$/)
  expect((await pedir('manifest.json')).headers.get('content-type')).toBe('image/jpeg')
  await expect(pedir('a')).rejects.toThrow()
})

test.for([[['..', '..', 'projects', 'x', 'projeto.json']], [['..b.png']], [['a', '..']], [[]], [['/etc/passwd']]])(
  '%j lies outside',
  ([partes = []]) => {
    expect(() => safeComparisonAsset(pack, partes)).toThrow('Caminho de asset comparativo inválido.')
  },
)
