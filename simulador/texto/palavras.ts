/** What a picture can show of scripts that others wrote, by the singular of its Portuguese word. */
export const PALAVRAS_VISIVEIS = new Map(
  `
  mar: dark open sea; oceano: endless ocean swell; onda: towering green wave; navio: weathered ship; barco: small wooden boat;
  porto: old harbor at low tide; ilha: lonely rocky island; praia: black volcanic beach; rio: silver river bend; lago: still mountain lake;
  água: clear dark water; chuva: heavy rain on stone; tempestade: storm clouds over a plain; nuvem: towering white cloud; céu: wide evening sky;
  sol: low orange sun; lua: pale full moon; estrela: bright star field; planeta: striped planet; galáxia: spiral galaxy; foguete: rocket on its launch pad;
  montanha: sharp mountain ridge; vulcão: smoking volcano; lava: glowing lava stream; caverna: deep cave mouth; vale: misty valley; pedra: carved stone;
  rocha: layered rock wall; terra: cracked red earth; areia: rippled sand; cristal: giant pale crystal; ouro: gold coins on dark cloth;
  floresta: misty forest; árvore: giant old tree; raiz: thick twisted root; folha: wet green leaf; flor: single bright flower; semente: winged seed;
  animal: tracks of a large animal; peixe: silver fish in dark water; baleia: whale in blue darkness; polvo: octopus among rocks; pássaro: bird on a bare branch;
  lobo: wolf on a ridge; cavalo: horse at a wooden fence; abelha: bee on a golden flower; fogo: open fire in the dark; fumaça: column of smoke;
  luz: beam of light in dust; sombra: long evening shadow; noite: moonlit landscape; silêncio: empty hall; tempo: old clock mechanism; relógio: pocket watch;
  cidade: old city at dusk; rua: narrow stone street; casa: lit window of a small house; castelo: castle on a hill; templo: temple columns; muro: mossy wall;
  porta: heavy wooden door; chave: rusted key; escada: spiral staircase; ponte: iron bridge in fog; estrada: empty road to the horizon; torre: tall stone tower;
  túnel: narrow tunnel; mina: abandoned mine shaft; fábrica: old factory hall; máquina: brass machine; motor: oily engine block; trem: night train; avião: small aircraft above clouds;
  mapa: hand-drawn map; livro: open old book; carta: sealed letter; papel: loose sheets of paper; foto: old photograph; arquivo: archive shelves; biblioteca: candlelit library;
  laboratório: laboratory bench with glass tubes; telescópio: telescope under an open dome; satélite: satellite above the Earth; tela: glowing display without text;
  dinheiro: stacked banknotes; moeda: worn coin; banco: marble bank hall; mercado: busy market stalls; conta: bills beside a calculator; preço: price tags in a shop window;
  cérebro: glowing model of a brain; coração: anatomical model of a heart; corpo: anatomical drawing; osso: fossil bone; sangue: red blood cells; célula: living cell;
  comida: table with bread and fruit; café: steaming coffee cup; mesa: long wooden table; criança: small shoes beside a door; família: table with seven lamps;
  guerra: abandoned trench at dawn; rei: empty throne; rainha: golden crown on velvet; história: stack of old chronicles; música: violin on a chair
  `
    .trim()
    .split(/;\s*/)
    .map((par) => par.split(/:\s*/) as [string, string]),
)
