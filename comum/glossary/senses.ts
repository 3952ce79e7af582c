/** Words that tell what a passage is about, wherever a word of several meanings stands near them. */
export const FIELDS = {
  animals: `animal bicho caça caçador caçar cavalo espécie fazenda filhote floresta inseto ave pássaro mata selva savana pasto
    peixe veterinário zoólogo naturalista predador presa gelo neve deserto lagoa pântano criação`,
  art: 'pintar pintor pintora pintura pincel museu tela retrato escultor ateliê artista galeria moldura renascimento',
  aviation: 'avião piloto voo voar aeroporto pouso decolagem aeronave cabine aviador hangar',
  building: `ponte construir construção engenheiro pedreiro operário concreto arquiteto tijolo guindaste pedreira empreiteira
    catedral templo prédio muro parede palácio casa`,
  church: `igreja altar catedral missa padre bispo monge mosteiro convento capela papa frade santo fiel oração reza procissão`,
  computing: 'computador internet software hacker programador programa digital site dado senha',
  crafts: `medir carpinteiro ferreiro engenheiro oficina operário relojoeiro costureira peso graus temperatura norte
    ferramenta`,
  crime: `preso prisioneiro prisão polícia detetive crime criminoso assassino delegado investigador ladrão suspeito assalto
    quadrilha perito`,
  electricity: 'elétrico eletricidade telefone telégrafo lâmpada energia gerador voltagem dínamo usina',
  fire: 'iluminar queimar arder bombeiro lareira forno carvão vela calor explosão acender apagar madeira',
  fishing: 'peixe pescador pescar pesca anzol isca',
  games: 'aposta apostar tabuleiro cassino baralho partida',
  home: 'casa cozinha quarto sala jantar almoço comer dormir sentar mesa cama família fogão roupa cozinhar porta janela',
  medicine: `doença epidemia hospital médico médica doente paciente cirurgião enfermeira medicina clínica anatomia parto
    autópsia laboratório bactéria contágio infectado quarentena`,
  money: `moeda dinheiro salário poupança cédula bolsa ação investidor banqueiro preço crédito juro dívida lucro economista
    inflação investimento falência cotação empresa acionista financeiro economia corretor comprador especulador dólar`,
  music: 'música músico orquestra maestro banda concerto compositor piano violino cantor samba',
  plants: 'árvore floresta semente jardim botânico lavoura agricultor plantar colher colheita fazenda mata lavrador',
  politics:
    'eleição eleitor candidato voto votar político república governo deputado senador ditadura revolta rei povo',
  radiation: 'urânio polônio radioatividade radioativo radiação curie laboratório',
  rail: 'trem ferrovia locomotiva maquinista vagão trilho',
  road: 'carro automóvel caminhão ônibus táxi motorista motociclista volante corrida piloto escuderia',
  rocks: `geólogo rocha terremoto crosta vulcão magma sismo tectônico sismólogo minério carvão garimpo garimpeiro mineiro
    escavar diamante picareta`,
  royalty: 'corte palácio nobre monarca duque conde marquês rainha princesa dinastia faraó súdito majestade infante',
  sea: `navio barco mar oceano marinheiro convés naufrágio tripulação mastro âncora embarcação frota caravela remar bote
    vento proa popa baleeiro iceberg porto cais`,
  space: 'nasa órbita planeta foguete astronauta cosmonauta lua marte satélite astrônomo galáxia espacial espaço',
  sport: `futebol gol jogo estádio torcida goleiro atacante zagueiro seleção campeonato campeão arquibancada jogador time
    atleta maratona olímpico olimpíada treinador ringue boxe boxeador lutador nocaute nocautear cinturão medalha prova`,
  stage: 'teatro ator atriz palco ópera plateia cinema filme diretor espetáculo dramaturgo bilheteria',
  war: `guerra soldado exército batalha inimigo tropa general bombardeio trincheira míssil artilharia bombardeiro sirene
    destroço invasão front regimento`,
  weather: `clima calor frio neve gelo céu mar barco navio avião lavoura telhado rio colheita graus montanha horizonte
    trovejar chover soprar molhado`,
  writing:
    'escrito escrita folha página escrever escritor escritora papel carta caderno diário poeta tinta manuscrito jornal livro romance',
} as const

