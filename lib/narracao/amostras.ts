import path from 'node:path'
import { aparar } from '@/comum/texto'
import { ehPerfilNarracao, PERFIS_NARRACAO } from '@/comum/vozes'
import { ErroApp } from '@/lib/base/erro-app'
import { tamanhoDoArquivo } from '@/lib/base/pastas'
import { sha1 } from '@/lib/base/sha'
import { umaSoVez } from '@/lib/base/uma-so-vez'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { sintetizarAmostraParaArquivo } from './azure-speech'
import { credenciaisAzure, registrarUsoAzureSpeech } from './azure-speech-config'
import { arquivoSeguro, idParaArquivo, servirGravacao } from './previas'

const TEXTO_AMOSTRA_PADRAO =
  'À primeira vista, parece uma cena congelada no tempo. Uma ave rígida repousa sobre um galho. Ao fundo, um lago vermelho se espalha por uma planície seca da Tanzânia, cercado por sal, calor e silêncio. Mas a verdade escondida nesse lugar é muito mais impressionante do que parece.'

const LIMITE_MS = 90_000

const pastaDasAmostras = () => path.join(diretorioDadosApp(), 'azure-speech-amostras')

export const servirAmostra = (pedido: Request): Promise<Response> =>
  servirGravacao(pedido, (nome) => arquivoSeguro(pastaDasAmostras(), nome), 'Amostra não encontrada.')

const registrar = (evento: string, detalhe: string) => console.log(`[azure-speech][amostra] ${evento} · ${detalhe}`)

function lerPedido(campos: Record<string, unknown>) {
  const { perfil } = campos
  const voz = aparar(campos.vozShortName)
  if (!voz) throw new ErroApp(400, 'vozShortName obrigatório.')
  if (!ehPerfilNarracao(perfil)) {
    throw new ErroApp(400, `perfil inválido — esperado um de: ${PERFIS_NARRACAO.join(', ')}.`)
  }
  const locale = aparar(campos.locale) || 'pt-BR'
  return { voz, perfil, locale, texto: aparar(campos.texto) || TEXTO_AMOSTRA_PADRAO }
}

/** How an Azure voice sounds with a narration profile; each recording is made once. */
export async function amostraDoPedido(campos: Record<string, unknown>) {
  const inicio = Date.now()
  const decorrido = () => `${Date.now() - inicio}ms`
  const { voz, perfil, locale, texto } = lerPedido(campos)
  registrar('recebida', `voz=${voz} perfil=${perfil} locale=${locale} chars=${texto.length}`)
  const azure = await credenciaisAzure()
  if (!azure) throw new ErroApp(400, 'Configure a chave e a região do Azure Speech antes de gerar uma amostra.')

  const nome = `${idParaArquivo(voz)}__${perfil}__${sha1(texto).slice(0, 10)}.wav`
  const caminho = path.join(pastaDasAmostras(), nome)
  const resposta = { ok: true as const, caminho, vozShortName: voz, perfil }
  return umaSoVez(['gravacao', caminho], async () => {
    if (await tamanhoDoArquivo(caminho)) {
      registrar('cache-hit', `${nome} (${decorrido()})`)
      return { ...resposta, caracteresEnviados: 0, cache: true }
    }
    registrar('sintetizando', `timeout=${LIMITE_MS}ms`)
    const { chave, regiao } = azure
    const fala = await sintetizarAmostraParaArquivo(texto, voz, locale, perfil, chave, regiao, caminho, LIMITE_MS)
    if (!fala.ok) {
      registrar('falha', `${fala.mensagemErro || 'erro desconhecido'} (${decorrido()})`)
      throw new ErroApp(502, fala.mensagemErro || 'Falha ao gerar a amostra.')
    }
    const { caracteresEnviados, audio } = fala
    await registrarUsoAzureSpeech(caracteresEnviados)
    registrar('concluida', `${audio.length} bytes, ${caracteresEnviados} caracteres, ${decorrido()}`)
    return { ...resposta, caracteresEnviados, cache: false }
  })
}
