import path from 'node:path'
import type { AudioMetaBRV, CenaComImagemBRV, PalavraTranscrita, PersonagemBRV, RoteiroBRV } from '@/comum/bravelo'
import { escopoDoEpisodio, textoNarracao } from '@/comum/bravelo'
import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import type { ConfigEdicaoResolvida } from '@/comum/edicao'
import { lerJsonSeguro } from '@/lib/base/json'
import { resolvedEditingConfig } from '@/lib/edicao/resolver'
import { pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { acharArquivo, exigirRegistro } from '../arquivos'
import { ARQUIVO_DAS_CENAS, adaptarCena } from './adaptar-cena'
import { type Ambiente, detectarAmbiente } from './ambientes'
import type { CenaCanonica, ProjetoCanonico } from './projeto'

/** How the channel's monologues are edited. */
const BRAVELO_PROFESSIONAL_EDIT = {
  profileId: 'bravelo-professional-edit',
  ritmo: 'dinamico',
  humorVisualPermitido: true,
  overlaysIntensidade: 'discreto',
  atmosferaAmbiente: null,
  sfxIntensidade: 'leve',
  transicoesModo: 'discretas',
  debug: false,
} as const

/** A clip that is there before the edit, and how long the film shows it. */
export interface ClipePreProduzido {
  clipPath: string
  duracaoSeg: number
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
    ...aplicarAjustes(await resolvedEditingConfig(escopoDoEpisodio(slug)), roteiro),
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
