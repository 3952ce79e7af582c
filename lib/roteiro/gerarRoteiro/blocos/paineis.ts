import { montarPaleta, TEXTO_NAS_IMAGENS } from './paleta'
import { titulo } from './titulo'

const PREFIXO_QUADRINHOS =
  '2D graphic-novel style, deep dark green #0B3D2E background, gold #D4A017 and white highlights, ultra HD 4K, financial visual storytelling'

/** Three panels like chapters of a comic, led by the character. */
export const PAINEIS_QUADRINHOS = `${titulo('Painéis: quadrinhos conduzidos pelo personagem')}
Cada cena tem três painéis em sequência, como capítulos de uma história em quadrinhos. Direção de arte:
A. Personagem adaptado ao tema, nunca genérico: oceano → mergulhadora com escafandro de cobre; finanças → contador com suspensórios dourados; espaço → astronauta com luva remendada; história → arqueóloga com lenço vermelho. O token visual fixo (nome, idade, traços físicos, roupa e uma marca distintiva) é idêntico nos três painéis.
B. Cenário específico do tema, nunca uma sala escura genérica.
C. Um elemento icônico de destaque por cena.
D. Plano conforme a posição da cena: cena 1, o gancho → plano aberto ou close-up dramático; cenas do meio → alterne plano médio, sobre o ombro e detalhe; penúltima cena, o clímax → câmera baixa ou close-up extremo; última cena, a chamada final → plano médio, com o personagem olhando para a câmera.
E. Luz e paleta adaptadas ao tema: abismo → luz azul vinda de baixo; deserto → sol rasante dourado; escritório à noite → luz quente de uma só luminária.
${montarPaleta('off-white')} O laranja suave é só acento.
${TEXTO_NAS_IMAGENS}
Todo painel começa com o mesmo prefixo em inglês: "${PREFIXO_QUADRINHOS}". Depois dele:
- "imagem_a", o momento inicial: o plano da posição da cena, o personagem inteiro com seu token, o cenário do tema, o elemento de destaque, a paleta.
- "imagem_b", a ação avançada no tempo, nunca outro ângulo do mesmo instante: um plano diferente do painel 1, o mesmo personagem com a ação em andamento, o cenário, um detalhe ou reação nova, a paleta.
- "imagem_c", o desfecho ou a reação (pico emocional, consequência ou detalhe final): um ângulo diferente dos outros dois painéis, o mesmo personagem com emoção ou consequência, outro elemento de destaque, a paleta.`

const PREFIXO_CINEMA =
  'premium financial cinematic visual, deep dark green #0B3D2E tones, gold #D4A017 accents, ultra HD 4K, sophisticated fintech aesthetic'

/** Three panels that show the theme itself; the character stays at the edge. */
export const PAINEIS_CINEMA = `${titulo('Painéis: cinema conduzido pelo tema')}
Cada cena tem três painéis em sequência, que contam a cena em três momentos distintos. O assunto de todo painel é o conteúdo do tema (criatura, fenômeno, estrutura, dado visual, paisagem, objeto icônico), nunca o personagem. Ele pode ficar ao fundo ou interagir com o ambiente, nunca no centro.
- "imagem_a" estabelece o contexto: plano aberto ou médio do ambiente onde aquele trecho da narração acontece (oceano → planície abissal com chaminés negras; finanças → pregão vazio ao amanhecer; espaço → borda de uma cratera gelada). O personagem é pequeno ou está na borda, explorando.
- "imagem_b" mostra o detalhe específico: close-up de um elemento concreto que a narração nomeia ou sugere (criatura com um traço único, estrutura, fenômeno, dado visualizado como gráfico, mapa ou número numa tela). O personagem está ausente ou muito ao fundo.
- "imagem_c" é reação ou transição: o personagem pode aparecer mais, reagindo com espanto ou descoberta, com o elemento do tema ainda em quadro. Só na última cena ele é o centro: plano médio, olhando direto para a câmera.
Direção de arte:
A. Cenário específico do tema.
B. Elemento visual concreto e nomeado, com seu traço mais marcante, nunca uma vaga "criatura estranha".
C. Paleta e luz do tema: abismo → bioluminescência azul no escuro; vulcão → brilho alaranjado na fumaça; floresta → luz verde filtrada; finanças → dourado sobre verde profundo.
D. Nunca dois painéis seguidos da mesma cena com o mesmo enquadramento.
${montarPaleta('branco ou off-white')}
${TEXTO_NAS_IMAGENS}
Formato em inglês: "${PREFIXO_CINEMA}", depois o assunto principal (o conteúdo do tema), o plano, o cenário e a paleta. O token do personagem só entra nos painéis em que ele está presente, sempre como figura secundária.`
