import type {
  IndiceBibliotecaEdicao,
  MotorSemanticoIdentidade,
  RelatorioAnaliseSemantica,
  RelatorioAnaliseTransicoes,
  TransicoesIdentidade,
} from '../biblioteca-edicao'
import type { FaixaBiblioteca, FaixaSonora, ImagemMarcaDagua, SfxClassificado } from '../bibliotecas'
import type { TipoSfx } from '../edicao'
import type {
  MapaAdaptado,
  MapaEventosTemporais,
  ResultadoAnalise,
  TimelineSfxReferencia,
  VideoReferencia,
} from '../referencias'

export interface BibliotecaSfx {
  pasta: string
  total: number
  /** The effects in the folder of each kind. */
  tipos: { id: TipoSfx; label: string; faixas: FaixaBiblioteca[] }[]
  todos: (FaixaBiblioteca & { tipoPasta: TipoSfx | null })[]
  /** The files that cannot be read. */
  falhas: { nome: string; caminho: string; erro: string }[]
}

export interface BibliotecaMusica {
  pasta: string
  total: number
  faixas: FaixaSonora[]
}

interface RotasSfx {
  'GET /api/sfx/biblioteca': { resposta: BibliotecaSfx }
  /** Chooses another folder. */
  'POST /api/sfx/biblioteca': { corpo: { pasta: string }; resposta: { ok: true } & BibliotecaSfx }
  'GET /api/sfx/indice': { resposta: { itens: SfxClassificado[] } }
  /** Listens to what is new or has changed. */
  'POST /api/sfx/indice': { resposta: { ok: true; itens: SfxClassificado[] } }
  /** Null takes back what was said by hand. */
  'POST /api/sfx/categoria': {
    corpo: { caminho: string; categoria: TipoSfx | null }
    resposta: { ok: true; caminho: string; categoria: TipoSfx | null }
  }
}

interface RotasMusica {
  'GET /api/musica/biblioteca': { resposta: BibliotecaMusica }
  /** Chooses another folder. */
  'POST /api/musica/biblioteca': { corpo: { pasta: string }; resposta: { ok: true } & BibliotecaMusica }
  /** Any sound of the disk, to listen to. It refuses in plain text. */
  'GET /api/musica/preview': { consulta: { caminho: string }; resposta: Blob }
}

export type RotasBibliotecas = RotasSfx & RotasMusica

interface IdentidadeSemantica {
  identidade: MotorSemanticoIdentidade
  relatorio: RelatorioAnaliseSemantica
}

interface IdentidadeTransicoes {
  identidade: TransicoesIdentidade
  relatorio: RelatorioAnaliseTransicoes
}

/** The editing library and the files that every film takes from it. */
interface RotasEdicaoVisual {
  /** Null: the library was never indexed. */
  'GET /api/biblioteca-edicao': { resposta: { pasta: string; indice: IndiceBibliotecaEdicao | null } }
  /** Indexes the library, in another folder where one is given. */
  'POST /api/biblioteca-edicao': { corpo: { pasta?: string }; resposta: { ok: true; indice: IndiceBibliotecaEdicao } }
  'GET /api/motor-semantico/analisar': { resposta: IdentidadeSemantica }
  /** Looks at the files anew; `forcar` also chooses anew. */
  'POST /api/motor-semantico/analisar': { corpo: { forcar?: boolean }; resposta: IdentidadeSemantica }
  'GET /api/transicoes-identidade/analisar': { resposta: IdentidadeTransicoes }
  'POST /api/transicoes-identidade/analisar': { corpo: { forcar?: boolean }; resposta: IdentidadeTransicoes }
}

interface BibliotecaReferencias {
  pasta: string
  itens: VideoReferencia[]
}

/** Films that the user admires, and what a project takes over from them. */
interface RotasReferencias {
  'GET /api/referencia-videos': { resposta: BibliotecaReferencias }
  /** Copies a film of the disk into the folder. */
  'POST /api/referencia-videos': {
    corpo: { caminho: string }
    resposta: { ok: true; caminhoFinal: string } & BibliotecaReferencias
  }
  'DELETE /api/referencia-videos': { corpo: { caminho: string }; resposta: { ok: true } & BibliotecaReferencias }
  /** The form carries the film in the field `arquivo`. */
  'POST /api/referencia-videos/upload': {
    corpo: FormData
    resposta: { ok: true; caminhoFinal: string } & BibliotecaReferencias
  }
  /** It refuses in plain text. */
  'GET /api/referencia-videos/preview': { consulta: { caminho: string }; resposta: Blob }
  'POST /api/referencia-videos/analisar': {
    corpo: { caminhos: string[] }
    resposta: { resultados: ResultadoAnalise[] }
  }
  'POST /api/referencia-videos/mapa-temporal': {
    corpo: { caminho: string; janelaSeg?: number }
    resposta: { mapa: MapaEventosTemporais }
  }
  'POST /api/perfis-edicao/mapa-adaptado': {
    corpo: { caminho: string; slug: string; janelaSeg?: number }
    resposta: { mapaReferencia: MapaEventosTemporais; mapaAdaptado: MapaAdaptado }
  }
  'GET /api/quorvel/timeline-sfx-referencia': {
    consulta: { slug: string }
    resposta: { slug: string; timeline: TimelineSfxReferencia | null }
  }
  /** Changes one event; null takes back the file that the user has chosen. */
  'POST /api/quorvel/timeline-sfx-referencia': {
    corpo: {
      slug: string
      eventoId: string
      arquivoEscolhido?: string | null
      volumePercent?: number
      ajusteTimingMs?: number
    }
    resposta: { ok: true; timeline: TimelineSfxReferencia }
  }
}

interface BibliotecaMarcasDagua {
  pasta: string
  itens: ImagemMarcaDagua[]
}

/** The images that the user may lay over a video. */
interface RotasMarcasDagua {
  'GET /api/marca-dagua/imagens': { resposta: BibliotecaMarcasDagua }
  /** Copies an image of the disk into the folder. */
  'POST /api/marca-dagua/imagens': {
    corpo: { caminho: string }
    resposta: { ok: true; caminhoFinal: string } & BibliotecaMarcasDagua
  }
  'DELETE /api/marca-dagua/imagens': { corpo: { caminho: string }; resposta: { ok: true } & BibliotecaMarcasDagua }
  /** The form carries the image in the field `arquivo`. `aviso`: it has no transparency. */
  'POST /api/marca-dagua/imagens/upload': {
    corpo: FormData
    resposta: { ok: true; caminhoFinal: string; aviso?: string } & BibliotecaMarcasDagua
  }
  /** An image of the folder, or the one that a project's video is marked with. It refuses in plain text. */
  'GET /api/marca-dagua/imagens/preview': { consulta: { caminho: string } | { slug: string }; resposta: Blob }
}

export type RotasBibliotecasVisuais = RotasEdicaoVisual & RotasMarcasDagua & RotasReferencias
