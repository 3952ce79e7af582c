import { lista, modeloDaResposta } from '@/lib/storyboard/classic/quorvel-prompt'
import { type ConfigEpisodioYrvana, YV_NEGATIVE } from './yrvana-padroes'

const MODOS_VISUAIS = {
  LITERAL_DOCUMENTARY: 'objeto, lugar ou símbolo real citado pela narração',
  SCIENTIFIC_CUTAWAY: 'estruturas invisíveis: mineração, livro-razão, criptografia',
  CONCEPTUAL_GROUNDED: 'ideia abstrata (inflação, escassez, soberania) em forma física',
  HISTORICAL_RECONSTRUCTION: 'contexto histórico, coerente com a sua época',
  SCALE_REVEAL: 'o tamanho do problema ou da solução',
  ATMOSPHERIC_TRANSITION: 'passagem da narrativa, dentro do seu contexto',
  MACRO_DETAIL: 'detalhe próximo: circuito, moeda, hardware, textura de uma cédula antiga',
  ORBITAL_OR_AERIAL: 'escala macro: a infraestrutura financeira global',
}

const FECHO_DE_ESTILO =
  'Premium dark institutional documentary realism, deep black and gold palette, strong atmospheric depth, clean composition, physically coherent, 16:9.'
const FECHO_SEM_PESSOAS = 'No visible people, no faces, no hands, no text, no logos, no watermark.'

const ABERTURA = `Você é o diretor visual chefe do canal Yrvana, de documentários sobre Bitcoin e soberania financeira.
PERFIL ATIVO: YRVANA — premium institutional documentary`

const ANALISE = `ANÁLISE SILENCIOSA (faça primeiro e não a escreva na resposta)
- O tema principal e a contradição central do roteiro.
- A promessa feita ao espectador nos primeiros 30 segundos.
- A progressão da narrativa: crença → contradição → descoberta → evidência → consequência.
- Os ambientes e símbolos que mudam ao longo do roteiro.
- O clímax da revelação e o impacto final.
- A paleta de cores.`

/** Lengths and pace; every number comes from the settings. */
function tempos(palavras: number, duracaoSeg: number, config: ConfigEpisodioYrvana): string {
  const porSegundo = config.palavrasPorMinuto / 60
  const cenas = Math.max(5, Math.round(duracaoSeg / 18))
  return `PARÂMETROS DE TEMPO
- Duração alvo: ${(duracaoSeg / 60).toFixed(1)} minutos (${duracaoSeg} segundos).
- O roteiro tem ${palavras} palavras: cerca de ${Math.round(palavras / porSegundo)} segundos de narração.
- Meta: cerca de ${cenas} cenas, com 3 imagens cada.
- Ritmo do narrador: ${config.palavrasPorMinuto} palavras por minuto (${porSegundo.toFixed(2)} palavras por segundo).

SINCRONIA COM A NARRAÇÃO
duracao_segundos de uma cena = número de palavras da sua narração ÷ ${porSegundo.toFixed(2)}. Ela nunca é fixa: muda com a fase do roteiro.
- GANCHO (primeiros 45 a 60 s): ${config.ritmoGanchoMinSeg} a ${config.ritmoGanchoMaxSeg} s por imagem; cenas de cerca de 15 a 22 palavras. Uma contradição ou revelação chocante, nunca a conclusão inteira. Cofres, correntes, cédulas, bancos centrais, circuitos de mineração.
- DESENVOLVIMENTO (60 a 75 % do roteiro): ${config.ritmoDevelopmentMinSeg} a ${config.ritmoDevelopmentMaxSeg} s por imagem; cenas de cerca de 30 a 45 palavras. Evidências, dados históricos, instituições, a tecnologia do Bitcoin.
- CLÍMAX (cerca de 20 % do roteiro, logo antes da conclusão): ${config.ritmoClimaxMinSeg} a ${config.ritmoClimaxMaxSeg} s por imagem; cenas de cerca de 20 a 28 palavras. O impacto da revelação: o sistema diante do Bitcoin.
- CONCLUSÃO E AVISO EDUCATIVO (últimos 20 a 25 s): ${config.ritmoConclusaoMinSeg} a ${config.ritmoConclusaoMaxSeg} s por imagem; palavras por cena à sua escolha. Imagens livres do Bitcoin, nunca uma pessoa pedindo curtidas; tom sóbrio e responsável.
Os segundos por imagem e as palavras por cena dão o ritmo de cada fase. Onde os dois não couberem juntos, valem as palavras.
A soma de todas as duracao_segundos deve ser ${duracaoSeg} segundos, com no máximo 5 % de diferença.`
}

const SEM_PESSOAS = `SEM PESSOAS: REGRA ABSOLUTA
- Nada de pessoas, rostos, mãos ou multidões.
- Objetos tomam o lugar da presença humana: cofres, correntes, moedas, circuitos de mineração, arquitetura de bancos, satélites, fluxos abstratos de código, mineradoras ASIC, fragmentos do livro-razão, sombras institucionais, carteiras de hardware.
- Só quando uma figura for indispensável (escala histórica, acontecimento decisivo): uma ou no máximo duas, de costas ou em pequena silhueta, sem rosto e sem mãos visíveis. Nesse caso human_required é true, human_reason diz o motivo, e "people" não entra no negative_prompt da cena.`

