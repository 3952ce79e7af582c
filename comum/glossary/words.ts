/** How things look. The last vowel of the Portuguese form is free: "antigo" stands for "antiga" and "antigas" too. */
export const QUALITIES = `
  grande: large; enorme: enormous; gigante: giant; gigantesco: giant; imenso: immense; colossal: colossal; vasto: vast;
  maior: largest; pequeno: small; minúsculo: tiny; alto: tall; baixo: low; profundo: deep; raso: shallow; largo: wide;
  estreito: narrow; longo: long; comprido: long; curto: short; fino: thin; grosso: thick; espesso: thick;
  pesado: heavy; antigo: old; velho: old; milenar: age-old; novo: new; moderno: modern; jovem: young;
  medieval: medieval; pré-histórico: prehistoric; romano: Roman; grego: Greek; egípcio: Egyptian; chinês: Chinese;
  inca: Inca; maia: Maya; asteca: Aztec; viking: Viking; indígena: indigenous; colonial: colonial;
  português: Portuguese; holandês: Dutch; inglês: English; francês: French; espanhol: Spanish; branco: white;
  preto: black; negro: black; cinzento: grey; vermelho: red; azul: blue; verde: green; amarelo: yellow;
  dourado: golden; escuro: dark; claro: bright; brilhante: shining; transparente: transparent; colorido: colorful;
  quente: hot; frio: cold; gelado: icy; congelado: frozen; seco: dry; úmido: damp; molhado: wet; vazio: empty;
  aberto: open; fechado: closed; lacrado: sealed; selado: sealed; oculto: hidden; escondido: hidden; secreto: hidden;
  invisível: barely visible; perdido: lost; abandonado: abandoned; esquecido: forgotten; isolado: isolated;
  remoto: remote; distante: distant; solitário: lone; deserto: deserted; intacto: intact; quebrado: broken;
  partido: broken; rachado: cracked; enferrujado: rusted; podre: rotten; morto: dead; pintado: painted;
  esculpido: carved; bordado: embroidered; selvagem: wild; subterrâneo: underground; submerso: submerged;
  submarino: undersea; marinho: marine; vulcânico: volcanic; polar: polar; glacial: glacial; tropical: tropical;
  rochoso: rocky; arenoso: sandy; montanhoso: mountainous; solar: solar; lunar: lunar; estelar: stellar;
  espacial: space; nuclear: nuclear; elétrico: electric; mecânico: mechanical; metálico: metal; sagrado: sacred;
  imperial: imperial; rico: richly decorated; pobre: humble; belo: beautiful; bonito: beautiful;
  perfeito: perfectly shaped; estranho: strange; liso: smooth; áspero: rough; afiado: sharp; redondo: round;
  circular: circular; quadrado: square; reto: straight; torto: crooked; luminoso: glowing; denso: dense; raro: rare;
  único: single; duplo: double; primitivo: primitive; sombrio: gloomy; silencioso: still; calmo: calm;
  violento: violent; turbulento: churning; salgado: salty; fértil: fertile; ativo: active;
  duro: hard; mole: soft; europeu: European; africano: African; asiático: Asian; americano: American;
  brasileiro: Brazilian; russo: Russian; italiano: Italian; árabe: Arab; japonês: Japanese; portuguesa: Portuguese;
  alemão: German; austríaco: Austrian; suíço: Swiss; sueco: Swedish; norueguês: Norwegian; dinamarquês: Danish;
  belga: Belgian; polonês: Polish; húngaro: Hungarian; tcheco: Czech; turco: Turkish; irlandês: Irish; escocês: Scottish;
  finlandês: Finnish; islandês: Icelandic; ucraniano: Ukrainian; soviético: Soviet; britânico: British; romeno: Romanian;
  canadense: Canadian; mexicano: Mexican; argentino: Argentine; uruguaio: Uruguayan; chileno: Chilean; peruano: Peruvian;
  colombiano: Colombian; venezuelano: Venezuelan; cubano: Cuban; indiano: Indian; coreano: Korean; australiano: Australian;
  iraniano: Iranian; etíope: Ethiopian; nigeriano: Nigerian;
  inglesa: English; francesa: French; chinesa: Chinese; japonesa: Japanese; holandesa: Dutch; gótico: gothic;
  plano: flat; encharcado: soaked; inclinado: tilted; iluminado: lit; deslumbrante: dazzling; leve: light;
  flexível: flexible; igual: identical
`

