import { existsSync } from 'node:fs'
import { copyFile, readdir } from 'node:fs/promises'
import path from 'node:path'
import type { ColetorCusto } from '@/comum/custo'
import type { TarefaDoProjeto } from '@/comum/projeto'
import { estaEncomendado, falhaDaEncomenda, lerEncomendas } from '@/lib/base/encomenda'
import { descartar } from '@/lib/base/pastas'
import { sha256 } from '@/lib/base/sha'
import { gerarAudioNarracao } from '@/lib/narracao/audio'
import { resolverVoz } from '@/lib/narracao/audio-vozes'
import { CONSULTAS_DO_ROTEIRO } from '@/lib/narracao/dore-ravizov'
import { registrarCusto } from '@/lib/storage/custo'
import { lerNarracaoGuardada, type RegistroDaNarracao, trocarNarracao } from './narracao-guardada'

const PASTA_DE_TRABALHO = '.tmp-doreravizov-'

interface Fala {
  texto: string
  voz?: string
  titulo: string
  pasta: string
  cacheKey: string
}

/**
 * Has the premium service speak a whole script. What it gave lies in a folder named by the narration until `guardar` has
 * brought it to its place: whenever the server is killed, the next try finds what was paid.
 */
export async function falarComPremium<T>(
  { texto, voz, titulo, pasta, cacheKey }: Fala,
  guardar: (criar: (temporario: string) => Promise<void>) => Promise<T>,
): Promise<T> {
  const trabalho = path.join(pasta, `${PASTA_DE_TRABALHO}${cacheKey.slice(0, 16)}`)
  const falada = path.join(trabalho, `narracao-${resolverVoz(voz).chave}.mp3`)
  if (!existsSync(falada)) await gerarAudioNarracao(texto, trabalho, titulo, voz, CONSULTAS_DO_ROTEIRO)
  const guardada = await guardar((temporario) => copyFile(falada, temporario))
  await descartar(trabalho) // leftovers harm nobody
  return guardada
}

/** Where the narrations of an episode are on record until they are stored. */
export async function arquivosDasFalas(pasta: string): Promise<string[]> {
  const nomes = await readdir(pasta).catch(() => [])
  const trabalhos = nomes.filter((nome) => nome.startsWith(PASTA_DE_TRABALHO))
  return trabalhos.map((nome) => path.join(pasta, nome, '_encomendas.json'))
}

/** A narration of an episode that was ordered and never came, whoever has heard of that. */
export async function falaInterrompida(pasta: string): Promise<TarefaDoProjeto | undefined> {
  for (const arquivo of await arquivosDasFalas(pasta)) {
    const [falta] = Object.entries(await lerEncomendas(arquivo)).filter(([fala]) => !estaEncomendado(arquivo, fala))
    if (falta) return { tipo: 'narracao', falha: falhaDaEncomenda('narração', falta[1]) }
  }
}

/** The narration of a whole script with a premium voice; one that says the same already is not paid again. */
export async function gerarDublagemCompleta(
  roteiroCompleto: string,
  pastaDestino: string,
  vozChave?: string,
  aoProgresso?: (mensagem: string) => void,
  coletorCusto?: ColetorCusto,
): Promise<{ audioPath: string; durationMs: number }> {
  aoProgresso?.('Gerando dublagem completa do roteiro inteiro (não por cena)...')
  const { chave, voz } = resolverVoz(vozChave)
  const audioPath = path.join(pastaDestino, `narracao-${chave}.mp3`)
  const cacheKey = sha256(JSON.stringify([roteiroCompleto, voz.id]))
  const narrar = () =>
    falarComPremium(
      { texto: roteiroCompleto, voz: chave, titulo: 'dublagem-completa', pasta: pastaDestino, cacheKey },
      async (criar) => {
        const nova = await trocarNarracao(audioPath, criar, (duracaoMs) => ({
          cacheKey,
          generatedAudioDurationMs: duracaoMs,
        }))
        const segundos = nova.generatedAudioDurationMs / 1000
        if (coletorCusto) await registrarCusto(coletorCusto, 'tts', 'doreravizov', 'segundo', segundos)
        return nova
      },
    )
  const { generatedAudioDurationMs: durationMs } =
    (await lerNarracaoGuardada<RegistroDaNarracao>(audioPath, cacheKey)) ?? (await narrar())
  const segundos = (durationMs / 1000).toFixed(1)
  aoProgresso?.(`Dublagem completa pronta: ${segundos}s`)
  console.log(`[audio-first] ETAPA 1 — dublagem completa: ${audioPath} (${segundos}s)`)
  return { audioPath, durationMs }
}
