/** Portuguese words of a narration, each with what a camera would show of them. */
export type Par = readonly [pt: string, en: string]

export interface Mundo {
  sinais: RegExp
  ambiente: string
  referencias: string[]
  lugares: Par[]
  forcas: Par[]
}

/** Worlds that a theme may belong to; the last one takes every other theme. */
export const MUNDOS: Mundo[] = [
  {
    sinais:
      /\b(mar|mares|marinh|oceano|abiss|baleia|polvo|lula|peixe|submar|navio|naufr|recife|coral|tubar|ilha|pirata)/i,
    ambiente: 'deep ocean',
    referencias: [
      'anglerfish, translucent teeth and a glowing lure',
      'giant squid, deep red skin and eyes the size of plates',
      'siphonophore, a luminous chain forty meters long',
      'hydrothermal vent, black mineral chimneys in hot water',
      'brittle star, thin arms wrapped around pale coral',
      'sperm whale, scarred grey head in blue darkness',
      'research submersible, yellow hull and round lamps',
      'sunken hull, rusted plates covered with anemones',
    ],
    lugares: [
      ['No convés molhado', 'wet steel deck of a research ship under heavy clouds'],
      ['Junto ao recife', 'coral reef wall falling into dark blue water'],
      ['Na fossa mais funda', 'black ocean trench lit by a single submersible lamp'],
      ['Perto das chaminés submarinas', 'hydrothermal vents releasing dark mineral smoke'],
      ['Sob a plataforma de gelo', 'underside of an ice shelf glowing pale turquoise'],
      ['Entre destroços cobertos de anêmonas', 'sunken hull covered with white anemones'],
      ['Na baía dos pescadores', 'small wooden boats in a misty fishing bay'],
      ['A mil metros de profundidade', 'endless dark water with drifting luminous plankton'],
      ['No laboratório flutuante', 'floating laboratory with glass tanks and blue light'],
      ['Ao largo da costa africana', 'long Atlantic swell seen from high above at dawn'],
      ['Dentro da cápsula de titânio', 'round titanium porthole with condensation and instrument glow'],
      ['Na planície de lodo', 'pale abyssal plain with slow trails in the mud'],
    ],
    forcas: [
      ['a pressão dobra a cada mergulho', 'thick submersible glass bending under pressure'],
      ['a luz do sol some aos duzentos metros', 'last blue sunbeams fading in deep water'],
      ['uma corrente fria atravessa o fundo', 'sediment carried by a cold bottom current'],
      ['o plâncton sobe todas as noites', 'clouds of glowing plankton rising at night'],
      ['o sal corrói qualquer metal comum', 'corroded metal hatch with orange rust and salt'],
      ['o som viaja cinco vezes mais rápido', 'whale silhouette with rippling water around it'],
      ['as ondas apagam cada rastro', 'foam erasing marks on a dark volcanic beach'],
      ['a água quente dissolve minerais raros', 'mineral chimneys with yellow sulfur crystals'],
    ],
  },
  {
    sinais:
      /\b(espa[çc]o|planeta|estrela|gal[áa]xia|univers|marte|lua|lunar|solar|j[úu]piter|saturno|foguete|astron|cometa|buraco negro)/i,
    ambiente: 'outer space',
    referencias: [
      'gas giant, cream and rust cloud bands',
      'icy moon, cracked white crust with red veins',
      'space probe, gold foil and a wide dish antenna',
      'spiral galaxy, blue arms around a yellow core',
      'comet, two tails of dust and ion gas',
      'radio telescope, white dish in a red desert',
      'supernova remnant, green and magenta filaments',
      'lunar crater, sharp rim and black shadow',
    ],
    lugares: [
      ['No deserto do Atacama', 'white observatory domes in a red desert under the milky way'],
      ['Na sala de controle', 'dark control room with rows of glowing screens'],
      ['Na borda da cratera', 'sharp crater rim between white light and black shadow'],
      ['Além da órbita de Netuno', 'small frozen world lit by a distant sun'],
      ['Dentro do hangar estéril', 'golden space probe under white clean-room light'],
      ['Sobre a lua congelada', 'cracked ice plain under a huge striped planet'],
      ['No centro da galáxia', 'dense golden star field around a dark core'],
      ['Na plataforma de lançamento', 'rocket on a launch pad with vapor at dawn'],
      ['Perto dos anéis', 'thin icy rings casting shadows on a pale planet'],
      ['No vale de poeira vermelha', 'red dust valley with long rover tracks'],
      ['Diante da antena gigante', 'huge white radio dish pointing to a starry sky'],
      ['A bordo da estação orbital', 'orbital station above the curved blue Earth'],
    ],
    forcas: [
      ['a gravidade curva a própria luz', 'light bending around a dark sphere'],
      ['o vento solar varre tudo', 'solar wind flowing around a small planet'],
      ['o sinal demora horas para voltar', 'lonely probe sending a thin beam toward Earth'],
      ['a poeira esconde metade do céu', 'brown dust clouds hiding a star nursery'],
      ['o frio chega perto do limite', 'frost crystals on a golden probe'],
      ['cada volta dura um século', 'long elliptical orbit line around a small sun'],
      ['a radiação apaga qualquer memória', 'damaged circuit board glowing blue'],
      ['uma rocha muda de rota', 'dark asteroid turning slowly in sunlight'],
    ],
  },
  {
    sinais:
      /\b(dinheiro|econom|finan|invest|banco|juros|infla|bolsa|riqueza|d[íi]vida|sal[áa]rio|cripto|moeda|empresa|neg[óo]cio)/i,
    ambiente: 'financial district at dusk',
    referencias: [
      'gold coins, worn edges on dark green velvet',
      'bank vault door, brushed steel and a wide wheel',
      'paper ledger, faded ink and red margins',
      'trading floor, amber screens in a dark room',
      'empty shop window, one lamp still on',
      'cargo port, stacked containers at sunrise',
      'printing press, sheets of uncut banknotes',
      'kitchen table, bills beside a small calculator',
    ],
    lugares: [
      ['No cofre do subsolo', 'heavy round vault door in a dim marble basement'],
      ['Na mesa da cozinha', 'bills and a small calculator on a kitchen table at night'],
      ['No antigo pregão', 'empty trading hall with amber boards'],
      ['Atrás do balcão', 'wooden bank counter with a brass lamp'],
      ['No porto de contêineres', 'stacked cargo containers at sunrise'],
      ['Na gráfica oficial', 'printing press with uncut banknote sheets'],
      ['Numa rua de lojas fechadas', 'row of closed shops with one lit window'],
      ['No arquivo da prefeitura', 'tall shelves with dusty ledgers'],
      ['Diante do painel de cotações', 'green and gold lines on a huge dark screen'],
      ['Na feira de domingo', 'colorful fruit market stalls in morning light'],
      ['Dentro de uma garagem', 'small workshop garage with a single desk'],
      ['No alto da torre envidraçada', 'glass tower reflecting a golden dusk'],
    ],
    forcas: [
      ['os juros trabalham enquanto todos dormem', 'coins growing like plants in moonlight'],
      ['o preço sobe sem pedir licença', 'price tags rising on a dark green background'],
      ['uma dívida pequena cria raízes', 'roots growing out of a small paper bill'],
      ['o crédito some da praça', 'empty cash drawer under cold light'],
      ['a pressa custa caro', 'hourglass with golden sand beside coins'],
      ['o hábito vence a sorte', 'jar of coins filling up near a window'],
      ['a moeda perde força', 'worn coin fading into dust'],
      ['uma planilha revela o vazamento', 'glowing spreadsheet with one golden cell'],
    ],
  },
  {
    sinais: /(?:)/,
    ambiente: 'ancient landscape at golden hour',
    referencias: [
      'stone gate, moss in deep carved lines',
      'river delta, silver branches seen from above',
      'old observatory, copper dome with green stains',
      'clay tablet, small wedge marks and a broken corner',
      'giant tree, buttress roots wider than a house',
      'volcano, thin orange line along a black ridge',
      'desert caravan route, faint tracks between dunes',
      'glacier cave, blue walls with trapped bubbles',
    ],
    lugares: [
      ['No vale encoberto', 'misty green valley between dark mountains'],
      ['Na biblioteca subterrânea', 'underground library with candlelit shelves'],
      ['Sob a muralha antiga', 'ancient stone wall with moss at golden hour'],
      ['À beira do vulcão', 'volcano rim with a thin orange glow'],
      ['No coração da floresta', 'giant trees with light shafts through fog'],
      ['Entre dunas douradas', 'golden dunes with long evening shadows'],
      ['Na caverna de cristal', 'cave full of giant pale crystals'],
      ['Junto ao rio prateado', 'silver river bending through a dark plain'],
      ['No mosteiro de pedra', 'stone monastery on a cliff above clouds'],
      ['Diante da geleira', 'blue glacier front with fallen ice blocks'],
      ['No mercado de especiarias', 'spice market with red and yellow mounds'],
      ['Na oficina do relojoeiro', 'workshop with brass gears and warm lamps'],
    ],
    forcas: [
      ['a chuva redesenha o caminho', 'heavy rain carving channels in red soil'],
      ['o vento carrega sementes invisíveis', 'seeds floating in backlight over a meadow'],
      ['a rocha guarda marcas de fogo', 'dark rock with glowing orange veins'],
      ['uma raiz atravessa o muro', 'thick root splitting an ancient wall'],
      ['o gelo recua devagar', 'melting ice edge with clear drops'],
      ['a areia cobre portas inteiras', 'half buried stone door in the sand'],
      ['o rio troca de leito', 'old river bed beside a new bright stream'],
      ['a noite muda o som das coisas', 'moonlit ruins with long blue shadows'],
    ],
  },
]

