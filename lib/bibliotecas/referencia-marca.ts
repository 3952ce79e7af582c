import type { PosicaoMarcaDagua } from '@/comum/edicao'
import type { AnaliseVideoReferencia } from '@/comum/referencias'
import { lerMetadados, medir } from '@/lib/ffmpeg/medicoes'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'

const CANTOS: Record<PosicaoMarcaDagua, string> = {
  'superior-esquerda': '0:0',
  'superior-direita': 'iw-iw*0.18:0',
  'inferior-esquerda': '0:ih-ih*0.18',
  'inferior-direita': 'iw-iw*0.18:ih-ih*0.18',
}

/** How much a corner differs between two moments, from 0 to 255; null when it can't be told. */
async function compararCanto(caminho: string, momentos: [number, number], lugar: string): Promise<number | null> {
  const entradas = momentos.flatMap((t) => [...SEM_LISTAS, '-ss', t.toFixed(3), '-i', caminho])
  const canto = `crop=iw*0.18:ih*0.18:${lugar},scale=64:64,format=gray`
  const diferenca = 'blend=all_mode=difference,signalstats,metadata=print:key=lavfi.signalstats.YAVG'
  const grafo = `[0:v]${canto}[a];[1:v]${canto}[b];[a][b]${diferenca}`
  const { log } = await medir([...entradas, '-filter_complex', grafo, '-an', '-frames:v', '1'], 60_000)
  return lerMetadados(log)[0]?.valor ?? null
}

/** The corner that stays as it is while the others change: a watermark, most probably. */
export async function acharMarcaDagua(
  caminho: string,
  duracaoSeg: number,
): Promise<AnaliseVideoReferencia['marcaDagua']> {
  if (duracaoSeg < 8) return null
  const momentos: [number, number] = [Math.max(2, 0.2 * duracaoSeg), Math.min(duracaoSeg - 1, 0.65 * duracaoSeg)]
  const cantos = await Promise.all(
    Object.entries(CANTOS).map(async ([posicao, lugar]) => ({
      posicao: posicao as PosicaoMarcaDagua,
      diferenca: await compararCanto(caminho, momentos, lugar),
    })),
  )
  const medidos = cantos.flatMap(({ posicao, diferenca }) => (diferenca === null ? [] : [{ posicao, diferenca }]))
  const [melhor, segundo] = medidos.sort((a, b) => a.diferenca - b.diferenca)
  if (medidos.length < cantos.length || !melhor || !segundo) return null
  if (melhor.diferenca > 12 || segundo.diferenca <= 0) return null
  const razao = melhor.diferenca / segundo.diferenca
  if (razao > 0.6) return null
  return { posicao: melhor.posicao, confianca: Math.round(Math.max(20, Math.min(70, (1 - razao) * 100))) }
}
