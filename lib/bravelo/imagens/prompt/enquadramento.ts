/** How the picture is framed, in the order in which scenes take their turns. */
export const ENQUADRAMENTOS = {
  wide_full_body: 'wide shot showing full body in environment',
  close_up_reaction: 'close-up facial reaction shot',
  back_view_walking: 'back view character walking forward into scene',
  medium_seated: 'medium shot character seated or at workstation',
  over_the_shoulder: 'over-the-shoulder shot, framing the environment past the character',
  three_quarter_profile: 'three-quarter profile angle, face turned partially toward the camera',
}
export type Enquadramento = keyof typeof ENQUADRAMENTOS

const ORDEM = Object.keys(ENQUADRAMENTOS) as Enquadramento[]

/** Two framings tell what the character does. An action that begins otherwise would contradict them. */
const CONTRADIZ: Partial<Record<Enquadramento, RegExp>> = {
  back_view_walking:
    /^(?!(?:walk|runn|rush|hurry|strid|stroll|march|wander|pac|stepp|cross|enter|leav|carry|push|pull)ing\b)[a-z-]+ing\b/i,
  medium_seated:
    /^(?:(?:walk|runn|pac|climb|stand|kneel|carry|push|pull|sweep|jump|cross|bend|lift|stack|hang|wait)ing|looking up)\b/i,
}

const combina = (enquadramento: Enquadramento, acao = ''): boolean => !CONTRADIZ[enquadramento]?.test(acao)

/** A back view hides the face that viewers know the episode by. */
const MAXIMO_DE_COSTAS = 2
const CENAS_ENTRE_COSTAS = 8

/** Gives one scene after another its framing, never the same twice in a row. */
export function criarRodizioDeEnquadramentos() {
  let anterior: Enquadramento | undefined
  let posicao = 0
  let desdeCostas = CENAS_ENTRE_COSTAS
  let deCostas = 0

  function daVez(semCostas: boolean, acao?: string): Enquadramento {
    const podeCostas = !semCostas && desdeCostas >= CENAS_ENTRE_COSTAS && deCostas < MAXIMO_DE_COSTAS
    for (;;) {
      const candidato = ORDEM[posicao++ % ORDEM.length] as Enquadramento
      if (candidato === anterior || !combina(candidato, acao)) continue
      if (candidato !== 'back_view_walking' || podeCostas) return candidato
    }
  }

  return ({ semCostas, closeUp, acao }: { semCostas: boolean; closeUp: boolean; acao?: string }): Enquadramento => {
    const escolhido = closeUp && anterior !== 'close_up_reaction' ? 'close_up_reaction' : daVez(semCostas, acao)
    if (escolhido === 'back_view_walking') {
      desdeCostas = 0
      deCostas++
    } else {
      desdeCostas++
    }
    anterior = escolhido
    return escolhido
  }
}

export function sortearEnquadramento(semCostas: boolean, acao?: string): Enquadramento {
  const opcoes = ORDEM.filter((um) => combina(um, acao) && (!semCostas || um !== 'back_view_walking'))
  return opcoes[Math.floor(Math.random() * opcoes.length)] as Enquadramento
}
