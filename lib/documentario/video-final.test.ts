import { cp, mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import { escreverJsonAtomico } from '@/lib/base/json'
import { raizDosProjetos } from '@/lib/storage/pasta-projeto'
import { servirVideoFinal, situacaoDoVideoFinal } from './video-final'

const projetos = raizDosProjetos()

test('a film can still be seen after a run that made none, and in a copy of its project', async () => {
  const filme = path.join(projetos, 'original/export/visual_master_with_audio.mp4')
  const relatorio = path.join(projetos, 'original/qv/metadata/sync_report.json')
  const ver = async (slug: string) => (await servirVideoFinal(new Request('http://localhost/'), slug)).text()
  await mkdir(path.dirname(filme), { recursive: true })
  expect(await situacaoDoVideoFinal('original')).toMatchObject({ filme: null })
  await expect(ver('original')).rejects.toMatchObject({ status: 404 })

  await writeFile(filme, 'filme')
  await escreverJsonAtomico(relatorio, { visualMasterFinalPath: filme })
  await cp(path.join(projetos, 'original'), path.join(projetos, 'copia'), { recursive: true })
  await escreverJsonAtomico(relatorio, { visualMasterFinalPath: null })
  for (const slug of ['original', 'copia']) {
    expect(await situacaoDoVideoFinal(slug)).toMatchObject({ filme: { feitoEm: expect.any(String) } })
    expect(await ver(slug)).toBe('filme')
  }
})
