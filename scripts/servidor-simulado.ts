import { type ChildProcess, spawn } from 'node:child_process'
import { request } from 'node:http'
import path from 'node:path'
import type { CorpoDe, ParametrosDe, RespostaDe, Rota } from '@/comum/contratos/rotas'

/** Every folder of the application, inside one. */
export const pastasEm = (pasta: string) => ({
  LUMORA_STORAGE_ROOT: path.join(pasta, 'storage'),
  LUMORA_APP_DATA_DIR: path.join(pasta, 'data'),
  LUMORA_PROJECTS_DIR: path.join(pasta, 'projetos'),
  LUMORA_ROTEIROS_DIR: path.join(pasta, 'roteiros'),
  LUMORA_DOCUMENTS_DIR: path.join(pasta, 'documentos'),
})

const processos: ChildProcess[] = []

/** Starts a program and gives the first line of its output that fits. */
function iniciar(args: string[], env: NodeJS.ProcessEnv, esperada: RegExp): Promise<string> {
  const processo = spawn(process.execPath, args, { env, stdio: ['ignore', 'pipe', 'inherit'] })
  processos.push(processo)
  return new Promise((resolver, recusar) => {
    processo.on('exit', () => recusar(new Error(`${args[0]} terminou antes da hora.`)))
    processo.stdout.on('data', (texto) => {
      const achada = esperada.exec(String(texto))
      if (achada) resolver(achada[0])
    })
  })
}

export const encerrar = () => {
  for (const processo of processos) processo.removeAllListeners('exit').kill()
}

/** The built server on folders of its own, with simulated services. Gives its address. */
export async function iniciarServidor(pasta: string): Promise<string> {
  const linha = await iniciar(
    ['node_modules/tsx/dist/cli.mjs', 'simulador/comando.ts', '--porta', '0'],
    { ...process.env, SIMULADOR_RESPIRO_MS: '700' },
    /^\{.+\}/,
  )
  const env = { ...process.env, ...JSON.parse(linha).env, ...pastasEm(pasta) }
  const next = ['node_modules/next/dist/bin/next', 'start', '--hostname', '127.0.0.1', '--port', '0']
  return iniciar(next, env, /http:\/\/127\.0\.0\.1:\d+/)
}

type Pedido<R extends Rota> = { [Nome in ParametrosDe<R>]: string } & { corpo?: CorpoDe<R> }

/** Asks the server as the page does. `fetch` would give up after five minutes; a film may take longer. */
export function pedir<R extends Rota>(url: string, rota: R, pedido: Pedido<R>): Promise<RespostaDe<R>> {
  const [method, caminho = ''] = rota.split(' ')
  const valores = pedido as Record<string, unknown>
  const endereco = url + caminho.replace(/<(\w+)>/g, (_, nome) => encodeURIComponent(String(valores[nome])))
  return new Promise((resolver, recusar) => {
    const envio = request(endereco, { method, headers: { 'content-type': 'application/json' } }, async (resposta) => {
      const partes: Buffer[] = []
      for await (const parte of resposta) partes.push(parte)
      const texto = Buffer.concat(partes).toString()
      if (resposta.statusCode === 200) return resolver(JSON.parse(texto))
      recusar(new Error(`${rota} respondeu ${resposta.statusCode}: ${texto.slice(0, 300)}`))
    })
    envio.on('error', recusar)
    envio.end(pedido.corpo === undefined ? undefined : JSON.stringify(pedido.corpo))
  })
}
