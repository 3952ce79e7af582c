import { rota } from '@/lib/base/rota'
import { responderRemocao, responderRetomada } from '@/lib/fila/responder'

export const POST = rota<'POST /api/fila/<id>'>((_, { id }) => responderRetomada(id))

export const DELETE = rota<'DELETE /api/fila/<id>'>((_, { id }) => responderRemocao(id))
