/** Places by their English names. */
export const PLACES = `
  porto príncipe: Port-au-Prince; groenlândia: Greenland; antártida: Antarctica; antártica: Antarctica; ártico: Arctic;
  polo sul: South Pole; polo norte: North Pole; europa: Europe; áfrica: Africa; ásia: Asia; américa: America; américa do
  sul: South America; oceania: Oceania; brasil: Brazil; portugal: Portugal; espanha: Spain; frança: France; inglaterra:
  England; alemanha: Germany; itália: Italy; grécia: Greece; roma: Rome; atenas: Athens; lisboa: Lisbon; londres:
  London; paris: Paris; veneza: Venice; florença: Florence; moscou: Moscow; rússia: Russia; sibéria: Siberia; ucrânia:
  Ukraine; polônia: Poland; suíça: Switzerland; suécia: Sweden; noruega: Norway; islândia: Iceland; irlanda: Ireland;
  escócia: Scotland; holanda: Netherlands; bélgica: Belgium; áustria: Austria; turquia: Turkey; egito: Egypt; cairo:
  Cairo; nilo: Nile; marrocos: Morocco; etiópia: Ethiopia; saara: Sahara; mediterrâneo: Mediterranean; mesopotâmia:
  Mesopotamia; babilônia: Babylon; pérsia: Persia; irã: Iran; iraque: Iraq; síria: Syria; israel: Israel; jerusalém:
  Jerusalem; arábia: Arabia; índia: India; china: China; japão: Japan; tóquio: Tokyo; mongólia: Mongolia; coreia: Korea;
  indonésia: Indonesia; austrália: Australia; nova zelândia: New Zealand; havaí: Hawaii; pompeia: Pompeii; vesúvio:
  Vesuvius; estados unidos: United States; nova york: New York; alasca: Alaska; canadá: Canada; méxico: Mexico; peru:
  Peru; bolívia: Bolivia; chile: Chile; argentina: Argentina; patagônia: Patagonia; colômbia: Colombia; cuba: Cuba;
  caribe: Caribbean; andes: Andes; amazônia: Amazon rainforest; amazonas: Amazon river; pantanal: Pantanal wetlands; rio
  de janeiro: Rio de Janeiro; bahia: Bahia; são paulo: Sao Paulo; minas gerais: Minas Gerais; himalaia: Himalayas;
  alpes: Alps; atlântico: Atlantic Ocean; pacífico: Pacific Ocean; oceano atlântico: Atlantic Ocean; oceano pacífico:
  Pacific Ocean; oceano índico: Indian Ocean; fossa das marianas: Mariana Trench; marte: Mars; vênus: Venus; mercúrio:
  Mercury; júpiter: Jupiter; saturno: Saturn; urano: Uranus; netuno: Neptune; plutão: Pluto; planeta terra: planet
  earth; titanic: Titanic; atlântida: Atlantis; mar vermelho: Red Sea; troia: Troy; cartago: Carthage; constantinopla:
  Constantinople; ilha de ascensão: Ascension Island; andorra: Andorra; emirados árabes unidos: United Arab Emirates;
  afeganistão: Afghanistan; antígua e barbuda: Antigua and Barbuda; albânia: Albania; armênia: Armenia; angola: Angola;
  azerbaijão: Azerbaijan; bósnia e herzegovina: Bosnia and Herzegovina; barbados: Barbados; bangladesh: Bangladesh;
  burquina faso: Burkina Faso; bulgária: Bulgaria; barein: Bahrain; burundi: Burundi; benin: Benin; bermudas: Bermuda;
  brunei: Brunei; bahamas: Bahamas; butão: Bhutan; botsuana: Botswana; bielorrússia: Belarus; belize: Belize; república
  centro-africana: Central African Republic; costa do marfim: Cote d'Ivoire; camarões: Cameroon; costa rica: Costa Rica;
  sérvia: Serbia; cabo verde: Cape Verde; cabo canaveral: Cape Canaveral; chipre: Cyprus; tchéquia: Czechia; djibuti:
  Djibouti; dinamarca: Denmark; república dominicana: Dominican Republic; argélia: Algeria; equador: Ecuador; estônia:
  Estonia; saara ocidental: Western Sahara; eritreia: Eritrea; finlândia: Finland; fiji: Fiji; ilhas malvinas: Falkland
  Islands; micronésia: Micronesia; ilhas faroé: Faroe Islands; gabão: Gabon; reino unido: United Kingdom; geórgia:
  Georgia; guiana francesa: French Guiana; gana: Ghana; gibraltar: Gibraltar; gâmbia: Gambia; guiné: Guinea; guiné
  equatorial: Equatorial Guinea; guatemala: Guatemala; guiné-bissau: Guinea-Bissau; guiana: Guyana; honduras: Honduras;
  croácia: Croatia; haiti: Haiti; hungria: Hungary; ilhas canárias: Canary Islands; ilha de man: Isle of Man; jamaica:
  Jamaica; jordânia: Jordan; quênia: Kenya; quirguistão: Kyrgyzstan; camboja: Cambodia; comores: Comoros; coreia do
  norte: North Korea; coreia do sul: South Korea; geórgia do sul: South Georgia island; kuwait: Kuwait; ilhas cayman:
  Cayman Islands; cazaquistão: Kazakhstan; laos: Laos; líbano: Lebanon; santa lúcia: St. Lucia; liechtenstein:
  Liechtenstein; sri lanka: Sri Lanka; libéria: Liberia; lesoto: Lesotho; lituânia: Lithuania; luxemburgo: Luxembourg;
  letônia: Latvia; líbia: Libya; mônaco: Monaco; moldávia: Moldova; montenegro: Montenegro; madagascar: Madagascar;
  macedônia do norte: North Macedonia; mali: Mali; martinica: Martinique; mauritânia: Mauritania; ilhas maurício:
  Mauritius; ilha maurício: Mauritius; vale dos reis: Valley of the Kings; malta: Malta; maldivas: Maldives; malaui:
  Malawi; malásia: Malaysia; moçambique: Mozambique; namíbia: Namibia; nova caledônia: New Caledonia; níger: Niger;
  nigéria: Nigeria; vanuatu: Vanuatu; nicarágua: Nicaragua; países baixos: Netherlands; nepal: Nepal; omã: Oman; panamá:
  Panama; polinésia francesa: French Polynesia; papua-nova guiné: Papua New Guinea; filipinas: Philippines; paquistão:
  Pakistan; porto rico: Puerto Rico; paraguai: Paraguay; catar: Qatar; zimbábue: Zimbabwe; romênia: Romania; ruanda:
  Rwanda; arábia saudita: Saudi Arabia; ilhas salomão: Solomon Islands; seicheles: Seychelles; sudão: Sudan; singapura:
  Singapore; santa helena: St. Helena; eslovênia: Slovenia; eslováquia: Slovakia; serra leoa: Sierra Leone; san marino:
  San Marino; senegal: Senegal; somália: Somalia; suriname: Suriname; sudão do sul: South Sudan; são tomé e príncipe:
  Sao Tome and Principe; el salvador: El Salvador; essuatíni: Eswatini; chade: Chad; togo: Togo; tailândia: Thailand;
  tadjiquistão: Tajikistan; timor-leste: Timor-Leste; turcomenistão: Turkmenistan; tunísia: Tunisia; tonga: Tonga;
  trinidad e tobago: Trinidad and Tobago; taiwan: Taiwan; tanzânia: Tanzania; uganda: Uganda; uruguai: Uruguay;
  uzbequistão: Uzbekistan; cidade do vaticano: Vatican City; vietnã: Vietnam; venezuela: Venezuela; samoa: Samoa; iêmen:
  Yemen; áfrica do sul: South Africa; zâmbia: Zambia; congo: Congo; mianmar: Myanmar; birmânia: Burma; hong kong: Hong
  Kong; macau: Macau; união soviética: Soviet Union; tchecoslováquia: Czechoslovakia; iugoslávia: Yugoslavia; prússia:
  Prussia; império romano: Roman Empire; império otomano: Ottoman Empire; escandinávia: Scandinavia; bálcãs: Balkans;
  península ibérica: Iberian Peninsula; oriente médio: Middle East; américa central: Central America; américa latina:
  Latin America; américa do norte: North America; antilhas: Antilles; polinésia: Polynesia; melanésia: Melanesia; nova
  guiné: New Guinea; bornéu: Borneo; sumatra: Sumatra; java: Java; krakatoa: Krakatoa; tibete: Tibet; caxemira: Kashmir;
  manchúria: Manchuria; crimeia: Crimea; chernobyl: Chernobyl; pripyat: Pripyat; fukushima: Fukushima; hiroshima:
  Hiroshima; nagasaki: Nagasaki; quioto: Kyoto; osaka: Osaka; pequim: Beijing; xangai: Shanghai; xian: Xian; seul:
  Seoul; bangkok: Bangkok; saigon: Saigon; hanói: Hanoi; calcutá: Calcutta; mumbai: Mumbai; bombaim: Bombay; nova délhi:
  New Delhi; déli: Delhi; goa: Goa; cabul: Kabul; teerã: Tehran; bagdá: Baghdad; damasco: Damascus; beirute: Beirut;
  petra: Petra; meca: Mecca; istambul: Istanbul; ancara: Ankara; alexandria: Alexandria; gizé: Giza; luxor: Luxor;
  tebas: Thebes; núbia: Nubia; tunis: Tunis; argel: Algiers; casablanca: Casablanca; timbuktu: Timbuktu; nairóbi:
  Nairobi; zanzibar: Zanzibar; joanesburgo: Johannesburg; cidade do cabo: Cape Town; luanda: Luanda; berlim: Berlin;
  munique: Munich; hamburgo: Hamburg; nuremberg: Nuremberg; königsberg: Konigsberg; dresden: Dresden; viena: Vienna;
  praga: Prague; budapeste: Budapest; varsóvia: Warsaw; cracóvia: Krakow; auschwitz: Auschwitz; bucareste: Bucharest;
  transilvânia: Transylvania; kiev: Kyiv; são petersburgo: Saint Petersburg; leningrado: Leningrad; stalingrado:
  Stalingrad; estocolmo: Stockholm; oslo: Oslo; copenhague: Copenhagen; helsinque: Helsinki; amsterdã: Amsterdam;
  roterdã: Rotterdam; bruxelas: Brussels; antuérpia: Antwerp; genebra: Geneva; zurique: Zurich; marselha: Marseille;
  lyon: Lyon; versalhes: Versailles; normandia: Normandy; bretanha: Brittany; córsega: Corsica; barcelona: Barcelona;
  madri: Madrid; sevilha: Seville; granada: Granada; catalunha: Catalonia; galícia: Galicia; coimbra: Coimbra; açores:
  Azores; ilha da madeira: Madeira island; milão: Milan; nápoles: Naples; gênova: Genoa; pisa: Pisa; turim: Turin;
  sicília: Sicily; sardenha: Sardinia; toscana: Tuscany; etna: Mount Etna; vaticano: Vatican; creta: Crete; esparta:
  Sparta; olímpia: Olympia; delfos: Delphi; santorini: Santorini; macedônia: Macedonia; dublin: Dublin; belfast:
  Belfast; edimburgo: Edinburgh; liverpool: Liverpool; manchester: Manchester; oxford: Oxford; cambridge: Cambridge;
  stonehenge: Stonehenge; tâmisa: River Thames; sena: River Seine; reno: River Rhine; danúbio: River Danube; volga:
  Volga river; ganges: Ganges river; eufrates: Euphrates river; yangtzé: Yangtze river; mississippi: Mississippi river;
  orinoco: Orinoco river; rio negro: Rio Negro; rio tapajós: Tapajos river; xingu: Xingu river; califórnia: California;
  los angeles: Los Angeles; hollywood: Hollywood; las vegas: Las Vegas; nevada: Nevada; novo méxico: New Mexico; texas:
  Texas; flórida: Florida; miami: Miami; nova orleans: New Orleans; chicago: Chicago; detroit: Detroit; boston: Boston;
  filadélfia: Philadelphia; washington: Washington; manhattan: Manhattan; nova jersey: New Jersey; grand canyon: Grand
  Canyon; montanhas rochosas: Rocky Mountains; yellowstone: Yellowstone; havana: Havana; machu picchu: Machu Picchu;
  cusco: Cusco; nazca: Nazca; quito: Quito; galápagos: Galapagos islands; bogotá: Bogota; caracas: Caracas; atacama:
  Atacama Desert; ilha de páscoa: Easter Island; terra do fogo: Tierra del Fuego; buenos aires: Buenos Aires;
  montevidéu: Montevideo; assunção: Asuncion; tenochtitlán: Tenochtitlan; yucatán: Yucatan; teotihuacán: Teotihuacan;
  cidade do méxico: Mexico City; suez: Suez; bósforo: Bosphorus; mar negro: Black Sea; mar morto: Dead Sea; mar cáspio:
  Caspian Sea; mar báltico: Baltic Sea; mar do norte: North Sea; mar do caribe: Caribbean Sea; mar mediterrâneo:
  Mediterranean Sea; mar egeu: Aegean Sea; golfo do méxico: Gulf of Mexico; golfo pérsico: Persian Gulf; triângulo das
  bermudas: Bermuda Triangle; everest: Mount Everest; monte everest: Mount Everest; kilimanjaro: Kilimanjaro; monte
  fuji: Mount Fuji; fuji: Mount Fuji; cáucaso: Caucasus; urais: Ural Mountains; pirineus: Pyrenees; deserto do saara:
  Sahara Desert; deserto de gobi: Gobi Desert; gobi: Gobi Desert; deserto do atacama: Atacama Desert; brasília:
  Brasilia; olinda: Olinda; pernambuco: Pernambuco; ceará: Ceara; fortaleza: Fortaleza; grande canal: Grand Canal;
  maranhão: Maranhao; piauí: Piaui; paraíba: Paraiba; alagoas: Alagoas; sergipe: Sergipe; rio grande do norte: Rio
  Grande do Norte; rio grande do sul: Rio Grande do Sul; porto alegre: Porto Alegre; santa catarina: Santa Catarina;
  florianópolis: Florianopolis; paraná: Parana; curitiba: Curitiba; mato grosso: Mato Grosso; goiás: Goias; tocantins:
  Tocantins; belém: Belem; belém da judeia: Bethlehem; angra dos reis: Angra dos Reis; manaus: Manaus; rondônia:
  Rondonia; roraima: Roraima; amapá: Amapa; espírito santo: Espirito Santo; ouro preto: Ouro Preto; belo horizonte: Belo
  Horizonte; diamantina: Diamantina; serra pelada: Serra Pelada; canudos: Canudos; palmares: Palmares; paraty: Paraty;
  petrópolis: Petropolis; copacabana: Copacabana; corcovado: Corcovado; foz do iguaçu: Iguazu Falls; cataratas do
  iguaçu: Iguazu Falls; itaipu: Itaipu; fernando de noronha: Fernando de Noronha; chapada diamantina: Chapada
  Diamantina; sertão: Brazilian backlands; fordlândia: Fordlandia; andrômeda: Andromeda galaxy; titã: Titan; maracanã:
  Maracana stadium; báltico: Baltic Sea; cáspio: Caspian Sea; egeu: Aegean Sea; adriático: Adriatic Sea; baía de todos
  os santos: All Saints Bay; santos: Santos; terra nova: Newfoundland; recife: Recife; sagrada família: Sagrada Familia;
  rio: Rio de Janeiro; casa branca: White House; torre de londres: Tower of London; porto velho: Porto Velho; salvador:
  Salvador; nova inglaterra: New England; nova friburgo: Nova Friburgo; berlim ocidental: West Berlin; berlim oriental:
  East Berlin; canal da mancha: English Channel; vale do silício: Silicon Valley; long island: Long Island; goiânia:
  Goiania; niterói: Niteroi; campinas: Campinas; ribeirão preto: Ribeirao Preto; ilhabela: Ilhabela; congonhas:
  Congonhas; altamira: Altamira; blumenau: Blumenau; santarém: Santarem; são luís: Sao Luis; teresina: Teresina; maceió:
  Maceio; aracaju: Aracaju; cuiabá: Cuiaba; campo grande: Campo Grande; macapá: Macapa; rio branco: Rio Branco; juiz de
  fora: Juiz de Fora; ipanema: Ipanema; tijuca: Tijuca; são francisco: San Francisco; rio são francisco: Sao Francisco
  river; alcatraz: Alcatraz island; verdun: Verdun; waterloo: Waterloo; dunquerque: Dunkirk; pearl harbor: Pearl Harbor;
  sarajevo: Sarajevo; houston: Houston; dallas: Dallas; kansas: Kansas; utah: Utah; colorado: Colorado; arizona:
  Arizona; oregon: Oregon; ohio: Ohio; virgínia: Virginia; seattle: Seattle; atlanta: Atlanta; san diego: San Diego;
  pompéia: Pompeii; herculano: Herculaneum; belgrado: Belgrade; sófia: Sofia; tallinn: Tallinn; riga: Riga; bilbao:
  Bilbao; valência: Valencia; bordeaux: Bordeaux; estrasburgo: Strasbourg; frankfurt: Frankfurt; leipzig: Leipzig;
  potsdam: Potsdam; salzburgo: Salzburg; glasgow: Glasgow; birmingham: Birmingham; bristol: Bristol; cornualha:
  Cornwall; baviera: Bavaria; saxônia: Saxony; silésia: Silesia; flandres: Flanders; borgonha: Burgundy; provença:
  Provence; andaluzia: Andalusia; aragão: Aragon; arequipa: Arequipa; la paz: La Paz; potosí: Potosi; valparaíso:
  Valparaiso; medellín: Medellin; cartagena: Cartagena; acapulco: Acapulco; veracruz: Veracruz; ushuaia: Ushuaia; kuala
  lumpur: Kuala Lumpur; jacarta: Jakarta; manila: Manila; phnom penh: Phnom Penh; katmandu: Kathmandu; lahore: Lahore;
  carachi: Karachi; daca: Dhaka; ulan bator: Ulaanbaatar; vladivostok: Vladivostok; kyoto: Kyoto; sydney: Sydney;
  melbourne: Melbourne; tasmânia: Tasmania; auckland: Auckland; adis abeba: Addis Ababa; dacar: Dakar; mombaça: Mombasa;
  assuã: Aswan; mênfis: Memphis; nínive: Nineveh; persépolis: Persepolis; samarcanda: Samarkand; samarkand: Samarkand;
  jericó: Jericho; belém da palestina: Bethlehem; nazaré: Nazareth; galileia: Galilee; judeia: Judea; sinai: Sinai; rio
  da prata: Rio de la Plata; rio de prata: Rio de la Plata; porto: Porto; serra do mar: Serra do Mar mountains; vila
  pompeia: Sao Paulo; sesc pompeia: Sao Paulo; masp: MASP museum in Sao Paulo; avenida paulista: Paulista Avenue; vale
  do paraíba: Paraiba valley; baía de guanabara: Guanabara Bay; em reno: Reno; camberra: Canberra; canberra: Canberra;
  boêmia: Bohemia; matterhorn: Matterhorn; k2: K2 mountain; mont blanc: Mont Blanc; aconcágua: Aconcagua; em franca:
  Franca; em natal: Natal; em vitória: Vitoria; em porto seguro: Porto Seguro; rio claro: Rio Claro; rio verde: Rio
  Verde; rio das ostras: Rio das Ostras; rio do sul: Rio do Sul; três rios: Tres Rios; são josé do rio preto: Sao Jose
  do Rio Preto; são josé dos campos: Sao Jose dos Campos; são bernardo do campo: Sao Bernardo do Campo; campos do
  jordão: Campos do Jordao; campos dos goytacazes: Campos dos Goytacazes; mogi das cruzes: Mogi das Cruzes; montes
  claros: Montes Claros; poços de caldas: Pocos de Caldas; cabo frio: Cabo Frio; lagoa santa: Lagoa Santa; sete lagoas:
  Sete Lagoas; três lagoas: Tres Lagoas; volta redonda: Volta Redonda; vila velha: Vila Velha; serra talhada: Serra
  Talhada; satsuma: Satsuma province; nações unidas: United Nations headquarters; anatólia: Anatolia; capadócia:
  Cappadocia; assíria: Assyria; suméria: Sumer; fenícia: Phoenicia; hititas: Hittite Empire; assírios: Assyria;
  sumérios: Sumer; fenícios: Phoenicia; astecas: Aztec Empire; incas: Inca Empire; castelo branco: Castelo Branco;
  busan: Busan; bhopal: Bhopal; pyongyang: Pyongyang; okinawa: Okinawa; cnossos: Knossos; micenas: Mycenae; nauru:
  Nauru; kiribati: Kiribati; tuvalu: Tuvalu; ilhas marshall: Marshall Islands; ilha da reunião: Reunion Island;
  reykjavik: Reykjavik; palermo: Palermo; maiorca: Majorca; minorca: Menorca; ibiza: Ibiza; tombuctu: Timbuktu;
  brooklyn: Brooklyn; rio pardo: Rio Pardo; rio bonito: Rio Bonito; vila isabel: Vila Isabel; vila madalena: Vila
  Madalena; vila mariana: Vila Mariana; vila belmiro: Vila Belmiro stadium; vila rica: colonial Ouro Preto; vila real:
  Vila Real; vila cruzeiro: Vila Cruzeiro; monte alegre: Monte Alegre; monte alto: Monte Alto; monte carmelo: Monte
  Carmelo; serra negra: Serra Negra; ilha grande: Ilha Grande island; ilha solteira: Ilha Solteira; praia grande: Praia
  Grande; porto ferreira: Porto Ferreira; pedra azul: Pedra Azul; mar del plata: Mar del Plata; mar de espanha: Mar de
  Espanha; cidade de deus: Cidade de Deus; rapa nui: Easter Island; ilha de reunião: Reunion island; ilha reunião:
  Reunion island; abrolhos: Abrolhos islands; reiquiavique: Reykjavik; harlem: Harlem; bronx: Bronx; cantão: Guangzhou;
  rio jordão: Jordan River; ascalão: Ascalon; pentágono: Pentagon building; atol das rocas: Rocas Atoll; praia do forte:
  Praia do Forte beach; terra santa: Holy Land; ilha do diabo: Devil's Island; apeninos: Apennine Mountains; dolomitas:
  Dolomites; bolonha: Bologna; pistoia: Pistoia; pádua: Padua; verona: Verona; siena: Siena; ravena: Ravenna; trieste:
  Trieste; calábria: Calabria; lombardia: Lombardy; piemonte: Piedmont; rio tibre: Tiber river; tibre: Tiber river;
  tejo: Tagus river; rio tejo: Tagus river; ilha de marajó: Marajo island; marajó: Marajo island; ver-o-peso: Ver-o-Peso
  market; corásmia: Khwarazm; bucara: Bukhara; kinshasa: Kinshasa; zaire: Zaire; kremlin: Kremlin; alsácia: Alsace; país
  de gales: Wales; louisville: Louisville; kentucky: Kentucky; tennessee: Tennessee; alabama: Alabama; louisiana:
  Louisiana; missouri: Missouri; illinois: Illinois; michigan: Michigan; minnesota: Minnesota; nebraska: Nebraska;
  wyoming: Wyoming; idaho: Idaho; oklahoma: Oklahoma; massachusetts: Massachusetts; pensilvânia: Pennsylvania; pequena
  nuvem de magalhães: Small Magellanic Cloud; grande nuvem de magalhães: Large Magellanic Cloud; nuvem de magalhães:
  Magellanic Cloud; nuvens de magalhães: Magellanic Clouds; teatro alla scala: La Scala opera house; alla scala: La
  Scala opera house; scala de milão: La Scala opera house; louvre: Louvre museum; galeria uffizi: Uffizi Gallery; via
  ápia: Appian Way; arco de constantino: Arch of Constantine; murano: Murano; perth: Perth; quebec: Quebec; axum: Aksum;
  arica: Arica; são borja: Sao Borja; palácio do catete: Catete Palace; observatório de harvard: Harvard Observatory;
  germânia: Germania; gália: Gaul; dácia: Dacia; trácia: Thrace; renânia: Rhineland; monte sinai: Mount Sinai; monte
  athos: Mount Athos; grandes planícies: Great Plains; museu britânico: British Museum; museu do louvre: Louvre museum;
  dakota do norte: North Dakota; dakota do sul: South Dakota; carolina do norte: North Carolina; carolina do sul: South
  Carolina; nova gales do sul: New South Wales; vermont: Vermont; wisconsin: Wisconsin; lens: town of Lens; em salinas:
  Salinas; cremona: Cremona; roland garros: Roland Garros tennis court; o madeira: Madeira River; no madeira: Madeira
  River; pelo madeira: Madeira River; grande fonte prismática: Grand Prismatic Spring; praia vermelha: Praia Vermelha
  beach; tulherias: Tuileries; bastilha: Bastille; jutlândia: Jutland; caraça: Caraça; ilha de elba: Elba island;
  colônia de vitória: Victoria in Australia; ballarat: Ballarat; rajastão: Rajasthan; varanasi: Varanasi; benares:
  Varanasi; jaipur: Jaipur; punjab: Punjab; hokkaido: Hokkaido; kyushu: Kyushu; yokohama: Yokohama; sapporo: Sapporo;
  nagoya: Nagoya; kowloon: Kowloon; chongqing: Chongqing; de piranhas: Alagoas; em piranhas: Alagoas; buffalo: Buffalo
  city; virgínia ocidental: West Virginia; niágara: Niagara Falls; cataratas do niágara: Niagara Falls; abu simbel: Abu
  Simbel temples; karnak: Karnak temple; deir el-bahari: Deir el-Bahari; juazeiro do norte: Juazeiro do Norte;
  whitechapel: Whitechapel; lindisfarne: Lindisfarne; southampton: Southampton; messina: Messina; avignon: Avignon;
  borodino: Borodino; mossoró: Mossoro; iucatã: Yucatan; iucatán: Yucatan; península de iucatã: Yucatan Peninsula;
  aterro do flamengo: Flamengo Park; cataratas vitória: Victoria Falls; cataratas de vitória: Victoria Falls; praia do
  futuro: Praia do Futuro beach; stanford: Stanford University; universidade stanford: Stanford University; universidade
  de stanford: Stanford University; sapucaí: Sambadrome in Rio; marquês de sapucaí: Sambadrome in Rio; rio sapucaí:
  Sapucai river; santa rita de sapucaí: Santa Rita do Sapucai; o são francisco: Sao Francisco river; no são francisco:
  Sao Francisco river; ao são francisco: Sao Francisco river; pelo são francisco: Sao Francisco river; velho chico: Sao
  Francisco river; vale de são francisco: Sao Francisco river; margens de são francisco: Sao Francisco river; margem de
  são francisco: Sao Francisco river; águas de são francisco: Sao Francisco river; barrancas de são francisco: Sao
  Francisco river; transposição de são francisco: Sao Francisco river; foz de são francisco: Sao Francisco river;
  nascente de são francisco: Sao Francisco river; cachoeira de paulo afonso: Paulo Afonso waterfall; cachoeiras de paulo
  afonso: Paulo Afonso waterfall; usina de paulo afonso: Paulo Afonso hydroelectric dam; juazeiro: Juazeiro; sião: Siam;
  monte sião: Mount Zion; ródano: Rhone river; rio ródano: Rhone river; bitínia: Bithynia; batalha de canas: Cannae; em
  canas: Cannae; ceilão: Ceylon; hébridas: Hebrides; nova escócia: Nova Scotia; órcades: Orkney Islands; shetland:
  Shetland Islands; ilhas britânicas: British Isles; rodes: Rhodes; tritão: Triton; encélado: Enceladus; ganimedes:
  Ganymede; santa sofia: Hagia Sophia; éfeso: Ephesus; mileto: Miletus; siracusa: Syracuse; niceia: Nicaea; esmirna:
  Smyrna; alepo: Aleppo; tânger: Tangier; túnis: Tunis; corinto: Corinth; pireneus: Pyrenees; cárpatos: Carpathian
  Mountains; mar de mármara: Sea of Marmara; dardanelos: Dardanelles; bordéus: Bordeaux; sebastopol: Sevastopol; corno
  de ouro: Golden Horn; chifre de ouro: Golden Horn; taiti: Tahiti; la plata: La Plata; la rochelle: La Rochelle; le
  havre: Le Havre; cuxe: Kush; anticítera: Antikythera; petrogrado: Petrograd; alto egito: Upper Egypt; zelândia:
  Zeeland; atol de bikini: Bikini Atoll; atol de biquíni: Bikini Atoll; atol bikini: Bikini Atoll; rio tigre: River
  Tigris; rios tigre e eufrates: Tigris and Euphrates rivers; tigre e o eufrates: Tigris and Euphrates rivers; tigre e
  eufrates: Tigris and Euphrates rivers; margens do tigre: banks of the River Tigris; margem do tigre: banks of the
  River Tigris; águas do tigre: River Tigris; vale do tigre: Tigris valley; aotearoa: New Zealand; bengala: Bengal;
  golfo de bengala: Bay of Bengal; baía de bengala: Bay of Bengal; antioquia: Antioch; palmira: Palmyra; pérgamo:
  Pergamon; timbuctu: Timbuktu; ctesifonte: Ctesiphon; bizâncio: Byzantium; abissínia: Abyssinia; malaca: Malacca;
  castela: Castile; rio reno: Rhine river; rio indo: Indus river; rio rubicão: Rubicon river; cidade de tiro: city of
  Tyre; tiro e sídon: Tyre and Sidon; valáquia: Wallachia; bessarábia: Bessarabia; calicute: Calicut; cochim: Cochin;
  mogadíscio: Mogadishu; kilwa: Kilwa; malindi: Malindi; ormuz: Hormuz; marraquexe: Marrakesh; marrakech: Marrakesh;
  basra: Basra; montmartre: Montmartre; guaratinguetá: Guaratingueta; campina grande: Campina Grande; mindanau:
  Mindanao; museu de prado: Prado Museum; lago tanganica: Lake Tanganyika; tanganica: Tanganyika; laboratórios bell:
  Bell Labs; beagle: sailing ship HMS Beagle; hms beagle: sailing ship HMS Beagle; canal de beagle: Beagle Channel;
  porto said: Port Said; cingapura: Singapore; terra de punt: Land of Punt; em fez: Fez Morocco; quinta avenida: Fifth
  Avenue; forte vermelho: Red Fort; brás: Bras district; queimada dos britos: Queimada dos Britos; de queimada dos
  britos: Queimada dos Britos; da queimada grande: Queimada Grande island; queimada grande: Queimada Grande island; ilha
  da queimada grande: Queimada Grande island; lençóis maranhenses: Lencois Maranhenses; lascaux: Lascaux cave; caverna
  de lascaux: Lascaux cave; gruta de lascaux: Lascaux cave; caverna de altamira: Altamira cave; gruta de altamira:
  Altamira cave; caverna de chauvet: Chauvet cave; gruta de chauvet: Chauvet cave; petrolina: Petrolina; monte santo:
  Monte Santo; curaçá: Curaca; delft: Delft; chacaltaya: Chacaltaya mountain; tel aviv: Tel Aviv; entebbe: Entebbe;
  kampala: Kampala; lago vitória: Lake Victoria; ferrara: Ferrara; pittsburgh: Pittsburgh; málaga: Malaga; daomé:
  Dahomey; rio arno: Arno river; haarlem: Haarlem; osnabrück: Osnabruck; vale do anhangabaú: Anhangabau Valley; saturno
  v: Saturn V rocket; praça de são pedro: Saint Peter's Square; basílica de são pedro: Saint Peter's Basilica; praça de
  são marcos: Saint Mark's Square; basílica de são marcos: Saint Mark's Basilica; praça da paz celestial: Tiananmen
  Square; praça dos três poderes: Three Powers Plaza; mai khao: Mai Khao; khao lak: Khao Lak; phuket: Phuket; índico:
  Indian Ocean; sudeste asiático: Southeast Asia; albi: Albi; giverny: Giverny; rouen: Rouen; arles: Arles; dijon:
  Dijon; bauru: Bauru; wall street: Wall Street; times square: Times Square; empire state: Empire State Building; moulin
  rouge: Moulin Rouge cabaret; titicaca: Lake Titicaca; edifício chrysler: Chrysler Building; rio buffalo: Buffalo
  River; são marcos: Saint Mark; rio mosa: Meuse river; la catedral: hilltop prison compound; fazenda nápoles: Hacienda
  Napoles; porto jofre: Porto Jofre; canárias: Canary Islands; monte olimpo: Mount Olympus; ramadã: Ramadan; santa cruz
  de la sierra: Santa Cruz de la Sierra; maria da fé: Maria da Fe; palácio de inverno: Winter Palace; grande barreira de
  corais: Great Barrier Reef; círculo polar antártico: Antarctic Circle; círculo polar ártico: Arctic Circle; ilha das
  cobras: Ilha das Cobras island; teatro amazonas: Amazon Theatre opera house; são joão del-rei: Sao Joao del-Rei;
  cartum: Khartoum; nilo azul: Blue Nile; nilo branco: White Nile; zambeze: Zambezi River; atlântico sul: South Atlantic
  Ocean; porta de ishtar: Ishtar Gate; emirados: United Arab Emirates; grande mancha vermelha: Great Red Spot of
  Jupiter; cubo d'água: Beijing Water Cube; serra gaúcha: Serra Gaucha hills; índias: East Indies; monte santa helena:
  Mount St. Helens; belém de judá: Bethlehem; estreito de sunda: Sunda Strait; sétima avenida: Seventh Avenue; ilha de
  governador: Governador Island; caiena: Cayenne; águia pousou: lunar module on the moon; de governador valadares:
  Governador Valadares; de coronel fabriciano: Coronel Fabriciano; mineirão: Mineirao stadium; bombonera: La Bombonera
  stadium; pacaembu: Pacaembu stadium; toca do lobo: concrete bunker in the forest; beira de são francisco: Sao
  Francisco river; leito de são francisco: Sao Francisco river; afluente de são francisco: Sao Francisco river;
  afluentes de são francisco: Sao Francisco river; baixo são francisco: Sao Francisco river; médio são francisco: Sao
  Francisco river; alto são francisco: Sao Francisco river; oceano de europa: icy moon Europa; gelo de europa: icy moon
  Europa; superfície de europa: icy moon Europa; no santos dumont: Santos Dumont Airport; ao santos dumont: Santos
  Dumont Airport; véu de noiva: tall waterfall; garganta do diabo: Devil's Throat waterfall; ilha do governador: Ilha do
  Governador island; praia de omaha: Omaha Beach in Normandy; praia de utah: Utah Beach in Normandy; praia de juno: Juno
  Beach in Normandy; rio pó: Po River; rio da dúvida: Amazon jungle river; rio das mortes: Mortes River; rio das velhas:
  Velhas River; rio dos sinos: Sinos River; rio das antas: Antas River; rio das contas: Contas River; rio de contas: Rio
  de Contas; rio das garças: Garcas River; rio do peixe: Peixe River; rio das pedras: Rio das Pedras; palácio do
  planalto: Planalto Palace; palácio da alvorada: Alvorada Palace; morro do alemão: Alemao favela in Rio; complexo do
  alemão: Alemao favela in Rio; oriente: Asia; extremo oriente: East Asia; oriente próximo: Middle East; império romano
  do oriente: Byzantine Empire; império romano do ocidente: Western Roman Empire; salamina: Salamis; termópilas:
  Thermopylae; rubicão: Rubicon river; helesponto: Dardanelles strait; azincourt: Agincourt; avinhão: Avignon; galípoli:
  Gallipoli; ardenas: Ardennes forest; nanquim: Nanjing; molucas: Moluccas islands; britânia: Roman Britain; cabo das
  tormentas: Cape of Good Hope; cabo da boa esperança: Cape of Good Hope; krak dos cavaleiros: Krak des Chevaliers
  castle; santo sepulcro: Church of the Holy Sepulchre; lapônia: Lapland; transamazônica: Transamazonian Highway; rua da
  praia: Rua da Praia; cádis: Cadiz; trafalgar: Cape Trafalgar; praça de trafalgar: Trafalgar Square; sardes: Sardis;
  reino da lídia: Lydia; muro das lamentações: Western Wall; golã: Golan Heights; colinas de golã: Golan Heights; gaza:
  Gaza; faixa de gaza: Gaza Strip; cisjordânia: West Bank; melinde: Malindi; monte ararat: Mount Ararat; heathrow:
  Heathrow Airport; monte pascoal: Monte Pascoal; serra da barriga: Serra da Barriga hills; belo monte: Belo Monte; três
  corações: Tres Coracoes; são januário: Sao Januario stadium; arena condá: Arena Conda stadium; abadia de goiás: Abadia
  de Goias; cerro gordo: Cerro Gordo mountain; serra da cantareira: Serra da Cantareira forest hills; górdio: Gordium;
  ácio: Actium; ecaterimburgo: Yekaterinburg; mar dos sargaços: Sargasso Sea; pangeia: supercontinent Pangaea; cratera
  jezero: Jezero crater on Mars; atlântico norte: North Atlantic Ocean; passo dyatlov: Dyatlov Pass; rio columbia:
  Columbia River; irlanda do norte: Northern Ireland; ilha howland: Howland Island; berna: Bern; acosta ñu: Acosta Nu
  battlefield; lagoa dos patos: Patos Lagoon; planalto de gizé: Giza plateau; monte calvário: Calvary hill; monte de
  templo: Temple Mount; ilhas de especiarias: Spice Islands; praça dealey: Dealey Plaza; pilares da criação: Pillars of
  Creation nebula; torre de são marcos: St Mark's Campanile; campanário de são marcos: St Mark's Campanile; abadia de
  westminster: Westminster Abbey; palácio de westminster: Palace of Westminster; universidade de cambridge: Cambridge
  University; hospital parkland: Parkland Hospital; ilha de giglio: Giglio Island; mina san josé: San José mine; caverna
  tham luang: Tham Luang cave; tham luang: Tham Luang cave; palácio de kensington: Kensington Palace; palácio de
  buckingham: Buckingham Palace; ponte de l'alma: Pont de l'Alma; disneylândia: Disneyland; le mans: Le Mans race track;
  nürburgring: Nürburgring race track; rio yamuna: Yamuna River; porto calvo: Porto Calvo; nova amsterdã: New Amsterdam;
  rio comprido: Rio Comprido; vila nova: Vila Nova; avenida central: Avenida Central in Rio de Janeiro; forte do mar:
  Forte do Mar sea fortress; serra do cachimbo: Serra do Cachimbo hills; porto do açu: Port of Acu; hospital de base:
  Hospital de Base in Brasilia; hospital antônio pedro: Antonio Pedro hospital; instituto do coração: Heart Institute
  hospital; instituto butantan: Butantan Institute; salém: Salem; aquileia: Aquileia; gettysburg: Gettysburg; soweto:
  Soweto; ilhas nicobar: Nicobar Islands; mar de barents: Barents Sea; praia da luz: Praia da Luz beach in Portugal;
  lago ness: Loch Ness; castelo de urquhart: Urquhart Castle ruins; lago de genebra: Lake Geneva; alpes franceses:
  French Alps; circuito de spa: Spa-Francorchamps race track; estádio de wembley: Wembley Stadium; graceland: Graceland
  mansion; badaling: Badaling section of the Great Wall of China; ilha das focas: Seal Island; governador valadares:
  Governador Valadares; complexo da maré: Mare favela in Rio de Janeiro; vale de elá: Valley of Elah; ítaca: Ithaca;
  kadesh: Kadesh; forte sumter: Fort Sumter; memorial lincoln: Lincoln Memorial; praça de maio: Plaza de Mayo;
  grã-colômbia: Gran Colombia; floresta amazônica: Amazon rainforest; ilha elefante: Elephant Island; mar de weddell:
  Weddell Sea; porto de moca: port of Mocha; convento do carmo: Carmo Convent; skid row: Skid Row in Los Angeles;
  trenchtown: Trenchtown in Kingston; suzuka: Suzuka; interlagos: Interlagos racetrack; ímola: Imola; loire: Loire;
  depressão challenger: Challenger Deep; abismo challenger: Challenger Deep; fossa de porto rico: Puerto Rico Trench;
  fossa de tonga: Tonga Trench; fossa de kermadec: Kermadec Trench; fossa de java: Java Trench; fossa de japão: Japan
  Trench; terceiro reich: Germany; ilhas keys: Florida Keys; florida keys: Florida Keys
`
