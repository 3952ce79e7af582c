import type { CenaComImagemBRV } from '@/comum/bravelo'
import type { CenaIlustrada } from '@/comum/contratos/bravelo'
import { ultimoComponente } from '@/comum/texto'

export const enderecoDaImagem = (slug: string, { imagemPath }: CenaComImagemBRV): string =>
  `/api/bravelo/imagem/${slug}/${ultimoComponente(imagemPath)}`

/** A scene's picture as the page gets it. One that failed or was held back says so, as long as it has a reason for it. */
export function comoIlustrada(slug: string, cena: CenaComImagemBRV, indice: number): CenaIlustrada {
  const { texto, promptFinal: prompt, negativo, qcStatus, simplificada, motivo } = cena
  const { falhouGeracao, pausadoPorOrcamento } = cena
  return {
    indice,
    texto,
    prompt,
    negativo,
    imagemUrl: enderecoDaImagem(slug, cena),
    qcStatus,
    simplificada,
    ...(motivo && {
      motivo,
      ...(falhouGeracao && { falhouGeracao }),
      ...(pausadoPorOrcamento && { pausadoPorOrcamento }),
    }),
  }
}
