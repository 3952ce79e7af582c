import { execFileSync, spawn } from 'node:child_process'
import { once } from 'node:events'
import { chmod, mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import { createServer } from 'node:net'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { chromium, type Page } from 'playwright-core'
import { beforeAll, expect, test, vi } from 'vitest'
import type { ObjetoLumora } from '@/comum/objeto-lumora'

declare const lumora: ObjetoLumora

/** Stands in for a program of the system: it notes what it was called with, and prints what the test has laid out. */
const PROGRAMA = `#!/bin/sh
printf '%s\\n' "$@" >> "$0.chamadas"
cat "$0.resposta" 2>/dev/null || true
`

let pasta = ''
const em = (...nomes: string[]) => path.join(pasta, ...nomes)
const ler = (arquivo: string) => readFile(arquivo, 'utf8').catch(() => '')

beforeAll(async () => {
  execFileSync(process.execPath, ['scripts/preparar.mjs', '--sem-build'])
  pasta = await mkdtemp(path.join(tmpdir(), 'lumora-janela-'))
  await mkdir(em('programas'))
  for (const programa of ['zenity', 'xdg-open']) {
    await writeFile(em('programas', programa), PROGRAMA)
    await chmod(em('programas', programa), 0o755)
  }
  return async () => {
    for (const pid of await processos()) process.kill(Number(pid), 'SIGKILL')
    await rm(pasta, { recursive: true, force: true })
  }
})

const iniciar = () =>
  spawn(process.execPath, ['.janela/main.mjs'], {
    stdio: 'ignore',
    env: {
      ...process.env,
      HOME: pasta,
      LUMORA_HEADLESS: '1',
      LUMORA_USER_DATA_DIR: em('usuario'),
      PATH: `${em('programas')}:${process.env.PATH}`,
    },
  })

/** Takes hold of the open window, as soon as it is on its page. */
async function pegarJanela(): Promise<Page> {
  const endereco = await vi.waitFor(async () => {
    const [porta] = (await readFile(em('usuario/janela/DevToolsActivePort'), 'utf8')).split('\n')
    const resposta = await fetch(`http://127.0.0.1:${porta}/json/list`)
    expect(await resposta.json()).toContainEqual(expect.objectContaining({ url: expect.stringMatching(/:\d+\/$/) }))
    return resposta.url
  }, 300_000)
  const navegador = await chromium.connectOverCDP(new URL(endereco).origin, { timeout: 300_000 })
  const [janela] = navegador.contexts()[0]?.pages() ?? []
  if (!janela) throw new Error('There is no window.')
  janela.setDefaultTimeout(300_000)
  await janela.waitForURL(/:\d+\/$/)
  return janela
}

/** What still runs on this test's user-data folder, however deep it was started. */
async function processos(): Promise<string[]> {
  const todos = (await readdir('/proc')).filter((nome) => /^\d+$/.test(nome))
  const textos = await Promise.all(
    todos.map(async (pid) => (await ler(`/proc/${pid}/environ`)) + (await ler(`/proc/${pid}/cmdline`))),
  )
  return todos.filter((_, n) => textos[n]?.includes(em('usuario')))
}

/** Every file below a folder that holds a text, in either of the forms in which programs write texts. */
async function arquivosCom(texto: string, raiz: string): Promise<string[]> {
  const nomes = await readdir(raiz, { recursive: true })
  const conteudos = await Promise.all(nomes.map((nome) => readFile(path.join(raiz, nome)).catch(() => Buffer.of())))
  return nomes.filter((_, n) => conteudos[n]?.includes(texto) || conteudos[n]?.includes(Buffer.from(texto, 'utf16le')))
}

test('the window opens once, keeps to its page, remembers what it is told, and leaves nothing behind', async () => {
  const primeira = iniciar()
  const janela = await pegarJanela()
  const { port } = new URL(janela.url())

  // A second start brings the first window back to the front.
  const controle = await janela.context().newCDPSession(janela)
  const { windowId } = await controle.send('Browser.getWindowForTarget')
  await controle.send('Browser.setWindowBounds', { windowId, bounds: { windowState: 'minimized' } })
  expect(await once(iniciar(), 'exit')).toEqual([0, null])
  const situacao = async () => (await controle.send('Browser.getWindowBounds', { windowId })).bounds.windowState
  await expect.poll(situacao).toBe('normal')

  // Other sites open in the system's browser; what could start a program opens nowhere.
  await janela.evaluate(() => {
    window.open('https://example.com/nova')
    window.open('/api/saude')
    window.open('file:///etc/passwd')
    window.open('outro-programa:abrir')
    location.href = 'https://example.com/aqui'
  })
  const abertos = em('programas/xdg-open.chamadas')
  await expect.poll(() => ler(abertos)).toBe('https://example.com/nova\nhttps://example.com/aqui\n')
  expect(
    janela
      .context()
      .pages()
      .map((pagina) => pagina.url()),
  ).toEqual([janela.url()])
  expect(await janela.evaluate(() => lumora.provedores.abrirPagina('gemini', 'chave-api'))).toEqual({ ok: true })
  expect(await ler(abertos)).toContain('https://aistudio.google.com/apikey\n')

  // A cancelled picker changes nothing; a chosen projects folder holds after the restart.
  const escolher = () => janela.evaluate(() => lumora.pastas.escolherPastaProjetos())
  expect(await escolher()).toEqual({ ok: false, cancelado: true })
  expect(await ler(em('programas/zenity.chamadas'))).toContain('--title=Escolher pasta de projetos\n')
  const escolhida = em('Meus vídeos')
  await mkdir(escolhida)
  await writeFile(em('programas/zenity.resposta'), `${escolhida}\n`)
  expect(await escolher()).toEqual({ ok: true, pasta: escolhida, reinicioNecessario: true })

  const chave = 'chave-que-ninguem-le'
  const salvar = (geminiApiKey: string) =>
    fetch('/api/config/chaves', { method: 'POST', body: JSON.stringify({ geminiApiKey }) }).then((r) => r.text())
  expect(await janela.evaluate(salvar, chave)).not.toContain(chave)

  // A page that goes with its window still stores what was typed.
  await janela.evaluate(() => {
    const corpo = { method: 'POST', body: '{"nome":"Digitado"}', keepalive: true }
    addEventListener('pagehide', () => void fetch('/api/projetos', corpo))
  })
  const fim = once(primeira, 'exit')
  await rm(em('usuario/janela/DevToolsActivePort'))
  await janela.evaluate(() => void lumora.app.reiniciar()).catch(() => {}) // the window may be gone before it answers
  expect(await fim).toEqual([0, null])
  expect(await readdir(em('Documents/Lumora/Projetos'))).toEqual(['digitado'])

  const reaberta = await pegarJanela()
  expect(new URL(reaberta.url()).port).toBe(port)
  await reaberta.evaluate(() => fetch('/api/projetos', { method: 'POST', body: '{"nome":"Fossa das Marianas"}' }))
  expect(await readdir(escolhida)).toContain('fossa-das-marianas')
  const { chaves } = await reaberta.evaluate(() => fetch('/api/config/chaves').then((r) => r.json()))
  expect(chaves.gemini).toEqual({ definida: true, origem: 'config', preview: '************m-le' })

  await reaberta.close()
  await expect.poll(processos).toEqual([])
  await expect(fetch(`http://127.0.0.1:${port}`)).rejects.toThrow()
  expect(await arquivosCom(chave, em('usuario'))).toEqual([])
})

test('the page remembers its channels when another program has taken its port', async () => {
  const guardar = ([nome, valor]: string[]) => localStorage.setItem(String(nome), String(valor))
  const canais = () => localStorage.getItem('lumora-channels-custom')
  iniciar()
  const janela = await pegarJanela()
  const porta = Number(new URL(janela.url()).port)
  await janela.evaluate(guardar, ['lumora-channels-custom', '[{"id":"mar"}]'])
  await janela.close()
  await expect.poll(processos).toEqual([])
  await rm(em('usuario/janela/DevToolsActivePort'), { force: true })

  const outro = createServer().listen(porta, '127.0.0.1')
  await once(outro, 'listening')
  iniciar()
  const mudada = await pegarJanela()
  expect(new URL(mudada.url()).port).not.toBe(String(porta))
  expect(await mudada.evaluate(canais)).toBe('[{"id":"mar"}]')

  // What is stored there is the newest by the time that the first port is free again.
  await mudada.evaluate(guardar, ['lumora-channels-custom', '[]'])
  await mudada.close()
  await expect.poll(processos).toEqual([])
  await rm(em('usuario/janela/DevToolsActivePort'), { force: true })
  outro.close()
  iniciar()
  const devolta = await pegarJanela()
  expect([new URL(devolta.url()).port, await devolta.evaluate(canais)]).toEqual([String(porta), '[]'])
  await devolta.close()
  await expect.poll(processos).toEqual([])
})

test('a shell that is killed takes server and window with it', async () => {
  const lumora = iniciar()
  await pegarJanela()
  lumora.kill('SIGKILL')
  await expect.poll(processos).toEqual([])
})
