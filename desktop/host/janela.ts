import { randomBytes } from 'node:crypto'
import { setTimeout as esperar } from 'node:timers/promises'
import { AMBIENTE_DESKTOP, CANAIS, type StatusAtualizacao } from '@/comum/objeto-lumora'
import { iniciarNavegador } from './cdp'
import { lembrarPorta, PAGINA_VAZIA, portaAnterior, trazerMemoria } from './memoria-da-pagina'
import { argumentosDaJanela, localizarNavegador, prepararPerfil, semTela } from './navegador'
import { ABRIR_FORA, instalarObjeto, type Recado } from './objeto-pagina'

const LIMITE_FECHAR_MS = 3000

export interface Janela {
  /** Sends the state of an update to whoever listens in the page. */
  avisar(status: StatusAtualizacao): void
  trazerParaFrente(): Promise<void>
  /** While a native dialog is open, the window takes no input. */
  bloquear(bloqueada: boolean): void
  fechar(): Promise<void>
  /** Holds when the window is gone, whoever closed it. */
  fechada: Promise<unknown>
}

interface Opcoes {
  porta: number
  /** Where the browser keeps what belongs to this window alone. */
  perfil: string
  /** Does what the page asks of the shell, and gives the answer. */
  atender(canal: string, args: unknown[]): unknown
  abrirNoSistema(endereco: string): void
}

/** Whether an address leads to the local server. */
export function ehOrigemLocal(url: string, porta: number): boolean {
  if (!URL.canParse(url)) return false
  const { hostname, port } = new URL(url)
  return hostname === '127.0.0.1' && port === String(porta)
}

/** Runs in the page: where the window goes on a screen that is too small for it. */
const lugarNaTelaPequena = () => {
  const { availWidth: width, availHeight: height } = screen
  return outerWidth > width || outerHeight > height ? { left: 0, top: 0, width, height } : null
}

