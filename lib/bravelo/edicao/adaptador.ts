import path from 'node:path'
import type { AudioMetaBRV, CenaComImagemBRV, PalavraTranscrita, PersonagemBRV, RoteiroBRV } from '@/comum/bravelo'
import { textoNarracao } from '@/comum/bravelo'
import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import type { ConfigEdicaoResolvida } from '@/comum/edicao'
import type { PapelVisual } from '@/comum/storyboard'
import { lerJsonSeguro } from '@/lib/base/json'
import { resolvedEditingConfig } from '@/lib/edicao/resolver'
import { pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { acharArquivo, exigirRegistro } from '../arquivos'
import { BRAVELO_PROFESSIONAL_EDIT } from '../edicao-profissional'
import { encontrarEstagioParaTexto } from '../estagios'
import { type Ambiente, detectarAmbiente } from './ambientes'
import type { CenaCanonica, Emocao, ProjetoCanonico } from './projeto'

/** A clip that is there before the edit, and how long the film shows it. */
export interface ClipePreProduzido {
  clipPath: string
  duracaoSeg: number
}

const ARQUIVO_DAS_CENAS = 'cenas_com_imagem.json'

const emMs = (segundos: number | undefined): number | null =>
  typeof segundos === 'number' && Number.isFinite(segundos) ? Math.round(segundos * 1000) : null

const temHumor = ({ humorRole }: Partial<CenaComImagemBRV>): boolean => Boolean(humorRole) && humorRole !== 'none'

function emocaoDa(cena: Partial<CenaComImagemBRV>, { mood }: RoteiroBRV): Emocao {
  if (temHumor(cena)) return 'comica'
  if (cena.keyMoment) return 'dramatica'
  if (mood === 'tenso') return 'tensa'
  return mood === 'melancolico' ? 'melancolica' : 'neutra'
}

function papelDa(cena: Partial<CenaComImagemBRV>, primeira: boolean, ultima: boolean): PapelVisual {
  if (cena.keyMoment) return 'secret_reveal'
  if (cena.humorRole === 'punchline' || cena.humorRole === 'callback') return 'human_reaction'
  if (cena.impactCut) return 'tension_build'
  if (primeira) return 'establishing_context'
  return ultima ? 'consequence' : 'medium_action'
}

function restringirMovimento({
  keyMoment,
  impactCut,
}: Partial<CenaComImagemBRV>): CenaCanonica['movementRestrictions'] {
  const forte = Boolean(keyMoment || impactCut)
  return {
    maxZoomIntensity: forte ? 0.6 : 0.3,
    allowAggressiveZoom: forte,
    preferredDirection: forte ? 'push-in' : 'auto',
    neverCrop: ['head', 'face', 'hands'],
  }
}

function intensidadeDa({ keyMoment, impactCut }: Partial<CenaComImagemBRV>): number {
  if (keyMoment) return 0.85
  return impactCut ? 0.65 : 0.4
}

/** Where a monologue's character usually stands. */
const AREA_DO_PERSONAGEM: CenaCanonica['protectedSubjectArea'] = {
  ...{ xMin: 0.28, xMax: 0.72, yMin: 0.06, yMax: 0.97, focalPointX: 0.5, focalPointY: 0.38 },
  source: 'default-heuristic',
}

interface Episodio {
  slug: string
  pasta: string
  roteiro: RoteiroBRV
  personagem: PersonagemBRV | null
  total: number
}

function adaptarCena(
  { slug, pasta, roteiro, personagem, total }: Episodio,
  cena: Partial<CenaComImagemBRV>,
  i: number,
  { clipe, duracaoSeg }: { clipe: ClipePreProduzido | undefined; duracaoSeg: number | undefined },
): CenaCanonica {
  const { texto = '', inicio, fim, elementosConcretos = [], wardrobeContext, humorRole } = cena
  const decorrida = inicio === undefined || fim === undefined ? undefined : fim - inicio
  return {
    sceneId: `brv-${slug}-cena-${String(i + 1).padStart(3, '0')}`,
    order: i + 1,
    narrationText: texto,
    narrationStartMs: emMs(inicio),
    narrationEndMs: emMs(fim),
    durationMs: emMs(clipe?.duracaoSeg ?? duracaoSeg ?? cena.duracao ?? decorrida) ?? 0,
    imagePath: cena.imagemPath ? acharArquivo(cena.imagemPath, path.join(pasta, 'imagens')) : null,
    animatedClipPath: clipe?.clipPath ?? null,
    prompt: cena.promptFinal ?? null,
    semanticTags: [
      ...elementosConcretos,
      ...(wardrobeContext ? [`wardrobe:${wardrobeContext}`] : []),
      ...(temHumor(cena) ? [`humor:${humorRole}`] : []),
    ],
    environment: detectarAmbiente(texto),
    emotion: emocaoDa(cena, roteiro),
    narrativeFunction: papelDa(cena, i === 0, i === total - 1),
    intensity: intensidadeDa(cena),
    characterContinuityData: personagem,
    protectedSubjectArea: AREA_DO_PERSONAGEM,
    movementRestrictions: restringirMovimento(cena),
    sourceMetadata: {
      origemArquivo: ARQUIVO_DAS_CENAS,
      estagioCorrespondente: encontrarEstagioParaTexto(texto, roteiro.estagios ?? [])?.nome_estagio ?? null,
      cameraMoveOriginal: cena.cameraMove ?? null,
      seed: cena.seed ?? null,
      qcStatus: cena.qcStatus ?? null,
      clipePreProduzido: clipe !== undefined,
    },
  }
}

/** What title and role tell of where all of it plays, else the environment of most scenes. */
function ambienteDoEpisodio({ titulo_episodio, papel_identificado }: RoteiroBRV, cenas: CenaCanonica[]): Ambiente {
  const doTitulo = detectarAmbiente(`${titulo_episodio} ${papel_identificado}`)
  if (doTitulo !== 'generico') return doTitulo
  const vezes = new Map<Ambiente, number>()
  for (const { environment } of cenas) {
    if (environment !== 'generico') vezes.set(environment, (vezes.get(environment) ?? 0) + 1)
  }
  const maximo = Math.max(...vezes.values())
  return [...vezes].find(([, quantas]) => quantas === maximo)?.[0] ?? 'generico'
}

/** What the user has set for the episode. */
function aplicarAjustes({ marcaDagua, assinatura, legenda, musica }: ConfigEdicaoResolvida, { mood }: RoteiroBRV) {
  const { ritmo } = BRAVELO_PROFESSIONAL_EDIT
  return {
    branding: {
      watermarkAtivado: marcaDagua.ativado,
      watermarkPath: marcaDagua.arquivo,
      watermarkPosicao: marcaDagua.posicao,
      watermarkOpacidade: marcaDagua.opacidade,
      watermarkTamanho: marcaDagua.tamanho,
      logoAtivado: assinatura.ativada,
      logoPath: null,
      origem: marcaDagua.arquivo ? 'projeto' : 'nenhuma',
    },
    captions: {
      ativado: legenda.ativado,
      estilo: legenda.estilo,
      modo: ritmo === 'dinamico' ? 'speed' : legenda.modo,
    },
    musicSettings: {
      modoMixagem: 'ducking',
      volume: musica.modo === 'desligada' ? 0 : musica.volume,
      duckingIntensidade: musica.duckingIntensidade,
      mood: mood ?? null,
    },
  } satisfies Partial<ProjetoCanonico>
}

/** What an episode can do without. */
const OPCIONAIS = {
  'character.json': 'characterContinuityData ficará null pra todas as cenas (nunca inventado).',
  'audio_meta.json': 'narration.audioPath ficará null.',
  'palavras.json': 'narrationAlignment ficará vazio (nunca inventa timestamps).',
}

/**
 * Gathers what an episode's professional edit needs. Only without its script or its scenes does it fail: what else is
 * missing stays empty, and a warning tells it.
 */
export async function adaptarBraveloParaCanonical(
  slug: string,
  clipes: ReadonlyMap<number, ClipePreProduzido> = new Map(),
  /** How long the film shows each scene, in seconds, where that is not as long as it is spoken. */
  duracoesSeg: readonly number[] = [],
): Promise<{ project: ProjetoCanonico; avisos: string[] }> {
  const pasta = pastaDoEpisodio(slug)
  const avisos: string[] = []
  const lerOpcional = async <T>(arquivo: keyof typeof OPCIONAIS): Promise<T | null> => {
    const lido = await lerJsonSeguro<T | null>(path.join(pasta, arquivo), null)
    if (lido === null) avisos.push(`${arquivo} ausente — ${OPCIONAIS[arquivo]}`)
    return lido
  }
  const [roteiro, cenas] = await Promise.all([
    exigirRegistro<RoteiroBRV>(pasta, 'script.json'),
    exigirRegistro<(CenaComImagemBRV | null)[]>(pasta, ARQUIVO_DAS_CENAS),
  ])
  const personagem = await lerOpcional<PersonagemBRV>('character.json')
  const audio = await lerOpcional<AudioMetaBRV>('audio_meta.json')
  const palavras = (await lerOpcional<PalavraTranscrita[]>('palavras.json')) ?? []

  const episodio = { slug, pasta, roteiro, personagem, total: cenas.length }
  const scenes = cenas.map((cena, i) =>
    adaptarCena(episodio, cena ?? {}, i, { clipe: clipes.get(i), duracaoSeg: duracoesSeg[i] }),
  )
  for (const { order, imagePath } of scenes) {
    if (!imagePath) {
      avisos.push(`Cena ${order}: sem imagemPath no arquivo original — mantido null (nunca inventado).`)
    }
  }
  const comHumor = scenes.some(({ semanticTags }) => semanticTags.some((tag) => tag.startsWith('humor:')))
  const project: ProjetoCanonico = {
    projectId: slug,
    productionMode: 'bravelo',
    title: roteiro.titulo_episodio || slug,
    script: audio?.roteiroCompleto ?? textoNarracao({ estagios: roteiro.estagios ?? [] }),
    narration: {
      audioPath: audio?.audioPath ? acharArquivo(audio.audioPath, pasta) : null,
      provider: audio?.provider ?? null,
      voiceId: audio?.voiceId ?? null,
      voiceName: audio?.voiceName ?? null,
    },
    narrationAlignment: palavras.map(({ word, startSec, endSec }) => ({
      word,
      startMs: Math.round(startSec * 1000),
      endMs: Math.round(endSec * 1000),
    })),
    durationMs: audio?.durationMs ?? scenes.at(-1)?.narrationEndMs ?? 0,
    scenes,
    assets: {
      totalImages: scenes.filter(({ imagePath }) => imagePath).length,
      totalClips: scenes.filter(({ animatedClipPath }) => animatedClipPath).length,
    },
    ...aplicarAjustes(await resolvedEditingConfig(`brv-${slug}`), roteiro),
    editingSettings: {
      ...BRAVELO_PROFESSIONAL_EDIT,
      humorVisualPermitido: BRAVELO_PROFESSIONAL_EDIT.humorVisualPermitido && comHumor,
      atmosferaAmbiente: ambienteDoEpisodio(roteiro, scenes),
    },
    outputSettings: { larguraPx: LARGURA, alturaPx: ALTURA, fps: FPS, debug: false },
    generatedAt: new Date().toISOString(),
    adapterId: 'bravelo-editing-adapter@1',
  }
  return { project, avisos }
}
