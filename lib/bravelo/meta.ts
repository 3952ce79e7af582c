import path from 'node:path'
import { type AudioMetaBRV, type MetaEpisodioBRV, origemNaNarracao, type RoteiroBRV } from '@/comum/bravelo'
import { escreverJsonAtomico } from '@/lib/base/json'

interface Episodio extends Pick<MetaEpisodioBRV, 'slug' | 'total_cenas' | 'canal' | 'motorEdicao' | 'motorAnimacao'> {
  roteiro: RoteiroBRV
  audio: AudioMetaBRV
}

/** Writes what marks an episode as finished. */
export async function escreverMeta(pasta: string, { roteiro, audio, ...episodio }: Episodio): Promise<void> {
  const meta: MetaEpisodioBRV = {
    ...episodio,
    titulo: roteiro.titulo_episodio,
    papel_identificado: roteiro.papel_identificado,
    estagios: roteiro.estagios.length,
    duracao_real_segundos: Math.round(audio.durationMs / 1000),
    criadoEm: new Date().toISOString(),
    feitoDe: origemNaNarracao(audio),
  }
  await escreverJsonAtomico(path.join(pasta, 'meta.json'), meta)
}
