import { contemRadical } from '@/comum/texto'
import { criarAcaso, criarBaralho } from '../acaso'
import type { Formato } from '../pedido'

type Ideia = readonly [action: string, ...props: string[]]

/** What a passage speaks of, and how it can be shown. The first that fits is taken. */
const IDEIAS: [radicais: string[], ...ideias: Ideia[]][] = [
  [
    ['alarme', 'acord', 'madrugada', '4h'],
    ['sitting on the edge of an unmade bed before sunrise', 'old alarm clock', 'small bedside lamp'],
    ['tying worn boots in a dim hallway beside the front door', 'ring of keys'],
    ['walking alone down an empty street under pale street lamps', 'parked bicycle'],
  ],
  [
    ['forno', 'massa', 'pao', 'padaria', 'farinha', 'fermento'],
    ['kneading a large ball of dough on a floured wooden table', 'sack of flour', 'wooden rolling pin'],
    ['sliding a long wooden paddle into a brick oven', 'basket of warm bread'],
    ['leaning close to the oven door to watch loaves rise', 'cooling rack with loaves'],
    ['carrying a heavy flour sack across the bakery floor', 'stack of bread baskets'],
  ],
  [
    ['cliente', 'fregues', 'balcao', 'fila'],
    ['standing behind the counter while a blurred distant figure waits', 'small brass bell'],
    ['leaning on the counter with chin resting on one hand', 'glass jar of cookies'],
    ['wiping the wooden counter slowly after the last customer left', 'folded cotton cloth'],
  ],
  [
    ['chefe', 'patrao', 'mestre'],
    ['standing very straight beside a workbench, eyes on the closed office door', 'empty wooden chair'],
    ['sweeping the workshop floor under the gaze of a distant figure', 'tall straw broom'],
  ],
  [
    ['mae', 'pai', 'filh', 'familia', 'casa'],
    ['sitting alone at a kitchen table set for two', 'pot of soup', 'empty plate'],
    ['holding an old telephone to one ear beside a dark window', 'coffee going cold'],
  ],
  [
    ['dinheiro', 'conta', 'divida', 'aluguel', 'salario', 'preco'],
    ['sitting at a small table, staring at a short stack of coins', 'open tin box', 'pocket calculator'],
    ['emptying a cash drawer onto the counter after closing time', 'small desk lamp'],
  ],
  [
    ['quebr', 'queim', 'erro', 'errad', 'perdi', 'falh'],
    ['kneeling beside a smoking machine with a worried look', 'open toolbox', 'metal bucket'],
    ['scraping burnt crumbs from a black tray into a bin', 'pile of dented trays'],
    ['sitting on the floor against a cold machine, knees pulled up', 'broken metal gear'],
  ],
  [
    ['ferramenta', 'martelo', 'maquina', 'conserto', 'oficina', 'peca'],
    ['tightening a bolt on an old machine with a large wrench', 'open toolbox'],
    ['hanging tools one by one on a tidy workshop wall', 'coiled rope'],
  ],
  [
    ['abri', 'porta', 'chave', 'loja', 'comecei'],
    ['pushing a heavy wooden door open toward a bright morning', 'potted plant'],
    ['painting an old shop front in a single bright color', 'bucket of paint', 'wooden ladder'],
  ],
  [
    ['cansa', 'noite', 'dormi', 'corpo', 'costas'],
    ['resting against a brick wall after a long shift', 'tin lunch box'],
    ['soaking tired feet in a metal basin beside the stove', 'steaming kettle'],
  ],
  [
    ['consegui', 'orgulh', 'sonho', 'topo', 'sucesso', 'vitoria'],
    ['standing in a sunlit doorway, looking out over a busy street', 'fresh flowers in a vase'],
    ['climbing the last steps to a rooftop above the quiet town', 'folding chair'],
  ],
  [
    ['frio', 'chuva', 'vento', 'inverno', 'calor'],
    ['standing at a wide window while rain runs down the glass', 'wet umbrella'],
    ['warming up beside a small iron stove in an empty room', 'iron kettle'],
  ],
]

/** Anything else is shown by somebody who does one thing somewhere. */
const GESTOS = [
  'leaning over a wooden workbench',
  'carrying a heavy crate',
  'sitting on a low stool',
  'climbing a narrow staircase',
  'sweeping the floor in slow strokes',
  'looking up at a tall shelf',
  'waiting beside an empty chair',
  'pulling a small cart',
  'bending down to lift a sack',
  'pacing back and forth',
  'stacking plain boxes',
  'watering a small plant',
]
const LUGARES = [
  'beside a tall window',
  'under a single hanging lamp',
  'near a half-open back door',
  'next to a row of plain shelves',
  'in the far corner of the room',
  'in front of a plain wall',
  'at first light',
  'long after closing time',
  'while the kettle warms up',
  'with a tired but steady look',
]
const OBJETOS = [
  'brass lamp',
  'wooden crate',
  'coffee going cold',
  'old radio',
  'potted plant',
  'iron kettle',
  'coiled rope',
  'leather bag',
  'small hourglass',
  'wall clock',
  'framed landscape picture',
  'monitor with simple colorful chart',
  'rolled fabric',
  'tin cup',
  'wooden ladder',
  'metal bucket',
  'folded blanket',
  'glass bottle',
  'straw basket',
  'pair of gloves',
]

