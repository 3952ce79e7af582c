/*
 * Builds the prompt that asks the model for a whole monologue script. montarPromptRoteiro joins
 * sections, some fixed and some filled from the minutes, gender, tone and research, and ends with
 * a sample answer in JSON. The minutes set the number of stages and the words of each, and the
 * tone sets the spacing of the jokes. Field names and moods asked for here are the ones that the
 * reading and normalising code looks up, so the two sides have to change together. The tone
 * intervals and outfit colours are exported because that code checks against them as well.
 */
import { calcularNumEstagios, type PesquisaBRV, palavrasPorEstagio, type TomBRV } from '@/comum/bravelo'
import { titulo } from '@/lib/roteiro/gerarRoteiro/blocos/titulo'
import { CAMPOS_VISUAIS, listaNumerada, narradorDe, REGRA_DE_LINHAS, regraDeConcordancia } from './prompt-comum'

/**
 * Without "neutro", which has no interval and no name in the tables below.
 */
export type TomDeHumor = Exclude<TomBRV, 'neutro'>

/** The seconds between two moments of humour. */
export const INTERVALO_HUMOR_SEG_POR_TOM: Record<TomDeHumor, [de: number, ate: number]> = {
  mais_humor: [20, 30],
  equilibrado: [25, 40],
  mais_dramatico: [50, 70],
}

/**
 * The Record type makes a new tone fail to compile until it has a name here and an interval above.
 */
const NOMES_DOS_TONS: Record<TomDeHumor, string> = {
  mais_humor: 'mais humor',
  equilibrado: 'equilibrado',
  mais_dramatico: 'mais dramático',
}

/** The colours of which an outfit must name one. */
export const CORES_WARDROBE =
  'red blue green yellow orange purple pink black white gray grey brown navy beige tan maroon teal olive gold silver burgundy charcoal khaki crimson turquoise'.split(
    ' ',
  )

/** How a script uses each list of the research, and the most entries that it is shown. */
const MATERIA_PRIMA = [
  ['fatos_reais', 8, 'FATOS REAIS: use pelo menos 4 ao longo do roteiro'],
  ['verdades_internas', 6, 'VERDADES INTERNAS, que só quem vive o papel conhece: use pelo menos 3'],
  [
    'jargoes',
    5,
    'JARGÕES: use pelo menos 2; o significado aparece naturalmente na fala, nunca como definição de dicionário',
  ],
  ['situacoes_comicas_reais', 6, 'SITUAÇÕES CÔMICAS REAIS: são a matéria-prima de pelo menos 3 piadas'],
  ['mitos_vs_realidade', 3, 'MITOS E REALIDADE: use pelo menos 1'],
  [
    'momento_emocional',
    2,
    'MOMENTOS EMOCIONAIS: use exatamente 1, contado com detalhes específicos, num estágio do meio ou do fim, nunca no gancho',
  ],
] as const

/**
 * A list without entries is left out together with its instruction, so the model is not told to
 * use at least 2 jargões when there are none to choose from. Of a list that is too long, the first
 * entries are shown: ten facts become eight.
 */
const materiaPrima = (pesquisa: PesquisaBRV) =>
  MATERIA_PRIMA.map(([campo, maximo, uso]) => ({ uso, itens: listaNumerada(pesquisa[campo], maximo) }))
    .filter(({ itens }) => itens)
    .map(({ uso, itens }) => `${uso}:\n${itens}`)
    .join('\n')

/**
 * Leans on its neighbours in the finished prompt: it speaks of the humour "descrito abaixo" and of
 * the emotional moment of the raw material, so the humour section must follow it and the raw
 * material must be in the prompt. The 25 words of the hook are also the length that ganchoDe cuts
 * out for the log.
 */
const estrutura = (estagios: number) => `${titulo('Estrutura obrigatória')}
Dentro dos ${estagios} estágios, nesta ordem:
1. GANCHO, as primeiras ~25 palavras do primeiro estágio: abra no momento mais tenso, curioso ou chocante do papel, com a ação já em curso (in medias res), com uma pergunta direta a quem assiste ou com um fato da pesquisa que contraria a intuição. Proibido abrir com "Minha rotina é...", "Eu trabalho como..." ou qualquer autoapresentação genérica.
2. PROMESSA, logo em seguida e ainda no primeiro estágio, ~25 palavras: o que quem assiste vai descobrir até o fim.
3. DESENVOLVIMENTO, nos estágios seguintes: rotina, desafios, sacrifícios e recompensas, com
   - pelo menos 2 loops abertos: cada um é uma questão levantada no início ou no meio e respondida num estágio posterior;
   - ritmo variado: frases curtas de impacto contra trechos descritivos;
   - o humor descrito abaixo;
   - um momento concreto de vulnerabilidade, o momento emocional da matéria-prima, sem nenhuma piada por perto.
4. DESFECHO, o último estágio: fecha o último loop com a revelação prometida e faz 1 callback, uma piada ou frase do começo que volta transformada. Depois vem uma frase final, breve e forte. Nunca peça inscrição nem curtida dentro da narração.`

