import path from 'node:path'
import {
  type AudioMetaBRV,
  type CenaBRV,
  origemNaNarracao,
  type PalavraTranscrita,
  type PesquisaBRV,
  type RoteiroBRV,
  type TomBRV,
} from '@/comum/bravelo'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { alinhamentoProporcional } from '@/lib/narracao/alinhamento'
import { comFlushDeCusto, criarColetorCusto } from '@/lib/storage/custo'
import { registrarDuracaoEtapa } from '@/lib/storage/telemetria'
import { acharArquivo } from './arquivos'
import { cenaEhKeyMoment, encontrarLinhaHumorParaCena } from './direcao/anotacoes'
import {
  cameraMoveParaIndice,
  inferirCameraMove,
  inferirContrastPairs,
  inferirImpactCutsPorEpisodio,
} from './direcao/cortes-camera'
import { gerarElementosConcretosPorCena } from './direcao/elementos'
import { encontrarEstagioParaTexto } from './estagios'
import { segmentarCenas } from './segmentar-cenas'
import { type TranscricaoEpisodio, transcreverParaEntradas } from './transcricao'

export interface MaterialDasCenas {
  pasta: string
  audio: AudioMetaBRV
  roteiro: RoteiroBRV
  pesquisa?: PesquisaBRV | null
  tom: TomBRV
}

export interface CenasProduzidas {
  cenas: CenaBRV[]
  method: TranscricaoEpisodio['method']
}

/** The scenes of this narration that lie in the folder already; null when they are not whole, or no model has directed any. */
export async function lerCenasProduzidas({ pasta, audio }: MaterialDasCenas): Promise<CenasProduzidas | null> {
  const palavras = await lerJsonSeguro<PalavraTranscrita[] | null>(path.join(pasta, 'palavras.json'), null)
  const cenas = await lerJsonSeguro<CenaBRV[] | null>(path.join(pasta, 'cenas.json'), null)
  if (!Array.isArray(palavras) || !Array.isArray(cenas)) return null
  const hoje = origemNaNarracao(audio)
  if (!cenas.every(({ feitoDe }) => feitoDe === hoje)) return null
  if (!cenas.some(({ elementosConcretos }) => elementosConcretos?.length)) return null
  const estimadas = alinhamentoProporcional(audio.roteiroCompleto, audio.durationMs / 1000).words
  const foramEstimadas = JSON.stringify(palavras) === JSON.stringify(estimadas)
  return { cenas, method: foramEstimadas ? 'proportional' : 'whisper' }
}

/** Cuts an episode's narration into scenes, has each one directed, and stores them with the times of all words. */
export async function produzirCenas(
  { pasta, audio, roteiro, pesquisa, tom }: MaterialDasCenas,
  aoProgresso?: (mensagem: string) => void,
): Promise<CenasProduzidas> {
  const inicio = Date.now()
  const { durationMs, roteiroCompleto } = audio
  const som = acharArquivo(audio.audioPath, pasta)
  const transcricao = await transcreverParaEntradas(som, durationMs, roteiroCompleto, 'base', aoProgresso)
  await escreverJsonAtomico(path.join(pasta, 'palavras.json'), transcricao.palavras)

  const segmentadas = segmentarCenas(transcricao.entradas, 5, 8, durationMs)
  const textos = segmentadas.map(({ texto }) => texto)
  const marcadas = textos.map((texto) => {
    const estagio = encontrarEstagioParaTexto(texto, roteiro.estagios)
    if (!estagio) return { papel: 'none' as const, keyMoment: false }
    return { papel: encontrarLinhaHumorParaCena(texto, estagio).papel, keyMoment: cenaEhKeyMoment(texto, estagio) }
  })
  const papeis = marcadas.map(({ papel }) => papel)
  const coletor = criarColetorCusto()
  const direcao = await comFlushDeCusto(pasta, coletor, () =>
    gerarElementosConcretosPorCena(
      segmentadas,
      roteiro.papel_identificado,
      aoProgresso,
      coletor,
      papeis,
      pesquisa?.situacoes_comicas_reais,
      tom,
      marcadas.map(({ keyMoment }) => keyMoment),
    ),
  )
  const impactCuts = inferirImpactCutsPorEpisodio(textos)
  const { contrastPair, impactCutDoContraste } = inferirContrastPairs(papeis)
  const feitoDe = origemNaNarracao(audio)
  const cenas = segmentadas.map(
    (cena, i): CenaBRV => ({
      ...cena,
      elementosConcretos: direcao.elementos[i],
      wardrobeContext: direcao.wardrobeContext[i],
      cameraMove: cameraMoveParaIndice(inferirCameraMove(cena.texto, i, segmentadas.length)),
      impactCut: impactCuts[i] || impactCutDoContraste[i],
      humorRole: papeis[i],
      expressao: direcao.expressions[i],
      visualGag: direcao.visualGags[i],
      contrastPair: contrastPair[i],
      keyMoment: marcadas[i]?.keyMoment,
      feitoDe,
    }),
  )
  await escreverJsonAtomico(path.join(pasta, 'cenas.json'), cenas)
  await registrarDuracaoEtapa(pasta, 'cenas', Date.now() - inicio)
  return { cenas, method: transcricao.method }
}
