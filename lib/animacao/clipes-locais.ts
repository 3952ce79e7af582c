import path from 'node:path'
import type { ResumoAnimacoesLocais } from '@/comum/animacao'
import { FPS, SEGUNDOS_POR_IMAGEM } from '@/comum/constantes'
import { type Cena, type Episodio, IS_LN, type Tomada } from '@/comum/episodio'
import { duracaoDaCena } from '@/comum/hibrido'
import { nomeArquivoImagem } from '@/comum/imagens/chave'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { duracoesDosSons } from '@/lib/narracao/ln-sons'
import { falhaDosSons, garantirSonsDasCenas } from '@/lib/narracao/som-das-cenas'
import { nomeCenaLN, nomeDaTomada, nomeDoClipe, nomeDoClipeLN } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { clipeAnimacaoLocalValido } from './checar-clipe'

export interface ClipeLocalEsperado {
  id: string
  numeroCena: number
  indiceTomada: number
  /** In the project's folder "animacoes". */
  arquivo: string
  /** In the project's folder "imagens". */
  imagemOrigem: string
  duracaoSeg: number
  /** How far its length may be off, where that is less than usual. */
  toleranciaSeg?: number
}

/** What of an episode decides over its clips. */
export type EpisodioComClipes = Pick<Episodio, 'cenas'> & Partial<Pick<Episodio, 'segPorImagem' | 'channelId'>>

/** How long whole scenes last, by their number, where the caller knows better than the episode. */
export type DuracoesDasCenas = ReadonlyMap<number, number>

const IGUAL_SEG = 1e-6

/** The scene with its shots stretched to this length. */
function esticar(cena: Cena, segundos: number): Cena {
  const { tomadas } = cena
  const parte = duracaoDaCena(cena) / tomadas.length
  const atual = tomadas.reduce((soma, { durationSec }) => soma + (durationSec ?? parte), 0)
  if (!(segundos > 0) || Math.abs(atual - segundos) <= IGUAL_SEG) return cena
  const medidas = tomadas.map((tomada) => {
    const propria = tomada.durationSec ?? atual / tomadas.length
    return { ...tomada, durationSec: atual > 0 ? (propria * segundos) / atual : segundos / tomadas.length }
  })
  return { ...cena, tomadas: medidas }
}

/**
 * The film cuts on whole frames. A scene of one timed shot lasts from its cut to the next, so that its clip is taken over
 * as it is.
 */
export function segundosDaTomada({ durationSec }: Tomada, cena: Cena, { segPorImagem }: EpisodioComClipes): number {
  const parte = (cena.duracaoSegundos ?? 0) / cena.tomadas.length
  if (!durationSec) return parte || segPorImagem || SEGUNDOS_POR_IMAGEM
  const quadros = Math.max(1, Math.round(cena.fimSeg * FPS) - Math.round(cena.inicioSeg * FPS))
  return cena.tomadas.length === 1 && Math.abs(quadros - durationSec * FPS) <= 1 ? quadros / FPS : durationSec
}

/** A long-story scene lasts as long as its narration is said to. */
function segundosDaCenaLN({ lnSyncData, estimatedDurationSec, inicioSeg, fimSeg }: Cena): number {
  const narrada = lnSyncData?.actualNarrationDurationMs
  return Math.max(1, narrada == null ? (estimatedDurationSec ?? fimSeg - inicioSeg) : narrada / 1000)
}

/** A scene whose neighbour got another sound may keep its clip: that begins a frame earlier or later. */
const TOLERANCIA_LN_SEG = 1.5 / FPS

/**
 * One clip for each scene, in whole frames: rounded by where it begins and ends in the story, so that the last clip still
 * begins with its sound when all are joined.
 */
function clipesDaHistoria({ cenas }: EpisodioComClipes, duracoes?: DuracoesDasCenas): ClipeLocalEsperado[] {
  let fimSeg = 0
  return cenas.map((cena) => {
    const { numero } = cena
    const inicio = Math.round(fimSeg * FPS)
    fimSeg += duracoes?.get(numero) ?? segundosDaCenaLN(cena)
    return {
      id: nomeCenaLN(numero),
      numeroCena: numero,
      indiceTomada: 0,
      arquivo: nomeDoClipeLN(numero),
      imagemOrigem: nomeArquivoImagem(numero, 0),
      duracaoSeg: Math.max(1, Math.round(fimSeg * FPS) - inicio) / FPS,
      toleranciaSeg: TOLERANCIA_LN_SEG,
    }
  })
}

