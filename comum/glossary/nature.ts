/** What grows, lives, flows and stands in nature, with its English. The singular is enough, and the longest entry counts. */
export const NATURE = `
  ave: bird; inseto: insect; água: water; água doce: fresh water; água salgada: salt water; água benta: holy water font;
  gelo: ice; neve: snow; geleira: glacier; iceberg: iceberg; camada de gelo: ice sheet; calota polar: polar ice cap;
  banquisa: pack ice; nevasca: blizzard; granizo: hail; geada: frost; oceano: ocean; mar: sea; onda: wave; maré: tide;
  corrente marinha: ocean current; costa: coast; litoral: coastline; praia: beach; baía: bay; golfo: gulf; ilha: island;
  arquipélago: archipelago; recife: reef; fundo do mar: seabed; fundo do oceano: ocean floor; leito marinho: seabed;
  leito do mar: seabed; espuma: foam; rio: river; riacho: stream; lago: lake; lagoa: lake; cachoeira: waterfall;
  pântano: swamp; mangue: mangrove; foz: river mouth; poço do elevador: elevator shaft; poço da mina: mine shaft;
  represa: reservoir; barragem: dam; enchente: flood; inundação: flood; dilúvio: flood; chuva: rain; furacão: hurricane;
  ciclone: cyclone; tornado: tornado; céu: sky; horizonte: horizon; arco-íris: rainbow; aurora boreal: aurora borealis;
  pôr do sol: sunset; sombra: shadow; luz: light; claridade: bright light; montanha: mountain; cordilheira: mountain
  range; cume: mountain summit; colina: hill; desfiladeiro: narrow gorge; cânion: canyon; penhasco: cliff; falésia: sea
  cliff; planalto: plateau; planície: open plain; caverna: cave; gruta: cave; vulcão: volcano; lava: lava; magma: magma;
  cinza: ash; maremoto: tsunami wave; tsunami: tsunami wave; avalanche: avalanche; deslizamento: landslide; rocha: rock;
  pedra: stone; rochedo: rocky crag; areia: sand; duna: dune; argila: clay; sedimento: sediment layer; cristal: crystal;
  quartzo: quartz; sal: salt; petróleo: crude oil; minério: ore; placa tectônica: tectonic plate; fenda: narrow crack;
  deserto: desert; savana: savanna; tundra: tundra; floresta: forest; selva: jungle; mata: dense forest; bosque:
  woodland; pasto: pasture; pradaria: grassland; árvore: tree; fruta: fruit; capim: tall grass; musgo: moss; alga:
  algae; vegetação: vegetation; clareira: forest clearing; algodão: cotton; milho: maize; trigo: wheat; arroz: rice;
  uva: grapes; oliveira: olive tree; mandioca: cassava; sol: sun; lua: moon; asteroide: asteroid; meteorito: meteorite;
  galáxia: galaxy; buraco negro: black hole with a glowing ring; cosmos: starry universe; órbita: orbit; via láctea:
  milky way; anel de saturno: rings of Saturn; anel de crescimento: tree rings; sistema solar: solar system; supernova:
  supernova; poeira: dust; poeira cósmica: cosmic dust; pássaro: bird; tubarão: shark; golfinho: dolphin; lula gigante:
  giant squid; água-viva: jellyfish; crocodilo: crocodile; jacaré: caiman; cobra: snake; serpente: snake; lagarto:
  lizard; rã: frog; formiga: ant; formigueiro: anthill; colmeia: beehive; aranha: spider; mosquito: mosquito; borboleta:
  butterfly; leão: lion; tigre: tiger; tigre da tasmânia: thylacine; urso: bear; urso polar: polar bear; foca: wild
  seal; pinguim: penguin; mamute: mammoth; cavalo de corrida: racehorse; gado: cattle; ovelha: sheep; cão: dog;
  cachorro: dog; gato: cat; morcego: flying bat; águia: eagle; coruja: owl; corvo: raven; dinossauro: dinosaur; rebanho:
  herd; cardume: school of fish; ninho: nest; asa: wing; garra: claw; fóssil: fossil; crânio: skull; bactéria: bacteria;
  micróbio: microbes; microrganismo: microbes; molécula: molecular model; átomo: atom model; gene: dna helix; equador:
  tropical horizon; trópico: tropical coast; estuário: river estuary; península: peninsula; fiorde: fjord; geiser:
  geyser; nascente termal: hot spring; fumarola: steaming vents; fósseis: fossils; répteis: reptiles; relevo submarino:
  underwater mountains; chaminé submarina: hydrothermal vent; fonte hidrotermal: hydrothermal vent; lodo: mud; plâncton:
  plankton; krill: krill; anêmona: sea anemone; estrela do mar: starfish; caranguejo: crab; camarão: shrimp; lagosta:
  lobster; arraia: stingray; enguia: eel; salmão: salmon; piranha: piranha; atum: tuna; sardinha: sardines; gaivota:
  seagull; albatroz: albatross; falcão: falcon; gavião: hawk; beija-flor: hummingbird; avestruz: ostrich; pato: duck;
  cisne: swan; gorila: gorilla; chimpanzé: chimpanzee; girafa: giraffe; zebra: zebra; hipopótamo: hippopotamus;
  rinoceronte: rhinoceros; búfalo: buffalo; bisão: bison; camelo: camel; burro: donkey; rena: reindeer; veado: deer;
  raposa: fox; esquilo: squirrel; castor: beaver; lontra: otter; tatu: armadillo; tamanduá: anteater; capivara:
  capybara; hiena: hyena; leopardo: leopard; pantera: panther; canguru: kangaroo; besouro: beetle; gafanhoto: locust;
  vaga-lume: firefly; cupim: termite; cupinzeiro: termite mound; lagarta: caterpillar; casulo: cocoon; minhoca:
  earthworm; escorpião: scorpion; teia: spider web; enxame: swarm of insects; trilobita: trilobite; amonite: ammonite
  fossil; âmbar: amber; orvalho: dew; poça: puddle; lençol freático: groundwater; aquífero: underground lake; geada
  negra: frost; estalactite: stalactite; estalagmite: stalagmite; pedra preciosa: gemstone; esmeralda: emerald; rubi:
  ruby; pérola: pearl; obsidiana: obsidian; enxofre: yellow sulfur; titânio: titanium; alumínio: aluminium; mercúrio
  líquido: liquid mercury; cimento: cement; asfalto: asphalt; cinzas: ashes; carvão vegetal: charcoal; montanha
  submarina: underwater mountains; cratera de impacto: impact crater; meteoro em chamas: burning meteor; chuva de
  meteoros: meteor shower; explosão solar: solar flare; vento solar: solar wind; mancha solar: sunspot; luz do sol:
  sunlight; raio de sol: sunbeam; luar: moonlight; onda sonora: rippling water; onda de choque: shattered windows;
  pegada fóssil: fossil footprint; espaço sideral: outer space; espaço profundo: deep space; saúva: leafcutter ant;
  caule: plant stem; esporo: drifting spores; larva: larvae; pupa: cocoon; colônia de formigas: ant colony;
  célula-tronco: stem cells under a microscope; neurônio: neurons; raio cósmico: particle trails; próton: particle
  trails; elétron: particle trails; encosta: hillside; ribanceira: steep slope; banco de areia: sandbar; restinga:
  coastal dunes; igarapé: forest stream; caatinga: thorny dry scrub; mata atlântica: Atlantic rainforest; araucária:
  araucaria trees; jequitibá: giant jequitiba tree; seringueira: rubber tree; mogno: mahogany wood; cipó: lianas;
  orquídea: orchid; vitória-régia: giant water lilies; bromélia: bromeliad; fundo do poço: well; ponto azul: tiny blue
  dot; tempestade de areia: sandstorm; gelo flutuante: drifting ice; permafrost: permafrost; turfa: peat; brejo: marsh;
  pepita: gold nugget; erva: dried herbs; pulga: flea; grão: grains; morro: hill; escama: overlapping scales; barbatana:
  fin; cardume de peixes: school of fish; istmo: isthmus; vala: ditch; dique: dike; eclusa: canal lock; comporta: sluice
  gates; trepadeira: creeping vines; jumento: donkey; burrico: donkey; égua: horse; touro: bull; bezerro: calf;
  cordeiro: lamb; bode: goat; galo: rooster; texugo: badger; alce: moose with antlers; orca: killer whale; cachalote:
  sperm whale; baleia azul: blue whale; cavalo-marinho: seahorse; ostra: oyster; mexilhão: mussels; lesma: slug;
  caracol: snail; vespa: wasp; libélula: dragonfly; grilo: cricket insect; barata: cockroach; piolho: louse; carrapato:
  tick parasite; verme: worm; abutre: vulture; urubu: vulture; condor: condor; garça: heron; flamingo: flamingo;
  andorinha: swallow bird; pavão: peacock; iguana: iguana; camaleão: chameleon; salamandra: salamander; víbora: viper;
  cascavel: rattlesnake; sucuri: anaconda; jiboia: boa constrictor; guepardo: cheetah; lince: lynx; chacal: jackal;
  antílope: antelope; gnu: wildebeest; javali: wild boar; porco-espinho: porcupine; toupeira: mole animal; doninha:
  weasel; foca-monge: seal on a beach; peixe-boi: manatee; boto: river dolphin; soja: soybeans; cana-de-açúcar: sugar
  cane; cana: sugar cane; batata: potatoes; tomate: tomatoes; feijão: beans; cebola: onions; alho: garlic; cenoura:
  carrots; abóbora: pumpkins; baunilha: vanilla pods; gengibre: ginger root; banana: bananas; maçã: apple; limão:
  lemons; coco: coconuts; melancia: watermelon; morango: strawberries; cereja: cherries; tâmara: dates on a palm;
  azeitona: olives; amêndoa: almonds; noz: walnuts; castanha: edible nuts; amendoim: peanuts; cacau: cacao pods; chá:
  tea; centeio: rye; cevada: barley; aveia: oats; girassol: sunflowers; tulipa: tulips; lírio: lily; papoula: poppies;
  erva daninha: weeds; arbusto: shrub; moita: bush; cerca viva: hedge; pomar: orchard; vinhedo: vineyard; feno: hay;
  palha: straw; seiva: tree sap; resina: resin; casca de ovo: eggshell; casca do ovo: eggshell; pólen: pollen; broto:
  sprout; pluma de cinzas: ash plume; pluma de fumaça: column of smoke; pluma de magma: magma; lã: wool; marfim: ivory;
  ninho de pássaro: bird nest; coluna vertebral: spine; ferida: bandages; crosta terrestre: earth's crust; garoa:
  drizzle; trovoada: thundercloud; maré alta: high tide; maré baixa: low tide; alto-mar: open sea; mar aberto: open sea;
  fundo do lago: lake bed; leito do rio: river bed; ilhota: small islet; atol: atoll; enseada: cove; angra: cove; igapó:
  flooded forest; córrego: stream; afluente: river fork; corredeira: river rapids; queda d'água: waterfall; barranco:
  steep earth bank; ravina: ravine; ladeira: steep slope; rocha vulcânica: volcanic rock; pedra-pomes: pumice; fluxo
  piroclástico: pyroclastic flow; nuvem de cinzas: ash cloud; nuvem de tinta: cloud of ink underwater; campo magnético:
  magnetic field lines; campo de gelo: ice field; polo magnético: compass needle; céu estrelado: starry sky; céu
  noturno: starry sky; lua cheia: full moon; lua europa: Jupiter's moon Europa; nascer do sol: sunrise; exoplaneta:
  distant planet; anã branca: white dwarf star; estrela de nêutrons: neutron star; estrela de davi: star of David;
  estrela cadente: shooting star; estrela de belém: star above a stable; cinturão de asteroides: asteroid belt; poeira
  lunar: lunar dust; solo lunar: lunar surface; solo marciano: Martian surface; matéria escura: galaxy cluster; big
  bang: expanding cosmic light; luz das estrelas: starlight; corpo celeste: celestial body; corpo humano: anatomical
  model; vaso sanguíneo: branching blood vessels; copa das árvores: forest canopy; mofo: fuzzy mold; melão: melon;
  roseira: rose bush; cacto: cactus; espinho: thorns; casca de árvore: bark; casca da árvore: bark; casca de coco:
  coconut shell; casca de banana: banana peel; casca de noz: nutshell; casca de laranja: orange peel; parede de água:
  towering wave; muralha de água: towering wave; sol nascente: rising sun; urso-polar: polar bear; monte: mountain;
  corrente do golfo: ocean current; uva-passa: raisins; gota de água: water drop; placa de gelo: ice floe; reino animal:
  animals; andorinhão: swift bird; campo de batata: potato field; campo de trigo: wheat field; campo de milho: corn
  field; campo de flores: flower field; catarata do iguaçu: waterfall; catarata do niágara: waterfall; linha do equador:
  tropical horizon; estrela-do-mar: starfish; bicho-da-seda: silkworm; pão de açúcar: Sugarloaf mountain; caldeira
  vulcânica: volcanic caldera; caldeira do vulcão: volcanic caldera; tigre-dentes-de-sabre: saber-toothed tiger; caixa
  torácica: ribs; cortina de tinta: ink cloud; leão-marinho: sea lion; elefante-marinho: elephant seal; lobo-marinho:
  fur seal; lobo-guará: maned wolf; bicho-preguiça: sloth; dragão-de-komodo: Komodo dragon; dragão de komodo: Komodo
  dragon; tigre-da-tasmânia: thylacine; mico-leão-dourado: golden lion tamarin; ouriço-do-mar: sea urchin;
  dente-de-leão: dandelion; pé de café: coffee bush; esqueleto metálico: steel frame; esqueleto de aço: steel frame;
  esqueleto do prédio: steel frame; esqueleto da ponte: steel frame; esqueleto do avião: metal frame; lhama: llama;
  alpaca: alpaca; anta: tapir; quati: coati; ariranha: giant otter; pirarucu: arapaima fish; pernilongo: mosquito;
  marimbondo: wasp; lacraia: centipede; joaninha: ladybug; mariposa: moth; narval: narwhal; beluga: beluga whale;
  lagartixa: gecko; periquito: parakeet; canário: canary; sabiá: thrush; pelicano: pelican; codorna: quail; faisão:
  pheasant; passarinho: small bird; pônei: pony; cadela: dog; ratazana: rat; porquinho-da-índia: guinea pig; carneiro:
  sheep; leitão: piglet; corça: deer; cervo: deer; cavalo selvagem: wild horse; panda: panda; coala: koala; lêmure:
  lemur; orangotango: orangutan; babuíno: baboon; suricato: meerkat; tartaruga marinha: sea turtle; baiacu: puffer fish;
  cavala: mackerel; truta: trout; carpa: carp; bagre: catfish; tilápia: fish; esponja marinha: sea sponge; mandacaru:
  cactus; buriti: palm tree; açaí: acai berries; castanheira: tall nut tree; ipê: flowering trumpet tree; pau-brasil:
  brazilwood logs; eucalipto: eucalyptus trees; figueira: fig tree; laranjeira: orange tree; cafezal: coffee plantation;
  canavial: sugar cane field; milharal: corn field; arrozal: rice field; seringal: rubber tree grove; bananeira: banana
  plant; coqueiro: coconut palm; bananal: banana plantation; samambaia: fern; trigal: wheat field; lavanda: lavender
  flowers; jasmim: jasmine; cipreste: cypress; cedro: cedar tree; abeto: fir tree; salgueiro: willow; sequoia: sequoia;
  baobá: baobab tree; matagal: undergrowth; gramíneas: grassland; muda de café: coffee seedling; ameixa: plums; pêssego:
  peaches; pera: pears; goiaba: guavas; maracujá: passion fruit; framboesa: raspberries; mirtilo: blueberries; repolho:
  cabbages; alface: lettuce; beterraba: beets; lentilha: lentils; ervilha: peas; grão-de-bico: chickpeas; gergelim:
  sesame seeds; açafrão: saffron; páprica: red spice; cominho: spices; noz-moscada: nutmeg; cravo-da-índia: cloves;
  pimenta-do-reino: peppercorns; chapada: plateau; pampa: grassland; promontório: rocky headland; olho d'água: water
  spring; charco: marsh; cascalho: gravel; pedregulho: stones; seixo: pebbles; paredão de rocha: rock wall; paredão
  rochoso: rock wall; nevoeiro: fog; monção: monsoon rain; aguaceiro: rain; tromba d'água: waterspout; vendaval: storm;
  ventania: windswept landscape; calota de gelo: ice sheet; labareda: flames; fuligem: soot; pó de café: ground coffee;
  grão de café: coffee beans; grão de areia: sand grains; campina: grassland; gelo marinho: sea ice; anel de fumaça:
  smoke ring; sal grosso: salt; beira do rio: riverbank; beira da estrada: roadside; beira-mar: coastline; nascer da
  lua: moonrise; terras: open land; ao espaço: outer space; no espaço: outer space; no nordeste: dry backlands; pelo
  nordeste: dry backlands; margem do rio: riverbank; cafeeiro: coffee bush; pingente de gelo: icicles; pomba: dove;
  roça: cropland; elefanta: elephant; bolor: fuzzy mold; cachorrinho: puppy; raio x: x-ray image; aparelho de raio x:
  X-ray machine; tubo de rádio: glowing radium vial; botijão de gás: gas cylinder; gás de cozinha: gas cylinder;
  redemoinho de fogo: fire whirl; folha de bordo: maple leaves; folha de outono: fallen leaves; folha de parreira: vine
  leaves; folha de palmeira: palm leaves; folha de bananeira: banana leaves; folha de coca: coca leaves; folha de louro:
  laurel leaves; cavalo branco: white horse; cavalo preto: black horse; ninho de vespa: wasp nest; ninho de cobra:
  snakes; ovo de galinha: hen's egg; pena de ave: feather; pena de pavão: peacock feathers; pena de ganso: goose
  feather; dente de tubarão: shark tooth; dente de elefante: ivory tusks; presa de elefante: ivory tusks; presa de
  marfim: ivory tusks; bico de pássaro: curved beak; casco de cavalo: horseshoe; casco de tartaruga: turtle shell;
  concha do mar: seashell; estrela polar: starry sky; cruzeiro do sul: southern cross stars; eclipse solar: solar
  eclipse; eclipse lunar: lunar eclipse; mancha de óleo: oil slick; chuva ácida: dying forest; chuva de granizo: hail;
  chuva de verão: summer rain; banco de gelo: pack ice; banco de neblina: fog bank; banco de coral: coral reef; lama
  vulcânica: mud; rio de lava: lava river; rio de lama: mudflow; mar de lama: mudflow; campo de arroz: rice field; campo
  de algodão: cotton field; campo de cana: sugar cane field; campo de café: coffee plantation; campo de soja: soybean
  field; campo de tulipa: tulip field; campo de papoula: poppy field; pé de manga: mango tree; pé de laranja: orange
  tree; pé de cacau: cacao tree; pé de milho: corn stalks; cajueiro: cashew tree; jabuticabeira: jabuticaba tree;
  jabuticaba: dark berries; caju: cashew fruit; cajá: yellow fruits; mamão: papaya; tronco de árvore: tree trunk; raiz
  de árvore: tree roots; folha seca: dry leaves; folha verde: green leaves; flor de laranjeira: orange blossoms; flor de
  cerejeira: cherry blossoms; cerejeira: cherry trees; macieira: apple tree; castanheiro: nut tree; amoreira: mulberry
  tree; choupo: poplar trees; plátano: plane trees; tília: linden tree; sabugueiro: elder bush; amora: blackberries;
  groselha: currants; beladona: dark berries; cicuta: hemlock plant; mandrágora: mandrake root; tabaco verde: tobacco
  plants; cobra coral: coral snake; pimenta e cravo: pepper and cloves; algodão em pluma: cotton; bicho preguiça: sloth;
  nuvem de vapor: steam cloud; luz de vela: candle; mar de tranquilidade: lunar plain; água sanitária: bleach bottle;
  água com gás: sparkling water; pedra de gelo: chunks of ice; onda curta: radio set; onda sísmica: seismograph; baía de
  porco: tropical beach; arquipélago gulag: book; ilha de lixo: floating plastic waste; barragem de vale: dam; horizonte
  de evento: black hole; mata hari: Mata Hari; algodão doce: cotton candy; baleia assassina: killer whale; urso de
  pelúcia: teddy bear; asa delta: hang glider; concha acústica: open-air stage; concha de sopa: ladle; papagaio de
  papel: paper kite; pulmão de aço: iron lung; nevoeiro cerrado: fog; grão de poeira: dust; grão de pólen: pollen; grão
  de bico: chickpeas; dique seco: dry dock; comporta estanque: watertight door; batata frita: french fries; banana de
  dinamite: dynamite stick; água de coco: green coconuts; castanha de pará: Brazil nuts; castanha de caju: cashew nuts;
  pétala de rosa: rose petals; palha de aço: steel wool; monte carlo: Monte Carlo; leitão assado: roast suckling pig;
  flor de lótus: lotus flower; framboesa de ouro: golden trophy; leão marinho: sea lion; elefante marinho: elephant
  seal; peixe boi: manatee; foca monge: seal on a beach; porco espinho: porcupine; porquinho de índia: guinea pig; tigre
  dente de sabre: saber-toothed tiger; noz moscada: nutmeg; uva passa: raisins; pedra pomes: pumice; sol poente: setting
  sun; água salina: salt water; lagoa salina: salt lake; terras raras: ore samples; tigre de bengala: Bengal tiger;
  abelha rainha: queen bee; formiga rainha: queen ant; pombo passageiro: pigeon; ilha de plástico: floating plastic
  waste; morcego vampiro: vampire bat; planície abissal: deep dark seabed; recife de coral: coral reef; onda gigante:
  towering wave; floresta de alga: kelp forest; gavião real: harpy eagle; águia careca: bald eagle; enxame de abelha:
  swarm of bees; enxame de gafanhoto: swarm of locusts; água de poço: well; garra de urso: bear claws; garra de águia:
  eagle talons; garra de leão: lion claws; floresta de pináculo: tall rock pinnacles; floresta de mastro: ship masts;
  floresta de antena: antennas; floresta de chaminé: smoking chimneys; mata fechada: dense forest; baleia jubarte:
  humpback whale; baleia franca: right whale; tubarão branco: great white shark; tubarão martelo: hammerhead shark;
  tubarão e raia: sharks and stingrays; barbatana de tubarão: shark fin; abelha operária: worker bee; grão de pimenta:
  peppercorns; grão de mostarda: mustard seeds; boi garantido: white festival ox costume; boi caprichoso: black festival
  ox costume; luz apagada: darkness; vulcão extinto: old volcanic crater; grão de luz: point of light; algodão pintado:
  painted cloth; pato no tucupi: duck stew; pato assado: roast duck; peixe assado: grilled fish; peixe frito: fried
  fish; peixe seco: dried fish; peixe defumado: smoked fish; galinha assada: roast chicken; cordeiro assado: roast lamb;
  carneiro assado: roast lamb; porco assado: roast pork; macaco mecânico: screw jack; cana de ferro: glassblowing pipe;
  cana de vidreiro: glassblowing pipe; cana de soprar: glassblowing pipe; cana de sopro: glassblowing pipe; ninho de
  cavaleiro: knight's armor; ninho de pirata: hidden cove; ninho de corsário: hidden cove; ninho de metralhadora:
  sandbags; cristal de selenita: selenite crystals; cristal gigante: giant crystals; caverna de cristal: crystal cave;
  caverna de cristais: crystal cave; fruta cristalizada: candied fruit; poeira de carvão: coal dust; chuva sumiu:
  cracked dry earth; chuva desapareceu: cracked dry earth; chuva faltou: cracked dry earth; chuva não veio: cracked dry
  earth; chuva não vinha: cracked dry earth; chuva não caiu: cracked dry earth; pedra de funda: sling stones; coelho de
  pelúcia: plush rabbit; palha de milho: corn husks; grão de milho: corn kernels; macaco de rosca: screw jack; macaco de
  parafuso: screw jack; cana de leme: boat tiller; neve derretida: melting snow; gelo derretido: melting ice; água
  fervente: boiling water; árvore fruteira: fruit tree; erva queimada: smoldering herbs; formiga cortadeira: leafcutter
  ant; luz de lampião: oil lamp; luz de um lampião: oil lamp; luz de alerta: flashing warning light; luz de alarme:
  flashing warning light; pedra de espaço: asteroid; pedra vinda de espaço: asteroid; rocha vinda de espaço: asteroid;
  cão robô: robot dog; cachorro quente: hot dog; beija-flor de nilópolis: carnival parade; monte castello: steep rocky
  slope; monte castelo: steep rocky slope; fumarola negra: hydrothermal vent; oceano verde: forest canopy; mar verde de
  floresta: forest canopy; mar verde de mata: forest canopy; mar verde de árvore: forest canopy; raposa de deserto:
  desert dunes; erva mate: yerba mate leaves; mar de tijolos: heaps of broken bricks; mar de escombros: heaps of rubble;
  mar de ruínas: ruined buildings; grão na concha: open oyster; grão na ostra: open oyster; grão dentro de ostra: open
  oyster; grão dentro de concha: open oyster; maré vermelha: reddish sea water; sal de prata: glass bottle of silver
  salts; monte de rejeito: mining waste heap; monte de monges: huge earthen mound; monte de terra: earthen mound; monte
  de barro: mound of clay; monte de areia: heap of sand; monte de pedra: pile of stones; monte de entulho: heap of
  rubble; monte funerário: burial mound; monte artificial: earthen mound; sol alto: high sun; sol a pino: high sun; sol
  a pique: high sun; elefante de guerra: war elephant; pedra turquesa: turquoise stones; sal de bário: white chemical
  powder; floresta de estaca: rows of wooden stakes; floresta de lança: spears; floresta de guindaste: lifting cranes;
  sal de lítio: white chemical powder; sal de alumínio: white chemical powder; sal de urânio: yellow chemical powder;
  sal de banho: bath salts; represa de castor: beaver dam; dique de castor: beaver dam; macaco de pelúcia: plush toy
  monkey; cachorro de pelúcia: plush toy dog; cachorrinho de pelúcia: plush toy dog; gato de pelúcia: plush toy cat;
  leão de pelúcia: plush toy lion; tigre de pelúcia: plush toy tiger; elefante de pelúcia: plush toy elephant; pinguim
  de pelúcia: plush toy penguin; panda de pelúcia: plush toy panda; ovelha de pelúcia: plush toy sheep; dinossauro de
  pelúcia: plush toy dinosaur; monte de tijolo: pile of bricks; monte de lenha: pile of firewood; monte de lixo: heap of
  garbage; monte de sucata: heap of scrap metal; monte de ferro-velho: heap of scrap metal; monte de carvão: heap of
  coal; monte de neve: pile of snow; monte de feno: haystack; monte de palha: heap of straw; monte de osso: heap of
  bones; monte de roupa: pile of clothes; monte de papel: pile of papers; monte de livro: pile of books; monte de cinza:
  heap of ash; monte de madeira: pile of wood; monte de sal: heap of salt; monte de grão: heap of grain; monte de folha:
  heap of leaves; monte de ouro: heap of gold; pedra portuguesa: black and white stone pavement; cervo de galhada: deer
  with large antlers; milho de pipoca: popcorn kernels; capivara de pelúcia: plush toy capybara; floresta de cabo:
  tangled cables; floresta de fio: tangled wires; floresta de poste: rows of tall poles; floresta de cruz: rows of
  crosses; cristal de neve: snowflake; cristal de gelo: ice crystals; vaca leiteira: dairy cow; águia de legião: Roman
  legion eagle standard; águia romana: Roman legion eagle standard; águia imperial: imperial eagle emblem; flor murcha:
  withered flowers; flor murcharam: withered flowers; pedra preta e branca: black and white stones; batata palito:
  french fries; pedra rúnica: carved runestone; cão pastor alemão: German shepherd dog; cachorro pastor alemão: German
  shepherd dog; cadela pastor alemão: German shepherd dog; floresta de bétula: birch forest; bosque de bétula: birch
  forest; boto cor: pink river dolphin; boto rosa: pink river dolphin; boto pescador: dolphin; boto de laguna: dolphin;
  lua cobriu o sol: solar eclipse; lua cobre o sol: solar eclipse; lua cobriu parte: solar eclipse; lua cobre parte:
  solar eclipse; lua encobriu o sol: solar eclipse; lua tapou o sol: solar eclipse; lua escondeu o sol: solar eclipse;
  espinho de arraia: stingray spine; luz mais antiga: distant galaxies; furacão katrina: Hurricane Katrina; espuma de
  teto: acoustic foam panels; espuma acústica: acoustic foam panels; espuma de poliuretano: foam panels; espuma de
  isolamento: foam panels; cão farejador: search dog; cupim rainha: queen termite; monte de cupim: termite mounds;
  furacão catarina: hurricane; tartaruga gigante: giant tortoise; abelha pedreira: mason bee; vespa pedreira: mason
  wasp; água de cal: white limewash; vulcão santa helena: Mount St. Helens volcano; colina de belém: Bethlehem hill; céu
  pegou fogo: fiery red sky; areia de ampulheta: hourglass; formigueiro de garimpeiro: crowd of gold miners; formigueiro
  de operário: crowd of workers; formigueiro de trabalhador: crowd of workers; floresta de viga: roof beams; floresta de
  coluna: rows of columns; floresta de torre: rows of towers; cereja de café: coffee cherries; mar de crises: lunar
  plain; mar de serenidade: lunar plain; mar de chuvas: lunar plain; mar de fecundidade: lunar plain; oceano de
  tempestades: lunar plain; cobra fumando: smoking snake badge; praia de coroa vermelha: tropical beach; rato de
  deserto: desert dunes; urubu rei: king vulture; tatu bola: three-banded armadillo; tamanduá bandeira: giant anteater;
  arraia manta: manta ray; ipê roxo: purple flowering trumpet tree; coco babaçu: babassu nuts; capim dourado: golden
  grass; asa esquerda: airplane wing; asa direita: airplane wing; pedra de lastro: ballast stones; pedra de sacrifício:
  stone altar; marfim de morsa: walrus ivory; pedra de trabuco: trebuchet; ninho de joão-de-barro: clay oven-shaped bird
  nest; larva de vaga-lume: glowing firefly larvae; cupim soldado: soldier termite; cupim operário: worker termites;
  cupim alado: winged termites; luz de norte: aurora borealis; luz ultravioleta: violet ultraviolet light; luz de led:
  LED lights; lã de vidro: fiberglass insulation; erva medicinal: dried healing herbs; luz azul: blue glow; luz azulada:
  blue glow; costa e silva: Costa e Silva; árvore de natal molhada: subsea wellhead; rocha derretida: molten rock; pedra
  derretida: molten rock; lava endurecida: hardened lava; mar lunar: lunar plain; chuva de papel: falling confetti;
  chuva de papel picado: falling confetti; cosmos de nova york: New York Cosmos soccer team; lua de sangue: blood-red
  moon; fóssil de trilobita: trilobite fossil; lua io: Jupiter's moon Io; lua titã: Saturn's moon Titan; onda
  gigantesca: towering wave; chuva de fogo: burning debris falling from the sky; avalanche de placa: slab avalanche;
  milho aos pombos: pigeons; milho a pombo: pigeons; asa de nave: space shuttle wing; asa esquerda de nave: space
  shuttle wing; asa de ônibus espacial: space shuttle wing; asa esquerda de ônibus espacial: space shuttle wing;
  montanha de fundo de oceano: underwater mountains; asa de morcego: bat wings; maçã cair: falling apple; leão de
  nemeia: Nemean lion; cão de três cabeças: three-headed dog; touro furioso: raging bull; serpente de mundo: giant sea
  serpent; monte horebe: Mount Horeb; bezerro de ouro: golden calf; rio delaware: Delaware River; ilha robben: Robben
  Island; ovelha dolly: cloned sheep Dolly; planície em forma de coração: heart-shaped plain; cão raivoso: snarling dog;
  cachorro raivoso: snarling dog; amêndoa de cacau: cacao beans; ilha em forma de palmeira: palm-shaped artificial
  island; rio paraíba de sul: Paraiba do Sul river; crânio de luzia: ancient human skull; tigre de tasmânia: thylacine;
  costa prateada: silverback gorilla; gorila de montanha: mountain gorilla; árvore oca: hollow tree; deserto quente:
  sand dunes; besouro verde: black masked hero's car
`
