import type { Episodio, Tomada } from '../episodio'

export const NEGATIVE_HUMAN = [
  'no humans',
  'no people',
  'no person',
  'no human figures',
  'no silhouettes of people',
  'no faces',
  'no hands',
  'no characters',
  'no narrator',
  'no scientist',
  'no researcher',
  'no explorer',
  'no diver',
  'no body',
  'no humanoid figure',
  'no man',
  'no woman',
].join(', ')

/** What documentary images must not show, unless their shot says so itself. */
export const NEGATIVE_DOCUMENTARIO =
  'people, visible faces, close-up hands, crowds, distorted anatomy, generic stock photo, cartoon, anime, cheap CGI, text, letters, logo, watermark, blur'

/** Words for a 3D look, which a drawn episode must not have. The order counts. */
const TERMOS_3D = [
  /\b3D\s+render\b/gi,
  /\b3D\s+cinematic\b/gi,
  /\b3D\s+animated?\b/gi,
  /\b3D\s+illustration\b/gi,
  /\b3D\s+model\b/gi,
  /\bcel[-\s]shaded\s+3D\b/gi,
  /\bstylized\s+3D\b/gi,
  /\bsemi[-\s]realistic\s+3D\b/gi,
  /\bCGI\b/gi,
]

const TERMOS_DE_APARENCIA = /hair|outfit|wear|cloth|shirt|pants|jacket|dress|skin|color|colour|cap|hat|bag|shoes|boots/i

const QUALIDADE_FINANCAS = [
  'absolutely no text no words no letters no numbers no typography of any kind in image',
  'pure visual infographic only',
  'ultra HD 4K',
  'premium quality',
  'deep dark green #0B3D2E and gold #D4A017 palette',
  'no watermark',
  'no logo',
  NEGATIVE_HUMAN,
].join(', ')

const QUALIDADE_GERAL = [
  'ultra HD 4K',
  'premium cinematic quality',
  'deep dark green and gold color palette',
  'sophisticated professional visual',
  'no watermark',
  'no logo',
  'no copyright symbol',
  'if text visible in image write exclusively in Brazilian Portuguese (pt-BR) — absolutely no English words or characters visible in image',
  'no random characters',
  'no gibberish',
  NEGATIVE_HUMAN,
].join(', ')

/** Keeps a recurring character's looks; `texto` is the shot's own prompt. */
function dicaDoPersonagem({ estiloPrompt, personagem }: Episodio, texto: string): string {
  const descricao = personagem?.descricaoVisual ?? ''
  if (estiloPrompt === 'sticks') return descricao
  if (!/character/i.test(texto)) return ''
  // The description reads "Name (who it is): looks, looks, …"
  const [, ...resto] = descricao.split('):')
  const frases = resto
    .join('):')
    .split(',')
    .map((frase) => frase.trim())
    .filter(Boolean)
  const aparencia = frases.filter((frase) => TERMOS_DE_APARENCIA.test(frase))
  const escolhidas = aparencia.length ? aparencia : frases.slice(0, 4)
  return escolhidas.length ? `character if present: same ${escolhidas.join(', ')}` : ''
}

/** Whether an episode's prompts say all by themselves. Those written to a narration do, though their style is "padrao". */
export const temPromptsCompletos = ({ estiloPrompt, audioFirstPipeline }: Episodio): boolean =>
  estiloPrompt === 'quorvel' || Boolean(audioFirstPipeline)

/** The text that an engine gets for a shot. Documentary prompts are complete and go out as they stand. */
export function promptFinal(episodio: Episodio, tomada: Pick<Tomada, 'prompt' | 'descricao'>): string {
  const { estiloPrompt, estilo = '' } = episodio
  const original = tomada.prompt?.trim() || tomada.descricao?.trim() || ''
  if (temPromptsCompletos(episodio)) return original
  const texto = estilo.includes('2D animated')
    ? TERMOS_3D.reduce((limpo, termo) => limpo.replace(termo, '2D illustration'), original)
    : original
  const qualidade = estiloPrompt === 'financas' ? QUALIDADE_FINANCAS : QUALIDADE_GERAL
  return [texto, estilo, dicaDoPersonagem(episodio, texto), qualidade].filter(Boolean).join(', ')
}

/** The same shot always gets the same seed, so that a new image of it stays comparable. */
export const seedTomada = (numero: number, indiceTomada: number, base = 1000): number =>
  base + 10 * numero + indiceTomada
