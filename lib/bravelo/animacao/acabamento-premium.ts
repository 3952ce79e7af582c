import path from 'node:path'
import type { PalavraTranscrita, RoteiroBRV } from '@/comum/bravelo'
import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import { mensagemDe } from '@/lib/base/erro-app'
import { remover } from '@/lib/base/pastas'
import { archivePreviousVersion } from '@/lib/base/versoes'
import { exigirRegistro } from '../arquivos'
import { encontrarEstagioParaTexto } from '../roteiro/estagios'
import type { ClipeCenaBRV } from './clipes'
import { queimarLegendas, salvarASSKaraoke } from './karaoke'
import { encontrarSFX, escolherFaixaMood, misturarAudioBRV, type ResultadoMixagemBRV } from './mixagem'
import { gerarPreviewComTransicoes } from './previa-transicoes'
import { quadrosDasCenas } from './quadros'

interface Pedido {
  /** The episode's folder. */
  pasta: string
  roteiro: Pick<RoteiroBRV, 'estagios' | 'mood'>
  clipes: ClipeCenaBRV[]
  audio: string
  /** False for a film without captions. */
  legendas?: boolean
  relatar?: (percentual: number, mensagem: string) => void
  /** Told why the film has no captions, without which it goes on: null where no word was heard. */
  semLegendas: (motivo: string | null) => void
}

/** When the second scene begins, and when the script's last stage does, in seconds of the film. */
function momentosDosEfeitos(clipes: ClipeCenaBRV[], { estagios }: Pick<RoteiroBRV, 'estagios'>) {
  const quadros = quadrosDasCenas(clipes)
  const inicioDe = (cena: number) => quadros.slice(0, cena).reduce((soma, n) => soma + n, 0) / FPS
  const ultimo = estagios.at(-1)
  const chegada = clipes.findIndex(({ texto }) => encontrarEstagioParaTexto(texto, estagios) === ultimo)
  return {
    whooshEmSeg: clipes.length > 1 ? inicioDe(1) : 0,
    impactEmSeg: ultimo && chegada >= 0 ? inicioDe(chegada) : undefined,
  }
}

/** False where no word was heard. */
async function legendar(pasta: string, video: string, saida: string): Promise<boolean> {
  const palavras = await exigirRegistro<PalavraTranscrita[]>(pasta, 'palavras.json')
  if (!palavras.length) return false
  const ass = await salvarASSKaraoke(palavras, LARGURA, ALTURA, path.join(path.dirname(saida), 'legendas.ass'))
  await queimarLegendas(video, ass, saida)
  return true
}

/** Makes the film of an episode's scenes: with transitions, the music of its mood, two effects and the spoken words. */
export async function finalizarPremium(pedido: Pedido): Promise<{ video: string; mixagem: ResultadoMixagemBRV }> {
  const { pasta, roteiro, clipes, audio, legendas = true, relatar = () => {}, semLegendas } = pedido
  const pastaExport = path.join(pasta, 'export')
  relatar(92, 'Gerando vídeo com transições...')
  const impactCutPorCena = clipes.map(({ impactCut }) => impactCut)
  const previa = await gerarPreviewComTransicoes(clipes, audio, pastaExport, { impactCutPorCena, vinheta: true })

  relatar(96, 'Misturando trilha de fundo e SFX...')
  const [faixaMusica, caminhoWhoosh, caminhoImpact] = await Promise.all([
    escolherFaixaMood(roteiro.mood ?? 'neutro'),
    encontrarSFX('whoosh'),
    encontrarSFX('impact'),
  ])
  const comTrilha = path.join(pastaExport, 'video_final_com_trilha.mp4')
  const camadas = { faixaMusica, caminhoWhoosh, caminhoImpact, ...momentosDosEfeitos(clipes, roteiro) }
  const mixagem = await misturarAudioBRV(previa, comTrilha, camadas)
  const comLegendas = path.join(pastaExport, 'video_final.mp4')
  if (legendas) {
    relatar(98, 'Queimando legendas...')
    const feito = await legendar(pasta, comTrilha, comLegendas).then(
      (feito) => feito || semLegendas(null),
      (erro) => semLegendas(mensagemDe(erro)),
    )
    if (feito) return { video: comLegendas, mixagem }
  }
  // What still bears the name is an earlier film, and would be taken for this one.
  await archivePreviousVersion(comLegendas)
  await remover(comLegendas)
  return { video: comTrilha, mixagem }
}
