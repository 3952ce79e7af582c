import { randomUUID } from 'node:crypto'
import { enderecoDoDesenho, rotaDosArquivos } from '../arquivos'
import { type Desenho, desenhoPara } from '../imagem'
import { corpoJson, erroDoServico, type Pedido, type Resposta, type ServicoSimulado } from '../servico'

const geracoes = new Map<string, Desenho>()

const MAIOR_PROMPT = 1500

function iniciar(pedido: Pedido): Resposta {
  const { prompt, seed: semente, width: largura, height: altura } = corpoJson(pedido)
  if (String(prompt).length > MAIOR_PROMPT)
    return erroDoServico(400, `prompt is longer than ${MAIOR_PROMPT} characters`)
  const generationId = randomUUID()
  geracoes.set(generationId, desenhoPara(prompt, { semente, largura, altura }))
  return { corpo: { sdGenerationJob: { generationId, apiCreditCost: 5 } } }
}

function consultar({ partes, endereco }: Pedido): Resposta {
  const desenho = geracoes.get(partes.id ?? '')
  if (!desenho) return erroDoServico(404, 'generation not found')
  const generated_images = [{ id: partes.id, url: enderecoDoDesenho(endereco, 'LEONARDO', desenho) }]
  return { corpo: { generations_by_pk: { id: partes.id, status: 'COMPLETE', generated_images } } }
}

const conta = { user: { username: 'simulador' }, subscriptionTokens: 150, paidTokens: 850 }

/** Orders spend tokens of their own now. */
const contar = ({ epoca }: Pedido): Resposta => {
  const daApi = epoca === 'hoje' && { apiSubscriptionTokens: 3500, apiPaidTokens: 0 }
  return { corpo: { user_details: [{ ...conta, ...daApi }] } }
}

export const leonardo: ServicoSimulado = {
  nome: 'LEONARDO',
  ambiente: { LEONARDO_API_KEY: 'simulador-leonardo', LEONARDO_MODEL_ID: 'b24e16ff-06e3-43eb-8d33-4416c2d75876' },
  recusas: {
    errada: erroDoServico(401, 'Invalid token'),
    'sem-saldo': erroDoServico(402, 'not enough api tokens'),
  },
  rotas: [
    { metodo: 'GET', caminho: /^\/api\/rest\/v1\/me$/, responder: contar },
    { metodo: 'POST', caminho: /^\/api\/rest\/v1\/generations$/, pago: true, responder: iniciar },
    { metodo: 'GET', caminho: /^\/api\/rest\/v1\/generations\/(?<id>[\w-]+)$/, responder: consultar },
    rotaDosArquivos('LEONARDO'),
  ],
}
