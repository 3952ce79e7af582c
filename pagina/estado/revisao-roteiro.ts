import { create } from 'zustand'
import type { RevisaoHeuristicaRoteiro } from '@/comum/roteiro'
import { useProjeto } from './projeto'

const ESPERA_MS = 300

/** What the review finds in the script in hand, a moment after the last key; null while there is no script. */
export const useRevisaoRoteiro = create<{ revisao: RevisaoHeuristicaRoteiro | null }>(() => ({ revisao: null }))

/** A long script takes longer to review than a key may wait, so it is read beside the page. */
let revisor: Worker | undefined

function revisar(roteiro: string): void {
  revisor ??= new Worker(new URL('./revisor.ts', import.meta.url), { type: 'module' })
  revisor.onmessage = ({ data }: MessageEvent<RevisaoHeuristicaRoteiro>) => {
    if (useProjeto.getState().roteiro === roteiro) useRevisaoRoteiro.setState({ revisao: data })
  }
  revisor.postMessage(roteiro)
}

let espera: ReturnType<typeof setTimeout> | undefined

useProjeto.subscribe(({ roteiro }, antes) => {
  if (roteiro === antes.roteiro) return
  clearTimeout(espera)
  // A script that has just come, by a paste or with its project, has no next key to wait for.
  if (roteiro.trim()) espera = setTimeout(revisar, antes.roteiro ? ESPERA_MS : 0, roteiro)
  else useRevisaoRoteiro.setState({ revisao: null })
})
