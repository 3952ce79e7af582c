import { existsSync } from 'node:fs'
import { mkdir, rmdir } from 'node:fs/promises'
import path from 'node:path'
import type { Episodio } from '@/comum/episodio'
import { episodioLegivel } from '@/comum/episodio-legivel'
import { aindaCabe, comMudanca, type Mudanca } from '@/comum/mudancas'
import { ehTipoConteudo, type Projeto } from '@/comum/projeto'
import { ehRegistro, type Registro } from '@/comum/registro'
import { comFinal, slugify } from '@/comum/slug'
import { ErroApp } from '@/lib/base/erro-app'
import { descartar } from '@/lib/base/pastas'
import { emFila, registroGlobal } from '@/lib/base/processo-global'
import { pastaProjeto, pastaProjetoOuNulo, raizDosProjetos } from './pasta-projeto'
import { ehNomeDeDispositivo } from './paths'
import { alterarProjeto, type DadosProjeto, escreverAcompanhantes, gravarProjetoNovo, salvarProjeto } from './projetos'

const textoCheio = (valor: unknown): valor is string => typeof valor === 'string' && valor.trim() !== ''

/**
 * Makes the folder of a new project; false when the name is taken, by an old project or by Windows. An empty folder takes
 * none: a server was killed before it wrote the project, unless this one is about to.
 */
export const reservarPasta = (slug: string): Promise<boolean> =>
  emFila('nova-pasta-de-projeto', async () => {
    const reservadas = registroGlobal('__lumoraPastasReservadas', () => new Set<string>())
    const pasta = path.join(raizDosProjetos(), slug)
    if (ehNomeDeDispositivo(slug)) return false
    if (!reservadas.has(slug)) await rmdir(pasta).catch(() => {}) // refuses where something lies in it
    if (existsSync(pastaProjeto(slug))) return false
    await mkdir(raizDosProjetos(), { recursive: true })
    const livre = await mkdir(pasta).then(
      () => true,
      (erro) => {
        if (erro.code === 'EEXIST') return false
        throw erro
      },
    )
    if (livre) reservadas.add(slug)
    return livre
  })

async function reservarSlugLivre(nome: string): Promise<string> {
  const base = slugify(nome)
  for (let n = 1; ; n++) {
    const slug = comFinal(base, n === 1 ? '' : `-${n}`)
    if (await reservarPasta(slug)) return slug
  }
}

const SEM_NOME = 'Dê um nome ao projeto antes de salvar.'

const CENAS_MUDARAM = 'As cenas deste projeto mudaram em outra janela. Confira as novas e repita a alteração.'

/** What a window can change piece by piece, with what its user reads where another one was faster. */
const MUDARAM: Record<string, string> = {
  nome: 'O nome deste projeto mudou em outra janela. Confira o novo e repita a alteração.',
  roteiro: 'O roteiro deste projeto mudou em outra janela. Confira o texto antes de continuar.',
  episodio: CENAS_MUDARAM,
}

const ehMudanca = (valor: unknown): valor is Mudanca =>
  ehRegistro(valor) &&
  Array.isArray(valor.onde) &&
  valor.onde.every((campo) => typeof campo === 'string') &&
  Object.hasOwn(MUDARAM, valor.onde[0] ?? '')

/** The record with what a window has changed; all of it, or nothing where the same has changed in another one too. */
function comMudancas(atual: Projeto, mudancas: unknown): Projeto {
  if (mudancas === undefined) return atual
  if (!Array.isArray(mudancas) || !mudancas.every(ehMudanca)) throw new ErroApp(400, 'Alteração inválida.')
  const perdida = mudancas.find((mudanca) => !aindaCabe(atual, mudanca))
  if (perdida) throw new ErroApp(409, MUDARAM[perdida.onde[0] as string] as string)
  const mudado = mudancas.reduce(comMudanca, atual)
  if (!textoCheio(mudado.nome)) throw new ErroApp(400, SEM_NOME)
  return { ...mudado, nome: mudado.nome.trim() }
}

/**
 * An episode in the place of the stored one, whose scenes stay where the new one brings none. A page that was open while
 * another one made new scenes would put the old ones back.
 */
function comMesmasCenas(atual: Episodio | null, pedido: Registro): Episodio | null {
  const episodio = episodioLegivel(Array.isArray(pedido.cenas) ? pedido : { ...pedido, cenas: atual?.cenas })
  if (!atual || atual.feitoDe === episodio?.feitoDe) return episodio
  throw new ErroApp(409, CENAS_MUDARAM)
}

/** Changes only what the request carries; everything else of the record stays, its folder too. */
async function salvarNoLugar(slug: string, pedido: Record<string, unknown>): Promise<Projeto> {
  const pasta = pastaProjetoOuNulo(slug)
  if (!pasta || !existsSync(path.join(pasta, 'projeto.json'))) throw new ErroApp(404, 'Projeto não encontrado.')
  const { nome, roteiro, episodio, tipoConteudo, channelId, mudancas } = pedido
  if (nome !== undefined && !textoCheio(nome)) throw new ErroApp(400, SEM_NOME)
  let antes: Episodio | null = null
  const projeto = await alterarProjeto(slug, (atual) => {
    antes = atual.episodio
    const mudado: Projeto = { ...comMudancas(atual, mudancas), atualizadoEm: new Date().toISOString() }
    if (nome) mudado.nome = nome.trim()
    if (typeof roteiro === 'string') mudado.roteiro = roteiro
    if (ehRegistro(episodio)) mudado.episodio = comMesmasCenas(atual.episodio, episodio)
    if (ehTipoConteudo(tipoConteudo)) mudado.tipoConteudo = tipoConteudo
    if (textoCheio(channelId) && channelId !== atual.channelId) {
      mudado.channelId = channelId
      delete mudado.semCanal
      delete mudado.channelProfileSnapshot // the next choice of the channel freezes a new one
    }
    return mudado
  })
  await escreverAcompanhantes(pasta, episodio || mudancas ? projeto.episodio : null, antes)
  return projeto
}

/**
 * A save of the page. `projetoAberto` says what is meant: a slug changes that project, null makes a new one
 * beside any other of the same name, and without it the record of the name's slug is replaced whole.
 */
export async function salvarPedido(pedido: Record<string, unknown>): Promise<Projeto> {
  const { nome, roteiro, episodio, tipoConteudo, channelId, projetoAberto } = pedido
  if (typeof projetoAberto === 'string') return salvarNoLugar(projetoAberto, pedido)
  if (!textoCheio(nome)) throw new ErroApp(400, SEM_NOME)

  const dados: DadosProjeto = {
    nome,
    roteiro: (roteiro || '') as string,
    episodio: (episodio ?? null) as DadosProjeto['episodio'],
    tipoConteudo: ehTipoConteudo(tipoConteudo) ? tipoConteudo : 'documentario',
    channelId: textoCheio(channelId) ? channelId : undefined,
  }
  if (projetoAberto === undefined) return salvarProjeto(dados)
  const slug = await reservarSlugLivre(nome)
  const pasta = pastaProjeto(slug)
  try {
    return await gravarProjetoNovo(pasta, slug, { ...dados, semCanal: !dados.channelId })
  } catch (erro) {
    await descartar(pasta) // the next try gets the same name
    throw erro
  }
}
