/*
 * Settles which engine animates each scene and how long the scene is shown, in two steps. Planning
 * stores the mode and, unless it is ffmpeg, a budget worked out from scene lengths and quota;
 * confirming stamps the stored mode. motorPorCenaBRV, duracoesEfetivasBRV and planoServeAsCenas
 * read a loaded plan and, until it is confirmed, act as if it held no items, so scenes keep ffmpeg
 * and their own lengths. The request functions further down check mode, credentials and scenes
 * before they plan.
 */
import path from 'node:path'
import { escolherCenasParaHibrido } from '@/comum/animacao'
import {
  MODOS_ANIMACAO_BRV,
  type ModoAnimacaoBRV,
  type PlanoAnimacaoBRV,
  type PlanoCarregadoBRV,
} from '@/comum/bravelo-animacao'
import type { RespostaDe } from '@/comum/contratos/rotas'
import { comoNumero, comoTexto } from '@/comum/registro'
import { obterResumoCota } from '@/lib/agnes/cota'
import { modeloAgnes } from '@/lib/agnes/modelos'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { atualizarJson, escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import {
  carregarPlanoEconomicoHibrido,
  planejarOrcamentoEconomicoHibrido,
  salvarPlanoEconomicoHibrido,
} from '@/lib/hibrido/plano-economico'
import { validarCredenciaisMotorImagem } from '@/lib/imagens/credenciais'
import { lerCenasGuardadas } from '../episodio-guardado'
import { episodioPedido } from '../episodio-pedido'
import type { MotorDaCenaBRV } from './clipes'

const arquivoDe = (pasta: string) => path.join(pasta, 'agnes', 'animacao-motor-config.json')

/** Plans by which engine each scene is animated. Nothing is spent before the user confirms it. */
export async function planejarAnimacaoBRV(
  slug: string,
  pasta: string,
  duracoes: number[],
  modo: ModoAnimacaoBRV,
): Promise<PlanoCarregadoBRV> {
  const config: PlanoAnimacaoBRV = { modo, planejadoEm: new Date().toISOString() }
  // First: an older plan's confirmation must never stand beside new figures.
  await escreverJsonAtomico(arquivoDe(pasta), config)
  // An economic plan from an earlier choice isn't touched here; carregarPlanoAnimacaoBRV ignores
  // it as long as the mode is ffmpeg.
  if (modo === 'ffmpeg') return { config, economico: null }
  // The planner takes scenes in the shape of a script, so the lengths are dressed up as such. Each
  // scene runs from 0 to its own length, not from its place in the film, and numero counts from 1
  // where indice counts from 0.
  const cenas = duracoes.map((duracao, i) => ({
    ...{ numero: i + 1, narracao: '', tomadas: [{ prompt: '', descricao: '' }] },
    ...{ inicioSeg: 0, fimSeg: duracao, duracaoSegundos: duracao },
  }))
  const { resumo } = await obterResumoCota()
  // In agnes mode each scene is a candidate, for three scenes 0, 1 and 2; hibrido offers just the
  // chosen ones.
  const indicesCandidatos = modo === 'agnes' ? duracoes.keys() : escolherCenasParaHibrido(duracoes.length)
  const modelo = await modeloAgnes('video')
  const economico = planejarOrcamentoEconomicoHibrido({ cenas }, resumo, { modelo, indicesCandidatos })
  return { config, economico: await salvarPlanoEconomicoHibrido(slug, economico, pasta) }
}

/**
 * Null means that no plan is stored. A plan whose economico is null is something else: ffmpeg was
 * chosen, and there is no budget to show.
 */
export async function carregarPlanoAnimacaoBRV(slug: string, pasta: string): Promise<PlanoCarregadoBRV | null> {
  const config = await lerJsonSeguro<PlanoAnimacaoBRV | null>(arquivoDe(pasta), null)
  if (!config) return null
  return { config, economico: config.modo === 'ffmpeg' ? null : await carregarPlanoEconomicoHibrido(slug, pasta) }
}

/**
 * Mode and planning time are kept, and confirming again merely renews confirmadoEm.
 */
export const confirmarAnimacaoBRV = (pasta: string): Promise<PlanoAnimacaoBRV> =>
  atualizarJson<PlanoAnimacaoBRV | null, PlanoAnimacaoBRV>(arquivoDe(pasta), null, (config) => {
    if (!config) throw new Error('Nenhum plano de motor de animação calculado ainda para este projeto.')
    return { ...config, confirmadoEm: new Date().toISOString() }
  })

/** What was agreed to for each scene; nothing without a confirmed plan. */
const itensConfirmados = (plano: PlanoCarregadoBRV | null) =>
  (plano?.config.confirmadoEm && plano.economico?.itens) || []

export function motorPorCenaBRV(plano: PlanoCarregadoBRV | null, totalCenas: number): MotorDaCenaBRV[] {
  const itens = itensConfirmados(plano)
  // Items are found by their indice and not by their position, so their order doesn't matter and a
  // scene without one gets ffmpeg.
  return Array.from({ length: totalCenas }, (_, i) => itens.find(({ indice }) => indice === i)?.motor ?? 'ffmpeg')
}

/** How long each scene is shown: what Agnes films is as long as her clip, and the next scene as much shorter. */
export function duracoesEfetivasBRV(plano: PlanoCarregadoBRV | null, duracoes: number[]): number[] {
  // A copy, so that the caller's own lengths stay as they were and can still be compared with the
  // plan.
  const efetivas = [...duracoes]
  const itens = itensConfirmados(plano)
  for (const { indice, motor, duracaoAproveitavelSeg, duracaoOriginalSeg } of itens) {
    if (motor === 'agnes') efetivas[indice] = duracaoAproveitavelSeg ?? duracaoOriginalSeg
  }
  // A pass of its own, after all clip lengths are set, so that a neighbour's new length is what
  // remains. With scenes of 4.6 and 7 s and a clip of 5.04 s, the pair keeps its 11.6 s if the
  // item gives the neighbour 6.56 s.
  for (const { redistribuicaoAplicada, vizinhaIndice, duracaoFfmpegVizinhaNovaSeg } of itens) {
    if (redistribuicaoAplicada && vizinhaIndice !== undefined && duracaoFfmpegVizinhaNovaSeg !== undefined) {
      efetivas[vizinhaIndice] = duracaoFfmpegVizinhaNovaSeg
    }
  }
  return efetivas
}

/** Whether the scenes are still those that were agreed to. */
export function planoServeAsCenas(plano: PlanoCarregadoBRV | null, duracoes: number[]): boolean {
  const itens = itensConfirmados(plano)
  // Nothing was agreed to, so there is nothing the scenes could contradict.
  if (!itens.length) return true
  // The lengths have to be exactly equal: 7 s that became 7.01 s already make the plan unfit, and
  // so does a scene that is gone, whose length is undefined.
  const iguais = itens.every(({ indice, duracaoOriginalSeg }) => duracoes[indice] === duracaoOriginalSeg)
  // The comparison above can't see scenes that were added: five items would all match the first
  // five of six scenes.
  return iguais && itens.length === duracoes.length
}

/**
 * A scene without a readable length counts as 0 instead of being dropped, so that positions here
 * still match the scenes and the indices in the plan.
 */
const duracoesDasCenas = async (pasta: string): Promise<number[]> =>
  (await lerCenasGuardadas(pasta)).map((cena) => comoNumero(cena?.duracao) ?? 0)

export async function consultarMotorAnimacaoBRV(
  pedido: unknown,
): Promise<RespostaDe<'GET /api/bravelo/animacao-motor'>> {
  const { slug, pasta } = episodioPedido(pedido)
  // None of the four needs another's result, so they run side by side; if one fails, the whole
  // answer fails.
  const [plano, { agnesConfigurada }, { resumo: cota }, duracoes] = await Promise.all([
    carregarPlanoAnimacaoBRV(slug, pasta),
    validarCredenciaisMotorImagem(),
    obterResumoCota(),
    duracoesDasCenas(pasta),
  ])
  return { ok: true, plano, credenciais: { agnesConfigurada }, cota, totalCenas: duracoes.length }
}

async function planejar(slug: string, pasta: string, pedido: unknown): Promise<PlanoCarregadoBRV> {
  // Searching the known modes turns an unchecked value into a typed one; anything else gives
  // undefined and is refused.
  const modo = MODOS_ANIMACAO_BRV.find((conhecido) => conhecido === pedido)
  if (!modo) throw new ErroApp(400, 'Modo inválido — esperado ffmpeg, agnes ou hibrido.')
  // The key is asked for only where Agnes may be used, so ffmpeg can be planned without one.
  if (modo !== 'ffmpeg' && !(await validarCredenciaisMotorImagem()).agnesConfigurada) {
    throw new ErroApp(409, 'Agnes não está configurada. Abra a Central de Serviços para configurar a chave.')
  }
  const duracoes = await duracoesDasCenas(pasta)
  if (!duracoes.length) {
    throw new ErroApp(
      409,
      'Nenhuma cena com imagem encontrada ainda — gere as imagens (Etapa 4) antes de planejar o motor de animação.',
    )
  }
  return planejarAnimacaoBRV(slug, pasta, duracoes, modo)
}

export async function escolherMotorAnimacaoBRV(
  campos: Record<string, unknown>,
): Promise<RespostaDe<'POST /api/bravelo/animacao-motor'>> {
  const { slug, pasta } = episodioPedido(campos.slug)
  const acao = comoTexto(campos.action)
  if (!acao) throw new ErroApp(400, 'Ação ausente.')
  if (acao === 'planejar') return { ok: true, plano: await planejar(slug, pasta, campos.modo) }
  if (acao !== 'confirmar') throw new ErroApp(400, `Ação desconhecida: ${acao}`)
  // A failure to confirm, such as a plan that was never made, becomes a 409 with its own message,
  // and the first error stays attached as the cause.
  const config = await confirmarAnimacaoBRV(pasta).catch((cause) => {
    throw new ErroApp(409, mensagemDe(cause) || 'Não foi possível confirmar o plano.', { cause })
  })
  return { ok: true, config }
}
