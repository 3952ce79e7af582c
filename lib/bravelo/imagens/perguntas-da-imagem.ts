/*
 * Builds the questionnaire with which a vision model judges a scene's picture. `perguntasSobre`
 * chooses the questions: duplication, text and anatomy are asked about any picture, the others
 * only when a character or a tone category is given. `escreverPerguntas` then numbers the chosen
 * ones and derives the requested JSON from the same list, so questions and answer keys cannot
 * drift apart. Each question is worded so that true means a defect.
 */
import type { AvaliacaoImagemCena, CategoriaEmocao, PersonagemQC } from './verificar-imagem'

/**
 * `campo` names the field of the evaluation and `chave` the key the model is asked to write, so a
 * question links the two spellings.
 */
interface Pergunta {
  campo: keyof AvaliacaoImagemCena
  /** Its key in the answer. */
  chave: string
  rotulo: string
  texto: string
  /** Goes into more detail on the question before: both share a number. */
  detalha?: true
}

const DUPLICACAO: Pergunta = {
  campo: 'duplicado',
  chave: 'duplicado',
  rotulo: 'DUPLICAÇÃO',
  texto:
    'Aparecem duas ou mais cópias parecidas do personagem principal lado a lado (díptico, grade de personagens, antes e depois, colagem de retratos)? Uma pessoa de fundo, claramente secundária e diferente, NÃO conta. Responda true só se a duplicação for evidente.',
}

const TEXTO: Pergunta = {
  campo: 'temTextoLegivel',
  chave: 'tem_texto_legivel',
  rotulo: 'TEXT_CHECK',
  texto:
    'Existe texto legível, letras, palavras ou sinais em forma de letra em placas, faixas, papéis, jornais, telas, roupas ou no fundo? Rabiscos abstratos que não podem ser lidos como letras são aceitáveis. Sinais que parecem letras ou números de verdade contam, mesmo ilegíveis ou corrompidos. Responda true só se eles estiverem claramente presentes.',
}

/**
 * The line breaks and indentation inside this template are part of what the model reads.
 */
const ANATOMIA: Pergunta = {
  campo: 'anatomiaRuim',
  chave: 'anatomia_ruim',
  rotulo: 'ANATOMY_CHECK',
  texto: `O personagem principal tem alguma deformidade grave? Conte somente estas:
   (a) mãos sem exatamente cinco dedos visíveis (salvo se escondidas ou fora do quadro), dedos fundidos ou em posições impossíveis;
   (b) braços ou pernas em número ou posição não naturais;
   (c) rosto claramente assimétrico, com os olhos em alturas ou tamanhos claramente diferentes;
   (d) proporções do corpo claramente não naturais;
   (e) havendo um veículo na cena, rodas visivelmente ovais ou deformadas, ou uma estrutura implausível.
   Imperfeições comuns de um desenho NÃO contam. Responda true só se a deformidade for evidente.`,
}

/**
 * The second test is needed because "sunglasses" contains "glasses": "thin rectangular glasses"
 * passes, "dark sunglasses" does not, nor does a text that names both.
 */
const usaOculosDeGrau = (acessorio: string) => /glasses/i.test(acessorio) && !/sunglasses/i.test(acessorio)

