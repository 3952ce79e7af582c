import type {
  IndiceBibliotecaEdicao,
  MotorSemanticoIdentidade,
  RelatorioAnaliseSemantica,
  RelatorioAnaliseTransicoes,
  TransicoesIdentidade,
} from '../biblioteca-edicao'
import type {
  MapaAdaptado,
  MapaEventosTemporais,
  ResultadoAnalise,
  TimelineSfxReferencia,
  VideoReferencia,
} from '../referencias'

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

export type RotasBibliotecasVisuais = RotasEdicaoVisual & RotasReferencias
