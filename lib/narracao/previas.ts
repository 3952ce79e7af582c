import path from 'node:path'
import { aparar } from '@/comum/texto'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { tamanhoDoArquivo } from '@/lib/base/pastas'
import { servirArquivo } from '@/lib/base/servir-arquivo'
import { sha1 } from '@/lib/base/sha'
import { umaSoVez } from '@/lib/base/uma-so-vez'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { credenciaisAzure } from './azure-speech-config'
import { AzureNarrationProvider, type NarrationProvider } from './provedor'

export const TEXTO_PREVIA_PADRAO =
  'Existem lugares no nosso planeta que parecem desafiar tudo o que conhecemos. Mas, por trás de cada mistério, existe uma história esperando para ser descoberta.'

const LIMITE_MS = 90_000

export const pastaDasPrevias = () => path.join(diretorioDadosApp(), 'narracao-previas')

/** The start of a recording's file name: a voice's id as every system can write it. */
export const idParaArquivo = (id: string): string => id.replace(/[^A-Za-z0-9_-]/g, '_').slice(0, 80)

/** A bare file name inside a folder; null for anything that could lead elsewhere. */
export const arquivoSeguro = (pasta: string, nome: string): string | null =>
  !nome || /[/\\]|\.\./.test(nome) ? null : path.join(pasta, nome)

/** Answers the recording that a request names with `arquivo`. */
export async function servirGravacao(
  pedido: Request,
  caminhoSeguro: (nome: string) => string | null,
  ausente: string,
): Promise<Response> {
  const caminho = caminhoSeguro(new URL(pedido.url).searchParams.get('arquivo') ?? '')
  if (!caminho) throw new ErroApp(400, "Parâmetro 'arquivo' inválido.")
  return servirArquivo(pedido, caminho, { tipo: 'audio/wav' }).catch((erro) => {
    throw new ErroApp(404, ausente, { cause: erro })
  })
}

export const caminhoPreviaSeguro = (nome: string): string | null => arquivoSeguro(pastaDasPrevias(), nome)

export const servirPrevia = (pedido: Request): Promise<Response> =>
  servirGravacao(pedido, caminhoPreviaSeguro, 'Prévia não encontrada.')

type Previa = { ok: true; arquivo: string; cache: boolean } | { ok: false; cache: false; mensagemErro: string }

/** A short recording of a voice; each is made once. */
export async function obterOuGerarPrevia(
  provedor: NarrationProvider,
  voiceId: string,
  locale: string,
  texto = TEXTO_PREVIA_PADRAO,
): Promise<Previa> {
  const chave = sha1(`${provedor.id}|${voiceId}|${texto}`).slice(0, 12)
  const arquivo = `${provedor.id}__${idParaArquivo(voiceId)}__${chave}.wav`
  const destino = path.join(pastaDasPrevias(), arquivo)
  return umaSoVez(['gravacao', destino], async () => {
    if (await tamanhoDoArquivo(destino)) return { ok: true, arquivo, cache: true }
    const { ok, mensagemErro } = await provedor.synthesize({ texto, voiceId, locale, destino, timeoutMs: LIMITE_MS })
    if (ok) return { ok, arquivo, cache: false }
    return { ok, cache: false, mensagemErro: mensagemErro || 'Falha ao gerar a prévia.' }
  })
}

/** The preview of an Azure voice that the page asks for. */
export async function previaDoPedido(campos: Record<string, unknown>) {
  const voiceId = aparar(campos.voiceId)
  if (!voiceId) throw new ErroApp(400, 'voiceId obrigatório.')
  const azure = await credenciaisAzure()
  if (!azure) throw new ErroApp(400, 'Configure a chave e a região do Azure Speech antes de ouvir uma prévia.')
  const provedor = new AzureNarrationProvider(azure.chave, azure.regiao)
  const previa = await obterOuGerarPrevia(provedor, voiceId, aparar(campos.locale) || 'pt-BR').catch((erro) => {
    throw new ErroApp(502, mensagemDe(erro) || 'Falha ao gerar a prévia.')
  })
  if (!previa.ok) throw new ErroApp(502, previa.mensagemErro)
  return previa
}
