import { availableParallelism } from 'node:os'
import path from 'node:path'
import type { Cena, Episodio } from '@/comum/episodio'
import { nomeArquivoImagem } from '@/comum/imagens/chave'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { exportarCena } from '@/lib/exportar/cena'
import { statImagem } from '@/lib/imagens/arquivos'
import { resolverAudioPath } from '@/lib/narracao/qv-audio-pipeline'
import { createNormalizedAudioMaster } from '@/lib/render/audio-master'
import type { Obra } from '@/lib/render/etapa'
import { iniciosDasTomadas } from '@/lib/render/etapas/sfx/pontos'
import { nomeDaTomada } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { buildFrameTimeline } from '@/lib/storyboard/clock/frame-timeline'

/** The scenes that a film shows in its first seconds, the last one whole. */
export function cenasDaJanela({ cenas }: Pick<Episodio, 'cenas'>, janelaSeg: number): Cena[] {
  const emOrdem = cenas.toSorted((a, b) => a.numero - b.numero)
  const ultima = emOrdem.findIndex(({ fimSeg }) => fimSeg >= janelaSeg)
  return ultima < 0 ? emOrdem : emOrdem.slice(0, ultima + 1)
}

/** The shots of these scenes as a film is cut by them: each picture stays until the next one begins. */
export function cortesDaJanela(cenas: Cena[]) {
  const tomadas = cenas.flatMap((cena) =>
    iniciosDasTomadas(cena).map((startMs, i) => ({
      blockId: `bloco${String(cena.numero).padStart(2, '0')}`,
      shotId: nomeDaTomada(cena.numero, i),
      startMs,
    })),
  )
  const fimMs = Math.round(1000 * (cenas.at(-1)?.fimSeg ?? 0))
  const blocks = tomadas.map(({ blockId, ...shot }, i) => ({
    blockId,
    shots: [{ ...shot, imagePath: null, endMs: tomadas[i + 1]?.startMs ?? fimMs }],
  }))
  return { blocks, fimMs }
}

async function exigirImagens(slug: string, cenas: Cena[]): Promise<void> {
  const tomadas = cenas.flatMap(({ numero, tomadas }) => tomadas.map((_, indice) => ({ numero, indice })))
  const estados = await mapearComLimite(tomadas, 16, ({ numero, indice }) => statImagem(slug, numero, indice))
  const faltam = tomadas
    .filter((_, i) => !estados[i]?.existe)
    .map(({ numero, indice }) => `cena ${numero} (arquivo esperado: imagens/${nomeArquivoImagem(numero, indice)})`)
  if (!faltam.length) return
  throw new Error(
    `Não é possível montar a prévia — imagem ausente em: ${faltam.join('; ')}. Gere essas imagens antes (nenhuma foi gerada automaticamente).`,
  )
}

/** The beginning of a film as its chain takes it: pictures, their cuts and the narration to them. Clips that are missing are made. */
export async function prepararJanela(
  slug: string,
  episodio: Episodio,
  janelaSeg: number,
  pasta: string,
): Promise<Pick<Obra, 'timeline' | 'clipes' | 'narracao'>> {
  const cenas = cenasDaJanela(episodio, janelaSeg)
  const { blocks, fimMs } = cortesDaJanela(cenas)
  if (!blocks.length) throw new Error('O projeto não tem nenhuma cena — não há o que mostrar na prévia.')
  await exigirImagens(slug, cenas)
  await mapearComLimite(cenas, availableParallelism(), ({ numero }) =>
    exportarCena(slug, episodio, numero, { animar: true, motor: 'kenburns', reaproveitar: true }),
  )
  const narracao = await createNormalizedAudioMaster(await resolverAudioPath(slug), pasta, fimMs / 1000)
  const animacoes = path.join(pastaProjeto(slug), 'animacoes')
  const clipes = blocks.flatMap(({ shots }) =>
    shots.map(({ shotId }) => [shotId, path.join(animacoes, `${shotId}.mp4`)] as const),
  )
  return { timeline: buildFrameTimeline({ blocks }, narracao), clipes: new Map(clipes), narracao }
}
