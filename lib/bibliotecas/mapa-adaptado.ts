import type { EventoAdaptado, EventoTemporal, MapaAdaptado, MapaEventosTemporais } from '@/comum/referencias'
import type { Registro } from '@/comum/registro'
import { aparar, arredondar } from '@/comum/texto'
import { ErroApp } from '@/lib/base/erro-app'
import { lerAlinhamentoFalado } from '@/lib/narracao/word-timings'
import { slugDoPedido } from '@/lib/storage/pasta-projeto'
import { janelaPedida, mapearPedido } from './referencia-mapa'

/** The middle of each pause between two sentences, in seconds. */
async function pausasDaNarracao(slug: string, janelaSeg: number): Promise<number[]> {
  const { sentences } = await lerAlinhamentoFalado(slug)
  const pausas = sentences.slice(1).flatMap(({ startMs: inicio }, i) => {
    const fim = sentences[i]?.endMs ?? inicio
    const meio = fim + (inicio - fim) / 2
    return inicio > fim && meio <= 1000 * janelaSeg ? [meio / 1000] : []
  })
  return pausas.sort((a, b) => a - b)
}

/** The moments of a reference that stand for its pauses, each counted once. */
function ancorasDe(eventos: EventoTemporal[]): number[] {
  const ancoras: number[] = []
  const tempos = eventos.filter(({ tipo }) => tipo === 'pausa' || tipo === 'tela-preta').map(({ tSeg }) => tSeg)
  for (const t of tempos.sort((a, b) => a - b)) {
    if (t - (ancoras.at(-1) ?? Number.NEGATIVE_INFINITY) > 0.3) ancoras.push(t)
  }
  return ancoras
}

const indiceDaMaisProxima = (ancoras: number[], t: number): number =>
  ancoras.reduce((melhor, ancora, i) => {
    const atual = ancoras[melhor] ?? Number.POSITIVE_INFINITY
    return Math.abs(ancora - t) < Math.abs(atual - t) ? i : melhor
  }, 0)

/** Moves the events of a reference to the pauses of a project's narration: its k-th pause to the one at the same rank. */
export async function adaptarMapaParaProjeto(
  mapa: MapaEventosTemporais,
  slug: string,
  janelaSeg = 60,
): Promise<MapaAdaptado> {
  const pausas = await pausasDaNarracao(slug, janelaSeg)
  const base = { baseadoEm: mapa.nome, janelaSeg }
  if (!pausas.length) {
    const aviso = `Projeto sem alinhamento real de narração (narration_alignment.json) nos primeiros ${janelaSeg}s — não foi possível adaptar por pausas reais.`
    return { ...base, eventos: [], aviso }
  }

  const ancoras = ancorasDe(mapa.eventos)
  const novoTempo = (t: number): number => {
    if (!ancoras.length) return (t / mapa.janelaSeg) * (pausas.at(-1) ?? 0)
    const posto = indiceDaMaisProxima(ancoras, t) / Math.max(1, ancoras.length - 1)
    return pausas[Math.round(posto * (pausas.length - 1))] ?? 0
  }

  const ocupados = new Set<number>()
  const eventos = mapa.eventos
    .filter(({ tipo }) => tipo !== 'corte' && tipo !== 'musica-inicio-provavel')
    .map((evento): EventoAdaptado => {
      let tSeg = arredondar(novoTempo(evento.tSeg), 1)
      while (ocupados.has(tSeg)) tSeg = arredondar(tSeg + 0.1, 1)
      ocupados.add(tSeg)
      return { ...evento, tSeg, ativado: true, origemReferenciaSeg: evento.tSeg }
    })
  return { ...base, eventos: eventos.sort((a, b) => a.tSeg - b.tSeg), aviso: null }
}

/** The map of a reference, and the same for a project. */
export async function adaptarPedido(
  pedido: Registro,
): Promise<{ mapaReferencia: MapaEventosTemporais; mapaAdaptado: MapaAdaptado }> {
  if (!aparar(pedido.caminho)) throw new ErroApp(400, "Parâmetro 'caminho' obrigatório.")
  const slug = slugDoPedido(pedido.slug)
  const mapaReferencia = await mapearPedido(pedido)
  return {
    mapaReferencia,
    mapaAdaptado: await adaptarMapaParaProjeto(mapaReferencia, slug, janelaPedida(pedido.janelaSeg)),
  }
}