/** The clips that an episode needs: one for each shot, in long stories one for each scene. */
export function clipesEsperados(episodio: EpisodioComClipes, duracoes?: DuracoesDasCenas): ClipeLocalEsperado[] {
  if (IS_LN(episodio.channelId)) return clipesDaHistoria(episodio, duracoes)
  return episodio.cenas.flatMap((cena) => {
    const { numero: numeroCena } = cena
    const segundos = duracoes?.get(numeroCena)
    const medida = segundos === undefined ? cena : esticar(cena, segundos)
    return medida.tomadas.map((tomada, indiceTomada) => {
      const id = nomeDaTomada(numeroCena, indiceTomada)
      const imagemOrigem = nomeArquivoImagem(numeroCena, indiceTomada)
      const duracaoSeg = segundosDaTomada(tomada, medida, episodio)
      return { id, numeroCena, indiceTomada, arquivo: nomeDoClipe(numeroCena, indiceTomada), imagemOrigem, duracaoSeg }
    })
  })
}

/** The same for a project, whose long-story scenes last as long as the sounds that they have. */
export async function clipesDoProjeto(
  slug: string,
  episodio: Episodio,
  duracoes?: DuracoesDasCenas,
): Promise<ClipeLocalEsperado[]> {
  if (!IS_LN(episodio.channelId)) return clipesEsperados(episodio, duracoes)
  await garantirSonsDasCenas(slug, episodio)
  return clipesEsperados(episodio, new Map([...(duracoes ?? []), ...(await duracoesDosSons(slug, episodio.cenas))]))
}

interface UltimaTentativa {
  status: 'processando' | 'concluida' | 'falhou'
  erro?: string
  atualizadoEm: string
}

interface EstadoAnimacoesLocais {
  cenas?: Record<string, UltimaTentativa>
}

const arquivoDoEstado = (slug: string) => path.join(pastaProjeto(slug), 'animacoes', 'estado-local.json')

/** Remembers how the last attempt at a scene went. Whether its clips are done, only the clips tell. */
export async function registrarEstadoCenaAnimacaoLocal(
  slug: string,
  numeroCena: number,
  status: UltimaTentativa['status'],
  erro?: string,
): Promise<void> {
  const tentativa = { status, ...(erro && { erro }), atualizadoEm: new Date().toISOString() }
  await atualizarJson<EstadoAnimacoesLocais>(arquivoDoEstado(slug), {}, (estado) => ({
    ...estado,
    cenas: { ...estado.cenas, [numeroCena]: tentativa },
  }))
}

const contar = (prontos: boolean[]) => {
  const concluidas = prontos.filter(Boolean).length
  return { total: prontos.length, concluidas, pendentes: prontos.length - concluidas }
}

/** What stands of an episode's local clips. */
export async function inspecionarAnimacoesLocais(
  slug: string,
  episodio: Episodio,
  duracoes?: DuracoesDasCenas,
): Promise<ResumoAnimacoesLocais> {
  const pasta = pastaProjeto(slug)
  const esperados = await clipesDoProjeto(slug, episodio, duracoes)
  const prontos = await mapearComLimite(esperados, 8, ({ arquivo, imagemOrigem, duracaoSeg, toleranciaSeg }) =>
    clipeAnimacaoLocalValido(
      path.join(pasta, 'animacoes', arquivo),
      path.join(pasta, 'imagens', imagemOrigem),
      duracaoSeg,
      toleranciaSeg,
    ),
  )
  const estado = await lerJsonSeguro<EstadoAnimacoesLocais>(arquivoDoEstado(slug), {})
  const historiaLonga = IS_LN(episodio.channelId)
  const sons = historiaLonga ? await duracoesDosSons(slug, episodio.cenas) : undefined
  const porCena = new Map(episodio.cenas.map(({ numero }) => [numero, [] as boolean[]]))
  for (const [i, { numeroCena }] of esperados.entries()) porCena.get(numeroCena)?.push(prontos[i] === true)
  const cenas = episodio.cenas.map(({ numero }) => {
    const contagem = contar(porCena.get(numero) ?? [])
    const tentativa = estado.cenas?.[numero]
    const falhou = contagem.pendentes > 0 && tentativa?.status === 'falhou'
    const erro = falhou ? tentativa.erro || 'Falha nesta cena.' : null
    return { numeroCena: numero, ...contagem, erro, somSeg: sons?.get(numero) }
  })
  const total = contar(prontos)
  const completo = total.total > 0 && total.pendentes === 0
  return { ...total, completo, semSons: historiaLonga ? falhaDosSons(slug) : undefined, cenas }
}
