import { ocorre, primeiraQueOcorre } from './formas'
import {
  type ClasseDoLocal,
  LOCAIS_MEDIEVAIS,
  LOCAL_PADRAO,
  localConhecido,
  type NomeDoLocal,
  ROTACAO_LOCAIS_INTERIORES,
} from './locais'
import {
  ACOES,
  CLIMAS,
  LOCAIS_CERTOS,
  LOCAIS_PROVAVEIS,
  LUZES_DE_DENTRO,
  LUZES_DE_FORA,
  MOVIMENTOS_DE_DENTRO,
  MOVIMENTOS_DE_FORA,
  NOITE,
  OBJETOS,
  PERSONAGENS,
  type RegraDeMovimento,
} from './regras'

/** What the picture of a medieval scene shows. It is stored with the scene as it stands. */
export interface VisualBrief {
  who: string
  location: string
  interiorOrExterior: string
  action: string
  keyObjects: string[]
  mood: string
  lighting: string
  framing: string
  readabilityGoal: string
  motionCues: string[]
  forbiddenElements: string[]
}

const PROIBIDOS = [
  'text',
  'letters',
  'words',
  'handwriting',
  'manuscript text',
  'isolated object',
  'floating object',
  'empty background',
  'infographic',
]

const OBJETOS_DE_QUALQUER_LUGAR = ['aged stone walls', 'iron torch sconce', 'heavy wooden furniture', 'flagstone floor']

interface LocalDaCena {
  cenario: NomeDoLocal
  confidence: 'high' | 'medium' | 'low'
  ie: ClasseDoLocal
}

/** Where a passage plays, and how plainly it says so. */
export function classificarLocalMedieval(texto: string): LocalDaCena {
  const certo = primeiraQueOcorre(LOCAIS_CERTOS, texto)
  const provavel = certo ?? primeiraQueOcorre(LOCAIS_PROVAVEIS, texto)
  const cenario = provavel ?? LOCAL_PADRAO
  return { cenario, confidence: certo ? 'high' : provavel ? 'medium' : 'low', ie: LOCAIS_MEDIEVAIS[cenario].classe }
}

export const escolherPersonagensCena = (texto: string, local: string): string =>
  primeiraQueOcorre(PERSONAGENS, texto) ?? localConhecido(local)?.pessoas ?? 'medieval inhabitants in period clothing'

export const escolherAcaoCena = (texto: string, local: string): string =>
  primeiraQueOcorre(ACOES, texto) ?? localConhecido(local)?.acao ?? 'going about daily medieval life'

/** What the passage names, then what belongs to the place. */
export const escolherObjetosCena = (local: string, texto: string): string[] =>
  [
    ...OBJETOS.filter(([formas]) => ocorre(formas, texto)).map(([, objeto]) => objeto),
    ...(localConhecido(local)?.objetos ?? OBJETOS_DE_QUALQUER_LUGAR),
  ].slice(0, 5)

function movimentosDe(regras: RegraDeMovimento[], texto: string, local: string): string[] {
  const vale = ({ formas, locais }: RegraDeMovimento) =>
    (formas !== undefined && ocorre(formas, texto)) || locais?.some((nome) => nome === local)
  return regras.filter(vale).flatMap(({ movimentos }) => movimentos)
}

function ventoNasFolhas(texto: string, local: string): string[] {
  if (ocorre('vento›; brisa›', texto)) return ['leaves and branches gently swaying in breeze']
  const temFolhas = local === 'medieval forest' || local === 'countryside road'
  return temFolhas ? ['leaves gently rustling in light breeze'] : []
}

/** What may move in the picture while its camera hardly does. */
export function escolherMovimentosCena(texto: string, local: string, classe: string): string[] {
  const fora = classe === 'exterior'
  const movimentos = fora
    ? [...ventoNasFolhas(texto, local), ...movimentosDe(MOVIMENTOS_DE_FORA, texto, local)]
    : movimentosDe(MOVIMENTOS_DE_DENTRO, texto, local)
  if (classe === 'mixed') movimentos.push('light shifting on cobblestones')
  if (movimentos.length) return movimentos.slice(0, 3)
  return fora
    ? ['gentle breeze stirring scene elements', 'natural light shifting subtly']
    : ['dust motes drifting in candlelight', 'soft light shifting on stone walls']
}

function escolherLuz(texto: string, local: NomeDoLocal, classe: ClasseDoLocal): string {
  const { luz, luzExterior } = localConhecido(local) ?? {}
  if (classe === 'mixed') return 'diffused daylight through stone archways, soft natural light in the courtyard'
  if (classe === 'interior') {
    return primeiraQueOcorre(LUZES_DE_DENTRO, texto) ?? luz ?? 'warm candlelight and torchlight on stone walls'
  }
  if (local === 'night landscape exterior' || ocorre(NOITE, texto)) {
    return 'soft silver moonlight over the open landscape, stars filling the dark sky'
  }
  return primeiraQueOcorre(LUZES_DE_FORA, texto) ?? luz ?? luzExterior ?? 'soft natural medieval daylight'
}

/** The place of a passage; after three scenes in the same unnamed one, the story is shown elsewhere in the castle. */
function escolherLocal(texto: string, recentes: string[]): { local: NomeDoLocal; classe: ClasseDoLocal } {
  const { cenario, confidence, ie } = classificarLocalMedieval(texto)
  const ultimos = recentes.slice(-3)
  const repetido = confidence === 'low' && ultimos.length >= 2 && ultimos.every((local) => local === cenario)
  const outro = repetido && ROTACAO_LOCAIS_INTERIORES.find((local) => !ultimos.includes(local))
  return outro ? { local: outro, classe: LOCAIS_MEDIEVAIS[outro].classe } : { local: cenario, classe: ie }
}

/** Describes the picture of a passage by its words alone; `recentes` are the places of the scenes before it. */
export function montarVisualBrief(texto: string, recentes: string[]): VisualBrief {
  const { local, classe } = escolherLocal(texto, recentes)
  const action = escolherAcaoCena(texto, local)
  return {
    who: escolherPersonagensCena(texto, local),
    location: local,
    interiorOrExterior: classe,
    action,
    keyObjects: escolherObjetosCena(local, texto),
    mood: primeiraQueOcorre(CLIMAS, texto) ?? 'calm, cozy, historical, bedtime story warmth',
    lighting: escolherLuz(texto, local, classe),
    framing: classe === 'exterior' ? 'wide shot' : 'medium-wide shot',
    readabilityGoal: `viewer immediately understands: ${action.slice(0, 70)}`,
    motionCues: escolherMovimentosCena(texto, local, classe),
    forbiddenElements: PROIBIDOS,
  }
}
