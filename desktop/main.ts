import { existsSync, readFileSync } from 'node:fs'
import path from 'node:path'
import { estado } from './estado'
import { abrirEndereco, iniciarSolto } from './host/abrir'
import { fecharDialogos, mostrarErro } from './host/dialogos'
import { criarJanela } from './host/janela'
import { exigirTela } from './host/navegador'
import { pastaDadosUsuario, pastaDocumentos } from './host/pastas'
import { instanciaUnica } from './instancia'
import { registrarIpcAtualizacoes } from './ipc/atualizacoes'
import { atender } from './ipc/canais'
import { registrarIpcPreferencias } from './ipc/preferencias'
import { registrarIpcProvedoresPublicos } from './ipc/provedores-publicos'
import {
  registrarIpcFfmpeg,
  registrarIpcFinalizarVideo,
  registrarIpcMusica,
  registrarIpcReferenciaVideos,
  registrarIpcSfx,
} from './ipc/seletores'
import { pastaProjetosEfetiva } from './preferencias-store'
import { subirServidorLocal } from './process-manager'
import { type BridgeSegredos, iniciarBridgeSegredos } from './secret-bridge'
import { protegerStreamsContraPipeFechado } from './stream-guard'
import { configurarAutoUpdater, verificarAtualizacoes } from './updater'

/** The folder that holds the shell's own: the server works in it. */
const PROJECT_ROOT = path.join(import.meta.dirname, '..')

/** Only the installed application carries a server made for it. */
const empacotado = existsSync(path.join(PROJECT_ROOT, 'server.js'))
const pastaRecursos = empacotado ? path.dirname(PROJECT_ROOT) : PROJECT_ROOT

/** `npm run dev` opens the window on the development server. */
const modo = process.env.npm_lifecycle_event === 'dev' ? 'dev' : 'start'

const userDataDir = pastaDadosUsuario()

async function ambienteDoServidor({ url, token }: BridgeSegredos): Promise<NodeJS.ProcessEnv> {
  const recurso = (programa: string) => path.join(pastaRecursos, 'bin', programa)
  return {
    ...process.env,
    LUMORA_ELECTRON: '1',
    LUMORA_APP_DATA_DIR: path.join(userDataDir, 'data'),
    LUMORA_PROJECTS_DIR: await pastaProjetosEfetiva(userDataDir),
    LUMORA_ROTEIROS_DIR: path.join(userDataDir, 'roteiros'),
    LUMORA_DOCUMENTS_DIR: await pastaDocumentos(),
    LUMORA_STORAGE_ROOT: path.join(userDataDir, 'storage'),
    LUMORA_SECRET_BRIDGE_URL: url,
    LUMORA_SECRET_BRIDGE_TOKEN: token,
    ...(modo === 'dev' && { LUMORA_DIST_DIR: '.next-desktop' }), // beside a development server without the window
    ...(empacotado && {
      LUMORA_RESOURCES_DIR: pastaRecursos,
      FFMPEG_PATH: recurso('ffmpeg.exe'),
      FFPROBE_PATH: recurso('ffprobe.exe'),
    }),
  }
}

async function iniciar(): Promise<void> {
  estado.bridgeSegredos = await iniciarBridgeSegredos(userDataDir)
  registrarIpcPreferencias(userDataDir, () => sair(relancar))
  registrarIpcProvedoresPublicos()
  registrarIpcAtualizacoes()
  registrarIpcMusica()
  registrarIpcSfx()
  registrarIpcReferenciaVideos()
  registrarIpcFfmpeg()
  registrarIpcFinalizarVideo()

  const env = await ambienteDoServidor(estado.bridgeSegredos)
  estado.processoServidor = await subirServidorLocal({ projectRoot: PROJECT_ROOT, env, modo })
  const { porta } = estado.processoServidor
  const perfil = path.join(userDataDir, 'janela')
  const janela = await criarJanela({ porta, perfil, atender, abrirNoSistema: abrirEndereco })
  estado.janelaPrincipal = janela
  janela.fechada.then(() => {
    estado.janelaPrincipal = undefined
    sair()
  })

  const { version } = JSON.parse(readFileSync(path.join(PROJECT_ROOT, 'package.json'), 'utf8'))
  const instalar = (instalador: string) => sair(() => atualizar(instalador))
  configurarAutoUpdater(janela, { userDataDir, pastaRecursos, versaoInstalada: version, instalar })
  if (empacotado) verificarAtualizacoes()
}

/** Ends everything that this run has started. */
async function encerrarTudo(): Promise<void> {
  const { janelaPrincipal, processoServidor, bridgeSegredos, trava } = estado
  fecharDialogos()
  await janelaPrincipal?.fechar() // the server still takes what its page stores
  await processoServidor?.encerrar()
  await bridgeSegredos?.fechar()
  await trava?.soltar()
}

let saida: Promise<never> | undefined
let emSeguida: (() => unknown) | undefined

/** The one way out. What shall run afterwards starts when port and lock are free, and whoever asked first is served. */
function sair(depois?: () => unknown): Promise<never> {
  saida ??= (async () => {
    emSeguida = depois
    await encerrarTudo()
    await emSeguida?.()
    process.exit()
  })()
  return saida
}

function relancar(): void {
  const env = { ...process.env, LUMORA_REABERTA: '1' }
  iniciarSolto(process.execPath, [...process.execArgv, ...process.argv.slice(1)], env)
}

/** A later start wants to see the window. One that is on its way out comes back. */
function aparecer(): void {
  if (saida) emSeguida ??= relancar
  else estado.janelaPrincipal?.trazerParaFrente().catch(() => {})
}

/** The installer opens the new version. One that can't be started leaves the user with the old one. */
async function atualizar(instalador: string): Promise<void> {
  const falha = await iniciarSolto(instalador, ['/S', '/REABRIR'])
  if (falha === undefined) return
  await mostrarErro('Lumora — falha ao atualizar', falha)
  relancar()
}

/** A signal to `npm start` ends npm and its command line, and reaches nobody else. The window was meant. */
function seguirNpm(): void {
  const { npm_lifecycle_event: comando, LUMORA_REABERTA: reaberta } = process.env
  const pai = process.ppid
  if (comando && !reaberta) setInterval(() => process.ppid !== pai && sair(), 250)
}

async function falharAoIniciar(erro: unknown): Promise<void> {
  console.error('[lumora] falha ao iniciar:', erro)
  await mostrarErro('Lumora — falha ao iniciar', erro instanceof Error ? erro.message : String(erro))
  process.exitCode = 1
  await sair()
}

protegerStreamsContraPipeFechado()
for (const sinal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(sinal, () => sair())
seguirNpm()

exigirTela()
try {
  estado.trava = await instanciaUnica(userDataDir, aparecer)
  if (!estado.trava) process.exit()
  await iniciar()
} catch (erro) {
  await falharAoIniciar(erro)
}
