import { PALAVRAS_POR_MINUTO_NARRADOR } from '@/comum/constantes'
import { montarBlocoMetaRoteiro } from './blocos/meta'
import { titulo } from './blocos/titulo'
import { divisaoSugerida } from './medidas'

/** How every image prompt ends, so that all pictures belong to one film. */
export const ESTILO_VISUAL_PADRAO =
  'ultra-realistic documentary photography, nature-documentary channel look, cinematic lighting, scientific accuracy, depth of field, ultra HD 4K, 16:9, no fantasy creatures, no stray reptiles, no monsters, no CGI beasts, no text, no watermark'

const FLUXO = `${titulo('Fluxo obrigatório em duas etapas')}
Etapa 1, pesquisa e parâmetros visuais, antes de escrever qualquer cena:
- Reúna fatos reais, verificáveis, e números precisos.
- Defina o AMBIENTE_OBRIGATORIO, o ambiente visual principal, em inglês. Exemplos: "deep ocean, total darkness"; "active volcano, ash clouds"; "outer space, distant stars"; "dense rainforest, humid mist".
- Liste as REFERENCIAS_VISUAIS: 6 a 10 elementos, animais ou objetos reais, cada um com nome científico ou próprio e um traço visual único. Exemplos: abismo, "anglerfish, glowing lure and needle teeth"; vulcão, "pahoehoe lava, ropy black crust".
- Fixe uma só paleta de cores e um só cenário para o vídeo inteiro.
Etapa 2, narrativa em quatro movimentos: apresentação do mundo, investigação, revelação, conclusão com reflexão.`

const PRECISAO = `${titulo('Precisão e coerência')}
Use só fatos verificáveis, nomes técnicos corretos e números precisos (profundidade, temperatura, distância, datas, valores). Mantenha uma ordem cronológica ou lógica coerente. Nunca invente dados, misture contextos incompatíveis ou acrescente elementos fictícios.

${titulo('Consistência visual')}
Uma paleta dominante desde o início; cenário, luz e escala coerentes entre cenas seguidas; transições naturais; todas as imagens parecem de um só episódio.`

const travaDeContexto = (tema: string) => `${titulo('Trava de contexto')}
Tema: "${tema}". Toda imagem fica no universo visual real e factual do tema.
Proibido em qualquer cena: dragões, monstros e criaturas fantásticas ou mitológicas; ficção científica, fantasia ou terror sobrenatural; répteis ou outros animais que não existem no tema.
Leia linguagem figurada ou dramática sempre de forma literal e realista. Exemplo, "o monstro de fogo acorda": errado "fire monster rising"; certo "volcanic eruption at night".
Estilo: fotografia documental realista, luz cinematográfica, sem CGI fantástico.
Todo prompt de imagem termina com, por extenso: "${ESTILO_VISUAL_PADRAO}".`

const TRAVA_DE_AMBIENTE = `${titulo('Trava de ambiente')}
A frase de "ambiente_obrigatorio" entra, literal, em toda imagem de toda cena. Proibido sair dele, salvo se a narração citar expressamente navio de pesquisa, sala de controle, laboratório ou cientistas em terra.
Ambiente submarino: nunca mostre a superfície vista de cima, praia, falésia, barcos ou horizonte. "Olhar para o mar" vira câmera olhando para cima, de dentro da água; quem observa de fora vira cientista dentro do submersível.

${titulo('Banco de referências visuais')}
Se a narração citar uma criatura só genericamente (criatura, ser, espécie, animal, vida), escolha um elemento de "referencias_visuais" neste modelo: "extreme macro photography of [reference and its trait], [ambiente_obrigatorio], sharp natural texture". Nunca invente criaturas fora das referências.

${titulo('Detecção da cena de chamada final')}
Antes das imagens de cada cena, procure na narração: "like", "curtir", "se inscrever", "inscreva-se", "comentar", "compartilhar", "sino", "próximo vídeo", "até a próxima", "te vejo na próxima". Se houver um, nada de imagem literal da chamada (ninguém pedindo like): reutilize o clímax visual do documentário, para a última imagem reforçar a ideia central. A trava de contexto vale nos dois casos.`

/** How scenes are timed and drawn, and the JSON that is answered. */
export function montarRegrasTecnicasDocumentario(duracaoSeg: number, numCenas?: number): string {
  const formato = {
    titulo: '...',
    ambiente_obrigatorio: 'deep ocean, total darkness',
    referencias_visuais: ['real name, unique visual trait'],
    personagem: { nome: 'Narrador', descricaoVisual: '' },
    duracao_total: duracaoSeg,
    cenas: [
      {
        numero: 1,
        duracao_segundos: 5,
        narracao: '...',
        imagens: ['prompt em inglês'],
        prompt_animacao: '...',
      },
    ],
  }
  return `${titulo('Regras técnicas')}
1. ${numCenas ? `EXATAMENTE ${numCenas} cenas` : 'Entre 6 e 16 cenas'}, ${duracaoSeg} segundos no total. Divisão sugerida: [${divisaoSugerida(duracaoSeg, numCenas)}].
2. Narração em português do Brasil falado, a ~${PALAVRAS_POR_MINUTO_NARRADOR} palavras por minuto.
3. Imagens por cena, pelo número de palavras da narração:
   até 15 palavras → 1 texto em "imagens", "duracao_segundos" 5
   16 a 35 palavras → 2 textos, 10
   36 palavras ou mais → 3 textos, 15
4. Regras visuais de cada imagem:
   a) Nenhuma figura humana, salvo se a narração citar uma pessoa expressamente; use veículos, sondas, criaturas reais, formações rochosas, bioluminescência ou fenômenos naturais.
   b) Cada imagem é uma miniatura de vídeo que provoca curiosidade ou choque.
   c) Nunca duas imagens seguidas com o mesmo enquadramento ou ambiente. Alterne escala gigante, vista aérea, close-up de um fenômeno, criatura, tecnologia.
   d) Cada imagem aumenta o impacto da anterior.
   e) Nas cenas com até 60 s de tempo acumulado, as imagens são ganchos visuais do mistério central, não ilustração literal das palavras.
5. Formato de cada imagem, em inglês: enquadramento único, elemento concreto da cena, frase de "ambiente_obrigatorio" e o final dado na trava de contexto.
6. Última cena: se a narração pedir like, inscrição ou compartilhamento, mostre o clímax visual do tema.

Responda SOMENTE com JSON válido, exatamente neste formato:
${JSON.stringify(formato)}`
}

/** What the first call asks for. */
export const montarPromptDocumentario = (tema: string, duracaoSeg: number, numCenas?: number): string =>
  [
    'Você dirige roteiros de vídeo profissionais e aplica a qualquer tema o rigor de pesquisa e a narrativa visual de um documentário de natureza.',
    `TEMA DO VÍDEO: "${tema}"`,
    montarBlocoMetaRoteiro(duracaoSeg, numCenas),
    FLUXO,
    PRECISAO,
    travaDeContexto(tema),
    TRAVA_DE_AMBIENTE,
    montarRegrasTecnicasDocumentario(duracaoSeg, numCenas),
    `TEMA: "${tema}"`,
  ].join('\n\n')
