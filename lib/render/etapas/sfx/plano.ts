import { access } from 'node:fs/promises'
import path from 'node:path'
import type { FaixaSonora } from '@/comum/bibliotecas'
import { SFX_MAX_EVENTOS_INICIAIS, SFX_TIPO_LABELS, type SfxConfig, type TipoSfx } from '@/comum/edicao'
import type { EventoSfx } from '@/comum/video-final'
import { escanearTipo } from '@/lib/bibliotecas/sfx'
import { escolherFaixaClassificadaSemPasta } from '@/lib/bibliotecas/sfx-indice'
import { probeContainerDurationMs } from '@/lib/ffmpeg/duracao'
import { sfxOficialDoTipo } from './oficiais'
import {
  type CandidatoSfx,
  construirTimelineSfx,
  SFX_DURACAO_MINIMA_ATAQUE_MS,
  SFX_MARGEM_ANTES_MS,
  SFX_MARGEM_DEPOIS_CORTE_MS,
  SFX_MARGEM_DEPOIS_MS,
} from './pontos'

interface DescarteSfx {
  tipo: TipoSfx
  /** On the clock of the narration. */
  atMs: number
  motivo: string
}

export interface PlanoEventosSfx {
  eventos: EventoSfx[]
  descartados: DescarteSfx[]
  /** Why there is no event at all. */
  aviso: string | null
}

async function sfxMaisCurtoDoTipo(tipo: TipoSfx): Promise<FaixaSonora | null> {
  const legiveis = (await escanearTipo(tipo)).filter(({ erro, duracaoSeg }) => !erro && duracaoSeg)
  return legiveis.sort((a, b) => (a.duracaoSeg ?? 0) - (b.duracaoSeg ?? 0))[0] ?? null
}

/** The effect that stands for a kind: the user's own choice, else the best that the libraries have. */
async function escolherSfx(tipo: TipoSfx, { escolhaManual }: SfxConfig): Promise<FaixaSonora | null> {
  const manual = escolhaManual?.[tipo]
  const existe =
    manual &&
    (await access(manual).then(
      () => true,
      () => false,
    ))
  if (existe) return { caminho: manual, nome: path.basename(manual), duracaoSeg: null }
  const maisCurto = await sfxMaisCurtoDoTipo(tipo)
  if (maisCurto) return maisCurto
  // One that can't be read has no length: it would cost the film all its effects.
  const classificado = await escolherFaixaClassificadaSemPasta(tipo).catch(() => null)
  return classificado?.duracaoSeg ? classificado : sfxOficialDoTipo(tipo).catch(() => null)
}

async function medirDuracaoSfxMs({ caminho, duracaoSeg }: FaixaSonora): Promise<number | null> {
  if (duracaoSeg) return 1000 * duracaoSeg
  return (await probeContainerDurationMs(caminho).catch(() => 0)) || null
}

/**
 * Where an effect plays between two words, and how much of it; null where not even its attack fits. Behind the cut if
 * there is room. Most cuts lie on the first word after a pause, though: there it leads up to the cut.
 */
function encaixar(
  { atMs, palavraAntesFimMs, palavraDepoisInicioMs }: CandidatoSfx,
  duracaoMs: number | null,
): { inicioMs: number; tocadoMs: number } | null {
  const proxima = palavraDepoisInicioMs ?? Number.POSITIVE_INFINITY
  const querMs = duracaoMs ?? SFX_DURACAO_MINIMA_ATAQUE_MS
  if (atMs + querMs <= proxima - SFX_MARGEM_DEPOIS_MS) return { inicioMs: atMs, tocadoMs: querMs }
  const limite = proxima - SFX_MARGEM_DEPOIS_CORTE_MS
  if (limite - atMs >= SFX_DURACAO_MINIMA_ATAQUE_MS) {
    return { inicioMs: atMs, tocadoMs: Math.min(querMs, limite - atMs) }
  }
  const espacoMs = limite - (palavraAntesFimMs ?? 0) - SFX_MARGEM_ANTES_MS
  if (espacoMs < SFX_DURACAO_MINIMA_ATAQUE_MS) return null
  const tocadoMs = Math.min(querMs, espacoMs)
  return { inicioMs: Math.round(limite - tocadoMs), tocadoMs }
}

const SEM_ESPACO = `nem o ataque mínimo (${SFX_DURACAO_MINIMA_ATAQUE_MS}ms) cabe com ${SFX_MARGEM_DEPOIS_CORTE_MS}ms de folga antes da próxima palavra — sem SFX aqui`

function explicarFalta(candidatos: CandidatoSfx[], descartados: DescarteSfx[]): string {
  if (descartados.length) {
    return `Nenhuma pausa deste trecho tem espaço seguro pro ataque do efeito, mesmo recortando a cauda — compilando sem efeitos (${descartados.length} candidato(s) descartado(s)).`
  }
  const tipos = [...new Set(candidatos.map(({ tipo }) => SFX_TIPO_LABELS[tipo]))].join(', ')
  return `Nenhum SFX disponível na biblioteca pros tipos necessários (${tipos}) — compilando sem efeitos.`
}

/** Which effects play when: one in each pause that bears one, none on a word. */
export async function planejarEventosSfx(slug: string, config: SfxConfig, offsetMs = 0): Promise<PlanoEventosSfx> {
  const plano: PlanoEventosSfx = { eventos: [], descartados: [], aviso: null }
  if (!config.ativado) return plano
  const candidatos = await construirTimelineSfx(slug, SFX_MAX_EVENTOS_INICIAIS[config.intensidade] ?? 6)
  if (!candidatos.length) {
    const aviso = 'Nenhuma pausa real com corte visual seguro o suficiente pra posicionar SFX — compilando sem efeitos.'
    return { ...plano, aviso }
  }
  for (const candidato of candidatos) {
    const { tipo, atMs, motivo, palavraDepoisInicioMs } = candidato
    const sfx = await escolherSfx(tipo, config)
    if (!sfx) continue
    const duracaoMs = await medirDuracaoSfxMs(sfx)
    const lugar = encaixar(candidato, duracaoMs)
    if (!lugar) {
      plano.descartados.push({ tipo, atMs, motivo: SEM_ESPACO })
      continue
    }
    const { inicioMs, tocadoMs } = lugar
    plano.eventos.push({
      tipo,
      atMs: inicioMs + offsetMs,
      nome: sfx.nome,
      motivo,
      caminho: sfx.caminho,
      duracaoOriginalSeg: duracaoMs && duracaoMs / 1000,
      duracaoRecortadaSeg: tocadoMs === duracaoMs ? null : tocadoMs / 1000,
      margemAntesProximaPalavraMs: palavraDepoisInicioMs && Math.round(palavraDepoisInicioMs - inicioMs - tocadoMs),
    })
  }
  return plano.eventos.length ? plano : { ...plano, aviso: explicarFalta(candidatos, plano.descartados) }
}
