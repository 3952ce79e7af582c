import path from 'node:path'
import {
  type AudioMetaBRV,
  type CenaComImagemBRV,
  impressaoDasImagens,
  type MetaEpisodioBRV,
  origemNaNarracao,
  type RoteiroBRV,
} from '@/comum/bravelo'
import { atualizarJson, escreverJsonAtomico } from '@/lib/base/json'

const arquivoDe = (pasta: string) => path.join(pasta, 'meta.json')

interface Episodio extends Pick<MetaEpisodioBRV, 'slug' | 'canal' | 'motorEdicao' | 'motorAnimacao'> {
  roteiro: RoteiroBRV
  audio: AudioMetaBRV
  /** As the film shows them. */
  cenas: CenaComImagemBRV[]
}

/** Writes what marks an episode as finished. */
export async function escreverMeta(pasta: string, { roteiro, audio, cenas, ...episodio }: Episodio): Promise<void> {
  const meta: MetaEpisodioBRV = {
    ...episodio,
    titulo: roteiro.titulo_episodio,
    papel_identificado: roteiro.papel_identificado,
    estagios: roteiro.estagios.length,
    total_cenas: cenas.length,
    duracao_real_segundos: Math.round(audio.durationMs / 1000),
    criadoEm: new Date().toISOString(),
    feitoDe: origemNaNarracao(audio),
    imagens: impressaoDasImagens(cenas),
  }
  await escreverJsonAtomico(arquivoDe(pasta), meta)
}

/** A film by an earlier version does not say which pictures it shows: that is noted before one of them changes. */
export async function descreverFilme(pasta: string, imagens: (CenaComImagemBRV | null)[]): Promise<void> {
  await atualizarJson<MetaEpisodioBRV | null, MetaEpisodioBRV | undefined>(arquivoDe(pasta), null, (meta) =>
    meta && !meta.imagens ? { ...meta, imagens: impressaoDasImagens(imagens) } : undefined,
  )
}
