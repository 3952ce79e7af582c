import { generateKeyPairSync, randomBytes, sign } from 'node:crypto'

/** One element of the certificate's binary form: tag, length, contents. */
function der(tag: number, ...partes: Uint8Array[]): Buffer {
  const corpo = Buffer.concat(partes)
  const tamanho: number[] = []
  for (let resto = corpo.length; resto > 0; resto >>= 8) tamanho.unshift(resto & 255)
  const cabeca = corpo.length < 128 ? [corpo.length] : [128 + tamanho.length, ...tamanho]
  return Buffer.concat([Buffer.from([tag, ...cabeca]), corpo])
}

const sequencia = (...partes: Uint8Array[]) => der(0x30, ...partes)
const identificador = (hex: string) => der(0x06, Buffer.from(hex, 'hex'))
const verdadeiro = der(0x01, Buffer.from([255]))

const COM_SHA256 = sequencia(identificador('2a8648ce3d040302')) // ecdsa-with-SHA256
const NOME = sequencia(der(0x31, sequencia(identificador('550403'), der(0x0c, Buffer.from('Simulador da Lumora')))))

const data = (dias: number) => {
  const texto = new Date(Date.now() + dias * 86_400_000).toISOString().replace(/[-:T]|\.\d+/g, '')
  return der(0x18, Buffer.from(texto))
}

/** A certificate for 127.0.0.1 and localhost that vouches for itself. */
export function criarCertificado(): { key: string; cert: string } {
  const { privateKey, publicKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' })
  const autoridade = sequencia(identificador('551d13'), verdadeiro, der(0x04, sequencia(verdadeiro)))
  const nomes = sequencia(der(0x87, Buffer.from([127, 0, 0, 1])), der(0x82, Buffer.from('localhost')))
  const conteudo = sequencia(
    der(0xa0, der(0x02, Buffer.from([2]))), // version 3
    der(0x02, Buffer.from([1]), randomBytes(8)),
    COM_SHA256,
    NOME,
    sequencia(data(-1), data(365)),
    NOME,
    publicKey.export({ type: 'spki', format: 'der' }),
    der(0xa3, sequencia(autoridade, sequencia(identificador('551d11'), der(0x04, nomes)))),
  )
  const assinatura = der(0x03, Buffer.from([0]), sign('sha256', conteudo, privateKey))
  const linhas = sequencia(conteudo, COM_SHA256, assinatura).toString('base64').replace(/.{64}/g, '$&\n')
  return {
    key: privateKey.export({ type: 'pkcs8', format: 'pem' }).toString(),
    cert: `-----BEGIN CERTIFICATE-----\n${linhas}\n-----END CERTIFICATE-----\n`,
  }
}
