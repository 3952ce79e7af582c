import { createHmac } from 'node:crypto'
import { sha256 } from '@/lib/base/sha'

/** Who signs. */
export interface ChavesS3 {
  accessKeyId: string
  secretAccessKey: string
}

const ALGORITMO = 'AWS4-HMAC-SHA256'

const hmac = (chave: string | Buffer, texto: string) => createHmac('sha256', chave).update(texto).digest()

/** As signatures want it: `encodeURIComponent` leaves five signs as they are. */
export const codificarS3 = (texto: string): string =>
  encodeURIComponent(texto).replace(/[!'()*]/g, (sinal) => `%${sinal.charCodeAt(0).toString(16).toUpperCase()}`)

const emBasico = (momento: Date) => momento.toISOString().replace(/[-:]|\.\d+/g, '')

interface Assinavel {
  metodo: string
  url: URL
  /** In small letters; all of them are signed. */
  cabecalhos: Record<string, string>
  /** The hash of the body, or that it is not signed. */
  resumo: string
  data: string
  regiao: string
}

const escopoDe = ({ data, regiao }: Pick<Assinavel, 'data' | 'regiao'>) =>
  `${data.slice(0, 8)}/${regiao}/s3/aws4_request`

const nomesDe = (cabecalhos: Record<string, string>) => Object.keys(cabecalhos).sort().join(';')

function assinar(assinavel: Assinavel, secretAccessKey: string): string {
  const { metodo, url, cabecalhos, resumo, data } = assinavel
  const escopo = escopoDe(assinavel)
  const nomes = nomesDe(cabecalhos)
  const consulta = [...url.searchParams].map(([nome, valor]) => `${codificarS3(nome)}=${codificarS3(valor)}`).sort()
  const canonico = [
    metodo,
    url.pathname,
    consulta.join('&'),
    ...nomes.split(';').map((nome) => `${nome}:${cabecalhos[nome]?.trim()}`),
    '',
    nomes,
    resumo,
  ].join('\n')
  const chaveDoDia = escopo.split('/').reduce<string | Buffer>(hmac, `AWS4${secretAccessKey}`)
  return hmac(chaveDoDia, [ALGORITMO, data, escopo, sha256(canonico)].join('\n')).toString('hex')
}

/** The headers of a request that is signed with its whole body. */
export function cabecalhosAssinados(
  { accessKeyId, secretAccessKey }: ChavesS3,
  metodo: string,
  url: URL,
  {
    corpo = Buffer.alloc(0),
    tipo,
    regiao = 'auto',
    momento = new Date(),
  }: {
    corpo?: Buffer
    tipo?: string
    regiao?: string
    momento?: Date
  } = {},
): Record<string, string> {
  const data = emBasico(momento)
  const resumo = sha256(corpo)
  const proprios = { 'x-amz-content-sha256': resumo, 'x-amz-date': data, ...(tipo && { 'content-type': tipo }) }
  const assinavel = { metodo, url, cabecalhos: { ...proprios, host: url.host }, resumo, data, regiao }
  const credencial = `${accessKeyId}/${escopoDe(assinavel)}`
  const assinatura = assinar(assinavel, secretAccessKey)
  const partes = [`Credential=${credencial}`, `SignedHeaders=${nomesDe(assinavel.cabecalhos)}`]
  return { ...proprios, authorization: `${ALGORITMO} ${partes.join(', ')}, Signature=${assinatura}` }
}

/** An address at which anyone can read an object for so many seconds. */
export function enderecoAssinado(
  { accessKeyId, secretAccessKey }: ChavesS3,
  objeto: URL,
  segundos: number,
  { regiao = 'auto', momento = new Date() } = {},
): string {
  const data = emBasico(momento)
  const url = new URL(objeto)
  const parametros = {
    'X-Amz-Algorithm': ALGORITMO,
    'X-Amz-Credential': `${accessKeyId}/${escopoDe({ data, regiao })}`,
    'X-Amz-Date': data,
    'X-Amz-Expires': String(segundos),
    'X-Amz-SignedHeaders': 'host',
  }
  for (const [nome, valor] of Object.entries(parametros)) url.searchParams.set(nome, valor)
  const assinavel = { metodo: 'GET', url, cabecalhos: { host: url.host }, resumo: 'UNSIGNED-PAYLOAD', data, regiao }
  url.searchParams.set('X-Amz-Signature', assinar(assinavel, secretAccessKey))
  return url.href
}
