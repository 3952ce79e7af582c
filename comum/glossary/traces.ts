/** People and ideas by what they leave behind: pictures show nobody unless the narration needs them, and fighting by its places. */
export const TRACES = `
  seca: cracked dry earth; trovão: thundercloud; noite: night; terremoto: earthquake damage; cabo da boa esperança:
  stormy cape; neandertal: cave hearth; hominídeo: ancient skull; ancestral humano: ancient skull; lixo: garbage;
  astrônomo: starry sky; historiador: old manuscripts; médico: doctor's instruments; mergulhador: diving gear;
  marinheiro: coiled rope; pescador: fishing gear; agricultor: cultivated field; camponês: farm tools; explorador:
  expedition gear; mercador: merchant's scales; comerciante: market goods; artesão: craftsman's tools; escravo: iron
  shackles; monge: prayer beads; sacerdote: bowl of incense; rei: royal crown; imperador: imperial banner; faraó:
  pharaoh statue; príncipe: royal signet ring; deuses: god statues; deusa: goddess statue; tribo: campfire; exército:
  army camp; soldado: soldier's gear; império: imperial banner; reino: royal banner; governo: government building;
  dinheiro: money; oração: lit candles; inverno: winter; outono: autumn; orquestra: orchestra instruments; missa: church
  service candles; santo: saint statue; anjo: angel statue; demônio: carved demon; dragão: carved dragon; ministro:
  official documents; prefeito: town hall; político: lectern; advogado: law books; policial: police cap; espião: secret
  documents; detetive: detective's notebook; almirante: nautical charts; motorista: steering wheel; carpinteiro:
  carpenter's tools; ferreiro: blacksmith's tools; pintor: paintbrushes; escritor: handwritten pages; poeta: handwritten
  pages; músico: musical instrument; fotógrafo: camera; jornalista: reporter's notebook; filósofo: handwritten pages;
  matemático: pages of calculations; químico: chemistry glassware; biólogo: field notebook; paciente: patient's bed;
  parteira: basin of water and cloths; nômade: nomad camp; refugiado: bags and bundles; garimpeiro: gold pan; bolsa de
  valores: trading floor; tropa: soldiers' gear; general: campaign map; arma: weapon rack; arma de fogo: locked crate;
  explosivo: crate of explosives; bomba atômica: distant mushroom cloud; lixo nuclear: sealed barrels; agricultura:
  cultivated field; família real: royal portrait frames; cozinheiro: cooking pots; padeiro: loaves of bread; garçom:
  serving tray; lavrador: farm tools; vaqueiro: saddle; tecelão: loom; costureira: needle and thread; alfaiate: sewing
  scissors; sapateiro: shoemaker's tools; relojoeiro: clock gears; bombeiro: firefighter helmets; eletricista:
  electrical cables; marujo: coiled rope; peregrino: worn sandals; imigrante: luggage; náufrago: pieces of driftwood;
  pirata: grappling hook and rope; curandeiro: healing herbs; bruxa: healing herbs; feiticeiro: healing herbs; profeta:
  wooden staff; padre: rosary; freira: rosary; czar: imperial crown; sultão: sultan's turban; samurai: samurai helmet;
  gladiador: gladiator's helmet; dançarina: dancer's costume; escultor: sculptor's tools; cineasta: film reel; inventor:
  inventor's sketches; julgamento: empty courtroom; escravidão: iron shackles; investimento: pile of money; casamento:
  two wedding rings; funeral: funeral flowers; febre: crumpled blanket; febre amarela: empty sickbeds; malária:
  mosquitoes; varíola: empty sickbeds; tuberculose: sickbed; gripe: empty sickbeds; câncer: hospital corridor; cirurgia:
  surgical instruments; cirurgião: surgical instruments; dentista: dental instruments; psiquiatra: patient files;
  farmacêutico: medicine bottles; veterinário: veterinarian's bag; diplomata: official documents; embaixador: official
  documents; governador: official documents; ditador: palace; chanceler: official documents; empresário: leather
  briefcase; banqueiro: stacks of money; acionista: stock certificates; vendedor: goods on display; camelô: street
  stall; feirante: market stalls; aventureiro: worn travel bag; viúva: worn wedding ring; viúvo: worn wedding ring;
  noivo: gold ring; porteiro: entrance door; carcereiro: prison keys; marechal: campaign map; recruta: soldier's gear;
  combatente: soldier's gear; guerrilheiro: soldier's gear; suborno: bag of money; investigador: investigator's
  notebook; interrogatório: table and two chairs; pena de morte: empty scaffold; exílio: packed luggage; república:
  raised flag; monarquia: royal throne; comunismo: red flags; guerra civil: battlefield; guerra fria: missile silo;
  guerra mundial: battlefield; rendição: white flag; genocídio: memorial candles; deportação: bags and bundles;
  espionagem: secret documents; espiã: secret documents; código secreto: cipher machine; criptografia: coded message;
  hacker: computer; programador: computer; inteligência artificial: server racks; rede social: glowing phone screens;
  repórter: reporter's notebook; cronista: handwritten pages; professora: books; botânico: pressed plants; zoólogo:
  field notebook; naturalista: field notebook; meteorologista: weather map; climatologista: temperature charts;
  paleontólogo: fossil; sismólogo: seismograph; sismologia: seismograph; vulcanólogo: crater rim; oceanógrafo: research
  ship; cartógrafo: hand-drawn map; topógrafo: surveying instrument; ferroviário: railway tracks; caminhoneiro: truck;
  taxista: taxi; aviador: flying goggles; cosmonauta: space suit; engenheira: technical drawings; marceneiro:
  carpenter's tools; pedreiro: mason's tools; encanador: pipes; lixeiro: trash cans; jardineiro: garden tools;
  cabeleireiro: hairdressing scissors; costura: needle and thread; joalheiro: jeweler's tools; vidraceiro: panes of
  glass; oleiro: clay pots; moleiro: millstone; confeiteiro: cake; cervejeiro: brewing vats; vinicultor: vineyard;
  cavalaria: saddled horses; infantaria: soldiers' gear; legionário: legionary's gear; centurião: Roman helmet; senador
  romano: Roman forum; viking: longship prow; templário: old crusader shield; inquisição: dungeon door; bruxaria:
  healing herbs; alquimista: old alchemy glassware; astrólogo: star chart; vidente: flickering candle; mágico: top hat;
  palhaço: clown shoes; trapezista: trapeze; boxeador: boxing gloves; torcedor: supporters' flags; olimpíada: Olympic
  stadium; copa do mundo: trophy; desemprego: closed factory gate; greve: protest banners; alcoolismo: empty bottles;
  goleiro: goal net; locutor: radio microphone; ciclista: bicycle; nona sinfonia: sheet music; todos os santos: saint
  statues; primeira guerra mundial: muddy trench; primeira guerra: muddy trench; segunda guerra mundial: ruined street;
  segunda guerra: ruined street; congresso nacional: parliament hall; machado de assis: writing desk of Machado de
  Assis; boiadeiro: saddle; tropeiro: mule train; seringueiro: rubber tree; índio: indigenous village; povo indígena:
  forest village; cangaceiro: leather hat; jagunço: leather hat; fazendeiro: farm; escravizado: iron shackles;
  missionário: worn Bible; jesuíta: rosary; carteiro: mailbag; telegrafista: telegraph machine; datilógrafa: typewriter;
  telefonista: telephone switchboard; secretária: office desk; gerente: office desk; bancário: bank counter; lavadeira:
  washed clothes; chofer: steering wheel; barman: bar counter; garçonete: serving tray; sambista: tambourine; bailarina:
  dancing shoes; roteirista: script pages; compositor: pages of sheet music; pianista: piano; violinista: violin;
  violonista: guitar; guitarrista: electric guitar; baterista: drum kit; cantiga: old musical instruments; réu: empty
  courtroom; polícia: police cap; revólver: leather holster; pistola: leather holster; fuzil: rifle rack; espingarda:
  rifle rack; tiroteio: gun smoke; fuzilamento: bullet-marked wall; reunião: table with chairs; discurso: lectern;
  velório: funeral candles; cortejo fúnebre: funeral wreaths; estiagem: cracked dry earth; zagueiro: football boots;
  centroavante: football boots; tenista: tennis racket; piloto de corrida: racing car; jóquei: racehorse; alpinista:
  climbing rope; montanhista: climbing rope; remador: oars; caminhante: walking stick; retirante: long road; mecânico de
  avião: aircraft engine; contrabandista: crates; estelionatário: falsified papers; carpideira: funeral candles;
  governanta: ring of keys; zelador: ring of keys; biógrafo: handwritten pages; romancista: handwritten pages;
  dramaturgo: handwritten pages; editora: printed books; bibliotecário: library; cozinheira: cooking pots; colheita de
  café: coffee plantation; esquadra: warships; golpe de estado: government palace; censura: blacked-out pages; ração de
  fome: empty plate; sede de água: dry well; os vizinhos: lit windows; um vizinho: lit windows; o vizinho: lit windows;
  amanhecer: dawn; madrugada: hour before dawn; manhã: morning light; entardecer: dusk; meia-noite: night sky;
  anoitecer: dusk; crepúsculo: dusk; alvorada: dawn; madeireiro: logs; antiquário: antiques; empregada doméstica: broom;
  encarcerado: prison cell; preso político: prison cell; esmola: coins; mendigo: bowl with coins; organista: church
  organ; flautista: flute; seleiro: saddle; entalhador: chisel; fundidor: furnace; urbanista: city plan; camareira:
  folded bed linen; princesa: royal jewels; bióloga: field notebook; escrava: iron shackles; escritora: handwritten
  pages; pintora: paintbrushes; fotógrafa: camera; advogada: law books; camponesa: farm tools; vendedora: goods on
  display; médica: doctor's instruments; queimaduras: bandages; seguradora: insurance papers; rendeira: lace;
  bordadeira: embroidery; pescadora: fishing gear; datilógrafo: typewriter; escriba: ancient writing tools; copista:
  quill and ink; tabelião: stamped documents; arauto: trumpet; bobo da corte: jester's cap; cortesão: palace hall;
  cortesã: jewels and silk; dama de companhia: palace ballroom; camareiro: folded bed linen; lacaio: silver tray;
  mordomo: silver tray; cocheiro: horse carriage; carroceiro: horse cart; barqueiro: small boat; balseiro: raft;
  gondoleiro: gondola; faroleiro: lighthouse; estivador: harbor crates; caiçara: fishing nets; ribeirinho: riverside
  houses; quilombola: forest settlement; cortador de cana: sugar cane; castanheiro da mata: Brazil nut tree; garimpeira:
  gold pan; bicheiro: betting slips; catador: large sack; catador de lixo: waste heap; gari: broom; motoboy: motorcycle;
  motorneiro: tram; piloto de teste: cockpit; controlador de voo: control tower; comissário de bordo: airplane aisle;
  paraquedista: parachute; fuzileiro: soldier's gear; granadeiro: soldier's gear; tanquista: battle tank; atirador de
  elite: rifle rack; desertor: abandoned uniform; prisioneiro de guerra: barbed wire fence; torturador: dark prison
  cell; censor: blacked-out pages; exilado: luggage; manifestante: protest banners; grevista: protest banners;
  sindicalista: union banner; tecelã: loom; fiandeira: spinning wheel; quitandeira: basket of fruit; benzedeira: healing
  herbs; pajé: healing herbs; xamã: healing herbs; pai de santo: drums and candles; mãe de santo: drums and candles;
  rabino: Torah scroll; imã da mesquita: mosque; aiatolá: prayer beads; lama tibetano: buddhist temple; dalai-lama:
  Tibetan prayer wheel; buda: Buddha; beato: rosary; frade: rosary; abade: rosary; cônego: prayer book; seminarista:
  prayer book; noviça: rosary; vocalista: microphone; tecladista: electronic keyboard; baixista: bass guitar;
  sanfoneiro: accordion; violeiro: guitar; trompetista: trumpet; saxofonista: saxophone; repentista: guitar; coreógrafo:
  dance studio; figurinista: costumes; cenógrafo: stage set; maquiador: make-up table; dublê: film set; produtor
  musical: mixing desk; disc-jóquei: turntables; empresário artístico: office desk; arqueóloga: excavation site;
  geóloga: geologist; astrônoma: starry sky; astrofísico: starry sky; estatístico: printed charts; economista: books;
  bolsista: books; reitor: university hall; bedel: school corridor; alfabetizadora: blackboard; legista: forensic
  instruments; patologista: microscope; anestesista: operating room; obstetra: baby blanket; pediatra: stethoscope;
  radiologista: x-ray image; virologista: microscope; epidemiologista: map with pins; sanitarista: map with pins;
  vacinador: vaccine vials; farmacêutica: medicine bottles; boticário: old pharmacy jars; curandeira: healing herbs;
  amas de leite: cradles; peste negra: shuttered houses; peste bubônica: shuttered houses; gripe espanhola: empty
  sickbeds; revolução francesa: overturned barricade; revolução russa: red flags; revolução cubana: jungle camp;
  revolução mexicana: saddled horses; guerra civil americana: battlefield; guerra civil espanhola: battlefield; guerra
  do vietnã: jungle camp; gripe suína: empty sickbeds
`
