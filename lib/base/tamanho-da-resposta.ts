import { ServerResponse } from 'node:http'

/**
 * How long an answer is: players need it to seek, browsers to show how far a download has come. Next.js takes
 * `Content-Length` from whatever a route answers, so routes use this name.
 */
export const TAMANHO = 'X-Content-Length'

/** From now on, each answer of this process that names its length so leaves with `Content-Length`. */
export function devolverTamanhos(): void {
  const { writeHead } = ServerResponse.prototype
  ServerResponse.prototype.writeHead = function (this: ServerResponse, ...argumentos: unknown[]) {
    const tamanho = this.getHeader(TAMANHO)
    if (tamanho !== undefined) {
      this.removeHeader(TAMANHO)
      // Compressed on its way out, it has another length.
      if (!this.hasHeader('Content-Encoding')) this.setHeader('Content-Length', tamanho)
    }
    return Reflect.apply(writeHead, this, argumentos)
  }
}
