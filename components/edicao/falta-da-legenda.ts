import { useQuery } from '@tanstack/react-query'
import type { RespostaDe } from '@/comum/contratos/rotas'
import { type LegendaConfig, MENSAGEM_SEM_SRT } from '@/comum/legendas'
import { consultaDaSecao } from '@/pagina/api/edicao'

const SEM_PALAVRAS = {
  'sem-alinhamento':
    'Este projeto ainda não possui alinhamento por palavra. Gere a narração pelo pipeline Quorvel para habilitar o modo Speed.',
  'sem-whisper-real':
    'O alinhamento deste projeto é uma estimativa proporcional (sem Whisper real) — o modo Speed exige timestamps reais por palavra. Regenere a dublagem para habilitar.',
}

/** Why subtitles of this kind cannot be shown; null while they can, or nothing is known. */
function oQueFalta(modo: LegendaConfig['modo'], fontes?: RespostaDe<'GET /api/legendas/config'>): string | null {
  if (!fontes || (modo === 'speed' ? fontes.speedDisponivel : fontes.srtDisponivel)) return null
  if (modo === 'normal') return MENSAGEM_SEM_SRT
  const motivo = fontes.speedIndisponivelMotivo
  return motivo ? SEM_PALAVRAS[motivo] : 'Este projeto ainda não possui alinhamento por palavra.'
}

/** What a project's subtitles can be made of. A switch over them is locked while `falta` says why the film has none. */
export function useFaltaDaLegenda(slug: string, modo: LegendaConfig['modo']) {
  const { data: fontes, isPending } = useQuery(consultaDaSecao('legenda', slug))
  return { fontes, isPending, falta: oQueFalta(modo, fontes) }
}
