import type { CenaBRV } from '@/comum/bravelo'
import { titulo } from '@/lib/roteiro/gerarRoteiro/blocos/titulo'
import { listaNumerada } from '../../roteiro/prompt-comum'
import { EXPRESSOES_COMICAS, EXPRESSOES_DRAMATICAS, type Expressoes } from './expressoes'

export interface CenaADirigir {
  /** From 1 on. */
  numero: number
  texto: string
  papelHumor: NonNullable<CenaBRV['humorRole']>
  keyMoment: boolean
  /** Its picture shows one of these. */
  lugares: string[]
}

interface Pedido {
  /** The role or profession that the episode tells of. */
  papel: string
  cenas: CenaADirigir[]
  /** What the last scenes have shown; undefined for the episode's first ones. */
  recentes?: string[]
  /** The actions of all scenes before those. */
  antigas: string[]
  situacoesComicas: string[]
  gagReferencia?: string
}

const MARCA_DO_PAPEL: Record<CenaADirigir['papelHumor'], string> = {
  setup: ' [SETUP DE PIADA]',
  punchline: ' [PUNCHLINE]',
  callback: ' [CALLBACK]',
  emocional: ' [MOMENTO EMOCIONAL — sem piada, ação deve refletir vulnerabilidade sincera]',
  none: '',
}
const MARCA_KEY_MOMENT = ' [KEY MOMENT — ação pode ser mais ousada, ver regra de composição abaixo]'

const linhaDaCena = ({ numero, texto, papelHumor, keyMoment }: CenaADirigir) =>
  `${numero}. "${texto.replace(/\s+/g, ' ')}"${MARCA_DO_PAPEL[papelHumor]}${keyMoment ? MARCA_KEY_MOMENT : ''}`

/** Scenes that follow each other mostly share their places. */
function listarLugares(cenas: CenaADirigir[]): string {
  const trechos: { de: number; ate: number; onde: string }[] = []
  for (const { numero, lugares } of cenas) {
    const onde = lugares.join(' / ')
    const ultimo = trechos.at(-1)
    if (ultimo?.onde === onde) ultimo.ate = numero
    else trechos.push({ de: numero, ate: numero, onde })
  }
  return trechos
    .map(({ de, ate, onde }) => `- ${de === ate ? `Cena ${de}` : `Cenas ${de} a ${ate}`}: ${onde}`)
    .join('\n')
}

const listarExpressoes = (expressoes: Expressoes) =>
  Object.entries(expressoes)
    .map(([categoria, { quando }]) => `  - "${categoria}": ${quando}`)
    .join('\n')

function blocoDeHumor({ cenas, situacoesComicas, gagReferencia }: Pedido): string {
  const situacoes = listaNumerada(situacoesComicas, 6)
  const partes = [
    `${titulo('Expressão e humor, só para as cenas marcadas acima')}
- Cena [SETUP DE PIADA], [PUNCHLINE] ou [CALLBACK]: "expression_category" é uma destas chaves, escrita exatamente assim:
${listarExpressoes(EXPRESSOES_COMICAS)}
  "visual_gag" é UM elemento concreto de fundo, em inglês, com no máximo 12 palavras e sem nenhum texto legível, inspirado na piada da cena${situacoes ? ' e nas situações reais listadas abaixo' : ''}. Se nada couber com naturalidade, null.
- Cena [MOMENTO EMOCIONAL]: "expression_category" é uma destas chaves, e "visual_gag" é sempre null:
${listarExpressoes(EXPRESSOES_DRAMATICAS)}
- Cena sem marca de humor ou emoção: os dois campos são null.`,
    gagReferencia &&
      cenas.some(({ papelHumor }) => papelHumor === 'callback') &&
      `- O episódio já tem uma gag de referência: "${gagReferencia}". Toda cena [CALLBACK] mostra essa MESMA ideia, agora transformada ou resolvida.`,
    situacoes && `Situações cômicas reais deste papel, como inspiração:\n${situacoes}`,
  ]
  return `${partes.filter(Boolean).join('\n')}\n\n`
}

function linhasDoJaVisto({ recentes, antigas }: Pedido): string {
  if (!recentes) return 'Este é o primeiro lote do episódio: ainda não há elementos usados.'
  const combinacao = `Elementos já usados nas cenas recentes: ${recentes.join('; ') || 'nenhum'}. Não repita essa combinação: faça a história visual avançar.`
  return antigas.length
    ? `${combinacao}\nAções já vistas antes delas, para não repetir nenhuma: ${antigas.join('; ')}.`
    : combinacao
}

const REGRA_VEICULO = 'Veículos só em ângulo simples ou parcial (a porta, o volante, a traseira).'

