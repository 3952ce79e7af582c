import { existsSync } from 'node:fs'
import { stat } from 'node:fs/promises'
import path from 'node:path'
import type { EstadoPipeline } from '@/comum/contratos/storyboard'
import type { ConfigEdicaoResolvida } from '@/comum/edicao'
import { contar } from '@/comum/formatos'
import { impressao } from '@/comum/hash'
import { nomeArquivoImagem } from '@/comum/imagens/chave'
import type { Projeto } from '@/comum/projeto'
import { type Estado, estadoDe, origemDaNarracao } from '@/comum/situacao'
import { PADROES_DOS_STORES } from '@/lib/ajustes/stores'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { dentroDaPasta, listarPasta } from '@/lib/base/pastas'
import { resolvedEditingConfig } from '@/lib/edicao/resolver'
import { manifestoDoProjeto } from '@/lib/imagens/arquivos'
import { lerMetadataExistente } from '@/lib/narracao/qv-audio-pipeline'
import { anotarFilme, type FilmeGuardado, lerRelatorio, type OrigemDoFilme } from '@/lib/render/sync-report'
import { filmeComAudio } from '@/lib/render/versoes'
import { cenaDoNome, nomeDoClipe } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { carregarProjeto } from '@/lib/storage/projetos'
import { estadoDoPipeline } from '@/lib/storyboard/pipeline-state'

/** The clips that films are made of, by their sizes; one that is older than its picture shows an earlier one. */
async function lerClipes(pasta: string): Promise<OrigemDoFilme['clipes']> {
  const entradas = await listarPasta(path.join(pasta, 'animacoes')).catch(() => [])
  const numeroDe = (nome: string) => cenaDoNome(nome) ?? 0
  const nomes = entradas.map(({ nome }) => nome).filter((nome) => nome === nomeDoClipe(numeroDe(nome), 0))
  const tamanhos = await mapearComLimite(nomes, 16, async (nome) => {
    const imagem = nomeArquivoImagem(numeroDe(nome), 0)
    const arquivos = [path.join(pasta, 'animacoes', nome), path.join(pasta, 'imagens', imagem)]
    const [doClipe, daImagem] = await Promise.all(arquivos.map((arquivo) => stat(arquivo).catch(() => null)))
    return doClipe && doClipe.mtimeMs + 1 >= (daImagem?.mtimeMs ?? 0) ? doClipe.size : null
  })
  return Object.fromEntries(nomes.sort().map((nome, i) => [nome, tamanhos[i] ?? null]))
}

/**
 * What stands for the settings of a film. A render notes its music in them and writes sections back in another order;
 * files lie in the folder of a project that may be copied or renamed.
 */
function impressaoDosAjustes(pasta: string, ajustes: ConfigEdicaoResolvida): string {
  const projetos = path.dirname(pasta)
  const semLugar = (texto: string) =>
    path.isAbsolute(texto) && dentroDaPasta(projetos, texto)
      ? path.relative(projetos, texto).split(path.sep).slice(1).join('/')
      : texto
  const { avisoLogoDesatualizadaNoSnapshot: _, origemPerfilCanal: __, ...usados } = ajustes
  // Saved by the user, music loses what no control sets; a film then takes the same as before.
  const musica = { ...PADROES_DOS_STORES.musica, ...usados.musica }
  const emOrdem = JSON.stringify({ ...usados, musica }, (campo, valor) => {
    if (campo.startsWith('ultimaFaixaAutomatica')) return undefined
    if (typeof valor === 'string') return semLugar(valor)
    if (valor === null || typeof valor !== 'object' || Array.isArray(valor)) return valor
    return Object.fromEntries(Object.entries(valor).sort(([a], [b]) => (a < b ? -1 : 1)))
  })
  return impressao(emOrdem)
}

/** What a film would be made of now. */
export async function origemDoFilme(slug: string, ajustes?: ConfigEdicaoResolvida): Promise<OrigemDoFilme> {
  const pasta = pastaProjeto(slug)
  const [narracao, clipes, resolvidos] = await Promise.all([
    lerMetadataExistente(slug),
    lerClipes(pasta),
    ajustes ?? resolvedEditingConfig(slug),
  ])
  return { narracao: narracao?.generatedAt || null, clipes, ajustes: impressaoDosAjustes(pasta, resolvidos) }
}

/** Describes a finished film for the project's record. */
export async function descreverFilme(
  slug: string,
  arquivo: string,
  feitoDe: OrigemDoFilme | null,
): Promise<FilmeGuardado> {
  const caminho = path.relative(pastaProjeto(slug), arquivo).split(path.sep).join('/')
  return { caminho, bytes: (await stat(arquivo)).size, feitoDe }
}

const SEM_CENAS = { episodio: null }

