import { randomUUID } from 'node:crypto'
import { existsSync } from 'node:fs'
import { rmdir } from 'node:fs/promises'
import path from 'node:path'
import type { PerfilNarracao } from '@/comum/vozes'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { descartar } from '@/lib/base/pastas'
import { sha1 } from '@/lib/base/sha'
import { BLOCOS_FALADOS } from '@/lib/storage/arquivos-do-projeto'
import type { GrupoSintese } from './longo-formato'
import { ehBlocoLegivel } from './unir-wav'

/** A block that was spoken, paid and stored. */
interface BlocoPronto {
  indice: number
  /** Changes with voice, profile, text and the user's changes to how it is spoken. */
  chave: string
  caminho: string
  caracteres: number
}

interface CheckpointNarracaoAzure {
  /** Of this run alone; the narration that is joined of its blocks names it. */
  id: string
  vozShortName: string
  perfil: PerfilNarracao
  totalBlocos: number
  blocos: BlocoPronto[]
}

/**
 * The spoken blocks of a long narration in a folder: those that an earlier run finished and this one can use, then its
 * own. Whichever way a script is narrated, what was paid for it lies here.
 */
export async function retomarBlocos(base: string, voz: string, perfil: PerfilNarracao, grupos: GrupoSintese[]) {
  const id = randomUUID()
  const pasta = path.join(base, BLOCOS_FALADOS.pasta)
  const arquivo = path.join(base, BLOCOS_FALADOS.registro)
  const caminho = (indice: number) => path.join(pasta, `bloco_${String(indice + 1).padStart(3, '0')}.wav`)
  const chaveDe = (indice: number) => {
    const { textoOriginal, maneira } = grupos[indice]?.plano ?? {}
    return sha1(['azureSpeech', voz, perfil, textoOriginal, ...(maneira ? [maneira] : [])].join('|'))
  }

  const anterior = await lerJsonSeguro<Partial<CheckpointNarracaoAzure>>(arquivo, {})
  const serve = anterior.vozShortName === voz && anterior.perfil === perfil && Array.isArray(anterior.blocos)
  const guardados = (serve ? (anterior.blocos ?? []) : []).filter(
    ({ indice, chave }) => indice < grupos.length && chave === chaveDe(indice) && existsSync(caminho(indice)),
  )
  // One that can't be read would keep the others from ever being joined.
  const legiveis = await mapearComLimite(guardados, 8, ({ indice }) => ehBlocoLegivel(caminho(indice)))
  const prontos = guardados.filter((_, i) => legiveis[i])
  const guardar = () => {
    const blocos = prontos.toSorted((a, b) => a.indice - b.indice)
    const checkpoint: CheckpointNarracaoAzure = { id, vozShortName: voz, perfil, totalBlocos: grupos.length, blocos }
    return escreverJsonAtomico(arquivo, checkpoint)
  }
  await guardar() // a block whose file is about to be replaced no longer counts

  return {
    id,
    prontos: prontos as readonly BlocoPronto[],
    pasta,
    caminho,
    faltam: () => [...grupos.keys()].filter((indice) => !prontos.some((pronto) => pronto.indice === indice)),
    concluir(indice: number, caracteres: number) {
      prontos.push({ indice, chave: chaveDe(indice), caminho: caminho(indice), caracteres })
      return guardar()
    },
    /** Once the blocks are joined; leftovers harm nobody. */
    async apagar() {
      await Promise.all([descartar(pasta), descartar(arquivo)])
      await rmdir(base).catch(() => {}) // a folder that served nothing else
    },
  }
}
