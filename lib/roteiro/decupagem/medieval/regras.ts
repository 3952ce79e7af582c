import type { Regra } from './formas'
import type { NomeDoLocal } from './locais'

/** Words that name a place. */
export const LOCAIS_CERTOS: Regra<NomeDoLocal>[] = [
  [
    '‹(estrada|trilha|rota)› … (medieval|campo|aldeia|floresta|longa); andando (pela )?(estrada|caminho); viagem (pela )?(floresta|estrada|campo|montanha)',
    'countryside road',
  ],
  [
    '‹(campo|fazenda|lavoura|plantação|colheita|ceifar|arar|colhendo)›; trabalho no campo; camponês … (trabalha|planta|colhe)',
    'open farmland',
  ],
  [
    '‹(rio|riacho|ribeiro)›; ‹margem (da|do)›; ‹beira (da|do) (rio|lago|água)›; pescando no rio; à beira (da|do) rio',
    'river bank',
  ],
  [
    'ponte (de pedra|medieval|sobre o rio|de madeira|levadiça); cruzando a ponte; atravessando o rio pela',
    'stone bridge',
  ],
  [
    '‹(floresta|bosque)›; ‹mata (densa|fechada|antiga|escura|sombria)›; árvores? (seculares|antigas?|centenárias?|imensas?|do bosque)',
    'medieval forest',
  ],
  [
    'portão (do )?castelo; entrada (do )?castelo; chegando (ao|no) castelo; ponte levadiça; fosso do castelo; portões de madeira reforçados',
    'castle gate exterior',
  ],
  ['muralhas?›; ameias›; parapeito›; guaritas?›; sentinela (nas|da) muralha', 'castle battlements'],
  [
    'jardim (do castelo|medieval|da abadia); pomar do castelo; claustro com jardim; horta (do mosteiro|do convento)',
    'castle garden',
  ],
  ['‹(aldeia|vilarejo)›; ‹vila medieval›; ‹mercado da aldeia›; ‹praça da (aldeia|vila)›', 'medieval village square'],
  [
    'paisagem noturna; céu estrelado (e aberto|da noite); noite (ao ar livre|sob as estrelas|no campo|na floresta|na estrada); lua cheia brilhava; lua iluminava o (campo|caminho|paisagem)',
    'night landscape exterior',
  ],
  [
    '‹cozinha›; ‹panelas? (no fogo|fervendo)›; cozinhando›; cozinheira›; cozinheiro›; preparar (a )?(refeição|ceia|comida) na cozinha',
    'medieval castle kitchen',
  ],
  ['grande salão›; salão do (banquete|trono); sala do banquete; ‹banquete›', 'great hall of the medieval castle'],
  ['corredor (de pedra|do castelo|longo|escuro); passagem de pedra do castelo', 'stone corridor of the castle'],
  ['‹(estábulo|cavalariça|estrebaria)›; cavalos? (no estábulo|descansando no)', 'castle stables'],
  ['‹scriptorium›; monge (copia|ilumina|escreve|transcreve); escriba›; copista›', 'castle scriptorium'],
  ['pátio (interno|central|do castelo); fonte central do castelo', 'castle inner courtyard'],
  ['capela (do castelo|medieval|da abadia); altar de pedra; nave da capel; missa na capel', 'castle chapel'],
  ['‹dormitório›; quarto de dormir; câmara de dormir; hora de dormir', 'castle sleeping quarters'],
  ['torre de (vigia|guarda); atalaia›; mirante do castelo›', 'castle tower room'],
  ['‹(taverna|estalagem|hospedaria|taberna)›; servindo (cerveja|bebida) na (taverna|estalagem)', 'medieval tavern'],
  ['‹(mosteiro|abadia)›; ‹convento medieval›; vida monástica; frades? (no mosteiro|do convento)', 'monastery'],
  [
    '‹casa camponesa›; ‹cabana (rural|de madeira|simples)›; ‹choupana›; família camponesa (em casa|ao redor)',
    'peasant house interior',
  ],
  [
    'grande lareira›; lareira› … (aquece|ilumina|salão|toda a sala); aquecer no grande; aquecer perto da grande',
    'castle great hall fireplace',
  ],
]

