// What image models draw badly. Entries are whole words or phrases, as `contemPalavra` reads them.

/** They make the picture show letters. */
export const GATILHOS_TEXTO = [
  'signs?',
  'banners?',
  'posters?',
  'billboards?',
  'logos?',
  'brands?',
  'titles?',
  'titled',
  'labell?ed',
  'certificates?',
  'diplomas?',
  'congress',
  'channel name',
  'labels?',
  'blank',
  'packaging',
  'tickers?',
  'spreadsheets?',
  'terminal',
  'monitors',
  'screens',
  'multiple monitor',
  'multiple screen',
  'panel',
  'stickers?',
  'board with',
  'wall with letters',
  'newspapers?',
  'headlines?',
  'magazines?',
  'documents?',
  'paperwork',
  'flyers?',
  'pamphlets?',
  'whiteboards?',
  'chalkboards?',
  'nametags?',
  'badges?',
  'receipts?',
  'invoices?',
]

export const LUZ_DINAMICA = ['flashing', 'glowing', 'beam', 'rays', 'neon', 'laser', 'lens flare']

export const PALAVRAS_MAO = ['hands?', 'fingers?', 'fists?']

export const MULTIPLOS_OBJETOS = [
  'in each hand',
  'holding two',
  'both hands holding',
  'holding multiple',
  'holding several',
  'jars? of coins',
  'scattered coins',
  'scattered pills',
  'scattered cards',
]

export const POSES_BRACO = ['stretching arm', 'arm raised', 'reaching up', 'waving']

/** The protagonist is never named: a noun would be drawn as one more person. */
export const SUBSTANTIVOS_PESSOA = ['man', 'woman', 'person', 'investor', 'character', 'guy', 'male', 'female']

export const CONTATO_FISICO = [
  'handshake',
  'hand shake',
  'shaking hands',
  'shakes hands',
  'high-fiving',
  'high five',
  'hugging',
  'hugs?',
  'embracing',
  'embrace',
  'hands touching',
  'handing over',
  'passing \\w+ to (?:him|her|them)',
]

export const VERBOS_INTERACAO = ['talking with', 'greeting', 'teaching']

/** Clothes belong to the character, not to the scene. */
export const ROUPA_PROIBIDA = [
  'helmet',
  'hard ?hat',
  'safety vest',
  'vest',
  'hat',
  'cap',
  'uniform',
  'apron',
  'jacket',
  'coat',
  'badge',
  'hood',
  'headgear',
  'beanie',
]

export const PALAVRAS_GRUPO = ['group', 'crowd', 'audience', 'individuals', 'people']

export const QUALIFICADORES_DISTANCIA = ['blurred', 'out of focus', 'distant', 'far in the distance']

export const PALAVRAS_CABELO = ['hairs?', 'hairstyles?']

export const OBJETOS_TEMPO = ['clock', 'watch', 'hourglass', 'stopwatch', 'calendar']
