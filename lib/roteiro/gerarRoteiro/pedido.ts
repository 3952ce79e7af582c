import { SEGUNDOS_POR_IMAGEM } from '@/comum/constantes'
import type { PedidoDocumentario } from '@/comum/contratos/roteiro'
import { comoNumero, comoRegistro } from '@/comum/registro'
import { ehMotorRoteiro } from '@/comum/roteiro'
import { ErroApp } from '@/lib/base/erro-app'

const CENAS_PADRAO = 18
const MAX_CENAS = 120

/** The fields of a request for a documentary; what is unknown takes its default. */
export function lerPedidoDocumentario(corpo: unknown): PedidoDocumentario & { numCenas: number } {
  const { tema, numCenas, segPorImagem, modo, motorRoteiro, estiloPrompt, jobId, slug, duracaoPedidaSeg } =
    comoRegistro(corpo)
  if (typeof tema !== 'string' || !tema.trim()) throw new ErroApp(400, 'Digite o tema do documentário.')
  return {
    tema,
    numCenas: typeof numCenas === 'number' ? Math.round(Math.min(numCenas, MAX_CENAS)) : CENAS_PADRAO,
    segPorImagem: segPorImagem === 2.5 ? 2.5 : SEGUNDOS_POR_IMAGEM,
    modo: modo === '3d' || modo === 'foto' ? modo : '2d',
    motorRoteiro: ehMotorRoteiro(motorRoteiro) ? motorRoteiro : undefined,
    estiloPrompt: estiloPrompt === 'sticks' ? 'sticks' : 'padrao',
    jobId: jobId ? String(jobId) : undefined,
    slug: slug ? String(slug) : undefined,
    duracaoPedidaSeg: comoNumero(duracaoPedidaSeg),
  }
}
