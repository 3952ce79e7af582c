import { randomUUID } from 'node:crypto'
import type { Episodio } from '@/comum/episodio'
import { duracaoDaCena, type ItemPlanoEconomico, type PlanoEconomicoHibrido, type PresetHibrido } from '@/comum/hibrido'
import type { ItemLoteHibrido, LoteHibrido } from '@/comum/lote-hibrido'
import { consumoEstimado } from '@/lib/agnes/cota'
import { nomeDaCena } from '@/lib/storage/arquivos-do-projeto'
import { semConsumo } from './regras-lote'

/** Which scenes Agnes films: as planned by their lengths, or simply these. */
export type EscolhaDeCenas =
  { planoEconomico: PlanoEconomicoHibrido } | { indicesAgnes: ReadonlySet<number>; preset?: PresetHibrido }

const idDoItem = (numeroCena: number) => `cena-${numeroCena}`

/**
 * A scene that was to borrow from the next one keeps its own length, as that one does: the film cuts where its narration
 * does, and what a clip has beyond that is left out.
 */
function figurasDoItem(plano: PlanoEconomicoHibrido, item: ItemPlanoEconomico): Partial<ItemLoteHibrido> {
  const { numFrames, duracaoTecnicaSolicitadaSeg, duracaoAproveitavelSeg, sobraSeg, percentualAproveitamento } = item
  const vizinha = plano.itens.find(({ indice }) => indice === item.vizinhaIndice)
  return {
    numFrames,
    duracaoTecnicaSolicitadaSeg,
    duracaoAproveitavelSeg,
    sobraSeg,
    percentualAproveitamento,
    redistribuicaoAplicada: item.redistribuicaoAplicada,
    motivoSelecao: item.motivo,
    ...(vizinha && { vizinhaItemId: idDoItem(vizinha.numeroCena) }),
  }
}

/** A new batch over all scenes of an episode. */
export function montarLote(
  slug: string,
  { cenas }: Pick<Episodio, 'cenas'>,
  idempotencyKey: string,
  escolha: EscolhaDeCenas,
): LoteHibrido {
  const agora = new Date().toISOString()
  const economico = 'planoEconomico' in escolha ? escolha.planoEconomico : null
  const indices =
    'planoEconomico' in escolha
      ? new Set(escolha.planoEconomico.itens.filter(({ motor }) => motor === 'agnes').map(({ indice }) => indice))
      : escolha.indicesAgnes
  const itens = cenas.map((cena, indice): ItemLoteHibrido => {
    const { numero } = cena
    const itemId = idDoItem(numero)
    const motor = indices.has(indice) ? 'agnes' : 'ffmpeg'
    const planejado = economico?.itens[indice]
    const duracao = planejado?.duracaoOriginalSeg ?? duracaoDaCena(cena)
    const reservado = motor === 'agnes' ? (planejado?.duracaoTecnicaSolicitadaSeg ?? duracao) : 0
    return {
      itemId,
      indice,
      numeroCena: numero,
      imagemOrigem: `imagens/${nomeDaCena(numero)}`,
      duracaoPlanejadaSeg: duracao,
      providerOriginal: motor,
      providerPlanejado: motor,
      status: motor === 'agnes' ? 'reserved' : 'pending',
      idempotencyKey: `${idempotencyKey}:${itemId}`,
      tentativas: 0,
      consumo: { ...semConsumo(), reservado },
      createdAt: agora,
      updatedAt: agora,
      ...(economico && planejado && figurasDoItem(economico, planejado)),
    }
  })
  const filmados = itens.filter(({ providerPlanejado }) => providerPlanejado === 'agnes')
  return {
    versao: 1,
    batchId: randomUUID(),
    idempotencyKey,
    slug,
    status: 'created',
    criadoEm: agora,
    atualizadoEm: agora,
    lock: { ativo: true, heartbeatEm: agora },
    plano: {
      preset: ('preset' in escolha && escolha.preset) || 'equilibrado',
      agnes: filmados.length,
      ffmpeg: itens.length - filmados.length,
      total: itens.length,
      segundosAgnes: economico?.segundosGerados ?? consumoEstimado(filmados.map((item) => item.duracaoPlanejadaSeg)),
      ...(economico && {
        versaoPlanejador: economico.versaoPlanejador,
        planejadoEm: economico.planejadoEm,
        segundosGerados: economico.segundosGerados,
        segundosAproveitaveis: economico.segundosAproveitaveis,
        sobraTecnica: economico.sobraTecnica,
        percentualAproveitamento: economico.percentualAproveitamento,
        saldoUsadoNoCalculo: economico.saldoUsadoNoCalculo,
        cenasRejeitadas: economico.cenasRejeitadas,
        cenasRedistribuidas: economico.cenasRedistribuidas,
      }),
    },
    itens,
  }
}
