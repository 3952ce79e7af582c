// Tries the installer for Windows under Wine: what `npm run pacote` has made is installed, makes a film from a pasted
// script on simulated services, restarts, is updated and removed. Wine brings no browser: this system's draws the window.
import { execFileSync, type SpawnOptions, spawn } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync } from 'node:fs'
import { cp, mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { chromium, type Page } from 'playwright-core'
import type { ItemVerificacaoAmbiente } from '@/comum/ambiente'
import type { ObjetoLumora } from '@/comum/objeto-lumora'
import { iniciarSimulador } from '@/simulador/iniciar'
import { comecosDasLetras, comecosDaVoz } from './palavras'
import { iniciarRele } from './rele'

declare const lumora: ObjetoLumora

const ROTEIRO = 'Em 1755, Lisboa acordou com o som dos sinos. Milhares de velas ardiam nos altares. A terra abriu. Fim.'
const PACIENCIA_MS = 900_000

const { version } = JSON.parse(await readFile('package.json', 'utf8'))
const instalador = path.resolve(process.argv[2] ?? `pacote/Lumora-${version}.exe`)

const prefixo = await mkdtemp(path.join(tmpdir(), 'lumora-wine-'))
const noDisco = (...nomes: string[]) => path.join(prefixo, 'drive_c', ...nomes)
/** A Windows path as this system writes it; whatever stands before it stays. */
const aqui = (texto: string) => texto.replace(/C:\\.*/i, (caminho) => noDisco(...caminho.slice(3).split('\\')))

const simulador = await iniciarSimulador()
const servicos = Object.entries(simulador.env).map(([nome, valor]) => [nome, valor.replace(/^\//, 'Z:/')])
const { DISPLAY: _, WAYLAND_DISPLAY: __, ...ambiente } = process.env
const env = {
  ...ambiente,
  ...Object.fromEntries(servicos),
  HOME: prefixo,
  WINEPREFIX: prefixo,
  WINEDEBUG: '-all',
  WINEDLLOVERRIDES: 'winemenubuilder.exe=d',
  NODE_OPTIONS: '--require C:/wine.cjs',
  LUMORA_HEADLESS: '1',
  LUMORA_RELE: String(await iniciarRele(aqui)),
}
const wine = (...args: string[]) => execFileSync('wine', args, { env, stdio: ['ignore', 'ignore', 'inherit'] })

/** Wine knows no interval of keep-alive packets, and Node gives up the connection for it. */
const SEM_INTERVALO = `require('node:net').Socket.prototype.setKeepAlive = function () { return this }`

const EXPLORADOR = `if (process.execPath.endsWith('explorer.exe')) {
  require('node:fs').appendFileSync('C:/aberto.txt', process.argv.join(' '))
  process.on('uncaughtException', () => {})
  setInterval(() => {}, 1000)
}`

async function prepararWine(): Promise<void> {
  wine('wineboot', '-i')
  wine('winecfg', '-v', 'win10')
  const letras = 'HKCU\\Software\\Wine\\Fonts\\Replacements'
  for (const letra of ['Arial', 'Impact']) wine('reg', 'add', letras, '/v', letra, '/d', 'Liberation Sans')
  execFileSync('wineserver', ['-k'], { env }) // the next start reads them
  await writeFile(noDisco('wine.cjs'), SEM_INTERVALO)
  const edge = noDisco('Program Files (x86)/Microsoft/Edge/Application')
  await mkdir(edge, { recursive: true })
  const compilar = (...args: string[]) => execFileSync('x86_64-w64-mingw32-gcc', ['-s', ...args])
  compilar('scripts/wine/edge.c', '-o', `${edge}/msedge.exe`, '-lws2_32')
  const biblioteca = noDisco('windows/system32/bcryptprimitives.dll')
  compilar('-shared', 'scripts/wine/bcryptprimitives.c', '-o', biblioteca, '-ladvapi32')
}

const usuario = async () => noDisco('users', (await readdir(noDisco('users'))).find((nome) => nome !== 'Public') ?? '')
const esperarPor = async <T>(oQue: string, olhar: () => T | Promise<T>): Promise<NonNullable<T>> => {
  for (const inicio = Date.now(); Date.now() - inicio < PACIENCIA_MS; ) {
    const achado = await Promise.resolve(olhar()).catch(() => undefined)
    if (achado) return achado
    await new Promise((passar) => setTimeout(passar, 500))
  }
  throw new Error(`Em vão se esperou por: ${oQue}.`)
}

function conferir(oQue: string, vale: unknown): void {
  if (!vale) throw new Error(`Não é assim: ${oQue}.`)
  console.log(`✓ ${oQue}`)
}

const LUMORA = 'AppData/Local/Programs/Lumora'
const doWindows = (caminho: string) => `C:\\${path.relative(noDisco(), caminho).replaceAll('/', '\\')}`

/** Every program of the test that still runs, by a part of its command line. */
async function correndo(programa: string): Promise<string[]> {
  const todos = (await readdir('/proc')).filter((nome) => /^\d+$/.test(nome))
  const ler = (arquivo: string) => readFile(arquivo, 'utf8').catch(() => '')
  const meus = todos.map(async (pid) => {
    const linha = await ler(`/proc/${pid}/cmdline`)
    return linha.includes(programa) && (await ler(`/proc/${pid}/environ`)).includes(prefixo) ? [linha] : []
  })
  return (await Promise.all(meus)).flat()
}

/** On a busy machine the first start may take longer than the shell waits for its server; the next finds all at hand. */
function abrir(casa: string): void {
  // The first program that needs a desktop starts it, and the desktop would keep that program's pipes open.
  spawn('wine', ['explorer.exe', '/desktop'], { env, stdio: 'ignore' })
  const programa = ['app/lumora.exe', 'app/.janela/main.mjs'].map((arquivo) => doWindows(path.join(casa, arquivo)))
  const opcoes: SpawnOptions = { env: { ...env, WINEPATH: 'C:\\trocas' }, stdio: ['ignore', 'ignore', 'inherit'] }
  spawn('wine', programa, opcoes).on('exit', (codigo) => codigo === 1 && abrir(casa))
}

/** Takes hold of the window that opens next. */
async function pegarJanela(dados: string): Promise<Page> {
  const arquivo = path.join(dados, 'janela/DevToolsActivePort')
  const porta = await esperarPor('a janela', async () => (await readFile(arquivo, 'utf8')).split('\n')[0])
  await rm(arquivo)
  const navegador = await chromium.connectOverCDP(`http://127.0.0.1:${porta}`)
  const janela = await esperarPor('a página', () => navegador.contexts()[0]?.pages()[0])
  await janela.waitForURL(/:\d+\/$/)
  janela.setDefaultTimeout(PACIENCIA_MS)
  return janela
}

const pedir = (janela: Page, rota: string, corpo?: object) =>
  janela.evaluate(async ([rota, corpo]) => (await fetch(rota, corpo ? { method: 'POST', body: corpo } : {})).json(), [
    rota,
    corpo && JSON.stringify(corpo),
  ] as const)

async function conferirAmbiente(janela: Page): Promise<void> {
  const { itens } = await pedir(janela, '/api/onboarding/verificar-ambiente?forcar=1')
  const falhas = itens.filter(({ status }: ItemVerificacaoAmbiente) => status === 'falha')
  conferir(`o ambiente está em ordem ${JSON.stringify(falhas)}`, !falhas.length)
  const { detalheTecnico } = itens.find(({ id }: ItemVerificacaoAmbiente) => id === 'ffmpeg')
  conferir('o FFmpeg é o do instalador', detalheTecnico.includes('incluído no aplicativo'))
}

/** The wizard, as a user goes through it. Gives the film. */
async function filmar(janela: Page): Promise<string> {
  const { DORERAVIZOV_API_KEY, TOGETHER_API_KEY, GEMINI_API_KEY: geminiApiKey } = simulador.env
  const chaves = { doreravizovApiKey: DORERAVIZOV_API_KEY, togetherApiKey: TOGETHER_API_KEY, geminiApiKey }
  const { ok } = await pedir(janela, '/api/config/chaves', chaves)
  conferir('o Windows guarda as chaves', ok)
  await pedir(janela, '/api/onboarding/estado', { completed: true })
  await janela.evaluate(() => localStorage.setItem('lumora-onboarding-concluido', 'true'))
  await janela.reload()
  const clicar = (nome: string) => janela.getByRole('button', { name: nome }).click()
  await clicar('Criar documentário')
  await clicar('Colar roteiro pronto')
  await janela.getByPlaceholder('Cole').fill(ROTEIRO)
  const passar = async (...botoes: string[]) => {
    for (const botao of botoes) {
      await clicar(botao)
      console.log(`  ${botao}`)
    }
  }
  await passar(
    'Salvar roteiro e continuar',
    'Gerar narração',
    'Aceitar duração real e continuar',
    'Continuar para imagens',
    'Gerar ~3 imagens',
    'Confirmar geração — US$',
    'Continuar para animação',
    'Animar imagens',
    'Continuar para edição',
  )
  const legenda = { ativado: true, modo: 'speed', cor: 'verde' }
  await pedir(janela, '/api/legendas/config', { slug: 'novo-projeto-01', config: legenda })
  await passar('Gerar prévia de 60 segundos')
  await janela.getByRole('dialog').getByRole('button', { name: 'Gerar prévia' }).click()
  await clicar('Aprovar edição e continuar')
  await clicar('Gerar vídeo final')
  await janela.getByRole('dialog').getByRole('button', { name: 'Gerar vídeo final' }).click()
  await janela.getByRole('button', { name: 'Reproduzir Vídeo final' }).waitFor()
  const { filme } = await pedir(janela, '/api/projetos/novo-projeto-01/video-final')
  return aqui(filme.caminho)
}

/** The film shows each word by itself, when it is heard. */
async function conferirPalavras(filme: string): Promise<void> {
  const projeto = path.resolve(filme, '../..')
  const ler = async (nome: string) => JSON.parse(await readFile(path.join(projeto, 'qv/metadata', nome), 'utf8'))
  conferir('as palavras foram ouvidas no som', (await ler('narration_alignment.json')).method === 'whisper')
  const { offsetMsIntro } = await ler('sync_report.json')
  const letras = comecosDasLetras(filme)
  const vozes = comecosDaVoz(path.join(projeto, 'narracao.mp3')).map((inicio) => inicio + offsetMsIntro / 1000)
  const atrasos = [0, -1].map((i) => Math.round(1000 * ((letras.at(i) ?? Number.NaN) - (vozes.at(i) ?? Number.NaN))))
  const noSom = atrasos.every((ms) => Math.abs(ms) <= 50)
  conferir(`a primeira e a última palavra aparecem com o som (${atrasos.join(' e ')} ms)`, noSom)
}

/** A monologue, as the queue makes it overnight. */
async function conferirFila(janela: Page): Promise<void> {
  await pedir(janela, '/api/fila', { tema: 'Sua vida como padeiro', duracaoMinutos: 1, tom: 'neutro', modo: 'premium' })
  const { status, erro } = await esperarPor('o fim da fila', async () => {
    const [item] = (await pedir(janela, '/api/fila')).itens
    return /^(concluido|erro)$/.test(item.status) && item
  })
  conferir(`a fila faz um monólogo até o filme ${erro ?? ''}`, status === 'concluido' && !erro)
}

/** Offers the same installer as the next version. */
async function oferecerAtualizacao(casa: string): Promise<void> {
  const bytes = await readFile(instalador)
  const sha512 = createHash('sha512').update(bytes).digest('hex')
  const oferta = { versao: '99.0.0', arquivo: 'Lumora.exe', sha512, tamanho: bytes.length }
  const servidor = createServer(({ url }, resposta) =>
    resposta.end(url === '/Lumora.exe' ? bytes : JSON.stringify(oferta)),
  ).unref()
  await new Promise<void>((pronto) => servidor.listen(0, '127.0.0.1', pronto))
  const feed = `http://127.0.0.1:${(servidor.address() as AddressInfo).port}/lumora.json`
  await writeFile(path.join(casa, 'atualizacao.json'), JSON.stringify({ feed }))
}

async function percorrer(): Promise<void> {
  await prepararWine()
  const casa = path.join(await usuario(), LUMORA)
  const dados = path.join(await usuario(), 'AppData/Roaming/lumora')
  wine(instalador, '/S')
  conferir('a Lumora se instala sem perguntas', existsSync(path.join(casa, 'bin/ffprobe.exe')))

  // Stands in for Explorer: notes what it was called with, and stays.
  const trocas = noDisco('trocas')
  await cp(path.join(casa, 'app/lumora.exe'), path.join(trocas, 'explorer.exe'))
  await writeFile(noDisco('wine.cjs'), `${SEM_INTERVALO}\n${EXPLORADOR}`)
  abrir(casa)
  const janela = await pegarJanela(dados)
  await conferirAmbiente(janela)

  const filme = await filmar(janela)
  const sonda = ['-v', 'error', '-show_entries', 'stream=codec_name:format=duration', '-of', 'compact', filme]
  console.log(execFileSync('ffprobe', sonda, { encoding: 'utf8' }).trim())
  await conferirPalavras(filme)
  await conferirFila(janela)

  await pedir(janela, '/api/abrir-pasta', { slug: 'novo-projeto-01' })
  await esperarPor('a pasta aberta', async () =>
    (await readFile(noDisco('aberto.txt'), 'utf8')).includes('novo-projeto-01'),
  )
  conferir('o Explorer abre a pasta do projeto', true)

  janela.evaluate(() => void lumora.app.reiniciar()).catch(() => {})
  const reaberta = await pegarJanela(dados)
  conferir('a Lumora reinicia, e o Explorer fica aberto', (await correndo('novo-projeto-01')).length)

  await oferecerAtualizacao(casa)
  const marca = path.join(casa, 'app/antiga.txt')
  await writeFile(marca, '')
  await reaberta.evaluate(() => lumora.atualizacoes.verificar())
  const fechou = () => !reaberta.context().browser()?.isConnected() // perhaps before its answer came
  await esperarPor(
    'a atualização',
    () => fechou() || reaberta.evaluate(async () => (await lumora.atualizacoes.reiniciarEAtualizar()).ok),
  )
  const nova = await pegarJanela(dados)
  conferir('a Lumora se atualiza e reabre', !existsSync(marca))

  pedir(nova, '/api/quorvel/rebuild-timeline', { slug: 'novo-projeto-01' }).catch(() => {})
  await esperarPor('outro filme', async () => (await correndo('ffmpeg.exe')).length)
  await nova.close()
  await esperarPor('o fim', async () => {
    const restam = await Promise.all(['main.mjs', 'server.js', 'ffmpeg.exe'].map(correndo))
    return !restam.flat().length
  })
  conferir('com a janela fecha-se tudo, até um filme em obra', true)
  wine(doWindows(path.join(casa, 'desinstalar.exe')), '/S')
  await esperarPor('a remoção', () => !existsSync(casa))
  conferir('a Lumora se remove, e o filme fica', existsSync(filme))
}

try {
  await percorrer()
} catch (erro) {
  console.error(`✗ ${(erro as Error).message}`)
  process.exitCode = 1
} finally {
  execFileSync('wineserver', ['-k'], { env })
  await simulador.parar()
  await rm(prefixo, { recursive: true, force: true, maxRetries: 5 })
}
