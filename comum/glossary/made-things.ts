/** What people build, make and use. */
export const MADE_THINGS = `
  cidade: city; aldeia: village; povoado: village; vilarejo: village; bairro: neighborhood; rua: street; avenida:
  avenue; praça: public square; praça de touros: bullring; praça vermelha: Red Square; estrada: road; túnel: tunnel;
  muro: wall; muralha da china: Great Wall of China; telhado: roof; degrau: stone steps; castelo: castle; fortaleza:
  fortress; palácio: palace; palácio real: royal palace; templo: temple; igreja: church; catedral: cathedral; nave da
  igreja: church nave; nave da catedral: cathedral nave; nave central: church nave; mosteiro: monastery; convento:
  convent; mesquita: mosque; altar: altar; cruz: cross; esfinge: sphinx; estátua: statue; monumento: monument; obelisco:
  stone obelisk; escombro: rubble; tumba: tomb; tumba real: royal tomb; túmulo: tomb; túmulo real: royal tomb;
  sepultura: grave; cemitério: cemetery; múmia: mummy; cripta: crypt; catacumba: catacombs; salão: large hall;
  labirinto: labyrinth; cabana: hut; tenda: canvas tent; acampamento: camp; edifício: building; prédio: building;
  arranha-céu: skyscraper; alicerce: stone foundations; fábrica: factory; armazém: storehouse; feira mundial: exhibition
  hall; feira internacional: exhibition hall; feira universal: exhibition hall; feira do livro: bookstalls; loja: shop
  front; loja maçônica: masonic temple; universidade: university hall; biblioteca: library; museu: museum gallery;
  hospital: hospital ward; prisão: prison cell; teatro: theater; estádio: stadium; coliseu: colosseum; aqueduto:
  aqueduct; porto: harbor; cais: quay; estaleiro: shipyard; doca: dock; aeroporto: airport; ferrovia: railway; trilhos:
  railway tracks; fazenda: farm; plantação: crop field; lavoura: cropland; colheita: harvest; horta: vegetable garden;
  jardim: garden; moinho: grain mill; fogo: fire; chama: flame; fumaça: smoke; brasa: embers; explosão: blast cloud;
  navio: ship; barco: boat; barco a vapor: steamboat; canoa: canoe; caravela: caravel; galeão: galleon; submarino:
  submarine; naufrágio: shipwreck; convés: ship's deck; avião: airplane; aeronave: aircraft; helicóptero: helicopter;
  foguete: rocket; nave espacial: spacecraft; satélite: satellite; estação espacial: space station; telescópio:
  telescope; drone: drone; trem: train; locomotiva: locomotive; vagão: train car; carro: car; caminhão: truck; carroça:
  wagon; roda: wheel; bicicleta: bicycle; engrenagem: gears; computador: computer; telefone: telephone; sonar: sonar;
  microscópio: microscope; lente: lens; laboratório: laboratory; laser: laser beam; urânio: uranium ore; equipamento:
  equipment; perfuradora: drilling rig; termômetro: thermometer; ampulheta: hourglass; calendário: calendar; mapa: map;
  documento: paper document; relatório: written report; livro: book; manuscrito: manuscript; pergaminho: parchment;
  papiro: papyrus; diário: worn diary; jornal: newspaper; fotografia: photograph; foto: photograph; desenho animado:
  animation drawings; gravura: engraving; hieróglifo: hieroglyphs; escrita: lines of writing; cobre: copper; aço: steel;
  madeira: wood; tijolo: brick; concreto: concrete; mármore: marble; granito: granite; calcário: limestone; basalto:
  basalt; cerâmica: pottery; ânfora: amphora; seda: silk; couro: leather; plástico: plastic; moeda: coin; diamante:
  diamond; coroa: crown; coroa real: royal crown; trono: throne; baú: storage chest; chave: key; chave inglesa: wrench;
  chave de fenda: screwdriver; espelho d'água: reflecting pool; martelo: hammer; anzol: fishing hook; arado: plow; tear:
  loom; mesa: table; mesa de cirurgia: operating table; mesa de operação: operating table; mesa de bilhar: billiard
  table; mesa de som: mixing desk; cadeira: chair; berço: cradle; pão: bread; vinho: wine; açúcar: sugar; especiaria:
  spices; mel: honey; remédio: medicine bottles; vacina: vaccine vials; bandeira: flag; roupa: clothes; sapato: shoes;
  mochila: backpack; roda d'água: water wheel; relíquia: relic; buraco da fechadura: keyhole; buraco de minhoca:
  wormhole in space; cientista: scientist; pesquisador: researcher; engenheiro: engineer; geólogo: geologist;
  arqueólogo: archaeologist; astronauta: astronaut; trabalhador: workers; operário: workers; cozinha: kitchen; fogão:
  stove; lareira: fireplace; quarto de hotel: hotel room; sótão: attic; garagem: garage; varanda: veranda; quintal:
  backyard; beco: narrow alley; vitral: stained glass window; candelabro: branched candlestick; tapete: carpet;
  prateleira: shelf; armário: cabinet; gaveta: drawer; cadeado: padlock; corrimão: handrail; elevador: elevator;
  carruagem: horse-drawn carriage; carruagem real: royal carriage; charrete: horse cart; ônibus: bus; oficina: workshop;
  ferraria: forge; serraria: sawmill; celeiro: grain barn; silo de grãos: grain silo; curral: corral; estábulo: animal
  stable; mina de ouro: gold mine; mina de sal: salt mine; mina de carvão: coal mine; guindaste: lifting crane; viga:
  heavy beam; estaca: wooden stake; telha: roof tile; azulejo: glazed tile; afresco: fresco; pinheiro: pine tree;
  carvalho: oak tree; bambu: bamboo; videira: grapevine; pólvora: gunpowder; fumo: tobacco leaves; cilindro de gelo: ice
  core; testemunho de gelo: ice core; bolha de ar: air bubbles; gelatina: gelatin; frasco: small bottle; garrafa:
  bottle; tigela: bowl; faca: knife; anel de ouro: gold ring; disco de ouro: golden record; disco voador: flying saucer;
  disco rígido: hard drive; filme: film reel; microfone: microphone; alto-falante: loudspeaker; painel solar: solar
  panels; sala de controle: control room; chip: microchip; escotilha: hatch; hangar: hangar; asa de avião: airplane
  wing; régua: measuring ruler; planta baixa: floor plan; maquete: scale model; lupa: magnifying glass; poema:
  handwritten poem; questionário: paper form; folha de papel: sheet of paper; bilhete de loteria: lottery ticket;
  bilhete premiado: lottery ticket; bilhete de trem: train ticket; bilhete de passagem: travel ticket; envelope:
  envelope; contrato: signed contract; passaporte: passport; certidão: stamped certificate; dossiê: folder of documents;
  caderno: paper notebook; anotação: handwritten notes; lápis: pencil; pincel: paintbrush; escultura: sculpture; busto:
  sculpted bust; circo: circus tent; violino: violin; piano: piano; flauta: flute; bíblia: bible; minério de ferro: iron
  ore; contêiner: shipping containers; mercadoria: packed goods; caixote: crate; barril: barrel; saco: sack; cesto:
  basket; embarcação: nautical vessel; veleiro: sailing vessel; vela de barco: sail; petroleiro: oil tanker;
  quebra-gelo: icebreaker; navio de pesquisa: research ship; rebocador: tugboat; periscópio: periscope; escafandro:
  diving helmet; submersível: submersible; estação de pesquisa: research station; estação russa: research station;
  observatório: observatory; laboratório subterrâneo: underground laboratory; escudo térmico: heat shield; armadura:
  suit of armor; trincheira: battle trench; bunker: concrete bunker; padaria: bakery; cervejaria: brewing vats;
  dormitório: dormitory beds; bloco de pedra: stone block; rampa: ramp; jangada: raft; internet: computer screen; rede
  elétrica: power lines; rede de dormir: hammock; hotel: hotel facade; restaurante: restaurant tables; bar: bar counter;
  cinema: cinema screen; rádio-telescópio: radio telescope; radiotelescópio: radio telescope; pista de pouso: runway;
  bagageiro: luggage compartment; fuselagem: fuselage; turbina a vapor: steam turbine; máquina a vapor: steam engine;
  trator: tractor; colheitadeira: harvesting machine; enxada: hoe; serrote: hand saw; alavanca: lever; corda grossa:
  thick rope; tábua: wooden boards; tabuleta: inscribed tablet; tabuleta de argila: clay tablet; lápide: gravestone;
  mortalha: linen shroud; amuleto: amulet; bracelete: bracelet; brinco: earring; incenso: incense smoke; oferenda:
  ritual offerings; fechadura: keyhole; escotilha de aço: steel hatch; porão do navio: ship's hold; mapa-múndi: world
  map; carta náutica: nautical chart; sextante: sextant; binóculo: binoculars; astrolábio: astrolabe; bisturi: surgical
  instruments; tomografia: ct scan image; pílula: pills; máscara de gás: gas mask; botas: boots; capacete: helmet;
  cachaça: liquor bottles; fibra óptica: glass fibers; chicote: coiled whip; altar de pedra: stone altar; dinamite:
  dynamite sticks; trilho: railway track; vagonete: mine cart; esgoto: sewer tunnel; navio de guerra: warship; navio
  cargueiro: cargo ship; navio real: royal ship; navio a vapor: steamship; navio negreiro: slave ship; navio fantasma:
  ghost ship; navio de cruzeiro: cruise ship; navio de passageiro: ocean liner; encouraçado: armored warship;
  porta-aviões: aircraft carrier; contratorpedeiro: destroyer ship; lancha: motorboat; iate: yacht; bote salva-vidas:
  lifeboat; colete salva-vidas: life jackets; casa de máquinas: engine room; ponte de comando: ship's bridge; proa:
  ship's bow; popa: ship's stern; rebite: rivets; mina naval: naval mine; mina terrestre: warning signs; trem-bala:
  high-speed train; metrô: subway station; bonde: tram; estação de trem: train station; vagão de carga: freight car;
  motocicleta: motorcycle; moto: motorcycle; ambulância: ambulance; viatura: police car; táxi: taxi; escavadeira:
  excavator; betoneira: cement mixer; retroescavadeira: excavator; tanque de guerra: armored tank; hidroavião: seaplane;
  planador: glider aircraft; paraquedas: parachute; dirigível: airship; zepelim: airship; torre de controle: control
  tower; cabine de comando: cockpit; foguete espacial: rocket; módulo lunar: lunar module; ônibus espacial: space
  shuttle; traje espacial: space suit; base de lançamento: launch pad; plataforma de lançamento: launch pad; plataforma
  de petróleo: oil rig; oleoduto: pipeline; refinaria: refinery; poço de petróleo: oil well; usina nuclear: nuclear
  power plant; usina hidrelétrica: hydroelectric dam; hidrelétrica: hydroelectric dam; torre de resfriamento: cooling
  towers; linha de montagem: assembly line; esteira do navio: ship's wake; esteira de palha: straw mat; esteira rolante:
  conveyor belt; esteira de montagem: conveyor belt; alto-forno: blast furnace; siderúrgica: steel mill; metalúrgica:
  metalworking factory; tecelagem: weaving loom; máquina de escrever: typewriter; calculadora: calculator; celular:
  mobile phone; smartphone: mobile phone; televisão: television set; televisor: television set; placa-mãe: circuit
  board; processador: microchip; fone: headphones; fita cassete: cassette tape; projetor: projector; cartaz: poster;
  placa de rua: street sign; letreiro: lettered sign; outdoor: billboard; escritório: office desk; sala de aula:
  classroom; sala de reunião: meeting room; sala de cirurgia: operating room; sala de espera: waiting room; sala de
  máquinas: engine room; sala de jantar: dining room; enfermaria: hospital ward; ambulatório: clinic room; farmácia:
  pharmacy shelves; necrotério: morgue drawers; manicômio: asylum corridor; orfanato: orphanage dormitory; quartel:
  barracks; base militar: military base; campo de batalha: battlefield; campo de concentração: barbed wire fence; campo
  de pouso: airstrip; guarita: guard post; arame farpado: barbed wire; arame: wire; cerca: fence; calabouço: dungeon;
  masmorra: dungeon; delegacia: police station; tribunal: courtroom; senado: senate chamber; congresso internacional:
  lecture hall; congresso científico: lecture hall; congresso médico: lecture hall; congresso de viena: palace ballroom;
  parlamento: parliament hall; câmara municipal: town hall; prefeitura: town hall; correio: mail sacks; banco central:
  bank vault; casa da moeda: minted coins; cassino: casino tables; supermercado: supermarket aisle; shopping: shopping
  mall; posto de gasolina: gas station; barraco: shacks; favela: hillside houses; cortiço: crowded tenement; mansão:
  mansion; chalé: chalet; taverna: tavern; cabaré: cabaret stage; senzala: dark stone quarters; casa-grande: plantation
  mansion; quilombo: forest settlement; pelourinho: stone pillory; capela sistina: Sistine Chapel; sacristia: sacristy;
  confessionário: confessional; púlpito: pulpit; campanário: bell tower; claustro: cloister; abadia: abbey; sinagoga:
  synagogue; mausoléu: mausoleum; termas: thermal baths; zigurate: ziggurat; dolmen: stone dolmen; menir: standing
  stone; totem: totem pole; geoglifo: ground geoglyph; sítio arqueológico: excavation site; escavação: excavation site;
  câmara funerária: burial chamber; câmara secreta: hidden chamber; câmara do rei: burial chamber; câmara da rainha:
  burial chamber; câmara mortuária: burial chamber; câmara escura: dark room with a beam of light; passagem secreta:
  hidden passage; escadaria: long staircase; ponte levadiça: drawbridge; ponte pênsil: suspension bridge; viaduto:
  viaduct; rodovia: highway; calçada: sidewalk; paralelepípedo: cobblestones; calçamento: cobblestones; esquina: street
  corner; chafariz: fountain; cisterna: cistern; caixa d'água: water tower; caixa eletrônico: cash machine; caixa
  postal: mailbox; caixa de correio: mailbox; caixa registradora: cash register; caixa de música: music box; caixa de
  som: loudspeaker; encanamento: water pipes; parque: park; zoológico: zoo enclosure; aquário: aquarium; jardim
  botânico: botanical garden; jardim de infância: kindergarten toys; cemitério de navios: ship graveyard; ferro-velho:
  scrapyard; arsenal: weapons depot; mercado municipal: market hall; mala: suitcase; casaco: coat; vestido: dress;
  lenço: kerchief; cinto de segurança: seat belt; bengala: walking cane; guarda-chuva: umbrella; anel de noivado:
  engagement ring; medalha: medal; brinquedo: toys; boneca: doll; xadrez: chessboard; tabuleiro: game board;
  travesseiro: pillow; cobertor: blanket; sofá: sofa; escrivaninha: writing desk; geladeira: refrigerator; pia: sink;
  sabão: soap bars; isqueiro: lighter; cigarro: cigarette; charuto: cigar; cachimbo: smoking pipe; cerveja: beer;
  uísque: whiskey; queijo: cheese; manteiga: butter; farinha: flour; biscoito: biscuits; ceia: evening meal; caneca:
  mug; xícara: cup; garfo: table fork; bandeja: tray; balança: weighing scales; alambique: copper still; tubo de ensaio:
  test tube; proveta: glass cylinder; pipeta: pipette; estetoscópio: stethoscope; termômetro de mercúrio: thermometer;
  maca: stretcher; cadeira de rodas: wheelchair; muleta: crutches; curativo: bandages; radiografia: x-ray image; máscara
  cirúrgica: surgical masks; máscara mortuária: death mask; penicilina: penicillin vials; insulina: medicine vials;
  morfina: glass ampoules; ópio: opium poppies; cocaína: white powder; decreto: signed decree; testamento: handwritten
  will; recibo: paper receipt; nota fiscal: old receipts; cheque: bank check; cédula eleitoral: ballot paper; lingote:
  metal ingots; barra de ouro: gold bars; boletim: printed report; telegrama: telegram; telégrafo: telegraph machine;
  cartão vermelho: red card; cartão amarelo: yellow card; cartão de crédito: credit card; cartão perfurado: punched
  cards; livro de registro: ledger; enciclopédia: encyclopedia volumes; dicionário: dictionary; partitura: pages of
  sheet music; manchete: newspaper front page; panfleto: printed leaflets; mapa do tesouro: treasure map; tabela
  periódica: periodic table; quadro-negro: blackboard; lousa: blackboard; giz: chalk; pena de escrever: quill; carimbo:
  ink stamp; algema: handcuffs; corrente de ferro: iron chain; impressão digital: fingerprint; guilhotina: guillotine;
  forca: gallows; cruz de madeira: wooden cross; crucifixo: crucifix; rosário: rosary; coluna de fumaça: column of
  smoke; cogumelo atômico: distant mushroom cloud; satélite artificial: satellite; antena parabólica: satellite dish;
  torre de rádio: radio tower; cabo submarino: undersea cable; cabo de aço: steel cable; cabo telegráfico: undersea
  cable; mola: metal spring; manivela: crank; pêndulo: pendulum; disjuntor: circuit breaker box; farol de carro:
  headlights; fogos de artifício: fireworks; sinalizador: signal flare; trombeta: trumpet; trompete: trumpet; violão:
  acoustic guitar; guitarra: guitar; harpa: harp; sanfona: accordion; vitrola: record player; plateia: theater seats;
  pista de corrida: race track; ringue: boxing ring; tela de pintura: canvas; estátua de bronze: bronze statue; estátua
  da liberdade: Statue of Liberty; parque de diversões: amusement park; roda-gigante: ferris wheel; tela de arame: wire
  mesh; saco de areia: sandbags; barricada: barricade; tapume: wooden boards; telhado de zinco: tin roof; para-brisa:
  windshield; retrovisor: rearview mirror; avião a jato: jet airplane; marinha de guerra: warships; folha de jornal:
  newspaper; fonte de água: fountain; linha férrea: railway; dormente da ferrovia: railroad ties; vala comum: mass
  grave; máquina de gelo: refrigerating machine; futebol: soccer ball; gol: goal net; vestiário: locker room; chuteira:
  football boots; raquete: tennis racket; partida de futebol: soccer field; campo de futebol: soccer field; carnaval:
  carnival parade; churrasco: meat over glowing embers; comprimido: pills; munição: ammunition boxes; bala: bullets;
  triciclo: tricycle; automóvel: car; relógio de pulso: wristwatch; pipa: kite; caldo de cana: sugar cane juice;
  arraial: village; açude: reservoir; facão: machetes; depósito de petróleo: oil tanks; corda do violão: guitar strings;
  banco da praça: park bench; sobre um banco: wooden bench; sob um banco: wooden bench; torre eiffel: Eiffel Tower;
  soltaram foguetes: fireworks; plutônio: plutonium pellet; rolo de filme: rolls of film; basílica: basilica; legume:
  vegetables; rolo de fita: tape reel; rolo de corda: coiled rope; rolo de arame: coiled wire; rolo de tecido: rolls of
  cloth; depósito de comida: food cache; relógio de ponto: punch clock; relógio de sol: sundial; campo de golfe: golf
  course; café da manhã: breakfast table; destróier: destroyer ship; barcaça: barge; traineira: fishing boat; baleeiro:
  whaling ship; novo testamento: old bible; antigo testamento: old bible; estrada de ferro: railway; caminho de ferro:
  railway; árvore genealógica: family tree chart; modelo em escala: scale model; mapa do mundo: world map; gaiola: cage;
  bloco de gelo: block of ice; aliança de casamento: wedding ring; imprensa de gutenberg: printing press; imprensa:
  newspapers; carro de bombeiro: fire truck; trilha sonora: sheet music; urna eletrônica: ballot box; urna funerária:
  burial urn; escola de samba: carnival parade; tanque de petróleo: oil tank; tanque de água: water tank; tanque de
  combustível: fuel tank; tanque de álcool: fuel tank; tanque de gasolina: fuel tank; tanque de oxigênio: oxygen tank;
  arco e flecha: bow and arrows; arco do triunfo: triumphal arch; máquina de costura: sewing machine; máquina de lavar:
  washing machine; máquina fotográfica: old camera; prancheta de desenho: drawing board; caixa-forte: vault door; piano
  de cauda: grand piano; bola de canhão: cannonball; chapa fotográfica: photographic plate; medalha de ouro: gold medal;
  medalha de prata: silver medal; medalha de bronze: bronze medal; bala de chumbo: lead bullets; bala de canhão:
  cannonball; carta de baralho: playing cards; banco de reservas: bench; prêmio nobel: gold medal; sirene: alarm siren;
  bomba d'água: water pump; bomba de hidrogênio: large bomb casing; bomba de água: water pump; bomba de gasolina: fuel
  pump; bomba a vapor: steam pump; jogador de futebol: football boots; num café: coffeehouse; no café: coffeehouse;
  limusine: limousine; estação baleeira: whaling station; estação de rádio: radio studio; estação meteorológica: weather
  station; estação de esqui: ski slope; perna de madeira: wooden leg; barra de ferro: iron bar; contador geiger: Geiger
  counter; escada de corda: rope ladder; banco de madeira: wooden bench; banco de bambu: bamboo bench; banco de pedra:
  stone bench; banco de praça: park bench; banco de jardim: garden bench; banco de igreja: church pew; cruz vermelha:
  red cross emblem; casa de leilão: auction room; canal de televisão: television set; canal de tv: television set; torre
  de petróleo: oil derrick; torre de pisa: Leaning Tower of Pisa; frota de caminhão: trucks; frota de ônibus: buses;
  frota de avião: airplanes; frota de táxi: taxis; fórmula um: racing car; fórmula 1: racing car; medalha olímpica: gold
  medal; dono de um café: coffeehouse; café da esquina: coffeehouse; café de paris: coffeehouse; ganhou o ouro: gold
  medal; ganhou a prata: silver medal; ganhou o bronze: bronze medal; levou o ouro: gold medal; levou a prata: silver
  medal; capa de chuva: raincoat; ponte aérea: cargo airplanes; ponte do navio: ship's bridge; túnel de vento: wind
  tunnel; cavalo de troia: giant wooden horse; cadeira elétrica: electric chair; carro alegórico: carnival float; carro
  de boi: ox cart; carro de combate: battle tank; carro de polícia: police car; carro funerário: hearse; carro de
  guerra: war chariot; carro puxado: wooden cart; árvore de natal: decorated fir tree; ouro negro: crude oil; presépio:
  nativity scene; um caixa: bank counter; ouro olímpico: gold medal; boia-fria: sugar cane; dupla hélice: dna helix;
  galeria de arte: art gallery; galeria subterrânea: tunnel; casa branca: White House; casa noturna: nightclub; casa de
  força: power station; casa de saúde: clinic room; jogar carta: playing cards; jogava carta: playing cards; jogavam
  carta: playing cards; jogando carta: playing cards; jogou carta: playing cards; jogaram carta: playing cards; jogo de
  carta: playing cards; jogar xadrez: chessboard; jogava xadrez: chessboard; jogavam xadrez: chessboard; jogando xadrez:
  chessboard; jogou xadrez: chessboard; partida de xadrez: chessboard; jogo de xadrez: chessboard; campeão de xadrez:
  chessboard; bolsa de água quente: hot water bottle; campo de prisioneiro: barbed wire fence; campo de trabalho: barbed
  wire fence; campo de refugiado: rows of tents; campo de extermínio: barbed wire fence; campo de testes: test site;
  campo minado: warning signs; campo petrolífero: oil field; campo de petróleo: oil field; carta celeste: star chart;
  carta topográfica: topographic map; carta de alforria: stamped certificate; apertou um botão: push button; apertou o
  botão: push button; pedra de roseta: Rosetta Stone; pedra-sabão: soapstone; papel-moeda: banknotes; para-raios:
  lightning rod; maria-fumaça: steam locomotive; velho testamento: old bible; exército de terracota: terracotta warrior
  statues; guerreiro de terracota: terracotta soldiers; caneta-tinteiro: fountain pen; greve de fome: untouched plate;
  selo real: royal seal; cápsula do tempo: time capsule; corredor da morte: prison corridor; instrumento de tortura:
  rusted shackles; revolução industrial: smoking factory chimneys; ataque aéreo: bomb crater; carro-pipa: water truck;
  navio-fantasma: ghost ship; rosa-dos-ventos: compass rose; pé de cabra: crowbar; pé-de-cabra: crowbar; asa-delta: hang
  glider; cristo redentor: Christ the Redeemer statue; grande muralha: Great Wall of China; arca de noé: Noah's ark;
  santo graal: Holy Grail; ruína: ruins; invenção da imprensa: printing press; arpão: harpoon; serra elétrica: chainsaw;
  serra circular: circular saw; champanhe: champagne; rum: rum bottles; aguardente: liquor bottles; vodca: liquor
  bottles; licor: liquor bottles; caminhonete: pickup truck; bueiro: manhole cover; fita adesiva: adhesive tape;
  mantimento: supply crates; palmito: palm hearts; buquê: bouquet; sacas: sacks; apartamento: apartment; estante:
  bookshelf; guarda-roupa: wardrobe; lustre: chandelier; maçaneta: door handle; saguão: lobby; vidraça: window pane;
  abajur: table lamp; mamadeira: baby bottle; pião: spinning top; bolinha de gude: marbles; caixa de fósforo: matchbox;
  caixinha: small box; camiseta: t-shirt; calças: trousers; blusa: blouse; jaqueta: jacket; paletó: suit jacket; farda:
  uniform; turbante: turban; sandália: sandals; chinelo: slip-on sandals; peruca: wig; boné: peaked cap; avental: apron;
  batina: cassock; cachecol: scarf; xale: shawl; trapo: rags; batom: lipstick; pulseira: bracelet; broche: brooch;
  tiara: tiara; cetro: scepter; fantasia de carnaval: carnival costume; feijoada: bean stew; rapadura: brown sugar
  blocks; carne-seca: dried meat; charque: dried meat; linguiça: sausages; toucinho: bacon; azeite: olive oil; vinagre:
  jug of vinegar; macarrão: noodles; pizza: pizza; sanduíche: sandwich; hambúrguer: hamburger; sorvete: ice cream;
  enlatado: tin cans; bacalhau: dried cod; arenque: herring; mingau: porridge bowl; furgão: van; ferry: ferry;
  ferryboat: ferry; caiaque: kayak; rodoviária: bus station; acostamento: roadside; ferradura: horseshoe; liteira: sedan
  chair; esqui: skis; patins: skates; para-choque: car bumper; capô: car hood; porta-malas: car trunk; píer: pier;
  trapiche: wooden pier; atracadouro: pier; guarda costeira: patrol boat; caminhão-cegonha: car carrier truck; caminhão
  cegonha: car carrier truck; teleférico: cable car; funicular: cable railway; patinete: scooter; punhal: dagger; adaga:
  dagger; navalha: straight razor; canivete: pocket knife; painel de controle: control panel; painel de instrumento:
  instrument panel; fusível: fuse box; placa de petri: petri dish; jaleco: lab coat; lâmina de vidro: glass slide;
  lâmina do microscópio: glass slide; violoncelo: cello; saxofone: saxophone; clarinete: clarinet; pandeiro: tambourine;
  cavaquinho: small guitar; batuta: conductor's baton; contrabaixo: double bass; acordeão: accordion; gaita: harmonica;
  estúdio de gravação: recording studio; camarim: dressing room; bilheteria: ticket booth; ingressos: tickets; claquete:
  clapperboard; set de filmagem: film set; sala de concerto: concert hall; gramofone: gramophone; jukebox: jukebox; fone
  de ouvido: headphones; amplificador: amplifier; pódio: podium; luva de boxe: boxing gloves; saco de pancada: punching
  bag; tatame: tatami mats; quimono de judô: judo uniform; quadra de tênis: tennis court; raquete de tênis: tennis
  racket; bola de futebol: soccer ball; bola de basquete: basketball; cesta de basquete: basketball hoop; autódromo:
  race track; hipódromo: horse racing arena; velódromo: cycling track; palacete: mansion; casarão: old mansion; chácara:
  country house; hospedaria: inn; albergue: simple dormitory; estalagem: inn; barracão: large shed; galpão: large shed;
  mercearia: grocery shop; açougue: butcher's shop; botequim: bar counter; boteco: bar counter; taberna: tavern;
  barbearia: barber's chair; joalheria: jewelry display; livraria: bookshop; clínica: clinic room; consultório: doctor's
  office; abóbada: vaulted ceiling; minarete: minaret; chiqueiro: pigsty; galinheiro: chicken coop; moenda: sugar cane
  mill; olaria: clay kiln; curtume: tannery; frigorífico: cold storage; destilaria: distillery; usina de açúcar: sugar
  mill; cartório: registry office; plenário: assembly chamber; sorveteria: ice cream parlor; confeitaria: pastry shop;
  lanchonete: diner counter; cafeteria: café tables; casa de café: coffeehouse; botica: pharmacy shelves; alfaiataria:
  sewing scissors; marcenaria: carpenter's workbench; carpintaria: carpenter's workbench; oficina mecânica: car
  workshop; colégio: schoolroom; faculdade: university hall; auditório: auditorium; reitoria: university hall;
  alojamento: bunk beds; beliche: bunk beds; cela solitária: prison cell; penitenciária: prison corridor; presídio:
  prison corridor; cadeia pública: prison cell; muro de berlim: Berlin Wall; lugarejo: village; subúrbio: residential
  street; quarteirão: city block; centro histórico: old town; conjunto habitacional: apartment blocks; esboço: sketch;
  rascunho: handwritten notes; croqui: sketch; diagrama: diagram; diploma: diploma; inventário: ledger; apólice: stamped
  certificate; carteira de identidade: identity card; mapa de papel: old map; almanaque: printed almanac; folheto:
  printed leaflets; cordel: printed booklets; história em quadrinho: comic books; gibi: comic books; contracheque: pay
  slip; laudo: typed report; transfusão: transfusion tube; anestesia: operating room; autópsia: empty examination table;
  ataúde: coffin; bacilo: bacteria; sanatório: sanatorium beds; marca-passo: pacemaker; prótese: prosthesis; abrigo
  antiaéreo: air-raid shelter; estilhaço: sharp fragments; fortim: small fort; cerca elétrica: wire fence; campo de
  treinamento: training ground; nave-mãe: spacecraft; antena de rádio: radio tower; torre de transmissão: steel lattice
  transmission tower; linha telefônica: telephone wires; orelhão: telephone booth; cabine telefônica: telephone booth;
  central telefônica: telephone switchboard; ar-condicionado: air conditioner; impressora: printer; videogame: game
  console; controle remoto: remote control; notebook: laptop; laptop: laptop; tablet: tablet screen; disquete: floppy
  disks; pen drive: usb stick; fita de vídeo: video tape; dvd: discs; cd: discs; caixa de ferramenta: toolbox;
  furadeira: power drill; solda: welding sparks; macaco hidráulico: hydraulic jack; corrente de aço: steel chain;
  carrinho de mão: wheelbarrow; carrinho de bebê: baby carriage; regador: watering can; espantalho: scarecrow; cerca de
  madeira: wooden fence; varal: clothesline; rede de pesca: fishing nets; vara de pescar: fishing rod; jaula: cage;
  coleira: animal collar; manequim: mannequin; vela acesa: candle; coroa de flor: funeral wreath; coroa de espinho:
  crown of thorns; placa de bronze: bronze plaque; placa de trânsito: road sign; placa de madeira: wooden sign; lixeira:
  trash can; sacola: bag; embrulho: parcel; encomenda postal: parcel; moeda de ouro: gold coin; moeda de prata: silver
  coin; cofrinho: piggy bank; carvão mineral: coal; lenha: firewood; tora: logs; serragem: sawdust; cinzeiro: ashtray;
  tabaco: tobacco leaves; pólvora negra: powder kegs; fogareiro: small stove; churrasqueira: barbecue grill; freezer:
  freezer; liquidificador: blender; aspirador: vacuum cleaner; ferro de passar: flat iron; tricô: knitting needles;
  bordado: embroidery; renda de bilro: lace; ídolo de pedra: stone idol; vasilha: bowl; cuia: gourd bowl; cabaça: gourd;
  talher: cutlery; guardanapo: napkins; toalha: towel; sabonete: soap bars; escova: brush; pasta de dente: toothpaste
  tube; cosmético: cosmetic jars; rolo de papel: paper rolls; nota falsa: banknotes; nota de cem: banknotes; motor a
  gasolina: early gasoline engine; motor a diesel: diesel engine; anel de vedação: rubber sealing ring; pia batismal:
  baptismal font; torre de lançamento: rocket launch tower; vapor brasileiro: Brazilian steamship; vapor inglês: English
  steamship; vapor alemão: German steamship; vapor francês: French steamship; vapor americano: American steamship; vapor
  português: Portuguese steamship; vapor italiano: Italian steamship; roda de pá: paddle wheel; charges: newspaper
  cartoons; fundição: foundry furnace; sabre: sabre; mosquete: old muskets; porrete: wooden club; tambor de guerra: war
  drums; estandarte: banner; tocha olímpica: olympic torch; mosquiteiro: mosquito net; alicate: pliers; bacamarte: old
  muskets; bombom: chocolates; canudinho: drinking straws; caco: shards; cinzel: chisel; drinque: cocktail glass; gaze:
  bandages; pomada: ointment jar; parafina: wax; piteira: cigarette holder; rinque: skating rink; sucata: scrap metal;
  pano: cloth; penico: chamber pot; simulador de voo: flight simulator; sovela: awl; camisola: nightgown; palito: small
  wooden sticks; fio dental: thread; lápis de cor: colored pencils; fio elétrico: electric wire; poste de luz: lamp
  post; grade de ferro: iron bars; catedral de são paulo: cathedral; terno: tailored suit; carro de corrida: racing car;
  placa com bactéria: petri dish; encher o tanque: fuel pump; casebre: huts; floricultura: flower shop; tambor de óleo:
  oil drum; corda do piano: piano strings; roupa de mergulho: diving suit; roupa de banho: swimsuit; roupa de cama: bed
  sheets; motosserra: chainsaw; toldo: awning; dosímetro: radiation meter; casa de bombeiro: fire station; quartel de
  bombeiro: fire station; corpo de bombeiro: fire truck; tanque cheio: large metal tank; banco de escola: school desks;
  melado: dark syrup; navio-escola: tall training ship; banco e mesa: wooden benches; mesa e banco: wooden benches;
  cadeira e banco: wooden benches; um café no: coffeehouse; um café em: coffeehouse; um café de paris: coffeehouse;
  laboratório de fotografia: darkroom; passaporte da cruz vermelha: old passport; com a imprensa: printing press; a
  imprensa permitiu: printing press; surgimento da imprensa: printing press; boate: nightclub; discoteca: disco;
  danceteria: nightclub; karaokê: karaoke microphone; sinuca: billiard table; bilhar: billiard table; boliche: bowling
  alley; fliperama: arcade machines; parque aquático: large blue outdoor pool; camping: tents; barraca de praia: beach
  stall; quiosque: kiosk; banca de jornal: newsstand; loja de departamento: department store; loja de brinquedo: toy
  shop; brechó: clothes rack; pensionato: boarding house; república de estudante: student house; porta-retrato: framed
  photographs; papel de parede: wallpaper; piso de madeira: wooden floor; caixa de sapato: shoe box; caixa de papelão:
  cardboard box; caixote de madeira: wooden crate; extintor: fire extinguisher; mangueira de incêndio: fire hose; alarme
  de incêndio: fire alarm; hidrante: fire hydrant; britadeira: jackhammer; marreta: sledgehammer; cimento fresco: wet
  cement; pá de pedreiro: trowel; colher de pedreiro: trowel; trena: measuring tape; fita métrica: measuring tape; corda
  de pular: jump rope; bambolê: hula hoop; carrinho de rolimã: wooden soapbox cart; bicicleta ergométrica: exercise
  bike; esteira de corrida: treadmill; pó de arroz: face powder; espartilho: corset; cartola de mágico: top hat; fraque:
  tailcoat; smoking: tuxedo; colete à prova de bala: bulletproof vest; farda militar: military uniform; dragona:
  epaulettes; quepe: peaked uniform cap; capuz: cloth hood; burca: burqa; toga: long draped robe; túnica: tunic; saiote:
  pleated kilt; chapéu de palha: straw hat; chapéu de couro: leather hat; gorro: soft cap; luva de pelica: white gloves;
  pijama: pajamas; roupão: bathrobe; maiô: swimsuit; biquíni: bikini; uniforme escolar: school uniform; mochila escolar:
  school bag; lancheira: lunch box; giz de cera: crayons; estojo: small case; borracha escolar: eraser; carteira
  escolar: school desk; carteira de cigarro: cigarette pack; maço de cigarro: cigarette pack; carteira de couro: leather
  wallet; farinha de mandioca: cassava flour; goma de mascar: chewing gum; chiclete: chewing gum; pirulito: lollipop;
  empada: pies; feijão tropeiro: beans; arroz e feijão: rice and beans; frango assado: roast chicken; bife: steak;
  costela de boi: beef ribs; ovo frito: fried egg; ovo cozido: boiled egg; sardinha em lata: sardine tins; lata de
  sardinha: sardine tins; lata de leite: milk tins; garrafa de leite: milk bottle; garrafa de cerveja: beer bottles;
  garrafa de vinho: wine bottle; garrafa de champanhe: champagne bottle; barril de vinho: wine barrels; tonel: barrels;
  cantil: water flask; garrafa térmica: thermos; chaleira: kettle; bule: teapot; frigideira: frying pan; tacho: large
  cooking pan; pilão: mortar and pestle; ralador: grater; forno a lenha: wood-fired oven; fogão a lenha: wood stove;
  fogão a gás: gas stove; ferro a carvão: charcoal iron; filtro de barro: clay water filter; caravana de camelo: camel
  caravan; carro de mão: handcart; carro-forte: armored truck; carro-bomba: wrecked car; carro esportivo: sports car;
  kart: go-kart; ambulância aérea: helicopter; avião de caça: fighter plane; avião de carga: cargo plane; avião de
  papel: paper plane; avião de passageiro: passenger airplane; biplano: biplane; jatinho: private jet; bote inflável:
  rubber dinghy; barco de pesca: fishing boat; barco à vela: sailing boat; barco inflável: rubber dinghy; escuna:
  schooner sailing ship; nau: old sailing ship; junco chinês: Chinese junk ship; canhoneira: gunboat; corveta: small
  warship; cruzador: warship; navio-hospital: hospital ship; navio-tanque: oil tanker; navio de carga: cargo ship; navio
  de pesca: fishing trawler; cais do porto: harbor quay; trem de carga: freight train; trem de passageiro: passenger
  train; trem a vapor: steam train; vagão-leito: sleeping car; estação ferroviária: train station; cabine de trem: train
  compartment; passagem de trem: train ticket; passagem de avião: plane ticket; passagem de ônibus: bus ticket; ponto de
  táxi: taxi stand; faixa de pedestre: crosswalk; viela: narrow alley; ruela: narrow alley; escadão: long outdoor
  stairs; cobertura do prédio: rooftop; heliporto: helipad; estacionamento: parking lot; oficina de costura: sewing
  workshop; fábrica de tecido: textile mill; fábrica de sapato: shoe factory; fábrica de vidro: glassworks; fábrica de
  pólvora: powder mill; fábrica de carro: car factory; fábrica de chocolate: chocolate factory; padaria industrial:
  bakery; companhia de gás: gasworks; companhia de luz: power plant; estação de tratamento: water treatment tanks;
  estação elevatória: pumping station; torre de água: water tower; torre de observação: watchtower; torre de vigia:
  watchtower; torre de igreja: church tower; torre de relógio: clock tower; farol de navegação: lighthouse; diamante
  bruto: rough diamond; cofre de banco: bank vault; caixa de joia: jewelry box; porta-joias: jewelry box; colar de
  pérola: pearl necklace; colar de diamante: diamond necklace; relógio de bolso: pocket watch; relógio de parede: wall
  clock; relógio de torre: clock tower; despertador: alarm clock; caneta esferográfica: pen; tinteiro: inkwell;
  mata-borrão: blotter; lacre de cera: wax seal; papel timbrado: letterhead; cartão de visita: business card; cartão de
  natal: christmas card; cartão de embarque: boarding pass; carta de amor: love letter; carta de despedida: farewell
  letter; carta anônima: anonymous letter; carteira de trabalho: work papers; livro de receita: recipe book; livro de
  reza: prayer book; livro didático: school book; livro infantil: children's book; livro-caixa: ledger; caderneta: small
  paper notebook; lista de nome: handwritten list; abaixo-assinado: signed petition; fotonovela: magazines; câmera de
  segurança: security camera; câmera de vídeo: video camera; câmera de televisão: television camera; filmadora: handheld
  movie camera; negativo da foto: film negatives; slide: projection screen; projetor de slide: slide projector;
  retroprojetor: overhead projector; torre de celular: cell tower; painel elétrico: switchboard; tomada elétrica: wall
  socket; lâmpada fluorescente: fluorescent lamps; lampião a gás: gas lamp; lampião de querosene: kerosene lamp;
  lamparina: oil lamp; vela de cera: wax candle; castiçal: candlestick; turíbulo: censer; hóstia: communion wafer;
  sacrário: tabernacle; imagem de santo: saint statue; água-benta: holy water font; cruz de ferro: iron cross; cruz
  gamada: ruined stone eagle; pia de cozinha: kitchen sink; máquina de café: coffee machine; máquina de calcular:
  calculator; máquina de guerra medieval: catapult; aríete: battering ram; besta medieval: crossbow; zarabatana:
  blowpipe; bumerangue: boomerang; lança-chamas: flamethrower; morteiro: mortar gun; bazuca: rocket launcher; míssil
  balístico: missile silo; colete de salva-vidas: life jackets; boia salva-vidas: lifebuoy; cilindro de oxigênio: oxygen
  cylinders; cilindro de ar: diving cylinders; máscara de mergulho: diving mask; batiscafo: bathyscaphe; sino de
  mergulho: diving bell; câmara hiperbárica: decompression chamber; tubo de imagem: television set; tela de radar: radar
  screen; caixa de disjuntor: fuse box; bomba de ar: air pump; bomba de ar da bola: air pump; saias: skirts; saia
  comprida: long skirt; saia curta: short skirt; carro blindado: armored vehicle; mangueira de jardim: garden hose;
  mangueira de água: water hose; mangueira de borracha: rubber hose; tocava cravo: harpsichord; tocar cravo:
  harpsichord; tocou cravo: harpsichord; sentar num banco: wooden bench; sentou num banco: wooden bench; sentado num
  banco: wooden bench; sentada num banco: wooden bench; dormir num banco: park bench; dormia num banco: park bench;
  fibra de carbono: carbon fiber; fibra de vidro: fiberglass; corredor olímpico: running track; máscara com bico: plague
  doctor mask; máscara de médico da peste: plague doctor mask; máscara de carnaval: carnival mask; máscara de ferro:
  iron mask; máscara de ouro: golden mask; deixou um bilhete: folded note; deixava um bilhete: folded note; deixando um
  bilhete: folded note; mandou um bilhete: folded note; escreveu um bilhete: folded note; passou um bilhete: folded
  note; bilhete amarrado: folded note; bilhete anônimo: folded note; bolsa quebrou: stock exchange building; bolsa caiu:
  stock exchange building; bolsa despencou: stock exchange building; quebra de bolsa: stock exchange building; queda de
  bolsa: stock exchange building; crise de bolsa: stock exchange building; placa de sal: salt slabs; divã: couch; campo
  de morte: barbed wire fence; gás de pimenta: white gas cloud; gás lacrimogêneo: white gas cloud; ação de empresa:
  stock certificate; ação de companhia: stock certificate; ação na bolsa: stock certificate; comprou ação: stock
  certificate; vendeu ação: stock certificate; comprar ação: stock certificate; vender ação: stock certificate; álbum de
  família: photo album; álbum de foto: photo album; álbum de fotografia: photo album; álbum de casamento: photo album;
  álbum de figurinha: sticker album; antena de inseto: insect antennae; antena de formiga: insect antennae; antena de
  abelha: insect antennae; arco de lapa: white aqueduct arches; bacia de rio: wide river valley; bacia hidrográfica:
  wide river valley; bacia amazônica: wide river valley; bacia de campos: oil rig; balsa salva-vidas: life raft; balsa
  inflável: life raft; banco traseiro: car seat; banco de trás: car seat; banco de carro: car seat; banco de carona: car
  seat; banco de passageiro: car seat; banco de motorista: driver's seat; banco de semente: seed vault; bateria
  antiaérea: anti-aircraft guns; bilhete de identidade: identity card; bolha de sabão: soap bubbles; bolha de gás: gas
  bubbles; bolsa de couro: leather bag; bolsa de mão: handbag; bolsa de luxo: handbag; abriu a bolsa: leather bag; bolsa
  de nova york: stock exchange building; bolsa de londres: stock exchange building; bolsa de são paulo: stock exchange
  building; bomba de vácuo: vacuum pump; bomba manual: hand pump; botão de flor: flower bud; botão de rosa: rosebud;
  futebol de botão: table football discs; cabo de faca: knife handle; cabo de vassoura: broomstick; cabo de machado: axe
  handle; cabo de guerra: thick rope; dobrou o cabo: rocky cape; dobrar o cabo: rocky cape; tv a cabo: television set;
  câmara de deputado: parliament hall; câmara de vereador: town hall; câmara de comuns: parliament hall; câmara de
  lordes: parliament hall; câmara de magma: underground magma chamber; câmara magmática: magma; câmara de vácuo: vacuum
  chamber; câmara frigorífica: cold storage room; câmara fria: cold storage room; câmara de segurança: security camera;
  campo de aviação: airstrip; campo aberto: open field; campo santo: cemetery; casa de campo: country house; vida no
  campo: farmland; trabalhador de campo: farmland; cápsula deflagrada: bullet casings; cápsula de bala: bullet casings;
  cápsula de cianeto: small pill; carga de cavalaria: cavalry saddles; carta de navegação: nautical chart; carta de
  vinho: menu; carta de motorista: driver's license; carta de tarô: tarot cards; truque de carta: playing cards; casca
  de quina: bark; casca de salgueiro: bark; casca de tronco: bark; casca de fruta: fruit peel; casca de batata: potato
  peel; casca de limão: lemon peel; casca de cebola: onion skins; casca de pão: bread crust; casca de arroz: rice husks;
  casca de amendoim: peanut shells; casco de boi: hooves; casco de navio: ship's hull; cauda de avião: airplane tail;
  cauda de aeronave: airplane tail; cauda de cometa: comet; cauda de baleia: whale tail; cauda de pavão: peacock
  feathers; cela de favo: honeycomb; célula solar: solar panels; célula fotovoltaica: solar panels; curto circuito:
  sparks from a wire; colar cervical: neck brace; uma colher: spoon; colher de pau: wooden spoon; colher de prata:
  silver spoon; colher de metal: spoon; colher de sopa: tablespoon; colher de chá: teaspoon; garfo e colher: cutlery;
  coluna de jornal: newspaper; companhia de índias: merchant sailing ships; companhia aérea: passenger airplane;
  companhia de teatro: theater stage; companhia de dança: dance stage; companhia ferroviária: railway; companhia
  telefônica: telephone wires; companhia elétrica: power lines; companhia de petróleo: oil wells; congresso de berlim:
  palace ballroom; congresso mundial: lecture hall; congresso brasileiro: lecture hall; congresso de medicina: lecture
  hall; nas cordas de ringue: boxing ring; corda de relógio: clock spring; brinquedo de corda: wind-up toy; preso por
  corrente: iron chains; preso com corrente: iron chains; corrente nos pés: iron chains; corrente nos tornozelos: iron
  chains; corrente de ouro: gold chain; corrente de bicicleta: bicycle chain; corrente de âncora: anchor chain; corrida
  de táxi: taxi; corrida de cavalo: racehorses; corrida de touro: bullring; revolução de cravos: red carnations; cravo
  vermelho: red carnations; cravo e canela: cloves and cinnamon sticks; canela e cravo: cloves and cinnamon sticks;
  dente de alho: garlic cloves; dente de ouro: gold tooth; depósito de munição: ammunition crates; depósito de arma:
  locked crates; depósito de água: water tank; depósito de lixo: waste heap; erupção solar: solar flare; escada rolante:
  escalator; escada de incêndio: fire escape stairs; escada de bombeiro: fire ladder; escada de mão: ladder; escada
  encostada: ladder; escada de caracol: spiral staircase; escada em caracol: spiral staircase; desceu a escada: steps;
  subiu a escada: steps; grande escada: grand staircase; estação de metrô: subway station; estação de ônibus: bus
  station; estação científica: research station; estação polar: research station; estação antártica: research station;
  estação de tv: television studio; estação de luz: train station; falha geológica: crack in the ground; falha
  tectônica: crack in the ground; falha de san andreas: crack in the ground; falha de santo andré: crack in the ground;
  farol de alexandria: lighthouse; farol alto: headlights; farol aceso: headlights; feira livre: market stalls; feira de
  rua: market stalls; barraca de feira: market stall; dia de feira: market stalls; feira de tecnologia: exhibition hall;
  feira de ciência: school science projects; ficha criminal: police file; ficha telefônica: telephone tokens; fio de
  seda: silk thread; fio de lã: wool yarn; fio de algodão: cotton thread; fio de ouro: gold thread; fio de cobre: copper
  wire; fio de aço: steel wire; fio telegráfico: telegraph wires; fio de telégrafo: telegraph wires; flecha de catedral:
  church spire; flecha de igreja: church spire; flecha de notre-dame: church spire; ponta de flecha: arrowhead; folha de
  são paulo: newspaper; folha de ouro: gold leaf; folha de alumínio: aluminum foil; folha de caderno: notebook page;
  fossa comum: mass grave; instrumento musical: musical instrument; instrumento científico: scientific instrument;
  instrumento de medição: scientific instrument; instrumento cirúrgico: surgical instruments; instrumento de navegação:
  navigation instruments; mangueira de bombeiro: fire hose; manto terrestre: earth's mantle; manto de terra: earth's
  mantle; manto de gelo: ice sheet; manto de neve: snow-covered land; margem de lago: lakeshore; outra margem:
  riverbank; margem oposta: riverbank; margem direita: riverbank; margem esquerda: riverbank; mercado de rua: market
  stalls; mercado público: market hall; mercado central: market hall; mercado de peixe: fish market; mercado de flor:
  flower market; mercado de pulga: flea market stalls; barraca de mercado: market stalls; praça de mercado: market
  square; mina de prata: silver mine; mina de diamante: diamond mine; mina de cobre: copper mine; mina de ferro: iron
  mine; nota marcada: banknotes; nota musical: sheet music; núcleo de terra: earth's core; núcleo de cometa: comet;
  núcleo de reator: reactor core; óleo de baleia: whale oil barrels; óleo de oliva: olive oil; vazamento de óleo: oil
  slick; lamparina a óleo: oil lamp; óleo fervente: pot of boiling oil; olho humano: human eye; olho de vidro: glass
  eye; primeira página: newspaper front page; páginas amarelas: phone book; passarela de pedestre: footbridge; passarela
  de moda: fashion runway; desfilou na passarela: fashion runway; pico de neblina: mountain peak; pista de decolagem:
  runway; pista de aeroporto: runway; cabeceira de pista: runway; saiu de pista: wide asphalt strip; pista molhada: wet
  asphalt; pista de terra: dirt track; pista de dança: dance floor; pista de esqui: ski slope; pista de gelo: ice rink;
  pista de skate: skate ramp; pista de atletismo: running track; placa de carro: license plate; placa de metal: metal
  plate; placa de pedra: stone slab; placa solar: solar panels; placa comemorativa: bronze plaque; placa de aviso:
  painted sign; uma placa dizia: painted sign; placa na porta: painted sign; placa de circuito: circuit board; planta de
  banco: floor plan; planta de prédio: floor plan; planta de casa: floor plan; planta industrial: factory; plataforma de
  gelo: ice shelf; plataforma continental: seabed; plataforma petrolífera: oil rig; plataforma marítima: oil rig;
  preguiça gigante: giant ground sloth; prancha de surfe: surfboard; prancha de madeira: wooden board; grande prêmio:
  race track; prensa de gutenberg: printing press; quadro de aviso: notice board; quadro de bicicleta: bicycle frame;
  grama de rádio: glowing radium vial; polônio e rádio: glowing vials; rádio e polônio: glowing vials; tinta de rádio:
  glowing paint; rede de proteção: safety net; rede de segurança: safety net; deitado na rede: hammock; deitada na rede:
  hammock; rede de esgoto: sewer tunnel; santuário de elefante: nature reserve; santuário de vida selvagem: nature
  reserve; santuário ecológico: nature reserve; selo postal: postage stamp; selo de correio: postage stamp; selo raro:
  postage stamp; coleção de selo: postage stamps; colecionador de selo: postage stamps; selo de cera: wax seal; selo de
  chumbo: lead seal; lâmina de serra: saw blade; serra de mão: handsaw; voo solo: cockpit; taça de champanhe: champagne
  glass; taça de vinho: wine glass; taça de cristal: crystal glass; taça jules rimet: trophy; tela de celular: phone
  screen; tela de televisão: television screen; tela de computador: computer screen; par de tênis: sneakers; tênis de
  corrida: sneakers; bola de tênis: tennis ball; tênis de mesa: table tennis table; jogador de tênis: tennis racket;
  partida de tênis: tennis court; torneio de tênis: tennis court; campeão de tênis: tennis racket; jogar tênis: tennis
  racket; jogava tênis: tennis racket; tinta de lula: ink cloud; traje de mergulho: diving suit; traje de banho:
  swimsuit; traje de proteção: protective suit; traje de voo: flight suit; trave de equilíbrio: balance beam; válvula
  cardíaca: anatomical drawing of a heart; válvula de coração: anatomical drawing of a heart; válvula eletrônica: vacuum
  tubes; rádio a válvula: old radio set; jato de vapor: steam jet; vaso sanitário: toilet; vaso de flor: flower vase;
  vaso de planta: potted plant; vaso de porcelana: porcelain vase; vaso de guerra: warship; vazamento de petróleo: oil
  slick; vazamento de água: leaking pipe; vela de ignição: spark plug; véu de noiva: bridal veil; acidente nuclear:
  nuclear power plant; fuzil de assalto: rifle; rifle de assalto: rifle; pastor evangélico: church pulpit; pastor
  batista: church pulpit; pastor protestante: church pulpit; pastor luterano: church pulpit; peão de obra: building
  site; peão de rodeio: rodeo arena; rota de seda: camel caravan; sequestro de bebê: empty crib; tiro com arco: bow and
  arrows; tiro ao alvo: shooting target; pela vigia: porthole; vigia de submarino: porthole; alto mar: open sea;
  água-marinha: blue gemstone; água-forte: etching; água-de-colônia: perfume bottle; clara em neve: whipped egg whites;
  crosta de gelo: ice crust; estreito de bering: Bering Strait; estreito de magalhães: Strait of Magellan; estreito de
  gibraltar: Strait of Gibraltar; estreito de ormuz: Strait of Hormuz; estreito de malaca: Strait of Malacca; estreito
  de dardanelos: Dardanelles strait; estreito de bósforo: Bosphorus strait; guerra de golfo: burning oil wells; poço de
  ventilação: ventilation shaft; balão de barragem: barrage balloon; vale-tudo: fighting ring; vale-transporte: bus
  ticket; tempestade solar: solar flare; tempestade geomagnética: aurora; tempestade magnética: aurora; lava-louças:
  dishwasher; lava-roupas: washing machine; lava-jato: car wash; lava-rápido: car wash; noite de cristal: broken shop
  windows; gás mostarda: yellow cloud of mustard gas; dupla fenda: light pattern on a dark screen; amarrado ao tronco:
  wooden post; algodão-doce: cotton candy; rei sol: Palace of Versailles; óculos de sol: sunglasses; nebulosa de
  caranguejo: nebula; estrela amarela: yellow cloth star; anel rodoviário: highway; anel viário: highway; anel olímpico:
  olympic rings; animal selvagem: wild animals; animal doméstico: farm animals; animal de estimação: pets; animal
  marinho: sea creatures; animal empalhado: museum specimens; ave marinha: seabirds; ave migratória: migrating birds;
  ave de rapina: bird of prey; onça-parda: puma; onça parda: puma; lobo frontal: anatomical drawing of a brain; lobos
  frontais: anatomical drawing of a brain; boi-bumbá: festival ox costume; bumba meu boi: festival ox costume;
  cabra-cega: blindfold; cabra de lampião: star-studded leather hat; ovo de fabergé: jeweled egg; ovo fabergé: jeweled
  egg; ovo de dinossauro: fossil eggs; combustível fóssil: oil barrels; combustíveis fósseis: oil barrels; paisagem
  urbana: city skyline; empinar papagaio: paper kite; sala de âmbar: amber-paneled palace room; nado borboleta: swimming
  pool; acelerador de partícula: particle accelerator; partícula subatômica: particle trails; partícula elementar:
  particle trails; partícula de deus: particle trails; papel carbono: carbon paper; nitrogênio líquido: cold vapor;
  célula tronco: stem cells under a microscope; redemoinho de vento: whirlwind; redemoinho de poeira: dust devil;
  redemoinho de areia: dust devil; bico de bunsen: laboratory burner; bico de gás: gas lamp; bico de pena: ink drawing;
  bico de avião: airplane nose; briga de galo: fighting roosters; rinha de galo: fighting roosters; peru de natal: roast
  turkey; peru assado: roast turkey; ouriço tcheco: steel anti-tank obstacles; ouriço de mar: sea urchin; pimenta de
  reino: peppercorns; pimenta malagueta: chili peppers; molho de pimenta: hot sauce bottle; spray de pimenta: spray can;
  casa de chá: tea house; saquinho de chá: tea bag; rosa vermelha: red rose; rosa branca: white rose; buquê de rosa:
  bouquet of roses; esqueleto de navio: wooden ship frame; esqueleto de barco: wooden boat frame; esqueleto de
  dirigível: metal frame; esqueleto de concreto: concrete frame; esqueleto de madeira: wooden frame; jogo de bicho:
  betting slips; bicho de pelúcia: plush toys; bicho de seda: silkworm; junco de guerra: chinese junk; barco de junco:
  reed boat; balsa de junco: reed boat; embarcação de junco: reed boat; pepino de mar: sea cucumber; cavalo marinho:
  seahorse; lobo marinho: fur seal; lobo guará: maned wolf; mico leão dourado: golden lion tamarin; toco de vela: candle
  stub; rejeito radioativo: sealed barrels; rejeito nuclear: sealed barrels; cidade fantasma: ghost town;
  cidade-fantasma: abandoned town; vila olímpica: apartment blocks; vila operária: workers' village; vila romana: Roman
  villa; praça-forte: fortress; praça de guerra: fortress; praça de pedágio: toll gate; praça de alimentação: food
  court; ponte-aérea: cargo airplanes; ponte terrestre: narrow strip of land; ponte de terra: narrow strip of land;
  parede celular: living cells; parede de gelo: ice cliff; parede de cratera: crater rim; torre gêmea: World Trade
  Center twin towers; torre de alta tensão: transmission tower; torre de energia: transmission tower; torre de tanque:
  battle tank; torre de submarino: submarine; torre de canhão: gun turret; fortaleza voadora: bomber plane; castelo de
  proa: ship's bow; castelo de popa: ship's stern; templo de futebol: stadium; templo de consumo: shopping arcade;
  cemitério de avião: rows of abandoned airplanes; cemitério de elefante: elephant bones; sarcófago de concreto: huge
  concrete shelter; sarcófago de aço: huge steel shelter; sala de estar: living room; sala de cinema: cinema seats; sala
  de trono: throne room; sala de servidor: server racks; salão de beleza: hair salon; salão de baile: ballroom; salão
  oval: Oval Office; salão de automóvel: car exhibition; futebol de salão: indoor sports court; casa-forte: bank vault;
  santa casa: old hospital; casa de detenção: large prison; casa de correção: prison cell; casa de custódia: prison
  cell; casa rosada: presidential palace; casa de câmbio: exchange counter; casa de penhor: pawnshop; casa de ópera:
  opera house; casa de show: concert stage; casa de espetáculo: theater stage; casa de boneca: dollhouse; casa
  comercial: shop front; usina siderúrgica: steel mill; usina de cana: sugar mill; usina de álcool: sugar mill; usina
  eólica: wind turbines; usina solar: solar panels; usina de dessalinização: desalination plant; chaminé de navio:
  ship's funnels; chaminé vulcânica: volcanic vent; chaminé de fada: tall rock pillars; hospital de campanha: field
  hospital tents; canal de irrigação: irrigation canal; canal de notícia: television set; ministro de fazenda:
  minister's desk; ministério de fazenda: government building; fazenda solar: solar panels; jardim zoológico: zoo
  enclosure; moinho de vento: windmill; moinho de água: water mill; moinho d'água: water mill; forno de barro: clay
  oven; forno de pão: bread oven; forno de tijolo: brick oven; forno de pizza: pizza oven; forno de micro-ondas:
  microwave oven; lanterna mágica: magic lantern; lanterna de papel: paper lantern; lanterna traseira: tail lights;
  caravela-portuguesa: jellyfish; balão de oxigênio: oxygen cylinder; balão meteorológico: weather balloon; satélite
  natural: moon; imagem de satélite: satellite image; foto de satélite: satellite image; foto aérea: aerial photograph;
  satélite de júpiter: moons of Jupiter; satélite de saturno: moons of Saturn; trem de aterrissagem: landing gear; roda
  gigante: ferris wheel; roda de queijo: wheels of cheese; roda de parmesão: wheels of cheese; roda de oleiro: potter's
  wheel; gol de bicicleta: goal net; marcou de bicicleta: goal net; caldeira de navio: ship's boilers; lente de contato:
  contact lenses; lente gravitacional: distorted galaxies; tubo de órgão: organ pipes; perfuração de poço: drilling rig;
  radar de velocidade: speed camera; relógio de ouro: gold watch; relógio suíço: wristwatch; mapa genético: dna helix;
  telefone celular: mobile phone; telefone público: pay phone; computador de bordo: control panel; diário de bordo:
  logbook; diário oficial: newspaper; jornal nacional: television set; pintura rupestre: cave paintings; caixa preta:
  flight recorder; caixa econômica: bank building; caixa craniana: skull; caixa acústica: loudspeaker; caixa de
  supermercado: supermarket checkout; ferro velho: scrapyard; ferro em brasa: glowing iron; posto a ferros: iron
  shackles; preso a ferros: iron shackles; soldadinho de chumbo: tin soldiers; vidro de remédio: medicine bottle; vidro
  de perfume: perfume bottle; vidro derretido: molten glass; vidro soprado: blown glass; vidro de murano: blown glass;
  cirurgião plástico: surgical instruments; artista plástico: artist's studio; explosivo plástico: wired package; bala
  de borracha: rubber bullets; lápis e borracha: pencil and eraser; ferramenta de pedra: stone tools; mesa de cabeceira:
  bedside table; cama elástica: trampoline; prato típico: plate of food; prato principal: plate of food; carne enlatada:
  meat tins; carne seca: dried meat; bandeira quadriculada: checkered flag; artefato explosivo: wired package; buraco de
  bala: bullet hole; engenheiro de som: mixing desk; cozinha de campanha: field kitchen; quarto escuro: dark room;
  carruagem sem cavalo: early automobile; caravana de carroça: wagon train; caravana de mercador: pack animals in a
  line; vírus de mosaico: virus particles; carro a gasolina: car; museu de cera: wax figures; copo de papel: paper cup;
  copo de plástico: plastic cup; copo descartável: plastic cup; agulha de bússola: compass; agulha magnética: compass;
  agulha de osso: bone needle; globo terrestre: globe; globo ocular: anatomical drawing of an eye; globo de ouro: golden
  trophy; lápis-lazúli: blue lapis lazuli stone; retrato falado: police sketch; retrato de família: framed portrait;
  retrato oficial: framed portrait; circo máximo: ancient chariot racetrack; tambor de xarope: steel barrel; tambor de
  combustível: steel barrel; tambor de gasolina: steel barrel; barril de petróleo: oil barrels; barril por dia: oil
  barrels; preço de barril: oil barrels; saco de dormir: sleeping bag; saco plástico: plastic bag; saco de plástico:
  plastic bag; saco de lixo: garbage bag; saco de papel: paper bag; cesto de gávea: ship's lookout mast; cesto de lixo:
  wastebasket; bomba centrífuga: water pump; canhão de água: water cannon; berçário de estrela: nebula; berçário
  estelar: nebula; rampa de lançamento: launch pad; foice e martelo: hammer and sickle; parafuso de arquimedes:
  Archimedes screw; tábua de lei: stone tablets of the Ten Commandments; tábua de argila: clay tablet; tábua de
  esmeralda: emerald tablet; doze tábuas: inscribed tablets; tabuleta cuneiforme: clay tablet; cabine de votação: voting
  booth; cabine de piloto: cockpit; avião cargueiro: cargo airplane; trem cargueiro: freight train; voo transatlântico:
  airplane; cabo transatlântico: undersea cable; tráfico transatlântico: slave ship; gôndola de supermercado:
  supermarket shelves; moto perpétuo: perpetual motion machine; moto-contínuo: perpetual motion machine; viatura
  militar: military vehicle; viatura de exército: military vehicle; viatura de bombeiro: fire truck; interface gráfica:
  computer screen; computação gráfica: computer screen; placa gráfica: circuit board; processador de texto: computer
  screen; fone de gancho: telephone receiver; fone no gancho: telephone receiver; gravador de voz: voice recorder;
  quartel-general: headquarters building; correio eletrônico: computer screen; correio aéreo: mail plane; sobrado
  colonial: old townhouse; engenho espacial: spacecraft; senhor de engenho: old sugar mill; engenho de açúcar: old sugar
  mill; panteão de roma: Roman pantheon; fosso de elevador: elevator shaft; fosso de orquestra: theater stage; calçada
  de fama: sidewalk stars; parque industrial: factories; parque eólico: wind turbines; parque temático: amusement park;
  parque infantil: playground; aterro sanitário: landfill; aterro de lixo: landfill; mala postal: mail sack; lenço de
  papel: paper tissue; óculos de proteção: safety goggles; óculos de aviador: goggles; arma de brinquedo: toy gun; carro
  de brinquedo: toy car; avião de brinquedo: toy airplane; brinquedo de parque: amusement ride; tabuleiro de xadrez:
  chessboard; jogo de tabuleiro: board game; tabuleiro de ponte: bridge deck; camisa xadrez: checked shirt; lençol de
  água: groundwater; lençol d'água: groundwater; lençol subterrâneo: groundwater; lençóis maranhenses: white sand dunes;
  corda de lençol: knotted bed sheets; balcão de bar: bar counter; balcão de teatro: theater balcony; balcão de palácio:
  palace balcony; balcão de aeroporto: airport counter; balcão de companhia aérea: airport counter; ímã de geladeira:
  fridge magnets; imã de mesquita: mosque; pia de água benta: holy water font; banheira de gelo: ice bath; sabão em pó:
  washing powder; cigarro eletrônico: electronic cigarette; lata de cerveja: beer cans; barril de cerveja: beer barrel;
  fábrica de cerveja: brewery; leite em pó: milk powder tins; leite condensado: condensed milk tins; leite de coco:
  coconut milk; leite de seringueira: latex cups; bolo de aniversário: birthday cake; bolo de casamento: wedding cake;
  bolo de noiva: wedding cake; bolo de dinheiro: banknotes; bolo de nota: banknotes; última ceia: long table with bread
  and wine; santa ceia: long table with bread and wine; bebê de proveta: test tube; casa de ópio: opium pipes; tratado
  de paz: signed treaty; tratado internacional: signed treaty; assinou o tratado: signed treaty; assinaram o tratado:
  signed treaty; assinar o tratado: signed treaty; escreveu um tratado: bound book; tratado de medicina: bound book;
  tratado de anatomia: bound book; acordo de paz: signed agreement; assinou o acordo: signed agreement; assinou um
  acordo: signed agreement; assinaram o acordo: signed agreement; assinaram um acordo: signed agreement; cédula de
  votação: ballot paper; voto em cédula: ballot paper; cédula de identidade: identity card; cédula real: sealed decree;
  lingote de ouro: gold bars; boletim de ocorrência: police report; boletim escolar: school report card; boletim
  meteorológico: weather map; telégrafo óptico: signal tower; cartão de memória: memory card; cartão de ponto: punch
  clock; teatro de revista: theater stage; revista científica: scientific journal; revista em quadrinho: comic books;
  capa de revista: magazine cover; fórmula química: handwritten formula; fórmula matemática: handwritten formula;
  fórmula secreta: handwritten formula; fórmula infantil: baby bottle; caneta emagrecedora: injection pen; bobina de
  papel: paper rolls; bobina de aço: steel coils; disco de vinil: vinyl record; ringue de patinação: ice rink; piscina
  natural: rock pool; piscina de resfriamento: reactor pool; piscina de combustível: reactor pool; lata de tinta: paint
  cans; lata de lixo: trash can; lata de gasolina: fuel can; lata de filme: film canisters; ao volante: steering wheel;
  pedal de guitarra: guitar pedal; repartição pública: office desk; futebol americano: American football; raquete de
  neve: snowshoes; trem bala: bullet train; bala de goma: candies; bala de açúcar: candies; chocolate e bala: candies;
  bala e chocolate: candies; bala e doce: candies; pipa de vinho: wine barrels; pipa de água: water barrels; pipa de
  aguardente: wooden barrels; arraial junino: paper bunting; exame de urina: laboratory sample; amostra de urina:
  laboratory sample; navio baleeiro: whaling ship; barco baleeiro: whaleboat; gaiola pombalina: timber frame; vapor
  gaiola: river steamboat; coletiva de imprensa: microphones on a table; conferência de imprensa: microphones on a
  table; inventou a imprensa: printing press; banheiro químico: portable toilets; bola de ferro: iron ball; bola de
  ouro: golden ball trophy; bola de golfe: golf ball; bola de vôlei: volleyball; bola de beisebol: baseball; bola de
  bilhar: billiard balls; bola de sinuca: billiard balls; bola de boliche: bowling ball; vitrine de loja: shop window;
  vitrine de museu: glass display case; conquistou o ouro: gold medal; conquistou a prata: silver medal; conquistou o
  bronze: bronze medal; ouro de tolo: pyrite; amostra de sangue: blood sample tubes; amostra de rocha: rock samples;
  amostra de solo: soil samples; amostra de gelo: ice core; amostra de água: water sample bottles; amostra lunar: moon
  rocks; telescópio refletor: telescope; lata de refrigerante: soda cans; terraço agrícola: farmed hillside terraces;
  terraço de arroz: rice terraces; terraço de prédio: rooftop; boneco de neve: snowman; boneco de cera: wax figure;
  boneco de pano: rag doll; boneco de teste: crash test dummy; caixinha de música: music box; fantasia de palhaço: clown
  costume; azeite de dendê: palm oil; azeite de baleia: whale oil barrels; macarrão instantâneo: instant noodles;
  macarrão chinês: noodles; gráfico de pizza: pie chart; ração de combate: ration tins; ração animal: animal feed; ração
  de vaca: animal feed; ração de gado: animal feed; ração de cachorro: dog food; ração para cachorro: dog food; jipe
  lunar: lunar rover; carreta de boi: ox cart; polícia rodoviária: police car; patrulha rodoviária: police car; ponte
  rodoviária: road bridge; barco salva-vidas: lifeboat; gaita de fole: bagpipes; gaita escocesa: bagpipes; hipódromo de
  constantinopla: ancient chariot arena; ateliê de costura: sewing workshop; ateliê de moda: sewing workshop; ateliê de
  alta-costura: sewing workshop; consultório dentário: dentist's chair; consultório odontológico: dentist's chair;
  consultório de dentista: dentist's chair; domo de lava: lava dome; domo vulcânico: lava dome; abóbada celeste: starry
  sky; abóbada de céu: starry sky; gabinete de curiosidades: cabinet of curiosities; gabinete de leitura: library;
  gabinete português de leitura: library; gabinete de computador: computer case; sagrada escritura: open Bible;
  escritura sagrada: ancient scripture; soro caseiro: glass of water; prótese dentária: dentures; prótese de silicone:
  silicone implant; prótese mamária: silicone implant; prótese ocular: glass eye; prótese de quadril: hip implant;
  impressora rotativa: printing press; impressora 3d: 3D printer; carrinho de compras: shopping cart; carrinho de
  supermercado: shopping cart; carrinho de brinquedo: toy car; carrinho de controle remoto: remote-controlled toy car;
  carrinho de golfe: golf cart; carrinho de pipoca: popcorn cart; carrinho de sorvete: ice cream cart; carrinho de
  cachorro-quente: hot dog cart; carrinho de bagagem: luggage cart; carrinho de montanha-russa: roller coaster car;
  carrinho de bate-bate: bumper car; carrinho bate-bate: bumper car; armadilha de rato: mousetrap; coleira de ferro:
  iron collar; teatro de fantoches: puppet theater; teatro de marionetes: puppet theater; estatueta de oscar: golden
  statuette; toalha de mesa: tablecloth; toalha de altar: altar cloth; toalha de papel: paper towels; escova de dentes:
  toothbrush; escova de dente: toothbrush; escova de cabelo: hairbrush; creme dental: toothpaste tube; creme de barbear:
  shaving cream; creme de leite: bowl of cream; creme hidratante: cosmetic jar; creme facial: cosmetic jar; creme de
  beleza: cosmetic jar; creme chantilly: whipped cream; cafés de manhã: breakfast table; cova de leões: lions' den;
  tipos móveis: metal printing type; caracteres móveis: metal printing type; letras móveis: metal printing type; dunas
  móveis: sand dunes; telefones móveis: mobile phones; dispositivos móveis: mobile phones; pontes móveis: drawbridges;
  cesta básica: food staples; cesta de balão: balloon basket; cesta de lixo: trash can; lança-perfume: small glass spray
  bottle; lança-foguetes: rocket launcher; lança-mísseis: missile launcher; lança-granadas: grenade launcher;
  lança-torpedos: torpedo tubes; dente de sabre: saber-toothed cat; dentes de sabre: saber-toothed cat; barraca de
  comida: food stall; barraca de frutas: fruit stall; barraca de camping: tent; barraca de acampamento: tent; viola
  caipira: acoustic guitar; baile funk: loudspeakers; baile de máscaras: masquerade masks; mural de avisos: notice
  board; pano de boca: stage curtain; palito de fósforo: matches; palito de dente: toothpicks; duto de ventilação:
  ventilation shaft; duto de ar: ventilation shaft; assoalho oceânico: ocean floor; assoalho marinho: ocean floor;
  assoalho de oceano: ocean floor; gorro frígio: red Phrygian cap; sobretudo preto: black overcoat; estojo escolar:
  pencil case; estojo de violino: violin case; pastel de nata: custard tarts; pastel de belém: custard tarts; giz
  pastel: pastel chalks; frango frito: fried chicken; caderneta de poupança: savings passbook; caderneta de vacinação:
  vaccination booklet; corredor de ônibus: bus lane; corredor de maratona: running shoes; lixo espacial: space debris;
  lixo eletrônico: discarded electronics; lixo hospitalar: medical waste; lixo tóxico: sealed barrels; lixo radioativo:
  sealed barrels; caminhão de lixo: garbage truck; poluição de ar: grey smog; poluição atmosférica: smog; pescador de
  pérola: oyster shells; soldado de chumbo: toy soldiers; batalha naval: warships; imposto de renda: tax papers; jardim
  de inverno: indoor garden; demônio de tasmânia: Tasmanian devil; arma química: sealed barrels; arma biológica: sealed
  laboratory vials; pirata informático: computer; papa de milho: bowl of porridge; papa de aveia: bowl of porridge;
  campeão olímpico: gold medal; gripe aviária: poultry farm; república romana: Roman forum; legião estrangeira: desert
  fort; teste de gravidez: pregnancy test; secretária eletrônica: answering machine; babá eletrônica: baby monitor;
  pistola de prego: nail gun; pistola de tinta: spray gun; traficante de escravo: iron shackles; traficante de arma:
  locked crates; traficante de animal: cages; cobrador de imposto: coins; ponto cardeal: compass; no café de manhã:
  breakfast table; num café de manhã: breakfast table; folha de flandres: tinplate; cortina de ferro: barbed wire fence;
  tinta invisível: handwritten letter; copo de isopor: foam cup; quilha: boat keel; bolinho: fritters; sopa de lixo:
  floating plastic waste; mancha de lixo: floating plastic waste; rede de computador: network cables; redemoinho de
  água: whirlpool; redemoinho no mar: whirlpool; saci: red cap and smoking pipe; curupira: footprints in a forest;
  boitatá: glowing fire at night; lobisomem: wolf under a full moon; sereia: mermaid tail; orixá: drums and candles;
  candomblé: drums and candles; umbanda: drums and candles; conto de fada: fairy tale book; pé de coelho: rabbit foot
  charm; fogueira de são joão: bonfire; festa junina: bonfire and paper bunting; a tupi: television studio; tv tupi:
  television studio; rede tupi: television studio; tv globo: television studio; tv record: television studio; tv
  excelsior: television studio; tv manchete: television studio; rede manchete: television studio; torre de tv: radio
  tower; tubo de raio catódico: television set; papel picado: scraps of paper; telenovela: television set; rainha de
  inglaterra: royal crown; vinho de reno: wine; vinho de porto: port wine; vinho de madeira: wine; pirâmide de rocha:
  rocky mountain peak; pirâmide de gelo: icy mountain peak; agulha de rocha: rock spire; agulha de granito: granite
  spire; agulha de gelo: ice spire; dente de rocha: rock spire; chaminé de rocha: narrow rock cleft; acampamento base:
  mountain camp; corda fixa: climbing rope; garrafa de oxigênio: oxygen cylinder; machado de gelo: ice axe; picareta de
  gelo: ice axe; piolet: ice axe; crampom: crampons; glaciar: glacier; alpinismo: climbing rope; montanhismo: climbing
  rope; gravador de fita: tape recorder; gravador de som: tape recorder; gravador de rolo: tape recorder; gravador
  ligado: tape recorder; gravador escondido: hidden tape recorder; moldura de quadro: picture frame; moldura vazia:
  empty picture frame; moldura dourada: golden picture frame; charuto de prata: silver airship; charuto de alumínio:
  silver airship; charuto prateado: silver airship; charuto voador: airship; esqueleto de alumínio: metal frame;
  esqueleto de ferro: iron frame; máquina de remarcar: price labels; máquina de cartão: card payment machine; corredor
  de supermercado: supermarket aisle; corredor de mercado: supermarket aisle; emu: emu bird; pena preta: black feathers;
  pena branca: white feathers; pena colorida: colorful feathers; pena vermelha: red feathers; pena azul: blue feathers;
  pena de ouro: golden pen; gorjeta: coins; ministro de defesa: official documents; ministro de guerra: official
  documents; ministro de marinha: official documents; ministro de saúde: official documents; ministro de justiça:
  official documents; ministro de economia: official documents; ministro de educação: official documents; capitão de
  mato: coiled rope; barão de café: coffee plantation; tiro de canhão: cannon; faixa presidencial: presidential sash;
  hino nacional: raised flag; cabresto: rope halter; ferrugem de café: coffee leaves; terra preta: dark soil; terra
  roxa: red soil; praga de gafanhoto: swarm of locusts; caixa de abelha: beehives; cinturão verde: vegetable fields;
  espiga: ears of grain; espiga de milho: corn cobs; ancinho: rake; rastelo: rake; forcado: pitchfork; estrume: manure
  heap; esterco: manure heap; debulhadora: threshing machine; semeadora: sowing machine; agrotóxico: crop sprayer;
  pesticida: crop sprayer; boiada: herd of cattle; cangalha: wooden pack saddle; sela: saddle; espora: spurs; alforje:
  leather saddlebag; crina: horse mane; carretel: spool; dedal: thimble; alfinete: metal pin; alfinete no mapa: map with
  pins; alfinete de segurança: safety pin; barbante: ball of string; machadinha: hatchet; cânhamo: hemp plants; corda de
  cânhamo: hemp rope; candeeiro: oil lamp; goteira: leaking roof; apagador: blackboard eraser; liceu: schoolroom; relva:
  grass; descampado: open field; terreiro: earthen yard; terreiro de café: coffee drying yard; terreiro de candomblé:
  drums and candles; terreiro de umbanda: drums and candles; gomo de bambu: bamboo stalk; gomo de laranja: orange
  segments; calça: trousers; jeans: blue jeans; calça jeans: blue jeans; polaina: gaiters; caubói: cowboy hat; brasão:
  coat of arms; alvará: stamped document; atestado de óbito: death certificate; atestado médico: stamped certificate;
  porcelana: porcelain dishes; jarra: jug; bandagem: bandages; chupeta: pacifier; berimbau: berimbau musical bow;
  atabaque: tall hand drum; agogô: double bell; zabumba: bass drum; rabeca: fiddle; maraca: maracas; tamborim: small
  drum; bandolim: mandolin; banjo: banjo; cítara: stringed instrument; castanhola: castanets; pilar de concreto:
  concrete pillar; pilar de pedra: stone pillar; marquise: concrete canopy; frontão: temple pediment; capitel: carved
  column top; gárgula: stone gargoyle; torre sineira: bell tower; pele de vidro: glass facade; cortina de vidro: glass
  facade; pano de vidro: glass facade; chave de abóbada: vaulted ceiling; concha de teatro: theater; jardim suspenso:
  hanging garden; teorema: handwritten equations; álgebra: handwritten equations; geometria: geometric drawings; ábaco:
  abacus; esquadro: set square; transferidor: protractor; cubo mágico: colorful puzzle cube; régua de cálculo: slide
  rule; tábua de logaritmo: old book of number tables; fita de möbius: twisted paper strip; fossa abissal: deep dark
  seabed; zona abissal: deep dark water; dorsal oceânica: underwater mountains; corrente marítima: ocean current;
  corrente oceânica: ocean current; cabeça de praia: beach; mensagem na garrafa: message in a bottle; garrafa com
  mensagem: message in a bottle; rosa de vento: compass rose; iluminura: illuminated manuscript; códice: old manuscript;
  favo: honeycomb; nanquim: ink drawing; xilogravura: woodcut print; litografia: lithograph print; caricatura:
  caricature drawing; charge: newspaper cartoon; formão: chisel; plaina: carpenter's plane; piche: tar; betume: tar;
  melaço: dark syrup; garapa: sugar cane juice; bolacha: biscuits; geleia: jam jars; compota: jars of fruit preserves;
  goiabada: guava paste; pamonha: steamed corn husks; moqueca: fish stew; farofa: toasted cassava flour; elmo: metal
  helmet; alabarda: halberd; harpia: harpy eagle; gavião-real: harpy eagle; carcará: caracara falcon; águia-pescadora:
  osprey; águia-careca: bald eagle; águia-real: golden eagle; urubu-rei: king vulture; coruja-buraqueira: burrowing owl;
  macaco-prego: capuchin monkey; bugio: howler monkey; sagui: marmoset; preguiças: sloths; sumaúma: giant kapok tree;
  samaúma: giant kapok tree; dossel de floresta: forest canopy; cama com dossel: canopied bed; cama de dossel: canopied
  bed; mato: undergrowth; filhote de urso: bear cub; filhote de leão: lion cub; filhote de tigre: tiger cub; filhote de
  baleia: whale calf; filhote de foca: seal pup; filhote de elefante: elephant calf; filhote de tartaruga: turtle
  hatchling; filhote de cachorro: puppy; ictiossauro: ichthyosaur skeleton; megatério: giant ground sloth skeleton;
  megalodonte: giant megalodon shark; esturjão: sturgeon; linguado: flatfish; caviar: caviar; guano: guano-covered
  rocks; nuvem esverdeada: greenish gas cloud; nuvem amarelada: yellowish gas cloud; nuvem tóxica: drifting gas cloud;
  nuvem venenosa: drifting gas cloud; gás cloro: drifting gas cloud; cilindro de cloro: gas cylinders; cilindro de gás:
  gas cylinders; clorofórmio: small glass bottle; antraz: sealed laboratory vials; tinta de impressão: printing ink;
  anil: indigo dye; uma calça: trousers; a calça: trousers; de calça: trousers; denim: denim cloth; zíper: zipper;
  lantejoula: sequins; manta de cavalo: horse blanket; contrabando: crates; presidiário: prison cell; detento: prison
  cell; peça de xadrez: chess pieces; mestre de xadrez: chessboard; mundial de xadrez: chessboard; torneio de xadrez:
  chessboard; campeonato de xadrez: chessboard; peão envenenado: chessboard; telefonema: telephone; mecha de cabelo:
  lock of hair; redação de jornal: newsroom desks; redação de um jornal: newsroom desks; redação de revista: newsroom
  desks; prato de casa: dinner plates; eletrochoque: old electrical machine; mandala: painted mandala; theremin:
  theremin instrument; adega: wine cellar; rolha: cork stopper; saca-rolhas: corkscrew; vinícola: vineyard; vindima:
  grape harvest; galeria de giz: chalk tunnels; bloqueio naval: warships; pires: saucer; técnico de futebol: locker
  room; técnico de laboratório: laboratory; técnico de som: mixing desk; sopa de argila: clay; sopa de barro: mud; sopa
  de lama: mud; sopa de detrito: floating debris; fio de prumo: plumb line; favo de mel: honeycomb; ronin: samurai
  sword; katana: samurai sword; xogum: samurai armor; gueixa: silk kimono and fan; casa de gueixa: lantern-lit teahouse;
  depósito de carvão: coal shed; sarjeta: street gutter; balde no poço: well; placa de prata: silver plaque; placa de
  ouro: golden plaque; placa de cobre: copper plate; escrita cuneiforme: cuneiform tablet; tábua cuneiforme: cuneiform
  tablet; corante: colored dye; tinta de tecido: colored dye; perdeu o bispo: chessboard; sacrificou o bispo:
  chessboard; sacrificou a torre: chessboard; sacrificou a dama: chessboard; torre e bispo: chess pieces; cavalo e
  bispo: chess pieces; bispo e cavalo: chess pieces; moveu o cavalo: chess pieces; moveu o bispo: chess pieces; moveu a
  torre: chess pieces; moveu o peão: chess pieces; cinto de castidade: iron chastity belt; tabuinha: inscribed tablet;
  tabuinha de cera: wax tablet; tabuinha de argila: clay tablet; tabuinha de barro: clay tablet; tablete de argila: clay
  tablet; tablete de barro: clay tablet; pináculo de calcário: rock pinnacles; carrinho elétrico: small electric car;
  carrinho de menino: toy car; encher o carrinho: shopping cart; enchia o carrinho: shopping cart; encheu o carrinho:
  shopping cart; enchiam o carrinho: shopping cart; vidro de janela: window pane; vidro blindado: thick glass pane;
  através de vidro: glass pane; atrás de vidro: glass pane; pelo vidro: glass pane; lacre de alumínio: foil seal on a
  bottle; lacre de plástico: plastic seal; lacre de segurança: security tag; joão-de-barro: rufous hornero bird at its
  clay nest; colchão de palha: straw bedding; correia de couro: leather straps; correia dentada: toothed drive belt;
  correia transportadora: conveyor belt; navio-tartaruga: Korean warship with an iron-spiked roof; ponteiro de relógio:
  clock hands; manômetro: pressure gauge; barômetro: barometer; altímetro: altimeter; velocímetro: speedometer;
  inseticida: insecticide spray can; herbicida: crop sprayer; fábrica de pesticida: chemical plant; fábrica de produto
  químico: chemical plant; fábrica química: chemical plant; indústria química: chemical plant; usina química: chemical
  plant; gás tóxico: drifting gas cloud; gás venenoso: drifting gas cloud; colírio: eye drops bottle; críquete: cricket
  bat; taco de beisebol: baseball bat; conservatório: music classroom; conservatório de música: music classroom; alarme
  de fumaça: smoke alarm; microfilme: microfilm reel; cabide: coat hangers; um musical: theater stage; carroceria:
  vehicle body; carroceria de caminhão: truck bed; ligado na tomada: wall socket; ligada na tomada: wall socket; tomada
  de parede: wall socket; leilão: auction room; leilão de escravo: iron shackles; leilão de gado: cattle pens; mesa de
  pingue-pongue: ping-pong table; bola de pingue-pongue: table tennis ball; raquete de pingue-pongue: table tennis
  paddle; cadeira giratória: swivel chair; luminária: lamp; vagem: seed pods; chaveiro: ring of keys; embalagem:
  package; cápsula de remédio: medicine capsules; doce de leite: caramel spread jar; loja de doce: candy shop; perereca:
  tree frog; bem-te-vi: yellow-breasted songbird; quero-quero: lapwing bird; tico-tico: sparrow; cama de palha: straw
  bedding; cama de capim: grass bedding; cama de folha: bed of leaves; ducha: shower head; arruela: metal washer ring;
  espelho de telescópio: telescope mirror; espelho primário: telescope mirror; maquininha de etiqueta: price labeling
  gun; máquina de etiqueta: price labeling gun; etiqueta de preço: price tags; maquininha de cartão: card payment
  terminal; caminhão blindado: armored truck; agência bancária: bank building; agência de correio: post office counter;
  pó de ouro: gold dust; bastão de beisebol: baseball bat; bastão de esqui: ski poles; mato fechado: dense undergrowth;
  cravos e canela: cloves and cinnamon sticks; canela e cravos: cloves and cinnamon sticks; cravos de ferro: iron nails;
  piano e cravos: harpsichord; cravos e pianos: harpsichord; jubarte: humpback whale; baleia-jubarte: humpback whale;
  baleia-franca: right whale; tubarão-branco: great white shark; tubarão-baleia: whale shark; tubarão-martelo:
  hammerhead shark; tubarão-tigre: tiger shark; arraia-manta: manta ray; raia manta: manta ray; uma raia: stingray; raia
  e tubarão: sharks and stingrays; mandíbula de tubarão: shark jaw; filhote de tubarão: shark pup; filhote de gato:
  kitten; esqueleto de baleia: whale skeleton; barba de baleia: baleen plates; gordura de baleia: whale blubber; caçador
  de baleia: harpoon; espermacete: whale oil barrels; âmbar-gris: lump of ambergris; canhão-arpão: harpoon gun; guelra:
  fish gills; coluna de blindado: armored vehicles; tela de vidro: glass screen; tela sensível: touchscreen; toque de
  celular: mobile phone; jogo de cobrinha: old mobile phone; jogo de celular: mobile phone; milhão de ações: stock
  certificates; ações de empresa: stock certificates; ações de companhia: stock certificates; ações na bolsa: stock
  certificates; ações judiciais: court documents; ações trabalhistas: court documents; ações na justiça: court
  documents; comprar ações: stock certificates; comprou ações: stock certificates; compraram ações: stock certificates;
  vender ações: stock certificates; vendeu ações: stock certificates; venderam ações: stock certificates; lote de ações:
  stock certificates; carteira de ações: stock certificates; pregão de bolsa: trading floor; coluna de bolsa: stock
  exchange building; porta de bolsa: stock exchange building; prédio de bolsa: stock exchange building; crash de bolsa:
  stock exchange building; colapso de bolsa: stock exchange building; bolsa de tóquio: stock exchange building; bolsa de
  paris: stock exchange building; bolsa de amsterdã: stock exchange building; fita de papel: paper tape; fita perfurada:
  punched paper tape; de sobretudo: overcoat; sobretudo e chapéu: overcoat and hat; chapéu e sobretudo: overcoat and
  hat; livro-razão: ledger; telão: large screen; megafone: megaphone; palanque: speakers' platform; bandeirola:
  pennants; desfile militar: military parade; parada militar: military parade; estátua equestre: equestrian statue;
  sismógrafo: seismograph; entulho: rubble; punho fechado: raised fist; punho erguido: raised fist; apiário: beehives;
  eucaliptal: eucalyptus trees; galocha: rubber boots; bota de borracha: rubber boots; vagem de baunilha: vanilla pods;
  fava de baunilha: vanilla pods; palito de bambu: thin bamboo stick; muda de planta: seedling; muda de árvore: tree
  sapling; muda de bananeira: banana seedling; muda de roupa: folded clothes; pé de pimenta: pepper plant; ramo de
  salsa: parsley; maço de salsa: parsley; salsinha: parsley; coentro: fresh herbs; manjericão: basil; hortelã: mint
  leaves; alecrim: rosemary; orégano: dried herbs; tomilho: thyme; cúrcuma: turmeric; cardamomo: cardamom pods;
  anis-estrelado: star anise; erva-doce: fennel; urucum: red annatto seeds; inhame: yams; quiabo: okra; couve: kale;
  couve-flor: cauliflower; espinafre: spinach; brócolis: broccoli; rabanete: radishes; nabo: turnips; batata-doce: sweet
  potatoes; pimentão: bell peppers; berinjela: eggplants; abacate: avocados; romã: pomegranates; lichia: lychees; jaca:
  jackfruit; graviola: soursop fruit; pitanga: small red fruits; tangerina: tangerines; mexerica: tangerines; damasco:
  apricots; fruta-pão: breadfruit; avelã: hazelnuts; pistache: pistachios; limonada: lemonade; suco de laranja: orange
  juice; suco de uva: grape juice; suco de limão: lemon juice; moai: moai stone statue; trinta-réis: terns;
  andorinha-do-mar: terns; num vapor: steamship; embarcou no vapor: steamship; a bordo de vapor: steamship; vapor
  zarpou: steamship; vapor atracou: steamship; peixinho dourado: goldfish; casa de alvenaria: brick house;
  guarda-comida: kitchen cupboard; parquinho: playground; lixão: landfill; corda de amarração: mooring ropes; cabo de
  amarração: mooring ropes; mastro de amarração: mooring mast; sala de fumar: smoking room; encostou nas cordas: boxing
  ring; encostado nas cordas: boxing ring; relógio de xadrez: chess clock; rei de xadrez: chess pieces; sessenta e
  quatro casas: chessboard; comeu um peão: chess pieces; moveu um peão: chess pieces; jaqueta jeans: denim jacket; saia
  jeans: denim skirt; camisa jeans: denim shirt; calça comprida: trousers; sarja: twill cloth; corante alimentar: food
  coloring; registrar a patente: patent drawings; registrou a patente: patent drawings; pedido de patente: patent
  drawings; casa flutuante: houseboat; vila flutuante: floating village; aldeia flutuante: floating village; mercado
  flutuante: floating market; ponte flutuante: pontoon bridge; prisão flutuante: prison ship; hospital flutuante:
  hospital ship; doca flutuante: floating dock; cassino flutuante: casino boat; igreja de santo sepulcro: Church of the
  Holy Sepulchre; escola de belas artes: fine arts school; academia de belas artes: fine arts academy; nadadeira de
  trás: flippers; nadadeira de frente: flippers; nadadeira traseira: flippers; nadadeira dianteira: flippers; nadadeira
  de tartaruga: flippers; nadadeira de foca: flippers; nadadeira de pinguim: flippers; nadadeira dorsal: dorsal fin;
  nadadeira peitoral: pectoral fin; nadadeira caudal: tail fin; pé de pato: swim fins; pés de pato: swim fins; ergueu
  uma arena: arena; erguer uma arena: arena; construiu uma arena: arena; construir uma arena: arena; inaugurou uma
  arena: arena; arena de gladiador: gladiator arena; arena de tourada: bullring; mina de salitre: saltpeter mine;
  bandeira pirata: black pirate flag; navio pirata: pirate ship; navio corsário: armed sailing ship; frota de junco:
  Chinese junk ships; casa de jogo: gaming tables; abelha-rainha: queen bee; jato de água: water jet; jato d'água: water
  jet; jato particular: private jet airplane; jato executivo: private jet airplane; motor a jato: jet engine; caça a
  jato: jet fighter plane; fusca: Volkswagen Beetle car; kombi: Volkswagen van; cota de malha: chain mail armor;
  roteador: internet router; modem: modem; camburão: police van; skate: skateboard; batalhão de choque: riot shields;
  vinho espumante: bottle of sparkling wine; campeão mundial de xadrez: chessboard; mesa de tênis de mesa: ping-pong
  table; rastro na areia: tracks in sand; pegada na areia: footprints in sand; jegue: donkey; ar poluído: grey smog;
  agente funerário: coffin; máscara de anestesia: anesthesia mask; centro cirúrgico: operating room; braço robótico:
  robotic arm; cocar: feather headdress; martim-pescador: kingfisher; pintassilgo: goldfinch; rouxinol: nightingale;
  cotovia: lark bird; melro: blackbird; perdiz: partridge; cutia: agouti; paca: spotted paca rodent; preá: wild guinea
  pig; gambá: opossum; jaguatirica: ocelot; guaxinim: raccoon; marmota: marmot; pastor-alemão: German shepherd dog;
  jararaca: pit viper; jaqueira: jackfruit tree; índigo: indigo dye; quadrinhos: comic books; figurinha: collectible
  stickers; sombrinha: parasol; tamanco: wooden clogs; barrica: wooden barrel; levedura: yeast; malte: malted grain;
  lúpulo: hop cones; chope: glass of beer; parreiral: vineyard; cântaro: clay jug; tina: wooden tub; iogurte: bowl of
  yogurt; acarajé: acaraje fritters; vatapá: bowl of orange stew; maniçoba: dark leaf stew; tucupi: bowl of yellow
  broth; tacacá: bowl of hot broth; tapioca: tapioca pancakes; argamassa: wet mortar on a trowel; roldana: pulley;
  cabrestante: capstan; fole: bellows; arcobotante: flying buttress; retábulo: carved altarpiece; ermida: small chapel;
  ex-voto: votive offerings; palafita: stilt house; palhoça: thatched hut; choupana: hut; maloca: large thatched house;
  mirante: hilltop viewpoint; paliçada: wooden palisade; ameia: battlements; torreão: castle tower; alçapão: trapdoor;
  biombo: folding screen; archote: burning torch; candeia: oil lamp; quebra-mar: breakwater; arrebentação: breaking
  waves; carvoaria: charcoal kilns; casamata: fortified gun emplacement; carabina: rifle rack; garrucha: leather
  holster; padiola: stretcher; mil-réis: old banknotes; duralumínio: aluminium sheets; joystick: game controller; mouse:
  computer mouse; pixel: glowing pixels; confete: confetti pieces; vela apagada: unlit candle; lâmpada apagada: unlit
  lamp; farol apagado: darkness; fogueira apagada: cold ashes; forno apagado: cold oven; tela apagada: dark screen;
  ponto de luz: point of light; placa de vidro: glass plate; tapete verde: lush greenery; em espinha de peixe:
  herringbone pattern; espinha de peixe: fish bones; colchão de capim: dry grass bedding; colchão de folha: dry leaf
  bedding; cruzeiro real: banknotes; cruzeiro novo: banknotes; cruzado novo: banknotes; conto de réis: old banknotes;
  esqueleto de duralumínio: metal frame; esqueleto de metal: metal frame; caldo de galinha: bowl of broth; canja de
  galinha: soup bowl; carne de sol: dried meat; torta de maçã: apple pie; cacho de uva: bunch of grapes; cacho de
  banana: bunch of bananas; gás hilariante: rubber gas bag; perna de cera: wax votive offerings; brinquedo de miriti:
  painted wooden toys; círio de nazaré: crowded religious procession; sela de couro: leather saddle; soprador de vidro:
  glassblowing pipe; massa de vidro: molten glass; vidro fundido: molten glass; vidro incandescente: molten glass; bolha
  de vidro: molten glass; mestre vidreiro: glass furnace; espelho veneziano: ornate mirror; espelho de veneza: ornate
  mirror; galeria de espelho: hall of mirrors; sala de espelho: hall of mirrors; salão de espelho: hall of mirrors;
  moldura de prata: silver picture frame; moldura de ouro: golden picture frame; moldura de madeira: wooden picture
  frame; moldura entalhada: carved picture frame; manufatura real: workshop; galeria de águas pluviais: storm drain
  tunnel; galeria pluvial: storm drain tunnel; galeria de esgoto: sewer tunnel; estômago em chamas: anatomical drawing
  of a stomach; gravata borboleta: bow tie; gravata-borboleta: bow tie; placa de cultura: petri dish; marcapasso:
  pacemaker; sarampo: empty sickbeds; tifo: sickbed; difteria: sickbed; coqueluche: empty sickbeds; disenteria: sickbed;
  pneumonia: sickbed; pneumonia dupla: sickbed; escorbuto: sickbed; dengue: mosquitoes; poliomielite: leg braces;
  paralisia infantil: leg braces; bastão de guaraná: hard dark guarana stick; semente de guaraná: guarana seeds; fruto
  de guaraná: red guarana berries; planta de guaraná: guarana plant; pé de guaraná: guarana plant; garrafa de guaraná:
  soda bottle; lata de guaraná: soda can; cacho maduro: ripe fruit cluster; bolo e brigadeiro: cake and chocolate
  sweets; cafezinho: small coffee cup; vela no horizonte: sails; vela branca no horizonte: white sails; vela enfunada:
  sail; vela inflada: sail; vela içada: sail; vela latina: triangular sail; içar as velas: sails; içou as velas: sails;
  içaram as velas: sails; recolher as velas: sails; recolheram as velas: sails; baixaram as velas: sails; vela rasgada:
  torn sail; arcabuz: old muskets; cavaleiro de malta: knight's armor; cavaleiro templário: knight's armor; lado oculto
  de lua: far side of the moon; face oculta de lua: far side of the moon; chapa de vidro: sheets of glass; chapa de aço:
  steel plate; chapa de ferro: iron plate; chapa de metal: metal plate; chapa de metal ondulado: corrugated metal sheet;
  chapa de zinco: corrugated metal sheet; folha de zinco: corrugated metal sheet; estanho: tin ingots; catedral de
  futebol: stadium; selenita: selenite crystals; fardo de algodão: cotton bales; fardo de feno: hay bales; fardo de
  palha: straw bales; fardo de capim: hay bales; saco de café: coffee sacks; saca de café: coffee sacks; caixa de metal:
  metal box; vão central: bridge span; vão de ponte: bridge span; canteiro de obra: building site; canteiro de flor:
  flower beds; pé descalço: bare feet; estava descalço: bare feet; correr descalço: bare feet; correu descalço: bare
  feet; corria descalço: bare feet; andava descalço: bare feet; andavam descalços: bare feet; uma cômoda: chest of
  drawers; gaveta de cômoda: drawer; sobre a cômoda: chest of drawers; cômoda de madeira: wooden chest of drawers;
  madrepérola: mother-of-pearl; revólver colt: leather holster; graveto: twigs; carabineiro: police cap; doce
  cristalizado: candied fruit; figo cristalizado: candied figs; calda de açúcar: sugar syrup; calda de chocolate:
  chocolate sauce; carne salgada: salted meat; biscoito de marinheiro: ship's biscuits; biscoito de bordo: ship's
  biscuits; caruncho: small beetles; chucrute: sauerkraut; sidra: cider; coxia: theater curtains; figurino: costumes; pó
  de carvão: coal dust; pedaço de carvão: lumps of coal; boca de poço: deep shaft; boca de mina: mine entrance; entrada
  de mina: mine entrance; galeria de mina: mine tunnel; escora: wooden support beams; cocheira: horse stable; anel de
  árvore: tree rings; anel de tronco: tree rings; falta de chuva: cracked dry earth; ornitorrinco: platypus; equidna:
  echidna; wombat: wombat; puma: cougar; vicunha: vicuna; arminho: stoat; axolote: axolotl; bico de pato: broad flat
  bill; rabo de castor: flat beaver tail; caveira: skull; ossuário: ossuary full of bones; sarça: thorny bush; sarça
  ardente: burning bush; refeitório: long dining tables; tapeçaria: woven tapestry; quadra de saibro: clay tennis court;
  quadra de grama: grass tennis court; quadra de basquete: basketball court; quadra de vôlei: volleyball court; bolinha
  de tênis: tennis ball; dardo envenenado: poison darts; detector de metais: metal detector; detector de fumaça: smoke
  detector; detector de mentiras: polygraph machine; boneco de pelúcia: plush toy; brinquedo de pelúcia: plush toy;
  história em quadrinhos: comic books; revista em quadrinhos: comic books; tira em quadrinhos: comic strip; tira de
  quadrinhos: comic strip; tira de jornal: comic strip; chegou às bancas: newsstand; chegar às bancas: newsstand;
  chegava às bancas: newsstand; nas bancas: newsstand; banca de revista: newsstand; teosinto: wild maize; sabugo: corn
  cob; pipoca: popcorn; fubá: cornmeal; angu: cornmeal porridge; canjica: sweet corn porridge; curau: sweet corn
  pudding; broa: round loaf of bread; polenta: polenta; cuscuz: couscous; massa de milho: corn dough; ração de frango:
  animal feed; ração de galinha: animal feed; ração de porco: animal feed; ração de cavalo: animal feed; tanque de
  carro: fuel tank; placa de latão: brass plaques; cocho: feeding trough; caipirinha: lime cocktail glass; barril de
  pinga: wooden barrels; garrafa de pinga: liquor bottles; copo de pinga: small glass of liquor; dose de cachaça: small
  glass of liquor; copo de cachaça: small glass of liquor; barba postiça: false beard; bigode postiço: fake mustache;
  sessão espírita: candlelit round table; vidrinho: small glass bottle; perfumaria: perfume bottles; sândalo:
  sandalwood; marinha de união: warships; marinha de união soviética: Soviet warships; marinha imperial: warships;
  marinha real: warships; marinha mercante: cargo ships; ceia em emaús: painting of the supper at Emmaus; barra
  assimétrica: uneven gymnastics bars; barra paralela: parallel gymnastics bars; cavalo com alça: pommel horse; tablado:
  wooden stage; roca de fiar: spinning wheel; máquina de fiar: spinning machine; novelo de lã: ball of wool yarn;
  crochê: crochet work; kente: kente cloth; cotonifício: cotton mill; paneiro: woven basket; balaio: woven basket;
  banquinho: small stool; banqueta: stool; tamborete: stool; estrado: low wooden platform; búzio: cowrie shells;
  miçanga: colorful beads; loba: wolf; canil: dog kennels; num cercado: fenced enclosure; coleira de rádio: radio
  collar; ardósia: slate; claraboia: skylight; adobe: adobe bricks; taipa: rammed earth wall; casa de taipa: mud-walled
  house; beiral: roof eaves; cobogó: perforated block wall; treliça: lattice structure; reboco: plastered wall;
  teletipo: teleprinter; clarim: brass bugle; fanfarra: brass instruments; radionovela: old radio set; aparelho de
  válvula: old radio set; soltar foguete: fireworks; soltar os foguetes: fireworks; soltou foguete: fireworks; soltavam
  foguete: fireworks; empilhadeira: forklift; palete: wooden pallet; cassetete: police baton; comício: speakers'
  platform; piquete de greve: protest banners; diálise: dialysis machine; hemodiálise: dialysis machine; salsicha:
  sausages; ripa: wooden slats; romãzeira: pomegranate trees; aljava: quiver of arrows; jade: jade stone; baquelite:
  bakelite; atrás de um vidro: glass pane; grilhão: iron shackles; matilha: pack of dogs; matilha de lobo: pack of
  wolves; caixa-d'água: water tank; cristaleira: glass cabinet; penteadeira: dressing table; grinalda: flower wreath;
  esquife: coffin; pau a pique: wattle and daub wall; chão de terra batida: dirt floor; chão de terra: dirt floor; tampa
  de panela: pot lid; tampa de caixão: coffin lid; tampa de garrafa: bottle cap; tampa de bueiro: manhole cover; subiu
  na escada: ladder; subia na escada: ladder; subir na escada: ladder; subindo na escada: ladder; subiu numa escada:
  ladder; subia numa escada: ladder; subir numa escada: ladder; subiu na escada rolante: escalator; escada de serviço:
  back staircase; corredor de loja: store aisle; corredor de hospital: hospital corridor; corredor de hotel: hotel
  corridor; corredor de escola: school corridor; corredor de trem: train corridor; carrinho de loja: shopping cart;
  carrinho de feira: shopping cart; levantou a cancela: barrier gate; cancela de fronteira: border barrier gate; cancela
  de fazenda: wooden farm gate; barra de chocolate: chocolate bar; lenço na cabeça: headscarf; relógio de lata: tin
  clock; caneca de lata: tin mug; copo de lata: tin cup; prato de lata: tin plate; brinquedo de lata: tin toys; carro de
  lata: tin toy car; carrinho de lata: tin toy car; avião de lata: tin toy airplane; soldado de lata: tin soldiers; trem
  de lata: tin toy train; trenzinho de lata: tin toy train; telhado de lata: tin roof; barraco de lata: tin shacks; casa
  de lata: tin shacks; tambor de lata: tin barrel; trenzinho: small train; ao leme: ship's steering wheel; no leme:
  ship's steering wheel; roda de leme: ship's steering wheel; frota de colombo: caravels; navio de colombo: caravels;
  caravela de colombo: caravels; viagem de colombo: caravels; leite de magnésia: medicine bottle; ovo de sapo: strings
  of toad eggs; ovo de rã: frog spawn; ovo de tartaruga: turtle eggs; ovo de cobra: snake eggs; ovo de crocodilo:
  crocodile eggs; ovo de jacaré: alligator eggs; ovo de inseto: tiny insect eggs; ovo de peixe: fish eggs; ovo de
  avestruz: ostrich eggs; girino: tadpoles; sapo-cururu: cane toad; sapo cururu: cane toad; tatuagem: tattoos; risco de
  carvão: charcoal marks; desenho a carvão: charcoal drawing; corda torcida: twisted rope; coluna torcida: twisted
  column; aperto de mão: handshake; carnaval de rio: Rio carnival parade; carnaval de salvador: Salvador street
  carnival; carnaval de olinda: Olinda street carnival; carnaval de veneza: Venice carnival masks; suspensório:
  suspenders; catraca de bicicleta: bicycle gears; cesta de vime: wicker basket; cesto de vime: wicker basket; cadeira
  de vime: wicker chair; cadeira dobrável: folding chair; rótulo de garrafa: bottle label; rótulo de lata: can label;
  rótulo de vinho: wine label; quitanda: greengrocer's stall; torrão de açúcar: sugar cube; cubo de açúcar: sugar cube;
  conta-gotas: dropper; fonte termal: hot spring; fonte quente: hot spring; fonte de água quente: hot spring; lama
  fervente: bubbling mud pool; tachinha: thumbtacks; sílex: flint; pele de cabra: goatskin; pele de carneiro: sheepskin;
  pele de ovelha: sheepskin; pele de lobo: wolf hide; pele de onça: jaguar hide; lançamento de dardo: javelin; arremesso
  de dardo: javelin; jogo de dardo: dartboard; fruteira: fruit bowl; vista de satélite: satellite image; visto de
  satélite: satellite image; bondinho de santa teresa: yellow tram; carro de teleférico: cable car; cabine de
  teleférico: cable car; cabo de teleférico: cable car; telhado de sapé: thatched roof; casa de sapé: thatched house;
  casa de palha: thatched house; placa de zinco: zinc plate; papel encerado: waxed paper; fotocopiadora: photocopier;
  copiadora: photocopier; mimeógrafo: mimeograph machine; escola de gladiador: gladiator training yard; porta de roma:
  city gate; porta de cidade: city gate; portão de cidade: city gate; nota de um dólar: banknotes; nota de cinquenta:
  banknotes; nota de vinte: banknotes; nota de duzentos: banknotes; nota de mil: banknotes; sino transparente:
  jellyfish; sino gelatinoso: jellyfish; sino de medusa: jellyfish; sino de água-viva: jellyfish; molusco: mollusk;
  bolinha de ferro: small iron spheres; bolinha de aço: small steel balls; bolinha de metal: small metal balls; bolinha
  de vidro: glass marbles; bolinha de papel: crumpled paper balls; bolinha de sabão: soap bubbles; bolinha de
  pingue-pongue: ping-pong ball; bolinha de golfe: golf ball; boneco gigante: giant carnival puppets; boneco de olinda:
  giant carnival puppets; boneco de três metro: giant carnival puppets; boneco de quatro metro: giant carnival puppets;
  tempestade marciana: dust storm on Mars; guerreiro de barro: terracotta soldiers; soldado de barro: terracotta
  soldiers; soldado de terracota: terracotta soldiers; cabeça de barro: clay head; cabeça de bronze: bronze head; cabeça
  de mármore: marble head; cabeça de pedra: carved stone head; besta de bronze: bronze crossbow parts; ovo de camarão:
  brine shrimp eggs; ovo de mosquito: mosquito eggs on water; ovo de gafanhoto: locust eggs; o evangelho: worn Bible; os
  evangelhos: worn Bible; cronômetro marítimo: marine chronometer; mostrador: round dial; tubo de latão: brass tube;
  paredão de concreto: high concrete wall; bolinha de barro: clay balls; bolinha de massa: balls of dough; bolinha de
  algodão: cotton balls; bolinha de chumbo: lead pellets; latão de leite: milk can; latão de lixo: trash cans; baioneta:
  bayonet; manche: aircraft control stick; trem de pouso: landing gear; talo: plant stem; paredão de pedra: rock wall;
  paredão de gelo: ice cliff; barra de prata: silver bars; barra de sabão: bar of soap; florete: fencing foils; fita
  vermelha: red ribbon; fita de cetim: satin ribbon; fita de seda: silk ribbon; fita de cabelo: hair ribbon; fita
  magnética: magnetic tape reel; trombone: trombone; tuba: tuba; corneta: brass bugle; frevo: colorful frevo umbrellas;
  airbag: airbags; bateia: gold pan; sineta: small handbell; adro: church square; vara de bambu: bamboo poles; vara de
  madeira: wooden poles; cabo de enxada: hoe handle; cabo de martelo: hammer handle; matilha de cachorro: pack of dogs;
  matilha de cão: pack of dogs; cachorro-do-mato: crab-eating fox; cigarra: cicada; pulgão: aphids; mutuca: horsefly;
  traças: moths; gorgulho: weevil; obturador: camera shutter; daguerreótipo: daguerreotype plate; riquixá: rickshaw;
  hashi: chopsticks; saquê: sake flask; bonsai: bonsai tree; origami: folded paper figures; sári: colorful sari; sari:
  colorful sari; sumô: sumo ring; curry: bowl of curry; cortina de nevoeiro: fog; cortina de neblina: fog; cortina de
  névoa: mist; cortina de chuva: heavy rain; cortina de água: falling water; cortina de poeira: dust cloud; cortina de
  fogo: wall of flames; abrir as cortinas: curtain; abriu as cortinas: curtain; fechou as cortinas: curtain; a queimada:
  burning forest; as queimadas: burning forest; uma queimada: burning forest; foco de queimada: burning forest; de
  queimada: burning forest; formiga-cortadeira: leafcutter ant; onça-pintada: jaguar; onça pintada: jaguar; onça preta:
  black jaguar; rei de cangaço: star-studded leather hat; bando de lampião: star-studded leather hats; lampião aceso:
  oil lamp; cangaço: star-studded leather hat; balão de festa: party balloons; balão de aniversário: party balloons;
  balão colorido: colorful balloons; balão vermelho: red balloon; balão de gás: gas balloon; balão de hélio: helium
  balloon; balão de hidrogênio: gas balloon; balão de ar quente: hot air balloon; balão de vidro: glass flask; balão de
  observação: observation balloon; balão cativo: observation balloon; balão espião: white high-altitude balloon; balão
  dirigível: airship; balão estratosférico: high-altitude balloon; balão de são joão: paper sky lantern; balão junino:
  paper sky lantern; dente serrilhado: serrated animal tooth; dente humano: human tooth; dente de criança: child's
  tooth; gaiola de mergulho: underwater shark cage; gaiola de tubarão: underwater shark cage; gaiola de passarinho:
  birdcage; gaiola de pássaro: birdcage; máquina de costurar: sewing machine; costurar à máquina: sewing machine;
  costurando à máquina: sewing machine; costurava à máquina: sewing machine; escrever à máquina: typewriter; escrito à
  máquina: typewritten page; tampa de reator: reactor lid; escada de alumínio: aluminium ladder; cascata de gelo:
  glacier icefall; a cancela: barrier gate; as cancelas: barrier gates; pavio aceso: burning fuse; pavio de vela: candle
  wick; chocalho de gado: cattle bells; chocalho de vaca: cattle bells; reciário: gladiator's weighted net; xerpa: heavy
  mountaineering pack; sertão: dry backlands; no agreste: dry backlands; tambaqui: large river fish; tucunaré: peacock
  bass; surubim: large striped catfish; bloco de grafite: graphite blocks; pedaço de grafite: graphite blocks; pichação:
  spray-painted wall; travertino: travertine stone; grota: rocky ravine; loja de lembrança: souvenir shop; colosso de
  pedra: colossal statue; colosso de rodes: Colossus of Rhodes; colosso de mêmnon: colossal statues; vela listrada:
  striped sails; vela quadrada: square sail; vela de lã: woolen sail; vela de lona: canvas sail; vela negra no
  horizonte: black sails; vela recolhida: furled sails; drakkar: Viking longship; dracar: Viking longship; porão de
  casa: dark basement; porão de prédio: dark basement; porão de museu: dark basement; porão de escravo: ship's hold;
  tocou o sino: bronze bell; tocar o sino: bronze bell; tocava o sino: bronze bell; bateu o sino: bronze bell; sino de
  navio: ship's bell; sino de igreja: church bell; sino de bronze: bronze bell; banco de réus: courtroom; cadafalso:
  wooden execution platform; patíbulo: wooden execution platform; cartucheira: leather ammunition belt; caroço de manga:
  fruit pits; caroço de pêssego: fruit pits; caroço de azeitona: fruit pits; caroço de abacate: fruit pits; caroço de
  algodão: cotton seeds; osso de mandíbula: jawbone; osso de maxilar: jawbone; osso de crânio: skull bone; osso de
  perna: leg bone; osso de braço: arm bone; osso de coxa: thigh bone; cal: white quicklime; caldo de arroz: rice broth;
  caldo de carne: bowl of broth; caldo de peixe: bowl of broth; caldo de feijão: bowl of bean soup; tomada de sua casa:
  wall socket; tomada de casa: wall socket; tomada de sala: wall socket; tomada de cozinha: wall socket; tomada de três
  pinos: wall socket; alarme piscou: flashing warning light; alarme piscava: flashing warning light; alarme tocou: alarm
  bell; alarme soou: alarm bell; alarme disparou: flashing warning light; coluna de cinza: towering column of ash;
  coluna de cinzas: towering column of ash; coluna de cinza e gás: towering column of ash; coluna de fogo: towering
  flames; coluna de vapor: column of steam; coluna de poeira: column of dust; gota de vidro: tiny glass beads; gota de
  chuva: raindrops; gota de orvalho: dewdrops; gota de sangue: red drops; magnólia: magnolia flowers; camélia: camellia
  flowers; as vinhas: vineyards; nas vinhas: vineyards; de vinhas: vineyards; chocalho de cabra: goat bells; chocalho de
  bode: goat bells; chocalho de ovelha: sheep bells; chocalho de boi: cattle bells; chocalho de animal: cattle bells;
  chocalho de rebanho: cattle bells; conhaque: glass of brandy; pilha de papel: tall stack of paper; quarto de pensão:
  modest rented room; bichinho peludo: small furry mammal; painel de satélite: solar panels; painel de sonda: solar
  panels; painel de carro: car dashboard; painel de avião: instrument panel; painel de bordo: instrument panel; porão de
  hospital: dark basement; porão de igreja: dark basement; porão de teatro: dark basement; pedras-pomes: pumice; piloto
  automático de cérebro: anatomical drawing of a brain; notas escolares: school report card; livro guinness: record
  book; guinness book: record book; ópera de paris: Paris opera house; ópera de viena: Vienna opera house; cérebro
  eletrônico: early computer; escovar os dentes: toothbrush; escova os dentes: toothbrush; escovando os dentes:
  toothbrush; escovou os dentes: toothbrush; artéria entupida: anatomical drawing of arteries; videocassete: video
  recorder; fita vhs: video tape; fita de videocassete: video tape; locadora de carro: parked cars; locadora de veículo:
  parked cars; aterro municipal: landfill; aterro de cidade: landfill; aterro controlado: landfill; compra com o cartão:
  credit card; compras com o cartão: credit card; pagar com cartão: credit card; pagou com cartão: credit card; cartão
  de débito: bank card; cartão de banco: bank card; cartão de loja: credit card; limite de cartão: credit card; fatura
  de cartão: credit card; banco digital: phone screen; porta giratória: revolving door; máquina de fliperama: arcade
  machine; poço exploratório: oil rig; poços exploratórios: oil rigs; poço seco: dry well; camada de pré-sal: offshore
  oil rig; posto de combustível: gas station; mercado de ação: trading floor; conta de luz: electricity bill; conta de
  água: water bill; conta de telefone: telephone bill; conta atrasada: unpaid bills; aviso de despejo: eviction notice;
  fazenda de servidor: server racks; fazenda vertical: shelves of growing lettuce; fazenda de mineração: racks of
  computers; mineração de bitcoin: racks of computers; minerador de bitcoin: racks of computers; minerar bitcoin: racks
  of computers; mineração de criptomoeda: racks of computers; data center: server racks; centro de dado: server racks;
  criptomoeda: cryptocurrency coin; bitcoin: bitcoin coin; aplicativo: phone screen; código de barra: barcode; linha de
  produção: assembly line; montadora: car assembly line; semicondutor: microchip; transistor: transistor; pastilha de
  silício: silicon wafer; caminhão-pipa: water tanker truck; caminhão pipa: water tanker truck; cão-robô: robot dog;
  halter: dumbbells; academia de ginástica: gym equipment; academia de musculação: gym equipment; crachá: name badge;
  extrato bancário: bank statement; extrato de banco: bank statement; talão de cheque: checkbook; planilha: columns of
  numbers; carteira de motorista: driver's license; carteira de habilitação: driver's license; carteira digital: phone
  screen; carteira vazia: empty leather wallet; carteira no bolso: leather wallet; aliança de ouro: gold wedding ring;
  aliança no dedo: wedding ring; aliança de noivado: engagement ring; drive-thru: drive-through restaurant; ketchup:
  ketchup bottle; maionese: jar of mayonnaise; margarina: tub of margarine; bacon: bacon strips; lasanha: lasagna;
  salada: bowl of salad; verdura: green vegetables; sobremesa: dessert plate; granola: bowl of granola; nugget: chicken
  nuggets; marshmallow: marshmallow; cereal matinal: bowl of cereal; carrinho de cachorro quente: hot dog cart;
  cachorro-quente: hot dog; bolo de rolo: rolled layer cake; comida de rua: food stall; comida de pacote: food packages;
  suco de caixinha: juice boxes; no rótulo: printed label; rótulo de embalagem: printed label; ler o rótulo: printed
  label; lista de ingrediente: printed label; detergente: bottle of detergent; xampu: shampoo bottle; ciclovia: bicycle
  lane; condomínio: apartment blocks; condomínio fechado: gated houses; trânsito de vênus: planet crossing the sun;
  trânsito parado: traffic jam; trânsito engarrafado: traffic jam; via expressa: expressway; vias expressas:
  expressways; turbina eólica: wind turbine; cabo de internet: undersea cable; cabo de fibra óptica: fiber optic cable;
  fio de vidro: glass fibers; raspadinha de loteria: scratch card; a uti: hospital bed; na uti: hospital bed; de uti:
  hospital bed; a cpi: parliament hall; na cpi: parliament hall; de cpi: parliament hall; a apple: Apple computer; o
  iphone: smartphone; o paço: royal palace; no paço: royal palace; ao paço: royal palace; de paço: royal palace; paço
  imperial: imperial palace; paço real: royal palace; paço municipal: city hall; paço: royal palace; a beija-flor:
  carnival parade; a portela: carnival parade; a viradouro: carnival parade; estação primeira: carnival parade; estação
  primeira de mangueira: carnival parade; império serrano: carnival parade; unidos de tijuca: carnival parade; acadêmico
  de salgueiro: carnival parade; imperatriz leopoldinense: carnival parade; mocidade independente: carnival parade;
  desfile de escola: carnival parade; barracão de escola: carnival float; quadra de escola: samba drums; ensaio de
  escola: samba drums; ala de baiana: wide white lace skirts; mestre de bateria: drums; rainha de bateria: feathered
  samba costume; bateria de escola: drums; sambódromo: carnival parade; passista: colorful carnival costume;
  mestre-sala: embroidered carnival costume; serpentina de cobre: copper coil; serpentina de resfriamento: copper coil;
  igreja de são francisco: baroque church; convento de são francisco: convent; são francisco de assis: saint statue;
  costuraram um escudo: embroidered badge; costurou um escudo: embroidered badge; escudo costurado: embroidered badge;
  escudo bordado: embroidered badge; escudo de uniforme: embroidered badge; escudo de clube: embroidered badge; escudo
  de time: embroidered badge; escudo de armas: coat of arms; escudo de família: coat of arms; distintivo: metal badge;
  insígnia: metal badge; prato é milenar: plate of food; prato milenar: plate of food; prato tradicional: plate of food;
  prato nacional: plate of food; prato regional: plate of food; prato popular: plate of food; prato de comida: plate of
  food; prato quente: plate of food; prato japonês: plate of food; prato chinês: plate of food; prato italiano: plate of
  food; prato brasileiro: plate of food; prato de sopa: bowl of soup; prato de balança: weighing scales; sushi: sushi;
  sashimi: sliced raw fish; sushiman: sushi; esteira de restaurante: conveyor belt; esteira de sushi: conveyor belt;
  esteira de bagagem: baggage carousel; isopor: white foam; caixa de isopor: foam box; válvula de rádio: vacuum tubes;
  válvula para rádio: vacuum tubes; válvula de radar: vacuum tubes; válvula para radar: vacuum tubes; válvula para os
  radares: vacuum tubes; válvula para os rádios: vacuum tubes; válvula a vácuo: vacuum tubes; válvula termiônica: vacuum
  tubes; rádio de válvula: old radio set; televisor de válvula: old television set; magnetron: magnetron tube;
  torradeira: toaster; batedeira: kitchen mixer; balsa de madeira: wooden raft; balsa de tronco: log raft; balsa de
  bambu: bamboo raft; balsa de totora: reed boat; balsa kon-tiki: wooden raft; madeira de balsa: balsa wood; janela de
  avião: airplane window; janelinha de avião: airplane window; janela de navio: porthole; janela de submarino: porthole;
  janela de batiscafo: porthole; janela de nave: spacecraft window; janela de trem: train window; janela de ônibus: bus
  window; janela de carro: car window; batiscafo trieste: bathyscaphe; pedaço de terra: plot of land; lote de terra:
  plot of land; arenito: sandstone; hortênsia: hydrangea flowers; azaleia: azalea flowers; crisântemo: chrysanthemums;
  lapela: coat lapel; microfone de lapela: small microphone; microfone na lapela: small microphone; chibata: coiled
  whip; açoite: coiled whip; embornal: cloth shoulder bag; gibão de couro: leather coat; alpercata: leather sandals;
  alpargata: rope-soled shoes; xique-xique: cactus; umbuzeiro: wide low tree; juazeiro: leafy green tree; náutilo:
  chambered nautilus; passarela de paris: fashion runway; passarela de milão: fashion runway; passarela de madeira:
  wooden walkway; espeto de ferro: pointed rods; anel na pata: bird leg bands; anel de alumínio: aluminium rings; anel
  de metal: metal rings; cogumelo-do-mel: honey-colored mushrooms; fios de cabelo: strands of hair; fio de barba: beard
  hairs; fibra de coco: coconut fiber; sonda de petróleo: oil drilling rig; sonda petrolífera: oil drilling rig; torre
  de perfuração: drilling derrick; torre de sondagem: drilling derrick; deixou cair o relógio: watch; relógio de um
  deles: watch; relógio dele: watch; relógio de cuco: cuckoo clock; pás e serra: shovels and saws; machado e serra: axes
  and saws; chaminé hidrotermal: hydrothermal vent; chaminé submersa: hydrothermal vent; esfera de titânio: titanium
  sphere; esfera de aço: steel sphere; esfera de metal: metal sphere; esfera de vidro: glass sphere; elo de corrente:
  chain links; elo de uma corrente: chain links; calção de banho: swimming trunks; galho de carvalho: oak branch;
  estorninho: starling; tordo: thrush bird; grou: crane bird; íbis: ibis; cuco: cuckoo bird; tentilhão: finch bird;
  atobá: gannet seabird; biguá: cormorant; cormorão: cormorant; mergulhão: grebe bird; batuíra: plover bird;
  papagaio-do-mar: puffin; gralha-azul: azure jay bird; ema: rhea bird; trufa: truffles; líquen: lichen; champignon:
  white mushrooms; orelha-de-pau: bracket fungus; micélio: white fungal threads; lesma-do-mar: sea slug; pepino-do-mar:
  sea cucumber; peixe-lanterna: lanternfish; peixe-pescador: anglerfish; peixe-diabo: anglerfish; lagostim: crayfish;
  craca: barnacles; marisco: shellfish; vieira: scallop; moreia: moray eel; batisfera: steel diving sphere; safira:
  sapphire; diadema: jeweled headband; sinete: wax seal stamp; relicário: reliquary box; gola: shirt collar; cadarço:
  shoelaces; chapéu de feltro: felt hat; tenda de feltro: felt tent; oficina de ourives: goldsmith's workshop;
  ferramenta de ourives: goldsmith's tools; bancada de ourives: goldsmith's workbench; formol: specimen jars; posto de
  pedágio: toll gate; parede verde: lush greenery; muro verde: lush greenery; muralha verde: lush greenery; paredão
  verde: lush greenery; mármore de carrara: white marble; hipódromo romano: ancient chariot arena; hipódromo de roma:
  ancient chariot arena; corrida de biga: chariot race; corrida de quadriga: chariot race; biga: horse-drawn chariot;
  quadriga: four-horse chariot; mover o cavalo: chess pieces; movia o cavalo: chess pieces; move o cavalo: chess pieces;
  mover a torre: chess pieces; mover o bispo: chess pieces; mover o peão: chess pieces; mover um peão: chess pieces;
  mover a dama: chess pieces; moveu a dama: chess pieces; sacrificou um peão: chessboard; sacrificou um bispo:
  chessboard; carne de cavalo: horse meat; carne de cabra: goat meat; carne de mula: mule meat; carne de ganso: goose
  meat; carne de frango: chicken meat; carne de peru: turkey meat; carne de porco: pork; carne de vaca: beef; carne de
  boi: beef; leite de cabra: jug of milk; leite de vaca: jug of milk; leite de égua: jug of milk; couro de cavalo:
  leather hide; couro de cabra: leather hide; crina de cavalo: horse mane; esterco de cavalo: manure heap; pele de
  cordeiro: sheepskin; cochilando no banco: bench; cochilava no banco: bench; cochilar no banco: bench; cochilando num
  banco: wooden bench; dormindo no banco: bench; dormindo num banco: wooden bench; dormiu num banco: wooden bench;
  deitado num banco: wooden bench; deitada num banco: wooden bench; sentar-se num banco: wooden bench; sentou-se num
  banco: wooden bench; copo de vidro: drinking glass; legião romana: Roman legion standards; décima legião: Roman legion
  standards; nona legião: Roman legion standards; casa de banho: bathhouse; banho público: public bathhouse; boina:
  beret; pórfiro: purple stone; alabastro: alabaster; serra manual: handsaw; trem blindado: armored train; veículo
  blindado: armored vehicle; seteira: narrow arrow slit; balista: giant wooden crossbow; obus: howitzer gun; vertedouro:
  dam spillway; adutora: large water pipe; reservatório de água: water reservoir; teodolito: surveyor's theodolite;
  erva-mate: yerba mate leaves; chimarrão: gourd of mate tea; poncho: woolen poncho; picolé: popsicle; caçarola:
  saucepan; cutelo: meat cleaver; rolo de massa: rolling pin; rolo de macarrão: rolling pin; molho de chave: bunch of
  keys; molho de tomate: tomato sauce; molho de soja: soy sauce; lata de graxa: grease tin; graxa de sapato: shoe polish
  tin; meio-fio: street curb; mil negativo: film negatives; negativo de vidro: glass negatives; negativo fotográfico:
  film negatives; caixa de negativo: film negatives; bola de meia: rag ball; bola de pano: rag ball; bola de trapo: rag
  ball; dromedário: dromedary camel; tamareira: date palm; tenda beduína: desert tent; acampamento beduíno: desert
  tents; catedral de santa sofia: Saint Sophia Cathedral; tampa de sarcófago: sarcophagus lid; tampa de poço: wooden
  well cover; tampa de caixa: box lid; rainha vitória: Queen Victoria; tratado secreto: signed treaty; acordo secreto:
  signed agreement; sexto exército: army camp; oitavo exército: army camp; terceiro exército: army camp; biblioteca
  nacional: large library; arquivo nacional: shelves of old documents; nobel de química: gold medal; nobel de física:
  gold medal; nobel de medicina: gold medal; nobel de literatura: gold medal; nobel de paz: Nobel Peace Prize medal;
  14-bis: early canvas biplane; o demoiselle: small early monoplane; prataria: silverware; forte de coimbra: riverside
  stone fort; pastor de ovelha: shepherd's staff; pastor de cabra: shepherd's staff; pastor beduíno: shepherd's staff;
  pastor nômade: shepherd's staff; cabo de capim: thick grass ropes; cabo de palha: thick straw ropes; cabo de cânhamo:
  thick hemp ropes; cabo de sisal: thick sisal ropes; cabo de fibra vegetal: thick plant fiber ropes; corda de capim:
  braided grass ropes; ponte de capim: woven grass rope bridge; ponte de palha: woven grass rope bridge; ponte de corda:
  rope bridge; ponte de cipó: vine rope bridge; ponte inca: woven grass rope bridge; cabo de guarda-chuva: umbrella
  handle; câmera escura: dark room with a beam of light; girou um botão: control knob; girou o botão: control knob; gira
  o botão: control knob; girar o botão: control knob; girar um botão: control knob; girando o botão: control knob;
  girava o botão: control knob; giravam o botão: control knob; botão de rádio: radio knob; botão de volume: radio knob;
  botão giratório: control knob; botão de camisa: shirt button; espingarda de dois cano: double-barreled shotgun;
  espingarda de cano duplo: double-barreled shotgun; espingarda de caça: hunting rifle; teremim: theremin instrument;
  concha de feijão: ladle; jogo olímpico: Olympic stadium with spectators; olimpíada de amsterdã: Olympic stadium in
  Amsterdam; olimpíada de antuérpia: Olympic stadium in Antwerp; olimpíada de atenas: Olympic stadium in Athens;
  olimpíada de atlanta: Olympic stadium in Atlanta; olimpíada de barcelona: Olympic stadium in Barcelona; olimpíada de
  berlim: Olympic stadium in Berlin; olimpíada de estocolmo: Olympic stadium in Stockholm; olimpíada de helsinque:
  Olympic stadium in Helsinki; olimpíada de londres: Olympic stadium in London; olimpíada de los angeles: Olympic
  stadium in Los Angeles; olimpíada de melbourne: Olympic stadium in Melbourne; olimpíada de méxico: Olympic stadium in
  Mexico City; olimpíada de montreal: Olympic stadium in Montreal; olimpíada de moscou: Olympic stadium in Moscow;
  olimpíada de munique: Olympic stadium in Munich; olimpíada de paris: Olympic stadium in Paris; olimpíada de pequim:
  Olympic stadium in Beijing; olimpíada de rio: Olympic stadium in Rio de Janeiro; olimpíada de roma: Olympic stadium in
  Rome; olimpíada de seul: Olympic stadium in Seoul; olimpíada de sydney: Olympic stadium in Sydney; olimpíada de
  tóquio: Olympic stadium in Tokyo; olimpíada de inverno: snowy ski slope; campo de terra: dirt field; campo de terra
  batida: dirt field; campo de várzea: dirt football pitch; taco de hóquei: hockey stick; taco de golfe: golf club; taco
  de sinuca: billiard cue; taco de bilhar: billiard cue; companhia de índia oriental: merchant sailing ships; companhia
  de índia ocidental: merchant sailing ships; nitrato de prata: glass bottle of silver nitrate; almofada de tinta: ink
  pad; almofada de carimbo: ink pad; casa paroquial: parish house; feixe de galho: bundle of branches; feixe de trigo:
  sheaf of wheat; estufa de vidro: greenhouse; escultura de alabastro: alabaster carving; disco de alabastro: round
  alabaster carving; roda dentada: gear wheel; folha de chá: tea leaves; plantação de chá: tea plantation; vestido de
  noiva: wedding dress; monóculo: monocle; quipu: knotted cords; catamarã: catamaran boat; prelo: old printing press;
  chão de taco: wooden parquet floor; piso de taco: wooden parquet floor; bota de cano longo: tall leather boots; bota
  de cano alto: tall leather boots; jogo olímpico de inverno: snowy ski slope; jogo de inverno: snowy ski slope; bolsa
  de plástico: clear plastic pouch; bolsa plástica: clear plastic pouch; bolsa de sangue: blood bag; bolsa de soro: IV
  drip bag; doação de sangue: blood bag; transfusão de sangue: blood bag; doador de sangue: blood bag; hemocentro: blood
  bags; cânula: thin medical tube; ficha de cassino: casino chips; ficha de pôquer: poker chips; pedrinha de gelo:
  chunks of ice; clipe de papel: paper clips; muralha de terra: earthen embankment; muro de terra: earthen wall; parede
  de terra: earthen wall; muralha de gelo: ice cliff; muralha de rocha: rock cliff; muralha de neve: snowbanks; muralha
  de fogo: tall flames; parede de fogo: tall flames; parede de neve: snowbanks; parede de rocha: rock wall; caminhão de
  televisão: television broadcast truck; caminhão de tv: television broadcast truck; caminhão de transmissão: television
  broadcast truck; casa sobre estaca: stilt house; casa sobre palafita: stilt house; casa de palafita: stilt house;
  galpão de lenha: woodshed; dia de finado: candles on graves; bauxita: reddish ore; cadinho: crucible; asclépia:
  milkweed; crisálida: chrysalis; espreguiçadeira: lounge chair; gasoduto: pipeline; radioamador: amateur radio
  equipment; rejeito de carvão: coal waste heap; nota de um real: banknotes; nota de dois: banknotes; nota de cinco:
  banknotes; nota de dez: banknotes; nota de quinhentos: banknotes; verso de nota: banknotes; verso de cédula:
  banknotes; frente de nota: banknotes; cova de lobo: pit with sharpened stakes; estaca pontuda: sharpened wooden
  stakes; estaca afiada: sharpened wooden stakes; vila de aluguel: row of small houses; casa de vila: row of small
  houses; cavalo de guerra: war horse; canoa de guerra: war canoe; trirreme: ancient war galley; quadrirreme: ancient
  war galley; azagaia: spear; besteiro: crossbow; báculo: bishop's staff; incensário: incense burner; runa: carved
  runes; estupa: Buddhist stupa; estela: carved stone slab; relevo em pedra: carved stone relief; relevo de pedra:
  carved stone relief; relevo de palácio: carved stone relief; relevo assírio: carved stone relief; relevo egípcio:
  carved stone relief; baixo-relevo: carved stone relief; alto-relevo: carved stone relief; baixo relevo: carved stone
  relief; quipo: knotted cords; clepsidra: ancient water clock; hidromel: jug of mead; chinampa: floating garden plot;
  iurte: round felt tent; iurta: round felt tent; palanquim: palanquin; piroga: dugout canoe; maracá: gourd rattle;
  cauri: cowrie shells; mirra: myrrh resin; moa: giant flightless bird; ameixeira: plum tree; ramo de ameixeira: plum
  blossom branch; pessegueiro: peach tree; amendoeira: almond tree; limoeiro: lemon tree; conta de turquesa: turquoise
  beads; conta de concha: shell beads; conta de vidro: glass beads; conta de ouro: golden beads; conta colorida:
  colorful beads; colar de conta: bead necklace; cetro de ouro: golden scepter; poste de cedro: wooden posts; recorte de
  jornal: newspaper clippings; anchova: anchovies; salto em altura: high jump bar; salto em distância: long jump sand
  pit; salto triplo: long jump sand pit; salto com vara: pole vault bar; salto ornamental: diving board; arremesso de
  peso: iron shot put ball; lançamento de disco: discus; sapato de salto alto: high-heeled shoes; sapato de salto:
  high-heeled shoes; minissaia: miniskirt; crinolina: crinoline skirt; anágua: petticoat; moletom: sweatshirt; vestido
  de renda: lace dress; véu de renda: lace veil; bobe: hair curlers; sapatilha de balé: ballet shoes; sapatilha de
  ponta: ballet shoes; trio elétrico: parade truck with loudspeakers; picape: pickup truck; calhambeque: old car;
  lataria: car bodywork; fantasia de borracha: rubber costume; fantasia de monstro: monster costume; cartucho de tinta:
  ink cartridge; cartucho de jogo: game cartridge; cartucho de videogame: game cartridge; bola de gude: marbles; ioiô:
  yo-yo; bilboquê: cup-and-ball toy; autorama: slot car track; toca-discos: record player; toca-fitas: cassette player;
  walkman: portable cassette player; alaúde: lute; oboé: oboe; fagote: bassoon; xilofone: xylophone; sintetizador:
  synthesizer; reco-reco: notched bamboo scraper; bandeirinha de brasil: small Brazilian flag; bandeira de brasil:
  Brazilian flag; bandeirinha de papel: colorful paper flags; bandeirinha de festa junina: colorful paper flags;
  bandeirinha de são joão: colorful paper flags; oito batutas: flute; vôlei de praia: beach volleyball net; futebol de
  praia: beach football goal; futebol de areia: beach football goal; vôlei: volleyball net; voleibol: volleyball net;
  futevôlei: beach volleyball net; basquete: basketball hoop; futsal: indoor football court; tela fluorescente:
  fluorescent screen; quarto crescente: half moon; quarto minguante: half moon; óleo de coco: coconut oil; código morse:
  telegraph key; pira olímpica: Olympic cauldron flame; pira funerária: funeral pyre; anel de casamento: wedding ring;
  sala de promessa: wax votive offerings; barca solar: ancient Egyptian wooden boat; orelha de porco: pig's ears; pé de
  porco: pig's feet; feijão-preto: black beans; torresmo: pork cracklings; cumeeira: roof ridge; cartolina: cardboard
  sheet; gazua: lock picks; palmilha: shoe insole; escoteiro: scout's neckerchief; estufa gigante: giant greenhouse;
  estufa de planta: greenhouse; estufa de flor: greenhouse; estufa de orquídea: orchid greenhouse; carrapicho: prickly
  burrs; urtiga: stinging nettles; náilon: nylon fabric; nylon: nylon thread; meia de náilon: nylon stockings; meia de
  nylon: nylon stockings; corda de náilon: nylon rope; corda de nylon: nylon rope; manguezal: mangrove forest; prado:
  green meadow; bimotor: twin-engine airplane; monomotor: small single-engine airplane; quadrimotor: four-engine
  airplane; avião bimotor: twin-engine airplane; avião monomotor: small single-engine airplane; braseiro: glowing
  brazier; esquiador: skis; luzinha: light; lampadinha: small light bulb; garrafinha: small bottle; gim: bottle of gin;
  gim-tônica: glass of gin and tonic; gim tônica: glass of gin and tonic; quinina: quinine bottle; quinino: quinine
  bottle; cinchona: cinchona tree; aspirina: aspirin tablets; chocadeira: egg incubator; orquidário: orchid greenhouse;
  bezerra: calf; novilha: young cow; cabrito: young goat; borrego: lamb; pintinho: chick; sais de banho: bath salts;
  antena de televisão: television antenna; antena de tv: television antenna; antena de celular: cell tower; torre de
  televisão: broadcast tower; estúdio de televisão: television studio; estação de televisão: television studio; emissora
  de televisão: television studio; pálido ponto azul: pale blue dot; pontinho azul: tiny blue dot; macaquinho de
  pelúcia: plush toy monkey; ursinho de pelúcia: teddy bear; coelhinho de pelúcia: plush rabbit; caixa de acrílico:
  clear acrylic box; placa de acrílico: clear acrylic sheet; cabrito assado: roast goat; pan am: Pan Am airliner; varrer
  a corrupção: broom; varreria a corrupção: broom; míssil antiaéreo: anti-aircraft missile; míssil nuclear: missile
  silo; atravessou o casco: ship's hull; perfurou o casco: ship's hull; rasgou o casco: ship's hull; furou o casco:
  ship's hull; abriu o casco: ship's hull; rombo no casco: ship's hull; buraco no casco: ship's hull; furo no casco:
  ship's hull; rasgo no casco: ship's hull; casco de aço: ship's steel hull; alugou um porão: dark basement; alugaram um
  porão: dark basement; alugou o porão: dark basement; alugaram o porão: dark basement; porão alugado: dark basement;
  porão de palácio: dark basement; porão de parlamento: dark basement; porão de castelo: dark basement; porão de hotel:
  dark basement; porão de loja: dark basement; porão de banco: dark basement; porão de delegacia: dark basement; porão
  de ditadura: dark prison cell; trazia um relógio: watch; carregava um relógio: watch; relógio no pulso: wristwatch;
  relógio no bolso: pocket watch; tirou o relógio: watch; molde de papel: paper sewing patterns; molde de roupa: paper
  sewing patterns; molde de vestido: paper sewing patterns; molde de costura: paper sewing patterns; terraço de coluna:
  columned terrace; terraço de templo: temple terrace; terraço cultivado: farmed hillside terraces; pedaço de fita:
  adhesive tape; pedaço de fita magnética: magnetic tape reel; pedaço de fita vermelha: red ribbon; arrancou a fita:
  adhesive tape; arrancaram a fita: adhesive tape; fita isolante: black electrical tape; fita crepe: masking tape;
  cortar a fita: red ribbon; cortou a fita: red ribbon; cortaram a fita: red ribbon; fita inaugural: red ribbon; carro
  com foice: scythed war chariot; carro de batalha: war chariot; carro persa: war chariot; carro egípcio: war chariot;
  carro hitita: war chariot; carro assírio: war chariot; carro celta: war chariot; parede de escudo: shield wall;
  muralha de escudo: shield wall; muro de escudo: shield wall; caça argentino: fighter plane; caça alemão: fighter
  plane; caça britânico: fighter plane; caça inglês: fighter plane; caça americano: fighter plane; caça japonês: fighter
  plane; caça soviético: fighter plane; caça russo: fighter plane; caça francês: fighter plane; caça italiano: fighter
  plane; caça inimigo: fighter plane; caça supersônico: jet fighter plane; piloto de caça: fighter plane; esquadrão de
  caça: fighter planes; gola alta: high collar; ponta de cigarro: cigarette butt; retalho de tecido: fabric scraps;
  retalho de pano: fabric scraps; cheio de retalho: fabric scraps; luva cirúrgica: surgical gloves; capa de livro: book
  cover; capa de disco: record sleeve; capa de jornal: newspaper front page; capa preta: black cloak; escaler: ship's
  rowing boat; ébano: ebony wood; talco: talcum powder; mortadela: mortadella sausage; suíte presidencial: luxury hotel
  room; suíte de hotel: hotel room; bancada de cozinha: kitchen counter; bancada de trabalho: workbench; bancada de
  laboratório: laboratory bench; coroa de louro: laurel wreath; coroa de oliveira: olive wreath; coroa de folha: leaf
  wreath; ramo de oliveira: olive branch; colar de flor: flower garland; cozinha francesa: table with French dishes;
  cozinha italiana: table with Italian dishes; cozinha japonesa: table with Japanese dishes; cozinha chinesa: table with
  Chinese dishes; cozinha indiana: table with Indian dishes; cozinha portuguesa: table with Portuguese dishes; cozinha
  espanhola: table with Spanish dishes; cozinha mexicana: table with Mexican dishes; cozinha peruana: table with
  Peruvian dishes; cozinha árabe: table with Middle Eastern dishes; cozinha mineira: table with Brazilian country
  dishes; cozinha baiana: table with Bahian dishes; alta cozinha: elegant plated dish; tambor de metal: metal barrel;
  tambor de ferro: iron barrel; tambor de lixo: trash barrel; tambor de água: water barrel; cantar ópera: opera singer;
  cantava ópera: opera singer; cantou ópera: opera singer; cantando ópera: opera singer; cantor de ópera: opera singer;
  cantora de ópera: opera singer; agulha de catedral: slender church spire; agulha de igreja: slender church spire;
  agulha de torre: slender spire; agulha de prédio: slender spire; agulha de costura: sewing needle; agulha de tricô:
  knitting needles; agulha de crochê: crochet hook; agulha de vitrola: record player needle; agulha de toca-discos:
  record player needle; macacão de piloto: racing suit; macacão de corrida: racing suit; macacão de mecânico: coveralls;
  pista de carvão: cinder running track; pista de cinza: cinder running track; pista de patinação: skating rink; pista
  de boliche: bowling lane; soro de queijo: bucket of whey; chinelo de borracha: rubber flip-flops; chinelo de dedo:
  flip-flops; chinelo de pano: cloth slippers; chinelo de quarto: slippers; sandália de borracha: rubber sandals; par de
  havaianas: rubber flip-flops; as havaianas: rubber flip-flops; sola de sapato: shoe sole; frota de canoa: canoes;
  frota de barco: boats; frota de jangada: sailing rafts; frota de pesqueiro: fishing boats; frota de barco de pesca:
  fishing boats; frota de carro: cars; frota de bicicleta: bicycles; frota de carroça: wagons; frota de ambulância:
  ambulances; frota de helicóptero: helicopters; frota de trem: trains; frota de trator: tractors; frota de caminhonete:
  pickup trucks; torre de salva-vidas: lifeguard tower; posto de salva-vidas: lifeguard tower; exposição universal:
  world's fair pavilion; exposição mundial: world's fair pavilion; salão de turim: motor show; salão de genebra: motor
  show; salão de frankfurt: motor show; salão de detroit: motor show; velcro: hook-and-loop strap; linha de náilon:
  nylon thread; veludo: velvet fabric; cetim: satin fabric; colarinho: shirt collar; calçadão: wide pedestrian
  promenade; calçada portuguesa: black and white stone pavement; porteira: wooden farm gate; muçarela: mozzarella
  cheese; mussarela: mozzarella cheese; salame: salami; baguete: baguettes; croissant: croissants; espaguete: spaghetti;
  ravióli: ravioli; nhoque: gnocchi; risoto: plate of risotto; pudim: pudding; panetone: panettone; banha de porco: jar
  of lard; torta de limão: lemon pie; pizzaria: pizzeria; fatia de pizza: slice of pizza; cafeteira: coffee pot;
  barbeador: shaving razor; gilete: razor blade; aparelho de barbear: safety razor; lâmina de barbear: razor blade;
  pincel de barba: shaving brush; secador de cabelo: hair dryer; esmalte de unha: nail polish; abridor de lata: can
  opener; abridor de garrafa: bottle opener; grampeador: stapler; peteca: shuttlecock; embreagem: car clutch;
  carburador: carburetor; radiador: radiator; virabrequim: engine crankshaft; banco de bonde: tram seats; banco de
  ônibus: bus seats; banco de trem: train seats; banco de táxi: car seat; banco de metrô: subway seats; banco de
  carruagem: carriage seat; banco de carroça: wagon seat; banco de cozinha: kitchen stool; banco de bar: bar stools;
  banco de piano: piano stool; carta gelada: handwritten letter; carta fria: handwritten letter; carta seca: handwritten
  letter; limpador de para-brisa: windshield wiper; limpador de vidro: windshield wiper; casa de aluguel: rented house;
  porão cheio de lagosta: ship's hold; porão cheio de peixe: ship's hold; porão cheio de bacalhau: ship's hold; porão
  cheio de especiaria: ship's hold; porão cheio de pimenta: ship's hold; porão cheio de açúcar: ship's hold; porão cheio
  de café: ship's hold; porão cheio de algodão: ship's hold; porão cheio de madeira: ship's hold; porão cheio de carvão:
  ship's hold; porão cheio de prata: ship's hold; porão cheio de ouro: ship's hold; porão cheio de mercadoria: ship's
  hold; porão cheio de carga: ship's hold; porão cheio de escravo: ship's hold; porão cheio de escravizado: ship's hold;
  porão de barco: ship's hold; porão de pesqueiro: ship's hold; porão de carga: ship's hold; válvula chamada magnétron:
  magnetron tube; válvula magnétron: magnetron tube; válvula chamada triodo: vacuum tube; válvula triodo: vacuum tube;
  válvula chamada audion: vacuum tube; válvula de computador: vacuum tubes; válvula de amplificador: vacuum tubes;
  válvula de televisor: vacuum tubes; batalhão de periquitos: soldiers in green collars; dia de bruxas: carved Halloween
  pumpkins; noite de bruxas: carved Halloween pumpkins; noite de halloween: carved Halloween pumpkins; festa de
  halloween: carved Halloween pumpkins; fonte de pedra: stone fountain; fonte de mármore: marble fountain; fonte de
  bronze: bronze fountain; fonte de praça: fountain; fonte de jardim: fountain; fonte luminosa: illuminated fountain;
  fonte revestida: fountain; máscara funerária: ancient funerary mask; manto de pena: feather cloak; galhada de cervo:
  antlers; galhada de veado: antlers; galhada de alce: antlers; bolinho recheado: small filled cakes; bolinho
  envenenado: small cakes; bolinho de arroz: rice balls; bolinho de bacalhau: cod fritters; bolinho de chuva: sugared
  fritters; velinha: small candles; velinha de aniversário: birthday candles; soprar as velinhas: birthday cake with
  candles; soprou as velinhas: birthday cake with candles; sopra as velinhas: birthday cake with candles; soprava as
  velinhas: birthday cake with candles; apagar as velinhas: birthday cake with candles; apagou as velinhas: birthday
  cake with candles; docinho: small sweets; chocolate granulado: chocolate sprinkles; cocada: coconut candy; paçoca de
  amendoim: peanut candy; quindim: yellow custard sweets; boneco de ventríloquo: ventriloquist's dummy; ventríloquo:
  ventriloquist's dummy; trem de cremalheira: mountain cogwheel train; ferrovia de cremalheira: mountain cogwheel
  railway; teto solar: car sunroof; carro de noiva: decorated wedding car; carro de noivo: decorated wedding car;
  lambari: small river fish; piaba: small river fish; jabuti: tortoise; escaravelho: scarab beetle; auroque: aurochs;
  jangadeiro: wooden sailing raft; carro puxado por cavalo: horse cart; carro puxado por boi: ox cart; carro puxado por
  burro: mule cart; carro puxado por mula: mule cart; carroça puxada por boi: ox cart; junta de boi: yoked oxen; parelha
  de boi: yoked oxen; parelha de cavalo: harnessed horses; royal society: meeting room of scholars; jardim de plantas:
  botanical garden; broca de aço: steel drill bit; porta de viveiro: aviary door; porta de gaiola: cage door; porta de
  jaula: cage door; tanque alemão: German battle tank; tanque soviético: Soviet battle tank; tanque russo: Russian
  battle tank; tanque americano: American battle tank; tanque inglês: British battle tank; tanque britânico: British
  battle tank; tanque inimigo: battle tank; tanque blindado: battle tank; floco de neve: snowflake; câmera de fole:
  bellows camera; cadeia de montanha: mountain range; cadeia montanhosa: mountain range; látex: white latex; celofane:
  cellophane; metrônomo: metronome; tampinha: bottle cap; caraibeira: flowering trumpet tree; maracanã-verde: green
  macaw; maracanã verde: green macaw; ararinha-azul: blue macaw; torno de madeira: wood lathe; torno mecânico: metal
  lathe; galpão industrial: warehouse; galpão de fábrica: factory hall; galpão de porto: warehouse; luva de látex:
  rubber gloves; bandagem de múmia: mummy's linen wrappings; bandagem de linho: linen wrappings; faixa de múmia: mummy's
  linen wrappings; atadura de múmia: mummy's linen wrappings; tira de linho: strips of linen cloth; faixa de linho:
  strip of linen cloth; múmia enfaixada: wrapped mummy; atadura: bandages; uniforme de seda: silk uniforms; uniforme de
  soldado: soldier's uniform; uniforme de gala: dress uniform; uniforme militar: military uniform; uniforme de
  presidiário: striped prison uniform; uniforme listrado: striped uniform; uniforme vermelho: red uniforms; uniforme
  azul: blue uniforms; uniforme branco: white uniforms; uniforme verde: green uniforms; uniforme cinza: gray uniforms;
  uniforme novo: new uniforms; um uniforme: uniform; costurar uniforme: uniforms; costurava uniforme: uniforms;
  costuravam uniforme: uniforms; vela de resgate: sail on the horizon; vela apontou no horizonte: sail on the horizon;
  vela surgiu no horizonte: sail on the horizon; vela apareceu no horizonte: sail on the horizon; vela despontou no
  horizonte: sail on the horizon; avistaram uma vela: sail on the horizon; avistou uma vela: sail on the horizon; viram
  uma vela: sail on the horizon; libra por ano: pile of money; libra por mês: pile of money; libra por semana: pile of
  money; libra por dia: pile of money; libra de recompensa: pile of money; libra de prêmio: pile of money; libra de
  resgate: pile of money; libra de multa: pile of money; libra em dinheiro: pile of money; libra em ouro: gold coins;
  libra em prata: silver coins; libra esterlina: pile of money; florim de ouro: gold coins; ducado de ouro: gold coins;
  lata de doce: candy tins; lata de bala: candy tins; lata de biscoito: biscuit tins; lata de bolacha: biscuit tins;
  lata de chá: tea tins; lata de café: coffee tins; lata de conserva: tin cans; lata de comida: tin cans; lata de atum:
  tuna cans; o holocausto: memorial candles; de holocausto: memorial candles; no holocausto: memorial candles; ao
  holocausto: memorial candles; museu de holocausto: memorial museum; memorial de holocausto: stone memorial; um
  hércules c-130: Hercules transport plane; hércules c-130: Hercules transport plane; c-130 hércules: Hercules transport
  plane; avião hércules: Hercules transport plane; dois hércules: Hercules transport planes; três hércules: Hercules
  transport planes; quatro hércules: Hercules transport planes; cinco hércules: Hercules transport planes; os hércules:
  Hercules transport planes; hércules de fab: Hercules transport plane; hércules de força aérea: Hercules transport
  plane; chifre de fumaça: white smoke trails in the sky; rastro de fumaça: trail of smoke; trilha de fumaça: trail of
  smoke; fio de fumaça: thin trail of smoke; baforada de fumaça: puff of smoke; rolo de fumaça: thick smoke; nuvem de
  fumaça: cloud of smoke; cogumelo de fumaça: mushroom-shaped cloud of smoke; língua de fumaça: thick smoke; radinho:
  small transistor radio; radinho de pilha: small transistor radio; rádio de pilha: small transistor radio; rádio a
  pilha: small transistor radio; rádio portátil: small transistor radio; um fusca: Volkswagen Beetle car; o fusca:
  Volkswagen Beetle car; seu fusca: Volkswagen Beetle car; num fusca: Volkswagen Beetle car; no fusca: Volkswagen Beetle
  car; de fusca: Volkswagen Beetle car; uma kombi: Volkswagen van; a kombi: Volkswagen van; numa kombi: Volkswagen van;
  na kombi: Volkswagen van; de kombi: Volkswagen van; um sobrado: two-story townhouse; o sobrado: two-story townhouse;
  num sobrado: two-story townhouse; no sobrado: two-story townhouse; de sobrado: two-story townhouse; um manifesto:
  printed manifesto; o manifesto: printed manifesto; o manifesto de carga: cargo list; um manifesto de carga: cargo
  list; manifesto de carga: cargo list; o manifesto de navio: ship's cargo list; painel de votação: electronic voting
  board; painel de congresso: electronic voting board; painel de câmara: electronic voting board; painel de senado:
  electronic voting board; painel eletrônico: electronic scoreboard; banco de cadillac: car seat; banco de fusca: car
  seat; banco de caminhão: truck seat; anel de borracha: rubber ring; pedaço de borracha: piece of rubber; tomógrafo: CT
  scanner; ressonância magnética: MRI scanner; ar condicionado: air conditioner; louça pintada: painted pottery; louça
  de barro: clay pottery; lanceiro: long spears; piqueiro: long pikes; arcabuzeiro: old muskets; mosqueteiro: old
  muskets; ciclo de lua: phases of the moon; fase de lua: phases of the moon; anel alaranjado: glowing orange ring; anel
  luminoso: glowing ring; anel de luz: glowing ring; anel de gelo: icy planetary rings; anel planetário: planetary
  rings; disco de acreção: glowing disk around a black hole; teto de caverna: cave ceiling; teto de gruta: cave ceiling;
  bandeira de áustria: Austrian flag; bandeira de alemanha: German flag; bandeira de frança: French flag; bandeira de
  itália: Italian flag; bandeira de espanha: Spanish flag; bandeira de portugal: Portuguese flag; bandeira de
  inglaterra: English flag; bandeira de grã-bretanha: British flag; bandeira de reino unido: British flag; bandeira de
  holanda: Dutch flag; bandeira de bélgica: Belgian flag; bandeira de suíça: Swiss flag; bandeira de suécia: Swedish
  flag; bandeira de noruega: Norwegian flag; bandeira de dinamarca: Danish flag; bandeira de grécia: Greek flag;
  bandeira de turquia: Turkish flag; bandeira de polônia: Polish flag; bandeira de ucrânia: Ukrainian flag; bandeira de
  rússia: Russian flag; bandeira de união soviética: Soviet flag; bandeira de estados unidos: American flag; bandeira de
  canadá: Canadian flag; bandeira de méxico: Mexican flag; bandeira de cuba: Cuban flag; bandeira de argentina:
  Argentine flag; bandeira de uruguai: Uruguayan flag; bandeira de paraguai: Paraguayan flag; bandeira de chile: Chilean
  flag; bandeira de japão: Japanese flag; bandeira de china: Chinese flag; bandeira de índia: Indian flag; bandeira de
  israel: Israeli flag; bandeira de áfrica de sul: South African flag; pirâmide de quéops: Great Pyramid of Giza;
  pirâmide de gizé: pyramids of Giza; pirâmide de quéfren: pyramid of Khafre; pirâmide de miquerinos: pyramid of
  Menkaure; pirâmide de djoser: step pyramid; pirâmide de degrau: step pyramid; pirâmide de vidro: glass pyramid;
  muralha de atlântico: concrete coastal bunkers; lancha de desembarque: landing craft; barcaça de desembarque: landing
  craft; cruz branca: white crosses; cruz de mármore: marble cross; cúpula de vidro: glass dome; cúpula dourada: golden
  dome; cúpula de ouro: golden dome; quadra de squash: squash court; bornal: canvas shoulder bag; soleira: worn
  doorstep; guerra de futebol: soccer ball on a battlefield; adão e eva: Adam and Eve; criação de adão: Sistine Chapel
  fresco; pelo de lontra: thick brown fur; pelo de castor: thick brown fur; pelo de urso: thick fur; pelo de lobo: thick
  fur; pelo de raposa: thick fur; pelo de coelho: soft fur; cauda de castor: flat beaver tail; focinho de porco: pig
  snout; bola caíam: ball in flight; bola caía: ball in flight; bola caiu: ball in flight; bola caíram: ball in flight;
  criado-mudo: bedside table; ursa: bear; ursa-parda: brown bear; urso-pardo: brown bear; urso-negro: black bear; ursa
  maior: Big Dipper stars; ursa menor: Little Dipper stars; acordeom: accordion; carnê: payment booklet; carnê de baile:
  dance card; ponto de ônibus: bus stop; parada de ônibus: bus stop; terreno baldio: vacant lot; o sputnik: Sputnik
  satellite; o sputnik 1: Sputnik satellite; o hubble: Hubble space telescope; lotus preta: black racing car; lotus
  preto: black racing car; carro de lotus: racing car; piloto de lotus: racing car; planta murcharam: withered plants;
  planta murchou: withered plants; planta murcha: withered plants; planta secaram: withered plants; planta morreram:
  withered plants; planta morreu: withered plants; planta seca: withered plants; folha murcha: withered leaves; folha
  murcharam: withered leaves; carregar água: buckets of water; carregava água: buckets of water; carregavam água:
  buckets of water; carregando água: buckets of water; buscar água: buckets of water; buscava água: buckets of water;
  buscavam água: buckets of water; o general inverno: deep snow; prato de leite: saucer of milk; pires de leite: saucer
  of milk; tigela de leite: bowl of milk; pote de mel: honey jar; banho turco: steam bath; cortador de grama: lawn
  mower; casaco de pele: fur coat; cesto de fruta: fruit basket; cesta de fruta: fruit basket; leito dourado: gilded
  bed; selo de faraó: clay seal; néctar: flower nectar; sutiã: brassiere; prótese de perna: prosthetic leg; prótese de
  braço: prosthetic arm; prótese de mão: prosthetic hand; prótese de joelho: knee implant; prótese de nariz: metal nose
  prosthesis; nariz de latão: brass nose prosthesis; nariz de metal: metal nose prosthesis; nariz de prata: silver nose
  prosthesis; tira de tecido: strip of fabric; tira de pano: strip of cloth; tira de couro: leather strap; tira de
  borracha: rubber strap; tira de papel: strip of paper; tira de metal: metal strip; bergantim: two-masted sailing ship;
  clíper: tall sailing ship; leitor de código: barcode scanner; leitor de cartão: card reader; leitor óptico: barcode
  scanner; código de barras: barcode; qr code: QR code; código qr: QR code; jogava go: go board with black and white
  stones; jogar go: go board with black and white stones; jogo de go: go board with black and white stones; partida de
  go: go board with black and white stones; tabuleiro de go: go board with black and white stones; balão atmosférico:
  weather balloon; balão de pesquisa: weather balloon; lata de spray: spray can; ovinho: tiny egg; ovo de borboleta:
  tiny insect eggs; saboneteira: soap dish; bola de latão: brass ball; bola de bronze: bronze ball; bola de metal: metal
  ball; bola de aço: steel ball; bola de chumbo: lead ball; bola de madeira: wooden ball; bola de vidro: glass ball;
  esfera de latão: brass sphere; esfera de bronze: bronze sphere; esfera de chumbo: lead sphere; o nobel: gold medal;
  giroscópio: gyroscope; eletrodo: electrodes; anel de diamante: diamond ring; barraca de cachorro-quente: hot dog
  stand; fábrica de queijo: cheese dairy; espada em mão: drawn sword; espada na mão: drawn sword; implante coclear:
  cochlear implant; o nobel de medicina: gold medal; o nobel de física: gold medal; o nobel de química: gold medal; o
  nobel de literatura: gold medal; o nobel de economia: gold medal; o nobel de paz: gold medal; nobel de economia: gold
  medal; prótese de madeira: wooden prosthetic leg; mural de escola: notice board; mural de recado: notice board; mural
  de cortiça: cork board; folha no mural: notice board; debruçado na prancheta: drawing board; debruçada na prancheta:
  drawing board; debruçado sobre a prancheta: drawing board; mesa de desenho: drawing board; balcão de cozinha: kitchen
  counter; balcão de loja: shop counter; balcão de padaria: shop counter; balcão de farmácia: pharmacy counter; balcão
  de pedra: stone balcony; serpentina gelada: cold metal coils; serpentina de refrigeração: cold metal coils; serpentina
  de papel: paper streamers; serpentina e confete: paper streamers; confete e serpentina: paper streamers; borracha de
  apagar: eraser; borracha de lápis: eraser; buraco de golfe: golf hole; armazém de secos: general store; cofre
  refrigerado: cold storage room; cofre de semente: seed vault; cofre de sementes: seed vault; cortada em palito: food
  cut into sticks; cortado em palito: food cut into sticks; dança de salão: ballroom; caixa de areia: box of sand; juízo
  final: painting of the Last Judgment; ninfeia: water lilies; nenúfar: water lilies; mastro de bandeira: flagpole;
  parapeito: parapet; parapeito de janela: window sill; peitoril: window sill; tubérculo: tubers; cortiça: cork; purê de
  batata: mashed potatoes; vestido de noite: evening gown; vestido de festa: evening gown; vestido de baile: ball gown;
  puxador de gaveta: drawer knob; puxador de porta: door handle; fecho éclair: zipper; vidro de esmalte: nail polish
  bottle; frasco de esmalte: nail polish bottle; sapato de prego: spiked running shoes; máquina de waffle: waffle iron;
  waffle: waffles; copo de absinto: glass of absinthe; garrafa de absinto: bottle of absinthe; guache: paint; aquecedor:
  heater; aquecedor solar: solar water heater; pote de cola: pot of glue; tubo de tinta: paint tubes; torrada com
  manteiga: buttered toast; letreiro luminoso: neon sign; prancheta na mão: clipboard; chocalho roubado: cattle bells;
  chocalho no pescoço: cattle bells; chocalho de cascavel: rattlesnake tail; guizo de cascavel: rattlesnake tail;
  cincerro: cattle bell; pequeno mamífero: small furry mammal; mamífero pequeno: small furry mammal; primeiro mamífero:
  small furry mammal; irídio: silvery metal sample; o estripador: shadowy figure in dark alley; jack o estripador:
  shadowy figure in dark alley; capacete com chifre: horned helmet; capacete de chifre: horned helmet; capacete com asa:
  winged helmet; escada de madeira: wooden steps; escada de pedra: stone steps; escada de ferro: iron steps; deus sol:
  sun god statue; deus de sol: sun god statue; flagelante: knotted whip; gengis khan: Genghis Khan; assassino em série:
  case files; serial killer: case files; máscara de oxigênio: oxygen mask; crampon: climbing crampons; cabeça de dragão:
  carved dragon head; casa de turfa: turf house; chifre de hidromel: drinking horn; vela púrpura: purple sails; vela
  estranha no horizonte: sails on the horizon; molho de peixe: clay jars of fish sauce; pastores alemães: German
  shepherd dog; filhote de pastor alemão: German shepherd puppy; hotel flutuante: large passenger ship; palácio
  flutuante: large passenger ship; fortaleza flutuante: warship; fábrica flutuante: factory ship; laboratório flutuante:
  research ship; restaurante flutuante: floating restaurant; escola flutuante: floating school; apodreciam no porão:
  ship's hold; apodrecia no porão: ship's hold; apodreceu no porão: ship's hold; apodreceram no porão: ship's hold;
  porão de avião: aircraft cargo hold; traje inchou: space suit; traje espacial inchou: space suit; kilt: pleated kilt;
  saiote de bailarina: ballet tutu; saiote de tule: ballet tutu; saiote de palha: grass skirt; saia de palha: grass
  skirt; pente: comb; pente de bala: rifle magazine; pente de munição: rifle magazine; pente de pistola: pistol
  magazine; pente de fuzil: rifle magazine; pente de metralhadora: machine gun magazine; guerra de pente: smashed shop
  front; praça tiradentes: public square; rua tiradentes: street; avenida tiradentes: wide avenue; palácio tiradentes:
  palace; praça getúlio vargas: public square; rua getúlio vargas: street; avenida getúlio vargas: wide avenue; colégio
  pedro ii: old school building; colégio dom pedro ii: old school building; praça pedro ii: public square; teatro pedro
  ii: opera house; tardígrado: tardigrade; filoxera: phylloxera insects on a vine root; ananás: pineapples; cerda: stiff
  bristles; cerda de javali: boar bristles; cerda de porco: pig bristles; pelo de porco: pig bristles; pelo de javali:
  boar bristles; pelo de cavalo: horsehair; pelo de cabra: goat hair; pelo de cachorro: dog hair; pelo de gato: cat
  hair; prata dourada: gilded silver; terçado: machete; bétula: birch tree; pianola: player piano; pastor-belga: Belgian
  shepherd dog; boto-cor-de-rosa: pink river dolphin; tucuxi: grey river dolphin; toninha: small grey dolphin; tainha:
  mullet fish; tarrafa: round casting net; robalo: sea bass fish; garoupa: grouper fish; corvina: croaker fish; fórceps:
  surgical forceps; mesa cirúrgica: operating table; mesa operatória: operating table; mesa de autópsia: autopsy table;
  gráfico de barra: bar chart; gráfico de linha: line chart; pedido de casamento: engagement ring; carro de mão vazia:
  car; carro de mão dada: car; cumulonimbus: towering storm cloud; cumulus: white heaped clouds; cirrus: wispy high
  clouds; stratus: low grey clouds; ácaro: mite; kakapo: green kakapo parrot; cacatua: cockatoo; calopsita: cockatiel;
  barra de platina: platinum bar; bicarbonato: baking soda; bambuzal: bamboo grove; funcionário de banco: bank counter;
  funcionária de banco: bank counter; agência de banco: bank building; assaltou um banco: bank building; assaltaram um
  banco: bank building; assaltar um banco: bank building; roubou um banco: bank building; roubaram um banco: bank
  building; roubar um banco: bank building; carne de panela: pot of meat stew; carne de lata: canned meat; carne de
  churrasco: grilled meat; carne de charque: dried meat; casca de gelo: thin ice; dente de engrenagem: gear teeth; parou
  diante de quadro: framed painting; parava diante de quadro: framed painting; pararam diante de quadro: framed
  painting; parar diante de quadro: framed painting; mosca tsé-tsé: tsetse fly; arame de latão: brass wire; estação de
  bombeamento: water pumping station; bigode falso: fake mustache; cordão de seda: silk cord; cordão de ouro: gold
  chain; cunha de madeira: wooden wedge; cunha de ferro: iron wedge; tronco rachado: split log; eixo dianteiro: car
  axle; eixo traseiro: car axle; óculos escuros: sunglasses; equilibrista: tightrope; hussardo: hussar uniform; carpete:
  carpet; laguinho: small pond; rosário de ilha: string of small islands; rosário de ilhota: string of small islands;
  colar de ilha: string of small islands; colar de ilhota: string of small islands; cordão de ilha: string of small
  islands; bastão de dinamite: dynamite sticks; omoplata: shoulder blade bone; pelagem: animal fur; coberto de ouro:
  gold-plated surface; hexágono coberto de ouro: gold-plated hexagonal mirrors; ferrão de arraia: stingray spine;
  nebulosa de carina: Carina nebula; nebulosa de órion: Orion nebula; nebulosa de águia: Eagle nebula; cano de barro:
  clay pipe; vale marineris: vast red canyon on Mars; pasta de caso: paper case folder; anel de urano: rings of Uranus;
  anel de júpiter: rings of Jupiter; nebulosa de hélice: Helix nebula; escudo solar: silver sunshield; espelho
  hexagonal: hexagonal mirrors; vela de niña: caravel sails; vela de pinta: caravel sails; niña e pinta: caravels; pinta
  e niña: caravels; mary rose: warship Mary Rose; hms terror: sailing ship; hms erebus: sailing ship; os pistons:
  basketball players; os lakers: basketball players; os celtics: basketball players; detroit pistons: basketball
  players; concurso de enterrada: basketball hoop; linha de lance livre: basketball court; baleia-azul: blue whale;
  camarãozinho: small shrimp; katrina: Hurricane Katrina; toda bretanha: Britain; rei de bretanha: Britain; bretanha
  romana: Roman Britain; máscara contra gás: gas mask; máscara antigás: gas mask; bomba para tirar água: water pump;
  bomba para puxar água: water pump; gota de solda: drop of solder; suprema corte: supreme court building; príncipe de
  troia: Trojan prince; basílica de são pedro: St. Peter's Basilica; aguapé: water hyacinths; tuiuiú: jabiru stork;
  patim de roda: roller skates; cargueiro: cargo ship; máscara contra o gás: gas mask; toda a bretanha: Britain; vestido
  de presidiário: striped prison uniform; vestida de presidiária: striped prison uniform; vestidos de presidiário:
  striped prison uniforms; fantasiado de presidiário: striped prison uniform; roupa de presidiário: striped prison
  uniform; vestido de coelho: rabbit costume; vestido de palhaço: clown costume; vestido de papai noel: Santa Claus
  costume; brasília amarela: yellow Volkswagen Brasilia car; brasília velha: old Volkswagen Brasilia car; volkswagen
  brasília: Volkswagen Brasilia car; parou diante de tela: television set; parou diante de televisão: television set;
  parou diante de tv: television set; carta datilografada: typewritten letter; bilhete datilografado: typewritten note;
  texto datilografado: typewritten page; página datilografada: typewritten page; folha datilografada: typewritten page;
  pessoas às salas: movie theater seats; público às salas: movie theater seats; espectadores às salas: movie theater
  seats; doutor ulysses: Ulysses Guimaraes; doutor getúlio: Getulio Vargas; doutor tancredo: Tancredo Neves; doutor
  sócrates: footballer Socrates; baqueta: drumsticks; turmalina: tourmaline crystals; torta na cara: cream pie; cães
  farejadores: search dogs; rua de belo horizonte: streets of Belo Horizonte; ruas de belo horizonte: streets of Belo
  Horizonte; chevette: Chevrolet Chevette car; muralha escura: towering wave; corrente de navio: heavy anchor chain;
  manta de alumínio: foil blankets; cama de casal: double bed; povo bajau: free divers underwater; alvéolo pulmonar:
  anatomical drawing of lungs; alvéolo: anatomical drawing of lungs; traqueia: anatomical drawing of lungs;
  lontra-marinha: sea otter; caranguejo-uçá: mangrove crab; pinha: pine cones; pombo-correio: homing pigeon; natrão:
  white salt crystals; embalsamador: linen wrappings; vaso canopo: canopic jars; vaso canópico: canopic jars; tribunal
  de morto: weighing scales; tribunal de osíris: weighing scales; vila à beira-mar: seaside villa; copo de madeira:
  wooden cup; copo de prata: silver cup; copo de ouro: golden cup; copo de chifre: drinking horn; modelo t: Ford Model T
  car; ford t: Ford Model T car; roda de bicicleta: bicycle wheels; motor de dois cavalo: engine; motor de quatro
  cavalo: engine; motor de oito cavalo: engine; motor de dez cavalo: engine; motor de doze cavalo: engine; motor de
  quinze cavalo: engine; motor de vinte cavalo: engine; motor de trinta cavalo: engine; motor de quarenta cavalo:
  engine; motor de cinquenta cavalo: engine; motor de cem cavalo: engine; motor de duzentos cavalo: engine; dormir em
  saco: sleeping bags; dormem em saco: sleeping bags; dormiam em saco: sleeping bags; letreiro de néon: neon signs; fita
  de papel perfurado: punched paper tape; peroba: tall hardwood tree; taquara: bamboo; pluviômetro: rain gauge;
  lazareto: old quarantine house; borduna: wooden war club; piaçava: palm fiber; coxilha: rolling grassland hills;
  erval: yerba mate trees; garimpo: mining pit; trouxa de roupa: cloth bundle; trouxa na cabeça: cloth bundle; móvel de
  jacarandá: dark wooden furniture; lanterna veneziana: paper lanterns; farinha de guerra: cassava flour; armadeira:
  wandering spider; aranha-armadeira: wandering spider; caranguejeira: tarantula; aranha-caranguejeira: tarantula;
  tarântula: tarantula; aranha-marrom: brown recluse spider; louva-a-deus: praying mantis; musaranho: shrew; dioneia:
  Venus flytrap; drósera: sundew plant; nepentes: pitcher plant; coruja-das-torres: barn owl; suindara: barn owl;
  rasga-mortalha: barn owl; saltador-do-lodo: mudskipper; tiktaalik: prehistoric lobe-finned fish; içá: winged ant;
  tanajura: winged ant; atena: Athena; planta carnívora: carnivorous plant; planta insetívora: carnivorous plant; jardim
  de fungo: white fungus; rainha cupim: queen termite; jipe de marte: Mars rover; minotauro: Minotaur; tufão: typhoon
  storm clouds; freixo: ash tree; castelo de buda: Buda Castle; parede de barra de prata: stacked silver bars; parede de
  barra de ouro: stacked gold bars; livro de cinco anel: old Japanese manuscript; embaixada de hitler: embassy facade;
  contorno de casa: traces of old foundations; cidade proibida: Forbidden City; piloto de caça morto: fighter plane;
  piloto de caça abatido: fighter plane; piloto de caça ferido: fighter plane; sala aceitaram exibir: movie theater
  seats; sala exibiram: movie theater seats; sala exibiam: movie theater seats; navio quebra-gelo: icebreaker; gigante
  vermelha: red giant star; pedestal de microfone: microphone stand; máquina de milk-shake: milkshake machine; gare de
  l'est: Paris train station; vagão-restaurante: dining car; tigre-de-bengala: Bengal tiger; milk-shake: milkshake
  glass; exército de barro: clay warrior statues; filme revelado: developed photographic film; fio de cabelo: strand of
  hair; carroça de fazenda: farm wagon; duque de wellington: Duke of Wellington; ricardo coração de leão: Richard the
  Lionheart; domo de rocha: Dome of the Rock; dínamo: electric dynamo; fonógrafo: phonograph; pendrive: USB flash drive;
  aipo: celery; córnea: human eye; retina: anatomical drawing of an eye; íris: human eye; nervo óptico: anatomical
  drawing of an eye; glóbulo vermelho: red blood cells; glóbulo branco: white blood cells; medula óssea: bone marrow;
  óculos de natação: swimming goggles; óculos de mergulho: diving goggles; porão de vapor: ship's hold; porão de navio:
  ship's hold; malagueta: red chili peppers; visco: mistletoe; tipoia: arm sling; sorveteiro: ice cream cart; amazon:
  stacked cardboard parcels; haiyan: typhoon clouds; estúdio de sun: recording studio; sun records: Sun Records
  recording studio; sun studio: recording studio; poço em chama: burning oil well; poço incendiado: burning oil well;
  cama: bed; moeda derreteu: piles of banknotes; casa de marimbondo: wasp nest; teiú: large tegu lizard; calango: small
  lizard; seriema: long-legged seriema bird; foca-leopardo: leopard seal; mocó: rock cavy; dinheiro pela janela: piles
  of money; lançou os ferros: ship's anchor; lançaram os ferros: ship's anchor; lançar os ferros: ship's anchor; lançou
  ferro: ship's anchor; lançaram ferro: ship's anchor; lançar ferro: ship's anchor; levantou ferros: ship's anchor;
  levantaram ferros: ship's anchor; levantar ferros: ship's anchor; chave geral: electric switch; chave elétrica:
  electric switch; chave de luz: electric switch; chave de ignição: car key; caldo quente: bowl of soup; mel de engenho:
  dark syrup; mel de cana: dark syrup; fita de cotação: ticker tape; fita de bolsa: ticker tape; casa morgan: bank
  building; casa rothschild: bank building; casa bancária: bank building; us steel: steel mill; chumbo de telhado: lead
  roof; chumbo de gasolina: fuel pump; chumbo na gasolina: fuel pump; tipo de chumbo: metal printing type; carro
  abre-alas: carnival float; abre-alas: carnival float; cemitério de trem: rusting abandoned trains; cemitério de
  locomotiva: rusting steam locomotives; cemitério de vagão: rusting train cars; cemitério de carro: wrecked cars in a
  junkyard; cemitério de ônibus: rusting buses; cemitério de pneu: heap of tires; cemitério de barco: ship graveyard;
  leito de rio negro: river bed; leito de rio amarelo: river bed; leito de rio vermelho: river bed; leito de rio branco:
  river bed; chaminé de vulcão: volcanic vent; chaminé de magma: volcanic vent; chaminé magmática: volcanic vent; mil
  válvulas: vacuum tubes; válvula queimada: vacuum tubes; café cereja: coffee cherries; rua de cafezal: rows of coffee
  bushes; rua de canavial: sugar cane field; banco de brasil: Banco do Brasil building; banco de inglaterra: bank
  building; banco de frança: bank building; banco de portugal: bank building; banco de espanha: bank building; banco de
  itália: bank building; banco de japão: bank building; banco de nordeste: bank building; banco nacional: bank building;
  banco mundial: bank building; linha de alta tensão: power lines; fio de alta tensão: power lines; cabo de alta tensão:
  power lines; um raio atingiu: lightning bolt; um raio caiu: lightning bolt; raios caíram: lightning bolt; divisão de
  tanque: battle tanks; coluna de tanque: battle tanks; batalha de tanque: battle tanks; peça de artilharia: artillery
  gun; ovo quente: boiled egg; leoa: lioness; pororoca: tidal bore wave; voadeira: aluminum motorboat; banco de
  amazônia: bank building; disco flexível: floppy disk; módulo águia: lunar module Eagle; o columbia: spacecraft
  Columbia; no columbia: spacecraft Columbia; carro de mangueira: carnival float; carro de portela: carnival float;
  carro de beija-flor: carnival float; desfile de mangueira: carnival parade; desfile de portela: carnival parade; o
  opala: Chevrolet Opala car; um opala: Chevrolet Opala car; seu opala: Chevrolet Opala car; num opala: Chevrolet Opala
  car; no opala: Chevrolet Opala car; chevrolet opala: Chevrolet Opala car; ford corcel: Ford Corcel car; o uno: Fiat
  Uno car; um uno: Fiat Uno car; num uno: Fiat Uno car; fiat uno: Fiat Uno car; volkswagen gol: Volkswagen Gol car;
  motor de fusca: car engine; vendia bala: candies; vender bala: candies; vende bala: candies; vendendo bala: candies;
  bala de coco: coconut candies; bala de hortelã: mint candies; bala de caramelo: caramel candies; bala de mel: honey
  candies; pacote de bala: candies; o rei sol: King Louis XIV; ao rei sol: King Louis XIV; de rei sol: King Louis XIV; o
  palmeiras: Palmeiras soccer team; no palmeiras: Palmeiras soccer team; pelo palmeiras: Palmeiras soccer team; o vasco:
  Vasco soccer team; o vasco de gama: Vasco soccer team; no vasco: Vasco soccer team; pelo vasco: Vasco soccer team;
  boca juniors: Boca Juniors soccer team; operação barbarossa: German tanks on the Russian steppe; operação overlord:
  landing craft off Normandy; operação tempestade no deserto: battle tanks in the desert; tanque tigre: German Tiger
  tank; tanque panther: German Panther tank; tanque sherman: American Sherman tank; linha maginot: concrete border
  bunkers; linha gótica: German mountain bunkers; linha siegfried: concrete anti-tank obstacles; o general mann:
  troopship General Mann; de general mann: troopship General Mann; no general mann: troopship General Mann; senta a pua:
  Brazilian fighter planes; largo de são francisco: old city square; largo de machado: old city square; largo de
  carioca: old city square; embarcaram no vapor: steamship; embarcar no vapor: steamship; poderoso chefão: mafia boss in
  a dark office; mágico de oz: yellow brick road; pagador de promessa: man carrying a wooden cross; palma de ouro:
  golden palm trophy; jipe curiosity: Mars rover Curiosity; jipe perseverance: Mars rover Perseverance; jipe
  opportunity: Mars rover Opportunity; vila militar: military barracks; o repórter esso: old wooden radio; de repórter
  esso: old wooden radio; no repórter esso: old wooden radio; base aérea: military air base; vale de pó: Po Valley; o
  boca juniors: Boca Juniors soccer team; cantando na chuva: dancer with an umbrella in the rain; as três marias: three
  bright stars in a row; cinturão de órion: three bright stars in a row; nebulosa cabeça de cavalo: Horsehead Nebula;
  holandês voador: ghost ship with torn sails; edifício joelma: high-rise building; edifício andraus: high-rise
  building; viaduto de chá: city viaduct; via anchieta: mountain highway; via dutra: highway; a jovem guarda: pop band
  on a television stage; na jovem guarda: pop band on a television stage; o rei leão: lion on a rock; colibri:
  hummingbird; caracará: caracara falcon; colhereiro: pink spoonbill; socó: small heron; jaburu: jabiru stork; mutum:
  black curassow bird; jacutinga: black and white guan bird; inhambu: tinamou bird; nambu: tinamou bird; asa-branca:
  wild gray pigeon; arara-azul: blue hyacinth macaw; arara-vermelha: red macaw; arara-canindé: blue and yellow macaw;
  maritaca: green parakeet; tiê-sangue: bright red tanager bird; galo-da-serra: bright orange cock-of-the-rock bird;
  uirapuru: small Amazon songbird; curió: small dark songbird; arara azul: blue hyacinth macaw; guará vermelho: scarlet
  ibis; tatu-bola: three-banded armadillo; tatu-canastra: giant armadillo; tamanduá-bandeira: giant anteater;
  tamanduá-mirim: small anteater; muriqui: woolly spider monkey; mico-leão: golden lion tamarin; macaco-aranha: spider
  monkey; macaco-barrigudo: woolly monkey; gato-do-mato: spotted wildcat; gato-maracajá: spotted wildcat;
  cachorro-vinagre: bush dog; onça-preta: black jaguar; suçuarana: puma; caititu: peccary; veado-campeiro: pampas deer;
  cervo-do-pantanal: marsh deer; jacaré-açu: black caiman; jacaré-do-papo-amarelo: broad-snouted caiman; surucucu:
  bushmaster snake; cobra-coral: coral snake; coral-verdadeira: coral snake; cágado: freshwater turtle;
  tartaruga-da-amazônia: giant river turtle; tracajá: river turtle; quelônio: turtle; candiru: tiny slender catfish;
  poraquê: electric eel; piraíba: giant catfish; raia-manta: manta ray; borrachudo: biting black fly; muriçoca:
  mosquito; mosquito-palha: sandfly; varejeira: blowfly; taturana: spiny caterpillar; mamangava: bumblebee;
  escorpião-amarelo: yellow scorpion; tocandira: bullet ant; tucandeira: bullet ant; mico leão: golden lion tamarin;
  ipê-amarelo: yellow flowering trumpet tree; ipê-roxo: purple flowering trumpet tree; jatobá: tall jatoba tree;
  embaúba: slender cecropia tree; copaíba: copaiba tree; buritizeiro: buriti palm tree; babaçu: babassu palm tree;
  carnaúba: carnauba palm tree; carnaubeira: carnauba palm tree; cera de carnaúba: carnauba wax; açaizeiro: acai palm
  tree; dendezeiro: oil palm tree; tucumã: orange palm fruits; pupunha: peach palm fruits; palmeira-imperial: tall royal
  palm tree; palmeira imperial: tall royal palm tree; cupuaçu: brown cupuacu fruit; jenipapo: genipap fruit; pequi:
  yellow pequi fruits; umbu: small green fruits; agave: agave plants; camalote: floating water hyacinths; sapopema:
  giant buttress roots; taboa: cattail reeds; capim-dourado: golden grass; sempre-viva: dried white wildflowers;
  quaresmeira: purple flowering tree; flamboyant: red flowering flame tree; goiabeira: guava tree; pitangueira: small
  fruit tree; acerola: acerola cherries; carambola: star fruits; abacateiro: avocado tree; mamoeiro: papaya tree;
  gameleira: giant fig tree; macaxeira: cassava; aipim: cassava; algodoal: cotton field; laranjal: orange grove;
  castanhal: Brazil nut tree grove; buritizal: buriti palm grove; carnaubal: palm grove; palmeiral: palm grove;
  coqueiral: coconut palm grove; cacaueiro: cacao tree; mamona: castor bean plants; palma-forrageira: prickly pear
  cactus; palma forrageira: prickly pear cactus; pés de café: coffee bushes; pés de manga: mango trees; pés de laranja:
  orange trees; pés de cacau: cacao trees; pés de milho: corn stalks; pés de pimenta: pepper plants; pés de guaraná:
  guarana plants; pés de porco: pig trotters; pés descalços: pair of bare feet; pé de jabuticaba: jabuticaba tree; pé de
  goiaba: guava tree; pé de caju: cashew tree; pé de jaca: jackfruit tree; pé de uva: grapevine; pés de uva: grapevines;
  pé de algodão: cotton plants; pés de algodão: cotton plants; pés de seringueira: rubber trees; mudas de café: coffee
  seedlings; mudas de árvore: tree saplings; mudas de bananeira: banana seedlings; mudas de roupa: folded clothes;
  lavoura de soja: soybean field; lavoura de milho: corn field; lavoura de trigo: wheat field; lavoura de arroz: rice
  field; lavoura de café: coffee plantation; lavoura de algodão: cotton field; lavoura de cana: sugar cane field;
  plantação de soja: soybean field; plantação de milho: corn field; plantação de trigo: wheat field; plantação de arroz:
  rice field; plantação de café: coffee plantation; plantação de algodão: cotton field; plantação de cana: sugar cane
  field; plantação de banana: banana plantation; plantação de cacau: cacao plantation; plantação de fumo: tobacco field;
  plantação de tabaco: tobacco field; plantação de batata: potato field; plantação de uva: vineyard; debaixo de
  mangueira: large mango tree; debaixo de uma mangueira: large mango tree; embaixo de uma mangueira: large mango tree;
  mangueira centenária: large old mango tree; abará: steamed bean cakes in banana leaves; beiju: tapioca flatbread;
  pirão: bowl of thick fish porridge; tutu de feijão: mashed beans; baião de dois: rice and beans; baião-de-dois: rice
  and beans; carne-de-sol: dried meat; galinhada: yellow rice with chicken; buchada: bowl of goat stew; sarapatel: bowl
  of dark stew; rabada: oxtail stew; barreado: clay pot of meat stew; tereré: cold mate tea in a horn cup;
  caldo-de-cana: sugar cane juice; quentão: hot spiced drink; esfirra: small open meat pies; quibe: fried kibbeh;
  paçoca: crushed peanut candy; pé-de-moleque: peanut brittle; pé de moleque: peanut brittle; doce-de-leite: caramel
  spread jar; pão de queijo: small round cheese breads; queijo coalho: grilled cheese on sticks; paella: pan of paella;
  lámen: bowl of ramen noodles; yakisoba: fried noodles with vegetables; tofu: tofu blocks; kimchi: bowl of kimchi;
  burrito: burritos; guacamole: bowl of guacamole; ceviche: bowl of ceviche; requeijão: jar of cream cheese; fondue: pot
  of melted cheese; omelete: omelet; tequila: bottle of tequila; tipiti: woven cassava press; escapamento: car exhaust
  pipe; freio de mão: handbrake lever; freio de emergência: emergency brake lever; pedal de freio: brake pedal; bateria
  de carro: car batteries; corrente arrebentou: broken iron chain; corrente de moto: motorcycle chain; fio desencapado:
  exposed electric wire; linha de transmissão: power lines; lâmpada fria: fluorescent lamps; boias salva-vidas:
  lifebuoys; bombas trabalham: water pumps; bombas trabalhavam: water pumps; bomba hidráulica: water pump; radar
  meteorológico: weather radar dome; silo nuclear: missile silo; silo de míssil: missile silo; bate-estaca: pile driver;
  vergalhão: steel reinforcing bars; caminhão-betoneira: concrete mixer truck; caminhão betoneira: concrete mixer truck;
  caminhão-tanque: tank truck; caminhão tanque: tank truck; perfuratriz: drilling rig; tuneladora: tunnel boring
  machine; tatuzão: tunnel boring machine; semeadeira: seeding machine; descaroçador: cotton gin; monjolo: wooden
  water-powered grain pounder; azenha: water mill; torquês: iron pincers; locomotiva a vapor: steam locomotive; ônibus
  escolar: yellow school bus; ônibus de dois andares: double-decker bus; cadeirinha de arruar: sedan chair;
  carro-de-boi: ox cart; carroção: covered wagon; tílburi: light horse carriage; landau: open horse carriage; lambreta:
  vintage motor scooter; velocípede: early pedal bicycle; micro-ônibus: minibus; litorina: old railcar; baleeira:
  whaleboat; tumbeiro: slave ship; paquete: old steamship; hovercraft: hovercraft; jet-ski: jet ski; parapente:
  paraglider; triplano: vintage triplane; monoplano: early monoplane; trem-de-pouso: landing gear; tanques atolaram:
  battle tank; tanques avançaram: battle tank; tanques avançavam: battle tank; tanques entraram: battle tank; tanques
  cercaram: battle tank; tanques cruzaram: battle tank; tanques atravessaram: battle tank; tanques invadiram: battle
  tank; tanques tomaram: battle tank; tanques ocuparam: battle tank; tropa de burro: pack mules in a line; tropa de
  mula: pack mules in a line; trabuco arremessava: trebuchet; trabuco lançava: trebuchet; trabuquete: trebuchet; casaca:
  tailcoat; corpete: laced bodice; ceroula: long underwear; botina: ankle boots; touca: cloth cap; mantilha: lace
  mantilla; pincenê: pince-nez eyeglasses; hijab: headscarf; bombacha: baggy gaucho trousers; tricórnio: three-cornered
  hat; chapéu-coco: bowler hat; chapéu coco: bowler hat; chapéu-panamá: white panama hat; chapéu panamá: white panama
  hat; meia-calça: tights; leque de marfim: ivory hand fan; leques de marfim: ivory hand fans; leque de pena: feather
  hand fan; usavam vestidos: dresses; usando vestidos: dresses; usar vestidos: dresses; vestiam vestidos: dresses; botas
  de cano longo: tall leather boots; botas de cano alto: tall leather boots; saias compridas: long skirts; saias curtas:
  short skirts; saias de palha: grass skirts; saia rodada: wide flared skirt; saias rodadas: wide flared skirts; calças
  jeans: blue jeans; meias de náilon: nylon stockings; meias de nylon: nylon stockings; argola de ferro: heavy iron
  ring; um berrante: cattle horn trumpet; o berrante: cattle horn trumpet; ganzá: metal shaker; repique: small samba
  drum; repinique: small samba drum; pífano: bamboo flute; caxixi: woven basket rattle; bumbo: bass drum; radiola:
  record player; realejo: barrel organ; ukulele: ukulele; gaita-de-fole: bagpipes; clavicórdio: clavichord; mosaico
  mostra: mosaic; casa de fundição: colonial gold foundry; casa de moeda: coin mint; casa de farinha: cassava flour
  mill; heliponto: rooftop helipad; porta de igreja: church door; taba: thatched indigenous village; uma oca: thatched
  indigenous house; iglu: igloo; no planetário: planetarium dome; coreto: bandstand; pinguela: log footbridge; empório:
  grocery shop; ponte-levadiça: drawbridge; chão rachado: cracked dry earth; terra rachada: cracked dry earth; solo
  rachado: cracked dry earth; barro rachado: cracked dry earth; encontro de água: dark and muddy rivers meeting; gêiser:
  erupting geyser; voçoroca: deep erosion gully; despenhadeiro: cliff; outeiro: hill; chapadão: plateau; dolina:
  sinkhole; cenote: sinkhole pool; cascatas: waterfalls; olho-d'água: water spring; ribeirão: stream; taiga: snowy
  conifer forest; enxurrada: rushing floodwater; cabeça-d'água: flash flood; cerração: thick fog; aurora-boreal: aurora
  borealis; estrela-cadente: shooting star; piracema: fish leaping upstream; queda de água: waterfall; um raio partiu:
  lightning bolt; copo americano: small ribbed drinking glass; empinava um papagaio: paper kite; empinar um papagaio:
  paper kite; soltar papagaio: paper kite; soltava papagaio: paper kite; caminhão pau de arara: open truck with wooden
  benches; ovo de inhambu: bird eggs; ovo de codorna: quail eggs; ovo de pássaro: bird eggs; ovo de ave: bird eggs; ovo
  de ema: large bird eggs; gládio: Roman sword; cimitarra: curved sword; pilum: Roman javelin; maça: spiked mace;
  bombarda: medieval cannon; coldre: leather holster; fivela: metal buckle; viseira: helmet visor; tanga: loincloth;
  chalupa: small sailing sloop; carraca: large old sailing ship; birreme: ancient war galley; galeota: oared galley
  boat; dhow: Arab sailing dhow; tombadilho: ship's deck; velame: ship's sails; cordame: ship's rigging; hidrofone:
  underwater microphone; baixio: shallow sandbank; vau: shallow river crossing; odre: leather wineskin; caravançarai:
  desert caravanserai; caravançará: desert caravanserai; caravanserai: desert caravanserai; katiusha: truck-mounted
  rocket launcher; katyusha: truck-mounted rocket launcher; cidadela: stone citadel; cavalariça: horse stable;
  necrópole: ancient burial ground; friso: carved stone frieze; transepto: cathedral interior; ceifadeira: harvesting
  machine; dobrão: gold doubloon; denário: Roman silver coin; sestércio: Roman coin; dracma: ancient Greek coin; florim:
  gold florin; butim: pile of looted valuables; botim: pile of looted valuables; flâmula: pennant; almofada: cushion;
  torniquete: leg tourniquet; abelha: bee; baleia: whale; boi: ox; elefante: elephant; flor: flower; galinha: hen;
  tartaruga: turtle; vaca: cow; gordura de porco: pork fat; couro de porco: pig leather; pele de coelho: rabbit fur;
  carne de coelho: rabbit meat; carne de macaco: monkey meat; óleo de peixe: fish oil; osso de peixe: fish bones; osso
  de cavalo: horse bones; pena de papagaio: parrot feathers; pele de animal: animal pelts; comércio de pele: fur pelts;
  caçador de pele: fur pelts; mercador de pele: fur pelts; fardo de pele: bales of fur pelts; pele de castor: beaver
  pelts; roupa de pele: fur clothes; bota de pele: fur boots; tenda de pele: hide tent; torre de cerco: wooden siege
  tower; torre de assédio: wooden siege tower; máquina de cerco: wooden siege engine; escada de assalto: wooden siege
  ladder; martelo de guerra: war hammer; machado de guerra: battle axe; arco longo: longbow; arco composto: curved horn
  bow; arco de chifre: curved horn bow; arco mongol: curved horn bow; arco curto: short bow; virote de besta: crossbow
  bolts; flecha de besta: crossbow bolts; funda de couro: leather sling; bainha de couro: leather scabbard; bainha de
  espada: sword scabbard; bainha de katana: samurai sword scabbard; peitoral de bronze: bronze breastplate; peitoral de
  ferro: iron breastplate; peitoral de aço: steel breastplate; peitoral de couro: leather breastplate; peitoral de ouro:
  golden chest ornament; pistola de pederneira: antique flintlock pistol; escudo de madeira: wooden shield; escudo de
  bronze: bronze shield; escudo de couro: leather shield; escudo de ferro: iron shield; escudo redondo: round shield;
  escudo retangular: rectangular shield; escudo e lança: shield and spear; lança e escudo: spear and shield; espada e
  escudo: sword and shield; escudo e espada: sword and shield; capa vermelha: red cape; capa de lã: woolen cloak; capa
  de pele: fur cloak; manto púrpura: purple cloak; toga púrpura: purple robe; túnica púrpura: purple tunic; véu preto:
  black veil; véu branco: white veil; véu de seda: silk veil; chapéu de três ponta: three-cornered hat; figura de proa:
  carved wooden figurehead; barco a remo: wooden rowing boat; galera romana: Roman galley ship; vapor de roda: paddle
  steamer; alto de gávea: ship's lookout mast; vela de gávea: ship's topsail; casco de madeira: wooden ship's hull;
  casco de ferro: iron ship's hull; casco partido: broken ship's hull; casco virado: overturned hull; balsa de lona:
  life raft; balsa de borracha: rubber life raft; agarrado a uma balsa: life raft; carga de profundidade: naval depth
  charge; mina marítima: naval mine; mina submarina: naval mine; mina flutuante: naval mine; mina magnética: naval mine;
  barreira de gelo: ice cliff; tanque queimado: burnt battle tank; tanque destruído: ruined battle tank; tanque atolado:
  battle tank in mud; tanque incendiado: burning battle tank; tanque capturado: battle tank; blindado alemão: German
  armored vehicle; caça abatido: crashed fighter plane; bomba incendiária: incendiary bomb casing; abrigo de concreto:
  concrete bunker; abrigo subterrâneo: underground shelter; abrigo de pedra: stone shelter; abrigo de madeira: wooden
  shelter; abrigo improvisado: makeshift shelter; abrigo nuclear: underground shelter; posto de observação: lookout
  post; posto de comando: command post; posto de guarda: guard post; posto avançado: remote outpost; barris de pólvora:
  powder kegs; marco de pedra: carved stone marker; padrão de pedra: carved stone pillar; corrente grossa: thick iron
  chain; corrente pesada: heavy iron chain; círculo de pedra: stone circle; pilha de pedra: pile of stones; pilha de
  osso: pile of bones; pilha de crânio: pile of skulls; lasca de pedra: stone flakes; lasca de sílex: flint flakes;
  lasca de madeira: wood splinters; vaso de alabastro: alabaster jar; vaso de barro: clay pot; vaso de cerâmica: ceramic
  vase; vaso grego: ancient Greek vase; placa de barro: clay tablet; placa de argila: clay tablet; faca de obsidiana:
  obsidian knife; lâmina de obsidiana: obsidian blade; espelho de bronze: bronze mirror; selo de jade: jade seal; selo
  imperial: imperial seal; arca de madeira: wooden chest; arca de ferro: iron chest; arca de aliança: golden Ark of the
  Covenant; ídolo de ouro: golden idol; ídolo de madeira: wooden idol; ídolo de barro: clay idol; altar de sacrifício:
  stone altar; depósito de pedra: stone storehouse; depósito de grão: granary; fórum romano: ruins of the Roman Forum;
  fórum de roma: ruins of the Roman Forum; cloaca máxima: ancient sewer tunnel; sala de chá: tea room; pia de pedra:
  stone basin; dente de morsa: walrus tusk; presa de morsa: walrus tusks; rolo de seda: silk rolls; peça de seda: silk
  rolls; fardo de seda: silk bales; fardo de lã: wool bales; oásis verde: green oasis; no oásis: desert oasis; ao oásis:
  desert oasis; trono vazio: empty throne; jesus cristo: Jesus Christ; resto de fogueira: cold ashes; resto de uma
  fogueira: cold ashes; pavio de canhão: burning fuse; pavio de dinamite: burning fuse; espada de fogo: hand-held
  fireworks; trabuco gigante: giant trebuchet; trabuco medieval: trebuchet; álamo: poplar tree; olmo: elm tree; faia:
  beech tree; margarida: daisies; dentro de toca: animal burrow; fundo de toca: animal burrow; sai de toca: animal
  burrow; saem de toca: animal burrow; volta para a toca: animal burrow; dorme na toca: animal burrow; entrada de toca:
  animal burrow; sua toca: animal burrow; toca de coelho: rabbit burrow; toca de tatu: animal burrow; toca de raposa:
  fox den; casa de joão-de-barro: clay oven-shaped bird nest; guaxo: black and red cacique bird; válvula mitral:
  anatomical drawing of a heart; válvula aórtica: anatomical drawing of a heart; átrio direito: anatomical drawing of a
  heart; átrio esquerdo: anatomical drawing of a heart; ventrículo: anatomical drawing of a heart; aorta: anatomical
  drawing of a heart; serra cirúrgica: surgical saw; máquina coração-pulmão: heart-lung machine; marca-passo cardíaco:
  pacemaker; máquina de diálise: dialysis machine; máquina de hemodiálise: dialysis machine; aparelho de pressão: blood
  pressure cuff; aparelho de ultrassom: ultrasound machine; aparelho de ressonância: MRI scanner; máquina de
  ressonância: MRI scanner; aparelho de anestesia: anesthesia machine; aparelho auditivo: hearing aid; aparelho de
  surdez: hearing aid; aparelho dentário: dental braces; aparelho nos dentes: dental braces; otoscópio: otoscope;
  cóclea: anatomical drawing of an ear; ouvido interno: anatomical drawing of an ear; ouvido médio: anatomical drawing
  of an ear; canal auditivo: anatomical drawing of an ear; desfibrilador: defibrillator; colher de cozinha: kitchen
  spoons; endoscópio: flexible medical endoscope; cateter: thin medical tube; ultrassonografia: ultrasound scan image;
  eletrocardiograma: heartbeat tracing on paper; eletroencefalograma: brain wave tracing on paper; esparadrapo: adhesive
  bandage; microscópio eletrônico: electron microscope; engolir uma cápsula: small pill; engoliu uma cápsula: small
  pill; engole uma cápsula: small pill; brônquio: anatomical drawing of lungs; espermatozoide: cells under a microscope;
  tireoide: anatomical drawing of a thyroid gland; medula espinhal: anatomical drawing of a spine; hipófise: anatomical
  drawing of a brain; hipocampo: anatomical drawing of a brain; cerebelo: anatomical drawing of a brain; córtex:
  anatomical drawing of a brain; hemácia: red blood cells; leucócito: white blood cells; cromossomo: chromosomes under a
  microscope; mitocôndria: mitochondria inside a cell; esmalte de dente: human tooth; broca de dentista: dentist's
  drill; broca odontológica: dentist's drill; dente de siso: human tooth; fulgurito: glassy fulgurite tube; cortina de
  luz: aurora borealis; aurora austral: aurora australis; dia numa esteira: treadmill; correr numa esteira: treadmill;
  correr na esteira: treadmill; corre numa esteira: treadmill; cúpula de observatório: observatory dome; cúpula de
  telescópio: observatory dome; foto de buraco negro: black hole with a glowing ring; imagem de buraco negro: black hole
  with a glowing ring; foto de um buraco: black hole with a glowing ring; imagem de um buraco: black hole with a glowing
  ring; antena branca: white radio antennas; quasar: bright galaxy core; guarda-sol de cinco camada: five-layer
  telescope sunshield; muda de coral: coral fragments; peixe-palhaço: clownfish; peixes-palhaço: clownfish;
  peixe-papagaio: parrotfish; peixe-leão: lionfish; peixe-espada: swordfish; peixe-voador: flying fish; peixe-lua: ocean
  sunfish; peixe-elétrico: electric eel; peixe-dourado: goldfish; peixe-gato: catfish; peixe-anjo: angelfish;
  peixe-pedra: stonefish; peixe-serra: sawfish; peixe-zebra: zebrafish; rêmora: remora fish; celacanto: coelacanth fish;
  caranguejo-ermitão: hermit crab; caranguejo-eremita: hermit crab; caranguejo-ferradura: horseshoe crab; bicho pau:
  stick insect; bicho-pau: stick insect; rola-bosta: dung beetle; piolho-de-cobra: millipede; centopeia: centipede;
  caramujo: freshwater snail; hamster: hamster; mangusto: mongoose; gazela: gazelle; iaque: yak; gralha: jay bird;
  galinha-d'angola: guinea fowl; marreco: duck; casuar: cassowary bird; naja: cobra with spread hood; mamba: mamba
  snake; píton: python snake; grade metálica: metal mesh; tela metálica: metal mesh; prato giratório: rotating glass
  plate; teflon: non-stick frying pan; bilhete amarelo: yellow sticky notes; papel adesivo: sticky notes; tubo de cola:
  tube of glue; cola fraca: pot of glue; cola quente: glue gun; com cola: pot of glue; válvula de vidro: vacuum tubes;
  sala limpa: cleanroom laboratory; ventoinha: cooling fan; placa de vídeo: computer graphics card; memória ram:
  computer memory modules; cd-rom: compact disc; webcam: webcam; supercomputador: rows of supercomputer cabinets;
  computador quântico: golden quantum computer; óculos de realidade virtual: virtual reality headset; console de
  videogame: video game console; código de computador: lines of code on a screen; linha de código: lines of code on a
  screen; resistor: electronic components; capacitor: electronic components; diodo: electronic components; relé:
  electrical relay; filamento de tungstênio: glowing light bulb filament; lâmpada de led: LED light bulb; lâmpada led:
  LED light bulb; painel de led: LED screen; pilha alcalina: batteries; pilha elétrica: early electric battery; fax: fax
  machine; pager: pager device; gerador a diesel: diesel generator; gerador de energia: power generator; gerador de
  emergência: power generator; gerador elétrico: power generator; fileira de servidor: server racks; galpão de servidor:
  server racks; loja de sapato: shoe store; loja de roupa: clothing store; loja de ferragem: hardware store; loja de
  disco: record store; loja de conveniência: convenience store; loja de móvel: furniture store; loja de joia: jewelry
  store; loja de arma: gun shop; loja de tecido: fabric store; loja de eletrônico: electronics store; loja de bicicleta:
  bicycle shop; loja de antiguidade: antique shop; máscara de gaze: gauze face masks; máscara de pano: cloth face masks;
  máscara caem de teto: oxygen masks hanging in an airplane cabin; máscara cai de teto: oxygen masks hanging in an
  airplane cabin; aileron: airplane wing flaps; anemômetro: spinning anemometer; snorkel: diving snorkel; monociclo:
  unicycle; prisma de vidro: glass prism splitting light; prisma de cristal: glass prism splitting light; de um prisma:
  glass prism splitting light; eletroímã: electromagnet coil; limalha de ferro: iron filings around a magnet; bobina de
  tesla: Tesla coil; gaiola de faraday: metal mesh cage; colisor: particle accelerator; nêutron: particle trails;
  grafeno: honeycomb carbon lattice; amianto: asbestos sheets; poliéster: polyester fabric; fila de pão: long line of
  people waiting; fila de leite: long line of people waiting; fila de emprego: long line of people waiting; fila de
  desempregado: long line of people waiting; fila de hospital: long line of people waiting; fizeram fila: long line of
  people waiting; faziam fila: long line of people waiting; fazer fila: long line of people waiting; fazendo fila: long
  line of people waiting; fila dobrava: long line of people waiting; fila dobrou: long line of people waiting; entrar na
  fila: long line of people waiting; entrava na fila: long line of people waiting; entravam na fila: long line of people
  waiting; entrou na fila: long line of people waiting; copo de leite: glass of milk; litro de leite: jug of milk;
  compra de mês: full shopping cart; nota de cruzeiro: banknotes; fiscal de sarney: shopper with a price list; um monza:
  Chevrolet Monza car; o monza: Chevrolet Monza car; num monza: Chevrolet Monza car; no monza: Chevrolet Monza car; mala
  de dinheiro: suitcase full of banknotes; mala cheia de dinheiro: suitcase full of banknotes; maço de dinheiro: bundles
  of banknotes; pacote de dinheiro: bundles of banknotes; saco de dinheiro: sacks of banknotes; tonelada de dinheiro:
  piles of banknotes; botijão: gas cylinder; holerite: pay slip; tíquete-refeição: meal vouchers; vale-refeição: meal
  vouchers; baú de felicidade: payment booklet; lista telefônica: phone book; enceradeira: floor polisher; palmatória:
  wooden paddle; merenda: school lunch; tanque de lavar roupa: concrete laundry sink; tanque de roupa: concrete laundry
  sink; ferro a brasa: charcoal iron; calça boca de sino: flared trousers; rede na varanda: hammock on a veranda; armou
  a rede: hammock; armava a rede: hammock; armar a rede: hammock; armavam as redes: hammocks; dormia na rede: hammock;
  dormir na rede: hammock; dormiam em redes: hammocks; dormia em rede: hammock; dormir em rede: hammock; cadeira na
  calçada: chairs on the sidewalk; cadeira nas calçadas: chairs on the sidewalk; cadeira de cozinha: kitchen chair;
  retrato na parede: framed portrait on a wall; vela na calçada: lit candles on the sidewalk; amolador de faca: grinding
  wheel; correio elegante: folded love notes; um reclame: old printed advertisement; o reclame: old printed
  advertisement; mata-burro: cattle grid; linha lateral: white touchline on a football pitch; marca de pênalti: penalty
  spot; bandeira de escanteio: corner flag; bola de capotão: old leather football; camisa canarinho: yellow football
  jersey; taça de mundo: World Cup trophy; grama sintética: artificial turf; alambrado: wire mesh fence; o corinthians:
  Corinthians soccer team; no corinthians: Corinthians soccer team; pelo corinthians: Corinthians soccer team; de
  corinthians: Corinthians soccer team; o flamengo: Flamengo soccer team; pelo flamengo: Flamengo soccer team; o
  botafogo: Botafogo soccer team; pelo botafogo: Botafogo soccer team; o fluminense: Fluminense soccer team; pelo
  fluminense: Fluminense soccer team; no fluminense: Fluminense soccer team; atlético mineiro: Atletico Mineiro soccer
  team; a chapecoense: Chapecoense soccer team; de chapecoense: Chapecoense soccer team; carroceria de um caminhão:
  truck bed; carroceria de uma caminhonete: pickup truck bed; na carroceria: truck bed; o lotação: old minibus; um
  lotação: old minibus; as marginais: riverside expressways; marginal tietê: riverside expressway; marginal pinheiros:
  riverside expressway; carro de som: car with loudspeakers; escada magirus: fire truck ladder; almocreve: loaded mules;
  lombo de burro: loaded donkeys; lombo de mula: loaded mules; lombo de jumento: loaded donkeys; boleadeira: bolas with
  leather cords; peixeira: long knife; gaita gaúcha: accordion; show de calouro: talent show stage; programa de calouro:
  talent show stage; programa de auditório: television studio with an audience; fantasia de luxo: carnival costume;
  fantasia de pierrô: pierrot costume; rock in rio: huge festival stage; disco compacto: compact disc; fita demo:
  cassette tape; imagem de santa: saint statue; imagem de padroeira: saint statue; imagem de padroeiro: saint statue;
  imagem de nossa senhora: statue of the Virgin Mary; imagem de virgem: statue of the Virgin Mary; nossa senhora
  aparecida: small dark statue of the Virgin Mary; andor: saint statue on a flower-decked litter; rezar o terço: rosary;
  rezava o terço: rosary; rezavam o terço: rosary; terço na mão: rosary; fita de bonfim: colorful wish ribbons; lavagem
  de bonfim: church steps covered with white flowers; sala de milagre: wall of votive offerings; casa em miniatura:
  small model house; folia de reis: decorated folk festival banner; reisado: mirrored festival hats; congada: colorful
  ribboned costumes and drums; congado: colorful ribboned costumes and drums; maracatu: beaded festival costume; abadá:
  colorful carnival shirts; ritmista: samba drums; surdo de marcação: large samba drum; as baianas: wide white lace
  skirts; saia de armação: wide hoop skirt; carranca: carved wooden figurehead; o são joão: bonfire and paper bunting;
  no são joão: bonfire and paper bunting; festa de são joão: bonfire and paper bunting; noite de são joão: bonfire and
  paper bunting; véspera de são joão: bonfire and paper bunting; casamento matuto: straw hats and a white veil;
  casamento caipira: straw hats and a white veil; quadrilha junina: dancers in checked shirts and straw hats; dançar
  quadrilha: dancers in checked shirts and straw hats; dançavam quadrilha: dancers in checked shirts and straw hats; pau
  de sebo: tall greased pole; traque: small firecrackers; soltar balão: paper sky lantern; soltava balão: paper sky
  lantern; soltavam balão: paper sky lantern; soltam balão: paper sky lantern; festa de iemanjá: flowers and small boats
  on the sea; festa de divino: red festival banners; festa de peão: rodeo arena; desfile de sete de setembro: military
  parade; boneco de barro: clay figurines; boneca de barro: clay figurines; folheto de cordel: booklets with woodcut
  covers; literatura de cordel: booklets with woodcut covers; raízes e cascas: healing roots and bark; cascas e raízes:
  healing roots and bark; ervas e raízes: healing herbs and roots; raízes e ervas: healing herbs and roots; tabuleiro de
  baiana: street vendor's food tray; tabuleiro na cabeça: street vendor's food tray; tabuleiro de doce: tray of sweets;
  feira de caruaru: market stalls; feira de domingo: market stalls; feira de sábado: market stalls; no iml: morgue
  drawers; ao iml: morgue drawers; o iml: morgue drawers; de iml: morgue drawers; instituto médico legal: morgue
  drawers; exame de dna: dna helix; teste de dna: dna helix; o dna: dna helix; de dna: dna helix; brilho azul: blue
  glow; pó brilhante: glowing powder; pó azul: blue powder; pó branco: white powder; tambor de lixo radioativo: sealed
  radioactive waste drums; tambor de rejeito radioativo: sealed radioactive waste drums; paus de arara: open truck with
  wooden benches; num pau de arara: open truck with wooden benches; regatão: river trading boat; batelão: wooden river
  barge; chalana: flat wooden riverboat; correntão: heavy iron chain; rede de arrasto: trawl net; pista clandestina:
  dirt airstrip in the jungle; fardo de juta: jute bales; as rotativas: printing presses; a rotativa: printing press; o
  vapor deixou: steamship; o vapor partiu: steamship; o vapor naufragou: steamship; o vapor encalhou: steamship;
  hospedaria de imigrante: immigrant hostel; hospedaria de brás: immigrant hostel; urna de lona: canvas ballot bag;
  título de eleitor: voter card; passeata: protest banners; diretas já: yellow protest banners; caveirão: black armored
  police truck; o carandiru: prison complex; no carandiru: prison complex; de carandiru: prison complex; o minhocão:
  elevated highway between buildings; no minhocão: elevated highway between buildings; o copan: wavy apartment building;
  no copan: wavy apartment building; edifício copan: wavy apartment building; elevador lacerda: Lacerda Elevator in
  Salvador; teatro municipal: opera house; theatro municipal: opera house; o cristo redentor: Christ the Redeemer
  statue; o cristo: Christ statue; um cristo: Christ statue; central de brasil: railway station with a clock tower; rua
  25 de março: crowded shopping street; os lotações: old minibuses; lona de circo: circus tent; na carroceria de
  caminhão: truck bed; alameda casa branca: tree-lined Sao Paulo street; passeata de cem mil: protest banners; comício
  de diretas: yellow protest banners; campanha de diretas: yellow protest banners; operação lava jato: federal police
  car; a lava jato: federal police car; na lava jato: federal police car; pela lava jato: federal police car; senado e a
  câmara: parliament hall; senado e câmara: parliament hall; câmara e o senado: parliament hall; câmara e senado:
  parliament hall; câmara aprovou: parliament hall; câmara rejeitou: parliament hall; câmara votou: parliament hall;
  câmara derrubou: parliament hall; câmara cassou: parliament hall; banco de papa: bank building; banco de vaticano:
  bank building; banco ambrosiano: bank building; petroleiro embarcado: oil rig; válvula de árvore: subsea wellhead; pá
  a vapor: steam shovel; escavadeira a vapor: steam shovel; pá carregadeira: wheel loader; pá mecânica: excavator;
  choque de petróleo: cars queuing at gas pumps; crise de petróleo: cars queuing at gas pumps; corrida para a decolagem:
  airport runway; corrida de decolagem: airport runway; oficina de teatro: theater class; oficina de dança: dance class;
  oficina de música: music class; oficina de pintura: painting class; oficina de escrita: writing class; oficina de
  leitura: reading circle; oficina de poesia: writing class; morador de morro: hillside houses; samba de morro: hillside
  houses; césio 137: glowing blue powder; césio-137: glowing blue powder; cloreto de césio: glowing blue powder; relógio
  de césio: atomic clock; sacrificar a dama: chessboard; sacrificado a dama: chessboard; moeda americana: dollar bills;
  moeda estrangeira: foreign banknotes; passou a faixa: ceremonial sash; passar a faixa: ceremonial sash; sonda de
  perfuração: drilling rig; aluguel de sonda: drilling rig; estouro de bilheteria: packed auditorium; sucesso de
  bilheteria: packed auditorium; recorde de bilheteria: packed auditorium; pás a vapor: steam shovels; senado e na
  câmara: parliament hall; câmara e no senado: parliament hall; rifle: rifle; sudário: linen shroud; tailleur: woman's
  skirt suit; depósito de livro: book warehouse; pilha de caixa: stacked boxes; bola de rocha derretida: glowing molten
  planet; metal derretido: molten metal; ferro derretido: molten iron; aço derretido: molten steel; chumbo derretido:
  molten lead; ouro derretido: molten gold; muralha de nuvem: towering storm clouds; parede de nuvem: towering storm
  clouds; nuvem carregada: dark storm clouds; muralha de espuma: towering wave; muralha de fumaça: thick smoke; muralha
  de poeira: wall of dust; muralha de areia: wall of sand; muralha de lama: wall of mud; cabeça de chacal: jackal-headed
  statue; cabeça de falcão: falcon-headed statue; cabeça de touro: bull's head; cabeça de leão: lion's head; santo
  sudário: Shroud of Turin; manuscrito voynich: Voynich manuscript; torre norte: north tower; torre sul: south tower;
  viga retorcida: twisted steel beams; viga de aço: steel beams; viga de madeira: wooden beams; ferro retorcido: twisted
  iron; aço retorcido: twisted steel; metal retorcido: twisted metal; jaqueta de couro: leather jacket; xícara de café:
  cup of coffee; xícara de chá: cup of tea; deus mensageiro: god statue with winged sandals; esfera de ferro: iron
  sphere; maníaco de parque: wooded city park; olho ficam amarelo: yellow eyes; olho amarelo: yellow eyes; neutrófilo:
  white blood cells; macrófago: white blood cells; linfócito: white blood cells; anticorpo: antibody molecules;
  condecoração: medal; churrascaria: barbecue restaurant; picanha: cut of beef; fritura: fried food; frentista: gasoline
  pump; carta de marear: nautical chart; carta marítima: nautical chart; o olho de furacão: hurricane seen from above;
  revista de cinema: movie magazines; revista de moda: fashion magazines; cartaz de cinema: movie poster; cartaz de
  filme: movie poster; cavalaria de união: saddled horses; cavalaria de união soviética: saddled horses; uma cerca:
  fence; uma cerca viva: hedge; uma cerca elétrica: electric fence; uma cerca de arame: wire fence; a cerca de madeira:
  wooden fence; a cerca de arame: wire fence; lata de sopa: soup cans; balde de frango: bucket of fried chicken; cama de
  campanha: folding camp beds; pavilhão de caça: hunting lodge; lima afiada: sharp metal file; lima de ferro: metal
  file; cavalo alado: winged horse; cavalo de asa: winged horse; sandália alada: winged sandals; templo de atena: Greek
  temple; templo de zeus: Greek temple; templo de apolo: Greek temple; templo de ártemis: Greek temple; templo de
  poseidon: Greek temple; templo de júpiter: Roman temple; templo de saturno: Roman temple; templo de marte: Roman
  temple; templo de vênus: Roman temple; estátua de júpiter: Roman god statue; estátua de netuno: Roman god statue;
  estátua de marte: Roman god statue; estátua de vênus: Roman goddess statue; arcos e flechas: bow and arrows; longa
  carta: handwritten letter; coroa vermelha: tropical beach; mocambo: thatched hut; cerca de macaco: wooden palisade;
  tropas de napoleão: Napoleonic soldiers; exército de napoleão: Napoleonic soldiers; biblioteca real: royal library;
  imprensa régia: old printing press; coxa de frango: chicken drumstick; fazenda de café: coffee plantation; irmãos
  wright: Wright brothers' biplane; campo de bagatelle: grassy field in Paris; usina de volta redonda: steel mill;
  companhia siderúrgica nacional: steel mill; feb: Brazilian World War II uniform; força expedicionária brasileira:
  Brazilian World War II uniform; quarto de presidente: presidential bedroom; quadro de pedro américo: large oil
  painting; meia recheada: stuffed sock; copa libertadores: tall silver trophy; toleman: Toleman Formula 1 car; mclaren:
  McLaren racing car; pela williams: Williams Formula 1 car; carro de williams: Williams Formula 1 car; equipe williams:
  Williams Formula 1 car; guns n' roses: rock concert stage; cápsula de chumbo: lead capsule; cápsula de césio: metal
  capsule; aparelho de radioterapia: old radiotherapy machine; máquina de radioterapia: old radiotherapy machine;
  detector de radiação: Geiger counter; estádio olímpico: Olympic stadium; tropa de choque: riot shields; pavilhão 9:
  prison block; notas usadas: used banknotes; notas de cinquenta reais: banknotes; notas de cem reais: banknotes;
  mineradora vale: open-pit iron mine; aviãozinho de dinheiro: paper planes made of banknotes; sbt: television studio;
  tapete enrolado: rolled-up carpet; cesta de figo: basket of figs; cesto de figo: basket of figs; ponte de barco:
  bridge made of boats; trilha de cabra: narrow mountain path; muralha de constantinopla: stone walls of Constantinople;
  muralha tripla: triple stone walls; poço cheio de cobra: pit full of snakes; poço de cobra: pit full of snakes; poço
  de serpente: pit full of snakes; pirâmide de crânio: pile of skulls; torre de crânio: tower of skulls; noite de
  cristais: smashed shop windows; estrada de pedra: stone-paved road; porta salária: ancient Roman city gate; estátua de
  pompeu: statue of Pompey; salão de odin: Viking great hall; valquíria: carved valkyrie; huno: saddle and bow;
  janízaro: Ottoman saber; ilíada: ancient Greek scroll; flagelado de seca: cracked dry earth; máscara com bico de
  pássaro: plague doctor mask; som de tambor: drums; bandeira otomana: Ottoman flag; xícara de chocolate: cup of hot
  chocolate; ruína de templo maior: ruins of the Templo Mayor; nau santa maria: carrack Santa Maria; caravela santa
  maria: carrack Santa Maria; criar ovelha: flock of sheep; criador de ovelha: flock of sheep; pescar bacalhau: cod
  fishing boats; pesca de bacalhau: cod fishing boats; lista de condenado: handwritten list of names; lista de
  condenados: handwritten list of names; maço de nota: bundle of banknotes; vagão de gado: cattle car; tanque inflável:
  inflatable decoy tank; fábrica de trator: tractor factory; mira telescópica: rifle scope; nuvem verde: cloud of green
  gas; prédio de reichstag: Reichstag building; reichstag: Reichstag building; little boy: atomic bomb casing; fat man:
  atomic bomb casing; enola gay: B-29 bomber plane; bombardeiro enola gay: B-29 bomber plane; tsuru: paper cranes; tsuru
  de papel: paper cranes; faixa de morte: barren border strip; checkpoint charlie: Checkpoint Charlie border crossing;
  concreto coberto de grafite: graffiti-covered concrete wall; stasi: secret police archive; malinche: La Malinche;
  rasputin: Rasputin; robespierre: Robespierre; oppenheimer: Robert Oppenheimer; rommel: Field Marshal Rommel;
  montezuma: Emperor Moctezuma; temujin: Genghis Khan; aristóteles: Aristotle; aristóteles onassis: Aristotle Onassis;
  alexandre magno: Alexander the Great; maria antonieta: Marie Antoinette; luís xvi: King Louis XVI; luís xiv: King
  Louis XIV; cristóvão colombo: Christopher Columbus; napoleão bonaparte: Napoleon Bonaparte; sultão maomé ii: Sultan
  Mehmed II; maomé ii: Sultan Mehmed II; isabel de castela: Queen Isabella of Castile; rainha isabel de castela: Queen
  Isabella of Castile; filipe de macedônia: Philip II of Macedon; francisco ferdinando: Archduke Franz Ferdinand;
  nicolau ii: Tsar Nicholas II; rômulo augusto: Romulus Augustulus; dente de megalodonte: giant shark tooth;
  perseverance: Mars rover Perseverance; curiosity: Mars rover Curiosity; ingenuity: Mars helicopter Ingenuity;
  helicóptero ingenuity: Mars helicopter Ingenuity; pequeno helicóptero ingenuity: Mars helicopter Ingenuity; sonda
  viking: Viking lander on Mars; planeta vermelho: planet Mars; lado escuro de lua: far side of the moon; centro de
  controle: control room with monitors; caçador de fóssil: fossil hunter; museu field: Field Museum; máquina de corpo
  humano: anatomical model; origem de espécie: book On the Origin of Species; irmão wright: Wright brothers; motor de
  corrente alternada: alternating current motor; filme interestelar: cinema screen; escadaria de carvalho: grand oak
  staircase; carpathia: steamship Carpathia; rúgbi: rugby ball; time de rúgbi: rugby ball; jogador de rúgbi: rugby ball;
  mh370: Boeing 777 airliner; voo mh370: Boeing 777 airliner; malaysia airlines: Malaysia Airlines airplane; malaysian:
  Malaysia Airlines airplane; pedaço de asa: broken piece of wing; jovem esquiador: skis; barraca rasgada: torn tent;
  abominável homem de neve: Yeti; rim humano: human kidney; scotland yard: Scotland Yard headquarters; colher roubada:
  metal spoon; grade de ventilação: ventilation grille; cabeça falsa: dummy head; papel machê: papier-mâché; bolha de
  metano: methane bubbles; sala de leitura: reading room; dirigível hindenburg: Hindenburg airship; câmera de cinema:
  movie camera; ao vivo pela televisão: television set; bola de fogo: fireball; copo de água gelada: glass of ice water;
  feira de chicago: Chicago World's Fair; torre de wardenclyffe: Wardenclyffe Tower; raio de luz: beam of light; tela e
  tinta: canvases and paint tubes; noite estrelada: starry night sky; vinha encarnada: The Red Vineyard painting;
  estádio azteca: Azteca Stadium; napoli: Napoli football jersey; tacho de cobre: copper cauldron; noz-de-cola: kola
  nuts; papai noel: Santa Claus; fanta: Fanta soda bottle; cofre de aço: steel vault; arco dourado: golden arches;
  palhaço ronald: Ronald McDonald clown; big mac: hamburger; óvni: flying saucer; fbi: FBI badge; clarão azul: blue
  flash of light; família imperial: imperial family portrait; capela imperial: imperial chapel; palácio de são
  cristóvão: Sao Cristovao Palace; cais de valongo: old stone wharf; fragata amazonas: wooden steam frigate; batalha de
  riachuelo: steam warships on a river; batalha naval de riachuelo: steam warships on a river; batalha de tuiuti: swampy
  battlefield; ato institucional: typewritten decree; bomba de gás: white gas cloud; torre gêmea de congresso: twin
  towers of the National Congress in Brasilia; catetinho: wooden house on stilts; ginásio de esporte: sports hall; tam:
  TAM passenger airplane; varig: Varig passenger airplane; vasp: VASP passenger airplane; transbrasil: Transbrasil
  passenger airplane; aeroporto de congonhas: Congonhas Airport; pista de congonhas: airport runway; saguão de
  aeroporto: airport lobby; motel: motel sign; garupa de moto: motorcycle; parque de ibirapuera: Ibirapuera Park; parque
  de estado: forest park; et de varginha: small brown alien with red eyes; ser extraterrestre: alien figure; criatura
  extraterrestre: alien figure; ovni: flying saucer; ufólogo: flying saucer photographs; ufóloga: flying saucer
  photographs; chacina de candelária: Candelaria Church in Rio de Janeiro; igreja de candelária: Candelaria Church in
  Rio de Janeiro; bope: BOPE police officers; vilarejo operário: workers' village; mané garrincha: Garrincha; neymar:
  Neymar; felipão: coach Luiz Felipe Scolari; banco de reserva: team bench beside the field; gol alemão: goal net; gol
  brasileiro: goal net; único gol: goal net; recorde de gol: goal net; artilheiro de copas: soccer ball; gravadora:
  recording studio; nave cor-de-rosa: pink spaceship; mula sem cabeça: headless mule with flames; vira lobisomem: wolf
  under a full moon; virar lobisomem: wolf under a full moon; virou lobisomem: wolf under a full moon; lenda de iara:
  mermaid tail; quéops: Pharaoh Khufu; faraó quéops: Pharaoh Khufu; faraó quéfren: Pharaoh Khafre; grande pirâmide de
  gizé: Great Pyramid of Giza; grande esfinge: Great Sphinx of Giza; esfinge de gizé: Great Sphinx of Giza; bloco de
  calcário: limestone blocks; tutancâmon: Tutankhamun; tutancamon: Tutankhamun; faraó tutancâmon: Pharaoh Tutankhamun;
  máscara de tutancâmon: golden mask of Tutankhamun; lorde carnarvon: Lord Carnarvon; afrodite: Greek goddess Aphrodite;
  deusa afrodite: Greek goddess Aphrodite; príncipe páris: Trojan prince; helena de troia: Helen of Troy; rei menelau:
  King Menelaus; menelau: King Menelaus; agamenon: King Agamemnon; rei agamenon: King Agamemnon; príncipe heitor: Prince
  Hector; tendão de aquiles: ankle; flecha no calcanhar: arrow; ulisses: Ulysses; cidade rica: prosperous city; nuvem de
  gás: cloud of gas; plínio, o velho: Pliny the Elder; plínio, o jovem: Pliny the Younger; espártaco: Spartacus;
  espartaco: Spartacus; faca de cozinha: kitchen knives; cogumelo envenenado: poisonous mushrooms; cogumelo venenoso:
  poisonous mushrooms; agripina: Agrippina; casa dourada de nero: golden Roman palace; aníbal barca: Hannibal; general
  aníbal: Hannibal; cipião africano: Scipio Africanus; cipião: Scipio; imperador augusto: Emperor Augustus; são joão
  batista: Saint John the Baptist; batizado por joão batista: John the Baptist; ramo de palmeira: palm branches; pôncio
  pilatos: Pontius Pilate; pilatos: Pontius Pilate; papa urbano ii: Pope Urban II; sultão saladino: Sultan Saladin;
  saladino: Sultan Saladin; palavra cruzada: crossword puzzle; primeira cruzada: crusader army; joana d'arc: Joan of
  Arc; guerra de cem anos: medieval battlefield; queimada viva: flames; queimado vivo: flames; queimada na fogueira:
  bonfire flames; queimado na fogueira: bonfire flames; filipe, o belo: King Philip IV of France; filipe iv: King Philip
  IV; henrique viii: King Henry VIII; catarina de aragão: Catherine of Aragon; ana bolena: Anne Boleyn; catarina howard:
  Catherine Howard; ana de cleves: Anne of Cleves; catarina parr: Catherine Parr; fernão de magalhães: Ferdinand
  Magellan; império inca: Inca stone city; czar nicolau ii: Tsar Nicholas II; vagão de trem: train car; trótski:
  Trotsky; trotski: Trotsky; trotsky: Trotsky; exército vermelho: Red Army soldiers; gota de óleo: drops of oil; casco
  de arizona: sunken hull of the USS Arizona; artista de cinema: movie stars; anexo secreto: hidden annex; avião espião:
  spy plane; avião espião u-2: U-2 spy plane; míssil soviético: Soviet missiles; míssil nuclear soviético: Soviet
  missiles; submarino soviético: Soviet submarine; submarino nuclear soviético: Soviet submarine; kruschev: Khrushchev;
  kruchev: Khrushchev; khrushchov: Khrushchev; nikita kruschev: Nikita Khrushchev; avião presidencial: presidential
  airplane; titanoboa: giant prehistoric snake; rinoceronte-lanudo: woolly rhinoceros; rinocerontes-lanudos: woolly
  rhinoceroses; mamute-lanudo: woolly mammoth; mamutes-lanudos: woolly mammoths; leão-das-cavernas: cave lion;
  leões-das-cavernas: cave lions; tigres-dentes-de-sabre: saber-toothed cats; peixes-serra: sawfish; principia: antique
  printed science book; racharam parede: cracked walls; rachou parede: cracked walls; nuvem ardente: pyroclastic flow;
  caça de treinamento: training jet; rastro de fogo no céu: fiery trail in the sky; rastro de fogo cortando: fiery trail
  in the sky; letra de chumbo: metal printing type; letra de metal: metal printing type; exemplar de bíblia: old printed
  Bible; bíblia de gutenberg: Gutenberg Bible; crosta gelada: ice crust; crosta gelada de europa: icy moon Europa;
  europa ganimedes: Jupiter's moon Europa; europa e ganimedes: Jupiter's moon Europa; aurora colorida: colorful northern
  lights; pneumonia estranha: sickbed; pneumonia misteriosa: sickbed; pneumonia desconhecida: sickbed; mercado de fruto
  de mar: seafood market stalls; organização mundial de saúde: World Health Organization headquarters; encher cilindro:
  gas cylinders; focinho de crocodilo: long crocodile-like snout; em um café: coffeehouse; em um café de manhã:
  breakfast table; jurassic park: dinosaur film scene; em uma polônia: Poland; frasco de rádio: glowing radium vial;
  tubo de material radioativo: glowing radium vial; tribunal de inquisição: Inquisition courtroom; galileu galilei:
  Galileo Galilei; papa francisco: Pope Francis; papa joão paulo ii: Pope John Paul II; papa bento xvi: Pope Benedict
  XVI; atravessar um prisma: glass prism splitting light; atravessou um prisma: glass prism splitting light; chumbo em
  ouro: alchemist's furnace; charge mostrava: satirical newspaper cartoon; charge mostravam: satirical newspaper
  cartoon; virou bonde: overturned tram; viraram bonde: overturned tram; bonde virado: overturned tram; bonde tombado:
  overturned tram; american airlines: American Airlines airplane; air france: Air France airplane; world trade center:
  World Trade Center twin towers; mesa de sinuca: pool table; assassino de zodíaco: Zodiac Killer cipher letter;
  assassino zodíaco: Zodiac Killer cipher letter; carta de zodíaco: Zodiac Killer cipher letter; tubo de pitot: airplane
  pitot tube; soar na cabine: cockpit; alarme na cabine: cockpit; robô submarino: underwater robot; controle de
  videogame: video game controller; casco de fibra de carbono: carbon fiber submersible hull; colher de atum: spoon of
  canned tuna; acampamento esperança: tents in the desert; cápsula fênix: narrow steel rescue capsule; cápsula de
  resgate: narrow steel rescue capsule; hotel ritz: Ritz Hotel; máquina voadora: wooden flying machine; parafuso aéreo:
  Leonardo's aerial screw; vidro à prova de bala: bulletproof glass; ateliê de pintor: artist's studio; galileu: Galileo
  Galilei; breve história de tempo: A Brief History of Time book; queda de maçã: falling apple; câncer de pâncreas:
  hospital corridor; câncer no pâncreas: hospital corridor; câncer de pulmão: hospital corridor; câncer no pulmão:
  hospital corridor; ipod: iPod music player; iphone: iPhone; ipad: iPad tablet; gola alta preta: black turtleneck;
  branca de neve: Snow White; coelho oswald: Oswald the Lucky Rabbit; alfa romeo: Alfa Romeo car; estrada de terra: dirt
  road; cavalo empinado: rearing horse; cavalinho rampante: prancing horse emblem; mille miglia: Mille Miglia road race;
  250 gto: Ferrari 250 GTO; lanchão: wooden sailing boats; escopeta: shotgun; transponder: cockpit instruments; hiv: HIV
  virus particles; azt: medicine capsules; ogx: offshore oil platform; jararaca-ilhoa: golden lancehead viper; bote de
  cobra: striking snake; bote de serpente: striking snake; lanceiro negro: long spears; missão jesuítica: Jesuit mission
  village; quilombo de palmares: fortified forest settlement of Palmares; estátua de borba gato: statue of Borba Gato;
  boca de fumo: dark alley; jet ski: jet ski; cara pintada: painted faces; cheque fantasma: bank checks; pc farias: PC
  Farias; revista veja: Veja magazine; detector de metal: metal detector; tela de proteção: window safety net; porta de
  fórum: courthouse entrance; frente de fórum: courthouse entrance; porta de banco: bank entrance; vela e terço: candles
  and rosaries; agente de saúde: health workers' bags; jato legacy: Legacy business jet; gran circus: circus tent;
  profeta gentileza: street prophet Gentileza in a white robe; inter de milão: Inter Milan soccer team; campeonato
  gaúcho: soccer stadium; mercedes prateado: silver Mercedes car; fiat elba: Fiat Elba station wagon; islã: mosque;
  perseu: Perseus; pégaso: Pegasus; górgona: Gorgon with snakes for hair; cérbero: three-headed dog Cerberus; hidra:
  many-headed Hydra; olimpo: Mount Olympus; moisés: Moses; átila: Attila the Hun; calígula: Caligula; alcorão: Quran;
  caaba: Kaaba; excalibur: sword Excalibur; barba negra: pirate Blackbeard; cabeça de medusa: head of Medusa with snakes
  for hair; monstro marinho: sea monster; martelo mjölnir: Thor's hammer Mjolnir; feitor egípcio: Egyptian overseer;
  cesto de junco: reed basket; cesta de junco: reed basket; dez mandamentos: stone tablets of the Ten Commandments;
  tábua com dez mandamentos: stone tablets of the Ten Commandments; sidarta gautama: Siddhartha Gautama; parque de
  cervos: deer park; muralha de china: Great Wall of China; sinal de fumaça: smoke signals; pílula de mercúrio: mercury
  pills; guarda pretoriano: Praetorian guards; campos cataláunicos: Catalaunian Plains; papa leão i: Pope Leo I; mesa
  redonda: round table; távola redonda: Round Table of King Arthur; espada na pedra: sword in the stone; espada cravada
  numa pedra: sword in the stone; dinheiro de papel: paper money; livro de diabo: old black book; vingança de rainha
  ana: pirate ship Queen Anne's Revenge; baú de remédio: medicine chest; caixa de chá: tea chests; rei jorge iii: King
  George III; forte sumter: Fort Sumter; teatro ford: Ford's Theatre; cabana de madeira: log cabin; trem fúnebre:
  funeral train; celeiro em chamas: burning barn; pijama listrado: striped pajamas; câmara de gás: gas chamber; de nang:
  Da Nang; agente laranja: herbicide spray from airplanes; palácio presidencial: presidential palace; carta de
  convocação: draft cards; la higuera: La Higuera; sierra maestra: Sierra Maestra mountains; iate granma: yacht Granma;
  taça de mundo de rúgbi: Rugby World Cup trophy; dodôs: dodo birds; lula-gigante: giant squid; lulas-gigantes: giant
  squids; sucuri-verde: green anaconda; sucuris-verdes: green anacondas; kraken: giant sea monster Kraken; gêiseres:
  geysers; supervulcão: vast volcanic caldera; supervulcões: vast volcanic calderas; zarya: space station module Zarya;
  cazuza: singer Cazuza; vassoura-de-bruxa: diseased cacao tree; dolly parton: singer Dolly Parton; dodô e osmar:
  musicians Dodo and Osmar; old faithful: Old Faithful geyser; lança água: jet of water; lança água fervente: erupting
  geyser; grande fonte prismática: Grand Prismatic hot spring; filho de krakatoa: volcanic island Anak Krakatoa;
  cinturão de kuiper: Kuiper Belt; sonda new horizons: New Horizons space probe; sonda magalhães: Magellan space probe;
  venera 7: Soviet Venus lander Venera 7; venera 13: Soviet Venus lander Venera 13; estação espacial internacional:
  International Space Station; caminhada espacial: spacewalking astronaut; homo sapiens: prehistoric humans; júlio
  verne: Jules Verne; vinte mil légua submarina: Twenty Thousand Leagues Under the Sea book; alice no país de maravilha:
  Alice in Wonderland book; free willy: leaping killer whale; rua de nova york: New York streets; telefonista ligavam:
  telephone switchboard; escritório de patente: patent office; frasco de pescoço de cisne: swan-neck glass flask; colcha
  de retalho: patchwork quilt; semente de cacau: cacao beans; fruto de cacaueiro: cacao pods; xícara de porcelana:
  porcelain cups; ovo de páscoa: chocolate Easter eggs; ovo embrulhado: foil-wrapped Easter eggs; estudante de direito:
  law books; faculdade de direito: law school building; gesso no braço: arm plaster cast; gesso falso: arm plaster cast;
  marca de mordida: bite mark photograph; filme de faroeste: old western film set; cenário de filme: film set;
  metralhadora thompson: Thompson submachine gun; us airways: US Airways airplane; airbus a320: Airbus A320 airliner;
  ponte george washington: George Washington Bridge; boeing 747: Boeing 747 jumbo jet; bar clandestino: speakeasy bar;
  dc-10: DC-10 airliner; concorde: Concorde supersonic airliner; concordes: Concorde supersonic airliners; klm: KLM
  airliner; telão de futebol: stadium screen; nessie: Loch Ness Monster; monstro de lago ness: Loch Ness Monster; área
  51: Area 51 desert military base; nave alienígena: flying saucer; nave extraterrestre: flying saucer; caça invisível:
  stealth fighter jet; muro de proteção: protective sea wall; bohemian rhapsody: vinyl record; live aid: Live Aid
  concert stage; pasta de amendoim: peanut butter; jogador de beisebol: baseball bat; lego: LEGO bricks; bloco de
  montar: toy building bricks; máquina de moldar plástico: plastic moulding machine; bonequinho: small toy figure;
  bonequinhos: small toy figures; rampa de terra: earthen ramp; rampa de cascalho: gravel ramp; rampa de desembarque:
  landing craft ramp; a demoiselle: small early monoplane; de demoiselle: small early monoplane; armstrong desceu a
  escada: Neil Armstrong on lunar module ladder; armstrong desce a escada: Neil Armstrong on lunar module ladder;
  armstrong descia a escada: Neil Armstrong on lunar module ladder; escada de módulo: lunar module ladder; manada de
  tricerátops: herd of triceratops; manada de tricerátopo: herd of triceratops; manada de dinossauro: herd of dinosaurs;
  manada de braquiossauro: herd of brachiosaurus; manada de mamute: herd of mammoths; manada de elefante: herd of
  elephants; manada de búfalo: herd of buffalo; manada de bisão: herd of bison; manada de gnu: herd of wildebeest;
  manada de cavalo: herd of horses; bando de velociraptor: pack of velociraptors; sala de caldeira: boiler room; foguete
  de socorro: distress flares; foguete de sinalização: distress flares; comida desidratada: packets of dried food;
  alarme dispararam: flashing warning light; alarme disparou no painel: control panel; voo 19: torpedo bomber planes;
  voo 447: passenger airplane; voo 370: passenger airplane; voo 571: propeller airplane; voo 1907: passenger airplane;
  voo 3054: passenger airplane; voo 1549: passenger airplane; voo 2933: passenger airplane; voo 254: passenger airplane;
  baloeiro: balloon; balonista: balloon; caixão coberto de bandeira: flag-draped coffin; sandália de pneu: rubber
  sandals; embaixadinha: ball; o carpathia: steamship Carpathia; constelação de cisne: constellation Cygnus; constelação
  de touro: constellation Taurus; constelação de leão: constellation Leo; constelação de escorpião: constellation
  Scorpius; constelação de sagitário: constellation Sagittarius; constelação de gêmeos: constellation Gemini;
  constelação de lira: constellation Lyra; constelação de águia: constellation Aquila; papel de seda: tissue paper;
  alarme soou no painel: control panel; alarme tocou no painel: control panel; alarme disparou na cabine: cockpit;
  alarme soou na cabine: cockpit; alarme tocou na cabine: cockpit; museu nacional: national museum building; agente de
  polícia federal: federal police officers; aeroporto salgado filho: Porto Alegre airport; gramado de beira-rio:
  Beira-Rio stadium; estádio beira-rio: Beira-Rio stadium; arena de grêmio: Arena do Gremio stadium; clara nunes: singer
  Clara Nunes; jorge ben: singer Jorge Ben; prêmio puskás: Puskas Award trophy; cobalt prata: silver Chevrolet Cobalt
  car; uno mille: Fiat Uno car; trem pagador: payroll train; aborto elétrico: punk rock band Aborto Eletrico; faroeste
  caboclo: vinyl record; originais de samba: samba band Originais do Samba; saltimbancos trapalhões: circus comedy film
  poster; gurgel itaipu: Gurgel Itaipu electric car; jipe xavante: Gurgel Xavante jeep; br-800: small Gurgel BR-800 car;
  manto tupinambá: Tupinamba red feather cloak; imagem de barro: small clay statue; réplica de santa: small statue of
  the Virgin Mary; santa sem cabeça: headless clay statue of a saint; trabalho de escola: school notebooks; tocar
  bateria: drum kit; tocava bateria: drum kit; disco de telefone: telephone dial; vestido de seda: silk dress; soldado
  rebelde: rebel soldiers; coluna prestes: rebel soldiers on horseback; ciclope: one-eyed cyclops; penteado: hairstyle;
  golias: giant warrior Goliath; tarântula golias: goliath tarantula; davi e golias: David and Goliath; cera de abelha:
  beeswax; navio de vela negra: ship with black sails; taça de cicuta: cup of poison hemlock; poço sagrado: sacred
  cenote; bola de borracha: rubber ball; barril de peixe: barrels of fish; auto de fé: condemned people at the stake;
  inquisição espanhola: Spanish Inquisition tribunal; mesa de jogo: gambling table; passagem de primeira classe:
  first-class ticket; prêmio nobel de paz: Nobel Peace Prize medal; máquina enigma: Enigma cipher machine; código
  enigma: Enigma cipher machine; comodoro perry: Commodore Perry; míssil exocet: Exocet missile; stuka: Stuka dive
  bomber; ramsés: Pharaoh Ramses; nefertari: Queen Nefertari; teseu: Greek hero Theseus; dédalo: Daedalus; platão: Greek
  philosopher Plato; tilacino: thylacine; lobo-da-tasmânia: thylacine; lobo de tasmânia: thylacine; crocodilo-do-nilo:
  Nile crocodile; víbora-de-chifres: horned viper; polvo-de-anéis-azuis: blue-ringed octopus; costas prateadas:
  silverback gorilla; colher de chá de mel: spoonful of honey; colher de mel: spoonful of honey; bola de gelo e poeira:
  comet; tapeçaria de bayeux: medieval embroidered tapestry; foto 51: x-ray diffraction photograph; zé gotinha: white
  droplet-shaped mascot; james caird: small wooden lifeboat; wright flyer: early wooden biplane; oficina de bicicleta:
  bicycle repair workshop; botão de câmera: old camera; tear a vapor: steam-powered loom; maquete de madeira: wooden
  scale model; laje de concreto: concrete slabs; esfera de alumínio: polished metal sphere; véu azul: blue veil; osso de
  cotovelo: elbow bone; apanhador no campo de centeio: novel The Catcher in the Rye; edifício dakota: Dakota apartment
  building; autografado um disco: signed vinyl record; mosaico no central park: Imagine mosaic; dragão chinês: Chinese
  dragon; chicago bulls: Chicago Bulls basketball jersey; utah jazz: Utah Jazz basketball jersey; air jordan: Air Jordan
  sneakers; tênis vermelho: red sneakers; tênis branco: white sneakers; tênis preto: black sneakers; jogar beisebol:
  baseball bat; time de beisebol: baseball field; guardanapo de papel: paper napkin; liga de campeões: Champions League
  trophy; ergueu a copa de mundo: World Cup trophy; erguer a copa de mundo: World Cup trophy; levantou a copa de mundo:
  World Cup trophy; cirurgia a laser: operating room; frango com arroz: plate of chicken and rice; santiago bernabéu:
  Santiago Bernabeu stadium; tempos modernos de chaplin: film Modern Times; eurocopa: European Championship trophy;
  dreadlock: dreadlocks; dreadlocks: dreadlocks; pietà: Pieta marble sculpture; dedo de adão: Creation of Adam fresco;
  dedo de deus quase toca: Creation of Adam fresco; pintou o juízo final: Last Judgment fresco; pintar o juízo final:
  Last Judgment fresco; papa júlio ii: Pope Julius II; terceira sinfonia: sheet music; quinta sinfonia: sheet music;
  sinfonia a napoleão: sheet music; templo de povos: Peoples Temple church; ácido de bateria: car battery; carrinho de
  lavanderia: laundry cart; lata de pimenta: cans of chili peppers; quadro de palhaço: clown paintings; câmera de
  elevador: elevator interior; tampa de uma caixa d'água: rooftop water tank; tampa de caixa d'água: rooftop water tank;
  hotel cecil: Cecil Hotel facade; dei gratia: sailing ship Dei Gratia; caça mirage: Mirage fighter jet; imperador tito:
  Emperor Titus; quadriciclo: quadricycle; chassi: car chassis; purpurina: colorful glitter; saturno v: Saturn V rocket;
  mona lisa: Mona Lisa painting; perna de módulo: spacecraft landing legs; perna de sonda: spacecraft landing legs;
  janela rachou: cracked thick glass; janela racharam: cracked thick glass; janela trincou: cracked thick glass; janela
  trincaram: cracked thick glass; vidro rachou: cracked thick glass; vidro trincou: cracked thick glass; janela de
  submersível: porthole; janela de cápsula: spacecraft window; bicho luminoso: glowing creature; animal luminoso:
  glowing creature; criatura luminosa: glowing creature; peixe luminoso: glowing fish; peixe-caracol: snailfish; diretor
  de titanic: director's chair; diretor de avatar: director's chair; diretor de filme: director's chair; vender a pele:
  animal hides; vender sua pele: animal hides; vendia a pele: animal hides; vendiam a pele: animal hides; vendiam as
  peles: animal hides; vendiam sua pele: animal hides; venderam a pele: animal hides; venderam as peles: animal hides;
  venderam sua pele: animal hides; venda de pele: animal hides; carreira no cosmos: soccer jersey; jogar no cosmos:
  soccer jersey; jogou no cosmos: soccer jersey; jogava no cosmos: soccer jersey; camisa de cosmos: soccer jersey; maior
  artilheiro de copas: goal net; maior artilheiro: goal net; maior artilheira: goal net; maior goleador: goal net;
  piscina aquecida: heated swimming pool; piscina coberta: indoor swimming pool; voluntário de pátria: soldier's gear;
  desembarque de dia d: landing craft off Normandy; invasão de dia d: landing craft off Normandy; tanque anfíbio:
  amphibious tank
`