/** What things are made of: "casa de madeira" is a wooden house. */
export const MATERIALS = `
  madeira: wooden; vidro: glass; pedra: stone; barro: clay; argila: clay; ouro: golden; prata: silver; bronze: bronze;
  ferro: iron; aço: steel; metal: metal; concreto: concrete; cimento: concrete; bambu: bamboo; seda: silk;
  couro: leather; papel: paper; palha: straw; mármore: marble; tijolo: brick; gelo: ice; areia: sand; lona: canvas;
  cobre: copper; chumbo: lead; marfim: ivory; osso: bone; lã: woolen; carvalho: oak; pinho: pine; mogno: mahogany;
  veludo: velvet; linho: linen; estanho: tin; algodão: cotton; borracha: rubber; plástico: plastic;
  porcelana: porcelain; brinquedo: toy; granito: granite; cristal: crystal; cedro: cedar; gesso: plaster; alumínio: aluminium; cera: wax
`

/** What animals and plants give. */
export const PRODUCTS = `
  carne: meat; pele: hide; couro: leather; osso: bone; chifre: horn; dente: tooth; pena: feathers; leite: milk;
  óleo: oil; casca: bark; suco: juice; semente: seeds; gordura: fat; banha: fat; farinha: flour
`

/** What can be seen to happen to a thing, by the beginning of its verb: while it goes on, and afterwards. */
export const ACTIONS = `
  afund: sinking, sunken; naufrag: sinking, wrecked; flutu: floating, floating; desab: collapsing, collapsed;
  desmoron: crumbling, crumbled; queim: burning, burnt; incendi: burning, burnt; ard: burning, burnt;
  derret: melting, molten; inund: flooded, flooded; alag: flooded, flooded; submerg: submerged, submerged;
  congel: frozen, frozen; destru: , ruined; devast: , ruined; arras: , ruined; soterr: , buried; enterr: , buried;
  enferruj: rusting, rusted; cai: falling, fallen; apodrec: rotting, rotten; floresc: blooming, blooming
`

/** What follows one of these, up to the next pause, is not there to be seen: it is denied, or asked of the viewer. */
export const DENIALS = `
  não nem sem nunca jamais nenhum nenhuma ninguém nada inscreva-se inscreva curta comente compartilhe
`

/** Before "que" they tell what was so all the same: "ninguém sabia que a montanha era um vulcão". */
export const UNAWARE = `
  sabe sabem sabia sabiam soube imagina imaginava imaginavam imaginou suspeita suspeitava suspeitavam suspeitou
  percebeu perceberam percebia notou notaram esperava esperavam desconfiava desconfiavam
`

/** What follows one of these is only what something looks like. */
export const COMPARISONS = `
  como parece parecem parecia pareciam pareceu pareceram parecido parecida parecidos parecidas semelhante semelhantes
  lembra lembrava tamanho forma formam formou formaram formava formavam
  caberia caberiam cobriria cobririam cortaria cortariam encheria encheriam daria dariam equivale equivalem equivalia
`

/** Words that neither show anything nor part what stands around them. */
export const FILLERS = `
  o a os as um uma uns umas primeiro é foi foram era eram esta está estao estava estavam ser sido ficou ficaram seu sua
  seus suas este esse essa aquele aquela mais muito muita tao toda todo todos todas cada outro outra mesmo mesma já
  ainda que se dia norte sul leste oeste nordeste três quatro cinco seis sete
  oito nove dez onze doze cem mil
`

