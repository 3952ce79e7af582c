import type { AcaoHibrida, EstadoProducaoHibrida, RespostaHibrida } from '@/comum/contratos/hibrido'
import { impressaoDosPlanos, type PresetHibrido } from '@/comum/hibrido'
import { type ItemLoteHibrido, itemEmCurso } from '@/comum/lote-hibrido'
import { api, textoDoErro } from '@/pagina/api/cliente'
import { lerHibrido, recarregarHibrido } from '@/pagina/api/hibrido'
import { type EstimativaHibrida, faltaCota, loteInacabado, presetDoOrcamento } from '@/pagina/estado/hibrido'
import { useProjeto } from '@/pagina/estado/projeto'
import { mostrarErro, mostrarSucesso, perguntar } from '@/pagina/estado/tela'
import { acompanhar } from './acompanhar'
import { executarTarefa } from './executar-tarefa'

const enviar = (slug: string, action: AcaoHibrida, campos: Record<string, unknown> = {}) =>
  api('POST /api/projetos/<slug>/producao-hibrida', { slug, corpo: { action, ...campos } })

const estaAberto = (slug: string) => useProjeto.getState().slugSalvo === slug

interface Acao {
  campos?: Record<string, unknown>
  /** What to say when the server gives no reason. */
  falha: string
  sucesso?: (resposta: RespostaHibrida) => string
}

/** Asks one thing of a project's batch, tells what came of it, and shows how the batch stands then. */
export async function agirNoLote(slug: string, action: AcaoHibrida, { campos, falha, sucesso }: Acao) {
  try {
    const resposta = await enviar(slug, action, campos)
    await recarregarHibrido(slug)
    if (sucesso && estaAberto(slug)) mostrarSucesso(sucesso(resposta))
    return resposta
  } catch (erro) {
    await recarregarHibrido(slug)
    if (estaAberto(slug)) mostrarErro(textoDoErro(erro, falha))
    return null
  }
}

export const compararPresetHibrido = (slug: string, preset: PresetHibrido) =>
  agirNoLote(slug, 'preview-preset', { campos: { preset }, falha: 'Não foi possível comparar o preset.' })

export const aplicarPresetHibrido = (slug: string, preset: PresetHibrido) =>
  agirNoLote(slug, 'apply-preset', {
    campos: { preset, confirmar: true },
    falha: 'Não foi possível aplicar o plano.',
    sucesso: () => 'Plano híbrido aplicado. A geração não foi iniciada.',
  })

const SEM_ORCAMENTO = 'Não foi possível calcular o orçamento econômico da Agnes.'

export const calcularOrcamentoEconomico = (slug: string, indicesOverrideManual?: number[]) =>
  agirNoLote(slug, 'orcamento-economico', { campos: { indicesOverrideManual }, falha: SEM_ORCAMENTO })

/** Reckons the plan anew with what the day has left; scenes that a preset has chosen stay chosen. */
export async function renovarOrcamento(slug: string, estado: EstadoProducaoHibrida): Promise<RespostaHibrida | null> {
  const preset = presetDoOrcamento(estado)
  if (!preset) return calcularOrcamentoEconomico(slug)
  return agirNoLote(slug, 'apply-preset', { campos: { preset, confirmar: true }, falha: SEM_ORCAMENTO })
}

const CONTROLES = {
  pause: 'Lote pausado após o item em andamento; o checkpoint foi preservado.',
  resume: 'Execução automática retomada a partir do checkpoint.',
  refresh: 'Progresso atualizado a partir do checkpoint.',
}

export async function controlarLoteHibrido(slug: string, acao: keyof typeof CONTROLES): Promise<void> {
  const resposta = await agirNoLote(slug, acao, {
    falha: 'Não foi possível controlar a execução automática.',
    sucesso: () => CONTROLES[acao],
  })
  if (resposta && acao === 'resume') acompanharLote(slug)
}

const NAO_ATUALIZADA = 'Não foi possível atualizar a operação.'

export const verificarResultadoAgnes = (slug: string, { itemId }: ItemLoteHibrido) =>
  agirNoLote(slug, 'reconcile', {
    campos: { itemId, confirmar: false },
    falha: NAO_ATUALIZADA,
    sucesso: () => 'Resultado verificado. Confira o estado antes de continuar.',
  })

export async function confirmarFallback(slug: string, { itemId }: ItemLoteHibrido): Promise<void> {
  const mensagem = 'A operação Agnes já foi verificada como não concluída.'
  if (!(await perguntar({ titulo: 'Confirmar fallback local?', mensagem, confirmar: 'Animar neste computador' })))
    return
  await agirNoLote(slug, 'fallback', {
    campos: { itemId, confirmar: true },
    falha: NAO_ATUALIZADA,
    sucesso: () => 'Fallback local concluído e registrado.',
  })
}

export async function converterPendentesHibrido(slug: string, modoConversao: 'todas' | 'ate_saldo'): Promise<void> {
  const mensagem = 'Confirmar a conversão somente das operações Agnes ainda não submetidas?'
  if (!(await perguntar({ titulo: 'Converter para FFmpeg', mensagem, confirmar: 'Converter' }))) return
  await agirNoLote(slug, 'convert-pending', {
    campos: { modoConversao, confirmar: true },
    falha: 'Conversão não realizada.',
    sucesso: ({ convertidos = 0 }) => `${convertidos} item(ns) convertido(s) para FFmpeg.`,
  })
}