/** Opens the one window, on the page of the local server, and keeps it there. */
export async function criarJanela(opcoes: Opcoes): Promise<Janela> {
  const { porta, perfil, atender, abrirNoSistema } = opcoes
  await prepararPerfil(perfil)
  const ponte = `_${randomBytes(8).toString('hex')}`
  const { processo, eventos, enviar, fim } = iniciarNavegador(localizarNavegador(), argumentosDaJanela(porta, perfil))
  const tentar = (...pedido: Parameters<typeof enviar>) => void enviar(...pedido).catch(() => {})
  let janela: { sessao: string; alvo: string } | undefined
  let contexto: number | undefined
  let anterior = portaAnterior(perfil, porta)

  /** Only web and mail addresses leave: others could start any program. */
  const levarParaFora = (endereco: string) => {
    if (!ehOrigemLocal(endereco, porta) && /^(https?|mailto):/i.test(endereco)) abrirNoSistema(endereco)
  }
  /** Calls the page's side of the bridge, in the very document that has asked: a reloaded one counts anew. */
  const entregar = (contextId: number | undefined, ...valores: unknown[]) => {
    const textos = valores.map((valor) => JSON.stringify(valor) ?? 'undefined')
    tentar('Runtime.evaluate', { contextId, expression: `${ponte}(${textos})` }, janela?.sessao)
  }

  /** On a small screen the window would end below it, and with it the bar that holds each next step. */
  async function caberNaTela(sessao: string) {
    if (semTela()) return
    const { result } = await enviar<{ result: { value: object | null } }>(
      'Runtime.evaluate',
      { expression: `(${lugarNaTelaPequena})()`, returnByValue: true },
      sessao,
    )
    if (!result.value) return
    const { windowId } = await enviar<{ windowId: number }>('Browser.getWindowForTarget', { targetId: janela?.alvo })
    await enviar('Browser.setWindowBounds', { windowId, bounds: result.value })
  }

  /** What the page remembers comes along from the port where it was last open. */
  async function trazerDaOutraPorta(sessao: string) {
    if (!anterior) return
    const ir = (destino: number) => enviar('Page.navigate', { url: `http://127.0.0.1:${destino}/abrindo.html` }, sessao)
    const avaliar = async (expression: string) =>
      (await enviar<{ result: { value?: unknown } }>('Runtime.evaluate', { expression }, sessao)).result.value
    await trazerMemoria(anterior, porta, ir, avaliar)
    anterior = null
  }

  async function prepararPagina(sessao: string) {
    const partes = [ponte, AMBIENTE_DESKTOP, ABRIR_FORA, CANAIS].map((parte) => JSON.stringify(parte))
    await Promise.all([
      enviar('Page.enable', {}, sessao),
      enviar('Runtime.enable', {}, sessao),
      enviar('Runtime.addBinding', { name: ponte }, sessao),
      enviar('Page.addScriptToEvaluateOnNewDocument', { source: `(${instalarObjeto})(${partes})` }, sessao),
      enviar('Fetch.enable', { patterns: [{ resourceType: 'Document' }] }, sessao),
    ])
    await enviar('Runtime.runIfWaitingForDebugger', {}, sessao)
    await caberNaTela(sessao).catch(() => {}) // a window that can't be moved still opens
    await trazerDaOutraPorta(sessao)
    await enviar('Page.navigate', { url: `http://127.0.0.1:${porta}` }, sessao)
    lembrarPorta(perfil, porta, fim).catch(() => {}) // a full disk
  }

  const pronta = new Promise<void>((resolver, recusar) => {
    fim.then(recusar)
    eventos.on('Target.attachedToTarget', ({ sessionId, targetInfo }) => {
      if (targetInfo.type === 'page' && !janela) {
        janela = { sessao: sessionId, alvo: targetInfo.targetId }
        prepararPagina(sessionId).then(resolver, recusar)
        return
      }
      if (targetInfo.type === 'page') tentar('Target.closeTarget', { targetId: targetInfo.targetId })
      tentar('Runtime.runIfWaitingForDebugger', {}, sessionId) // without it, whoever opened the page hangs
    })
  })
  eventos.on('Target.detachedFromTarget', ({ sessionId }) => {
    if (sessionId === janela?.sessao) tentar('Browser.close')
  })
  eventos.on('Page.windowOpen', ({ url }) => levarParaFora(url))
  eventos.on('Fetch.requestPaused', ({ requestId, request }, sessao) => {
    if (ehOrigemLocal(request.url, porta)) return tentar('Fetch.continueRequest', { requestId }, sessao)
    if (anterior && ehOrigemLocal(request.url, anterior)) {
      return tentar('Fetch.fulfillRequest', { requestId, responseCode: 200, body: PAGINA_VAZIA }, sessao)
    }
    tentar('Fetch.failRequest', { requestId, errorReason: 'Aborted' }, sessao)
    levarParaFora(request.url)
  })
  eventos.on('Runtime.executionContextCreated', ({ context }) => {
    if (context.auxData?.isDefault && context.auxData.frameId === janela?.alvo) contexto = context.id
  })
  eventos.on('Runtime.bindingCalled', async ({ name, payload, executionContextId }) => {
    if (name !== ponte || executionContextId !== contexto) return
    const { id, canal, args }: Recado = JSON.parse(payload)
    if (canal === ABRIR_FORA) return levarParaFora(String(args[0]))
    try {
      const valor = await atender(canal, args)
      if (id !== undefined) entregar(executionContextId, id, valor)
    } catch (erro) {
      const mensagem = erro instanceof Error ? erro.message : String(erro)
      if (id !== undefined) entregar(executionContextId, id, null, mensagem)
    }
  })
  tentar('Target.setAutoAttach', { autoAttach: true, waitForDebuggerOnStart: true, flatten: true })
  await pronta

  return {
    avisar: (status) => entregar(contexto, null, status),
    async trazerParaFrente() {
      const { windowId, bounds } = await enviar<{ windowId: number; bounds: { windowState: string } }>(
        'Browser.getWindowForTarget',
        { targetId: janela?.alvo },
      )
      if (bounds.windowState === 'minimized') {
        await enviar('Browser.setWindowBounds', { windowId, bounds: { windowState: 'normal' } })
      }
      await enviar('Page.bringToFront', {}, janela?.sessao)
    },
    bloquear: (ignore) => tentar('Input.setIgnoreInputEvents', { ignore }, janela?.sessao),
    async fechar() {
      // Unlike `Browser.close`, which then follows, this lets the page store what was typed.
      tentar('Target.closeTarget', { targetId: janela?.alvo })
      await Promise.race([fim, esperar(LIMITE_FECHAR_MS, undefined, { ref: false })])
      processo.kill('SIGKILL')
      await fim
    },
    fechada: fim,
  }
}
