import { desenhar, desenhoPara } from '../imagem'
import type { ServicoSimulado } from '../servico'

export const pollinations: ServicoSimulado = {
  nome: 'POLLINATIONS',
  rotas: [
    {
      metodo: 'GET',
      caminho: /^\/prompt\/(?<prompt>.+)$/,
      pago: true,
      responder: async ({ partes, consulta }) => {
        const { seed: semente, width: largura, height: altura } = Object.fromEntries(consulta)
        const desenho = desenhoPara(decodeURIComponent(partes.prompt ?? ''), { semente, largura, altura })
        return { tipo: 'image/jpeg', corpo: await desenhar(desenho) }
      },
    },
  ],
}
