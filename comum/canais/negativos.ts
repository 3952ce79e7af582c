import { DEFEITOS_DE_ANATOMIA, DEFEITOS_DE_OBJETOS } from '../imagens/defeitos'

const PESSOAS = ['people', 'crowds']

const DOCUMENTARIO = [
  ...PESSOAS,
  'visible faces',
  'close-up hands',
  'bad anatomy',
  'distorted objects',
  'wrong perspective',
  'inconsistent lighting',
  'flat lighting',
  'random objects',
  'stock photo look',
  'staged scene',
  'cartoon',
  'anime',
  'illustration',
  'video game render',
  'plastic texture',
  'oversaturated colors',
  'excessive HDR',
  'text',
  'letters',
  'numbers',
  'captions',
  'subtitles',
  'logo',
  'watermark',
  'signature',
  'user interface',
  'collage',
  'split screen',
  'map with labels',
  'infographic',
  'cluttered composition',
  'low resolution',
  'blurry',
  'pixelated',
  'jpeg artifacts',
  'noise',
]

const REALISMO = [
  'photo',
  'photorealistic',
  'realistic skin',
  '3d render',
  'cgi',
  'cinematic lighting',
  'depth of field',
  'bokeh',
  'lens flare',
  'real sky',
  'real water',
  'realistic shadows',
  'hyperdetailed texture',
  'film grain',
  'studio lighting',
  'glossy surface',
  'volumetric light',
]

const DEFEITOS: string[] = [...DEFEITOS_DE_ANATOMIA, ...DEFEITOS_DE_OBJETOS]
const juntar = (termos: string[]) => termos.join(', ')

export const NEGATIVO_DOCUMENTARIO = juntar([...DOCUMENTARIO, ...DEFEITOS])

export const NEGATIVO_FINANCEIRO = juntar([
  ...DOCUMENTARIO.filter((termo) => termo !== 'random objects'),
  'neon colors',
  'generic crypto aesthetic',
  ...DEFEITOS,
])

export const NEGATIVO_DESENHO = juntar([...REALISMO, ...DEFEITOS.filter((termo) => termo !== 'floating object')])

/** The same list for images that must show people. */
export const comPessoas = (negativo: string): string =>
  juntar(negativo.split(', ').filter((termo) => !PESSOAS.includes(termo)))
