import type { EtapaDoEpisodio, ItemFila } from '@/comum/fila'
import type { TipoDeTarefa } from '@/comum/projeto'
import { slugEpisodioBRV } from '@/comum/slug'
import { criarPasta, exigirPastaDoPedido } from '@/lib/base/pastas-do-pedido'
import { gastoComImagens, ORCAMENTO_PADRAO_USD } from '@/lib/storage/custo'
import { pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { tarefaDoProjeto } from '@/lib/storage/tarefas'
import { abrirDiario, anotarCheckpoint, lerCheckpoint } from './checkpoint'
import { descreverFalta } from './descrever-falta'
import { lembrarDuvidasVistas } from './duvidas'
import { obterCenas, obterNarracao, obterPersonagem, obterRoteiro } from './etapas-da-historia'
import { obterFilme, obterImagens } from './etapas-do-filme'
import type { Producao } from './producao'
import { atualizarItemFila } from './store'

/** As which work of the episode a stage counts: the monologue's own page may be at the same one. */
const TAREFAS: Partial<Record<EtapaDoEpisodio, TipoDeTarefa>> = {
  roteiro: 'roteiro',
  audio: 'narracao',
  cenas: 'cenas',
  imagens: 'imagens',
  animar: 'animacao',
}

/** How much the pictures of an entry may cost. One that goes on after a restart has only what is left of that. */
async function lerOrcamento(pasta: string, { erro }: ItemFila): Promise<number> {
  const recuperado = erro !== undefined
  const { pedidoEm } = await lerCheckpoint(pasta)
  if (recuperado && pedidoEm) return ORCAMENTO_PADRAO_USD - (await gastoComImagens(pasta, pedidoEm))
  await anotarCheckpoint(pasta, { pedidoEm: new Date().toISOString() })
  return ORCAMENTO_PADRAO_USD
}

interface EpisodioProduzido {
  slug: string
  pausadoPorOrcamento: boolean
  falta?: string
}

/** Makes the episode of an entry. What an earlier run has left is kept as far as it belongs to what is made now. */
export async function produzirEpisodioFila(item: ItemFila): Promise<EpisodioProduzido> {
  const slug = slugEpisodioBRV(item.tema)
  await criarPasta(pastaDoEpisodio(slug))
  const pasta = pastaDoEpisodio(slug) // known from now on: once it is deleted, nothing more is asked or stored
  const producao: Producao = { item, slug, pasta, diario: abrirDiario(item) }
  await lembrarDuvidasVistas(pasta, item)
  const orcamento = await lerOrcamento(pasta, item)

  const fazer = async <T>(etapa: EtapaDoEpisodio, trabalhar: () => Promise<T>): Promise<T> => {
    exigirPastaDoPedido(pasta)
    await atualizarItemFila(item.id, { etapaAtual: etapa })
    const tipo = TAREFAS[etapa]
    if (!tipo) return trabalhar()
    return tarefaDoProjeto<T>({ pasta }, { tipo }, undefined, async ({ responder }) => responder(await trabalhar()))
  }

  const historia = await fazer('roteiro', () => obterRoteiro(producao))
  const personagem = await fazer('personagem', () => obterPersonagem(producao, historia))
  const audio = await fazer('audio', () => obterNarracao(producao, historia))
  const cenas = await fazer('cenas', () => obterCenas(producao, historia, audio))
  const material = { roteiro: historia.roteiro, personagem, audio, cenas }
  const ilustracao = await fazer('imagens', () => obterImagens(producao, material, orcamento))
  await fazer('animar', () => obterFilme(producao, material, ilustracao))

  const { imagens } = ilustracao
  return {
    slug,
    pausadoPorOrcamento: imagens.some(({ pausadoPorOrcamento }) => pausadoPorOrcamento),
    falta: descreverFalta(imagens),
  }
}
