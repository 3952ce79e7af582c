import { existsSync } from 'node:fs'
import { rm, writeFile } from 'node:fs/promises'
import type { IntroEpisodio } from '@/comum/contratos/intro'
import { contarPalavras, ultimoComponente } from '@/comum/texto'
import { VOZ_PADRAO } from '@/comum/vozes'
import { ErroApp, ehErroApp } from '@/lib/base/erro-app'
import { servirArquivo } from '@/lib/base/servir-arquivo'
import { resolverVoz } from '@/lib/narracao/audio-vozes'
import { encomendarFala } from '@/lib/narracao/dore-ravizov'
import { trocarSom } from '@/lib/narracao/guardar-narracao'
import { lerMetadataExistente } from '@/lib/narracao/qv-audio-pipeline'
import { arquivoDasFalas } from '@/lib/storage/falas-encomendadas'
import { introAudioPath } from '@/lib/storage/pasta-projeto'
import { exigirPastaDaIntro, lerIntro } from './intro-registro'

/** Headers hold Latin-1 alone; other characters go as in addresses. */
const paraCabecalho = (valor: string): string => valor.replace(/[^\x20-\xff]/gu, encodeURIComponent)

export function localizarAudioDaIntro(slug: string): Response {
  const arquivo = introAudioPath(slug)
  if (!existsSync(arquivo)) return new Response(null, { status: 404 })
  return new Response(null, { headers: { 'X-Audio-Path': paraCabecalho(arquivo) } })
}

export const servirAudioDaIntro = (pedido: Request, slug: string): Promise<Response> =>
  servirArquivo(pedido, introAudioPath(slug), {
    tipo: 'audio/mpeg',
    cabecalhos: { 'Content-Disposition': `attachment; filename="intro-${paraCabecalho(slug)}.mp3"` },
  }).catch(() => {
    throw new ErroApp(404, 'Áudio da intro não encontrado. Gere primeiro.')
  })

const textoDaIntro = ({ episodio, scenes }: IntroEpisodio): string =>
  (episodio?.cenas ?? [])
    .map(({ narracao }) => narracao)
    .join(' ')
    .trim() || (scenes ?? []).join(' ').trim()

/** Has the premium voice of the project speak its approved intro. */
export async function narrarIntro(slug: string) {
  const chave = process.env.DORERAVIZOV_API_KEY
  if (!chave) throw new ErroApp(500, 'DORERAVIZOV_API_KEY ausente.')
  const { voz } = resolverVoz((await lerMetadataExistente(slug))?.voiceId ?? VOZ_PADRAO)
  const intro = await lerIntro(slug)
  if (intro?.status !== 'APPROVED') throw new ErroApp(400, 'Intro ainda não foi gerada ou aprovada.')
  const texto = textoDaIntro(intro)
  if (!texto) throw new ErroApp(400, 'Intro sem narração.')
  exigirPastaDaIntro(slug)

  const audioPath = introAudioPath(slug)
  const pedido = {
    ...{ chave, texto, voiceId: voz.id, titulo: `intro-${ultimoComponente(slug)}`, consultas: 60 },
    mensagens: {
      recusado: (status: number) => `DoreRavizov generate ${status}`,
      falhou: 'DoreRavizov: geração falhou.',
      demorou: 'DoreRavizov: timeout.',
      semAudio: () => 'Falha ao baixar áudio.',
    },
    erro: (status: number, mensagem: string) => new ErroApp(status, mensagem),
  }
  const guardar = (audio: Uint8Array) => trocarSom(audioPath, (temporario) => writeFile(temporario, audio))
  await encomendarFala(arquivoDasFalas(slug), audioPath, pedido, guardar).catch((falha) => {
    // What may be paid is told in the order's own words, which hide the status.
    throw ehErroApp(falha.cause) ? new ErroApp(falha.cause.status, falha.message, { cause: falha }) : falha
  })
  return { ok: true as const, duracao: contarPalavras(texto), audioPath }
}

export async function excluirAudioDaIntro(slug: string): Promise<{ ok: true }> {
  await rm(introAudioPath(slug), { force: true }).catch(() => {})
  return { ok: true }
}
