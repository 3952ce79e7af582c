import type { Pedido, Resposta, Rota, ServicoSimulado } from './servico'

/** What may be wrong with a key stands in it: any other one is good, and its account can do everything. */
const DEFEITOS = [
  'errada', // nobody's
  'sem-saldo', // of an account without money or quota
  'conta-nova', // of an account that may not use every model
] as const

export type DefeitoDaChave = (typeof DEFEITOS)[number]

const chaveDe = ({ cabecalhos, consulta }: Pedido): string =>
  [
    cabecalhos.authorization,
    cabecalhos['x-goog-api-key'],
    cabecalhos['ocp-apim-subscription-key'],
    cabecalhos['x-api-key'],
    consulta.get('key'),
  ].join(' ')

/** What a service answers to a key that can't have what it asks for. Only work that is paid needs more than a right key. */
export function recusarChave(pedido: Pedido, { recusas = {} }: ServicoSimulado, rota: Rota): Resposta | undefined {
  const chave = chaveDe(pedido)
  const defeito = DEFEITOS.find((defeito) => chave.includes(defeito))
  if (!defeito || rota.publica || (defeito !== 'errada' && !rota.pago)) return undefined
  return recusas[defeito]
}
