import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, expect, test, vi } from 'vitest'
import { buscarHospedado } from './buscar-hospedado'

const pedidos: string[] = []
const servidor = createServer(({ url = '' }, resposta) => {
  pedidos.push(url)
  if (url === '/desvio') resposta.writeHead(302, { location: `http://127.0.0.1:${porta}/roteador` }).end()
  else if (url === '/perto') resposta.writeHead(302, { location: 'imagem' }).end()
  else resposta.end('imagem')
})
await new Promise<void>((pronto) => servidor.listen(0, pronto))
const { port: porta } = servidor.address() as AddressInfo
afterAll(() => servidor.close())

test('no answer of a service leads to this computer or its network, not even by a redirect', async () => {
  vi.stubEnv('LUMORA_URL_TOGETHER', `http://localhost:${porta}`)
  for (const endereco of [
    `http://127.0.0.1:${porta}/a`,
    `http://[::ffff:127.0.0.1]:${porta}/b`,
    'http://192.168.0.1/',
  ]) {
    await expect(buscarHospedado(endereco)).rejects.toThrow('endereço desta rede')
  }
  await expect(buscarHospedado(`http://localhost:${porta}/desvio`)).rejects.toThrow('endereço desta rede')
  expect(await (await buscarHospedado(`http://localhost:${porta}/perto`)).text()).toBe('imagem')
  expect(pedidos).toEqual(['/desvio', '/perto', '/imagem'])
})
