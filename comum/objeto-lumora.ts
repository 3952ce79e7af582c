/** What a native picker answers: what was picked, a cancel, or why it could not open. */
export type ResultadoDialogo<T> = ({ ok: true } & T) | { ok: false; cancelado: true } | { ok: false; erro: string }

export type Desfecho = { ok: true } | { ok: false; erro: string }

export type StatusAtualizacao =
  | { fase: 'verificando' }
  | { fase: 'disponivel'; versao: string }
  | { fase: 'indisponivel' }
  | { fase: 'baixando'; percentual: number }
  | { fase: 'pronta'; versao: string }
  | { fase: 'erro'; mensagem: string }

export type TipoPaginaProvedor = 'homepage' | 'criar-conta' | 'chave-api' | 'documentacao' | 'precos'

/** Tells the page that it runs in the desktop shell. */
export const AMBIENTE_DESKTOP = 'lumora-desktop'

/** The desktop shell as the page sees it. In an ordinary browser it does not exist. */
export interface ObjetoLumora {
  ambiente: string
  pastas: {
    obterPastaProjetos(): Promise<{ pasta: string; configuradaPeloUsuario: boolean }>
    /** The new folder holds after a restart. */
    escolherPastaProjetos(): Promise<ResultadoDialogo<{ pasta: string; reinicioNecessario: true }>>
    abrirPastaProjetos(): Promise<Desfecho>
  }
  app: { reiniciar(): Promise<void> }
  musica: { escolherPastaBiblioteca(): Promise<ResultadoDialogo<{ pasta: string }>> }
  sfx: { escolherPastaBiblioteca(): Promise<ResultadoDialogo<{ pasta: string }>> }
  ffmpeg: { escolherPasta(): Promise<ResultadoDialogo<{ pasta: string }>> }
  finalizarVideo: {
    escolherPasta(): Promise<ResultadoDialogo<{ pasta: string }>>
    escolherVideo(): Promise<ResultadoDialogo<{ arquivo: string }>>
  }
  marcaDagua: { escolherArquivo(): Promise<ResultadoDialogo<{ arquivo: string }>> }
  referenciaVideos: { escolherArquivos(): Promise<ResultadoDialogo<{ arquivos: string[] }>> }
  provedores: { abrirPagina(servico: string, tipo: TipoPaginaProvedor): Promise<Desfecho> }
  atualizacoes: {
    verificar(): Promise<Desfecho>
    reiniciarEAtualizar(): Promise<{ ok: true } | { ok: false; motivo: 'nao-pronta' | 'geracao-ativa' }>
    versaoAtual(): Promise<string>
    /** While a generation runs, no update is installed. */
    definirGeracaoAtiva(ativo: boolean): void
    /** Gives the function that ends the subscription. */
    aoMudarStatus(ouvir: (status: StatusAtualizacao) => void): () => void
  }
}

type Grupos = Omit<ObjetoLumora, 'ambiente'>

/** The message that carries each function between page and shell. */
export const CANAIS = {
  pastas: {
    obterPastaProjetos: 'pastas:obter-projetos',
    escolherPastaProjetos: 'pastas:escolher-projetos',
    abrirPastaProjetos: 'pastas:abrir-projetos',
  },
  app: { reiniciar: 'app:reiniciar' },
  musica: { escolherPastaBiblioteca: 'musica:escolher-pasta' },
  sfx: { escolherPastaBiblioteca: 'sfx:escolher-pasta' },
  ffmpeg: { escolherPasta: 'ffmpeg:escolher-pasta' },
  finalizarVideo: { escolherPasta: 'finalizar-video:escolher-pasta', escolherVideo: 'finalizar-video:escolher-video' },
  marcaDagua: { escolherArquivo: 'marca-dagua:escolher-arquivo' },
  referenciaVideos: { escolherArquivos: 'referencia-videos:escolher-arquivos' },
  provedores: { abrirPagina: 'provedores:abrir-pagina' },
  atualizacoes: {
    verificar: 'atualizacoes:verificar',
    reiniciarEAtualizar: 'atualizacoes:reiniciar-e-atualizar',
    versaoAtual: 'atualizacoes:versao-atual',
    definirGeracaoAtiva: 'atualizacoes:geracao-ativa',
    aoMudarStatus: 'atualizacoes:status',
  },
} as const satisfies { [Grupo in keyof Grupos]: Record<keyof Grupos[Grupo], string> }
