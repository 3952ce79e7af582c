import type { CenaBRV, CenaComImagemBRV, TelemetriaQCCena } from '@/comum/bravelo'
import type { ColetorCusto } from '@/comum/custo'
import type { TamanhoImagem } from '@/lib/agnes/imagem'
import { cobrancaDe } from '@/lib/base/encomenda'
import { mensagemDe } from '@/lib/base/erro-app'
import { registrarCusto } from '@/lib/storage/custo'
import { desenharCena, type ImagemDaCena, type PedidoDeImagem, porCartaoCinza } from './desenhar-cena'
import type { Orcamento } from './orcamento-imagens'
import type { PromptCenaBRV } from './prompt-imagem/construtor'
import {
  type AvaliacaoImagemCena,
  avaliarImagemCena,
  type CategoriaEmocao,
  defeitosDe,
  type PersonagemQC,
  reforcoDirecionado,
} from './verificar-imagem'

/** Larger than the film, so that the camera has room to move. */
export const TAMANHO_NORMAL: TamanhoImagem = { largura: 1632, altura: 928 }
/** The dearer model, which takes over what was rejected, is paid by the pixel. */
const TAMANHO_PRO: TamanhoImagem = { largura: 1408, altura: 800 }
const MODELO_PRO = 'black-forest-labs/FLUX.1.1-pro'
const MODELO_PADRAO = 'black-forest-labs/FLUX.1-schnell'
const AVALIACOES = 3

const SUFIXO_SIMPLIFICACAO =
  'simple waist-up medium shot, plain background with a few large shapes, hands at rest or out of frame, one character only'

export const sortearSeed = (): number => Math.floor(Math.random() * 1_000_000)

export const SEM_EXAME: Readonly<TelemetriaQCCena> = {
  tentativas: 0,
  duplicadoDetectado: 0,
  characterFalhou: 0,
  textoFalhou: 0,
  anatomiaFalhou: 0,
  emocaoFalhou: 0,
  barbaFalhou: 0,
  wardrobeFalhou: 0,
  usouFallbackPro: false,
}

/** What a scene's picture is asked for. */
export interface CenaPedida {
  indice: number
  cena: CenaBRV
  feitoDe: string
  motor: string
  promptFinal: string
  negativo: string
  seed: number
  /** As the scene's prompt shows him or her. */
  personagem?: PersonagemQC
}

/** What the pictures of an episode share while they are made. */
export interface Estudio {
  pasta: string
  total: number
  modeloTogether?: string
  coletor?: ColetorCusto
  orcamento: Orcamento
  /** Another prompt for the same scene. */
  variar: (pedida: CenaPedida) => PromptCenaBRV
  guardar: (indice: number, registro: CenaComImagemBRV) => Promise<void>
  relatar: (mensagem: string) => void
}

const PAPEIS: Partial<Record<NonNullable<CenaBRV['humorRole']>, CategoriaEmocao>> = {
  setup: 'comica',
  punchline: 'comica',
  callback: 'comica',
  emocional: 'dramatica',
}

/** Has a picture made within the budget, which else says no. What it may have cost is on record, whatever came of it. */
async function pagar(
  pedido: PedidoDeImagem,
  modelo: string,
  { orcamento, coletor }: Estudio,
  guardar: (imagem: ImagemDaCena) => Promise<void>,
): Promise<boolean> {
  const liberar = await orcamento.reservar(modelo)
  if (!liberar) return false
  let custou = false
  const aoPedir = () => {
    custou = true
  }
  try {
    await desenharCena({ ...pedido, aoPedir }, guardar)
  } catch (erro) {
    custou &&= cobrancaDe(erro) !== undefined
    throw erro
  } finally {
    if (custou && coletor) await registrarCusto(coletor, 'imagens', modelo, 'imagem', 1)
    liberar()
  }
  return true
}

type Tentativa = Pick<CenaComImagemBRV, 'promptFinal' | 'negativo' | 'seed' | 'simplificada'> & { pro?: boolean }
type Laudo = Pick<CenaComImagemBRV, 'qcStatus' | 'qcWarning' | 'qcReason'>

