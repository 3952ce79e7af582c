/** How a service refused. Callers read the message too, so its words stay as they are. */
export class FalhaDoServico extends Error {
  override name = 'FalhaDoServico'
  /** 401 for every refused key, whatever status the service gives it. */
  statusHttp: number
  /** How long its limit lasts, where the service tells. */
  retryAfterSeconds: number | null

  constructor(mensagem: string, statusHttp: number, retryAfterSeconds: number | null = null) {
    super(mensagem)
    this.statusHttp = statusHttp
    this.retryAfterSeconds = retryAfterSeconds
  }
}
