import path from 'node:path'
import { gerarSRTGenerico } from '@/comum/srt'
import { validarArquivoMarcaDagua } from '@/lib/ffmpeg/sondas'
import { desenharNoFilme } from '@/lib/render/etapas/legendas-e-marca-dagua/desenhar-no-filme'
import { type Marca, prepararMarca } from '@/lib/render/etapas/legendas-e-marca-dagua/marca-dagua'
import { roteiroDasPalavras, roteiroDoSrt } from '@/lib/render/etapas/legendas-e-marca-dagua/queimar-legendas'
import { falaDaCena, type ProjetoCanonico } from './projeto'
import type { Obra } from './render'

/** Captions word by word need to know when each word is heard. */
const temLegendas = ({ captions, narrationAlignment }: ProjetoCanonico): boolean =>
  captions.ativado && (captions.modo !== 'speed' || narrationAlignment.length > 0)

function marcaDe({ branding }: ProjetoCanonico): Marca | null {
  const { watermarkAtivado, watermarkPath: arquivo, watermarkPosicao, watermarkTamanho, watermarkOpacidade } = branding
  if (!watermarkAtivado || !arquivo) return null
  return {
    arquivo,
    posicao: watermarkPosicao || 'inferior-direita',
    tamanho: watermarkTamanho || 4,
    opacidade: watermarkOpacidade || 30,
    ...{ margem: 4, fadeIn: false, duracaoSeg: null },
  }
}

/** Whether anything is drawn on the joined film, which is then encoded once more. */
export const seraDesenhado = (projeto: ProjetoCanonico): boolean => temLegendas(projeto) || marcaDe(projeto) !== null

/** Fails for a watermark that cannot be used before the film is made, not after. */
export async function exigirMarca(projeto: ProjetoCanonico): Promise<void> {
  const marca = marcaDe(projeto)
  const validacao = marca && (await validarArquivoMarcaDagua(marca.arquivo))
  if (validacao?.valido === false) throw new Error(validacao.erro)
}

function escreverLegendas({ projeto, etapasAplicadas }: Obra): string {
  const { captions, narrationAlignment: words, durationMs, scenes, outputSettings } = projeto
  const tela = { largura: outputSettings.larguraPx, altura: outputSettings.alturaPx }
  if (captions.modo === 'speed') {
    etapasAplicadas.push(`legendas:speed:${words.length}-palavras`)
    return roteiroDasPalavras({ words, totalDurationMs: durationMs }, { cor: 'branco' }, tela)
  }
  const falas = scenes.map((cena) => {
    const { inicioMs, fimMs } = falaDaCena(cena)
    return { inicioSeg: inicioMs / 1000, fimSeg: fimMs / 1000, texto: cena.narrationText }
  })
  etapasAplicadas.push('legendas:normal')
  return roteiroDoSrt(gerarSRTGenerico(falas), { estilo: captions.estilo }, tela)
}

/** Puts captions and watermark on the film, which share one encode. Gives the last film there is. */
export async function desenhar(obra: Obra, video: string): Promise<string> {
  const { projeto, pasta, avisos, etapasAplicadas, dizer } = obra
  const desenhos: Parameters<typeof desenharNoFilme>[2] = {}
  if (temLegendas(projeto)) {
    dizer('Adicionando legendas...')
    desenhos.roteiro = escreverLegendas(obra)
  } else if (projeto.captions.ativado) {
    avisos.push('Legendas ativadas mas narrationAlignment está vazio — etapa pulada (nunca estima 1/N).')
  }
  const marca = marcaDe(projeto)
  if (marca) {
    dizer("Aplicando marca d'água...")
    desenhos.imagem = await prepararMarca(video, marca)
    etapasAplicadas.push('marca-dagua')
  } else {
    avisos.push("Marca-d'água: nenhum arquivo configurado para este projeto — etapa pulada.")
  }
  if (!seraDesenhado(projeto)) return video
  const pronto = path.join(pasta, 'pronto.mp4')
  await desenharNoFilme(video, pronto, desenhos)
  return pronto
}