/** Words that only hint at one. */
export const LOCAIS_PROVAVEIS: Regra<NomeDoLocal>[] = [
  ['viajando; caminhando (pela estrada|longamente); cavalgando', 'countryside road'],
  ['colheita; ceifando; plantando; arando; trabalhando na terra', 'open farmland'],
  ['pescando; pesca›; peixes?› … (rio|lago|água)', 'river bank'],
  ['neblina; névoa› … (campo|floresta|exterior|estrada); ao ar livre', 'countryside road'],
  ['mesoneiro; taberneiro; caneca de (cerveja|ale)', 'medieval tavern'],
  ['frades? medievais; abade›; claustro›', 'monastery'],
  ['camponês›; aldeão (em casa|com família)', 'peasant house interior'],
  ['céu› … (nublado|limpo|estrelado|noturno|cinzento); nuvens (no céu|passando)', 'night landscape exterior'],
  ['vento (frio|gelado|forte); chuva (forte|fina|gelada); neve (caindo|cobrindo)', 'countryside road'],
  ['‹rezar›; ‹oração›; ‹missa›', 'castle chapel'],
  ['servos?› … (correndo|passando|andando) pelo corredor', 'stone corridor of the castle'],
  ['cavalos?›', 'castle stables'],
  ['monges?›; ‹frades?›', 'monastery'],
  ['‹salão›; ‹hall›', 'great hall of the medieval castle'],
  ['‹lareira›; ‹fogueira›', 'castle great hall fireplace'],
  ['‹estrada›; ‹caminho›', 'countryside road'],
  ['‹floresta›; ‹bosque›', 'medieval forest'],
  ['‹rio›; ‹riacho›', 'river bank'],
  ['‹altarejo›; ‹aldeia›; ‹vilarejo›', 'medieval village square'],
  ['‹corredor›', 'stone corridor of the castle'],
  ['‹cozinha›; ‹fogão›', 'medieval castle kitchen'],
]

export const PERSONAGENS: Regra[] = [
  ['cozinheira; cozinheiro', 'a medieval cook in a linen apron'],
  ['servo; criado; ajudante', 'medieval servants in simple linen tunics'],
  ['cavaleiros?›', 'an armored knight in chainmail and surcoat'],
  ['monge; frade; abade; abadessa; freira', 'a hooded monk in long brown robes'],
  ['comerciante; mercador', 'a medieval merchant in travel cloak'],
  ['rei›; rainha›', 'a king or queen in royal velvet robes and crown'],
  ['senhor›; lorde›; nobre', 'a lord in fine woolen garments with fur trim'],
  ['criança; menino; menina', 'medieval children in simple tunics'],
  ['guarda; sentinela', 'castle guards in leather armor with spears'],
  ['ferreiro›', 'a blacksmith in heavy leather apron'],
  ['padeiro›', 'a baker with flour-dusted linen apron'],
  ['músico; jogral; trovador', 'a medieval musician carrying a lute'],
  ['camponês; aldeão; aldeã', 'medieval peasants in rough woolen clothing'],
  ['viajante; peregrino; viajand', 'a lone traveler in hooded travel cloak'],
  ['pescador; pescando›', 'a medieval fisherman with nets and rod'],
  ['médico; curandeiro; físico›', 'a medieval physician in dark robes'],
  ['mesoneiro; taberneiro', 'a tavern keeper in rough linen apron'],
]

