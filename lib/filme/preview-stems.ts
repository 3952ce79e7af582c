import { copyFile } from 'node:fs/promises'
import path from 'node:path'
import type { ResultadoPrevia60s, StemsDaPrevia } from '@/comum/previa'
import { mensagemDe } from '@/lib/base/erro-app'
import { trocarArquivo } from '@/lib/base/pastas'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import type { Filme, Obra } from '@/lib/render/etapa'
import { mixarMusica } from '@/lib/render/etapas/musica'
import { mixarSfx } from '@/lib/render/etapas/sfx/etapa'

type Efeitos = Pick<ResultadoPrevia60s, 'sfxEventos' | 'sfxReferenciaEventos'>

/** Writes each sound of a preview by itself. What fails is told and costs nothing but its file. */
export async function exportarStemsDaPrevia(
  filme: Filme,
  { opcoes, narracao, pastaDeTrabalho }: Obra,
  { sfxEventos, sfxReferenciaEventos }: Efeitos,
  pasta: string,
): Promise<{ stems: StemsDaPrevia; avisos: string[] }> {
  const avisos: string[] = []
  const totalSeg = narracao.audioDurationSec + filme.inicioMs / 1000
  const silencio = path.join(pastaDeTrabalho, 'silencio.wav')
  const limiterAtivado = opcoes.preMix?.limiterAtivado ?? true

  const escrever = async (nome: string, criar: (arquivo: string) => Promise<unknown>, queixa?: string) => {
    const destino = path.join(pasta, nome)
    try {
      await trocarArquivo(destino, criar)
      return destino
    } catch (erro) {
      if (queixa) avisos.push(`${queixa}: ${mensagemDe(erro)}`)
      return null
    }
  }
  const copiar = (som: string | null | undefined, nome: string) =>
    som ? escrever(nome, (arquivo) => copyFile(som, arquivo)) : null
  /** A mix without a voice, which would lower it. */
  const isolar = (nome: string, queixa: string, mixar: (arquivo: string) => Promise<void>) =>
    escrever(
      nome,
      async (arquivo) => {
        const mudo = ['-f', 'lavfi', '-i', 'anullsrc=r=48000:cl=stereo', '-t', totalSeg.toFixed(3)]
        await executarFfmpeg(['-y', ...mudo, '-c:a', 'pcm_s16le', silencio], { limiteMs: 300_000 })
        await mixar(arquivo)
      },
      queixa,
    )

  const { faixaDaMusica: faixaPath, introducao, inicioMs } = filme
  const { musica, sfx } = opcoes
  const efeitos = [
    ...sfxEventos.map(({ duracaoRecortadaSeg: cortarEmSeg, ...evento }) => ({ ...evento, cortarEmSeg })),
    ...sfxReferenciaEventos,
  ]
  const stems = {
    narracao: await copiar(narracao.wavPath, 'narracao.wav'),
    introducao: await copiar(introducao?.aberturaRender.audioPath, 'introducao.wav'),
    assinatura: await copiar(introducao?.assinaturaRender?.audioPath, 'assinatura_logo.wav'),
    musica:
      musica && faixaPath
        ? await isolar('musica_isolada.wav', 'Stem de música isolada não pôde ser gerado', (arquivo) => {
            const atrasoInicialSeg = inicioMs / 1000
            const tocada = { ...musica, faixaPath, volumePercent: musica.volume, limiterAtivado, atrasoInicialSeg }
            return mixarMusica(silencio, tocada, arquivo)
          })
        : null,
    sfx: efeitos.length
      ? await isolar('sfx_isolado.wav', 'Stem de SFX isolado não pôde ser gerado', (arquivo) =>
          mixarSfx(silencio, { eventos: efeitos, volumePercent: sfx?.volume ?? 100, limiterAtivado }, arquivo),
        )
      : null,
    masterFinal: await copiar(filme.som, 'master_final.wav'),
  }
  return { stems, avisos }
}
