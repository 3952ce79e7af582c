import path from 'node:path'
import type { AvaliacaoRoteiroBRV, ComOrigem, PesquisaBRV, RoteiroBRV, TomBRV } from '@/comum/bravelo'
import { lerJsonSeguro } from '@/lib/base/json'

type Avaliada = AvaliacaoRoteiroBRV & ComOrigem & { tom: TomBRV }

/**
 * In which tone an episode's script was written, and on which research. A plain script leaves those of an earlier one in
 * the folder, which say nothing of it.
 */
export async function lerBaseDoRoteiro(
  pasta: string,
  { feitoDe }: RoteiroBRV,
): Promise<{ tom: TomBRV; pesquisa?: PesquisaBRV }> {
  const ler = async <T extends ComOrigem>(nome: string) => {
    const guardado = await lerJsonSeguro<T | null>(path.join(pasta, nome), null)
    return guardado?.feitoDe === feitoDe ? guardado : null
  }
  const avaliacao = await ler<Avaliada>('qc_roteiro.json')
  if (!avaliacao) return { tom: 'neutro' }
  return { tom: avaliacao.tom, pesquisa: (await ler<PesquisaBRV>('research.json')) ?? undefined }
}
