/*
 * Runs short Portuguese sentences through the glossary and pins the English that comes out: things
 * to show, an age, a place. Most cases go through picturesIn, which splits a line into words,
 * looks up things phrase by phrase, then joins names to their things across the whole line. The
 * sizes are the exception, as they are judged from English phrases. No case shares state with
 * another, so rows can be added or moved freely, but a new glossary word can change what older
 * sentences give.
 */
import { expect, test } from 'vitest'
import { ageIn } from './ages'
import { picturesIn } from './pictures-in'
import { settingOf } from './setting-of'
import { sizeOf } from './sizes'

// Each row holds a line and its pictures in the order of its words. In "Um navio, o Arizona, parou
// no gelo. O Arizona afundou." the name takes the noun of the ship before it, the bare "ship" is
// dropped because its named twin comes next, and the second Arizona becomes the same "ship
// Arizona", which is listed once. With "o navio deles, o Terror" the name stands four words after
// its thing, just within FAR_FROM_ITS_NAME. An empty list means that nothing can be shown.
test.each([
  ['O teto da catedral desabou sobre o altar.', ['ceiling', 'collapsing cathedral', 'altar']],
  ['Não era uma montanha, era um vulcão.', ['volcano']],
  ['A carta descreve uma ilha sem árvores.', ['handwritten letter', 'island']],
  ['A cidade soterrada foi esquecida; navios antigos afundaram.', ['forgotten buried city', 'sinking old ships']],
  ['O jovem professor Immanuel Kant e o marquês de Pombal.', ['Professor Immanuel Kant', 'Pombal']],
  ['Ontem a Sra. Maria Graham viu o Gen. Labatut.', ['Maria Graham', 'Labatut']],
  ['Ontem John F. Rocha falou.', ['John Rocha']],
  ['Os mares têm marés.', ['seas', 'tides']],
  ['Ontem ele trocou Monte Santo pelos Camarões.', ['Monte Santo', 'Cameroon']],
  ['Torres e árvores cercam uma cadeira de madeira.', ['towers', 'trees', 'wooden chair']],
  ['Ontem o físico alemão Pedro Rocha viu um navio.', ['German physicist Pedro Rocha', 'ship']],
  ['Ninguém sabia o que havia ali.', []],
  ['Navios mais altos do que prédios no mar.', ['tall ships']],
  ['Uma trilha de pedras estreita e cheia de lama.', ['narrow stone trail', 'mud']],
  ['Três quartos dos soldados fugiram para o navio.', ['ship']],
  ['O bebê bebe água em Havana.', ['water', 'Havana']],
  ['Ninguém sabia que a montanha era um vulcão.', ['mountain', 'volcano']],
  ['O goleiro tocou a trave no fim da partida de futebol.', ['goalposts', 'soccer field']],
  ['Ele escreveu no diário: Grande Deus!', ['worn diary']],
  ['Na câmera havia rolos de filme.', ['camera', 'rolls of film']],
  ['Na várzea, as casas ficam sobre estacas de madeira.', ['green riverside plain', 'houses', 'wooden stakes']],
  ['Hospitais de toda a região fecharam.', ['hospital wards']],
  ['O hospital, o maior da cidade, foi queimado.', ['hospital ward', 'city']],
  ['Andrée subiu no balão Águia. O Águia voava baixo.', ['balloon Aguia']],
  ['No mesmo dia, o navio deles, o Terror, parou no gelo.', ['ship Terror', 'ice']],
  ['Um navio, o Arizona, parou no gelo. O Arizona afundou.', ['ship Arizona', 'ice']],
  ['Dois navios viram o Tâmisa. Chamavam-se Erebus e Terror.', ['ships', 'River Thames', 'ship Erebus', 'ship Terror']],
  ['Ontem o "rei do aço" comprou um trem.', ['train']],
  ['Os preços viraram fumaça, e a porta fechou.', ['door']],
  ['Rasgou as velas do navio.', ['sails', 'ship']],
  ['Acendeu as velas do altar.', ['candles', 'altar']],
  ['Ontem George Foreman era uma locomotiva. Foreman foi visto num trem.', ['George Foreman', 'train']],
  ['A neve cobre a vila.', ['snow', 'village']],
  ['Aquilo era a luz no fim do túnel.', []],
  ['Recifes de coral cercam o navio.', ['coral reefs', 'ship']],
  ['Águas-vivas e cavalos-marinhos cercam o carro de boi.', ['jellyfish', 'seahorses', 'ox cart']],
  ['O quarto reator ficava num lugar deserto.', ['reactor']],
  ['A venda de carros caiu, e a estrada caiu no esquecimento.', ['cars', 'road']],
  ['O rio é estreito, e a casca de ovo é fina.', ['narrow river', 'thin eggshell']],
  ['O quartel se tornou um museu, e o morro virou uma cratera.', ['barracks', 'hill', 'crater']],
  ['O avião pousou sem combustível na floresta e bateu contra a ponte.', ['airplane', 'forest', 'bridge']],
  ['Três homens nunca achados estavam no elevador.', ['elevator']],
  ['Ontem Luís XIV falou. Com os navios, o Japão perdeu a ilha.', ['King Louis XIV', 'ships', 'Japan', 'island']],
  [
    'Antes dos caminhões, os camelos levavam sal; antes de entrar no porto, o navio parou.',
    ['camels', 'salt', 'harbor', 'ship'],
  ],
  ['Um coronel sem navio achou petróleo.', ['crude oil']],
  ['Os alemães chamaram a cidade de Inferno.', ['city']],
  ['Ontem o Partido Comunista tomou o palácio.', ['palace']],
  ['Ontem Dom Pedro II foi à Bahia.', ['Dom Pedro II', 'Bahia']],
  ['Uma casinha ardia, e os operários foram enterrados.', ['burning house', 'workers']],
  ['Nuvens de mosquitos cercam a rua 13 de Maio.', ['mosquitoes', 'street']],
  [
    'No Dia de Todos os Santos, o futuro Marquês de Pombal ia a caminho da missa.',
    ['saint statues', 'Marques de Pombal', 'church service candles'],
  ],
])('%s', (line, pictures) => {
  // Order and length both count here: a picture too many fails like a missing one, and a line
  // without pictures must give an empty array.
  expect(picturesIn(line)).toEqual(pictures)
})