/**
 * Needs a tone that has an interval; for any other, the lookup gives undefined and the call to map
 * throws. gerarScriptComPesquisa refuses such tones beforehand.
 */
function humor(tom: TomDeHumor): string {
  // Turns seconds into words at 2.5 words a second: "mais_humor", with 20 and 30 seconds, gives 50
  // and 75. The same rate is written into the stage fields and used for the sample's
  // segundos_estimados, so a change of pace has to reach all three.
  const [de, ate] = INTERVALO_HUMOR_SEG_POR_TOM[tom].map((segundos) => Math.round(segundos * 2.5))
  return `${titulo('Sistema de humor')}
Tom: ${NOMES_DOS_TONS[tom]}. Um momento de humor a cada ~${de}-${ate} palavras, nunca duas piadas coladas.
Varie as técnicas, nunca a mesma duas vezes seguidas:
1. Preparação, pausa e punchline: o punchline é curto, no máximo 8 palavras, e fica sozinho na sua linha, porque a quebra de linha cria a pausa na narração.
2. Regra de três: dois itens esperados, o terceiro quebra o padrão.
3. Autodepreciação leve: quem narra ri de si, nunca do público nem de pessoas específicas.
4. Exagero ancorado numa das verdades internas da pesquisa.
5. Comparação inesperada, mas precisa.
6. Callback: uma piada anterior volta em outro contexto.
Pelo menos 3 piadas nascem das situações cômicas reais da pesquisa. Se o roteiro for curto demais para elas, vale o espaçamento.
Proibido: piadas que ofendam grupos; política partidária; humor que humilhe pessoas reais específicas (um cliente chato genérico pode); trocadilhos soltos, sem relação com o tema; risada escrita ou deixa de riso ("haha", "kkk"); qualquer piada dentro do momento emocional ou colada nele.`
}

/**
 * Needs no gender: "cansada" and "apaixonada" agree with "uma pessoa", not with the narrator, and
 * stay feminine for a man as well.
 */
const VOZ = `${titulo('Voz e carisma')}
Quem narra é uma pessoa comum e direta, um pouco cansada, mas apaixonada pelo que faz. Fala com quem assiste usando "você" e faz pelo menos uma pergunta retórica direta. Tem uma ou duas opiniões fortes sobre a área. O português é o brasileiro falado, natural, com contrações moderadas e sem gíria datada. Conquista e custo se alternam em ciclos, orgulho e cicatrizes: nunca só reclamação, nunca só glória.`

/**
 * Describes each field that a stage should carry. The names have to match the keys of the sample
 * in formato and those that normalizarEstagio reads, because a renamed field would be dropped or
 * go unchecked there. Repeating the same age in all stages is allowed here, since semIdadeUnica
 * removes a single age afterwards. An outfit is asked to begin with one of CORES_WARDROBE, but the
 * later check accepts the colour anywhere in the text.
 */
function estagiosPedidos(estagios: number, palavras: number, genero: string): string {
  // English nouns, because the looks are asked for in English. Like narradorDe, this takes
  // anything but "female" as male.
  const [crianca, adulto] = genero === 'female' ? ['girl', 'woman'] : ['boy', 'man']
  return `${titulo('Estágios')}
Uma progressão de exatamente ${estagios} estágios, do iniciante ao topo, hierárquica (patentes ou cargos) ou evolutiva (experiência, fama, dedicação). A narração de cada um tem cerca de ${palavras} palavras. Campos de cada estágio:
- "id": "e01", "e02" e assim por diante. "nome_estagio": curto.
- "texto_narracao": a narração, em português do Brasil e em primeira pessoa. "palavras" e "segundos_estimados": a sua contagem, a 2,5 palavras por segundo.
${CAMPOS_VISUAIS}
- "linhas_humor": trechos copiados literalmente de "texto_narracao", cada um com o seu "papel": "setup" (a preparação), "punchline", "callback" ou "emocional" (o momento de vulnerabilidade). Marque só o que existe de verdade; sem nada a marcar, lista vazia.
- "momentos_chave": trechos copiados literalmente de "texto_narracao" com o clímax, a virada ou a primeira conquista do episódio. São 2 a 4 no episódio inteiro; na maioria dos estágios, lista vazia.

${titulo('Idade em cada estágio')}
Só quando a jornada narrada mostra mesmo quem narra envelhecendo, cada estágio recebe, em inglês:
- "idade_estagio": a idade com o substantivo certo, como "12 year old ${crianca}" ou "22 year old ${adulto}"; ela sobe de forma plausível de um estágio para o outro.
- "cabelo_estagio": o cabelo em poucas palavras, coerente com a idade.
- "wardrobe_estagio": a roupa específica daquele momento. Começa sempre com uma cor sólida dita pelo nome (${CORES_WARDROBE.join(', ')}) e não tem logotipos, textos nem estampas.
Nos outros casos, omita os três campos ou repita os mesmos valores em todos os estágios.

${titulo('Trava de ambiente')}
"ambientes_estagio": 2 a 3 variantes do ambiente do estágio, em inglês e escritas como "cenario_padrao", para que as cenas de um mesmo estágio alternem entre elas. Um estágio curto pode repetir "cenario_padrao" duas vezes. Nunca vazio.`
}

