import path from 'node:path'
import { escolherFaixaPorTema } from '@/lib/bibliotecas/escolher-musica'
import { escanearBiblioteca } from '@/lib/bibliotecas/musica'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { createNormalizedAudioMaster } from '@/lib/render/audio-master'
import { misturarMusicaDeFundo } from '@/lib/render/etapas/musica'
import { muxAudioIntoVisualMaster } from '@/lib/render/visual-master'
import type { Obra } from './render'

async function escolherMusica({ projeto, avisos }: Obra) {
  const { title, script, musicSettings } = projeto
  if (musicSettings.volume <= 0) return null
  const faixas = await escanearBiblioteca()
  if (!faixas.length) {
    avisos.push('Biblioteca de música vazia/não configurada — vídeo final sem música (nunca inventa um arquivo).')
    return null
  }
  const { caminho, nome, aviso } = escolherFaixaPorTema(`${title} ${script}`, faixas, null)
  if (caminho) return { caminho, nome: nome ?? 'automatica' }
  avisos.push(`Nenhuma faixa selecionável (${aviso ?? 'sem correspondência'}) — vídeo final sem música.`)
  return null
}

async function criarSilencio(arquivo: string, segundos: number): Promise<string> {
  const silencio = ['-f', 'lavfi', '-i', 'anullsrc=r=48000:cl=mono', '-t', segundos.toFixed(3)]
  await executarFfmpeg(['-y', ...silencio, '-c:a', 'pcm_s16le', arquivo])
  return arquivo
}

/** Narration, and music under it. The picture is copied. */
export async function porSom(obra: Obra, imagem: { video: string; segundos: number }): Promise<string> {
  const { projeto, pasta, avisos, etapasAplicadas, dizer } = obra
  const { narration, musicSettings } = projeto
  dizer('Sincronizando a narração...')
  const narracao = narration.audioPath && (await createNormalizedAudioMaster(narration.audioPath, pasta)).wavPath
  if (narracao) etapasAplicadas.push('narracao')
  else avisos.push('Projeto sem narration.audioPath — vídeo final sem áudio de narração.')

  const video = path.join(pasta, 'com_som.mp4')
  const musica = await escolherMusica(obra)
  if (musica) {
    dizer('Adicionando música...')
    const som = narracao || (await criarSilencio(path.join(pasta, 'silencio.wav'), imagem.segundos))
    const { volume: volumePercent, modoMixagem, duckingIntensidade } = musicSettings
    const opcoes = { volumePercent, modoMixagem, duckingIntensidade, fadeIn: true, fadeOut: true }
    await misturarMusicaDeFundo(imagem.video, video, { faixaPath: musica.caminho, ...opcoes }, { som })
    etapasAplicadas.push(`musica:${musica.nome}`)
    return video
  }
  if (!narracao) return imagem.video
  await muxAudioIntoVisualMaster(imagem.video, narracao, video)
  return video
}
