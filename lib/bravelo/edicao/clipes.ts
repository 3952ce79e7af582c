import { existsSync } from 'node:fs'
import path from 'node:path'
import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import { gerarClipe } from '@/lib/animacao/ken-burns'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { tamanhoDoArquivo } from '@/lib/base/pastas'
import { exigirClipe, probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { argsClipe, manterCores } from '@/lib/ffmpeg/filtros'
import { comVaga, PEDACOS_DE_UMA_VEZ } from '@/lib/ffmpeg/vaga'
import type { PlanoEdicaoProfissional } from './plano'
import type { CenaCanonica, ProjetoCanonico } from './projeto'

/** Why a clip that was made before cannot be edited; null for a good one. */
async function defeitoDoClipe({ order, animatedClipPath }: CenaCanonica): Promise<string | null> {
  if (!animatedClipPath) return null
  const recusar = (motivo: string) => `Cena ${order}: animatedClipPath ${motivo}.`
  if (!(await tamanhoDoArquivo(animatedClipPath))) {
    return recusar(`aponta pra um arquivo ausente ou vazio (${animatedClipPath})`)
  }
  const sondagem = await probarClipeAnimacao(animatedClipPath)
  if (!sondagem) return recusar(`não é um clipe de vídeo válido (${animatedClipPath})`)
  const { largura, altura } = sondagem
  if (largura === LARGURA && altura === ALTURA) return null
  const medidas = `esperado ${LARGURA}x${ALTURA}, recebido ${largura}x${altura}`
  return recusar(`incompatível com o contrato de mídia canônico (${medidas})`)
}

/** What keeps an episode from being edited; null when nothing does. */
export async function oQueImpedeAEdicao({ scenes }: ProjetoCanonico): Promise<string | null> {
  if (!scenes.length) return 'Projeto canônico sem cenas — nada para renderizar.'
  const semImagem = scenes.filter(({ imagePath }) => !imagePath || !existsSync(imagePath)).length
  if (semImagem) return `${semImagem} cena(s) sem imagem — corrija antes de renderizar.`
  for (const cena of scenes) {
    const defeito = await defeitoDoClipe(cena)
    if (defeito) return defeito
  }
  return null
}

/** Gives a finished clip the episode's colours. */
async function colorir(clipe: string, saida: string, cores: string, rascunho: boolean): Promise<void> {
  const sondagem = await exigirClipe(clipe)
  const filtros = `scale=${manterCores(sondagem)},format=yuv420p,${cores},fps=${FPS}`
  const args = ['-y', '-threads', '1', '-i', clipe, '-an', '-filter_threads', '1', '-vf', filtros]
  await comVaga(() => executarFfmpeg([...args, ...argsClipe(sondagem.quadros, rascunho), '-threads', '1', saida]))
}

/**
 * A clip for each scene, in the colours that the whole episode has: the one that was made before, or its picture moved
 * as the plan says.
 */
export async function prepararClipes(
  { scenes }: ProjetoCanonico,
  plano: PlanoEdicaoProfissional,
  { pasta, quadros, cores, rascunho }: { pasta: string; quadros: number[]; cores: string; rascunho: boolean },
): Promise<Map<string, string>> {
  const clipes = await mapearComLimite(scenes, PEDACOS_DE_UMA_VEZ, async (cena, i): Promise<[string, string]> => {
    const { sceneId, imagePath, animatedClipPath: pronto } = cena
    const arquivo = path.join(pasta, `clip_${String(i + 1).padStart(4, '0')}.mp4`)
    if (pronto && !cores) return [sceneId, pronto]
    if (pronto) await colorir(pronto, arquivo, cores, rascunho)
    else {
      const { variacao = 0, nivel } = plano.scenes[i]?.movimento ?? {}
      await gerarClipe(imagePath as string, arquivo, variacao, (quadros[i] ?? 0) / FPS, false, nivel, {
        cores,
        rascunho,
      })
    }
    return [sceneId, arquivo]
  })
  return new Map(clipes)
}