export const ACOES: Regra[] = [
  [
    'sal› … (precio|raro|valor|escasso); precio … sal›',
    'carefully measuring precious salt from a small clay container, preserving food with it',
  ],
  [
    '‹frio›; ‹inverno›; ‹neve›; ‹geada›; faz frio',
    'gathered closely around a large crackling fireplace for warmth, steam rising from cups',
  ],
  [
    'incêndio; chamas? (espalha|consomem|ameaça); fogo (ameaça|perigo|destrói)',
    'threatened by spreading fire, glowing embers and thick smoke billowing urgently',
  ],
  [
    '‹sono›; ‹dormir›; noite silenci; repouso quiet; hora de dormir',
    'settling quietly to rest as the last candle flame dims, wool blankets pulled close',
  ],
  ['silêncio›; ambiente quiet; noite calma; tudo quiet', 'moving quietly through the still space by torchlight'],
  [
    '(refeição|ceia|almoço|jantar)›; hora de (comer|almoçar|jantar)',
    'serving and sharing food at the long wooden table',
  ],
  [
    'rezar; oração›; missa›; devoc; fé›',
    'kneeling in quiet prayer before the stone altar, surrounded by flickering candlelight',
  ],
  ['comércio; vender; comprar; trocar; feira›', 'trading goods and bartering at the busy market stalls'],
  ['‹esperar›; ‹aguardar›; à espera›', 'waiting patiently in the warmly lit space, seated quietly'],
  ['chegou; chegaram; chegando; chegada de', 'arriving at the destination as the way opens before them'],
  ['partiu; partiram; partir; saindo; despedida', 'departing through the arched gate into the open landscape'],
  ['trabalho; trabalhar; labuta; tarefas; afazeres', 'working diligently at their daily tasks'],
  ['aquecer; aquecendo; calor›; quente›; lareira acesa', 'warming cold hands by the large fireplace as flames crackle'],
  ['preparar; preparando; arrumando; organizando', 'carefully preparing and arranging items'],
  ['conversa; dialogando; falar com', 'speaking quietly and earnestly to each other'],
  ['vigiar; guardar; sentinela; patrulhar', 'keeping careful watch over the landscape from their vantage point'],
  ['curar; remédio; medicina; ervas medicinais', 'carefully preparing herbal remedies with dried plants and clay pots'],
  ['pão; padaria; farinha; assar', 'pulling freshly baked bread loaves from the stone oven, steam rising'],
  ['ferrar; ferraria; forja; bigorna; martelo', 'hammering hot iron on an anvil, sparks flying in the forge'],
  ['colhend; colheita; ceifar; ceifando', 'harvesting crops with wooden tools under the wide open sky'],
  [
    'viajando; viagem›; caminhando (pela estrada|longamente); cavalgando',
    'traveling along the winding road through the medieval landscape',
  ],
  ['pescando; pesca›', 'casting nets or fishing lines into the flowing river from the bank'],
  [
    'escrever; copiar; iluminar manuscrito; scriptorium',
    'carefully copying and illuminating manuscripts at a slanted desk by candlelight',
  ],
]

/** Each that fires adds its object. */
export const OBJETOS: Regra[] = [
  ['lareira›; fogão›; fogo›', 'large stone fireplace with burning logs and embers'],
  ['velas?›', 'lit beeswax candles in iron holders'],
  ['pão›', 'freshly baked round bread loaves'],
  ['carne›; presunto›', 'hanging dried and salted meats'],
  ['ervas?›; temperos?›', 'bundles of dried herbs tied to rafters'],
  ['barril›', 'oak barrels stacked against the wall'],
  ['tapeçaria›; tapete de parede', 'large woven wall tapestry with geometric patterns'],
  ['espada›; lança›; armadura›', 'sword and shield mounted on the stone wall'],
  ['livros?›; tomos?›', 'bound illuminated manuscript books on wooden shelf'],
  ['cão›; cachorro›; hound›', 'a large sleeping hound dog curled by the fire'],
  ['lenha›', 'stacked firewood logs'],
  ['sal›', 'small clay salt container on the shelf'],
  ['panelas?›', 'heavy iron cauldron over the fire'],
  ['tochas?›', 'iron wall torches casting warm light'],
  ['rio›; riacho›', 'flowing river with light reflections'],
  ['árvores?›', 'ancient gnarled oak trees lining the path'],
  ['lua›', 'full moon in dark starlit sky'],
  ['estrelas?›', 'open starlit sky above'],
  ['neva; nevo; neve›', 'snow on rooftops and landscape'],
  ['ponte›', 'arched stone bridge'],
  ['fosso›', 'dark moat water surrounding the walls'],
  ['cabana›; choupana›', 'thatched-roof cottage'],
  ['mercado›', 'market stalls with colorful cloth awnings'],
  ['campo›; lavoura›', 'plowed fields stretching to the horizon'],
  ['neblina›; névoa›', 'morning mist drifting over the landscape'],
]

