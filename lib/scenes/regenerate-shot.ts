import { z } from 'zod'
import type { RespostaRegenerarPrompt } from '@/comum/contratos/storyboard'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { lerPedido, textoExigido } from '@/lib/base/pedido'
import { emFila } from '@/lib/base/processo-global'
import { lerMetadataExistente } from '@/lib/narracao/qv-audio-pipeline'
import { slugDoPedido } from '@/lib/storage/pasta-projeto'
import { estaEmTarefa } from '@/lib/storage/tarefas'
import { createDocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import { generateMicroShotPromptsInBatches } from '@/lib/storyboard/director/storyboard-prompt-generator'
import { sanitizeNarrationText } from '@/lib/storyboard/prompts/prompt-hygiene'
import { loadProfessionalStoryboard, saveProfessionalStoryboard } from '@/lib/storyboard/record'
import { atualizarShotsTimeline } from '@/lib/storyboard/timeline-store'
import { settleScenes } from './switch-scenes'

const PEDIDO = z.object({
  slug: textoExigido("Parâmetro 'slug' obrigatório.").trim(),
  roteiro: textoExigido("Parâmetro 'roteiro' obrigatório.").trim(),
  titulo: z.string().trim().min(1).catch('Episódio'),
  globalIndex: z.coerce
    .number()
    .int()
    .catch(0)
    .refine((indice) => indice >= 1, { error: "Parâmetro 'globalIndex' obrigatório (posição do shot, 1-based)." }),
})

async function regenerate(slug: string, { roteiro, titulo, globalIndex }: z.infer<typeof PEDIDO>) {
  if (!(await lerMetadataExistente(slug))) {
    throw new ErroApp(400, 'Áudio não encontrado — dublagem original não existe mais.')
  }
  await settleScenes(slug)
  const storyboard = await loadProfessionalStoryboard(slug)
  if (!storyboard) {
    throw new ErroApp(400, 'Nenhuma segmentação encontrada para este projeto — gere as cenas primeiro.')
  }
  const shots = storyboard.blocks.flatMap((block) => block.shots.map((shot) => ({ block, shot })))
  const target = shots[globalIndex - 1]
  if (!target) {
    throw new ErroApp(400, `Shot #${globalIndex} não existe nesta segmentação (total: ${shots.length}).`)
  }

  const { block, shot } = target
  const promptAnterior = shot.promptFinalEn || shot.prompt || ''
  shot.status = 'pending'
  block.status = 'pending'
  const context = await createDocumentaryContext(sanitizeNarrationText(roteiro), titulo)
  await generateMicroShotPromptsInBatches(storyboard, titulo, context, slug)
  const prompt = shot.promptFinalEn || shot.prompt
  if (!prompt) throw new ErroApp(500, 'Regeneração não produziu um prompt válido — nada foi alterado.')
  await saveProfessionalStoryboard(slug, storyboard)
  // Scenes that were cut without a storyboard are taken up again from there.
  await atualizarShotsTimeline(slug, new Map([[globalIndex, { status: 'prompt_ready', imagePrompt: prompt }]]))
  return {
    globalIndex,
    promptAnterior,
    prompt,
    negativePrompt: shot.negativePrompt ?? '',
    promptSource: shot.promptSource ?? 'fallback',
  }
}

/** Directs one shot again, found by its position among all shots. */
export async function regenerarPrompt(corpo: Record<string, unknown>): Promise<RespostaRegenerarPrompt> {
  const pedido = lerPedido(PEDIDO, corpo)
  const slug = slugDoPedido(pedido.slug)
  if (estaEmTarefa(slug, 'cenas')) {
    throw new ErroApp(409, 'As cenas deste projeto estão sendo geradas. Espere por elas antes de regenerar um prompt.')
  }
  // Each run stores the whole storyboard: side by side, one would undo the other's prompt.
  return emFila(`diretor:${slug}`, () => regenerate(slug, pedido)).catch((erro) => {
    console.error('[regenerar-prompt] Erro:', mensagemDe(erro).slice(0, 300))
    throw erro
  })
}
