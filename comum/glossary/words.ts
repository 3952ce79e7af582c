/** How things look. The last vowel of the Portuguese form is free: "antigo" stands for "antiga" and "antigas" too. */
export const QUALITIES = `
  grande: large; enorme: enormous; gigante: giant; gigantesco: giant; imenso: immense; colossal: colossal; vasto: vast;
  maior: largest; pequeno: small; minúsculo: tiny; alto: tall; baixo: low; profundo: deep; raso: shallow; largo: wide;
  estreito: narrow; longo: long; comprido: long; curto: short; fino: thin; grosso: thick; espesso: thick; pesado: heavy;
  antigo: ancient; velho: old; milenar: age-old; novo: new; moderno: modern; jovem: young; medieval: medieval;
  pré-histórico: prehistoric; romano: Roman; grego: Greek; egípcio: Egyptian; chinês: Chinese; inca: Inca; maia: Maya;
  asteca: Aztec; viking: Viking; indígena: indigenous; colonial: colonial; português: Portuguese; holandês: Dutch; inglês: English;
  francês: French; espanhol: Spanish; branco: white; preto: black; negro: black; cinzento: grey; vermelho: red; azul: blue;
  verde: green; amarelo: yellow; dourado: golden; escuro: dark; claro: bright; brilhante: shining; transparente: transparent;
  colorido: colorful; quente: hot; frio: cold; gelado: frozen; congelado: frozen; seco: dry; úmido: damp; molhado: wet;
  vazio: empty; cheio: full; aberto: open; fechado: closed; lacrado: sealed; selado: sealed; oculto: hidden; escondido: hidden;
  secreto: hidden; invisível: barely visible; perdido: lost; abandonado: abandoned; esquecido: forgotten; isolado: isolated;
  remoto: remote; distante: distant; solitário: lone; deserto: deserted; intacto: intact; inteiro: whole; quebrado: broken;
  partido: broken; rachado: cracked; enferrujado: rusted; podre: rotten; morto: dead; pintado: painted; esculpido: carved; bordado: embroidered; selvagem: wild;
  subterrâneo: underground; submerso: submerged; submarino: undersea; marinho: marine; vulcânico: volcanic; polar: polar;
  glacial: glacial; tropical: tropical; rochoso: rocky; arenoso: sandy; montanhoso: mountainous; solar: solar; lunar: lunar;
  estelar: stellar; espacial: space; nuclear: nuclear; elétrico: electric; mecânico: mechanical; metálico: metal; sagrado: sacred;
  real: royal; imperial: imperial; rico: richly decorated; pobre: humble; belo: beautiful; bonito: beautiful; perfeito: perfectly shaped;
  estranho: strange; liso: smooth; áspero: rough; afiado: sharp; redondo: round; circular: circular; quadrado: square;
  reto: straight; torto: crooked; luminoso: glowing; denso: dense; raro: rare; único: single; duplo: double; primitivo: primitive;
  sombrio: gloomy; silencioso: still; calmo: calm; violento: violent; turbulento: churning; salgado: salty; fértil: fertile; preso: trapped; ativo: active; solto: loose; duro: hard; mole: soft;
  europeu: European; africano: African; asiático: Asian; americano: American; brasileiro: Brazilian; russo: Russian; italiano: Italian; árabe: Arab; japonês: Japanese;
  portuguesa: Portuguese; inglesa: English; francesa: French; chinesa: Chinese; japonesa: Japanese; holandesa: Dutch; gótico: gothic; plano: flat; molhado: wet;
  encharcado: soaked; inclinado: tilted; iluminado: lit; escuro: dark; deslumbrante: dazzling; furioso: raging; pesado: heavy; leve: light; flexível: flexible; igual: identical
`

/** What things are made of: "casa de madeira" is a wooden house. */
export const MATERIALS = `
  madeira: wooden; vidro: glass; pedra: stone; barro: clay; argila: clay; ouro: golden; prata: silver; bronze: bronze; ferro: iron;
  aço: steel; metal: metal; concreto: concrete; cimento: concrete; bambu: bamboo; seda: silk; couro: leather; papel: paper;
  palha: straw; mármore: marble; tijolo: brick; gelo: ice; areia: sand; lona: canvas; cobre: copper; chumbo: lead; marfim: ivory;
  osso: bone; lã: woolen; algodão: cotton; borracha: rubber; plástico: plastic; porcelana: porcelain; granito: granite; cristal: crystal
`

