/*
 * Judges a scene's picture by yes/no questions to a vision model and turns the defects found into
 * text for the next prompt. avaliarImagemCena asks and returns either a complete evaluation or
 * 'indisponivel'. defeitosDe then picks the true fields by way of the DEFEITOS table, and
 * reforcoDirecionado maps those same fields to phrases. The field names of AvaliacaoImagemCena tie
 * questions, table and phrases together, so a new check has to be added in each of them.
 */
import type { CenaBRV, PersonagemBRV, QcWarningCena, TelemetriaQCCena } from '@/comum/bravelo'
import { comoRegistro } from '@/comum/registro'
import { type ResultadoQCVisao, verificarImagemComVisao } from '@/lib/ia-texto/gemini-visao'
import { escreverPerguntas, perguntasSobre } from './perguntas-da-imagem'

/** What a picture's character is compared with. */
export type PersonagemQC = Pick<
  PersonagemBRV,
  'gender' | 'hair' | 'facialHair' | 'accessory' | 'workOutfit' | 'casualOutfit'
>

export type CategoriaEmocao = 'comica' | 'dramatica'

/** True is a defect, null what nobody asked. */
export interface AvaliacaoImagemCena {
  duplicado: boolean
  characterDiferente: boolean | null
  barbaDiferente: boolean | null
  wardrobeDiferente: boolean | null
  temTextoLegivel: boolean
  anatomiaRuim: boolean
  emocaoIncorreta: boolean | null
}

type ResultadoAvaliacaoImagem =
  { tipo: 'ok'; avaliacao: AvaliacaoImagemCena } | Extract<ResultadoQCVisao, { tipo: 'indisponivel' }>

/**
 * Start values for the fields that may go unasked. The other three have none, so perguntasSobre
 * has to ask about them every time for the evaluation to be complete.
 */
const NADA_PERGUNTADO = {
  characterDiferente: null,
  barbaDiferente: null,
  wardrobeDiferente: null,
  emocaoIncorreta: null,
}

/** Shows a scene's picture to the vision model. What it can't or doesn't answer is no verdict on the picture. */
export async function avaliarImagemCena(
  imagem: Uint8Array,
  mime: string,
  personagem?: PersonagemQC,
  categoria?: CategoriaEmocao,
): Promise<ResultadoAvaliacaoImagem> {
  const perguntas = perguntasSobre(personagem, categoria)
  const resultado = await verificarImagemComVisao(imagem, mime, escreverPerguntas(perguntas))
  if (resultado.tipo === 'indisponivel') return resultado
  const dados = comoRegistro(resultado.dados)
  // chave is the name under which the model answers, campo the field it fills here.
  const respostas = perguntas.map(({ campo, chave }) => [campo, dados[chave]])
  // One missing answer, or a string "true" in place of the boolean, makes the whole evaluation
  // unavailable. A partial one would let an unanswered question pass for a picture without that
  // defect.
  if (respostas.some(([, resposta]) => typeof resposta !== 'boolean')) {
    return { tipo: 'indisponivel', motivo: 'servico_indisponivel' }
  }
  // The answers are spread last so that they replace the nulls; what was not asked stays null.
  return { tipo: 'ok', avaliacao: { ...NADA_PERGUNTADO, ...Object.fromEntries(respostas) } }
}

interface Defeito {
  campo: keyof AvaliacaoImagemCena
  nome: string
  /**
   * The key of the telemetry counter for this defect. The two excluded keys describe the attempts
   * themselves, not a defect.
   */
  contador: keyof Omit<TelemetriaQCCena, 'tentativas' | 'usouFallbackPro'>
  /** Its mark on a picture that stays all the same. */
  aviso?: keyof QcWarningCena
  /** Nobody should publish such a picture without having seen it. */
  grave?: true
}

