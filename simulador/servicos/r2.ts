import { createHash, createHmac } from 'node:crypto'
import { guardarArquivo, rotaDosArquivos } from '../arquivos'
import { erroDoServico, type Pedido, type Resposta, type Rota, type ServicoSimulado } from '../servico'

// Two ways to publish a picture for a while: a private bucket that checks every signature, and a plain upload address.

const CHAVE = '0123456789abcdef0123456789abcdef'
const SEGREDO = 'c2ltdWxhZG9yLWRhLWx1bW9yYS1zZWdyZWRvLWRvLXIy'
const VALIDADE_MS = 15 * 60_000

const objetos = new Map<string, { tipo: string; bytes: Buffer }>()

const sha256 = (dados: string | Buffer) => createHash('sha256').update(dados).digest('hex')
const hmac = (chave: string | Buffer, dados: string) => createHmac('sha256', chave).update(dados).digest()
const codificar = (texto: string) =>
  encodeURIComponent(texto).replace(/[!'()*]/g, (sinal) => `%${sinal.charCodeAt(0).toString(16).toUpperCase()}`)

/** The time stamp of a signature, such as 20260811T093000Z, in milliseconds. */
const lerData = (data: string) =>
  Date.parse(data.replace(/^(\d{4})(\d\d)(\d\d)T(\d\d)(\d\d)(\d\d)Z$/, '$1-$2-$3T$4:$5:$6Z'))

/** What is wrong with a request's AWS signature, version 4; nothing when it is right. */
function defeitoDaAssinatura({ metodo, caminho, consulta, cabecalhos, corpo }: Pedido): string | undefined {
  const noCabecalho = /^AWS4-HMAC-SHA256 Credential=([^,]+),\s*SignedHeaders=([^,]+),\s*Signature=(\w+)$/.exec(
    cabecalhos.authorization ?? '',
  )
  const [credencial = '', assinados = '', recebida] =
    noCabecalho?.slice(1) ??
    ['Credential', 'SignedHeaders', 'Signature'].map((nome) => consulta.get(`X-Amz-${nome}`) ?? '')
  const [chave, dia, ...escopo] = credencial.split('/')
  if (chave !== CHAVE) return 'InvalidAccessKeyId'
  if (escopo.join('/') !== 'auto/s3/aws4_request') return 'AuthorizationHeaderMalformed'

  const data = String((noCabecalho && cabecalhos['x-amz-date']) || consulta.get('X-Amz-Date'))
  const validade = noCabecalho ? VALIDADE_MS : Number(consulta.get('X-Amz-Expires')) * 1000
  const idade = Date.now() - lerData(data)
  if (!(Math.abs(idade) <= Math.max(validade, 0)) || !data.startsWith(dia ?? '-')) return 'RequestTimeTooSkewed'

  const resumo = noCabecalho ? String(cabecalhos['x-amz-content-sha256']) : 'UNSIGNED-PAYLOAD'
  if (noCabecalho && resumo !== sha256(corpo)) return 'XAmzContentSHA256Mismatch'
  const pedidoCanonico = [
    metodo,
    caminho
      .split('/')
      .map((parte) => codificar(decodeURIComponent(parte)))
      .join('/'),
    [...consulta]
      .filter(([nome]) => nome !== 'X-Amz-Signature')
      .map(([nome, valor]) => `${codificar(nome)}=${codificar(valor)}`)
      .sort()
      .join('&'),
    ...assinados.split(';').map((nome) => `${nome}:${String(cabecalhos[nome] ?? '').trim()}`),
    '',
    assinados,
    resumo,
  ].join('\n')
  const aAssinar = ['AWS4-HMAC-SHA256', data, [dia, ...escopo].join('/'), sha256(pedidoCanonico)].join('\n')
  const chaveDoDia = [dia ?? '', ...escopo].reduce<string | Buffer>(hmac, `AWS4${SEGREDO}`)
  return hmac(chaveDoDia, aAssinar).toString('hex') === recebida ? undefined : 'SignatureDoesNotMatch'
}

const assinado = ({ cabecalhos, consulta }: Pedido) =>
  Boolean(cabecalhos.authorization?.startsWith('AWS4')) || consulta.has('X-Amz-Signature')

const naRotaDoObjeto = (metodo: string, agir: (pedido: Pedido) => Resposta): Rota => ({
  metodo,
  caminho: /^\/[a-z0-9][a-z0-9.-]+\/.+$/,
  quando: assinado,
  responder: (pedido) => {
    const defeito = defeitoDaAssinatura(pedido)
    return defeito
      ? { status: 403, tipo: 'application/xml', corpo: `<Error><Code>${defeito}</Code></Error>` }
      : agir(pedido)
  },
})

/** A bucket of this name does not exist. */
const SEM_BUCKET = /^\/inexistente\//

function ler({ caminho }: Pedido): Resposta {
  const objeto = objetos.get(caminho)
  const falta = SEM_BUCKET.test(caminho) ? 'NoSuchBucket' : 'NoSuchKey'
  if (!objeto) return { status: 404, tipo: 'application/xml', corpo: `<Error><Code>${falta}</Code></Error>` }
  return { tipo: objeto.tipo, corpo: objeto.bytes }
}

async function receberUpload({ cabecalhos, corpo, enderecoSeguro }: Pedido): Promise<Resposta> {
  const tipo = cabecalhos['content-type'] ?? ''
  const formulario = await new Response(new Uint8Array(corpo), { headers: { 'Content-Type': tipo } }).formData()
  const arquivo = formulario.get('file')
  if (!(arquivo instanceof Blob) || arquivo.size === 0) return erroDoServico(400, 'The field "file" is missing.')
  const url = guardarArquivo(enderecoSeguro, 'R2', {
    tipo: arquivo.type,
    bytes: Buffer.from(await arquivo.arrayBuffer()),
  })
  return { corpo: { url, expiresAt: new Date(Date.now() + 5_400_000).toISOString() } }
}

export const r2: ServicoSimulado = {
  nome: 'R2',
  ambiente: {
    AGNES_R2_ACCESS_KEY_ID: CHAVE,
    AGNES_R2_SECRET_ACCESS_KEY: SEGREDO,
    AGNES_TEMP_UPLOAD_ENDPOINT: 'http://{endereco}/upload-temporario',
  },
  rotas: [
    { metodo: 'POST', caminho: /^\/upload-temporario$/, responder: receberUpload },
    rotaDosArquivos('R2'),
    naRotaDoObjeto('HEAD', ler),
    naRotaDoObjeto('GET', ler),
    naRotaDoObjeto('PUT', ({ caminho, cabecalhos, corpo }) => {
      objetos.set(caminho, { tipo: cabecalhos['content-type'] ?? 'application/octet-stream', bytes: corpo })
      return { corpo: '' }
    }),
    naRotaDoObjeto('DELETE', ({ caminho }) => {
      objetos.delete(caminho)
      return { status: 204, corpo: '' }
    }),
  ],
}
