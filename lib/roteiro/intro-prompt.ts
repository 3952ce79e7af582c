import { PALAVRAS_POR_MINUTO_NARRADOR } from '@/comum/constantes'
import type { Episodio } from '@/comum/episodio'

const SEGUNDOS_DA_CENA = 15

/** Words of one scene: what fifteen seconds hold, and how far it may lie from that. */
const ALVO = Math.round((SEGUNDOS_DA_CENA / 60) * PALAVRAS_POR_MINUTO_NARRADOR)
export const MINIMO = Math.floor(0.85 * ALVO)
export const MAXIMO = ALVO + 6

/** What the intro must know of the main video: how it begins, and what it leads to. */
function resumoDoRoteiro({ titulo, personagem, cenas }: Episodio): string {
  const climax = cenas[Math.floor(0.7 * cenas.length)]?.narracao.slice(0, 150) ?? ''
  return [
    `Título: "${titulo}"`,
    `Personagem: ${[personagem.nome, personagem.descricaoVisual].filter(Boolean).join(' — ')}`,
    'Primeiras cenas:',
    ...cenas.slice(0, 4).map(({ narracao }, i) => `Cena ${i + 1}: ${narracao.slice(0, 100)}`),
    `Clímax: ${climax}`,
  ].join('\n')
}

const cenaModelo = (numero: number, narracao: string, [a, b, c]: [string, string, string]) => ({
  numero,
  duracao_segundos: SEGUNDOS_DA_CENA,
  narracao: `${narracao} (${ALVO} palavras, mínimo ${MINIMO})`,
  imagem_a: `Cinematic documentary frame, [${a}], ultra realistic, dramatic lighting, 16:9`,
  imagem_b: `Cinematic close-up, [${b}], ultra realistic, 16:9`,
  imagem_c: `Cinematic shot, [${c}], ultra realistic, atmospheric, 16:9`,
})

const MODELO_DA_RESPOSTA = {
  hook: 'a frase que prende',
  mystery: 'o mistério central que a intro planta',
  tension: 'o elemento de tensão',
  open_loop: 'a pergunta que fica em aberto',
  episodio: {
    titulo: 'título da intro',
    personagem: { nome: 'nome do personagem', descricaoVisual: 'descrição visual em inglês' },
    duracao_total: 2 * SEGUNDOS_DA_CENA,
    cenas: [
      cenaModelo(1, 'narração do gancho', ['the hook scene', 'a detail of the hook', 'the moment of tension']),
      cenaModelo(2, 'narração que termina com a pergunta em aberto', [
        'the mystery scene',
        'a detail of the mystery',
        'the character with an expression of discovery',
      ]),
    ],
  },
}

export const promptDaIntro = (
  episodio: Episodio,
): string => `Você é especialista em intros virais de 30 segundos para o YouTube.

ROTEIRO PRINCIPAL
${resumoDoRoteiro(episodio)}

TAREFA
Escreva uma intro de exatamente 30 segundos, em duas cenas de 15 segundos:
- Cena 1, o GANCHO: prende nos primeiros 3 segundos e cria identificação imediata.
- Cena 2, a PERGUNTA EM ABERTO: planta um mistério central que só o vídeo principal resolve, para que o espectador assista até o fim.

REGRAS
- A narração de cada cena tem entre ${MINIMO} e ${MAXIMO} palavras. O alvo é ${ALVO} palavras: 15 segundos a ${PALAVRAS_POR_MINUTO_NARRADOR} palavras por minuto. Conte as palavras antes de responder.
- Desenvolva a ideia: contexto, um detalhe sensorial e uma frase de transição antes do gancho ou da pergunta final. Nunca uma frase seca de 10 a 15 palavras.
- As imagens são cinematográficas, com a aparência dos grandes documentários de natureza e ciência da televisão. Sem criaturas fantásticas e sem texto na imagem.
- A intro cria urgência e curiosidade, e não dá nenhuma resposta.
- O tom é carismático, positivo e marcante; nunca negativo.

RESPOSTA
Responda somente com JSON, neste formato. Troque o que está entre colchetes pelo que a imagem mostra, em inglês:
${JSON.stringify(MODELO_DA_RESPOSTA, null, 2)}`

export interface CenaCurta {
  numero: number
  palavras: number
  narracao: string
}

/** Follows the instruction when scenes came too short. */
export const pedidoDeCorrecao = (curtas: CenaCurta[]): string => `

CORREÇÃO OBRIGATÓRIA
A resposta anterior tinha cenas curtas demais:
${curtas
  .map(
    ({ numero, palavras, narracao }) =>
      `- Cena ${numero}: ${palavras} palavras; o mínimo é ${MINIMO} e o alvo é ${ALVO}. Começava com "${narracao.slice(0, 80)}"`,
  )
  .join('\n')}
Reescreva todas as cenas com mais contexto, um detalhe sensorial e uma frase de transição antes do gancho ou da pergunta. Conte as palavras.`
