import { randomUUID } from 'node:crypto'
import type { Servico } from '@/lib/base/servicos'
import { type Desenho, desenhar } from './imagem'
import type { Rota } from './servico'

// Every service hosts its files under its own path, so that a failure can be ordered for its downloads alone.
// The address of a picture holds its description: it can still be read after the simulator was started anew.

interface Arquivo {
  tipo: string
  bytes: Buffer | Promise<Buffer>
}

/** Uploaded or finished files, by the last part of their address. */
const guardados = new Map<string, Arquivo>()

export function enderecoDoDesenho(origem: string, servico: Servico, desenho: Desenho) {
  const dados = JSON.stringify({ ...desenho, texto: desenho.texto.slice(0, 200) })
  return `${origem}/arquivos/${servico}/${Buffer.from(dados).toString('base64url')}.jpeg`
}

export function guardarArquivo(origem: string, servico: Servico, arquivo: Arquivo): string {
  const nome = randomUUID()
  guardados.set(nome, arquivo)
  return `${origem}/arquivos/${servico}/${nome}`
}

/** What lies behind an address that one of the two functions above gave out. */
async function lerArquivo(endereco: string): Promise<Arquivo | undefined> {
  const nome = endereco.slice(endereco.lastIndexOf('/') + 1)
  const dados = /^([\w-]+)\.jpeg$/.exec(nome)?.[1]
  if (!dados) return guardados.get(nome)
  return { tipo: 'image/jpeg', bytes: desenhar(JSON.parse(Buffer.from(dados, 'base64url').toString())) }
}

export const rotaDosArquivos = (servico: Servico): Rota => ({
  metodo: 'GET',
  caminho: new RegExp(`^/arquivos/${servico}/`),
  responder: async ({ caminho }) => {
    const arquivo = await lerArquivo(caminho)
    return arquivo ? { tipo: arquivo.tipo, corpo: await arquivo.bytes } : { status: 404, corpo: { error: 'Not found' } }
  },
})
