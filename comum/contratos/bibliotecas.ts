import type {
  IndiceBibliotecaEdicao,
  MotorSemanticoIdentidade,
  RelatorioAnaliseSemantica,
  RelatorioAnaliseTransicoes,
  TransicoesIdentidade,
} from '../biblioteca-edicao'

interface IdentidadeSemantica {
  identidade: MotorSemanticoIdentidade
  relatorio: RelatorioAnaliseSemantica
}

interface IdentidadeTransicoes {
  identidade: TransicoesIdentidade
  relatorio: RelatorioAnaliseTransicoes
}

/** The editing library and the files that every film takes from it. */
export interface RotasBibliotecasVisuais {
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
