import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto'
import type { GenerationCostSnapshot } from '@/comum/contratos/imagens'
import { registroGlobal } from '@/lib/base/processo-global'

const VALIDADE_MS = 300_000

/** Confirmations end with the process: its key is never stored. */
const cofre = () =>
  registroGlobal('__lumoraConfirmacaoCusto', () => ({ chave: randomBytes(32), resgatadas: new Set<string>() }))

const assinar = (conteudo: string) => createHmac('sha256', cofre().chave).update(conteudo).digest('base64url')

/** Always the same text for the same price, whatever the order of the fields. */
const textoCanonico = (snapshot: GenerationCostSnapshot): string => {
  const { projectSlug, modelId, resolutionId, quantity, estimatedCostUsd, priceSnapshotDate, operation } = snapshot
  return JSON.stringify({
    projectSlug,
    modelId,
    resolutionId,
    quantity,
    estimatedCostUsd,
    priceSnapshotDate,
    operation,
  })
}

/** A token that pays once, within five minutes, for exactly what was priced. */
export function emitirConfirmacao(snapshot: GenerationCostSnapshot): string {
  const conteudo = Buffer.from(JSON.stringify({ snapshot, expiresAt: Date.now() + VALIDADE_MS })).toString('base64url')
  return `${conteudo}.${assinar(conteudo)}`
}

function valeParaPreco(conteudo: string, snapshot: GenerationCostSnapshot): boolean {
  try {
    const lido = JSON.parse(Buffer.from(conteudo, 'base64url').toString())
    return lido.expiresAt >= Date.now() && textoCanonico(lido.snapshot) === textoCanonico(snapshot)
  } catch {
    return false
  }
}

/** Spends a token, or fails. It is spent before anything is paid, so that no second request passes with it. */
export function resgatarConfirmacao(token: string, snapshot: GenerationCostSnapshot): void {
  const [conteudo = '', assinatura = '', ...resto] = token.split('.')
  const esperada = Buffer.from(assinar(conteudo))
  const recebida = Buffer.from(assinatura)
  const autentica = !resto.length && recebida.length === esperada.length && timingSafeEqual(recebida, esperada)
  if (!conteudo || !autentica || !valeParaPreco(conteudo, snapshot)) {
    throw new Error('Confirmação de geração ausente, expirada ou incompatível com o custo atual.')
  }
  const { resgatadas } = cofre()
  if (resgatadas.has(assinatura)) throw new Error('Esta confirmação de geração já foi utilizada.')
  resgatadas.add(assinatura)
}
