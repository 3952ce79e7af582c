import { readFile } from 'node:fs/promises'
import type { ImagensRecebidas } from '@/comum/contratos/imagens'
import { comoTexto } from '@/comum/registro'
import { mensagemDe } from '@/lib/base/erro-app'
import { caminhoDaChave } from '@/lib/storage/arquivos-do-projeto'
import { comNumerosFixos } from '@/lib/storage/numeros-das-cenas'
import { alterarProjeto, anotarImagemFeita, carregarProjeto } from '@/lib/storage/projetos'
import { esquecerFalha } from './checkpoint-lote'
import { gravarImagemDaTomada } from './gravar'

const CABECALHO_DATA_URL = /^data:image\/[a-z]+;base64,/

interface Origem {
  feitoDe?: string
  retocada: boolean
}

async function guardar(slug: string, chave: string, bytes: Buffer, { feitoDe, retocada }: Origem): Promise<void> {
  // The page may send again what it has sent before; a new file would make the shot's clip look outdated.
  const atual = await readFile(caminhoDaChave(slug, chave)).catch(() => null)
  if (!atual?.equals(bytes)) {
    return gravarImagemDaTomada(slug, chave, bytes, { feitoDe, retocada, guardarAnterior: true })
  }
  // A chart that is drawn anew may look the same: it is made all the same.
  if (!retocada) await anotarImagemFeita(slug, chave, feitoDe)
  await esquecerFalha(slug, chave)
}

/** Stores images that were made outside the server. One that is no JPEG is named in `falhas` and stops no other. */
export async function receberImagens(slug: string, { imagens, feitoDe, retocadas }: ImagensRecebidas) {
  const falhas: string[] = []
  let salvas = 0
  for (const [chave, imagem] of Object.entries(imagens)) {
    if (typeof imagem !== 'string') throw new TypeError(`A imagem ${chave} não é um texto.`)
    const bytes = Buffer.from(imagem.replace(CABECALHO_DATA_URL, ''), 'base64')
    try {
      const origem = { feitoDe: comoTexto(feitoDe?.[chave]) || undefined, retocada: retocadas === true }
      await comNumerosFixos(slug, () => guardar(slug, chave.replace(/[^A-Za-z0-9-]/g, '_'), bytes, origem))
      salvas++
    } catch (erro) {
      console.warn(`[imagens] ${slug}: a imagem ${chave} não foi salva: ${mensagemDe(erro)}`)
      falhas.push(chave)
    }
  }
  if (salvas && !(await carregarProjeto(slug))?.temImagens) {
    await alterarProjeto(slug, (projeto) => ({ ...projeto, temImagens: true })).catch(() => {})
  }
  return { ok: true as const, salvas, falhas }
}
