import type { CenaBRV, EstagioBRV, RoteiroBRV } from '@/comum/bravelo'
import { qualificarGrupo } from '../../cenas/direcao/filtros'
import { encontrarEstagioParaTexto } from '../../roteiro/estagios'
import { ESTILO_BRV } from '../estilo'
import { aparenciaNaCena, type PersonagemDoPrompt } from './aparencia'
import { criarRodizioDeEnquadramentos, ENQUADRAMENTOS, sortearEnquadramento } from './enquadramento'
import { limparPromptFinal, sanitizeTextTriggers } from './limpeza'
import { NEGATIVO_CENA_BRV, negativoPara } from './negativo'
import { estimarTokens, MAXIMO_TOKENS, repartirTokens } from './orcamento'
import { expressaoPorTexto, luzPorPosicao } from './pela-cena'

/** The channel's own protagonist, for an episode without a character. */
const IDENTIDADE_PADRAO_BRV =
  'a 40-year-old man with a completely bald shaved head, a smooth clean-shaven face, a friendly oval face, thick dark eyebrows and expressive dark eyes, wearing an olive green button-up shirt,'

const COMPOSICAO = 'single character focus, cinematic composition, detailed background'

/** Said in few words: whatever stands in every prompt is taken from what a scene can say of its own. */
const reforco = (quem: 'man' | 'woman') =>
  `simple uncluttered background with 2-3 focal objects, solo figure, only one ${quem} in the scene, two arms, natural pose, head facing forward or in profile like the body, symmetrical body proportions, textless illustration, signs, banners and papers only as plain solid shapes or abstract scribble marks`

const VARIACAO = ', different pose and composition than previous scenes, unique visual moment'

export interface PromptCenaBRV {
  promptFinal: string
  negativo: string
  /** What tells this scene from others: expression, action and environment. All else is alike in every prompt. */
  proprio: string
}

/** A scene with its direction, as far as it has one. */
type CenaDirigida = Pick<
  CenaBRV,
  'texto' | 'elementosConcretos' | 'wardrobeContext' | 'humorRole' | 'expressao' | 'visualGag' | 'keyMoment'
>

export type ConstrutorPromptBRV = (cena: CenaDirigida, indice: number, variacao?: boolean) => PromptCenaBRV

const juntar = (...blocos: (string | null | undefined)[]) => blocos.filter((bloco) => bloco?.trim()).join(', ')

/**
 * Makes the prompt writer of one episode. It gives framings and environments by turns, so scenes are asked for in order,
 * each once; `variacao` asks for another picture of the same scene.
 */
export function construirConstrutorPromptBRV(
  roteiro: Pick<RoteiroBRV, 'papel_identificado' | 'estagios'>,
  totalCenas: number,
  personagem?: PersonagemDoPrompt | null,
): ConstrutorPromptBRV {
  const proximoEnquadramento = criarRodizioDeEnquadramentos()
  const vezesNoEstagio = new Map<EstagioBRV, number>()

  function enquadrar({ keyMoment, humorRole, elementosConcretos }: CenaDirigida, indice: number, variacao: boolean) {
    const naPonta = indice === 0 || indice === totalCenas - 1
    const acao = elementosConcretos?.[0]
    if (variacao) return sortearEnquadramento(naPonta, acao)
    if (keyMoment && !naPonta) return 'wide_full_body'
    return proximoEnquadramento({ semCostas: naPonta, closeUp: indice === 0 || humorRole === 'punchline', acao })
  }

  function ambienteDoEstagio(estagio: EstagioBRV): string {
    const { ambientes_estagio: ambientes, cenario_padrao } = estagio
    const vez = vezesNoEstagio.get(estagio) ?? 0
    vezesNoEstagio.set(estagio, vez + 1)
    return ambientes?.[vez % ambientes.length] ?? cenario_padrao
  }

  return (cena, indice, variacao = false) => {
    const { texto, elementosConcretos: proprios, wardrobeContext, visualGag: gag } = cena
    const estagio = encontrarEstagioParaTexto(texto, roteiro.estagios) as EstagioBRV // a script has at least one
    const papel = roteiro.papel_identificado
    const aparencia = personagem && aparenciaNaCena(personagem, estagio, wardrobeContext)
    const elementos = proprios?.length ? proprios : (estagio.elementos_concretos ?? []).slice(0, 3)
    if (!elementos.length) {
      console.warn(`[BRV][prompt] cena ${indice + 1} sem elementos: mostra o cenário genérico do estágio`)
    }

    const estilo = juntar(ESTILO_BRV, personagem?.paletaAcento)
    // Prompts lose the word "beard", which the channel's own protagonist has no use for.
    const identidade = (aparencia?.identidade ?? IDENTIDADE_PADRAO_BRV).replace(/\bbeard\b/gi, 'facial hair')
    const expressao = cena.expressao ?? expressaoPorTexto(texto)
    const roupa = aparencia?.outfit && sanitizeTextTriggers(`wearing ${aparencia.outfit}`)
    const cenario = ambienteDoEstagio(estagio)
    const luz = luzPorPosicao(indice, totalCenas, juntar(...elementos, cenario))
    const regras = reforco(personagem?.gender === 'female' ? 'woman' : 'man')
    const { acao, ambiente } = repartirTokens(
      juntar(sanitizeTextTriggers(juntar(...elementos)), ENQUADRAMENTOS[enquadrar(cena, indice, variacao)]),
      juntar(
        sanitizeTextTriggers(qualificarGrupo(`${papel} context: ${cenario}`)),
        gag && `${sanitizeTextTriggers(gag)} in the background`,
      ),
      juntar(estilo, identidade, expressao, roupa, luz, regras, COMPOSICAO),
    )

    const blocos = [estilo, identidade, expressao, roupa, acao, ambiente, luz, regras, COMPOSICAO]
    const limpo = limparPromptFinal(juntar(...blocos), papel)
    const tokens = estimarTokens(limpo)
    if (tokens > MAXIMO_TOKENS) {
      console.error(`[BRV][prompt] cena ${indice + 1}: ${tokens} tokens — o modelo vai cortar o fim do prompt`)
    }
    const promptFinal = variacao ? limpo + VARIACAO : limpo
    const negativo = aparencia ? negativoPara(`${identidade}, ${aparencia.outfit}`) : NEGATIVO_CENA_BRV
    console.log('[BRV][prompt] v6', JSON.stringify({ cena: indice + 1, blocos, negativo, promptFinal }))
    return { promptFinal, negativo, proprio: juntar(expressao, acao, ambiente) }
  }
}
