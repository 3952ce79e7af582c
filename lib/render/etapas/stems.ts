import path from 'node:path'
import type { ExportedAudioStems } from '@/comum/video-final'
import { mensagemDe } from '@/lib/base/erro-app'
import { trocarArquivo } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { medirDuracaoMidiaSeg } from '@/lib/ffmpeg/duracao'
import { executarFfmpeg, limiteDoFilmeMs } from '@/lib/ffmpeg/executar'
import type { Etapa } from '@/lib/render/etapa'

/** Writes what is heard in a film or a sound as a WAV of its own. */
async function extrairSom(origem: string, destino: string): Promise<string> {
  const limiteMs = limiteDoFilmeMs(await medirDuracaoMidiaSeg(origem))
  await trocarArquivo(destino, async (temporario) => {
    await executarFfmpeg(['-y', '-i', origem, '-vn', '-c:a', 'pcm_s16le', temporario], { limiteMs })
  })
  return destino
}

/**
 * Writes the sounds of a film beside it, for whoever goes on mixing elsewhere. Each but the narration is all that was
 * heard after its stage; null where there is none, or it could not be written, which `aoFalhar` is told.
 */
export async function exportAudioStems(
  narracao: string,
  comMusica: string | null,
  comSfx: string | null,
  final: string,
  pastaExport: string,
  aoFalhar: (motivo: string) => void,
): Promise<ExportedAudioStems> {
  const pasta = path.join(pastaExport, 'stems')
  await criarPasta(pasta)
  const extrair = async (origem: string | null, nome: string) =>
    origem &&
    extrairSom(origem, path.join(pasta, nome)).catch((erro) => {
      aoFalhar(`${nome}: ${mensagemDe(erro)}`)
      return null
    })
  return {
    narracao: await extrairSom(narracao, path.join(pasta, 'narracao.wav')),
    musicaMixada: await extrair(comMusica, 'musica_mixada.wav'),
    sfxMixados: await extrair(comSfx, 'sfx_mixados.wav'),
    masterFinal: await extrair(final, 'master_final.wav'),
  }
}

const avisar = (motivo: string) => `falha ao exportar stems: ${motivo}`

export const stems: Etapa = {
  avisar,
  async aplicar({ som, mixagens: { musica = null, sfx = null } }, { opcoes, narracao, pastaExport, registrar }) {
    if (!opcoes.preMix?.exportarStems) return {}
    const stemsExportados = await exportAudioStems(narracao.wavPath, musica, sfx, som, pastaExport, (motivo) =>
      registrar(`Aviso: ${avisar(motivo)}`),
    )
    registrar('Stems de áudio exportados em export/stems/.')
    return { relato: { stemsExportados } }
  },
}
