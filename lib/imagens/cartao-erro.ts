import { ALTURA, LARGURA } from '@/comum/constantes'
import { mensagemDe } from '@/lib/base/erro-app'
import { NANO_SEM_COTA } from './nano'

const MAXIMO = 160
const ENTIDADES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' }

const escapar = (texto: string) => texto.replace(/[&<>"']/g, (letra) => ENTIDADES[letra] ?? letra)

function svg(conteudo: string): Response {
  const fundo = '<rect width="100%" height="100%" fill="#27272a"/>'
  const corpo = `<svg xmlns="http://www.w3.org/2000/svg" width="${LARGURA}" height="${ALTURA}">${fundo}${conteudo}</svg>`
  return new Response(corpo, { headers: { 'Content-Type': 'image/svg+xml' } })
}

/** An image that tells a failure: an image element shows nothing of an error status. */
export function cartaoDeErro(erro: unknown): Response {
  const mensagem = mensagemDe(erro) || 'Erro desconhecido ao gerar esta imagem.'
  const texto = mensagem === NANO_SEM_COTA ? 'Nano sem cota hoje — tente amanhã (a cota grátis renova)' : mensagem
  const estilo = 'color:#fca5a5;font:32px sans-serif;text-align:center;overflow-wrap:break-word'
  const bloco = `<div xmlns="http://www.w3.org/1999/xhtml" style="${estilo}">${escapar(texto.slice(0, MAXIMO))}</div>`
  return svg(`<foreignObject x="40" y="260" width="1200" height="200">${bloco}</foreignObject>`)
}

export const cartaoSemFundo = (): Response =>
  svg(
    '<text x="50%" y="50%" text-anchor="middle" dominant-baseline="middle" fill="#fca5a5" font-size="36" font-family="sans-serif">Erro ao gerar fundo</text>',
  )