// A year before the twentieth century gives its century, so 1755 is "18th century", while 1983
// gives its decade. The first row also names a later century, and the year that comes first wins.
// Rows with undefined hold lookalikes: "século de ouro" counts no century, and the Punic war is
// not the one of the 1940s.
test.each([
  ['Em 1755, e depois no século XIX', '18th century'],
  ['No séc. XIX a corte mudou.', '19th century'],
  ['No século dezenove a corte mudou.', '19th century'],
  ['Foi um século de ouro.', undefined],
  ['Em 1983 a estação parou.', '1980s'],
  ['O rio secou. Hoje sabemos por quê.', 'present day'],
  ['Os cientistas de hoje as usam.', undefined],
  ['Nos anos trinta, a mina fechou.', '1930s'],
  ['Aos trinta anos, na década de 70, saiu.', '1970s'],
  ['Na Segunda Guerra a mina fechou.', '1940s'],
  ['A Segunda Guerra Púnica durou anos.', undefined],
  ['Na guerra do Vietnã, ela levava arroz.', '1960s'],
])('the age of "%s"', (line, age) => {
  // The optional chaining lets a line without an age pass as undefined, whether ageIn finds null
  // or nothing.
  expect(ageIn(line)?.age).toBe(age)
})

// The largest thing decides: coins beside a letter stay small, but beside an ocean they need a
// vast room.
test.each([
  ['water of lake', 'medium'],
  ['coins, Atlantic Ocean', 'vast'],
  ['trains carrying earth', 'vast'],
  ['old coins, sealed letter', 'small'],
  ['hospital ward', 'medium'],
])('"%s" needs the room of something %s', (things, size) => {
  expect(sizeOf(things)).toBe(size)
})

// France is named three times and Peru once, so France wins without a title. With one, Panama wins
// although no line of the narration names it. Narration without a place must give null, not
// undefined.
test('a documentary is about the place of its title, else the one that its narration names most', () => {
  const narration = ['Navios saem da França.', 'Os navios cruzam o mar até a França, e da França ao Peru.']
  expect(settingOf(narration)?.setting).toBe('open ocean near France')
  expect(settingOf(narration, 'O canal do Panamá')?.place).toBe('Panama')
  expect(settingOf(['A lua brilhava.'])).toBeNull()
})
