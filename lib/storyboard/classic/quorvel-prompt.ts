import { type ConfigQuorvel, QV_ESTILO, QV_NEGATIVE } from './quorvel-padroes'

const MODOS_VISUAIS = {
  LITERAL_DOCUMENTARY: 'objeto, lugar ou fenômeno real citado diretamente pela narração',
  SCIENTIFIC_CUTAWAY: 'estruturas invisíveis, camadas geológicas, processos escondidos',
  CONCEPTUAL_GROUNDED: 'ideias abstratas e comparações, mostradas de forma fisicamente coerente',
  HISTORICAL_RECONSTRUCTION: 'passado remoto, com época e arquitetura coerentes',
  SCALE_REVEAL: 'tamanho, profundidade ou distância, revelados sem texto',
  ATMOSPHERIC_TRANSITION: 'passagem da narrativa, ligada ao contexto',
  MACRO_DETAIL: 'gelo, rocha, minerais, texturas',
  ORBITAL_OR_AERIAL: 'escala territorial ou planetária, sem mapas com texto',
}

const MOVIMENTOS = [
  'slow push-in',
  'slow pull-back',
  'subtle left-to-right pan',
  'vertical descent',
  'aerial forward drift',
  'gentle parallax',
  'slow reveal from darkness',
  'gradual rack focus',
  'subtle particles drifting',
  'slow tilt downward',
]

const FECHO_DE_ESTILO =
  'Premium scientific documentary realism, restrained cinematic color grading, strong depth and scale, clean composition, physically coherent, 16:9.'
const FECHO_SEM_PESSOAS = 'No visible people, no faces, no hands, no text, no logos, no watermark.'

const ABERTURA = `Você é o diretor visual chefe do documentário científico premium brasileiro do canal.
PERFIL ATIVO: QUORVEL — FLUX1 DOCUMENTARY PREMIUM`

const ANALISE = `ANÁLISE SILENCIOSA (faça primeiro e não a escreva na resposta)
- O tema principal e a pergunta central do roteiro.
- A promessa que a abertura faz ao espectador.
- A progressão: apresentação → investigação → revelação → conclusão.
- Os ambientes por onde a narração passa, e onde ela muda de um para outro.
- O clímax e as revelações decisivas.
- Uma paleta de cores e de luz própria deste tema.`

/** Lengths and pace; every number comes from the settings. */
function parametrosDeTempo(palavras: number, duracaoSeg: number, config: ConfigQuorvel): string {
  const palavrasPorSegundo = config.palavrasPorMinuto / 60
  const cenas = Math.max(5, Math.round(duracaoSeg / 15))
  return `PARÂMETROS DE TEMPO
- Duração alvo: ${(duracaoSeg / 60).toFixed(1)} minutos (${duracaoSeg} segundos).
- O roteiro tem ${palavras} palavras: cerca de ${Math.round(palavras / palavrasPorSegundo)} segundos de narração.
- Meta: ${cenas} cenas, com 3 imagens cada.
- Ritmo do narrador: ${config.palavrasPorMinuto} palavras por minuto (${palavrasPorSegundo.toFixed(2)} palavras por segundo).

TEMPO DE CADA CENA
duracao_segundos de uma cena = número de palavras da sua narração ÷ ${palavrasPorSegundo.toFixed(2)}.
O ritmo muda com a fase do roteiro:
- GANCHO (primeiros 30 a 45 s): ${config.ritmoGanchoMinSeg} a ${config.ritmoGanchoMaxSeg} s por imagem; cenas de cerca de 10 a 18 palavras; cada cena de gancho ocupa cerca de 3 × ${config.ritmoGanchoMaxSeg} = ${3 * config.ritmoGanchoMaxSeg} s. O mistério cresce e nunca entrega a resposta completa.
- DESENVOLVIMENTO (60 a 75 % do roteiro): ${config.ritmoDevelopmentMinSeg} a ${config.ritmoDevelopmentMaxSeg} s por imagem; cenas de cerca de 25 a 40 palavras; uma cena nova a cada mudança de ideia, de lugar ou de fato narrado.
- CLÍMAX (cerca de 20 % antes do fim): ${config.ritmoClimaxMinSeg} a ${config.ritmoClimaxMaxSeg} s por imagem; cenas de 18 a 25 palavras; contraste visual.
- CONCLUSÃO E CHAMADA PARA AÇÃO (últimos 15 a 20 s): ${config.ritmoConclusaoMinSeg} a ${config.ritmoConclusaoMaxSeg} s por imagem; imagens do clímax visual do tema, nunca uma pessoa pedindo curtidas.
A soma das durações deve ficar a no máximo 5 % de ${duracaoSeg} segundos.`
}

