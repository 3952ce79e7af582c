import { esperar } from '@/lib/base/com-limite'
import { mensagemDe } from '@/lib/base/erro-app'
import { registroGlobal } from '@/lib/base/processo-global'
import { esperaPedidaMs } from '@/lib/base/retry-after'
import { limiteDoServico } from '@/lib/base/servicos'
import { acabou, anotarFim } from '@/lib/base/sucessores'
import { obterGeminiApiKey } from '@/lib/secrets/config-usuario'
import { extrairJSONDaResposta } from './extrair-json'
import { pedirAoGemini, recuoMs, textoDoGemini } from './gemini'

const MODELO = 'gemini-2.0-flash'
/** Asked when that one has been switched off. */
const SUCESSOR = 'gemini-flash-latest'
const TENTATIVAS = 3
const ESPERA_MAXIMA_MS = 60_000

const FALHAS_ATE_ABRIR = 5
const PAUSA_MS = 60_000

type Motivo = 'sem_chave' | 'circuito_aberto' | 'auth_error' | 'rate_limit' | 'servico_indisponivel' | 'timeout'

/** An image that could not be judged is never a rejected one. */
export type ResultadoQCVisao = { tipo: 'ok'; dados: unknown } | { tipo: 'indisponivel'; motivo: Motivo }

/** Spares a service that keeps failing, and the user the wait for it, scene after scene. */
const circuito = () =>
  registroGlobal('__lumoraCircuitoQCVisao', () => ({ falhasConsecutivas: 0, abertoAte: null as number | null }))

function registrarFalha(): void {
  const estado = circuito()
  estado.falhasConsecutivas++
  const aberto = estado.abertoAte !== null && Date.now() < estado.abertoAte
  if (estado.falhasConsecutivas < FALHAS_ATE_ABRIR || aberto) return
  estado.abertoAte = Date.now() + PAUSA_MS
  console.warn(
    `[Gemini Vision] circuit breaker ABERTO após ${estado.falhasConsecutivas} falhas consecutivas — suspendendo chamadas de QC visual por 60s (não repete chamada inútil cena a cena).`,
  )
}

function indisponivel(motivo: Motivo, aviso: string): ResultadoQCVisao {
  registrarFalha()
  console.warn(`[Gemini Vision] ${aviso}, NÃO tratado como reprovação.`)
  return { tipo: 'indisponivel', motivo }
}

function lerResposta(texto: string): unknown {
  const resposta = textoDoGemini(texto)
  if (!resposta) throw new Error('Gemini Vision retornou resposta vazia')
  return extrairJSONDaResposta(resposta, 'Não foi possível extrair JSON válido da resposta do Gemini')
}

/** Asks a question about an image; the answer is the JSON that the question demands. */
export async function verificarImagemComVisao(
  imagem: Uint8Array,
  mime: string,
  pergunta: string,
  limiteMs = limiteDoServico('GEMINI'),
): Promise<ResultadoQCVisao> {
  const chave = await obterGeminiApiKey()
  if (!chave) return { tipo: 'indisponivel', motivo: 'sem_chave' }
  if (Date.now() < (circuito().abertoAte ?? 0)) {
    console.warn('[Gemini Vision] circuit breaker ABERTO — pulando chamada de rede (QC marcado indisponível direto).')
    return { tipo: 'indisponivel', motivo: 'circuito_aberto' }
  }

  const dados = { mime_type: mime, data: Buffer.from(imagem).toString('base64') }
  const corpo = {
    contents: [{ parts: [{ text: pergunta }, { inline_data: dados }] }],
    generationConfig: { responseMimeType: 'application/json', temperature: 0 },
  }
  let modelo = acabou('GEMINI', MODELO) ? SUCESSOR : MODELO
  for (let tentativa = 1; ; tentativa++) {
    const ultima = tentativa >= TENTATIVAS
    try {
      const { ok, status, headers, texto } = await pedirAoGemini(modelo, chave, corpo, limiteMs)
      if (ok) {
        const dados = lerResposta(texto)
        Object.assign(circuito(), { falhasConsecutivas: 0, abertoAte: null })
        return { tipo: 'ok', dados }
      }
      if (status === 404 && modelo === MODELO) {
        anotarFim('GEMINI', MODELO)
        modelo = SUCESSOR
        continue
      }
      if (status === 401 || status === 403) {
        return indisponivel('auth_error', `HTTP ${status} (auth) — QC indisponível`)
      }
      if (ultima || (status !== 429 && status !== 503)) {
        const motivo = status === 429 ? 'rate_limit' : 'servico_indisponivel'
        return indisponivel(motivo, `HTTP ${status} após ${tentativa} tentativa(s) — QC indisponível (${motivo})`)
      }
      const ms = Math.min(esperaPedidaMs(headers) ?? recuoMs(tentativa), ESPERA_MAXIMA_MS)
      console.warn(
        `[Gemini Vision] HTTP ${status} tentativa ${tentativa}/${TENTATIVAS} — aguardando ${Math.round(ms)}ms antes de reavaliar (não regenera imagem).`,
      )
      await esperar(ms)
    } catch (erro) {
      const mensagem = mensagemDe(erro)
      if (ultima) {
        const motivo = mensagem.startsWith('Timeout') ? 'timeout' : 'servico_indisponivel'
        return indisponivel(motivo, `falhou após ${TENTATIVAS} tentativas (${mensagem}) — QC indisponível`)
      }
      await esperar(recuoMs(tentativa))
    }
  }
}
