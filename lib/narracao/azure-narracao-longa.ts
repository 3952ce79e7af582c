import type { JobNarracaoAzure } from '@/comum/narracao'
import type { PerfilNarracao } from '@/comum/vozes'
import { esperar } from '@/lib/base/com-limite'
import { mensagemDe } from '@/lib/base/erro-app'
import { dirQV } from '@/lib/storage/arquivos-do-projeto'
import { MAX_CARACTERES_POR_BLOCO } from './azure-blocos'
import { atualizarJobNarracao, obterJobNarracao, sinalDeCancelamento } from './azure-narracao-job'
import { sintetizarParaArquivo } from './azure-speech'
import { registrarUsoAzureSpeech } from './azure-speech-config'
import { CAPACIDADES_VOZ_NEURAL_PADRAO, construirSsmlDoPlanoEmocional } from './azure-ssml'
import { retomarBlocos } from './blocos-narracao'
import { guardarNarracao } from './guardar-narracao'
import { agruparBlocosParaSintese, type GrupoSintese } from './longo-formato'
import { prepararFala } from './preparar-fala'
import { unirBlocosWav } from './unir-wav'

const TENTATIVAS = 3
const LIMITE_DO_BLOCO_MS = 90_000
const ESPERA_MAXIMA_MS = 300_000

export interface PedidoNarracaoLonga {
  slug: string
  roteiro: string
  voz: string
  locale: string
  perfil: PerfilNarracao
  /** The length that the script was written for. */
  duracaoPlanejadaSeg?: number
  chave: string
  regiao: string
}

type Tentativa = { ok: true; caracteres: number } | { ok: false; mensagemErro?: string }

/** Speaks one block into its file; what may pass by itself is tried again. */
async function sintetizarComRetentativas(
  id: string,
  { voz, locale, chave, regiao }: PedidoNarracaoLonga,
  { plano, caracteres }: GrupoSintese,
  destino: string,
  nome: string,
): Promise<Tentativa> {
  const { ssml } = construirSsmlDoPlanoEmocional(plano, voz, locale, CAPACIDADES_VOZ_NEURAL_PADRAO)
  for (let tentativa = 1; ; tentativa++) {
    const bloco = await sintetizarParaArquivo(destino, ssml, caracteres, chave, regiao, LIMITE_DO_BLOCO_MS)
    if (bloco.ok) return { ok: true, caracteres: bloco.caracteresEnviados }
    const { statusHttp, mensagemErro, retryAfterMs } = bloco
    const passageira = !statusHttp || statusHttp === 429 || statusHttp >= 500
    if (!passageira || tentativa === TENTATIVAS) return { ok: false, mensagemErro }

    const recuo = Math.min(1500 * 2 ** (tentativa - 1), 10_000)
    const espera = Math.min(retryAfterMs ?? recuo + Math.random() * 0.3 * recuo, ESPERA_MAXIMA_MS)
    console.warn(
      `[azure-narracao-longa] bloco ${nome} · tentativa ${tentativa}/${TENTATIVAS} falhou (HTTP ${statusHttp ?? 'sem resposta'}) · nova tentativa em ${Math.round(espera)}ms`,
    )
    await esperar(espera, sinalDeCancelamento(id)).catch(() => {})
    if (obterJobNarracao(id)?.cancelar) return { ok: false }
  }
}

type Blocos = Awaited<ReturnType<typeof retomarBlocos>>

/** Speaks what is missing, in order. False when the job ended before: it failed or was cancelled. */
async function falarBlocosQueFaltam(
  id: string,
  pedido: PedidoNarracaoLonga,
  grupos: GrupoSintese[],
  blocos: Blocos,
): Promise<boolean> {
  const total = grupos.length
  const { prontos } = blocos
  const relatar = (mudanca: Partial<JobNarracaoAzure>) =>
    atualizarJobNarracao(id, {
      blocosConcluidos: prontos.length,
      percentual: Math.round((prontos.length / total) * 100),
      ...mudanca,
    })
  const cancelado = () => obterJobNarracao(id)?.cancelar
  const cancelar = () => {
    relatar({ status: 'cancelado', mensagem: 'Geração cancelada pelo usuário.' })
    return false
  }

  relatar({
    totalBlocos: total,
    blocoAtual: Math.min(prontos.length + 1, total),
    mensagem: prontos.length
      ? `Retomando — ${prontos.length} de ${total} bloco(s) já prontos`
      : `Iniciando — 0 de ${total} bloco(s)`,
  })
  for (const indice of blocos.faltam()) {
    if (cancelado()) return cancelar()
    const numero = indice + 1
    relatar({ blocoAtual: numero, mensagem: `Gerando narração — bloco ${numero} de ${total}` })
    const grupo = grupos[indice] as GrupoSintese
    const fala = await sintetizarComRetentativas(id, pedido, grupo, blocos.caminho(indice), `${numero}/${total}`)
    if (!fala.ok && cancelado()) return cancelar()
    if (!fala.ok) {
      const erro = fala.mensagemErro || `Falha ao gerar o bloco ${numero} de ${total}.`
      relatar({ status: 'erro', erro, mensagem: `Erro no bloco ${numero} de ${total}` })
      return false
    }
    await blocos.concluir(indice, fala.caracteres)
    relatar({})
  }
  return true
}

/** Narrates a script block by block. Every finished block is kept, so that the next start goes on from there. */
export async function executarJobNarracaoLonga(id: string, pedido: PedidoNarracaoLonga): Promise<void> {
  const { slug, roteiro, voz, perfil, duracaoPlanejadaSeg } = pedido
  const relatar = (mudanca: Partial<JobNarracaoAzure>) => atualizarJobNarracao(id, mudanca)
  const { plano } = await prepararFala(roteiro, slug, voz)
  const grupos = agruparBlocosParaSintese(plano, MAX_CARACTERES_POR_BLOCO)
  if (!grupos.length) return relatar({ status: 'erro', erro: 'Roteiro vazio — nada para sintetizar.' })
  const blocos = await retomarBlocos(dirQV(slug), voz, perfil, grupos)
  if (!(await falarBlocosQueFaltam(id, pedido, grupos, blocos))) return

  relatar({ mensagem: 'Unindo os blocos em um único áudio...' })
  const arquivos = grupos.map((_, indice) => blocos.caminho(indice))
  const narracao = {
    roteiro,
    audioPath: 'narracao.wav',
    duracaoPlanejadaSeg,
    ttsProvider: 'azureSpeech',
    voiceId: voz,
    perfilNarracaoAzure: perfil,
    blocos: blocos.id,
  } as const
  const unir = (temporario: string) => unirBlocosWav(arquivos, temporario, blocos.pasta)
  const guardada = await guardarNarracao(slug, narracao, unir).catch((erro) => {
    relatar({ status: 'erro', erro: mensagemDe(erro), mensagem: 'Falha ao unir os blocos de áudio.' })
  })
  if (!guardada) return
  // Blocks of earlier runs count now: those never came to their end.
  const caracteres = blocos.prontos.reduce((soma, bloco) => soma + bloco.caracteres, 0)
  await registrarUsoAzureSpeech(caracteres)
  await blocos.apagar()
  const { totalDurationSec } = guardada
  const duracao = `${totalDurationSec.toFixed(1)}s`
  relatar({ status: 'concluido', percentual: 100, totalDurationSec, mensagem: `Áudio pronto: ${duracao}` })
  console.log(
    `[azure-narracao-longa] job ${id} concluído · ${grupos.length} bloco(s) · ${caracteres} caracteres · ${duracao}`,
  )
}
