/*
 * Turns the black screens of a reference film into sound events for a project and keeps them as
 * JSON in the project's folder. Building maps the reference, adapts its events to the project's
 * time, thins out the black screens and gives each one either the official boom or the library
 * effects that sound most like the reference there. Later requests read that stored timeline or
 * change single events in it, so the costly listening is not repeated while the reference and the
 * window stay the same.
 */
import path from 'node:path'
import { naFaixa } from '@/comum/numeros'
import type { CandidatoSfx, EventoAdaptado, EventoTimelineSfx, TimelineSfxReferencia } from '@/comum/referencias'
import { comoNumero, type Registro } from '@/comum/registro'
import { aparar } from '@/comum/texto'
import { ErroApp } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { emFila } from '@/lib/base/processo-global'
import { seIlegivel } from '@/lib/ffmpeg/executar'
import { pastaProjeto, slugDoPedido } from '@/lib/storage/pasta-projeto'
import { adaptarMapaParaProjeto } from './mapa-adaptado'
import { mapearEventosTemporais } from './referencia-mapa'
import { listarEfeitos, obterSfxTelaPretaOficial } from './sfx-tela-preta'
import { compararSons, ouvirEfeito, ouvirMomento } from './som-parecido'

const arquivoDaTimeline = (slug: string) => path.join(pastaProjeto(slug), 'timeline-sfx-referencia.json')

export const carregarTimelineSfxReferencia = (slug: string): Promise<TimelineSfxReferencia | null> =>
  lerJsonSeguro<TimelineSfxReferencia | null>(arquivoDaTimeline(slug), null)

const MENOR_DISTANCIA_SEG = 4

/** The black screens, without those that follow another too soon. */
function escolherTelasPretas(eventos: EventoAdaptado[]): EventoAdaptado[] {
  let ultima = Number.NEGATIVE_INFINITY
  return eventos.filter(({ tipo, tSeg }) => {
    // The distance is counted from the last screen that was kept, not from one that was dropped:
    // of screens at 10, 13 and 15 s, the one at 13 goes and the one at 15 stays. This relies on
    // events in ascending time, as an earlier one after a later one would be dropped too.
    if (tipo !== 'tela-preta' || tSeg - ultima < MENOR_DISTANCIA_SEG) return false
    ultima = tSeg
    return true
  })
}

/** For each moment of a reference the three effects of the library that sound most like it. */
async function acharParecidos(referencia: string, tempos: number[]): Promise<CandidatoSfx[][]> {
  if (!tempos.length) return []
  // A null keeps its place in the list, so the index of a moment stays that of its time.
  const momentos = await mapearComLimite(tempos, 4, (t) => ouvirMomento(referencia, t).catch(seIlegivel(null)))
  // Each effect is listened to once and scored against all moments; only its scores are kept, not
  // its sound.
  const efeitos = await mapearComLimite(await listarEfeitos(), 8, async (caminho) => {
    const efeito = await ouvirEfeito(caminho).catch(seIlegivel(null))
    return { caminho, notas: momentos.map((momento) => momento && efeito && compararSons(momento, efeito)) }
  })
  return tempos.map((_, i) =>
    efeitos
      .flatMap(({ caminho, notas }) => {
        // Only null means that there was nothing to compare. A score of 0 is still a candidate, so
        // a truthiness test would be wrong here.
        const nota = notas[i] ?? null
        return nota === null ? [] : [{ caminho, nota }]
      })
      .sort((a, b) => b.nota - a.nota)
      .slice(0, 3)
      .map(({ caminho, nota }) => ({ caminho, nome: path.basename(caminho), confianca: Math.round(100 * nota) })),
  )
}

async function montar(slug: string, referenciaCaminho: string, janelaSeg: number): Promise<TimelineSfxReferencia> {
  const mapa = await mapearEventosTemporais(referenciaCaminho, janelaSeg)
  const telas = escolherTelasPretas((await adaptarMapaParaProjeto(mapa, slug, janelaSeg)).eventos)
  const oficial = await obterSfxTelaPretaOficial()
  // The library is listened to only when the boom is missing. The moments are looked up at their
  // time in the reference, not at the adapted one, because it is the reference file that is heard.
  const parecidos = oficial
    ? []
    : await acharParecidos(
        referenciaCaminho,
        telas.map(({ origemReferenciaSeg }) => origemReferenciaSeg),
      )
  // The id is the adapted time in hundredths of a second, so 12.34 s gives "1234-tela-preta". Kept
  // screens lie at least 4 s apart, so no two share an id.
  return {
    referenciaCaminho,
    referenciaNome: mapa.nome,
    janelaSeg,
    sfxOficialEncontrado: oficial !== null,
    eventos: telas.map(({ tSeg, origemReferenciaSeg }, i) => ({
      id: `${Math.round(100 * tSeg)}-tela-preta`,
      tSegAdaptado: tSeg,
      tSegReferencia: origemReferenciaSeg,
      tipoEvento: 'tela-preta',
      regraFixa: oficial?.caminho ?? null,
      candidatos: parecidos[i] ?? [],
      arquivoEscolhido: null,
      escolhaManual: false,
      volumePercent: 100,
      ajusteTimingMs: 0,
    })),
    geradoEm: new Date().toISOString(),
  }
}

