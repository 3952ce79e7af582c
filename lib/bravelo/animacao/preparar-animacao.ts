import type { AudioMetaBRV, CenaComImagemBRV, RoteiroBRV } from '@/comum/bravelo'
import type { ModoAnimacaoBRV } from '@/comum/bravelo-animacao'
import { acharArquivo, exigirRegistro } from '../arquivos'
import { lerEpisodioBRV } from '../episodio-guardado'
import { lerImagensDoEpisodio } from '../imagens/imagens-guardadas'
import type { MotorDaCenaBRV } from './clipes'
import { carregarPlanoAnimacaoBRV, duracoesEfetivasBRV, motorPorCenaBRV, planoServeAsCenas } from './plano-animacao'

/** What both edits begin with. */
export interface MaterialDaAnimacao {
  slug: string
  pasta: string
  roteiro: RoteiroBRV
  audio: AudioMetaBRV
  /** Each with its picture, and as long as the film shows it. */
  cenas: CenaComImagemBRV[]
  motores: MotorDaCenaBRV[]
  motorAnimacao: ModoAnimacaoBRV
  /** Whether Agnes was agreed to. */
  comAgnes: boolean
}

async function lerCenas(pasta: string): Promise<CenaComImagemBRV[]> {
  const guardadas = await lerImagensDoEpisodio(pasta)
  if (!guardadas.length) throw new Error('Este episódio ainda não tem imagens. Gere as imagens antes de animar.')
  // A picture of an earlier narration shows other words, for another time.
  const { imagens } = await lerEpisodioBRV(pasta)
  const cenas = guardadas.flatMap((cena, i) => (cena && imagens?.[i] ? [cena] : []))
  const faltam = guardadas.length - cenas.length
  if (faltam) throw new Error(`${faltam} cena(s) sem imagem — corrija antes de renderizar.`)
  return cenas
}

export async function prepararAnimacao(slug: string, pasta: string): Promise<MaterialDaAnimacao> {
  const roteiro = await exigirRegistro<RoteiroBRV>(pasta, 'script.json')
  const audio = await exigirRegistro<AudioMetaBRV>(pasta, 'audio_meta.json')
  const cenas = await lerCenas(pasta)
  const plano = await carregarPlanoAnimacaoBRV(slug, pasta)
  const duracoes = cenas.map(({ duracao }) => duracao)
  if (!planoServeAsCenas(plano, duracoes)) {
    throw new Error(
      'As cenas mudaram depois que o motor de animação foi confirmado. Escolha e confirme o motor outra vez.',
    )
  }
  const efetivas = duracoesEfetivasBRV(plano, duracoes)
  return {
    ...{ slug, pasta, roteiro },
    audio: { ...audio, audioPath: acharArquivo(audio.audioPath, pasta) },
    cenas: cenas.map((cena, i) => ({ ...cena, duracao: efetivas[i] as number })),
    motores: motorPorCenaBRV(plano, cenas.length),
    motorAnimacao: plano?.config.modo ?? 'ffmpeg',
    comAgnes: Boolean(plano?.config.confirmadoEm) && plano?.config.modo !== 'ffmpeg',
  }
}
