import { corpoJson, type Epoca, type Pedido, type Resposta } from '../servico'

const MODELOS: Record<Epoca, string[]> = {
  antes: ['agnes-2.0-flash', 'agnes-image-2.1-flash', 'agnes-video-v2.0'],
  hoje: ['agnes-2.5-flash', 'agnes-3.0-flash', 'agnes-image-2.1-flash', 'agnes-video-2.5-flash'],
}

export const listarModelos = ({ epoca }: Pedido): Resposta => ({
  corpo: { object: 'list', data: MODELOS[epoca].map((id) => ({ id, object: 'model', owned_by: 'agnes' })) },
})

/** Nobody is charged for a model that does not exist. */
export function recusarModelo(pedido: Pedido): Resposta | undefined {
  const { model } = corpoJson(pedido)
  if (MODELOS[pedido.epoca].includes(String(model))) return undefined
  const message = `No available channel for model ${model} under group default`
  return { status: 503, corpo: { error: { code: 'model_not_found', message, type: 'new_api_error' } } }
}
