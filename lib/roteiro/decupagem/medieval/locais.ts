export type ClasseDoLocal = 'interior' | 'exterior' | 'mixed'

interface LocalMedieval {
  classe: ClasseDoLocal
  /** Who is there when the story names nobody. */
  pessoas: string
  objetos: string[]
  acao: string
  luz?: string
  /** Of a place that is neither inside nor outside, once it is shown from outside. */
  luzExterior?: string
}

export const LOCAL_PADRAO = 'medieval castle interior'

/** Where a medieval bedtime story can be, and what is seen there. */
export const LOCAIS_MEDIEVAIS = {
  'medieval castle kitchen': {
    classe: 'interior',
    pessoas: 'a medieval cook and kitchen assistant',
    objetos: [
      'large stone fireplace with burning logs',
      'iron pots over fire',
      'wooden preparation table',
      'clay jugs and bowls',
      'hanging dried herbs and onions',
      'bread loaves on shelf',
    ],
    acao: 'preparing meals over the roaring open fireplace, steam rising from heavy iron pots',
    luz: 'warm orange firelight from the roaring hearth',
  },
  'great hall of the medieval castle': {
    classe: 'interior',
    pessoas: 'lords, ladies and attendant servants',
    objetos: [
      'long wooden trestle tables',
      'high stone fireplace',
      'wall torch sconces',
      'woven tapestries',
      'wooden benches',
      'pewter goblets',
    ],
    acao: 'gathering at the long wooden tables as servants bring platters in the warm torch-lit hall',
    luz: 'warm torchlight and fireplace glow on stone walls',
  },
  'stone corridor of the castle': {
    classe: 'interior',
    pessoas: 'castle servants in simple linen tunics',
    objetos: [
      'stone archways',
      'wall torch sconces in iron brackets',
      'heavy wooden doors',
      'flagstone floor',
      'tapestry on wall',
    ],
    acao: 'passing purposefully through the narrow torch-lit stone corridor',
    luz: 'warm flickering torchlight along stone archway walls',
  },
  'castle stables': {
    classe: 'interior',
    pessoas: 'a stable hand in rough clothing',
    objetos: [
      'horses in wooden stalls',
      'hay bales on the floor',
      'hanging leather saddles',
      'oil lantern on hook',
      'stone water trough',
    ],
    acao: 'caring for the horses — brushing coats, spreading fresh hay, filling the stone trough',
    luz: 'warm lantern light on straw and worn wooden stalls',
  },
  'castle scriptorium': {
    classe: 'interior',
    pessoas: 'a hooded monk carefully writing by candlelight',
    objetos: [
      'slanted wooden writing desks',
      'lit beeswax candles',
      'stone shelves with books',
      'quill pens and inkwells',
      'open illuminated manuscripts',
    ],
    acao: 'carefully copying and illuminating manuscripts at slanted desks by candlelight',
    luz: 'soft warm candlelight on manuscripts and slanted wooden desks',
  },
  'castle inner courtyard': {
    classe: 'mixed',
    pessoas: 'castle inhabitants going about daily tasks',
    objetos: [
      'central stone well',
      'cobblestone floor',
      'stone archways around perimeter',
      'wooden barrels stacked against wall',
      'chickens pecking ground',
    ],
    acao: 'going about daily activities in the cobblestone courtyard, hauling water and carrying goods',
  },
  'castle chapel': {
    classe: 'interior',
    pessoas: 'kneeling worshippers and an officiating monk',
    objetos: [
      'carved stone altar',
      'tall beeswax candles',
      'arched stone windows',
      'wooden pews',
      'stone carved cross or crucifix',
    ],
    acao: 'kneeling in quiet prayer before the stone altar by soft candlelight',
    luz: 'diffused light through arched stone windows and tall altar candles',
  },
  'castle tower room': {
    classe: 'interior',
    pessoas: 'a castle guard keeping watch',
    objetos: [
      'narrow arched stone window',
      'iron wall torch',
      'flagstone floor',
      'wooden chest in corner',
      'spear leaning on wall',
    ],
    acao: 'standing watch through the narrow stone window, scanning the dark landscape below',
    luz: 'dim torchlight and pale moonlight through narrow arrow-slit window',
  },
  'castle sleeping quarters': {
    classe: 'interior',
    pessoas: 'inhabitants resting in sleeping quarters',
    objetos: [
      'stone bed frame with wool blankets',
      'single bedside candle nearly spent',
      'carved wooden chest',
      'flagstone floor',
      'arched window showing starlit sky',
    ],
    acao: 'resting peacefully under wool blankets as the last candle burns low',
    luz: 'dim dying candlelight as the night deepens',
  },
  'castle great hall fireplace': {
    classe: 'interior',
    pessoas: 'castle inhabitants warming themselves by the fire',
    objetos: [
      'enormous stone fireplace',
      'crackling logs and embers',
      'iron fire tools',
      'fur-lined cloaks draped over benches',
      'stone mantelpiece',
    ],
    acao: 'warming themselves by the enormous stone fireplace, logs crackling and popping',
    luz: 'intense warm orange firelight and deep amber shadows',
  },
  'medieval tavern': {
    classe: 'interior',
    pessoas: 'travelers, merchants and the tavern keeper',
    objetos: [
      'rough wooden tables and benches',
      'clay ale tankards',
      'low stone fireplace',
      'hanging oil lanterns',
      'barrels of ale against wall',
      'straw on floor',
    ],
    acao: 'drinking from clay tankards and talking quietly at the rough wooden tables',
    luz: 'smoky warm lantern light and low fireplace glow',
  },
  monastery: {
    classe: 'interior',
    pessoas: 'monks in brown robes going about daily duties',
    objetos: [
      'stone cloister with arched columns',
      'herb garden beds',
      'stone walkways',
      'wooden doors to cells',
      'bell tower visible above',
      'clay pots with plants',
    ],
    acao: 'monks walking in quiet procession through the stone cloister, going about daily duties',
    luz: 'soft diffused daylight through arched cloister windows',
  },
  'peasant house interior': {
    classe: 'interior',
    pessoas: 'a peasant family at home',
    objetos: [
      'simple rough wooden table and stools',
      'small clay hearth',
      'straw sleeping mats',
      'clay cooking pots',
      'wooden farming tools in corner',
      'thatched roof beams visible',
    ],
    acao: 'a peasant family sharing a simple meal around the rough wooden table by hearth light',
    luz: 'dim firelight from small clay hearth, minimal natural light',
  },
  'medieval forest': {
    classe: 'exterior',
    pessoas: 'a lone traveler or mounted knight',
    objetos: [
      'ancient gnarled oak trees',
      'narrow winding dirt path',
      'dense undergrowth',
      'stone milestone marker',
      'moonlight through canopy',
      'fallen leaves on ground',
    ],
    acao: 'traveling carefully along the narrow winding forest path, leaves rustling overhead',
    luz: 'dappled silver moonlight filtering through ancient oak canopy',
  },
  'countryside road': {
    classe: 'exterior',
    pessoas: 'travelers on foot or horseback',
    objetos: [
      'dirt road winding through landscape',
      'distant rolling hills',
      'stone milestone marker',
      'sparse trees alongside road',
      'distant village silhouette',
      'wooden cart tracks in mud',
    ],
    acao: 'traveling along the winding dirt road through the rolling medieval landscape',
    luz: 'soft overcast medieval daylight on rolling landscape',
  },
  'open farmland': {
    classe: 'exterior',
    pessoas: 'peasant farmers working the land',
    objetos: [
      'plowed soil furrows',
      'wooden plow in field',
      'hay bundles and stacks',
      'distant tree line on horizon',
      'low stone field wall',
      'grey-blue cloudy sky',
    ],
    acao: 'peasants working the plowed fields with wooden tools under the wide open sky',
    luz: 'wide open grey-blue sky, diffused natural light on fields',
  },
  'river bank': {
    classe: 'exterior',
    pessoas: "villagers or travelers at the water's edge",
    objetos: [
      'flowing river with light reflections',
      'smooth river stones and tall reeds',
      'wooden fishing boat moored',
      'willow trees on bank',
      'opposite distant shore',
      'lily pads and water grass',
    ],
    acao: "standing at the river's edge watching the water flow, or casting fishing lines",
    luz: 'soft daylight reflected in gently flowing river water',
  },
  'stone bridge': {
    classe: 'exterior',
    pessoas: 'travelers crossing on foot or horseback',
    objetos: [
      'arched stone bridge spanning river',
      'river flowing below bridge',
      'distant hills and open sky',
      'stone parapet walls',
      'ivy growing on old stonework',
      'travelers on the road beyond',
    ],
    acao: 'crossing the arched stone bridge carefully, river flowing quietly below',
    luz: 'natural daylight, water below catching light',
  },
  'night landscape exterior': {
    classe: 'exterior',
    pessoas: 'a lone traveler or watchman',
    objetos: [
      'open starlit sky with full moon',
      'dark silhouetted tree line',
      'distant village with candlelit windows',
      'winding dirt road',
      'low stone wall or fence',
      'moonlit hillside',
    ],
    acao: 'traveling under the open starlit sky, moon lighting the way through the quiet land',
    luz: 'silver moonlight and starlight on open landscape',
  },
  'castle gate exterior': {
    classe: 'exterior',
    pessoas: 'travelers arriving and guards at the gate',
    objetos: [
      'tall stone castle gate with raised portcullis',
      'drawbridge over dark moat',
      'castle towers rising behind gate',
      'stone road leading to entrance',
      'guards with spears',
      'pennant flags above gate',
    ],
    acao: 'arriving before the tall castle gate as guards watch from the walls above',
    luz: 'torch glow on stone gate and moat water, dark sky above',
  },
  'castle garden': {
    classe: 'mixed',
    pessoas: 'nobles or servants in the castle garden',
    objetos: [
      'formal herb and flower garden beds',
      'stone paths between beds',
      'low stone fountain or basin',
      'castle stone walls surrounding',
      'climbing roses on wall',
      'arched stone gateway',
    ],
    acao: 'walking the stone garden paths among herb beds and climbing roses',
    luzExterior: 'soft diffused daylight in the sheltered garden',
  },
  'castle battlements': {
    classe: 'exterior',
    pessoas: 'armed castle guards at their posts',
    objetos: [
      'stone battlements with merlons and crenellations',
      'tall watchtowers',
      'pennant flags on poles',
      'iron bracket torches',
      'moat visible far below',
      'dark sky above',
    ],
    acao: 'standing guard on the high stone battlements, torches flickering in the night wind',
    luz: 'iron torch glow on stone battlements and cool open night sky',
  },
  'medieval village square': {
    classe: 'exterior',
    pessoas: 'villagers and market vendors in everyday clothing',
    objetos: [
      'market stalls with cloth awnings',
      'cobblestone market square',
      'timber-framed houses with thatched roofs',
      'stone well at center',
      'wooden cart with goods',
      'chickens pecking between stalls',
    ],
    acao: 'conducting daily trade and life among the busy market stalls in the village square',
    luz: 'warm afternoon light on cobblestones and market stalls',
  },
  [LOCAL_PADRAO]: {
    classe: 'interior',
    pessoas: 'castle inhabitants in period clothing',
    objetos: [
      'aged stone walls',
      'iron torch sconces',
      'heavy wooden furniture',
      'woven tapestries',
      'stone fireplace',
      'flagstone floor',
    ],
    acao: 'moving through the warmly lit stone-walled rooms, going about castle life',
    luz: 'warm candlelight and torchlight on aged stone walls',
  },
} as const satisfies Record<string, LocalMedieval>

export type NomeDoLocal = keyof typeof LOCAIS_MEDIEVAIS

/** Text models name places of their own. */
export const localConhecido = (nome: string): LocalMedieval | undefined =>
  Object.hasOwn(LOCAIS_MEDIEVAIS, nome) ? LOCAIS_MEDIEVAIS[nome as NomeDoLocal] : undefined

/** Where a story goes on that has named no place for several scenes. */
export const ROTACAO_LOCAIS_INTERIORES: NomeDoLocal[] = [
  'stone corridor of the castle',
  'castle sleeping quarters',
  'castle scriptorium',
  'castle great hall fireplace',
  'castle inner courtyard',
  'castle stables',
  'castle chapel',
]
