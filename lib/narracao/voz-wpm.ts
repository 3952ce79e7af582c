import path from 'node:path'
import { arredondar } from '@/comum/texto'
import { atualizarJson } from '@/lib/base/json'
import { diretorioDadosApp } from '@/lib/storage/paths'

type Ritmos = Record<string, { palavrasPorMinuto: number; amostras: number }>

const MAXIMO_DE_AMOSTRAS = 50

/** Adds a narration to the running measure of how fast a voice speaks. Nobody depends on it, so it never fails. */
export async function registrarRitmo(voz: string, palavras: number, segundos: number): Promise<void> {
  const ritmo = (palavras / segundos) * 60
  if (!voz || !(ritmo > 0) || !Number.isFinite(ritmo)) return
  await atualizarJson<Ritmos>(path.join(diretorioDadosApp(), 'voz-wpm.json'), {}, (ritmos) => {
    const { palavrasPorMinuto = 0, amostras = 0 } = ritmos[voz] ?? {}
    const media = (palavrasPorMinuto * amostras + ritmo) / (amostras + 1)
    const novo = { palavrasPorMinuto: arredondar(media, 1), amostras: Math.min(amostras + 1, MAXIMO_DE_AMOSTRAS) }
    return { ...ritmos, [voz]: novo }
  }).catch(() => {})
}