const SEM_PESSOAS = `SEM PESSOAS, POR PADRÃO
- Nada de pessoas, rostos, mãos, multidões ou pesquisadores.
- A presença humana aparece pelo que ela deixa: estações, sondas, submarinos, veículos operados remotamente, satélites, instrumentos, pegadas, construções, luzes distantes, equipamentos ou destroços.
- Só quando uma figura for indispensável (escala, acontecimento histórico): uma ou no máximo duas, de costas ou em silhueta, pequenas no quadro, sem rosto e sem mãos visíveis. Nesse caso human_required é true, human_reason diz o motivo, e "people" não entra no negative_prompt da cena.`

const IDENTIDADE = `IDENTIDADE VISUAL
Estilo: ${QV_ESTILO}
- Documentário cinematográfico premium, realismo naturalista.
- Luz dramática, mas fisicamente plausível; profundidade atmosférica; texturas realistas.
- Cor controlada, com grão fino; composição limpa, de escala impressionante.
- Quadro 16:9 de um documentário científico de grande orçamento.
NUNCA: aparência de plástico, brilho artificial, HDR extremo, saturação excessiva, cara de videogame, fantasia, imagens de banco, fundos genéricos.

PALETAS POR TEMA
- Oceano e fossas: azul-petróleo profundo, preto abissal, feixes de luz fria de sonda, partículas em suspensão.
- Antártida e gelo: branco azulado, ciano de gelo antigo, cinza de tempestade, sol rasante pálido.
- Terra e vulcanismo: basalto escuro, ocre queimado, brasa alaranjada contida, luz difusa por cinzas.
- Espaço: preto profundo, luz solar dura e lateral, cinzas minerais, azul tênue de atmosfera.
- Desertos e civilizações antigas: areia dourada, terracota, sombra longa de fim de tarde, pó no ar.
- Florestas: verde úmido, terra escura, névoa matinal, luz filtrada pela copa.`

export const lista = (itens: string[]) => itens.map((item) => `- ${item}`).join('\n')

const COMPOSICAO = `MODOS VISUAIS (visual_mode)
${lista(Object.entries(MODOS_VISUAIS).map(([modo, uso]) => `${modo}: ${uso}.`))}

COMPOSIÇÃO SEM ARTEFATOS
- Um assunto principal e no máximo 3 elementos secundários.
- Uma direção principal de luz; perspectiva e escala coerentes.
- Espaço livre em volta do assunto para zoom e panorâmica.
- Nunca: enxames de objetos pequenos, reflexos contraditórios, interior e exterior ao mesmo tempo, simetria excessiva, elementos flutuando, escalas que não combinam.

VARIEDADE
- Nunca o mesmo tipo visual em 3 cenas seguidas.
- Alterne plano aberto, detalhe macro, vista aérea, corte científico, textura do ambiente e revelação.
- Cenas do mesmo ambiente têm o mesmo continuity_id.`