/**
 * The order here is the order in which defeitosDe lists defects, and so the order of the phrases
 * in the next prompt. The compiler does not demand an entry for each field: a field left out of
 * this table is never reported, even when it is true. duplicado is the one entry without an aviso.
 */
const DEFEITOS: Defeito[] = [
  { campo: 'duplicado', nome: 'DUPLICAÇÃO de personagem', contador: 'duplicadoDetectado', grave: true },
  {
    campo: 'characterDiferente',
    nome: 'CHARACTER_CHECK (traits diferentes do sorteado)',
    contador: 'characterFalhou',
    aviso: 'character',
    grave: true,
  },
  {
    campo: 'barbaDiferente',
    nome: 'BARBA_CHECK (diferente da canônica)',
    contador: 'barbaFalhou',
    aviso: 'barba',
  },
  {
    campo: 'wardrobeDiferente',
    nome: 'WARDROBE_CHECK (roupa diferente da canônica)',
    contador: 'wardrobeFalhou',
    aviso: 'wardrobe',
  },
  { campo: 'temTextoLegivel', nome: 'TEXTO LEGÍVEL', contador: 'textoFalhou', aviso: 'texto' },
  {
    campo: 'anatomiaRuim',
    nome: 'ANATOMIA (deformidade grave)',
    contador: 'anatomiaFalhou',
    aviso: 'anatomia',
    grave: true,
  },
  {
    campo: 'emocaoIncorreta',
    nome: 'EMOTION_CHECK (categoria de expressão errada)',
    contador: 'emocaoFalhou',
    aviso: 'emocao',
  },
]

/**
 * Compares with true, so a null from an unasked question is not a defect.
 */
export const defeitosDe = (avaliacao: AvaliacaoImagemCena): Defeito[] =>
  DEFEITOS.filter(({ campo }) => avaliacao[campo] === true)

const EXPRESSOES: Record<CategoriaEmocao, string> = {
  comica: 'amused light-hearted facial expression, playful smile',
  dramatica: 'serious weighty facial expression, heavy distant gaze',
}

/** What the next prompt adds so that these defects don't come back; may be empty. */
export function reforcoDirecionado(
  avaliacao: AvaliacaoImagemCena,
  personagem: PersonagemQC | undefined,
  wardrobeContext: CenaBRV['wardrobeContext'],
  categoria: CategoriaEmocao | undefined,
): string {
  // Any context other than 'casual', a missing one included, takes the work outfit.
  const roupa = wardrobeContext === 'casual' ? personagem?.casualOutfit : personagem?.workOutfit
  // Phrases for all fields are built up front, and the Record type makes the compiler demand one
  // for each. Those that need a character, an outfit or a category come out falsy without it.
  // Under barbaDiferente, a facialHair of "short beard" gives "short beard clearly visible", and
  // an empty one asks for a clean-shaven face.
  const reforcos: Record<keyof AvaliacaoImagemCena, string | undefined | false> = {
    duplicado:
      'one single character in the whole frame, a single continuous scene, the person is shown only once and in one place',
    characterDiferente:
      'close focus on the one main character, quiet background with little competing detail, identity exactly as described',
    barbaDiferente:
      personagem && (personagem.facialHair ? `${personagem.facialHair} clearly visible` : 'fully clean-shaven face'),
    wardrobeDiferente: roupa && `wearing exactly ${roupa}, the whole outfit clearly visible`,
    temTextoLegivel: 'every surface plain and unmarked, solid colored walls, papers and screens, textless illustration',
    anatomiaRuim:
      'hands at rest by the sides or out of frame, simple relaxed pose, correct body proportions, five fingers per hand',
    emocaoIncorreta: categoria && EXPRESSOES[categoria],
  }
  // Defects without a phrase drop out before joining, so no stray comma is left. If
  // wardrobeDiferente is the only defect and no outfit is known, the result is an empty string.
  return defeitosDe(avaliacao)
    .map(({ campo }) => reforcos[campo])
    .filter(Boolean)
    .join(', ')
}
