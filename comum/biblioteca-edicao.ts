/** The folders of the editing library, by the label that each bears on the disk. */
export const CATEGORIAS_EDICAO = {
  backgrounds: 'Backgrounds',
  'efeitos-sonoros': 'Efeitos sonoros',
  'elementos-visuais': 'Elementos visuais',
  overlays: 'Overlays',
  texturas: 'Texturas',
  transicoes: 'Transições',
} as const

export type CategoriaBibliotecaEdicao = keyof typeof CATEGORIAS_EDICAO

/** What a file of the editing library holds; null where its kind has no such thing or it can't be read. */
export interface MedidasArquivoEdicao {
  duracaoSeg: number | null
  largura: number | null
  altura: number | null
  fps: number | null
  temAlfa: boolean | null
  compativelFFmpeg: boolean
  erro: string | null
}

export interface ItemBibliotecaEdicao extends MedidasArquivoEdicao {
  caminho: string
  nome: string
  categoria: CategoriaBibliotecaEdicao
  /** In lower case, with its dot. */
  extensao: string
  /** "16:9" */
  proporcao: string | null
  tamanhoBytes: number
  /** What the file shows or sounds like, by its name. */
  tags: string[]
  mtimeMs: number
}

export interface IndiceBibliotecaEdicao {
  pasta: string
  itens: ItemBibliotecaEdicao[]
  contagemPorCategoria: Record<CategoriaBibliotecaEdicao, number>
  invalidos: { nome: string; caminho: string; erro: string }[]
  /** When the indexing began: the version that everything derived from the index names. */
  ultimaAtualizacao: string
}

/** What every vetted file says of itself. */
interface Veredito {
  aprovada: boolean
  /** The first rule that the file breaks; null when it is approved. */
  motivoRejeicao: string | null
}

/** "alfa": laid over the picture by its own transparency. "blend-suave": mixed in faintly. */
export type TecnicaSemantica = 'alfa' | 'blend-suave'

export interface ItemAnaliseSemantica
  extends Veredito,
    Pick<
      ItemBibliotecaEdicao,
      'caminho' | 'nome' | 'categoria' | 'extensao' | 'largura' | 'altura' | 'duracaoSeg' | 'tags'
    > {
  tecnica: TecnicaSemantica | 'indefinida'
}

export interface RelatorioAnaliseSemantica {
  totalAnalisados: number
  aprovados: ItemAnaliseSemantica[]
  rejeitados: ItemAnaliseSemantica[]
}

/** The moments of a film that have an overlay of their own, in the order in which these are chosen. */
export type ChavePadraoSemantico =
  | 'localizacao'
  | 'dataEpoca'
  | 'destaqueNumero'
  | 'explicacaoTecnica'
  | 'atmosferaTensao'
  | 'revelacao'
  | 'mudancaBloco'

export interface PadraoSemantico {
  padrao: ChavePadraoSemantico
  /** Null: no file was good enough, and `fallback` says what happens then. */
  caminho: string | null
  nome: string | null
  categoria: CategoriaBibliotecaEdicao | null
  tecnica: TecnicaSemantica | null
  duracaoSeg: number
  opacidade: number
  intensidade: 'baixa' | 'media'
  motivo: string
  regrasDeUso: string
  fallback: string
}

export interface MotorSemanticoIdentidade {
  versao: 1
  geradaEm: string
  padroes: Record<ChavePadraoSemantico, PadraoSemantico>
  totalAnalisados: number
  rejeitados: { nome: string; caminho: string; categoria: CategoriaBibliotecaEdicao; motivo: string }[]
}

/** "flash-tela-preta": its light is added to the picture. "matte-luma": its black and white wipe one picture away. */
export type TecnicaTransicao = 'flash-tela-preta' | 'matte-luma'

export interface ItemAnaliseTransicao
  extends Veredito,
    Pick<
      ItemBibliotecaEdicao,
      'caminho' | 'nome' | 'extensao' | 'largura' | 'altura' | 'fps' | 'duracaoSeg' | 'proporcao' | 'compativelFFmpeg'
    > {
  tecnica: TecnicaTransicao | 'chromakey' | 'indefinida'
  /** The part of its length that is black, from 0 to 1; null: not measured. */
  taxaPretoPct: number | null
}

export interface RelatorioAnaliseTransicoes {
  totalAnalisadas: number
  aprovadas: ItemAnaliseTransicao[]
  rejeitadas: ItemAnaliseTransicao[]
}

export interface TransicaoIdentidade {
  categoria: 'discreta' | 'revelacao' | 'mudancaBloco'
  /** Null: no clip, and `fallback` says what happens then. */
  caminho: string | null
  nome: string | null
  tecnica: TecnicaTransicao | null
  duracaoSeg: number | null
  intensidade: 'baixa' | 'media' | 'alta'
  motivo: string
  regrasDeUso: string
  fallback: string
}

export interface TransicoesIdentidade {
  versao: 1
  geradaEm: string
  ultimaAtualizacaoIndicePack: string
  transicaoDiscretaOficial: TransicaoIdentidade
  transicaoRevelacaoOficial: TransicaoIdentidade
  transicaoMudancaBlocoOficial: TransicaoIdentidade
  totalAnalisadas: number
  rejeitadas: { nome: string; caminho: string; motivo: string }[]
}
