import path from 'node:path'
import {
  type AudioMetaBRV,
  type AvaliacaoRoteiroBRV,
  type CenaBRV,
  type CenaComImagemBRV,
  type ComOrigem,
  impressaoDasImagens,
  type MetaEpisodioBRV,
  origemNaCena,
  origemNaNarracao,
  origemNoRoteiro,
  type PersonagemBRV,
  type PesquisaBRV,
  type RoteiroBRV,
  type TomBRV,
} from '@/comum/bravelo'
import { estadoDe } from '@/comum/situacao'
import { lerJsonSeguro } from '@/lib/base/json'

/** What belongs to a record that has itself been replaced belongs to nothing. */
const SUBSTITUIDO = 'substituido'

/** Whether a record was made of what is there today; where that is missing, nobody can tell. */
const serve = ({ feitoDe }: ComOrigem, hoje: string | undefined): boolean =>
  hoje === undefined || estadoDe(true, feitoDe, hoje) === 'atual'

/** The records of an episode's folder as far as they belong together: what was made of something older counts as missing. */
export async function lerEpisodioBRV(pasta: string) {
  const ler = <T>(nome: string) => lerJsonSeguro<T | null>(path.join(pasta, nome), null)
  const lerLista = async <T>(nome: string) => {
    const lista = await ler<T[]>(nome)
    return Array.isArray(lista) ? lista : null
  }
  const [roteiro, personagemGuardado, audioGuardado, cenasGuardadas, imagensGuardadas, metaGuardado] =
    await Promise.all([
      ler<RoteiroBRV>('script.json'),
      ler<PersonagemBRV>('character.json'),
      ler<AudioMetaBRV>('audio_meta.json'),
      lerLista<CenaBRV>('cenas.json'),
      lerLista<CenaComImagemBRV | null>('cenas_com_imagem.json'),
      ler<MetaEpisodioBRV>('meta.json'),
    ])
  const noRoteiro = Array.isArray(roteiro?.estagios) ? origemNoRoteiro(roteiro) : undefined
  const personagem = personagemGuardado && serve(personagemGuardado, noRoteiro) ? personagemGuardado : null
  const audio = audioGuardado && serve(audioGuardado, noRoteiro) ? audioGuardado : null

  const naNarracao = audio ? origemNaNarracao(audio) : audioGuardado ? SUBSTITUIDO : undefined
  const cenas = cenasGuardadas?.every((cena) => serve(cena, naNarracao)) ? cenasGuardadas : null
  const meta = metaGuardado && serve(metaGuardado, naNarracao) ? metaGuardado : null

  const daCena = (i: number) => {
    const cena = cenas?.[i]
    return cena ? origemNaCena(cena, personagem) : cenasGuardadas ? SUBSTITUIDO : undefined
  }
  const vistas = imagensGuardadas ? impressaoDasImagens(imagensGuardadas) : undefined
  const filmeAntigo = meta !== null && !serve({ feitoDe: meta.imagens }, vistas)
  const imagens = imagensGuardadas?.map((imagem, i) => (imagem && serve(imagem, daCena(i)) ? imagem : null)) ?? null
  return {
    ...{ roteiro: noRoteiro ? roteiro : null, personagem, audio, cenas, imagens, meta },
    /** The film shows other pictures than those that are there now. */
    filmeAntigo,
  }
}

/** Every scene that is stored, whichever narration it belongs to: with its picture, else as it was cut. */
export async function lerCenasGuardadas(pasta: string): Promise<(CenaBRV | null)[]> {
  for (const nome of ['cenas_com_imagem.json', 'cenas.json']) {
    const cenas = await lerJsonSeguro<unknown>(path.join(pasta, nome), null)
    if (Array.isArray(cenas)) return cenas
  }
  return []
}

/** `qc_roteiro.json` */
export type RevisaoGuardada = AvaliacaoRoteiroBRV & ComOrigem & { tom?: TomBRV }

/**
 * How a script was written. The tone stands beside its review; without one it was written plainly, and older research
 * says nothing.
 */
export async function lerEscrita(pasta: string, roteiro: RoteiroBRV) {
  const doRoteiro = async <T extends ComOrigem>(nome: string) => {
    const registro = await lerJsonSeguro<T | null>(path.join(pasta, nome), null)
    return registro?.feitoDe === roteiro.feitoDe ? registro : null
  }
  const revisao = await doRoteiro<RevisaoGuardada>('qc_roteiro.json')
  const tom = revisao?.tom ?? 'neutro'
  return { tom, revisao, pesquisa: tom === 'neutro' ? null : await doRoteiro<PesquisaBRV>('research.json') }
}
