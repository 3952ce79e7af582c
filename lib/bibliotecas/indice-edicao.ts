/*
 * Keeps the index of the editing library: it lists the files of the configured folder, measures
 * them with the help of stored measures, sorts them by their top folder and stores the result as
 * JSON. A pass runs through one named queue, whether it was asked for or a reader found the stored
 * index missing or empty. Before a pass replaces an index that has items for the same folder, it
 * checks that the folder can be read, so an unplugged disk doesn't wipe what is known.
 */
import { readdir, stat } from 'node:fs/promises'
import path from 'node:path'
import {
  CATEGORIAS_EDICAO,
  type CategoriaBibliotecaEdicao,
  type IndiceBibliotecaEdicao,
  type ItemBibliotecaEdicao,
} from '@/comum/biblioteca-edicao'
import { mensagemDe } from '@/lib/base/erro-app'
import { atualizarJson, escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { emFila } from '@/lib/base/processo-global'
import { seIlegivel } from '@/lib/ffmpeg/executar'
import { diretorioDadosApp, diretorioDocumentos } from '@/lib/storage/paths'
import { dobrar, tagsDe } from './indice-edicao-tags'
import { EXTENSOES_EDICAO, ehSom, ILEGIVEL, medirArquivoEdicao } from './medir-edicao'
import { listarArquivos, medirArquivos } from './varredura'

const arquivoDaConfig = () => path.join(diretorioDadosApp(), 'biblioteca-edicao-config.json')
const arquivoDoIndice = () => path.join(diretorioDadosApp(), 'biblioteca-edicao-indice.json')
const arquivoDasMedidas = () => path.join(diretorioDadosApp(), 'biblioteca-edicao-metadados-cache.json')

interface ConfigBibliotecaEdicao {
  pasta: string
}

/**
 * The other settings in the file are kept; only the folder is replaced.
 */
const guardarPasta = (pasta: string) => atualizarJson(arquivoDaConfig(), {}, (atual) => ({ ...atual, pasta }))

/** The library's folder; until the user chooses one, a place in the documents, which is not made. */
export async function carregarBibliotecaEdicaoConfig(): Promise<ConfigBibliotecaEdicao> {
  const { pasta } = await lerJsonSeguro<Partial<ConfigBibliotecaEdicao>>(arquivoDaConfig(), {})
  if (pasta) return { pasta }
  const padrao = path.join(diretorioDocumentos(), 'Lumora', 'Biblioteca de Edição')
  await guardarPasta(padrao).catch(() => {}) // the same is found next time
  return { pasta: padrao }
}

const semPasta = (pasta: string) => new Error(`Pasta não encontrada ou não é um diretório: ${pasta}`)

export async function definirPastaBibliotecaEdicao(pasta: string): Promise<void> {
  const estado = await stat(pasta).catch(() => null)
  // The check comes before the storing, so a wrong path leaves the earlier folder in place.
  if (!estado?.isDirectory()) throw semPasta(pasta)
  // Stored as an absolute path, so that it doesn't depend on the directory the program is later
  // started from.
  await guardarPasta(path.resolve(pasta))
}

/** The index as it was last made; null before the first time. */
export const carregarIndiceBibliotecaEdicao = (): Promise<IndiceBibliotecaEdicao | null> =>
  lerJsonSeguro<IndiceBibliotecaEdicao | null>(arquivoDoIndice(), null)

/** Fails while the disk is away on which the files of an index lie: what is known of them must outlast that. */
export async function exigirDisco(indice: IndiceBibliotecaEdicao | null): Promise<void> {
  // An index without items has nothing to lose, so it passes even if its folder doesn't exist.
  if (!indice?.itens.length) return
  // Reading the directory fails both for a missing folder and for a path that is a file, the two
  // cases the message names.
  await readdir(indice.pasta).catch(() => {
    throw semPasta(indice.pasta)
  })
}

function categoriaDe(pasta: string, caminho: string): CategoriaBibliotecaEdicao | undefined {
  // "Overlays/tv/a.mov" gives "Overlays" and a rest of two parts. A file directly in the library
  // has no rest and so no category, like one in a folder that matches no category.
  const [primeira = '', ...resto] = path.relative(pasta, caminho).split(path.sep)
  if (!resto.length) return undefined
  const chaves = Object.keys(CATEGORIAS_EDICAO) as CategoriaBibliotecaEdicao[]
  return chaves.find((chave) => dobrar(CATEGORIAS_EDICAO[chave]) === dobrar(primeira))
}

function proporcaoDe(largura: number | null, altura: number | null): string | null {
  if (!largura || !altura) return null
  let [divisor, resto] = [largura, altura]
  // Euclid's algorithm: 1000 and 600 go to 600 and 400, 400 and 200, then 200 and 0. The divisor
  // is 200, which gives 5:3.
  while (resto) [divisor, resto] = [resto, divisor % resto]
  return `${largura / divisor}:${altura / divisor}`
}

async function indexar(): Promise<IndiceBibliotecaEdicao> {
  // Taken before the files are listed, so changes made during the pass are later than the time it
  // claims.
  const ultimaAtualizacao = new Date().toISOString()
  const { pasta } = await carregarBibliotecaEdicaoConfig()
  const anterior = await carregarIndiceBibliotecaEdicao()
  // Only the same folder is checked: after a move to another one, the absence of the old folder
  // must not block the pass.
  if (anterior?.pasta === pasta) await exigirDisco(anterior)

  const caminhos = await listarArquivos(pasta, EXTENSOES_EDICAO)
  // The result is matched to `caminhos` by position. A file that can't be read becomes an item
  // with an error, but if the probe can't be started the whole pass fails and the stored index
  // stays.
  const medidos = await medirArquivos(caminhos, arquivoDasMedidas(), medirArquivoEdicao, 6, (erro) => ({
    ...ILEGIVEL,
    erro: seIlegivel(mensagemDe(erro))(erro),
  }))
  const itens = caminhos.flatMap((caminho, i): ItemBibliotecaEdicao[] => {
    const categoria = categoriaDe(pasta, caminho)
    // Files are dropped only here, after measuring, so that `i` still points to the right
    // measures.
    if (!categoria) return []
    // Serves for a path without measures, such as a file deleted after it was listed: it stays in
    // the index as unreadable with size 0.
    const sumiu = { ...ILEGIVEL, erro: 'Arquivo não encontrado.', size: 0, mtimeMs: 0 }
    const { size: tamanhoBytes, ...medidas } = medidos[i] ?? sumiu
    const nome = path.basename(caminho)
    return [
      {
        ...medidas,
        caminho,
        nome,
        categoria,
        extensao: path.extname(caminho).toLowerCase(),
        proporcao: proporcaoDe(medidas.largura, medidas.altura),
        tamanhoBytes,
        tags: tagsDe(categoria, nome, ehSom(caminho)),
      },
    ]
  })
  // Counting starts from the known categories, not from the items, so an empty one shows 0.
  const contagens = Object.keys(CATEGORIAS_EDICAO).map((categoria) => [
    categoria,
    itens.filter((item) => item.categoria === categoria).length,
  ])
  const indice: IndiceBibliotecaEdicao = {
    pasta,
    itens,
    contagemPorCategoria: Object.fromEntries(contagens),
    invalidos: itens
      .filter(({ compativelFFmpeg }) => !compativelFFmpeg)
      .map(({ nome, caminho, erro }) => ({ nome, caminho, erro: erro ?? 'Arquivo inválido.' })),
    ultimaAtualizacao,
  }
  await escreverJsonAtomico(arquivoDoIndice(), indice).catch(() => {}) // the answer holds it all the same
  return indice
}

const NA_FILA = 'indice-edicao'

/** Looks through the whole library; only files that have changed are measured again. */
export const indexarBibliotecaEdicao = (): Promise<IndiceBibliotecaEdicao> => emFila(NA_FILA, indexar)

/**
 * An empty index counts as none. obterIndiceBibliotecaEdicao asks twice: first outside the queue,
 * then again once its turn comes, since a pass that ran in the meantime may have stored one.
 */
const carregarSeTemItens = async () => {
  const indice = await carregarIndiceBibliotecaEdicao()
  return indice?.itens.length ? indice : null
}

/** The stored index. While it is missing or empty the library is looked through: it may have been filled since. */
export const obterIndiceBibliotecaEdicao = async (): Promise<IndiceBibliotecaEdicao> =>
  (await carregarSeTemItens()) ?? emFila(NA_FILA, async () => (await carregarSeTemItens()) ?? indexar())

/**
 * Only reads what is stored and starts no pass, so `indice` can be null.
 */
export const abrirBibliotecaEdicao = async () => ({
  ...(await carregarBibliotecaEdicaoConfig()),
  indice: await carregarIndiceBibliotecaEdicao(),
})

/** Indexes the library, in another folder where one is named. */
export async function renovarBibliotecaEdicao(pasta: string): Promise<IndiceBibliotecaEdicao> {
  // An empty string keeps the configured folder. A folder that is refused throws here, before any
  // indexing.
  if (pasta) await definirPastaBibliotecaEdicao(pasta)
  return indexarBibliotecaEdicao()
}