/** What models write now and then in spite of all rules. */
const DESLIZES: Ideia[] = [
  ['shaking hands with the new boss in a bright doorway', 'contract document'],
  ['man standing proudly in front of a shop sign', 'neon sign'],
  ['reading a newspaper headline at the counter', 'newspaper'],
]

const GAGS = [
  'a tower of plain boxes leaning dangerously',
  'a cat asleep on the warmest spot',
  'a mop standing upright in a bucket like a guard',
  'an enormous pile of unwashed coffee cups',
  'a single shoe stuck under a heavy crate',
  'a pigeon walking calmly through the back door',
]

/** Shows nothing that the prompt names as seen already. */
function criarDiretor(prompt: string, acaso: () => number) {
  const baralhos = new Map(IDEIAS.map(([radicais, ...ideias]) => [radicais, criarBaralho(ideias, acaso)]))
  const gesto = criarBaralho(GESTOS, acaso)
  const lugar = criarBaralho(LUGARES, acaso)
  const objeto = criarBaralho(OBJETOS, acaso)
  const deslize = criarBaralho(DESLIZES, acaso)
  const usadas = new Set<string>()
  const ehNova = ([acao]: Ideia) => !usadas.has(acao) && !prompt.includes(acao)
  const qualquer = (tentativas = 50): Ideia => {
    const ideia: Ideia = [`${gesto()} ${lugar()}`, objeto()]
    return ehNova(ideia) || !tentativas ? ideia : qualquer(tentativas - 1)
  }
  return (texto: string): Ideia => {
    if (acaso() < 0.04) return deslize()
    const assunto = IDEIAS.find(([radicais]) => contemRadical(texto, radicais))
    const doAssunto = assunto && baralhos.get(assunto[0])?.()
    const ideia = doAssunto && ehNova(doAssunto) ? doAssunto : qualquer()
    usadas.add(ideia[0])
    return ideia
  }
}

const COMICAS = ['deadpan', 'exhausted', 'forced_polite', 'panicked', 'proud_smug', 'skeptical']
const DRAMATICAS = ['exhausted_heavy', 'tense_focused', 'tearful', 'determined_resolve', 'melancholic_gaze']

/** One action for each numbered line of narration. */
const elementos: Formato = {
  chaves: ['"wardrobe_context"', '"action"'],
  escrever: (prompt) => {
    const acaso = criarAcaso(prompt)
    const ideiaPara = criarDiretor(prompt, acaso)
    const comica = criarBaralho(COMICAS, acaso)
    const dramatica = criarBaralho(DRAMATICAS, acaso)
    const gag = criarBaralho(GAGS, acaso)
    const comHumor = prompt.includes('"expression_category"')
    const cenas = [...prompt.matchAll(/^(\d+)\. "(.*)"([^"\n]*)$/gm)].map(([, numero, texto = '', marca = '']) => {
      const [action, ...props] = ideiaPara(texto)
      const emocional = marca.includes('EMOCIONAL')
      const engracada = /SETUP|PUNCHLINE|CALLBACK/.test(marca)
      return {
        numero: Number(numero),
        action,
        props,
        wardrobe_context: contemRadical(texto, ['casa', 'mae', 'filh', 'domingo', 'ferias']) ? 'casual' : 'work',
        ...(comHumor && {
          expression_category: emocional ? dramatica() : engracada ? comica() : null,
          visual_gag: engracada && acaso() < 0.7 ? gag() : null,
        }),
      }
    })
    return { cenas }
  },
}

const ROUPAS: [radicais: string[], workOutfit: string, casualOutfit: string][] = [
  [
    ['padeir', 'confeit', 'cozinh', 'chef'],
    'white cotton shirt with rolled sleeves, plain navy blue apron, gray pants and black shoes.',
    'olive green sweater and plain beige trousers',
  ],
  [
    ['medic', 'enferm', 'dentist', 'veterin'],
    'plain light blue scrubs and white rubber clogs',
    'soft gray cardigan over a white t-shirt and jeans',
  ],
  [
    ['motorista', 'caminh', 'taxi', 'entregad', 'piloto'],
    'plain navy blue work shirt, dark gray trousers and brown leather boots',
    'burgundy polo shirt and dark blue jeans',
  ],
  [
    ['professor', 'advog', 'escrit', 'invest', 'banc', 'contad'],
    'light blue button-up shirt, charcoal trousers and brown leather shoes',
    'mustard yellow t-shirt and plain beige shorts',
  ],
  [
    [''],
    'plain navy blue overalls over a white t-shirt, brown leather boots',
    'olive green sweater and plain beige trousers',
  ],
]

const roupas: Formato = {
  chaves: ['"workOutfit"', '"casualOutfit"'],
  escrever: (prompt) => {
    const papel = /papel no episódio é "([^"]+)"/.exec(prompt)?.[1] ?? ''
    const [, workOutfit, casualOutfit] = ROUPAS.find(([radicais]) => contemRadical(papel, radicais)) ?? []
    return { workOutfit, casualOutfit }
  },
}

export const DIRECAO: Formato[] = [elementos, roupas]
