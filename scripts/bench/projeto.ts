import { mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import type { PatchEdicao, SecaoEdicao } from '@/comum/edicao'
import type { Episodio } from '@/comum/episodio'
import { nomeArquivoImagem } from '@/comum/imagens/chave'
import type { Projeto } from '@/comum/projeto'
import type { BlocoStoryboard, ShotStoryboard, StoryboardProfissional } from '@/comum/storyboard'
import { caminhoConfig } from '@/lib/ajustes/stores'
import { noQV, registroQV } from '@/lib/storage/arquivos-do-projeto'
import { timedSpan } from '@/lib/storyboard/clock/timed-span'
import { ANALISES, comoWav } from '@/simulador/fala'

/** A film of pictures and narration, and nothing else. */
export const SEM_ACABAMENTO: PatchEdicao = {
  abertura: { ativada: false },
  legenda: { ativado: false },
  marcaDagua: { ativado: false },
  musica: { modo: 'desligada' },
  sfx: { ativado: false },
}

interface Opcoes {
  slug: string
  /** Shots of each block. */
  blocos: number[]
  segundosPorShot: number
  /** The JPEG of a shot, counted from 0. */
  imagem: (shot: number) => Promise<Buffer> | Buffer
  ajustes?: PatchEdicao
}

/** A narration that is silent but for a tone of 50 ms where each block begins. */
function narracao(iniciosMs: number[], totalMs: number): Buffer {
  const porMs = ANALISES / 1000
  const som = new Int16Array(Math.round(totalMs * porMs))
  for (const inicio of iniciosMs) {
    const tom = som.subarray(Math.round(inicio * porMs), Math.round((inicio + 50) * porMs))
    for (const i of tom.keys()) tom[i] = 12_000 * Math.sin((2 * Math.PI * i) / porMs)
  }
  return comoWav(Buffer.from(som.buffer))
}

/** Blocks of uneven length, whose shots differ as a director's do: every second one is longer. */
function montarBlocos(shotsPorBloco: number[], segundosPorShot: number): BlocoStoryboard[] {
  let relogio = 0
  return shotsPorBloco.map((quantos, b) => {
    const inicio = relogio
    const blockId = `block_${String(b + 1).padStart(3, '0')}`
    const shots = Array.from({ length: quantos }, (_, s) => {
      const duracao = Math.round(segundosPorShot * 1000 * (s % 2 ? 1.15 : 0.87)) + (b % 3) * 7
      const shot = {
        shotId: `${blockId}_shot_${String(s + 1).padStart(2, '0')}`,
        role: 'medium_action',
        ...timedSpan(relogio, relogio + duracao),
        sourceTextSpan: { text: '', startMs: relogio, endMs: relogio + duracao },
        motionHint: '',
        status: 'done',
        imageStatus: 'pending',
        imagePath: null,
        attempts: 0,
      } satisfies ShotStoryboard
      relogio += duracao
      return shot
    })
    return { blockId, text: 'Texto', ...timedSpan(inicio, relogio), shotCount: quantos, shots } as BlocoStoryboard
  })
}

/** Stores what a project sets of its film, section by section. */
export async function ajustarProjeto(pasta: string, ajustes: PatchEdicao): Promise<void> {
  for (const [secao, valores] of Object.entries(ajustes)) {
    const arquivo = path.basename(caminhoConfig(path.basename(pasta), secao as SecaoEdicao))
    await writeFile(path.join(pasta, arquivo), JSON.stringify(valores))
  }
}

/** Writes a narrated project with its images and scenes, ready to be animated and filmed. */
export async function criarProjetoNarrado(
  pastaProjetos: string,
  { slug, blocos, segundosPorShot, imagem, ajustes = SEM_ACABAMENTO }: Opcoes,
) {
  const pasta = path.join(pastaProjetos, slug)
  await mkdir(path.join(pasta, 'imagens'), { recursive: true })
  await mkdir(path.join(pasta, noQV('metadata')), { recursive: true })
  const blocks = montarBlocos(blocos, segundosPorShot)
  const shots = blocks.flatMap((bloco) => bloco.shots)
  const totalMs = blocks.at(-1)?.endMs ?? 0

  const cenas = shots.map(({ startTime, endTime, duration }, i) => ({
    numero: i + 1,
    narracao: '',
    inicioSeg: startTime,
    fimSeg: endTime,
    tomadas: [{ prompt: '', descricao: '', durationSec: duration }],
  }))
  const personagem = { nome: 'Narrador', descricaoVisual: '' }
  const episodio: Partial<Episodio> = {
    titulo: slug,
    personagem,
    cenas,
    srt: '',
    segPorImagem: 5,
    channelId: 'quorvel',
  }
  const projeto: Partial<Projeto> = {
    slug,
    nome: slug,
    roteiro: '',
    episodio: episodio as Episodio,
    channelId: 'quorvel',
  }
  const storyboard: Partial<StoryboardProfissional> = {
    version: 'professional-visual-director-v2',
    totalDurationMs: totalMs,
    blocks,
    totalShots: shots.length,
  }
  await writeFile(path.join(pasta, 'projeto.json'), JSON.stringify(projeto))
  await writeFile(path.join(pasta, registroQV('professional-storyboard.json')), JSON.stringify(storyboard))
  await ajustarProjeto(pasta, ajustes)
  const inicios = blocks.map(({ startMs }) => startMs)
  await writeFile(path.join(pasta, 'narracao.wav'), narracao(inicios, totalMs))
  for (const i of shots.keys()) {
    await writeFile(path.join(pasta, 'imagens', nomeArquivoImagem(i + 1, 0)), await imagem(i))
  }
  return { pasta, blocks, shots, totalMs }
}
