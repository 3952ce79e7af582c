import { calcularTransicoesDaTimeline, type TransicaoCalculada } from '@/comum/transicoes'
import { type Ambiente, comoAmbiente } from './ambientes'
import { filtroColorGrading } from './cores'
import { escolherMovimento, type MovimentoDaCena } from './movimento'
import { criarOnda, type IdZona, resolverZonasNarrativas, type ZonasNarrativas, zonaEm } from './onda'
import { type AssetOverlay, escolherOverlay, type OverlayEscolhido, type OverlayUsado } from './overlay'
import { type CenaCanonica, falaDaCena, type ProjetoCanonico } from './projeto'

export interface CenaPlanoEdicao {
  sceneId: string
  order: number
  /** On the clock of the narration. */
  startMs: number
  endMs: number
  durationMs: number
  zona: IdZona
  intensidadeOnda: number
  movimento: MovimentoDaCena
  overlay: OverlayEscolhido | null
  ambiente: Ambiente
  colorGrading: string
  /** Null for the last scene. */
  transicaoParaProxima: TransicaoCalculada | null
}

export interface PlanoEdicaoProfissional
  extends Pick<
    ProjetoCanonico,
    'projectId' | 'adapterId' | 'musicSettings' | 'captions' | 'branding' | 'editingSettings'
  > {
  totalDurationMs: number
  zonas: ZonasNarrativas
  ondaAmostrada: { tMs: number; intensidade: number }[]
  scenes: CenaPlanoEdicao[]
  avisos: string[]
  generatedAt: string
}

const SEM_CATALOGO =
  'Nenhum catálogo de overlay aprovado fornecido — nenhuma cena recebe fog/volumetric-light neste plano (nunca força overlay sem asset real).'

const AMOSTRA_MS = 5000

function amostrar(onda: (tMs: number) => number, totalMs: number) {
  return Array.from({ length: Math.ceil(totalMs / AMOSTRA_MS) }, (_, i) => {
    const tMs = i * AMOSTRA_MS
    return { tMs, intensidade: Math.round(onda(tMs) * 1000) / 1000 }
  })
}

/** How an episode is edited, scene by scene. It reads and writes nothing. */
export function construirPlanoEdicao(
  projeto: ProjetoCanonico,
  { catalogoOverlay = [] }: { catalogoOverlay?: AssetOverlay[] } = {},
): PlanoEdicaoProfissional {
  const { projectId, adapterId, durationMs, musicSettings, captions, branding, editingSettings } = projeto
  const totalMs = durationMs || 1
  const zonas = resolverZonasNarrativas(totalMs)
  const onda = criarOnda(zonas, projeto.scenes)
  const avisos = catalogoOverlay.length ? [] : [SEM_CATALOGO]
  const usados: OverlayUsado[] = []
  let anterior: number | null = null

  const planejarCena = (cena: CenaCanonica): Omit<CenaPlanoEdicao, 'transicaoParaProxima'> => {
    const { sceneId, order } = cena
    const { inicioMs: startMs, fimMs: endMs, meioMs } = falaDaCena(cena)
    const zona = zonaEm(zonas, meioMs)
    const ambiente = comoAmbiente(cena.environment)
    const movimento = escolherMovimento(cena, anterior)
    anterior = movimento.variacao
    avisos.push(...movimento.avisos.map((aviso) => `Cena ${order}: ${aviso}`))
    const overlay = editingSettings.overlaysIntensidade
      ? escolherOverlay(cena, { slug: projectId, zona, catalogo: catalogoOverlay, usados })
      : null
    if (overlay) usados.push({ assetId: overlay.asset.id, tipo: overlay.tipo, atMs: meioMs })
    return {
      ...{ sceneId, order, startMs, endMs, durationMs: endMs - startMs, zona, intensidadeOnda: onda(meioMs) },
      ...{ movimento, overlay, ambiente, colorGrading: filtroColorGrading(ambiente) },
    }
  }
  const cenas = projeto.scenes.map(planejarCena)
  const { fps } = projeto.outputSettings
  const transicoes = calcularTransicoesDaTimeline(
    cenas.map((cena) => ({ durationFrames: Math.round((cena.durationMs * fps) / 1000), temClipeReal: true })),
    editingSettings.transicoesModo,
    fps,
  )
  return {
    ...{ projectId, adapterId, totalDurationMs: durationMs, zonas, ondaAmostrada: amostrar(onda, totalMs) },
    scenes: cenas.map((cena, i) => ({ ...cena, transicaoParaProxima: transicoes[i] ?? null })),
    ...{ musicSettings, captions, branding, editingSettings, avisos, generatedAt: new Date().toISOString() },
  }
}