/** Words that begin sentences before a name without being a part of it. */
export const BEGINNINGS = `
  são a à ao aos às o os as um uma de da do das dos em no na nos nas por pelo pela para com sem sob sobre entre até desde
  durante após antes depois contra segundo conforme perto longe dentro fora quando enquanto porque pois porém contudo
  todavia entretanto então assim também talvez embora apesar além se que quem onde como qual quanto e mas ou nem só
  apenas já ainda hoje ontem agora aqui ali lá cá logo finalmente este esta esse essa aquele aquela isto isso aquilo seu
  sua meu minha nosso nossa cada todo toda todos todas outro outra muitos muitas poucos poucas alguns algumas nenhum
  nenhuma ninguém primeiro segunda terceiro dois duas três ele ela eles elas você era foi é são está havia há existe
  chegou morreu nasceu disse dizem conta contam foram veio vinha lia vivia dizia fazia sabia pedia queria podia devia
  saiu voltou entrou ficou restava faltava surgiu apareceu caiu pense imagine veja olhe naquele naquela naqueles
  naquelas nesse nessa nesses nessas neste nesta nestes nestas noutro noutra numa num nuns debaixo acima abaixo atrás
  diante através junto lado aprendeu atendeu bateu bebeu cedeu colheu combateu comeu conhecia conheceu correu cresceu
  moças rapazes homens mulheres pessoas meninos meninas famílias senhores senhoras jovens velhos grupos milhares
  centenas dezenas parentes amigos colegas gente filhos irmãos restos parte metade nascido nascida vinte trinta quarenta
  cinquenta sessenta setenta oitenta noventa cento duzentos trezentos expulso expulsa preso presa morto morta eleito
  eleita filho filha dono vítima vítimas defendeu desceu devolveu encheu ergueu escolheu escreveu esqueceu leu moveu
  obedeceu ofereceu percebeu perdeu permaneceu prendeu promoveu recebeu reconheceu resolveu respondeu rompeu surpreendeu
  tinha vendeu venceu viveu
`

/** Things that have names of their own, and remain what they are under a capital letter: "a Catedral da Sé". */
export const NAMED_KINDS = `
  abadia academia aeroporto aldeia anfiteatro aqueduto arena arquipélago avenida baía bairro banco barragem basílica
  berço bíblia biblioteca bolsa cabo canal capela capital capitão cardeal castelo catedral cemitério cidade colégio
  coliseu congresso convento coroa coronel cratera deserto deus esfinge estação estádio estátua estrada estreito farol
  fazenda floresta fortaleza fossa galeria geleira general golfo gruta guerra hospital incêndio massacre naufrágio peste
  terremoto batalha hotel igreja ilha imperador jardim lago lagoa lua major mar marechal mata mercado mesquita ministro
  monge montanha monte monumento mosteiro muralha museu oásis oceano padre palácio panteão papa parlamento parque
  península pico pirâmide ponte porto praça praia presidente príncipe rainha rei represa revolução rio rua santo
  santuário senado serra sinagoga sol teatro templo torre tribunal túnel universidade usina vale vila vulcão
`

/** Nouns that are forms of verbs or adjectives, too. */
export const VERBS_TOO = `
  algema animal arma balança barata baratas bota caça casa castanha castanhas castanho castanhos celular celulares cerca
  chama chamas cinza cobra cobre colar colher comporta comprimido comprimidos concreto concretos coroa corrida corta
  costura cozinha dança deserto desertos diário encosta entrada escrita estreito estreitos explosivo falha físico foca
  general gráfico laranja lança lava mágico marca mata médico militar mina mineira mineiro mineral morro nascente
  paciente passageiro peneira pesca pia planta político porta prensa presa queima químico real rebelde recruta
  revolucionário roda rosa saia seca selo sonda submarino submarinos técnico tratado trava trave trilha vale vela
  vestido vestidos vigia
`

/** Verbs that no ending gives away. */
export const SHORT_VERBS = `
  é são era eram foi há havia tem têm tinha tinham está estão vem veio vieram fez faz diz disse deu quis pôs pôde teve
  esteve trouxe soube
`

