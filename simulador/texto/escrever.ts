import type { Falha } from '../falhas'
import { CORTES } from './formatos/cortes'
import { DIRECAO } from './formatos/direcao'
import { LISTAS } from './formatos/listas'
import { MONOLOGO } from './formatos/monologo'
import { ROTEIROS } from './formatos/roteiros'
import { STORYBOARD } from './formatos/storyboard'

/** The first whose keys all stand in a prompt answers it. */
const FORMATOS = [...MONOLOGO, ...DIRECAO, ...LISTAS, ...CORTES, ...STORYBOARD, ...ROTEIROS]

const MEDIDAS: Partial<Record<Falha['tipo'], number>> = { 'roteiro-curto': 1 / 3, 'roteiro-longo': 2 }

/** The text that a model answers to a prompt: JSON in the shape that the prompt asks for. */
export function escreverResposta(prompt: string, falha?: Falha): string {
  if (falha?.tipo === 'texto-vazio') return ''
  const formato = FORMATOS.find(({ chaves }) => chaves.every((chave) => prompt.includes(chave)))
  const resposta =
    falha?.tipo === 'resposta'
      ? falha.resposta
      : (formato?.escrever(prompt, MEDIDAS[falha?.tipo ?? 'status'] ?? 1) ?? 'OK')
  const texto = typeof resposta === 'string' ? resposta : JSON.stringify(resposta)
  if (falha?.tipo === 'texto-cortado') return texto.slice(0, texto.length * 0.6)
  if (falha?.tipo === 'texto-em-prosa') {
    return `Claro! Aqui está o que você pediu:\n\n${texto}\n\nEspero que ajude. Quer que eu ajuste o tom?`
  }
  return texto
}
