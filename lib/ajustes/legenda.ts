import { readFile } from 'node:fs/promises'
import path from 'node:path'
import type { LegendaConfig } from '@/comum/legendas'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { caminhoSRT, pastaProjeto } from '@/lib/storage/pasta-projeto'

/** What a project without settings gets from whoever reads them here; the final video starts from other values. */
const PADRAO: LegendaConfig = {
  ativado: true,
  estilo: 'documentario',
  modo: 'normal',
  cor: 'branco',
  exportarSrtSeparado: false,
}

export const caminhoConfig = (slug: string): string => path.join(pastaProjeto(slug), 'legenda-config.json')

export const carregarLegendaConfig = async (slug: string): Promise<LegendaConfig> => ({
  ...PADRAO,
  ...(await lerJsonSeguro<Partial<LegendaConfig>>(caminhoConfig(slug), {})),
})

export const salvarLegendaConfig = (slug: string, config: LegendaConfig): Promise<void> =>
  escreverJsonAtomico(caminhoConfig(slug), config)

/** Whether the project has subtitles with any text. */
export const srtDisponivel = (slug: string): Promise<boolean> =>
  readFile(caminhoSRT(slug), 'utf8').then(
    (texto) => texto.trim() !== '',
    () => false,
  )
