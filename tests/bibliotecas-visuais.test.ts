import { mkdir, readdir, rename, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { pedir, test } from './estrada'

test.override('ambiente', {})

const video = async (destino: string) => {
  await mkdir(path.dirname(destino), { recursive: true })
  await executarFfmpeg(['-f', 'lavfi', '-i', 'testsrc2=s=320x180:r=30:d=1', '-pix_fmt', 'yuv420p', destino])
  return destino
}

const formulario = (nome: string, bytes: string, campo = 'arquivo') => {
  const dados = new FormData()
  dados.append(campo, new File([bytes], nome))
  return dados
}

test('reference films are taken in, watched, measured and removed', async ({ servidor, pasta }) => {
  const api = `${servidor}/api/referencia-videos`
  const referencias = path.join(pasta, 'documentos', 'Lumora', 'Referências')
  expect(await pedir(api)).toEqual({ status: 200, pasta: referencias, itens: [] })

  const fora = await video(path.join(pasta, 'Referências 2', 'filme.mp4'))
  for (const nome of ['filme.mp4', 'filme (1).mp4']) {
    const { caminhoFinal } = await pedir(api, { caminho: ` ${fora} ` })
    expect(caminhoFinal).toBe(path.join(referencias, nome))
  }
  const dentro = path.join(referencias, 'filme.mp4')
  expect(await pedir(api, { caminho: dentro })).toMatchObject({ caminhoFinal: dentro, itens: [{}, {}] })

  const enviado = await pedir(`${api}/upload`, formulario('filme.mp4', 'isto não é um filme'))
  expect(enviado.caminhoFinal).toBe(path.join(referencias, 'filme (2).mp4'))
  expect(enviado.itens).toMatchObject([
    { nome: 'filme (1).mp4', duracaoSeg: 1, erro: null },
    { nome: 'filme (2).mp4', duracaoSeg: null, tamanhoBytes: 21, erro: 'O arquivo "filme (2).mp4" está danificado.' },
    { nome: 'filme.mp4', duracaoSeg: 1 },
  ])
  const recusas: [object, string][] = [
    [formulario('notas.txt', 'a'), 'Formato não suportado (.txt). Use MP4 ou MOV.'],
    [formulario('vazio.MOV', ''), 'Arquivo enviado está vazio.'],
    [formulario('filme.mp4', 'a', 'outro'), "Campo 'arquivo' obrigatório."],
    [{}, 'Requisição inválida (esperado multipart/form-data).'],
  ]
  for (const [corpo, erro] of recusas) expect(await pedir(`${api}/upload`, corpo)).toEqual({ status: 400, erro })
  expect(await readdir(referencias)).toHaveLength(3)

  const assistir = (caminho: string, Range: string) =>
    fetch(`${api}/preview?caminho=${encodeURIComponent(caminho)}`, { headers: { Range } })
  const parte = await assistir(dentro, 'bytes=100-199')
  expect([parte.status, parte.headers.get('content-type')]).toEqual([206, 'video/mp4'])
  expect(await parte.arrayBuffer()).toHaveProperty('byteLength', 100)
  expect(await (await assistir(fora, '')).text()).toBe('Caminho fora da pasta gerenciada de Referências')

  const { resultados } = await pedir(`${api}/analisar`, { caminhos: [enviado.caminhoFinal, ' ', dentro] })
  expect(resultados).toMatchObject([
    { caminho: enviado.caminhoFinal, ok: false, erro: expect.stringContaining('Não foi possível ler o vídeo') },
    { caminho: dentro, ok: true, analise: { duracaoSeg: 1, marcaDagua: null } },
  ])
  const adaptado = await pedir(`${servidor}/api/perfis-edicao/mapa-adaptado`, { caminho: dentro, slug: 'sem-fala' })
  expect(adaptado).toMatchObject({ status: 200, mapaReferencia: { janelaSeg: 1 }, mapaAdaptado: { eventos: [] } })

  const remover = (caminho: string) => pedir(api, { caminho }, { method: 'DELETE' })
  expect(await remover(fora)).toMatchObject({ status: 400 })
  expect(await remover(dentro)).toMatchObject({ ok: true, itens: [{}, {}] })
})

test('the editing library is indexed on request, and keeps what it knows while its disk is away', async ({
  servidor,
  pasta,
}) => {
  const api = `${servidor}/api/biblioteca-edicao`
  expect(await pedir(api)).toMatchObject({ status: 200, indice: null })
  expect(await pedir(api, {})).toMatchObject({ ok: true, indice: { itens: [], invalidos: [] } })
  const identidade = `${servidor}/api/transicoes-identidade/analisar`
  expect(await pedir(identidade)).toMatchObject({ identidade: { transicaoRevelacaoOficial: { caminho: null } } })

  const disco = path.join(pasta, 'disco')
  const erro = `Pasta não encontrada ou não é um diretório: ${disco}`
  expect(await pedir(api, { pasta: disco })).toEqual({ status: 400, erro })
  await video(path.join(disco, 'Transições', 'pequena.mp4'))
  await writeFile(path.join(disco, 'Transições', 'quebrada.mov'), 'nada')
  const { indice } = await pedir(api, { pasta: ` ${disco} ` })
  expect(indice).toMatchObject({ contagemPorCategoria: { transicoes: 2 }, invalidos: [{ nome: 'quebrada.mov' }] })

  await rename(disco, `${disco} longe`)
  expect(await pedir(api, {})).toEqual({ status: 400, erro })
  expect(await pedir(identidade, { forcar: true })).toEqual({ status: 500, erro })
  expect((await pedir(api)).indice).toEqual(indice)
  expect(await pedir(identidade)).toMatchObject({ status: 200, relatorio: { totalAnalisadas: 0 } })
})
