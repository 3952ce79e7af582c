import type { Par } from './mundos'

// Sentences are put together from these pieces. No piece agrees with another in gender or number, so all of them fit.

export const LUGARES: Par[] = [
  ['Numa sala sem janelas', 'a windowless room with one hanging lamp'],
  ['No último vagão do trem', 'the last carriage of a night train'],
  ['Atrás de uma porta verde', 'a peeling green door left ajar'],
  ['No porão do museu', 'a museum basement with covered shelves'],
  ['A poucos passos dali', 'stone steps leading into fog'],
  ['Do outro lado da fronteira', 'an empty border road at dawn'],
  ['Sob uma lona rasgada', 'a torn canvas shelter in the wind'],
  ['Numa carta de 1911', 'a yellowed letter on dark wood'],
  ['No alto de um farol', 'a lighthouse beam crossing the fog'],
  ['Diante de uma plateia vazia', 'rows of empty velvet seats'],
]

export const FORCAS: Par[] = [
  ['a ferrugem conta os anos', 'orange rust spreading over an iron plate'],
  ['cada camada esconde outra', 'thin colored layers in a cut slope'],
  ['o silêncio tem um motivo', 'an empty hall with one open door'],
  ['a luz chega por um lado só', 'a single beam of light from the left'],
  ['o desenho se repete de longe', 'a geometric pattern seen from high above'],
  ['um detalhe estraga a versão oficial', 'a magnifying glass above a faded seal'],
  ['a sombra denuncia a altura', 'a very long shadow beside a tall object'],
]

export const PESSOAS: Par[] = [
  ['uma jovem cartógrafa', 'a hand-drawn map with compass and ink'],
  ['um marinheiro aposentado', 'a worn logbook beside an oil lamp'],
  ['a filha de um ferreiro', 'an anvil with sparks in a dark forge'],
  ['um professor de província', 'chalk diagrams on an old blackboard'],
  ['uma equipe de doze voluntários', 'a row of tents and lanterns at night'],
  ['o guardião da torre', 'a spiral staircase inside a stone tower'],
  ['uma botânica teimosa', 'pressed leaves in a field notebook'],
  ['um engenheiro recém-formado', 'blueprints under a green desk lamp'],
  ['a viúva do capitão', 'sealed letters on a wooden table'],
  ['um fotógrafo sem patrocínio', 'a vintage camera on a tripod at dawn'],
  ['uma médica de campanha', 'a leather medical bag on a folding table'],
  ['o aprendiz caçula', 'small tools lined up on a workbench'],
  ['um monge copista', 'an illuminated manuscript with gold letters'],
  ['uma piloto experiente', 'cockpit dials glowing in the dark'],
  ['o zelador da noite', 'a ring of old keys beside a lantern'],
  ['uma estudante curiosa', 'a desk with books, a lamp and a small globe'],
  ['um comerciante viajante', 'wooden crates with faded stamps'],
  ['a geóloga responsável', 'rock samples with numbered tags'],
  ['um tradutor paciente', 'two open dictionaries and loose notes'],
  ['uma família inteira', 'a long wooden table with seven lamps'],
]

export const FEITOS: Par[] = [
  ['desenhou o contorno que faltava', 'an unfinished contour being completed on paper'],
  ['percebeu um erro de três metros', 'a measuring line beside a marked pole'],
  ['guardou amostras em frascos de vidro', 'glass jars with samples in a row'],
  ['passou onze invernos tomando notas', 'a window with rain, notes piled inside'],
  ['ouviu um estalo e correu', 'dust falling from a cracked ceiling'],
  ['recusou a explicação fácil', 'a document with a broken red seal'],
  ['achou uma chave enferrujada', 'a rusted key half buried in soil'],
  ['mediu tudo outra vez', 'brass measuring instruments on dark cloth'],
  ['trocou a fortuna por uma viagem', 'a small suitcase on an empty platform'],
  ['copiou símbolos até de madrugada', 'sheets of strange symbols by candlelight'],
  ['montou um aparelho com sucata', 'an improvised machine of pipes and copper wire'],
  ['escondeu o relatório numa parede', 'a paper roll behind a loose brick'],
  ['abriu caminho com uma lanterna', 'a narrow lantern beam in a dark passage'],
  ['marcou o ponto com pedras brancas', 'a circle of white stones on dark ground'],
  ['ligou dois fatos distantes', 'a red thread joining two old photographs'],
  ['esperou a neblina baixar', 'fog slowly leaving a silent landscape'],
  ['contou quarenta e dois sinais', 'tally marks scratched into stone'],
  ['vendeu o relógio para continuar', 'a pocket watch on a merchant counter'],
  ['encontrou cinzas ainda mornas', 'warm ashes glowing in a stone hearth'],
  ['refez a rota de memória', 'a dotted route on a worn leather map'],
  ['registrou a cena sem dizer nada', 'a single frame of old film held to the light'],
  ['provou que a lenda tinha endereço', 'a map with one circled location'],
  ['subiu sem corda nem guia', 'a steep path vanishing into clouds'],
  ['desmontou a peça parafuso por parafuso', 'a disassembled mechanism laid out in order'],
]

