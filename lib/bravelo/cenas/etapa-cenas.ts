/*
 * Takes an episode from narration to stored scenes: the audio is transcribed, its sentences are
 * packed into scenes, each scene is given its direction, and the result lands in cenas.json beside
 * palavras.json. Those two files let a later call reuse the scenes, provided that they come from
 * the same narration and each has concrete elements. A third file keeps the model's answers while
 * direction is incomplete, so a repeated run with the same texts, marks and tone can start from
 * them.
 */
import path from 'node:path'
import {
  type AudioMetaBRV,
  type CenaBRV,
  type CenaSegmentada,
  origemNaNarracao,
  type PalavraTranscrita,
  type PesquisaBRV,
  type RoteiroBRV,
  type TomBRV,
} from '@/comum/bravelo'
import { impressao } from '@/comum/hash'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { descartar } from '@/lib/base/pastas'
import { alinhamentoProporcional } from '@/lib/narracao/alinhamento'
import { comFlushDeCusto, criarColetorCusto } from '@/lib/storage/custo'
import { registrarDuracaoEtapa } from '@/lib/storage/telemetria'
import { acharArquivo } from '../arquivos'
import { type TranscricaoEpisodio, transcreverParaEntradas } from '../narracao/transcricao'
import { chamarUmaVez, lerEmAndamento } from '../respostas-guardadas'
import { encontrarEstagioParaTexto } from '../roteiro/estagios'
import { cenaEhKeyMoment, encontrarLinhaHumorParaCena } from './direcao/anotacoes'
import {
  cameraMoveParaIndice,
  inferirCameraMove,
  inferirContrastPairs,
  inferirImpactCutsPorEpisodio,
} from './direcao/cortes-camera'
import { gerarElementosConcretosPorCena } from './direcao/elementos'
import { segmentarCenas } from './segmentar-cenas'

/**
 * The folder is both where results are written and where those of an earlier run are looked up.
 * Research may be absent, and then no comic situations are handed to the direction.
 */
export interface MaterialDasCenas {
  pasta: string
  audio: AudioMetaBRV
  roteiro: RoteiroBRV
  pesquisa?: PesquisaBRV | null
  tom: TomBRV
}

interface CenasProduzidas {
  cenas: CenaBRV[]
  method: TranscricaoEpisodio['method']
}

const respostasDe = (pasta: string) => path.join(pasta, 'cenas-em-andamento.json')

/**
 * An empty list counts as undirected, just like a missing one. Both the reuse of stored scenes and
 * the discarding of kept answers depend on this.
 */
const foiDirigida = ({ elementosConcretos }: CenaBRV) => Boolean(elementosConcretos?.length)

/** The scenes of this narration that lie in the folder already; null where one is missing or still without direction. */
export async function lerCenasProduzidas({ pasta, audio }: MaterialDasCenas): Promise<CenasProduzidas | null> {
  const palavras = await lerJsonSeguro<PalavraTranscrita[] | null>(path.join(pasta, 'palavras.json'), null)
  const cenas = await lerJsonSeguro<CenaBRV[] | null>(path.join(pasta, 'cenas.json'), null)
  if (!Array.isArray(palavras) || !Array.isArray(cenas)) return null
  const hoje = origemNaNarracao(audio)
  // A single scene from another narration, or one without elements, rejects the whole set.
  if (!cenas.every((cena) => cena.feitoDe === hoje && foiDirigida(cena))) return null
  // How the words were timed is not stored, so it is deduced: the proportional estimate is
  // computed again, and a word list equal to it is taken as estimated.
  const estimadas = alinhamentoProporcional(audio.roteiroCompleto, audio.durationMs / 1000).words
  const foramEstimadas = JSON.stringify(palavras) === JSON.stringify(estimadas)
  return { cenas, method: foramEstimadas ? 'proportional' : 'whisper' }
}

/** What the script tells of each scene: the role it plays in a joke, and whether it is a turning point. */
const marcarCenas = (textos: string[], { estagios }: RoteiroBRV) =>
  textos.map((texto) => {
    const estagio = encontrarEstagioParaTexto(texto, estagios)
    // A neutral mark keeps this list as long as the texts, since marks are later looked up by
    // scene index.
    if (!estagio) return { papel: 'none' as const, keyMoment: false }
    return { papel: encontrarLinhaHumorParaCena(texto, estagio).papel, keyMoment: cenaEhKeyMoment(texto, estagio) }
  })