/** Makes the picture of a scene, has it looked at, and at most twice replaces one that is no good. */
export async function gerarImagemComQC(pedida: CenaPedida, estudio: Estudio): Promise<CenaComImagemBRV> {
  const { indice, cena, feitoDe, motor, personagem } = pedida
  const { pasta, total, modeloTogether, coletor } = estudio
  const nome = `cena ${indice + 1}/${total}`
  const modelo = motor === 'together' ? (modeloTogether ?? MODELO_PADRAO) : motor
  const telemetriaQC = { ...SEM_EXAME }
  const registrar = (tentativa: Tentativa, imagemPath: string, mais: Partial<CenaComImagemBRV> = {}) => {
    const { promptFinal, negativo, seed, simplificada = false } = tentativa
    const registro = { ...cena, feitoDe, imagemPath, promptFinal, negativo, seed, simplificada, telemetriaQC }
    return { ...registro, pausadoPorOrcamento: false, qcStatus: 'unverified' as const, ...mais }
  }

  /** The picture, which is in its place by then; null when the budget has no room for it. */
  async function desenhar(tentativa: Tentativa): Promise<(ImagemDaCena & { registro: CenaComImagemBRV }) | null> {
    const { promptFinal: prompt, negativo, seed, pro } = tentativa
    const tamanho = pro ? TAMANHO_PRO : TAMANHO_NORMAL
    const apiModel = pro ? MODELO_PRO : motor === 'together' ? modeloTogether : undefined
    const servePaga = tentativa === pedida
    const pedido = { pasta, indice, motor, prompt, negativo, seed, tamanho, modelo: apiModel, feitoDe, servePaga }
    let feita: Awaited<ReturnType<typeof desenhar>> = null
    await pagar(pedido, pro ? MODELO_PRO : modelo, estudio, async (imagem) => {
      telemetriaQC.usouFallbackPro ||= pro === true
      feita = { ...imagem, registro: registrar(tentativa, imagem.imagemPath) }
      await estudio.guardar(indice, feita.registro) // it is paid: from now on nothing may have it made again
    })
    return feita
  }

  estudio.relatar(`Gerando imagem da ${nome}...`)
  console.log(`[audio-first] ETAPA 4 — ${nome} seed=${pedida.seed} prompt="${pedida.promptFinal}"`)
  console.log(`[audio-first] ETAPA 4 — ${nome} negativo="${pedida.negativo}"`)
  let atual = await desenhar(pedida)
  if (!atual) {
    const cartao = await porCartaoCinza(pasta, indice, TAMANHO_NORMAL)
    const pausada = registrar(pedida, cartao, { pausadoPorOrcamento: true })
    await estudio.guardar(indice, pausada)
    return pausada
  }

  const tracos = cena.keyMoment === true ? undefined : personagem
  const categoria = cena.humorRole && PAPEIS[cena.humorRole]
  let laudo: Laudo = { qcStatus: 'unverified' }
  let pausadoPorOrcamento = false

  /** What has to be mended; null when nothing has, or nobody can tell. */
  async function examinar({ bytes, mime }: ImagemDaCena): Promise<AvaliacaoImagemCena | null> {
    telemetriaQC.tentativas++
    const resultado = await avaliarImagemCena(bytes, mime, tracos, categoria)
    if (resultado.tipo === 'indisponivel') {
      console.warn(
        `[audio-first] QC VISUAL — ${nome}: indisponível (${resultado.motivo}), a imagem fica sem verificação.`,
      )
      laudo = { ...laudo, qcStatus: 'unverified', qcReason: 'qc_provider_unavailable' }
      return null
    }
    if (coletor) await registrarCusto(coletor, 'qc_visual', 'gemini-vision', 'chamada', 1)
    const { avaliacao } = resultado
    console.log(`[audio-first] QC VISUAL — ${nome} avaliação ${telemetriaQC.tentativas}: ${JSON.stringify(avaliacao)}`)
    const defeitos = defeitosDe(avaliacao)
    for (const { contador } of defeitos) telemetriaQC[contador]++
    const avisos = defeitos.flatMap(({ aviso }) => (aviso ? [[aviso, true]] : []))
    laudo = { qcStatus: 'verified', ...(avisos.length && { qcWarning: Object.fromEntries(avisos) }) }
    if (!defeitos.length) return null
    const nomes = defeitos.map((defeito) => defeito.nome).join(' + ')
    console.error(`[audio-first] QC VISUAL — ${nome} reprovada na avaliação ${telemetriaQC.tentativas}: ${nomes}`)
    return avaliacao
  }

  const ficarComADefeituosa = (avaliacao: AvaliacaoImagemCena, motivo: string) => {
    if (defeitosDe(avaliacao).some(({ grave }) => grave)) laudo.qcStatus = 'requer_revisao'
    const aviso = laudo.qcWarning ? ` (qcWarning ${JSON.stringify(laudo.qcWarning)})` : ''
    console.warn(`[audio-first] QC VISUAL — ${nome}: ${motivo}, a última imagem fica${aviso}.`)
  }

  for (;;) {
    const avaliacao = await examinar(atual)
    if (!avaliacao) break
    if (telemetriaQC.tentativas === AVALIACOES) {
      ficarComADefeituosa(avaliacao, `${AVALIACOES} avaliações reprovadas`)
      break
    }
    const simplificada = telemetriaQC.tentativas === AVALIACOES - 1
    if (simplificada) console.warn(`[audio-first] ${nome}: simplificação automática na última tentativa.`)
    const { promptFinal, negativo } = estudio.variar(pedida)
    const reforco = reforcoDirecionado(avaliacao, tracos, cena.wardrobeContext, categoria)
    const partes = [promptFinal, reforco, simplificada && SUFIXO_SIMPLIFICACAO]
    try {
      const nova = await desenhar({
        promptFinal: partes.filter(Boolean).join(', '),
        negativo,
        seed: sortearSeed(),
        simplificada,
        pro: motor === 'together',
      })
      if (!nova) {
        pausadoPorOrcamento = true
        break
      }
      atual = nova
    } catch (erro) {
      // The picture that there is has been paid for: better with a defect than none.
      ficarComADefeituosa(avaliacao, `a regeneração falhou (${mensagemDe(erro)})`)
      break
    }
  }
  const registro = { ...atual.registro, ...laudo, pausadoPorOrcamento }
  await estudio.guardar(indice, registro)
  return registro
}
