import { existsSync } from 'node:fs'
import { copyFile } from 'node:fs/promises'
import path from 'node:path'
import { FPS } from '@/comum/constantes'
import type { EventoVisual } from '@/comum/video-final'
import { mensagemDe } from '@/lib/base/erro-app'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { contarFramesVideo, probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { manterCores } from '@/lib/ffmpeg/filtros'
import { type Retoque, retocarFilme } from '@/lib/ffmpeg/retoques'

/** Where an event lies in a film. */
export interface Janela {
  video: string
  /** Its first frame. */
  de: number
  /** How many frames it lasts. */
  quadros: number
}

/** What FFmpeg reads for an event, and the filters that lead from [filme] to [pronto]. */
export type Desenho = Pick<Retoque, 'entradas' | 'bytes' | 'grafo'>

/** The ways of laying an event over a film, by the names that the library gives them. */
export type Tecnicas<Evento> = Map<string, (evento: Evento, janela: Janela) => Promise<Desenho>>

export interface FalhaEventoVisual<Evento> {
  evento: Evento
  erro: string
}

/** What `scale` must be told so that a file of the library keeps its colours. */
export async function coresDe(arquivo: string): Promise<string> {
  const sondagem = await probarClipeAnimacao(arquivo)
  return sondagem ? manterCores(sondagem) : 'out_color_matrix=bt709:out_range=tv'
}

/** The last filter of an event: it shows its picture, and leaves the film alone from its last frame on. */
export const sobrepor = (quadros: number, lugar = 'x=0:y=0'): string =>
  `overlay=${lugar}:eof_action=pass:repeatlast=0:enable='lt(n,${quadros})'`

/**
 * Lays events over a film, which loses its sound. What can't be shown is told, and the film is there as it was. Of two
 * events at once only the earlier one is seen.
 */
export async function aplicarEventos<Evento extends EventoVisual>(
  video: string,
  saida: string,
  eventos: readonly Evento[],
  tecnicas: Tecnicas<Evento>,
): Promise<{ aplicados: Evento[]; falhas: FalhaEventoVisual<Evento>[] }> {
  const total = await contarFramesVideo(video)
  const falhas: FalhaEventoVisual<Evento>[] = []
  const retoques: (Retoque & { evento: Evento })[] = []
  for (const evento of eventos.toSorted((a, b) => a.atMs - b.atMs)) {
    const { atMs, duracaoSeg, caminho, tecnica } = evento
    const de = Math.round((atMs * FPS) / 1000)
    const quadros = Math.min(Math.max(1, Math.round(duracaoSeg * FPS)), total - de)
    try {
      if (quadros < 1 || atMs / 1000 + duracaoSeg > total / FPS) {
        throw new Error('Fora dos limites do vídeo (janela menor que o ponto do evento).')
      }
      const desenhar = tecnicas.get(tecnica)
      if (!desenhar) throw new Error(`Técnica desconhecida: ${tecnica}`)
      if (!existsSync(caminho)) {
        throw new Error(`O arquivo "${path.basename(caminho)}" não está mais na Biblioteca de Edição.`)
      }
      if (de < (retoques.at(-1)?.ate ?? 0)) throw new Error('Começa antes do fim do evento anterior.')
      retoques.push({ evento, de, ate: de + quadros, ...(await desenhar(evento, { video, de, quadros })) })
    } catch (erro) {
      falhas.push({ evento, erro: mensagemDe(erro) })
    }
  }
  const todosFalharam = (erro: unknown) => retoques.map(() => mensagemDe(erro))
  const erros = retoques.length ? await retocarFilme(video, retoques, saida).catch(todosFalharam) : []
  if (erros.every(Boolean)) {
    await criarPasta(path.dirname(saida))
    await copyFile(video, saida)
  }
  const aplicados = retoques.flatMap(({ evento }, i) => (erros[i] ? [] : [evento]))
  for (const [i, { evento }] of retoques.entries()) {
    const nome = path.basename(evento.caminho)
    if (erros[i]) falhas.push({ evento, erro: `O arquivo "${nome}" não pôde ser mostrado: ${erros[i]}` })
  }
  return { aplicados, falhas }
}
