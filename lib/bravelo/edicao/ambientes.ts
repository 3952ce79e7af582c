import { contemPalavra } from '@/comum/texto'

/** Where a scene plays, told by the words that name such a place. One that ends in "*" is a stem. */
const PADROES_AMBIENTE = {
  deserto: ['deserto', 'areia*', 'dunas?', 'saara', 'árid[oa]*', 'escaldante*', 'plan[íi]cie seca*'],
  floresta: ['floresta*', 'selva', 'árvores?', 'folhas?', 'mata', 'amaz[ôo]nia*', 'galho'],
  agua: ['lago', 'oceano', 'mar', 'água*', 'rio', 'onda*', 'mergulh*', 'aquátic*', 'natron', 'pântano*'],
  caverna: ['caverna*', 'gruta*', 'subterrâne*', 't[úu]nel*', 'profundezas?'],
  gelo: ['gelo', 'glacial*', 'congelad*', 'neve', 'ártico', 'ant[áa]rtic*', 'geleira*'],
  cidade: ['cidade*', 'urban[oa]*', 'rua', 'pr[ée]dios?', 'tr[áa]fego*', 'metr[óo]pole*'],
  espaco: ['espaço', 'cosmos', 'estelar*', 'gal[áa]xia*', 'universo', 'orbital*'],
  laboratorio: ['laborat[óo]rio*', 'cientista*', 'experimento*', 'pesquisa', 'microsc[óo]pio*'],
  historiaAntiga: [
    ...['antig[oa]', 'antiguidade*', 's[ée]culo*', 'civilizaç[ãa]o*', 'ru[íi]nas?', 'arqueol[óo]gic*'],
    'mil[êe]nios?',
  ],
  tempestade: ['tempestade*', 'furac[ãa]o*', 'trov[ãa]o*', 'vendaval*'],
  vulcao: ['vulc[ãa]o*', 'lava', 'magma', 'erup[çc][ãa]o*', 'vulc[âa]nic*'],
} satisfies Record<string, string[]>

/** "generico" where nothing tells. */
export type Ambiente = keyof typeof PADROES_AMBIENTE | 'generico'

const PALAVRAS_POR_AMBIENTE = Object.entries(PADROES_AMBIENTE).map(
  ([ambiente, palavras]) => [ambiente as Ambiente, palavras.map((palavra) => [palavra])] as const,
)

/** The environment of which a text names most; each word counts once. */
export function detectarAmbiente(texto: string): Ambiente {
  let melhor: { ambiente: Ambiente; nomeadas: number } = { ambiente: 'generico', nomeadas: 0 }
  for (const [ambiente, palavras] of PALAVRAS_POR_AMBIENTE) {
    const nomeadas = palavras.filter((palavra) => contemPalavra(texto, palavra)).length
    if (nomeadas > melhor.nomeadas) melhor = { ambiente, nomeadas }
  }
  return melhor.ambiente
}

export const comoAmbiente = (id: string | null): Ambiente =>
  id !== null && Object.hasOwn(PADROES_AMBIENTE, id) ? (id as Ambiente) : 'generico'
