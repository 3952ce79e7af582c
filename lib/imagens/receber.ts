import { readFile } from 'node:fs/promises'
import { mensagemDe } from '@/lib/base/erro-app'
import { alterarProjeto, anotarImagemFeita, carregarProjeto } from '@/lib/storage/projetos'
import { caminhoDaChave } from './arquivos'
import { gravarImagemDaTomada } from './gravar'

const CABECALHO_DATA_URL = /^data:image\/[a-z]+;base64,/

async function guardar(slug: string, chave: string, bytes: Buffer, legendada: boolean): Promise<void> {
  // The page may send again what it has sent before; a new file would make the shot's clip look outdated.
  const atual = await readFile(caminhoDaChave(slug, chave)).catch(() => null)
  // Its shot may have changed since: a caption makes no other picture of it.
  const feitaDe = legendada ? (await carregarProjeto(slug))?.imagensFeitas?.[chave] : undefined
  if (atual?.equals(bytes)) await anotarImagemFeita(slug, chave, feitaDe)
  else await gravarImagemDaTomada(slug, chave, bytes, { feitaDe, guardarAnterior: true })
}

/**
 * Stores images that were made outside the server. One that is no JPEG is named in `falhas` and stops no other.
 * `legendadas`: they are the stored ones with a caption on them.
 */
export async function receberImagens(slug: string, imagens: Record<string, unknown>, legendadas = false) {
  const falhas: string[] = []
  let salvas = 0
  for (const [chave, imagem] of Object.entries(imagens)) {
    if (typeof imagem !== 'string') throw new TypeError(`A imagem ${chave} não é um texto.`)
    const bytes = Buffer.from(imagem.replace(CABECALHO_DATA_URL, ''), 'base64')
    try {
      await guardar(slug, chave.replace(/[^A-Za-z0-9-]/g, '_'), bytes, legendadas)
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
