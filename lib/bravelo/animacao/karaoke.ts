import { readFile, writeFile } from 'node:fs/promises'
import { escaparAss, roteiroAss, tempoAss } from '@/comum/ass'
import type { PalavraTranscrita } from '@/comum/bravelo'
import { trocarArquivo } from '@/lib/base/pastas'
import { queimarRoteiro } from '@/lib/render/etapas/legendas-e-marca-dagua/queimar-legendas'

const PALAVRAS_JUNTAS = 4
const FALADA = '{\\c&H0000D7FF&}'
const AS_OUTRAS = '{\\c&H00FFFFFF&}'

/** Longer groups may not fit on one line: the renderer, which alone knows how wide its letters are, may break them. */
const CABEM_SEMPRE = 36
const EM_DUAS_LINHAS = '{\\q0}'

/** Four words at a time, with the spoken one in yellow. */
function roteiroKaraoke(palavras: PalavraTranscrita[], largura: number, altura: number): string {
  const eventos = palavras.flatMap(({ startSec, endSec }, i) => {
    // Two lines at once would be shown one above the other.
    const fim = Math.min(endSec, palavras[i + 1]?.startSec ?? endSec)
    if (fim <= startSec) return []
    const primeira = i - (i % PALAVRAS_JUNTAS)
    const grupo = palavras.slice(primeira, primeira + PALAVRAS_JUNTAS).map(({ word }) => word.trim())
    const texto = grupo.map((palavra, n) => (primeira + n === i ? FALADA : AS_OUTRAS) + escaparAss(palavra)).join(' ')
    const quebra = grupo.join(' ').length > CABEM_SEMPRE ? EM_DUAS_LINHAS : ''
    return [{ inicio: tempoAss(startSec), fim: tempoAss(fim), texto: quebra + texto }]
  })
  return roteiroAss({
    titulo: 'Legendas Bravelo (v8.2 Fase 3.5)',
    largura,
    altura,
    estilo: {
      ...{ fonte: 'Arial Black', tamanho: Math.round(0.06 * altura), cor: '#FFFFFF', negrito: true },
      ...{ larguraContorno: 4, sombra: 1, alinhamento: 2 },
      margens: { esquerda: 40, direita: 40, vertical: Math.round(0.1 * altura) },
    },
    eventos,
  })
}

export async function salvarASSKaraoke(
  palavras: PalavraTranscrita[],
  largura: number,
  altura: number,
  saida: string,
): Promise<string> {
  await trocarArquivo(saida, (temporario) => writeFile(temporario, roteiroKaraoke(palavras, largura, altura)))
  return saida
}

/** Writes the captions of such a file into a video. */
export const queimarLegendas = async (video: string, ass: string, saida: string): Promise<void> =>
  queimarRoteiro(video, await readFile(ass, 'utf8'), saida)
