import { existsSync } from 'node:fs'
import path from 'node:path'
import { nomeDaImagem } from '@/comum/imagens/chave'
import { caminhoNaPasta } from '@/lib/base/pastas'
import { pastaProjeto } from './pasta-projeto'

// What the files in a project's folder are called: the records in "qv", and all that is named after a scene.

/** A file in the documentary's working folder, from the project's folder. */
export const noQV = (nome: string): string => `qv/${nome}`

/** One of the documentary's records: its narration, its scenes and the timelines made of them. */
export const registroQV = (nome: string): string => noQV(`metadata/${nome}`)

/** What was made and missed of the pictures. */
export const CHECKPOINT_DAS_IMAGENS = noQV('_geracao_imagens_checkpoint.json')

/** Beside a narration that is spoken block by block: the blocks that are paid, and the record without which they serve nobody. */
export const BLOCOS_FALADOS = { pasta: '_azure_blocos', registro: '_azure_checkpoint.json' }

/** Fails for a slug that is no name. */
export const dirQV = (slug: string): string => path.join(pastaProjeto(slug), 'qv')

export const arquivoQV = (slug: string, nome: string): string => path.join(pastaProjeto(slug), registroQV(nome))

/** Whether a project was timed by its narration, which tells a documentary of an earlier version. */
export const temQV = (pasta: string): boolean => existsSync(path.join(pasta, 'qv'))

/** A shot's picture. Keys are made of the scene numbers in the project's record, and projects are passed on from user to user. */
export const caminhoDaChave = (slug: string, chave: string): string =>
  caminhoNaPasta(path.join(pastaProjeto(slug), 'imagens'), nomeDaImagem(chave))

/** Whether a key is that of a shot, as "7-0". */
export const chaveBemFormada = (chave: string): boolean => /^\d+-\d+$/.test(chave)

/** The key in the name of a picture, as it stands there; pictures of other programs may end otherwise than ours. */
export const chaveNoNome = (nome: string): string | undefined => /^img-(.*)\.(?:jpe?g|png|webp)$/is.exec(nome)?.[1]

/** What Agnes delivered for a picture. */
export const nomeDaOriginal = (chave: string, tentativa: number, extensao: string): string =>
  `original-${chave}-t${tentativa}.${extensao}`

/** The picture that one of hers took the place of. */
export const nomeDaAnterior = (chave: string): string => `anterior-${chave}-${Date.now()}.jpg`

const comZeros = (numero: number, algarismos: number): string => String(numero).padStart(algarismos, '0')

const LETRAS = ['a', 'b', 'c', 'd']

/** What the files of one shot are called: "cena07_a" is the first of scene 7; from the fifth on its index stands there. */
export const nomeDaTomada = (numeroCena: number, indiceTomada: number): string =>
  `cena${comZeros(numeroCena, 2)}_${LETRAS[indiceTomada] ?? indiceTomada}`

/** What the files of a long-story scene are called: "scene_007". The number may come from a model, so it is checked. */
export function nomeCenaLN(numero: number): string {
  if (Number.isSafeInteger(numero) && numero > 0) return `scene_${comZeros(numero, 3)}`
  throw new Error(`Número de cena inválido: ${numero}.`)
}

/** Whether this scene, or one of its shots, has that name. */
export const ehDaCena = (nome: string, numero: number): boolean =>
  nome === `scene_${comZeros(numero, 3)}` || nome.startsWith(`cena${comZeros(numero, 2)}_`)

export const nomeDoClipe = (numeroCena: number, indiceTomada: number): string =>
  `${nomeDaTomada(numeroCena, indiceTomada)}.mp4`

export const nomeDoClipeLN = (numeroCena: number): string => `${nomeCenaLN(numeroCena)}_final.mp4`

/** What a paid service delivered lies beside the clip that was made of it. */
export const originalDe = (clipe: string, servico: 'agnes' | 'veo'): string => `${clipe}.${servico}-original.mp4`

/** Whether a file is kept beside a clip: its copies, and what a service delivered. */
export const ehGuardadoAoLado = (nome: string): boolean => /^(cena\d+_\w+|scene_\d+_final)\.mp4\..+\.mp4$/i.test(nome)

/** A scene as one file: "cena_007". */
export const nomeDaCena = (numero: number): string => `cena_${comZeros(numero, 3)}`

/** The first clip of a scene under a name that a video editor puts in its order. */
export const nomeParaEditor = (numero: number): string =>
  `${comZeros(numero, 4)}_scene_${comZeros(numero, 3)}_shot_001.mp4`

export const ehParaEditor = (nome: string): boolean => /^\d{4,}_scene_\d{3,}_shot_001\.mp4$/.test(nome)

/** What belongs to the scenes by their numbers, in each folder; settings lie there, too. */
export const MIDIA_DAS_CENAS = {
  imagens: /^(img-\d+-\d+|cena\d+_\w+)\.jpg$/i,
  animacoes: /^cena\d+_\w+\.mp4$/i,
}

/** The key of a shot, its pictures, and all that is named after its clip: what stands before the scene's number, and after. */
const NOMES = [/^()(\d{1,5})(-\d{1,2})$/, /^(img-|original-|anterior-)(\d+)(-\d+\b.*)$/, /^(cena)(\d+)(_.+)$/]

const separar = (nome: string) => NOMES.map((forma) => forma.exec(nome)).find((partes) => partes !== null)

/** The number of the scene that a name belongs to. */
export function cenaDoNome(nome: string): number | undefined {
  const numero = separar(nome)?.[2]
  return numero === undefined ? undefined : Number(numero)
}

/** The new number of a scene, by its old one. */
export type NovoNumero = (numero: number) => number

/** A name with its scene's new number; one that names no scene stays as it is. */
export function renumerarNome(nome: string, novo: NovoNumero): string {
  const [, antes, numero, depois] = separar(nome) ?? []
  if (!numero) return nome
  return `${antes}${comZeros(novo(Number(numero)), antes === 'cena' ? 2 : 1)}${depois}`
}

/** What is handed on to who edits elsewhere: clips, pictures and sounds by their scenes, and the texts beside them. */
const DA_EXPORTACAO = [
  /^(legenda\.srt|roteiro\.txt|manifesto\.csv)$/,
  /^narracao[^/]*\.(mp3|wav)$/i,
  /^animacoes\/(cena\d+_\w+|scene_\d+_final)\.mp4$/,
  /^imagens\/(cena\d+_\w+|scene_\d+)\.jpg$/,
  /^audios\/scene_\d+\.mp3$/,
  /^dublagem\/(?!LEIA-ME\.txt$)/,
]

/** Whether a file belongs to the export of a project's scenes, by its path in the project's folder. */
export const ehDaExportacao = (caminho: string): boolean => DA_EXPORTACAO.some((forma) => forma.test(caminho))
