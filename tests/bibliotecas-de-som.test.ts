import { copyFile, mkdir, readdir, readFile, rename, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import type { SfxClassificado } from '@/comum/bibliotecas'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { test as base, pedir } from './estrada'

const test = base.override('ambiente', {}).extend(
  'chamar',
  ({ servidor }) =>
    (method: string, rota: string, corpo?: object) =>
      pedir(servidor + rota, corpo, { method }),
)

/** What each effect of the project sounds like, and the misleading name that it gets. */
const EFEITOS = {
  ambience: ['ambiente', 'Whoosh rápido.ogg'],
  glitch: ['glitch', 'impacto.OGG'],
  impact: ['impacto', '100%d riser.ogg'],
  riser: ['riser', 'glitch.ogg'],
  transition: ['transicao', 'teclado.ogg'],
  whoosh: ['whoosh', 'transicao.ogg'],
} as const

const categorias = (itens: SfxClassificado[]) =>
  Object.fromEntries(itens.map(({ nome, categoriaEfetiva }) => [nome, categoriaEfetiva]))

test('effects are known by their sound, and what was corrected by hand stays', async ({ chamar, pasta }) => {
  const padrao = path.join(pasta, 'documentos/Lumora/SFX')
  const vazia = await chamar('GET', '/api/sfx/biblioteca')
  expect(vazia).toMatchObject({ pasta: padrao, total: 0, todos: [] })
  expect(vazia.tipos.map(({ label }: { label: string }) => label)).toContain('Transição')
  expect(await readdir(padrao)).toHaveLength(7)

  const disco = path.join(pasta, 'disco')
  const minha = path.join(disco, 'meus sons')
  await mkdir(path.join(minha, 'whoosh/sub'), { recursive: true })
  for (const [efeito, [, nome]] of Object.entries(EFEITOS)) {
    await copyFile(`assets/sfx/${efeito}.ogg`, path.join(minha, 'whoosh/sub', nome))
  }
  await writeFile(path.join(minha, 'estragado.mp3'), 'This is no sound.')
  await writeFile(path.join(minha, 'notas.txt'), 'Neither is this.')
  const tecla = path.join(minha, 'whoosh/ambiente.ogg')
  await executarFfmpeg(['-ss', '0.045', '-i', 'assets/sfx/typing.ogg', '-t', '0.14', tecla])
  const trocada = await chamar('POST', '/api/sfx/biblioteca', { pasta: ` ${minha} ` })
  expect(trocada).toMatchObject({ status: 200, ok: true, pasta: minha, total: 8, falhas: [{ nome: 'estragado.mp3' }] })
  expect(trocada.tipos[1]).toMatchObject({ id: 'whoosh', faixas: { length: 7 } })

  const pelosNomes = Object.values(EFEITOS).map(([categoria, nome]) => [nome, categoria])
  const esperadas = Object.fromEntries([...pelosNomes, ['ambiente.ogg', 'teclado']])
  const { itens } = await chamar('POST', '/api/sfx/indice')
  expect(categorias(itens)).toEqual({ ...esperadas, 'estragado.mp3': 'desconhecido' })

  const caminho = path.join(minha, 'whoosh/sub/glitch.ogg')
  expect(await chamar('POST', '/api/sfx/categoria', { caminho, categoria: 'ambiente' })).toMatchObject({ ok: true })
  const corrigidas = { ...esperadas, 'glitch.ogg': 'ambiente', 'estragado.mp3': 'desconhecido' }

  // The library's disk is away, then another folder is the library for a while.
  await rename(disco, `${disco}-fora`)
  expect(await chamar('POST', '/api/sfx/indice')).toMatchObject({ status: 200, itens: [] })
  await rename(`${disco}-fora`, disco)
  await chamar('POST', '/api/sfx/biblioteca', { pasta: padrao })
  expect(await chamar('POST', '/api/sfx/indice')).toMatchObject({ itens: [] })
  await chamar('POST', '/api/sfx/biblioteca', { pasta: minha })
  expect(categorias((await chamar('GET', '/api/sfx/indice')).itens)).toEqual(corrigidas)

  // Another sound under the same name is heard anew; a deleted one is forgotten.
  await copyFile(tecla, caminho)
  await rm(path.join(minha, 'whoosh/sub/teclado.ogg'))
  const depois: SfxClassificado[] = (await chamar('POST', '/api/sfx/indice')).itens
  expect(depois.find((item) => item.caminho === caminho)).toMatchObject({
    categoriaSugerida: 'teclado',
    categoriaManual: 'ambiente',
    categoriaEfetiva: 'ambiente',
  })
  const indice = JSON.parse(await readFile(path.join(pasta, 'data/sfx-indice-classificacao.json'), 'utf8'))
  expect(Object.keys(indice.entradas).map((arquivo) => path.basename(arquivo))).not.toContain('teclado.ogg')
})

test.for([
  ['sfx/biblioteca', { pasta: '  ' }, "Parâmetro 'pasta' obrigatório."],
  ['musica/biblioteca', {}, "Parâmetro 'pasta' obrigatório."],
  ['sfx/biblioteca', { pasta: '/nenhures' }, 'Pasta não encontrada ou não é um diretório: /nenhures'],
  ['sfx/categoria', {}, "Parâmetro 'caminho' obrigatório."],
  ['sfx/categoria', { caminho: 'x', categoria: 'desconhecido' }, 'Categoria inválida.'],
] as const)('refused: %s %j', async ([rota, corpo, erro], { chamar }) => {
  expect(await chamar('POST', `/api/${rota}`, corpo)).toEqual({ status: 400, erro })
})

test('music is listed and listened to', async ({ chamar, pasta, servidor }) => {
  expect(await chamar('GET', '/api/musica/biblioteca')).toMatchObject({ total: 0 })
  await copyFile('assets/sfx/whoosh.ogg', path.join(pasta, 'documentos/Lumora/Músicas/Mar.OGG'))
  await writeFile(path.join(pasta, 'documentos/Lumora/Músicas/estragada.mp3'), '')
  const { faixas } = await chamar('GET', '/api/musica/biblioteca')
  expect(faixas).toEqual([
    { nome: 'estragada.mp3', caminho: expect.any(String), duracaoSeg: null },
    { nome: 'Mar.OGG', caminho: expect.any(String), duracaoSeg: 0.9 },
  ])

  const ouvir = (caminho: string, pedido?: RequestInit) =>
    fetch(`${servidor}/api/musica/preview?caminho=${encodeURIComponent(caminho)}`, pedido)
  const som = await readFile('assets/sfx/whoosh.ogg')
  const trecho = await ouvir(faixas[1].caminho, { headers: { range: 'bytes=100-199' } })
  expect([trecho.status, trecho.headers.get('content-type')]).toEqual([206, 'audio/ogg'])
  expect(Buffer.from(await trecho.arrayBuffer())).toEqual(som.subarray(100, 200))
  const inteira = await ouvir(faixas[1].caminho, { method: 'HEAD' })
  const tamanhos = [trecho, inteira].map(({ headers }) => headers.get('content-length'))
  expect(tamanhos).toEqual(['100', String(som.length)]) // without them no player seeks
  for (const [caminho, status, texto] of [
    ['', 400, "Parâmetro 'caminho' obrigatório"],
    ['/etc/passwd', 400, 'Extensão de áudio não suportada'],
    [`${faixas[1].caminho}.mp3`, 404, 'Arquivo de música não encontrado'],
  ] as const) {
    const recusa = await ouvir(caminho)
    expect([recusa.status, await recusa.text()]).toEqual([status, texto])
  }
})