/** The effects that a reference gives to a project. What is stored stays, the user's choices with it, until `forcar`. */
export function obterOuCriarTimelineSfxReferencia(
  slug: string,
  referenciaCaminho: string,
  janelaSeg = 60,
  forcar = false,
): Promise<TimelineSfxReferencia> {
  const arquivo = arquivoDaTimeline(slug)
  return emFila(`timeline-sfx:${arquivo}`, async () => {
    const guardada = await carregarTimelineSfxReferencia(slug)
    // Another reference or window length also leads to a new timeline, which replaces the stored
    // one whole, with the choices made in it.
    const serve = guardada?.referenciaCaminho === referenciaCaminho && guardada.janelaSeg === janelaSeg
    if (guardada && serve && !forcar) return guardada
    const nova = await montar(slug, referenciaCaminho, janelaSeg)
    return atualizarJson<TimelineSfxReferencia | null, TimelineSfxReferencia>(arquivo, null, () => nova)
  })
}

type MudancasEventoSfx = Partial<Pick<EventoTimelineSfx, 'arquivoEscolhido' | 'volumePercent' | 'ajusteTimingMs'>>

/** Null: the project has no such event. */
export async function atualizarEventoTimelineSfx(
  slug: string,
  eventoId: string,
  mudancas: MudancasEventoSfx,
): Promise<TimelineSfxReferencia | null> {
  const guardada = await carregarTimelineSfxReferencia(slug)
  if (!guardada?.eventos.some(({ id }) => id === eventoId)) return null
  // The change is applied to what the file holds at the time of writing, not to the copy read
  // above.
  return atualizarJson(arquivoDaTimeline(slug), guardada, (atual) => ({
    ...atual,
    eventos: atual.eventos.map((evento) => {
      if (evento.id !== eventoId) return evento
      const { arquivoEscolhido } = mudancas
      // Undefined leaves the choice as it was, null takes it back, and a path marks it as made by
      // hand.
      const escolhaManual = arquivoEscolhido === undefined ? evento.escolhaManual : Boolean(arquivoEscolhido)
      return { ...evento, ...mudancas, escolhaManual }
    }),
  }))
}

/** The file that an event plays. */
export const arquivoEfetivoDoEvento = (evento: EventoTimelineSfx): string | null =>
  evento.arquivoEscolhido || evento.regraFixa || (evento.candidatos[0]?.caminho ?? null)

export async function abrirTimelineSfx(
  pedido: unknown,
): Promise<{ slug: string; timeline: TimelineSfxReferencia | null }> {
  const slug = slugDoPedido(pedido)
  return { slug, timeline: await carregarTimelineSfxReferencia(slug) }
}

const LIMITES = {
  volumePercent: { min: 0, max: 200, padrao: 100 },
  ajusteTimingMs: { min: -2000, max: 2000, padrao: 0 },
}

/** Changes what a request names of an event, and leaves the rest. */
export async function mudarEventoPedido(pedido: Registro): Promise<TimelineSfxReferencia> {
  const slug = slugDoPedido(pedido.slug)
  const eventoId = aparar(pedido.eventoId)
  if (!eventoId) throw new ErroApp(400, "Parâmetro 'eventoId' obrigatório.")
  const mudancas: MudancasEventoSfx = {}
  const { arquivoEscolhido } = pedido
  // Null or a blank string clears the choice, and the event falls back to its fixed file or first
  // candidate. Any other type leaves the field out.
  if (arquivoEscolhido === null || typeof arquivoEscolhido === 'string') {
    mudancas.arquivoEscolhido = aparar(arquivoEscolhido) || null
  }
  // A field without a number gets no key at all: a key holding undefined would overwrite the
  // stored value when the changes are spread over the event.
  for (const campo of ['volumePercent', 'ajusteTimingMs'] as const) {
    if (comoNumero(pedido[campo]) !== undefined) mudancas[campo] = naFaixa(pedido[campo], LIMITES[campo])
  }
  const timeline = await atualizarEventoTimelineSfx(slug, eventoId, mudancas)
  if (timeline) return timeline
  throw new ErroApp(
    404,
    "Timeline ou evento não encontrado — gere a prévia com 'referenciaCaminho' pelo menos uma vez antes.",
  )
}
