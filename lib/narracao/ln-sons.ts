import { existsSync } from 'node:fs'
import { readdir, stat } from 'node:fs/promises'
import path from 'node:path'
import type { Cena } from '@/comum/episodio'
import { impressao } from '@/comum/hash'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { dentroDaPasta } from '@/lib/base/pastas'
import { nomeCenaLN, registroQV } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { marcaDoSom } from '@/lib/storage/registro-da-narracao'
import { duracaoOuvidaMs } from './duracao-do-som'
import { lerMetadataExistente } from './qv-audio-pipeline'

// Each scene of a long story has a sound of its own: spoken alone, or cut out of the full narration.

type CenaFalada = Pick<Cena, 'numero' | 'narracao'>

export const pastaDosSons = (pasta: string): string => path.join(pasta, 'audios')

export const caminhoDoSom = (pasta: string, numero: number): string =>
  path.join(pastaDosSons(pasta), `${nomeCenaLN(numero)}.mp3`)

/** A scene's number as requests and scripts give it: whole and positive, also as text; anything else is none. */
export function numeroDaCena(valor: unknown): number | undefined {
  const numero = typeof valor === 'string' && /^\d+$/.test(valor) ? Number(valor) : valor
  return typeof numero === 'number' && Number.isSafeInteger(numero) && numero > 0 ? numero : undefined
}

/** What a scene's sound was made of. */
interface SomDaCena {
  texto: string
  /** The full narration that the project had then; null while the sound is being cut out of it, and where there was none. */
  narracao: string | null
  /** Of a scene that was spoken alone: whose voice it is. */
  voz?: string
}

type SonsDasCenas = Record<string, SomDaCena>

const arquivoDosSons = (pasta: string): string => path.join(pasta, registroQV('ln_sons.json'))

const lerSons = (pasta: string): Promise<SonsDasCenas> => lerJsonSeguro<SonsDasCenas>(arquivoDosSons(pasta), {})

export const anotarSons = (pasta: string, cenas: CenaFalada[], som: Omit<SomDaCena, 'texto'>): Promise<SonsDasCenas> =>
  atualizarJson<SonsDasCenas>(arquivoDosSons(pasta), {}, (sons) => ({
    ...sons,
    ...Object.fromEntries(cenas.map(({ numero, narracao }) => [numero, { texto: impressao(narracao.trim()), ...som }])),
  }))

/** Whether this voice has already spoken a scene in these words. */
export async function jaFoiFalada(pasta: string, { numero, narracao }: CenaFalada, voz: string): Promise<boolean> {
  const som = (await lerSons(pasta))[numero]
  return som?.voz === voz && som.texto === impressao(narracao.trim()) && existsSync(caminhoDoSom(pasta, numero))
}

const ultimaModificada = async (pasta: string, nomes: string[]): Promise<string | undefined> => {
  const datas = await Promise.all(nomes.map(async (nome) => (await stat(path.join(pasta, nome))).mtimeMs))
  return nomes[datas.indexOf(Math.max(...datas))]
}

interface NarracaoCompleta {
  arquivo: string
  /** Tells it from the one before it. */
  marca: string
}

/** The narration of the whole story: the one that is asked for, the one on record, else the likeliest by its name. */
export async function acharNarracaoCompleta(slug: string, pedida = ''): Promise<NarracaoCompleta | null> {
  const pasta = pastaProjeto(slug)
  const achada = async (arquivo: string) => ({
    arquivo,
    marca: `${path.basename(arquivo)} ${await marcaDoSom(arquivo)}`,
  })
  const nomeada = path.resolve(pasta, pedida.trim())
  const ehArquivo = await stat(nomeada).then(
    (estado) => estado.isFile(),
    () => false,
  )
  if (ehArquivo && dentroDaPasta(pasta, nomeada)) return achada(nomeada)

  const registro = await lerMetadataExistente(slug)
  if (registro && existsSync(registro.audioAbsPath)) {
    const { audioAbsPath: arquivo, generatedAt } = registro
    return generatedAt ? { arquivo, marca: generatedAt } : achada(arquivo)
  }
  const nomes = await readdir(pasta).catch((): string[] => [])
  const dosNarradores = nomes.filter((nome) => /^narracao-.*\.mp3$/i.test(nome))
  const nome =
    (dosNarradores.length && (await ultimaModificada(pasta, dosNarradores))) ||
    ['narracao_completa.mp3', 'narracao.mp3'].find((comum) => nomes.includes(comum))
  return nome ? achada(path.join(pasta, nome)) : null
}

/**
 * Which scenes are to be cut out of this narration: those whose sound says other words, or comes from another narration.
 * Where nothing is on record, the first scene's sound tells of all.
 */
export async function cenasACortar<C extends CenaFalada>(pasta: string, cenas: C[], marca: string): Promise<C[]> {
  const sons = await lerSons(pasta)
  const temSom = ({ numero }: CenaFalada) => existsSync(caminhoDoSom(pasta, numero))
  if (!Object.keys(sons).length) return cenas[0] && temSom(cenas[0]) ? [] : cenas
  return cenas.filter((cena) => {
    const som = sons[cena.numero]
    if (!som) return !temSom(cena)
    return som.narracao !== marca || som.texto !== impressao(cena.narracao.trim())
  })
}

/** How many seconds the scenes last that have their sound, by their numbers. */
export async function duracoesDosSons(slug: string, cenas: CenaFalada[]): Promise<Map<number, number>> {
  const pasta = pastaProjeto(slug)
  const duracoes = await mapearComLimite(cenas, 8, ({ numero }) => duracaoOuvidaMs(caminhoDoSom(pasta, numero)))
  return new Map(cenas.flatMap(({ numero }, i) => (duracoes[i] ? [[numero, duracoes[i] / 1000] as const] : [])))
}
