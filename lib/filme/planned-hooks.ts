import type { GanchoPlanejado, GanchosPlanejados } from '@/comum/previa'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { obterSfxTelaPretaOficial, type SfxTelaPreta } from '@/lib/bibliotecas/sfx-tela-preta'
import { lerAlinhamentoFalado } from '@/lib/narracao/word-timings'
import {
  type CandidatoSfx,
  construirTimelineSfx,
  SFX_MARGEM_ANTES_MS,
  SFX_MARGEM_DEPOIS_CORTE_MS,
} from '@/lib/render/etapas/sfx/pontos'
import { arquivoQV } from '@/lib/storage/arquivos-do-projeto'

/** What each of the three hooks is for, and how loud its boom is. */
const GANCHOS = [
  {
    ordem: 1,
    objetivoNarrativo:
      'Gancho 1 — imagem impossível: o elemento visual mais forte, difícil de ignorar ("o que estou vendo?").',
    visualSugerido: 'close/detalhe do elemento central já visível na cena neste ponto.',
    intensidade: 0.85,
  },
  {
    ordem: 2,
    objetivoNarrativo:
      'Gancho 2 — mistério, mito ou perigo: a explicação popular, a pergunta central ou o risco ligado ao tema.',
    visualSugerido: 'plano que sugere tensão/escala — mesmo ambiente, leitura mais ampla.',
    intensidade: 1,
  },
  {
    ordem: 3,
    objetivoNarrativo:
      'Gancho 3 — quebra de expectativa e promessa: a verdade é diferente, maior ou mais contraditória do que parece.',
    visualSugerido: 'contraste visual — amplia pro cenário inteiro ou pro contraponto da cena.',
    intensidade: 1.15,
  },
]

const ULTIMO_PONTO_MS = 40_000
/** 6 and 12 frames. */
const MENOR_PRETO_MS = 200
const MAIOR_PRETO_MS = 400

type Ponto = Pick<CandidatoSfx, 'atMs' | 'palavraAntesFimMs' | 'palavraDepoisInicioMs'>

/**
 * Where the picture goes black between two words; null where there is no room. Behind the cut if it fits. Most cuts lie
 * on the first word after a pause, though: there the black leads up to the cut.
 */
function encaixarPreto(
  { atMs, palavraAntesFimMs }: Ponto,
  proximaMs: number,
): { inicioMs: number; fimMs: number } | null {
  const limiteMs = proximaMs - SFX_MARGEM_DEPOIS_CORTE_MS
  if (limiteMs - atMs >= MENOR_PRETO_MS) return { inicioMs: atMs, fimMs: Math.min(atMs + MAIOR_PRETO_MS, limiteMs) }
  const inicioMs = Math.max((palavraAntesFimMs ?? 0) + SFX_MARGEM_ANTES_MS, atMs - MAIOR_PRETO_MS)
  return Math.min(limiteMs, atMs) - inicioMs >= MENOR_PRETO_MS ? { inicioMs, fimMs: atMs } : null
}

function explicarFalta(oficial: SfxTelaPreta | null, margemMs: number | null): string {
  if (!oficial) return 'SFX oficial de corte (tela preta) não encontrado na biblioteca.'
  if (margemMs === null) {
    return 'Não há próxima palavra identificada no alinhamento — sem limite seguro pra fechar o corte.'
  }
  return `Margem real até a próxima palavra (${margemMs.toFixed(0)}ms) insuficiente pra um corte seguro (mínimo ${MENOR_PRETO_MS}ms + ${SFX_MARGEM_DEPOIS_CORTE_MS}ms de folga).`
}

/** One hook, as the narration and the library allow it. */
export function planejarGancho(
  ponto: Ponto,
  papel: (typeof GANCHOS)[number],
  texto: string,
  oficial: SfxTelaPreta | null,
): GanchoPlanejado {
  const { palavraDepoisInicioMs: proximaMs } = ponto
  const preto = oficial && proximaMs !== null ? encaixarPreto(ponto, proximaMs) : null
  const { inicioMs, fimMs } = preto ?? { inicioMs: ponto.atMs, fimMs: ponto.atMs }
  const margemMs = proximaMs === null ? null : proximaMs - inicioMs
  const espacoSeg = ((margemMs ?? 0) - SFX_MARGEM_DEPOIS_CORTE_MS) / 1000
  const duracaoSeg = (preto && oficial?.duracaoSeg) || null
  return {
    ...papel,
    texto,
    inicioEstimadoMs: inicioMs,
    fimEstimadoMs: fimMs,
    pausaDepoisMs: Math.max(0, margemMs ?? 0),
    cortePreto: preto !== null,
    sfx: preto && (oficial?.caminho ?? null),
    sfxDuracaoOriginalSeg: duracaoSeg,
    sfxDuracaoRecortadaSeg: duracaoSeg && duracaoSeg > espacoSeg ? Math.max(0.15, espacoSeg) : null,
    margemAntesProximaPalavraMs: margemMs,
    descartadoMotivo: preto ? null : explicarFalta(oficial, margemMs),
  }
}

const SEM_FRASE = '(sentença não identificada no alinhamento nesta janela)'

/** The sentence that has just ended at a moment. */
async function lerFrases(slug: string): Promise<(atMs: number) => string> {
  const { sentences } = await lerAlinhamentoFalado(slug)
  return (atMs) => {
    const ditas = sentences.filter(({ endMs }) => endMs <= atMs + 400).sort((a, b) => b.endMs - a.endMs)
    return ditas[0]?.text || SEM_FRASE
  }
}

const arquivoDosGanchos = (slug: string) => arquivoQV(slug, 'ganchos-planejados.json')

/** Plans the hooks of a project: the first three pauses that bear one. */
export async function planejarGanchos(slug: string): Promise<GanchosPlanejados> {
  const pontos = (await construirTimelineSfx(slug, 10)).filter(({ atMs }) => atMs <= ULTIMO_PONTO_MS)
  const oficial = pontos.length ? await obterSfxTelaPretaOficial().catch(() => null) : null
  const fraseEm = await lerFrases(slug)
  const planejados: GanchosPlanejados = {
    versao: 1,
    slug,
    geradoEm: new Date().toISOString(),
    fonte: pontos.length ? 'heuristica-narracao' : 'nenhuma',
    ganchos: GANCHOS.flatMap((papel, i) => {
      const ponto = pontos[i]
      return ponto ? [planejarGancho(ponto, papel, fraseEm(ponto.atMs), oficial)] : []
    }),
  }
  await escreverJsonAtomico(arquivoDosGanchos(slug), planejados)
  return planejados
}

/** The hooks of a project. They are planned once, whatever becomes of its narration: who wants others deletes the file. */
export const carregarGanchosPlanejados = async (slug: string): Promise<GanchosPlanejados> =>
  (await lerJsonSeguro<GanchosPlanejados | null>(arquivoDosGanchos(slug), null)) ?? planejarGanchos(slug)
