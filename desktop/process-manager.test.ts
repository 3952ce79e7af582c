import { spawnSync } from 'node:child_process'
import { once } from 'node:events'
import { existsSync } from 'node:fs'
import { mkdtemp, writeFile } from 'node:fs/promises'
import net from 'node:net'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { subirServidorLocal } from './process-manager'

/** An application whose server is this script. */
async function aplicacao(script: string) {
  const projectRoot = await mkdtemp(path.join(tmpdir(), 'lumora-servidor-'))
  await writeFile(path.join(projectRoot, 'server.js'), script)
  return { projectRoot, env: process.env }
}

/** Ended processes that nobody has collected yet still have an entry. */
const estaVivo = (pid: number) =>
  /^[^Z\s]/m.test(spawnSync('ps', ['-o', 'stat=', '-p', `${pid}`], { encoding: 'utf8' }).stdout)

const COM_FILHO = `
globalThis.__lumoraAntesDoFim = async () => {
  await new Promise((passar) => setTimeout(passar, 500))
  require('node:fs').writeFileSync('pago', '')
}
const filho = require('node:child_process').spawn('sleep', ['60'])
require('node:http').createServer((_, r) => { r.statusCode = 500; r.end(String(filho.pid)) }).listen(process.env.PORT, '127.0.0.1')`

test('the server takes the next free port, finishes what is paid, and all that it has started ends with it', async () => {
  const ocupada = net.createServer().listen(0, '127.0.0.1')
  await once(ocupada, 'listening')
  const { port: portaPreferida } = ocupada.address() as net.AddressInfo
  const app = await aplicacao(COM_FILHO)
  const { porta, proc, encerrar } = await subirServidorLocal({ ...app, portaPreferida })
  ocupada.close()
  expect(porta).toBeGreaterThan(portaPreferida)

  const neto = Number(await (await fetch(`http://127.0.0.1:${porta}`)).text())
  expect(estaVivo(neto)).toBe(true)
  await Promise.all([encerrar(), encerrar()])
  expect(existsSync(path.join(app.projectRoot, 'pago'))).toBe(true)
  expect(estaVivo(proc.pid as number)).toBe(false)
  await expect.poll(() => estaVivo(neto)).toBe(false)
})

test('a server that never answers is ended, one that gives up is not waited for', async () => {
  const mudo = await aplicacao(`console.log('pid', process.pid); setInterval(() => {}, 1000)`)
  const escrito = vi.spyOn(process.stdout, 'write').mockReturnValue(true)
  const espera = subirServidorLocal({ ...mudo, portaPreferida: 4350, timeoutProntoMs: 5000 })
  await expect(espera).rejects.toThrow(/^Servidor local não respondeu em 5000ms \(porta 43\d\d\)\.$/)
  const pid = Number(/\[local\] pid (\d+)/.exec(String(escrito.mock.calls))?.[1])
  escrito.mockRestore()
  expect(pid).toBeGreaterThan(0)
  expect(estaVivo(pid)).toBe(false)

  const caido = await aplicacao('process.exit(3)')
  await expect(subirServidorLocal(caido)).rejects.toThrow('Servidor local terminou antes de responder (código 3).')
})
