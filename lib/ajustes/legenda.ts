import { readFile } from 'node:fs/promises'
import { caminhoSRT } from '@/lib/storage/pasta-projeto'
import { criarStore } from './stores'

export const { carregar: carregarLegendaConfig, salvar: salvarLegendaConfig } = criarStore('legenda', {
  ativado: true,
  estilo: 'documentario',
  modo: 'normal',
  cor: 'branco',
  exportarSrtSeparado: false,
})

/** Whether the project has subtitles with any text. */
export const srtDisponivel = (slug: string): Promise<boolean> =>
  readFile(caminhoSRT(slug), 'utf8').then(
    (texto) => texto.trim() !== '',
    () => false,
  )
