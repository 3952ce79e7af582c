import { enderecoDoDesenho, rotaDosArquivos } from '../arquivos'
import { desenhoPara } from '../imagem'
import { corpoJson, type Pedido, type Resposta, recusaDoServico, type ServicoSimulado } from '../servico'
import { rotasDoFilme } from './agnes-filme'
import { listarModelos, recusarModelo } from './agnes-modelos'
import { completarConversa } from './modelos'

/** Whatever size is asked for. */
const TAMANHO_DE_HOJE = { largura: 1312, altura: 736 }

function gerarImagem(pedido: Pedido): Resposta {
  const { prompt, size } = corpoJson(pedido)
  const [largura, altura] = String(size ?? '1792x1024').split('x')
  const tamanho = pedido.epoca === 'hoje' ? TAMANHO_DE_HOJE : { largura, altura }
  const url = enderecoDoDesenho(pedido.enderecoSeguro, 'AGNES', desenhoPara(prompt, tamanho))
  return { corpo: { created: 0, data: [{ url }] } }
}

export const agnes: ServicoSimulado = {
  nome: 'AGNES',
  recusas: {
    errada: recusaDoServico(401, 'invalid_token', 'Invalid token'),
    'sem-saldo': recusaDoServico(403, 'insufficient_user_quota', 'User quota is not enough'),
  },
  ambiente: { AGNES_API_KEY: 'simulador-agnes', AGNES_API_BASE_URL: 'http://{endereco}/v1' },
  rotas: [
    {
      metodo: 'GET',
      caminho: /^\/v1\/models$/,
      quando: ({ cabecalhos }) => String(cabecalhos.authorization).includes('agnes'), // Together has the same path
      responder: listarModelos,
    },
    {
      metodo: 'POST',
      caminho: /^\/v1\/chat\/completions$/,
      pago: true,
      responder: (pedido) => recusarModelo(pedido) ?? completarConversa(pedido),
    },
    {
      metodo: 'POST',
      caminho: /^\/v1\/images\/generations$/,
      pago: true,
      quando: (pedido) => String(corpoJson(pedido).model).startsWith('agnes-'), // Together has the same path
      responder: gerarImagem,
    },
    ...rotasDoFilme,
    rotaDosArquivos('AGNES'),
  ],
}
