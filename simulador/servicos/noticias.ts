import type { Pedido, Resposta, ServicoSimulado } from '../servico'
import { criarNarrador } from '../texto/narrador'

function manchetes({ consulta, endereco }: Pedido): Resposta {
  const tema = (consulta.get('q') ?? 'ciência').replace(/[<>&]/g, ' ')
  const narrar = criarNarrador(tema)
  const itens = Array.from({ length: 8 }, (_, i) => {
    const data = new Date(Date.now() - i * 9 * 3_600_000).toUTCString()
    const titulo = narrar(9).replace(/\.$/, '')
    return `<item><title>${titulo} - Jornal do Simulador</title><link>${endereco}/noticia/${i}</link><pubDate>${data}</pubDate><description>${narrar(30)}</description><source url="${endereco}">Jornal do Simulador</source></item>`
  })
  const corpo = `<?xml version="1.0" encoding="UTF-8"?><rss version="2.0"><channel><title>Notícias</title>${itens.join('')}</channel></rss>`
  return { tipo: 'application/xml; charset=utf-8', corpo }
}

export const noticias: ServicoSimulado = {
  nome: 'NOTICIAS',
  rotas: [{ metodo: 'GET', caminho: /^\/rss(\/.*)?$/, responder: manchetes }],
}
