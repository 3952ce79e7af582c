import type { ModoAnimacao } from './animacao'

/** From the quickest to the slowest that is usual. */
interface Faixa {
  min: number
  max: number
}

/** Seconds that this machine and this account needed before; they replace the usual ones. */
interface TemposMedidos {
  segPorImagemAgnes?: number
  segPorClipeFfmpeg?: number
  segPorVideoAgnes?: number
  segCompilacaoFinal?: number
}

interface Producao {
  totalCenas: number
  modoAnimacao: ModoAnimacao
  /** Of a hybrid animation, the scenes that Agnes makes. */
  cenasParaAgnesNoHibrido?: number
  imagemViaAgnes: boolean
  imagensJaProntas?: number
  cenasJaAnimadas?: number
  contaAgnesTipo?: string
  resolucaoImagem?: '1k' | '2k' | '3k' | '4k'
  historico?: TemposMedidos
}

/** What an Agnes account may ask for in a minute. */
const TAXAS_AGNES = {
  gratuito: {
    textoPorMin: 20,
    imagem1kPorMin: 20,
    imagem2kPorMin: 10,
    imagem3kPorMin: 1,
    imagem4kPorMin: 1,
    videoPorMin: 1,
  },
  'token-plan': {
    textoPorMin: 1000,
    imagem1kPorMin: 100,
    imagem2kPorMin: 80,
    imagem3kPorMin: 1,
    imagem4kPorMin: 1,
    videoPorMin: 5,
  },
}

const taxasPlanoAgnes = (conta?: string) => TAXAS_AGNES[conta === 'token-plan' ? conta : 'gratuito']

const faixa = (min: number, max: number): Faixa => ({ min, max })

/** Minutes for so many pieces of these seconds each. */
const minutos = (quantidade: number, { min, max }: Faixa): Faixa =>
  faixa((quantidade * min) / 60, (quantidade * max) / 60)

const somar = (faixas: Faixa[]): Faixa =>
  faixas.reduce((soma, { min, max }) => faixa(soma.min + min, soma.max + max), faixa(0, 0))

/** How many minutes a documentary takes from its scenes to the finished film. */
export function estimarTempoProducao(producao: Producao) {
  const { totalCenas, modoAnimacao, imagemViaAgnes, contaAgnesTipo, resolucaoImagem = '1k', historico = {} } = producao
  const { cenasParaAgnesNoHibrido = 0, imagensJaProntas = 0, cenasJaAnimadas = 0 } = producao
  const taxas = taxasPlanoAgnes(contaAgnesTipo)
  const usual = (medido: number | undefined, min: number, max: number) =>
    medido ? faixa(medido, 1.3 * medido) : faixa(min, max)

  const cenas = Math.max(0, totalCenas - cenasJaAnimadas)
  const cenasAgnes = { ffmpeg: 0, agnes: cenas, hybrid: Math.min(cenas, cenasParaAgnesNoHibrido) }[modoAnimacao]
  const cenasFfmpeg = cenas - cenasAgnes

  const segPorImagem = 60 / taxas[`imagem${resolucaoImagem}PorMin`]
  const imagem = imagemViaAgnes ? usual(historico.segPorImagemAgnes, segPorImagem, 1.4 * segPorImagem) : faixa(3, 7)
  const segPorVideo = 60 / taxas.videoPorMin
  const video = usual(historico.segPorVideoAgnes, Math.max(100, segPorVideo), 1.5 * Math.max(130, segPorVideo))

  const texto = faixa(1, 3)
  const imagens = minutos(Math.max(0, totalCenas - imagensJaProntas), imagem)
  const animacao = somar([minutos(cenasFfmpeg, usual(historico.segPorClipeFfmpeg, 9, 21)), minutos(cenasAgnes, video)])
  const compilacao = minutos(1, usual(historico.segCompilacaoFinal, 180, 480))
  const total = somar([texto, imagens, animacao, compilacao])
  return { texto, imagens, animacao, compilacao, total, cenasAgnes, cenasFfmpeg }
}

/** "6 a 15 minutos", or "~3 minutos" where both ends are one. */
export function descreverMinutos({ min, max }: Faixa): string {
  const menor = Math.max(1, Math.round(min))
  const maior = Math.max(menor, Math.round(max))
  if (menor < maior) return `${menor} a ${maior} minutos`
  return `~${menor} ${menor === 1 ? 'minuto' : 'minutos'}`
}
