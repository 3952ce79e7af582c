import type { DadosGrafico } from '@/comum/episodio'

type Pincel = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D

const VERDE = '#0D4535'
const VERDE_ESCURO = '#071F18'
const MARFIM = '#F4F1E8'
const BARRA = { topo: '#E8C84A', pe: '#E8833A' }
const dourado = (opacidade: number) => `rgba(212,160,23,${opacidade})`
const marfim = (opacidade: number) => `rgba(244,241,232,${opacidade})`

const LINHAS = 5

/** Where things lie on the canvas, in pixels. */
interface Area {
  largura: number
  altura: number
  esquerda: number
  topo: number
  larguraUtil: number
  alturaUtil: number
  base: number
}

function medir({ width: largura, height: altura }: Pincel['canvas']): Area {
  const esquerda = 0.13 * largura
  const topo = 0.12 * altura
  const alturaUtil = altura - topo - 0.22 * altura
  return {
    largura,
    altura,
    esquerda,
    topo,
    larguraUtil: largura - esquerda - 0.05 * largura,
    alturaUtil,
    base: topo + alturaUtil,
  }
}

/** The values that the vertical axis spans. */
function escalaDe(pontos: DadosGrafico['pontos']) {
  const valores = pontos.map(({ valor }) => valor)
  const maximo = 1.12 * Math.max(...valores)
  const minimo = Math.min(0, ...valores)
  return { maximo, minimo, faixa: maximo - minimo || 1 }
}

/** "1.5k", "56": a value of the axis, without its unit. */
export const valorDoEixo = (valor: number): string =>
  Math.abs(valor) >= 1000 ? `${(valor / 1000).toFixed(1)}k` : String(Math.round(valor) || 0)

function linha(pincel: Pincel, x1: number, y1: number, x2: number, y2: number): void {
  pincel.beginPath()
  pincel.moveTo(x1, y1)
  pincel.lineTo(x2, y2)
  pincel.stroke()
}

function degrade(pincel: Pincel, y1: number, y2: number, cima: string, baixo: string): CanvasGradient {
  const cores = pincel.createLinearGradient(0, y1, 0, y2)
  cores.addColorStop(0, cima)
  cores.addColorStop(1, baixo)
  return cores
}

function fundo(pincel: Pincel, { largura, altura }: Area): void {
  pincel.fillStyle = degrade(pincel, 0, altura, VERDE, VERDE_ESCURO)
  pincel.fillRect(0, 0, largura, altura)
  pincel.fillStyle = dourado(0.05)
  const quarto = (x: number, y: number, raio: number, inicio: number) => {
    pincel.beginPath()
    pincel.moveTo(x, y)
    pincel.arc(x, y, raio, inicio, inicio + Math.PI / 2)
    pincel.fill()
  }
  quarto(0, 0, 0.4 * largura, 0)
  quarto(largura, altura, 0.3 * largura, Math.PI)
}

function eixos(pincel: Pincel, area: Area, { rotulo_y = '', unidade = '', pontos }: DadosGrafico): void {
  const { largura, altura, esquerda, topo, larguraUtil, alturaUtil, base } = area
  const direita = esquerda + larguraUtil
  pincel.strokeStyle = marfim(0.2)
  pincel.lineWidth = 2
  linha(pincel, esquerda, topo, esquerda, base)
  linha(pincel, esquerda, base, direita, base)

  const { maximo, faixa } = escalaDe(pontos)
  pincel.strokeStyle = marfim(0.08)
  pincel.lineWidth = 1
  pincel.setLineDash([5, 7])
  pincel.font = `bold ${Math.round(0.028 * altura)}px sans-serif`
  pincel.fillStyle = marfim(0.7)
  pincel.textAlign = 'right'
  pincel.textBaseline = 'middle'
  for (let k = 0; k <= LINHAS; k++) {
    const y = topo + (alturaUtil * k) / LINHAS
    if (k > 0) linha(pincel, esquerda, y, direita, y)
    pincel.fillText(valorDoEixo(maximo - (faixa * k) / LINHAS) + unidade, esquerda - 0.012 * largura, y)
  }
  pincel.setLineDash([])

  if (!rotulo_y) return
  pincel.save()
  pincel.translate(0.035 * largura, topo + alturaUtil / 2)
  pincel.rotate(-Math.PI / 2)
  pincel.font = `${Math.round(0.022 * altura)}px sans-serif`
  pincel.fillStyle = marfim(0.45)
  pincel.textAlign = 'center'
  pincel.fillText(rotulo_y, 0, 0)
  pincel.restore()
}