export const CONSEQUENCIAS: Par[] = [
  ['o mapa inteiro precisa mudar', 'an old map being redrawn over faded lines'],
  ['poucas máquinas resistem', 'a broken machine half covered with dust'],
  ['a vida encontra outra saída', 'a green sprout growing through a crack'],
  ['surge um padrão inesperado', 'a spiral pattern appearing from above'],
  ['a resposta aparece aos pedaços', 'fragments of a broken tablet fitting together'],
  ['até especialistas hesitam', 'empty chairs around a table with open files'],
  ['o cenário vira outro', 'a landscape split between light and storm'],
  ['resta apenas um vestígio', 'a single footprint in grey ash'],
  ['todo cálculo recomeça do zero', 'crumpled calculations around a clean sheet'],
  ['o equilíbrio se refaz', 'balanced stones beside still water'],
  ['nasce uma rota alternativa', 'a new path branching through tall grass'],
  ['aquilo ganha escala gigantesca', 'a tiny lamp in front of a colossal shape'],
]

/** Each "#" becomes a number. */
export const MEDIDAS: Par[] = [
  ['São # quilômetros até o próximo abrigo', 'a tiny shelter at the end of a long road'],
  ['Foram # noites sem resposta', 'a lit window in a dark building'],
  ['O arquivo guarda # páginas rasgadas', 'torn pages in an open archive box'],
  ['Sobraram # fotografias nítidas', 'old photographs spread on a table'],
  ['A estrutura pesa # toneladas', 'a massive structure above a tiny truck'],
  ['Levaram # dias para chegar', 'a winding path with small campfires'],
  ['O primeiro teste falhou em # segundos', 'a stopped stopwatch beside a smoking device'],
  ['Havia # degraus até o fundo', 'a spiral staircase seen from above'],
]

export const SUJEITOS_CURTOS =
  'O silêncio|A maré|O relógio|A dúvida|O tempo|A paciência|O acaso|A pista|O instinto|A coragem|O medo|A surpresa|O método|A teimosia|A conta|O destino|A notícia|O plano'.split(
    '|',
  )

export const PREDICADOS_CURTOS =
  'venceu|falou primeiro|mudou de lado|chegou antes|cobrou seu preço|abriu uma fresta|fez o resto do trabalho|não deixou escolha|apontou para o norte|durou semanas|custou uma vida de estudo|cabia na palma da mão|virou o jogo em poucas horas|pesou|trouxe calma|desfez a última certeza|ficou pelo caminho|tinha outro dono'.split(
    '|',
  )

/** Sentences that name the theme; "{de}" and "{em}" stand for the preposition joined to it. */
export const SOBRE_O_TEMA = [
  'A parte menos contada {de} começa com um bilhete esquecido.',
  'Existe um número {em} que quase todo livro ignora.',
  'Quem mergulha {em} descobre que o óbvio engana.',
  'O capítulo decisivo {de} coube numa única tarde.',
  'Por trás {de} há gente comum, prazos curtos e muita insistência.',
  'Cada geração enxerga algo novo {em}, e a nossa não fugiu à regra.',
]

export const GANCHOS = [
  'Um único erro revelou o segredo {de}.',
  'Durante décadas, a verdade {de} ficou trancada numa gaveta.',
  'Há uma porta {em} que ninguém deveria ter aberto.',
]

/** From the longest to the shortest. */
export const DESPEDIDAS = [
  'Se esta viagem valeu o seu tempo, deixa o like, se inscreva no canal e comenta aqui qual mistério vem depois. Até a próxima.',
  'Deixa o like, se inscreva e até a próxima viagem.',
]
