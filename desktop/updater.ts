import { appendFileSync, mkdirSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import path from 'node:path'
import type { Desfecho, ObjetoLumora, StatusAtualizacao } from '@/comum/objeto-lumora'
import {
  baixarInstalador,
  CONFIGURACAO,
  confereComOferta,
  lerEnderecoDoFeed,
  type Oferta,
  procurarAtualizacao,
} from './baixar-atualizacao'
import type { Janela } from './host/janela'

type RespostaInstalacao = Awaited<ReturnType<ObjetoLumora['atualizacoes']['reiniciarEAtualizar']>>

interface Ambiente {
  userDataDir: string
  pastaRecursos: string
  versaoInstalada: string
  /** Ends the application, runs the installer, and lets it start the new version. */
  instalar(instalador: string): void
}

const PASSO_DO_LOG = 25

let ambiente: Ambiente
let janela: Pick<Janela, 'avisar'> | undefined
let baixando = false
let pronta: { instalador: string; oferta: Oferta } | undefined
let ultimoPercentualNoLog = -1

const pastaDados = (nome: string) => path.join(ambiente.userDataDir, nome)

/** The only trace of updates: phases, versions and friendly messages, never an address or a raw error. */
function logUpdater(texto: string): void {
  try {
    mkdirSync(pastaDados('logs'), { recursive: true })
    appendFileSync(path.join(pastaDados('logs'), 'updater.log'), `[${new Date().toISOString()}] ${texto}\n`)
  } catch {
    // an update does not fail because nobody can read of it
  }
}

const enviarStatus = (status: StatusAtualizacao) => janela?.avisar(status)

function anunciar(status: StatusAtualizacao, linha: string): void {
  logUpdater(linha)
  enviarStatus(status)
}

const MENSAGENS: [RegExp, string][] = [
  [
    new RegExp(`ENOENT|Cannot find|${CONFIGURACAO.replace('.', '\\.')}`, 'i'),
    'Atualização automática ainda não configurada nesta versão.',
  ],
  [
    /ENOTFOUND|ECONNREFUSED|ETIMEDOUT|network/i,
    'Não foi possível conectar ao servidor de atualizações. Verifique sua internet e tente novamente.',
  ],
]

/** What the user reads instead of a technical error. */
export function mensagemAmigavel(erro: unknown): string {
  const texto = (erro instanceof Error && erro.message) || String(erro)
  return MENSAGENS.find(([forma]) => forma.test(texto))?.[1] ?? 'Não foi possível verificar atualizações no momento.'
}

function aoProgredir(real: number): void {
  const percentual = Math.round(real)
  if (percentual >= ultimoPercentualNoLog + PASSO_DO_LOG) {
    ultimoPercentualNoLog = percentual
    logUpdater(`baixando atualização: ${percentual}%`)
  }
  enviarStatus({ fase: 'baixando', percentual })
}

/** One download at a time; whoever asks again meanwhile sees the progress of the first. */
async function baixar(oferta: Oferta): Promise<void> {
  if (baixando) return
  baixando = true
  try {
    pronta = { instalador: await baixarInstalador(oferta, pastaDados('atualizacao'), aoProgredir), oferta }
    const { versao } = oferta
    anunciar({ fase: 'pronta', versao }, `download concluído e verificado — pronta pra instalar: ${versao}`)
  } catch (erro) {
    const mensagem = mensagemAmigavel(erro)
    anunciar({ fase: 'erro', mensagem }, `erro: ${mensagem}`)
  } finally {
    baixando = false
  }
}

export function configurarAutoUpdater(janelaPrincipal: Pick<Janela, 'avisar'>, onde: Ambiente): void {
  janela = janelaPrincipal
  ambiente = onde
}

/** Looks for a newer version; one that is found downloads by itself. The page follows by its status messages. */
export async function verificarAtualizacoes(): Promise<Desfecho> {
  anunciar({ fase: 'verificando' }, 'verificando atualizações')
  try {
    const feed = await lerEnderecoDoFeed(ambiente.pastaRecursos)
    const oferta = await procurarAtualizacao(feed, ambiente.versaoInstalada)
    if (oferta) {
      anunciar({ fase: 'disponivel', versao: oferta.versao }, `atualização disponível: ${oferta.versao}`)
      baixar(oferta)
    } else {
      anunciar({ fase: 'indisponivel' }, 'nenhuma atualização disponível — versão atual já é a mais recente')
    }
    return { ok: true }
  } catch (erro) {
    const mensagem = mensagemAmigavel(erro)
    anunciar({ fase: 'erro', mensagem }, `falha ao verificar: ${mensagem}`)
    return { ok: false, erro: mensagem }
  }
}

/** Installs the downloaded version, if there is one and no generation would be torn apart. */
export async function reiniciarEAtualizar(geracaoAtiva: boolean): Promise<RespostaInstalacao> {
  if (!pronta) {
    logUpdater('instalação recusada: download ainda não terminou')
    return { ok: false, motivo: 'nao-pronta' }
  }
  if (geracaoAtiva) {
    logUpdater('instalação recusada: geração em andamento')
    return { ok: false, motivo: 'geracao-ativa' }
  }
  const { instalador, oferta } = pronta
  if (!(await confereComOferta(instalador, oferta).catch(() => false))) {
    // It has changed since it was downloaded.
    pronta = undefined
    await rm(instalador, { force: true })
    const mensagem = mensagemAmigavel('')
    anunciar({ fase: 'erro', mensagem }, `erro: ${mensagem}`)
    return { ok: false, motivo: 'nao-pronta' }
  }
  logUpdater('instalação confirmada pelo usuário — chamando o instalador silencioso')
  setImmediate(ambiente.instalar, instalador) // the page gets its answer first
  return { ok: true }
}

export const versaoAtual = (): string => ambiente.versaoInstalada