/**
 * The names of the fields are the keys of the table above, so a new row there is at once allowed
 * as a key in the tables below, and a renamed one makes the compiler point to each entry that
 * still uses the old name. With "sea" as a row, `cabo: { sea: 'rope' }` compiles, while a key
 * `ocean` would be refused. The keys below are optional, so a field that a word or table leaves
 * out raises no error. "named" and "else" are added beside the fields as places of their own, so
 * no row may take either name, or the two meanings would share one key.
 */
type Field = keyof typeof FIELDS

/**
 * Words of several meanings: what each shows near the words of a field, right before a name ("o vapor Titan"), and
 * anywhere else. Without an entry it shows nothing.
 */
export const SENSES: Record<string, { [Place in Field | 'named' | 'else']?: string }> = {
  abismo: { sea: 'abyss', rocks: 'cliff edge' },
  ação: { money: 'stock certificate' },
  antena: { animals: 'insect antennae', else: 'antenna' },
  arco: { war: 'bow', building: 'arch', church: 'arch' },
  asilo: { politics: '', war: '', else: 'quiet corridor' },
  atmosfera: { space: 'atmosphere', weather: 'atmosphere' },
  bacia: { named: 'river basin', rocks: 'river basin' },
  banco: { church: 'church pew', money: 'bank building', crime: 'bank building', politics: 'bank building' },
  bolsa: { money: 'stock exchange building', else: 'leather bag' },
  bomba: { war: 'bomb crater', aviation: 'bomb crater', crime: 'wired package' },
  botão: { computing: 'push button', electricity: 'push button', aviation: 'push button', else: 'button' },
  cabo: { named: 'stormy cape', electricity: 'cable', sea: 'rope' },
  câmara: { politics: 'parliament hall' },
  campo: { crime: 'barbed wire fence', sport: 'football field', plants: 'field', else: 'field' },
  canela: { sport: '', medicine: '', else: 'cinnamon sticks' },
  capital: { money: '', else: 'capital city' },
  cápsula: { medicine: 'pills', else: 'capsule' },
  carga: { war: '', rocks: '', else: 'cargo' },
  casca: { plants: 'tree bark' },
  casco: { sea: 'hull', war: '' },
  catarata: { medicine: '', else: 'waterfall' },
  cela: { church: 'convent cell', else: 'prison cell' },
  célula: { medicine: 'living cells', crime: '', war: '', else: 'living cells' },
  cérebro: { medicine: 'brain model' },
  colar: { animals: '', else: 'necklace' },
  colher: { plants: 'harvest', else: 'spoon' },
  comboio: { sea: 'convoy of ships' },
  companhia: { money: 'office building', stage: 'theater stage' },
  copa: { sport: 'trophy', plants: 'treetop' },
  coração: { medicine: 'anatomical heart model' },
  coral: { music: '', church: '', else: 'coral' },
  corda: { sport: 'boxing ring', else: 'rope' },
  corredor: { sport: 'running track', road: 'race track', else: 'corridor' },
  corrente: { crime: 'chain' },
  corrida: { road: 'race track', sport: 'race track' },
  cravo: { music: 'harpsichord', home: 'cloves', sea: 'cloves', else: 'red carnations' },
  cruzeiro: { money: '' },
  dente: { animals: 'tooth', medicine: 'tooth' },
  depósito: { money: '', weather: 'supply cache' },
  dormente: { rail: 'railroad ties' },
  escada: { war: 'ladder', fire: 'ladder', plants: 'ladder', else: 'staircase' },
  esqueleto: { aviation: 'metal frame', building: 'steel frame', else: 'skeleton' },
  estação: { rail: 'train station', space: 'space station', else: 'station' },
  estômago: { medicine: 'stomach model' },
  estufa: { plants: 'greenhouse' },
  falha: { rocks: 'fault line' },
  farol: { road: 'headlights', aviation: 'headlights', else: 'lighthouse' },
  fio: { electricity: 'wire' },
  folha: { writing: 'sheet of paper', plants: 'leaf' },
  fósforo: { fire: 'burning match', home: 'burning match' },
  fossa: { sea: 'ocean trench' },
  fratura: { rocks: 'crack' },
  fruto: { plants: 'fruit' },
  fundação: { building: 'stone foundations' },
  galera: { sea: 'galley ship' },
  galeria: { art: 'art gallery', animals: 'burrow', rocks: 'mine tunnel', else: '' },
  grama: { radiation: '', medicine: '', else: 'grass' },
  gramado: { sport: 'stadium lawn', else: 'lawn' },
  imprensa: { crafts: 'printing press', else: 'newspapers' },
  instrumento: { music: 'musical instrument', medicine: 'surgical instruments', else: 'scientific instrument' },
  mangueira: { fire: 'fire hose', plants: 'mango tree' },
  manto: { rocks: "earth's mantle", else: 'cloak' },
  margem: { writing: '', money: '', else: 'riverbank' },
  mercado: { money: 'stock exchange floor', else: 'market stalls' },
  mina: { war: 'land mine', rocks: 'mine shaft' },
  nave: { church: 'church nave', space: 'spacecraft', sea: 'sailing ship', else: 'spacecraft' },
  núcleo: { rocks: "earth's core", space: 'comet nucleus' },
  obra: { building: 'building site' },
  olho: { medicine: 'eye' },
  pagode: { music: '', else: 'pagoda' },
  pele: { medicine: '' },
  pico: { money: '', medicine: '' },
  pista: { aviation: 'runway', road: 'race track', building: '' },
  planeta: { space: 'planet' },
  planta: { plants: 'plant', animals: 'plant', medicine: 'plant' },
  plataforma: { rail: 'station platform', space: 'launch pad' },
  platô: { money: '', else: 'plateau' },
  porão: { sea: "ship's hold", home: 'cellar', building: 'cellar', else: 'cellar' },
  preguiça: { animals: 'sloth' },
  prêmio: { sport: 'medal' },
  quadra: { sport: 'sports court' },
  quadro: { art: 'framed painting' },
  rádio: { radiation: 'glowing radium vial', else: 'radio set' },
  raiz: { plants: 'root' },
  reator: { aviation: 'jet engine', else: 'reactor' },
  rede: { fishing: 'net', sport: 'goal net', computing: 'network cables' },
  ressaca: { sea: 'breaking waves' },
  romance: { writing: 'novel' },
  ruína: { building: 'ruins', church: 'ruins', money: '', else: 'ruins' },
  sangue: { medicine: 'blood sample tube' },
  santuário: { animals: 'nature reserve', else: 'shrine' },
  selo: { royalty: 'wax seal', church: 'wax seal', else: 'postage stamp' },
  semente: { plants: 'seed' },
  serra: {
    named: 'mountain range',
    crime: 'saw',
    crafts: 'saw',
    building: 'saw',
    weather: 'mountain range',
    plants: 'mountain range',
  },
  servidor: { computing: 'server racks' },
  solo: { music: '', aviation: '', else: 'soil' },
  sonda: { named: 'space probe', space: 'space probe' },
  taça: { sport: 'trophy', else: 'wine glass' },
  tanque: { war: 'battle tank' },
  tecido: { medicine: '', else: 'woven cloth' },
  tela: { art: 'painting', computing: 'computer screen', stage: 'cinema screen' },
  terra: { plants: 'soil', space: 'planet earth' },
  tinta: { writing: 'ink', art: 'paint', building: 'paint', home: 'paint' },
  trave: { sport: 'goalposts' },
  urna: { politics: 'ballot box' },
  vapor: { named: 'steamship', sea: 'steamship', else: 'steam' },
  vaso: { medicine: 'branching vessels' },
  vela: { fire: 'candle', church: 'candle', sea: 'sail', else: 'candle' },
  véu: { home: 'veil', church: 'veil' },
  vírus: { computing: '', else: 'virus particles' },
}

