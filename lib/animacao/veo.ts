import { readFile, stat, utimes, writeFile } from 'node:fs/promises'
import { SEGUNDOS_POR_IMAGEM } from '@/comum/constantes'
import { esperar } from '@/lib/base/com-limite'
import { trocarArquivo } from '@/lib/base/pastas'
import { enderecoDoServico, origemDoServico } from '@/lib/base/servicos'
import { acabou, anotarFim } from '@/lib/base/sucessores'
import { exigirClipe } from '@/lib/ffmpeg/clipe'
import { pedir } from '@/lib/ia-texto/pedir'
import { obterGeminiApiKey } from '@/lib/secrets/config-usuario'

const MODELO = '/v1beta/models/veo-2.0-generate-001:predictLongRunning'
const LIMITE_MS = 300_000
const CONSULTAS = 120
const PAUSA_MS = 5_000
/** So many copies that are no video prove that there is none. */
const COPIAS = 3

interface Operacao {
  name?: string
  done?: boolean
  error?: { message?: string }
  response?: { generateVideoResponse?: { generatedSamples?: { video?: { uri?: string } }[] } }
}

/** An error page is no news of the operation. */
function lerOperacao(texto: string): Operacao {
  try {
    return JSON.parse(texto) ?? {}
  } catch {
    return {}
  }
}

/** Google has switched its model off, and the later ones speak another protocol. */
export const encerrouVeo = (): boolean => acabou('GEMINI', MODELO)

/** The service's own addresses get the key; one elsewhere is asked without it. */
function pedirAoVeo(endereco: string, chave: string, corpo?: object) {
  const url = new URL(endereco)
  const doServico = url.origin === origemDoServico('GEMINI')
  if (doServico) url.searchParams.set('key', chave)
  const cabecalhos = doServico ? { 'x-goog-api-key': chave } : undefined
  return pedir(url.href, { quem: 'Veo', chave, cabecalhos, corpo, limiteMs: LIMITE_MS })
}

async function iniciar(imagem: string, prompt: string, segundos: number, chave: string): Promise<string> {
  const corpo = {
    instances: [{ prompt, image: { bytesBase64Encoded: await readFile(imagem, 'base64'), mimeType: 'image/jpeg' } }],
    parameters: {
      aspectRatio: '16:9',
      durationSeconds: Math.min(8, Math.max(5, Math.round(segundos))),
      sampleCount: 1,
    },
  }
  const { ok, status, texto } = await pedirAoVeo(enderecoDoServico('GEMINI', MODELO), chave, corpo)
  if (status === 404 || status === 410) anotarFim('GEMINI', MODELO)
  if (!ok) throw new Error(`Veo respondeu ${status}: ${texto}`)
  const { name } = lerOperacao(texto)
  if (!name) throw new Error('Veo não retornou nome da operação')
  return name
}

/** The finished video's address, or null while there is none. */
function enderecoDoVideo(texto: string): string | null {
  const { done, error, response } = lerOperacao(texto)
  if (!done) return null
  if (error) throw new Error(`Veo erro: ${error.message}`)
  const uri = response?.generateVideoResponse?.generatedSamples?.[0]?.video?.uri
  if (!uri) throw new Error('Veo não retornou URI do vídeo')
  return uri
}

/** A clip that Google's Veo invents from an image. It is paid, so a broken connection only means asking again. */
export async function gerarClipeVeo(
  imagem: string,
  saida: string,
  prompt: string,
  segundos = SEGUNDOS_POR_IMAGEM,
): Promise<void> {
  const chave = await obterGeminiApiKey()
  if (!chave) throw new Error('GEMINI_API_KEY ausente — necessário para Veo')
  const { mtime } = await stat(imagem) // its clip bears the same time: a later picture outdates it
  const operacao = await iniciar(imagem, prompt, segundos, chave)
  const buscar = (endereco: string) => pedirAoVeo(endereco, chave).catch(() => null)

  let copias = 0
  for (let consulta = 0; consulta < CONSULTAS; consulta++) {
    await esperar(PAUSA_MS)
    const estado = await buscar(enderecoDoServico('GEMINI', `/v1beta/${operacao}`))
    const endereco = estado?.ok && enderecoDoVideo(estado.texto)
    const video = endereco && (await buscar(endereco))
    if (!video) continue
    try {
      if (!video.ok || !video.bytes.length) throw new Error(`Falha ao baixar vídeo Veo (${video.status})`)
      return await trocarArquivo(saida, async (temporario) => {
        await writeFile(temporario, video.bytes, { flush: true })
        await exigirClipe(temporario)
        await utimes(temporario, mtime, mtime)
      })
    } catch (erro) {
      if (++copias === COPIAS) throw erro // until then the service may still have it whole
    }
  }
  throw new Error('Veo: timeout aguardando vídeo (>10 min)')
}
