import type { CenaComImagemBRV } from '@/comum/bravelo'
import { explicarFalha } from '@/comum/erro-amigavel'
import { contar } from '@/comum/formatos'

/** A picture that was looked at is there, even where a better one would have been too dear. */
const foiExaminada = ({ telemetriaQC }: CenaComImagemBRV) => Boolean(telemetriaQC?.tentativas)

/** How many pictures the film lacks, or has as they were rejected, why, and what can be done about it. */
export function descreverFalta(imagens: CenaComImagemBRV[]): string | undefined {
  const pendentes = imagens.filter(({ falhouGeracao, pausadoPorOrcamento }) => falhouGeracao || pausadoPorOrcamento)
  if (!pendentes.length) return undefined
  const semCorrecao = pendentes.filter(foiExaminada).length
  const faltam = pendentes.length - semCorrecao
  const total = contar(imagens.length, 'imagem', 'imagens')
  const oQue = [faltam && `${faltam} de ${total}`, semCorrecao && `a correção de ${semCorrecao} de ${total}`]
  const motivos = new Set(pendentes.map(({ motivo = '' }) => explicarFalha(motivo).mensagem.replace(/[.\s]*$/, '.')))
  const fazer = 'Adicione o tema de novo com as mesmas escolhas para fazer só o que falta.'
  return `O episódio está pronto, mas sem ${oQue.filter(Boolean).join(' e sem ')}: ${[...motivos].slice(0, 2).join(' ')} ${fazer}`
}
