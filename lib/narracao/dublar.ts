import type { RespostaDublar } from '@/comum/contratos/narracao'
import { comoTexto } from '@/comum/registro'
import { positivo } from '@/comum/roteiro'
import { contarPalavras } from '@/comum/texto'
import { ehPerfilNarracao, VOZ_PADRAO } from '@/comum/vozes'
import { ErroApp, ehErroApp, mensagemDe } from '@/lib/base/erro-app'
import { umaSoVez } from '@/lib/base/uma-so-vez'
import { narrarProjeto, type PedidoNarracao } from './gerar-audio-qv'
import { enderecoDoAudio, slugDaNarracao } from './iniciar-narracao-longa'
import { registrarRitmo } from './voz-wpm'

function lerPedido(campos: Record<string, unknown>): PedidoNarracao {
  const roteiro = comoTexto(campos.roteiro)
  if (!roteiro.trim()) throw new ErroApp(400, 'Envie o roteiro completo.')
  const comAzure = campos.provedorNarracao === 'azureSpeech'
  const vozShortName = comoTexto(campos.azureVozShortName).trim()
  if (comAzure && !vozShortName) {
    throw new ErroApp(400, 'Selecione uma voz do Azure Speech antes de preparar a dublagem.')
  }
  const perfil = ehPerfilNarracao(campos.azurePerfil) ? campos.azurePerfil : undefined
  return {
    roteiro,
    slug: slugDaNarracao(campos),
    vozId: comoTexto(campos.vozId) || VOZ_PADRAO,
    azure: comAzure ? { vozShortName, locale: comoTexto(campos.azureLocale), perfil } : undefined,
    relatar: (mensagem) => console.log(`[dublar] ${mensagem}`),
    duracaoPlanejadaSeg: positivo(campos.duracaoPlanejadaSeg) ? campos.duracaoPlanejadaSeg : undefined,
    reusar: campos.reusarAudio !== false,
  }
}

async function narrar(pedido: PedidoNarracao): Promise<RespostaDublar> {
  const { slug, roteiro, vozId, azure, reusar } = pedido
  const provedor = azure ? 'azureSpeech' : 'doreravizov'
  console.log(`[dublar] slug=${slug} provedor=${provedor} voz=${azure?.vozShortName ?? vozId} reusarAudio=${reusar}`)
  const { narracao, reutilizada } = await narrarProjeto(pedido).catch((erro) => {
    if (ehErroApp(erro)) throw erro
    const mensagem = mensagemDe(erro)
    console.error('[dublar] Erro:', mensagem.slice(0, 200))
    throw new ErroApp(500, mensagem, { cause: erro })
  })
  const { totalDurationSec, voiceId, ttsProvider } = narracao
  if (reutilizada) console.log(`[dublar] Reutilizando áudio existente (${totalDurationSec.toFixed(1)}s)`)
  else if (!azure) registrarRitmo(voiceId || vozId, contarPalavras(roteiro), totalDurationSec)
  return {
    slug,
    totalDurationSec,
    voiceId,
    provedorNarracao: ttsProvider,
    audioServePath: enderecoDoAudio(slug),
    reutilizado: reutilizada,
  }
}

/**
 * Makes a project's whole narration, or reuses the one on disk. A request that names no project gets a new one, which two
 * equal ones share.
 */
export const dublar = (campos: Record<string, unknown>): Promise<RespostaDublar> =>
  umaSoVez(['dublar', campos], async () => narrar(lerPedido(campos)))
