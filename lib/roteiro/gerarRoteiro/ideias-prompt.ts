import type { PedidoDeIdeias } from '@/comum/contratos/formatos'
import { metasPorDuracao } from '@/comum/roteiro'
import { montarAbertura } from './blocos/abertura'
import { continuarEmPaineis, montarRegrasTecnicas, PAINEIS } from './blocos/tecnicas'
import { titulo } from './blocos/titulo'
import { montarRegrasTomPositivo } from './blocos/tom'

const PAPEL =
  'Você cria vídeos que apresentam dez ideias capazes de mudar a visão de quem assiste sobre um tema. Seu estilo é carismático e motivador, com uma narrativa envolvente.'

const TAREFA = `${titulo('Tarefa')}
Pesquise o tema internamente e produza dez ideias únicas, cada uma com o seu próprio gancho. Elas se complementam e nunca se repetem.

${titulo('Pesquisa obrigatória, antes de escrever')}
- Fatos atuais, contexto histórico e curiosidades pouco conhecidas.
- Números surpreendentes.
- Histórias reais que inspiram.
Selecione as dez melhores ideias e construa o roteiro em torno delas.`

type Escolhas = Omit<PedidoDeIdeias, 'ideia'>

function regras({ tom = '', publico = '' }: Escolhas, outras: string[] = []): string {
  const lista = [
    'As ideias são ângulos distintos de um só tema.',
    'Cada ideia tem um título curto de 2 a 4 palavras, uma narração carismática e imagens no visual de graphic novel 2D semirrealista: escreva "2D semi-realistic graphic-novel look" logo depois do começo fixo de cada painel.',
    'Estrutura: gancho com a ideia mais forte (0–15%); primeiro loop aberto, com as ideias 1 a 4 (15–40%); segundo loop aberto, com as ideias 5 a 8 (40–75%); clímax, com as ideias 9 e 10, a mais surpreendente por último (75–100%). O gancho anuncia a ideia mais forte sem contá-la.',
    'Só dados reais e verificáveis. Nenhum fato, data ou número inventado.',
    'Transições naturais entre as ideias.',
    ...(tom.trim() ? [`Tom: ${tom.trim()}.`] : []),
    ...(publico.trim() ? [`Público-alvo: ${publico.trim()}.`] : []),
    ...outras,
  ]
  return `${titulo('Regras')}\n${lista.map((regra, i) => `${i + 1}. ${regra}`).join('\n')}`
}

const TITULO = `${titulo('Título')}
O título anuncia dez coisas sobre o tema. Ele é curioso e inspirador, escrito para ser clicado.`

/** How many ideas a video presents. */
export const TOTAL_DE_IDEIAS = 10

/** An answer that has no room for all of them brings the first ones, with one opening and one farewell. */
export const CENAS_DE_PARTE = 2

const MODELO_DA_IDEIA = {
  numero: 1,
  titulo_curto: '2 a 4 palavras',
  duracao_segundos: 12,
  narracao: 'texto falado',
  ...PAINEIS,
}

/** The other blocks speak of scripts whose scenes all stand in one list. */
function duasListas(duracaoSeg: number, ideias: number): string {
  const inteiro = ideias === TOTAL_DE_IDEIAS
  const linhas = inteiro
    ? [
        '"ideias" tem exatamente 10 itens. Cada ideia conta como uma cena e fica só ali.',
        '"cenas" tem só a abertura e o fechamento, entre 4 e 8 itens, nunca uma ideia. Cada item leva também "tipo": "abertura" ou "fechamento". O primeiro é o gancho; o último, a despedida com a chamada final.',
        'No vídeo vêm as aberturas, as ideias de 1 a 10 e os fechamentos. Onde a meta pede um número de cenas, contam as duas listas juntas. Se esse número não couber, mantenha os itens pedidos aqui e alcance o total de palavras com narrações mais longas ou mais curtas.',
      ]
    : [
        `Planeje as dez ideias, mas escreva agora só as ${ideias} primeiras: as outras serão pedidas depois. A duração e as palavras da meta são as desta parte.`,
        `"ideias" tem exatamente ${ideias} ${ideias === 1 ? 'item' : 'itens'}. Cada ideia conta como uma cena e fica só ali.`,
        `"cenas" tem exatamente ${CENAS_DE_PARTE} itens, que valem para o vídeo inteiro: o gancho, com "tipo": "abertura", e a despedida com a chamada final, com "tipo": "fechamento".`,
      ]
  return `${titulo('Onde fica cada cena: vale sobre tudo o que foi dito acima')}
${linhas.map((linha) => `- ${linha}`).join('\n')}
- A soma de "duracao_segundos" das duas listas é ${duracaoSeg}.`
}

/** Asks for ideas on a theme, between an opening and a farewell. */
export function montarPromptIdeias(
  ideia: string,
  duracaoSeg: number,
  numCenas: number | undefined,
  pedido: Escolhas,
  ideias = TOTAL_DE_IDEIAS,
): string {
  const { estiloPrompt, tipoConteudo } = pedido
  const chaveIdeias = `,\n  "ideias": ${JSON.stringify([MODELO_DA_IDEIA])}`
  return [
    ...montarAbertura(PAPEL, duracaoSeg, numCenas, pedido),
    TAREFA,
    regras(pedido),
    montarRegrasTomPositivo('; cada uma das dez ideias deixa quem assiste mais curioso e motivado do que antes.'),
    TITULO,
    montarRegrasTecnicas(duracaoSeg, null, 'entre 4 e 8', chaveIdeias, estiloPrompt, tipoConteudo),
    duasListas(duracaoSeg, ideias),
    `IDEIA: "${ideia}"`,
  ].join('\n\n')
}

const REGRAS_DO_MEIO = [
  'Nenhuma ideia repete outra, nem os seus fatos. Cada uma tem o seu próprio gancho e um fato visual concreto.',
  'Tom positivo: a ideia termina em aprendizado, superação ou oportunidade, nunca em conclusão negativa.',
  'Nenhuma das ideias pedidas é a última cena: nenhuma se despede nem pede like, inscrição ou comentário.',
]

/** What the ideas that are missing follow. */
export interface Andamento {
  gancho: string
  /** The ideas that are there, each with its title and its beginning. */
  prontas: string[]
  /** The character's token, the same in all pictures. */
  personagem: string
}

/** Asks for so many of the ideas that the first answer had no room for. */
export function montarPromptMaisIdeias(
  ideia: string,
  { gancho, prontas, personagem }: Andamento,
  quantas: number,
  segundos: number,
  pedido: Escolhas,
): string {
  const ate = prontas.length + quantas
  const modelo = { ...MODELO_DA_IDEIA, numero: prontas.length + 1, duracao_segundos: segundos }
  return `${PAPEL}
O começo e o fim do vídeo já estão escritos, e faltam ideias no meio.

Gancho do vídeo: "${gancho}"
Ideias que já existem:
${prontas.map((pronta, i) => `${i + 1}. ${pronta}`).join('\n')}

Escreva agora ideias que faltam: ${quantas === 1 ? `1, a ${ate}ª` : `${quantas}, da ${prontas.length + 1}ª à ${ate}ª`}, com ~${metasPorDuracao(segundos).palavrasAlvo} palavras de narração cada uma.

${regras(pedido, REGRAS_DO_MEIO)}

${continuarEmPaineis(pedido).imagens}
${personagem && `\nToken do personagem, o mesmo das cenas que já existem: "${personagem}"\n`}
Responda SOMENTE com JSON válido, neste formato:
${JSON.stringify({ ideias: [modelo] })}

IDEIA: "${ideia}"`
}
