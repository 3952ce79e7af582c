import path from 'node:path'
import type { FalhaImagem } from '@/comum/contratos/imagens'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { readModelPreferences } from '@/lib/ia-texto/preferencias'
import { dirQV } from '@/lib/narracao/qv-audio-pipeline'

/** What batches have made and missed. What is still to be made never comes from here, but from the disk. */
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

type Anotacao = { concluida: string } | { falha: FalhaImagem }

/** The model that an engine uses when nobody names another. */
async function modeloPreferido(motor: string): Promise<string | undefined> {
  const { openrouterImage, togetherImage } = await readModelPreferences()
  return { openrouter: openrouterImage, together: togetherImage }[motor]
}

const arquivoDe = (slug: string) => path.join(dirQV(slug), '_geracao_imagens_checkpoint.json')

/** Why pictures are missing, as their last try told it. */
export const falhasDoLote = async (slug: string): Promise<FalhaImagem[]> =>
  (await lerJsonSeguro<CheckpointLoteImagens | null>(arquivoDe(slug), null))?.falhas ?? []

/** A picture has come, whoever made it: why it was missing is past. */
export async function esquecerFalha(slug: string, chave: string): Promise<void> {
  if (!(await falhasDoLote(slug)).some((falha) => falha.chave === chave)) return
  await atualizarJson<CheckpointLoteImagens | null>(
    arquivoDe(slug),
    null,
    (lido) => lido && { ...lido, falhas: lido.falhas.filter((falha) => falha.chave !== chave) },
  )
}

export async function anotarNoLote(slug: string, motor: string, anotacao: Anotacao): Promise<void> {
  const modelId = await modeloPreferido(motor)
  const agora = new Date().toISOString()
  await atualizarJson<CheckpointLoteImagens | null>(arquivoDe(slug), null, (lido) => {
    const { concluidas = [], falhas = [], pausadoEm } = lido?.slug === slug ? lido : {}
    const chave = 'falha' in anotacao ? anotacao.falha.chave : anotacao.concluida
    const outras = falhas.filter((falha) => falha.chave !== chave)
    const comum = { slug, atualizadoEm: agora, provider: motor, modelId }
    return 'falha' in anotacao
      ? { ...comum, concluidas, falhas: [...outras, anotacao.falha], pausadoEm: agora }
      : { ...comum, concluidas: [...new Set([...concluidas, chave])], falhas: outras, pausadoEm }
  })
}
