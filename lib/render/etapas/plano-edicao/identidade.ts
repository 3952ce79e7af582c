import type { TransicoesIdentidade } from '@/comum/biblioteca-edicao'
import type { ShotStoryboard } from '@/comum/storyboard'
import type { EventoTransicaoIdentidade } from '@/comum/video-final'
import type { Falado } from '@/lib/render/etapas/sfx/pontos'

const ABERTURA_MS = 60_000

export type ShotDoPlano = ShotStoryboard & { blockId: string }

interface PausaFrase {
  /** Its middle. */
  atMs: number
  gapMs: number
}

/** Where the narrator takes a breath between two sentences. */
export const pausasEntreFrases = (frases: Falado[]): PausaFrase[] =>
  frases
    .slice(1)
    .flatMap(({ startMs: inicio }, i) => {
      const fim = frases[i]?.endMs ?? inicio
      return inicio - fim >= 60 ? [{ atMs: (fim + inicio) / 2, gapMs: inicio - fim }] : []
    })
    .sort((a, b) => a.atMs - b.atMs)

type Candidato = Pick<EventoTransicaoIdentidade, 'atMs' | 'categoria' | 'motivo' | 'reposicionadoMs'>

const revela = ({ role }: ShotDoPlano) => role === 'secret_reveal' || role === 'cliffhanger'

/** Why a shot deserves a transition into it, if it does. */
function motivoDaEntrada(anterior: ShotDoPlano, shot: ShotDoPlano): Pick<Candidato, 'categoria' | 'motivo'> | null {
  if (shot.blockId !== anterior.blockId) {
    const motivo = `Troca de bloco narrativo (${anterior.blockId} → ${shot.blockId}).`
    return { categoria: 'mudancaBloco', motivo }
  }
  if (!revela(shot) || revela(anterior)) return null
  return { categoria: 'revelacao', motivo: `Shot entra em role de revelação ("${shot.role}").` }
}

const MAIOR_DESVIO_MS = 400

/**
 * Moves a transition into the nearest pause; null where none is near. Without any pause at all it stays. A cut that
 * already lies in a long pause, as most do at its end, moves only towards its middle.
 */
function levarAPausa(startMs: number, pausas: PausaFrase[]): Omit<Candidato, 'categoria'> | null {
  if (!pausas.length) return { atMs: startMs, motivo: '', reposicionadoMs: null }
  const longe = ({ atMs }: PausaFrase) => Math.abs(atMs - startMs)
  const serve = (pausa: PausaFrase) => longe(pausa) <= Math.max(MAIOR_DESVIO_MS, pausa.gapMs / 2)
  const [pausa] = pausas.filter(serve).sort((a, b) => longe(a) - longe(b))
  if (!pausa) return null
  const ateOMeio = Math.round(pausa.atMs - startMs)
  const desvioMs = Math.min(MAIOR_DESVIO_MS, Math.max(-MAIOR_DESVIO_MS, ateOMeio))
  const pausaSeg = (pausa.gapMs / 1000).toFixed(2)
  const motivo = desvioMs
    ? ` Reencaixada ${desvioMs > 0 ? '+' : ''}${desvioMs}ms na pausa real mais próxima (${pausaSeg}s) pra nunca cortar durante uma palavra.`
    : ` Já caía numa pausa real (${pausaSeg}s).`
  return { atMs: startMs + desvioMs, motivo, reposicionadoMs: desvioMs || null }
}

/** Every place between two shots that could bear a transition. */
export function candidatosTransicaoIdentidade(
  shots: ShotDoPlano[],
  pausas: PausaFrase[],
  totalMs: number,
): Candidato[] {
  return shots.slice(1).flatMap((shot, i) => {
    const anterior = shots[i]
    const entrada = anterior && shot.startMs <= totalMs && motivoDaEntrada(anterior, shot)
    const lugar = entrada && levarAPausa(shot.startMs, pausas)
    return lugar ? [{ ...lugar, ...entrada, motivo: entrada.motivo + lugar.motivo }] : []
  })
}

/** The channel's transitions where the film reveals something or turns to something else: few, and never close together. */
export function planejarTransicoesIdentidade(
  candidatos: Candidato[],
  { transicaoRevelacaoOficial, transicaoMudancaBlocoOficial }: TransicoesIdentidade,
): EventoTransicaoIdentidade[] {
  const oficiais = { revelacao: transicaoRevelacaoOficial, mudancaBloco: transicaoMudancaBlocoOficial }
  const aceitas: EventoTransicaoIdentidade[] = []
  for (const candidato of candidatos) {
    const { caminho, tecnica, duracaoSeg } = oficiais[candidato.categoria]
    const { atMs } = candidato
    const desdeAUltima = atMs - (aceitas.at(-1)?.atMs ?? Number.NEGATIVE_INFINITY)
    if (!caminho || !tecnica || !duracaoSeg || atMs < 300 || desdeAUltima < 4000) continue
    if (atMs <= ABERTURA_MS ? aceitas.length >= 6 : desdeAUltima < 25_000) continue
    aceitas.push({ ...candidato, caminho, tecnica, duracaoSeg })
  }
  return aceitas
}