export const PESSOAS: Par[] = [
  ['uma jovem cartógrafa', 'hand-drawn map with compass and ink'],
  ['um marinheiro aposentado', 'worn logbook beside an oil lamp'],
  ['a filha de um ferreiro', 'anvil with sparks in a dark forge'],
  ['um professor de província', 'chalk diagrams on an old blackboard'],
  ['uma equipe de doze voluntários', 'row of tents and lanterns at night'],
  ['o guardião do farol', 'lighthouse beam crossing the fog'],
  ['uma botânica teimosa', 'pressed leaves in a field notebook'],
  ['um engenheiro recém-formado', 'blueprints under a green desk lamp'],
  ['a viúva do capitão', 'sealed letters on a wooden table'],
  ['um fotógrafo sem patrocínio', 'vintage camera on a tripod at dawn'],
  ['uma médica de campanha', 'leather medical bag on a folding table'],
  ['o aprendiz mais novo', 'small tools lined up on a workbench'],
  ['um monge copista', 'illuminated manuscript with gold letters'],
  ['uma piloto experiente', 'cockpit dials glowing in the dark'],
  ['o zelador do museu', 'museum corridor with covered statues'],
  ['uma estudante curiosa', 'desk with books, a lamp and a small globe'],
  ['um comerciante viajante', 'wooden crates with faded stamps'],
  ['a geóloga responsável', 'rock samples with numbered labels'],
  ['um tradutor paciente', 'two open dictionaries and loose notes'],
  ['uma família inteira', 'long wooden table with seven lamps'],
]

