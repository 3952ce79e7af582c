import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import { createServer as criarHttp, type IncomingMessage, type ServerResponse } from 'node:http'
import { createServer as criarHttps } from 'node:https'
import { type AddressInfo, createServer, type Socket } from 'node:net'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { criarCertificado } from './certificado'
import { type Falha, formatoFalha, type OrdemDeFalha } from './falhas'
import { type Registro, responder } from './responder'
import type { Epoca } from './servico'
import { SERVICOS } from './servicos'

export interface Simulador {
  porta: number
  /** Every variable that makes a server use this simulator, test keys included. */
  env: Record<string, string>
  /** Orders a failure for the next requests that fit. */
  falhar: (ordem: OrdemDeFalha) => void
  /** Lets every request go on that an order holds, and holds no further one. */
  soltar: () => void
  /** What the services were asked since the start or the last `limpar`. */
  pedidos: () => Registro[]
  /** Forgets orders and requests; what was held goes on. */
  limpar: () => void
  parar: () => Promise<void>
}

/** Both protocols on one port: a TLS connection begins with the byte 22, and no HTTP request does. */
function ouvirNosDois(atender: (pedido: IncomingMessage, resposta: ServerResponse) => void, tls: object) {
  const http = criarHttp(atender)
  const https = criarHttps(tls, atender)
  const abertas = new Set<Socket>()
  const porteiro = createServer((conexao) => {
    abertas.add(conexao)
    conexao.on('close', () => abertas.delete(conexao)).on('error', () => {})
    conexao.once('data', (inicio) => {
      conexao.pause()
      conexao.unshift(inicio)
      const servidor = inicio[0] === 22 ? https : http
      servidor.emit('connection', conexao)
      process.nextTick(() => conexao.resume())
    })
  })
  return { porteiro, abertas }
}

interface Opcoes {
  porta?: number
  epoca?: Epoca
}

/** Starts the stand-ins of every outside service on the loopback interface; port 0 takes a free one. */
export async function iniciarSimulador({ porta = 0, epoca = 'hoje' }: Opcoes = {}): Promise<Simulador> {
  const certificado = criarCertificado()
  const falhas: Falha[] = []
  const registros: Registro[] = []
  const seguradas: (() => void)[] = []
  const falhar = (ordem: OrdemDeFalha) => void falhas.push(formatoFalha.parse(ordem))
  const soltar = () => {
    for (const falha of falhas) if (falha.tipo === 'segurar') falha.vezes = 0
    for (const continuar of seguradas.splice(0)) continuar()
  }
  const limpar = () => {
    soltar()
    falhas.length = 0
    registros.length = 0
  }

  const { porteiro, abertas } = ouvirNosDois(
    (pedido, resposta) => responder(pedido, resposta, { epoca, falhas, registros, seguradas, falhar, limpar }),
    certificado,
  )
  await new Promise<void>((pronto, recusar) => {
    porteiro.once('error', recusar).listen(porta, '127.0.0.1', pronto)
  })
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-simulador-'))
  const arquivoCertificado = path.join(pasta, 'certificado.pem')
  await writeFile(arquivoCertificado, certificado.cert)

  const { port } = porteiro.address() as AddressInfo
  const endereco = `127.0.0.1:${port}`
  const env: Record<string, string> = { NODE_EXTRA_CA_CERTS: arquivoCertificado }
  for (const { nome, ambiente } of SERVICOS) {
    env[`LUMORA_URL_${nome}`] = `http://${endereco}`
    for (const [variavel, valor] of Object.entries(ambiente ?? {})) {
      env[variavel] = valor.replace('{endereco}', endereco)
    }
  }

  const parar = async () => {
    for (const conexao of abertas) conexao.destroy()
    await new Promise((fechado) => porteiro.close(fechado))
    await rm(pasta, { recursive: true, force: true })
  }
  return { porta: port, env, falhar, soltar, pedidos: () => registros, limpar, parar }
}
