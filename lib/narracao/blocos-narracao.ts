import { existsSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import path from 'node:path'
import type { PerfilNarracao } from '@/comum/vozes'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { sha1 } from '@/lib/base/sha'
import type { GrupoSintese } from './longo-formato'
import { dirQV } from './qv-audio-pipeline'

/** A block that was spoken, paid and stored. */
interface BlocoPronto {
  indice: number
  /** Changes with voice, profile and text. */
  chave: string
  caminho: string
  caracteres: number
}

interface CheckpointNarracaoAzure {
  vozShortName: string
  perfil: PerfilNarracao
  totalBlocos: number
  blocos: BlocoPronto[]
}

/** The blocks of a long narration on disk: those that an earlier run finished and this one can use, then its own. */
export async function retomarBlocos(slug: string, voz: string, perfil: PerfilNarracao, grupos: GrupoSintese[]) {
  const pasta = path.join(dirQV(slug), '_azure_blocos')
  const arquivo = path.join(dirQV(slug), '_azure_checkpoint.json')
  const caminho = (indice: number) => path.join(pasta, `bloco_${String(indice + 1).padStart(3, '0')}.wav`)
  const chaveDe = (indice: number) => sha1(`azureSpeech|${voz}|${perfil}|${grupos[indice]?.plano.textoOriginal}`)

  const anterior = await lerJsonSeguro<CheckpointNarracaoAzure | null>(arquivo, null)
  const serve = anterior?.vozShortName === voz && anterior.perfil === perfil
  const prontos = (serve ? anterior.blocos : []).filter(
    ({ indice, chave }) => indice < grupos.length && chave === chaveDe(indice) && existsSync(caminho(indice)),
  )
  const guardar = () => {
    const blocos = prontos.toSorted((a, b) => a.indice - b.indice)
    const checkpoint: CheckpointNarracaoAzure = { vozShortName: voz, perfil, totalBlocos: grupos.length, blocos }
    return escreverJsonAtomico(arquivo, checkpoint)
  }
  await guardar() // a block whose file is about to be replaced no longer counts

  return {
    prontos: prontos as readonly BlocoPronto[],
    pasta,
    caminho,
    faltam: () => [...grupos.keys()].filter((indice) => !prontos.some((pronto) => pronto.indice === indice)),
    concluir(indice: number, caracteres: number) {
      prontos.push({ indice, chave: chaveDe(indice), caminho: caminho(indice), caracteres })
      return guardar()
    },
    /** Once the blocks are joined; leftovers harm nobody. */
    apagar: () =>
      Promise.allSettled([rm(pasta, { recursive: true, force: true }), rm(arquivo, { force: true })]).then(() => {}),
  }
}
