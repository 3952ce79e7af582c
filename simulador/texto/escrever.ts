import type { Falha } from '../falhas'
import { FORMATOS } from './formatos'

/** The text that a model answers to a prompt: JSON in the shape that the prompt asks for. */
export function escreverResposta(prompt: string, falha?: Falha): string {
  if (falha?.tipo === 'texto-vazio') return ''
  if (falha?.tipo === 'resposta') {
    return typeof falha.resposta === 'string' ? falha.resposta : JSON.stringify(falha.resposta)
  }
  const medida = falha?.tipo === 'roteiro-curto' ? 1 / 3 : falha?.tipo === 'roteiro-longo' ? 2 : 1
  const formato = FORMATOS.find(({ chaves }) => chaves.every((chave) => prompt.includes(chave)))
  const resposta = formato ? formato.escrever(prompt, medida) : 'OK'
  const texto = typeof resposta === 'string' ? resposta : JSON.stringify(resposta)
  if (falha?.tipo === 'texto-cortado') return texto.slice(0, texto.length * 0.6)
  if (falha?.tipo === 'texto-em-prosa')
    return `Claro! Aqui está o que você pediu:\n\n${texto}\n\nEspero que ajude. Quer que eu ajuste o tom?`
  return texto
}
