import { lookup } from 'node:dns/promises'
import { BlockList, isIP } from 'node:net'
import { fetchComTimeout } from './fetch-com-timeout'
import { ehHostTrocado } from './servicos'

/** This computer and the network around it. */
const DAQUI = new BlockList()
DAQUI.addSubnet('0.0.0.0', 8)
DAQUI.addSubnet('10.0.0.0', 8)
DAQUI.addSubnet('127.0.0.0', 8)
DAQUI.addSubnet('169.254.0.0', 16)
DAQUI.addSubnet('172.16.0.0', 12)
DAQUI.addSubnet('192.168.0.0', 16)
DAQUI.addSubnet('::', 127, 'ipv6')
DAQUI.addSubnet('fc00::', 7, 'ipv6')
DAQUI.addSubnet('fe80::', 10, 'ipv6')

/** Whether a host, written as an address, is this computer or one of the network around it. */
export const ehEnderecoDaqui = (host: string): boolean =>
  isIP(host) !== 0 && DAQUI.check(host, isIP(host) === 6 ? 'ipv6' : 'ipv4')

const DESVIOS = 5
/** Nine hours of speech, or more than any picture. */
const MAIOR_ARQUIVO = 512 * 2 ** 20
/** Long films come slowly through a thin line. */
const LIMITE_DO_ARQUIVO_MS = 3_600_000

/** A router or another program of this computer obeys whoever asks from here. Over https, the certificate keeps them out. */
async function exigirDeFora({ protocol, hostname }: URL): Promise<void> {
  if (protocol !== 'http:' || ehHostTrocado(hostname)) return
  const enderecos = await lookup(hostname.replace(/[[\]]/g, ''), { all: true }).catch(() => []) // the request itself tells
  if (enderecos.some(({ address, family }) => DAQUI.check(address, family === 6 ? 'ipv6' : 'ipv4'))) {
    throw new Error('O serviço indicou um endereço desta rede, que a Lumora não consulta.')
  }
}

function limitar(resposta: Response): Response {
  let recebidos = 0
  const contar = new TransformStream<Uint8Array, Uint8Array>({
    transform(parte, saida) {
      recebidos += parte.length
      if (recebidos > MAIOR_ARQUIVO) throw new Error('O serviço enviou um arquivo grande demais.')
      saida.enqueue(parte)
    },
  })
  return resposta.ok && resposta.body ? new Response(resposta.body.pipeThrough(contar), resposta) : resposta
}

/** Fetches what a service keeps at an address that its answer names, without any key. */
export async function buscarHospedado(endereco: string): Promise<Response> {
  let url = new URL(endereco)
  for (let desvio = 0; ; desvio++) {
    await exigirDeFora(url)
    const opcoes = { cache: 'no-store', redirect: 'manual' } as const
    const resposta = await fetchComTimeout(url.href, opcoes, undefined, LIMITE_DO_ARQUIVO_MS)
    const destino = resposta.status >= 300 && resposta.status < 400 && resposta.headers.get('location')
    if (!destino || desvio === DESVIOS) return limitar(resposta)
    await resposta.body?.cancel()
    url = new URL(destino, url)
  }
}
