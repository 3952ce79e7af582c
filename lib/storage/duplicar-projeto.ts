import { cp, rmdir } from 'node:fs/promises'
import path from 'node:path'
import type { Projeto } from '@/comum/projeto'
import { comFinal, slugify } from '@/comum/slug'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { caminhoTemporario, darNome, descartar, ehTemporario, removerRestos } from '@/lib/base/pastas'
import { pastaProjeto, raizDosProjetos, slugDoPedido } from './pasta-projeto'
import { alterarProjeto, carregarProjeto } from './projetos'
import { reservarPasta } from './salvar-projeto'

const MAXIMO_DE_COPIAS = 49

const recusar = (status: number, mensagem: string, cause?: unknown) =>
  new ErroApp(status, mensagem, { cause, dados: { ok: false } })

/** Finds a free name for a copy and makes its folder. */
async function reservarCopia(nome: string): Promise<{ nome: string; slug: string }> {
  for (let n = 1; n <= MAXIMO_DE_COPIAS; n++) {
    const copia = `${nome} (cópia${n === 1 ? '' : ` ${n}`})`
    const fim = n === 1 ? 'copia' : `copia-${n}`
    const inteiro = slugify(copia)
    // Of a long name the ending would be cut off, and with it all that tells the copies apart.
    const slug = inteiro.endsWith(fim) ? inteiro : comFinal(inteiro, `-${fim}`)
    if (await reservarPasta(slug)) return { nome: copia, slug }
  }
  throw recusar(500, 'Não foi possível gerar um nome único para a cópia.')
}

/** Copies a project with all its files under a name of its own. */
export async function duplicarProjeto(pedido: string): Promise<Pick<Projeto, 'slug' | 'nome'>> {
  const origem = slugDoPedido(pedido)
  const projeto = await carregarProjeto(origem)
  if (!projeto) throw recusar(404, 'Projeto não encontrado.')
  const copia = await reservarCopia(projeto.nome)
  const pasta = path.join(raizDosProjetos(), copia.slug)
  const incompleta = caminhoTemporario(pasta) // a server that is killed meanwhile leaves no half project in the list
  try {
    await removerRestos(raizDosProjetos())
    const pronto = (caminho: string) => !ehTemporario(path.basename(caminho))
    // Clips are judged by their age: without it each of the copy's would have to be made again.
    await cp(pastaProjeto(origem), incompleta, { recursive: true, preserveTimestamps: true, filter: pronto })
    // Half of its files would belong to the old scenes, and half to the new ones.
    const mudou = (await carregarProjeto(origem))?.episodio?.feitoDe !== projeto.episodio?.feitoDe
    if (mudou) throw new Error('As cenas do projeto mudaram durante a cópia. Tente de novo.')
    await rmdir(pasta)
    await darNome(incompleta, pasta)
    await alterarProjeto(copia.slug, (registro) => ({ ...registro, ...copia, atualizadoEm: new Date().toISOString() }))
  } catch (erro) {
    for (const resto of [incompleta, pasta]) await descartar(resto)
    const motivo = mensagemDe(erro) || 'Falha ao copiar os arquivos do projeto.'
    throw recusar(500, motivo, erro)
  }
  return copia
}
