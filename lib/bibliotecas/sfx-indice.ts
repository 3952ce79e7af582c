import { stat } from 'node:fs/promises'
import { availableParallelism } from 'node:os'
import path from 'node:path'
import type { CategoriaSfx, FaixaBiblioteca, FaixaSonora, SfxClassificado } from '@/comum/bibliotecas'
import { SFX_TIPOS, type TipoSfx } from '@/comum/edicao'
import type { Registro } from '@/comum/registro'
import { aparar } from '@/comum/texto'
import { ErroApp } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { carregarBibliotecaConfig, listarTodosOsArquivos, tipoDaPasta } from './sfx'
import { classificarPorMetricas } from './sfx-classificador'
import { analisarAudioSfx } from './sfx-medicoes'
import { sortear } from './sortear'

/** What is known of an effect, with the size and time that its file had then. */
interface Entrada {
  caminho: string
  size: number
  mtimeMs: number
  categoriaSugerida: CategoriaSfx
  confianca: number
  categoriaManual: TipoSfx | null
  analisadoEm: string
}

interface Indice {
  /** By path, also of files in other folders that were the library once. */
  entradas: Record<string, Entrada | undefined>
  ultimaEscolhaPorTipo: Partial<Record<TipoSfx, string>>
}

const arquivoDoIndice = () => path.join(diretorioDadosApp(), 'sfx-indice-classificacao.json')

const completar = ({ entradas = {}, ultimaEscolhaPorTipo = {} }: Partial<Indice>): Indice => ({
  entradas,
  ultimaEscolhaPorTipo,
})
const lerIndice = async () => completar(await lerJsonSeguro<Partial<Indice>>(arquivoDoIndice(), {}))
const mudarIndice = (fn: (atual: Indice) => Indice | Promise<Indice>): Promise<Indice> =>
  atualizarJson<Partial<Indice>, Indice>(arquivoDoIndice(), {}, (atual) => fn(completar(atual)))

const descrever = (faixas: FaixaBiblioteca[], { entradas }: Indice, pasta: string): SfxClassificado[] =>
  faixas.map(({ nome, caminho, duracaoSeg }) => {
    const entrada = entradas[caminho]
    const categoriaPasta = tipoDaPasta(pasta, caminho)
    const {
      categoriaSugerida = 'desconhecido',
      confianca = 0,
      categoriaManual = null,
      analisadoEm = null,
    } = entrada ?? {}
    const categoriaEfetiva = entrada ? (categoriaManual ?? categoriaSugerida) : (categoriaPasta ?? 'desconhecido')
    return {
      nome,
      caminho,
      duracaoSeg,
      categoriaPasta,
      categoriaSugerida,
      confianca,
      categoriaManual,
      categoriaEfetiva,
      analisadoEm,
    }
  })

/** The library with what is known of it; nothing is listened to. */
export async function listarBibliotecaClassificada(): Promise<SfxClassificado[]> {
  const [faixas, indice, { pasta }] = await Promise.all([
    listarTodosOsArquivos(),
    lerIndice(),
    carregarBibliotecaConfig(),
  ])
  return descrever(faixas, indice, pasta)
}

/** Listens to a file that is new or has changed. Null: it is known already, or cannot be heard. */
async function analisar({ caminho, duracaoSeg }: FaixaBiblioteca, conhecida?: Entrada): Promise<Entrada | null> {
  const estado = await stat(caminho).catch(() => null)
  if (!estado || duracaoSeg === null) return null
  const { size, mtimeMs } = estado
  if (conhecida?.size === size && conhecida.mtimeMs === mtimeMs) return null
  const { categoria, confianca } = classificarPorMetricas(await analisarAudioSfx(caminho, duracaoSeg))
  const analisadoEm = new Date().toISOString()
  return { caminho, size, mtimeMs, categoriaSugerida: categoria, confianca, categoriaManual: null, analisadoEm }
}

const existe = (caminho: string) =>
  stat(caminho).then(
    () => true,
    (erro) => erro.code !== 'ENOENT',
  )