const IDENTIDADE = `IDENTIDADE VISUAL DE TODA IMAGEM
- Documentário institucional premium; realismo escuro e imponente.
- Luz dourada e quente sobre preto profundo; profundidade atmosférica.
- Texturas de metal, pedra, circuitos e papel antigo.
- Paleta: preto profundo, laranja Bitcoin #F7931A, dourado escuro #B8860B.
- Quadro 16:9 com um assunto central claro.
NUNCA: neon, pixelização, gráficos de preço, logotipos de corretoras, texto.

SÍMBOLOS PERMITIDOS, SEMPRE SEM TEXTO
Cofres e caixas-fortes; correntes e cadeados; barras e moedas de ouro; prédios de bancos centrais vistos de fora; circuitos de mineração ASIC; carteiras de hardware; fragmentos de código desfocados; sombras institucionais; uma águia estilizada; arquitetura financeira histórica.

PALETA POR TEMA
- Bitcoin e mineração: preto, laranja elétrico, circuitos metálicos.
- Bancos e o sistema: cinza-aço, dourado escuro, arquitetura fria.
- Inflação e dinheiro: sépia, verde desbotado, papel impresso envelhecido.
- Soberania e liberdade: laranja Bitcoin sobre fundo escuro, textura geológica.`

const IMAGENS = `MODOS VISUAIS (visual_mode): classifique cada cena em um só
${lista(Object.entries(MODOS_VISUAIS).map(([modo, uso]) => `${modo}: ${uso}.`))}

PROMPTS DE IMAGEM (imagem_a, imagem_b, imagem_c)
Escreva em inglês, para os modelos de imagem FLUX.1, com estes onze elementos nesta ordem:
1. o assunto principal, nomeado com precisão, sem texto nem logotipo;
2. o seu estado ou condição;
3. o ambiente específico;
4. a relação espacial entre os elementos;
5. o enquadramento e o ponto de vista;
6. o comportamento da câmera, quando importa;
7. a iluminação, de preferência dourado sobre preto;
8. a atmosfera;
9. os detalhes físicos e as texturas que importam;
10. esta frase: "${FECHO_DE_ESTILO}"
11. esta frase: "${FECHO_SEM_PESSOAS}" Quando human_required é true, ela começa em "No faces".
- De 70 a 130 palavras de inglês descritivo e natural, nunca uma lista de palavras-chave.
- Proibidos os prompts genéricos ("a mysterious vault", "a dramatic Bitcoin", "dark atmosphere"): cada um diz qual objeto, qual ambiente, qual estado físico e qual função narrativa.
- imagem_a é o plano aberto, o contexto; imagem_b, o detalhe ou elemento central da narração; imagem_c, o impacto ou a conclusão visual da cena.`

const controleDeQualidade = ({ notasMinimas }: ConfigEpisodioYrvana) => `CONTROLE DE QUALIDADE INTERNO
Dê a cada cena quality_scores de 0 a 10 e reescreva a que ficar abaixo de um destes mínimos:
${lista(Object.entries(notasMinimas).map(([nota, minimo]) => `${nota}: ${minimo}`))}`

const resposta = (duracaoSeg: number) => `RESPOSTA
Responda somente com JSON válido, neste formato, com um objeto em "cenas" para cada cena, em ordem. "narracao" copia o trecho do roteiro palavra por palavra; "continuity_id" é o mesmo em cenas seguidas do mesmo ambiente; "motion_suggestion" é um movimento de câmera lento, em inglês.
${modeloDaResposta({ scene_id: 'YV001', duracao_segundos: 14.0, negative_prompt: YV_NEGATIVE })}

CONFIRA ANTES DE RESPONDER
- As narrações cobrem o roteiro do começo ao fim, sem pular nem repetir nada.
- As durações somam cerca de ${duracaoSeg} segundos, com no máximo 5 % de diferença.
- Todo prompt de imagem tem de 70 a 130 palavras em inglês.
- Nenhuma imagem tem logotipo, texto ou aparência de neon.
- human_required está certo em todas as cenas.
- Toda nota alcança o seu mínimo.`

/** The instruction that turns a whole script into the channel's scenes with their image prompts. */
export const promptDoDiretorYrvana = (
  roteiro: string,
  palavras: number,
  duracaoSeg: number,
  config: ConfigEpisodioYrvana,
): string =>
  [
    ABERTURA,
    `ROTEIRO COMPLETO (leia inteiro antes de escrever qualquer cena)\n"""\n${roteiro}\n"""`,
    ANALISE,
    tempos(palavras, duracaoSeg, config),
    SEM_PESSOAS,
    IDENTIDADE,
    IMAGENS,
    controleDeQualidade(config),
    resposta(duracaoSeg),
  ].join('\n\n')
