import type { MotorRoteiro } from '@/comum/roteiro'
import { mensagemDe } from '@/lib/base/erro-app'
import { MOTORES } from './motores'

/** What a service says of itself that is at its limit, writes no JSON or no longer exists. */
const PASSA_ADIANTE = /429|503|502|JSON|encerrado/

interface Opcoes {
  /** Asked before the others. */
  preferido?: MotorRoteiro
  /** Whether the next service is asked after this failure. */
  segue?: (mensagem: string, motor: MotorRoteiro) => boolean
  /** What is said when none has answered; `falhas` tells why, service by service. */
  ninguem: (falhas: string[]) => string
}

/** The answer of the first service that has a key and answers. A failure that another service would share ends it. */
export async function emCadeia<T>(
  pedidos: readonly (readonly [motor: MotorRoteiro, pedir: () => Promise<T>])[],
  { preferido, segue = (mensagem) => PASSA_ADIANTE.test(mensagem), ninguem }: Opcoes,
): Promise<T> {
  const falhas: string[] = []
  const primeiro = pedidos.filter(([motor]) => motor === preferido)
  for (const [motor, pedir] of new Set([...primeiro, ...pedidos])) {
    const { configurado, encerrado } = MOTORES[motor]
    if (encerrado?.()) continue
    try {
      if (await configurado()) return await pedir()
    } catch (erro) {
      const mensagem = mensagemDe(erro)
      falhas.push(`${motor}: ${mensagem}`)
      if (!segue(mensagem, motor)) throw erro
    }
  }
  throw new Error(ninguem(falhas))
}