/** Asks a model what each of these scenes shows. */
export function montarPedidoDeElementos(pedido: Pedido): string {
  const { papel, cenas } = pedido
  const comHumor = cenas.some(({ papelHumor }) => papelHumor !== 'none')
  const comKeyMoment = cenas.some(({ keyMoment }) => keyMoment)
  const camposDeHumor = comHumor ? ', "expression_category": "..." ou null, "visual_gag": "..." ou null' : ''
  return `Você é diretor de fotografia de uma série de imagens que ilustra, cena a cena e em ordem cronológica, a narração de um episódio sobre "${papel}". Cada cena é um trecho curto, recortado da narração real. Para cada uma, escolha A ÚNICA ação visual que melhor mostra o que é dito naquele trecho. Não liste todos os objetos possíveis.

${linhasDoJaVisto(pedido)}

${titulo('Cenas')}
${cenas.map(linhaDaCena).join('\n')}

${titulo('Lugares')}
O cenário de cada imagem já está definido. A ação e os objetos cabem nele: nunca nomeie outro lugar nem outra hora do dia.
${listarLugares(cenas)}

${comHumor ? blocoDeHumor(pedido) : ''}${titulo('Campo "action": a ação visual')}
- Em inglês, de 8 a 18 palavras, começando por um verbo no gerúndio (kneading, carrying, leaning...), com no máximo 2 vírgulas.
- O sujeito é sempre o protagonista, IMPLÍCITO: nunca escreva man, woman, person, guy, character nem outro substantivo para ele.
- Um único personagem em foco. Outra pessoa só como figura distante e desfocada ao fundo (blurred distant figure), sem descrever rosto, cabelo nem roupa.
- Mãos: cite no máximo uma vez, e de preferência nenhuma. Só poses fáceis: braços cruzados, mãos sobre a mesa, queixo apoiado na mão, um único objeto grande segurado de forma simples. Nada de detalhe de dedos, gestos complexos, close de mãos digitando ou escrevendo, nem braço isolado erguido.
- Nenhum contato físico ou interação próxima com outra pessoa, mesmo que a narração conte um encontro, um abraço ou um acordo: mostre o protagonista SOZINHO, reagindo.
- Nunca cite roupa, chapéu, boné, capacete, colete, avental, uniforme ou casaco na ação: a roupa já vem da ficha do personagem. Equipamento profissional vai em "props", pendurado ou apoiado no cenário.
- ${
    comKeyMoment
      ? `${REGRA_VEICULO} Exceção neste lote: cenas [KEY MOMENT] podem mostrar o veículo inteiro, em movimento.`
      : `${REGRA_VEICULO} Neste lote não há exceção.`
  }
- Só luz estática: nada brilhando, piscando ou emitindo feixes (nunca escreva glowing, flashing, beam, rays, neon).

${titulo('Campo "props": os objetos da cena')}
- No máximo 2 objetos concretos, em inglês, com até 5 palavras cada. Pode ser uma lista vazia.
- No máximo uma tela por cena, sempre "monitor with simple colorful chart". Gráfico físico: "line chart sketched on paper".
- No máximo um objeto de passagem do tempo por cena, e varie ao longo do episódio: ampulheta, café esfriando, luz de fim de tarde, folha de calendário, planta crescendo. Não use sempre um relógio.

${titulo('Campo "wardrobe_context": a roupa')}
- "work" quando a cena mostra o protagonista no trabalho de "${papel}"; "casual" quando ele está claramente fora do trabalho. Na dúvida, "work".

${titulo('Regras gerais')}
- Nunca a mesma ação e os mesmos objetos em cenas seguidas.
- Nada abstrato: só o que se pode desenhar. "Sucesso" não se desenha; "uma fila diante da porta" sim.
- Sempre em inglês.
- Nada que sugira texto legível: placas, letreiros, cartazes, jornais, documentos, certificados, crachás, rótulos, logotipos, telas com dados. Troque por outro objeto; se for indispensável, só na versão muda: plain papers, plain unmarked badge, plain whiteboard, plain chalkboard, framed landscape picture (nunca retratos), abstract colorful graph na tela, plain single-color uniform, plain wall with simple shapes. Na parede, como decoração, apenas um quadro de paisagem, um vaso de planta ou uma prateleira simples com livros fechados.

Responda APENAS com JSON, sem markdown, com uma entrada para cada cena; "numero" é o número da cena na lista acima (a primeira é a ${cenas[0]?.numero}):
{"cenas": [{"numero": ${cenas[0]?.numero}, "action": "...", "props": ["..."], "wardrobe_context": "work" ou "casual"${camposDeHumor}}]}`
}
