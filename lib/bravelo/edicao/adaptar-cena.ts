import path from 'node:path'
import type { CenaComImagemBRV, PersonagemBRV, RoteiroBRV } from '@/comum/bravelo'
import type { PapelVisual } from '@/comum/storyboard'
import { acharArquivo } from '../arquivos'
import { encontrarEstagioParaTexto } from '../roteiro/estagios'
import type { ClipePreProduzido } from './adaptador'
import { detectarAmbiente } from './ambientes'
import type { CenaCanonica, Emocao } from './projeto'

export const ARQUIVO_DAS_CENAS = 'cenas_com_imagem.json'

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

export function adaptarCena(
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