function rotulos(pincel: Pincel, { altura, base }: Area, textos: [x: number, texto: string | undefined][]): void {
  pincel.font = `bold ${Math.round(0.026 * altura)}px sans-serif`
  pincel.fillStyle = MARFIM
  pincel.textAlign = 'center'
  pincel.textBaseline = 'top'
  for (const [x, texto] of textos) pincel.fillText(texto ?? '', x, base + 0.04 * altura)
}

type Serie = (pincel: Pincel, area: Area, pontos: DadosGrafico['pontos'], alturaDe: (valor: number) => number) => void

const barras: Serie = (pincel, area, pontos, alturaDe) => {
  const { esquerda, larguraUtil, base } = area
  const vao = larguraUtil / pontos.length
  const largura = 0.55 * vao
  const raio = Math.min(5, largura / 4)
  for (const [i, { valor }] of pontos.entries()) {
    const altura = alturaDe(valor)
    if (altura <= 0) continue
    pincel.fillStyle = degrade(pincel, base - altura, base, BARRA.topo, BARRA.pe)
    pincel.beginPath()
    pincel.roundRect(esquerda + vao * (i + 0.225), base - altura, largura, altura, [raio, raio, 0, 0])
    pincel.fill()
  }
  rotulos(
    pincel,
    area,
    pontos.map(({ label }, i) => [esquerda + vao * (i + 0.5), label]),
  )
}

const curva: Serie = (pincel, area, pontos, alturaDe) => {
  const { altura, esquerda, topo, larguraUtil, base } = area
  const xDe = (i: number) => esquerda + (pontos.length > 1 ? (larguraUtil * i) / (pontos.length - 1) : larguraUtil / 2)
  const lugares = pontos.map(({ valor }, i): [number, number] => [xDe(i), base - alturaDe(valor)])
  const tracar = () => {
    pincel.beginPath()
    for (const [x, y] of lugares) pincel.lineTo(x, y)
  }
  tracar()
  pincel.lineTo(xDe(pontos.length - 1), base)
  pincel.lineTo(xDe(0), base)
  pincel.closePath()
  pincel.fillStyle = degrade(pincel, topo, base, dourado(0.22), dourado(0))
  pincel.fill()

  tracar()
  pincel.strokeStyle = dourado(1)
  pincel.lineWidth = Math.max(3, Math.round(0.005 * altura))
  pincel.lineJoin = 'round'
  pincel.lineCap = 'round'
  pincel.stroke()

  const raio = Math.max(5, Math.round(0.009 * altura))
  const disco = (x: number, y: number, tamanho: number, cor: string) => {
    pincel.beginPath()
    pincel.arc(x, y, tamanho, 0, 2 * Math.PI)
    pincel.fillStyle = cor
    pincel.fill()
  }
  for (const [x, y] of lugares) {
    disco(x, y, raio, dourado(1))
    disco(x, y, 0.45 * raio, VERDE_ESCURO)
  }
  rotulos(
    pincel,
    area,
    pontos.map(({ label }, i) => [xDe(i), label]),
  )
}

/** Draws a shot's figures over the whole canvas. Without figures it stays blank. */
export function desenharGrafico(pincel: Pincel, dados: DadosGrafico): void {
  const { tipo, pontos } = dados
  if (!pontos.length) return
  const area = medir(pincel.canvas)
  const { minimo, faixa } = escalaDe(pontos)
  const alturaDe = (valor: number) => ((valor - minimo) / faixa) * area.alturaUtil
  fundo(pincel, area)
  eixos(pincel, area, dados)
  const serie = tipo === 'barra' ? barras : curva
  serie(pincel, area, pontos, alturaDe)
  pincel.strokeStyle = dourado(0.25)
  pincel.lineWidth = 1
  const { esquerda, larguraUtil, topo, altura } = area
  linha(pincel, esquerda, topo - 0.03 * altura, esquerda + larguraUtil, topo - 0.03 * altura)
}