/** What stands between "em" and a year. */
export const TIMES = `
  de do da dos dia noite manhã tarde madrugada véspera meia-noite natal páscoa carnaval verão inverno outono primavera
  início começo fim final meados pleno plena ano anos década século copa jogos olimpíada janeiro fevereiro março abril
  maio junho julho agosto setembro outubro novembro dezembro segunda-feira terça-feira quarta-feira quinta-feira
  sexta-feira sábado domingo primeiro volta revolução guerra eleição campanha batalha final
`

/** After these comes a noun. */
export const ANNOUNCING = `
  o a os as um uma uns umas de do da dos das em no na nos nas num numa ao à aos às pelo pela pelos pelas por com sem
  sob sobre entre seu sua seus suas meu minha nosso nossa este esta estes estas esse essa esses essas aquele aquela
  aqueles aquelas cada outro outra outros outras algum alguma nenhum nenhuma todo toda dois duas três quatro cinco seis
  sete oito nove dez cem mil primeira segunda última mesma própria
`

/** What stands behind these and "de" is not there itself. */
export const OF_ANOTHER = `
  altura amiga amigo apelido aroma ausência barulho calma cara cargo chefe cheiro comerciante comprimento cor criador custo delicadeza desperdício dona dono espécie
  espessura esposa estrondo excesso fabricante fama filha filho forma formato gosto grossura fúria força guarda idade ideia irmã irmão jeito ladrão largura mãe
  marido medo motorista mulher neta neto noiva noivo nome paciência pai papel parente peso preço precisão pressa prima primo promessa rangido ronco rugido ruído sabor
  sobrevivente sobrinha sobrinho som sonho tamanho temperatura tensão título valor velocidade vendedor veterano zumbido
`

/** So much of something, when "de" follows: "uma montanha de dívidas". */
export const HEAPS = `
  avalanche chuva dilúvio enxurrada manto mar montanha monte nuvem oceano onda rio tapete tempestade tsunami
`

/** What nobody sees, when it belongs to something abstract: "a porta da fama". */
export const METAPHORS = `
  abismo alicerce altar amanhecer aurora berço bolha bomba brasa cadeia caldeirão caminho casa chama chave cicatriz
  cinza coração coroa corrente cortina degrau engrenagem escada espelho espinha estrada face farol febre ferida fio
  fogo fonte freio fruto fundo furacão garganta inverno jardim jogo joia labirinto luz mão mapa maquina máquina mar
  maré máscara motor muralha muro noite nuvem oceano olho onda palco pedra peso pilar poço ponte ponto porta praga
  preço primavera raiz rede retrato rio roda rosto rota semente sombra sopro teia tempestade topo torre trilha trono
  veneno vento ventre véu vírus
`

/**
 * Nouns for what has no shape of its own. They are the other half of the pairs that METAPHORS
 * describes: "porta" stands there and "fama" here, so "a porta da fama" is a figure of speech,
 * while "a porta da casa" is a real door because "casa" is missing here. Adding a noun for
 * something visible would therefore make real doors, bridges and towers that belong to it look
 * like figures of speech. The entries are bare words without a translation, unlike the lists with
 * colons. Some also stand in other lists, as "justiça" and "lei" do in OFFICES, so a change here
 * leaves those untouched.
 */
export const ABSTRACTIONS = `
  alma ambição amor arte azar beleza caos ciência civilização coisa comunismo conflito conhecimento consciência coragem
  corrupção crime crise culpa cultura democracia descoberta desejo desespero desordem destino discórdia ditadura dor
  economia educação época escravidão esperança esquecimento evolução existência fama fascismo fé felicidade fome
  fortuna fracasso futuro glória história humanidade ignorância imaginação império indústria infância inflação
  inocência inovação inteligência justiça lei lenda liberdade linguagem loucura luta medicina medo memória mente
  mentira miséria mistério moda modernidade moral morte mudança música natureza nazismo negócio negócios ódio ordem
  paciência paixão passado paz pecado perdição pobreza poder política preconceito problema progresso propaganda
  prosperidade questão razão recessão religião resistência revolta revolução riqueza saber saudade século segredo
  silêncio sociedade solidão sorte sucesso tempo tentação terror trabalho tradição tragédia traição tristeza utopia
  vaidade velhice verdade vergonha vida vingança violência vitória
`

