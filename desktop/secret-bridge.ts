import { randomBytes, timingSafeEqual } from 'node:crypto'
import { once } from 'node:events'
import { createServer, type IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'
import path from 'node:path'
import { type CampoChave, ehCampoChave, montarStatusChaves, type StatusChave } from '@/comum/chaves'
import { mascarar } from '@/comum/mascarar'
import { comoRegistro, ehRegistro } from '@/comum/registro'
import { abrirCofre, type Cofre } from './host/cofre'
import { gravarJson, lerJson } from './json'

export interface BridgeSegredos {
  url: string
  /** Lives in memory only, and only as long as this run. */
  token: string
  fechar(): Promise<void>
}

interface ArquivoSegredos {
  /** Each key encrypted, in base64. */
  campos: Record<string, string>
  atualizadoEm?: string
}

type Resposta = [status: number, corpo: object]

const ehArquivoSegredos = (valor: unknown): valor is ArquivoSegredos => ehRegistro(valor) && ehRegistro(valor.campos)

function confere(cabecalho: string | undefined, token: string): boolean {
  const recebido = Buffer.from(cabecalho ?? '')
  const esperado = Buffer.from(`Bearer ${token}`)
  return recebido.length === esperado.length && timingSafeEqual(recebido, esperado)
}

/** The body as an object; anything else counts as an empty one, and its request as incomplete. */
async function lerCorpo(pedido: IncomingMessage): Promise<Record<string, unknown>> {
  const partes: Buffer[] = []
  for await (const parte of pedido) partes.push(parte)
  try {
    return comoRegistro(JSON.parse(Buffer.concat(partes).toString()))
  } catch {
    return {}
  }
}

/** What the bridge does with the user's keys. A key is in plain text only while one answer is being built. */
function atenderSegredos(arquivo: string, cofre: Cofre) {
  let ultimaMudanca: Promise<unknown> = Promise.resolve()

  /** One change after the other. A file that can't be read for a moment fails the change: it may be full of keys. */
  function mudar(fn: (campos: Record<string, string>) => Promise<void> | void): Promise<void> {
    const minha = ultimaMudanca.then(async () => {
      const lido = await lerJson(arquivo)
      const atual = ehArquivoSegredos(lido) ? lido : { campos: {} }
      await fn(atual.campos)
      await gravarJson(arquivo, { ...atual, atualizadoEm: new Date().toISOString() })
    })
    ultimaMudanca = minha.catch(() => {})
    return minha
  }

  async function lerCampos(): Promise<Record<string, string>> {
    const lido = await lerJson(arquivo).catch(() => undefined)
    return ehArquivoSegredos(lido) ? lido.campos : {}
  }

  /** A value of another account, or a damaged one, counts as no key. */
  async function decifrar(cifrado: string | undefined): Promise<string | null> {
    try {
      return cifrado ? await cofre.decifrar(Buffer.from(cifrado, 'base64')) : null
    } catch {
      return null
    }
  }

  async function situacao(): Promise<Resposta> {
    const campos = await lerCampos()
    const situacoes = new Map<CampoChave, StatusChave>()
    for (const [campo, cifrado] of Object.entries(campos)) {
      const valor = ehCampoChave(campo) ? await decifrar(cifrado) : null
      if (valor !== null)
        situacoes.set(campo as CampoChave, { definida: true, origem: 'config', preview: mascarar(valor) })
    }
    return [200, montarStatusChaves((campo) => situacoes.get(campo) ?? { definida: false, origem: 'nenhuma' })]
  }

  async function obter(campo: string | null): Promise<Resposta> {
    if (!ehCampoChave(campo)) return [400, { erro: 'campo inválido' }]
    return [200, { valor: await decifrar((await lerCampos())[campo]) }]
  }

  async function salvar({ campo, valor }: Record<string, unknown>): Promise<Resposta> {
    if (!ehCampoChave(campo) || typeof valor !== 'string') {
      return [400, { erro: 'corpo inválido — esperado {campo, valor}' }]
    }
    if (!(await cofre.disponivel())) {
      const erro = `Armazenamento seguro (${cofre.nome}) indisponível neste sistema — a chave NÃO foi salva. Verifique se o Windows Credential/DPAPI está acessível para este usuário.`
      return [503, { erro }]
    }
    await mudar(async (campos) => {
      campos[campo] = (await cofre.cifrar(valor)).toString('base64')
    })
    return [200, { ok: true }]
  }

  async function remover({ campo }: Record<string, unknown>): Promise<Resposta> {
    if (!ehCampoChave(campo)) return [400, { erro: 'campo inválido' }]
    await mudar((campos) => {
      delete campos[campo]
    })
    return [200, { ok: true }]
  }

  return async (pedido: IncomingMessage): Promise<Resposta> => {
    const [caminho, consulta] = (pedido.url ?? '').split('?', 2)
    switch (`${pedido.method} ${caminho}`) {
      case 'GET /status':
        return situacao()
      case 'GET /secret':
        return obter(new URLSearchParams(consulta).get('campo'))
      case 'POST /secret':
        return salvar(await lerCorpo(pedido))
      case 'DELETE /secret':
        return remover(await lerCorpo(pedido))
      default:
        return [404, { erro: 'rota desconhecida' }]
    }
  }
}

/**
 * Gives the server the user's keys, one at a time, over a loopback port that only the holder of the token can use.
 * They lie encrypted by the operating system, and nowhere else.
 */
export async function iniciarBridgeSegredos(
  userDataDir: string,
  cofre: Cofre = abrirCofre(userDataDir),
): Promise<BridgeSegredos> {
  const token = randomBytes(32).toString('hex')
  const atender = atenderSegredos(path.join(userDataDir, 'secrets.enc.json'), cofre)

  const servico = createServer(async (pedido, resposta) => {
    const [status, corpo] = await (confere(pedido.headers.authorization, token)
      ? atender(pedido)
      : Promise.resolve<Resposta>([401, { erro: 'não autorizado' }])
    ).catch((erro): Resposta => {
      console.error('[secret-bridge] erro interno:', erro instanceof Error ? erro.message : String(erro))
      return [500, { erro: 'erro interno no bridge de segredos' }]
    })
    const texto = JSON.stringify(corpo)
    resposta.writeHead(status, { 'Content-Type': 'application/json', 'Content-Length': Buffer.byteLength(texto) })
    resposta.end(texto)
  })
  servico.listen(0, '127.0.0.1')
  await once(servico, 'listening')

  return {
    url: `http://127.0.0.1:${(servico.address() as AddressInfo).port}`,
    token,
    fechar: () =>
      new Promise((resolver) => {
        servico.close(() => resolver())
        servico.closeAllConnections() // the server's idle ones would hold it open
      }),
  }
}