/**
 * The four names are those of MOODS in the normalising code; an answer with any other spelling
 * ends as "neutro".
 */
const MOOD = `${titulo('Clima geral')}
"mood" é o clima emocional que prevalece no roteiro inteiro, exatamente um destes:
- "inspirador": conquista e superação, mais recompensa que sacrifício;
- "tenso": desafios, pressão e risco dominam;
- "melancolico": reflexivo, nostálgico, agridoce;
- "neutro": nenhum deles domina.`

/**
 * The sample is a real object put through JSON.stringify, so quotes in a title are escaped and the
 * breaks in texto_narracao appear as a backslash and an "n", just as REGRA_DE_LINHAS asks. It also
 * keeps the prompt's own rule that each humour line is copied literally from the narration.
 */
function formato(tituloEpisodio: string, papel: string, minutos: number, genero: string): string {
  // For 10 minutes this is 214 words, and the sample's segundos_estimados becomes 214 / 2.5 =
  // 85.6, rounded to 86.
  const palavras = palavrasPorEstagio(minutos)
  const exemplo = {
    titulo_episodio: tituloEpisodio,
    papel_identificado: papel,
    duracao_estimada_min: minutos,
    mood: 'inspirador | tenso | melancolico | neutro',
    estagios: [
      {
        id: 'e01',
        nome_estagio: '...',
        texto_narracao: 'preparação da piada\npunchline\no texto continua...',
        palavras,
        segundos_estimados: Math.round(palavras / 2.5),
        cenario_padrao: '...',
        iluminacao_padrao: 'warm lamp light',
        elementos_concretos: ['...', '...', '...', '...'],
        linhas_humor: [
          { texto: 'preparação da piada', papel: 'setup' },
          { texto: 'punchline', papel: 'punchline' },
        ],
        momentos_chave: [],
        idade_estagio: `22 year old ${genero === 'female' ? 'woman' : 'man'}`,
        cabelo_estagio: '...',
        wardrobe_estagio: 'navy blue ...',
        ambientes_estagio: ['...', '...'],
      },
    ],
  }
  // Only one stage is shown, so the sentence has to state how many are wanted. The count comes
  // from the same minutes as in the stage section and therefore agrees with it. lerRoteiro fills
  // in title, role and minutes if the answer leaves them out, but does not compare the number of
  // stages.
  return `${titulo('Resposta')}
Responda SOMENTE com um objeto JSON, sem markdown nem explicações. Título, papel e minutos ficam como estão; "estagios" traz todos os ${calcularNumEstagios(minutos)} estágios, cada um como este primeiro; os campos de idade, só quando a jornada os pede:
${JSON.stringify(exemplo, null, 2)}`
}

/**
 * The sample answer comes last, and the tests rely on that: they parse everything from the last
 * lone opening brace to the end. A section added after it would break them.
 */
export function montarPromptRoteiro(
  tituloEpisodio: string,
  minutos: number,
  genero: string,
  pesquisa: PesquisaBRV,
  tom: TomDeHumor,
): string {
  const { pessoa, quem } = narradorDe(genero)
  // The same number goes to the structure and to the stage section, so both name one count: 10
  // minutes give 7 stages of about 214 words each.
  const estagios = calcularNumEstagios(minutos)
  return [
    `Você é o roteirista-chefe do canal Bravelo, especialista em monólogos em primeira pessoa que soam como o relato real de quem viveu a profissão, com humor inteligente e ganchos fortes de retenção.
Título do episódio: "${tituloEpisodio}"
Papel: "${pesquisa.papel_identificado}"
Quem narra: ${pessoa.toUpperCase()} (${quem} conta a própria vida)`,
    `${titulo('Matéria-prima obrigatória')}\n${materiaPrima(pesquisa)}`,
    estrutura(estagios),
    humor(tom),
    VOZ,
    regraDeConcordancia(genero),
    REGRA_DE_LINHAS,
    estagiosPedidos(estagios, palavrasPorEstagio(minutos), genero),
    MOOD,
    formato(tituloEpisodio, pesquisa.papel_identificado, minutos, genero),
  ].join('\n\n')
}
