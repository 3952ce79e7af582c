import { contarPalavras } from '@/comum/texto'

/** What the image model's text encoder reads of a prompt; it drops the rest. */
export const MAXIMO_TOKENS = 256
const TOKENS_POR_PALAVRA = 1.3

export const estimarTokens = (texto: string): number => Math.round(contarPalavras(texto) * TOKENS_POR_PALAVRA)

export const cortarPalavras = (texto: string, maximo: number): string =>
  contarPalavras(texto) <= maximo ? texto : texto.trim().split(/\s+/).slice(0, maximo).join(' ')

const caberEm = (texto: string, tokens: number) =>
  estimarTokens(texto) > tokens ? cortarPalavras(texto, Math.floor(Math.max(0, tokens) / TOKENS_POR_PALAVRA)) : texto

/** Cuts action and environment to what the fixed blocks leave them; each may take half, and the action what is left over. */
export function repartirTokens(acao: string, ambiente: string, fixos: string): { acao: string; ambiente: string } {
  const livres = MAXIMO_TOKENS - estimarTokens(fixos)
  if (estimarTokens(ambiente) + estimarTokens(acao) <= livres) return { acao, ambiente }
  console.warn(`[BRV][prompt] ação e ambiente passam dos ${livres} tokens livres — cortados`)
  const curto = caberEm(ambiente, livres / 2)
  return { acao: caberEm(acao, livres - estimarTokens(curto)), ambiente: curto }
}
