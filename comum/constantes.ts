/** Size of every image, clip and video, in pixels. */
export const LARGURA = 1280
export const ALTURA = 720
export const FPS = 30

/** How long one still image stays on screen unless a scene says otherwise. */
export const SEGUNDOS_POR_IMAGEM = 5

export const PALAVRAS_POR_MINUTO_NARRADOR = 145

/** The long-story channel speaks slowly and holds its pictures longer. */
export const LN_PALAVRAS_POR_MINUTO = 115
export const LN_MIN_DURACAO_CENA_SEG = 5
