interface EstiloDeImagem {
  /** Joined to every shot of an episode. */
  estilo: string
  /** Tells a text model how to write the image prompts of a scene. */
  instrucaoPrompt: string
}

const VISUAL_2D =
  '2D semi-realistic graphic-novel look, highly detailed, cinematic, gritty texture, dramatic chiaroscuro with strong directional lights and long projected shadows, desaturated palette with sharp contrast between cold blue screen light and warm amber tungsten accents, suspense, espionage and conspiracy mood, no text, no watermark, 16:9'

const VISUAL_3D =
  '3D cinematic animated documentary, stylised cel-shaded render with hand-painted texture, dark moody lighting, high contrast, volumetric light, no photorealism, no text, no watermark, 16:9'

export const ESTILOS = {
  '2d': {
    estilo: VISUAL_2D,
    instrucaoPrompt: `Write every image prompt in English. The scene's two shots are two keyframes that the video crossfades.
- Shot A is the start of the action: wide or medium shot, initial pose.
- Shot B is the action advanced: final pose; it may be a close-up or a revealing angle, never the same instant reframed.
- Both shots have this look: ${VISUAL_2D}.
- Copy the protagonist's token word for word from "descricaoVisual" into both prompts.
- Same setting in both shots, simple background, at most two or three focal elements, no crowds; one man alone, who is the protagonist.
- Hands only in easy poses: arms crossed, hand on the desk or on the chin, holding one large simple object. Never fingers, complex gestures, typing or writing up close, two hands on a small object, or a pointing finger in the foreground. Frame typing or writing so that the hands stay small or hidden.
- Describe objects plainly and in their right orientation.
- End every prompt with: "detailed, cinematic, gritty, dramatic shadows, 16:9".`,
  },
  '3d': {
    estilo: VISUAL_3D,
    instrucaoPrompt: `Para cada tomada, escreva um prompt de imagem em inglês que siga estas oito regras contra deformações:
1. Comece com o token do protagonista, copiado palavra por palavra de "descricaoVisual".
2. No máximo um ou dois personagens, sem multidões.
3. Mãos sempre fáceis de desenhar: braços cruzados, mão na mesa ou no queixo, ou segurando um único objeto grande e simples. Nunca dedos em destaque, gestos complexos, digitação ou escrita de perto, duas mãos num objeto pequeno ou dedo apontando em primeiro plano. Se alguém digita ou escreve, enquadre de modo que as mãos fiquem pequenas ou escondidas.
4. Poses naturais e estáticas, sem movimento corporal complexo nem braço esticado isolado.
5. Nenhum texto, letra ou número visível.
6. No máximo dois ou três elementos focais.
7. Visual: "${VISUAL_3D}".
8. Termine sempre com: "clean composition, correct anatomy, sharp focus, high quality render, 16:9".`,
  },
  foto: {
    estilo:
      'photorealistic stock-photo background without people or human figures, soft natural light, 35 mm lens, shallow depth of field, candid documentary look, muted earthy palette of beige, warm brown, sage green and grey, clean negative space on one side for a character overlay, high resolution, 4k, no text, no watermark',
    instrucaoPrompt: `Para cada tomada, escreva em "prompt", em inglês, um fundo fotorrealista:
- um lugar real e reconhecível;
- luz natural suave, levemente dessaturada, lente 35 mm, pouca profundidade de campo;
- paleta terrosa: bege, marrom quente, verde-sálvia, cinza;
- nenhuma pessoa, rosto, figura ou membro do corpo, pois o personagem é sobreposto à parte;
- espaço negativo limpo de pelo menos 40% da largura em um dos lados;
- termine sempre com: "clean empty space for character overlay, photorealistic, 4k".
Em "descricao", em português, escreva as instruções da sobreposição nesta forma fixa, seguidas da descrição do lugar: "[LADO LIVRE: esquerda, direita ou centro] [POSE: pose do personagem] [EXPRESSÃO: expressão do personagem] lugar".`,
  },
  quorvel: {
    estilo:
      'premium scientific cinematic documentary realism, restrained natural colour grading, strong atmospheric depth, soft directional light, subtle film grain, clean focused composition, physically coherent, 16:9, no visible people, faces, hands, text, logos or watermark',
    instrucaoPrompt: `Write every image prompt in English, as 70 to 130 words of natural description, never as a list of keywords. Follow these eleven elements in order:
1. the main subject, precisely named;
2. its state;
3. the specific environment;
4. the spatial relation of the elements;
5. shot type and camera angle;
6. lens behaviour, when relevant;
7. lighting;
8. atmosphere;
9. physical details and textures;
10. this sentence: "Premium scientific documentary realism with restrained natural colour grading and subtle film grain.";
11. this sentence at the end: "No visible people, faces, hands, text, logos or watermark."
Generic descriptors such as "beautiful", "mysterious" or "epic" are forbidden. Every prompt must name a specific formation, depth, physical state, framing, spatial relation, narrative function and lighting.`,
  },
  thumb: {
    estilo:
      'minimalist stick-figure cartoon on a flat white background, round head, dot eyes, thin black lines, flat bright colours on the key elements only, no shading, no realism, bold clean composition with large negative space and one focal point, no text, no watermark, 16:9, built like a video thumbnail for a high click rate',
    instrucaoPrompt: `Para cada tomada, escreva um prompt em inglês no estilo de miniatura minimalista, com estas dez regras:
1. O personagem é sempre um boneco palito com expressão simples.
2. Cabelo preto simples, rabiscado, ou um único acessório simbólico.
3. Fundo branco limpo ou muito claro.
4. Cores chapadas e vivas só nos elementos principais.
5. Uma única ideia focal por imagem.
6. O personagem fica à esquerda ou à direita, em pose simples: apontando, apresentando ou reagindo.
7. Sem realismo, anatomia, textura ou sombra complexa.
8. Opcional: um texto curto, de uma a quatro palavras, em fonte simples e grossa.
9. Visual: "flat cartoon, thin black lines, flat bright colours".
10. Termine sempre com: "high click rate thumbnail, readable on a phone screen, 16:9".`,
  },
} satisfies Record<string, EstiloDeImagem>

/** For whoever chose no style, and for a style without a text. */
export const ESTILO_PADRAO =
  'simple amateur stick-figure drawing, like made in a basic paint program, white background, thick black outlines, flat colours, no shading, nothing realistic'
