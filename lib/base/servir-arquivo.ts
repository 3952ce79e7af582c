import { createReadStream } from 'node:fs'
import { stat } from 'node:fs/promises'
import { ReadableStream } from 'node:stream/web'
import { TAMANHO } from './tamanho-da-resposta'

interface Opcoes {
  tipo: string
  cabecalhos?: Record<string, string>
  /** Called once the file is closed, also after an aborted download. */
  aoFechar?: () => void
}

/**
 * A file as an answer, read piece by piece. Players ask for ranges from a start; anything else
 * (a suffix range too) gets the whole file. Fails when there is no such file.
 */
export async function servirArquivo(pedido: Request, arquivo: string, opcoes: Opcoes): Promise<Response> {
  const estado = await stat(arquivo)
  if (!estado.isFile()) throw new Error(`Não é um arquivo: ${arquivo}`)
  const { size } = estado
  const cabecalhos = {
    'Content-Type': opcoes.tipo,
    'Accept-Ranges': 'bytes',
    'Cache-Control': 'no-store',
    ...opcoes.cabecalhos,
  }
  const faixa = /bytes=(\d+)-(\d*)/.exec(pedido.headers.get('range') ?? '')
  const inicio = Number(faixa?.[1] ?? 0)
  const fim = Math.min(Number(faixa?.[2] || size - 1), size - 1)
  if (faixa && (inicio >= size || fim < inicio)) {
    opcoes.aoFechar?.()
    return new Response(null, { status: 416, headers: { ...cabecalhos, 'Content-Range': `bytes */${size}` } })
  }

  const resposta = {
    status: faixa ? 206 : 200,
    headers: {
      ...cabecalhos,
      [TAMANHO]: String(size ? fim - inicio + 1 : 0),
      ...(faixa && { 'Content-Range': `bytes ${inicio}-${fim}/${size}` }),
    },
  }
  if (pedido.method === 'HEAD') {
    opcoes.aoFechar?.() // nobody would read the file, and so nobody would close it
    return new Response(null, resposta)
  }
  const fluxo = createReadStream(arquivo, size ? { start: inicio, end: fim } : {})
  if (opcoes.aoFechar) fluxo.on('close', opcoes.aoFechar)
  // `Readable.toWeb` throws an error that nobody can catch whenever a player stops listening.
  return new Response(ReadableStream.from(fluxo) as unknown as BodyInit, resposta)
}
