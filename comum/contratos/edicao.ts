import type { EscolhaFaixaAutomatica } from '../bibliotecas'
import type { ConfigEdicaoResolvida, ResumoEdicao, SecaoEdicao, SecoesEdicao } from '../edicao'
import type { RespostaTemposPalavras } from '../narracao'
import type { TRANSICAO_DESCRICOES } from '../transicoes'

export interface ConfigLida<S extends SecaoEdicao> {
  slug: string
  config: SecoesEdicao[S]
}

export interface ConfigGravada<S extends SecaoEdicao> extends ConfigLida<S> {
  ok: true
}

/** A section is stored whole: send the record that was read, with the change in it. */
interface PedidoConfig<S extends SecaoEdicao> {
  slug: string
  config: SecoesEdicao[S]
}

/** The settings of one project. */
interface RotasSecoes {
  'GET /api/abertura/config': { consulta: { slug: string }; resposta: ConfigLida<'abertura'> }
  'POST /api/abertura/config': { corpo: PedidoConfig<'abertura'>; resposta: ConfigGravada<'abertura'> }
  'GET /api/assinatura/config': {
    consulta: { slug: string }
    resposta: ConfigLida<'assinatura'> &
      Pick<ConfigEdicaoResolvida, 'origemPerfilCanal'> & { origem: 'projeto' | 'canal' | 'nenhuma' }
  }
  'POST /api/assinatura/config': { corpo: PedidoConfig<'assinatura'>; resposta: ConfigGravada<'assinatura'> }
  /** What the project has stored, not what its video is made with. */
  'GET /api/legendas/config': {
    consulta: { slug: string }
    resposta: ConfigLida<'legenda'> & {
      srtDisponivel: boolean
      /** Whether the times of the single words are known. */
      speedDisponivel: boolean
      speedIndisponivelMotivo: Extract<RespostaTemposPalavras, { disponivel: false }>['motivo'] | null
    }
  }
  'POST /api/legendas/config': { corpo: PedidoConfig<'legenda'>; resposta: ConfigGravada<'legenda'> }
  'GET /api/marca-dagua/config': {
    consulta: { slug: string }
    /** Null: no image is chosen. */
    resposta: ConfigLida<'marcaDagua'> & { arquivoDisponivel: boolean | null }
  }
  'POST /api/marca-dagua/config': {
    /** `salvarComoPadrao` also makes it the user's default. */
    corpo: PedidoConfig<'marcaDagua'> & { salvarComoPadrao?: boolean }
    resposta: ConfigGravada<'marcaDagua'> & { avisoArquivo: string | null; salvoComoPadrao: boolean }
  }
  'GET /api/musica/config': {
    consulta: { slug: string }
    /** Null: no track is chosen by hand. */
    resposta: ConfigLida<'musica'> & { arquivoManualDisponivel: boolean | null }
  }
  'POST /api/musica/config': {
    corpo: PedidoConfig<'musica'>
    resposta: ConfigGravada<'musica'> & { avisoArquivo: string | null }
  }
  'POST /api/musica/escolher-automatica': { corpo: { slug: string }; resposta: EscolhaFaixaAutomatica }
  /** What the project has stored, not what its video is made with. */
  'GET /api/pre-mix/config': { consulta: { slug: string }; resposta: ConfigLida<'preMix'> }
  'POST /api/pre-mix/config': { corpo: PedidoConfig<'preMix'>; resposta: ConfigGravada<'preMix'> }
  'GET /api/sfx/config': { consulta: { slug: string }; resposta: ConfigLida<'sfx'> }
  'POST /api/sfx/config': { corpo: PedidoConfig<'sfx'>; resposta: ConfigGravada<'sfx'> }
  'GET /api/transicoes/config': {
    consulta: { slug: string }
    resposta: ConfigLida<'transicoes'> & { descricoes: typeof TRANSICAO_DESCRICOES }
  }
  'POST /api/transicoes/config': { corpo: PedidoConfig<'transicoes'>; resposta: ConfigGravada<'transicoes'> }
}

/** A section as the user's defaults have it. */
type Padrao<S extends SecaoEdicao> = SecoesEdicao[S] & { definida: boolean }

type PadraoDefinido = { action: 'definir' } & (
  | ({ categoria: 'marcaDagua' } & Partial<
      Pick<SecoesEdicao['marcaDagua'], 'arquivo' | 'posicao' | 'tamanho' | 'opacidade' | 'margem'>
    >)
  | ({ categoria: 'legenda' } & Partial<Pick<SecoesEdicao['legenda'], 'estilo'>>)
  | ({ categoria: 'musica' } & Partial<Pick<SecoesEdicao['musica'], 'modo'>>)
  | ({ categoria: 'sfx' } & Partial<Pick<SecoesEdicao['sfx'], 'intensidade'>>)
)

type CategoriaPadrao = 'marcaDagua' | 'legenda' | 'musica' | 'sfx' | 'voz'

/** What holds for every project that says nothing else. */
interface RotasPadroes {
  'GET /api/meus-padroes': {
    resposta: {
      ok: true
      marcaDagua: Padrao<'marcaDagua'>
      legenda: Padrao<'legenda'>
      musica: Padrao<'musica'>
      sfx: Padrao<'sfx'>
      voz: { definida: boolean; voiceId: string | null }
    }
  }
  'POST /api/meus-padroes': {
    corpo: PadraoDefinido | { action: 'remover'; categoria: CategoriaPadrao }
    resposta: { ok: true; categoria: CategoriaPadrao }
  }
}

export interface RotasEdicao extends RotasSecoes, RotasPadroes {
  'GET /api/edicao-profissional/resumo': { consulta: { slug: string }; resposta: ResumoEdicao }
}
