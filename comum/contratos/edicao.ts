import type { EscolhaFaixaAutomatica } from '../bibliotecas'
import type { ConfigEdicaoResolvida, ResumoEdicao, SecaoEdicao, SecoesEdicao } from '../edicao'
import type { FontesDaLegenda } from '../legendas'
import type { EdicaoProfissionalConfig, PerfilEdicao, PresetEdicao } from '../perfis-edicao'
import type { AnaliseVideoReferencia } from '../referencias'
import type { TRANSICAO_DESCRICOES } from '../transicoes'

export interface ConfigLida<S extends SecaoEdicao> {
  slug: string
  config: SecoesEdicao[S]
}

export interface ConfigGravada<S extends SecaoEdicao> extends ConfigLida<S> {
  ok: true
}

/** `config` sets a whole section. `mudanca` sets some of its fields; the others stay as they are when it is stored. */
type PedidoConfig<S extends SecaoEdicao> = { slug: string } & (
  | { config: SecoesEdicao[S]; mudanca?: undefined }
  | { config?: undefined; mudanca: Partial<SecoesEdicao[S]> }
)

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
  /** The form carries the logo in the field `arquivo`; the project shows it once `caminho` is in its settings. */
  'POST /api/projetos/<slug>/assinatura-logo/upload': {
    corpo: FormData
    /** `aviso`: the image has no transparency. */
    resposta: { ok: true; caminho: string; aviso?: string }
  }
  /** The logo that the project's video shows, wherever it comes from. */
  'GET /api/projetos/<slug>/assinatura-logo/preview': { resposta: Blob }
  /** What the project has stored, not what its video is made with. */
  'GET /api/legendas/config': {
    consulta: { slug: string }
    resposta: ConfigLida<'legenda'> & FontesDaLegenda
  }
  'POST /api/legendas/config': { corpo: PedidoConfig<'legenda'>; resposta: ConfigGravada<'legenda'> }
  'GET /api/marca-dagua/config': {
    consulta: { slug: string }
    /** Whether a film can show the image; null: none is chosen. */
    resposta: ConfigLida<'marcaDagua'> & { arquivoDisponivel: boolean | null }
  }
  'POST /api/marca-dagua/config': {
    /** `salvarComoPadrao` also makes it the user's default. */
    corpo: PedidoConfig<'marcaDagua'> & { salvarComoPadrao?: boolean }
    resposta: ConfigGravada<'marcaDagua'> & { avisoArquivo: string | null; salvoComoPadrao: boolean }
  }
  'GET /api/musica/config': {
    consulta: { slug: string }
    /** Whether a film can play the track; null: none is chosen by hand. */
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

/** Presets of the program and profiles of the user: many settings in one step. */
interface RotasPerfis {
  'GET /api/edicao-profissional/config': {
    consulta: { slug: string }
    resposta: {
      slug: string
      config: EdicaoProfissionalConfig
      presets: { id: PresetEdicao; label: string; descricao: string }[]
    }
  }
  /** Remembers the choice alone. */
  'POST /api/edicao-profissional/config': {
    corpo: { slug: string; preset: PresetEdicao }
    resposta: { ok: true; slug: string; config: EdicaoProfissionalConfig }
  }
  'POST /api/edicao-profissional/aplicar-preset': {
    corpo: { slug: string; preset: PresetEdicao }
    resposta: { ok: true; slug: string; preset: PresetEdicao }
  }
  'POST /api/edicao-profissional/padrao-global': {
    corpo: { preset: PresetEdicao }
    resposta: { ok: true; preset: PresetEdicao }
  }
  'GET /api/edicao-profissional/resumo': { consulta: { slug: string }; resposta: ResumoEdicao }
  'GET /api/perfis-edicao': { resposta: { itens: PerfilEdicao[] } }
  'POST /api/perfis-edicao': {
    corpo: { perfil: Partial<PerfilEdicao> & Pick<PerfilEdicao, 'id' | 'nome'> }
    resposta: { ok: true; perfil: PerfilEdicao; itens: PerfilEdicao[] }
  }
  'DELETE /api/perfis-edicao': { corpo: { id: string }; resposta: { ok: true; itens: PerfilEdicao[] } }
  'POST /api/perfis-edicao/aplicar': {
    corpo: { slug: string; perfilId: string }
    resposta: {
      ok: true
      slug: string
      perfilId: string
      configs: Pick<SecoesEdicao, 'abertura' | 'transicoes' | 'sfx' | 'musica' | 'marcaDagua'>
    }
  }
  /** Nothing is stored. */
  'POST /api/perfis-edicao/inferir': {
    corpo: { caminhos: string[]; nome?: string }
    resposta: { perfil: PerfilEdicao; analises: AnaliseVideoReferencia[]; erros: { caminho: string; erro: string }[] }
  }
}

export type RotasEdicao = RotasSecoes & RotasPadroes & RotasPerfis
