import type { Episodio } from '@/comum/episodio'
import { tomadasDoEpisodio } from '@/comum/imagens/chave'
import { contarPalavras } from '@/comum/texto'
import { mensagemDe } from '@/lib/base/erro-app'
import type { geminiJSON } from '@/lib/ia-texto/gemini'
import { atualizarJob } from '@/lib/storage/jobs'
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import { createVisualPlan, type VisualPlan } from '@/lib/storyboard/context/visual-plan'
import {
  type CenaPlanoGeracao,
  type CheckpointGeracao,
  criarCheckpointInicial,
  ehDoRoteiro,
  salvarCheckpoint,
} from './checkpoint'
import { cenasSemPrompts, montarDoCheckpoint, TITULO_QUORVEL } from './quorvel-episode'
import { anotarEtapa, limparDiagnostico } from './quorvel-log'
import { CONFIG_PADRAO, type ConfigQuorvel } from './quorvel-padroes'
import { processarFilaCenas, type Relatar } from './quorvel-queue'
import { type CenaSegmentada, segmentarRoteiroLocal, validarCoberturaSegmentacao } from './quorvel-segments'
import { idDaCena, imagensDaCena } from './scene-request'

interface PedidoGeracao {
  roteiro: string
  /** The target length; that of the checkpoint or of the script's words unless given. */
  totalSeg?: number
  config?: Partial<ConfigQuorvel>
  /** Without it nothing is stored on the disk. */
  slug?: string
  jobId?: string
  /** What an earlier run has reached. */
  checkpoint?: CheckpointGeracao | null
  /** Ends with the scenes; no prompt is written. */
  somenteCenas?: boolean
  /** Writes only the prompts that failed. */
  somenteCenasComErro?: boolean
  /** Ends the run after the scene in hand; what is finished stays. */
  cancelSignal?: AbortSignal
  geminiOverride?: typeof geminiJSON
  visualBible?: DocumentaryContext
  visualPlan?: VisualPlan
}

const ACEITAVEL_PCT = 5

/** The record to go on with: the given one if it was made for this script and length, else a new one. */
function continuarOuComecar(pedido: PedidoGeracao, palavrasPorMinuto: number): CheckpointGeracao {
  const { roteiro, slug, checkpoint, visualBible } = pedido
  const anterior = checkpoint && ehDoRoteiro(checkpoint, roteiro) ? checkpoint : null
  const pelasPalavras = Math.round(contarPalavras(roteiro) / (palavrasPorMinuto / 60))
  const totalSeg = pedido.totalSeg ?? anterior?.totalSeg ?? pelasPalavras
  anotarEtapa('init', `palavras=${contarPalavras(roteiro)}, totalSeg=${totalSeg}`)
  if (checkpoint && !anterior) anotarEtapa('init', 'Hash diferente — reiniciando')
  else if (anterior && anterior.totalSeg !== totalSeg) anotarEtapa('init', 'Duração diferente — reiniciando')
  const atual = anterior?.totalSeg === totalSeg ? anterior : criarCheckpointInicial(slug, 'quorvel', roteiro, totalSeg)
  // A folder that was copied still names the original.
  return { ...atual, slug, ...(visualBible?._fromLLM && { visualBible }) }
}

const noPlano = ({ numero, narracao, duracao_segundos, imagesPlanned }: CenaSegmentada): CenaPlanoGeracao => ({
  numero,
  narracao,
  duracao_segundos,
  shots_planejados: imagesPlanned,
  objetivo_visual: '',
  visual_mode: 'LITERAL_DOCUMENTARY',
  continuity_id: 'SEQ',
  motion_suggestion: 'slow push-in',
  human_required: false,
  human_reason: '',
})

function planejar(roteiro: string, totalSeg: number, palavrasPorMinuto: number): CenaPlanoGeracao[] {
  const cenas = segmentarRoteiroLocal(roteiro, totalSeg, palavrasPorMinuto)
  const problema = validarCoberturaSegmentacao(roteiro, cenas)
  if (problema) anotarEtapa('segmentation', `Aviso de cobertura: ${problema}`)
  anotarEtapa('segmentation', `${cenas.length} cenas criadas localmente`, { sceneCount: cenas.length })
  return cenas.map(noPlano)
}

/** The scenes whose prompts are still to be written. */
function pendentes({ plano, sceneResults = {}, cenasComErro = [] }: CheckpointGeracao, soComErro?: boolean) {
  const fila = plano.filter(({ numero }) => sceneResults[numero]?.status !== 'prompt_completed')
  if (soComErro && cenasComErro.length) {
    // The list is that of the last whole run: one that was interrupted since has finished some of them.
    const comErro = fila.filter(({ numero }) => cenasComErro.includes(numero))
    anotarEtapa('queue', `Modo regenerar-erros: ${comErro.length} cenas`)
    return comErro
  }
  const feitas = plano.length - fila.length
  if (feitas) anotarEtapa('queue', `Retomando: ${feitas} cenas concluídas, ${fila.length} pendentes`)
  return fila
}

