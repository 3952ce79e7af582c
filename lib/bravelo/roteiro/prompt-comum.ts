/*
 * Supplies wording shared by the Bravelo prompts, as constants and as small functions that return
 * text or pieces of it; nothing here calls a model. narradorDe turns a gender into words, and
 * regraDeConcordancia builds on it, so a prompt that uses both speaks of one and the same
 * narrator. listaNumerada gives an empty string for anything that is not a filled array, which
 * lets a caller drop the heading of a list without entries.
 */
import type { GeneroBRV } from '@/comum/bravelo'
import { emTexto } from '@/comum/texto'
import { titulo } from '@/lib/roteiro/gerarRoteiro/blocos/titulo'
import { ESTILO_BRV } from '../imagens/estilo'

// What several prompts of the monologue say alike.

const NARRADORES = {
  female: {
    pessoa: 'mulher',
    quem: 'uma mulher',
    genero: 'feminino',
    exemplos: '"cansada", "preparada", "sozinha", "professora"',
  },
  male: {
    pessoa: 'homem',
    quem: 'um homem',
    genero: 'masculino',
    exemplos: '"cansado", "preparado", "sozinho", "professor"',
  },
}

/** How prompts speak of the narrator. */
export const narradorDe = (genero: string) => NARRADORES[(genero === 'female' ? 'female' : 'male') satisfies GeneroBRV]

/**
 * The choice lies with narradorDe, where only the exact string "female" gives the feminine. So
 * "male", "random" or any other value yields HOMEM, "masculino" and the masculine examples.
 */
export function regraDeConcordancia(genero: string): string {
  const narrador = narradorDe(genero)
  return `${titulo('Concordância de gênero')}
Quem narra é ${narrador.pessoa.toUpperCase()}. Tudo o que concorda com quem narra (adjetivos, particípios, nomes de profissão e de cargo) fica no ${narrador.genero}, em todos os estágios, sem exceção: ${narrador.exemplos}. Releia a narração inteira antes de responder e corrija o que escapou.`
}

/**
 * The doubled backslash puts a backslash and an "n" into the prompt, the way a break is written
 * inside JSON, instead of breaking the prompt's own line. If the model escapes it once too often,
 * lerNarracao turns it back into a real break when the answer is read.
 */
export const REGRA_DE_LINHAS = `${titulo('Quebras de linha')}
Toda quebra de linha em "texto_narracao" vira uma pausa real na narração; dentro do JSON ela se escreve \\n. Quebre sempre antes e depois de um punchline e em volta de frases curtas que pedem peso. Nunca quebre dentro de uma frase descritiva longa.`

/** The fields from which pictures are drawn. */
export const CAMPOS_VISUAIS = `- "cenario_padrao": o ambiente do estágio, em inglês, numa frase rica em elementos concretos do tema que mostre este momento da jornada: simples e improvisado no começo, ferramentas de trabalho em uso na fase de persistência, sinais de sucesso no topo. Pense-a sempre no estilo fixo do canal (${ESTILO_BRV}), que toda imagem já recebe: não o repita na frase.
- "iluminacao_padrao": a luz, em inglês, curta e sempre estática, como "warm lamp light". Nunca efeitos dinâmicos: flashing, glowing, beams, neon, laser, lens flare.
- "elementos_concretos": 4 a 6 objetos concretos e desenháveis, em inglês, tirados da narração e do momento deste estágio. Cada um é pequeno ou simples o bastante para aparecer sozinho: nada de montes de objetos pequenos, nada de multidão em primeiro plano.
Nenhum campo visual cita algo que sugira texto legível: placas, faixas, cartazes, jornais, documentos, certificados, diplomas, crachás, telas com texto ou dados, logotipos, frases entre aspas. Se o tema exigir um objeto desses, descreva uma versão abstrata e sem texto, como "framed panel with simple color shapes".`

/** The entries of a model's list, each on a line of its own. */
export const listaNumerada = (itens: unknown, maximo: number): string =>
  (Array.isArray(itens) ? itens : [])
    .slice(0, maximo)
    .map((item, i) => `  ${i + 1}. ${emTexto(item)}`)
    .join('\n')
