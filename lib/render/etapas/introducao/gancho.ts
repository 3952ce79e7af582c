import path from 'node:path'
import { FPS } from '@/comum/constantes'
import type { PerfilNarracao } from '@/comum/vozes'
import { tamanhoDoArquivo } from '@/lib/base/pastas'
import { sha1 } from '@/lib/base/sha'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { juntarPedacos, type Pedaco, prepararTrecho } from '@/lib/ffmpeg/pedacos'
import { sintetizarAmostraParaArquivo } from '@/lib/narracao/azure-speech'
import { credenciaisAzure, registrarUsoAzureSpeech } from '@/lib/narracao/azure-speech-config'
import { chamarWhisperQV } from '@/lib/narracao/whisper'
import { desenharNoFilme } from '@/lib/render/etapas/legendas-e-marca-dagua/desenhar-no-filme'
import { roteiroDasPalavras, tamanhoDaTela } from '@/lib/render/etapas/legendas-e-marca-dagua/queimar-legendas'
import type { Cartao } from './cartao-preto'
import { medirSom } from './sons'

export interface VozDosGanchos {
  /** As Azure Speech names it. */
  vozId: string
  locale: string
  perfil: PerfilNarracao
}

export interface Gancho {
  texto: string
  clipes: string[]
}

/** Has a hook spoken. What was paid for once stays in the cache and is taken from there after a failure. */
async function narrar(texto: string, voz: VozDosGanchos, ordem: number, pastaDaCache: string): Promise<string> {
  const { vozId, locale, perfil } = voz
  const arquivo = path.join(pastaDaCache, `fala-${sha1(JSON.stringify([vozId, locale, perfil, texto]))}.wav`)
  if (await tamanhoDoArquivo(arquivo)) return arquivo
  const azure = await credenciaisAzure()
  if (!azure) {
    throw new Error('Azure Speech (chave/região) não configurado — necessário pra gerar o áudio dos ganchos.')
  }
  const { chave, regiao } = azure
  const fala = await sintetizarAmostraParaArquivo(texto, vozId, locale, perfil, chave, regiao, arquivo, 60_000)
  if (!fala.ok) throw new Error(`Falha ao sintetizar áudio do Gancho ${ordem}: ${fala.mensagemErro}`)
  await registrarUsoAzureSpeech(fala.caracteresEnviados)
  return arquivo
}

/** The clips one after the other for so many frames; the last picture stays where they are too short. */
async function montarVisualGancho(clipes: string[], quadros: number, prefixo: string): Promise<string> {
  const pedacos: Pedaco[] = []
  let faltam = quadros
  for (const [i, clipe] of clipes.entries()) {
    const sondagem = await probarClipeAnimacao(clipe)
    if (!sondagem) throw new Error(`A animação "${path.basename(clipe)}" não pode ser lida.`)
    // One from elsewhere may have another rate.
    const tem = Math.round(sondagem.duracaoSeg * FPS)
    const ate = i === clipes.length - 1 ? faltam : Math.min(tem, faltam)
    if (ate) pedacos.push(...(await prepararTrecho({ clipe, de: 0, ate }, `${prefixo}-${i}`)))
    faltam -= ate
  }
  const saida = `${prefixo}_bruto.mp4`
  await juntarPedacos(pedacos, saida)
  return saida
}

/** A hook: its text spoken over clips of the project, each word written as it is heard. */
export async function renderizarGancho(
  { texto, clipes }: Gancho,
  voz: VozDosGanchos,
  ordem: number,
  pasta: string,
  pastaDaCache: string,
): Promise<Cartao> {
  if (!clipes.length) throw new Error(`O Gancho ${ordem} não tem animações.`)
  const audioPath = await narrar(texto, voz, ordem, pastaDaCache)
  const som = await medirSom(audioPath)
  const quadros = Math.ceil(som.duracaoSeg * FPS)
  const prefixo = path.join(pasta, `gancho${ordem}`)
  const bruto = await montarVisualGancho(clipes, quadros, prefixo)
  const legendado = `${prefixo}_completo.mp4`
  const videoPath = await chamarWhisperQV(audioPath, 'base', undefined, texto)
    .then(async ({ words }) => {
      const falas = words.map(({ word, startSec, endSec }) => ({
        word,
        startMs: Math.round(1000 * startSec),
        endMs: Math.round(1000 * endSec),
      }))
      const tempos = { words: falas, totalDurationMs: Math.round(1000 * som.duracaoSeg) }
      const roteiro = roteiroDasPalavras(tempos, { cor: 'amarelo' }, await tamanhoDaTela(bruto))
      await desenharNoFilme(bruto, legendado, { roteiro, paraJuntar: true })
      return legendado
    })
    .catch((erro) => {
      console.warn(`[ColdOpen] Gancho ${ordem} sem legendas: ${erro}`)
      return bruto
    })
  return { videoPath, audioPath, duracaoSeg: quadros / FPS }
}