/** What can be seen to happen to a thing, by the beginning of its verb: while it goes on, and afterwards. */
export const ACTIONS = `
  afund: sinking, sunken; naufrag: sinking, wrecked; flutu: floating, floating; desab: collapsing, collapsed;
  desmoron: crumbling, crumbled; queim: burning, burnt; incendi: burning, burnt; ard: burning, burnt; derret: melting, molten;
  inund: flooded, flooded; alag: flooded, flooded; submerg: submerged, submerged; congel: frozen, frozen; destru: ruined, ruined;
  devast: ruined, ruined; arras: ruined, ruined; soterr: buried, buried; enterr: buried, buried; enferruj: rusting, rusted;
  cai: falling, fallen; apodrec: rotting, rotten; floresc: blooming, blooming
`

/** What follows one of these, up to the next pause, is not there to be seen: it is denied, or asked of the viewer. */
export const DENIALS = `
  não nem sem nunca jamais nenhum nenhuma ninguém nada inscreva-se inscreva curta comente compartilhe
`

/** After these a denial tells what was so all the same: "ninguém sabia que a montanha era um vulcão". */
export const UNAWARE = `
  sabe sabem sabia sabiam soube imagina imaginava imaginavam imaginou suspeita suspeitava suspeitavam suspeitou percebeu perceberam
  percebia notou notaram esperava esperavam desconfiava desconfiavam
`

/** What follows one of these is only what something looks like. */
export const COMPARISONS = `
  como parece parecem parecia pareciam lembra lembrava tamanho
`

/** Phrases whose words show nothing of what they name. */
export const IDIOMS = `
  cerca de; acerca de; três quartos; nas costas; às costas; de costas; mão de obra; mãos à obra; abrir mão; abriu mão; à mão; em mãos;
  de mãos dadas; ponto de vista; ponto de partida; dar à luz; deu à luz; veio à luz; à luz de; à luz do; à luz da; olho nu;
  piscar de olhos; de olho; de olhos; um raio de; num raio de; lua de mel; a sete chaves; pé da letra; de pé; em pé; ao pé;
  pé de guerra; pano de fundo; no fundo; linha do tempo; linha de frente; banco de dados; base de dados; à base de;
  com base; em massa; em peso; à flor da pele; corpo a corpo; passo a passo; ao cabo de; a cabo; em conta; por conta;
  fazer frente; à frente; em frente; à beira; céu da boca; planta do pé; carta branca; em jogo; em cena; entrar em cena;
  meio ambiente; à margem; na casa dos; na casa de; em ponto; por fio; a fio; sangue frio; de cabeça; em pedra; de ponta;
  no coração da; no coração do; no coração de; em companhia; na companhia; vale a pena; valeu a pena; de mão em mão; em parte;
  a caminho; grande deus; meu deus; bom deus; santo deus; por deus; graças a deus; se deus quiser; deus sabe; deus me livre; aos olhos de; aos olhos do; aos olhos da;
  século de ouro; era de ouro; idade de ouro; época de ouro; anos de ouro; tempos de ouro
`

/** Words that neither show anything nor part what stands around them. */
export const FILLERS = `
  o a os as um uma uns umas é foi foram era eram esta está estao estava estavam ser sido ficou ficaram seu sua seus suas este esta
  esse essa aquele aquela mais muito muita tao quase toda todo todos todas cada outro outra mesmo mesma já ainda que se dia
`

/** Words that begin sentences before a name without being a part of it. */
export const BEGINNINGS = `
  a à ao aos às o os as um uma de da do das dos em no na nos nas por pelo pela para com sem sob sobre entre até desde durante
  após antes depois contra segundo conforme perto longe dentro fora quando enquanto porque pois porém contudo todavia entretanto
  então assim também talvez embora apesar além se que quem onde como qual quanto e mas ou nem só apenas já ainda hoje ontem agora
  aqui ali lá cá logo finalmente este esta esse essa aquele aquela isto isso aquilo seu sua meu minha nosso nossa cada todo toda
  todos todas outro outra muitos muitas poucos poucas alguns algumas nenhum nenhuma ninguém primeiro segunda terceiro dois duas
  três ele ela eles elas você era foi é são está havia há existe chegou morreu nasceu disse dizem conta contam foram veio vinha
  saiu voltou entrou ficou restava faltava surgiu apareceu caiu pense imagine veja olhe
`
