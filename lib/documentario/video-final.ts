import type { SituacaoVideoFinal } from '@/comum/video-final'
import { ErroApp } from '@/lib/base/erro-app'
import { servirArquivo } from '@/lib/base/servir-arquivo'
import { emMontagem } from '@/lib/render/montagem-exclusiva'
import { lerUltimoRelatorio } from '@/lib/render/sync-report'
import { relatar } from './rebuild-timeline'

/** Whether a project has its final video, and what its making reported. */
export async function situacaoDoVideoFinal(slug: string): Promise<SituacaoVideoFinal> {
  const emAndamento = emMontagem(slug)
  const ultimo = await lerUltimoRelatorio(slug)
  const doPedido = { dryRun: false, avisoLogoDesatualizadaNoSnapshot: null, reportPath: null }
  return {
    emAndamento,
    feitoEm: ultimo?.generatedAt ?? null,
    relatorio: emAndamento || !ultimo ? null : relatar(ultimo, doPedido),
  }
}

export async function servirVideoFinal(pedido: Request, slug: string): Promise<Response> {
  const filme = (await lerUltimoRelatorio(slug))?.visualMasterFinalPath
  if (!filme) throw new ErroApp(404, 'Este projeto ainda não tem vídeo final.')
  return servirArquivo(pedido, filme, { tipo: 'video/mp4' })
}