/** What someone did, in the past and without a word that agrees with the subject. */
export const FEITOS: Par[] = [
  ['desenhou o contorno que faltava', 'unfinished contour being completed on paper'],
  ['percebeu um erro de três metros', 'measuring line beside a marked pole'],
  ['guardou amostras em frascos de vidro', 'glass jars with samples in a row'],
  ['passou onze invernos tomando notas', 'snow outside a window, notes piled inside'],
  ['ouviu um estalo e correu', 'dust falling from a cracked ceiling'],
  ['recusou a explicação oficial', 'official document with a broken red seal'],
  ['achou uma chave enferrujada', 'rusted key half buried in soil'],
  ['mediu tudo outra vez', 'brass measuring instruments on dark cloth'],
  ['trocou a fortuna por uma viagem', 'small suitcase on an empty platform'],
  ['copiou símbolos até de madrugada', 'sheets of strange symbols by candlelight'],
  ['montou um aparelho com sucata', 'improvised machine of pipes and copper wire'],
  ['escondeu o relatório numa parede', 'paper roll behind a loose brick'],
  ['abriu caminho com uma lanterna', 'narrow lantern beam in a dark passage'],
  ['marcou o lugar com pedras brancas', 'circle of white stones on dark ground'],
  ['ligou dois fatos distantes', 'red thread connecting two old photographs'],
  ['esperou a neblina baixar', 'fog slowly leaving a silent landscape'],
  ['contou quarenta e dois sinais', 'tally marks scratched into stone'],
  ['vendeu o relógio para continuar', 'pocket watch on a merchant counter'],
  ['encontrou cinzas ainda mornas', 'warm ashes glowing in a stone hearth'],
  ['refez a rota de memória', 'dotted route on a worn leather map'],
  ['registrou a cena em silêncio', 'single frame of old film held to the light'],
  ['provou que a lenda tinha endereço', 'map with one circled location'],
  ['subiu sem corda nem guia', 'steep path vanishing into clouds'],
  ['desmontou a peça parafuso por parafuso', 'disassembled mechanism laid out in order'],
]