/** What each scene shows, planned for all of them together; without it each scene goes by the context alone. */
async function planejarImagens(
  checkpoint: CheckpointGeracao,
  contexto: DocumentaryContext,
  relatar: Relatar,
): Promise<void> {
  const { plano } = checkpoint
  relatar(22, `Criando plano visual para ${plano.length} cenas...`)
  try {
    const cenas = plano.map(({ numero, narracao }) => ({ sceneId: idDaCena(numero), narrationText: narracao }))
    checkpoint.visualPlan = await createVisualPlan(contexto, cenas)
    await salvarCheckpoint(checkpoint)
    anotarEtapa('visual_plan', `Plano visual criado: ${checkpoint.visualPlan.scenes.length} cenas planejadas`)
    relatar(24, 'Plano visual pronto — iniciando geração de prompts...')
  } catch (erro) {
    anotarEtapa('visual_plan', `Falha ao criar plano visual (sem prejuízo): ${mensagemDe(erro)}`)
  }
}

/** How many images the plan had for the scenes that got theirs, and how many there are. */
function compararImagens({ plano, cenasComErro = [] }: CheckpointGeracao, episodio: Episodio) {
  const prontas = plano.filter(({ numero }) => !cenasComErro.includes(numero))
  const imagensEstimadas = prontas.reduce((soma, cena) => soma + imagensDaCena(cena), 0)
  const imagensGeradas = tomadasDoEpisodio(episodio).length
  const desvio = imagensEstimadas ? (Math.abs(imagensGeradas - imagensEstimadas) / imagensEstimadas) * 100 : 0
  const desvioPct = Number(desvio.toFixed(1))
  if (desvio > ACEITAVEL_PCT) {
    const numeros = `estimadas=${imagensEstimadas} vs geradas=${imagensGeradas}`
    anotarEtapa('image_count_mismatch', `Imagens ${numeros} (desvio ${desvio.toFixed(1)}%)`)
  }
  return { imagensEstimadas, imagensGeradas, desvioPct }
}

/**
 * The documentary channel's episode of a script, made scene by scene. Each scene is stored before the next one begins:
 * a later run asks only for what is missing.
 */
export async function gerarEpisodioQuorvelBatched(pedido: PedidoGeracao): Promise<Episodio> {
  const { roteiro, jobId, config, somenteCenas, somenteCenasComErro, visualBible, visualPlan } = pedido
  const relatar: Relatar = (valor, mensagem) => {
    if (jobId) atualizarJob(jobId, { percentual: Math.min(95, Math.round(valor)), mensagem })
  }
  limparDiagnostico()
  const ajustes: ConfigQuorvel = { ...CONFIG_PADRAO, ...config }
  const checkpoint = continuarOuComecar(pedido, ajustes.palavrasPorMinuto)
  const guardar = (mudanca: Partial<CheckpointGeracao>) => salvarCheckpoint(Object.assign(checkpoint, mudanca))

  relatar(3, 'Salvando roteiro...')
  await guardar({ status: 'analyzing_script' })
  relatar(5, 'Dividindo roteiro em cenas...')
  const plano = planejar(roteiro, checkpoint.totalSeg, ajustes.palavrasPorMinuto)
  const { titulo = TITULO_QUORVEL, personagem = { nome: '', descricaoVisual: '' }, sceneResults = {} } = checkpoint
  await guardar({ plano, titulo, personagem, sceneResults, totalCenas: plano.length, status: 'plan_ready' })
  relatar(20, `${plano.length} cenas criadas — iniciando geração de prompts...`)
  if (somenteCenas) {
    relatar(30, `${plano.length} cenas criadas — prompts serão gerados a seguir`)
    anotarEtapa('scenes_ready', `somenteCenas=true → retornando ${plano.length} cenas sem prompts`)
    return { ...montarDoCheckpoint({ ...checkpoint, sceneResults: {} }, ajustes), cenasComErro: [], scenesReady: true }
  }

  const fila = pendentes(checkpoint, somenteCenasComErro)
  await guardar({ status: 'generating_batches' })
  if (visualBible && fila.length && !visualPlan && !checkpoint.visualPlan) {
    await planejarImagens(checkpoint, visualBible, relatar)
  }
  const { completas, erros } = await processarFilaCenas(fila, checkpoint, { ...pedido, relatar })

  relatar(93, 'Montando episódio...')
  const cenasComErro = cenasSemPrompts(checkpoint)
  await guardar({ cenasComErro, status: cenasComErro.length ? 'recoverable_error' : 'completed' })
  const episodio = montarDoCheckpoint(checkpoint, ajustes)
  await guardar({ status: 'completed' })
  relatar(95, erros ? `Concluído com ${completas} cenas prontas e ${erros} com erro` : 'Episódio concluído')
  anotarEtapa('completed', `completas=${completas} erros=${erros}`, { sceneCount: episodio.cenas.length, erros })
  return { ...episodio, diagnosticoImagens: compararImagens(checkpoint, episodio) }
}
