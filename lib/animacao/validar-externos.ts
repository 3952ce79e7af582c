import path from 'node:path'
import type { CenaExterna, ValidacaoPastaAnimacoes } from '@/comum/contratos/animacao'
import { mensagemDe } from '@/lib/base/erro-app'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { listarPasta } from '@/lib/base/pastas'
import { probarClipeAnimacao, type SondagemClipe } from '@/lib/ffmpeg/clipe'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'
import { executarFfprobe } from '@/lib/ffmpeg/executar'
import { localizarFfmpeg } from '@/lib/ffmpeg/localizar'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'
import { resolverAudioPath } from '@/lib/narracao/qv-audio-pipeline'
import { ehGuardadoAoLado } from '@/lib/storage/arquivos-do-projeto'
import { carregarProjeto } from '@/lib/storage/projetos'
import { type AudioClock, type FrameTimelineShot, timeFilm } from '@/lib/storyboard/clock/frame-timeline'
import { loadProfessionalStoryboard } from '@/lib/storyboard/record'
import { casarComTomadas } from './casar-externos'

const SEM_STORYBOARD =
  'Este projeto não tem os dados do Quorvel (professional-storyboard.json) necessários para compilar animações — só projetos que passaram pelo pipeline Quorvel são suportados aqui.'
const TOLERANCIA_MS = 400

const relogioDe = (audioDurationMs: number): AudioClock => ({
  sampleRate: 48_000,
  totalSamples: 48 * audioDurationMs,
  audioDurationMs,
})

/**
 * The shots as the film will time them, or null without a storyboard. Without a decoded narration they go by the length
 * that its file states, and without any by their own.
 */
export async function tomadasDoFilme(slug: string, narracao?: AudioClock): Promise<FrameTimelineShot[] | null> {
  const storyboard = await loadProfessionalStoryboard(slug)
  if (!storyboard) return null
  const declarada = async () => relogioDe(await medirDuracaoAudioMs(await resolverAudioPath(slug)))
  const relogio = narracao ?? (await declarada().catch(() => relogioDe(storyboard.blocks.at(-1)?.endMs ?? 0)))
  const cenas = (await carregarProjeto(slug))?.episodio?.cenas ?? []
  return timeFilm(storyboard, cenas, relogio).timeline.shots
}

/**
 * The videos of a folder in the order of their names, and those of a format that is not taken. Hidden ones are half
 * written, or notes of a Mac; others Lumora keeps beside its clips.
 */
async function listarVideos(pasta: string) {
  const entradas = await listarPasta(pasta).catch((cause) => {
    const naoEhPasta = cause.code === 'ENOTDIR'
    const motivo = naoEhPasta
      ? 'O caminho informado não é uma pasta.'
      : 'Pasta não encontrada ou sem permissão de leitura.'
    throw new Error(motivo, { cause })
  })
  const nomes = entradas
    .filter(({ nome, tipo }) => tipo !== 'pasta' && !nome.startsWith('.') && !ehGuardadoAoLado(nome))
    .map(({ nome }) => nome)
    .sort()
  return {
    videos: nomes.filter((nome) => /\.(mp4|mov)$/i.test(nome)),
    deOutroFormato: nomes.filter((nome) => /\.(avi|gif|m4v|mkv|mpe?g|webm|wmv)$/i.test(nome)),
  }
}

const LER_IMAGEM = ['-v', 'error', '-select_streams', 'v:0', '-show_entries', 'stream=width', '-of', 'csv=p=0']

/** What a video holds; fails with the reason when it can't be used. */
async function sondar(video: string): Promise<SondagemClipe> {
  await executarFfprobe([...SEM_LISTAS, ...LER_IMAGEM, video]).catch((cause) => {
    throw new Error(`Arquivo corrompido ou formato incompatível: ${mensagemDe(cause)}`, { cause })
  })
  const sondagem = await probarClipeAnimacao(video)
  if (sondagem) return sondagem
  throw new Error('Não foi possível ler metadados de vídeo (stream ausente ou arquivo corrompido).')
}

async function conferir(
  pasta: string,
  arquivo: string | undefined,
  { shotId, durationMs }: FrameTimelineShot,
  index: number,
): Promise<CenaExterna> {
  const cena = {
    ...{ index, shotId, duracaoEsperadaMs: durationMs, arquivoEncontrado: arquivo ?? null },
    ...{ duracaoRealMs: null, diferencaMs: null, largura: null, altura: null, fps: null },
  }
  if (!arquivo) return { ...cena, status: 'ausente', motivo: 'Nenhum vídeo correspondente encontrado.' }
  try {
    const { duracaoSeg, largura, altura, fps } = await sondar(path.join(pasta, arquivo))
    const duracaoRealMs = Math.round(duracaoSeg * 1000)
    const diferencaMs = duracaoRealMs - durationMs
    const medidas = { duracaoRealMs, diferencaMs, largura, altura, fps: Math.round(fps * 100) / 100 }
    if (Math.abs(diferencaMs) <= TOLERANCIA_MS) return { ...cena, ...medidas, status: 'ok', motivo: null }
    const motivo = 'Duração do clipe diverge da cena — será ajustada na compilação.'
    return { ...cena, ...medidas, status: 'duracao-diverge', motivo }
  } catch (erro) {
    return { ...cena, status: 'invalido', motivo: mensagemDe(erro) }
  }
}

async function validar(pasta: string, tomadas: FrameTimelineShot[]): Promise<Omit<ValidacaoPastaAnimacoes, 'ok'>> {
  const { videos, deOutroFormato } = await listarVideos(pasta)
  if (!(await localizarFfmpeg()).ok) {
    throw new Error('Componentes de vídeo não encontrados — não é possível validar os clipes.')
  }
  const { porTomada, extras, duplicados } = casarComTomadas(videos, tomadas.length)
  const cenas = await mapearComLimite(tomadas, 4, (tomada, i) => conferir(pasta, porTomada[i], tomada, i))
  return {
    totalCenasEsperadas: tomadas.length,
    totalArquivosEncontrados: videos.length,
    cenas,
    arquivosExtras: extras,
    arquivosDuplicados: duplicados,
    arquivosCorrompidos: cenas.flatMap(({ status, arquivoEncontrado }) =>
      status === 'invalido' && arquivoEncontrado ? [arquivoEncontrado] : [],
    ),
    arquivosSemNumero: videos.filter((video) => ![...porTomada, ...extras, ...duplicados].includes(video)),
    arquivosDeOutroFormato: deOutroFormato,
  }
}

/** Tells which videos of a folder fit which shots of a project's film, and what is wrong with the others. Never fails. */
export async function validarPastaAnimacoes(slug: string, pasta: string): Promise<ValidacaoPastaAnimacoes> {
  let totalCenasEsperadas = 0
  try {
    const tomadas = await tomadasDoFilme(slug)
    if (!tomadas) throw new Error(SEM_STORYBOARD)
    totalCenasEsperadas = tomadas.length
    return { ok: true, ...(await validar(pasta, tomadas)) }
  } catch (erro) {
    const nada = {
      ...{ cenas: [], arquivosExtras: [], arquivosDuplicados: [], arquivosCorrompidos: [] },
      ...{ arquivosSemNumero: [], arquivosDeOutroFormato: [] },
    }
    return { ok: false, erro: mensagemDe(erro), totalCenasEsperadas, totalArquivosEncontrados: 0, ...nada }
  }
}
