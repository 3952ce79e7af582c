import type { Janela } from './host/janela'
import type { Trava } from './instancia'
import type { ProcessoServidor } from './process-manager'
import type { BridgeSegredos } from './secret-bridge'

interface Estado {
  /** Null for a start that has met a running instance. */
  trava?: Trava | null
  janelaPrincipal?: Janela
  processoServidor?: ProcessoServidor
  bridgeSegredos?: BridgeSegredos
  /** As the page last reported it: no update is installed over a running generation. */
  geracaoAtiva: boolean
}

/** What this run of the shell holds. */
export const estado: Estado = { geracaoAtiva: false }
