import { hashSimples } from '@/comum/hash'
import { VISUAL_ROLES } from '@/comum/storyboard'
import { contemPalavra } from '@/comum/texto'
import { type IdZona, type Importancia, importanciaDa } from './onda'
import { type CenaCanonica, falaDaCena } from './projeto'

type TipoOverlay = 'fog' | 'volumetric-light'

/** A film of fog or light that can lie over a scene. */
export interface AssetOverlay {
  id: string
  aprovado: boolean
  caminhoAtual: string | null
  categoriaSemantica: TipoOverlay
  opacidadeMinima: number
  opacidadeMaxima: number
}

export interface OverlayEscolhido {
  asset: AssetOverlay
  tipo: TipoOverlay
  opacidade: number
  fadeInSeg: number
  fadeOutSeg: number
  motivo: string
}

/** An overlay that the plan has given to an earlier scene. */
export interface OverlayUsado {
  assetId: string
  tipo: TipoOverlay
  atMs: number
}

const SEM_NEBLINA = [
  ...['deserto', 'céu limpo', 'dia claro', 'sol brilhante', 'laboratório limpo', 'alegre*', 'comemoraç*', 'festa*'],
  ...['divertid*', 'explicação técnica', 'explicação neutra'],
]
const COM_NEBLINA = [
  ...['mistério*', 'floresta*', 'montanha*', 'caverna*', 'frio|fria|glacial|gelad[oa]', 'suspense'],
  ...['história*', 'antig[oa]*', 'século*', 'oceano profundo', 'abismo*', 'profundezas do (?:mar|oceano)'],
  ...['sobrenatura*', 'profundidade*'],
]
const COM_LUZ = [
  ...['descoberta*', 'revelação|revelações|revelou', '(?:entrada|início) (?:de|do) capítulo', 'luz solar'],
  ...['raios de sol', 'floresta*', 'caverna*', 'templo*', 'janela*', 'laboratório*', 'espaço', 'cósmic*', 'estelar*'],
  ...['esperança*', 'grandios*', 'majestos*'],
]
const PAPEIS_COM_LUZ = ['secret_reveal', 'cliffhanger', 'establishing_context', 'tension_build']

/** Why a type of overlay suits a scene; null where it does not. */
const MOTIVOS: Record<TipoOverlay, (cena: CenaCanonica) => string | null> = {
  fog: ({ narrationText }) =>
    !contemPalavra(narrationText, SEM_NEBLINA) && contemPalavra(narrationText, COM_NEBLINA)
      ? 'o texto da cena pede neblina'
      : null,
  'volumetric-light': ({ narrationText, narrativeFunction }) => {
    if (contemPalavra(narrationText, COM_LUZ)) return 'o texto da cena pede luz volumétrica'
    return PAPEIS_COM_LUZ.includes(narrativeFunction) ? `papel "${narrativeFunction}" pede luz volumétrica` : null
  },
}

/** The time since the last overlay, of whatever type. */
const INTERVALO_MS: Record<IdZona, number> = {
  identificacao: 8000,
  coldOpen: 6000,
  desenvolvimento: 15_000,
  encerramento: 15_000,
}
const JANELA_DO_TIPO_MS = 45_000
const MAXIMO_DO_TIPO = 2

function cabeNoOrcamento(tipo: TipoOverlay, atMs: number, zona: IdZona, usados: OverlayUsado[]): boolean {
  const ultimo = usados.at(-1)
  if (ultimo && atMs - ultimo.atMs < INTERVALO_MS[zona]) return false
  const recentes = usados.filter((usado) => usado.tipo === tipo && atMs - usado.atMs <= JANELA_DO_TIPO_MS)
  return recentes.length < MAXIMO_DO_TIPO
}

/** The first number that mulberry32 draws from a seed, from 0 to 1. The same episode always gets the same overlays. */
function primeiroSorteio(semente: number): number {
  const estado = (semente + 0x6d2b79f5) | 0
  let t = Math.imul(estado ^ (estado >>> 15), estado | 1)
  t ^= t + Math.imul(t ^ (t >>> 7), t | 61)
  return ((t ^ (t >>> 14)) >>> 0) / 2 ** 32
}

const FORTES: Importancia[] = ['climax', 'important']

/** The overlay of a scene, or null where none suits it or the last ones are too near. */
export function escolherOverlay(
  cena: CenaCanonica,
  { slug, zona, catalogo, usados }: { slug: string; zona: IdZona; catalogo: AssetOverlay[]; usados: OverlayUsado[] },
): OverlayEscolhido | null {
  const papel = (VISUAL_ROLES as readonly string[]).includes(cena.narrativeFunction)
    ? cena.narrativeFunction
    : 'sem-role'
  const sortear = <T>(oQue: 'tipo' | 'asset', lista: T[]): T | undefined => {
    const semente = Number.parseInt(hashSimples([slug, cena.order, papel, hashSimples(slug), oQue].join('|')), 16)
    return lista[Math.floor(primeiroSorteio(semente) * lista.length)]
  }
  const atMs = falaDaCena(cena).meioMs
  const candidatos = (['fog', 'volumetric-light'] as const).flatMap((tipo) => {
    const motivo = MOTIVOS[tipo](cena)
    const assets = catalogo.filter((a) => a.aprovado === true && a.caminhoAtual && a.categoriaSemantica === tipo)
    return motivo && assets.length && cabeNoOrcamento(tipo, atMs, zona, usados) ? [{ tipo, motivo, assets }] : []
  })
  const escolhido = sortear('tipo', candidatos)
  if (!escolhido) return null
  const { tipo, motivo, assets } = escolhido
  const ultimo = usados.findLast((usado) => usado.tipo === tipo)?.assetId
  const asset = sortear('asset', assets.length > 1 ? assets.filter(({ id }) => id !== ultimo) : assets)
  if (!asset) return null

  const forte = FORTES.includes(importanciaDa(cena))
  const { opacidadeMinima, opacidadeMaxima } = asset
  const fade = forte ? 0.5 : 0.7
  return {
    asset,
    tipo,
    opacidade: forte ? opacidadeMaxima : opacidadeMinima + 0.25 * (opacidadeMaxima - opacidadeMinima),
    fadeInSeg: fade,
    fadeOutSeg: fade,
    motivo: `${motivo} | orçamento OK | ${forte ? 'revelação — intensidade alta' : 'intensidade padrão baixa'}`,
  }
}
