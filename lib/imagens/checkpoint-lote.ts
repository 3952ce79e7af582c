import path from 'node:path'
import type { FalhaImagem } from '@/comum/contratos/imagens'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { readModelPreferences } from '@/lib/ia-texto/preferencias'
import { CHECKPOINT_DAS_IMAGENS } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'

/** What was made and missed, by whichever engine. What is still to be made never comes from here, but from the disk. */
interface CheckpointLoteImagens {
  slug: string
  concluidas: string[]
  falhas: FalhaImagem[]
  atualizadoEm: string
  provider?: string
  modelId?: string
  /** The last stop at a failure; it stays. */
  pausadoEm?: string
}

/** The model that an engine uses when nobody names another. */
async function modeloPreferido(motor = ''): Promise<string | undefined> {
  const { openrouterImage, togetherImage } = await readModelPreferences()
  return { openrouter: openrouterImage, together: togetherImage }[motor]
}

const arquivoDe = (slug: string) => path.join(pastaProjeto(slug), CHECKPOINT_DAS_IMAGENS)

const ler = async (slug: string) => lerJsonSeguro<Partial<CheckpointLoteImagens> | null>(arquivoDe(slug), null)

/** Why pictures are missing, as their last try told it. */
export const falhasDoLote = async (slug: string): Promise<FalhaImagem[]> => (await ler(slug))?.falhas ?? []

type Notas = Pick<CheckpointLoteImagens, 'concluidas' | 'falhas' | 'pausadoEm'>

/** `fn` gets the failures of the other pictures. The slug that the file holds may be that of the project it was copied from. */
async function anotar(
  slug: string,
  chave: string,
  motor: string | undefined,
  fn: (notas: Notas, agora: string) => Notas,
) {
  const modelId = await modeloPreferido(motor)
  const agora = new Date().toISOString()
  await atualizarJson<Partial<CheckpointLoteImagens> | null>(arquivoDe(slug), null, (lido) => {
    const { concluidas = [], falhas = [], pausadoEm } = lido ?? {}
    const outras = falhas.filter((falha) => falha.chave !== chave)
    return {
      slug,
      atualizadoEm: agora,
      provider: motor,
      modelId,
      ...fn({ concluidas, falhas: outras, pausadoEm }, agora),
    }
  })
}

export const anotarConcluida = (slug: string, chave: string, motor: string): Promise<void> =>
  anotar(slug, chave, motor, (notas) => ({ ...notas, concluidas: [...new Set([...notas.concluidas, chave])] }))

/** Why a picture did not come, until it does: nobody need be listening when it happens. */
export async function anotarFalha(
  slug: string,
  falha: Omit<FalhaImagem, 'numero' | 'em'>,
  motor?: string,
): Promise<FalhaImagem> {
  const completa = { ...falha, numero: Number.parseInt(falha.chave, 10), em: new Date().toISOString() }
  await anotar(slug, falha.chave, motor, ({ concluidas, falhas }, agora) => ({
    concluidas,
    falhas: [...falhas, completa],
    pausadoEm: agora,
  }))
  return completa
}

/** The picture has come, from wherever. */
export async function esquecerFalha(slug: string, chave: string): Promise<void> {
  if (!(await falhasDoLote(slug)).some((falha) => falha.chave === chave)) return
  await atualizarJson<Partial<CheckpointLoteImagens> | null>(arquivoDe(slug), null, (lido) => ({
    ...lido,
    falhas: lido?.falhas?.filter((falha) => falha.chave !== chave) ?? [],
  }))
}
