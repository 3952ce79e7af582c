import { stat } from 'node:fs/promises'
import path from 'node:path'
import type { PreviaDoProjeto, ResultadoPrevia60s } from '@/comum/previa'
import { comoModelo, comoRegistro, comoTexto } from '@/comum/registro'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { ultimoComponente } from '@/lib/base/pastas'
import { servirArquivo } from '@/lib/base/servir-arquivo'
import { arquivoEfetivoDoEvento, carregarTimelineSfxReferencia } from '@/lib/bibliotecas/timeline-sfx'
import { type OrigemDoFilme, origemLegivel } from '@/lib/render/sync-report'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { mudancasDaPrevia } from './filme'

export const pastaDasPrevias = (slug: string): string => path.join(pastaProjeto(slug), 'export', 'preview-60s')

/** The last preview of a project, and what it was made of. */
interface PreviaGuardada {
  feitaEm: string
  resultado: ResultadoPrevia60s
  feitoDe: OrigemDoFilme
}

const arquivoDaPrevia = (slug: string) => path.join(pastaDasPrevias(slug), 'previa.json')

/** The picture alone, without anything that a preview can have. */
const SO_A_IMAGEM: ResultadoPrevia60s = {
  slug: '',
  janelaSeg: 0,
  previewPath: '',
  offsetMs: 0,
  duracaoRealSeg: 0,
  aberturaDuracaoSeg: 0,
  aberturaArquivoTeclado: null,
  aberturaNumCaracteres: 0,
  aberturaNumCliques: 0,
  aberturaCliquesDoPool: false,
  aberturaTemImpacto: false,
  assinatura: { aplicada: false, duracaoSeg: null, motivo: null },
  sfxEventos: [],
  sfxAviso: null,
  sfxReferenciaEventos: [],
  timelineSfxReferenciaId: null,
  musicaAplicada: false,
  musicaAviso: null,
  legendaAplicada: false,
  legendaAviso: null,
  transicoesModo: 'desligadas',
  marcaDaguaAplicada: false,
  marcaDaguaAviso: null,
  transicoesIdentidade: { ativado: true, aplicadas: [], falhas: [] },
  motorSemantico: { ativado: true, aplicados: [], falhas: [] },
  ganchosPlanejados: { fonte: 'nenhuma', ganchos: [], aplicados: [] },
  ganchosColdOpen: null,
  stems: { narracao: null, introducao: null, assinatura: null, musica: null, sfx: null, masterFinal: null },
  avisos: [],
}

/** Notes the preview that has been made; `clipes` names those that it shows. */
export async function guardarPrevia(
  resultado: ResultadoPrevia60s,
  feitoDe: OrigemDoFilme,
  clipes: string[],
): Promise<void> {
  const vistos = Object.fromEntries(Object.entries(feitoDe.clipes).filter(([nome]) => clipes.includes(nome)))
  const previa: PreviaGuardada = {
    feitaEm: new Date().toISOString(),
    resultado,
    feitoDe: { ...feitoDe, clipes: vistos },
  }
  await escreverJsonAtomico(arquivoDaPrevia(resultado.slug), previa)
}

/** Whether the reference of a preview would give it other effects now. */
async function sfxMudaram(slug: string, previa: ResultadoPrevia60s): Promise<boolean> {
  const { janelaSeg, timelineSfxReferenciaId, sfxReferenciaEventos: ouvidos } = previa
  const timeline = await carregarTimelineSfxReferencia(slug)
  if (timeline?.referenciaCaminho !== timelineSfxReferenciaId) return false
  const naJanela = timeline?.eventos.filter(({ tSegAdaptado }) => tSegAdaptado <= janelaSeg) ?? []
  const hoje = naJanela.flatMap((evento) => arquivoEfetivoDoEvento(evento) ?? [])
  return hoje.length !== ouvidos.length || hoje.some((caminho, i) => caminho !== ouvidos[i]?.caminho)
}

export async function lerPrevia(slug: string): Promise<PreviaDoProjeto | null> {
  const guardada = comoRegistro(await lerJsonSeguro<unknown>(arquivoDaPrevia(slug), null))
  const resultado = comoModelo(SO_A_IMAGEM, guardada.resultado)
  // The project may have been copied or renamed since.
  const previewPath = path.join(pastaDasPrevias(slug), ultimoComponente(resultado.previewPath))
  const existe = await stat(previewPath).catch(() => null)
  if (!existe?.isFile()) return null
  const feitaEm = comoTexto(guardada.feitaEm) || existe.mtime.toISOString()
  const mudancas = await mudancasDaPrevia(slug, origemLegivel(guardada.feitoDe))
  if (await sfxMudaram(slug, resultado)) mudancas.push('Os SFX da referência mudaram.')
  return { feitaEm, resultado: { ...resultado, slug, previewPath }, mudancas }
}

const NOME_DA_PREVIA = /^previa_60s_[0-9]+\.mp4$/

export async function servirPrevia(pedido: Request, slug: string): Promise<Response> {
  const nome = new URL(pedido.url).searchParams.get('arquivo') ?? ''
  if (!NOME_DA_PREVIA.test(nome)) return new Response('Nome de arquivo de prévia inválido', { status: 400 })
  try {
    return await servirArquivo(pedido, path.join(pastaDasPrevias(slug), nome), { tipo: 'video/mp4' })
  } catch {
    return new Response('Prévia não encontrada — gere uma nova.', { status: 404 })
  }
}