export const cancelarLoteHibrido = (slug: string) =>
  agirNoLote(slug, 'cancel-unstarted', {
    campos: { confirmar: true },
    falha: 'Não foi possível cancelar o lote.',
    sucesso: () => 'Nenhuma alteração foi aplicada ao plano. O lote não foi iniciado.',
  })

const INTERVALO_MS = 3000

/** After a refusal one scene is tried alone: only when Agnes takes it do the others follow. */
async function tentarBloqueada(
  slug: string,
  { itemId, updatedAt }: ItemLoteHibrido,
  sinal: AbortSignal,
): Promise<void> {
  await enviar(slug, 'canary-start', { itemId, confirmar: true })
  for (;;) {
    await new Promise((passar) => setTimeout(passar, INTERVALO_MS))
    sinal.throwIfAborted()
    const item = (await lerHibrido(slug).catch(() => null))?.lote?.itens.find((um) => um.itemId === itemId)
    if (!item || item.updatedAt === updatedAt || itemEmCurso(item)) continue
    if (item.bloqueioAgnes) throw new Error(item.erro)
    return
  }
}

/** An unfinished batch goes on as it was agreed; nothing new is ordered. */
async function retomarLote(slug: string, { lote }: EstadoProducaoHibrida, sinal: AbortSignal): Promise<void> {
  const recusada = lote?.itens.find((item) => item.bloqueioAgnes && item.motivoBloqueioAgnes !== 'preflight')
  if (recusada) await tentarBloqueada(slug, recusada, sinal)
  await enviar(slug, 'resume')
}

const emUmaCasa = (segundos: number) => segundos.toFixed(1)

function pedirConfirmacao({ agnes, ffmpeg, usados, restantes, limite }: EstimativaHibrida): Promise<boolean> {
  const mensagem = [
    `${agnes} animações Agnes (${emUmaCasa(usados)} s estimados)`,
    `${ffmpeg} animações FFmpeg`,
    `Saldo teórico após o lote: ${emUmaCasa(restantes)} s de ${limite} s.`,
    'Falhas Agnes usarão FFmpeg sem uma segunda cobrança.',
  ]
  return perguntar({
    titulo: 'Confirmar lote híbrido?',
    mensagem: mensagem.join('\n'),
    confirmar: 'Confirmar e iniciar',
  })
}

/** Each agreement has a key of its own, so that a later film adds to what the day has taken. */
const chaveDoAcordo = (slug: string, { agnes, usados }: EstimativaHibrida, { planoEconomico }: EstadoProducaoHibrida) =>
  ['hybrid', slug, agnes, usados.toFixed(3), planoEconomico?.planejadoEm]
    .filter((parte) => parte !== undefined)
    .join(':')

/** Shows a batch as its project's work for as long as the server is at it. What ends it here is a pause. */
export async function acompanharLote(slug: string): Promise<void> {
  await executarTarefa(
    {
      tipo: 'animacao',
      slug,
      retomada: true,
      mensagem: 'Execução automática em andamento',
      cancelar: () => void controlarLoteHibrido(slug, 'pause'),
    },
    ({ sinal, relatar }) => {
      const lerFim = ({ workerAtivo, progresso }: EstadoProducaoHibrida) => {
        relatar('Execução automática em andamento', progresso?.total.percentual)
        return !workerAtivo || undefined
      }
      return acompanhar(() => lerHibrido(slug), lerFim, sinal, { intervaloMs: INTERVALO_MS })
    },
  )
  await recarregarHibrido(slug)
}

/** Begins the batch that the user agrees to, or lets the unfinished one go on. */
export async function iniciarLoteHibrido(
  slug: string,
  estado: EstadoProducaoHibrida,
  estimativa: EstimativaHibrida,
): Promise<void> {
  const inacabado = loteInacabado(estado)
  if (inacabado && faltaCota(estado)) {
    mostrarErro('Não há cota suficiente para concluir todas as animações Agnes.')
    return
  }
  if (!inacabado && !(await pedirConfirmacao(estimativa))) return
  const comecou = await executarTarefa(
    {
      tipo: 'animacao',
      slug,
      mensagem: 'Iniciando a animação híbrida...',
      aoFalhar: (erro, aplicar) =>
        aplicar(() =>
          mostrarErro(textoDoErro(erro, 'O lote híbrido foi interrompido. O progresso salvo será preservado.')),
        ),
    },
    async ({ sinal, aplicar }) => {
      try {
        if (inacabado) await retomarLote(slug, estado, sinal)
        else {
          const idempotencyKey = chaveDoAcordo(slug, estimativa, estado)
          await enviar(slug, 'create', { idempotencyKey, visto: impressaoDosPlanos(estado) })
        }
      } finally {
        await recarregarHibrido(slug)
      }
      aplicar(() =>
        mostrarSucesso(
          inacabado
            ? 'Lote existente retomado automaticamente a partir do checkpoint.'
            : 'Lote confirmado. A execução automática continuará no servidor; você pode fechar ou atualizar esta tela.',
        ),
      )
      return true
    },
  )
  if (comecou) acompanharLote(slug)
}
