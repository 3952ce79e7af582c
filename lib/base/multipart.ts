import { randomUUID } from 'node:crypto'
import { createWriteStream } from 'node:fs'
import { mkdir, mkdtemp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import type { ReadableStream } from 'node:stream/web'
import busboy from 'busboy'
import { ErroApp } from './erro-app'
import { descartar } from './pastas'

export interface ArquivoRecebido {
  campo: string
  /** The name that the sender gave it. */
  nome: string
  tipo: string
  /** Where its bytes lie now; whoever received it moves or deletes it. */
  caminho: string
  bytes: number
}

interface Multipart {
  campos: Record<string, string>
  arquivos: ArquivoRecebido[]
}

interface Opcoes {
  /** Of a longer file only one byte more is kept, so that its length still tells. */
  limiteBytes?: number
}

/** Reads a multipart body; its files go straight to disk, into `pasta`, whatever their size. */
export async function receberMultipart(
  pedido: Request,
  pasta: string,
  { limiteBytes = Number.POSITIVE_INFINITY }: Opcoes = {},
): Promise<Multipart> {
  const tipo = pedido.headers.get('content-type') ?? ''
  if (!pedido.body || !tipo.startsWith('multipart/form-data'))
    throw new ErroApp(400, 'Envie um formulário com arquivo.')
  await mkdir(pasta, { recursive: true })

  const campos: Multipart['campos'] = {}
  const arquivos: ArquivoRecebido[] = []
  const gravacoes: Promise<void>[] = []
  const leitor = busboy({
    headers: { 'content-type': tipo },
    defParamCharset: 'utf8',
    limits: { fileSize: limiteBytes + 1 },
  })
  leitor.on('field', (campo, valor) => {
    campos[campo] = valor
  })
  leitor.on('file', (campo, fluxo, { filename, mimeType }) => {
    const arquivo = {
      campo,
      nome: filename ?? '',
      tipo: mimeType,
      caminho: path.join(pasta, `.envio.${process.pid}.${randomUUID()}.tmp`), // `removerRestos` knows it
      bytes: 0,
    }
    arquivos.push(arquivo)
    const destino = createWriteStream(arquivo.caminho)
    const gravacao = pipeline(fluxo, destino).then(() => {
      arquivo.bytes = destino.bytesWritten
    })
    gravacao.catch((erro) => leitor.destroy(erro)) // else the form waits for ever for a file that nobody reads
    gravacoes.push(gravacao)
  })

  try {
    await pipeline(Readable.fromWeb(pedido.body as ReadableStream), leitor)
    await Promise.all(gravacoes)
    return { campos, arquivos }
  } catch (erro) {
    await Promise.allSettled(gravacoes)
    await Promise.all(arquivos.map(({ caminho }) => descartar(caminho)))
    throw erro
  }
}

/** Refuses a file that is empty or too large. */
export function exigirTamanho(bytes: number, limiteBytes: number): void {
  if (bytes > limiteBytes) {
    throw new ErroApp(400, `Arquivo maior que o limite de ${Math.round(limiteBytes / 2 ** 20)} MB.`)
  }
  if (!bytes) throw new ErroApp(400, 'Arquivo enviado está vazio.')
}

/** What is said of a body that is no form, and of a form without the file. */
interface Recusas {
  semFormulario: string
  semArquivo: string
}

const RECUSAS: Recusas = {
  semFormulario: "Corpo inválido — envie multipart/form-data com o campo 'arquivo'.",
  semArquivo: "Nenhum arquivo enviado no campo 'arquivo'.",
}

export const RECUSAS_BREVES: Recusas = {
  semFormulario: 'Requisição inválida (esperado multipart/form-data).',
  semArquivo: "Campo 'arquivo' obrigatório.",
}

interface Recepcao {
  /** Where the file waits; by default in a folder that goes with it. */
  pasta?: string
  recusas?: Recusas
}

/**
 * Hands over the one file of a form, sent in the field `arquivo`. It lies in a passing place until `usar` has ended:
 * what is to stay is copied or moved.
 */
export async function comArquivoEnviado<T>(
  pedido: Request,
  limiteBytes: number,
  usar: (arquivo: ArquivoRecebido) => Promise<T>,
  { pasta, recusas = RECUSAS }: Recepcao = {},
): Promise<T> {
  const espera = pasta ?? (await mkdtemp(path.join(tmpdir(), 'lumora-envio-')))
  const recebidos: ArquivoRecebido[] = []
  try {
    const { arquivos } = await receberMultipart(pedido, espera, { limiteBytes }).catch((erro) => {
      if (erro.syscall) throw erro // our disk, not the sender's form
      throw new ErroApp(400, recusas.semFormulario, { cause: erro })
    })
    recebidos.push(...arquivos)
    const arquivo = arquivos.find(({ campo }) => campo === 'arquivo')
    if (!arquivo) throw new ErroApp(400, recusas.semArquivo)
    exigirTamanho(arquivo.bytes, limiteBytes)
    return await usar(arquivo)
  } finally {
    const restos = pasta ? recebidos.map(({ caminho }) => caminho) : [espera]
    for (const resto of restos) await descartar(resto)
  }
}
