/** Words that tell what a passage is about, wherever a word of several meanings stands near them. */
export const FIELDS = {
  animals: `
    animal bicho caça caçador caçar cavalo espécie fazenda filhote floresta inseto ave pássaro mata selva savana pasto
    peixe veterinário zoólogo naturalista predador presa gelo neve deserto lagoa pântano criação abelha colmeia
    formiga besouro mamífero réptil fêmea zoológico zoologia mosquito apicultor veterinária fauna habitat formigueiro
    cupim manada passarinho ninhada jubarte cachalote golfinho gado ornitorrinco castor lontra cardume plâncton
    água-viva herbívoro carnívoro formiga-cortadeira saúva onça-pintada igarapé cegonha andorinha estorninho albatroz
    pelicano ornitólogo ornitologia crustáceo anfíbio migratório jóquei turfe haras égua potro garanhão polvo lula
    orca alga caranguejo moreia molusco barbatana nadadeira focinho pinguim foca morsa crisálida larva lagarta
    entomólogo acasalar desovar mugir relinchar uivar cacarejar pterossauro cigarra grilo esquilo libélula joaninha
    pulgão mariposa vaga-lume centopeia louva-a-deus salamandra perereca girino peixe-boi capivara tamanduá
    jaguatirica guaxinim texugo suçuarana leoa lontra-marinha crocodilo hiena gnu escorpião aracnídeo hipopótamo
    lagarto coruja corvo cupinzeiro armadeira caranguejeira peçonhento musaranho foca-leopardo teiú calango seriema
    mocó elefante vaca boi galinha macaco papagaio porco rato tartaruga coelho colibri caracará colhereiro socó jaburu
    mutum jacutinga inhambu nambu asa-branca arara-azul arara-vermelha arara-canindé maritaca tiê-sangue galo-da-serra
    uirapuru curió tatu-bola tatu-canastra tamanduá-bandeira tamanduá-mirim muriqui mico-leão macaco-aranha
    macaco-barrigudo gato-do-mato gato-maracajá cachorro-vinagre onça-preta caititu veado-campeiro cervo-do-pantanal
    jacaré-açu jacaré-do-papo-amarelo surucucu cobra-coral coral-verdadeira cágado tartaruga-da-amazônia tracajá
    quelônio candiru poraquê piraíba raia-manta borrachudo muriçoca mosquito-palha varejeira taturana mamangava
    escorpião-amarelo tocandira tucandeira cavalo-marinho estrela-do-mar ouriço-do-mar peixe-palhaço joão-de-barro
    gorila chimpanzé orangotango babuíno lêmure girafa rinoceronte canguru coala gazela antílope guepardo suricato
    avestruz flamingo garça quati gambá lebre alce marimbondo escaravelho naja mangusto anêmona vaqueiro boiadeiro
    tropeiro rodeio boiada ferrão favo zangão apiário panda felino cervo megalodonte tubarão-branco titanoboa mamute
    sucuri ovelha cordeiro bezerro dodô lula-gigante dragão-de-komodo`,
  art: `
    pintar pintor pintora pintura pincel museu retrato escultor ateliê artista galeria moldura renascimento afresco
    muralista grafiteiro aquarelista gravurista xilogravura litografia litógrafo impressionista impressionismo cubismo
    cubista surrealista renascentista vernissage rembrandt vermeer monet manet degas renoir cézanne gauguin picasso
    matisse géricault delacroix velázquez goya rubens munch kandinsky pollock mosaico`,
  aviation: `
    avião piloto voo voar aeroporto pouso decolagem aeronave aviador hangar copiloto comissária aéreo aérea altitude
    esquadrilha fuselagem aeromoça decolar aterrissar dirigível zepelim hidroavião aeronauta balonista paraquedista
    paraquedas boeing airbus manche mh370 transponder manete reversor varig vasp pitot baloeiro`,
  building: `
    ponte construir construção engenheiro pedreiro operário concreto arquiteto tijolo guindaste pedreira empreiteira
    catedral templo prédio viga vergalhão betoneira bate-estaca grua andaime muralha`,
  church: `
    igreja altar catedral missa padre bispo monge mosteiro convento capela papa frade santo fiel oração reza procissão
    sermão arcebispo cardeal vitral sacristão freira vaticano abade paróquia batina romaria romeiro padroeira ermida
    evangélico púlpito protestante luterano sacristia pároco flagelante capelão notre-dame diocese clérigo hóstia
    eucaristia andor promesseiro círio padroeiro ex-voto berlinda noé gênesis evangelho evangelista apóstolo
    crucificação crucificar manjedoura`,
  computing: `
    computador internet software hacker programador programa digital site dado senha aplicativo algoritmo e-mail
    smartphone iphone laptop videogame joystick disquete pixel bitcoin criptomoeda notebook chatbot roteador wi-fi
    transistor fliperama eniac univac microsoft macintosh wozniak mainframe netscape processador chip microchip
    megabyte gigabyte byte placa-mãe supercomputador pendrive webcam`,
  crafts: `
    medir carpinteiro ferreiro engenheiro oficina operário relojoeiro costureira peso graus temperatura norte
    ferramenta alfaiate alfaiataria marceneiro marcenaria carpintaria sapateiro artesão joalheiro vidreiro vidraceiro
    aprendiz tear tecelão tecelã tecelagem fiandeira ourives ourivesaria joalheria soldar soldador solda náilon novelo
    carretel bordar bordadeira tricô crochê costurar sapataria curtume prego machado lançadeira oleiro oleira olaria
    ceramista`,
  crime: `
    preso prisioneiro prisão polícia detetive crime criminoso assassino delegado investigador ladrão suspeito assalto
    quadrilha perito capturar algema cangaceiro cangaço traficante contrabandista presídio penitenciária carcereiro
    homicídio policial delegacia assassinato roubar roubo sequestro réu estripador interrogar interrogatório álibi
    cúmplice esfaquear estrangular estrangulador esquartejar legista impressões-digitais gângster mafioso máfia
    estelionatário vigarista sequestrador refém assaltante bandido assaltar bandidagem submetralhadora coiteiro
    pistoleiro peixeira`,
  electricity: `
    elétrico eletricidade telefone telégrafo lâmpada energia gerador voltagem dínamo usina tesla edison westinghouse`,
  fire: `
    iluminar queimar arder bombeiro lareira forno carvão vela calor explosão acender apagar madeira incêndio fogueira
    tocha`,
  fishing: `
    peixe pescador pescar pesca anzol isca`,
  games: `
    aposta apostar tabuleiro cassino baralho enxadrista pôquer roleta xadrez dama dominó gambito xeque-mate
    grande-mestre enxadrismo spassky kasparov karpov capablanca polgár mequinho carlsen alekhine`,
  home: `
    casa cozinha quarto sala jantar almoço mesa cama família fogão roupa cozinhar porta janela padeiro cozinheiro
    cozinheira assar geladeira chaleira frigideira torradeira liquidificador micro-ondas panela vassoura balde copo
    tacho`,
  medicine: `
    doença epidemia hospital médico médica doente paciente cirurgião enfermeira medicina clínica anatomia parto
    autópsia laboratório bactéria contágio infectado quarentena sintoma diagnóstico tumor febre bexiga fígado rim
    injeção seringa vacina lepra leproso cirurgia transplante enfermeiro infecção gravidez grávida útero dentista
    diabetes cromossomo ambulância anestesia varíola malária tuberculose clorofórmio amputar enfermaria padiola
    antibiótico gastrite úlcera endoscopia cardiologista marcapasso sarampo tifo difteria escorbuto pneumonia
    poliomielite cirurgiã penicilina bubão bubônica sanguessuga neurônio neurologista neurocientista neurocirurgião
    serotonina dopamina colesterol hipertensão obesidade infarto quimioterapia radioterapia oncologista pediatra
    obstetra nutricionista fisioterapeuta intestino pâncreas pulmão alvéolo traqueia plaqueta melanina córnea retina
    osteoporose glóbulo oftalmologista artéria baço esôfago laringe faringe brônquio tireoide hipófise hipocampo
    cerebelo aorta ventrículo menisco hemácia leucócito estetoscópio desfibrilador endoscópio ultrassom
    ultrassonografia tomografia hemodiálise diálise insulina ortopedista cateter eletrocardiograma neutrófilo
    macrófago linfócito anticorpo imunológico linfonodo vesícula urina icterícia hepatite cirrose sanguíneo cardíaco
    batimento estômago fêmur covid-19 covid coronavírus pandemia clonagem clonar hiv aids`,
  money: `
    moeda dinheiro salário poupança cédula bolsa investidor banqueiro preço crédito juro dívida lucro economista
    inflação investimento falência cotação empresa acionista financeiro economia corretor comprador especulador dólar
    indenização privatizar multinacional supermercado pregão corretora ibovespa nasdaq hiperinflação esterlina xelim
    rublo iene bitcoin criptomoeda startup boleto calote`,
  music: `
    música músico orquestra maestro banda concerto compositor piano violino cantor samba violão guitarra microfone
    canção cantora gravadora pianista violinista guitarrista baterista sinfonia melodia vocalista turnê batuque flauta
    saxofone trompete jazz solista partitura berimbau atabaque pandeiro sanfona viola vinil soprano tenor libreto
    frevo trombone clarinete bandolim cavaquinho maracatu alegórico carnavalesco sambódromo passista samba-enredo
    sapucaí theremin teremim violoncelo violoncelista oboé fagote contrabaixo harpista flautista percussionista alaúde
    sintetizador toca-discos trio-elétrico tamborim zabumba sanfoneiro forró ritmista cuíca roqueiro roqueira`,
  plants: `
    árvore floresta semente jardim botânico lavoura agricultor plantar colher colheita fazenda mata lavrador botânica
    agrônomo pomar horta cafezal canavial flor agricultura jardineiro desmatamento trigo trigal milharal espiga arado
    bananeira banana bananal caule plantação vinhedo seringal laranjal cacaueiro cafeeiro agrícola samambaia conífera
    florestal bosque micélio eucalipto cogumelo-do-mel orelha-de-pau pétala pólen polinizar nervura carrapicho
    cinchona bromélia tubérculo adubo arbusto dioneia drósera nepentes insetívoro baobá néctar palmeira-imperial
    sapopema açaizeiro camalote seringueiro seringueira videira`,
  politics: `
    eleição eleitor candidato voto votar político república governo deputado senador ditadura revolta senado
    parlamento parlamentar ministro eleitoral ditador comício palanque impeachment`,
  radiation: `
    urânio polônio radioatividade radioativo radiação curie laboratório elemento reator chernobyl fukushima plutônio
    césio césio-137 radiológico`,
  rail: `
    trem ferrovia locomotiva maquinista vagão trilho metrô ferroviário bonde`,
  road: `
    carro automóvel caminhão ônibus táxi motorista motociclista volante corrida piloto escuderia garagem
    estacionamento rodovia motocicleta viatura caminhonete montadora cilindrada acelerador fusca kombi caminhoneiro
    pedágio para-brisa para-choque acostamento engarrafamento semáforo pneu carburador escapamento limusine capota
    porta-malas ferrari lamborghini maranello autódromo`,
  rocks: `
    geólogo rocha terremoto crosta vulcão magma sismo tectônico sismólogo minério carvão garimpo garimpeiro mineiro
    escavar diamante picareta mineração mineradora geologia geológico selenita calcário espeleólogo estalactite escora
    jazida grisu vagonete pepita garimpar fóssil paleontólogo paleontóloga paleontologia caverna gruta ocre múmia
    sarcófago arqueólogo arqueóloga arqueologia hominídeo australopiteco`,
  royalty: `
    corte palácio nobre monarca duque conde marquês rainha princesa dinastia faraó súdito majestade infante vice-rei
    reinado imperatriz realeza czar sultão xogum califa marajá emir cetro orbe`,
  sea: `
    navio barco mar oceano marinheiro convés naufrágio tripulação mastro âncora embarcação frota caravela remar bote
    vento proa popa baleeiro iceberg porto cais velejar marítimo náutico oceânico marinho mergulhador marujo veleiro
    atol oceanografia oceanógrafo oceanógrafa galeão corsário almirante comodoro esquadra almirantado nau fragata
    escorbuto estivador naufragar grumete náutilo faroleiro polvo lula mergulhadora bombordo estibordo boreste
    escotilha timoneiro transatlântico adernar baleia remo chalupa tombadilho cordame velame batiscafo submersível
    titanic carpathia`,
  space: `
    nasa órbita planeta foguete astronauta cosmonauta lua marte satélite astrônomo galáxia espacial espaço módulo
    telescópio cometa asteroide astronomia astrofísico observatório constelação nebulosa supernova hubble astrônoma
    marciano apollo aldrin gagarin soyuz sputnik canaveral alunissar alunissagem radiotelescópio anos-luz ano-luz
    cassiopeia andrômeda kepler copérnico astrolábio voskhod vostok leonov tereshkova baikonur cosmódromo saturno
    júpiter encélado exoplaneta cassini-huygens lunar eclipse espaçonave astronave orbital interestelar
    interplanetário voyager perseverance reentrada cassini huygens plutão vênus hawking schwarzschild`,
  sport: `
    futebol gol jogo estádio torcida goleiro atacante zagueiro seleção campeonato campeão arquibancada jogador time
    atleta maratona olímpico olimpíada treinador ringue boxe boxeador lutador nocaute nocautear cinturão medalha
    surfista surfe basquete vôlei tenista nadador ginasta ciclista torcedor craque drible pênalti escanteio árbitro
    judô chuteira natação centroavante capoeirista bicampeão tricampeão vice-campeão futebolista pugilista pugilismo
    maratonista raquete saibro wimbledon backhand forehand ginástica pódio medalhista hóquei críquete rúgbi handebol
    polo-aquático atletismo velocista saltador recordista sarrafo surfar vestiário skate skatista patinador patinadora
    patinação semifinal centésimo arremesso beisebol beisebolista neymar garrincha maracanã mineirão artilheiro pelé
    maradona zagallo rivellino embaixadinha`,
  stage: `
    teatro ator atriz palco ópera plateia cinema filme diretor espetáculo dramaturgo bilheteria circo picadeiro
    trapezista palhaço cineasta roteirista camarim filmagem filmar Cannes roteiro telespectador apresentador emissora
    telenovela camarote coxia cenógrafo figurino carnaval folião dublador dublagem dublê auditório calouro filmadora
    novela hollywood spielberg hitchcock kubrick scorsese tarantino fellini kurosawa`,
  war: `
    guerra soldado exército batalha inimigo tropa general bombardeio trincheira míssil artilharia bombardeiro sirene
    destroço invasão front regimento rifle fuzil atirar metralhadora infantaria cavalaria munição bombardear hiroshima
    nagasaki canhão baioneta batalhão sargento armistício casamata mercenário sitiar sitiado catapulta mosquete
    arcabuz templário legionário centurião arqueiro besteiro trirreme falange exocet lanceiro arcabuzeiro piqueiro
    emboscada escaramuça espada gládio cimitarra fuzileiro lança-chamas`,
  weather: `
    clima calor frio neve gelo céu mar barco navio avião lavoura telhado rio colheita graus montanha horizonte
    trovejar chover soprar molhado chuva tempestade trovão relâmpago temporal nevasca meteorologista meteorologia
    alpinista montanhista cume geleira alpinismo nevoeiro neblina névoa bruma garoa sherpa cumulonimbus cumulus cirrus
    stratus`,
  writing: `
    escrito escrita folha página escrever escritor escritora papel carta caderno diário poeta tinta manuscrito jornal
    livro romance artigo original traduzir escriba copista calígrafo caligrafia gutenberg`,
} as const

