import { PALAVRAS_POR_MINUTO_NARRADOR } from '@/comum/constantes'
import type { PedidoDeFormato } from '@/comum/contratos/formatos'
import { montarAbertura } from './blocos/abertura'
import { PAINEIS, regrasDoTempo, TOKEN } from './blocos/tecnicas'
import { titulo } from './blocos/titulo'
import { montarRegrasTomPositivo } from './blocos/tom'
import { montarPaineisWhiteboard } from './blocos/whiteboard'
import type { Continuacao } from './expansao-prompt'
import { distribuirDuracaoCenas } from './medidas'
import { GANCHO_VISUAL, IMAGENS_SEM_PESSOAS } from './perguntas-imagens'

const PAPEL =
  'Você dirige documentários cinematográficos e escreve vídeos que fazem quem assiste questionar a realidade e sair com uma visão mais rica e esperançosa.'

const tarefa = (noQuadro: boolean) => `${titulo('Tarefa, em quatro passos')}
1. Deduza os conceitos centrais que a pergunta traz implícitos.
2. Pesquise fatos, paradoxos e perspectivas.
3. Escreva o roteiro em cenas.
4. Para cada cena, faça primeiro a interpretação semântica, depois os conceitos visuais e por fim as imagens${noQuadro ? '' : ' cinematográficas'}.
A resposta nunca é "ninguém sabe". Ela é sempre esperançosa e transformadora.

${titulo('Pesquisa obrigatória, antes de escrever')}
Compare a visão de especialistas com a popular; reúna paradoxos, dados reais e casos históricos. Selecione os 3 a 5 melhores ângulos.

${titulo('Estrutura da narrativa')}
- 0–15%: o gancho, a faceta mais provocadora da pergunta.
- 15–40%: uma primeira perspectiva, que abre a dúvida.
- 40–75%: o paradoxo que a contradiz.
- 75–100%: a resposta surpreendente e inspiradora.

${titulo('Regras')}
- Só dados reais e verificáveis.
- Tom reflexivo, curioso e vivo, nunca acadêmico nem derrotista.
- Suspense intelectual genuíno até o fim.`

const TITULO = `${titulo('Título')}
O título promete um significado real, uma descoberta incrível ou uma resposta que muda a forma de ver algo. Escreva-o para o máximo de cliques.`

const CHAVES = {
  significado: 'uma frase',
  emocao: 'emoção predominante',
  conceitos_visuais: ['3 a 6 conceitos'],
  ...PAINEIS,
  prompt_animacao: 'movimento de câmera de 5 segundos, em inglês',
}

/** The same for scenes that are added later, when the first minute is over. */
export const continuarPergunta = ({ tipoConteudo }: PedidoDeFormato): Continuacao => ({
  contexto: '',
  imagens: tipoConteudo === 'whiteboard' ? montarPaineisWhiteboard() : IMAGENS_SEM_PESSOAS,
  chaves: CHAVES,
})

/** How the question's scenes are timed, spoken and drawn, and the JSON that is answered. */
function regrasTecnicas(duracaoSeg: number, numCenas: number | undefined, noQuadro: boolean): string {
  const formato = {
    titulo: 'título do vídeo',
    personagem: { nome: 'nome', descricaoVisual: noQuadro ? 'token de identidade em inglês' : '' },
    duracao_total: duracaoSeg,
    cenas: [
      {
        numero: 1,
        duracao_segundos: distribuirDuracaoCenas(duracaoSeg, numCenas || 8)[0],
        narracao: 'texto falado',
        ...CHAVES,
      },
    ],
  }
  return `${titulo('Regras técnicas inegociáveis')}
1. ${
    noQuadro
      ? `Um apresentador, que só é visto na última cena, a da chamada final. Nas outras, os painéis mostram só o conceito, sem personagem, também onde as regras dos painéis falam dele. Em "descricaoVisual", em inglês, escreva o token de identidade: "${TOKEN}".`
      : 'Sem personagem fixo: "descricaoVisual" fica vazio. O foco é o fenômeno, o cenário e o tema, nunca um narrador.'
  }
${regrasDoTempo(duracaoSeg, numCenas, 'entre 8 e 18')}
4. "narracao": português do Brasil falado, a cerca de ${PALAVRAS_POR_MINUTO_NARRADOR} palavras por minuto, com fatos concretos (nomes, números, cores, comportamentos) que guiam as imagens.
5. A última cena é obrigatoriamente uma despedida: pede o like e a inscrição juntos, pede um comentário sobre o tema e se despede com calor.

${noQuadro ? montarPaineisWhiteboard() : `${GANCHO_VISUAL}\n\n${IMAGENS_SEM_PESSOAS}`}

Responda SOMENTE com JSON válido, neste formato:
${JSON.stringify(formato)}`
}

/** Asks for the answer to a question, told as a documentary. */
export function montarPromptPergunta(
  pergunta: string,
  duracaoSeg: number,
  numCenas: number | undefined,
  pedido: PedidoDeFormato,
): string {
  const noQuadro = pedido.tipoConteudo === 'whiteboard'
  return [
    ...montarAbertura(PAPEL, duracaoSeg, numCenas, pedido),
    tarefa(noQuadro),
    montarRegrasTomPositivo('; a pergunta sempre termina numa resposta que fortalece quem assiste.'),
    TITULO,
    regrasTecnicas(duracaoSeg, numCenas, noQuadro),
    `PERGUNTA: "${pergunta}"`,
  ].join('\n\n')
}
