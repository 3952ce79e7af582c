/**
 * Phrases whose words show nothing of what they name. A word that ends in "*" stands for all that begin so, and "de" for
 * "do", "da" and the like, unless it is "=de".
 */
export const IDIOMS = `
  a cabo; a cavalo dado; a céu aberto; a ferro e fogo; a fio; a fogo lento; a fundação; a gás; à luz; à margem; a óleo;
  a peso de ouro; a portas fechadas; à prova de água; a todo vapor; a toque de caixa; a vapor; abacaxi nas mãos; abert*
  a porta; abismo entre; abr* as portas para; abr* fogo; abr* o bico; abr* portas; abr* uma ferida; água com açúcar;
  água de colônia; água na boca; água-furtada; águas passadas; águas-furtadas; agulha no palheiro; algo concreto; amigo
  de onça; anel de fogo; animais morreram; anos de chumbo; anos de ouro; antes de café; antes de cristo; antes de
  tempestade; ao cabo de; ao meio-dia; ao mercado; ao nascente; ao pé de; aos holofotes; aos montes; aos olhos de; aos
  pés de; apagar incêndios; apert* o cerco; apert* os cintos; areia movediça; arena internacional; arena política; arma
  secreta; armar o bote; arroz de festa; às armas; às moscas; às portas de; assinatura de revista; assinatura química;
  assum* a cadeira; assum* o leme; ataque cardíaco; ataque de asma; ataque de coração; ataque de nervos; ataque de
  pânico; ataque de riso; ataques cardíacos; até a raiz; até os dentes; até os ossos; atrás de cortinas; ave maria;
  balança comercial; balão de ensaio; banco de dados; banco de sangue; banco imobiliário; banho de água fria; banho de
  sangue; barragem de artilharia; barragem de fogo; barril de pólvora; bat* à porta; bat* a porta na cara; bat* à sua
  porta; bat* as asas; bat* o martelo; batata quente; batatas quentes; bateu as botas; batismo de fogo; bem-vindo ao
  canal; bem-vindos ao canal; berço de ouro; bichos morreram; bico calado; bico fechado; boa estrela; boas festas; boca
  de forno; boca de lobo; bodas de ouro; bodas de prata; bode expiatório; bodes expiatórios; boi de piranha; bola da
  vez; bola de cristal; bola de neve; bola fora; bola murcha; bolsa de estudo*; bom deus; bomba-relógio; bonde de
  história; braço de ferro; brasa para a sua sardinha; brasão de armas; brinc* com fogo; buraco na lei; buraco nas
  contas; buraco no orçamento; buracos na lei; burro de carga; burros n'água; cachorro-quente; cachorros-quentes; cada
  grama; cadeira na academia; cadeira no parlamento; café com leite; cai* a um quarto; caí* a um quarto; caí* como uma
  luva; cai* como uma luva; cai* de cama; caí* de cama; cai* de cavalo; caí* de cavalo; cai* de céu; caí* de céu; caí*
  de nuvens; cai* de nuvens; cai* em desuso; caí* em desuso; cai* na rede; caí* na rede; caí* nas mãos de; cai* nas mãos
  de; cai* no esquecimento; caí* no esquecimento; cai* no gosto; cai* pela metade; caí* pela metade; cair* a máscara;
  caixa alta; caixa de câmbio; caixa de diálogo; caixa de pandora; caixa dois; caldo entornou; câmaras de gás; câmera
  lenta; camisa de força; campo da música; campo de arqueologia; campo de astronomia; campo de biologia; campo de
  ciência; campo de direito; campo de estudo; campo de física; campo de força; campo de genética; campo de ideias; campo
  de inteligência; campo de matemática; campo de medicina; campo de pesquisa; campo de política; campo de provas; campo
  de psicologia; campo de química; campo de saber; campo de visão; campo econômico; campo elétrico; campo
  eletromagnético; campo gravitacional; campo magnético de; campo político; campo profissional; campo visual; canais de
  comunicação; canais de vendas; canais diplomáticos; canais oficiais; canal de comunicação; canal de denúncias; canal
  de vendas; canal de youtube; canal oficial; canhão de luz; cano de arma; cano de revólver; canto de cisne; cantos de
  globo; cão de guarda; capital de giro; capital estrangeiro; capital humano; capital inicial; capital político; capital
  privado; capital social; cara a tapa; cara ou coroa; carne de canhão; carne e osso; carne viva; carro-chefe; carta
  branca; carta fora de baralho; carta magna; carta na manga; cartas na mesa; casa cheia; casa civil; casa de apostas;
  casa de avis; casa de borgonha; casa de bourbon; casa de bragança; casa de habsburgo; casa de orléans; casa de saboia;
  casa de tabuleiro; casa de tudor; casa de windsor; casa decimal; casa imperial; casa própria; casa real; casas vazias;
  castelo de areia; castelo de cartas; cavalo de batalha; cavalo-vapor; cavalos a vapor; cavalos de força; cavalos de
  potência; cavalos-vapor; celeiro de; cerca de; cereja de bolo; certidão de nascimento; céu de boca; céu de brigadeiro;
  céus e terra; chave de ouro; cheg* ao pico; cheirar a mofo; cidade-satélite; cidades-satélites; cinco estrelas; cisne
  negro; claro que; cofres públicos; cofres reais; colh* frutos; colh* os frutos; com garra; companheiro* de armas;
  compasso de espera; constituição física; contra o relógio; coração de pedra; coração partido; corda bamba; corda no
  pescoço; cordas vocais; corredor ecológico; corredor humanitário; corredor polonês; corrida armamentista; corrida
  contra o tempo; corrida de ouro; corrida espacial; corrida presidencial; cortina de ferro; cortina de fumaça; costas;
  costas quentes; crista de onda; cruz e a espada; cume de carreira; custa* os olhos de cara; dama de ferro; dança das
  cadeiras; dar as cartas; dar asas; dar frutos; dar o bote; dar o sangue; =de acordo; de água para o vinho; de cabo a
  rabo; de cortar o coração; de costas; de dia para a noite; =de fachada; de fundo de coração; de mala e cuia; de mapa;
  de natal; de noite para o dia; =de novo; =de olho; de outro lado de moeda; de pedra e cal; de planeta; de porta em
  porta; de sol a sol; de um dos olhos; de um olho; de vento em popa; de verdade; debaixo de fogo; debaixo de mesa;
  décimo de grama; dedo na ferida; degelo nas relações; deixou claro; dente de leite; dente por dente; depois de café;
  depois de cristo; descasc* o abacaxi; descer à terra; deserto de ideias; deste canal; deu as cartas; deu asas; deu
  frutos; deu o bote; deu o sangue; deus ajuda; deus me livre; deus sabe; dia e noite; dias de cão; disciplina de ferro;
  divisor de águas; dois coelhos; dos holofotes; é claro; e o quarto; e o rosa; efeito borboleta; efeito dominó;
  elefante branco; elefante na sala; em brancas nuvens; em caixa; em cartaz; em chamas vivas; em cheque; em cima de
  muro; em companhia; em jogo; em maré de; em pedra; em ponto de bala; em quarto; em solo; em terra; em voz alta; em voz
  baixa; enche* o saco; enche* os olhos; entr* em parafuso; entr* pelo cano; enxug* gelo; episódio piloto; época de
  ouro; erupção cutânea; erupção na pele; erupções cutâneas; erupções na pele; escola de pensamento; escrev* com sangue;
  espaço em branco; espada de dâmocles; espírito de porco; esqueleto no armário; esqueletos no armário; está claro;
  estação chuvosa; estação de ano; estação de chuvas; estação fria; estação quente; estação seca; estações de ano;
  estado satélite; estados satélites; estrela de cinema; estrela de time; estrela em ascensão; estrelas de cinema;
  estrelas de hollywood; estrelas de rock; explosão de; explosão demográfica; explosão populacional; explosões de; faca
  de dois gumes; faca e o queijo; falta de ferro; fatia de bolo; fatia de mercado; faz* a ponte; faz* água; faz* as
  malas; faz* escola; fech* a ferida; fech* as portas para; fech* o anel; fech* o saco; fech* os olhos; feijão com
  arroz; ferida aberta; ferramenta de poder; ferramenta de propaganda; ferramenta política; fez de tripas coração; ficou
  claro; fim de linha; fina flor; finc* raízes; fio condutor; fio de esperança; fio de meada; fio de navalha; fio de
  voz; flor de idade; flor de pele; fluxo de caixa; fogo amigo; fogo cruzado; fogo de palha; fogo inimigo; folha
  corrida; folha de pagamento; fora de casa; fora dos trilhos; fosso entre; fronteira de ciência; fronteira de
  conhecimento; formigueiro humano; fruto de; frutos de; fundação de; fundo de investimento; fundo de poço; fundos de
  investimento; galinha de ovos de ouro; ganh* asas; ganh* o pão; gás de efeito; gás lacrimogêneo; gases de efeito; gato
  e rato; gato escaldado; gato por lebre; gatos pingados; gelo nas veias; gelou o sangue; gol contra; gol de placa;
  graças a deus; gramas; grande deus; guerra de nervos; guerra de palavras; guerra de sexos; guerra relâmpago; herança
  genética; homem de aço; homem de ferro; horário de pico; idade de bronze; idade de ferro; idade de ouro; idade de
  pedra; ideia morreu; ilha de calor; ilha de edição; ilhas de calor; independência emocional; independência financeira;
  instrumento de controle; instrumento de poder; instrumento de pressão; instrumento de propaganda; instrumento
  jurídico; instrumento legal; instrumento político; instrumentos de poder; inverno nuclear; janela de lançamento;
  janela de oportunidade; janela de tempo; jog* água fria; jog* areia; jog* em casa; jog* lenha na fogueira; jog* luz;
  jogo de cintura; jogo de espelhos; jogo de gato; jogo de xadrez; joia de coroa; laços de sangue; lágrimas de
  crocodilo; lanç* luz; lavagem de dinheiro; leão por dia; lei de selva; leite derramado; lenha na fogueira; levant* a
  bandeira de; língua morreu; língua nos dentes; linha de fogo; livro aberto; livro de ouro; lobo de mar; lobo em pele
  de cordeiro; lobo solitário; longe de casa; lua de mel; lugar ao sol; luvas de pelica; luz de dia; luz no fim de
  túnel; luz própria; luz verde; maçã de rosto; maçã podre; macaco velho; maçãs de rosto; maçãs podres; mais de mesmo;
  mamar na vaca; mandado de prisão; mão de deus; mão de ferro; mão de obra; mão na roda; mão no fogo; mão-de-obra; mãos
  à obra; mapa astral; máquina administrativa; máquina de dinheiro; máquina de estado; máquina de guerra; máquina de
  propaganda; máquina de tempo; máquina estatal; máquina pública; mar de lama; mar de pedra; mar de pedras; mar de
  rosas; maré de azar; maré de sorte; maré virou; margem de erro; margem de lucro; margem de manobra; margem de
  segurança; mat* um leão; meio grama; memória de elefante; mercado americano; mercado brasileiro; mercado chinês;
  mercado consumidor; mercado de arte; mercado de capitais; mercado de luxo; mercado de trabalho; mercado europeu;
  mercado externo; mercado financeiro; mercado imobiliário; mercado interno; mercado mundial; mercado negro; mesa de
  diretora; mesa de negociação; mesa de negociações; mesma pedra; metade de globo; metros de casa; meu deus; mil coroas;
  mil escudos; mil reais; mil soles; milhão de coroas; milhões de coroas; milhões de escudos; milhões de reais; mina de
  ouro para; minha praia; minha terra; missa de galo; moeda corrente; moeda de troca; mola propulsora; morr* na praia;
  mosaico de culturas; mosaico de etnias; mosaico de línguas; mosaico de povos; mostr* as garras; mostr* os dentes;
  motor morreu; mov* montanhas; mudar* de água para o vinho; mudaram de água para o vinho; mudou de água para o vinho;
  mundo de lua; muro de lamentações; muro entre; na casa dos; na companhia; na esteira de; na mesma moeda; na mosca; na
  nuvem de dados; na pele; na própria pele; na rua de amargura; nariz na porta; nas costas; nas garras de; nas nuvens;
  nas sombras; natal; nervos de aço; neste canal; no chão de fábrica; no coração de; no mercado; no mesmo barco; no
  natal; no olho de rua; no pico; no sangue; nos cofres; nos trilhos; nosso canal; nota de banco; nota de dólar; nota de
  rodapé; notas de dólar; novo horizonte; novos horizontes; num piscar de olhos; num raio de; num solo; numa bola;
  número de ouro; o natal; o outro lado de moeda; o rosa; obra-prima; obras-primas; óleo sobre tela; olho aberto; olho
  clínico; olho de furacão; olho de peixe; olho gordo; olho mágico; olho nu; olho por olho; olho vivo; olhos de lince;
  olhos vendados; onda de calor; onda verde; ordem de prisão; os cofres; os holofotes de imprensa; osso duro; ossos de
  ofício; ouro branco; ouro de bandido; ovelha negra; ovo de colombo; ovos de ouro; página de história; país satélite;
  países satélites; palmo de terra; pano de fundo; pão e água; pão e circo; pão nosso; pão-duro; papel central; papel
  crucial; papel decisivo; papel fundamental; papel higiênico; papel importante; papel na novela; papel na peça; papel
  no cinema; papel no filme; papel principal; para casa; para o nascente; parte de bolo; parte de leão; páscoa; pass* a
  bola; pass* a ferro; pass* a página; pass* o chapéu; passaporte para; pau para toda obra; pé de guerra; pé de página;
  pé na estrada; pedaço de bolo; pedra angular; pedra bruta; pedra de toque; pedra filosofal; pedra fundamental; pedra
  no caminho; pedra no rim; pedra no sapato; pedra sobre pedra; pedras nos rins; peg* em armas; peg* o bonde; peg* o
  touro à unha; pegada de carbono; pegada ecológica; peixe fora d'água; peixe grande; peixe pequeno; peixes morreram;
  pela raiz; pelas costas; pele e osso; pena capital; pente fino; perd* o bonde; perd* o fio; perd* o trem; perto de
  casa; pesquisa de campo; pis* em ovos; piso salarial; plano concreto; planta de pé; poço sem fundo; poder de fogo;
  ponta de iceberg; ponta de lápis; ponte de safena; ponte entre; pontes de safena; ponto de partida; população de;
  populações de; pôr a mesa; por água abaixo; por baixo de mesa; pôr contra a parede; por deus; por fio; por terra; por
  um fio; porta de entrada para; porto seguro; pôs contra a parede; prata de casa; prato feito; pratos limpos; preço de
  banana; preços de banana; preg* uma peça; prego no caixão; primavera árabe; primavera de praga; primeira pedra; prisão
  de ventre; prisão domiciliar; prisão perpétua; prisão preventiva; programa piloto; projeto morreu; projeto piloto;
  projeto-piloto; próprio recorde; prova de fogo; próxima estação; pulga atrás de orelha; puls* de ferro; punho de
  ferro; pux* a brasa; pux* o tapete; quarta-feira de cinzas; quartel de século; quarto andar; quarto ano; quarto
  assalto; quarto capítulo; quarto de hora; quarto dia; quarto filho; quarto homem; quarto irmão; quarto lado; quarto
  livro; quarto lugar; quarto marido; quarto membro; quarto mês; quarto passageiro; quarto poder; quarto presidente;
  quarto rei; quarto século; quarto tempo; quarto tiro; quarto título; quase morr*; quatro paredes; quatro ventos;
  quebr* o galho; quebr* o gelo; queim* o filme; queim* pontes; quilômetros de casa; rabo de cavalo; raio de ação; raios
  x; raízes na; raízes no; rato de biblioteca; redor de globo; reduz* a cinzas; reduz* a um quarto; regime de ferro;
  regra de ouro; rei de café; rei de crime; rei de futebol; rei de pop; rei de rock; relógio biológico; rem* contra a
  maré; renasc* de cinzas; rend* frutos; república de bananas; repúblicas de bananas; ressaca moral; revolução
  científica; revolução cultural; revolução digital; revolução sexual; revolução tecnológica; revolução verde; ric* em;
  rio abaixo; rio acima; roda de amigos; roda de conversa; roda de fortuna; roda de samba; roda viva; roer os ossos;
  rosa dos ventos; roupa suja; ruína; sabor de maré; saco sem fundo; sai* de armário; sai* de casca; sai* de papel; sai*
  de sombra; sai* de túnel; sai* dos trilhos; saí* dos trilhos; sal da terra; salv* a pele; sangue azul; sangue frio;
  sangue novo; sangue real; santo de casa; santo deus; santo dia; santo remédio; saúde de ferro; se deus quiser; século
  das luzes; século de ouro; segur* a maré; selo de aprovação; selo de qualidade; selva de pedra; sem remédio; sem teto;
  sete chaves; sete mares; sete palmos de terra; sétimo céu; sexo de anjos; sob fogo; sob os holofotes; soldado raso;
  solt* os cachorros; sombra de; sonho morreu; sopa de átomos; sopa de letrinhas; sopa de partículas; sopa primordial;
  su* a camisa; sua fundação; sua terra; subi* pelas paredes; tábua de salvação; tabuleiro político; tap* os olhos;
  tapar o sol; tapete vermelho para; teatro de guerra; teatro de operações; tecido social; tecido urbano; tela em
  branco; telhado de vidro; tempestade em copo d'água; tempestade perfeita; tempo de vacas; tempo é ouro; tempo recorde;
  tempos de ouro; terra a terra; terra à vista; terra arrasada; terra de ninguém; terra natal; terra prometida; tesouro
  nacional; testa de ferro; testemunha de jeová; testemunhas de jeová; teto de gastos; tir* de papel; tir* foto; tir*
  fotos; tir* leite de pedra; tir* o cavalo de chuva; tir* o chapéu; tir* o tapete; tir* uma foto; tirando fotos; toc*
  na ferida; toc* o barco; todo o globo; tons de cinza; torre de babel; torre de marfim; trabalho de campo; traz* luz;
  trazer à tona; trem de alegria; trem de história; trem de vida; três quartos; troc* de pele; troux* luz; um grama; um
  quarto da; um quarto de mundo; um quarto de população; unhas e dentes; vacas gordas; vacas magras; val* ouro; vale a
  pena; válvula de escape; vapor de água; vapor de respiração; vassoura-de-bruxa; vend* o peixe; vend* o seu peixe;
  ventos de mudança; ver navios; vest* a camisa; vida de cão; viga mestra; vir* a mesa; vir* a página; vir* carvão; vir*
  cinzas; vir* fumaça; vir* o jogo; visão de águia; visita relâmpago; viu a luz; viu navios; volt* à estaca zero; volta
  ao globo; vontade de ferro; voto de confiança; voto de pobreza; voto de silêncio; votos de castidade; votos de
  pobreza; voz de prisão; xeque-mate; jog* a toalha; caiu a ficha; última gota; pacote de medidas; pacote econômico;
  tiro de pela culatra; tiro no pé; tiro de meta; tiro livre; janeiro; fevereiro; março; abril; maio; junho; julho;
  agosto; setembro; outubro; novembro; dezembro; tiro pela culatra; caça às bruxas; no espaço de; ganh* uma bolsa; bolsa
  no; bolsa na universidade; bolsa na escola; bolsa integral; bolsa família; ergue* uma montanha; erguer uma montanha;
  saco de batatas; a era de ouro; na era de ouro; da era de ouro; uma era de ouro; cuspi* fogo; abriram fogo; fogo
  contra; comércio mundial; comércio exterior; comércio internacional; comércio de mundo; comércio marítimo; comércio de
  escravos; numa bola de fogo; com o quarto; soap opera; um raio de; raio laser; durante a guerra; durante a segunda
  guerra; durante a primeira guerra; durante a segunda guerra mundial; durante a primeira guerra mundial; na segunda
  guerra; na primeira guerra; na segunda guerra mundial; na primeira guerra mundial; depois da guerra; depois da segunda
  guerra; depois da primeira guerra; depois da segunda guerra mundial; depois da primeira guerra mundial; antes da
  guerra; antes da segunda guerra; antes da primeira guerra; antes da segunda guerra mundial; antes da primeira guerra
  mundial; após a guerra; após a segunda guerra; após a primeira guerra; após a segunda guerra mundial; após a primeira
  guerra mundial; desde a guerra; desde a segunda guerra; desde a primeira guerra; desde a segunda guerra mundial; desde
  a primeira guerra mundial; com a segunda guerra; com a primeira guerra; com a segunda guerra mundial; com a primeira
  guerra mundial; até a guerra; até a segunda guerra; até a primeira guerra; até a segunda guerra mundial; até a
  primeira guerra mundial; laranja e violeta; laranja e vermelho; cor de laranja; cor laranja; num parafuso; entr* num
  parafuso; em parafuso; bico de aço; rosa violáceo; rosa claro; rosa-choque; e rosa; cor-de-rosa; num monte; beira de
  abismo; arco dramático; queima de arquivo; imagem de arquivo; asilo político; pediu asilo; pedir asilo; bateria de
  teste; bateria de exame; bolha especulativa; bolha imobiliária; bolsa de pesquisa; cabo eleitoral; caldo de cultura;
  caldo primordial; até a canela; chute na canela; pecado capital; capital de risco; abriu o capital; carga horária;
  carga elétrica; carga viral; carta de nações unidas; casca de ferida; cirurgia de catarata; operação de catarata;
  catarata nos olhos; célula terrorista; célula de combustível; cofres de estado; cofres de governo; cofres de coroa;
  cofres de união; cofres de empresa; aos cofres; coluna social; combustível nuclear; combustível fóssil; combustível de
  estrela; combustível de sol; fazer companhia; congresso nacional africano; dar corda; deu corda; corrida aos bancos;
  corrida eleitoral; corrida nuclear; milhões de cruzeiros; mil cruzeiros; velocidade de cruzeiro; altitude de cruzeiro;
  reunião de cúpula; conferência de cúpula; efeito estufa; gás de efeito estufa; gases de efeito estufa; feira de
  santana; ficha limpa; ficha técnica; todas as fichas; fio de água; fósforo branco; fossa séptica; fratura no crânio;
  fratura exposta; por grama; um único grama; instrumento financeiro; laranja mecânica; manto de silêncio; manto de
  noite; manto de escuridão; margem de sociedade; margem de lei; em nota; por nota; nota oficial; nota máxima; nota dez;
  pico de calor; pico de audiência; pico de produção; pico de consumo; pico de energia; quadro clínico; onda de rádio;
  raiz quadrada; às raízes; suas raízes; rede de tv; rede de televisão; rede globo; rede de loja; acordou de ressaca;
  estava de ressaca; seleção natural; servidor público; carreira solo; tecido mole; tecido muscular; tecido vivo; tecido
  humano; por acidente; acidente vascular; acidente geográfico; tropa de assalto; tomou de assalto; tomar de assalto; má
  fé; boa fé; guerra nas estrelas; guerra de mundos; guerra de preço; guerra às drogas; guerra comercial; rota de
  colisão; rota de fuga; sequestro de carbono; sequestro de bens; tiro no escuro; tiro de largada; tremor nas mãos;
  tremor na voz; tremor nas pernas; acima de nível de mar; abaixo de nível de mar; sobre o nível de mar; frutos de mar;
  balde de água fria; onda eletromagnética; vale tudo; vale-refeição; raio ultravioleta; raio gama; raio infravermelho;
  ataque relâmpago; sequestro relâmpago; névoa de guerra; pintado de cinza; nome na lama; pé de barro; cristal líquido;
  pedra na vesícula; fenda palatina; tronco linguístico; joio de trigo; poeira baixou; engolir sapo; tigre de papel;
  cavalo de pau; nome aos bois; ovelhas negras; cabra de peste; cabra macho; efeito manada; efeito de manada;
  comportamento de manada; mão em concha; fóssil vivo; arraia-miúda; arraia miúde; pagar o pato; pantera negra; panteras
  negras; método canguru; verde esmeralda; pérola de oriente; pulmão de mundo; pulmão de planeta; pleno pulmão; punho
  cerrado; dente cerrado; fogo cerrado; vaca foi para brejo; vaca foi pro brejo; foi para brejo; foi pro brejo; fazia
  bico; vivia de bico; eu morro; mula de tráfico; mula de droga; cordeiro de deus; peso galo; passo de ganso; em cana;
  batata de perna; chá de bebê; chá de cadeira; pintado de rosa; pintada de rosa; vestida de rosa; tom de rosa; febre de
  feno; costela de adão; lobo temporal; tranco e barranco; ladeira abaixo; monte cristo; em monte; viúva negra; bicho de
  sete cabeça; plantar bananeira; plantando bananeira; plantava bananeira; plantou bananeira; posição de lótus; nevoeiro
  de guerra; de gota; gota a gota; foi a gota d'água; era a gota d'água; solução salina; concentração salina; mamão com
  açúcar; povoado por; pouco povoado; mais povoado; menos povoado; densamente povoado; aldeia global; oficiais e praças;
  ponte para o futuro; serviu de ponte; visão de túnel; túnel de tempo; contra a parede; parede de estômago; parede de
  intestino; parede de artéria; parede norte; parede sul; paredes têm ouvidos; castelos no ar; pirâmide financeira;
  pirâmide social; pirâmide alimentar; pirâmide etária; esquema de pirâmide; time de casa; torcida de casa; fábrica de
  sonhos; loja virtual; loja online; loja de aplicativo; estádio inicial; canal de parto; tratamento de canal;
  secretário de fazenda; fazenda nacional; um forno para; era um forno; forno crematório; tocha humana; barco furado;
  canoa furada; balão gástrico; locomotiva de economia; locomotiva de país; carro na frente de bois; carroça na frente
  de bois; roda de capoeira; máquina eleitoral; máquina partidária; máquina de matar; máquina de fazer dinheiro; tubo
  digestivo; bússola moral; mapa de mina; pintura corporal; pintura de guerra; caixa de surpresas; chumbo grosso; teto
  de vidro; couro cabeludo; mesma moeda; joia rara; joia arquitetônica; secretário de tesouro; títulos de tesouro; chave
  para; peça chave; figura chave; pá de cal; mesa diretora; panela de pressão; prato cheio; açúcar no sangue; própria
  carne; melhor remédio; único remédio; deu bandeira; bagagem cultural; buraco na camada de ozônio; buraco financeiro;
  buraco fiscal; última fronteira; sem fronteiras; fronteira agrícola; cientista político; quarto disparo; quarto
  suspeito; quarto colocado; quarto round; quarto trimestre; quarto casamento; quarto mandato; quarto episódio; quintal
  de estados unidos; quintais de; beco sem saída; grande sacada; boa sacada; sacada genial; para debaixo de tapete;
  caravana de migrante; curral eleitoral; estaca zero; na telha; rastilho de pólvora; assinatura de radar; assinatura
  térmica; assinatura genética; contrato social; tambor de revólver; mercadoria humana; saco aéreo; bote certeiro; greve
  de petroleiro; sindicato de petroleiro; força centrífuga; escudo humano; escudo antimíssil; armadura natural; armadura
  óssea; canhão de elétron; parafuso a menos; tábua de maré; um pente-fino; bater as botas; chutar o balde; chutou o
  balde; comércio transatlântico; calculadora humana; fria e calculadora; engenho humano; engenho e arte; engenho
  explosivo; fosso social; mala direta; outro lado de medalha; reverso de medalha; tabuleiro geopolítico; xadrez
  político; xadrez geopolítico; colchão de ar; colchão de segurança; lençol de petróleo; cobertor curto; balcão de
  negócio; ímã para; obra pia; cachimbo de paz; ama de leite; leite materno; farinha de mesmo saco; dar sopa; deu sopa;
  sopa química; sopa orgânica; sopa de plástico; bolo alimentar; de bandeja; fiel de balança; balança de poder; poder
  curativo; efeito curativo; valor curativo; ópio de povo; foram tratados; eram tratados; são tratados; ser tratados;
  tratados como; de comum acordo; acordo de cavalheiro; acordo tácito; acordo verbal; passar recibo; passou recibo;
  cheque em branco; cartão-postal de cidade; cartão postal; em revista; por tabela; fórmula mágica; fórmula de sucesso;
  jogo de forca; corpo de violão; cloreto de vinil; foi palco de; foram palco de; ser palco de; piscina olímpica; campos
  de futebol; camisa de vênus; pendurar as chuteiras; pendurou as chuteiras; pátria de chuteiras; antes de carnaval;
  depois de carnaval; véspera de carnaval; feriado de carnaval; bala de prata; bala na agulha; assessoria de imprensa;
  assessor de imprensa; liberdade de imprensa; deu um teto; dar um teto; ter um teto; um teto para; mesmo teto; teto de
  mundo; teto salarial; teto de preço; bola de gás; bola de gelo; bola de plasma; dar bola; deu bola; pisar na bola;
  pisou na bola; ouro verde; padrão ouro; gol de ouro; chance de ouro; oportunidade de ouro; geração de ouro; período de
  ouro; fase de ouro; menino de ouro; geração de prata; amostra grátis; montanha-russa de emoção; montanha-russa
  emocional; gás refrigerante; líquido refrigerante; fluido refrigerante; fazer papelão; fez um papelão; injeção
  eletrônica; injeção de capital; injeção de dinheiro; injeção de recurso; injeção de ânimo; caixinha de surpresa; de
  calças curtas; no chinelo; meias palavras; meias verdades; meias-verdades; meias-irmãs; por cima de carne-seca; encher
  linguiça; encheu linguiça; acabar em pizza; acabou em pizza; terminou em pizza; malha rodoviária; rede rodoviária;
  tomar as rédeas; tomou as rédeas; assumiu as rédeas; rédea curta; sob a batuta; domo de sal; abóbada craniana; raposa
  no galinheiro; colégio eleitoral; colégio de cardeais; colégio cardinalício; faculdade mental; faculdades mentais;
  posse de suas faculdades; mesma cartilha; soro de leite; cair na armadilha; cair em uma armadilha; cair numa
  armadilha; armadilha mortal; pacote de viagem; pacote turístico; pacote de ajuda; pacote de leis; embrulho no
  estômago; governo fantoche; estado fantoche; pote de ouro; atirar a toalha; lançar a toalha; caças às bruxas; fora de
  gancho; pé na cova; própria cova; bens móveis; peças móveis; partes móveis; alvos móveis; ponta de lança; ser canja;
  dar uma canja; por baixo de pano; por baixo de panos; debaixo de pano; debaixo de panos; pano para manga; pano pra
  manga; panos quentes; grades curriculares; olhar terno; gesto terno; teoria de dominó; sinuca de bico; numa sinuca;
  assoalho pélvico; tom pastel; tons pastel; tons pastéis; cores pastel; cores pastéis; azul pastel; rosa pastel; verde
  pastel; amarelo pastel; caldeirão cultural; caldeirão étnico; caldeirão de culturas; caldeirão de povos; caldeirão de
  raças; espeto de pau; pena de galés; galés perpétuas; flash de luz; flash de memória; efeito bumerangue; efeito
  estilingue; estilingue gravitacional; corredor aéreo; corredor comercial; corredor marítimo; corredor terrestre;
  corredor de exportação; corredor de poder; corredores de poder; noite e dia; terremoto político; terremoto financeiro;
  marinheiro de primeira viagem; príncipe encantado; batalha judicial; longe de civilização; nossa civilização;
  civilização moderna; comércio eletrônico; lugar santo; anjo de guarda; anjo de morte; advogado de diabo; casa de
  ferreiro; nômade digital; arma de crime; arma nuclear; arma atômica; papa na língua; campeão de venda; erro de
  julgamento; julgamento de valor; falência múltipla; trópico de câncer; legião de fã; legião de admirador; legião de
  seguidor; doença de legionário; cavaleiro de apocalipse; força armada; luta armada; resistência armada; mão armada;
  fome de poder; caos; ministério de *; grão de terra; oito vezes a; a passo de tartaruga; passo de tartaruga; pelo de
  camelo; outra face de moeda; duas faces de moeda; dois lados de moeda; passo de lesma; passo de caracol; passo de
  formiga; rede de catador; rede de catadores; rede de espião; rede de espiões; rede de informante; rede de informantes;
  rede de agente; rede de agentes; rede de contato; rede de contatos; rede de apoio; rede de amigo; rede de amigos; rede
  de pessoa; rede de pessoas; rede de voluntário; rede de voluntários; rede de colaborador; rede de colaboradores; rede
  de traficante; rede de traficantes; canto de sereia; olho de boi; pirâmide humana; telhado de mundo; pau de arara;
  voto de cabresto; broca de café; bicho de café; azul índigo; salvo pelo gongo; anel algébrico; árvore de decisão; erro
  de cálculo; erros de cálculo; garrafa de klein; máquina de turing; mato sem cachorro; novidade de casa; especialidade
  de casa; regra de casa; por conta de casa; pavio curto; era teatro; era puro teatro; era só teatro; tudo teatro; puro
  teatro; floresta de concreto; floresta de aço; saiu de cartaz; saía de cartaz; saíram de cartaz; sair de cartaz; velho
  mundo; novo mundo; suco gástrico; fora de prumo; desenho de cauda; desenho de pele; desenho de pelagem; desenho de
  asas; vila morena; ações sociais; ações humanitárias; ações de marketing; pé na jaca; manga de camisa; mangas de
  camisa; arregaçar as mangas; arregaçou as mangas; arregaçaram as mangas; quarto de despejo; ficou rico; ficou rica;
  ficaram ricos; ficaram ricas; ficar rico; ficar rica; ficava rico; ficava rica; ficando rico; ficando rica; ficou
  pobre; ficaram pobres; dividiu sua cama; dividiu a cama; dividia a cama; dividiam a cama; dividiram a cama; dividir a
  cama; dividir sua cama; levou para a cama; levar para a cama; para a cama com; na cama com; lei de ar limpo; ovo
  podre; ovos podres; jato de areia; jato de tinta; jato de sangue; lei de rolha; na berlinda; a cântaros; pagar mico;
  espelho era proibido; espelhos eram proibidos; garganta em chamas; pele em chamas; peito em chamas; rosto em chamas;
  corpo em chamas; cobaia humana; angu de caroço; ninho de espião; ninho de espiões; ninho de amor; o magnífico; o
  terrível; o conquistador; o calvo; o belo; o bom; o breve; o temerário; o venturoso; o formoso; o empalador; a louca;
  a piedosa; catedral submersa; catedral de gelo; catedral verde; gelo queim*; frio queim*; neve queim*; estômago vazio;
  estômago cheio; soco no estômago; frio no estômago; chuva parou; chuva cessou; fez a caveira; cal* a plateia; silenci*
  a plateia; cant* a internacional; balaio de gato; tampa de vulcão; ao leme de país; ao leme de empresa; ao leme de
  governo; leite venenoso; leite tóxico; leite de sapo; cara torcida; boca torcida; perna torcida; locomotiva humana;
  máquina humana; bala humana; bomba humana; muralha humana; torpedo humano; apost* suas fichas; apost* as fichas;
  últimas fichas; arpões microscópicos; arpão microscópico; arpões venenosos; arpão venenoso; buraco negro nos mapas;
  buraco negro no mapa; buraco negro na história; buraco negro na memória; buraco negro nas contas; buraco negro nas
  finanças; buraco negro financeiro; buraco negro de história; cruz* o equador; atravess* o equador; pass* o equador;
  vezes o equador; prisioneir* de luxo; prisioneir* de si; prisioneir* de passado; prisioneir* de fama; prisioneir* de
  próprio corpo; prisioneir* de própria mente; prisioneir* de tempo; lâmina d'água; lâmina de água; contra o cronômetro;
  pista falsa; falsa pista; pista sobre; até o talo; boca no trombone; roleta russa; roleta-russa; caminha; mantinha;
  camisinha; calcinha; selinho; cortina de bambu; estômago de pulga; estômago de pulgas; estômago de mosquito; estômago
  de mosquitos; estômago de vaca; estômago de baleia; estômago de tubarão; no cardápio; cobert* de caroços; nos ossos;
  aos ossos; osso de ofício; é obra de; são obra de; foi obra de; era obra de; foram obra de; eram obra de; por obra de;
  por obra e graça; sai* de casa; saí* de casa; general inverno; bancos de dados; bases de dados; próxima mina de ouro;
  verdadeira mina de ouro; virou uma mina de ouro; virou mina de ouro; no piloto automático; modo piloto automático;
  piloto automático de mente; antes de jantar; antes de almoço; depois de jantar; depois de almoço; hora de almoço; hora
  de jantar; horário de almoço; borboleta no estômago; borboletas no estômago; borboleta na barriga; borboletas na
  barriga; tir* nota; tir* notas; boas notas; notas boas; melhores notas; notas melhores; notas melhor; piores notas;
  notas ruins; notas altas; notas baixas; nota vermelha; notas vermelhas; o guinness; no guinness; pelo guinness; sono
  rem; fase rem; cérebro de golpe; cérebro de operação; cérebro de assalto; cérebro de quadrilha; cérebro de plano;
  cérebro de crime; cérebro por trás; cérebro financeiro; funcionário de escritório; funcionários de escritório;
  trabalhador de escritório; trabalhadores de escritório; artérias de cidade; artéria de cidade; bancos digitais;
  máquinas de fazer dinheiro; vale de silício; carteira de investimento; em trânsito; cidade dormitório; fechou a
  torneira; fecharam a torneira; controlava a torneira; controla a torneira; torneira de petróleo; torneira de dinheiro;
  torneira de crédito; assinatura mensal; assinaturas mensais; assinatura anual; assinaturas anuais; assinatura digital;
  assinaturas digitais; por assinatura; serviço de assinatura; serviços de assinatura; plano de assinatura; número de
  assinaturas; milhões de assinaturas; vend* assinaturas; o pib; de pib; no pib; ao pib; pelo pib; o fmi; de fmi; no
  fmi; ao fmi; pelo fmi; o ipo; de ipo; no ipo; ao ipo; pelo ipo; o ceo; de ceo; no ceo; ao ceo; pelo ceo; o avc; de
  avc; no avc; ao avc; pelo avc; o tdah; de tdah; no tdah; ao tdah; pelo tdah; o inss; de inss; no inss; ao inss; pelo
  inss; o cpf; de cpf; no cpf; ao cpf; pelo cpf; o cnpj; de cnpj; no cnpj; ao cnpj; pelo cnpj; o sus; de sus; no sus; ao
  sus; pelo sus; o ibge; de ibge; no ibge; ao ibge; pelo ibge; o igp-m; de igp-m; no igp-m; ao igp-m; pelo igp-m; o
  ipca; de ipca; no ipca; ao ipca; pelo ipca; o procon; de procon; no procon; ao procon; pelo procon; o cade; de cade;
  no cade; ao cade; pelo cade; o pix; de pix; no pix; ao pix; pelo pix; o fgts; de fgts; no fgts; ao fgts; pelo fgts; o
  stf; de stf; no stf; ao stf; pelo stf; o stj; de stj; no stj; ao stj; pelo stj; o mec; de mec; no mec; ao mec; pelo
  mec; a oms; de oms; na oms; à oms; pela oms; a onu; de onu; na onu; à onu; pela onu; a selic; de selic; na selic; à
  selic; pela selic; a clt; de clt; na clt; à clt; pela clt; a cvm; de cvm; na cvm; à cvm; pela cvm; a anvisa; de
  anvisa; na anvisa; à anvisa; pela anvisa; a fda; de fda; na fda; à fda; pela fda; a otan; de otan; na otan; à otan;
  pela otan; a oea; de oea; na oea; à oea; pela oea; a omc; de omc; na omc; à omc; pela omc; a aneel; de aneel; na
  aneel; à aneel; pela aneel; a anatel; de anatel; na anatel; à anatel; pela anatel; a anac; de anac; na anac; à anac;
  pela anac; a fiesp; de fiesp; na fiesp; à fiesp; pela fiesp; a cut; de cut; na cut; à cut; pela cut; um avc; um ipo;
  um ceo; barragens de artilharia; casas de apostas; casas de câmbio; casas decimais; casas próprias; corredores
  ecológicos; corredores humanitários; corredores aéreos; corredores marítimos; corredores comerciais; escolas de
  pensamento; janelas de lançamento; janelas de oportunidade; janelas de tempo; moedas de troca; moedas correntes;
  pegadas de carbono; pegadas ecológicas; pisos salariais; relógios biológicos; relógios internos; relógio interno;
  tiros livres; tiros de meta; pacotes de medidas; pacotes econômicos; pacotes de ajuda; pacotes de viagem; pacotes
  turísticos; picos de calor; buracos financeiros; buracos no orçamento; buracos nas contas; células terroristas;
  células de combustível; rotas de colisão; rotas de fuga; teatros de operações; tecidos musculares; tecidos moles;
  tecidos vivos; tecidos humanos; tecidos nervosos; tecido nervoso; pirâmides financeiras; pirâmides sociais; pirâmides
  alimentares; lojas virtuais; lojas online; lojas de aplicativos; loja de aplicativos; injeções de capital; injeções de
  dinheiro; injeções de ânimo; máquinas públicas; mesas de negociação; nômades digitais; cheques em branco; fichas
  limpas; fichas técnicas; fronteiras agrícolas; fronteiras de conhecimento; fronteiras de ciência; válvulas de escape;
  capitais de risco; capitais estrangeiros; capitais privados; tubos digestivos; canais de parto; paredes de estômago;
  paredes de intestino; paredes de artérias; paredes de artéria; governos fantoches; colégios eleitorais; currais
  eleitorais; terremotos políticos; terremotos financeiros; calculadoras humanas; castelos de cartas; bolas de cristal;
  terras de ninguém; terras natais; cartas na manga; cordas bambas; telhados de vidro; tetos de vidro; pratos feitos;
  prisões preventivas; prisões domiciliares; prisões perpétuas; sequestros de carbono; sequestros de bens; estúdios
  virtuais; passaportes para; pontes entre; muros entre; fossos entre; tempestades perfeitas; minas de ouro para;
  sacadas geniais; joias raras; becos sem saída; donos de mundo; ponte preta; carioca de gema; paulista de gema;
  paulistano de gema; ação de graças; priorado de sião; sábios de sião; nas passarelas; aquele espeto; espeto no corpo;
  exército de esqueletos; exércitos de esqueletos; esqueletos ambulantes; esqueleto ambulante; esqueletos vivos; coroa
  caiu na cabeça; coroa caiu nas mãos; coroa caiu no colo; coroa caiu sobre; trono caiu no colo; ano-novo; véspera de
  ano-novo; deix* de molho; fic* de molho; camisa aberta; na porta de casa; à porta de casa; part* o coração; part* o
  seu coração; part* seu coração; part* corações; corações partidos; conquist* o coração; conquist* corações; roub* o
  coração; toc* o coração; abr* o coração; coração na mão; coração na boca; coração de ouro; de todo o coração; foto =de
  casa; fotografia =de casa; fronteira final; fronteira de possível; fronteiras de possível; fronteira entre a vida;
  fronteira de espaço; joia de deserto; joia de império; joia de arquitetura; joia de engenharia; joia de mediterrâneo;
  joia de oriente; joia de natureza; de um oceano ao outro; de um oceano a outro; de oceano a oceano; de um mar ao
  outro; nos moldes; qualquer buraco; olh* com fome; com fome para; com olhos de fome; rios de prata; rios de ouro; dois
  canos; cano duplo; cano serrado; cano longo; cano de espingarda; cano de fuzil; cano de rifle; cano de pistola; cano
  de mosquete; cano de bota; numa sopa; em sopa; põe* ovo*; pôr ovo*; pôs ovo*; puseram ovo*; bot* ovo*; no meio de
  jantar; no meio de almoço; durante o jantar; durante o almoço; peça de museu; peça de antiquário; jog* de salto alto;
  entr* de salto alto; fêmea chamada *; macho chamado *; filhote chamado *; cab* um carro; cab* um ônibus; cab* um
  caminhão; cab* um avião; cab* um navio; cab* um elefante; cab* uma baleia; cab* uma catedral; cab* um prédio; cab* um
  campo de futebol; os batutas; quarto de século; quarto de milha; quarto de tonelada; quarto de litro; uma terra de;
  numa terra de; grão por grão; grão a grão; larg* as armas; depor as armas; depôs as armas; depuseram as armas; baix*
  as armas; luzinha de esperança; morte de bezerra; patinho feio; sais minerais; sal mineral; mão =de relojoeiro; mãos
  =de relojoeiro; precisão =de relojoeiro; paciência =de relojoeiro; mão =de cirurgião; mãos =de cirurgião; precisão =de
  cirurgião; mãos =de pianista; mãos =de fada; paciência =de pescador; paciência =de monge; paciência =de santo; faro
  =de detetive; olho =de águia; olhos =de águia; voz =de trovão; passo =de tartaruga; passos =de tartaruga; passo =de
  formiga; passos =de formiga; combater a corrupção; combate à corrupção; combateu a corrupção; acabar com a corrupção;
  acabaria com a corrupção; fim de corrupção; luta contra a corrupção; guerra à corrupção; livre de corrupção; dia de
  namorados; dia de mães; dia de pais; dia de crianças; dia de trabalho; dia de trabalhador; dia de mentira; dia de
  vitória; dia de bandeira; dia de soldado; remédio saiu pior; remédio foi pior; remédio era pior; remédio pior que;
  ordem na casa; pele de ébano; soro salgado; grande depressão; em plena depressão; voz de veludo; revolução de veludo;
  colarinho branco; abr* a porteira; abr* as porteiras; peteca cair; cobr* seu pedágio; cobr* o seu pedágio; cobr* seu
  preço; cobr* o seu preço; cobr* a conta; pag* o pato; visto de avião; vista de avião; vistos de avião; vistas de
  avião; fabrica; opera; medica; mascara; revolver; formula; maquina; ser vivo; seres vivos; mil estádios; cem estádios;
  duzentos estádios; trezentos estádios; conta de padaria; contas de padaria; conta de padeiro; floresta de braço;
  floresta de mãos; mesmo desenho; desenho de bico; desenho de casco; desenho de pétalas; homem de gravata; homens de
  gravata; serviço florestal; cadeia de lojas; cadeia alimentar; cadeia de comando; cadeia produtiva; cadeia de
  produção; cadeia de suprimentos; cadeia de custódia; cadeia nacional; cadeia de eventos; em cadeia; num pedestal; em
  torno; sobrevivente de holocausto; sobreviventes de holocausto; nasc* virad* para a lua; promet* a lua; pediu a lua;
  pedir a lua; onda gravitacional; envergadura de um avião; envergadura de um pequeno avião; envergadura de um avião
  pequeno; envergadura de um caça; envergadura de um jato; envergadura de um boeing; envergadura de um ônibus;
  envergadura de um albatroz; envergadura de um condor; teto de toca; fim de era de gelo; fim de última era de gelo; fim
  de era glacial; mão santa; rei de baião; galinho de quintino; canhotinha de ouro; anjo de pernas tortas; águia de
  haia; cavaleiro de esperança; poeta de escravos; bruxo de cosme velho; pequena notável; velho guerreiro; furacão de
  copa; buraco* na lista; buraco* na história; buraco* na memória; buraco* no currículo; dign* de palácio; dign* de um
  palácio; dign* de rei; dign* de reis; dign* de um rei; dign* de uma rainha; dign* de cinema; dign* de filme; dign* de
  um filme; dign* de novela; dign* de ópera; dign* de museu; dign* de um museu; boca de sino; curva de sino; quando a
  tempestade passou; quando a tempestade passar; depois que a tempestade passou; tempestade política; tempestade
  financeira; tempestade econômica; tempestade midiática; faxineiro de natureza; faxineiro de mar; faxineiro de oceano;
  faxineiro de floresta; lixeiro de natureza; jardineiro de floresta; engenheiro de natureza; engenheiro de ecossistema;
  por trás de máscara; máscara caiu; máscara caíram; néctar de deus; fora de cidade; fora de vila; fora de capital; fora
  de aldeia; tinha o seu desenho; tem o seu desenho; tinha seu desenho; tem seu desenho; desenho único; desenho de
  listra; desenho de mancha; desenho de asa; sa* de prancheta; laranja* e amarel*; laranja* e roxo*; laranja* e azu*;
  laranja* e violeta*; laranja* e pret*; laranja* e branc*; vermelh* e laranja*; amarel* e laranja*; azu* e laranja*;
  verde* e laranja*; tons de laranja; tom de laranja; tons de vinho; tons de ouro; verde oliva; verde garrafa; verde
  limão; azul piscina; amarelo ovo; cinza chumbo; branco gelo; pass* a borracha; pass* uma borracha; sa* pela culatra;
  tiro sa* pela culatra; tiro de partida; tiro de misericórdia; tiro e queda; tiro de guerra; menin* de morro; moç* de
  morro; garot* de morro; rapaz* de morro; menin* de roça; moç* de roça; menin* de rua; menin* de praia; menin* de
  fazenda; cortad* em cubo*; cortad* em tira*; cortad* em rodela*; jogo de salão; jogos de salão; apicultor neozelandês;
  um robin hood; novo robin hood; espécie de robin hood; robin hood de; um sherlock holmes; um dom quixote; um don juan;
  um casanova; um indiana jones; um james bond; pastor alemão; caixão flutuante; caixões flutuantes; bomba flutuante;
  esvazi* o pente; troc* o pente; recarreg* o pente; descarreg* o pente; de la lingerie; ouro virou fumaça; dinheiro
  virou fumaça; fortuna virou fumaça; e paciente; e pacientes; era paciente; eram pacientes; é paciente; foi paciente;
  ser paciente; seja paciente; muito paciente; mais paciente; tão paciente; homem paciente; mulher paciente; trabalho
  paciente; paciente trabalho; no nordeste de; pelo nordeste de; relógio de bambu; relógio de planta; relógio de
  plantas; relógio de corpo; relógio de natureza; relógio de evolução; relógio de história; relógio de vida; relógio
  molecular; relógio circadiano; polo norte e o equador; polo norte ao equador; polo norte até o equador; polo sul e o
  equador; polo sul ao equador; equador e o polo; equador ao polo; equador até o polo; polo e o equador; polos e o
  equador; polo ao equador; polos ao equador; perto de equador; próximo de equador; próximo ao equador; altura de
  equador; acima de equador; abaixo de equador; norte de equador; sul de equador; lucy in the sky with diamonds; lucy in
  the sky; origem de espécies; entrou num banco de; entrar num banco de; entraram num banco de; pele de areia; pele de
  lama; pele de barro; pele de argila; pele de cinza*; pele de sol; pele de sal; pele de gelo; pele de poeira; pena de
  prisão; pena de reclusão; pena de exílio; pena de multa; pena de chicot*; pena de açoite*; luz voltou; luz voltasse;
  luz apagou; luz se apagou; luz mudava; luz mudou; rosário de queixa; rosário de mentira; rosário de desculpa; mapa
  mental; prata ou chumbo; terminada a festa; acabada a festa; é folhear um álbum de família; é folhear um álbum; pedir
  chuva; pedir por chuva; implorar por chuva; tossindo sangue; cuspindo sangue; tossia sangue; largou o basquete;
  abandonou o basquete; largou o futebol; abandonou o futebol; meia frança; meia europa; meia itália; meia inglaterra;
  meia paris; prato preferido; prato favorito; prato predileto; costa a costa; de costa a costa; tomar sol; casaco mais
  denso; fantasiado de sol; white christmas; dia de tiradentes; feriado de tiradentes; dia de reis; cabeça de crocodilo;
  caldo ácido; para a lona; à lona; queimava o estômago; queimava estômago; queima o estômago; queimar o estômago; viu
  ali uma mina de ouro; viu ali mina de ouro; doutor frankenstein; maré de guerra; célula pedreira; células pedreiras;
  auge de depressão; dando as cartas; dava as cartas; davam as cartas; deram as cartas; dá as cartas; dão as cartas;
  jogo de gato e rato; toque de midas; calcanhar de aquiles; calcanhar-de-aquiles; cérebro de firma; cérebro de
  organização; cérebro de grupo; cérebro de esquema; cérebro de banda; cérebro de equipe; cérebro de gangue; cérebro de
  facção; cérebro de complô; cérebro de conspiração; cérebro de rebelião; cérebro de campanha; cérebro de projeto;
  cérebro de fuga; pano quente; gato e sapato; gato-sapato; ouvido* de mercador; chovesse ou fizesse sol; chova ou faça
  sol; faça chuva ou faça sol; faça sol ou faça chuva; faça sol ou chuva; apert* o cinto; até debaixo de cama; paredes
  tinham ouvidos; parede tinha ouvidos; parede tem ouvidos; parede tem ouvido; desenh* uma espinha de peixe; padrão de
  espinha de peixe; formigueiro de ouro; formigueiro de gente; formigueiro de homens; formigueiro de pessoas; don* de
  galinha de ovos de ouro; nas mãos uma mina de ouro; era uma mina de ouro; é uma mina de ouro; em cima de uma mina de
  ouro; água bat* no queixo; água bat* no pescoço; água bat* na bunda; bat* na porta de bancos; bat* na porta de
  investidores; bat* na porta de editoras; bat* na porta de gravadoras; bat* em todas as portas; bat* em muitas portas;
  bat* em várias portas; a fuji; é só uma máscara; era só uma máscara; é apenas uma máscara; era apenas uma máscara; era
  a ponte com; para baixo de tapete; comeu poeira; comeram poeira; comer poeira; comendo poeira; corda arrebent* de
  lado; corda sempre arrebenta; pires na mão; pires nas mãos; colh* tempestade*; tubarões de mercado; tubarões de wall
  street; tubarão de mercado; fundo* abutre*; era de velório; clima de velório; clima de enterro; ratos abandon* o
  navio; ratos abandon* o barco; primeir* a abandonar o barco; raposa para cuidar de galinheiro; raposa tom* conta de
  galinheiro; raposa cuid* de galinheiro; quando o gato sai; ratos fazem a festa; tigres asiáticos; leão de imposto de
  renda; leão de receita; ovo dentro de galinha; vaca ir para o brejo; vaca ir pro brejo; vaca foi para o brejo; boi
  pelos chifres; touro pelos chifres; um cavalo de troia; verdadeiro cavalo de troia; cabeça na areia; boi dormir; cobra
  fumou; cobra vai fumar; cobra ia fumar; areia* de tempo; manto branco cobr*; manto verde cobr*; lençol branco cobr*;
  geladeira à noite; quem vest* as calças; quem us* as calças; raposa de política; raposas de política; pijama de
  madeira; paletó de madeira; pão que o diabo amassou; roeu a corda; roeram a corda; roer a corda; quintal de
  americanos; quintal americano; quintal soviético; quintal de washington; quintal de moscou; chifre em cabeça de
  cavalo; pelo em ovo; cadeira mais quente; cadeira quente; cenoura e o porrete; cenoura e o chicote; cenoura e porrete;
  tapa com luva de pelica; tapa de luva de pelica; um tiro na água; tiro n'água; casa caiu para; murro em ponta de faca;
  chá de sumiço; água mole em pedra dura; gota no oceano; gota d'água no oceano; deu uma colher de chá; deram uma colher
  de chá; dar uma colher de chá; briga de cachorro grande; chut* cachorro morto; danç* conforme a música; casa de mãe
  joana; cusp* no prato; esqueleto* sa* de armário; entre a cruz e a caldeirinha; entre a espada e a parede; com quantos
  paus se faz uma canoa; vend* areia no deserto; gelo para esquim*; bode na sala; bode de sala; pulo de gato; barba* de
  molho; campo minado de política; campo minado político; sede ao pote; lata de lixo de história; lixeira de história;
  olho de rua; levou chumbo; levaram chumbo; levar chumbo; apagar de luzes; acend* a luz amarela; pag* mico; pag* um
  mico; pag* o mico; pau de barraca; termômetro de economia; termômetro de mercado; termômetro de crise; enterr* o
  machado; desenterr* o machado; de paraquedas na política; de paraquedas no cargo; pesc* em águas turvas; petróleo nas
  veias; gasolina nas veias; tirou um coelho de cartola; tiraram um coelho de cartola; sangue =de barata; estômago =de
  avestruz; memória =de peixe; joia de coroa de seu império; joia de coroa de império; chave de braço; chave de perna;
  chave de pescoço; chumbo no sangue; pela gota; com a gota; com gota; pass* por uma revista; pass* por revista; revista
  nas celas; revista na cela; revista íntima; revista corporal; pasta de trabalho; pasta de fazenda; pasta de saúde;
  pasta de educação; pasta de justiça; pasta de guerra; pasta de marinha; pasta de agricultura; pasta de defesa; pasta
  de economia; pasta de cultura; danúbio azul; cham* de joia*; canção de outono; cobra fumar; notícia* de casa; saudade*
  de casa; saúde pública; derrub* o presidente; domingo no parque; onça de ouro; onça de prata; virou a casaca; virar a
  casaca; freios e contrapesos; fio de espada; pela espada; fogueira de vaidade; pass* a tocha; ocidente; gasolina na
  fogueira; lenha à fogueira; dar galho; deu galho; era uma sentença; é uma sentença; coral de criança; coral de igreja;
  sol raia; dia raia; toda a internet; troc* de roupa; jurad* de morte; pendurad* num pau de arara; a cidade ergueu; a
  cidade ganhou um; a cidade ganhou uma; a cidade construiu; a cidade inaugurou; regras de incêndio; normas de incêndio;
  risco de incêndio; emenda de diretas; corrida pela vacina; corrida pela vida; corrida bancária; corrida às farmácias;
  corrida aos supermercados; sum* de mesa; mesa de brasileiro; mesa de consumidor; abr* as portas em; abr* as portas no;
  abr* as portas na; abr* as portas ao; muralha de gente; cabeça de cachorro; cabeça de porco; urina de urso; urina de
  gato; urina de cavalo; urina de vaca; mensageiro de deuses; bastante para derreter chumbo; suficiente para derreter
  chumbo; fábrica silenciosa; fábrica de célula*; feit* em casa; imunidade parlamentar; imunidade diplomática; clareiras
  nas fileiras; clareira nas fileiras; quintal de deuses; manjar de deuses; prêmio deutsch; ministro de esporte; pelados
  em santos; vira-vira; robocop gay; a vale; =de vale; adeus-mamãe; idos de março; flagelo de deus; nó górdio; todas as
  manhãs; todas as noites; homem de terror; noite triste; operação valquíria; em um raio de; centro de controle de
  doença; boa noite; boa tarde; bom dia; pelo correio; grão de areia no meio; fazia propaganda; faziam propaganda; com
  dinheiro de; corrente alternada; corrente contínua; era de ouro; milhão de habitantes; dia de mulher; dia
  internacional de mulher; tiro de festim; pó de crosta; crosta de varíola; mil músicas; mato por prazer; pro dia nascer
  feliz; família manson; lei seca; dia de são valentim; são valentim; love of my life; the show must go on; fundo falso;
  missão impossível; dinastia ming; sonh* com a américa; sonh* com a europa; sonh* com o brasil; na sua janela; coluna*
  gasta*; coluna* desgastada*; dor* na coluna; lesão na coluna; quebr* a coluna; fratur* a coluna; de corpo e alma;
  herói de revolução; cair em emboscada; cair em desgraça; mata em minuto; mata em segundo; mata em hora; sua mina de
  ouro; coração de um aparelho; luz de sol vai embora; luz de sol foi embora; luz de sol some; luz de sol sumiu; luz de
  sol desaparec*; luz de sol acab*; luz de sol se apaga; luz de sol se perde; batizad* de brasil; troc* os salões pel*;
  troc* o salão pel*; troc* o campo pel*; troc* a roça pel*; troc* a fazenda pel*; troc* a enxada pel*; troc* a farda
  pel*; troc* a batina pel*; troc* a espada pel*; troc* o escritório pel*; troc* o palácio pel*; troc* os livros pel*;
  p* a comida na mesa; p* comida na mesa; p* o pão na mesa; p* pão na mesa; coloc* a comida na mesa; coloc* comida na
  mesa; coloc* o pão na mesa; coloc* pão na mesa; bot* comida na mesa
`