export const CLIMAS: Regra[] = [
  ['perigo; ameaça; incêndio; guerra; ataque; batalha; urgente', 'tense but historically grounded'],
  ['alegria; festa; banquete; celebra; natal›', 'warm, joyful, festive'],
  ['silêncio; quieto; paz›; tranquil; sereno', 'serene, peaceful, contemplative'],
  ['frio; inverno; neve›; geada', 'cozy, sheltered, warming'],
  ['triste; lamento; perda; saudade', 'melancholic but gentle'],
  ['aventura; jornada; viagem; descoberta', 'calm, adventurous, historical'],
]

export const NOITE = 'noite; anoitecer; lua›; estrela; estrêla'
const MANHA = 'manhã; amanhecer; aurora; sol … nasce; cedo›'

export const LUZES_DE_FORA: Regra[] = [
  [MANHA, 'pale soft morning light on the landscape, mist in the distant valleys'],
  ['tarde; entardecer; pôr … sol; crepúsculo', 'warm golden afternoon light, long shadows across the ground'],
  ['chuva›', 'overcast grey sky, soft rain falling steadily on the landscape'],
  ['neblina›; névoa›', 'soft misty atmosphere, pale diffused daylight through morning fog'],
  ['neve›; neva›; nevo›', 'pale grey winter sky, soft light on snow-covered landscape'],
]

export const LUZES_DE_DENTRO: Regra[] = [
  [NOITE, 'soft silver moonlight through narrow stone windows and warm candlelight'],
  ['lareira; fogo … quente; aquecer›; calor›; brasas?›', 'warm flickering orange firelight and scattered candlelight'],
  [MANHA, 'pale soft morning light through narrow stone windows'],
  ['velas?›', 'warm golden candlelight casting soft shadows on stone'],
]

export interface RegraDeMovimento {
  formas?: string
  /** Also fires in these places. */
  locais?: NomeDoLocal[]
  movimentos: string[]
}

export const MOVIMENTOS_DE_FORA: RegraDeMovimento[] = [
  { formas: 'chuva›', movimentos: ['soft rain falling steadily on the landscape'] },
  { formas: 'neblina›; névoa›', movimentos: ['mist slowly drifting across the landscape'] },
  { formas: 'rio›; riacho›', locais: ['river bank', 'stone bridge'], movimentos: ['water surface gently rippling'] },
  { locais: ['night landscape exterior'], movimentos: ['stars twinkling softly', 'moonlight slowly shifting'] },
  {
    locais: ['castle battlements', 'castle gate exterior'],
    movimentos: ['pennant flags slowly rippling', 'torch flames wavering in wind'],
  },
  { locais: ['medieval village square'], movimentos: ['market stall cloth gently swaying'] },
  { locais: ['open farmland'], movimentos: ['wheat stalks or grass gently swaying in breeze'] },
  { locais: ['castle garden'], movimentos: ['flower petals gently stirring', 'fountain water rippling'] },
]

export const MOVIMENTOS_DE_DENTRO: RegraDeMovimento[] = [
  {
    formas: 'lareira; fogo›; chamas?›; brasas?›',
    locais: [
      'medieval castle kitchen',
      'great hall of the medieval castle',
      'castle great hall fireplace',
      'castle stables',
      'medieval tavern',
    ],
    movimentos: ['flames gently flickering', 'soft smoke wisps rising'],
  },
  { formas: 'velas?›', movimentos: ['candle flames swaying softly'] },
  { formas: 'chuva›', movimentos: ['rain droplets on stone window sill'] },
  { formas: 'vento›', movimentos: ['pennant flags slowly rippling'] },
  { formas: 'tapeçaria›', movimentos: ['tapestry gently swaying'] },
  { formas: 'cavalos?›', locais: ['castle stables'], movimentos: ['horse breathing visible in stable air'] },
  { formas: 'fumaça›', movimentos: ['smoke curling from hearth'] },
]