const PROMPTS_DE_IMAGEM = `PROMPTS DE IMAGEM (imagem_a, imagem_b, imagem_c)
Em inglês, nesta ordem: assunto nomeado com precisão; seu estado; o ambiente específico; as relações espaciais; enquadramento e ponto de vista; comportamento da câmera, quando importa; iluminação; atmosfera; detalhes físicos e texturas. Depois, estas duas frases:
"${FECHO_DE_ESTILO}"
"${FECHO_SEM_PESSOAS}" (sem "people" quando human_required é true)
- De 70 a 130 palavras de inglês descritivo e natural, nunca uma lista de palavras-chave.
- Prompts genéricos são proibidos: cada um diz qual formação, qual profundidade, qual estado físico e qual função narrativa.
RUIM: "A mysterious place with dramatic light and an interesting formation."
MODELO DE UM BOM: "[the exact formation, object or place that the narration names], [its physical state], in [the script's real environment, with depth, altitude or distance], [what stands beside, beneath or behind it], seen from [framing and point of view], [main light and where it comes from], [air, water or dust between camera and subject], [two or three real textures], so that the viewer grasps [the narrative function of this image]."`

const controleDeQualidade = ({ notasMinimas, maxTentativasQC }: ConfigQuorvel) => `CONTROLE DE QUALIDADE
Dê a cada cena quality_scores de 0 a 10. Mínimos:
${lista(Object.entries(notasMinimas).map(([nota, minimo]) => `${nota}: ${minimo}`))}
Uma cena abaixo de um mínimo é reescrita e avaliada de novo, no máximo ${maxTentativasQC} vezes.

MOVIMENTO
Uma sugestão por cena em motion_suggestion, escolhida entre: ${MOVIMENTOS.map((movimento) => `"${movimento}"`).join(', ')}.`

/** The answer that a channel's director gives, with one scene as its example. */
export const modeloDaResposta = (cena: {
  scene_id: string
  duracao_segundos: number
  negative_prompt: string
}): string =>
  JSON.stringify(
    {
      titulo: 'título do episódio',
      personagem: { nome: '', descricaoVisual: '' },
      cenas: [
        {
          numero: 1,
          scene_id: cena.scene_id,
          continuity_id: 'SEQ_A',
          narracao: 'trecho exato do roteiro, em português, que esta cena cobre',
          duracao_segundos: cena.duracao_segundos,
          visual_mode: 'LITERAL_DOCUMENTARY',
          human_required: false,
          human_reason: '',
          imagem_a: 'English prompt: wide shot, context',
          imagem_b: 'English prompt: detail, the central element of the narration',
          imagem_c: "English prompt: impact, the scene's visual conclusion",
          motion_suggestion: 'slow push-in',
          negative_prompt: cena.negative_prompt,
          quality_scores: {
            semantic_alignment: 9,
            visual_interest: 9,
            generation_stability: 9,
            continuity: 9,
            documentary_credibility: 9,
          },
        },
      ],
    },
    null,
    2,
  )

const resposta = (duracaoSeg: number) => `RESPOSTA
Responda somente com JSON válido, neste formato, com um objeto em "cenas" para cada cena, em ordem:
${modeloDaResposta({ scene_id: 'QV001', duracao_segundos: 12.4, negative_prompt: QV_NEGATIVE })}

CONFIRA ANTES DE RESPONDER
- As narrações cobrem o roteiro do começo ao fim, sem pular nem repetir nada.
- As durações somam ${duracaoSeg} segundos, com no máximo 5 % de diferença.
- Todo prompt tem de 70 a 130 palavras em inglês.
- Nenhum prompt é genérico.
- human_required está certo em todas as cenas.
- Toda nota alcança o seu mínimo.`

/** The instruction that turns a whole script into scenes with their image prompts. */
export const promptDoDiretor = (roteiro: string, palavras: number, duracaoSeg: number, config: ConfigQuorvel): string =>
  [
    ABERTURA,
    `ROTEIRO COMPLETO (leia inteiro antes de criar qualquer cena)\n"""\n${roteiro}\n"""`,
    ANALISE,
    parametrosDeTempo(palavras, duracaoSeg, config),
    SEM_PESSOAS,
    IDENTIDADE,
    COMPOSICAO,
    PROMPTS_DE_IMAGEM,
    controleDeQualidade(config),
    resposta(duracaoSeg),
  ].join('\n\n')
