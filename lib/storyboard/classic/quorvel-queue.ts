import type { geminiJSON } from '@/lib/ia-texto/gemini'
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import { findPlannedScene, type VisualPlan } from '@/lib/storyboard/context/visual-plan'
import { type CenaPlanoGeracao, type CheckpointGeracao, salvarCheckpoint } from './checkpoint'
import { TITULO_QUORVEL } from './quorvel-episode'
import { anotarEtapa } from './quorvel-log'
import { cenaCancelada, gerarPromptsCena, type PromptsDaCena } from './quorvel-scene-prompts'
import { idDaCena } from './scene-request'

export type Relatar = (percentual: number, mensagem: string) => void

type Resultados = NonNullable<CheckpointGeracao['sceneResults']>

interface Opcoes {
  visualBible?: DocumentaryContext
  visualPlan?: VisualPlan
  cancelSignal?: AbortSignal
  geminiOverride?: typeof geminiJSON
  relatar: Relatar
}

/** Stores what became of a scene, before the next one begins. */
async function registrarCenaConcluida(
  checkpoint: CheckpointGeracao,
  numero: number,
  resultado: PromptsDaCena,
  processadas: number,
  relatar: Relatar,
): Promise<void> {
  const agora = new Date().toISOString()
  const sceneResults: Resultados = { ...checkpoint.sceneResults, [numero]: { ...resultado, savedAt: agora } }
  Object.assign(checkpoint, { sceneResults, heartbeat: agora, cemasProcessadas: processadas })
  await salvarCheckpoint(checkpoint)

  const contar = (status: PromptsDaCena['status']) =>
    Object.values(sceneResults).filter((cena) => cena.status === status).length
  const comErro = contar('prompt_error')
  const total = checkpoint.plano.length
  const detalhe = comErro ? ` (${contar('prompt_completed')} prontas, ${comErro} com erro)` : ''
  relatar(20 + (processadas / total) * 72, `Gerando prompts da cena ${numero} de ${total}${detalhe}`)
  const { status, tentativas, erro } = resultado
  const motivo = erro ? ` — ${erro.slice(0, 60)}` : ''
  anotarEtapa(
    status === 'prompt_completed' ? 'cena_ok' : 'cena_err',
    `Cena ${numero}: ${status} em ${tentativas} tentativa(s)${motivo}`,
    { sceneCount: processadas },
  )
}

/** Writes the prompts of the queued scenes, one scene after the other, and counts how they ended. */
export async function processarFilaCenas(
  fila: CenaPlanoGeracao[],
  checkpoint: CheckpointGeracao,
  { visualBible, visualPlan = checkpoint.visualPlan, cancelSignal, geminiOverride, relatar }: Opcoes,
) {
  const contagem = { prompt_completed: 0, prompt_error: 0, prompt_cancelled: 0 }
  const antes = checkpoint.plano.length - fila.length
  for (const [i, cena] of fila.entries()) {
    const resultado = cancelSignal?.aborted
      ? cenaCancelada(cena)
      : await gerarPromptsCena({
          titulo: checkpoint.titulo ?? TITULO_QUORVEL,
          cena,
          contexto: visualBible,
          planejada: visualPlan && findPlannedScene(visualPlan, idDaCena(cena.numero)),
          sinal: cancelSignal,
          modelo: geminiOverride,
        })
    contagem[resultado.status]++
    await registrarCenaConcluida(checkpoint, cena.numero, resultado, antes + i + 1, relatar)
  }
  return { completas: contagem.prompt_completed, erros: contagem.prompt_error }
}
