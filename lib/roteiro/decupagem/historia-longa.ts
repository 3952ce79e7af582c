import { type CenaDaResposta, narracaoDa } from '@/comum/cenas-da-resposta'
import { SEGUNDOS_POR_IMAGEM } from '@/comum/constantes'
import { type Episodio, estimarDuracaoCenaLN } from '@/comum/episodio'
import { montarEpisodio } from '@/comum/montar-episodio'
import { comoRegistro, comoTexto } from '@/comum/registro'
import { contarPalavras } from '@/comum/texto'
import { comTextoDoRoteiro, separarTrechosRoteiro } from '@/comum/texto-do-roteiro'
import { comLimite } from '@/lib/base/com-limite'
import { geminiJSON, temChaveGemini } from '@/lib/ia-texto/gemini'
import {
  ESTILO_MEDIEVAL,
  enquadramentoDe,
  limparPromptMedieval,
  montarNotasVisuais,
  montarPromptAnimacaoMedieval,
  montarPromptImagemMedieval,
  pontuarClarezaCena,
  promptDosBeats,
} from './historia-longa-prompts'
import { escolherMovimentosCena, escolherObjetosCena, montarVisualBrief, type VisualBrief } from './medieval/brief'
import { localConhecido } from './medieval/locais'

/** Longer stories are cut by rules: nobody waits for a model to copy a whole night of text. */
const PALAVRAS_PARA_O_MODELO = 650
const LIMITE_DO_MODELO_MS = 25_000

/** Places of earlier scenes that a new one should not repeat. */
const LOCAIS_LEMBRADOS = 6

/** A scene of which more is narrated than this is watched for long. */
const SEGUNDOS_DE_LOOP = 8

const textoOu = (valor: unknown, padrao: string): string => String(valor || padrao)

/** What a model says of a scene's picture, or undefined where it leaves out who is where and does what. */
function briefDoModelo(valor: unknown, narracao: string): VisualBrief | undefined {
  const { who, location, action, interior_or_exterior, key_objects, ...resto } = comoRegistro(valor)
  if (!who || !location || !action) return undefined
  const local = String(location)
  const classe = textoOu(interior_or_exterior, localConhecido(local)?.classe ?? 'interior')
  const objetos = Array.isArray(key_objects) ? key_objects.map(String) : []
  return {
    who: String(who),
    location: local,
    interiorOrExterior: classe,
    action: String(action),
    keyObjects: objetos.length ? objetos : escolherObjetosCena(local, narracao),
    mood: textoOu(resto.mood, 'calm'),
    lighting: textoOu(resto.lighting, 'candlelight'),
    framing: enquadramentoDe(local),
    readabilityGoal: textoOu(resto.readability_goal, ''),
    motionCues: escolherMovimentosCena(narracao, local, classe),
    forbiddenElements: ['text', 'letters', 'words', 'handwriting', 'isolated object'],
  }
}

/** The number that stands before a passage says nothing of its picture. */
const semCabecalho = (trecho: string): string =>
  trecho.replace(/^(?:cena|painel|quadro|cap[ií]tulo|sc[eê]ne)\s*\d+\s*[:–-]?\s*/i, '')

/** A prompt as short as this describes no scene. */
const PROMPT_CURTO = 40

/** Makes the records of a story's scenes. What a model has not written, the words of the passage give. */
function montarCenas(partes: CenaDaResposta[]) {
  const recentes: string[] = []
  return partes.map((parte, i) => {
    const numero = i + 1
    const narracao = narracaoDa(parte)
    const falado = semCabecalho(narracao)
    const brief = briefDoModelo(parte.visual_brief, falado) ?? montarVisualBrief(falado, recentes)
    recentes.splice(0, recentes.length, ...[...recentes, brief.location].slice(-LOCAIS_LEMBRADOS))
    const imagem = comoTexto(parte.imagem_a).trim()
    const animacao = comoTexto(parte.animation_prompt).trim()
    const segundos = estimarDuracaoCenaLN(falado)
    return {
      numero,
      narracao,
      imagens: [imagem.length > PROMPT_CURTO ? limparPromptMedieval(imagem) : montarPromptImagemMedieval(brief)],
      estimated_duration_sec: segundos,
      animation_prompt: animacao ? limparPromptMedieval(animacao) : montarPromptAnimacaoMedieval(brief, numero),
      visual_notes: montarNotasVisuais(segundos, segundos > SEGUNDOS_DE_LOOP),
      visual_brief: brief,
      scene_clarity_score: pontuarClarezaCena(brief),
    }
  })
}

const montarHistoria = (
  partes: CenaDaResposta[],
  segPorImagem: number,
  titulo: unknown = 'Lunedra',
  personagem: unknown = { nome: 'Protagonista', descricaoVisual: '' },
): Episodio => {
  const resposta = { titulo, personagem, cenas: montarCenas(partes) }
  return montarEpisodio(resposta, ESTILO_MEDIEVAL, 'ia', segPorImagem, 'sticks', 'lunedra')
}

function cortarPorRegras(roteiro: string): CenaDaResposta[] {
  const trechos = separarTrechosRoteiro(roteiro)
  return (trechos.length ? trechos : [roteiro.trim()]).map((narracao) => ({ narracao }))
}

/** Cuts a story by its own words alone. */
export const decuparHistoriaLongaPorRegras = (roteiro: string, segPorImagem = SEGUNDOS_POR_IMAGEM): Episodio =>
  montarHistoria(cortarPorRegras(roteiro), segPorImagem)

async function decuparComModelo(roteiro: string, segPorImagem: number): Promise<Episodio | null> {
  const pedir = (ouvinte: AbortSignal) =>
    geminiJSON(promptDosBeats(roteiro), undefined, undefined, LIMITE_DO_MODELO_MS, ouvinte)
  const resposta = await comLimite(pedir, LIMITE_DO_MODELO_MS, 'LLM timeout')
  const { beats, titulo, personagem } = comoRegistro(resposta)
  if (!Array.isArray(beats) || !beats.length) return null
  const partes = beats.map(comoRegistro).map((beat) => ({ ...beat, narracao: beat.trecho_roteiro }))
  return montarHistoria(
    comTextoDoRoteiro(partes, roteiro, cortarPorRegras),
    segPorImagem,
    titulo ?? undefined,
    personagem ?? undefined,
  )
}

/** Cuts a medieval bedtime story into scenes of one picture each. Where no model helps, and in long ones, rules do it all. */
export async function decuparHistoriaLonga(roteiro: string, segPorImagem = SEGUNDOS_POR_IMAGEM): Promise<Episodio> {
  const curta = contarPalavras(roteiro) <= PALAVRAS_PARA_O_MODELO
  const doModelo =
    curta && (await temChaveGemini()) ? await decuparComModelo(roteiro, segPorImagem).catch(() => null) : null
  return doModelo ?? decuparHistoriaLongaPorRegras(roteiro, segPorImagem)
}