/** Where the stage of a scene takes place, as its picture will show it. */
const lugaresDe = (texto: string, { estagios }: RoteiroBRV): string[] => {
  // The list has at least one entry: a stage without places of its own gives its cenario_padrao,
  // and a scene that matches no stage gives an empty string.
  const { ambientes_estagio: ambientes, cenario_padrao = '' } = encontrarEstagioParaTexto(texto, estagios) ?? {}
  return ambientes?.length ? ambientes : [cenario_padrao]
}

/** Decides how each scene is shown. What a model has answered is kept until every scene has its direction. */
async function dirigirCenas(
  cenas: CenaSegmentada[],
  { pasta, audio, roteiro, pesquisa, tom }: MaterialDasCenas,
  aoProgresso?: (mensagem: string) => void,
): Promise<CenaBRV[]> {
  const textos = cenas.map(({ texto }) => texto)
  const marcas = marcarCenas(textos, roteiro)

  // The fingerprint ties kept answers to what was asked. If a text, a mark or the tone has
  // changed, the run starts with no answers, since the old ones could belong to other scenes.
  const pedidas = impressao(textos, marcas, tom)
  const { feitoDe: respondidas, respostas } = await lerEmAndamento(respostasDe(pasta))
  const andamento = { feitoDe: pedidas, respostas: respondidas === pedidas ? respostas : {} }
  const coletor = criarColetorCusto()
  const direcoes = await comFlushDeCusto(pasta, coletor, () =>
    gerarElementosConcretosPorCena(
      textos.map((texto, i) => {
        const { papel: papelHumor, keyMoment } = marcas[i] as (typeof marcas)[number]
        return { texto, papelHumor, keyMoment, lugares: lugaresDe(texto, roteiro) }
      }),
      {
        papel: roteiro.papel_identificado,
        situacoesComicas: pesquisa?.situacoes_comicas_reais,
        chamar: chamarUmaVez(respostasDe(pasta), andamento),
        ...{ tom, coletor, aoProgresso },
      },
    ),
  )
  const impactCuts = inferirImpactCutsPorEpisodio(textos)
  const { contrastPair, impactCutDoContraste } = inferirContrastPairs(marcas.map(({ papel }) => papel))
  // The stamp that lerCenasProduzidas compares with the current audio before it reuses a scene.
  const feitoDe = origemNaNarracao(audio)
  // Everything is joined by index, so each list must keep the order of cenas. Fields named after
  // the two spreads win over fields of the same name in a direction.
  return cenas.map((cena, i) => ({
    ...cena,
    ...direcoes[i],
    cameraMove: cameraMoveParaIndice(inferirCameraMove(cena.texto, i, cenas.length)),
    impactCut: impactCuts[i] || impactCutDoContraste[i],
    humorRole: marcas[i]?.papel,
    contrastPair: contrastPair[i],
    keyMoment: marcas[i]?.keyMoment,
    feitoDe,
  }))
}

/** Cuts an episode's narration into scenes, has each one directed, and stores them with the times of all words. */
export async function produzirCenas(
  material: MaterialDasCenas,
  aoProgresso?: (mensagem: string) => void,
): Promise<CenasProduzidas> {
  const inicio = Date.now()
  const { pasta, audio } = material
  const { durationMs, roteiroCompleto } = audio
  const som = acharArquivo(audio.audioPath, pasta)
  const { entradas, palavras, method } = await transcreverParaEntradas(
    som,
    durationMs,
    roteiroCompleto,
    'base',
    aoProgresso,
  )
  await escreverJsonAtomico(path.join(pasta, 'palavras.json'), palavras)
  // Segmentation finishes before direction begins, so a narration that its scenes fail to cover
  // throws here, before any scene is directed. Scenes aim at 5 to 8 seconds.
  const cenas = await dirigirCenas(segmentarCenas(entradas, 5, 8, durationMs), material, aoProgresso)
  // Stored even if some scenes lack direction: the next run then rejects the set but still finds
  // the kept answers.
  await escreverJsonAtomico(path.join(pasta, 'cenas.json'), cenas)
  // Follows the write, so that a failure to store the scenes leaves the answers in place.
  if (cenas.every(foiDirigida)) await descartar(respostasDe(pasta))
  await registrarDuracaoEtapa(pasta, 'cenas', Date.now() - inicio)
  return { cenas, method }
}