/** The same for people and events, which are seen only by what they leave behind. */
export const SENSES_OF_TRACES: typeof SENSES = {
  assalto: { sport: '', else: 'forced lock' },
  ataque: { war: 'breached wall' },
  capitão: { sea: "captain's cabin" },
  comandante: { sea: "captain's cabin", aviation: 'cockpit', else: 'campaign map' },
  contador: { money: 'ledgers', radiation: 'geiger counter' },
  deus: { church: 'altar candles', else: 'god statue' },
  fé: { church: 'altar candles' },
  festa: { sport: 'stadium stands', else: 'paper garlands' },
  guerra: { war: 'battlefield' },
  invasão: { war: 'breached gate' },
  investigação: { crime: 'evidence board' },
  jogador: { sport: 'football boots', games: 'playing cards' },
  migração: { animals: '', sea: '', else: 'long road' },
  pastor: { animals: "shepherd's staff", church: 'church pulpit' },
  peão: { games: 'chessboard', else: 'saddle' },
  piloto: { road: 'racing car', else: 'cockpit' },
  recorde: { sport: 'stadium track' },
  revolução: { politics: 'overturned barricade', war: 'overturned barricade' },
  técnico: {
    sport: 'locker room',
    electricity: 'control panel',
    computing: 'control panel',
    else: "technician's tools",
  },
  testemunha: { crime: 'empty witness chair' },
  voto: { politics: 'ballot box' },
}

