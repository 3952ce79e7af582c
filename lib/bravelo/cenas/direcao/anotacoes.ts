import type { CenaBRV, EstagioBRV } from '@/comum/bravelo'
import { palavrasSignificativas } from '../../roteiro/estagios'

/** How much of a scene's words a marked line must hold to be told there. */
const MINIMO = 0.35

export interface LinhaHumorCena {
  papel: NonNullable<CenaBRV['humorRole']>
  linhaOriginal?: string
}

/** The share of a scene's significant words that a line holds; 0 for a scene that has none. */
function parteComum(cena: Set<string>, linha: string): number {
  const daLinha = palavrasSignificativas(linha)
  return cena.size && [...cena].filter((palavra) => daLinha.has(palavra)).length / cena.size
}

/** The humour line of the script that a scene tells, and its role. */
export function encontrarLinhaHumorParaCena(texto: string, estagio: EstagioBRV): LinhaHumorCena {
  const cena = palavrasSignificativas(texto)
  let melhor = MINIMO
  let achada: LinhaHumorCena = { papel: 'none' }
  for (const linha of estagio.linhas_humor ?? []) {
    const parte = parteComum(cena, linha.texto)
    if (parte <= melhor) continue
    melhor = parte
    achada = { papel: linha.papel, linhaOriginal: linha.texto }
  }
  return achada
}

/** Whether a scene tells one of the script's turning points. */
export function cenaEhKeyMoment(texto: string, estagio: EstagioBRV): boolean {
  const cena = palavrasSignificativas(texto)
  return (estagio.momentos_chave ?? []).some((momento) => parteComum(cena, momento) > MINIMO)
}
