import type { CanarioCorrigido, SegundoCanario } from '@/comum/contratos/hibrido'
import { perguntar } from '@/pagina/estado/tela'
import { agirNoLote } from './lote-hibrido'

/** Trials of single clips, which leave their batch as it is. */

export async function iniciarSegundoCanario(slug: string, canario: SegundoCanario): Promise<void> {
  const { itemId, numeroCena, duracaoSeg, consumoEstimadoSeg } = canario
  const mensagem = [
    `Cena ${numeroCena}`,
    `Duração ${duracaoSeg.toFixed(2)} s`,
    `Consumo estimado ${consumoEstimadoSeg} s`,
    'A cena-233 permanece incerta. Será feita uma única tentativa, sem repetição automática.',
  ].join('\n')
  if (!(await perguntar({ titulo: 'Executar segundo canário Agnes?', mensagem, confirmar: 'Executar' }))) return
  await agirNoLote(slug, 'second-canary-start', {
    campos: { itemId, confirmar: true },
    falha: 'Segundo canário não iniciado.',
    sucesso: () => 'Segundo canário iniciado. O lote completo permanece bloqueado.',
  })
}

export const iniciarCanarioCorrigido = (slug: string, { itemId }: CanarioCorrigido, confirmacaoAdmin: string) =>
  agirNoLote(slug, 'corrected-canary-start', {
    campos: { itemId, confirmacaoAdmin },
    falha: 'Canário corrigido não iniciado.',
    sucesso: () => 'Canário corrigido iniciado uma única vez. O lote completo continua bloqueado.',
  })
