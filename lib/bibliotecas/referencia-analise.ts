import path from 'node:path'
import type { AnaliseVideoReferencia, ResultadoAnalise } from '@/comum/referencias'
import { aparar, arredondar } from '@/comum/texto'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { acharMarcaDagua } from './referencia-marca'
import { medidorDe, type Pico, sondarReferencia } from './referencia-medicoes'

const JANELA_SEG = 150

const umaCasa = (valor: number) => arredondar(valor, 1)

/** The name of the first step that a value reaches. */
const degrau = <T>(valor: number, degraus: readonly (readonly [minimo: number, nome: T])[], abaixo: T): T =>
  degraus.find(([minimo]) => valor >= minimo)?.[1] ?? abaixo

/** What stands between the shots: soft changes of the picture are dissolves and movements. */
function transicaoDominante(
  fortes: number,
  suaves: number,
  porMinuto: number,
): AnaliseVideoReferencia['transicaoDominante'] {
  if (!fortes) return 'desligadas'
  const aMais = Math.max(0, suaves - fortes) / fortes
  if (aMais >= 1.2) return 'cinematograficas'
  if (porMinuto >= 14) return 'discretas'
  return aMais >= 0.4 ? 'cinematograficas' : 'discretas'
}

const maisAltos = (picos: Pico[]): number[] =>
  [...picos]
    .sort((a, b) => b.db - a.db || a.t - b.t)
    .slice(0, 5)
    .sort((a, b) => a.t - b.t)
    .map(({ t }) => umaCasa(t))

/** How a film is edited: its cuts, its opening, its pauses and its sound. */
export async function analisarVideo(caminho: string): Promise<AnaliseVideoReferencia> {
  const { duracaoSeg, temSom } = await sondarReferencia(caminho)
  const janela = Math.min(JANELA_SEG, duracaoSeg)
  const medidor = medidorDe(caminho, temSom)
  const [pretos, { fortes, suaves }] = await Promise.all([
    medidor.pretos(Math.min(15, duracaoSeg), 0.05, 0.98),
    medidor.cortes(janela),
  ])
  const [silencios, volume, picos, marcaDagua] = await Promise.all([
    medidor.silencios(janela, 0.7),
    medidor.volumeMedio(janela),
    medidor.picos(janela),
    acharMarcaDagua(caminho, duracaoSeg),
  ])

  const abertura = pretos.filter(({ inicio }) => inicio < 2.5)
  const telaPretaDetectada = abertura.length > 0
  const primeiroCorte = fortes[0] ?? 99
  const cartaoInicialDetectado = telaPretaDetectada || primeiroCorte > 1.5
  const fimDaAbertura = () => {
    if (telaPretaDetectada) return umaCasa(Math.max(...abertura.map(({ inicio, duracao }) => inicio + duracao)))
    return cartaoInicialDetectado && fortes.length ? umaCasa(primeiroCorte) : null
  }

  const porMinuto = (60 * fortes.length) / janela
  const porMinutoNoInicio = (60 * fortes.filter((t) => t <= 30).length) / Math.min(30, janela)
  const picosNoInicio = picos.filter(({ t }) => t <= 30).length
  const picosDepois = (60 * (picos.length - picosNoInicio)) / Math.max(1, janela - 30)
  const ouvidos = fortes.filter((corte) => picos.some(({ t }) => Math.abs(t - corte) <= 0.35)).length

  return {
    caminho,
    nome: path.basename(caminho),
    duracaoSeg,
    janelaAnalisadaSeg: janela,
    telaPretaDetectada,
    telaPretaDuracaoSeg: umaCasa(abertura.reduce((soma, { duracao }) => soma + duracao, 0)),
    cartaoInicialDetectado,
    estiloEntradaTitulo: telaPretaDetectada
      ? 'cartao-estatico'
      : primeiroCorte < 0.8
        ? 'corte-direto'
        : 'indeterminado',
    aberturaDuracaoSegEstimada: fimDaAbertura(),
    cortesPorMinuto: umaCasa(porMinuto),
    cortesPorMinutoPrimeiros30s: umaCasa(porMinutoNoInicio),
    ritmoInicial: degrau(
      porMinutoNoInicio,
      [
        [22, 'intenso'],
        [10, 'moderado'],
      ] as const,
      'calmo',
    ),
    pausasDramaticas: silencios.filter(
      ({ inicio, duracao }) => inicio > 3 && inicio + duracao < janela - 3 && duracao >= 0.7 && duracao <= 4,
    ).length,
    sfxEventosEstimados: picos.length,
    sfxEventosPrimeiros30s: picosNoInicio,
    sfxEventosPorMinutoApos30s: janela > 30 ? umaCasa(picosDepois) : 0,
    sfxFrequenciaTransicoes: degrau(
      ouvidos / (fortes.length || 1),
      [
        [0.5, 'alta'],
        [0.2, 'moderada'],
      ] as const,
      'baixa',
    ),
    transicaoDominante: transicaoDominante(fortes.length, suaves.length, porMinuto),
    musicaIntensidade:
      volume === null
        ? 'media'
        : degrau(
            volume,
            [
              [-20, 'alta'],
              [-30, 'media'],
            ] as const,
            'baixa',
          ),
    marcaDagua,
    momentosImpacto: maisAltos(picos),
  }
}

/** Analyses films one after another; one that fails says so in its place. */
export async function analisarReferencias(pedidos: unknown): Promise<ResultadoAnalise[]> {
  const caminhos = (Array.isArray(pedidos) ? pedidos : []).filter((caminho) => aparar(caminho))
  if (!caminhos.length) throw new ErroApp(400, "Parâmetro 'caminhos' obrigatório (lista não vazia).")
  const resultados: ResultadoAnalise[] = []
  for (const caminho of caminhos) {
    resultados.push(
      await analisarVideo(caminho).then(
        (analise) => ({ caminho, ok: true, analise }),
        (erro) => ({ caminho, ok: false, erro: mensagemDe(erro) }),
      ),
    )
  }
  return resultados
}
