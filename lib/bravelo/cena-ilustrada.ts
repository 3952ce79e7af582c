import type { CenaComImagemBRV } from '@/comum/bravelo'
import type { CenaIlustrada } from '@/comum/contratos/bravelo'
import { ultimoComponente } from '@/comum/texto'

export const enderecoDaImagem = (slug: string, { imagemPath }: CenaComImagemBRV): string =>
  `/api/bravelo/imagem/${slug}/${ultimoComponente(imagemPath)}`

/** A scene's picture as the page gets it. A gray card says that it is one, and why. */
export function comoIlustrada(slug: string, cena: CenaComImagemBRV, indice: number): CenaIlustrada {
  const { texto, promptFinal: prompt, negativo, qcStatus, simplificada, motivo } = cena
  return {
    indice,
    texto,
    prompt,
    negativo,
    imagemUrl: enderecoDaImagem(slug, cena),
    qcStatus,
    simplificada,
    ...(cena.falhouGeracao && { falhouGeracao: true }),
    ...(cena.pausadoPorOrcamento && { pausadoPorOrcamento: true }),
    ...(motivo && { motivo }),
  }
}