/**
 * What is as often a figure of speech: a helm steers ships, and banks in words alone. Each shows only where its own field is
 * near, or where the text comes back to it.
 */
export const FIGURATIVE: { [Place in Field]?: string } = {
  animals: `abelha abutre aranha asa barata besouro bezerro bico bode boi borboleta burro camaleão caracol casulo chifre cisne
    cobra coelho cordeiro coruja corvo crocodilo cupim dinossauro elefante enxame falcão formiga formigueiro gafanhoto
    galinha galo garra gato gavião hiena jacaré javali lagarta leão leopardo lesma lobo lobos macaco minhoca morcego
    mosca ninho onça ovelha pantera papagaio pato pavão peixe piolho piranha polvo pombo porco pulga raposa rato
    rebanho sanguessuga sapo serpente tartaruga tatu teia tigre toupeira touro tubarão urso urubu vaca verme vespa
    víbora zebra águia`,
  aviation: 'asa céu foguete paraquedas',
  building: 'alicerce andaime labirinto muralha pedra tijolo viga teto',
  church: `anjo bíblia cruz demônio dragão missa oração peregrino profeta santo fantasma monstro bruxa bruxaria sino
    céu pedra`,
  crafts:
    'agulha alavanca balança bússola chave compasso engrenagem foice machado martelo prego régua serrote termômetro',
  fire: 'brasa chama chamas cinza cinzas fogo fogueira fumaça incêndio pólvora explosão forno tocha luz',
  games: 'baralho tabuleiro xadrez',
  home: `balde bandeja berço cadeira copo cortina degrau espelho faca forno funil gaveta lençol luz panela peneira
    prateleira tapete travesseiro vassoura vitrine`,
  medicine: `bisturi cirurgia câncer curativo doença epidemia febre ferida gripe infecção peste pulmão remédio vacina veneno
    osso crânio muleta`,
  plants: 'espinho flor galho tronco broto palha erva',
  rail: 'trilho trilhos',
  electricity: 'motor',
  road: 'motor pneu retrovisor roda volante',
  rocks: 'cratera lama pedra rocha',
  royalty: 'coroa imperador império príncipe rainha rei reino trono',
  sea: 'bote leme maré mastro naufrágio onda porto remo recife âncora correnteza iceberg náufrago pirata boia proa popa',
  space: 'cometa eclipse estrela foguete galáxia lua meteoro satélite universo órbita céu',
  stage: 'cortina máscara palco plateia circo palhaço mágico',
  war: `arma batalha bombardeio cerco escudo espada exército munição míssil soldado trincheira arsenal canhão infantaria
    tropa bala muralha`,
  weather: `avalanche chuva enchente furacão geada maremoto neblina névoa nuvem raio relâmpago sombra tempestade temporal
    terremoto tornado trovão tsunami vento vulcão céu horizonte`,
}