export const CONSEQUENCIAS: Par[] = [
  ['o mapa inteiro precisa mudar', 'old map being redrawn over faded lines'],
  ['poucas máquinas resistem', 'broken machine half covered with dust'],
  ['a vida encontra outra saída', 'green sprout growing through a crack'],
  ['surge um padrão inesperado', 'geometric pattern appearing from above'],
  ['a resposta aparece aos pedaços', 'fragments of a broken tablet fitting together'],
  ['até especialistas hesitam', 'empty chairs around a table with open files'],
  ['o cenário vira outro', 'landscape split between light and storm'],
  ['resta apenas um vestígio', 'single footprint in grey ash'],
  ['todo cálculo recomeça do zero', 'crumpled calculations around a clean sheet'],
  ['o equilíbrio se refaz', 'balanced stones beside still water'],
  ['nasce uma rota alternativa', 'new path branching through tall grass'],
  ['aquilo ganha escala gigantesca', 'tiny lamp in front of a colossal shape'],
]

export const SUJEITOS_CURTOS = [
  'O silêncio', 'A maré', 'O relógio', 'A dúvida', 'O tempo', 'A paciência', 'O acaso', 'A pista', 'O instinto',
  'A memória', 'O detalhe', 'A coragem', 'O medo', 'A surpresa', 'O método', 'A teimosia', 'O horizonte', 'A conta',
] // biome-ignore format: one word list, read as a whole

export const PREDICADOS_CURTOS = [
  'venceu', 'falou mais alto', 'mudou de lado', 'chegou antes', 'cobrou seu preço', 'abriu uma fresta',
  'fez o resto do trabalho', 'não deixou escolha', 'apontou para o norte', 'durou semanas', 'custou uma vida inteira de estudo',
  'cabia na palma da mão', 'virou o jogo em poucas horas', 'pesou', 'trouxe calma', 'desfez a última certeza',
] // biome-ignore format: one word list, read as a whole

/** Sentences that name the theme; "{de}" and "{em}" stand for the preposition joined to it. */
export const SOBRE_O_TEMA = [
  'A parte menos contada {de} começa com um bilhete esquecido.',
  'Existe um número {em} que quase todo livro ignora.',
  'Quem mergulha {em} descobre que o óbvio engana.',
  'O capítulo decisivo {de} coube numa única tarde.',
  'Por trás {de} há gente comum, prazos curtos e muita insistência.',
  'Cada geração enxerga algo novo {em}, e a nossa não fugiu à regra.',
]

export const GANCHOS = [
  'Um único erro revelou o segredo {de}.',
  'Durante décadas, a verdade {de} ficou trancada numa gaveta.',
  'Há uma porta {em} que ninguém deveria ter aberto.',
]

export const DESPEDIDAS = [
  'Se esta viagem valeu o seu tempo, deixa o like, se inscreva no canal e comenta aqui qual mistério vem depois. Até a próxima.',
  'Conte nos comentários o que mais chamou sua atenção, curta, se inscreva e leve essa curiosidade adiante. Até a próxima viagem.',
]
