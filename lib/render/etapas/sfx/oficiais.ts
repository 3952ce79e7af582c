import { existsSync } from 'node:fs'
import path from 'node:path'
import type { ItemBibliotecaEdicao } from '@/comum/biblioteca-edicao'
import type { FaixaSonora } from '@/comum/bibliotecas'
import type { TipoSfx } from '@/comum/edicao'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { obterIndiceBibliotecaEdicao } from '@/lib/bibliotecas/indice-edicao'
import { classificarPorMetricas } from '@/lib/bibliotecas/sfx-classificador'
import { analisarAudioSfx } from '@/lib/bibliotecas/sfx-medicoes'
import { diretorioDadosApp } from '@/lib/storage/paths'

/** The kinds that the editing library can serve, with the tags that tell them. */
const TAGS = {
  whoosh: ['whoosh'],
  impacto: ['impacto', 'boom'],
  riser: ['riser'],
  ambiente: ['ambiente'],
  transicao: ['transicao'],
  glitch: ['glitch'],
} satisfies Partial<Record<TipoSfx, string[]>>

type TipoOficial = keyof typeof TAGS

interface SfxOficial {
  caminho: string
  nome: string
  /** From 0 to 100: how much it sounds like its kind. */
  confianca: number
}

type Oficiais = Partial<Record<TipoOficial, SfxOficial>>

interface SfxOficiaisBiblioteca {
  /** The index that they were chosen from. */
  ultimaAtualizacaoIndice: string
  oficiais: Oficiais
}

const arquivoDosOficiais = () => path.join(diretorioDadosApp(), 'biblioteca-edicao-sfx-oficiais.json')

const ANALISADOS_NO_MAXIMO = 8

/** Of the first sounds with a kind's tags, the one that sounds most like it. */
async function escolherSfxOficialDoTipo(itens: ItemBibliotecaEdicao[], tipo: TipoOficial): Promise<SfxOficial | null> {
  const notas = await mapearComLimite(itens.slice(0, ANALISADOS_NO_MAXIMO), 4, async ({ caminho, duracaoSeg }) => {
    const metricas = await analisarAudioSfx(caminho, duracaoSeg ?? 1).catch(() => null)
    return metricas && classificarPorMetricas(metricas).pontuacoes[tipo]
  })
  const confianca = Math.max(0, ...notas.map((nota) => nota ?? 0))
  const escolhido = itens[Math.max(0, notas.indexOf(confianca))]
  return escolhido ? { caminho: escolhido.caminho, nome: escolhido.nome, confianca } : null
}

/** The editing library's best effect of each kind. Listening to them takes long: that is done once for each index. */
export async function obterSfxOficiaisPorTipo(): Promise<Oficiais> {
  const { itens, ultimaAtualizacao } = await obterIndiceBibliotecaEdicao()
  const guardados = await lerJsonSeguro<SfxOficiaisBiblioteca | null>(arquivoDosOficiais(), null)
  if (guardados?.ultimaAtualizacaoIndice === ultimaAtualizacao) return guardados.oficiais

  const sons = itens.filter(({ categoria, compativelFFmpeg }) => categoria === 'efeitos-sonoros' && compativelFFmpeg)
  const oficiais: Oficiais = {}
  for (const [tipo, tags] of Object.entries(TAGS) as [TipoOficial, string[]][]) {
    const doTipo = sons.filter((som) => som.tags.some((tag) => tags.includes(tag)))
    const escolhido = await escolherSfxOficialDoTipo(doTipo, tipo)
    if (escolhido) oficiais[tipo] = escolhido
  }
  const novos: SfxOficiaisBiblioteca = { ultimaAtualizacaoIndice: ultimaAtualizacao, oficiais }
  await escreverJsonAtomico(arquivoDosOficiais(), novos).catch(() => {}) // chosen again next time
  return oficiais
}

/** The editing library's effect of a kind; null where it has none, or lies on a disk that is away. */
export async function sfxOficialDoTipo(tipo: TipoSfx): Promise<FaixaSonora | null> {
  const oficial = tipo in TAGS ? (await obterSfxOficiaisPorTipo())[tipo as TipoOficial] : undefined
  return oficial && existsSync(oficial.caminho)
    ? { caminho: oficial.caminho, nome: oficial.nome, duracaoSeg: null }
    : null
}
