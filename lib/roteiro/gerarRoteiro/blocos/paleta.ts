/** The colours of every panel; `claro` names the light one. */
export const montarPaleta = (claro: string): string =>
  `Paleta obrigatória: verde-escuro #0B3D2E, dourado #D4A017, ${claro}, cinza-escuro e laranja suave.`

export const TEXTO_NAS_IMAGENS =
  'Texto visível na imagem, só em português do Brasil (pt-BR). Proibidos: texto visível em inglês, caracteres aleatórios, palavras inventadas, logotipos e dados falsos.'
