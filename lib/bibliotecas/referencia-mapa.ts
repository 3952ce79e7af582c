import { stat } from 'node:fs/promises'
import path from 'node:path'
import type { EventoTemporal, MapaEventosTemporais, TipoSfxSugerido } from '@/comum/referencias'
import { comoNumero, type Registro } from '@/comum/registro'
import { aparar, arredondar } from '@/comum/texto'
import { ErroApp } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import type { Intervalo } from '@/lib/ffmpeg/medicoes'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { medidorDe, type Pico, sondarReferencia } from './referencia-medicoes'

const arquivoDosMapas = () => path.join(diretorioDadosApp(), 'mapas-temporais-referencia-cache.json')

interface MapaGuardado {
  size: number
  mtimeMs: number
  janelaAlvoSeg: number
  mapa: MapaEventosTemporais
}

const JANELA_SEG = 60

/** Beyond this, cuts are not looked for. */
const MAX_CORTES_SEG = 150

const FAIXAS = [
  [0, 10],
  [10, 30],
  [30, 60],
] as const

/** What kind of effect is heard at a moment, by what is seen there. */
function tipoSugerido(t: number, pretos: Intervalo[], cortes: number[]): TipoSfxSugerido {
  const perto = (outro: number, limite: number) => Math.abs(outro - t) <= limite
  if (pretos.some(({ inicio, duracao }) => perto(inicio, 0.3) || perto(inicio + duracao, 0.3))) return 'impacto'
  if (t < 3) return 'whoosh'
  return cortes.some((corte) => perto(corte, 0.25)) ? 'transicao' : 'riser'
}

interface Achados {
  cortes: number[]
  pretos: Intervalo[]
  pausas: Intervalo[]
  picos: Pico[]
  musica: number | null
}

function listarEventos({ cortes, pretos, pausas, picos, musica }: Achados): EventoTemporal[] {
  const durante = (tipo: 'tela-preta' | 'pausa', descrever: (duracao: string) => string) => (trecho: Intervalo) => ({
    tSeg: arredondar(trecho.inicio, 1),
    tipo,
    detalhe: descrever(trecho.duracao.toFixed(2)),
    duracaoSeg: arredondar(trecho.duracao, 2),
  })
  const eventos: EventoTemporal[] = [
    ...cortes.map((t) => ({
      tSeg: arredondar(t, 1),
      tipo: 'corte' as const,
      detalhe: 'Corte de cena forte detectado (mudança abrupta de imagem).',
    })),
    ...pretos.map(durante('tela-preta', (duracao) => `Tela preta/quadro muito escuro por ~${duracao}s.`)),
    ...pausas.map(durante('pausa', (duracao) => `Pausa de ~${duracao}s no áudio.`)),
    ...picos.map(({ t, db }) => {
      const tipoSfxSugerido = tipoSugerido(t, pretos, cortes)
      return {
        tSeg: arredondar(t, 1),
        tipo: 'sfx-provavel' as const,
        detalhe: `Pico de áudio (~${db.toFixed(1)}dB) — provável SFX tipo "${tipoSfxSugerido}" (aproximado, pelo contexto).`,
        tipoSfxSugerido,
      }
    }),
  ]
  if (musica !== null) {
    eventos.push({
      tSeg: musica,
      tipo: 'musica-inicio-provavel',
      detalhe: 'Nível de áudio de fundo sobe e se sustenta — provável início de música (baixa confiança, aproximado).',
    })
  }
  return eventos.sort((a, b) => a.tSeg - b.tSeg)
}

function ritmo(cortes: number[], janela: number): MapaEventosTemporais['ritmoPorFaixa'] {
  return FAIXAS.map(([inicio, limite]) => {
    const fim = Math.min(limite, janela)
    const total = cortes.filter((t) => t >= inicio && t < fim).length
    const cortesPorMinuto = arredondar((60 * total) / Math.max(0.001, fim - inicio), 1)
    return { janela: `${inicio}-${limite}s`, cortesPorMinuto }
  })
}

async function mapear(caminho: string, janelaAlvo: number) {
  const { duracaoSeg, temSom } = await sondarReferencia(caminho)
  const janela = Math.min(janelaAlvo, duracaoSeg)
  const medidor = medidorDe(caminho, temSom)
  const [{ fortes }, pretos, pausas, picos, musica] = await Promise.all([
    medidor.cortes(Math.min(MAX_CORTES_SEG, janela)),
    medidor.pretos(janela, 0.08, 0.97),
    medidor.silencios(janela, 0.15),
    medidor.picos(janela),
    medidor.inicioDaMusica(janela),
  ])
  const achados: Achados = {
    cortes: fortes.filter((t) => t <= janela),
    pretos: pretos.filter(({ inicio }) => inicio <= janela),
    pausas: pausas.filter(({ inicio }) => inicio <= janela),
    picos: picos.filter(({ t }) => t <= janela),
    musica,
  }
  const mapa: MapaEventosTemporais = {
    caminho,
    nome: path.basename(caminho),
    janelaSeg: janela,
    eventos: listarEventos(achados),
    ritmoPorFaixa: ritmo(achados.cortes, janela),
    resumo: {
      totalCortes: achados.cortes.length,
      totalTelasPretas: achados.pretos.length,
      totalPausas: achados.pausas.length,
      totalPicosAudio: achados.picos.length,
      inicioMusicaProvavelSeg: musica,
    },
  }
  return { mapa, completo: medidor.completo() }
}

/** What happens when in the first seconds of a film. A film is measured again only when it or the window has changed. */
export async function mapearEventosTemporais(
  caminho: string,
  janelaAlvoSeg = JANELA_SEG,
): Promise<MapaEventosTemporais> {
  const estado = await stat(caminho).catch(() => null)
  const guardados = await lerJsonSeguro<Record<string, MapaGuardado | undefined>>(arquivoDosMapas(), {})
  const guardado = guardados[caminho]
  if (
    guardado?.size === estado?.size &&
    guardado?.mtimeMs === estado?.mtimeMs &&
    guardado?.janelaAlvoSeg === janelaAlvoSeg
  ) {
    return guardado.mapa
  }
  const { mapa, completo } = await mapear(caminho, janelaAlvoSeg)
  if (estado && completo) {
    const { size, mtimeMs } = estado
    const novo: MapaGuardado = { size, mtimeMs, janelaAlvoSeg, mapa }
    await atualizarJson(arquivoDosMapas(), {}, (atual) => ({ ...atual, [caminho]: novo })).catch(() => {})
  }
  return mapa
}

/** The seconds that a request asks for; what is no length of time gives the usual ones. */
export const janelaPedida = (valor: unknown): number => {
  const segundos = comoNumero(valor) ?? 0
  return segundos > 0 ? segundos : JANELA_SEG
}

export function mapearPedido({ caminho, janelaSeg }: Registro): Promise<MapaEventosTemporais> {
  const pedido = aparar(caminho)
  if (!pedido) throw new ErroApp(400, "Parâmetro 'caminho' obrigatório.")
  return mapearEventosTemporais(pedido, janelaPedida(janelaSeg))
}
