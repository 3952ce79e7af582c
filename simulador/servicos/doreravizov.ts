import { randomUUID } from 'node:crypto'
import { guardarArquivo, rotaDosArquivos } from '../arquivos'
import { comoMp3, falar } from '../fala'
import { corpoJson, erroDoServico, type Pedido, type Resposta, type ServicoSimulado } from '../servico'

/** The only woman among the service's Brazilian voices. */
const ILSA = '45d45d6f-152d-49d1-9b5c-51229e67dd49'

const trabalhos = new Map<string, Promise<Buffer>>()

function gerar(pedido: Pedido): Resposta {
  const { text, voice_id } = corpoJson(pedido)
  if (!pedido.cabecalhos['x-api-key']) return erroDoServico(401, 'Invalid API key')
  if (typeof text !== 'string' || !text.trim()) return erroDoServico(400, 'text is required')
  const job_id = randomUUID()
  trabalhos.set(job_id, falar({ texto: text, genero: voice_id === ILSA ? 'feminino' : 'masculino' }).then(comoMp3))
  return { corpo: { job_id, status: 'queued' } }
}

async function consultar({ partes }: Pedido): Promise<Resposta> {
  const status = await trabalhos.get(partes.id ?? '')?.then(
    () => 'completed',
    () => 'failed',
  )
  return status ? { corpo: { job_id: partes.id, status } } : erroDoServico(404, 'Job not found')
}

function entregar({ partes, endereco }: Pedido): Resposta {
  const bytes = trabalhos.get(partes.id ?? '')
  if (!bytes) return erroDoServico(404, 'Job not found')
  return { corpo: { audio_url: guardarArquivo(endereco, 'DORERAVIZOV', { tipo: 'audio/mpeg', bytes }) } }
}

export const doreravizov: ServicoSimulado = {
  nome: 'DORERAVIZOV',
  ambiente: { DORERAVIZOV_API_KEY: 'simulador-doreravizov' },
  rotas: [
    { metodo: 'POST', caminho: /^\/api\/v1\/audio\/generate$/, pago: true, responder: gerar },
    { metodo: 'GET', caminho: /^\/api\/v1\/audio\/status\/(?<id>[\w-]+)$/, responder: consultar },
    { metodo: 'GET', caminho: /^\/api\/v1\/audio\/download\/(?<id>[\w-]+)$/, responder: entregar },
    rotaDosArquivos('DORERAVIZOV'),
  ],
}
