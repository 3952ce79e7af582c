import { existsSync } from 'node:fs'
import type { Cena } from '@/comum/episodio'
import type { EventoOverlaySemantico, EventoSfx, EventoTransicaoIdentidade } from '@/comum/video-final'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { ultimoComponente } from '@/lib/base/pastas'
import { sha256 } from '@/lib/base/sha'
import { carregarMotorSemanticoIdentidade } from '@/lib/bibliotecas/identidade-semantica'
import { carregarTransicoesIdentidade } from '@/lib/bibliotecas/identidade-transicoes'
import { resolvedEditingConfig } from '@/lib/edicao/resolver'
import { lerAlinhamentoFalado } from '@/lib/narracao/word-timings'
import { type PlanoEventosSfx, planejarEventosSfx } from '@/lib/render/etapas/sfx/plano'
import { fronteirasDeCorteReal } from '@/lib/render/etapas/sfx/pontos'
import { arquivoQV } from '@/lib/storage/arquivos-do-projeto'
import { carregarProjeto } from '@/lib/storage/projetos'
import { loadProfessionalStoryboard } from '@/lib/storyboard/record'
import {
  candidatosTransicaoIdentidade,
  pausasEntreFrases,
  planejarTransicoesIdentidade,
  type ShotDoPlano,
} from './identidade'
import { planejarOverlaysHeuristicaTextual, planejarOverlaysStoryboard } from './overlays'

interface EventoBase {
  /** On the clock of the narration, without an intro. */
  inicioMs: number
  fimMs: number
  /** The scene in which it begins. */
  cena: number | null
  assetSelecionado: string
  caminho: string
  razao: string
  confianca: number | null
  transicaoCorrespondente: string | null
  presencaSfx: boolean
  regraSeguranca: string
}

export type EventoEditingPlan = EventoBase &
  (
    | { tipoEvento: 'sfx-transicao' }
    | { tipoEvento: 'overlay-visual'; tecnicaComposicao: string; opacidade: number }
    | {
        tipoEvento: 'transicao-identidade'
        tecnicaComposicao: string
        categoriaTransicaoIdentidade: EventoTransicaoIdentidade['categoria']
      }
  )

/** Everything that happens in a film beside its pictures and its voice: editing_plan.json of the project. */
export interface EditingPlan {
  versao: 1
  geradoEm: string
  slug: string
  totalDurationMs: number
  /** What the overlays were chosen by. */
  fonteVisual: 'storyboard' | 'heuristica-textual' | 'nenhuma'
  sourceHash: string
  eventos: EventoEditingPlan[]
  sfxDescartados: PlanoEventosSfx['descartados']
}

const paraMs = (segundos: number) => Math.round(1000 * segundos)

function descreverSfx(evento: EventoSfx, modoTransicoes: string) {
  const { atMs, nome, caminho, motivo, duracaoOriginalSeg, duracaoRecortadaSeg, margemAntesProximaPalavraMs } = evento
  const margem = margemAntesProximaPalavraMs?.toFixed(0) ?? '?'
  return {
    tipoEvento: 'sfx-transicao' as const,
    inicioMs: atMs,
    fimMs: atMs + paraMs(duracaoRecortadaSeg ?? duracaoOriginalSeg ?? 0),
    assetSelecionado: nome,
    caminho,
    razao: motivo,
    confianca: null,
    transicaoCorrespondente: modoTransicoes === 'desligadas' ? null : modoTransicoes,
    presencaSfx: true,
    regraSeguranca: duracaoRecortadaSeg
      ? `cauda recortada pra ${duracaoRecortadaSeg.toFixed(2)}s (ataque priorizado) — ${margem}ms antes da próxima palavra`
      : `efeito inteiro (${duracaoOriginalSeg?.toFixed(2) ?? '?'}s) — ${margem}ms de folga antes da próxima palavra`,
  }
}

const descreverVisual = ({
  atMs,
  duracaoSeg,
  caminho,
  tecnica,
  motivo,
}: EventoOverlaySemantico | EventoTransicaoIdentidade) => ({
  inicioMs: atMs,
  fimMs: atMs + paraMs(duracaoSeg),
  assetSelecionado: ultimoComponente(caminho),
  caminho,
  razao: motivo,
  presencaSfx: false,
  tecnicaComposicao: tecnica,
})