export type Field = keyof typeof FIELDS

/**
 * What is as often a figure of speech: a helm steers ships, and banks in words alone. Each shows only where its own field is
 * near.
 */
export const FIGURATIVE: { [Place in Field]?: string } = {
  animals: `
    abutre aranha asa barata besouro bezerro bode borboleta burro camaleão caracol casulo cisne cobra     cordeiro coruja corvo crocodilo cupim dinossauro enxame falcão formiga formigueiro gafanhoto galo
    garra gato gavião hiena jacaré javali lagarta leão leopardo lesma minhoca morcego ninho ovelha pantera     pato pavão piolho piranha pulga raposa rebanho serpente tatu teia tigre
    toupeira touro tubarão urso urubu verme vespa víbora zebra águia`,
  aviation: `
    asa céu foguete`,
  building: `
    alicerce labirinto pedra tijolo viga`,
  church: `
    anjo bíblia cruz demônio dragão missa oração peregrino profeta santo bruxa bruxaria céu pedra`,
  crafts: `
    alavanca balança chave engrenagem martelo régua serrote termômetro`,
  fire: `
    brasa chama chamas cinza cinzas fogo fumaça pólvora explosão luz`,
  games: `
    tabuleiro xadrez`,
  home: `
    chave bandeja berço cadeira degrau faca gaveta luz prateleira tapete
    travesseiro alicerce labirinto pedra tijolo viga`,
  medicine: `
    bisturi cirurgia câncer curativo febre ferida gripe remédio vacina crânio muleta`,
  plants: `
    espinho broto palha erva`,
  rail: `
    trilho trilhos`,
  road: `
    retrovisor roda`,
  rocks: `
    pedra rocha`,
  royalty: `
    coroa imperador império príncipe rei reino trono`,
  sea: `
    tubarão maré naufrágio onda porto recife iceberg náufrago pirata
    proa popa`,
  space: `
    foguete galáxia lua órbita céu`,
  stage: `
    plateia circo palhaço mágico`,
  war: `
    arma exército munição soldado trincheira arsenal infantaria tropa bala `,
  weather: `
    avalanche furacão maremoto sombra tornado trovão tsunami céu horizonte`,
}
