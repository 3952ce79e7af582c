import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { type AddressInfo, createServer, type Socket } from 'node:net'
import type { Readable, Writable } from 'node:stream'

const FIM_DOS_ARGUMENTOS = '\0\0'

/** Starts this system's browser with the arguments that `edge.c` sends, and joins the two. */
function atender(conexao: Socket, aqui: (caminho: string) => string): void {
  let inicio = Buffer.of()
  const ler = (parte: Buffer) => {
    inicio = Buffer.concat([inicio, parte])
    const fim = inicio.indexOf(FIM_DOS_ARGUMENTOS)
    if (fim < 0) return
    conexao.off('data', ler)
    const args = inicio.subarray(0, fim).toString().split('\0')
    const navegador = spawn('chromium', [...args.map(aqui), '--no-sandbox'], {
      stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
    })
    const ida = navegador.stdio[3] as Writable
    const volta = navegador.stdio[4] as Readable
    for (const ponta of [conexao, ida, volta]) ponta.on('error', () => {}) // either side may end first
    ida.write(inicio.subarray(fim + FIM_DOS_ARGUMENTOS.length))
    conexao.pipe(ida)
    volta.pipe(conexao)
    navegador.on('exit', () => conexao.end())
  }
  conexao.on('data', ler)
}

/** Gives the port at which the stand-in for Edge finds a browser. `aqui` turns its Windows paths into this system's. */
export async function iniciarRele(aqui: (caminho: string) => string): Promise<number> {
  const servidor = createServer((conexao) => atender(conexao, aqui)).unref()
  await once(servidor.listen(0, '127.0.0.1'), 'listening')
  return (servidor.address() as AddressInfo).port
}
