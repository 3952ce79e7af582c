import type { PedidoDeIdeias } from '@/comum/contratos/formatos'
import { montarAbertura } from './blocos/abertura'
import { montarRegrasTecnicas } from './blocos/tecnicas'
import { titulo } from './blocos/titulo'
import { montarRegrasTomPositivo } from './blocos/tom'

const PAPEL =
  'Você cria vídeos que apresentam dez ideias capazes de mudar a visão de quem assiste sobre um tema. Seu estilo é carismático e motivador, com uma narrativa envolvente.'

const TAREFA = `${titulo('Tarefa')}
Pesquise o tema internamente e produza dez ideias únicas, cada uma com o seu próprio gancho. Elas se complementam e nunca se repetem.

${titulo('Pesquisa obrigatória, antes de escrever')}
- Fatos atuais, contexto histórico e curiosidades pouco conhecidas.
- Números surpreendentes.
- Histórias reais que inspiram.
Selecione as dez melhores ideias e construa o roteiro em torno delas.`

const regras = (tom: string, publico: string) => {
  const lista = [
    'As ideias são ângulos distintos de um só tema.',
    'Cada ideia tem um título curto de 2 a 4 palavras, uma narração carismática e imagens no visual de graphic novel 2D semirrealista: escreva "2D semi-realistic graphic-novel look" logo depois do começo fixo de cada painel.',
    'Estrutura: gancho com a ideia mais forte (0–15%); primeiro loop aberto, com as ideias 1 a 4 (15–40%); segundo loop aberto, com as ideias 5 a 8 (40–75%); clímax, com as ideias 9 e 10, a mais surpreendente por último (75–100%). O gancho anuncia a ideia mais forte sem contá-la.',
    'Só dados reais e verificáveis. Nenhum fato, data ou número inventado.',
    'Transições naturais entre as ideias.',
    ...(tom ? [`Tom: ${tom}.`] : []),
    ...(publico ? [`Público-alvo: ${publico}.`] : []),
  ]
  return `${titulo('Regras')}\n${lista.map((regra, i) => `${i + 1}. ${regra}`).join('\n')}`
}

const TITULO = `${titulo('Título')}
O título anuncia dez coisas sobre o tema. Ele é curioso e inspirador, escrito para ser clicado.`

const CHAVE_IDEIAS = `,
  "ideias": [
    {
      "numero": 1,
      "titulo_curto": "2 a 4 palavras",
      "duracao_segundos": 12,
      "narracao": "texto falado",
      "imagem_a": "prompt em inglês do painel 1",
      "imagem_b": "prompt em inglês do painel 2",
      "imagem_c": "prompt em inglês do painel 3"
    }
  ]`

/** The other blocks speak of scripts whose scenes all stand in one list. */
const duasListas = (duracaoSeg: number) => `${titulo('Onde fica cada cena: vale sobre tudo o que foi dito acima')}
- "ideias" tem exatamente 10 itens. Cada ideia conta como uma cena e fica só ali.
- "cenas" tem só a abertura e o fechamento, entre 4 e 8 itens, nunca uma ideia. Cada item leva também "tipo": "abertura" ou "fechamento". O primeiro é o gancho; o último, a despedida com a chamada final.
- No vídeo vêm as aberturas, as ideias de 1 a 10 e os fechamentos. Onde a meta pede um número de cenas, contam as duas listas juntas. Se esse número não couber, mantenha os itens pedidos aqui e alcance o total de palavras com narrações mais longas ou mais curtas.
- A soma de "duracao_segundos" das duas listas é ${duracaoSeg}.`

/** Asks for ten ideas on a theme, between an opening and a farewell. */
export function montarPromptIdeias(
  ideia: string,
  duracaoSeg: number,
  numCenas: number | undefined,
  pedido: Omit<PedidoDeIdeias, 'ideia'>,
): string {
  const { tom = '', publico = '', estiloPrompt, tipoConteudo } = pedido
  return [
    ...montarAbertura(PAPEL, duracaoSeg, numCenas, pedido),
    TAREFA,
    regras(tom.trim(), publico.trim()),
    montarRegrasTomPositivo('; cada uma das dez ideias deixa quem assiste mais curioso e motivado do que antes.'),
    TITULO,
    montarRegrasTecnicas(duracaoSeg, null, 'entre 4 e 8', CHAVE_IDEIAS, estiloPrompt, tipoConteudo),
    duasListas(duracaoSeg),
    `IDEIA: "${ideia}"`,
  ].join('\n\n')
}