/** What these hold is not what they are made of: "um caminhão de ouro". */
export const CONTAINERS = `
  barco barril baú caixa caixote caminhão carregamento carroça cofre garrafa mala navio pote saco tonelada vagão
`

/** They begin names of offices, times and undertakings, which show nobody: "o Partido Comunista", "a Idade Média". */
export const OFFICES = `
  academia aeronáutica agência antiguidade associação ato código comissão comitê companhia confederação conjuração conselho
  constituição copa inconfidência
  departamento era estado exército federação força idade iluminismo império instituto justiça lei liga marinha
  ministério missão operação ordem partido páscoa plano polícia projeto quaresma reforma renascimento república revolta
  secretaria sociedade supremo terra tesouro tratado
`

/** Who is named is shown: "o físico Ernst Abbe" is a physicist, where any physicist only leaves his apparatus behind. */
export const PERSONS = `
  rei: King; rainha: Queen; príncipe: Prince; princesa: Princess; imperador: Emperor; imperatriz: Empress; czar: Tsar;
  sultão: Sultan; faraó: Pharaoh; papa: Pope; cardeal: Cardinal; bispo: Bishop; arcebispo: Archbishop; padre: Father;
  frade: Friar; monge: monk; freira: nun; presidente: President; ministro: minister; senador: Senator;
  deputado: politician; governador: Governor; prefeito: Mayor; embaixador: ambassador; diplomata: diplomat;
  general: General; marechal: Marshal; coronel: Colonel; major: Major; capitão: Captain; tenente: Lieutenant;
  sargento: Sergeant; soldado: soldier; almirante: Admiral; comandante: Commander; espião: spy;
  espiã: spy; médico: doctor; médica: doctor; cirurgião: surgeon; enfermeira: nurse; dentista: dentist;
  psiquiatra: psychiatrist; veterinário: veterinarian; farmacêutico: pharmacist; cientista: scientist;
  pesquisador: researcher; pesquisadora: researcher; físico: physicist; químico: chemist;
  biólogo: biologist; bióloga: biologist; botânico: botanist; naturalista: naturalist; zoólogo: zoologist;
  geólogo: geologist; astrônomo: astronomer; astrônoma: astronomer; matemático: mathematician;
  arqueólogo: archaeologist; arqueóloga: archaeologist; historiador: historian;
  historiadora: historian; paleontólogo: paleontologist; filósofo: philosopher; inventor: inventor;
  engenheiro: engineer; engenheira: engineer; arquiteto: architect; arquiteta: architect; professor: Professor;
  professora: teacher; advogado: lawyer; advogada: lawyer; juiz: judge; detetive: detective; policial: police officer;
  delegado: police chief; jornalista: journalist; repórter: reporter; escritor: writer; escritora: writer; poeta: poet;
  pintor: painter; pintora: painter; escultor: sculptor; fotógrafo: photographer; fotógrafa: photographer;
  músico: musician; compositor: composer; maestro: conductor; cantor: singer; cantora: singer; ator: actor;
  atriz: actress; bailarina: ballerina; cineasta: film director; empresário: businessman; empresária: businesswoman;
  banqueiro: banker; comerciante: merchant; mercador: merchant; explorador: explorer; navegador: navigator;
  marinheiro: sailor; pescador: fisherman; piloto: pilot; aviador: aviator; aviadora: aviator; astronauta: astronaut;
  cosmonauta: cosmonaut; atleta: athlete; jogador: player; goleiro: goalkeeper; boxeador: boxer; ciclista: cyclist;
  nadador: swimmer; nadadora: swimmer; alpinista: mountaineer; carpinteiro: carpenter; ferreiro: blacksmith;
  relojoeiro: watchmaker; sapateiro: shoemaker; padeiro: baker; cozinheiro: cook; agricultor: farmer
`