/** Whether the scenes lie on this narration. Those without a record tell it by their length. */
function estadoDasCenas({ episodio }: Pick<Projeto, 'episodio'>, narracao: EstadoPipeline | null): Estado {
  const { feitoDe, duracaoRealSeg } = episodio ?? {}
  const { cenasDe, totalDurationSec = 0 } = narracao ?? {}
  const longe = duracaoRealSeg && totalDurationSec && Math.abs(duracaoRealSeg - totalDurationSec) > 0.1
  if (feitoDe === undefined && longe) return 'antiga'
  return estadoDe(!!episodio, feitoDe, cenasDe ?? feitoDe ?? '')
}

/** The film of a folder that an earlier version left; a copied one still names the place of the original. */
async function adotarFilme(slug: string, registrado?: string | null): Promise<FilmeGuardado | null> {
  const pasta = pastaProjeto(slug)
  const lugares = registrado ? [registrado, path.join(pasta, 'export', path.basename(registrado))] : []
  const arquivo = [...lugares, filmeComAudio(slug)].find((lugar) => dentroDaPasta(pasta, lugar) && existsSync(lugar))
  if (!arquivo) return null
  const [projeto, narracao] = await Promise.all([carregarProjeto(slug), estadoDoPipeline(slug)])
  // Scenes that do not lie on the narration tell that it was made anew, probably after the film.
  const serve = estadoDasCenas(projeto ?? SEM_CENAS, narracao) !== 'antiga'
  const filme = await descreverFilme(slug, arquivo, serve ? await origemDoFilme(slug) : null)
  await anotarFilme(slug, filme).catch(() => {}) // a full disk keeps nobody from seeing it
  return filme
}

/** The film that a project has, as its record knows it. */
export async function filmeDoProjeto(slug: string): Promise<FilmeGuardado | null> {
  const { filme, visualMasterFinalPath } = await lerRelatorio(slug)
  return filme === undefined ? adotarFilme(slug, visualMasterFinalPath) : filme
}

type Mudanca = [texto: string, mudou: boolean]

const oQueMudou = (mudancas: Mudanca[]) => mudancas.flatMap(([texto, mudou]) => (mudou ? [texto] : []))

/** How far apart two films would be: the one that was made, and the one that would be made now of these clips. */
function compararOrigens(feitoDe: OrigemDoFilme | null, hoje: OrigemDoFilme, nomes: string[]) {
  const clipes = feitoDe ? nomes.filter((nome) => feitoDe.clipes[nome] !== hoje.clipes[nome]).length : 0
  return {
    narracao: ['A narração foi feita de novo.', feitoDe !== null && feitoDe.narracao !== hoje.narracao],
    clipes: [`${contar(clipes, 'animação mudou ou falta', 'animações mudaram ou faltam')}.`, clipes > 0],
    ajustes: ['Os ajustes de edição mudaram.', feitoDe !== null && feitoDe.ajustes !== hoje.ajustes],
  } satisfies Record<string, Mudanca>
}

/** What has changed since a preview was made of this. Of clips only those count that it shows. */
export async function mudancasDaPrevia(slug: string, feitoDe: OrigemDoFilme | null): Promise<string[]> {
  if (!feitoDe) return ['A prévia é de uma versão anterior do projeto.']
  const { narracao, clipes, ajustes } = compararOrigens(feitoDe, await origemDoFilme(slug), Object.keys(feitoDe.clipes))
  return oQueMudou([narracao, clipes, ajustes])
}

/** What has changed in a project since its film was made of this, in the order in which it is to be mended. */
export async function mudancasDesde(slug: string, feitoDe: OrigemDoFilme | null): Promise<string[]> {
  const [projeto, narracao, manifesto, hoje] = await Promise.all([
    carregarProjeto(slug),
    estadoDoPipeline(slug),
    manifestoDoProjeto(slug).catch(() => null),
    origemDoFilme(slug),
  ])
  const roteiroDeHoje = origemDaNarracao(projeto?.roteiro ?? '')
  const imagens = manifesto?.itens.filter(({ estado }) => estado !== 'atual').length ?? 0
  const nomes = Object.keys({ ...feitoDe?.clipes, ...hoje.clipes })
  const { narracao: narrada, clipes, ajustes } = compararOrigens(feitoDe, hoje, nomes)
  return oQueMudou([
    ['O vídeo é de uma versão anterior do projeto.', feitoDe === null],
    ['O roteiro mudou depois da narração.', estadoDe(!!narracao, narracao?.feitoDe, roteiroDeHoje) === 'antiga'],
    narrada,
    ['As cenas ainda são da narração anterior.', estadoDasCenas(projeto ?? SEM_CENAS, narracao) === 'antiga'],
    [`${contar(imagens, 'imagem mudou ou falta', 'imagens mudaram ou faltam')}.`, imagens > 0],
    clipes,
    ajustes,
  ])
}
