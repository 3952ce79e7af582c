import { randomUUID } from 'node:crypto'
import type { Episodio } from '@/comum/episodio'
import { duracaoDaCena, type ItemPlanoEconomico, type PlanoEconomicoHibrido, type PresetHibrido } from '@/comum/hibrido'
import { type ItemLoteHibrido, type LoteHibrido, segundosDoDia } from '@/comum/lote-hibrido'
import { consumoEstimado } from '@/lib/agnes/cota'
import { modeloAgnesConhecido } from '@/lib/agnes/modelos'
import { nomeDaCena } from '@/lib/storage/arquivos-do-projeto'
import { origemDoPlano } from './consistencia'
import { custosDasCenas } from './custo'
import { semConsumo } from './regras-lote'

/** Which scenes Agnes films: as planned by their lengths, or simply these. */
type EscolhaDeCenas =
  { planoEconomico: PlanoEconomicoHibrido } | { indicesAgnes: ReadonlySet<number>; preset?: PresetHibrido }

const idDoItem = (numeroCena: number) => `cena-${numeroCena}`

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
  episodio: Episodio,
  idempotencyKey: string,
  escolha: EscolhaDeCenas,
): LoteHibrido {
  const { cenas } = episodio
  const custos = custosDasCenas(episodio, modeloAgnesConhecido('video'))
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
    const tecnica = planejado?.duracaoTecnicaSolicitadaSeg ?? (custos[indice] as number)
    const filmado = motor === 'agnes' ? { duracaoTecnicaSolicitadaSeg: tecnica } : {}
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
      consumo: { ...semConsumo(), reservado: motor === 'agnes' ? tecnica : 0 },
      createdAt: agora,
      updatedAt: agora,
      ...filmado,
      ...(economico && planejado && figurasDoItem(economico, planejado)),
    }
  })
  const filmados = itens.filter(({ providerPlanejado }) => providerPlanejado === 'agnes')
  return {
    versao: 1,
    batchId: randomUUID(),
    idempotencyKey,
    slug,
    feitoDe: origemDoPlano(slug, episodio),
    status: 'created',
    criadoEm: agora,
    atualizadoEm: agora,
    lock: { ativo: true, heartbeatEm: agora },
    plano: {
      preset: ('preset' in escolha && escolha.preset) || 'equilibrado',
      agnes: filmados.length,
      ffmpeg: itens.length - filmados.length,
      total: itens.length,
      segundosAgnes: economico?.segundosGerados ?? consumoEstimado(filmados.map(segundosDoDia)),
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