const descreverOverlay = (evento: EventoOverlaySemantico) => ({
  tipoEvento: 'overlay-visual' as const,
  ...descreverVisual(evento),
  confianca: evento.confianca,
  transicaoCorrespondente: null,
  opacidade: evento.opacidade,
  regraSeguranca: `técnica "${evento.tecnica}", opacidade ${(100 * evento.opacidade).toFixed(0)}% — nunca cobre a imagem principal nem a área de legendas (posicionado fora do terço inferior).`,
})

const descreverTransicao = (evento: EventoTransicaoIdentidade) => ({
  tipoEvento: 'transicao-identidade' as const,
  ...descreverVisual(evento),
  confianca: null,
  transicaoCorrespondente: evento.categoria,
  categoriaTransicaoIdentidade: evento.categoria,
  regraSeguranca: `transição oficial de identidade (${evento.categoria}) — nunca escolhida aleatoriamente.`,
})

/** The shots of a project in their order; null when it has no storyboard. */
async function lerShots(slug: string): Promise<ShotDoPlano[] | null> {
  const storyboard = await loadProfessionalStoryboard(slug)
  const shots = storyboard?.blocks.flatMap(({ blockId, shots }) => shots.map((shot) => ({ ...shot, blockId })))
  return shots?.sort((a, b) => a.startMs - b.startMs) ?? null
}

async function planejarVisual(slug: string, cenas: Cena[], totalMs: number, cortes: number[]) {
  const [shots, motor] = await Promise.all([lerShots(slug), carregarMotorSemanticoIdentidade()])
  if (!shots) {
    const overlays = planejarOverlaysHeuristicaTextual(cenas, motor)
    return { fonteVisual: overlays.length ? 'heuristica-textual' : 'nenhuma', overlays, transicoes: [] } as const
  }
  const [{ sentences }, oficiais] = await Promise.all([lerAlinhamentoFalado(slug), carregarTransicoesIdentidade()])
  const candidatos = candidatosTransicaoIdentidade(shots, pausasEntreFrases(sentences), totalMs)
  return {
    fonteVisual: 'storyboard',
    overlays: planejarOverlaysStoryboard(shots, motor, totalMs, cortes),
    transicoes: planejarTransicoesIdentidade(candidatos, oficiais),
  } as const
}

/**
 * The plan of a project. A stored one holds as long as the film's length and the number of its scenes do, whatever else
 * has changed; who wants another deletes it. One without anything to see decides nothing: the libraries may have been
 * empty then, or lie elsewhere now.
 */
export async function gerarEditingPlan(slug: string): Promise<EditingPlan> {
  const cenas = ((await carregarProjeto(slug))?.episodio?.cenas ?? []).toSorted((a, b) => a.numero - b.numero)
  const totalDurationMs = paraMs(cenas.at(-1)?.fimSeg ?? 0)
  const sourceHash = sha256(`${slug}:${totalDurationMs}:${cenas.length}`)
  const arquivo = arquivoQV(slug, 'editing_plan.json')
  const guardado = await lerJsonSeguro<EditingPlan | null>(arquivo, null)
  const temVisual = guardado?.eventos.some(
    ({ tipoEvento, caminho }) => tipoEvento !== 'sfx-transicao' && existsSync(caminho),
  )
  if (guardado?.sourceHash === sourceHash && temVisual) return guardado

  const { sfx, transicoes } = await resolvedEditingConfig(slug)
  const [cortes, planoSfx] = await Promise.all([fronteirasDeCorteReal(slug), planejarEventosSfx(slug, sfx)])
  const visual = await planejarVisual(slug, cenas, totalDurationMs, cortes)
  const eventos = [
    ...planoSfx.eventos.map((evento) => descreverSfx(evento, transicoes.modo)),
    ...visual.overlays.map(descreverOverlay),
    ...visual.transicoes.map(descreverTransicao),
  ].map((evento): EventoEditingPlan => {
    const cena = cenas.find(
      ({ inicioSeg, fimSeg }) => evento.inicioMs >= 1000 * inicioSeg && evento.inicioMs < 1000 * fimSeg,
    )
    return { ...evento, cena: cena?.numero ?? null }
  })
  const plano: EditingPlan = {
    versao: 1,
    geradoEm: new Date().toISOString(),
    ...{ slug, totalDurationMs, fonteVisual: visual.fonteVisual, sourceHash },
    eventos: eventos.sort((a, b) => a.inicioMs - b.inicioMs),
    sfxDescartados: planoSfx.descartados,
  }
  await escreverJsonAtomico(arquivo, plano)
  return plano
}
