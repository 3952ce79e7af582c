import type { CenaComImagemBRV } from '@/comum/bravelo'
import { explicarFalha } from '@/comum/erro-amigavel'
import type { EtapaDoEpisodio, ItemFila } from '@/comum/fila'
import type { TipoDeTarefa } from '@/comum/projeto'
import { lembrarDuvidas } from '@/lib/base/encomenda'
import { criarPasta, exigirPastaDoPedido } from '@/lib/base/pastas-do-pedido'
import { arquivoDasImagens } from '@/lib/bravelo/imagens/desenhar-cena'
import { arquivosDasFalas } from '@/lib/bravelo/narracao/narracao-premium'
import { gastoComImagens, ORCAMENTO_PADRAO_USD } from '@/lib/storage/custo'
import { pastaDoEpisodio, slugEpisodioBRV } from '@/lib/storage/pasta-episodio'
import { tarefaDoProjeto } from '@/lib/storage/tarefas'
import { abrirDiario, anotarCheckpoint, lerCheckpoint } from './checkpoint'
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

/**
 * What the user has agreed to by asking for an entry: that what may have been charged is ordered once more, and how much
 * its pictures may cost. An entry that goes on after a restart, while nobody looks, has only what is left of that.
 */
async function lerAcordo(pasta: string, recuperado: boolean): Promise<number> {
  await lembrarDuvidas(arquivoDasImagens(pasta), 'imagem', !recuperado)
  for (const arquivo of await arquivosDasFalas(pasta)) await lembrarDuvidas(arquivo, 'narração', !recuperado)
  const { pedidoEm } = await lerCheckpoint(pasta)
  if (recuperado && pedidoEm) return ORCAMENTO_PADRAO_USD - (await gastoComImagens(pasta, pedidoEm))
  await anotarCheckpoint(pasta, { pedidoEm: new Date().toISOString() })
  return ORCAMENTO_PADRAO_USD
}

/** How many pictures the film lacks, why, and what can be done about it. */
export function descreverFalta(imagens: CenaComImagemBRV[]): string | undefined {
  const faltam = imagens.filter(({ falhouGeracao, pausadoPorOrcamento }) => falhouGeracao || pausadoPorOrcamento)
  if (!faltam.length) return undefined
  const motivos = new Set(faltam.map(({ motivo = '' }) => explicarFalha(motivo).mensagem.replace(/[.\s]*$/, '.')))
  const quantas = `${faltam.length} de ${imagens.length} ${imagens.length === 1 ? 'imagem' : 'imagens'}`
  const fazer = 'Adicione o tema de novo com as mesmas escolhas para fazer só o que falta.'
  return `Sem ${quantas}: ${[...motivos].slice(0, 2).join(' ')} ${fazer}`
}

export interface EpisodioProduzido {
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
  const orcamento = await lerAcordo(pasta, item.erro !== undefined)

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
