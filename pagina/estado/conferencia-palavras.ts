import type { Episodio } from '@/comum/episodio'
import { metasPorDuracao, segundosPorPalavras } from '@/comum/roteiro'
import { contarPalavras } from '@/comum/texto'

const TOLERANCIA = 0.15

/** Whether the spoken words fit the episode's length, and what was asked for. */
export function conferirPalavras({ cenas, duracaoSeg, duracaoSolicitadaSeg: pedida }: Episodio) {
  const palavras = cenas.reduce((total, { narracao }) => total + contarPalavras(narracao), 0)
  const estimativaSeg = segundosPorPalavras(palavras)
  const cabe = Math.abs(estimativaSeg - Math.round(duracaoSeg)) <= Math.round(duracaoSeg * TOLERANCIA)
  const metas = pedida ? metasPorDuracao(pedida) : null
  return {
    palavras,
    estimativaSeg,
    cabe,
    meta: metas && {
      ...metas,
      percentual: Math.round((palavras / metas.palavrasAlvo) * 100),
      dentro: palavras >= metas.palavrasAlvoMin && palavras <= metas.palavrasAlvoMax,
    },
  }
}
