import type { Cena, DadosGrafico, Episodio, EstiloPrompt, Tomada } from './episodio'
import { comoNumero, comoRegistro, comoTexto, ehRegistro, type Registro } from './registro'

type Teste = (valor: unknown) => boolean

/** What a record may lack, each with how a value of its kind is told. */
type Opcionais<T> = { [Campo in keyof T as undefined extends T[Campo] ? Campo : never]-?: Teste }

const texto: Teste = (valor) => typeof valor === 'string'
const numero: Teste = (valor) => comoNumero(valor) !== undefined
const logico: Teste = (valor) => typeof valor === 'boolean'
const numeros: Teste = (valor) => Array.isArray(valor) && valor.every(numero)
const qualquer: Teste = () => true

const grafico: Teste = (valor) => {
  const { tipo, rotulo_y, unidade, pontos } = comoRegistro(valor) as Partial<Record<keyof DadosGrafico, unknown>>
  const ehPonto = (ponto: unknown) => ehRegistro(ponto) && texto(ponto.label) && numero(ponto.valor)
  return texto(tipo) && texto(rotulo_y) && texto(unidade) && Array.isArray(pontos) && pontos.every(ehPonto)
}

const DA_TOMADA: Opcionais<Tomada> = {
  promptOriginal: texto,
  promptEditadoManualmente: logico,
  promptDanificado: texto,
  durationSec: numero,
  chartData: grafico,
  negative_prompt: texto,
}

const DA_CENA: Opcionais<Cena> = {
  duracaoSegundos: numero,
  estimatedDurationSec: numero,
  promptAnimacao: texto,
  visualNotes: texto,
  visualBrief: qualquer,
  sceneClarityScore: numero,
  legenda: texto,
  meta: ehRegistro,
  lnSyncData: ehRegistro,
}

const DO_EPISODIO: Opcionais<Episodio> = {
  fontes: Array.isArray,
  hashtags: Array.isArray,
  palavrasChave: Array.isArray,
  channelId: texto,
  duracaoSolicitadaSeg: numero,
  cenasComErro: numeros,
  diagnosticoImagens: ehRegistro,
  scenesReady: logico,
  audioFirstPipeline: logico,
  feitoDe: (valor) => valor === null || texto(valor),
  vozId: texto,
  provedorNarracao: texto,
  perfilNarracaoAzure: texto,
  duracaoRealSeg: numero,
  srtCuesCount: numero,
  revisao: ehRegistro,
  aprovadoParaImagens: logico,
}

/** An optional value of another kind counts as missing; what nobody here knows stays. */
const semEstranhos = (registro: Registro, opcionais: Record<string, Teste>): Registro =>
  Object.fromEntries(
    Object.entries(registro).filter(([campo, valor]) => !Object.hasOwn(opcionais, campo) || opcionais[campo]?.(valor)),
  )

function tomadaLegivel(tomada: unknown): Tomada {
  const resto = semEstranhos(comoRegistro(tomada), DA_TOMADA)
  return { ...resto, prompt: comoTexto(resto.prompt), descricao: comoTexto(resto.descricao) }
}

/** Pictures are known by the places of their scene and shot, so nothing moves up into the place of what can't be read. */
function cenaLegivel(cena: unknown, indice: number): Cena {
  const resto = semEstranhos(comoRegistro(cena), DA_CENA)
  return {
    ...resto,
    numero: comoNumero(resto.numero) ?? indice + 1,
    narracao: comoTexto(resto.narracao),
    tomadas: Array.isArray(resto.tomadas) ? resto.tomadas.map(tomadaLegivel) : [],
    inicioSeg: comoNumero(resto.inicioSeg) ?? 0,
    fimSeg: comoNumero(resto.fimSeg) ?? 0,
  }
}

const ESTILOS: Record<EstiloPrompt, true> = { padrao: true, sticks: true, financas: true, quorvel: true }

const ehEstilo = (valor: unknown): valor is EstiloPrompt => typeof valor === 'string' && Object.hasOwn(ESTILOS, valor)

/**
 * An episode as the program relies on it, whoever wrote it: what is missing is empty, and an odd record among its scenes
 * costs that scene, not the project. Null for what is no episode at all.
 */
export function episodioLegivel(episodio: unknown): Episodio | null {
  if (!ehRegistro(episodio)) return null
  const resto = semEstranhos(episodio, DO_EPISODIO)
  const { nome, descricaoVisual, ...personagem } = comoRegistro(resto.personagem)
  const cenas = Array.isArray(resto.cenas) ? resto.cenas.map(cenaLegivel) : []
  return {
    ...resto,
    titulo: comoTexto(resto.titulo),
    estilo: comoTexto(resto.estilo),
    personagem: { ...personagem, nome: comoTexto(nome), descricaoVisual: comoTexto(descricaoVisual) },
    cenas,
    origem: resto.origem === 'demo' ? 'demo' : 'ia',
    srt: comoTexto(resto.srt),
    duracaoSeg: comoNumero(resto.duracaoSeg) ?? cenas.at(-1)?.fimSeg ?? 0,
    segPorImagem: comoNumero(resto.segPorImagem) ?? 0,
    estiloPrompt: ehEstilo(resto.estiloPrompt) ? resto.estiloPrompt : 'padrao',
  }
}
