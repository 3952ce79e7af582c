import { montarPaleta, TEXTO_NAS_IMAGENS } from './blocos/paleta'
import { titulo } from './blocos/titulo'

const SEM_PESSOAS =
  'no people, no faces, no portraits, no characters, no scientists, no researchers, no explorers, no offices, no silhouettes, no hands, no bodies, no humanoid figures'

const PREFIXO =
  'premium cinematic financial documentary, ultra HD 4K, dominant dark green #0B3D2E, gold #D4A017 accents, dramatic lighting'

/** The first minute shows a mystery that grows, before pictures follow the narration. */
export const GANCHO_VISUAL = `${titulo('Gancho visual dos primeiros 60 segundos')}
Primeiro defina o mistério central do vídeo e o elemento que estaria na miniatura dele.
São cenas de gancho aquelas em que o tempo acumulado, com a própria cena, chega a no máximo 60 s. Nelas, este sistema substitui as regras normais de assunto e sequência das imagens: juntas, elas formam um trailer visual do mistério central, em escala crescente, nunca uma ilustração das palavras narradas.
Conte as imagens desde o início do vídeo:
- 1 a 3: um cenário geral misterioso;
- 4 a 6: um fenômeno ou uma estrutura em grande escala;
- 7 a 9: uma criatura ou sombra de escala impossível, que cresce nas seguintes;
- a última do gancho: o maior mistério do vídeo.
Exemplo para um tema de oceano. Proibido: pessoas, cientistas, escritórios, ilustração literal. Permitido: cenários vastos, criaturas desfocadas, fenômenos, estruturas não mapeadas, tecnologia sem tripulação e mapas com regiões marcadas "UNKNOWN", a única palavra em inglês que pode aparecer.`

/** How the pictures of each scene are found and written. */
export const IMAGENS_SEM_PESSOAS = `${titulo('Imagens: documentário cinematográfico')}
1. Nenhuma figura humana. Uma pessoa só aparece quando a narração da cena a nomeia expressamente, e então como elemento minúsculo e secundário. Para dar escala, use submersíveis, sondas, drones, navios, satélites, torres, árvores gigantes ou montanhas. Todo prompt do episódio termina com esta lista, por extenso: "${SEM_PESSOAS}".
2. Miniatura: toda imagem, com o vídeo pausado, funciona como miniatura que provoca curiosidade, choque ou mistério.
3. Sem repetição: duas imagens seguidas nunca têm o mesmo enquadramento, cenário, emoção, composição, tipo de criatura ou fundo genérico. Alterne: vista aérea → close-up extremo → câmera baixa → corte transversal → plano geral → detalhe macro → vista orbital.
4. Progressão: cada imagem supera a anterior; a cada 2 ou 3 imagens crescem o impacto, a escala ou o mistério.

Antes de criar as imagens de uma cena, interprete a narração em seis pontos: significado real; contexto; emoção predominante; escala (micro, humana, planetária ou cósmica); metáforas implícitas; conceitos visuais.
Nunca ilustre a frase ao pé da letra. Narração: "O dinheiro escorre pelos dedos." Errado: "coins falling between fingers". Certo: "a vast dam of gold coins leaking through a thin crack at night".
Proibido nas imagens: cenas genéricas sem relação com o tema e objetos deformados. ${TEXTO_NAS_IMAGENS} Também são proibidas marcas-d'água.
${montarPaleta('off-white')} O laranja é só acento.
Visual obrigatório: documentário financeiro cinematográfico premium, em ultra HD 4K, dominado pelo verde-escuro com detalhes dourados e luz dramática. Onde o tema tocar dinheiro, trabalho ou poder, use cofres, moedas, barras de ouro, pregões vazios, contratos sem texto e fachadas de bancos. As imagens contam a história sozinhas e têm continuidade entre as cenas.

Três painéis por cena, em inglês:
- "imagem_a", estabelecimento: "${PREFIXO}, establishing shot of [the theme's concept, never the narrator], [setting]"
- "imagem_b", close-up semântico: "${PREFIXO}, close-up of [the most charged element that the narration names], [its unique trait]"
- "imagem_c", impacto final: "${PREFIXO}, closing impact shot of [the consequence], [scale], [conclusive atmosphere]"
Cada cena traz ainda "significado" (uma frase), "emocao", "conceitos_visuais" (3 a 6 conceitos) e "prompt_animacao" (um movimento de câmera de 5 segundos para "imagem_a", em inglês).`
