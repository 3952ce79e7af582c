const GRAFICO = 'screen with an abstract colorful chart'

/** Things that carry letters, and what is drawn in their place; read from the first on. */
const SUBSTITUICOES_TEXTO: [procurado: string, troca: string][] = [
  ['(?:campaign )?posters?(?: with text)?', 'colorful decorative posters with abstract shapes'],
  ['(?:campaign )?banners?', 'plain colored fabric banners with abstract patterns'],
  ['(?:protest )?signs?|signage', 'plain solid-color placards'],
  ['newspapers?', 'folded gray paper sheets'],
  ['paperwork|documents?(?: with (?:visible )?text)?', 'plain paper sheets'],
  ['flyers?|pamphlets?', 'small plain colored papers'],
  ['whiteboards?(?: with writing)?', 'plain whiteboard'],
  ['chalkboards?(?: with text)?', 'plain chalkboard'],
  ['(?:nametags?|badges?)(?: with names?)?', 'plain unmarked badge'],
  ['book titles?|labeled', ''],
  [
    '(?:screens?|monitors?)(?: showing text| with data| displaying (?:data|charts?|numbers?|text)| with (?:an? )?(?:simple |abstract )*colorful chart)?',
    GRAFICO,
  ],
  ['wall plaques?', 'plain unmarked wall plaque'],
  ['(?:sponsor|brand) logos?', 'plain colored decal shape'],
  ['(?:license|number) plates?', 'plain unmarked plate'],
  ['clipboards?(?: with (?:notes|text))?', 'plain clipboard with blank paper'],
  ['notebooks?(?: with (?:writing|notes|text))?', 'plain closed notebook'],
  ['scoreboards?', 'abstract colorful scoreboard graphic with no readable numbers or text'],
]

/** What stands between quotation marks would be written into the picture. An apostrophe opens no quotation. */
const CITACOES = /(?<!\w)'[^']{1,60}'(?!\w)|["“][^"“”]{1,60}["”]/g

/** A text that already holds a replacement keeps it as it is: outfits come through here twice. */
const TROCAS = SUBSTITUICOES_TEXTO.map(([procurado, troca]): [RegExp, string] => [
  new RegExp(`\\b(?:${troca ? `${troca}|` : ''}${procurado})\\b`, 'gi'),
  troca,
])

/** Rewrites whatever makes an image model draw letters. */
export const sanitizeTextTriggers = (texto: string): string =>
  TROCAS.reduce((limpo, [procurado, troca]) => limpo.replace(procurado, troca), texto.replace(CITACOES, ''))

const NEGACAO = 'negação no prompt positivo — FLUX não processa como corte, processa como conceito'
const DEFEITO = 'vocabulário de defeito vazou pro prompt positivo'

/** What does harm anywhere in a prompt, and why. */
const TRECHOS_PROIBIDOS: [trecho: RegExp, motivo: string][] = [
  [/\bwith no readable numbers or text\b\s*/gi, NEGACAO],
  [/\bsame recurring\b\s*/gi, 'sem efeito no FLUX (sem memória entre gerações), só gasta tokens'],
  [/\bspecifically showing\b:?\s*/gi, 'virou prefixo de lista de compras de objetos'],
  [/\([^)]*\)\s*/g, 'parênteses/condicionais não são processáveis pelo FLUX'],
  [/\bblank\b\s*/gi, 'negação disfarçada — dispara tentativa de renderizar texto'],
  [/\bSeu Vairo\b\s*/gi, 'nome próprio nunca deve ir ao modelo de imagem'],
  [/\bbeard(?:ed)?\b\s*/gi, 'personagem não tem mais barba (FIX v4) — palavra não deve aparecer'],
  [/\bfingers?\b\s*/gi, 'vocabulário de mão/dedo no prompt positivo aumenta risco de mão deformada'],
  [/\bextra\b\s*/gi, 'vocabulário de defeito (extra membro/dedo) vazou pro prompt positivo'],
  [/\b(?:deformed|anatomy)\b\s*/gi, DEFEITO],
  [/\b(?:without|no)\s+/gi, NEGACAO],
]

/** Cleans a joined prompt of what image models render badly. `papel` names the episode in the log. */
export function limparPromptFinal(prompt: string, papel: string): string {
  let limpo = prompt
  for (const [trecho, motivo] of TRECHOS_PROIBIDOS) {
    limpo = limpo.replace(trecho, (achado) => {
      console.log(`[BRV][prompt][validacao] ${papel}: removido "${achado.trim()}" — ${motivo}`)
      return ' '
    })
  }
  return limpo
    .replace(/\s+/g, ' ')
    .replace(/(?:\s*,)+/g, ',')
    .replace(/^[\s,]+|[\s,]+$/g, '')
}