/** Whether a file was deleted. Of one whose folder is gone too, nobody knows: the disk may be in a drawer. */
const foiApagado = async (caminho: string): Promise<boolean> =>
  !(await existe(caminho)) && (await existe(path.dirname(caminho)))

/** Adds what was heard and drops what was deleted. What the user has said by hand until now stays. */
const guardar = (novas: Entrada[], apagadas: string[]): Promise<Indice> =>
  mudarIndice((atual) => {
    const entradas = { ...atual.entradas }
    for (const nova of novas) {
      entradas[nova.caminho] = { ...nova, categoriaManual: entradas[nova.caminho]?.categoriaManual ?? null }
    }
    for (const caminho of apagadas) delete entradas[caminho]
    return { ...atual, entradas }
  })

/** Listens to every effect that is new or has changed, and gives the library with what is known of it then. */
export async function classificarBiblioteca(): Promise<SfxClassificado[]> {
  const [faixas, { entradas }, { pasta }] = await Promise.all([
    listarTodosOsArquivos(true),
    lerIndice(),
    carregarBibliotecaConfig(),
  ])
  const analisadas = await mapearComLimite(faixas, availableParallelism(), (faixa) =>
    analisar(faixa, entradas[faixa.caminho]),
  )
  const novas = analisadas.filter((entrada) => entrada !== null)
  const listadas = new Set(faixas.map(({ caminho }) => caminho))
  const ausentes = Object.keys(entradas).filter((caminho) => !listadas.has(caminho))
  const foramApagadas = await Promise.all(ausentes.map(foiApagado))
  const apagadas = ausentes.filter((_, i) => foramApagadas[i])
  const indice = novas.length || apagadas.length ? await guardar(novas, apagadas) : await lerIndice()
  return descrever(faixas, indice, pasta)
}

/** Says by hand what a file is; null takes it back. */
export async function definirCategoriaManual(caminho: string, categoriaManual: TipoSfx | null): Promise<void> {
  const { size, mtimeMs } = await stat(caminho).catch(() => ({ size: 0, mtimeMs: 0 }))
  const desconhecida = { caminho, size, mtimeMs, categoriaSugerida: 'desconhecido', confianca: 0 } as const
  await mudarIndice((atual) => {
    const entrada = atual.entradas[caminho] ?? { ...desconhecida, analisadoEm: new Date().toISOString() }
    return { ...atual, entradas: { ...atual.entradas, [caminho]: { ...entrada, categoriaManual } } }
  })
}

/** The same, as the page asks for it. */
export async function corrigirCategoria(pedido: Registro) {
  const caminho = aparar(pedido.caminho)
  if (!caminho) throw new ErroApp(400, "Parâmetro 'caminho' obrigatório.")
  const categoria = SFX_TIPOS.find((tipo) => tipo === pedido.categoria) ?? null
  if (!categoria && typeof pedido.categoria === 'string') throw new ErroApp(400, 'Categoria inválida.')
  await definirCategoriaManual(caminho, categoria)
  return { ok: true as const, caminho, categoria }
}

/** Any effect that counts as this kind, wherever it lies, but not the last one while there is another. */
export async function escolherFaixaClassificadaSemPasta(tipo: TipoSfx): Promise<FaixaSonora | null> {
  const [itens, { ultimaEscolhaPorTipo }] = await Promise.all([listarBibliotecaClassificada(), lerIndice()])
  const doTipo = itens.filter(({ categoriaEfetiva }) => categoriaEfetiva === tipo)
  const escolhida = sortear(doTipo, ({ caminho }) => caminho === ultimaEscolhaPorTipo[tipo])
  if (!escolhida) return null
  const { nome, caminho, duracaoSeg } = escolhida
  await mudarIndice((atual) => ({
    ...atual,
    ultimaEscolhaPorTipo: { ...atual.ultimaEscolhaPorTipo, [tipo]: caminho },
  })).catch(() => {}) // the next pick may then repeat this one
  return { nome, caminho, duracaoSeg }
}
