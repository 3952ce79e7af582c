import { execFileSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { cp, mkdir, open, readdir, readFile, rename, stat, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { setTimeout as esperar } from 'node:timers/promises'
import { expect } from 'vitest'
import { criarProjetoComCenas, iniciarServidor, pedir, segurarRota, serPedido, test } from './estrada'

const apagar = (url: string) => fetch(url, { method: 'DELETE' })

const episodio = {
  titulo: 'T',
  personagem: { nome: 'Guia', descricaoVisual: 'alta' },
  cenas: [{ numero: 1, narracao: 'Olá', tomadas: [], inicioSeg: 0, fimSeg: 5.5 }],
  srt: '1\n',
}

test('a project is saved in place, never over another one, and keeps what a save does not name', async ({
  servidor,
  pasta,
}) => {
  const salvar = (corpo: object) => pedir(`${servidor}/api/projetos`, corpo)
  const { projeto: primeiro } = await salvar({ nome: 'Meu Vídeo', projetoAberto: null, channelId: 'quorvel', episodio })
  const { projeto: segundo } = await salvar({ nome: ' Meu vídeo! ', projetoAberto: null })
  expect([primeiro.slug, segundo.slug]).toEqual(['meu-video', 'meu-video-2'])

  // Windows opens no folder of this name, and projects move from one computer to another.
  const { projeto: aux } = await salvar({ nome: 'Aux', projetoAberto: null })
  expect(aux.slug).toBe('aux-2')
  await apagar(`${servidor}/api/projetos/aux-2`)

  const { projeto: mudado } = await salvar({ nome: 'Outro nome', projetoAberto: 'meu-video', roteiro: 'novo' })
  expect(mudado).toMatchObject({
    slug: 'meu-video',
    nome: 'Outro nome',
    roteiro: 'novo',
    channelId: 'quorvel',
    episodio,
  })
  expect(await salvar({ nome: 'x', projetoAberto: 'nenhum' })).toEqual({ status: 404, erro: 'Projeto não encontrado.' })
  expect(await salvar({ nome: '  ' })).toEqual({ status: 400, erro: 'Dê um nome ao projeto antes de salvar.' })

  const texto = await readFile(path.join(pasta, 'projetos/meu-video/roteiro.txt'), 'utf8')
  expect(texto).toBe('T\n\nPersonagem: Guia — alta\n\nCena 1 (0s–5.5s): Olá')

  expect(await pedir(`${servidor}/api/projetos/meu-video/duplicar`, {})).toMatchObject({
    slug: 'outro-nome-copia',
    nome: 'Outro nome (cópia)',
  })
  const [original, copiado] = await Promise.all(
    ['meu-video', 'outro-nome-copia'].map((slug) => stat(path.join(pasta, 'projetos', slug, 'roteiro.txt'))),
  )
  expect(copiado?.mtimeMs).toBeCloseTo(original?.mtimeMs ?? 0, 0) // what tells whether a clip is outdated
  await apagar(`${servidor}/api/projetos/meu-video`)
  const { projetos } = await pedir(`${servidor}/api/projetos`)
  expect(projetos.map((projeto: { slug: string }) => projeto.slug)).toEqual(['outro-nome-copia', 'meu-video-2'])
})

test('what the home screen offers stays in place when the saved projects arrive', async ({ servidor, pagina }) => {
  for (const nome of 'abcde') await pedir(`${servidor}/api/projetos`, { nome, projetoAberto: null })
  const lista = segurarRota(pagina, '**/api/projetos')
  await pagina.goto('/')
  const criar = pagina.getByRole('button', { name: /Criar documentário/ })
  const antes = await criar.boundingBox()
  await (await lista).continue()
  await pagina.getByText('Projetos recentes').waitFor()
  expect(await criar.boundingBox()).toEqual(antes)
})

test('what a project is made of outlasts a save, a copy and another name', async ({ servidor, pasta }) => {
  const { slug, episodio: cenas } = await criarProjetoComCenas(servidor, 'De que é feito', 'O rio nasce na serra.')
  const projetos = `${servidor}/api/projetos`
  const salvar = (corpo: object) => pedir(projetos, { nome: 'De que é feito', ...corpo })
  const prompts = (prompt: string) => ({
    ...cenas,
    cenas: cenas.cenas.map((cena) => ({ ...cena, tomadas: cena.tomadas.map((tomada) => ({ ...tomada, prompt })) })),
  })
  const velhas = { ...cenas, feitoDe: 'other scenes' }
  expect(await salvar({ projetoAberto: slug, episodio: velhas })).toMatchObject({ status: 409 })
  // A page without scenes of its own has none to store.
  expect((await salvar({ projetoAberto: slug, episodio: null })).projeto.episodio).toEqual(cenas)

  const imagem = path.join(pasta, 'projetos', slug, 'imagens/img-1-0.jpg')
  await writeFile(imagem, 'of the first prompt')
  await salvar({ projetoAberto: slug, episodio: prompts('another one') })
  await salvar({ episodio: prompts('a third one') }) // the record is replaced whole
  await pedir(`${projetos}/${slug}/duplicar`, {})
  await rename(path.join(pasta, 'projetos', slug), path.join(pasta, 'projetos/renomeado'))
  for (const nome of [`${slug}-copia`, 'renomeado']) {
    const [{ projeto }, { cenasDe }] = [await pedir(`${projetos}/${nome}`), await pedir(`${projetos}/${nome}/qv-state`)]
    expect(projeto.episodio.feitoDe).toBe(cenasDe)
    const estado = async () => (await pedir(`${projetos}/${nome}/imagens/manifesto`)).itens[0].estado
    expect(await estado()).toBe('antiga')
    await pedir(projetos, { nome, projetoAberto: nome, episodio: cenas })
    expect(await estado()).toBe('atual')
  }
})

test('fifty changes at once, and the server killed among them: every answered one is on disk', async ({ pasta }) => {
  const { url, processo } = await iniciarServidor(pasta)
  await pedir(`${url}/api/projetos`, { nome: 'Corrida', episodio: { ...episodio, srt: 'x'.repeat(200_000) } })
  const respondidos: number[] = []
  const mudancas = Array.from({ length: 50 }, async (_, n) => {
    const { status } = await pedir(`${url}/api/projetos/corrida`, { nome: `Nome ${n}` }, { method: 'PATCH' })
    if (status === 200) respondidos.push(n)
    if (respondidos.length === 25) processo.kill('SIGKILL')
  })
  await Promise.allSettled(mudancas)

  const { nome, episodio: salvo } = JSON.parse(
    await readFile(path.join(pasta, 'projetos/corrida/projeto.json'), 'utf8'),
  )
  expect(salvo.srt).toHaveLength(200_000)
  // Changes apply in their order: the stored one is the last answered, or a later one whose answer was cut off.
  expect(respondidos.length).toBeGreaterThanOrEqual(25)
  expect(Number(nome.split(' ')[1])).toBeGreaterThanOrEqual(respondidos.at(-1) ?? 99)
})

test('a folder that was copied or renamed by hand is a project of its own', async ({ servidor, pasta }) => {
  const projetos = `${servidor}/api/projetos`
  await pedir(projetos, { nome: 'Original', projetoAberto: null, episodio })
  const copia = 'original - Cópia (2)'
  await cp(path.join(pasta, 'projetos/original'), path.join(pasta, 'projetos', copia), { recursive: true })
  const lista = async () => (await pedir(projetos)).projetos.map(({ slug }: { slug: string }) => slug)
  expect(await lista()).toEqual(expect.arrayContaining(['original', copia]))

  const aberta = `${projetos}/${encodeURIComponent(copia)}`
  const { projeto } = await pedir(projetos, { nome: 'Outra', projetoAberto: copia })
  expect(projeto.slug).toBe(copia)
  expect((await pedir(`${aberta}/duplicar`, {})).slug).toBe('outra-copia')
  await apagar(aberta)
  expect(await lista()).toEqual(expect.arrayContaining(['original']))
  expect(await lista()).not.toContain(copia)
})

test('a copy that a killed server left half made is no project, and goes with the next one', async ({
  servidor,
  pasta,
}) => {
  const projetos = `${servidor}/api/projetos`
  await pedir(projetos, { nome: 'Inteiro', projetoAberto: null })
  const metade = path.join(pasta, 'projetos/.inteiro-copia.999999999-1798180096789-f3z8qx')
  await cp(path.join(pasta, 'projetos/inteiro'), metade, { recursive: true })
  const { projetos: lista } = await pedir(projetos)
  expect(lista.filter(({ nome }: { nome: string }) => nome === 'Inteiro')).toHaveLength(1)
  await pedir(`${projetos}/inteiro/duplicar`, {})
  expect(existsSync(metade)).toBe(false)
})

test('a project with a long name can be duplicated too', async ({ servidor }) => {
  const projetos = `${servidor}/api/projetos`
  const { projeto } = await pedir(projetos, { nome: 'Terremoto '.repeat(9), projetoAberto: null })
  const duplicar = async () => (await pedir(`${projetos}/${projeto.slug}/duplicar`, {})).slug
  const inicio = 'terremoto-'.repeat(5)
  expect([await duplicar(), await duplicar()]).toEqual([`${inicio}terr-copia`, `${inicio}te-copia-2`])
})

test('work under way neither brings a deleted project back nor gets into a new one of its name', async ({
  servidor,
  pasta,
  simulador,
}) => {
  const criar = (nome: string) => pedir(`${servidor}/api/projetos`, { nome, projetoAberto: null })
  const narrar = async (slug: string) => {
    await criar(slug)
    const pedido = { slug, roteiro: 'Olá.', provedorNarracao: 'azureSpeech', azureVozShortName: 'pt-BR-AntonioNeural' }
    const resposta = pedir(`${servidor}/api/roteiro-pipeline/dublar`, pedido)
    await serPedido(simulador, '<speak')
    await apagar(`${servidor}/api/projetos/${slug}`)
    return async () => {
      simulador.soltar()
      return (await resposta).erro
    }
  }
  simulador.falhar({ tipo: 'segurar', contendo: '<speak' })
  const motivo = 'A pasta do projeto foi excluída, movida ou renomeada durante o trabalho.'
  expect(await (await narrar('sumido'))()).toBe(motivo)
  simulador.limpar()
  simulador.falhar({ tipo: 'segurar', contendo: '<speak' })
  const fim = await narrar('refeito')
  await criar('refeito')
  expect(await fim()).toBe(motivo)
  expect(existsSync(path.join(pasta, 'projetos/sumido'))).toBe(false)
  const refeito = await readdir(path.join(pasta, 'projetos/refeito'))
  expect(refeito.sort()).toEqual(['animacoes', 'dublagem', 'imagens', 'projeto.json'])
})

test('a broken record is told, never overwritten', async ({ servidor, pasta }) => {
  const arquivo = path.join(pasta, 'projetos/quebrado/projeto.json')
  await mkdir(path.dirname(arquivo), { recursive: true })
  await writeFile(arquivo, '{"nome": "Meio')
  const resposta = await pedir(`${servidor}/api/projetos/quebrado`, { nome: 'Novo' }, { method: 'PATCH' })
  expect(resposta).toEqual({ status: 500, erro: 'O arquivo do projeto está danificado.' })
  expect(await readFile(arquivo, 'utf8')).toBe('{"nome": "Meio')
  expect((await fetch(`${servidor}/api/projetos/quebrado`)).status).toBe(404)
})

test.skipIf(process.getuid?.() !== 0)('a full disk is told, and what was saved stays', async ({ pasta }) => {
  const disco = path.join(pasta, 'disco-pequeno')
  await mkdir(disco)
  execFileSync('mount', ['-t', 'tmpfs', '-o', 'size=300k', 'tmpfs', disco])
  const { url, processo } = await iniciarServidor(pasta, { LUMORA_PROJECTS_DIR: disco })
  try {
    const salvar = (corpo: object) => pedir(`${url}/api/projetos`, corpo)
    await salvar({ nome: 'Cheio', roteiro: 'guardado', projetoAberto: null })
    for (const _ of [1, 2, 3]) {
      const resposta = await salvar({ nome: 'Cheio', roteiro: 'x'.repeat(400_000), projetoAberto: 'cheio' })
      const erro = 'O disco está cheio. Libere espaço e tente de novo.'
      expect(resposta).toEqual({ status: 500, erro })
    }
    const { projeto } = await pedir(`${url}/api/projetos/cheio`)
    expect(projeto.roteiro).toBe('guardado')
    expect((await salvar({ nome: 'Cheio', roteiro: 'mais', projetoAberto: 'cheio' })).status).toBe(200)
  } finally {
    processo.kill()
    execFileSync('umount', ['--lazy', disco])
  }
})

test('hours of video are downloaded while the server goes on answering', async ({ pasta }) => {
  const { url, processo } = await iniciarServidor(pasta)
  const filme = path.join(pasta, 'projetos/longo/filme.mp4')
  await mkdir(path.join(pasta, 'projetos/longo/vazia'), { recursive: true })
  await writeFile(path.join(pasta, 'projetos/longo/projeto.json'), '{}')
  const arquivo = await open(filme, 'w')
  await arquivo.truncate(2 ** 31 + 1)
  await arquivo.close()
  const memoria = async () => {
    const estado = await readFile(`/proc/${processo.pid}/status`, 'utf8').catch(() => 'VmRSS: 0')
    return Number(/VmRSS:\s+(\d+)/.exec(estado)?.[1]) / 1024
  }
  const abandonado = path.join(tmpdir(), 'lumora-999999999-resto.zip')
  await writeFile(abandonado, 'of a server that was killed')
  const trabalhar = () => fetch(`${url}/api/projetos`).then((resposta) => resposta.text())
  for (let vez = 0; vez < 40; vez++) await trabalhar()
  const antes = await memoria()

  let recebidos = 0
  let respostas = 0
  let terminou = false
  const download = fetch(`${url}/api/projetos/longo/baixar`).then(async (resposta) => {
    for await (const parte of resposta.body ?? []) {
      recebidos += parte.length
      // A busy machine may answer more slowly than it sends.
      while (recebidos > 2 ** 30 && respostas < 30) await esperar(50)
    }
    terminou = true
    return resposta.headers
  })
  let maisMemoria = 0
  while (!terminou) {
    // The user works on: the record has another length by the time that it is packed.
    if (respostas === 10) await pedir(`${url}/api/projetos/longo`, { nome: 'Longo' }, { method: 'PATCH' })
    if (respostas === 30) await esperar(50)
    else await trabalhar().then(() => respostas++)
    maisMemoria = Math.max(maisMemoria, await memoria())
  }
  const cabecalhos = await download
  processo.kill()
  expect(cabecalhos.get('content-disposition')).toBe('attachment; filename="longo.zip"')
  expect(Number(cabecalhos.get('content-length'))).toBe(recebidos)
  expect(respostas).toBe(30)
  expect(maisMemoria - antes).toBeLessThan(150)
  expect(existsSync(abandonado)).toBe(false)
})
