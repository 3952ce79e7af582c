import { esperar } from '@/lib/base/com-limite'
import { comCobranca } from '@/lib/base/encomenda'
import { enfileirarExecucaoImagemAgnes, verificarResultadoOperacaoImagemAgnes } from './agnes-execucao'
import { emExecucao, nadaConsumiu, type OperacaoImagemAgnes, obterOperacaoImagemAgnes } from './agnes-operacoes'
import { type PedidoOperacao, type Preparada, prepararOperacaoImagemAgnes } from './agnes-preparo'
import { situacaoDaTomada } from './arquivos'

/** Agnes has made the picture, and nobody is bringing it home. Fetching it costs nothing. */
export const podeSerBuscada = ({ slug, id, status, urlPublica, resultadoRecuperavel }: OperacaoImagemAgnes): boolean =>
  (status === 'verificar' || status === 'processando') &&
  Boolean(urlPublica) &&
  resultadoRecuperavel !== false &&
  !emExecucao(slug, id)

/** When a finished picture could not be fetched, it is tried again after these pauses, before the user has to ask. */
const NOVAS_BUSCAS_MS = [5_000, 30_000]

/** Runs an operation, or waits for it where it runs already, and fetches what Agnes has made of it. */
export async function levarAoFim({ operacao: { slug, id }, deveExecutar }: Preparada): Promise<void> {
  const corre = deveExecutar || emExecucao(slug, id)
  if (corre) await enfileirarExecucaoImagemAgnes(slug, id)
  for (const pausa of corre ? NOVAS_BUSCAS_MS : [0, ...NOVAS_BUSCAS_MS]) {
    const operacao = await obterOperacaoImagemAgnes(slug, id)
    if (!operacao || !podeSerBuscada(operacao)) return
    await esperar(pausa)
    await verificarResultadoOperacaoImagemAgnes(slug, id)
  }
}

/**
 * Has Agnes make a shot's picture and waits for it. What an earlier request may have brought is looked for first; a
 * failed one is asked for anew. Where the request may have used up quota, the failure says so.
 */
export async function gerarComAgnes(pedido: PedidoOperacao, primeira = true): Promise<void> {
  const { slug, chave } = pedido
  const preparada = await prepararOperacaoImagemAgnes({ ...pedido, novaTentativa: true })
  await levarAoFim(preparada)
  const operacao = await obterOperacaoImagemAgnes(slug, preparada.operacao.id)
  const feita = operacao?.status === 'concluida'
  // The earlier request may have come to nothing, or brought a picture of other words.
  const emVao = feita ? (await situacaoDaTomada(slug, chave)).estado === 'antiga' : operacao?.status === 'falhou'
  if (emVao && primeira && !preparada.deveExecutar) return gerarComAgnes(pedido, false)
  if (feita) return
  const erro = new Error(operacao?.mensagem)
  throw !operacao || nadaConsumiu(operacao) ? erro : comCobranca(erro, 'incerta')
}
