import path from 'node:path'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'
import { EXTENSOES_AUDIO_SUPORTADAS } from '@/lib/ffmpeg/sondas'
import { dobrar } from './indice-edicao-tags'
import { carregarBibliotecaConfig } from './sfx'
import { listarArquivos } from './varredura'

/** Part of the name under which the boom is given away. */
const NOME_DO_OFICIAL = 'sonavrel-impact-cinematic-boom-352465'

export interface SfxTelaPreta {
  caminho: string
  nome: string
  /** Null: it cannot be read. */
  duracaoSeg: number | null
}

/** Every effect of the library, wherever it lies in it. */
export const listarEfeitos = async (): Promise<string[]> =>
  listarArquivos((await carregarBibliotecaConfig()).pasta, EXTENSOES_AUDIO_SUPORTADAS)

/** The boom that marks every black screen, where the user's library of effects has it. */
export async function obterSfxTelaPretaOficial(): Promise<SfxTelaPreta | null> {
  const caminho = (await listarEfeitos()).find((efeito) => dobrar(path.basename(efeito)).includes(NOME_DO_OFICIAL))
  if (!caminho) return null
  const duracaoSeg = await medirDuracaoAudioMs(caminho).then(
    (ms) => ms / 1000,
    () => null,
  )
  return { caminho, nome: path.basename(caminho), duracaoSeg }
}