function perguntasDoPersonagem(personagem: PersonagemQC): Pergunta[] {
  const { gender, hair, facialHair, accessory, workOutfit, casualOutfit } = personagem
  // Empty hair or facial hair is left out by the later `filter`, but a missing accessory is stated
  // in words, so that glasses added by the image model count as a difference.
  const descricao = [
    gender === 'female' ? 'uma mulher' : 'um homem',
    hair && `cabelo "${hair}"`,
    facialHair && `rosto "${facialHair}"`,
    accessory ? `acessório "${accessory}"` : 'sem óculos nem outro acessório no rosto',
  ]
  const escuros = usaOculosDeGrau(accessory)
    ? ' Óculos de sol escuros no lugar dos óculos de grau contam como diferença, a não ser que a cena seja claramente ao ar livre ou num palco sob luz forte.'
    : ''
  const character: Pergunta = {
    campo: 'characterDiferente',
    chave: 'character_diferente',
    rotulo: 'CHARACTER_CHECK',
    texto: `O personagem principal é claramente diferente desta descrição: ${descricao.filter(Boolean).join(', ')}? Pequenas mudanças de ângulo, pose ou luz são aceitáveis. Responda true só se o gênero, o tipo de cabelo ou a presença ou ausência do acessório não corresponderem de forma evidente.${escuros}`,
  }
  // Without facial hair the question turns round and asks whether a beard appears where the face
  // should be smooth.
  const barba: Pergunta = {
    campo: 'barbaDiferente',
    chave: 'barba_diferente',
    rotulo: 'BARBA_CHECK',
    texto: facialHair
      ? `A barba ou o rosto do personagem principal é claramente diferente de "${facialHair}"? Julgue por categoria: sem barba, barba curta aparada ou barba cheia. Responda true só se a categoria for claramente outra.`
      : 'O personagem principal mostra claramente uma barba, quando deveria ter o rosto liso? Responda true só se a barba for evidente.',
    detalha: true,
  }
  // Without a casual outfit the work outfit fills both places, so the sentence still names two
  // options.
  const roupa: Pergunta = {
    campo: 'wardrobeDiferente',
    chave: 'wardrobe_diferente',
    rotulo: 'WARDROBE_CHECK',
    texto: `A roupa do personagem principal é claramente diferente das DUAS opções aceitas, "${workOutfit}" e "${casualOutfit || workOutfit}"? Contam a cor e o tipo de peça; uma leve mudança de tom ou de luz é aceitável. Responda true só se ela não corresponder a nenhuma das duas.`,
    detalha: true,
  }
  // The general question has to come first, since the two that detail it borrow its number.
  // Without a work outfit there is nothing to compare clothes with, and that question is dropped.
  return [character, barba, ...(workOutfit ? [roupa] : [])]
}

const CATEGORIAS: Record<CategoriaEmocao, string> = {
  comica: 'leve, divertida ou cômica (sorriso aberto, surpresa exagerada, olhar irônico)',
  dramatica:
    'séria, pesada ou dramática (exaustão, tristeza, tensão, olhar distante), nunca sorridente nem brincalhona',
}

const perguntaDaEmocao = (categoria: CategoriaEmocao): Pergunta => ({
  campo: 'emocaoIncorreta',
  chave: 'emocao_incorreta',
  rotulo: 'EMOTION_CHECK',
  texto: `A expressão do rosto contradiz claramente a categoria de tom esperada, que é ${CATEGORIAS[categoria]}? Importa só a categoria, não a emoção exata; a contradição típica é um sorriso aberto numa cena que deveria ser dramática. Responda true só se a contradição for evidente.`,
})

/** What is asked about a scene's picture, in this order. */
export const perguntasSobre = (personagem?: PersonagemQC, categoria?: CategoriaEmocao): Pergunta[] => [
  DUPLICACAO,
  ...(personagem ? perguntasDoPersonagem(personagem) : []),
  TEXTO,
  ANATOMIA,
  ...(categoria ? [perguntaDaEmocao(categoria)] : []),
]

/** The questions as the vision model reads them. */
export function escreverPerguntas(perguntas: Pergunta[]): string {
  // With a character, a work outfit and a tone category the numbers run 1, 2, 2b, 2c, 3, 4, 5.
  let numero = 0
  let letra = ''
  const linhas = perguntas.map(({ rotulo, texto, detalha }) => {
    if (!detalha) numero++
    // The first detail starts from 'a' and so gets 'b', the next one 'c'; the question before them
    // bears no letter. A question that is no detail resets the letter, so a later group would
    // begin at 'b' again.
    letra = detalha ? String.fromCharCode((letra || 'a').charCodeAt(0) + 1) : ''
    return `${numero}${letra}. ${rotulo}: ${texto}`
  })
  // Taken from the same list, so a question that was left out is not asked for in the answer
  // either.
  const formato = perguntas.map(({ chave }) => `"${chave}": true ou false`).join(', ')
  return `Esta imagem foi gerada como ilustração 2D em estilo de cartum editorial, com UM único personagem principal. Olhe para ela com atenção e responda às perguntas:

${linhas.join('\n\n')}

Responda SOMENTE com JSON, sem markdown: {${formato}}`
}
