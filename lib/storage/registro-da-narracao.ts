import { stat } from 'node:fs/promises'
import path from 'node:path'
import type { MetadadosNarracao } from '@/comum/narracao'
import { lerJsonSeguro } from '@/lib/base/json'
import { arquivoQV } from './arquivos-do-projeto'
import { pastaProjeto } from './pasta-projeto'

export const arquivoDosMetadados = (slug: string): string => arquivoQV(slug, 'narration_metadata.json')

/** The record of a new narration until it takes the place of the old one, and the sound that it describes. */
export interface Sucessor {
  som: string | null
  metadados: MetadadosNarracao
}

export const arquivoDoSucessor = (slug: string): string => arquivoQV(slug, 'narration_metadata-nova.json')

/** Tells a recording from the one that it replaces; a new name changes nothing. */
export const marcaDoSom = (arquivo: string): Promise<string | null> =>
  stat(arquivo).then(
    ({ size, mtimeMs }) => `${size}-${mtimeMs}`,
    () => null,
  )

/** Archives and the disks that projects are carried on count in steps of two seconds. */
const PASSO_MS = 2000

/** Whether two marks are those of one recording, which a copy may date less finely. */
function saoDoMesmoSom(uma: string | null, outra: string | null): boolean {
  const [tamanho, quando] = String(uma).split('-').map(Number)
  const [outroTamanho, outroQuando] = String(outra).split('-').map(Number)
  return tamanho === outroTamanho && Math.abs(Number(quando) - Number(outroQuando)) <= PASSO_MS
}

/** The record that describes the sound as it is: a server may have been killed between the two. */
export async function lerRegistroDaNarracao(slug: string): Promise<MetadadosNarracao | null> {
  const sucessor = await lerJsonSeguro<Sucessor | null>(arquivoDoSucessor(slug), null)
  const som = sucessor && (await marcaDoSom(path.join(pastaProjeto(slug), sucessor.metadados.audioPath)))
  if (sucessor && saoDoMesmoSom(som, sucessor.som)) return sucessor.metadados
  return lerJsonSeguro<MetadadosNarracao | null>(arquivoDosMetadados(slug), null)
}
