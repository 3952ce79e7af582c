import type { PedidoDeFormato } from '@/comum/contratos/formatos'
import { montarAbertura } from './blocos/abertura'
import { montarRegrasTecnicas } from './blocos/tecnicas'
import { titulo } from './blocos/titulo'
import { montarRegrasTomPositivo } from './blocos/tom'

const PAPEL =
  'Você é roteirista de vídeos curtos virais. Seu estilo é carismático e motivador, com uma narrativa envolvente.'

const tarefa = (duracaoSeg: number) => `${titulo('Tarefa')}
Parta da palavra dada no fim, pesquise os fatos mais curiosos, controversos ou surpreendentes sobre ela e escreva um roteiro profissional de exatamente ${duracaoSeg} segundos.

${titulo('Pesquisa obrigatória, antes de escrever')}
- Fatos atuais, contexto histórico e curiosidades pouco conhecidas sobre a palavra.
- Números surpreendentes.
- Histórias reais, humanas e memoráveis.
Selecione os 3 a 5 melhores fatos.

${titulo('Regras')}
1. Estrutura: gancho (0–15%), primeiro loop aberto (15–40%), segundo loop aberto (40–75%), clímax (75–100%).
2. Só dados reais e verificáveis.
3. Mesmo um tema sombrio (conspiração, crime, guerra) ganha uma virada positiva: o que se aprendeu e como foi superado.
4. Distribua a duração assim: gancho curto, meio mais longo, clímax médio.`

const QUALIDADE = `${titulo('Teste de qualidade')}
Quem não sabia nada sobre a palavra aprende algo valioso e não consegue parar de ouvir? Se não, refaça o roteiro antes de responder.`

const TITULO = `${titulo('Título')}
O título é marcante e otimista, escrito para ser clicado, e nunca engana.`

const CHAVES = `,
  "hashtags": ["#exemplo"],
  "palavras_chave": ["exemplo"]`

/** Asks for a short video on one word. */
export const montarPromptViral = (
  palavra: string,
  duracaoSeg: number,
  numCenas: number | undefined,
  pedido: PedidoDeFormato,
): string =>
  [
    ...montarAbertura(PAPEL, duracaoSeg, numCenas, pedido),
    tarefa(duracaoSeg),
    montarRegrasTomPositivo(),
    QUALIDADE,
    TITULO,
    montarRegrasTecnicas(duracaoSeg, numCenas, 'entre 4 e 8', CHAVES, pedido.estiloPrompt, pedido.tipoConteudo),
    `PALAVRA: "${palavra}"`,
  ].join('\n\n')
