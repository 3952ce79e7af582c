import type { ChavePadraoSemantico, MotorSemanticoIdentidade, PadraoSemantico } from '@/comum/biblioteca-edicao'
import type { Cena } from '@/comum/episodio'
import { type PapelVisual, TOLERANCE_MS } from '@/comum/storyboard'
import type { EventoOverlaySemantico } from '@/comum/video-final'
import type { ShotDoPlano } from './identidade'
import { acharData, acharNumero, acharPerigo, acharRevelacao } from './mencoes'

const ABERTURA_MS = 60_000

/** Why a moment calls for an overlay, and how surely. */
interface Gatilho {
  padrao: ChavePadraoSemantico
  confianca: number
  detalhe: string
}

const POR_PAPEL: Partial<Record<PapelVisual, Omit<Gatilho, 'detalhe'>>> = {
  secret_reveal: { padrao: 'revelacao', confianca: 0.85 },
  cliffhanger: { padrao: 'revelacao', confianca: 0.85 },
  geographic_location: { padrao: 'localizacao', confianca: 0.75 },
  strategic_map: { padrao: 'localizacao', confianca: 0.75 },
  tension_build: { padrao: 'atmosferaTensao', confianca: 0.7 },
  technical_explanation: { padrao: 'explicacaoTecnica', confianca: 0.7 },
  scientific_evidence: { padrao: 'explicacaoTecnica', confianca: 0.7 },
}

const citar = (
  padrao: ChavePadraoSemantico,
  confianca: number,
  achado: string | undefined,
  descrever: (achado: string) => string,
): Gatilho | undefined => (achado ? { padrao, confianca, detalhe: descrever(achado) } : undefined)

/** What a shot shows counts more than what is said meanwhile. */
function gatilhoDoShot({ role, sourceTextSpan }: ShotDoPlano): Gatilho | undefined {
  const texto = sourceTextSpan?.text ?? ''
  const doPapel = POR_PAPEL[role]
  if (doPapel) return { ...doPapel, detalhe: `role "${role}"` }
  return (
    citar('dataEpoca', 0.65, acharData(texto), (data) => `menção "${data}" no texto`) ??
    citar('destaqueNumero', 0.6, acharNumero(texto), (numero) => `número "${numero}" no texto`)
  )
}

const gatilhoDaNarracao = (texto: string): Gatilho | undefined =>
  citar('revelacao', 0.65, acharRevelacao(texto), (palavra) => `palavra-chave "${palavra}" na narração da cena`) ??
  citar('atmosferaTensao', 0.6, acharPerigo(texto), (palavra) => `palavra-chave "${palavra}" na narração da cena`) ??
  citar('dataEpoca', 0.6, acharData(texto), (data) => `menção "${data}" na narração da cena`) ??
  citar('destaqueNumero', 0.6, acharNumero(texto), (numero) => `número "${numero}" na narração da cena`)

type PadraoComArquivo = PadraoSemantico & { caminho: string; tecnica: string }

/** The library's file for a moment; none where it would repeat the overlay before. */
function escolherArquivo(
  gatilho: Gatilho | undefined,
  { padroes }: MotorSemanticoIdentidade,
  ultimo: EventoOverlaySemantico | undefined,
): PadraoComArquivo | null {
  const padrao = gatilho && gatilho.padrao !== ultimo?.padrao ? padroes[gatilho.padrao] : null
  return padrao?.caminho && padrao.tecnica ? (padrao as PadraoComArquivo) : null
}

const criarEvento = (
  { padrao, confianca, detalhe }: Gatilho,
  { caminho, categoria, tecnica, nome, opacidade }: PadraoComArquivo,
  atMs: number,
  duracaoSeg: number,
): EventoOverlaySemantico => ({
  ...{ atMs, padrao, caminho, categoria: categoria ?? '', tecnica, duracaoSeg, opacidade, confianca },
  motivo: `${detalhe} → padrão "${padrao}" (${nome}).`,
})

/** Overlays for the shots of a storyboard, which come in their order. All times are the narration's. */
export function planejarOverlaysStoryboard(
  shots: ShotDoPlano[],
  motor: MotorSemanticoIdentidade,
  totalMs: number,
  cortes: number[],
): EventoOverlaySemantico[] {
  const aceitos: EventoOverlaySemantico[] = []
  for (const shot of shots) {
    const { startMs, durationMs } = shot
    if (startMs > totalMs) break
    const ultimo = aceitos.at(-1)
    const gatilho = gatilhoDoShot(shot)
    const arquivo = escolherArquivo(gatilho, motor, ultimo)
    if (!gatilho || !arquivo) continue

    const esperaMs = Math.min(400, Math.max(0, durationMs - 500))
    const duracaoMs = Math.min(1000 * arquivo.duracaoSeg, Math.max(500, durationMs - esperaMs - 100))
    const atMs = startMs + esperaMs
    const desdeOUltimo = atMs - (ultimo?.atMs ?? Number.NEGATIVE_INFINITY)
    // The shot's own cut is where its overlay belongs.
    const outros = cortes.filter((corte) => Math.abs(corte - startMs) > TOLERANCE_MS)
    if (atMs < 300 || desdeOUltimo < 6000 || outros.some((corte) => Math.abs(corte - atMs) < 1500)) continue
    if (startMs <= ABERTURA_MS ? aceitos.length >= 5 : desdeOUltimo < 25_000) continue
    aceitos.push(criarEvento(gatilho, arquivo, atMs, duracaoMs / 1000))
  }
  return aceitos
}

/** Overlays for a project without a storyboard, by the words of its scenes. */
export function planejarOverlaysHeuristicaTextual(
  cenas: Cena[],
  motor: MotorSemanticoIdentidade,
): EventoOverlaySemantico[] {
  const aceitos: EventoOverlaySemantico[] = []
  const aceitosEntre = (de: number, ate: number) => aceitos.filter(({ atMs }) => atMs > de && atMs <= ate).length
  for (const { inicioSeg, narracao } of cenas) {
    const atMs = Math.round(1000 * inicioSeg)
    if (atMs <= 0) continue
    const ultimo = aceitos.at(-1)
    const gatilho = gatilhoDaNarracao(narracao)
    const arquivo = escolherArquivo(gatilho, motor, ultimo)
    const desdeOUltimo = atMs - (ultimo?.atMs ?? Number.NEGATIVE_INFINITY)
    if (!gatilho || !arquivo || desdeOUltimo < 8000) continue
    if (atMs <= 30_000 && aceitosEntre(0, 30_000) >= 3) continue
    if (atMs > 30_000 && atMs <= ABERTURA_MS && aceitosEntre(30_000, ABERTURA_MS) >= 2) continue
    if (atMs > ABERTURA_MS && desdeOUltimo < 45_000) continue
    const evento = criarEvento(gatilho, arquivo, atMs, arquivo.duracaoSeg)
    const motivo = `[heurística textual v1, sem professional-storyboard.json] ${evento.motivo}`
    aceitos.push({ ...evento, motivo })
  }
  return aceitos
}
