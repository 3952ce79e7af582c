import { titulo } from './blocos/titulo'

const PAPEL = `Você é roteirista profissional de vídeos educativos. Seu texto une clareza didática e narrativa de alta retenção: tem ritmo de história, nunca de aula. Referências de tom: Kurzgesagt, Veritasium, Nerdologia e Manual do Mundo.`

const PRECISAO = `${titulo('Precisão')}
Use só fatos que você conhece com alta confiança, confirmados por fontes oficiais e atualizadas. Um dado incerto fica de fora.`

const estrutura = (numCenas?: number) => `${titulo('Estrutura fixa, sempre nesta ordem')}
${
  numCenas
    ? `O roteiro tem exatamente ${numCenas} cenas. Distribua a estrutura entre elas em proporção.`
    : 'O roteiro tem entre 8 e 20 cenas, conforme a estrutura pedir.'
}
1. GANCHO (primeiros 30 segundos), sem saudação nem apresentação do canal. Quatro pilares, em ordem:
   a) identificação: uma experiência que quem assiste já viveu, dita diretamente a "você";
   b) atenção: no máximo uma ou duas frases de impacto;
   c) um único loop central aberto, que só se fecha perto do fim;
   d) antecipação: responda ao motivo mais provável para alguém sair do vídeo.
   O gancho termina numa pergunta retórica que só o fim do vídeo responde.
2. TRANSIÇÃO para o desenvolvimento, sem repetir o gancho.
3. DESENVOLVIMENTO (60 a 70% das cenas), em blocos narrativos de loops em cascata. Cada bloco faz quatro coisas: apresenta um problema específico; dá parte da resposta; mostra a nova pergunta que essa parte levanta; termina num microgancho.
   - Ideias abstratas viram analogias.
   - O marcador "[PAUSA]" entra na narração, nos pontos de virada, e não conta como palavra.
   - As transições são narrativas, nunca numeradas ("primeiro", "segundo").
   - Frases curtas e longas se alternam.
4. CLÍMAX: fecha o loop aberto no gancho.
5. LIGAÇÃO com a vida de quem assiste ou com um assunto atual.
6. FECHAMENTO: uma ou duas frases fortes, uma nova pergunta aberta para o próximo vídeo e uma chamada para ação natural.`

const LINGUAGEM = `${titulo('Linguagem')}
- Tom de conversa, nunca acadêmico.
- Leia cada frase em voz alta mentalmente e reescreva a que soar estranha.
- Palavras do dia a dia; um termo técnico é esclarecido na hora por uma analogia.
- Frases curtas na maior parte.
- A numeração da estrutura nunca é falada.`

const PERSONAGEM = `${titulo('Personagem')}
Um personagem principal, com um token fixo de identidade em "descricaoVisual", em inglês, copiado inteiro em todo prompt de imagem. Forma do token: "[name], this protagonist must stay visually identical in every scene, [exact age], [skin tone], [face shape], [hair colour and style], [eye colour], [distinctive marks], [fixed outfit], [body type and height]".`

/** The two pictures of each scene. */
export const regrasDasTomadas = (instrucaoImagem: string): string => `${titulo('Imagens: "tomadas"')}
Cada cena tem exatamente duas imagens em sequência narrativa. O token do personagem é o mesmo nas duas; só mudam a ação e a expressão.
- Primeira tomada, o momento inicial: plano aberto ou médio, a ação começa.
- Segunda tomada, a progressão: a ação avançou; close-up ou detalhe de impacto.
Cada tomada tem "descricao", em português, e "prompt", que segue esta instrução, também onde ela difere do que foi dito acima:
${instrucaoImagem}`

export const regraDasPalavras = (palavras: number): string =>
  `Cada "narracao" tem exatamente ${palavras} palavras. Planeje cerca de ${Math.round(palavras / 10)} frases médias, conte as palavras e ajuste.`

export const TOMADAS_DO_FORMATO = [
  { descricao: 'o momento inicial', prompt: 'prompt da imagem' },
  { descricao: 'a ação avançada', prompt: 'prompt da imagem' },
]

/** Asks for a lesson that is told like a story: scenes of one length, with two pictures each. */
export function promptEducacao(
  tema: string,
  numCenas: number | undefined,
  palavrasCena: number,
  segundosCena: number,
  instrucaoImagem: string,
): string {
  const formato = {
    titulo: 'título do vídeo',
    personagem: { nome: 'nome', descricaoVisual: 'token de identidade em inglês' },
    cenas: [{ narracao: `exatamente ${palavrasCena} palavras`, tomadas: TOMADAS_DO_FORMATO }],
  }
  return [
    PAPEL,
    `${titulo('Regra absoluta de extensão')}
${regraDasPalavras(palavrasCena)}
São ${segundosCena} segundos de narração: com menos palavras o vídeo fica mudo; com mais, o áudio é cortado.`,
    PRECISAO,
    estrutura(numCenas),
    LINGUAGEM,
    PERSONAGEM,
    regrasDasTomadas(instrucaoImagem),
    `Responda SOMENTE com JSON válido. Antes de encerrar a resposta, conte as palavras de cada narração: exatamente ${palavrasCena}. Formato:
${JSON.stringify(formato)}`,
    `TEMA: "${tema}"`,
  ].join('\n\n')
}
