import path from 'node:path'
import { escolherCenasParaHibrido } from '@/comum/animacao'
import { MODELO_EM_QUADROS } from '@/comum/clipes-agnes'
import type { Cena, Episodio } from '@/comum/episodio'
import { duracaoDaCena, type PlanoHibrido, type PresetHibrido } from '@/comum/hibrido'
import { consumoEstimado } from '@/lib/agnes/cota'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { custosDasCenas } from './custo'

/** Of the day's limit, and of the scenes. */
const PARTES: Record<Exclude<PresetHibrido, 'equilibrado'>, { limite: number; cenas: number }> = {
  economizar: { limite: 0.25, cenas: 0.12 },
  mais_animado: { limite: 0.7, cenas: 0.45 },
  quase_todo: { limite: 1, cenas: 0.8 },
  todo_agnes: { limite: Number.POSITIVE_INFINITY, cenas: 1 },
}

const MOMENTOS = /revela|descob|transform|expans|univers|cl[íi]max|final|cap[íi]tulo|movimento|explos|surpre/

/** How much a scene gains from being filmed. The last part only keeps alike scenes apart. */
function importancia(cena: Cena, indice: number, total: number): number {
  const texto = [cena.narracao, cena.promptAnimacao, cena.visualNotes].map((parte) => parte ?? '').join(' ')
  const pontos: [boolean, number][] = [
    [indice === 0 || indice === total - 1, 100],
    [cena.inicioSeg < 30, 30],
    [MOMENTOS.test(texto.toLowerCase()), 35],
    [duracaoDaCena(cena) < 1.5, -50],
    [Boolean(cena.meta?.motion_suggestion), 20],
  ]
  const desempate = ((Math.imul(2654435761, indice) >>> 0) % 7) / 10
  return pontos.reduce((soma, [vale, valor]) => soma + (vale ? valor : 0), desempate)
}

/** The most important scenes, neighbours only where nothing else is left or at the very end. */
function escolherPorImportancia(cenas: Cena[], quantas: number): number[] {
  const ordem = cenas
    .map((cena, indice) => ({ indice, pontos: importancia(cena, indice, cenas.length) }))
    .sort((a, b) => b.pontos - a.pontos || a.indice - b.indice)
    .map(({ indice }) => indice)
  const escolhidas = new Set<number>()
  for (const indice of ordem) {
    if (escolhidas.size >= quantas) break
    const vizinha = escolhidas.has(indice - 1) || escolhidas.has(indice + 1)
    if (!vizinha || escolhidas.size >= quantas - 2) escolhidas.add(indice)
  }
  for (const indice of ordem) if (escolhidas.size < quantas) escolhidas.add(indice)
  return [...escolhidas]
}

function escolher(cenas: Cena[], custos: number[], preset: PresetHibrido, limite: number, livres: number): number[] {
  if (preset === 'equilibrado') return [...escolherCenasParaHibrido(cenas.length)]
  if (preset === 'todo_agnes') return cenas.map((_, indice) => indice)
  const parte = PARTES[preset]
  const orcamento = Math.min(livres, limite * parte.limite)
  const media = cenas.length ? consumoEstimado(custos) / cenas.length : 3
  const quantas = Math.min(Math.ceil(cenas.length * parte.cenas), Math.floor(orcamento / Math.max(0.1, media)))
  return escolherPorImportancia(cenas, Math.max(0, quantas))
}

/** How many of these lengths, taken in order, the seconds cover; one that is too long is passed over. */
function quantasCabem(duracoes: number[], segundos: number): number {
  let soma = 0
  let cabem = 0
  for (const duracao of duracoes) {
    if (soma + duracao > segundos) continue
    soma += duracao
    cabem++
  }
  return cabem
}

function nivelDe(segundos: number, livres: number, percentual: number): PlanoHibrido['nivel'] {
  if (segundos > livres || percentual >= 90) return 'critico'
  return percentual >= 50 ? 'atencao' : 'seguro'
}

/** Which scenes a preset would have filmed, and what would be left of the day. */
export function compararPreset(
  episodio: Episodio,
  preset: PresetHibrido,
  limite: number,
  livres: number,
  modelo: string = MODELO_EM_QUADROS,
): PlanoHibrido {
  const { cenas } = episodio
  const custos = custosDasCenas(episodio, modelo)
  const indicesAgnes = escolher(cenas, custos, preset, limite, livres).sort((a, b) => a - b)
  const escolhidos = indicesAgnes.map((indice) => custos[indice] as number)
  const segundosAgnes = consumoEstimado(escolhidos)
  const saldo = Math.max(0, livres - segundosAgnes)
  const percentual = limite ? (segundosAgnes / limite) * 100 : 100
  return {
    versao: 1,
    preset,
    indicesAgnes,
    agnes: indicesAgnes.length,
    ffmpeg: cenas.length - indicesAgnes.length,
    total: cenas.length,
    duracaoTotalSeg: consumoEstimado(cenas.map(duracaoDaCena)),
    segundosAgnes,
    aplicadoEm: '',
    percentual,
    saldo,
    clipes3s: Math.floor(saldo / 3),
    clipes5s: Math.floor(saldo / 5),
    nivel: nivelDe(segundosAgnes, livres, percentual),
    excedentes: escolhidos.length - quantasCabem(escolhidos, livres),
  }
}

const arquivoDe = (slug: string, pasta = pastaProjeto(slug)) => path.join(pasta, 'agnes', 'plano-hibrido.json')

export const carregarPlanoHibrido = (slug: string, pasta?: string): Promise<PlanoHibrido | null> =>
  lerJsonSeguro<PlanoHibrido | null>(arquivoDe(slug, pasta), null)

export async function aplicarPlanoHibrido(slug: string, plano: PlanoHibrido, pasta?: string): Promise<PlanoHibrido> {
  const indicesAgnes = [...plano.indicesAgnes].sort((a, b) => a - b)
  const aplicado = { ...plano, indicesAgnes, aplicadoEm: new Date().toISOString() }
  await escreverJsonAtomico(arquivoDe(slug, pasta), aplicado)
  return aplicado
}
